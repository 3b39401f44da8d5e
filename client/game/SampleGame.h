// A player in the game and the local server behind him, for screens that are opened alone:
//
//     static const Sample list("MailList", [](Scene& scene) { scene.add<MailList>(SampleGame::get()); });
//
// What the player owns besides is put into his role on the server:
//
//     SampleGame::get([](Role& role) { fill(role, BAG_TYPE::daoju); })
#pragma once

#include "engine/Files.h"
#include "engine/Settings.h"
#include "game/Game.h"
#include "network/Servers.h"
#include "server/Server.h"
#include "server/game/Player.h"

class SampleGame final : public Node {
public:
    SampleGame()
    {
        setName(s_name);
        Files::setWritableFolder(std::filesystem::temp_directory_path() / "shoudenglu-sample");
        Servers::setAll(m_server.address());
    }
    ~SampleGame() override { Servers::setAll({}); }

    static Game& get(const std::function<void(Role&)>& change = {})
    {
        Node& overlay = Stage::get().overlay();
        Node* made = overlay.find(s_name);
        SampleGame& sample = made ? static_cast<SampleGame&>(*made) : overlay.add<SampleGame>();
        sample.enter(change);
        return sample.m_game;
    }

private:
    void enter(const std::function<void(Role&)>& change)
    {
        const auto visitor = m_server.enter("燕归来", [&](Role& role) {
            role.get<Profile>() = {.level = 12, .exp = 320, .vip = 6};
            role.get<Purse>() = {.gold = 12860, .silver = 986400};
            if (change)
                change(role);
        });
        Settings::set("accid", visitor.account);
        Player& player = m_game.player;
        player.m_uid = visitor.account;
        player.m_sessionID = visitor.secret;
        player.m_serverKey = visitor.serverKey;
        player.SERVER_URL = m_server.address() + "/";
        player.init({.name = "燕归来",
            .level = 12,
            .gold = 12860,
            .silver = 986400,
            .resisVal = 50,
            .physVal = 150,
            .attack = 186520});
    }

    static constexpr std::string_view s_name = "SampleGame";
    Server m_server;
    Game m_game;
};
