// The player's heroes, and the souls of which others can be made.
#include "data/data_card_card.h"
#include "data/data_error_error.h"
#include "data/data_item_item.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/OpenCheck.h"
#include "game/OwnedScene.h"
#include "game/owned/AdvanceModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/SoulModel.h"
#include "game/popups/CollectLayer.h"
#include "game/popups/ItemInformation.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/hero/hero_list_item.h"

namespace {

constexpr int s_nobodyChosen = 200023, s_bagIsLargest = 200024, s_bagHasGrown = 200025,
              s_isNeededElsewhere = 800017;
constexpr int s_bagIsFull = 2;  // Of data_message_message.

// One line of the list. The buttons are wired once and read m_id when tapped, so they act on
// whichever hero show() was last given.
class HeroRow final : public OwnedRow {
public:
    explicit HeroRow(Game& game)
        : m_game(game)
    {
        m_layout.qianghuaBtn.onTap([this] { enhance(); });
        m_layout.jinjieBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::XiaKe_JinJie, m_game.player, [this] { openHeroAdvance(m_game, m_id); });
        });
        m_layout.inUseBtn.onTap([] { ResMgr::showErr(s_isNeededElsewhere); });
        addPressListener(m_layout.headIcon, [this] { open(); });
    }
    // Writes everything that depends on the hero each time, hiding as well as showing, so that
    // nothing is left over from the one shown before.
    void show(ObjectId id, bool sells) override
    {
        m_id = id;
        m_sells = sells;
        const HeroRecord& hero = m_heroes.get(id);
        const data_card_card& card = ResMgr::getCardData(hero.resId);
        const bool leads = HeroRules::isLead(hero.resId);
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = hero.resId, .cls = hero.cls});
        m_layout.jobIcon.setPicture(ResMgr::getJobImage(card.job));
        m_layout.heroName.setText(m_game.player.getHeroName(hero.resId));
        m_layout.heroName.setColor(ResMgr::getNameColor(hero.star));
        m_layout.clsLabel.setText(hero.cls ? "+" + std::to_string(hero.cls) : "");
        m_layout.lvLabel.setText("LV." + std::to_string(hero.level));
        // Listed by class from 0 on, so a hero of class 4 reads the fifth entry.
        m_layout.quality.setText(
            common::getLanguageString("@Quolity") + std::to_string(card.arr_zizhi[size_t(hero.cls)]));
        m_layout.star.show(hero.star);
        m_layout.inForm.setVisible(hero.pos);
        m_layout.locked.setVisible(hero.lock);
        m_layout.inUse.setVisible(!hero.battle.empty());
        // The mark of fate gives way once the hero stands in the formation.
        m_layout.fate.setVisible(!hero.relation.empty() && !hero.pos);
        m_layout.raise.setVisible(!sells);
        // A lead has no button for enhancing, though his card may still let him advance.
        m_layout.qianghuaBtn.setVisible(!leads);
        const auto& help = m_game.get<HelpModel>();
        m_layout.soulDot.setVisible(m_game.get<SoulModel>().waits(id));
        // The dots tell that something waits for this hero; the pointer goes only to the one step
        // that the help names next.
        pointAt(m_layout.qianghuaBtn, help.isNext(Helps::Souls, id));
        m_layout.jinjieBtn.setVisible(card.advance);
        m_layout.classDot.setVisible(m_game.get<AdvanceModel>().waits(id));
        pointAt(m_layout.jinjieBtn, help.isNext(Helps::NextClass, id));
        // Called for each hero and not just for leads, since a row that is shown again would
        // otherwise keep the name given to it for a lead.
        guided(m_layout.jinjieBtn, leads ? "herolist_zhujue_jinjie_btn" : "");
        guided(m_layout.headIcon, leads ? "herolist_zhujue_head_btn" : "");
    }

