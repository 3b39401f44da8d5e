// The line-up in its three views, and another player's, with things of the tables.
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_jiban_jiban.h"
#include "data/data_pet_pet.h"
#include "data/data_petskill_petskill.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "engine/RichText.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/CardObj.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"
#include "utility/richtext/Markup.h"

#include "layouts/formation/formation_head.h"
#include "layouts/formation/formation_hero.h"
#include "layouts/formation/formation_layer.h"
#include "layouts/formation/formation_pet.h"
#include "layouts/formation/formation_place.h"
#include "layouts/formation/formation_scene.h"
#include "layouts/formation/formation_setting.h"
#include "layouts/formation/formation_setting_card.h"
#include "layouts/formation/formation_stats.h"

namespace {

// Below zero, so that the test for a filled place, id > 0, leaves it out just as it does 0.
constexpr int lockedPlace = -1;
// Not constant: two samples put a long name here before they build their scene, and it stays for
// whatever is built afterwards.
std::string playerName = "燕归来";

// Names of players may have twelve letters. Long ones give way.
void fit(Label& label, Size room)
{
    // Only the width decides, and it is that of the present text, so this has to come after
    // setText(). A shorter label keeps its own size.
    if (label.size().width > room.width)
        label.setSize(room);
}

// What a place of the line-up shows. The id decides between three states: above 0 a thing, 0 a
// free place with the add sign, lockedPlace a lock. The other numbers count only if they are above
// 0.
struct Worn {
    ITEM_TYPE type = ITEM_TYPE::zhuangbei;
    int id = 0;  // None: an empty place.
    int level = 0;
    int refined = 0;
    bool dot = false;
    std::string empty = {};  // What the place is for, or when it opens.
};

class Place final : public Node {
public:
    // As high as it may be; only the box gives way.
    explicit Place(float height = 122)
    {
        // The name takes 28 of the height if more than 84 is there, and the box gets the rest. A
        // height of 100 gives a scale of 72 / 94, about 0.77, with a name; 84 gives 84 / 94, about
        // 0.89, without one. Above 122 the box doesn't grow any further.
        const bool named = height > 84;
        const float name = named ? 28 : 0, scale = std::min(1.f, (height - name) / 94);
        m_layout.box.setScale(scale);
        // These parts lie in the box and shrink with it; the reciprocal cancels that, as 0.77
        // times 1 / 0.77 is 1 again.
        for (Node* part :
            std::initializer_list<Node*>{&m_layout.levelPlate, &m_layout.refineNode, &m_layout.dot})
            part->setScale(1 / scale);  // Their numbers stay legible.
        m_layout.nameLabel.setVisible(named);
        // The width is read before setSize() and stays that of the layout. The height is what is
        // really used, so with more than 122 on offer it is still 122.
        const float width = size().width, high = 94 * scale + name;
        setSize(width, high);
        m_layout.place.setSize(width, high);
        m_layout.box.setPosition(width / 2, high);
    }
    void show(const Worn& worn)
    {
        const bool filled = worn.id > 0;
        m_layout.icon.setVisible(filled);
        m_layout.addSign.setVisible(worn.id == 0);
        m_layout.lockSign.setVisible(worn.id == lockedPlace);
        m_layout.levelPlate.setVisible(filled && worn.level > 0);
        m_layout.levelLabel.setText(std::to_string(worn.level));
        m_layout.refineNode.setVisible(worn.refined > 0);
        m_layout.refineLabel.setText(std::to_string(worn.refined));
        m_layout.dot.setVisible(worn.dot);
        m_layout.nameLabel.setText(common::wordsOf(worn.empty));
        // Neither 0 nor lockedPlace is an item of the tables, so icon and name are asked for only
        // past this line. An empty place keeps the words set above.
        if (!filled)
            return;
        m_layout.icon.refreshIcon({.type = worn.type, .id = worn.id, .hasCorner = true});
        m_layout.nameLabel.setText(ResMgr::getItemNameByType(worn.type, worn.id));
        m_layout.nameLabel.setColor(ResMgr::getItemNameColorByType(worn.type, worn.id, ResMgr::Ground::Dark));
    }
    void showSkill(int skill, std::string_view locked = {})
    {
        // Starts from a locked place because that hides the icon, the add sign and the numbers at
        // once. An id of 0 would show the add sign, which a skill must not have. Whether the lock
        // itself shows is decided next.
        show({.id = lockedPlace});
        m_layout.lockSign.setVisible(!locked.empty());
        // Without a skill the bare box remains, with no name.
        if (!skill)
            return;
        m_layout.icon.show();
        m_layout.icon.showSkill(skill);
        // The tint is set in both cases, so a place that showed a locked skill before gets its
        // plain colours back.
        m_layout.icon.setTint(locked.empty() ? Color() : Color{120, 110, 104});
        m_layout.nameLabel.setText(locked.empty() ? table<data_petskill_petskill>()[skill].name : locked);
    }

private:
    FormationFormationPlaceLayout m_layout{*this};
};

// An id of 0 is an empty place. showStats() reads three talents by index even for that one, and
// one fate for each fate on the hero's card, so the lists must be at least that long.
struct Hero {
    int id, cls, level;
    std::array<int, 4> base;
    std::vector<int> talents;
    std::vector<bool> fates;
};

class Head final : public Node {
public:
    // hero is null where nobody stands. Then unlock tells the rest: 0 for a free place, otherwise
    // the level at which it opens.
    void show(const Hero* hero, int unlock, bool selected)
    {
        m_layout.icon.setVisible(hero);
        m_layout.selectBoard.setVisible(selected);
        m_layout.addSign.setVisible(unlock == 0);
        m_layout.lockSign.setVisible(unlock > 0);
        m_layout.lockText.setText(unlock ? std::to_string(unlock) + "级开启" : "");
        if (hero)
            m_layout.icon.refreshIcon({.type = ITEM_TYPE::xiake, .id = hero->id, .cls = hero->cls});
    }

private:
    FormationFormationHeadLayout m_layout{*this};
};

const std::vector<Hero>& heroes()
{
    // The last entry is the empty place, which the scene fetches with back(), so it has to stay
    // last. The list is static because heads and cards are given pointers into it.
    static const std::vector<Hero> s_heroes{
        {1, 6, 42, {12480, 3210, 1840, 1560}, {3, 2, 0}, {true, true, false, false, true, false}},
        {112, 3, 42, {15900, 2640, 2310, 1920}, {3, 2, 0}, {true, true, false, false}},
        {105, 4, 41, {11230, 3380, 1420, 1410}, {2, 2, 1}, {true, false, false, true, false}},
        {102, 2, 40, {10980, 2510, 1390, 1720}, {1, 1, 0}, {false, true, false, false}},
        {151, 2, 38, {10300, 2880, 1300, 1280}, {1, 0, 0}, {false, true, false, false, true, true}},
        {0, 0, 0, {}, {0, 0, 0}, {}}};
    return s_heroes;
}

void showStats(Node& place, const Hero& hero)
{
    const FormationFormationStatsLayout layout(place);
    // An empty place borrows card 1, so that the tables can be read without further tests. What is
    // taken from them is hidden below, as its id is 0.
    const data_card_card& card = ResMgr::getCardData(hero.id ? hero.id : 1);
    layout.curLevelLabel.setText(std::to_string(hero.level));
    layout.maxLevelLabel.setText(hero.id ? "/80" : "/0");
    for (size_t i = 0; i < 4; i++)
        layout.base[i]->setText(std::to_string(hero.base[i]));
    // Indexed by the type of the talent tree, which must lie below 5. The blank first entry saves
    // subtracting 1.
    constexpr Color colours[]{{}, {190, 38, 20}, {43, 122, 45}, {28, 94, 171}, {176, 96, 12}};
    for (size_t i = 0; i < 3; i++) {
        const auto& tree = table<data_shentong_shentong>()[card.talent[i]];
        const int level = hero.talents[i];
        layout.talent[i]->setVisible(hero.id);
        layout.talentLevel[i]->setVisible(hero.id);
        // Level 3 takes the third name of the tree. Level 0 is not learned yet: it takes the first
        // name too, but in grey.
        layout.talent[i]->setText(
            table<data_talent_talent>()[tree.arr_talent[size_t(std::max(level, 1) - 1)]].name);
        layout.talentLevel[i]->setText("LV." + std::to_string(level));
        for (Label* label : {layout.talent[i], layout.talentLevel[i]})
            label->setColor(level ? colours[tree.type] : Color{138, 131, 120});
    }
    for (size_t i = 0; i < 6; i++) {
        // The layout has six labels. A card with four fates hides the last two, and fates is never
        // read for them.
        const bool has = hero.id && i < card.fate1.size();
        layout.jbLabel[i]->setVisible(has);
        if (!has)
            continue;
        layout.jbLabel[i]->setText(table<data_jiban_jiban>()[card.fate1[i]].name);
        layout.jbLabel[i]->setColor(hero.fates[i] ? Color{192, 82, 0} : Color{138, 131, 120});
    }
}

void showHero(Node& place, const Hero& hero, const std::vector<Worn>& worn)
{
    const FormationFormationHeroLayout layout(place);
    const float height = place.size().height;
    layout.emptyNode.setVisible(!hero.id);
    layout.nameBoard.setVisible(hero.id);
    layout.touchArea.setVisible(hero.id);
    layout.left.setVisible(hero.id);
    layout.right.setVisible(hero.id);
    // At a height of 469 the figure has its full size, since 469 - 37 is 432. It stops shrinking
    // at 361, where 0.75 is reached. The silhouette is scaled before the return because an empty
    // place shows it; the picture below gets the same scale and so matches it.
    layout.silhouette.setScale(std::clamp((height - 37) / 432, 0.75f, 1.4f));
    if (!hero.id)
        return;
    layout.heroImg.setPicture(ResMgr::getLargeImage(ITEM_TYPE::xiake, hero.id, hero.cls));
    layout.heroImg.setScale(std::clamp((height - 37) / 432, 0.75f, 1.4f));
    layout.jobImg.setPicture(ResMgr::getJobImage(ResMgr::getCardData(hero.id).job));
    // Cards 1 and 2 are the player's own hero, who bears the player's name.
    layout.nameLabel.setText(hero.id <= 2 ? playerName : ResMgr::getCardData(hero.id).name);
    layout.nameLabel.setColor(ResMgr::getHeroNameColor(hero.id, hero.cls, ResMgr::Ground::Dark));
    layout.clsLabel.setText("+" + std::to_string(hero.cls));
    fit(layout.nameLabel, {300, 36});
    layout.stars.show(ResMgr::getItemStar(ITEM_TYPE::xiake, hero.id, hero.cls));
    // The first half of the places goes to the left column and the rest to the right.
    const size_t half = worn.size() / 2;
    constexpr float gap = 8;
    // So many places with a gap between each two fill the column exactly. With a height of 400 and
    // four places, 408 / 4 - 8 gives 94, and 4 * 94 + 3 * 8 is 400 again. With three it would be
    // 128, which is cut to 122 below.
    const float share = (layout.left.size().height + gap) / float(half) - gap;
    for (size_t i = 0; i < worn.size(); i++)
        (i < half ? layout.left : layout.right).add<Place>(std::min(122.f, share)).show(worn[i]);
}

void showPet(Node& place, int id, const std::vector<bool>& learned)
{
    const FormationFormationPetLayout layout(place);
    // Without a pet the figure of 10001 is still needed: it is shown below as a dark, half
    // transparent shape.
    const data_pet_pet& pet = table<data_pet_pet>()[id ? id : 10001];
    layout.figureNode.setScale(std::clamp(place.size().height / 480, 0.75f, 1.4f));
    layout.pet_act.setVisible(id);
    layout.petunact.setVisible(!id);
    layout.petImg.setPicture(ResMgr::getLargeImage(ITEM_TYPE::chongwu, pet.id));
    layout.petNameLabel.setText(pet.name);
    layout.petNameLabel.setColor(ResMgr::getNameColor(pet.star, ResMgr::Ground::Dark));
    layout.petLevelLabel.setText("LV.36");
    layout.petClsLabel.setText("+2");
    layout.stars.show(pet.star);
    layout.addSign.setVisible(!id);
    if (!id) {
        layout.petImg.setTint({43, 33, 28});
        layout.petImg.setOpacity(0.45f);
        const std::string text = common::getLanguageString("@petqingyuan1")
            + common::getLanguageString("@petqingyuan2", "濮阳千帐", "滚坡熊猫", "雪里送炭", "")
            + common::getLanguageString("@PetFateInfo", "物防+6%，法防+4%");
        // The text is wrapped at the width of its node. It is anchored by its upper edge, so it
        // begins at the same height however many lines it gets.
        auto& words = layout.petunact_text.add<RichText>(readMarkup(text), layout.petunact_text.size().width);
        words.setAnchor(0, 1);
        words.setPosition(0, layout.petunact_text.size().height);
    }
    layout.encounter_label.setText("攻击+6%，生命+4%");
    layout.encounter_label.setColor({255, 178, 96});
    for (size_t i = 0; i < 4; i++) {
        auto& skill = layout.pet_skill_node[i]->add<Place>(122.f);
        // A pet with fewer than four skills leaves the remaining boxes bare. learned is read only
        // where there is a skill. The third one, i = 2, is said to open at +4 if it isn't learned.
        const bool has = id && i < pet.skills.size();
        skill.showSkill(
            has ? pet.skills[i] : 0, has && !learned[i] ? "进阶+" + std::to_string(i * 2) + "解锁" : "");
    }
}

// In the order of the places: the first three stand on the left, the others on the right.
// EnemyForm counts on the empty book place being at index 4.
const std::vector<Worn> s_items{{ITEM_TYPE::zhuangbei, 1414, 30}, {ITEM_TYPE::zhuangbei, 1303, 36, 0, true},
    {ITEM_TYPE::zhuangbei, 1420, 28}, {ITEM_TYPE::zhuangbei, 1301, 34}, {.dot = true, .empty = "@FormPlace5"},
    {ITEM_TYPE::wuxue, 5018, 12, 2}};
// Eight places, four on each side, so they get less height than the six items. The seventh is free
// and the eighth locked, which shows both signs in one picture.
const std::vector<Worn> s_orbs{{ITEM_TYPE::zhenqi, 6404, 12}, {ITEM_TYPE::zhenqi, 6305, 9},
    {ITEM_TYPE::zhenqi, 6306, 7}, {ITEM_TYPE::zhenqi, 6207, 6}, {ITEM_TYPE::zhenqi, 6208, 5},
    {ITEM_TYPE::zhenqi, 6309, 3}, {}, {.id = lockedPlace, .empty = "56级开启"}};

class Card final : public Node {
public:
    void show(const Hero* hero)
    {
        m_layout.levelPlate.setVisible(hero);
        m_layout.names.setVisible(hero);
        if (!hero)
            return;
        const int star = ResMgr::getItemStar(ITEM_TYPE::xiake, hero->id, hero->cls);
        // Adds a picture on each call, so show() is meant to be called once for each card.
        m_layout.cardNode.add<CardObj>(CardObj::Hero{hero->id, hero->cls, hero->level, star});
        m_layout.levelLabel.setText(std::to_string(hero->level));
        m_layout.nameLabel.setText(hero->id <= 2 ? playerName : ResMgr::getCardData(hero->id).name);
        m_layout.nameLabel.setColor(ResMgr::getNameColor(star));
        m_layout.clsLabel.setText("+" + std::to_string(hero->cls));
        fit(m_layout.nameLabel, {128, 38});
    }

private:
    FormationFormationSettingCardLayout m_layout{*this};
};

class Board final : public Node {
public:
    // The comma sets the size of the node before m_layout is built in it. This works because
    // m_size is declared, and so initialised, before m_layout; the two must keep that order.
    Board(Size size, bool power)
        : m_size((setSize(size), size))
    {
        m_layout.powerNode.setVisible(power);
        m_layout.powerLabel.setText("186520");
        // For each cell the index of its hero in heroes(), or -1 for nobody. The first cell thus
        // shows the second hero, and the fourth is empty.
        constexpr std::array places{1, 0, 2, -1, 3, 4};
        for (size_t i = 0; i < 6; i++)
            m_layout.card[i]->add<Card>().show(places[i] < 0 ? nullptr : &heroes()[size_t(places[i])]);
    }

private:
    Size m_size;
    FormationFormationSettingLayout m_layout{*this};
};

class FormScene final : public BaseScene {
public:
    void arrange()
    {
        for (Node* node : std::initializer_list<Node*>{
                 &m_layout.viewNode, &m_layout.statsPanel, &m_layout.tabs, &m_layout.acts})
            node->hide();
        const Size stage = size();
        // Size and position follow those of the game's own scene in arrange(), so they have to be
        // changed together for the picture to stay true.
        auto& board = add<Board>(Size{stage.width * 0.9f, stage.height - 297}, false);
        board.setAnchor(0.5f, 0.5f);
        board.setPosition(stage.width / 2, stage.height / 2 - 20);
    }
    // view and slot count from 1. filled says how many heroes there are; a slot behind them shows
    // the empty place.
    FormScene(Game& game, int view, int slot, int filled = 5)
        : BaseScene(game, {})
    {
        CtrlBtnGroupAsMenu(m_layout.btn, {}, view - 1);
        const Hero& hero = slot > filled ? heroes().back() : heroes()[size_t(slot - 1)];
        // Behind the heroes come one free place and one locked one, but six heads at most. Five
        // heroes leave room for the free place only; with three there are five heads, and the last
        // of them is locked until level 23.
        for (int i = 0; i < std::min(6, filled + 2); i++) {
            auto& head = m_layout.headView.add<Head>();
            head.setPosition(float(i) * 115, 0);
            const bool there = i < filled;
            head.show(there ? &heroes()[size_t(i)] : nullptr, !there && i > filled ? 23 : 0, i == slot - 1);
        }
        m_layout.fashionBtn.setVisible(slot == 1 && view != 3);
        m_layout.changeHeroBtn.setVisible(slot > 1 && slot <= filled && view != 3);
        m_layout.changePetBtn.setVisible(view == 3);
        showStats(m_layout.statsNode, hero);
        if (view == 3) {
            m_layout.bgImg.setPicture("bg/pet_bg.jpg");
            // Only the first slot has a pet, so any other slot shows how the view looks without
            // one.
            showPet(m_layout.viewNode, slot == 1 ? 10001 : 0, {true, true, false, false});
        } else {
            showHero(m_layout.viewNode, hero, view == 1 ? s_items : s_orbs);
        }
    }

private:
    FormationFormationSceneLayout m_layout{content()};
};

struct BoardPopup final : ShadeLayer {
    // Here the power is shown, unlike on the board that arrange() puts into the scene.
    BoardPopup() { addFrame({size().width, 700}).add<Board>(Size{size().width, 700}, true); }
};

class EnemyForm final : public ShadeLayer {
public:
    explicit EnemyForm(int view)
    {
        CtrlBtnGroupAsMenu(m_layout.btn, {}, view - 1);
        m_layout.titleLabel.setText("沈青崖  [听涛阁]");
        for (int i = 0; i < 5; i++) {
            auto& head = m_layout.headView.add<Head>();
            head.setPosition(float(i) * 115, 0);
            head.show(&heroes()[size_t(i)], 0, i == 2);
        }
        showStats(m_layout.statsNode, heroes()[2]);
        if (view == 3) {
            m_layout.bgImg.setPicture("bg/pet_bg.jpg");
            showPet(m_layout.viewNode, 10018, {true, true, true, false});
        } else {
            // A copy, as the dots and the book are changed for this window only and the own
            // line-up uses the same lists.
            auto worn = view == 1 ? s_items : s_orbs;
            for (Worn& place : worn)
                place.dot = false;
            // Fills the place that is empty in the own line-up. Among the orbs index 4 is taken
            // already.
            if (view == 1)
                worn[4] = {ITEM_TYPE::wuxue, 5109, 18, 3};
            showHero(m_layout.viewNode, heroes()[2], worn);
        }
    }

private:
    FormationFormationLayerLayout m_layout{*this};
};

// The samples share one game, so what they depend on is set again at each call.
Game& game()
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.currentState = GAME_STATE::STATE_ZHENRONG;
    game.player.m_betterEquip = 1;
    return game;
}

