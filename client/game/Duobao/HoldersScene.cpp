// Who has a page that the player lacks. It lies over the books, and fights for the page begin here.
#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/Duobao/DuobaoPopups.h"
#include "game/Game.h"
#include "game/OpenLayer.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/Refreshment.h"
#include "game/popups/ShengjiLayer.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/MsgBox.h"
#include "utility/ShownHeroes.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/duobao/duobao_qiangduo_bg.h"
#include "layouts/duobao/duobao_qiangduo_item.h"
#include "layouts/duobao/duobao_qiangduo_up_tab.h"

namespace {

using Duobao::Holder;

// One holder with his heroes, his chance and two buttons. Rows are reused while the list scrolls,
// so the buttons are wired once and read m_holder at the tap; they act on whoever was put in by
// the last refresh().
class HolderRow final : public Node {
public:
    using Choice = std::function<void(const Holder&)>;
    HolderRow(Choice once, Choice ten)
    {
        m_layout.snatchBtn.onTap([this, once] { once(m_holder); });
        m_layout.tenBtn.onTap([this, ten] { ten(m_holder); });
    }
    void refresh(const Holder& holder, bool isFirst)
    {
        m_holder = holder;
        m_layout.nameLabel.setText(holder.name);
        m_layout.lvLabel.setText("LV." + std::to_string(holder.level));
        // The number is part of the picture's name: a chance of 3 shows db_probability_3.png.
        m_layout.chance.setPicture("db_probability_" + std::to_string(holder.chance) + ".png");
        showHeroes(m_layout.heroIcon, holder.heroes);
        // Ten tries aren't offered against players, so tryTen() has no need to ask about the
        // shield.
        m_layout.tenBtn.setVisible(holder.type != Holder::Player);
        // Guidance points at the first row. The other rows must clear the name, since a reused row
        // may have been the first before.
        guided(m_layout.snatchBtn, isFirst ? "qiangduo_board_btn" : "");
        guided(m_layout.tenBtn, isFirst ? "qiangduo_ten_btn" : "");
    }

private:
    Holder m_holder;
    DuobaoDuobaoQiangduoItemLayout m_layout{*this};
};

// Lies on top of the books' scene and returns to it by popping. A fight goes through snatch(),
// fight() and watch(); ten tries go through tryTen(). Both check isReady() before sending, and
// both end in failed() if no proper answer comes.
class HoldersScene final : public BaseScene {
public:
    HoldersScene(Game& game, int page, Clock::Moment shieldedUntil, const Duobao::Holders& first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_page(page)
        , m_shieldedUntil(shieldedUntil)
        , m_list(addRows<HolderRow>(
              m_layout.listView, 0,
              [this](HolderRow& row, int i) { row.refresh(m_holders[size_t(i)], i == 0); },
              [this] {
                  return std::make_unique<HolderRow>([this](const Holder& holder) { snatch(holder); },
                      [this](const Holder& holder) { tryTen(holder); });
              }))
    {
        m_bar.titleLabel.setText(pageTitle(page));
        m_bar.backBtn.onTap([] { pop_scene(); });
        m_layout.changeBtn.onTap([this] { askAnew(); });
        // A list is shown here whoever asked for it, so askAnew() handles just the failure itself.
        m_game.server.onReply<Duobao::Holders>(*this, [this](const Duobao::Holders& reply) { show(reply); });
        observe(NoticeKey::CommonUpdate_Label_Naili, [this] { showEndurance(); });
        show(first);
    }

private:
    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        // watch() lowers the endurance while the battle is about to cover this scene, so the label
        // is drawn afresh on return.
        showEndurance();
        OpenLayer::showNews(m_game, *this);
        screenReady();
    }

    void askAnew()
    {
        m_game.server.send(
            Duobao::getSnatchList{std::to_string(m_page)}, *this, [](const Duobao::Holders&) {},
            [](const Failure& failure) { failure.alert(); });
    }
    void show(const Duobao::Holders& reply)
    {
        // The holders must be replaced before the list is reset, because rows read m_holders by
        // index.
        m_holders = reply.holders;
        m_fullBags = reply.fullBags;
        m_layout.costLabel.setText(std::to_string(std::abs(reply.effort.cost)));
        m_list.resetListByNumChange(int(m_holders.size()));
        m_list.reloadData();
        m_list.toTop();  // Others, the best of whom stand above.
    }
    void showEndurance()
    {
        m_layout.enduranceLabel.setText(
            std::to_string(m_game.player.m_energy) + "/" + std::to_string(m_game.player.m_maxEnergy));
    }

