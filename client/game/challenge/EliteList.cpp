// The elite ladder: all steps that may be fought, and the next one in grey.
#include "data/data_battle_battle.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "game/Game.h"
#include "game/PageMemoModel.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/EliteBox.h"
#include "game/challenge/Lists.h"
#include "game/owned/MapModel.h"
#include "rules/CampaignRules.h"
#include "utility/Guide.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/challenge/jingying_item.h"

namespace {

using Step = data_jingyingfuben_jingyingfuben;

// A row is used again for other steps: refresh gives it a new one, and the press handler reads
// m_step only when the press comes, so it opens the step shown last.
class StepRow final : public Node {
public:
    explicit StepRow(const std::function<void(int step)>& open)
    {
        m_layout.indexLabel.hide();
        m_layout.timesNode.hide();
        m_layout.itemNode.hide();
        addPressListener(m_layout.bg_node, [this, open] { open(m_step); });
    }
    void refresh(int step, bool isOpen)
    {
        m_step = step;
        const Color dimmed{140, 140, 140};
        m_layout.picture.setPicture("ui/ui_jingying_fb/" + table<Step>()[step].icon + ".png");
        m_layout.picture.setGrey(!isOpen);
        m_layout.picture.setTint(isOpen ? Color{} : dimmed);
        m_layout.frame.setPicture(
            isOpen ? "ui/ui_huodong/ui_huodong_cover.png" : "ui/ui_huodong/ui_huodong_cover_gray.png");
        m_layout.frame.setSize(m_layout.bg_node.size());
        guided(m_layout.bg_node, step == 1 ? "jingying_fuben_chuchumaolu" : "");
    }

private:
    int m_step = 0;
    ChallengeJingyingItemLayout m_layout{*this};
};

class EliteList final : public Node {
public:
    // The comma in m_list's initialiser sets the size before addRows builds the list into this
    // node. Rows count from 0 and steps from 1, hence index + 1.
    EliteList(Game& game, Size size)
        : m_game(game)
        , m_model(game.get<DungeonModel>())
        , m_list((setSize(size),
              addRows<StepRow>(
                  *this, 0, [this](StepRow& row, int index) { row.refresh(index + 1, isOpen(index + 1)); },
                  [this] { return std::make_unique<StepRow>([this](int step) { open(step); }); })))
    {
        // This has to come before keep: if the ladder has grown since the last visit, refresh
        // scrolls to the end and clears the memo first.
        refresh();
        if (!m_game.get<PageMemoModel>().keep(s_page, m_list))
            showNewest();
        m_model.changed.connect(*this, [this] { refresh(); });
    }

private:
    // With 4 steps climbed, step 5 is open, while step 6 is listed but closed.
    bool isOpen(int step) const { return step <= m_model.elites.climbed + 1; }

    void refresh()
    {
        // With 4 climbed this gives 6 rows. The table's count is the limit, so near the top no row
        // asks for a step that isn't there.
        const int steps = std::min(m_model.elites.climbed + 2, table<Step>().count());
        m_list.resetListByNumChange(steps);
        // The count is kept in the model and so outlasts this list. Going from 5 to 6 steps
        // scrolls; a change of the tries alone leaves the list where the player has it.
        if (std::exchange(m_model.elitesSeen, steps) < steps)
            showNewest();
    }
    void showNewest()
    {
        m_list.scrollTo(m_list.count() - 1, false);
        m_game.get<PageMemoModel>().clear(s_page);
    }

    void open(int step)
    {
        if (!isOpen(step))
            tellNeeds(table<Step>()[step]);
        else if (m_model.elites.tries.left < 1)
            show_tip_label("@ToDayChallengeRunOut");
        else
            openElite(m_game, step);
    }

    // The campaign's stage or, when he has been there, the step before.
    void tellNeeds(const Step& step)
    {
        // Whatever MapModel lacks is asked for first, and the method starts over after the reply.
        // With prebattle 10, level 12 means that the campaign is done, so the step before is
        // named; level 10 without a star names the stage.
        auto& map = m_game.get<MapModel>();
        const int field = CampaignRules::fieldOf(step.prebattle);
        if (!map.level)
            askFirst(getLevelList(), step);
        else if (map.level == step.prebattle && !map.field(field))  // The last one stays the furthest.
            askFirst(getSubLevelList{field}, step);
        else if (map.level > step.prebattle || map.stage(step.prebattle).star > 0)
            show_tip_label("@StepNeedsStep", table<Step>()[step.preid].name);
        else
            show_tip_label("@StepNeedsStage", table<data_battle_battle>()[step.prebattle].name);
    }
    template <class M> void askFirst(M question, const Step& step)
    {
        // The reply itself isn't read, since tellNeeds looks into MapModel again. step is held by
        // reference meanwhile, so it must be a row of the table and not a local copy.
        m_game.server.send(
            question, *this, [this, &step](const typename M::Reply&) { tellNeeds(step); },
            [](const Failure& failure) { failure.tip(); });
    }

    static constexpr auto s_page = "elites";
    Game& m_game;
    DungeonModel& m_model;
    TableViewExt& m_list;
};

}

std::unique_ptr<Node> makeEliteList(Game& game, Size size)
{
    return std::make_unique<EliteList>(game, size);
}
