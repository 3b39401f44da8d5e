// Whom a draw has brought: one card, whose light tells his stars before it is turned, or ten that are dealt.
#include "constant/NoticeKey.h"
#include "constant/SfxName.h"
#include "data/Texts.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "engine/Device.h"
#include "game/Game.h"
#include "game/Hero/Hero.h"
#include "game/shop/Coin.h"
#include "game/shop/shop.h"
#include "rules/RecruitRules.h"
#include "utility/Effects.h"
#include "utility/Guide.h"
#include "utility/LowTip.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/shop/zhaojiang_card.h"
#include "layouts/shop/zhaojiang_normal.h"
#include "layouts/shop/zhaojiang_ten.h"

#include <deque>

namespace {

// Both closeRecruited and openRecruited find the shown result by this name and cast it to
// ShadeLayer, so nothing else in the scene may bear it.
constexpr std::string_view s_name = "recruited";
// At or above this number a single card lingers and flashes before it turns, and one of ten
// bursts.
constexpr int s_rare = 5;  // Stars.

// Keeps the result and what is told about the next draw. Except for a limited draw, each
// RecruitState reply overwrites untilSure, tokens and oneIsFree and then calls showNextDraw. A
// derived class must also call showNextDraw in its own constructor: its layout doesn't exist yet
// while this one runs.
class ResultLayer : public ShadeLayer {
protected:
    ResultLayer(Game& game, Recruited result)
        : m_game(game)
        , m_result(std::move(result))
    {
        setName(s_name);
        auto ground = std::make_unique<Image>("ui/jpg_bg/zhaojiang_bg.jpg");
        ground->cover(size());
        add(std::move(ground), -1);
        // A limited result keeps the numbers it was opened with.
        if (m_result.kind != Recruiting::Limited)
            game.server.onReply<RecruitState>(*this, [this](const RecruitState& state) {
                m_result.untilSure = state.untilSure;
                m_result.tokens = state.tokens.held;
                // Only a great draw can be free, and only once its clock has run down: 3600 left
                // gives false, 0 gives true.
                m_result.oneIsFree = m_result.kind == Recruiting::Great && state.clocks.great <= 0;
                showNextDraw();
            });
    }
    virtual void showNextDraw() = 0;
    ShopCoin coin() const { return ShopCoin(m_game.player, m_result.kind); }
    // Writes the coin's picture and count at once, and the count again on each of the two notices.
    // The label is held by reference, so it has to belong to the layer's own layout.
    void showMoney(Image& icon, Label& label)
    {
        icon.setPicture(coin().picture);
        // The coin is made anew each time, so the count is the player's present one and not that
        // of the opening.
        const auto count = [this, &label] { label.setText(std::to_string(coin().held)); };
        count();
        for (const std::string_view changed :
            {NoticeKey::CommonUpdate_Label_Gold, NoticeKey::CommonUpdate_Label_Silver})
            observe(changed, count);  // Also by a draw whose answer was lost.
    }
    std::string untilSure() const
    {
        // Zero has a text of its own without a number: a great draw with 5 left fills 5 into
        // @RecruitGet, with 0 it shows @zhaomubd.
        if (m_result.kind == Recruiting::Limited)
            return m_result.untilSure ? common::getLanguageString("@DrawCardForHero", m_result.untilSure)
                                      : common::getLanguageString("@DrawCardForHero2");
        return m_result.untilSure ? common::getLanguageString("@RecruitGet", m_result.untilSure)
                                  : common::getLanguageString("@zhaomubd");
    }