    // The question comes up only if the target is a player and the own shield still runs. The
    // holder is copied into the answer's function, because the reference leads into a row that may
    // show somebody else by then.
    void snatch(const Holder& holder)
    {
        if (holder.type != Holder::Player || m_shieldedUntil <= Clock::now())
            return fight(holder);
        openPopup(std::make_unique<MsgBox>(MsgBox::Params{.size = {500, 250},
            .content = common::getLanguageString("@IsContinue"),
            .leftBtnName = "@NO",
            .rightBtnName = "@Confirm",
            .rightBtnFunc = life().bind([this, holder] { fight(holder); })}));
    }
    // The full bags are those that the last list told of. While there are some, the player is led
    // to make room and nothing is sent.
    bool isReady()
    {
        if (!canFightPlayers(m_game, Refreshing::Several))
            return false;
        if (!m_fullBags.empty())
            LackBagSpaceLayer::makeRoom(m_game, m_fullBags, *this);
        return m_fullBags.empty();
    }
    void fight(const Holder& holder)
    {
        if (!isReady())
            return;
        // The level is noted when the request goes out, so that watch() can tell whether the fight
        // raised it.
        m_game.server.send(
            Duobao::snatch{m_page, holder}, *this,
            [this, holder, level = m_game.player.m_level](const Duobao::Snatched& reply) {
                if (reply.status == Duobao::Snatched::Fought)
                    return watch(holder, reply, level);
                // No fight took place: either the page is gone from this holder or he is shielded.
                // The list is out of date in both cases, so a new one is asked for.
                show_tip_label(reply.status == Duobao::Snatched::Gone ? "@Reselect1" : "@Reselect2");
                askAnew();
            },
            [this](const Failure& failure) { failed(failure); });
    }
    void failed(const Failure& failure)  // It may have been fought all the same.
    {
        askAfterFight(m_game);
        failure.tip();
        // Other failures leave the player on the list; a lost answer takes him to the books, which
        // ask for their pages on entry.
        if (failure.why == Failure::Lost)  // The page may be won: the books know.
            pop_scene();
    }
    void watch(const Holder& holder, const Duobao::Snatched& reply, int levelBefore)
    {
        // Works with either sign of the cost and stops at 0: with 1 left and a cost of -2 it shows
        // 0.
        m_game.player.m_energy = std::max<int64_t>(0, m_game.player.m_energy - std::abs(reply.endurance));
        // Attacking a player ends the own shield. It is cleared here, after a real fight, and not
        // at the request, so a refused attack still leaves the question in place.
        if (holder.type == Holder::Player)
            m_shieldedUntil = {};
        // The page can come in two ways, as reply.page or as the first of the cards. Both count as
        // having it.
        const bool liesUnderCard = reply.isWon() && !reply.cards.empty() && reply.cards.front().id == m_page;
        const bool hasPage = reply.page != 0 || liesUnderCard;
        // With the page, the way leads past this list down to the books; without it, back to the
        // list for another choice. Binding to life() ties the call to this scene.
        const auto leave = life().bind([hasPage] { hasPage ? Stage::get().popToRoot() : leaveBattle(); });
        VersusResult result{.fought = reply,
            .foe = {holder.name, reply.foesPower},
            .endurance = std::abs(reply.endurance),
            .money = {Coins::Silver, Coins::Experience},
            .levelBefore = levelBefore,
            .leave = leave};
        // A page in reply.page is shown as the find. A victory without it offers another attack on
        // the same holder, with the last value false if the page lies under the card. A defeat
        // gets neither.
        if (reply.page)
            result.found = RewardEntry{
                .type = ITEM_TYPE(table<data_item_item>().get(reply.page).type), .id = reply.page};
        else if (reply.isWon())
            result.ways = {{"@SnatchAgain", life().bind([this, holder] { again(holder); }), !hasPage}};
        // Unless guidance is waiting for the button.
        if (m_game.player.m_level > levelBefore && !guidanceLeadsTo("jiesuan_confirm_btn"))
            result.turned = leave;
        openVersus(m_game, std::move(result), DUOBAO_FUBEN);
    }
    // Asks whether he can fight before the battle is left, so a refusal keeps the result on
    // screen. Then the battle must close before snatch(), whose question and tips belong over the
    // list.
    void again(const Holder& holder)
    {
        if (!canFightPlayers(m_game, Refreshing::Several))
            return;
        leaveBattle();
        snatch(holder);
    }

    void tryTen(const Holder& holder)
    {
        if (!isReady())
            return;
        m_game.server.send(
            Duobao::rob10{m_page, holder}, *this,
            [this, level = m_game.player.m_level](const Duobao::TenTries& reply) {
                askAfterFight(m_game);
                // The books come back once the popup is closed, and just if the page was found;
                // otherwise the list stays for the next attempt.
                openTenTries(m_game, m_page, reply, life().bind([](bool hasPage) {
                    if (hasPage)
                        pop_scene();
                }));
                if (reply.level > level)
                    ShengjiLayer::open(m_game, level, reply.level);
            },
            [this](const Failure& failure) { failed(failure); });
    }

    const int m_page;
    // This scene's own copy, cleared by watch(); the books learn the new state from the list they
    // fetch on return.
    Clock::Moment m_shieldedUntil;
    std::vector<Holder> m_holders;
    std::vector<FullBag> m_fullBags;
    DuobaoDuobaoQiangduoUpTabLayout m_bar{subTop()};
    // Must be declared before m_list, which is built inside it during construction.
    DuobaoDuobaoQiangduoBgLayout m_layout{content()};
    TableViewExt& m_list;
};

}

void openHolders(Game& game, int page, Clock::Moment shieldedUntil, const Duobao::Holders& first)
{
    // Pushed, not changed to, so the books stay beneath and pop_scene() leads back to them.
    push_scene(std::make_unique<HoldersScene>(game, page, shieldedUntil, first));
}
