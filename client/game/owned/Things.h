// What the player owns, of whatever kind.
#pragma once

class Game;

// Something came or went, and only the server knows what: all lists are loaded before their next use.
void outdateThings(Game&);
