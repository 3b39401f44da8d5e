// A layout counts its places and sizes against what it has been put into. When that gets another size, as a
// window whose list has grown:
//     frame.setSize(size);
//     placeAnew(frame);
// All else that has been changed since stays: texts, pictures, what is hidden.
#pragma once

class Node;

void placeAnew(Node& owner);