    Game& m_game;
    Recruited m_result;
};

// --- One ---

Color lightOf(int star)
{
    static constexpr Color lights[]{
        {141, 141, 141}, {0, 228, 48}, {0, 146, 238}, {192, 0, 255}, {224, 169, 0}};
    // Stars 1 to 5 pick entries 0 to 4. The clamp keeps the index inside the table: 0 stars get
    // the first colour, 7 the last.
    return lights[std::clamp(star, 1, 5) - 1];
}

// Shows one hero in three steps: comeIn brings the card face down, turn flips it, reveal shows the
// rest and the buttons. A tap or the back key jumps straight to reveal from wherever the show is;
// two flags let comeIn and reveal each do their work once.
class OneRecruited final : public ResultLayer {
public:
    // The base takes the result by move, so the members below read m_result and not the emptied
    // parameter. The list of heroes must not be empty, since front() is taken unchecked.
    OneRecruited(Game& game, Recruited result)
        : ResultLayer(game, std::move(result))
        , m_hero(m_result.heroes.front())
        , m_card(ResMgr::getCardData(m_hero.id))
        , m_star(m_card.star[0])
    {
        // Grows with the height of the layer: up to about 856 it stays 1, at 1280 it is 0.778 +
        // 0.48 = 1.26, and from about 1432 on it stays 1.35.
        m_layout.cardPlace.setScale(std::clamp(0.22f * size().height / 362 + 0.48f, 1.f, 1.35f));
        showHero();
        showMoney(m_layout.moneyIcon, m_layout.moneyLabel);
        showNextDraw();
        m_layout.exitBtn.onTap([this] { close(); });
        m_layout.shareBtn.onTap([this] { share(); });
        m_layout.zhaojiangBtn.onTap([this] { m_result.again(1); });
        m_layout.chakanBtn.onTap(
            [this] { openHeroInfo(m_game, {.resId = m_hero.id, .objId = m_hero.objId, .isNew = true}); });

        // Already filled by showHero and showNextDraw, these wait for their step: light and card
        // for comeIn, the other three for reveal.
        for (Node* later : std::initializer_list<Node*>{
                 &m_layout.light, &m_layout.icon_tag, &m_layout.stars, &m_layout.about, &m_layout.acts})
            later->hide();
        m_layout.cardBack.show();
        ResMgr::playSfx(SFX_NAME::u_zhaomu);
        // A frame of this effect starts comeIn. If reveal is quicker, it removes the effect and
        // calls comeIn itself.
        m_layout.effect_tag.add(
            ResMgr::createArma({.armaName = "xiakejinjie_qishou", .frameFunc = [this] { comeIn(); }}));
        setTouchFunc([this] { reveal(); });  // Who has seen it often needn't wait.
    }

private:
    // Whoever is in a hurry sees him all the same, and is taught where he belongs.
    void back() override { m_isRevealed ? close() : reveal(); }
    void showHero()
    {
        m_layout.picture.show(ITEM_TYPE::xiake, m_hero.id);
        m_layout.light.setTint(lightOf(m_star));
        m_layout.nameLbl.setText(m_card.name);
        m_layout.nameLbl.setColor(ResMgr::getNameColor(m_star, ResMgr::Ground::Dark));
        // With 3 stars the pictures 0, 1 and 2 are seen and the others hidden.
        for (size_t i = 0; i < m_layout.star.size(); i++)
            m_layout.star[i]->setVisible(int(i) < m_star);
        // The first entry of each list is the one described. There are two here, so the layout may
        // not have more than two places for skills.
        const int skills[]{m_card.skill[0], m_card.angerSkill[0]};
        for (size_t i = 0; i < m_layout.skillName.size(); i++) {
            const auto& skill = table<data_battleskill_battleskill>().get(skills[i]);
            m_layout.skillName[i]->setText(skill.name);
            m_layout.skillText[i]->setText(skill.desc);
        }
        constexpr int worthTelling = 4;
        m_layout.shareBtn.setVisible(m_star >= worthTelling);
    }
    // Runs again with every RecruitState reply, so each part is switched both on and off here, and
    // nothing relies on how it was left before.
    void showNextDraw() override
    {
        const Recruiting kind = m_result.kind;
        m_layout.coin.setPicture(coin().picture);
        m_layout.coin_tag.setVisible(kind != Recruiting::Token);
        // A limited draw brings its price along in the result; the other kinds take the price of
        // one draw from the rules.
        m_layout.coinNumLbl01.setText(
            std::to_string(kind == Recruiting::Limited ? m_result.cost : RecruitRules::price(kind, 1)));
        m_layout.zhaomuling_tag.setVisible(kind == Recruiting::Token);
        m_layout.zhaomulingNumLabel.setText(std::to_string(m_result.tokens));
        m_layout.leftTime_desc.setVisible(kind == Recruiting::Great || kind == Recruiting::Limited);
        m_layout.leftTime_desc.setText(untilSure());
        m_layout.limit_hero_node.setVisible(kind == Recruiting::Limited);
        m_layout.score1.setText(m_result.scores[0]);
        m_layout.score2.setText(m_result.scores[1]);
        m_layout.score3.setText(m_result.scores[2]);
    }

