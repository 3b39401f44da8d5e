// A stage's window: what it costs and may drop, and its grades, each to be fought or swept.
#include "constant/OpenCheckType.h"
#include "data/Texts.h"
#include "data/data_battle_battle.h"
#include "data/data_item_item.h"
#include "data/data_item_money.h"
#include "game/Game.h"
#include "game/Maps/LianzhanLayer.h"
#include "game/Maps/Maps.h"
#include "game/Maps/StageFight.h"
#include "game/Maps/WayOn.h"
#include "game/OpenCheck.h"
#include "game/Refresher.h"
#include "game/Tutorial/Tutorial.h"
#include "game/form/form.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/Refreshment.h"
#include "game/popups/RewardItem.h"
#include "game/popups/ShengjiLayer.h"
#include "network/messages/usr.h"
#include "rules/CampaignRules.h"
#include "utility/Attention.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/TipLabel.h"

#include "layouts/battle/level_grade.h"
#include "layouts/fuben/sub_map_info.h"

namespace {

// Names both the lesson and the button it points at, so the two uses have to stay the same.
constexpr std::string_view s_sweepsLesson = "guankaxinxi_btn_lianzhan";

// A lesson takes a whole sweep's stamina, and no gold.
const LessonAim sweeping(s_sweepsLesson, [](Game& game) {
    const auto& map = game.get<MapModel>();
    const auto& stage = table<data_battle_battle>().get(map.newestWon());
    // The whole sweep has to be affordable: with power 5 and ten fights at once that is 50
    // stamina. A running rest rules the lesson out, because ending it costs gold.
    return map.sweepWait() == 0 && game.player.m_strength >= stage.power * stage.lianzhan;
});

// One grade of the stage with its reward and its two buttons. The constructor fills in what stays
// the same; refresh and showWait set what depends on progress, from values that StageWindow works
// out once for all rows.
class GradeRow final : public Node {
public:
    GradeRow(const data_battle_battle& stage, int grade, const std::function<void()>& fight,
        const std::function<void()>& sweep)
        : m_grade(grade)
    {
        constexpr std::array s_names{"@GradeEasy", "@GradeNormal", "@GradeHard"};
        // Grades count from 1. For one outside 1 to 3, at() throws.
        const std::string name = common::wordsOf(s_names.at(size_t(grade - 1)));
        m_layout.gradeIcon.setPicture("theme/grade_" + std::to_string(grade) + ".png");
        m_layout.gradeLabel.setText(name);
        m_layout.grayLabel.setText(name);
        // The second and third grade's values are dereferenced only in their own rows, so a stage
        // whose star is 2 must have num2 and describe2.
        const auto& coins = grade == 1 ? stage.num1 : grade == 2 ? *stage.num2 : *stage.num3;
        for (size_t i = 0; i < m_layout.coinName.size(); i++) {
            m_layout.coinName[i]->setText(table<data_item_money>()[stage.coin1[i]].name);
            m_layout.coinNum[i]->setText(std::to_string(coins[i]));
        }
        m_layout.descLabel.setText(grade == 1 ? stage.describe1
                : grade == 2                  ? *stage.describe2
                                              : *stage.describe3);
        m_layout.fightBtn.onTap(fight);
        m_layout.lianzhanBtn.onTap(sweep);
    }

    // best is the highest grade won, 0 for none. A grade is open once the one below it is won,
    // while a sweep needs the grade itself: a best of 1 opens the fights of grades 1 and 2, but
    // the sweep of grade 1 only.
    void refresh(int best, int fightsAtOnce, bool canFight, bool canSweep, bool isLedHere)
    {
        const bool isOpen = m_grade - 1 <= best;
        m_layout.grayCover.setVisible(!isOpen);
        m_layout.fightBtn.setEnabled(isOpen);
        guided(m_layout.fightBtn, isOpen ? "niujiacunliebiao1_btn_guankaxinxi1" : "");
        m_layout.lianzhanBtn.setVisible(m_grade <= best && fightsAtOnce > 0);
        guided(m_layout.lianzhanBtn, canSweep && m_grade <= best ? s_sweepsLesson : "");
        // Just one row can carry the pointer, that of the best grade, or of grade 1 when none is
        // won. In it the sweep goes before the fight.
        const bool isNext = isLedHere && m_grade == std::max(best, 1), isWon = best > 0;
        pointAt(m_layout.lianzhanBtn, isNext && isWon && canSweep);
        pointAt(m_layout.fightBtn, isNext && !(isWon && canSweep) && canFight);
    }