private:
    // A hero may not outgrow the player. At player level 40 a hero of 39 goes on to the enhancing
    // screen, and one of 40 only gets the tip.
    void enhance()
    {
        if (m_heroes.find(m_id)->level >= m_game.player.m_level)
            return show_tip_label("@MCisGod");
        openHeroEnhance(m_game, m_id);
    }
    // While selling, a tap shows just the card; otherwise it opens the player's own hero, with his
    // object id.
    void open()
    {
        const int card = m_heroes.find(m_id)->resId;
        if (m_sells)
            ItemInformation::open(m_game, {.type = ITEM_TYPE::xiake, .id = card});
        else
            openHeroInfo(m_game, {.resId = card, .objId = m_id});
    }

    Game& m_game;
    // Taken from m_game, which must therefore be declared before it.
    const HeroModel& m_heroes = m_game.get<HeroModel>();
    ObjectId m_id = 0;
    bool m_sells = false;
    HeroHeroListItemLayout m_layout{*this};
};

// Lists all heroes, the unsaleable ones too. Only those that maySell() accepts get the price of
// their card; the others keep the default.
std::vector<OwnedThing> thingsOf(const HeroModel& heroes)
{
    std::vector<OwnedThing> things;
    for (const HeroRecord& hero : heroes.all()) {
        things.push_back({.id = hero.id, .sold = sold(hero)});
        if (HeroModel::maySell(hero))
            things.back().price = ResMgr::getCardData(hero.resId).price;
    }
    return things;
}

// Sets up two tabs and leaves their working to OwnedScene: heroes, described here in full, and
// souls, which addPieces() builds from a shorter description.
class HeroList final : public OwnedScene {
public:
    HeroList(Game& game, int tab)
        : OwnedScene(game)
    {
        // Both names are references to models of the game, so the callbacks below reach the models
        // themselves and may run long after this constructor has returned.
        const auto& heroes = addStore<HeroModel>();
        auto& help = game.get<HelpModel>();
        // The dots and pointers in the rows come from the help, so a change there has to redraw
        // them even if no hero has changed.
        help.changed.connect(*this, [this] { refresh(); });
        addTab({.name = "@Hero",
            .things = [&heroes] { return thingsOf(heroes); },
            .makeRow = [this] { return std::make_unique<HeroRow>(m_game); },
            .bag = OwnedBag{.room = [&heroes] { return heroes.room(); },
                .type = int(BAG_TYPE::xiake),
                .largest = s_bagIsLargest,
                .grown = s_bagHasGrown},
            .sale = OwnedSale{.title = "@SellHeroes",
                .noneChosen = table<data_error_error>()[s_nobodyChosen].prompt,
                .sell = [this](const std::string& ids) { sell(sendSellCardRes{ids}); },
                .byStars = true},
            .dot = [&help] { return help.waitsIn(GAME_STATE::STATE_XIAKE); },
            .tapped
            = [this, &heroes](
                  ObjectId id) { openHeroInfo(m_game, {.resId = heroes.find(id)->resId, .objId = id}); },
            .meant =
                [&help] {
                    // Gives the hero whom the next help is about, and 0 if that help is neither
                    // about souls nor about the next class.
                    const NextHelp next = help.next();
                    return next.what == Helps::Souls || next.what == Helps::NextClass ? next.id : 0;
                }});
        // The dot depends on a count kept with the player, not on the list of souls.
        addPieces<getHeroDebrisList>({.name = "@canhun",
            .type = ITEM_TYPE::canhun,
            .bagIsFull = s_bagIsFull,
            .dot = [this] { return m_game.player.m_xiakeNum > 0; },
            .find = [this](int piece) { openCollect(m_game, {.type = ITEM_TYPE::canhun, .id = piece}); }});
        // Callers count tabs from 1 and open() from 0, so tab 2 becomes 1. Both tabs must have
        // been added by now.
        open(tab - 1);
    }
};

// Fetches the heroes anew before each entry. The screen is made only when they have come; on
// failure the player stays where he was. Only a 2 in the message opens the souls, and anything
// else leads to the heroes.
const StateScreen heroes(GAME_STATE::STATE_XIAKE, [](StateChange& change) {
    loadAnew<HeroModel>(
        change.game, change,
        [&change] { change.show(std::make_unique<HeroList>(change.game, change.message(1) == 2 ? 2 : 1)); },
        [&change] { change.stay(); });
});

}