    // Face down. A rare one lets the player hope for a moment.
    void comeIn()
    {
        // Both the opening effect and reveal can call this; the second call ends here.
        if (std::exchange(m_isIn, true))
            return;
        m_layout.light.show();
        fadeUp(m_layout.light);
        m_layout.effect_tag.add(ResMgr::createArma({.armaName = "xiakejinjie_xunhuan", .isRetain = true}));
        Node& card = m_layout.icon_tag;
        card.show();
        card.setScale(0.5f);
        // An ordinary card turns after 200 ms. A rare one swells, sinks back, flashes after 200 +
        // 350 + 250 = 800 ms and swells once more, so it turns after 1150 ms.
        Action coming = scaleTo(1, 200ms).ease(Ease::BackOut);
        if (m_star >= s_rare)
            coming
                = std::move(coming)
                      .then(scaleTo(1.05f, 350ms).ease(Ease::InOut))
                      .then(scaleTo(1, 250ms).ease(Ease::InOut))
                      .then(call([this] {
                          m_layout.effect_tag.add(ResMgr::createArma({.armaName = "shilianchou_baoguang"}));
                      }))
                      .then(scaleTo(1.1f, 350ms).ease(Ease::In));
        card.run(std::move(coming).then(call([this] { turn(); })));
    }
    void turn()
    {
        // The time of half a flip: a rare card takes 500 ms in all, the others 300 ms, and reveal
        // follows when that has passed.
        const Seconds half = m_star >= s_rare ? 250ms : 150ms;
        // A rare card arrives at 1.1 and must be back at its true size before it flips.
        m_layout.icon_tag.setScale(1);
        ResMgr::playSfx(SFX_NAME::u_fanpai);
        ResMgr::flipCard(
            m_layout.icon_tag, [this] { m_layout.cardBack.hide(); }, half);
        // If a tap has already revealed him by then, m_isRevealed turns this call away.
        after(half * 2, [this] { reveal(); });
    }
    void reveal()
    {
        // Tap, back key and the end of the flip all lead here, and only the first of them counts.
        // Without this the voice would play twice.
        if (std::exchange(m_isRevealed, true))
            return;
        // Hurried before the card came in. The effects are cleared first, because comeIn adds the
        // lasting one, which would otherwise be swept away with the opening.
        if (!m_isIn) {
            m_layout.effect_tag.removeChildren();
            comeIn();
        }
        // Has to follow comeIn, which has just set the card to half its size and started an action
        // that ends in turn. Stopping it and restoring the scale leaves the card as a finished
        // flip would.
        m_layout.icon_tag.stopActions();
        m_layout.icon_tag.setScale(1);
        m_layout.cardBack.hide();
        m_layout.stars.show();
        m_layout.play("land");
        for (Node* part : std::initializer_list<Node*>{&m_layout.about, &m_layout.acts}) {
            part->show();
            fadeUp(*part);
        }
        if (!m_card.displaySound.empty())
            ResMgr::playVoice(m_card.displaySound);
        screenReady();
    }
    void share()
    {
        // The tip appears only if the text was really copied.
        if (Device::copy(common::getLanguageString("@RecruitBoast", m_star, m_card.name)))
            show_tip_label("@RecruitCopied");
    }

    // The order of these three matters: m_card is looked up by the id in m_hero, and m_star is
    // read from m_card.
    const RecruitedHero m_hero;
    const data_card_card& m_card;
    const int m_star;
    // Set when comeIn and reveal begin, and never taken back.
    bool m_isIn = false, m_isRevealed = false;
    ShopZhaojiangNormalLayout m_layout{addFrame(size())};
};

// --- Ten ---

class TenRecruited final : public ResultLayer {
public:
    // Ten go from deal, which lays the cards down one by one, to turnAll, which gives each its
    // hero and its moment to flip. Rare ones pass through burst before turn.
    TenRecruited(Game& game, Recruited result)
        : ResultLayer(game, std::move(result))
    {
        showMoney(m_layout.moneyIcon, m_layout.moneyLabel);
        for (Image* icon : {&m_layout.leftCostIcon, &m_layout.rightCostIcon})
            icon->setPicture(coin().picture);
        showNextDraw();
        m_layout.exitBtn.onTap([this] { close(); });
        m_layout.buyOneBtn.onTap([this] { m_result.again(1); });
        m_layout.buyTenBtn.onTap([this] { m_result.again(10); });
        // Stays off until turnAll, so a tap during the dealing can't buy ten more.
        m_layout.buyTenBtn.disable();
        deal();
    }

private:
    // The unit of the whole show: the gap between cards, the shrinking of a dealt card and half a
    // flip.
    static constexpr Seconds s_beat = 100ms;

