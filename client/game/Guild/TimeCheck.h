// A time that is left until the server decides something. Once it is over the server is asked, without
// covering the screen, until it has an answer. That one tells how many seconds are left after all, or nothing
// any more:
//
//     checkTime(m_game, m_layout.time, reply.seconds, Guild::updateUnionLeader(),
//         [this](const SeatTime& time) { return time.seconds; });
#pragma once

#include "game/Game.h"
#include "utility/Func.h"

using TimeWords = std::function<std::string(int64_t left)>;

template <class M, class Told>
void askTime(Game& game, Label& label, const M& question, const Told& told, const TimeWords& words)
{
    const auto later = [=, &game, &label] {  // "Still running" with no time left is no end.
        label.after(5s, [=, &game, &label] { askTime(game, label, question, told, words); });
    };
    game.server.poll(
        question, label,
        [=, &game, &label](const typename M::Reply& reply) {
            const std::optional<int64_t> seconds = told(reply);
            if (seconds && *seconds > 0)
                checkTime(game, label, *seconds, question, told, words);
            else if (seconds)
                later();
        },
        [later](const Failure&) { later(); });
}

template <class M, class Told>
void checkTime(Game& game, Label& label, int64_t seconds, const M& question, const Told& told,
    const TimeWords& words = format_time)
{
    countDown(
        label, seconds, [=, &game, &label] { askTime(game, label, question, told, words); }, words);
}
