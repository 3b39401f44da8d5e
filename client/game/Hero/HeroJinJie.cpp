// A hero reaches his next class: the decision, and the show.
#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_message_message.h"
#include "data/data_shentong_shentong.h"
#include "data/data_talent_talent.h"
#include "game/Hero/Hero.h"
#include "game/owned/Dear.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/HeroModel.h"
#include "game/popups/Advance.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "utility/Attention.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include "layouts/hero/hero_jinjie.h"
#include "layouts/hero/hero_jinjie_end.h"

namespace {

constexpr int s_highestClass = 200007, s_tooLittleMaterial = 200018, s_tooLittleSilver = 100005;
constexpr int s_needsLevel = 9, s_toAdvance = 10;  // Of data_message_message, around the level.

// --- What has become of him ---

class HeroJinJieEnd final : public ShadeLayer {
public:
    // Both classes are read only while the layer is built; nothing keeps a reference to them
    // afterwards. The picture, the star and the talents come from the class reached, and the old
    // one is needed only for the rises.
    HeroJinJieEnd(const HeroClass& before, const HeroClass& after)
        : ShadeLayer(Color::hex(0x000000, 200))
    {
        m_layout.image.show(ITEM_TYPE::xiake, after.resId, after.cls);
        m_layout.star.show(after.star);
        showTalents(ResMgr::getCardData(after.resId), after.cls);
        // Row 0 is the level and the base values follow from row 1, so base[0] lands in row 1. One
        // index reads both lists, so before.base must be as long as after.base.
        showRise(m_layout, 0, before.lv, after.lv);
        for (size_t i = 0; i < after.base.size(); i++)
            showRise(m_layout, i + 1, before.base[i], after.base[i]);
        setTouchFunc([this] { close(); });
        // Put off until the constructor is done. The Node:: is needed because the parameter called
        // after hides the method of that name here.
        Node::after(0ms, [] { screenReady(); });
    }

private:
    // Looks for the new class among the classes at which each talent takes a step. The first step
    // means that the talent is learned, a later one that it can be raised, and a talent without a
    // step at this class is left out. With arr_cond {2, 5, 8}, class 2 learns it, class 5 raises
    // it and class 3 skips it.
    void showTalents(const data_card_card& card, int cls)
    {
        const std::array colours{0xff9a7a, 0xa9f09a, 0x9accff, 0xffc36a};  // By the kind of the talent.
        for (Node* row : {&m_layout.learned, &m_layout.raisable})
            row->hide();
        for (const int id : card.talent) {
            const auto& talent = table<data_shentong_shentong>().get(id);
            const auto step = std::ranges::find(talent.arr_cond, cls);
            if (step == talent.arr_cond.end())
                continue;
            TextStyle style = textStyle("onpicture");
            style.size = 28;
            // Kinds count from 1, so kind 1 takes the first colour. With four colours, at() throws
            // for a kind outside 1 to 4.
            style.color = Color::hex(uint32_t(colours.at(size_t(talent.type) - 1)));
            const bool isNew = step == talent.arr_cond.begin();
            // arr_talent runs parallel to arr_cond: the step found at place 1 takes its name from
            // arr_talent[1].
            const int row = talent.arr_talent[size_t(step - talent.arr_cond.begin())];
            (isNew ? m_layout.learnedNames : m_layout.raisableNames)
                .add<Label>(table<data_talent_talent>().get(row).name, style);
            (isNew ? m_layout.learned : m_layout.raisable).show();
        }
        m_layout.talents.setVisible(m_layout.learned.visible() || m_layout.raisable.visible());
        // The points are listed from class 1 on, so class 5 reads arr_point[4]. Class 0 has no
        // entry, but a hero who has just advanced is at least at class 1.
        m_layout.pointLabel.setText(
            common::getLanguageString("@SuperSkillPointGet", card.arr_point[size_t(cls) - 1]));
    }

