/*
 * Shows a line-up as a row of heads, the chosen hero in one of three views, and his stats. What is
 * seen rests on m_view and m_pos: tabs, heads and swipes all change them through open(), and
 * refresh() corrects them before it redraws heads, hero and stats. Taps on what he wears are
 * handed out through m_taps. In a player's own line-up there are also free and locked places,
 * dots, pointers and guides; somebody else's shows only who stands there.
 */
#include "game/form/LineUpPanel.h"

#include "constant/NoticeKey.h"
#include "constant/OpenCheckType.h"
#include "data/data_card_card.h"
#include "data/data_jiban_jiban.h"
#include "data/data_open_open.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "engine/Button.h"
#include "engine/List.h"
#include "engine/Pictures.h"
#include "engine/Sound.h"
#include "game/OpenCheck.h"
#include "game/Tutorial/Tutorial.h"
#include "game/form/HeroPanel.h"
#include "game/form/PetPanel.h"
#include "game/form/form.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/SoulModel.h"
#include "rules/BookRules.h"
#include "utility/Attention.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/formation/formation_head.h"

namespace {

constexpr std::array s_placeNames{
    "@FormPlace1", "@FormPlace2", "@FormPlace3", "@FormPlace4", "@FormPlace5", "@FormPlace6"};
// Subpositions run on from kind to kind: 1 to 6 are equipment and books, 7 to 14 orbs, 15 is the
// pet. s_places also limits the row of heads.
constexpr int s_places = 6, s_firstOrb = 7, s_orbs = 8, s_petPlace = 15;
constexpr Color s_faint{138, 131, 120};

// So many places of a kind a player's level has opened, and the level that opens the next one.
struct Opened {
    int places = 0;
    // Stays 0 when no further place is left to open.
    int next = 0;
};
// Stops at the first level that is too high, so the table has to ascend. With levels 1, 5 and 10,
// a player of level 7 has two places and the next opens at 10; at level 10 he has three and next
// is 0.
Opened openedAt(OPENCHECK_TYPE system, int level)
{
    Opened opened;
    for (const int needed : OpenCheck::find(system)->level) {
        if (needed > level)
            return {opened.places, needed};
        opened.places++;
    }
    return opened;
}

// Whether somebody may wait for a place that stands free: a lesson comes before the server has told.
bool mayJoin(Game& game)
{
    // Heroes are compared by resId, so a second copy of a card that already stands doesn't count
    // as somebody who may join.
    const std::vector<LineupHeroEntry>& standing = game.get<FormationModel>().lineUp().heroes;
    const auto& heroes = game.get<HeroModel>();
    return int(standing.size()) < openedAt(OPENCHECK_TYPE::ZhenRong, game.player.m_level).places
        && (!heroes.isFresh() || std::ranges::any_of(heroes.all(), [&standing](const HeroRecord& hero) {
               return !std::ranges::count(standing, hero.resId, &LineupHeroEntry::resId);
           }));
}

const LessonAim freePlace("zhenrong_anniu_yinying", mayJoin);
const LessonAim newcomer("zhenrong_btn_xuanzexiake_shangzhen", mayJoin);

// Only the first place is asked about, and as in mayJoin an unloaded store counts as yes.
const LessonAim dressing("quickEquipBtn", [](Game& game) {
    constexpr int s_lead = 1;
    const auto& store = game.get<FormationModel>();
    return !store.isFresh() || store.lineUp().countBetter(s_lead) > 0;
});

// Both lookAhead and showHero ask here, so the ground loaded early is the one shown later.
std::string_view groundOf(LineUpPanel::View view)
{
    return view == LineUpPanel::Pet ? "bg/pet_bg.jpg" : "bg/formation_bg.jpg";
}

// Has to name the same picture as HeroPanel::show, or the one loaded ahead is of no use.
std::string pictureOf(const LineupHeroEntry& hero)
{
    return ResMgr::getLargeImage(ITEM_TYPE::xiake, hero.resId, hero.cls);
}

// The hero who spoke last, in any line-up: he doesn't repeat himself.
struct Speaker {
    int card = 0;
    int voice = 0;
};

}

