/*
 * Lets the player type a name, checks it, asks once more, and hands it to the caller. The box
 * doesn't close on handing it over: it waits for a player update that carries the wanted name, so
 * after a refusal the player can try again.
 */
#include "game/popups/ChangeNameBox.h"

#include "constant/NoticeKey.h"
#include "engine/Utf8.h"
#include "game/Game.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"

namespace {

constexpr size_t s_shortest = 2, s_longest = 9;

// The second question uses the same layout with the input hidden and the prompt shown. Refusing
// closes only this box, and the one below keeps its text.
class SureBox final : public ShadeLayer {
public:
    SureBox(const std::string& name, std::function<void()> sure)
        : m_frame(addFrame({520, 320}))
        , m_layout(m_frame)
    {
        m_layout.edit_node.hide();
        m_layout.mThetitle.hide();
        m_layout.mPrompt.show();
        m_layout.mThetext.show();
        m_layout.mNickname.setText(name);
        m_layout.confirmBtn.onTap([this, sure] {
            close();
            sure();
        });
        for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
            refuse->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    Node& m_frame;
    FormationChangenamePopupLayout m_layout;
};

}

void ChangeNameBox::open(Game& game, const Node& owner, Chosen chosen)
{
    // The callback is tied to the life of the owner, as the box is a popup of its own.
    openPopup(std::make_unique<ChangeNameBox>(game, owner.life().bind(std::move(chosen))));
}

ChangeNameBox::ChangeNameBox(Game& game, Chosen chosen)
    : m_game(game)
    , m_chosen(std::move(chosen))
    , m_frame(addFrame({520, 320}))
    , m_layout(m_frame)
{
    m_layout.confirmBtn.onTap([this] { check(); });
    for (Button* refuse : {&m_layout.cancelBtn, &m_layout.tag_close})
        refuse->onTap([this] { close(); });
    observe(NoticeKey::MainMenuScene_Update, [this] {
        if (m_game.player.m_name == m_wanted)
            close();
    });
    popUp(m_frame);
}

void ChangeNameBox::check()
{
    const std::string name = m_layout.nameBox.text();
    // Counts characters, not bytes: nine characters of three bytes each are 27 bytes and still
    // pass.
    const size_t length = Utf8::count(name);
    if (name.empty())
        return show_tip_label("@NameIsNull");
    if (length < s_shortest || length > s_longest)
        return show_tip_label("@NameLengthLimit");
    if (ResMgr::checkSensitiveWord(name)) {
        m_layout.nameBox.setText("");
        return show_tip_label("@ContentSensitive");
    }
    if (name == m_game.player.m_name)
        return show_tip_label("@CreateNewPlayerName");
    openPopup(std::make_unique<SureBox>(name, life().bind([this, name] {
        // Set before the callback runs, so the observer knows the name whenever the update comes.
        m_wanted = name;
        m_chosen(name);
    })));
}
