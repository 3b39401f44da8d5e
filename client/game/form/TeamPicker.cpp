// Who fights: the chosen ones above, all others below them in rows of five.
#include "data/data_card_card.h"
#include "game/BaseSceneExt.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "game/popups/IconObj.h"
#include "network/messages/swordfight.h"
#include "rules/HeroRules.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"
#include "utility/Words.h"

#include "layouts/huashan/huashan_bottom.h"
#include "layouts/huashan/huashan_choose_item.h"
#include "layouts/huashan/huashan_choose_scene.h"
#include "layouts/huashan/huashan_tiaozhan.h"
#include "layouts/huashan/huashan_top.h"

#include <span>

namespace {

constexpr size_t s_most = 6;
using Hero = TeamChoice::Hero;

IconObj::Hero iconOf(const Hero& hero)
{
    IconObj::Hero icon{.id = hero.resId, .cls = hero.cls, .level = hero.level};
    if (hero.life)
        icon.hp = IconObj::Life{double(*hero.life), double(hero.fullLife)};
    return icon;
}

class HeroRow final : public Node {
public:
    // The handlers keep the number of the place and look into m_heroes at the press, because
    // refresh() gives the row other heroes while the handlers stay.
    HeroRow(const Game& game, const std::function<void(const Hero&)>& choose)
    {
        for (size_t i = 0; i < m_icons.size(); i++) {
            Node& place = *m_layout.headIcon[i];
            m_icons[i] = &place.add<IconObj>(game);
            m_icons[i]->setPosition(place.size().width / 2, place.size().height / 2);
            addPressListener(place, [this, i, choose] { choose(*m_heroes[i]); });
        }
    }
    // As many as there are for this row; the function makes them icons.
    void refresh(std::span<const Hero* const> heroes, const std::function<IconObj::Hero(const Hero&)>& icon)
    {
        // These point into the heroes of the TeamPicker, which has to reload the rows whenever it
        // replaces them.
        m_heroes.assign(heroes.begin(), heroes.end());
        for (size_t i = 0; i < m_icons.size(); i++) {
            m_layout.headIcon[i]->setVisible(i < heroes.size());
            if (i < heroes.size())
                m_icons[i]->refresh(icon(*heroes[i]));
        }
    }
    static constexpr size_t length = 5;

private:
    std::vector<const Hero*> m_heroes;
    HuashanHuashanChooseItemLayout m_layout{*this};
    std::array<IconObj*, length> m_icons{};
};

class FewerHeroes final : public ShadeLayer {
public:
    explicit FewerHeroes(std::function<void()> fight)
    {
        Node& window = addFrame({});
        HuashanHuashanTiaozhanLayout layout(window);
        layout.backBtn.onTap([this] { close(); });
        layout.cancelBtn.onTap([this] { close(); });
        layout.confirmBtn.onTap([this, fight = std::move(fight)] {
            // Copied to the stack first, so that the call after close() needs neither the window
            // nor its captured function.
            const auto start = fight;
            close();
            start();
        });
        popUp(window);
    }
};

// Holds the team as ids and positions, and looks the heroes up in m_choice.heroes. Each slot of
// m_team must have its hero there, since the result of find() is dereferenced untested when the
// team is drawn, arranged or started; begin(), choose() and renew() keep it so. Positions are
// unique and run from 1 to 6, and begin() and choose() let no card in twice.
class TeamPicker final : public BaseSceneExt {
public:
    TeamPicker(Game& game, TeamChoice choice)
        : BaseSceneExt(game)
        , m_choice(std::move(choice))
    {
        auto& ground = add<Image>("ui_common/common_bg.png");
        ground.cover({size().width, size().height - getTopHeight()});
        m_layout.content_msg_lbl.setText(m_choice.hint);
        CtrlBtnGroupAsMenu({&m_layout.tab1, &m_layout.tab2, &m_layout.tab3, &m_layout.tab4},
            [this](int job) { showJob(job); });

        const bool isForLater = m_choice.purpose == TeamChoice::For::Later;
        m_buttons.saveBtn.setVisible(isForLater);
        m_buttons.startBtn.setVisible(!isForLater);
        m_buttons.returnBtn.onTap([this] { back(); });
        m_buttons.setFormBtn.onTap([this] { arrange(); });
        m_buttons.saveBtn.onTap([this] { save("@IsSaveUp"); });
        m_buttons.startBtn.onTap([this] { start(); });

        // begin() fills m_team before the first lists are drawn, as the rows mark the chosen ones
        // and the strip takes its length from it.
        begin();
        showJob(0);
        showTeam();
        if (m_choice.keep)
            m_choice.keep(
                add<Refresher>(game), [this](std::vector<Hero> heroes) { renew(std::move(heroes)); });
    }

private:
    void onEnter() override { after(0s, screenReady); }
    bool keyPressed(Key key) override
    {
        if (key == Key::Back)
            back();
        return key == Key::Back;
    }

