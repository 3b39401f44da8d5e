// Fishing with the old man on his raft. The best prizes are everybody's: their counts tell what is left.
#include "network/messages/activity/fishing.h"
#include "game/Marquee.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardMsgBox.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/IconSprite.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/diaoyu_layer.h"

namespace {

// A catch of one thing passes through take(), waits in m_pullOut while the light plays, and is
// shown by pullOut(); putAway() closes it and gives the buttons back. A catch of none or several
// goes straight to RewardMsgBox.
class FishingPage final : public HallPage {
public:
    static auto asks() { return std::tuple(fishing()); }

    explicit FishingPage(const HallPlace& place)
        : HallPage(place)
    {
        m_fisher.completed.connect([this] {
            if (!m_fisher.playing())  // He has pulled something out, and waits again.
                m_fisher.play();
        });
        m_layout.act_desc.onTap([] { SplitDescLayer::open(HelpText::Fishing); });
        m_layout.diaoyu_one.onTap([this] { cast(1); });
        m_layout.diaoyu_ten.onTap([this] { cast(10); });
        m_layout.reward_confirm_btn.onTap([this] { putAway(); });
        m_layout.shade_node.setTouchHandler({.began = [](const Touch&) { return Touched::Claimed; }});
        m_light.setPosition(size().width / 2, size().height / 2);
        m_light.setScale(0.6f);
        // hurry() checks by itself whether a catch is waiting, so a touch at another time changes
        // nothing.
        setTouchHandler({.began = [this](const Touch&) {
            hurry();
            return Touched::Heard;
        }});
        setHearsAll(true);
        for (size_t i = 0; i < m_layout.reward_item.size(); i++)
            addPressListener(*m_layout.reward_item[i], [this, i] {
                // m_best is empty before the first reply and may be shorter than the row of icons;
                // a press on an unfilled place does nothing.
                if (i < m_best.size())
                    ItemInformation::open(m_game, {.type = m_best[i].type, .id = m_best[i].id});
            });
    }
    void show(const Lake& lake)
    {
        // The price is listed under the number of casts. If there is none for one cast, m_price is
        // 0 and both buttons are turned off, rather than offering a cast for nothing.
        const auto price = lake.drawConsumeGoldNum.find(1);
        m_price = price == lake.drawConsumeGoldNum.end() ? 0 : price->second;
        m_layout.diaoyu_one.setEnabled(m_price > 0);
        m_layout.diaoyu_ten.setEnabled(m_price > 0);
        m_layout.costOneLabel.setText(std::to_string(m_price));
        // Ten casts have no price of their own: at 50 for one, the page shows 500 and cast() asks
        // for 500 gold.
        m_layout.costTenLabel.setText(std::to_string(m_price * 10));
        // activityEndTime is in seconds, while leftUntil() takes milliseconds.
        countEvent(m_layout.timeCountDown, leftUntil(m_game, lake.activityEndTime * 1000), {}, format_time);
        showBest(lake.bestItem);
    }

private:
    // True from the reply with a single catch until the shade is hidden again, so it covers both
    // the gathering light and the shown prize.
    bool showsPrize() const override { return m_pullOut || m_layout.shade_node.visible(); }
    void showBest(const std::vector<BestCatch>& best)
    {
        m_best = best;
        for (size_t i = 0; i < m_layout.reward_item.size(); i++) {
            m_layout.left[i]->setVisible(i < best.size());
            // Places beyond the list are emptied, so that a shorter list leaves no old icon
            // behind.
            if (i >= best.size()) {
                m_layout.reward_item[i]->clear();
                continue;
            }
            m_layout.reward_item[i]->refreshIcon({.type = best[i].type,
                .id = best[i].id,
                .shines = best[i].poolId == BestCatch::topPool,
                .isGray = best[i].residueNum <= 0});
            m_layout.left[i]->setText(std::to_string(best[i].residueNum) + "/" + std::to_string(best[i].num));
        }
    }
    void cast(int times)
    {
        if (m_game.player.m_gold < m_price * times)
            return show_tip_label("@PriceEnough");
        m_game.server.send(
            dofishing{times}, *this, [this](const Catch& caught) { take(caught); },
            [this](const Failure& failure) {
                // This code alone says that the shared prizes are gone. Their counts are then set
                // to 0 here, which turns the icons grey without another request.
                if (failure.code != dofishing::nothingLeft)
                    return failed(failure);
                failure.tip();
                for (BestCatch& best : m_best)
                    best.residueNum = 0;
                // showBest() assigns its argument to m_best, so it gets a copy rather than m_best
                // itself.
                showBest(std::vector(m_best));
            });
    }
    void take(const Catch& caught)
    {
        outdateThings(m_game);
        askNumbers();  // The silver that he may have caught.
        showBest(caught.items);
        m_fisher.play("pull");
        const auto things = rewardEntries(caught.rewardItem);
        // Goes as far as the shorter list: a thing without a pool isn't announced, but is still
        // shown as a reward.
        for (size_t i = 0; i < std::min(things.size(), caught.poolId.size()); i++)
            if (constexpr int star = 5;
                caught.poolId[i] == BestCatch::topPool && things[i].type == ITEM_TYPE::wuxue)
                m_game.get<Marquee>().showPlayerGetSkill(things[i].shownName(), star);
        if (things.size() != 1)
            return RewardMsgBox::burst(m_game, {.cellDatas = things});
        // While the light gathers, another cast could bring a catch that replaces the one waiting
        // in m_pullOut. putAway() enables the buttons again.
        m_layout.diaoyu_one.disable();
        m_layout.diaoyu_ten.disable();
        // The thing and its pool are copied, because things ends with this method while the light
        // plays on.
        m_pullOut = [this, thing = things[0], pool = caught.poolId.empty() ? 0 : caught.poolId[0]] {
            pullOut(thing, pool);
        };
        m_light.add(ResMgr::createArma({.armaName = "xiakejinjie_qishou", .frameFunc = [this] { act(); }}));
    }
    void act()
    {
        // m_pullOut is emptied before the call. Whichever comes first, the light's frame or a
        // touch, shows the catch; the other finds nothing to do.
        if (const auto pull = std::exchange(m_pullOut, {}))
            pull();
    }
    void hurry()  // Who has seen it often needn't wait.
    {
        if (!m_pullOut)
            return;
        m_light.removeChildren();
        act();
    }