    HeroHeroJinjieEndLayout m_layout{addFrame(Stage::get().size())};
};

// --- What it takes ---

class HeroJinJie final : public ShadeLayer {
public:
    // The first reply is fetched before the window exists, so it opens already filled. Later
    // replies go through the same show().
    HeroJinJie(Game& game, ObjectId hero, const HeroAdvance& first)
        : m_game(game)
        , m_id(hero)
        , m_frame(addFrame({616, 790}))
        , m_layout(m_frame)
    {
        for (Button* leave : {&m_layout.backBtn, &m_layout.closeBtn})
            leave->onTap([this] { close(); });
        m_layout.jinjieBtn.onTap([this] { advance(); });
        show(first);
        popUp(m_frame);
        after(0ms, [] { screenReady(); });
    }

private:
    // Fills the window from a reply, be it the first, one asked for after a failure, or the one
    // that ends a step. The reply is stored before anything else because pointToHelp() and next()
    // read m_reply and not the argument.
    void show(const HeroAdvance& reply)
    {
        m_reply = reply;
        showClass(0, reply.now);
        // No base values for a next class means that there is none. The right side, the costs and
        // the button then go, and the return below keeps next() from reading an empty optional.
        const bool goesOn = reply.next.base.has_value();
        for (Node* part : std::initializer_list<Node*>{&m_layout.after, &m_layout.arrow, &m_layout.arrows,
                 &m_layout.newValues, &m_layout.jinjieBtn, &m_layout.costNode})
            part->setVisible(goesOn);
        m_layout.highest.setVisible(!goesOn);
        showAdvanceCosts(m_game, m_layout.listView, reply.costs);
        pointToHelp();
        if (!goesOn)
            return ResMgr::showErr(s_highestClass);
        showClass(1, next());
        m_layout.costLabel.setText(std::to_string(reply.silver));
    }
    // The advance button is pointed at only if the hero has a place in the formation and the rules
    // let him advance with the present means. The same answer goes to leadsBack(), which decides
    // about the back button.
    void pointToHelp()
    {
        const HeroClass& now = m_reply.now;
        const bool helps = m_game.get<FormationModel>().posOf(m_id)
            && HelpRules::mayAdvance(
                {.resId = now.resId, .level = now.lv, .cls = now.cls}, m_game.get<HelpModel>().means());
        pointAt(m_layout.jinjieBtn, helps);
        pointAt(m_layout.backBtn, m_game.get<HelpModel>().leadsBack(helps));
    }
    // Builds the coming class from the present one: same card and level, class one higher, new
    // base values. The star changes only if the reply names one, so a hero of star 4 without a new
    // star stays at 4. Needs m_reply.next.base to be set.
    HeroClass next() const
    {
        const HeroClass& now = m_reply.now;
        return {now.resId, now.cls + 1, m_reply.next.star.value_or(now.star), now.lv, *m_reply.next.base};
    }
    // Side 0 is the hero as he is, side 1 as he would be. Class 0 leaves its label empty instead
    // of showing +0.
    void showClass(size_t side, const HeroClass& hero)
    {
        m_layout.image[side]->show(ITEM_TYPE::xiake, hero.resId, hero.cls);
        m_layout.star[side]->show(hero.star);
        m_layout.jobIcon[side]->setPicture(ResMgr::getJobImage(ResMgr::getCardData(hero.resId).job));
        m_layout.heroName[side]->setText(m_game.player.getHeroName(hero.resId));
        m_layout.heroName[side]->setColor(ResMgr::getNameColor(hero.star));
        m_layout.clsLabel[side]->setText(hero.cls ? "+" + std::to_string(hero.cls) : "");
        m_layout.level[side]->setText(std::to_string(hero.lv));
        const auto& values = side == 0 ? m_layout.base : m_layout.next;
        for (size_t i = 0; i < hero.base.size(); i++)
            values[i]->setText(std::to_string(hero.base[i]));
    }

    // Checks level, material and silver in this order and stops with a message at the first that
    // is lacking. Nothing is sent before askIfTrained() runs its callback.
    void advance()
    {
        const HeroClass& now = m_reply.now;
        // The result is used without a check; this rests on show() hiding the button when no class
        // follows.
        const int level = HeroRules::nextClass(now.resId, now.cls)->level;
        const auto& words = table<data_message_message>();
        // Reaching the level is enough: if 20 is needed, 19 is turned away and 20 passes.
        if (now.lv < level)
            return show_tip_label(words[s_needsLevel].text + std::to_string(level) + words[s_toAdvance].text);
        if (!isEnough(m_reply.costs))
            return ResMgr::showErr(s_tooLittleMaterial);
        if (m_game.player.m_silver < m_reply.silver)
            return ResMgr::showErr(s_tooLittleSilver);
        askIfTrained(m_game, *this, "@AdvanceTakes", {{ITEM_TYPE::xiake, m_reply.next.consumed}},
            [this] { takeStep(); });
    }
    // Sends the very heroes named in the last reply, so what is given up is what askIfTrained()
    // was asked about.
    void takeStep()
    {
        m_game.server.send(
            getJinJieRes{getJinJieRes::Step, m_id, m_reply.next.consumed}, *this,
            [this](const HeroAdvance& reply) { celebrate(reply); },
            [this](const Failure& failure) {
                failure.tip();
                // After a lost answer the step may or may not have been taken, so the window must
                // learn the present state or close.
                if (failure.why == Failure::Lost)
                    return ask();
                // Here a failure of the second question is passed over and the window stays as it
                // was.
                m_game.server.poll(  // Another hero may have to go.
                    getJinJieRes{getJinJieRes::Look, m_id}, *this,
                    [this](const HeroAdvance& reply) { show(reply); }, [](const Failure&) {});
            });
    }
    void ask()
    {
        m_game.server.send(
            getJinJieRes{getJinJieRes::Look, m_id}, *this, [this](const HeroAdvance& reply) { show(reply); },
            [this](const Failure& failure) {
                failure.tip();
                close();  // What is shown costs something else now.
            });
    }
    // The reply is captured by value because the show may end after this handler has returned.
    void celebrate(const HeroAdvance& reply)
    {
        playAdvance(*this, [this, reply] {
            openPopup(
                std::make_unique<HeroJinJieEnd>(m_reply.now, reply.now), life().bind([] { screenReady(); }));
            // Must come after the popup is made: until now m_reply.now is still the old class,
            // which the popup compares with the new one.
            show(reply);
        });
    }

    Game& m_game;
    const ObjectId m_id;
    HeroAdvance m_reply;
    // Declared before m_layout, which is built inside it.
    Node& m_frame;
    HeroHeroJinjieLayout m_layout;
};

}

// Loads the heroes, asks for the costs and only then opens the window. The optional closed is
// called when loading or asking fails as well, so a caller waiting for it is not left hanging. The
// requests belong to the scene, as there is no window yet to own them.
void openHeroAdvance(Game& game, ObjectId hero, std::function<void()> closed)
{
    const auto end = [closed] {
        if (closed)
            closed();
    };
    const auto ask = [&game, hero, end] {
        game.server.send(
            getJinJieRes{getJinJieRes::Look, hero}, *Stage::get().scene(),
            [&game, hero, end](const HeroAdvance& reply) {
                openPopup(std::make_unique<HeroJinJie>(game, hero, reply), end);
            },
            [end](const Failure& failure) {
                failure.tip();
                end();
            });
    };
    load<HeroModel>(game, *Stage::get().scene(), ask, end);  // It takes over what becomes of him.
}