    void showNextDraw() override
    {
        // Either the price or the word for a free draw is seen, never both.
        m_layout.leftCost.setVisible(!m_result.oneIsFree);
        m_layout.leftFree_lbl.setVisible(m_result.oneIsFree);
        m_layout.RecruitGet.setText(untilSure());
    }
    void deal()
    {
        ResMgr::playSfx(SFX_NAME::u_shilianchouchuxian);
        // Heroes beyond the places of the layout get no card, and places without a hero stay
        // unused.
        const size_t count = std::min(m_result.heroes.size(), m_layout.hero.size());
        for (size_t i = 0; i < count; i++) {
            Node& icon = m_cards.emplace_back(*m_layout.hero[i]).icon;
            icon.hide();
            // Card i appears i beats after the first, so the fourth comes at 300 ms and shrinks
            // from 1.5 to its size within one beat.
            icon.after(s_beat * float(i), [&icon] {
                icon.show();
                icon.setScale(1.5f);
                icon.run(scaleTo(1, s_beat));
            });
        }
        // With ten cards this is 1 s: the last appears at 900 ms and has its size at 1000 ms.
        after(s_beat * float(count), [this] { turnAll(); });
    }
    void turnAll()
    {
        ResMgr::playSfx(SFX_NAME::u_shilianchoufanzhuan);
        // Sums up when the next card may start. For stars 5, 3, 5 the starts are 0, 200 and 300
        // ms, as a rare card holds up the next for two beats.
        Seconds wait{};
        for (size_t i = 0; i < m_cards.size(); i++) {
            const data_card_card& hero = ResMgr::getCardData(m_result.heroes[i].id);
            ShopZhaojiangCardLayout& card = m_cards[i];
            card.picture.show(ITEM_TYPE::xiake, hero.id);
            card.name.setText(hero.name);
            card.name.setColor(ResMgr::getNameColor(hero.star[0], ResMgr::Ground::Dark));
            card.star.show(hero.star[0]);
            // The listener keeps a reference into the list of heroes, so that list must not change
            // while the layer stands. The RecruitState handler touches only the counters.
            addPressListener(card.face, [this, &recruited = m_result.heroes[i]] {
                openHeroInfo(m_game, {.resId = recruited.id, .objId = recruited.objId, .isNew = true});
            });
            const bool rare = hero.star[0] >= s_rare;
            card.icon.after(wait, [this, &card, rare] { rare ? burst(card) : turn(card, false); });
            wait += rare ? s_beat * 2 : s_beat;
        }
        // Reached as soon as the flips are scheduled, not when the last is over.
        m_layout.buyTenBtn.enable();
    }
    void burst(ShopZhaojiangCardLayout& card)
    {
        card.effect.add(ResMgr::createArma({.armaName = "shilianchou_baoguang"}));
        // Swelling and shrinking take 50 + 50 ms, the extra beat that turnAll allows a rare card.
        card.icon.run(
            scaleTo(1.15f, 50ms).then(scaleTo(1, 50ms)).then(call([this, &card] { turn(card, true); })));
    }
    void turn(ShopZhaojiangCardLayout& card, bool rare)
    {
        // Handed to flipCard instead of being done here, so the back stays in sight until the flip
        // calls for the change. Only a rare card keeps a light and a lasting effect.
        const auto face = [&card, rare] {
            card.back.hide();
            card.face.show();
            card.light.setVisible(rare);
            if (rare)
                card.effect.add(ResMgr::createArma({.armaName = "shilianchou_xunhuan", .isRetain = true}));
        };
        ResMgr::flipCard(card.icon, face, s_beat);
    }

    // Adding to the end of a deque leaves references to earlier cards valid while deal goes on.
    // The callbacks of turnAll hold cards by reference too, so none may be taken out later.
    std::deque<ShopZhaojiangCardLayout> m_cards;
    ShopZhaojiangTenLayout m_layout{addFrame(size())};
};

}

void closeRecruited()
{
    // Without a shown result nothing happens.
    if (Node* const shown = Stage::get().scene()->find(s_name))
        static_cast<ShadeLayer*>(shown)->close();
}

void openRecruited(Game& game, Recruited result, std::function<void()> closed)
{
    // Looked up before the new layer opens, as both bear the same name and a later search could
    // find the wrong one. It is closed only after the new one is open.
    Node* const before = Stage::get().scene()->find(s_name);
    // Read now, because the result is moved away below.
    const int points = result.points;
    if (result.heroes.size() > 1)
        openPopup(std::make_unique<TenRecruited>(game, std::move(result)), std::move(closed));
    else
        openPopup(std::make_unique<OneRecruited>(game, std::move(result)), std::move(closed));
    if (before)
        static_cast<ShadeLayer*>(before)->close();
    // With 12 points the tip ends in 12; with none there is no tip.
    if (points > 0)
        show_low_tip(common::getLanguageString("@LuckyPlus") + std::to_string(points));
}
