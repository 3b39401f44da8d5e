// How strong each hero's rage skill must be, so that nobody is a burden beside others of his stars.
#pragma once

void weighHeroes();  // Prints how often each one's side wins, and writes content/world/rages.json.
