// Eight treasures below half buried walls. One is dug out at a time, or all that are left.
#include "network/messages/activity/digging.h"
#include "data/Texts.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/PrizePreview.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "network/Voice.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/MsgBox.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/wabao_item.h"
#include "layouts/nbhuodong/wabao_layer.h"

#include <set>

namespace {

using common::getLanguageString;
using namespace wabaoSystem;

// With s_mostFree free digs in hand, the countdown to the next one is hidden and the server is not
// asked for more.
constexpr int s_treasures = 8, s_mostFree = 3;
// Shown by the page itself when it turns a dig down without asking the server.
enum : int { AllDug = 1500803, VipNeeded = 1500804 };  // Of the error table.

// Eight names side by side have room for three letters each. Letters of names have three bytes.
std::string inTwoLines(std::string name)
{
    constexpr size_t letter = 3, most = 3 * letter;
    // The break falls after half the letters, rounded up. Four letters are 12 bytes, and (4 + 1) /
    // 2 * 3 puts it at byte 6, after the second. Five letters put it at byte 9, after the third.
    // The place is a multiple of three, so no letter is split as long as each has three bytes.
    if (name.size() > most)
        name.insert((name.size() / letter + 1) / 2 * letter, "\n");
    return name;
}

class Spot final : public Node {
public:
    explicit Spot(Game& game)
    {
        setAnchor(0.5f, 1);
        // The listener is added once and reads m_thing when pressed, so it follows each refresh.
        // An id of 0 stands for an empty place and opens nothing.
        addPressListener(m_layout.icon, [this, &game] {
            if (m_thing.id)
                ItemInformation::open(game, m_thing);
        });
    }
    // Whether a place is dug and whether it has a treasure are separate: the mark of a dug place
    // shows even where the map has no entry.
    void refresh(const Treasures& treasures, int place, bool isDug)
    {
        const auto found = treasures.find(place);
        // Reset before the early return, or an empty place would still open the treasure it held
        // before.
        m_thing = {.id = 0};
        m_layout.taken.setVisible(isDug);
        m_layout.name.setVisible(found != treasures.end());
        if (found == treasures.end())
            return m_layout.icon.clear();
        m_thing = {.type = found->second.type, .id = found->second.id, .num = found->second.num};
        m_layout.icon.refreshIcon(m_thing);
        showName(m_layout.name, m_thing, ResMgr::Ground::Dark);
        // Must come after showName, which writes the name that is read back here and broken into
        // two lines.
        m_layout.name.setText(inTwoLines(m_layout.name.text()));
    }

private:
    RewardEntry m_thing;
    NbhuodongWabaoItemLayout m_layout{*this};
};

class DiggingPage final : public HallPage {
public:
    static auto asks() { return std::tuple(wabaoSystem::getBaseInfo()); }

