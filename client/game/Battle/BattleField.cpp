#include "game/Battle/BattleField.h"

#include "engine/Layout.h"
#include "engine/Stage.h"
#include "utility/Effects.h"

#include <algorithm>

BattleField::BattleField(const BattleStage& stage)
    : m_points(Stage::get().size())
{
    setSize(Stage::get().size());
    placeGround(stage);
}

void BattleField::placeGround(const BattleStage& stage)
{
    Node& ground = Layout(m_layout.moveBgNode, "battle_bg/" + stage.ground).root();
    const float height = ground.size().height;
    m_step = stage.moveRate * height;
    const auto steps = float(std::ranges::count(stage.walks, int(BattleStage::Advance)));
    // After the last step its upper edge stands at the screen's.
    ground.setPosition(size().width / 2, size().height - height + steps * m_step);
    // A little larger than the screen, so that no edge shows when it shakes.
    constexpr float larger = 1.04f;
    m_layout.moveBgNode.setScale(larger);
    m_layout.moveBgNode.setPosition(m_points.middle() * (1 - larger));
}

// --- Cards ---

BattleCard& BattleField::put(BattleCard::Params params)
{
    const BattlePlace place = params.place;
    if (BattleCard* before = card(place))
        remove(*before);
    BattleCard& made = stage().add(std::make_unique<BattleCard>(std::move(params)), Cards);
    made.setPosition(m_points.slot(place));
    made.hide();
    m_cards[place] = &made;
    return made;
}

BattleCard* BattleField::card(BattlePlace place) const
{
    const auto found = m_cards.find(place);
    return found == m_cards.end() ? nullptr : found->second;
}

std::vector<BattleCard*> BattleField::cards(int side) const
{
    std::vector<BattleCard*> all;
    for (const auto& [place, card] : m_cards)
        if (place.side == side)
            all.push_back(card);
    return all;
}

std::vector<BattleCard*> BattleField::cards() const
{
    std::vector<BattleCard*> all;
    for (const auto& [place, card] : m_cards)
        all.push_back(card);
    return all;
}

void BattleField::remove(BattleCard& card)
{
    m_cards.erase(card.place());
    card.remove();
}

void BattleField::sendHome(BattleCard& card, Seconds time)
{
    card.stopActions();
    card.run(moveTo(m_points.slot(card.place()), time).with(rotateTo(0, time)).then(call([&card] {
        card.setZ(Cards);
    })));
}

void BattleField::die(BattleCard& card)
{
    card.setLife(0);
    card.clearBuffs();
    card.hide();
    auto pieces = ResMgr::createArma({.armaName = "siwang_qishou"});  // The card bursts, a light rises.
    pieces->setScale(0.7f);
    pieces->setPosition(card.position());
    stage().add(std::move(pieces), Cards);
    ResMgr::playSfx("death", ResMgr::SKILL_SFX);
}

// --- The ground ---

void BattleField::advance(Seconds time)
{
    m_layout.moveBgNode.run(moveBy({0, -m_step * m_layout.moveBgNode.scaleY()}, time));
}

float BattleField::step() const
{
    return m_step;
}

void BattleField::shake(int id)
{
    ResMgr::shakeScr(stage(), id);
}

void BattleField::darken(Seconds fade, Seconds stay, BattlePlace lit)
{
    constexpr float darkest = 250.f / 255, shadow = 0.6f;
    const float whole = (2 * fade + stay).count();
    Node& mask = m_layout.maskLayer;
    mask.stopActions();
    mask.show();
    mask.run(over(Seconds(whole), [=, this](Node& it, float part) {
        const float passed = part * whole, left = whole - passed;
        const float dark = std::clamp(std::min(passed, left) / fade.count(), 0.f, 1.f);
        it.setOpacity(darkest * dark);
        const auto light = uint8_t(255 * (1 - shadow * dark));
        for (BattleCard* card : cards())
            card->setTint(card->place() == lit ? Color() : Color{light, light, light});
    }).then(::hide()));
}