const Sample items(
    "look: formation_scene", [](Scene&) { Stage::get().replace(std::make_unique<FormScene>(game(), 1, 2)); });
const Sample longName("look: formation_scene long", [](Scene&) {
    playerName = "风雪夜归人提灯过断桥少年";
    Stage::get().replace(std::make_unique<FormScene>(game(), 1, 1));
});
const Sample longNames("look: formation_setting long", [](Scene&) {
    playerName = "风雪夜归人提灯过断桥少年";
    auto scene = std::make_unique<FormScene>(game(), 1, 2);
    scene->add<BoardPopup>();
    Stage::get().replace(std::move(scene));
});
const Sample setting("look: formation_setting", [](Scene&) {
    auto scene = std::make_unique<FormScene>(game(), 1, 2);
    scene->arrange();
    Stage::get().replace(std::move(scene));
});
const Sample settingPopup("look: formation_setting popup", [](Scene&) {
    auto scene = std::make_unique<FormScene>(game(), 1, 2);
    scene->add<BoardPopup>();
    Stage::get().replace(std::move(scene));
});
// The window is laid over the first hero's items, so the sample shows it above a real scene.
void openEnemy(int view)
{
    auto scene = std::make_unique<FormScene>(game(), 1, 1);
    scene->add<EnemyForm>(view);
    Stage::get().replace(std::move(scene));
}
const Sample enemy("look: formation_layer", [](Scene&) { openEnemy(1); });
const Sample enemyOrbs("look: formation_layer spirit", [](Scene&) { openEnemy(2); });
const Sample enemyPet("look: formation_layer pet", [](Scene&) { openEnemy(3); });
const Sample orbs("look: formation_scene spirit",
    [](Scene&) { Stage::get().replace(std::make_unique<FormScene>(game(), 2, 1)); });
const Sample pet("look: formation_scene pet",
    [](Scene&) { Stage::get().replace(std::make_unique<FormScene>(game(), 3, 1)); });
// Slot 4 with three heroes is the free place right behind them.
const Sample empty("look: formation_scene empty",
    [](Scene&) { Stage::get().replace(std::make_unique<FormScene>(game(), 1, 4, 3)); });
const Sample noPet("look: formation_scene no pet",
    [](Scene&) { Stage::get().replace(std::make_unique<FormScene>(game(), 3, 2)); });

}