    // Takes over the given team slot by slot, each tested against those already taken, so the
    // first of two rivals wins. Positions 2, 2 and 7 leave one slot: the second 2 is occupied and
    // 7 is beyond six.
    void begin()
    {
        for (const TeamSlot& slot : m_choice.team) {
            const Hero* hero = find(slot.hero);
            if (hero && canFight(*hero) && !whyNot(*hero) && slot.pos >= 1 && slot.pos <= int(s_most)
                && !std::ranges::count(m_team, slot.pos, &TeamSlot::pos))
                m_team.push_back(slot);
        }
    }

    const Hero* find(ObjectId id) const
    {
        const auto found = std::ranges::find(m_choice.heroes, id, &Hero::id);
        return found == m_choice.heroes.end() ? nullptr : &*found;
    }
    static bool canFight(const Hero& hero) { return !hero.hasFought && (!hero.life || *hero.life > 0); }
    bool isChosen(const Hero& hero) const { return std::ranges::count(m_team, hero.id, &TeamSlot::hero); }

    // Gives the first reason that applies, or null if he can join. Being chosen is tested before
    // the full team, so a tap on a member of a full team gets the apter answer. Heroes with
    // different ids still clash if they share a resId.
    const char* whyNot(const Hero& hero) const
    {
        if (isChosen(hero))
            return "@HeroAlreadyInBattle";
        if (m_team.size() == s_most)
            return "@MaxBattleMember";
        for (const TeamSlot& slot : m_team)
            if (find(slot.hero)->resId == hero.resId)
                return "@RefuseSameHero";
        return nullptr;
    }

    void showJob(int job)
    {
        m_job = job;
        list();
        m_heroes.toTop();
    }
    // Job 0 lets everyone through. The count is rounded up to whole rows: 7 heroes give (7 + 4) /
    // 5 = 2, and none give 4 / 5 = 0.
    void list()
    {
        m_shown.clear();
        for (const Hero& hero : m_choice.heroes)
            if (m_job == 0 || ResMgr::getCardData(hero.resId).job == m_job)
                m_shown.push_back(&hero);
        m_heroes.resetListByNumChange(int(m_shown.size() + HeroRow::length - 1) / int(HeroRow::length));
        m_heroes.reloadData();
    }
    // Replacing the heroes leaves the old pointers in m_shown dangling, so list() has to run
    // before a row is drawn again. Slots whose heroes are gone are dropped first, or find() would
    // give null for them in showTeam(). The list isn't sent to its top, unlike on a change of tab.
    void renew(std::vector<Hero> heroes)
    {
        m_choice.heroes = std::move(heroes);
        std::erase_if(m_team, [this](const TeamSlot& slot) { return !find(slot.hero); });
        list();
        showTeam();
    }

    // The last row may be short: with 7 shown, row 1 starts at 5 and gets min(5, 2) = 2 heroes.
    void showRow(HeroRow& row, int index) const
    {
        const size_t first = size_t(index) * HeroRow::length;
        row.refresh(std::span(m_shown).subspan(first, std::min(HeroRow::length, m_shown.size() - first)),
            [this](const Hero& hero) {
                IconObj::Hero icon = iconOf(hero);
                if (isChosen(hero))
                    icon.state = IconObj::State::InBattle;
                else if (hero.hasFought)
                    icon.state = IconObj::State::Joined;
                icon.shines = m_choice.needed != 0 && hero.resId == m_choice.needed;
                return icon;
            });
    }