    // The sweep button is also the clock: during a rest it shows the time left instead of the
    // number of fights.
    void showWait(int seconds, int price, int fightsAtOnce)
    {
        m_layout.lianzhanBtn.setTitle(seconds > 0 ? format_time_to_min(seconds)
                                                  : common::getLanguageString("@FightTime", fightsAtOnce));
        // Reads the button's visibility, which refresh has to have set before.
        m_layout.needGoldNode.setVisible(seconds > 0 && m_layout.lianzhanBtn.visible());
        m_layout.needGold.setText(std::to_string(price));
    }

private:
    const int m_grade;
    BattleLevelGradeLayout m_layout{*this};
};

// Puts the drops into rows of at most RewardItemGroup::most. If that were 4, nine drops would make
// rows of 4, 4 and 1. Without drops there is no row, and the window gets no space for one.
std::vector<std::vector<RewardEntry>> dropsOf(const data_battle_battle& stage)
{
    std::vector<std::vector<RewardEntry>> rows;
    for (const int id : stage.arr_dropid) {
        if (rows.empty() || rows.back().size() == RewardItemGroup::most)
            rows.emplace_back();
        rows.back().push_back({.type = ITEM_TYPE(table<data_item_item>()[id].type), .id = id});
    }
    return rows;
}

Size windowSize(const data_battle_battle& stage)
{
    // Three grades and one row of drops make a height of 254 + 3 * 126 + 150 = 782.
    constexpr float s_head = 254, s_grade = 126, s_drops = 150;
    return {616, s_head + s_grade * float(stage.star) + s_drops * float(dropsOf(stage).size())};
}

// The window keeps no copy of the stage's progress. Every refresh reads it from MapModel and the
// player, so it follows the model's changed signal and the clock alike.
class StageWindow final : public ShadeLayer {
public:
    StageWindow(Game& game, int stage)
        : m_game(game)
        , m_map(game.get<MapModel>())
        , m_stage(table<data_battle_battle>().get(stage))
        , m_window(addFrame(windowSize(m_stage)))
    {
        m_layout.titleLabel.setText(m_stage.name);
        m_layout.bossIcon.show(m_stage.icon, m_stage.type);
        m_layout.powerLabel.setText(std::to_string(m_stage.power));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.formBtn.onTap([this] { openBoard(m_game); });
        for (int grade = 1; grade <= m_stage.star; grade++)
            m_grades.push_back(&m_layout.gradeList.add<GradeRow>(
                m_stage, grade, [this, grade] { fight(grade); }, [this, grade] { sweep(grade); }));
        for (const auto& row : dropsOf(m_stage))
            m_layout.dropList.add<RewardItemGroup>(m_game, Size{560, 150}).refresh(row);
        popUp(m_window);

        // Shows what the model knows already, before an answer arrives.
        refresh();
        m_map.changed.connect(*this, [this] { refresh(); });
        add<Refresher>(game, getSubLevelList{m_stage.field}, getBaseInfo());  // Stamina grows meanwhile.
        every(1s, [this] { refresh(); });  // The rest between sweeps ends, and stamina grows.
        after(0s, screenReady);
        if (auto& lineUp = m_game.get<FormationModel>(); !lineUp.isFresh())
            lineUp.ask([](const Failure*) {});  // It comes into the fight before the server answers.
    }

private:
    // Keeps the count between 0 and the stage's number, whatever the model holds.
    int triesLeft() const { return std::clamp(m_map.stage(m_stage.id).cnt, 0, m_stage.number); }
    // The last sweep of the day may be shorter: with ten fights at once and 4 tries left it is 4.
    // At 0 the sweep button is hidden.
    int fightsAtOnce() const { return std::min(m_stage.lianzhan, triesLeft()); }

    void refresh()
    {
        const int best = m_map.stage(m_stage.id).star;
        m_layout.restNum.setText(std::to_string(triesLeft()) + "/" + std::to_string(m_stage.number));
        m_layout.starNode.show(std::min(best, m_stage.star), m_stage.star);
        // canSweep and canFight only decide where lesson and pointers stand. The buttons can be
        // tapped without stamina, and fight and sweep then offer what is lacking.
        const bool canSweep = m_map.sweepWait() == 0
            && m_game.player.m_strength >= m_stage.power * fightsAtOnce()
            && OpenCheck::getOpenLevelById(OPENCHECK_TYPE::ShilianZhan_FuBen, m_game.player).open;
        const bool canFight = m_game.player.m_strength >= m_stage.power && triesLeft() > 0;
        const bool isLedHere = isLedThere(m_game) && m_stage.id == stageToGoOn(m_game);
        for (GradeRow* grade : m_grades)
            grade->refresh(best, fightsAtOnce(), canFight, canSweep, isLedHere);
        // Comes after the rows' refresh, because the price is shown only beside a visible sweep
        // button.
        showWait();
    }

