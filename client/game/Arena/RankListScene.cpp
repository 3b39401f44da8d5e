// The best of the server by level, by power, in the campaign and in the arena.
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "game/Arena/RankDetailBox.h"
#include "game/BaseSceneExt.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/Refresher.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/Icon.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/nbhuodong_icon.h"
#include "layouts/nbhuodong/nbhuodong_top.h"
#include "layouts/public/bottom_frame.h"
#include "layouts/rankList/rank_list_bg.h"
#include "layouts/rankList/rank_scene_cell.h"

namespace {

// A list is known by its place in this array, which also indexes the icons, the kept answers, the
// own panels and the own values. The first one is asked for before the scene is built.
constexpr std::array s_lists{TopList::Level, TopList::Power, TopList::Campaign, TopList::Arena};

// An id that the table doesn't know gives an empty text instead of a failure. Otherwise the last
// two digits follow the field's name without a leading zero: 130508 ends in "8".
std::string stageName(int id)
{
    const auto* stage = table<data_battle_battle>().find(id);
    return stage ? table<data_field_field>().get(stage->field).name + std::to_string(id % 100) : "";
}

// One player of any of the four lists. It keeps a copy of its entry, so that a press on the head
// opens the box about the player whom the row shows at that moment.
class PlacedRow final : public Node {
public:
    explicit PlacedRow(Game& game)
    {
        // Reads m_entry when pressed, not when the row is made; a row gets its entry later, by
        // refresh, and may get another after that.
        addPressListener(m_layout.headIcon, [this, &game] { openRankDetail(game, m_entry); });
    }
    void refresh(const RankListEntry& entry, TopList list)
    {
        m_entry = entry;
        showRank(entry.rank);
        m_layout.headIcon.refreshIcon({.type = ITEM_TYPE::xiake, .id = entry.resId, .cls = entry.cls});
        m_layout.nameLabel.setText(entry.name);
        m_layout.levelLabel.setText(std::to_string(entry.level));
        m_layout.guildLabel.setVisible(!entry.guild.empty());
        m_layout.guildLabel.setText("[" + entry.guild + "]");
        // Power and campaign progress exclude each other: the campaign list shows stars and stage,
        // the other three show power.
        m_layout.powerNode.setVisible(list != TopList::Campaign);
        m_layout.powerLabel.setText(std::to_string(entry.power));
        m_layout.stageNode.setVisible(list == TopList::Campaign);
        m_layout.starsLabel.setText(std::to_string(entry.stars));
        m_layout.stageLabel.setText(stageName(entry.stage));
    }

private:
    // Ranks 1 to 3 have a medal and their own background. Rank 2 takes background 2, mark 3 and
    // name colour 3; rank 26 takes background 4, the plain plate and its number in size 32. A rank
    // of 0 counts as one without a medal.
    void showRank(int rank)
    {
        const bool hasMedal = rank >= 1 && rank <= 3;
        const std::string number = std::to_string(rank);
        m_layout.itemBg.setPicture("arena_itemBg_" + (hasMedal ? number : "4") + ".png");
        m_layout.medal.setPicture(hasMedal ? "wj_extra_mark_" + std::to_string(rank + 1) + ".png"
                                           : std::string("guild_cbg_markBg_4.png"));
        m_layout.number.setVisible(!hasMedal);
        m_layout.number.setText(number);
        m_layout.number.setFontSize(rank < 10 ? 42 : rank < 100 ? 32 : 26);
        // The usual colour is set again as well, or a row that showed one of the first three
        // before would keep that colour for another player.
        m_layout.nameLabel.setColor(hasMedal ? ResMgr::getNameColor(5 - rank) : textStyle("name").color);
    }

    RankListEntry m_entry;
    RankListRankSceneCellLayout m_layout{*this};
};

// One tab of the band on top. It reports being chosen, while the highlight is set from outside by
// choose, so a tab that isn't allowed to open doesn't light up.
class ListIcon final : public Node {
public:
    ListIcon(const std::string& icon, std::function<void()> chosen)
    {
        m_layout.icon.setPicture(icon + "_rank_icon.png");
        setTouchHandler(
            {.began = [](const Touch&) { return Touched::Claimed; },  // Heard as a tab, not as a button.
                .ended =
                    [this, chosen = std::move(chosen)](const Touch& touch) {
                        // A finger that slides off the icon before it is lifted chooses nothing.
                        if (holds(touch.at))
                            chosen();
                    }});
    }
    void choose(bool chosen) { m_layout.highlight.setVisible(chosen); }

private:
    NbhuodongNbhuodongIconLayout m_layout{*this};
};

class RankListScene final : public BaseSceneExt {
public:
    RankListScene(Game& game, const RankListReply& first)
        : BaseSceneExt(game)
    {
        m_ground.cover(size());
        addIcons();
        // The answer is filed under the list that was asked for, not under the one now open,
        // because the player may have changed tabs while it was on its way.
        m_game.server.onReply<sendRankListReq>(
            *this, [this](const RankListReply& reply, const sendRankListReq& asked) {
                keep(placeOf(asked.listType), reply);
            });
        // first has to be the answer for s_lists[0], which is what rankList asks for below.
        keep(0, first);
        reveal(0);
    }

private:
    static constexpr size_t s_count = s_lists.size();
    // What has come for one list. The rows point into the layout's list view and read from
    // players, so both stay as long as the scene does.
    struct Shown {
        std::vector<RankListEntry> players;
        TableViewExt* rows = nullptr;  // As long as nothing has come there are none.
    };

