#pragma once

// Whether the game brings the letter itself, so that everybody can read it. Where its font is missing, all
// letters count as brought.
bool hasLetter(char32_t);
