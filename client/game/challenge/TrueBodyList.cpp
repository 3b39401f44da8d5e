// True bodies, two in a row. Each is met by a team of its own, which is remembered on this device.
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "engine/Settings.h"
#include "game/Battle/Battle.h"
#include "game/Game.h"
#include "game/challenge/DungeonCards.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/Fights.h"
#include "game/challenge/Lists.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/challenge/challenge_zhenshen_item.h"

namespace {

using TrueBody = data_zhenshenfuben_zhenshenfuben;
using Dungeon = TrueBodies::Dungeon;

// Two places that are filled again for other dungeons. Each press handler knows only its place and
// reads m_dungeons when the press comes, so it opens what the place shows now.
class PortraitRow final : public Node {
public:
    explicit PortraitRow(const std::function<void(const Dungeon&)>& open)
    {
        for (size_t i = 0; i < m_dungeons.size(); i++)
            addPressListener(*m_layout.place[i], [this, i, open] { open(m_dungeons[i]); });
    }
    void refresh(const std::vector<Dungeon>& all, size_t first)
    {
        for (size_t i = 0; i < m_dungeons.size(); i++) {
            // With 5 dungeons the third row starts at 4: its first place shows the last dungeon
            // and its second is hidden, because 5 is past the end. A hidden place keeps its old
            // entry in m_dungeons.
            m_layout.place[i]->setVisible(first + i < all.size());
            if (first + i < all.size())
                show(i, all[first + i]);
        }
    }

private:
    void show(size_t i, const Dungeon& dungeon)
    {
        m_dungeons[i] = dungeon;
        const auto& row = table<TrueBody>().get(dungeon.id);
        const Size window = m_layout.portrait[i]->size();
        m_layout.hero[i]->setPicture("hero/large/" + row.icon + ".png");
        // cutX and cutY move the picture away from the middle of its window. In a window of 200 by
        // 300, a cut of 10 and -20 puts it at 110 and 130.
        m_layout.hero[i]->setPosition(
            window.width / 2 + float(row.cutX), window.height / 2 + float(row.cutY));
        m_layout.name[i]->setText(row.name);
        m_layout.layer[i]->setVisible(dungeon.state != Dungeon::Open);
    }

    std::array<Dungeon, 2> m_dungeons;
    ChallengeChallengeZhenshenItemLayout m_layout{*this};
};

class TrueBodyList final : public Node {
public:
    TrueBodyList(Game& game, Size size)
        : m_game(game)
        , m_model(game.get<DungeonModel>())
        , m_list((setSize(size),
              addRows<PortraitRow>(
                  *this, 0,
                  [this](PortraitRow& row, int index) {
                      // Row 0 starts at dungeon 0, row 1 at 2, row 2 at 4.
                      row.refresh(m_model.trueBodies.all, size_t(index) * 2);
                  },
                  [this] {
                      return std::make_unique<PortraitRow>([this](const Dungeon& dungeon) { open(dungeon); });
                  })))
    {
        refresh();
        m_model.changed.connect(*this, [this] { refresh(); });
    }

private:
    void refresh()
    {
        // Rounded up, so that an odd one gets a row too: 5 dungeons make 3 rows, 4 make 2 and none
        // make 0.
        m_list.resetListByNumChange(int(m_model.trueBodies.all.size() + 1) / 2);
        // A dungeon's state can change while the number of rows stays the same, so the rows are
        // drawn again as well.
        m_list.reloadData();
    }

    void open(const Dungeon& dungeon)
    {
        // A closed dungeon is told before missing tries, so nothing is sent for either.
        if (dungeon.state != Dungeon::Open)
            return show_tip_label("@zhenshenerror1");
        if (m_model.trueBodies.left < 1)
            return show_tip_label("@zhenshenerror2");
        // dungeon refers to the row's own entry, which a refresh may overwrite before the reply
        // comes. That is why the closure takes a copy of the id.
        m_game.server.send(
            challengeFuben::actDetail{dungeon.id, challengeFuben::trueBodySystem}, *this,
            [this, id = dungeon.id](const ActivityDetailReply& detail) { choose(id, detail); },
            [](const Failure& failure) { failure.tip(); });
    }

    void choose(int id, const ActivityDetailReply& detail)
    {
        const auto& row = table<TrueBody>().get(id);
        // A team that was never saved or can't be read starts empty. chosen is bound to this
        // list's life, since the team screen holds it and may call it much later.
        chooseTeam(m_game,
            {.heroes = heroesOf(detail),
                .team = readTeam(Settings::text(memo(id))).value_or(std::vector<TeamSlot>()),
                .hint = row.recommend,
                .keepsLead = row.lead_role == 1,
                .needed = row.cardId,
                .withoutNeeded = "@zhenshenerror3",
                .chosen = life().bind([this, id](const std::vector<TeamSlot>& team) { meet(id, team); })});
    }

    void meet(int id, const std::vector<TeamSlot>& team)
    {
        // The 1 asks for the first wave, while the team screen is still open. Only an answer saves
        // the team, closes that screen and opens the battle; after a refusal the player is still
        // at his choice.
        const challengeFuben::rbPveBattle message{id, 1, written(team)};
        m_game.server.send(
            message, *this,
            [this, message](const DungeonFought& first) {
                // message.fmt is the written form that was sent, and choose reads the same text
                // back the next time.
                Settings::set(memo(message.id), message.fmt);
                Settings::flush();
                leaveTeam();
                meetTrueBody(m_game, message, first);
            },
            [this](const Failure& failure) {
                askAfterFight(m_game);
                failure.tip();
            });
    }

    // Account, server and dungeon are all in the key, so players who share a device don't get each
    // other's teams. Account 77 on server 3 gets zhenshen_fmt_77_3_12 for dungeon 12. Another form
    // of the key would lose the teams already saved.
    std::string memo(int id) const
    {
        return "zhenshen_fmt_" + m_game.player.m_uid + "_" + std::to_string(m_game.player.m_serverID) + "_"
            + std::to_string(id);
    }

    Game& m_game;
    DungeonModel& m_model;
    TableViewExt& m_list;
};

}

std::unique_ptr<Node> makeTrueBodyList(Game& game, Size size)
{
    return std::make_unique<TrueBodyList>(game, size);
}
