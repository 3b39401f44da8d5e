// A new player makes his role: first who he is, then his name.
#pragma once

#include "game/Game.h"
#include "utility/ShadeLayer.h"

#include "layouts/choosePlayer/choose_player_name_bg.h"
#include "layouts/choosePlayer/choose_player_start_bg.h"

enum class PLAYERTYPE { BOY = 1, GIRL = 2 };  // Also the hero card that stands for the player.

class ChoosePlayerNameLayer final : public ShadeLayer {
public:
    ChoosePlayerNameLayer(Game&, std::function<void()> made);

    void changeSex(PLAYERTYPE);
    void createNameLayer();
    static std::string genName(PLAYERTYPE);

private:
    class NamePage;
    void back() override { }  // There is no way round it.
    void chooseEnd(const std::string& name, bool generated);

    Game& m_game;
    const std::function<void()> m_made;
    std::optional<PLAYERTYPE> m_sex;
    ChoosePlayerChoosePlayerStartBgLayout m_layout{*this};
};
