/*
 * Cuts text to a width by a guess that is then corrected letter by letter, and wraps whole texts
 * by repeating that cut. The cut gives back views into the text it was given, which must outlive
 * them.
 */
#include "utility/richtext/globalFunction.h"

#include "engine/Font.h"
#include "engine/Utf8.h"

CutText getSubStrByWidth(std::string_view str, std::string_view fontName, float fontSize, float lineWidth)
{
    const Font& font = Font::named(fontName);
    const float height = Font::lineHeight(fontSize);
    const auto width = [&](std::string_view text) { return font.width(text, fontSize); };
    if (width(str) <= lineWidth)
        return {str, {}, height};
    // Takes letters to be as wide as they are high: a width of 79 at size 20 gives 4.
    const float guess = std::round(lineWidth / fontSize);
    if (!(guess >= 1))
        return {{}, str, 0};

    std::string_view part = Utf8::first(str, size_t(guess));
    // Four letters of 20 need 80, so at a width of 79 one is dropped. The last one stays even if
    // it is too wide.
    if (width(part) >= lineWidth) {
        while (width(part) > lineWidth && Utf8::count(part) > 1)
            part = str.substr(0, Utf8::before(str, part.size()));
    } else {
        // Grown until it would fill the width.
        for (size_t more = part.size(); more < str.size();) {
            Utf8::next(str, more);
            if (width(str.substr(0, more)) >= lineWidth)
                break;
            part = str.substr(0, more);
        }
    }
    return {part, str.substr(part.size()), height};
}

WrappedText getWrapStr(std::string_view str, std::string_view fontName, float fontSize, float lineWidth)
{
    const Font& font = Font::named(fontName);
    WrappedText wrapped;
    wrapped.lineHeight = Font::lineHeight(fontSize);
    while (!str.empty()) {
        CutText line = getSubStrByWidth(str, fontName, fontSize, lineWidth);
        // Takes one character where none fits, so that the text shrinks in each round and the loop
        // ends.
        if (line.part.empty()) {
            line.part = Utf8::first(str, 1);
            line.rest = str.substr(line.part.size());
        }
        const float width = font.width(line.part, fontSize);
        (wrapped.text += line.part) += '\n';
        wrapped.widest = std::max(wrapped.widest, width);
        // The first line sets it, as the initial 0 would win against any width.
        wrapped.narrowest = wrapped.lines ? std::min(wrapped.narrowest, width) : width;
        wrapped.lines++;
        str = line.rest;
    }
    return wrapped;
}