    explicit DiggingPage(const HallPlace& place)
        : HallPage(place)
    {
        m_layout.effect.add(ResMgr::createArma({.armaName = "wabao_eff"}));
        // Spots stand one step apart. On a width of 640 the step is 640 / 8 - 3 = 77, which puts
        // the first at 77 - 25 = 52 and the last at 616 - 25 = 591.
        const float step = m_layout.treasury.size().width / s_treasures - 3;
        for (int i = 1; i <= s_treasures; i++) {
            m_spots.push_back(&m_layout.spots.add<Spot>(m_game));
            m_spots.back()->setPosition(float(i) * step - 25, m_layout.treasury.size().height - 20);
        }
        m_layout.previewBtn.onTap([this] { openPrizePool(m_game, m_maze.libId); });
        m_layout.rulesBtn.onTap([] { SplitDescLayer::open(HelpText::TreasureDigging); });
        m_layout.oneBtn.onTap([this] { dig(beginDig::One); });
        // Without a VIP level the player gets the error at once, and no request is sent.
        m_layout.allBtn.onTap(
            [this] { m_game.player.m_vip > 0 ? dig(beginDig::All) : ResMgr::showErr(VipNeeded); });
        m_layout.freeRefreshBtn.onTap([this] {
            // While the free refill is still counting down, only a tip is shown. Paying gold has
            // no such wait.
            m_maze.remainReFreshTime > 0 ? show_tip_label("@NoTimeRefresh") : refill(refresh::Free);
        });
        m_layout.goldRefreshBtn.onTap([this] { refill(refresh::ForGold); });
        // The countdown asks only when it ends, and that request is skipped if Voice is waiting.
        // This repeated look makes up for it.
        every(10s, [this] { lookForFreeDig(); });
    }
    void show(const Maze& maze)
    {
        // Comes first, since both waits below write their times into m_maze, and the private show
        // reads from it.
        m_maze = maze;
        m_dug = {maze.hasGetAry.begin(), maze.hasGetAry.end()};
        m_layout.period.setText(eventDays(maze.startT, maze.endT));
        countEvent(m_layout.timeLabel, maze.nowTime, {}, format_time);
        awaitRefill(maze.remainReFreshTime);
        awaitDig(maze.remainFreeDigTime);
        show();
    }

private:
    // Draws everything from m_maze, m_dug and the player's VIP level. Code that changes any of
    // these has to call it afterwards.
    void show()
    {
        const int free = m_maze.freeTimes;
        m_layout.vip.setVisible(m_game.player.m_vip < 1);
        m_layout.goldDigsLabel.setText(std::to_string(m_maze.surGoldTimes));
        m_layout.freeLabel.setVisible(free > 0);
        m_layout.freeLabel.setText(
            getLanguageString("@mianfei") + std::to_string(free) + getLanguageString("@Next"));
        m_layout.oneCost.setVisible(free <= 0);
        m_layout.oneCostLabel.setText(std::to_string(m_maze.digOneGold));
        m_layout.allCostLabel.setText(std::to_string(m_maze.digAllGold));
        m_layout.nextFreeLabel.setVisible(free < s_mostFree);
        m_layout.refreshCostLabel.setText(std::to_string(m_maze.refreshCost));
        const bool waits = m_maze.remainReFreshTime > 0;
        m_layout.freeRefreshBtn.setPicture(waits ? "time_btn_refresh_grey.png" : "time_btn_refresh.png");
        m_layout.waitLabel.setVisible(waits);
        // Spots are indexed from 0, but the server's places count from 1.
        for (int i = 0; i < s_treasures; i++)
            m_spots[size_t(i)]->refresh(m_maze.treasuryMap, i + 1, m_dug.contains(i + 1));
    }
    // Rounded up, so a countdown does not end early: 1 ms gives 1 second, 1000 ms still 1, and
    // 1001 ms gives 2.
    static int64_t seconds(int64_t milliseconds) { return (milliseconds + 999) / 1000; }
    void awaitRefill(int64_t milliseconds)
    {
        // The stored time does not run down with the label. It keeps its first value until the
        // countdown ends and sets it to 0, so it only tells whether there is still a wait.
        m_maze.remainReFreshTime = milliseconds;
        const auto isFree = [this] {
            m_maze.remainReFreshTime = 0;
            show();
        };
        countDown(m_layout.waitLabel, seconds(milliseconds), isFree, format_time_to_min);
    }
    void awaitDig(int64_t milliseconds)
    {
        m_maze.remainFreeDigTime = milliseconds;
        // Unlike the refill, an ended wait does not add the free dig here. It only lets
        // lookForFreeDig ask the server for the new state.
        const auto isFree = [this] {
            m_maze.remainFreeDigTime = 0;
            lookForFreeDig();
        };
        countDown(m_layout.nextFreeLabel, seconds(milliseconds), isFree,
            [](int64_t left) { return getLanguageString("@NextFreeTime", format_time(left)); });
    }
    void lookForFreeDig()  // Its time has come, but only the server gives it.
    {
        // Asks only if there is room for another free dig, its wait is over and Voice is not
        // waiting. The timer comes back to it every ten seconds.
        if (m_maze.freeTimes < s_mostFree && m_maze.remainFreeDigTime <= 0 && !Voice::get().waits())
            askAnew();
    }

