// A hero gains levels: others teach him and are gone, or hero soul is spent.
#include "data/data_card_card.h"
#include "data/data_message_message.h"
#include "game/Hero/Hero.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/SoulModel.h"
#include "game/popups/FeedingLayer.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/Things.h"

#include "layouts/hero/hero_soul_buttons.h"
#include "layouts/hero/hero_soul_stage.h"

namespace {

// Numbers for ResMgr::showErr, told when a press is refused here without asking the server.
constexpr int s_levelIsPlayers = 200020, s_nobodyChosen = 200021, s_tooLittleSilver = 2300006,
              s_tooLittleSoul = 200022;
constexpr int s_tooFewHeroes = 1;  // Of data_message_message.

constexpr std::string_view s_firstLesson = "qianghua_btn_autoadd", s_soulsLesson = "xiahun_btn_wuji";
// While the soul model knows nothing yet, the lesson counts as having an aim. Unknown must not be
// taken for nobody waiting.
const LessonAim souls(s_soulsLesson, [](Game& game) {
    const auto& model = game.get<SoulModel>();
    return !model.isKnown() || model.waiting() > 0;
});

// Two ways to raise one hero in one window. FeedingLayer runs the first tab and asks foods(),
// preview(), feed() and mayGrow() for what is special to heroes. The soul tab is handled here and
// lives on m_soul, the last figures the server gave. Both end in a Growth, so they share one
// display.
class HeroEnhance final : public FeedingLayer {
public:
    HeroEnhance(Game& game, ObjectId hero)
        : FeedingLayer(game, game.get<HeroModel>(),
            {.tabs = {"@Intensify", "@SoulTab"},
                .choose = "@SelectHero1",
                .full = "@HeroQuantityMax",
                .nobody = table<data_message_message>()[s_tooFewHeroes].text})
        , m_id(hero)
    {
        m_soulButtons.onceBtn.onTap([this] { spendSoul(1); });
        m_soulButtons.fiveTimesBtn.onTap([this] { spendSoul(5); });
        const HeroRecord& record = m_heroes.get(hero);
        showWho(ITEM_TYPE::xiake, record.resId, record.cls);
        // He learns by soul where nobody can be spared for him, and where the player is led to it.
        const bool isSoulsLesson = guidanceLeadsTo(s_soulsLesson),
                   isBySoul = isSoulsLesson || m_game.get<HelpModel>().isNext(Helps::Souls, hero)
            || std::ranges::none_of(foods(), &Food::isAutomatic);
        // The numbers follow the order of the tabs given to FeedingLayer: 0 is feeding, 1 is soul.
        openTab(isBySoul ? 1 : 0);
        // The lesson is tied to a button of the tab that has just been opened, so that the guide
        // does not point at one the player cannot see.
        guided(isBySoul ? m_soulButtons.onceBtn : m_layout.autoBtn, s_firstLesson);
        guided(isBySoul ? m_soulButtons.fiveTimesBtn : m_layout.feedBtn,
            isSoulsLesson ? s_soulsLesson : "qianghua_btn_qianghua");
        showDot(m_game.get<SoulModel>().waits(hero));
        // He can leave the model while the window is open. Later calls to get(m_id) count on
        // finding him, so the window goes when he does.
        m_heroes.changed.connect(*this, [this] {
            if (!m_heroes.find(m_id))
                close();
        });
    }

private:
    // He himself is left out, as is anybody whom HeroModel::isFood refuses. The experience is
    // reckoned here by the rules, so the list needs no answer from the server. Only cards whose
    // autoadd is 1 may be picked automatically.
    std::vector<Food> foods() const override
    {
        std::vector<Food> foods;
        for (const HeroRecord& hero : m_heroes.all())
            if (hero.id != m_id && HeroModel::isFood(hero))
                foods.push_back({.id = hero.id,
                    .resId = hero.resId,
                    .level = hero.level,
                    .exp = HeroRules::foodExp(hero.resId, hero.star, {hero.level, hero.curExp}),
                    .isAutomatic = ResMgr::getCardData(hero.resId).autoadd == 1});
        std::ranges::reverse(foods);  // The weakest first.
        return foods;
    }
    // The server reckons the growth. This is the same request as in feed(), but with Look, so
    // nobody is spent.
    void preview(const std::vector<ObjectId>& chosen) override
    {
        ask(
            getCardQianghuaRes{getCardQianghuaRes::Look, withHim(chosen)},
            [this](const HeroFed& reply) {
                show(growthOf(reply.hero));
                resumeLesson();
            },
            [this](const Failure& failure) {
                failure.tip();
                miss(failure);
                drop();
            });
    }
    void feed(const std::vector<ObjectId>& chosen) override
    {
        if (chosen.empty())
            return ResMgr::showErr(s_nobodyChosen);
        if (!growth() || growth()->silver >= m_game.player.m_silver)
            return ResMgr::showErr(s_tooLittleSilver);
        // He may not outgrow the player: at player level 30 a hero of level 30 is refused.
        // growth() surely holds a value here, because the check before this one returns without
        // it.
        if (growth()->now.level >= m_game.player.m_level)
            return ResMgr::showErr(s_levelIsPlayers);
        ask(
            getCardQianghuaRes{getCardQianghuaRes::Feed, withHim(chosen)},
            [this](const HeroFed& reply) { showFed(growthOf(reply.hero)); },
            [this](const Failure& failure) {
                failure.tip();
                miss(failure);
                refresh();
            });
    }
    // Stops only the automatic choice, and only once the previewed level has reached the player's.
    // With a player of level 40, a preview of 39 lets more be added and 40 ends it with a message.
    // Without a preview there is nothing to compare, so the choice goes on.
    bool mayGrow(bool automatically) const override
    {
        if (!automatically || !growth() || growth()->then.level < m_game.player.m_level)
            return true;
        ResMgr::showErr(s_levelIsPlayers);
        return false;
    }
    // While a busy server told nothing, the press that led here seemed to be in vain.
    void resumeLesson()
    {
        // Does nothing unless the guide still stands at the button of the window before, so it may
        // be called after each reply of either tab.
        if (!guidanceLeadsTo("hero_info_qianghua_btn"))
            return;
        for (const std::string_view button : {s_firstLesson, s_soulsLesson})
            m_game.get<TutoMgr>().passTo(button);
    }
    // The hero who learns comes first and his food after him: hero 7 taught by 3 and 5 gives 7, 3,
    // 5. The list is taken by value, so the caller's choice stays as it was.
    std::string withHim(std::vector<ObjectId> chosen) const
    {
        chosen.insert(chosen.begin(), m_id);
        return joined(chosen);
    }
    // curLv and curExp are what he has now, lv and exp what he would have or has just got. All of
    // them come from the reply, none from HeroModel.
    Growth growthOf(const HeroFed::Hero& hero) const
    {
        Growth growth{.now = {hero.curLv, hero.curExp},
            .then = {hero.lv, hero.exp},
            .limit = hero.limit,
            .silver = hero.cost,
            .end = endAt(hero.curLv, limitOf(Limit::Player))};
        addValues(growth, hero.base, hero.add);
        return growth;
    }
    // The names and both arrays go by the same index, so their order must agree. 120 with an
    // addition of 15 shows "120" and "+15"; an addition of 0 shows nothing.
    static void addValues(
        Growth& growth, const std::array<int64_t, 4>& base, const std::array<int64_t, 4>& add)
    {
        const std::array names{"@Life", "@Attack", "@ThingDefense", "@LawDefense"};
        for (size_t i = 0; i < names.size(); i++)
            growth.values.push_back(
                {names[i], std::to_string(base[i]), add[i] ? "+" + std::to_string(add[i]) : ""});
    }