class LineUpPanel::Head final : public Node {
public:
    // unlock is the level that opens the place, or 0 if it is open. Without a hero, 0 shows the
    // plus sign and anything else the lock with its level.
    void show(const LineupHeroEntry* hero, int unlock, bool chosen, bool waitsForHelp, bool isNext)
    {
        pointAt(*this, isNext && !chosen);
        m_layout.helpDot.setVisible(waitsForHelp);
        m_layout.icon.setVisible(hero);
        m_layout.addSign.setVisible(!hero && !unlock);
        m_layout.lockSign.setVisible(unlock);
        m_layout.lockText.setText(unlock ? common::getLanguageString("@LevelOpen", unlock) : "");
        m_layout.selectBoard.setVisible(chosen);
        // Without a hero the icon keeps its old picture, which isn't seen since it is hidden
        // above.
        if (hero)
            m_layout.icon.refreshIcon(
                Icon::Look{.type = ITEM_TYPE::xiake, .id = hero->resId, .cls = hero->cls});
    }

private:
    FormationFormationHeadLayout m_layout{*this};
};

// Nothing is shown yet: the first open() does that. m_newcomer hangs in the content of m_heads, so
// m_heads must be declared before it.
LineUpPanel::LineUpPanel(Game& game, const Formation& lineUp, Whose whose, const Parts& parts, Taps taps)
    : m_game(game)
    , m_lineUp(lineUp)
    , m_whose(whose)
    , m_parts(parts)
    , m_taps(std::move(taps))
    , m_stats(parts.stats)
    , m_heads(makeHeads(parts.heads))
    , m_newcomer(m_heads.content().add<Node>())
{
    // While held, swipes don't turn the page; a tap on a head still does.
    observe(NoticeKey::LOCK_TABLEVIEW, [this] { m_isHeld = true; });
    observe(NoticeKey::UNLOCK_TABLEVIEW, [this] { m_isHeld = false; });
    if (isOwn()) {
        // An empty node as large as a head, which gives the guide something to point at;
        // showHeads() moves it along.
        m_newcomer.setSize(Head().size());
        guided(m_newcomer, "zhenrongzhujiemian_btn_erhaowei");
        observe(NoticeKey::BottomLayer_ZhenRong, [this] { refresh(); });
    }
    // The tabs are indexed by view - 1, so Items has to be 1 and the others must follow it.
    for (const View view : {Items, Orbs, Pet})
        m_parts.tabs[size_t(view) - 1]->onTap([this, view] {
            // The pet view reads the hero without a check, so it can't be opened at a free place.
            if (m_taps.mayOpen(view) && (view != Pet || hero()))
                open(view, m_pos);
        });
}

void LineUpPanel::lookAhead(View view, const LineupHeroEntry& hero)
{
    Pictures::get(groundOf(view));
    if (view != Pet)
        Pictures::get(pictureOf(hero));
}

List& LineUpPanel::makeHeads(Node& place)
{
    const auto show = [this](Node& cell, int index) {
        const LineupHeroEntry* hero = m_lineUp.hero(index + 1);
        // With five heroes and five open places, index 5 is closed and shows the level that opens
        // the sixth. Once that is reached, the same index is free, and it gets a dot if the
        // line-up may grow.
        const bool isClosed = !hero && index >= openPlaces();
        const bool isMissed = index == int(m_lineUp.heroes.size()) && m_lineUp.mayGrow();
        const int unlock = isClosed ? openedAt(OPENCHECK_TYPE::ZhenRong, m_game.player.m_level).next : 0;
        static_cast<Head&>(cell).show(hero, unlock, index + 1 == m_pos,
            waitsForSoul(index + 1) || (isOwn() && (hero ? m_lineUp.countBetter(index + 1) > 0 : isMissed)),
            helped() == index + 1);
    };
    // Building and refreshing a cell share one function, so a new head looks like a refreshed one.
    List& heads = place.add<List>(place.size(), Scroll::Way::Across,
        List::Source{.make =
                         [show](int index) {
                             auto head = std::make_unique<Head>();
                             show(*head, index);
                             return head;
                         },
            .refresh = show,
            .cell = Head().size()});
    heads.tapped.connect(*this, [this](Node&, int index) { chooseHead(index); });
    return heads;
}