    // Used when an answer says that the day has changed. Nothing of that answer is applied; the
    // page is asked for again when the player confirms.
    void tellOfMidnight()
    {
        openPopup(std::make_unique<MsgBox>(MsgBox::Params{.content = getLanguageString("@DigNewDay"),
            .midBtnName = "@queding",
            .midBtnFunc = life().bind([this] { askAnew(); }),
            .showClose = true,
            .directclose = true}));
    }
    void dig(int type)
    {
        // Counted from the places known to be dug, so a finished maze costs no request.
        if (m_dug.size() >= s_treasures)
            return ResMgr::showErr(AllDug);
        send(beginDig{type}, [this, type](const Dug& dug) {
            // The change of day is checked first, then full bags. Both leave the page as it was,
            // and only the last branch applies the dig.
            if (dug.isOtherDay == 1)
                tellOfMidnight();
            else if (!dug.checkBag.empty())
                LackBagSpaceLayer::open(m_game, dug.checkBag);
            else
                take(dug, type == beginDig::All);
        });
    }
    void take(const Dug& dug, bool isAll)
    {
        outdateThings(m_game);
        askNumbers();
        // Has to look at the old count, before the answer overwrites it: going from 1 means that
        // the last free dig was in hand.
        if (m_maze.freeTimes == 1)
            show_tip_label("@FreeTimeOver");
        m_maze.surGoldTimes = dug.surGoldTimes;
        m_maze.freeTimes = dug.freeTimes;
        m_maze.digOneGold = dug.digOneGold;
        m_maze.digAllGold = dug.digAllGold;
        std::vector<RewardTriple> things;
        // The answer holds only what this dig brought up. Its places join those dug before, and
        // its things go to the reward popup.
        for (const auto& [place, thing] : dug.treasuryMap) {
            m_dug.insert(place);
            things.push_back(thing);
        }
        // After digging all, every place from 1 to 8 is marked, even one that the answer does not
        // list.
        for (int place = 1; isAll && place <= s_treasures; place++)
            m_dug.insert(place);
        awaitDig(dug.remainFreeDigTime);
        show();
        m_layout.center_icon.setPicture("games/chest_open.png");
        // The chest stays open while the rewards are shown and gets its usual picture back on
        // confirming. The callback is bound to the page's life because the popup is separate from
        // it.
        RewardMsgBox::burst(m_game,
            {.title = "@RewardList", .cellDatas = rewardEntries(things), .confirmFunc = life().bind([this] {
                 m_layout.center_icon.setPicture("center_icon.png");
             })});
    }
    void refill(int type)
    {
        send(refresh{type}, [this](const Refilled& refilled) {
            if (refilled.isOtherDay == 1)
                return tellOfMidnight();
            askNumbers();
            m_maze.digOneGold = refilled.digOneGold;
            m_maze.digAllGold = refilled.digAllGold;
            m_maze.treasuryMap = refilled.treasuryMap;
            // The treasures are new, so none of their places is dug yet. Keeping the old marks
            // would also let dig refuse with AllDug.
            m_dug.clear();
            awaitRefill(refilled.remainReFreshTime);
            show();
        });
    }

    Maze m_maze;
    std::set<int> m_dug;  // Places, from 1.
    // Place n is at index n - 1. The nodes belong to the layout's spots, and these pointers only
    // refer to them.
    std::vector<Spot*> m_spots;
    NbhuodongWabaoLayerLayout m_layout{*this};
};

const HallEntry<DiggingPage> entry({nbActivityShowType::migongWaBao, OPENCHECK_TYPE::WaBao});

}
