// Quenches the four pieces of equipment of one hero. Every click is shown at once; the server hears of them
// together, when the button is let go or the class rises, and what it answers holds.
#include "data/Texts.h"
#include "data/data_item_item.h"
#include "engine/Chance.h"
#include "game/BaseScene.h"
#include "game/Equip/Equip.h"
#include "game/Equip/QuenchClassUp.h"
#include "game/GameStateManager.h"
#include "game/form/form.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/popups/SplitDescLayer.h"
#include "rules/QuenchRules.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/RewardEntry.h"

#include "layouts/lianhualu/culian_main.h"

using namespace zhuangbeiculian;

namespace {

constexpr int s_tooLittleSilver = 100005, s_tooFewStones = 3600008, s_holdTheButton = 3600004;

// The distribution yields values from 0 up to but not including 1, so a chance of 0 never hits and
// 1 always does. The :: is needed because the parameter hides the function of the same name.
bool isLucky(double chance)
{
    return std::uniform_real_distribution()(::chance()) < chance;
}

// Keeps two states apart: m_told is the server's last word, while m_piece and m_stones run ahead
// by the clicks in m_clicks. The player's silver is shared with the rest of the game and is
// lowered at each click, so clicks that come to nothing must be paid back through giveBack(). A
// click leads to commit(), whose reply ends in show() or whose refusal returns to m_told.
class QuenchScene final : public BaseScene {
public:
    // Places count from 1 and pages from 0, so subpos 3 opens page 2. Values outside 1 to 4 are
    // clamped, so 0 opens the first page and 9 the last.
    QuenchScene(Game& game, const QuenchPlace& place, const QuenchView& view)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_place(place.pos)
        , m_page(size_t(std::clamp(place.subpos, 1, 4)) - 1)
    {
        m_layout.hearth.setVisible(m_layout.hall.size().height > m_layout.hearth.size().height);
        CtrlBtnGroupAsMenu(
            m_layout.tab, [this](int page) { turnTo(size_t(page)); }, int(m_page));
        m_layout.noteBtn.onTap([] { SplitDescLayer::open(HelpText::Quench); });
        m_layout.returnBtn.onTap([this] {
            ChangeState(m_game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = m_place, .isChosen = true});
        });
        m_layout.holder.setTouchHandler({.began = [this](const Touch&) { return press(); },
            .moved = [](const Touch&) {},
            .ended = [this](const Touch& touch) { release(m_layout.holder.holds(touch.at)); },
            .cancelled =
                [this] {
                    letGo();
                    // A touch can be cancelled because the scene is being left. The decision waits
                    // for the next turn of the timers: if this is still the stage's scene the
                    // clicks are sent, otherwise they are given back.
                    after(0s, [this] { Stage::get().scene() == this ? commit() : drop(); });
                }});
        m_game.server.onReply<QuenchView>(*this, [this](const QuenchView& told) { take(told); });
        // A changed model can change the base stats but not the clicks, so the piece is redrawn
        // and the progress left alone.
        m_game.get<EquipModel>().changed.connect(*this, [this] { showPiece(); });
        take(view);
    }

private:
    void onExit() override
    {
        // The timers stop first, so that no further click can take silver after drop() has
        // returned it.
        letGo();
        drop();
        BaseScene::onExit();
    }

    // What the server hasn't heard of yet.
    struct Clicks {
        int plain = 0, lucky = 0;
        int64_t silver = 0;  // What they cost,
        int64_t left = 0;  // and what the player had after them.
    };

    void take(const QuenchView& told)
    {
        m_told = told;
        // Sorting by pos makes the index match the tab: pos 1 is page 0. The view must hold a
        // record for each of the four tabs, as turnTo() indexes without a check.
        std::ranges::sort(m_told.pieces, {}, &QuenchRecord::pos);
        m_clicks = {};
        turnTo(m_page);
    }
    // Starts again from what the server told, which also undoes refused clicks. The bar is emptied
    // at once so that showProgress() lets it grow from the left.
    void turnTo(size_t page)
    {
        m_page = page;
        m_piece = m_told.pieces[page];
        m_stones = m_told.stones;
        m_layout.progress.setPart(0);
        showPiece();
        showProgress();
    }

    // --- What is shown ---

