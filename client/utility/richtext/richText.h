// Marked-up text as a node, in lines of a given width.
#pragma once

#include "utility/richtext/Markup.h"

using HrefHandler = std::function<void(const std::string& href)>;

// The node's position marks the lower edge of the first line, so it stands at height - offset() above the
// lower edge of what it fills. With values, as finished runs: getRichText(readMarkup(text, {name, "12"}),
// width).
std::unique_ptr<RichText> getRichText(
    const std::vector<TextRun>&, float lineWidth = 400, HrefHandler = {}, float spaceHeight = 0);
std::unique_ptr<RichText> getRichText(
    std::string_view htmlText, float lineWidth = 400, HrefHandler = {}, float spaceHeight = 0);
