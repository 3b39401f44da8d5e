// What a player sees of himself as he comes into the game.
#pragma once

#include "network/messages/usr.h"

class Role;

EnteredRole enteredRole(Role&);