    void showPiece()
    {
        const EquipRecord* record = m_game.get<EquipModel>().find(m_piece.id);
        const RewardEntry thing{.type = ITEM_TYPE::zhuangbei, .id = m_piece.resId};
        showName(m_layout.nameLabel, thing);
        m_layout.clsLabel.setText(m_piece.cls ? "+" + std::to_string(m_piece.cls) : "");
        m_layout.picture.show(thing.type, thing.id);
        m_layout.grade.show(table<data_item_item>().get(m_piece.resId).quality);
        m_layout.nowClass.setText(std::to_string(m_piece.cls));
        m_layout.nextClass.setText(std::to_string(m_piece.cls + 1));
        m_layout.nowNode.setVisible(m_piece.cls > 0);
        m_layout.nextNode.setVisible(!isDone());
        // A piece the model doesn't know is still shown, with an empty base.
        const EquipmentRules::Base base = record ? record->base : EquipmentRules::Base();
        showStats(
            base, m_piece.cls, m_layout.nowStat, m_layout.nowName, m_layout.nowValue, m_layout.nowBonus);
        if (!isDone())
            showStats(base, m_piece.cls + 1, m_layout.nextStat, m_layout.nextName, m_layout.nextValue,
                m_layout.nextBonus);
    }
    void showStats(const EquipmentRules::Base& base, int cls, const auto& stats, const auto& names,
        const auto& values, const auto& bonuses)
    {
        const auto quenched = QuenchRules::quenched(base, m_piece.pos, cls);
        size_t line = 0;
        for (size_t i = 0; i < stats.size(); i++)
            if (const int bonus = QuenchRules::bonus(m_piece.pos, cls, EQUIP_BASE_PROP_MAPPPING[i])) {
                names[line]->setText(ResMgr::getNatureName(EQUIP_BASE_PROP_MAPPPING[i]) + ":");
                values[line]->setText(std::to_string(quenched[i]));
                bonuses[line++]->setText("(" + std::to_string(bonus / 100) + "%)");
            }
        for (size_t i = 0; i < stats.size(); i++)
            stats[i]->setVisible(i < line);
    }
    void showProgress()
    {
        m_layout.costNode.setVisible(!isDone());
        m_layout.chanceNode.setVisible(!isDone());
        m_layout.startBtn.setEnabled(!isDone());
        m_layout.stoneLabel.setText(std::to_string(m_stones));
        // Leaving here keeps the code below from asking the rules for the cost and experience of a
        // class that can't rise further.
        if (isDone()) {
            m_layout.progress.setPart(1);
            m_layout.progressLabel.setText(common::getLanguageString("@RefinementMax"));
            return;
        }
        struct Chance {
            const char* words;
            Color color;
        };
        constexpr std::array chances{Chance{"@VeryLow", {42, 122, 60}}, Chance{"@General", {30, 92, 168}},
            Chance{"@Higher", {123, 31, 162}}, Chance{"@VeryHigh", {192, 82, 0}}};
        // The quarter must lie between 1 and 4, as it picks one of four entries.
        const auto& chance = chances[size_t(QuenchRules::quarter(m_piece.cls, m_piece.exp)) - 1];
        const int full = QuenchRules::classExp(m_piece.cls);
        const QuenchRules::Click click = QuenchRules::click(m_piece.cls);
        m_layout.progress.setPart(float(m_piece.exp) / float(full), 150ms);
        m_layout.progressLabel.setText(common::getLanguageString("@RefinementValue1", m_piece.exp, full));
        m_layout.chanceLabel.setText(common::getLanguageString(chance.words));
        m_layout.chanceLabel.setColor(chance.color);
        m_layout.stoneCost.setText(std::to_string(click.stones));
        m_layout.silverCost.setText(std::to_string(click.silver));
    }
    bool isDone() const { return m_piece.cls >= QuenchRules::topClass; }

    // --- The button: a tap is a click, held it clicks ten times a second ---

    Touched press()
    {
        // A second touch is claimed but starts nothing, otherwise a second timer would run and
        // m_waiting would lose the first.
        if (isDone() || m_held)
            return Touched::Claimed;
        m_held = true;
        m_layout.startBtn.setScale(0.9f);
        m_waiting = m_layout.holder.after(1s, [this] { m_repeating = every(100ms, [this] { click(); }); });
        return Touched::Claimed;
    }
    void release(bool onButton)
    {
        if (!m_held)
            return;  // The class has risen, or something ran short.
        // This has to be read before letGo(), which clears m_repeating. A press that has begun to
        // repeat isn't a tap, and neither is one released off the button.
        const bool tapped = !m_repeating && onButton;
        letGo();
        if (tapped) {
            click();
            remindOfHolding();
        }
        // If the click was lucky or filled the bar it has been sent already, and this call finds
        // nothing left to send.
        commit();
    }
    // May be called when nothing is held, as commit() and onExit() do. Each timer is stopped where
    // it was started: m_waiting on the holder, m_repeating on the scene.
    void letGo()
    {
        m_held = false;
        m_layout.startBtn.setScale(1);
        m_layout.holder.stop(m_waiting);
        if (m_repeating)
            stopTimer(std::exchange(m_repeating, 0));
    }
    // The first tap opens a window of three seconds and the second within it brings the tip. With
    // taps at 0, 1 and 2 seconds, the third stays silent.
    void remindOfHolding()
    {
        if (++m_taps == 1)
            after(3s, [this] { m_taps = 0; });
        if (m_taps == 2)
            ResMgr::showErr(s_holdTheButton);
    }

