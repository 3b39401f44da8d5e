// A martial-art book that somebody has, for all who show one, and what its owner does with it. What has
// become of it stands in BookModel when the window has closed.
#pragma once

#include "game/owned/ThingView.h"

class Game;

void openBook(Game&, const ThingView&, std::function<void()> closed = {});
void openBookInfo(Game&, int book, std::function<void()> closed = {});  // As nobody has read it yet.
void openBookStrengthen(Game&, ObjectId book, std::function<void()> closed = {});
void openBookRefine(Game&, ObjectId book, std::function<void()> closed = {});
