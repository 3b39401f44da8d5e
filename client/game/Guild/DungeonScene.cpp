// The map of the guild's dungeon, a chapter at a time, with its last boss above.
#include "data/data_config_union_config_union.h"
#include "data/data_ui_ui.h"
#include "data/data_union_fubenjiangli_union_fubenjiangli.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildDungeon.h"
#include "game/Guild/Raise.h"
#include "game/popups/RewardPreview.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/TableViewExt.h"
#include "utility/TouchListener.h"

#include "layouts/guild/guild_fuben_bg.h"
#include "layouts/guild/guild_fuben_item.h"
#include "layouts/guild/guild_fuben_top_item.h"
#include "layouts/guild/guild_fuben_up_tab.h"

namespace {

using Row = data_union_fuben_union_fuben;
using State = GuildBoss::State;

// Serves both ways: the scene shows it without asking when a closed tab or boss is tapped, and
// recognises it in the server's refusals, where it means that the chapter on display is out of
// date.
constexpr int s_closed = 2900093;

// The tab of one chapter. Its picture's name is made of state and number: chapter 2, when
// selected, shows guild_fuben_select_2.png, so each chapter needs both pictures.
class ChapterTab final : public Node {
public:
    ChapterTab(int chapter, std::function<void()> choose)
        : m_chapter(chapter)
    {
        addPressListener(m_layout.tag_btn, std::move(choose));
    }
    void select(bool isSelected)
    {
        m_layout.tag_btn.setPicture((isSelected ? "guild_fuben_select_" : "guild_fuben_unselect_")
            + std::to_string(m_chapter) + ".png");
    }

private:
    const int m_chapter;
    GuildGuildFubenTopItemLayout m_layout{*this};
};

// One boss on the map. It hands out his number, not a pointer, because the scene replaces its
// bosses with each dungeon reply; the number is read at the tap, when the row may already show
// another boss.
class BossRow final : public Node {
public:
    struct Lacking {  // What keeps him closed.
        std::string before, level, stage;
    };
    BossRow(std::function<void(int boss)> open, std::function<void(int boss)> openReward)
    {
        addPressListener(m_layout.itemBg_node, [this, open = std::move(open)] { open(m_boss); });
        m_layout.reward_box.onTap([this, openReward = std::move(openReward)] { openReward(m_boss); });
    }
    // Without lacking he is open and his life is shown; with it he is greyed and the reasons take
    // its place. Both sides are set each time, since the row may have shown a boss of the other
    // sort before.
    void refresh(const GuildBoss& boss, const std::optional<Lacking>& lacking)
    {
        const Row& row = table<Row>().get(boss.id);
        const bool isSlain = boss.state == State::Slain;
        m_boss = boss.id;
        m_layout.bossPic.setPicture("ui/ui_guild_fb/" + row.icon + ".png");
        m_layout.bossPic.setGrey(lacking.has_value());
        m_layout.bossPic.setTint(Color::hex(lacking ? 0x8c8c8c : 0xffffff));
        m_layout.hp_node.setVisible(!lacking);
        m_layout.open_node.setVisible(lacking.has_value());
        m_layout.passed_icon.setVisible(isSlain);
        if (lacking) {
            m_layout.preTxt.setText(lacking->before);
            m_layout.lvTxt.setText(lacking->level);
            m_layout.battleTxt.setText(lacking->stage);
        } else {
            showLife(m_layout, row, boss.life);
        }
        const bool isTaken = boss.reward == GuildBoss::Reward::Taken;
        // Box 1 is for a boss who stands, 3 for a reward taken, 2 for any other slain one. The dot
        // asks for more: a slain boss whose reward is neither taken nor waiting has box 2 without
        // a dot.
        m_layout.reward_box.setPicture(!isSlain ? "guild_fuben_box_1.png"
                : isTaken                       ? "guild_fuben_box_3.png"
                                                : "guild_fuben_box_2.png");
        m_layout.boxDot.setVisible(isSlain && boss.reward == GuildBoss::Reward::Waits);
    }

private:
    int m_boss = 0;
    GuildGuildFubenItemLayout m_layout{*this};
};

// The map itself. m_dungeon holds what was last told, and the rows are drawn from it. Requests
// mostly leave their replies to the listeners set up in hear, so that a reply is taken in the same
// way whether a tap, the refresher or a popup asked for it.
class GuildFubenScene final : public GuildScene {
public:
    GuildFubenScene(Game& game, const GuildDungeon& dungeon)
        : GuildScene(game)
        , m_guild(game.get<GuildMgr>())
        , m_rows(addRows<BossRow>(
              m_layout.listView, 0, [this](BossRow& row, int i) { showBoss(row, size_t(i)); },
              [this] {
                  return std::make_unique<BossRow>(
                      [this](int boss) { open(find(boss)); }, [this](int boss) { openReward(find(boss)); });
              }))
    {
        // Must come before take, which marks the chosen one among these tabs.
        addTabs();
        m_layout.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_GUILD); });
        m_layout.shuchuBtn.onTap([this] { openStrikers(m_game); });
        m_layout.RewardShowBtn.onTap([this] { openTiers(); });
        m_layout.helpBtn.onTap([] {
            constexpr int s_rules = 10;
            SplitDescLayer::open(table<data_ui_ui>()[s_rules].content);
        });
        m_layout.levelup_btn.onTap([this] {
            raiseBuilding<Guild::enterUnionCopy>(
                m_game, GUILD_BUILD_TYPE::fuben, *this, [this](const BuildingRaised&) { ask(m_chapter); });
        });
        m_refresher.refused = [this](const Failure& failure) {
            // Zero leaves the choice of chapter to the server, which answers with one that is
            // open.
            failure.code == s_closed ? ask(0) : failure.tip();  // The chapter is closed again since Monday.
        };
        hear();
        showGuild();
        take(dungeon, dungeon.chapter);
    }

