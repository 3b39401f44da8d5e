// A hall of the palace with a wheel of ten things; an arrow tells which the hunt has found.
#include "network/messages/activity/treasureHunt.h"
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "engine/Chance.h"
#include "engine/Settings.h"
#include "game/nbactivity/BlackMarket.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/nbactivity/Spin.h"
#include "game/owned/Things.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/PrizePreview.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/Func.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/tanbao_layer.h"

#include <cmath>
#include <numbers>

namespace {

using common::getLanguageString;
using tanbaoSystem::Found;
using tanbaoSystem::Wheel;

// Key of the setting that holds the number of the chosen wish, counted from 1.
constexpr std::string_view s_wishKept = "TANBAO_IDX";

// The wheel names items by id alone, so the type comes from the item table. The count is left at
// its default.
RewardEntry thingOf(int item)
{
    return {.type = ITEM_TYPE(table<data_item_item>().get(item).type), .id = item};
}

// m_wheel is the page's copy of the last answer, and everything drawn comes from it. A hunt writes
// its new numbers there at once, but the prize is shown only when m_spin has run out.
class TreasureHuntPage final : public HallPage {
public:
    static auto asks() { return std::tuple(tanbaoSystem::getBaseInfo()); }

    explicit TreasureHuntPage(const HallPlace& place)
        : HallPage(place)
    {
        fitWheel();
        m_layout.rulesBtn.onTap([] { SplitDescLayer::open(HelpText::TreasureHunt); });
        m_layout.nextBtn.onTap([this] { wishForNext(); });
        m_layout.marketBtn.onTap([this] {
            // The market hands back the points that remain, and they go into the page's own copy,
            // so the label is right without asking for the whole wheel again.
            openBlackMarket(m_game, *this, [this](int64_t points) {
                m_wheel.state.points = points;
                showState();
            });
        });
        m_layout.oneBtn.onTap([this] { hunt(1); });
        m_layout.tenBtn.onTap([this] { hunt(10); });
        for (size_t i = 0; i < m_layout.slot.size(); i++)
            addPressListener(*m_layout.slot[i], [this, i] { preview(i); });
        // No spin has started yet, so the angle is 0 and the arrow points to the first place.
        placeArrow();
    }
    void show(const Wheel& wheel)
    {
        m_wheel = wheel;
        // Slot i shows places[i], while wish places and the found place are numbers from 1. Only
        // in the order of the ids do slot, preview and arrow agree.
        std::ranges::sort(m_wheel.places, {}, &Wheel::Place::id);
        m_layout.period.setText(
            getLanguageString("@ActivityTime1") + eventDays(wheel.state.from, wheel.state.until));
        // The buttons are enabled before the countdown is set, so that its callback has the last
        // word on an event that ends.
        setOver(false);
        countEvent(
            m_layout.timeLabel, wheel.state.ends, [this] { setOver(true); }, format_time);
        showPlaces();
        showState();
    }

private:
    // True while the arrow is on its way. A Spin that was never started counts as over, so this is
    // false before the first hunt.
    bool showsPrize() const override { return !m_spin.isOver(); }

    // --- The wheel ---

    void fitWheel()
    {
        const Size room = m_layout.room.size(), wheel = m_layout.wheel.size();
        // The smaller ratio makes the wheel fit both ways, and 1.2 is the most it grows. A wheel
        // of 500 by 500 in a room of 400 by 600 gets 0.8, and its names get 1 / 0.8 = 1.25 to make
        // up for it.
        const float scale = std::min({room.width / wheel.width, room.height / wheel.height, 1.2f});
        m_layout.wheel.setScale(scale);
        for (Label* name : m_layout.name)
            name->setScale(std::max(1.f, 1 / scale));  // Names can be read on any screen.
    }
    // False for every place when there are no wishes. Callers rely on that, as they read
    // wishedItem() only after this said yes.
    bool isForWish(size_t place) const
    {
        return !m_wheel.event.wishes.empty()
            && std::ranges::count(m_wheel.event.wishPlaces, int(place) + 1) > 0;
    }
    // A kept number outside 1 to count falls back to 1. That also happens with no wishes at all,
    // so the result is an index only when the list isn't empty.
    int wish() const  // From 1; the device may remember one that there is no more.
    {
        const auto count = int64_t(m_wheel.event.wishes.size());
        const int64_t kept = Settings::integer(s_wishKept, 1);
        return kept >= 1 && kept <= count ? int(kept) : 1;
    }
    // Needs at least one wish; ask isForWish() first.
    int wishedItem() const { return m_wheel.event.wishes[size_t(wish() - 1)]; }
    void wishForNext()
    {
        const int count = int(m_wheel.event.wishes.size());
        if (count == 0)
            return;
        // Goes round the wishes: with 3 of them, 1 becomes 2, 2 becomes 3, and 3 % 3 + 1 leads
        // back to 1. The early return above also keeps the remainder from dividing by zero.
        Settings::set(s_wishKept, wish() % count + 1);
        showPlaces();
    }
    void showPlaces()
    {
        for (size_t i = 0; i < m_layout.slot.size(); i++) {
            // With fewer places than slots the spare slots are hidden; places beyond the last slot
            // are not shown.
            const bool isThere = i < m_wheel.places.size();
            m_layout.slot[i]->setVisible(isThere);
            m_layout.name[i]->setVisible(isThere);
            if (!isThere)
                continue;
            const RewardEntry thing = thingOf(isForWish(i) ? wishedItem() : m_wheel.places[i].item);
            m_layout.slot[i]->refreshIcon(thing);
            showName(*m_layout.name[i], thing, ResMgr::Ground::Dark);
        }
    }
    void preview(size_t place)
    {
        // What a wish place holds is known here, so it opens at once. For another place the server
        // is asked, by the place's id and not its slot, what it can bring.
        if (isForWish(place))
            return openPrizes(m_game, {thingOf(wishedItem())});
        send(tanbaoSystem::preViewItem{m_wheel.places[place].id},
            [this](const tanbaoSystem::Possible& possible) {
                openPrizes(m_game, giftsOf(possible.types, possible.items, possible.counts));
            });
    }