    void showWait()
    {
        for (GradeRow* grade : m_grades)
            grade->showWait(m_map.sweepWait(), m_map.sweepPrice, fightsAtOnce());
    }

    // Tries are checked before stamina and room, so nobody is asked to pay for a fight that the
    // day no longer allows. Each missing thing opens its own offer, and nothing is sent until a
    // later tap passes all checks.
    void fight(int grade)
    {
        if (triesLeft() == 0)
            return buyTries(m_game, m_stage.id, *this, [] {});
        if (!hasStamina(1) || !hasRoom())
            return;
        fightStage(m_game, m_stage.id, grade);
        close();
    }

    bool hasStamina(int fights)
    {
        if (m_game.player.m_strength >= m_stage.power * fights)
            return true;
        openStamina(m_game);
        return false;
    }

    // The list of full bags comes from the model, so it is only as new as the last answer.
    bool hasRoom()
    {
        if (m_map.fullBags.empty())
            return true;
        LackBagSpaceLayer::makeRoom(m_game, m_map.fullBags, *this);
        return false;
    }

    void sweep(int grade)
    {
        // During a rest a tap offers to end it for gold, and the offer holds only while the rest
        // lasts. Paying doesn't start the sweep; that takes another tap.
        OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::ShilianZhan_FuBen, m_game.player, [this, grade] {
            if (m_map.sweepWait() > 0)
                return CostTipMsgBox::openWhile([this] { return m_map.sweepWait() > 0; }, m_map.sweepPrice,
                    "@SweepWaits", *this, [this] { endWait(); });
            if (hasStamina(fightsAtOnce()) && hasRoom())
                sendSweep(grade, fightsAtOnce());
        });
    }

    void endWait()
    {
        // Checked here first, so that no request is sent which the player can't pay for.
        if (m_game.player.m_gold < m_map.sweepPrice)
            return show_tip_label("@PriceEnough");
        m_game.server.send(
            lianzhan::clearCDTime{m_stage.id}, *this,
            [this](const SweepWaitCleared&) {
                // The rest ends only with the server's answer. The rows are then updated at once
                // instead of at the next second.
                m_map.setSweepWait(0);
                showWait();
            },
            [](const Failure& failure) { failure.alert(); });
    }

    void sendSweep(int grade, int fights)
    {
        // The level before the sweep, to be compared when the answer is there.
        const int level = m_game.player.m_level;
        m_game.server.send(
            lianzhan::battle{m_stage.id, grade, fights}, *this,
            [=, this](const SweepReply& reply) {
                // Pays for the fights that the server reports, which need not be the number asked
                // for. Widening power first makes the product 64 bits wide.
                m_game.player.m_strength -= int64_t(m_stage.power) * reply.fights;
                m_map.won(m_stage.id, grade, reply.fights);
                askAfterFight(m_game);
                m_game.server.poll(  // For the rest that follows, and the room in the bags.
                    getSubLevelList{m_stage.field}, m_game, [](const FieldReply&) {}, [](const Failure&) {});
                // Closing the sweep's result closes this window too. The callback is bound to the
                // window's life, since it uses this.
                openPopup(std::make_unique<LianzhanLayer>(m_game, m_stage.name, reply),
                    life().bind([this] { close(); }));
                // Opened last, so that the new level lies over the sweep's result.
                if (m_game.player.m_level > level)
                    ShengjiLayer::open(m_game, level, m_game.player.m_level);
            },
            [](const Failure& failure) { failure.alert(); });
    }

    Game& m_game;
    MapModel& m_map;
    // Stands before m_window and m_layout because members are built in the order of their
    // declaration, and the window's size is taken from the stage.
    const data_battle_battle& m_stage;
    Node& m_window;
    FubenSubMapInfoLayout m_layout{m_window};
    std::vector<GradeRow*> m_grades;
};

}

void openStage(Game& game, int stage, std::function<void()> closed)
{
    openPopup(std::make_unique<StageWindow>(game, stage), std::move(closed));
}
