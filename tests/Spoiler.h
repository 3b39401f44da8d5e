// A network that spoils the answers of this program's local servers, as long as the program runs:
//
//     Spoiler::get().spoilNext([](const std::string& route) { return Spoiler::Way::Lost; });
#pragma once

#include "network/Message.h"
#include "network/Wire.h"
#include "server/Dice.h"
#include "server/Network.h"

#include <condition_variable>
#include <mutex>
#include <set>

class Spoiler {
public:
    enum class Way { None, Refused, Unheard, Lost, Late, Twice, Cut, Twisted };
    static constexpr std::array names{"answered", "refused", "never heard", "done, its answer lost",
        "answered late", "done twice", "answered by half", "answered with odd values"};

    struct Exchange {
        std::string route;
        std::string message;
        Way way;
        bool again = false;  // Sent while the answer to the very same was still awaited.
    };

    static Spoiler& get()
    {
        static Spoiler s_spoiler;
        return s_spoiler;
    }

    // Asks the plan for each message until one has been spoiled.
    using Plan = std::function<Way(const std::string& route)>;
    void spoilNext(Plan plan, uint32_t seed = 1)
    {
        const std::lock_guard lock(m_mutex);
        m_plan = std::move(plan);
        m_dice = Dice(seed);
    }
    void letGo()  // What is late.
    {
        const std::lock_guard lock(m_mutex);
        m_late = false;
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
        learnForm(route, answer);
        if (way == Way::Lost)
            answer.lost = true;
        if (way == Way::Late)
            holdBack();
        if (way == Way::Twice)
            answer = haveItDone();
        if (way == Way::Cut)
            answer.body.resize(answer.body.size() / 2);
        if (way == Way::Twisted)
            if (auto reply = Wire().readReply(answer.body)) {
                Dice dice(seed);
                twist(*reply, dice);
                answer.body = Wire().writeReply(*reply);
            }
        return answer;
    }

    std::pair<Way, uint32_t> choose(const std::string& route, const Json& message)
    {
        const std::lock_guard lock(m_mutex);
        const Way way = m_plan ? m_plan(route) : Way::None;
        if (way != Way::None)
            m_plan = {};
        const std::string text = message.write();
        m_happened.push_back({route, text, way, m_late && text == m_lateMessage});
        if (way == Way::Late) {
            m_late = true;
            m_lateMessage = text;
        }
        return {way, m_dice.seed()};
    }

    // Refusals have the form of the action's other replies, so one of them must have been heard.
    void learnForm(const std::string& route, const Listener::Answer& answer)
    {
        const auto reply = Wire().readReply(answer.body);
        const std::lock_guard lock(m_mutex);
        if (reply && reply->has("0") && !reply->has("err"))
            m_numbered.insert(route);
    }
    Json refusal(const std::string& route) const
    {
        constexpr int busy = 1310;
        const std::lock_guard lock(m_mutex);
        return m_numbered.contains(route) ? Message::refusal({busy, {}}, NumberedReply())
                                          : Message::refusal({busy, {}});
    }

    void holdBack()
    {
        std::unique_lock lock(m_mutex);
        m_wake.wait_for(lock, std::chrono::seconds(5), [this] { return !m_late; });
        m_late = false;
    }

    // One value somewhere in it is missing, of another kind, or as large, small or empty as can be.
    static void twist(Json& json, Dice& dice)
    {
        if (json.size() > 0 && dice.happens(0.8)) {
            const int place = dice.below(int(json.size()));
            if (json.kind() == Json::Kind::List)
                return twist(json.edit(size_t(place)), dice);
            auto member = json.members().begin();
            for (int i = 0; i < place; i++)
                ++member;
            const std::string name((*member).name);
            if (dice.happens(0.1))
                return json.remove(name);
            return twist(json.edit(name), dice);
        }
        const std::array odd{Json(0), Json(-1), Json(1), Json(INT32_MAX), Json(INT32_MIN),
            Json(int64_t(9e15)), Json(""), Json("不"), Json(std::string(400, 'W')), Json(0.5), Json(true),
            Json::list(), Json::object()};
        const bool number = json.kind() == Json::Kind::Integer;
        if (number && dice.happens(0.8))
            json = odd[size_t(dice.below(6))];
        else if (json.kind() == Json::Kind::List && dice.happens(0.8))
            json = Json::list();
        else
            json = odd[size_t(dice.below(int(odd.size())))];
    }

    mutable std::mutex m_mutex;
    std::condition_variable m_wake;
    Plan m_plan;
    Dice m_dice{1};
    std::vector<Exchange> m_happened;
    std::set<std::string> m_numbered;
    std::string m_lateMessage;
    bool m_late = false;
};
