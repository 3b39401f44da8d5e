// How the popups play together: a gift of eleven things, which the full bag has no room for at first.
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/SampleGame.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "server/game/Bags.h"
#include "server/game/Things.h"

#include "layouts/samples/gift.h"

namespace {

constexpr int gift = 4407;

class GiftScreen final : public BaseScene {
public:
    explicit GiftScreen(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        m_layout.gift.refreshIcon({.type = ITEM_TYPE::daoju, .id = gift, .iconNum = 2});
        showName(m_layout.name, {.id = gift});
        m_layout.about.setText(ResMgr::getItemDescribe(ITEM_TYPE::daoju, gift));
        m_layout.useBtn.onTap([this] { open(); });
    }

private:
    void open()
    {
        m_game.server.send(
            useItem{gift}, *this,
            [this](const ItemUsed& used) {
                if (!used.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, used.fullBags);
                RewardMsgBox::open(m_game, used.rewards);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    SamplesGiftLayout m_layout{content()};
};

const Sample screen("Opening a gift", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        give(role, {ITEM_TYPE::daoju, gift, 2});
        fill(role, BAG_TYPE::daoju);
        role.get<Bag>().counts.erase(4007);  // The gift brings one of these, and
        give(role, {ITEM_TYPE::daoju, 4088});  // this takes its place.
    });
    Stage::get().replace(std::make_unique<GiftScreen>(game));
});

}
