/*
 * Takes a new player through two pages, figure and name, and has the server make the role. The
 * first page holds the chosen sex; the second lies over it as its child and hands the name back to
 * chooseEnd, which checks it and sends the request. A flag for whether the name was drawn or typed
 * goes along, because the two are not checked alike. On success the role is remembered, the caller
 * is told and the layer goes away; on failure both pages stay for another try.
 */
#include "game/login/ChoosePlayerNameLayer.h"

#include "data/data_card_card.h"
#include "data/data_playername_female.h"
#include "data/data_playername_first_name.h"
#include "data/data_playername_male.h"
#include "engine/Chance.h"
#include "engine/Settings.h"
#include "engine/Utf8.h"
#include "game/Accounts.h"
#include "game/login/Entering.h"
#include "sdk/GameDevice.h"
#include "sdk/SDKTkData.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

namespace {

constexpr size_t s_shortest = 2, s_longest = 12;
constexpr Color s_noShade{0, 0, 0, 0};  // Both pages have a ground of their own.

// The distribution includes both its ends, hence size() - 1. The table must not be empty: 0 - 1
// would wrap round to a huge index.
template <class Row> const std::string& anyOf(const Table<Row>& rows)
{
    return rows.begin()[std::uniform_int_distribution<size_t>(0, rows.size() - 1)(chance())].name;
}

// Counts characters by Utf8, not bytes, so a Chinese name of two characters fits although it takes
// six bytes.
bool fits(const std::string& name)
{
    const size_t length = Utf8::count(name);
    return length >= s_shortest && length <= s_longest;
}

// The key of what is wrong with a name that the player has typed, or nothing.
std::string_view faultOf(const std::string& name, bool generated)
{
    // The first fault found is the one told, so an empty name gets its own hint before its length
    // is judged. Drawn names skip only the check for sensitive words. An empty result means that
    // the name may be sent.
    if (GameDevice::isContainsEmoji(name))
        return "@HintErrorTyping";
    if (name.empty())
        return "@CreatePlayerName";
    if (!generated && ResMgr::checkSensitiveWord(name))
        return "@ContentSensitive";
    if (hasIllegalChar(name))
        return "@HintErrorTyping";
    return fits(name) ? "" : "@PlayerNameError";
}

// The figure fills tall screens, and leaves room for the title on short ones.
template <class Layout> void fitFigure(Layout& layout)
{
    // For example 1136 / 960 gives 1.18, while 800 / 960 = 0.83 is raised to 0.88 and 1280 / 960 =
    // 1.33 is held at 1.2.
    const float part = std::clamp(Stage::get().size().height / 960, 0.88f, 1.2f);
    layout.stand.setScale(part);
    layout.sun.setScale(std::max(1.f, part));  // Hides the one of the scenery.
}

// The sex serves as the key of the hero card, so the enum's values must stay those of the two
// cards.
std::string bodyOf(PLAYERTYPE sex)
{
    return "hero/large/" + table<data_card_card>()[sex].arr_body.at(0) + ".png";
}

}

// --- The name ---

class ChoosePlayerNameLayer::NamePage final : public ShadeLayer {
public:
    NamePage(ChoosePlayerNameLayer& layer, PLAYERTYPE sex)
        : ShadeLayer(s_noShade)
    {
        fadeUp(*this);
        fitFigure(m_layout);
        m_layout.playerIcon.setPicture(bodyOf(sex));
        breathe(m_layout.playerIcon);
        m_layout.returnBtn.onTap([this] { remove(); });
        m_layout.randomBtn.onTap([this, sex] { offer(genName(sex)); });
        m_layout.createBtn.onTap([this, &layer] {
            // Two seconds without the button keep a double tap from sending the request twice. It
            // comes back by itself, whether the name was faulty, refused or never answered.
            m_layout.createBtn.disable();
            after(2s, [this] { m_layout.createBtn.enable(); });
            layer.chooseEnd(m_layout.nameBox.text(), m_generated);
        });
        m_layout.nameBox.changed.connect([this] { m_generated = false; });
        offer(genName(sex));
    }

private:
    void offer(const std::string& name)
    {
        m_layout.nameBox.setText(name);
        // Set after the text: the handler of changed clears the flag, and would undo it if setText
        // sets that off.
        m_generated = true;
    }

