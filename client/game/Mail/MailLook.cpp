// Letters about fights, and letters of the game itself.
#include "data/data_mail_mail.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"
#include "utility/richtext/richText.h"

#include "layouts/mail/mail_battle_item.h"
#include "layouts/mail/mail_bg.h"
#include "layouts/mail/mail_up_tab.h"

namespace {

// The type and id together pick a row of the letter table. The values go into the slots of its
// text in order, and 0 days reads as today.
struct Letter {
    int type, id;
    std::vector<std::string> values;
    int days;
};

// The text goes in unescaped, so it has to be free of markup of its own.
std::string inColour(std::string_view color, std::string_view text)
{
    return "<font size=\"22\" color=\"" + std::string(color) + "\">" + std::string(text) + "</font>";
}
// The lists below copy these strings while the program starts, so they must stay defined above
// them.
const std::string s_player = inColour("#d3e9f4", "沈青崖"),
                  s_long = inColour("#ecd8f2", "摆渡的老周头家的小满");
const std::vector<Letter> s_reports{{1, 1, {s_long}, 0}, {1, 2, {s_player, "1280"}, 0},
    {1, 5, {s_player, inColour("#fff0bd", "金宝箱")}, 1}, {1, 9, {s_player, "34200"}, 3},
    {1, 7, {s_long}, 12}, {1, 1, {s_player}, 12}};
const std::vector<Letter> s_notices{
    {3, 4, {"昨日", "128", inColour("#4eff00", "元宝200"), inColour("#4eff00", "银币50000")}, 0},
    {3, 11, {}, 1}, {3, 18, {inColour("#4eff00", "元宝50")}, 2},
    {3, 12, {inColour("#fff0bd", "青云帮")}, 30}};

// Each value takes the first %s still left: "%s beat %s" with A and B becomes "A beat B". Values
// beyond the slots are dropped, and slots without a value stay visible as %s.
std::string filled(const data_mail_mail& letter, const Letter& with)
{
    std::string text = letter.content;
    for (const std::string& value : with.values)
        if (const size_t place = text.find("%s"); place != std::string::npos)
            text.replace(place, 2, value);
    return text;
}

// One row of the list; a null letter turns it into the row that offers older ones.
struct Row final : Node {
    void show(const Letter* letter)
    {
        m_layout.normal_node.setVisible(letter);
        m_layout.getMore_tag.setVisible(!letter);
        if (!letter)
            return;
        // The search runs to the end of the table, so of two rows with the same type and id the
        // later one would be shown.
        const data_mail_mail* shown = nullptr;
        for (const data_mail_mail& row : table<data_mail_mail>())
            if (row.type == letter->type && row.id == letter->id)
                shown = &row;
        if (!shown)
            return;
        using common::getLanguageString;
        m_layout.title_lbl.setText(shown->title);
        m_layout.time_lbl.setText(
            letter->days ? getLanguageString("@XDay", letter->days) : getLanguageString("@JinDay"));
        // Indexed directly by battleType, which therefore has to lie between 0 and 3. The empty
        // first entry only keeps the numbers aligned, as 0 hides the button.
        constexpr std::array ways{"", "@Goarena", "@Gorob", "@Gobiwu"};
        m_layout.duobaoBtn.setVisible(shown->battleType);
        if (shown->battleType)
            m_layout.duobaoBtn.setTitle(getLanguageString(ways[size_t(shown->battleType)]));
        // The narrow box leaves room for the button. Less the margin of 36, the text gets 420
        // beside a button and 552 without one.
        m_layout.content_bng.setSize(shown->battleType ? 456 : 588, 84);
        Node& place = m_layout.content_tag;
        place.setSize(m_layout.content_bng.size().width - 36, 64);
        // A row can be shown again for another letter, and the old text would otherwise stay
        // beneath the new one.
        place.removeChildren();
        auto text = getRichText(filled(*shown, *letter), place.size().width);
        // Centres the text vertically: a text 24 high in the box of 64 leaves 20 on either side,
        // so it is placed at 44 less its own offset.
        const float below = (place.size().height - text->size().height) / 2;
        text->setPosition(0, place.size().height - below - text->offset());
        place.add(std::move(text));
    }
    MailMailBattleItemLayout m_layout{*this};
};

struct Mailbox final : BaseScene {
    Mailbox(Game& game, int tab, bool empty)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        // The tab callback is empty, so the tab given at the start decides which letters are
        // listed.
        CtrlBtnGroupAsMenu({&m_tabs.tab1, &m_tabs.tab2}, {}, tab);
        m_tabs.mail_system_notice.setVisible(tab == 0);
        m_layout.emptyLabel.setVisible(empty);
        // Both lists live as long as the program, which lets the row callback keep its reference
        // after the constructor has ended.
        const auto& letters = tab ? s_notices : s_reports;
        // Reports get one row beyond their letters: six letters make seven rows, and index 6 finds
        // no letter and shows the row for older ones.
        const int more = tab == 0;
        addRows<Row>(
            m_layout.listView, empty ? 0 : int(letters.size()) + more, [&letters](Row& row, int index) {
                row.show(size_t(index) < letters.size() ? &letters[size_t(index)] : nullptr);
            });
    }
    MailMailUpTabLayout m_tabs{subTop()};
    MailMailBgLayout m_layout{content()};
};

void open(int tab, bool empty = false)
{
    Stage::get().replace(std::make_unique<Mailbox>(SampleGame::get(), tab, empty));
}

// The three looks differ by tab and by whether the list is emptied, and none of them asks a
// server.
const Sample reports("look: mail", [](Scene&) { open(0); });
const Sample notices("look: mail, notices", [](Scene&) { open(1); });
const Sample none("look: mail, none", [](Scene&) { open(1, true); });

}