    void showTeam()
    {
        m_layout.numLabel.setText(std::to_string(m_team.size()));
        m_layout.emptyLabel.setVisible(m_team.empty());
        m_strip.resetListByNumChange(int(m_team.size()));
        m_strip.reloadData();
        // The rows of all heroes are drawn again too, since their InBattle marks depend on the
        // team.
        m_heroes.reloadData();
    }

    void choose(const Hero& hero)
    {
        constexpr int s_hasFought = 2900087;
        // Tested before canFight(), which fails for both reasons; what is left after this is a
        // hero without life.
        if (hero.hasFought)
            return ResMgr::showErr(s_hasFought);
        if (!canFight(hero))
            return show_tip_label("@HeroDead");
        if (const char* reason = whyNot(hero))
            return show_tip_label(reason);
        // Finds the lowest free position: with 1, 2 and 4 taken it is 3. whyNot() has refused a
        // full team, so the search ends at 6 at the latest.
        int pos = 1;
        while (std::ranges::count(m_team, pos, &TeamSlot::pos))
            pos++;
        m_team.push_back({hero.id, pos});
        m_hasChanged = true;
        showTeam();
        m_strip.scrollTo(int(m_team.size()) - 1);
    }

    // place is the index in the strip and in m_team, not the position in the line-up. The others
    // keep their positions, and a later choose() can fill the gap.
    void takeOut(size_t place)
    {
        constexpr int s_leadStays = 2900088;
        if (m_choice.keepsLead && HeroRules::isLead(find(m_team[place].hero)->resId))
            return ResMgr::showErr(s_leadStays);
        m_team.erase(m_team.begin() + long(place));
        m_hasChanged = true;
        showTeam();
    }

    bool hasTeam() const
    {
        if (m_team.empty())
            show_tip_label("@HintSelectHero");
        return !m_team.empty();
    }

    void arrange()
    {
        if (!hasTeam())
            return;
        m_game.server.send(
            huashan::zhandouli{written(m_team)}, *this,
            [this](const TeamPower& reply) { openArranger(reply.power); },
            [](const Failure& failure) { failure.tip(); });
    }
    void openArranger(int64_t power)
    {
        std::vector<BoardHero> team;
        for (const TeamSlot& slot : m_team) {
            const Hero& hero = *find(slot.hero);
            team.push_back({hero.id, hero.resId, slot.pos, hero.level, hero.cls, hero.star,
                m_game.player.getHeroName(hero.resId)});
        }
        // The board hands back heroes by id, and just their positions are taken over; the order of
        // m_team stays. The ids must be ones that it was given, as the slot is used without a
        // test.
        openBoard(team, power, [this](const std::vector<BoardHero>& arranged, bool changed) {
            for (const BoardHero& hero : arranged)
                std::ranges::find(m_team, hero.id, &TeamSlot::hero)->pos = hero.pos;
            // A board left unchanged mustn't undo the mark of an earlier change.
            m_hasChanged |= changed;
        });
    }

    void save(std::string_view question)
    {
        if (!hasTeam())
            return;
        openPopup(std::make_unique<MsgBoxEx>(
            MsgBoxEx::Params{.resTable = rowOf(rowOf(words(question))), .confirmFunc = [this](MsgBoxEx& box) {
                                 box.close();
                                 m_choice.chosen(m_team);
                             }}));
    }

    void start()
    {
        if (!hasTeam())
            return;
        if (m_choice.needed && std::ranges::none_of(m_team, [this](const TeamSlot& slot) {
                return find(slot.hero)->resId == m_choice.needed;
            }))
            return show_tip_label(m_choice.withoutNeeded);
        // Bound to the life of this screen. m_team is read when the fight is confirmed, not when
        // the question is put.
        confirmTeam(m_team.size(), life().bind([this] { m_choice.chosen(m_team); }));
    }