bool LineUpPanel::waitsForSoul(int pos) const
{
    const LineupHeroEntry* hero = m_lineUp.hero(pos);
    return isOwn() && hero && m_game.get<SoulModel>().waits(hero->objId);
}

int LineUpPanel::helped() const
{
    // Places count from 1, so 0 puts the pointer on no head.
    const NextHelp next = isOwn() ? m_game.get<HelpModel>().next() : NextHelp();
    return next.what == Helps::Silver ? 0 : next.pos;  // That is spent in the list of all equipment.
}

int LineUpPanel::openPlaces() const
{
    // For somebody else this is the number of his heroes, so none of his places looks free or
    // closed.
    return isOwn() ? openedAt(OPENCHECK_TYPE::ZhenRong, m_game.player.m_level).places
                   : int(m_lineUp.heroes.size());
}

void LineUpPanel::open(View view, int pos)
{
    m_view = view;
    // One past the last hero is allowed, as that is the free place: with four heroes, 9 becomes 5.
    m_pos = std::clamp(pos, 1, int(m_lineUp.heroes.size()) + 1);
    refresh();
    // With six heroes the clamp lets 7 through, for which there is no head to scroll to.
    if (m_pos <= m_heads.count())
        m_heads.reveal(m_heads.place(m_pos - 1));
    m_taps.turned();
}

void LineUpPanel::refresh()
{
    // The line-up may have become shorter since the place was chosen.
    m_pos = std::min(m_pos, int(m_lineUp.heroes.size()) + 1);
    // Has to come before the tabs and showHero(), which rely on the corrected view.
    if (!hero() && m_view == Pet)  // Nobody is there whom a pet could follow.
        m_view = Items;
    for (const View view : {Items, Orbs, Pet})
        m_parts.tabs[size_t(view) - 1]->setEnabled(view != m_view);
    showHeads();
    showHero();
    showStats();
}

void LineUpPanel::showHeads()
{
    // Heroes who already stand are shown even if the level opens fewer places. With four open
    // there are five heads, the last one locked; with six open there are six.
    const int heroes = int(m_lineUp.heroes.size()), open = std::max(openPlaces(), heroes);
    m_heads.setCount(isOwn() ? std::min(open + 1, s_places) : heroes);
    m_heads.reload();
    // Lies over the last head but one. While a locked head ends the row, that is the newest open
    // place: the fourth of five.
    m_newcomer.setPosition(m_newcomer.size().width * float(std::max(m_heads.count() - 2, 0)), 0);
}

void LineUpPanel::chooseHead(int index)
{
    // A closed place only tells the level it needs, and the view stays where it is.
    if (!m_lineUp.hero(index + 1) && index >= openPlaces())
        return show_tip_label("@LevelOpen", openedAt(OPENCHECK_TYPE::ZhenRong, m_game.player.m_level).next);
    ResMgr::playSfx("u_queding");
    open(m_view, index + 1);
}

// Answers whether the page was turned. It needs a hero on that side, so the free place is reached
// by its head and not by a swipe.
bool LineUpPanel::turn(int way)
{
    if (m_isHeld || !m_lineUp.hero(m_pos + way))
        return false;
    open(m_view, m_pos + way);
    return true;
}

// A view is built when it is first seen.
HeroPanel& LineUpPanel::heroPanel()
{
    // A reference to the member pointer, so the assignment below keeps the new panel for the next
    // time. Any view but Items lands at the orbs, so this isn't to be called for Pet.
    HeroPanel*& panel = m_view == Items ? m_items : m_orbs;
    if (panel)
        return *panel;
    const int first = m_view == Items ? 1 : s_firstOrb;
    // The panel counts its places from 0 and first turns that into a subposition: the third orb,
    // place 2, becomes 9. A tap on the figure comes out as 0, the hero himself.
    panel = &m_parts.view.add<HeroPanel>(
        m_parts.view.size(), m_view == Items ? s_places : s_orbs,
        [this, first](int place) { m_taps.place(place + first); }, swipe(0));
    if (isOwn())
        m_view == Items ? panel->guideHere() : panel->guideToOrb();
    return *panel;
}

