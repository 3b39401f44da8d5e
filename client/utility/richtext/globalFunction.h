// How much of a text a width can hold, in whole characters.
#pragma once

#include <string>
#include <string_view>

struct CutText {
    std::string_view part, rest;
    float height = 0;
};
// The longest beginning that fits. Nothing fits a width of less than half a letter.
CutText getSubStrByWidth(std::string_view str, std::string_view fontName, float fontSize, float lineWidth);

struct WrappedText {
    std::string text;  // Each line with a line end behind it.
    float widest = 0;
    int lines = 0;
    float narrowest = 0;
    float lineHeight = 0;
};
WrappedText getWrapStr(std::string_view str, std::string_view fontName, float fontSize, float lineWidth);
