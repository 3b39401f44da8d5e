/*
 * Makes the small nodes that a line of a question is put together from: labels, images and a row
 * for the badge. The caller alone owns what it gets.
 */
#include "utility/Words.h"

#include "data/Texts.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Row.h"

std::unique_ptr<Node> words(std::string_view textOrKey, std::string_view look)
{
    return std::make_unique<Label>(common::wordsOf(textOrKey), textStyle(look));
}

std::unique_ptr<Node> picture(std::string_view name)
{
    return std::make_unique<Image>(name);
}

std::unique_ptr<Node> vipBadge(int level)
{
    auto badge = std::make_unique<Row>(false, 3.f);
    badge->add<Image>("ui/new_btn/vip_icon.png");
    badge->add<Label>(std::to_string(level), textStyle("accent"));
    return badge;
}
