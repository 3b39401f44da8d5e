/*
 * Builds one row of a talk from a chat line: a bubble with the words below, and above it a strip
 * with the speaker's name. All sizes come from the text alone, so a list can ask sizeOf for a
 * row's height before the row exists. The constructor sets its own size by the same functions, so
 * the two agree as long as both keep using bubbleSize.
 */
#include "game/Chat/ChatItem.h"

#include "engine/Label.h"
#include "utility/ResMgr.h"

#include "layouts/chat/chat_left_msg_boy.h"
#include "layouts/chat/chat_left_msg_girl.h"
#include "layouts/chat/chat_left_name.h"
#include "layouts/chat/chat_right_msg.h"
#include "layouts/chat/chat_right_name.h"

namespace {

constexpr int s_man = 1, s_woman = 2;
constexpr float s_nameHeight = 30, s_gap = 10;

// The text is measured in the 20 high body style. A measured width of 430 gives a bubble of 490 by
// 50, while 450 would need 510 and gets 500 by 80.
Size bubbleSize(const std::string& text)
{
    constexpr float widest = 500, margins = 60;  // As the layouts have them.
    TextStyle style = textStyle("body");
    style.size = 20;
    const float width = std::ceil(Label(text, style).textSize().width) + margins;
    return width > widest ? Size{widest, 80} : Size{width, 50};
}

// Dark enough to be read on paper.
Color colorOf(const chat::Line& line, bool isOwn)
{
    return Color::hex(isOwn ? 0x146a2b : line.sex == s_woman ? 0x9c2a63 : 0x0d5c99);
}

}

Size ChatItem::sizeOf(const chat::Line& line)
{
    const Size bubble = bubbleSize(line.msg);
    return {bubble.width, bubble.height + s_gap + s_nameHeight};
}

ChatItem::ChatItem(const chat::Line& line, bool isOwn, const std::function<void()>& named)
{
    setSize(sizeOf(line));
    Node& bubble = add<Node>();
    bubble.setSize(bubbleSize(line.msg));
    Node& head = add<Node>();
    head.setSize(size().width, s_nameHeight);
    head.setPosition(0, bubble.size().height + s_gap);
    // The player's own line returns early and leaves named unused, so a touch on his own name does
    // nothing.
    if (isOwn) {
        ChatChatRightMsgLayout(bubble).msgLbl.setText(line.msg);
        const ChatChatRightNameLayout name(head);
        name.nameLbl.setText(line.name);
        name.nameLbl.setColor(colorOf(line, isOwn));
        return;
    }
    if (line.sex == s_man)
        ChatChatLeftMsgBoyLayout(bubble).msgLbl.setText(line.msg);
    else
        ChatChatLeftMsgGirlLayout(bubble).msgLbl.setText(line.msg);
    const ChatChatLeftNameLayout name(head);
    // Without this test a speaker who has no guild would get a pair of empty brackets behind his
    // name.
    name.nameLbl.setText(line.guild.empty() ? line.name : line.name + "【" + line.guild + "】");
    name.nameLbl.setColor(colorOf(line, isOwn));
    ResMgr::setNodeEvent({.node = name.nameLbl, .touchFunc = named});
}