    void pullOut(const RewardEntry& thing, int pool)
    {
        // Pools up to 4 get the first jar, 5 and above the second.
        constexpr int lastOfBest = 4;
        m_layout.reward_bg.setPicture(pool <= lastOfBest ? "ui/ui_CommonResouces/ui_luckypool_jar_01.png"
                                                         : "ui/ui_CommonResouces/ui_luckypool_jar_02.png");
        // putAway() merely hides the shade, so the icon of the previous catch is still here.
        m_layout.reward_node.removeChildren();
        m_layout.reward_node.add<IconSprite>(thing);
        m_layout.shade_node.show();
        m_layout.caught.setScale(0.1f);
        m_layout.caught.run(scaleTo(1, 100ms));
        m_layout.shade_bg.setOpacity(0);
        m_layout.shade_bg.run(fadeTo(0.48f, 100ms));
    }
    void putAway()
    {
        m_layout.shade_bg.run(fadeOut(100ms));
        // Hiding waits for the end of the shrinking, else the catch would vanish at once; the
        // buttons come back at the same moment.
        m_layout.caught.run(scaleTo(0.1f, 100ms).then(call([this] {
            m_layout.shade_node.hide();
            m_layout.diaoyu_one.enable();
            m_layout.diaoyu_ten.enable();
        })));
    }

    int64_t m_price = 0;  // Of one cast.
    std::vector<BestCatch> m_best;
    std::function<void()> m_pullOut;  // As long as the light still gathers.
    NbhuodongDiaoyuLayerLayout m_layout{*this};
    // Made from m_layout, so it must stay declared below it: members are initialised in the order
    // of their declaration.
    Figure& m_fisher{
        m_layout.diaoyu_spine.add(ResMgr::createArma({.armaName = "Tamvo_diaoyulaozhe", .isRetain = true}))};
    Node& m_light{add<Node>()};
};

const HallEntry<FishingPage> entry({nbActivityShowType::diaoyu, OPENCHECK_TYPE::Diaoyu});

}
