// A network that spoils the answers of this program's local servers, as long as the program runs:
//
//     Spoiler::get().spoilNext([](const std::string& route) { return Spoiler::Way::Lost; });
#pragma once

#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Visitor.h"
#include "network/Message.h"
#include "network/Wire.h"
#include "server/Network.h"
#include "tests/Twist.h"

#include <condition_variable>
#include <map>
#include <mutex>

class Spoiler {
public:
    enum class Way {
        None,
        Refused,
        Unheard,
        Lost,
        Late,
        Twice,
        Cut,
        Unknown,
        Huge,
        Negative,
        Many,
        Marked,
        Others,
        Fight,
        Odd,
    };
    static constexpr std::array names{"answered", "refused", "never heard", "done, its answer lost",
        "answered late", "done twice", "answered by half", "answered with unknown ids",
        "answered with huge numbers", "answered with negative numbers", "answered with thousands of rows",
        "answered with markup in its texts", "given another one's answer", "answered with a damaged fight",
        "answered with an odd value"};
    static constexpr int ways = int(names.size()) - 1;  // Besides that in which all goes well.

    struct Exchange {
        std::string route;
        std::string message;
        Way way;
        bool again = false;  // Sent while the answer to the very same was still awaited.
        bool refused = false;  // By the server itself.
    };

    // Screens ask for news as time passes, whatever is pressed.
    static bool comesByItself(std::string_view route)
    {
        return route.starts_with("broad/") || route == "usr/heart" || route == "chat/list"
            || route == "friend/updateChatList" || route == "chat/unread";
    }
    // All else that a press asks for follows from it, as the lists that an action touches.
    static const Exchange* whatHeWanted(const std::vector<Exchange>& exchanges)
    {
        const auto found = std::ranges::find_if(exchanges, [](const Exchange& exchange) {
            return !comesByItself(exchange.route) && exchange.route != "usr/playerInfo"
                && exchange.route != "help/setGuide";
        });
        return found == exchanges.end() ? nullptr : &*found;
    }

    static Spoiler& get()
    {
        static Spoiler s_spoiler;
        return s_spoiler;
    }

    // Asks the plan for each message until one has been spoiled. What is late from before isn't what he
    // awaits now: windows ask by themselves, and may do so again.
    using Plan = std::function<Way(const std::string& route)>;
    void spoilNext(Plan plan, uint32_t seed = 1)
    {
        const std::lock_guard lock(m_mutex);
        m_plan = std::move(plan);
        m_dice = Dice(seed);
        m_lateMessage.clear();
    }
    // Until nothing has been asked for a second, by a press or by itself.
    void settle(Stage& stage)
    {
        constexpr double silence = 1, longest = 60;
        const double began = Clock::steady();
        while (Clock::steady() < std::max(began, latest()) + silence && Clock::steady() < began + longest)
            Visitor(stage).turn(50ms);
    }
    void letGo()  // What is late.
    {
        const std::lock_guard lock(m_mutex);
        endLate();
        m_wake.notify_all();
    }
    bool late() const
    {
        const std::lock_guard lock(m_mutex);
        return m_late;
    }
    std::vector<Exchange> happened()  // Since the last time.
    {
        const std::lock_guard lock(m_mutex);
        return std::exchange(m_happened, {});
    }

    // What players have sent since the last time that the server can't make sense of: they read 参数错误.
    std::vector<std::string> senseless()
    {
        const std::lock_guard lock(m_mutex);
        return std::exchange(m_senseless, {});
    }

private:
    Spoiler()
    {
        Network::between
            = [this](const Json& message, const auto& haveItDone) { return answer(message, haveItDone); };
    }

    Listener::Answer answer(const Json& message, const std::function<Listener::Answer()>& haveItDone)
    {
        const std::string route = Message::route(message);
        const auto [way, seed] = choose(route, message);
        if (way == Way::Refused)
            return {.body = Wire().writeReply(refusal(route))};
        if (way == Way::Unheard)
            return {.lost = true};
        Listener::Answer answer = haveItDone();
        learn(message, answer);
        if (way == Way::Lost)
            answer.lost = true;
        if (way == Way::Late)
            holdBack();
        if (way == Way::Twice)
            answer = haveItDone();
        if (way == Way::Cut)
            answer.body.resize(answer.body.size() / 2);
        if (way >= Way::Unknown)
            if (auto reply = Wire().readReply(answer.body)) {
                Dice dice(seed);
                twist(*reply, way, dice);
                answer.body = Wire().writeReply(*reply);
            }
        return answer;
    }

