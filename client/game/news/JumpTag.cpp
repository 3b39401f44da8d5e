/*
 * Splits an announcement's text into what is read and where its button leads, and then takes the
 * player there. A text without a usable tag simply has no button.
 */
#include "game/news/JumpTag.h"

#include "constant/Activities.h"
#include "game/GameStateManager.h"

#include <charconv>

namespace {

// Reads digits up to the first other character; no digits, or a number too big for int, leaves 0.
int leadingNumber(std::string_view text)
{
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

}

TaggedText readJumpTag(std::string_view text)
{
    constexpr size_t mark = 2;
    const size_t begin = text.find("<@"), end = text.find("@>");
    if (begin == text.npos || end == text.npos || end < begin + mark)
        return {std::string(text), {}};
    TaggedText read{std::string(text.substr(0, begin)) + std::string(text.substr(end + mark)), {}};
    const std::string_view fields = text.substr(begin + mark, end - begin - mark);
    // Without a dash this is the whole length, so "<@23@>" gives state 23 and page 0.
    const size_t dash = std::min(fields.find('-'), fields.size());
    // A state of 0 or less gives no tag, though the marks are still cut from the text.
    if (const int state = leadingNumber(fields.substr(0, dash)); state > 0)
        read.tag = {GAME_STATE(state), dash < fields.size() ? leadingNumber(fields.substr(dash + 1)) : 0};
    return read;
}

void JumpTo(Game& game, JumpTag tag)
{
    // Only this screen has pages to choose from; for others the page is ignored.
    if (tag.state != GAME_STATE::STATE_JINGCAI_HUODONG)
        return ChangeState(game, tag.state);
    ChangeState(game, tag.state, nbActivityShowType(tag.page));
}
