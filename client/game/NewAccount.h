// The account of somebody who plays here for the first time: only digits, since "_" marks those of the store.
#pragma once

#include <string>

std::string newAccount();  // Begins with the second in which he came. Others come in the same one.