    void onEnter() override
    {
        BaseSceneExt::onEnter();
        screenReady();
    }

    void addIcons()
    {
        constexpr std::array<const char*, s_count> s_icons{"lvl", "battle", "jianghu", "arena"};
        const float room = m_top.headList.size().width / s_count;
        for (size_t i = 0; i < s_count; i++) {
            // The icons divide the band evenly: with a width of 400 each has 100, and the one with
            // i = 2 is centred at 250.
            m_icons[i] = &m_top.headList.add<ListIcon>(s_icons[i], [this, i] { touch(i); });
            m_icons[i]->setPosition(room * (float(i) + 0.5f) - m_icons[i]->size().width / 2, 0);
        }
    }
    // The sound comes even for the tab already open. The arena list goes through the open check
    // first, and m_list changes just when that check calls open.
    void touch(size_t list)
    {
        ResMgr::playSfx(SFX_NAME::u_yeqian);
        if (list == m_list)
            return;
        if (s_lists[list] == TopList::Arena)
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::JingJiChang, m_game.player, [this, list] { open(list); });
        else
            open(list);
    }
    // reveal has to come first: it sets m_list, from which the refresher makes its question. A
    // list that has already come is shown as it was kept, without asking anew here.
    void open(size_t list)
    {
        reveal(list);
        if (!m_shown[list].rows)
            m_refresher.askSeen();
    }
    void reveal(size_t list)
    {
        m_list = list;
        for (size_t i = 0; i < s_count; i++) {
            m_icons[i]->choose(i == list);
            // The own panel waits for the first answer, as its labels are filled by keep.
            m_layout.own[i]->setVisible(i == list && m_shown[i].rows);
            if (m_shown[i].rows)
                m_shown[i].rows->setVisible(i == list);
        }
    }

    // A list missing from s_lists gives the place 4, one past the end, and m_shown.at then throws
    // instead of writing elsewhere.
    static size_t placeOf(TopList list) { return size_t(std::ranges::find(s_lists, list) - s_lists.begin()); }
    // Takes in an answer, whether the first for its list or a later one. The table is made once;
    // after that just its players are replaced.
    void keep(size_t list, const RankListReply& reply)
    {
        Shown& shown = m_shown.at(list);
        shown.players = reply.players;
        // The rows hold on to shown by reference, which is sound because m_shown is an array
        // within the scene and its elements don't move.
        if (!shown.rows)
            shown.rows = &addRows<PlacedRow>(
                m_layout.listView, 0,
                [&shown, list](
                    PlacedRow& row, int i) { row.refresh(shown.players[size_t(i)], s_lists[list]); },
                [this] { return std::make_unique<PlacedRow>(m_game); });
        // The players are already replaced, so the new count and the reload read the same vector;
        // the rows fetch their entries from it by index.
        shown.rows->resetListByNumChange(int(shown.players.size()));
        shown.rows->reloadData();
        showOwn(list, reply.own);
        // Reveals the open list, not the one that came: a late answer for another tab must not
        // push itself forward, and its new table has to be hidden.
        reveal(m_list);
    }
    void showOwn(size_t list, const RankListReply::Own& own)
    {
        // In the order of s_lists, so the campaign is measured in stars and the arena in prestige.
        const std::array<int64_t, s_count> values{own.level, own.power, own.stars, own.prestige};
        // A rank of 0 means that the player isn't in the list.
        m_layout.rankLabel[list]->setText(
            own.rank ? std::to_string(own.rank) : std::string(common::wordsOf("@NotRanked")));
        m_layout.valueLabel[list]->setText(std::to_string(values[list]));
    }

    size_t m_list = 0;
    // The question is made at each asking, so it names the list open at that time.
    Refresher& m_refresher{add<Refresher>(m_game, [this] { return sendRankListReq{s_lists[m_list]}; })};
    std::array<Shown, s_count> m_shown;
    std::array<ListIcon*, s_count> m_icons{};
    Image& m_ground{add<Image>("ui_common/common_bg.png")};
    NbhuodongNbhuodongTopLayout m_top{top()};
    PublicBottomFrameLayout m_bottom{bottom()};
    RankListRankListBgLayout m_layout{content()};
};

// The scene is shown once the first answer is there, so it never opens without a list.
const StateScreen rankList(
    GAME_STATE::STATE_RANK_SCENE, {OPENCHECK_TYPE::RANK_LIST}, [](StateChange& change) {
        change.ask(sendRankListReq{s_lists[0]}, [&change](const RankListReply& first) {
            change.show(std::make_unique<RankListScene>(change.game, first));
        });
    });

}