    double latest() const
    {
        const std::lock_guard lock(m_mutex);
        return m_latest;
    }

    std::pair<Way, uint32_t> choose(const std::string& route, const Json& message)
    {
        const std::lock_guard lock(m_mutex);
        m_latest = Clock::steady();
        const Way way = m_plan ? m_plan(route) : Way::None;
        if (way != Way::None)
            m_plan = {};
        const std::string text = message.write();
        m_happened.push_back({route, text, way, m_late && text == m_lateMessage});
        if (way == Way::Late) {
            m_late = true;
            Http::heldBack++;
            m_lateMessage = text;
        }
        return {way, m_dice.seed()};
    }

    void learn(const Json& message, const Listener::Answer& answer)
    {
        constexpr int senseless = -2;
        const auto reply = Wire().readReply(answer.body);
        const std::lock_guard lock(m_mutex);
        if (reply && !Message::refused(*reply))
            m_replies[Message::route(message)] = *reply;
        if (const auto refused = reply ? Message::refused(*reply) : std::nullopt) {
            const std::string text = message.write();
            for (Exchange& exchange : m_happened)
                exchange.refused |= exchange.message == text;
            if (refused->code == senseless)
                m_senseless.push_back(text);
        }
    }
    // Refusals have the form of the action's other replies, so one of them must have been heard.
    Json refusal(const std::string& route) const
    {
        constexpr int busy = 1310;
        const std::lock_guard lock(m_mutex);
        const auto heard = m_replies.find(route);
        return heard != m_replies.end() && isNumbered(heard->second)
            ? Message::refusal({busy, {}}, NumberedReply())
            : Message::refusal({busy, {}});
    }
    static bool isNumbered(const Json& reply) { return reply.has("0") && !reply.has("err"); }

    void holdBack()
    {
        std::unique_lock lock(m_mutex);
        m_wake.wait_for(lock, std::chrono::seconds(5), [this] { return !m_late; });
        endLate();
    }
    void endLate()
    {
        if (std::exchange(m_late, false))
            Http::heldBack--;
    }

    void twist(Json& reply, Way way, Dice& dice) const
    {
        if (way == Way::Odd || (way == Way::Fight && !Twist::fight(reply, dice)))
            return Twist::one(reply, dice);
        const Json good = reply;
        const auto any = [](int64_t) { return true; };
        if (way == Way::Unknown)
            Twist::numbers(reply, 77777777, [](int64_t number) { return number > 100; });
        if (way == Way::Huge)
            Twist::numbers(reply, Message::most<int>, any);
        if (way == Way::Negative)
            Twist::numbers(reply, -Message::most<int>, any);
        if (way == Way::Many)
            Twist::rows(reply, 3000);
        if (way == Way::Marked)
            Twist::texts(reply, R"(<font size="9999" color="x"><a href="#v1#">%s%d</br><p)");
        if (way == Way::Others)
            reply = others(good, dice);
        for (const char* word : {"0", "err", "errCode"})  // Whether it was done.
            if (good.has(word))
                reply.set(word, good[word]);
    }
    Json others(const Json& reply, Dice& dice) const  // Of the same form.
    {
        const std::lock_guard lock(m_mutex);
        std::vector<const Json*> all;
        for (const auto& [route, heard] : m_replies)
            if (isNumbered(heard) == isNumbered(reply))
                all.push_back(&heard);
        return all.empty() ? Json::object() : *all[size_t(dice.below(int(all.size())))];
    }

    mutable std::mutex m_mutex;
    std::condition_variable m_wake;
    Plan m_plan;
    Dice m_dice{1};
    std::vector<Exchange> m_happened;
    std::map<std::string, Json> m_replies;  // The latest of each route.
    std::vector<std::string> m_senseless;
    std::string m_lateMessage;
    bool m_late = false;
    double m_latest = 0;  // When something was asked, by the clock.
};
