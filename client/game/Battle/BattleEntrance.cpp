#include "game/Battle/BattleEntrance.h"

#include "engine/Log.h"
#include "utility/Effects.h"

namespace {

constexpr Seconds walkTime = 2s, breath = 1s;

void appear(BattleCard& card)
{
    card.show();
    card.stand();
}

// How a hand of so many cards lies spread: the first one's angle and place from the middle.
struct Fan {
    float angle, aside;
};
constexpr Fan fans[]{{0, 0}, {-8, -50}, {-25, -60}, {-30, -80}, {-40, -100}, {-50, -110}};

}

BattleEntrance::BattleEntrance(BattleField& field, BattlePause pause)
    : m_field(field)
    , m_pause(std::move(pause))
{
}

void BattleEntrance::arise(int way, std::function<void()> then)
{
    const auto cards = m_field.cards(OwnSide);
    if (cards.empty())
        return void(after({}, std::move(then)));
    switch (way) {
    case BattleStage::AllAtOnce:
        for (BattleCard* card : cards)
            appear(*card);
        after(500ms, std::move(then));
        return;
    case BattleStage::Flash:
        ResMgr::playSfx("fight_shanguang", ResMgr::BATTLE_SFX);
        flash(cards);
        after(800ms, std::move(then));
        return;
    case BattleStage::Fan:
        fanOut(cards);
        after(1800ms + 200ms * (cards.size() - 1), std::move(then));
        return;
    default:
        logOnce("cards can't arise in way " + std::to_string(way));
        [[fallthrough]];
    case BattleStage::OneByOne:
        return ariseOneByOne(1, std::move(then));
    }
}

void BattleEntrance::ariseOneByOne(int slot, std::function<void()> then)
{
    constexpr int last = 6;
    while (slot <= last && !m_field.card({OwnSide, slot}))
        slot++;
    if (slot > last)
        return then();
    BattleCard& card = *m_field.card({OwnSide, slot});
    card.show();
    card.act("born");
    after(200ms, [this] {  // When it touches the ground.
        ResMgr::playSfx("fight_down", ResMgr::BATTLE_SFX);
        m_field.shake(1);
    });
    after(700ms, [=, this] {
        m_pause(BattleMoment::AfterOneArose, slot, life().bind([=, this] { ariseOneByOne(slot + 1, then); }));
    });
}

// They grow out of light.
void BattleEntrance::flash(const std::vector<BattleCard*>& cards)
{
    for (BattleCard* card : cards) {
        auto light = ResMgr::createArma({.armaName = "kapaichuxian"});
        light->setPosition(m_field.points().slot(card->place()));
        m_field.stage().add(std::move(light), BattleField::Cards - 10);
        card->run(delay(100ms)
                      .then(call([card] {
                          card->setScale(0.1f);
                          appear(*card);
                      }))
                      .then(scaleTo(1, 200ms).ease(Ease::BackOut)));
    }
}

// Dealt like a hand of cards: gathered below, spread, and thrown one after the other onto their places.
void BattleEntrance::fanOut(const std::vector<BattleCard*>& cards)
{
    const size_t count = cards.size();
    const Fan first = fans[std::min(count, std::size(fans)) - 1];
    const Vec2 middle{m_field.size().width / 2, m_field.size().height / 4};
    for (size_t i = 0; i < count; i++) {
        BattleCard* card = cards[i];
        const float part = count > 1 ? 1 - 2 * float(i) / float(count - 1) : 0;  // From 1 to -1.
        const float angle = first.angle * part;
        const Vec2 home = m_field.points().slot(card->place()),
                   spread = middle + Vec2{first.aside * part, -0.7f * std::abs(angle)};
        appear(*card);
        card->setPosition(middle.x, 0);
        card->run(
            delay(500ms)
                .then(moveTo(middle, 100ms))
                .then(moveTo(spread, 200ms).with(rotateTo(angle, 200ms)))
                .then(delay(200ms + 200ms * i))
                .then(moveTo(home + Vec2{0, 30}, 100ms).with(rotateTo(0, 100ms)).with(scaleTo(1.4f, 100ms)))
                .then(delay(500ms))
                .then(moveTo(home, 200ms).with(scaleTo(1, 200ms)))
                .then(call([this] {
                    ResMgr::playSfx("fight_down", ResMgr::BATTLE_SFX);
                    m_field.shake(1);
                })));
    }
}

std::vector<BattleCard*> BattleEntrance::cards(Who who) const
{
    return who == Who::Both ? m_field.cards() : m_field.cards(who == Who::Own ? OwnSide : FoeSide);
}

void BattleEntrance::walk(int way, Who who, std::function<void()> then)
{
    const auto own = who == Who::Foes ? std::vector<BattleCard*>() : m_field.cards(OwnSide);
    const auto foes = who == Who::Own ? std::vector<BattleCard*>() : m_field.cards(FoeSide);
    if (way == BattleStage::Advance && who == Who::Foes)
        way = BattleStage::FoesWalk;
    const auto stand = [=, this] {
        for (BattleCard* card : cards(who))
            if (card->visible())
                card->stand();
        ResMgr::playSfx("walk05", ResMgr::SKILL_SFX);
        after(breath, then);
    };
    const auto comeDown = [&] {
        for (BattleCard* card : foes) {
            card->setPosition(m_field.points().slot(card->place()) + Vec2{0, m_field.step()});
            card->run(moveBy({0, -m_field.step()}, walkTime));
            appear(*card);
        }
    };
    switch (way) {
    case BattleStage::Advance:
        comeDown();
        stride(own, own.size());
        m_field.advance(walkTime);
        after(walkTime, stand);
        return;
    case BattleStage::FoesWalk:
        if (foes.empty())
            break;
        comeDown();
        stride(foes, std::max<size_t>(m_field.cards(OwnSide).size(), 1));
        after(walkTime, stand);
        return;
    case BattleStage::FoesFlash:
        if (foes.empty())
            break;
        flash(foes);
        after(800ms, std::move(then));
        return;
    default:
        logOnce("foes can't come in way " + std::to_string(way));
        [[fallthrough]];
    case BattleStage::Stand:
        for (BattleCard* card : foes)
            appear(*card);
    }
    after({}, std::move(then));
}

void BattleEntrance::stride(const std::vector<BattleCard*>& cards, size_t stepsASound)
{
    for (BattleCard* card : cards)
        if (card->visible())
            card->walk(life().bind([this, stepsASound] {
                if (++m_steps % stepsASound == 0)
                    ResMgr::playSfx("walk0" + std::to_string(m_sound++ % 5 + 1), ResMgr::SKILL_SFX);
            }));
}