    // Asks just for a changed, non-empty team whose purpose isn't Fight. The Save branch leaves
    // the next step to chosen(), while the other one calls leaveTeam() itself.
    void back()
    {
        if (m_choice.purpose == TeamChoice::For::Fight || !m_hasChanged || m_team.empty())
            return leaveTeam();
        openPopup(std::make_unique<MsgBoxEx>(MsgBoxEx::Params{.resTable = rowOf(rowOf(words("@IsSave"))),
            .confirmName = "@Save",
            .confirmFunc =
                [this](MsgBoxEx& box) {
                    box.close();
                    m_choice.chosen(m_team);
                },
            .closeFunc =
                [](MsgBoxEx& box) {
                    box.close();
                    leaveTeam();
                }}));
    }

    TeamChoice m_choice;
    std::vector<TeamSlot> m_team;  // In the order in which they were chosen.
    int m_job = 0;  // The tab.
    std::vector<const Hero*> m_shown;
    bool m_hasChanged = false;
    HuashanHuashanTopLayout m_bar{top()};
    HuashanHuashanBottomLayout m_buttons{bottom()};
    HuashanHuashanChooseSceneLayout m_layout{content()};
    // Both lists are built by initialisers that use m_layout, so they have to stay declared after
    // it. m_choice and m_team come earlier too, as the cells read them.
    TableViewExt& m_heroes = addRows<HeroRow>(
        m_layout.scrollListView, 0, [this](HeroRow& row, int index) { showRow(row, index); },
        [this] { return std::make_unique<HeroRow>(m_game, [this](const Hero& hero) { choose(hero); }); });
    TableViewExt& m_strip = m_layout.selectListView.add<TableViewExt>(
        TableViewExt::Params{.size = m_layout.selectListView.size(),
            .createFunc =
                [this](int index) {
                    auto cell = std::make_unique<Node>();
                    cell->setSize(s_cell);
                    cell->add<IconObj>(m_game, iconOf(*find(m_team[size_t(index)].hero)))
                        .setPosition(s_cell.width / 2, s_cell.height / 2 + 5);
                    return cell;
                },
            .refreshFunc =
                [this](Node& cell, int index) {
                    // Relies on createFunc above, which gives each cell an IconObj as its first
                    // child.
                    static_cast<IconObj&>(*cell.children().front())
                        .refresh(iconOf(*find(m_team[size_t(index)].hero)));
                },
            .cellSize = s_cell,
            .touchFunc = [this](Node&, int index) { takeOut(size_t(index)); }});
    static constexpr Size s_cell{114, 140};
};

// cls is held within the list: with 6 entries, 7 reads the last and -1 the first. An empty list is
// caught beforehand, as size() - 1 would wrap around.
int aptitude(const Hero& hero)
{
    const auto& all = ResMgr::getCardData(hero.resId).arr_zizhi;
    return all.empty() ? 0 : all[std::min(size_t(std::max(0, hero.cls)), all.size() - 1)];
}

}

// Leads come first, as false sorts before true, then the highest aptitude, cls and level, negated
// for an ascending sort. Among equals, the index where a card first turns up keeps its copies
// together: cards A, B, A become A, A, B. emplace() leaves the first index in place, and the map
// has to be filled before sorting moves anything.
void sortFighters(std::vector<Hero>& heroes)
{
    std::map<int, size_t> first;  // Where a card turns up.
    for (size_t i = 0; i < heroes.size(); i++)
        first.emplace(heroes[i].resId, i);
    std::ranges::stable_sort(heroes, {}, [&first](const Hero& hero) {
        return std::tuple(!HeroRules::isLead(hero.resId), -aptitude(hero), -int64_t(hero.cls),
            -int64_t(hero.level), first.at(hero.resId));
    });
}

void chooseTeam(Game& game, TeamChoice choice)
{
    push_scene(std::make_unique<TeamPicker>(game, std::move(choice)));
}

void leaveTeam()
{
    pop_scene();
}

// A full team of six fights at once; a smaller one has to be confirmed in a window, and cancelling
// there drops the fight.
void confirmTeam(size_t heroes, std::function<void()> fight)
{
    if (heroes >= s_most)
        return fight();
    openPopup(std::make_unique<FewerHeroes>(std::move(fight)));
}
