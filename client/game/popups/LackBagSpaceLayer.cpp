/*
 * Asks what to do about full bags, one at a time from the front of the list. Tidying leaves for
 * the screen of that bag; extending goes through a price box, a check of the gold and a request to
 * the server. The reply either strikes the bag off or renews its price, then the callback hears of
 * it, and a new layer asks about what is left. The layer stays under the price box, so a refusal
 * or an error brings the player back to the same question.
 */
#include "game/popups/LackBagSpaceLayer.h"

#include "data/Texts.h"
#include "engine/Label.h"
#include "game/GameStateManager.h"
#include "utility/CostTipMsgBox.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

namespace {

// Where a bag can be tidied. Pieces of arts and pets, and gifts, have no such place.
struct Place {
    BAG_TYPE bag;
    GAME_STATE screen;
    std::any tab;
};
// Searched by bag from tidy(). The tab goes to the screen as it is, and an empty one names none.
const Place s_places[]{
    {BAG_TYPE::zhuangbei, GAME_STATE::STATE_EQUIPMENT, 1},
    {BAG_TYPE::shizhuang, GAME_STATE::STATE_BEIBAO, {}},
    {BAG_TYPE::zhuangbei_suipian, GAME_STATE::STATE_EQUIPMENT, 2},
    {BAG_TYPE::wuxue, GAME_STATE::STATE_BEIBAO, 2},
    {BAG_TYPE::canhun, GAME_STATE::STATE_XIAKE, 2},
    {BAG_TYPE::zhenqi, GAME_STATE::STATE_JINGYUAN, 2},
    {BAG_TYPE::daoju, GAME_STATE::STATE_BEIBAO, 1},
    {BAG_TYPE::xiake, GAME_STATE::STATE_XIAKE, 1},
    {BAG_TYPE::chongwu, GAME_STATE::STATE_PET, 1},
};

constexpr int s_tooLittleGold = 400004;

// Names the full bags in one sentence, with "、" between them, though the buttons deal with the
// first one only.
std::vector<MsgBoxEx::Row> question(const std::vector<FullBag>& bags)
{
    std::string names;
    for (const FullBag& bag : bags)
        names += (names.empty() ? "" : "、") + ResMgr::getBagTypeDes(bag.type);
    auto text
        = std::make_unique<Label>(names + common::getLanguageString("@beibaobz"), textStyle("question"));
    text->setAlign(Across::Middle);
    text->setWrapWidth(500);
    std::vector<MsgBoxEx::Row> rows(1);
    rows[0].push_back(std::move(text));
    return rows;
}

// Both ways of opening and each further question pass here. The constructor reads the first bag,
// so an empty list must end in an alert instead; the callback isn't called then.
void askAbout(Game& game, std::vector<FullBag> bags, LackBagSpaceLayer::Callback callback)
{
    if (bags.empty())
        return Voice::get().alert({"Tip", "the  data of package from server is Error", "@OK"});
    openPopup(std::make_unique<LackBagSpaceLayer>(game, std::move(bags), std::move(callback)));
}

}

void LackBagSpaceLayer::open(Game& game, std::vector<FullBag> bags)
{
    askAbout(game, std::move(bags), {});
}

void LackBagSpaceLayer::open(Game& game, std::vector<FullBag> bags, const Node& owner, Callback callback)
{
    // Bound to the owner's life, so that a purchase finished after he has gone doesn't call into
    // him.
    askAbout(game, std::move(bags), owner.life().bind(std::move(callback)));
}

// The layer gets a copy of the list, while the callback writes to the owner's own through a
// reference. That list must therefore live as long as the owner, best as his member.
void LackBagSpaceLayer::makeRoom(Game& game, std::vector<FullBag>& full, const Node& owner)
{
    open(game, full, owner,
        [&full](const BagExtended&, const std::vector<FullBag>& stillFull) { full = stillFull; });
}

// The base is built first and reads the bags for its text and buttons; only then are they moved
// into m_bags. A negative cost leaves tidying as the one answer.
LackBagSpaceLayer::LackBagSpaceLayer(Game& game, std::vector<FullBag> bags, Callback callback)
    : MsgBoxEx({.resTable = question(bags),
        .cancelName = "@zhenglibb",
        .confirmName = "@kuozhankj",
        .confirmFunc = [this](MsgBoxEx&) { offer(); },
        .closeFunc = [this](MsgBoxEx&) { tidy(); },
        .backFunc = [](MsgBoxEx&) {},
        .showClose = true,
        .hasOneAnswer = bags.front().cost < 0})  // It is at its largest.
    , m_game(game)
    , m_bags(std::move(bags))
    , m_callback(std::move(callback))
{
}

// For a bag without an entry in s_places this merely closes the question.
void LackBagSpaceLayer::tidy()
{
    remove();
    const auto place = std::ranges::find(s_places, m_bags.front().type, &Place::bag);
    if (place != std::end(s_places))
        setState(m_game, place->screen, place->tab);  // Also from another tab of the same screen.
}

// The layer fades but isn't removed, because both answers to the price bring it back, and buy()
// needs it as the owner of its request.
void LackBagSpaceLayer::offer()
{
    const FullBag& bag = m_bags.front();
    run(fadeOut(150ms));  // Behind the price it would only be in the way.
    CostTipMsgBox::open(
        bag.cost, common::getLanguageString("@OpenLocation", bag.size), *this,
        [this] {
            comeBack();
            buy();
        },
        [this] { comeBack(); });
}

void LackBagSpaceLayer::comeBack()
{
    run(fadeIn(150ms));
}

// Gold equal to the cost is enough: 20 buys at 20, while 19 shows the error and sends nothing. The
// layer remains until an answer comes, so after an ordinary failure the player can try again.
void LackBagSpaceLayer::buy()
{
    const FullBag& bag = m_bags.front();
    if (m_game.player.m_gold < bag.cost)
        return ResMgr::showErr(s_tooLittleGold);
    m_game.server.send(
        extendBag{int(bag.type)}, *this, [this](const BagExtended& reply) { extended(reply); },
        [this](const Failure& failure) {
            failure.alert();
            // A lost answer may hide a purchase that went through. To ask again could charge
            // twice, so the layer goes and the callback gets an empty list.
            if (failure.why != Failure::Lost)
                return;
            // The bag may have grown although no answer came. The server knows when it's asked for things
            // again.
            remove();
            if (m_callback)
                m_callback({}, {});
        });
}

void LackBagSpaceLayer::extended(const BagExtended& reply)
{
    remove();
    FullBag& bag = m_bags.front();
    // Reads the size before it is overwritten below: the message tells what was just bought, not
    // what the next purchase would add.
    show_tip_label(common::getLanguageString("@gongxi") + std::to_string(bag.size)
        + common::getLanguageString("@GuildShopItemUnit") + ResMgr::getBagTypeDes(bag.type)
        + common::getLanguageString("@beibaowz"));
    // One purchase may not be enough. With 90 things and a new room of 85 the bag stays in front
    // at its new price; with 80 it leaves the list. After the erase, the reference no longer
    // stands for this bag.
    if (bag.curCnt < reply.room) {
        m_bags.erase(m_bags.begin());
    } else {
        bag.cost = reply.cost;
        bag.size = reply.size;
    }
    // Called before the list and the callback are moved on to the next question, which would leave
    // nothing to pass.
    if (m_callback)
        m_callback(reply, m_bags);
    if (!m_bags.empty())
        askAbout(m_game, std::move(m_bags), std::move(m_callback));
}