    void click()
    {
        const QuenchRules::Click cost = QuenchRules::click(m_piece.cls);
        const bool poor = m_game.player.m_silver < cost.silver;
        // The cost is checked before anything changes. When something runs short, the clicks
        // gathered so far are sent and the hold ends.
        if (poor || m_stones < cost.stones) {
            ResMgr::showErr(poor ? s_tooLittleSilver : s_tooFewStones);
            return commit();
        }
        m_stones -= cost.stones;
        m_game.player.m_silver -= cost.silver;
        m_clicks.silver += cost.silver;
        m_clicks.left = m_game.player.m_silver;
        m_piece.exp += cost.exp;
        // Luck is judged with this click's experience already added. A lucky click is sent at
        // once, so a message holds at most one, and it is the last.
        const bool lucky = isLucky(QuenchRules::luck(m_piece.cls, m_piece.exp));
        (lucky ? m_clicks.lucky : m_clicks.plain)++;
        showProgress();
        if (lucky || m_piece.exp >= QuenchRules::classExp(m_piece.cls))
            commit();
    }

    void commit()
    {
        letGo();
        // The clicks are taken out before sending, so a later commit can't send them twice. The
        // copy stays with the failure handler, which needs it to pay them back.
        const Clicks clicks = std::exchange(m_clicks, {});
        if (!clicks.plain && !clicks.lucky)
            return;
        m_game.server.send(
            startCulian{m_place, m_piece.pos, clicks.plain, clicks.lucky, m_piece.exp}, *this,
            [this](const QuenchResult& result) { show(result); },
            [this, clicks](const Failure& failure) {
                failure.tip();
                if (failure.why == Failure::Lost)
                    return;  // What has become of them comes by itself, before anything else can be sent.
                giveBack(clicks);
                turnTo(m_page);
            });
    }
    void show(const QuenchResult& result)
    {
        // The old record is kept to tell whether the class has risen and to give the popup its
        // left column.
        const QuenchRecord before = std::exchange(m_told.pieces[m_page], result.piece);
        m_told.stones = result.stones;
        const bool risen = result.piece.cls > before.cls;
        // Without this the bar would run backwards from nearly full to the new class's small part.
        if (risen)
            m_layout.progress.setPart(0);
        m_piece = result.piece;
        m_stones = result.stones;
        showPiece();
        showProgress();
        if (const EquipRecord* record = m_game.get<EquipModel>().find(before.id); risen && record) {
            ResMgr::playSfx(SFX_NAME::u_xiakejingjie);
            openPopup(std::make_unique<QuenchClassUp>(*record, before));
        }
    }

    // Unless the server has told meanwhile what he has.
    void giveBack(const Clicks& clicks)
    {
        // With 50,000 silver, two clicks at 5,000 leave 40,000. If the purse still reads 40,000,
        // the 10,000 are returned; any other amount is newer and stands. Empty clicks add 0.
        if (m_game.player.m_silver == clicks.left)
            m_game.player.m_silver += clicks.silver;
    }
    // The stones need no return, as m_stones belongs to this scene and m_told still has the old
    // number.
    void drop() { giveBack(std::exchange(m_clicks, {})); }  // Who leaves while he clicks pays nothing.

    const int m_place;
    QuenchView m_told;  // By the server.
    size_t m_page = 0;
    QuenchRecord m_piece;  // The page's, with all clicks.
    int m_stones = 0;
    Clicks m_clicks;
    bool m_held = false;
    // A zero in m_repeating means that no clicks are running, which is how release() tells a tap
    // from a hold.
    int m_waiting = 0, m_repeating = 0, m_taps = 0;
    LianhualuCulianMainLayout m_layout{content()};
};

// The constructor draws the piece at once, so both models and the server's view must be there
// before the scene is made. The callbacks hold the StateChange by reference, so it has to outlive
// the question. If loading fails, the player stays where he is.
const StateScreen quench(
    GAME_STATE::STATE_CULIAN_MAIN, {OPENCHECK_TYPE::ZHUANGBEICULIAN}, [](StateChange& change) {
        load<EquipModel, FormationModel>(
            change.game, change,
            [&change] {
                const auto place = change.message(QuenchPlace());
                change.ask(zhuangbeiculian::getBaseInfo{place.pos}, [&change, place](const QuenchView& view) {
                    change.show(std::make_unique<QuenchScene>(change.game, place, view));
                });
            },
            [&change] { change.stay(); });
    });

}