private:
    void addTabs()
    {
        for (int chapter = 1; chapter <= table<data_config_union_config_union>()[1].guild_fuben_max_chapter;
             chapter++) {
            auto& tab
                = m_tabLayout.topListView.add<ChapterTab>(chapter, [this, chapter] { choose(chapter); });
            // Tabs stand side by side: chapter 1 at 0, chapter 3 at two widths.
            tab.setPosition(float(chapter - 1) * tab.size().width, 0);
            m_tabs.push_back(&tab);
        }
    }
    void hear()
    {
        m_guild.changed.connect(*this, [this] { showGuild(); });
        m_game.server.onReply<Guild::enterUnionCopy>(
            *this, [this](const GuildDungeon& dungeon, const Guild::enterUnionCopy& asked) {
                // A request for chapter 2 is shown as chapter 2 although the reply may name 4 as
                // the furthest one open. Only a request without a chapter takes the reply's own.
                take(dungeon, asked.type ? asked.type : dungeon.chapter);
            });
        m_game.server.onReply<Guild::enterSingleCopy>(
            *this, [this](const GuildBossState& seen, const Guild::enterSingleCopy& asked) {
                take(seen, asked.id);
            });
        m_game.server.onReply<Guild::getFubenReward>(
            *this, [this](const GuildBossReward& reply, const Guild::getFubenReward& asked) {
                GuildBoss* boss = find(asked.id);
                // Nothing to mark if the map has moved to a chapter without this boss, or if full
                // bags kept the reward in its box.
                if (!boss || !reply.fullBags.empty())
                    return;
                boss->reward = GuildBoss::Reward::Taken;
                m_rows.reloadData();
            });
        // Only noted here; the chapter is asked for again when the boss's window is left.
        m_game.server.onReply<GuildStrike>(*this, [this](const GuildStrike&) { m_isOld = true; });
    }

    void showGuild()
    {
        constexpr auto s_building = GUILD_BUILD_TYPE::fuben;
        showBuilding(m_layout, m_guild, s_building);
        if (m_guild.level(s_building) >= GuildRules::highest(s_building))
            m_layout.levelup_btn.hide();
    }
    // On Monday who was slain stands again, and all fight the first one.
    bool beginsAnew(const GuildDungeon& now) const
    {
        // Compares only bosses found in both answers, so a change of chapter does not count as a
        // new week. If 1001 was slain and now stands or is closed, it does.
        return std::ranges::any_of(m_dungeon.bosses, [&now](const GuildBoss& before) {
            const auto boss = std::ranges::find(now.bosses, before.id, &GuildBoss::id);
            return before.state == State::Slain && boss != now.bosses.end() && boss->state != State::Slain;
        });
    }
    void take(const GuildDungeon& dungeon, int chapter)
    {
        // Has to run before m_dungeon is overwritten, because beginsAnew compares the old bosses
        // with the new. The exchange stores the chapter in either case; beginsAnew is only called
        // when the chapter is the same.
        const bool isAnother = std::exchange(m_chapter, chapter) != chapter || beginsAnew(dungeon);
        m_isOld = false;
        m_refresher.askIn(OTHERS_ACT);
        m_dungeon = dungeon;
        auto& bosses = m_dungeon.bosses;
        // The highest number comes first, which puts the chapter's last boss on top. Sorting also
        // brings equal numbers together, without which unique would miss a boss who is listed
        // twice.
        std::ranges::sort(bosses, std::greater(), &GuildBoss::id);
        const auto twice = std::ranges::unique(bosses, {}, &GuildBoss::id);
        bosses.erase(twice.begin(), twice.end());
        for (size_t i = 0; i < m_tabs.size(); i++)
            m_tabs[i]->select(int(i) + 1 == chapter);
        m_layout.today_left_num.setText(std::to_string(dungeon.attacks));
        m_rows.resetCellNum(int(bosses.size()), !isAnother);
        m_rows.reloadData();
        // The same chapter told again must not pull the list away from where the player has
        // scrolled.
        if (!isAnother)
            return;
        const auto slain = std::ranges::find(bosses, State::Slain, &GuildBoss::state);
        // The list runs from last to first, so the boss in front is just above the topmost slain
        // one. With 1005 to 1001 and the lower two slain, the first slain is at 3 and the list
        // goes to 2, which is 1003. With none slain, the search ends at 5 and gives 4, the first
        // boss; with all slain, -1 is raised to 0.
        m_rows.scrollTo(std::max(0, int(slain - bosses.begin()) - 1), false);  // To who stands in front.
    }
    // Takes in one boss from his own window. The attacks left count for the whole dungeon and are
    // updated even if he is not on the map.
    void take(const GuildBossState& seen, int id)
    {
        m_dungeon.attacks = seen.attacks;
        m_layout.today_left_num.setText(std::to_string(seen.attacks));
        if (GuildBoss* boss = find(id)) {
            boss->life = seen.life;
            const State now = seen.isAlive ? State::Alive : State::Slain;
            if (std::exchange(boss->state, now) != now)
                m_isOld = true;  // Another one stands in front now.
            m_rows.reloadData();
        }
    }
    // The pointer leads into m_dungeon.bosses and is only good until the next dungeon reply.
    // Whoever waits for the server must keep the number instead.
    GuildBoss* find(int id)
    {
        const auto boss = std::ranges::find(m_dungeon.bosses, id, &GuildBoss::id);
        return boss == m_dungeon.bosses.end() ? nullptr : &*boss;
    }

    // The guild has come to him; the player must have done so, too.
    bool isOpen(const GuildBoss& boss) const
    {
        // A slain boss stays open even to a player who has not come so far himself, so that his
        // reward can be reached.
        return boss.state == State::Slain
            || (boss.state == State::Alive && m_dungeon.stage >= table<Row>().get(boss.id).battle);
    }
    void showBoss(BossRow& row, size_t place) const
    {
        const GuildBoss& boss = m_dungeon.bosses[place];
        std::optional<BossRow::Lacking> lacking;
        if (!isOpen(boss)) {
            const Row& terms = table<Row>().get(boss.id);
            // As the list descends, the boss before him is at place + 1. The lowest on the map has
            // no such neighbour, and for him this reason is left out.
            const bool isBehind = terms.prefield && place + 1 < m_dungeon.bosses.size()
                && m_dungeon.bosses[place + 1].state != State::Slain;
            // Each reason is judged by itself, and one that does not apply is an empty text: a
            // player of sufficient level who lacks only the battle sees just that line.
            lacking.emplace(isBehind ? terms.preTxt.value_or("") : "",
                m_dungeon.level < terms.limitlevel ? terms.lvTxt : "",
                m_dungeon.stage < terms.battle ? terms.battleTxt : "");
        }
        row.refresh(boss, lacking);
    }

    void ask(int chapter)
    {
        // The reply is handled by the listener in hear, hence the empty function. If a request for
        // chapter 0 fails, it only shows the tip: going through tell could ask for 0 again without
        // end.
        m_game.server.send(
            Guild::enterUnionCopy{chapter}, *this, [](const GuildDungeon&) {},
            [this, chapter](const Failure& failure) { chapter ? tell(failure) : failure.tip(); });
    }
    void tell(const Failure& failure)
    {
        failure.tip();
        if (failure.code == s_closed)  // What was open: a new week has begun.
            ask(0);
    }
    void choose(int chapter)
    {
        // m_dungeon.chapter is the furthest one open, not the one on display, which is m_chapter.
        if (chapter > m_dungeon.chapter)
            return ResMgr::showErr(s_closed);
        if (chapter != m_chapter)
            ask(chapter);
    }
    void open(const GuildBoss* boss)
    {
        if (!boss || !isOpen(*boss))
            return ResMgr::showErr(s_closed);
        m_game.server.send(
            Guild::enterSingleCopy{boss->id}, *this,
            [this, id = boss->id](const GuildBossState& seen) {
                // Handed over for when the window is left. A mere look costs no further request; a
                // strike or a change between alive and slain has set m_isOld and reloads the map.
                openGuildBoss(m_game, table<Row>().get(id), seen, life().bind([this] {
                    if (m_isOld)
                        ask(m_chapter);
                }));
            },
            [this](const Failure& failure) { tell(failure); });
    }
    void openReward(const GuildBoss* boss)
    {
        if (boss)
            openBossReward(m_game, *boss);
    }
    void openTiers()
    {
        RewardPreview preview;
        for (const auto& tier : table<data_union_fubenjiangli_union_fubenjiangli>())
            preview.rows.push_back(previewOf(tier, m_game.player.m_level));
        openRewardPreview(m_game, std::move(preview));
    }

    GuildMgr& m_guild;
    GuildDungeon m_dungeon;
    int m_chapter = 0;
    // Builds its message at the time of asking, and so follows the chapter chosen last.
    Refresher& m_refresher{add<Refresher>(m_game, [this] { return Guild::enterUnionCopy{m_chapter}; })};
    bool m_isOld = false;  // Somebody has struck since the chapter was told.
    std::vector<ChapterTab*> m_tabs;
    GuildGuildFubenUpTabLayout m_tabLayout{subTop()};
    GuildGuildFubenBgLayout m_layout{content()};
    // Comes after m_layout, whose list view it is built from.
    TableViewExt& m_rows;
};

const StateScreen dungeon(GAME_STATE::STATE_GUILD_FUBEN, [](StateChange& change) {
    enterGuild(change, [&change] {
        // The scene is built only once the dungeon is known, so it never has to draw an empty map.
        change.ask(Guild::enterUnionCopy(), [&change](const GuildDungeon& reply) {
            change.show(std::make_unique<GuildFubenScene>(change.game, reply));
        });
    });
});

}
