// The favour register: presents for one hero at a time.
#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_star_star.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/jianghu/Register.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/ItemModel.h"
#include "rules/FavourRules.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/richtext/richText.h"

#include "constant/SfxName.h"

#include <cmath>

#include "layouts/jianghulu/jianghulu_gift_item.h"
#include "layouts/jianghulu/jianghulu_prop_item.h"
#include "layouts/jianghulu/jianghulu_scene.h"

namespace {

using common::getLanguageString;

constexpr int s_noPresents = 2100003;
constexpr Seconds s_slide = 200ms;

class HeroGiftItem final : public Node {
public:
    void refresh(const jianghu::Present& present)
    {
        m_layout.iconSprite.refreshIcon({.id = present.item});
        m_layout.countLabel.setText(std::to_string(present.count));
        m_layout.valueLabel.setText("+" + std::to_string(table<data_item_item>().get(present.item).price));
    }

private:
    JianghuluJianghuluGiftItemLayout m_layout{*this};
};

class PropertyItem final : public Node {
public:
    void refresh(const data_star_star& gains, int level, bool reached)
    {
        // Levels count from 1 and the arrays from 0, so level 1 reads place 0. A level of 0 must
        // not come here: it would wrap round to a huge index.
        const size_t row = size_t(level) - 1;
        const int nature = gains.arr_nature[row];
        m_layout.propBg.setPicture("jianghulu_prop_" + std::to_string(level % 2) + ".png");
        m_layout.loveIcon.setPicture(reached ? "jianghulu_love.png" : "jianghulu_love_1.png");
        m_layout.needHeartLabel.setText(std::to_string(level));
        m_layout.nameLabel.setText(ResMgr::getNatureName(nature));
        m_layout.valueLabel.setText("+" + ResMgr::getNatureValue(nature, gains.arr_num[row]));
        for (Label* label : {&m_layout.needHeartLabel, &m_layout.valueLabel})
            label->setColor(reached ? Color(147, 45, 40) : Color(59, 29, 1));
    }

private:
    JianghuluJianghuluPropItemLayout m_layout{*this};
};

// Shows one hero of the register with his favour, his gains and the player's presents. m_register
// is the client's copy of what the server said: hear replaces it as a whole, take writes the
// outcome of one gift into it. Both then count the list of presents anew, since its callbacks read
// the register by index. choose turns the page to a hero, and showFavour redraws his numbers.
class JianghuScene final : public BaseScene {
public:
    JianghuScene(Game& game, const jianghu::Register& all)
        : BaseScene(game, {.bgImage = "ui_common/jianghulu_bg.jpg", .isOther = true})
        , m_home(m_layout.imageSprite.position())
        , m_presents(addPresents())
        , m_gains(addRows<PropertyItem>(m_layout.propertyListView, 0, [this](PropertyItem& row, int i) {
            row.refresh(*FavourRules::gainsOf(m_card), i + 1, i < find(m_card)->level);
        }))
    {
        m_layout.popBtn.onTap([this] { slideGains(); });
        m_layout.heroShowBtn.onTap([this] {
            chooseHero(m_game, grouped(m_register.heroes), m_card ? groupOf(m_card) : HAOJIE, m_register.sum,
                life().bind([this](int card) { choose(card); }));
        });
        m_layout.heroTargetBtn.onTap([this] { showGoals(m_game, m_register.sum); });
        m_layout.sendAllBtn.onTap([this] { askForAll(); });
        m_layout.onShopBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_SHOP, true); });
        m_layout.onBattleBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_ARENA); });
        followDrags();
        m_game.server.onReply<jianghu::Register>(*this, [this](const jianghu::Register& now) { hear(now); });
        // The register must be in place before choose looks the hero up in it. m_card is still 0
        // here, so hear leaves the choice alone; a first hero who is not in the list gives the
        // empty page.
        hear(all);
        choose(find(all.first) ? all.first : 0);
        screenReady();
    }

