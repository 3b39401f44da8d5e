// A player in the game who takes his time: he waits for what he wants to press, and until it has stopped
// moving.
//     struct BagTest : PlayerTest { ... };
//     tap("@Use"), tapNamed("closeBtn"), tapBeside("热包子", "buyBtn");
// `player.tap` presses at once.
#pragma once

#include "engine/Clock.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"

class PlayerTest : public GameTest {
protected:
    void tap(std::string_view text)
    {
        EXPECT_TRUE(player.waitFor(text)) << text;
        rest();
        EXPECT_TRUE(player.tap(text)) << text;
    }
    void tapNamed(std::string_view node)
    {
        rest();
        EXPECT_TRUE(player.tapNamed(node)) << node;
    }
    void tapBeside(std::string_view text, std::string_view node)  // In the row that tells it.
    {
        ASSERT_TRUE(player.waitFor(text)) << text;
        rest();
        const Node* row = player.find(text);
        while (row && !row->find(node))
            row = row->parent();
        ASSERT_TRUE(row) << node;
        player.tap(row->find(node)->screenBounds().middle());
    }
    void rest() { player.pass(600ms); }  // Nobody presses while a window is still growing.
    std::string shown(std::string_view label) { return scene().find(label)->readable(); }

    // Skips a fight until one of these texts can be read.
    template <class... Text> bool skipFight(const Text&... ends)
    {
        return comes([&] { return player.tapNamed("jumpBtn"), (player.sees(ends) || ...); }, 100ms);
    }
    void endFight()  // Against a player, won or lost, up to where it began.
    {
        ASSERT_TRUE(skipFight("@PickCard", "@Replay"));
        rest();
        if (player.sees("@PickCard"))
            player.tap(scene().find("cards")->children().at(0)->screenBounds().middle());
        player.pass(1500ms);
        tap("@OK");
    }

    // What the server has of him.
    template <class Look> auto look(Look look)
    {
        std::invoke_result_t<Look, Role&> seen{};
        server.change(visitor, [&](Role& role) { seen = look(role); });
        return seen;
    }
    // With all that others do meanwhile, which takes longer than the client waits for an answer.
    void live(std::chrono::hours time)
    {
        Clock::pass(time);
        server.change(visitor, [](Role&) {});
    }

    // Without a screen.
    template <class M> typename M::Reply ask(const M& message)
    {
        const auto [reply, refused] = answer(message);
        EXPECT_TRUE(reply) << refused;
        return reply.value_or(typename M::Reply());
    }
    template <class M> int refusal(const M& message) { return answer(message).second; }

    Visitor player{stage};

private:
    template <class M> std::pair<std::optional<typename M::Reply>, int> answer(const M& message)
    {
        struct Answer {
            std::pair<std::optional<typename M::Reply>, int> told;
            bool isOver = false;
        };
        const auto answer = std::make_shared<Answer>();  // Which may come after the wait for it has ended.
        game.server.send(
            message, scene(),
            [answer](const typename M::Reply& reply) {
                *answer = {{reply, 0}, true};
            },
            [answer](const Failure& failure) {
                *answer = {{std::nullopt, failure.code}, true};
            });
        EXPECT_TRUE(comes([&] { return answer->isOver; }));
        return answer->told;
    }
};
