// A tab of the war of servers. The scene makes it when it is opened for the first time, and has it ask()
// whenever it is shown. It names the question whose answers it shows, by onReply, also after a lost action.
#pragma once

#include "engine/Node.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/kuafu/WarModel.h"

class WarPage : public Node {
public:
    struct Place {
        Game& game;
        Size size;
    };
    explicit WarPage(const Place& place)
        : m_game(place.game)
        , m_war(place.game.get<WarModel>())
    {
        setSize(place.size);
    }
    virtual void ask() { m_refresher.askSeen(); }
    virtual void follow(WarStage) { }  // When it is opened, and when the season has gone on.

protected:
    Game& m_game;
    WarModel& m_war;
    Refresher& m_refresher{add<Refresher>(m_game)};
};

std::unique_ptr<WarPage> makeSelection(const WarPage::Place&);
std::unique_ptr<WarPage> makeRanking(const WarPage::Place&);
std::unique_ptr<WarPage> makePrestigeShop(const WarPage::Place&);
std::unique_ptr<WarPage> makePastChampions(const WarPage::Place&);
std::unique_ptr<WarPage> makeChampions(const WarPage::Place&);  // Of this season.
std::unique_ptr<WarPage> makeSignUp(const WarPage::Place&);
std::unique_ptr<WarPage> makeSchedule(const WarPage::Place&);

std::string seasonTitle(int season);
// Those rows of data_kuafu_jiangli_kuafu_jiangli: 1 for the selection, 2 and 3 for the divisions of the
// finals.
void showWarRewards(Game&, const std::vector<int>& kinds, std::string_view caption);