PetPanel& LineUpPanel::petPanel()
{
    if (m_pet)
        return *m_pet;
    // The pet is reported like a worn thing, as subposition 15, while his skills have a call of
    // their own.
    m_pet = &m_parts.view.add<PetPanel>(
        m_parts.view.size(), [this](int skill) { m_taps.skill(skill); }, swipe(s_petPlace));
    if (isOwn())
        m_pet->guideHere();
    return *m_pet;
}

Swipe LineUpPanel::swipe(int tapped)
{
    return {[this, tapped] { m_taps.place(tapped); }, [this](int way) { return turn(way); },
        [this] { return m_isHeld; }};
}

void LineUpPanel::showHero()
{
    const LineupHeroEntry* hero = this->hero();
    // Views once built remain children of the same node, so all are hidden before the current one
    // is shown.
    for (Node* view : m_parts.view.children())
        view->hide();
    m_parts.ground.setPicture(groundOf(m_view));
    if (m_view == Pet) {
        petPanel().setVisible(true);
        // hero can't be null here, because refresh() leaves the pet view when nobody stands at the
        // place.
        petPanel().show(*hero, m_lineUp.pet(m_pos), isOwn());
    } else {
        heroPanel().setVisible(true);
        heroPanel().show(hero, m_view == Items ? items() : orbs(), waitsForSoul(m_pos));
        if (hero)
            speak();
    }
    after(100ms, [this] { lookAround(); });  // What is seen now comes first.
}

void LineUpPanel::lookAround()
{
    // Only the neighbours of the current place are held; those of the last one are let go. At
    // either end of the row there is just one.
    m_near.clear();
    for (const int way : {-1, 1})
        if (const LineupHeroEntry* other = m_lineUp.hero(m_pos + way))
            m_near.push_back(Pictures::get(pictureOf(*other)));
}

void LineUpPanel::speak()
{
    auto& last = m_game.get<Speaker>();
    const data_card_card& card = ResMgr::getCardData(hero()->resId);
    // Only the last speaker is remembered: going from one hero to another and back lets the first
    // speak again, but a look at a free place in between doesn't.
    if (last.card == card.id)
        return;
    // The old voice ends even if the new hero has none; then 0 is kept.
    Sound::stop(last.voice);
    last = {card.id, card.displaySound.empty() ? 0 : ResMgr::playVoice(card.displaySound)};
}

// Equipment and books.
std::vector<Worn> LineUpPanel::items() const
{
    // Gathers the ids that the type 3 fates in his relation ask for; a worn thing whose id is
    // among them shines.
    std::set<int> fateBooks;
    if (const LineupHeroEntry* hero = this->hero())
        for (const int id : hero->relation)
            if (const auto* fate = table<data_jiban_jiban>().find(id); fate && fate->type == 3)
                fateBooks.insert(fate->cond1.begin(), fate->cond1.end());
    // Exactly one entry for each subposition, filled or not, since HeroPanel reads them by index.
    // 1 to 4 are equipment, 5 and 6 books, and only books have a refine level.
    std::vector<Worn> items;
    for (int subpos = 1; subpos <= s_places; subpos++) {
        const bool isBook = subpos > 4, hasBetter = isOwn() && m_lineUp.hasBetter(m_pos, subpos);
        if (const WornItem* item = m_lineUp.item(m_pos, subpos))
            items.push_back({.state = Worn::Filled,
                .type = isBook ? ITEM_TYPE::wuxue : ITEM_TYPE::zhuangbei,
                .id = item->resId,
                .level = item->level,
                .refined = isBook ? BookRules::refineLevel(item->resId, item->propsN) : 0,
                .shines = fateBooks.contains(item->resId),
                .dot = hasBetter});
        else
            items.push_back({.state = isOwn() ? Worn::Free : Worn::Bare,
                .dot = hasBetter,
                .name = s_placeNames[size_t(subpos) - 1]});
    }
    return items;
}