    bool m_generated = false;  // The player has left it as it was drawn.
    ChoosePlayerChoosePlayerNameBgLayout m_layout{*this};
};

// --- Who the player is ---

ChoosePlayerNameLayer::ChoosePlayerNameLayer(Game& game, std::function<void()> made)
    : ShadeLayer(s_noShade)
    , m_game(game)
    , m_made(std::move(made))
{
    fadeUp(*this);
    fitFigure(m_layout);
    GameAudio::playMainmenuMusic(true);
    for (Button* button : {&m_layout.boyBtn, &m_layout.girlBtn})
        button->setTitleColor(textStyle("accent").color, Button::Look::Selected);
    m_layout.boyBtn.onTap([this] { changeSex(PLAYERTYPE::BOY); });
    m_layout.girlBtn.onTap([this] { changeSex(PLAYERTYPE::GIRL); });
    m_layout.nextBtn.onTap([this] { createNameLayer(); });
    // Also gives m_sex its first value, which createNameLayer and chooseEnd read without asking
    // whether there is one.
    changeSex(PLAYERTYPE::GIRL);
}

void ChoosePlayerNameLayer::changeSex(PLAYERTYPE sex)
{
    // Stores the new sex and compares the old one. On the first call m_sex is empty and equals
    // neither, so the page is filled; tapping the chosen button again doesn't restart the
    // animations.
    if (std::exchange(m_sex, sex) == sex)
        return;
    m_layout.playerIcon.setPicture(bodyOf(sex));
    m_layout.playerIcon.stopActions();
    fadeUp(m_layout.playerIcon);
    breathe(m_layout.playerIcon);
    m_layout.boyBtn.setSelected(sex == PLAYERTYPE::BOY);
    m_layout.boyChosen.setVisible(sex == PLAYERTYPE::BOY);
    m_layout.girlBtn.setSelected(sex == PLAYERTYPE::GIRL);
    m_layout.girlChosen.setVisible(sex == PLAYERTYPE::GIRL);

    Node& place = m_layout.effect_node;
    // Clears away an effect that is still playing, so quick changes don't pile up figures. One
    // that plays to its end removes itself.
    place.removeChildren();
    auto& change = place.add<Figure>("huanren");
    change.setScale(1.2f, 1);
    change.setPosition(place.size().width / 2, place.size().height / 2);
    change.completed.connect([&change] { change.remove(); });
    change.play();
}

void ChoosePlayerNameLayer::createNameLayer()
{
    add(std::make_unique<NamePage>(*this, *m_sex), 2);
}

std::string ChoosePlayerNameLayer::genName(PLAYERTYPE sex)
{
    std::string name;
    // The empty name doesn't fit, so there is at least one draw. After 20 the last one is returned
    // even if it is no good; chooseEnd still checks its length and characters.
    for (int draws = 0; draws < 20 && (!fits(name) || hasIllegalChar(name)); draws++)
        name = anyOf(table<data_playername_first_name>())
            + (sex == PLAYERTYPE::BOY ? anyOf(table<data_playername_male>())
                                      : anyOf(table<data_playername_female>()));
    return name;
}

void ChoosePlayerNameLayer::chooseEnd(const std::string& name, bool generated)
{
    if (const auto fault = faultOf(name, generated); !fault.empty())
        return show_tip_label(fault);
    SDKTKData::onRegister(m_game.player.m_uid);
    m_game.server.send(
        makeRoleAs(m_game.player, name, int(*m_sex)), *this,
        [this, name](const RegisterReply& reply) {
            SDKTKData::onCreateRole(reply.made.account);
            Accounts::remember(name, m_game.player.m_serverName);
            Settings::set("playerName", name);
            Settings::flush();
            // The caller is told while the layer still exists, and remove() comes last, since
            // m_made and the other members belong to the layer. The name has been saved before
            // that.
            m_made();
            remove();
        },
        tellWhy);
}
