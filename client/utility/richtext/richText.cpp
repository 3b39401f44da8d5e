/*
 * Makes a RichText node from runs, or from markup that it reads first, connects the link handler
 * if there is one, and puts the anchor at the lower edge of the first line.
 */
#include "utility/richtext/richText.h"

std::unique_ptr<RichText> getRichText(
    const std::vector<TextRun>& runs, float lineWidth, HrefHandler hrefHandler, float spaceHeight)
{
    auto text = std::make_unique<RichText>(runs, lineWidth, spaceHeight);
    if (hrefHandler)
        text->linkTapped.connect(std::move(hrefHandler));
    const float height = text->size().height;
    // A height of 60 with an offset of 30 gives 0.5; a height of 0 can't be divided by.
    if (height > 0)
        text->setAnchor(0, (height - text->offset()) / height);
    return text;
}

std::unique_ptr<RichText> getRichText(
    std::string_view htmlText, float lineWidth, HrefHandler hrefHandler, float spaceHeight)
{
    return getRichText(readMarkup(htmlText), lineWidth, std::move(hrefHandler), spaceHeight);
}