std::vector<Worn> LineUpPanel::orbs() const
{
    const auto& levels = OpenCheck::find(OPENCHECK_TYPE::ZhenQi)->level;
    // The level of the first hero opens the places, for whichever hero is shown. In an empty
    // line-up it is 0.
    const int level = m_lineUp.heroes.empty() ? 0 : m_lineUp.heroes[0].level;
    std::vector<Worn> orbs;
    for (int place = 0; place < s_orbs; place++) {
        const int needed = levels[size_t(place)];
        // Asked before the level, so an orb that is worn is shown even where the place would be
        // closed.
        if (const WornSpirit* orb = m_lineUp.spirit(m_pos, place + s_firstOrb))
            orbs.push_back(
                {.state = Worn::Filled, .type = ITEM_TYPE::zhenqi, .id = orb->resId, .level = orb->level});
        else if (needed <= level)
            orbs.push_back({.state = isOwn() ? Worn::Free : Worn::Bare});
        else
            orbs.push_back({.state = Worn::Closed, .name = common::getLanguageString("@LevelOpen", needed)});
    }
    return orbs;
}

void LineUpPanel::showStats()
{
    // Stands in at a free place, so that the labels below show zeros without a check each. His
    // resId has to exist, as its card is looked up.
    const LineupHeroEntry nobody{.resId = 1, .level = 0, .levelLimit = 0, .star = 0};
    const LineupHeroEntry& hero = this->hero() ? *this->hero() : nobody;
    // Compares addresses. That works because hero is bound to one of the two objects without a
    // copy.
    const bool isThere = &hero != &nobody;
    const data_card_card& card = ResMgr::getCardData(hero.resId);
    m_stats.curLevelLabel.setText(std::to_string(hero.level));
    m_stats.maxLevelLabel.setText("/" + std::to_string(hero.levelLimit));
    for (size_t i = 0; i < hero.base.size(); i++)
        m_stats.base[i]->setText(std::to_string(hero.base[i]));

    // The first colour only fills index 0, so that a type from 1 to 4 picks its own.
    constexpr Color colours[]{{}, {190, 38, 20}, {43, 122, 45}, {28, 94, 171}, {176, 96, 12}};
    for (size_t i = 0; i < m_stats.talent.size(); i++) {
        // A talent needs both an entry on the card and a level of the hero; labels beyond either
        // are hidden.
        const bool has = isThere && i < card.talent.size() && i < hero.shenLvAry.size();
        m_stats.talent[i]->setVisible(has);
        m_stats.talentLevel[i]->setVisible(has);
        if (!has)
            continue;
        const auto& tree = table<data_shentong_shentong>().get(card.talent[i]);
        // Level 0 still shows the name of the first stage, in the faint colour; level 3 takes
        // index 2.
        const int level = hero.shenLvAry[i], id = tree.arr_talent[size_t(std::max(level, 1)) - 1];
        const data_talent_talent* talent = table<data_talent_talent>().find(id);
        // An unknown talent is told to the player and leaves its name empty, but its level is
        // still written.
        if (!talent)
            show_tip_label("@MitacNotExist", id);
        m_stats.talent[i]->setText(talent ? talent->name : "");
        m_stats.talentLevel[i]->setText("LV." + std::to_string(level));
        for (Label* label : {m_stats.talent[i], m_stats.talentLevel[i]})
            label->setColor(level ? colours[std::clamp(tree.type, 0, 4)] : s_faint);
    }
    // All fates of the card are named, and those in the hero's relation stand out from the faint
    // rest.
    for (size_t i = 0; i < m_stats.jbLabel.size(); i++) {
        const bool has = isThere && i < card.fate1.size();
        m_stats.jbLabel[i]->setVisible(has);
        if (!has)
            continue;
        m_stats.jbLabel[i]->setText(table<data_jiban_jiban>().get(card.fate1[i]).name);
        m_stats.jbLabel[i]->setColor(
            std::ranges::count(hero.relation, card.fate1[i]) ? Color{192, 82, 0} : s_faint);
    }
}
