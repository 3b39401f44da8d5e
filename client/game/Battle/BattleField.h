// The field of a fight: the ground, the cards in their places, and what is put before and behind them.
#pragma once

#include "game/Battle/BattleCard.h"
#include "game/Battle/BattleStage.h"

#include "layouts/battle/battle_layer.h"

class BattleField final : public Node {
public:
    enum Depth { BehindCards = 75, Cards = 100, Helper = 120, Acting = 200, Effects = 3000, Captions = 3100 };

    explicit BattleField(const BattleStage&);

    const BattlePoints& points() const { return m_points; }
    Node& stage() { return m_layout.shakeNode; }  // What is put here shakes with the field.
    BattleBattleLayerLayout& layout() { return m_layout; }

    BattleCard& put(BattleCard::Params);  // In place of who stands there. Unseen until it is shown.
    BattleCard* card(BattlePlace) const;  // Also a dead one, who is hidden.
    std::vector<BattleCard*> cards(int side) const;  // In the order of their places.
    std::vector<BattleCard*> cards() const;
    void remove(BattleCard&);

    void sendHome(BattleCard&, Seconds);
    void die(BattleCard&);

    // The ground goes down, and the team seems to advance.
    float step() const;
    void advance(Seconds);

    void shake(int shake);  // By a blow or an effect; never by two at once.
    void darken(Seconds fade, Seconds stay, BattlePlace lit);  // All but one.

private:
    void placeGround(const BattleStage&);

    BattlePoints m_points;
    BattleBattleLayerLayout m_layout{*this};
    std::map<BattlePlace, BattleCard*> m_cards;
    float m_step = 0;
    // Signs of blows and talents come and go; their pages stay.
    const std::shared_ptr<const Frame> m_signs[2]{
        Pictures::get("battle_total.png"), Pictures::get("image_name/talent_image/bg_atk.png")};
};
