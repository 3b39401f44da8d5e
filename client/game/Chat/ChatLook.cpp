// What players say to each other, and what can be done with one who speaks.
#include "engine/Sample.h"
#include "engine/Scroll.h"
#include "game/Game.h"
#include "utility/ShadeLayer.h"

#include "layouts/chat/chat_bg.h"
#include "layouts/chat/chat_left_msg_boy.h"
#include "layouts/chat/chat_left_msg_girl.h"
#include "layouts/chat/chat_left_name.h"
#include "layouts/chat/chat_manage_box.h"
#include "layouts/chat/chat_right_msg.h"
#include "layouts/chat/chat_right_name.h"
#include "layouts/friend/friend_chat_bg.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

enum class Who { Man, Woman, Self };

struct Said {
    Who who;
    std::string name, text;
};
// Short and long texts are mixed so that both bubble sizes appear, and names come with and without
// a guild.
const std::vector<Said> s_world{{Who::Man, "沈青崖【听涛阁】", "渡口的灯又亮了，今晚有人同去烛龙殿吗？"},
    {Who::Woman, "叶红绫", "我去。"},
    {Who::Man, "顾长河【青云帮】",
        "带上热包子，上回在雪里蹲了半夜，龙没见着，倒是冻得连剑都拔不出来，笑话。"},
    {Who::Self, "燕归来", "算我一个，亥时见。"},
    {Who::Woman, "江晚照【守灯人的旧相识】", "青云帮收人，四十级以上，会划船的先来。"},
    {Who::Man, "摆渡的老周头家的小满", "今天船钱减半"}, {Who::Self, "燕归来", "好"},
    {Who::Woman, "叶红绫", "上船了，给你留了位子。"}};
const std::vector<Said> s_friend{{Who::Woman, "叶红绫", "昨天那把剑，你还留着吗？"},
    {Who::Self, "燕归来", "留着。刃上有个豁口，磨了一夜也没磨平。"},
    {Who::Woman, "叶红绫", "豁口别磨了，留着认得出来是谁的剑。明天切磋，输的人请客，热包子管够，不许赖账。"},
    {Who::Self, "燕归来", "一言为定"}};

// The two layouts are template parameters because each has a type of its own, though all offer the
// same nameLbl or msgLbl.
template <class Name, class Bubble> void fill(Node& row, const Said& said, Color color)
{
    // Counts characters, not bytes: in UTF-8 the bytes that continue a character have the form
    // 10xxxxxx and are skipped. "我去。" has 9 bytes and counts as 3.
    const auto letters = size_t(std::ranges::count_if(said.text, [](char c) { return (c & 0xc0) != 0x80; }));
    // The width is an estimate from the bytes, not a measurement. The 9 bytes of "我去。" give 70 +
    // 61.2, so about 131.
    const Size size = letters > 22 ? Size{500, 80} : Size{70 + 6.8f * float(said.text.size()), 50};
    Node& bubble = row.add<Node>();
    bubble.setSize(size);
    Bubble(bubble).msgLbl.setText(said.text);
    Node& line = row.add<Node>();
    line.setSize(size.width, 30);
    line.setPosition(0, size.height + 10);
    const Name name(line);
    name.nameLbl.setText(said.name);
    name.nameLbl.setColor(color);
    // The 40 are the gap of 10 and the name's 30 above the bubble.
    row.setSize(size.width, size.height + 40);
}

// Works in two passes, since y counts from the bottom: the first makes the rows and adds up their
// heights, the second places them from the top down. The rows belong to the view's content, and
// the vector only points at them.
void say(Scroll& view, const std::vector<Said>& all)
{
    std::vector<Node*> rows;
    float height = 0;
    for (const Said& said : all) {
        Node& row = *rows.emplace_back(&view.content().add<Node>());
        if (said.who == Who::Self)
            fill<ChatChatRightNameLayout, ChatChatRightMsgLayout>(row, said, Color::hex(0x146a2b));
        else if (said.who == Who::Man)
            fill<ChatChatLeftNameLayout, ChatChatLeftMsgBoyLayout>(row, said, Color::hex(0x0d5c99));
        else
            fill<ChatChatLeftNameLayout, ChatChatLeftMsgGirlLayout>(row, said, Color::hex(0x9c2a63));
        height += row.size().height + 10;
    }
    view.setContentSize({view.size().width, height});
    // Height now runs back from the sum to 0. Two rows of 90 make 200, so the first stands at 100
    // and the second at 0.
    for (size_t i = 0; i < rows.size(); i++) {
        const Size size = rows[i]->size();
        height -= size.height + 10;
        rows[i]->setPosition(all[i].who == Who::Self ? view.size().width - 15 - size.width : 15, height);
    }
    // Starts at the end, where the newest line is.
    view.setOffset(view.mostOffset());
}

// The layout is built by its member initializer before the constructor's body runs, so the tab and
// the view can be used there. No game is needed, as the lines are constants.
struct World final : ShadeLayer {
    World()
    {
        m_layout.tab1.setSelected(true);
        say(m_layout.chatView, s_world);
    }
    ChatChatBgLayout m_layout{*this};
};

// Fills the head of the window with fixed values and then lays out the talk by the same say as
// World.
struct Friend final : ShadeLayer {
    Friend()
    {
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = 102, .cls = 3});
        m_layout.heroName.setText("叶红绫");
        m_layout.level.setText("LV.44");
        m_layout.zhanli_num.setText("201300");
        m_layout.charm_num.setText("1280");
        say(m_layout.chatView, s_friend);
    }
    FriendFriendChatBgLayout m_layout{*this};
};

// The frame has the same size as the one in ChatManageBox, and the long name shows how the label
// copes with it.
struct Speaker final : ShadeLayer {
    Speaker() { m_layout.nameLabel.setText("摆渡的老周头家的小满"); }
    ChatChatManageBoxLayout m_layout{addFrame({440, 346})};
};

const Sample world("look: chat", [](Scene& scene) {
    showHomeLook(scene);
    openPopup(std::make_unique<World>());
});
// The look of the friends' screen is fetched by its name only when this one runs, so it doesn't
// matter which of them was registered first.
const Sample withFriend("look: chat, with a friend", [](Scene& scene) {
    Sample::all().at("look: friends")(scene);
    openPopup(std::make_unique<Friend>());
});
// The order gives the stacking: home, then the talk, then the box about the speaker on top.
const Sample speaker("look: chat, a speaker", [](Scene& scene) {
    showHomeLook(scene);
    openPopup(std::make_unique<World>());
    openPopup(std::make_unique<Speaker>());
});

}