private:
    // The pointer leads into m_register.heroes and is void once hear has replaced the register.
    // Null for a hero who is not there.
    jianghu::Favour* find(int card)
    {
        const auto found = std::ranges::find(m_register.heroes, card, &jianghu::Favour::card);
        return found == m_register.heroes.end() ? nullptr : &*found;
    }
    void hear(jianghu::Register now)
    {
        std::erase_if(now.heroes, [](const auto& hero) { return !FavourRules::star(hero.card); });
        for (jianghu::Favour& hero : now.heroes)
            hero.level = FavourRules::known(hero.level);
        // Compared while m_register still holds the old levels, so it must come before the move
        // below. On the first call the old register is empty and nobody is strengthened.
        for (const jianghu::Favour& hero : now.heroes)
            if (const auto* before = find(hero.card); before && hero.level > before->level)
                strengthen(hero.card);  // By presents whose answer was lost.
        m_register = std::move(now);
        showPresents();
        if (m_card)
            choose(find(m_card) ? m_card : 0);
    }

    // --- The hero ---

    void choose(int card)
    {
        // Another hero resets the shown level, which makes showLevel move the list of gains.
        // Choosing the same one again, as hear does, leaves the list where the player scrolled it
        // unless his level has changed.
        if (std::exchange(m_card, card) != card)
            m_shownLevel = -1;
        Image& picture = m_layout.imageSprite;
        for (Node* node :
            std::initializer_list<Node*>{&picture, &m_layout.heroNameLabel, &m_layout.jianghuluIcon,
                &m_layout.lvLabel, &m_layout.favour, &m_layout.FavorAndRiskNode, &m_layout.sendAllBtn})
            node->setVisible(card != 0);
        m_layout.nobodyLabel.setVisible(!card);
        const data_star_star* const gains = card ? FavourRules::gainsOf(card) : nullptr;
        // With nobody chosen there must be no rows, because each row dereferences the gains and
        // the register entry of m_card.
        m_gains.resetCellNum(gains ? int(gains->arr_nature.size()) : 0);
        if (!card)
            return;
        picture.setPicture(ResMgr::getLargeImage(ITEM_TYPE::xiake, card));
        picture.setScale(std::clamp((m_layout.touchNode.size().height - 37) / 432, 0.75f, 1.4f));
        m_layout.heroNameLabel.setText(ResMgr::getCardData(card).name);
        showFavour();
    }
    // Needs a chosen hero who is in the register, as the result of find is used unchecked. At the
    // highest level the bar is simply full and nothing is divided by needed; below it, 30 of 120
    // fills 0.25.
    void showFavour()
    {
        const jianghu::Favour& hero = *find(m_card);
        const int64_t needed = FavourRules::needed(hero.card, hero.level);
        m_layout.lvLabel.setText(std::to_string(hero.level));
        const bool isTop = hero.level >= FavourRules::highest();
        m_layout.expLabel.setText(
            isTop ? common::wordsOf("@LevelMax") : std::to_string(hero.exp) + "/" + std::to_string(needed));
        m_layout.barBg.setPart(isTop ? 1 : float(hero.exp) / float(needed));
        m_layout.FavorAndRiskNode.setVisible(!isTop);
        showChance(FavourRules::chance(hero.card, hero.level, hero.exp));
        showLevel(hero.level);
    }
    void showChance(double chance)
    {
        Node& place = m_layout.FavorAndRiskNode;
        // The old words go first, or each redraw would lay new ones over them.
        place.removeChildren();
        auto text
            = getRichText(getLanguageString("@FavorAndRisk", ResMgr::percent(std::round(chance * 10'000), 2)),
                place.size().width);
        text->setPosition(0, place.size().height - text->offset());
        place.add(std::move(text));
    }
    // The level that he has reached is the third row, as far as he can still come.
    void showLevel(int level)
    {
        constexpr int above = 3;
        m_gains.reloadData();
        // Moves only when the level has changed, so a gift that merely adds favour leaves the list
        // where it is. Level 10 puts place 7, which is level 8, at the top and level 10 third;
        // level 2 stays at place 0. The upper bound must not fall below 0, so highest() has to be
        // 7 or more.
        if (std::exchange(m_shownLevel, level) != level)
            m_gains.showFromTop(std::clamp(level - above, 0, FavourRules::highest() - 2 * above - 1));
    }
    void slideGains()
    {
        m_showsGains = !m_showsGains;
        Node& panel = m_layout.propNode;
        const float way = panel.size().width * (m_showsGains ? -0.8f : 0.8f);
        // The way is counted from where the panel stands now, so a second press in mid-slide would
        // leave it in the wrong place. The button therefore rests until the slide is over.
        m_layout.popBtn.disable();
        panel.run(moveTo(panel.position() + Vec2{way, 0}, s_slide).then(call([this] {
            m_layout.popBtn.enable();
            m_layout.popBtn.setPicture(m_showsGains ? "jianghulu_sq_2.png" : "jianghulu_left_btn_2.png");
            m_layout.popBtn.setPicture(
                m_showsGains ? "jianghulu_sq_1.png" : "jianghulu_left_btn_1.png", Button::Look::Pressed);
        })));
    }

    // --- From one hero to the next ---

    void followDrags()
    {
        m_layout.touchNode.setTouchHandler({
            .began =
                [this](const Touch& touch) {
                    return m_card && !m_layout.propNode.holds(touch.at) ? Touched::Claimed : Touched::No;
                },
            .moved =
                [this](const Touch& touch) {
                    Image& picture = m_layout.imageSprite;
                    picture.setPosition(picture.position() + Vec2{touch.moved().x, 0});
                },
            .ended = [this](const Touch& touch) { leave(touch.at.x - touch.began.x); },
            .cancelled = [this] { leave(0); },
        });
    }
    // A drag to the left goes one step forward, one to the right one step back, if it covers a
    // third of the width: with 600, -250 turns the page and -150 does not. The picture also slides
    // back when the touch was cancelled, which comes as 0, or when neighbour gives 0.
    void leave(float way)
    {
        Image& picture = m_layout.imageSprite;
        const bool far = std::abs(way) >= m_layout.touchNode.size().width / 3;
        const int step = way > 0 ? -1 : 1;
        if (const int next = far ? neighbour(grouped(m_register.heroes), m_card, step) : 0) {
            choose(next);
            // The new picture starts beyond the edge it is pulled in from, at 1.5 widths for a
            // step forward and -0.5 for one back, then slides to m_home.
            picture.setPosition(size().width * (step > 0 ? 1.5f : -0.5f), m_home.y);
        }
        // An earlier slide may still be running and would pull against the new one.
        picture.stopActions();
        picture.run(moveTo(m_home, s_slide));
    }

    // --- Presents ---

    TableViewExt& addPresents()
    {
        // Called while the members are being built, when m_register is still empty; no count of
        // cells is given here, and showPresents sets it later.
        return m_layout.giftScrollView.add<TableViewExt>(
            TableViewExt::Params{.size = m_layout.giftScrollView.size(),
                .createFunc =
                    [this](int i) {
                        auto item = std::make_unique<HeroGiftItem>();
                        item->refresh(m_register.presents[size_t(i)]);
                        return item;
                    },
                .refreshFunc
                = [this](Node& item,
                      int i) { static_cast<HeroGiftItem&>(item).refresh(m_register.presents[size_t(i)]); },
                .cellSize = {114, 146},
                .touchFunc = [this](Node&, int i) { send(m_register.presents[size_t(i)].item); }});
    }
    void showPresents()
    {
        m_presents.resetListByNumChange(int(m_register.presents.size()));
        m_presents.reloadData();
        m_layout.emptyNode.setVisible(m_register.presents.empty());
    }
    bool mayGive()
    {
        // Must be tested first: with nobody chosen find has no hero to give, and the next test
        // dereferences its result.
        if (!m_card)
            show_tip_label("@NoHeroToSend");
        else if (find(m_card)->level >= FavourRules::highest())
            show_tip_label("@HeroComunicationLevelMax");
        else
            return true;
        return false;
    }
    void askForAll()
    {
        if (!mayGive())
            return;
        if (m_register.presents.empty())
            return ResMgr::showErr(s_noPresents);
        // On consent send asks mayGive again, since the register may have changed while the
        // question stood open.
        openPopup(std::make_unique<MsgBox>(MsgBox::Params{.size = {500, 300},
            .content = getLanguageString("@AutoSendGift", FavourRules::mostAtOnce),
            .leftBtnName = "@NO",
            .rightBtnName = "@Confirm",
            .rightBtnFunc = life().bind([this] { send({}); })}));
    }
    void send(std::optional<int> item)  // None for all.
    {
        if (!mayGive())
            return;
        playOverHero("qunxialu_songli");
        ResMgr::playSfx(SFX_NAME::u_jianghulu);
        // m_card is copied as card, because the player may have turned to another hero by the time
        // the answer comes.
        m_game.server.send(
            jianghu::send{m_card, item, item ? jianghu::send::One : jianghu::send::All}, *this,
            [this, card = m_card](const jianghu::Given& given) { take(card, given); },
            [](const Failure& failure) { failure.tip(); });
    }
    void playOverHero(const std::string& effect)
    {
        const Size place = m_layout.touchNode.size();
        m_layout.touchNode.add(ResMgr::createArma({.armaName = effect}))
            .setPosition(place.width / 2, place.height * 0.3f);
    }
    void take(int card, const jianghu::Given& given)
    {
        const int level = FavourRules::known(given.hero.level);
        std::vector<std::string> tips;
        if (given.hits[0] > 0)
            playOverHero("jianghulu_songlibaoji");
        else
            tips.push_back(getLanguageString("@HeroComunicationIncrease", given.hero.added));
        // Needs the old sum, so it must come before m_register.sum is replaced.
        if (FavourRules::goals(given.sum) != FavourRules::goals(m_register.sum))
            tips.push_back(getLanguageString("@HintAchiveFinished"));
        // The hero may be gone if a new register was heard in the meantime; the sum and the
        // presents are still taken over. His entry is overwritten last, as the gains, from level 4
        // to 6 for example, need the old level.
        if (jianghu::Favour* hero = find(card)) {
            for (const auto& [nature, gain] : FavourRules::gains(card, hero->level, level))
                tips.push_back(
                    ResMgr::getNatureName(nature) + " +" + ResMgr::getNatureValue(nature, double(gain)));
            if (level > hero->level)
                strengthen(card);
            *hero = {card, level, given.hero.exp};
        }
        m_register.sum = given.sum;
        m_register.presents = given.presents;
        m_game.get<GiftModel>().outdate();
        showPresents();
        // The page may show another hero by now, so it is redrawn for m_card and not for card.
        if (m_card)
            showFavour();
        tell(tips);
    }
    // Marks the hero model as outdated and tells the formation about each member with this card,
    // whose position is found through his own objId.
    void strengthen(int card)
    {
        m_game.get<HeroModel>().outdate();
        auto& formation = m_game.get<FormationModel>();
        for (const LineupHeroEntry& hero : formation.lineUp().heroes)
            if (hero.resId == card)
                formation.memberChanged(formation.posOf(hero.objId));
    }
    void tell(const std::vector<std::string>& tips)
    {
        Seconds wait{};
        for (const std::string& tip : tips) {
            // Three tips come at 0, 1 and 2 seconds. tip is copied, as the list it came from is
            // gone when the later ones are shown.
            after(wait, [tip] { show_tip_label(tip, 1s); });
            wait += 1s;
        }
    }

    jianghu::Register m_register;
    int m_card = 0;  // Whose page it is; 0: nobody's.
    int m_shownLevel = -1;  // To which the list of gains has been moved.
    bool m_showsGains = false;
    JianghuluJianghuluSceneLayout m_layout{content()};
    // Read from the layout before any drag moves the picture, so it has to be declared after
    // m_layout.
    const Vec2 m_home;  // Of the picture.
    TableViewExt &m_presents, &m_gains;
};

const StateScreen favour(GAME_STATE::STATE_JIANGHULU, {OPENCHECK_TYPE::QunxiaLu}, [](StateChange& change) {
    change.ask(jianghu::list(), [&change](const jianghu::Register& all) {
        change.show(std::make_unique<JianghuScene>(change.game, all));
    });
});

}