    void showState()
    {
        const auto& [event, state, places] = m_wheel;
        const bool isForGold = event.payment == Wheel::Event::Gold;
        // Free hunts count towards the ten. With 3 free and a price of 50, seven are paid and the
        // label says 350; with 10 or more free nothing is paid and the cost is hidden.
        const int paidOfTen = 10 - std::clamp(state.free, 0, 10);
        m_layout.oneBtn.setPicture(state.free > 0 ? "mianfei.png" : "tanbaoyici.png");
        m_layout.oneCost.setVisible(isForGold && state.free <= 0);
        m_layout.tenCost.setVisible(isForGold && paidOfTen > 0);
        m_layout.oneCostLabel.setText(std::to_string(event.price));
        m_layout.tenCostLabel.setText(std::to_string(int64_t(paidOfTen) * event.price));
        m_layout.freeLabel.setText(std::to_string(state.free));
        m_layout.pointsLabel.setText(std::to_string(state.points));
        m_layout.leftLabel.setText(std::to_string(state.left));
    }
    void setOver(bool isOver)
    {
        m_layout.oneBtn.setEnabled(!isOver);
        m_layout.tenBtn.setEnabled(!isOver);
    }

    // --- The hunt ---

    void hunt(int count)
    {
        // Where hunts aren't paid in gold, those left and the free ones together must cover the
        // count: 4 left and 5 free are too few for ten. With gold the request is sent without a
        // test here.
        if (m_wheel.event.payment != Wheel::Event::Gold && m_wheel.state.left + m_wheel.state.free < count)
            return show_tip_label("@tanbaocsbz");
        send(tanbaoSystem::startFind{count, wish()}, [this](const Found& found) {
            // With full bags the answer ends here: no numbers change and the arrow stays where it
            // is.
            if (!found.fullBags.empty())
                return LackBagSpaceLayer::open(m_game, found.fullBags);
            outdateThings(m_game);
            askNumbers();
            // The numbers are taken over before the arrow starts, so the labels and the price of
            // the next hunt are already right while it turns.
            m_wheel.state.points = found.points;
            m_wheel.state.free = found.free;
            m_wheel.state.left = found.left;
            showState();
            spin(found);
        });
    }
    void spin(const Found& found)
    {
        // A place is a tenth of a turn wide, 0.05 to each side of its middle. At most 0.04 aside
        // keeps the arrow clearly within the place that was won.
        const int aside = std::uniform_int_distribution(-4, 4)(chance());
        // The clamp keeps the arrow on the wheel whatever number arrives. From place 1, dead
        // centre, to place 4 with 0.03 aside it travels 2 + 0.3 + 0.03 = 2.33 turns.
        m_spin.start(std::clamp(found.place, 1, Spin::places), aside / 100.0);
        // Nothing else can be touched; should the page go meanwhile, the mask goes by itself.
        auto& mask
            = Stage::get().scene()->add(std::make_unique<MaskLayer>(MaskLayer::Params{.color = {0, 0, 0, 0},
                                            .touchFunc = life().bind([this] { m_spin.hurry(); }),
                                            .removeTime = Spin::beat * Spin::steps}),
                aboveAll);
        // The mask also has a time of its own, 190 beats or 1.9 s, and may be gone before the last
        // step. Bound to the mask's life, the call can't reach a mask that no longer exists.
        const auto free = mask.life().bind([&mask] { mask.remove(); });
        // The things are copied into the callback, since found is only a reference to the answer
        // and the timer runs on after this method returns.
        m_timer = every(Spin::beat, [this, free, things = found.things] {
            m_spin.step();
            placeArrow();
            if (!m_spin.isOver())
                return;
            // Without this the prize would open again at each beat, as a finished Spin stays
            // finished.
            stopTimer(m_timer);
            free();
            RewardMsgBox::open(m_game, {.title = "@huodejl", .cellDatas = rewardEntries(things)});
        });
    }
    void placeArrow()
    {
        constexpr double away = 130;
        // Sine goes to x and cosine to y, so angle 0 lies straight above or below the middle in y
        // alone, and a quarter turn puts the arrow 130 to the right. The rotation takes the same
        // angle in degrees.
        const double turned = 2 * std::numbers::pi * m_spin.angle();
        const Vec2 middle{m_layout.wheel.size().width / 2, m_layout.wheel.size().height / 2};
        m_layout.arrow.setPosition(
            middle.x + float(away * std::sin(turned)), middle.y + float(away * std::cos(turned)));
        m_layout.arrow.setRotation(float(360 * m_spin.angle()));
    }

    static constexpr int aboveAll = 1200;
    Wheel m_wheel;
    Spin m_spin;
    int m_timer = 0;
    NbhuodongTanbaoLayerLayout m_layout{*this};
};

const HallEntry<TreasureHuntPage> entry({nbActivityShowType::huanggongTanBao, OPENCHECK_TYPE::TanBao});

}