    // --- By soul ---

    void tabChosen(int tab) override
    {
        // The figures are asked for at each choice of the tab, as feeding may have changed him
        // meanwhile.
        if (tab == 1)
            askSoul(getXiaHunQianghuaRes::Look, 1);
    }
    // Without figures a press only fetches them and spends nothing. With them, silver, soul and
    // level are checked in this order, and the first that fails gives the message.
    void spendSoul(int levels)
    {
        if (!m_soul)
            return askSoul(getXiaHunQianghuaRes::Look, 1);
        if (m_game.player.m_silver < m_soul->cost)
            return ResMgr::showErr(s_tooLittleSilver);
        if (m_soul->hun[0] < m_soul->hun[1])
            return ResMgr::showErr(s_tooLittleSoul);
        if (m_soul->lv >= m_game.player.m_level)
            return ResMgr::showErr(s_levelIsPlayers);
        askSoul(getXiaHunQianghuaRes::Raise, levels);
    }
    // Looking and raising share one path, since both replies carry his new state. m_soul must be
    // set before showSoul(), which reads it.
    void askSoul(int op, int levels)
    {
        ask(
            getXiaHunQianghuaRes{op, m_id, levels},
            [this, op](const HeroSoul& reply) {
                m_soul = reply.hero;
                showSoul();
                // Star and level are taken from the reply itself, so the answer does not hang on
                // how fresh his record in the model is.
                const bool waits
                    = m_game.get<SoulModel>().waits(m_heroes.get(m_id).resId, m_soul->star, m_soul->lv);
                showDot(waits);
                resumeLesson();
                // When he no longer waits for soul, the lesson has nothing left to show here, and
                // the guide leaves that part.
                if (!waits && guidanceLeadsTo(s_soulsLesson))
                    m_game.get<TutoMgr>().leavePart();
                if (op == getXiaHunQianghuaRes::Raise)
                    celebrate(true);
            },
            [this, op](const Failure& failure) {
                failure.tip();
                miss(failure);
                // After a lost reply nobody knows whether the raise was done, so his state is
                // asked for again. Only a lost Raise does this; a failed Look is not repeated, or
                // the two could go round for ever.
                if (op == getXiaHunQianghuaRes::Raise && failure.why == Failure::Lost) {
                    m_soul.reset();  // Nobody pays a price that may be old.
                    askSoul(getXiaHunQianghuaRes::Look, 1);
                }
            });
    }
    // Only a hero who has a pos is pointed out. The same answer decides whether the back button is
    // pointed at.
    void showDot(bool waits)
    {
        const bool isHere = waits && m_heroes.get(m_id).pos;
        m_layout.otherDot.setVisible(isHere);
        pointAt(m_soulButtons.fiveTimesBtn, isHere);
        pointAt(m_layout.backBtn, m_game.get<HelpModel>().leadsBack(isHere));
    }
    void showSoul()
    {
        const HeroRecord& record = m_heroes.get(m_id);
        const std::string_view end = endAt(m_soul->lv, limitOf(Limit::Player));
        // An empty end means that he can still rise, and end.empty() then adds 1 to the level: 12
        // becomes 13. At the limit he stays at 12, and price, gain and additions are all zero.
        Growth growth{.now = {m_soul->lv, record.curExp},
            .then = {m_soul->lv + end.empty(), 0},
            .limit = HeroRules::stepExp(m_soul->star, m_soul->lv),
            .silver = end.empty() ? m_soul->cost : 0,
            .gained = end.empty() ? m_soul->exp : 0,
            .end = end};
        addValues(growth, m_soul->base, end.empty() ? m_soul->add : std::array<int64_t, 4>());
        show(growth);
        m_soulStage.held.setText(std::to_string(m_soul->hun[0]));
        m_soulStage.held.setColor(Color::hex(m_soul->hun[0] < m_soul->hun[1] ? 0xff9a7a : 0xfff4d6));
        m_soulStage.needed.setText(end.empty() ? "/" + std::to_string(m_soul->hun[1]) : "");
    }

    const ObjectId m_id;
    HeroModel& m_heroes = m_game.get<HeroModel>();
    // Empty until the first reply and again after a lost raise. spendSoul() then asks before it
    // lets anything be paid.
    std::optional<HeroSoul::Hero> m_soul;
    HeroHeroSoulStageLayout m_soulStage{m_layout.otherStage};
    HeroHeroSoulButtonsLayout m_soulButtons{m_layout.otherButtons};
};

}

// The window is made only once HeroModel is loaded. Its constructor reads his record at once, so
// he is looked up first, and for an unknown hero no window is made.
void openHeroEnhance(Game& game, ObjectId hero, std::function<void()> closed)
{
    openLoaded<HeroModel>(
        game,
        [&game, hero]() -> std::unique_ptr<HeroEnhance> {
            return game.get<HeroModel>().find(hero) ? std::make_unique<HeroEnhance>(game, hero) : nullptr;
        },
        closed);
}
