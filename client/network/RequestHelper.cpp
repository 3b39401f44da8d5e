#include "network/RequestHelper.h"

#include "data/Texts.h"
#include "data/data_error_error.h"
#include "data/data_langinfo.h"
#include "engine/Log.h"
#include "network/Servers.h"
#include "network/messages/usr.h"

#include <array>

namespace {

constexpr int s_tooFast = 10000;  // The player is left in peace.

// Refusals after which only a new login helps.
std::string_view reasonToLeave(const Failure& failure)
{
    if (failure.why != Failure::Refused || failure.reply.has("0"))
        return {};
    switch (failure.code) {
    case 100011:
        return "@chongxindl";
    case 100014:
        return "@banbencw";
    case 101:
        return "@HintSDKError";
    }
    return {};
}

// Whichever request hears of it first leads back, and no other says it again. What goes on in the background
// until the next login, without a session, says nothing either.
void leave(RequestHelper& server, std::string_view reason, const std::string& session, bool waited)
{
    static std::weak_ptr<bool> s_stands;  // The alert, until it is pressed or gone.
    static std::string s_ended;
    const auto before = s_stands.lock();
    if ((before && *before) || (!waited && (session.empty() || s_ended == session)))
        return;
    const auto stands = std::make_shared<bool>(true);
    s_stands = stands;
    s_ended = session;
    Voice::get().alert({"@Hint", std::string(reason), "@OK", server.life().bind([&server, stands] {
                            *stands = false;
                            server.stateWanted.emit(GAME_STATE::STATE_VERSIONCHECK);
                        })});
}

// Some refusals tell nothing about what is shown.
bool mayBeOutdated(const Failure& failure)
{
    return failure.why == Failure::Refused && failure.code != s_tooFast && reasonToLeave(failure).empty();
}

// Only for the player's eyes: an unknown code says at least which one it is.
std::string readable(const Refusal& refusal)
{
    if (refusal.code == s_tooFast)
        return {};
    if (const auto* row = table<data_error_error>().find(refusal.code))
        return common::fill(row->prompt, refusal.text);
    if (refusal.code == 0)
        return refusal.text;
    const std::string* unknown = settings<data_langinfo>().find("cuo");
    return (unknown ? *unknown : "") + std::to_string(refusal.code);
}

int64_t nextTurn()
{
    static int64_t s_turn = 0;
    return ++s_turn;
}

// Answers come in any order. What a later question has told, the answer to an earlier one leaves as it is.
PlayerNumbers newOf(PlayerNumbers numbers, int64_t turn)
{
    auto& [silver, gold, zhanli, naili, maxNaili, tili, maxTili, exp, maxExp, lv, vip, name, hasBuyGold]
        = numbers;
    const auto look = [turn](auto&... all) {
        static std::array<int64_t, sizeof...(all)> s_toldIn{};  // In which turn each was.
        auto toldIn = s_toldIn.begin();
        const auto lookAt = [&](auto& number, int64_t& latest) {
            if (number && turn < latest)
                number.reset();
            else if (number)
                latest = turn;
        };
        (lookAt(all, *toldIn++), ...);
    };
    look(silver, gold, zhanli, naili, maxNaili, tili, maxTili, exp, maxExp, lv, vip, name, hasBuyGold);
    return numbers;
}

Failure failureOf(const GameHTTPNetWork::Outcome& outcome)
{
    using Kind = GameHTTPNetWork::Outcome::Kind;
    if (outcome.kind != Kind::Refused)
        return {.why = outcome.kind == Kind::Unsent ? Failure::Unsent : Failure::Lost};
    const Refusal refusal = Message::refused(outcome.reply).value_or(Refusal());
    return {Failure::Refused, refusal.code, readable(refusal), outcome.reply};
}

}

void Failure::tip() const
{
    if (!text.empty())
        Voice::get().tip(text);
}

void Failure::alert(std::string_view title) const
{
    if (!text.empty())
        Voice::get().alert({std::string(title), text, "@OK"});
}

void RequestHelper::start(Json message, Asked asked, bool waited, const std::string& address)
{
    if (waited)
        Voice::get().wait();
    if (!asked.touched.empty())
        asked.touched.push_back(question(getBaseInfo()));  // Whatever is done may cost something.
    if (waited && !asked.touched.empty())
        asked.undo = std::exchange(ifInVain, {});
    const auto kept = std::make_shared<const Asked>(std::move(asked));
    if (!kept->touched.empty() && !m_doubted.empty())
        return makeSure([this, kept, waited] { fail(*kept, waited, {.why = Failure::Unsent}); });
    for (const Question& list : kept->touched)
        m_changing.insert(list.message.write());
    const Json asking = message;
    if (!m_session.m_uid.empty())
        message.set("acc", m_session.m_uid).set("serverKey", m_session.m_serverKey);
    GameHTTPNetWork::SendRequest(std::move(message), m_session, address, life(), kept->read,
        [this, asking, address, waited, kept, turn = nextTurn()](const GameHTTPNetWork::Outcome& outcome) {
            using Kind = GameHTTPNetWork::Outcome::Kind;
            for (const Question& list : kept->touched)
                m_changing.erase(m_changing.find(list.message.write()));
            const auto askOnceMore = [this, asking, address, waited, kept] {
                if (waited)
                    Voice::get().waitOver();
                start(asking, *kept, waited, address);
            };
            if (outcome.kind == Kind::Answered) {
                const std::string asked = asking.write();
                if (m_changing.contains(asked))  // Nobody knows whether it tells of the action already.
                    return m_onceMore.push_back(askOnceMore);
                const auto touched = m_touchedIn.find(asked);
                if (touched != m_touchedIn.end() && turn < touched->second)
                    return askOnceMore();  // It may tell what was before.
            }
            if (outcome.kind == Kind::Answered)
                if (const auto numbers = kept->changes(outcome.result)) {
                    const Question info = question(getBaseInfo());  // Which every action touches.
                    const auto touched = m_touchedIn.find(info.message.write());
                    const bool isSure
                        = m_changing.empty() && (touched == m_touchedIn.end() || turn > touched->second);
                    if (isSure || !kept->touched.empty())
                        guarded([&] { changed.emit(newOf(*numbers, turn)); });
                    else  // As above, but what a heart tells besides comes only once.
                        m_onceMore.push_back([this, info] { start(info.message, info.asked, false); });
                }
            end(*kept, waited, outcome);
            if (m_changing.empty() || !kept->touched.empty())
                for (const auto& ask : std::exchange(m_onceMore, {}))
                    ask();
        });
}

void RequestHelper::end(const Asked& asked, bool waited, const GameHTTPNetWork::Outcome& outcome)
{
    if (outcome.kind != GameHTTPNetWork::Outcome::Kind::Answered) {
        const Failure failure = failureOf(outcome);
        if (failure.why != Failure::Lost || asked.touched.empty()) {
            fail(asked, waited, failure);
            if (asked.touched.empty() || !mayBeOutdated(failure))
                return;
            // What was shown may be yesterday's. This is asked unseen, and holds up nothing.
            for (const Question& list : asked.touched)
                start(list.message, list.asked, false);
            return;
        }
        doubt(asked.touched);
        return makeSure([this, asked, waited, failure] { fail(asked, waited, failure); });
    }
    for (const Question& list : asked.touched)
        m_touchedIn[list.message.write()] = nextTurn();
    if (waited)
        Voice::get().waitOver();
    for (const std::type_info* type : {&outcome.result.type(), &asked.message.type()})
        if (const auto keepers = m_replies.find(*type); keepers != m_replies.end())
            guarded([&] { keepers->second.emit(outcome.result, asked.message); });
    if (!asked.owner.expired())
        asked.answered(outcome.result);
}

void RequestHelper::fail(const Asked& asked, bool waited, Failure failure)
{
    if (asked.undo)
        asked.undo(failure.why);
    if (waited)
        Voice::get().waitOver();
    if (const auto reason = reasonToLeave(failure); !reason.empty()) {
        leave(*this, reason, m_session.m_serverKey, waited);
        failure.text.clear();
    }
    const Failure told = failure;
    if (waited)
        tell(failure);
    if (!asked.owner.expired())
        asked.failed(failure);
    if (const auto keepers = m_replies.find(typeid(Failure)); keepers != m_replies.end())
        guarded([&] { keepers->second.emit(told, asked.message); });
}

void RequestHelper::doubt(const std::vector<Question>& lists)
{
    for (const Question& list : lists)
        m_doubted.insert_or_assign(list.message.write(), list);
}

void RequestHelper::makeSure(std::function<void()> then)
{
    const auto left = std::make_shared<size_t>(m_doubted.size());
    for (auto [name, list] : std::map(m_doubted)) {
        const auto ended = [this, name = name, left, then](bool sure) {
            if (sure)
                m_doubted.erase(name);
            if (--*left == 0)
                then();
        };
        list.asked.answered = [ended](const std::any&) { ended(true); };
        // A refusal is an answer too: there is no such list for this player any more.
        list.asked.failed = [ended](const Failure& failure) { ended(failure.why == Failure::Refused); };
        start(list.message, list.asked, false);
    }
}

void RequestHelper::tell(Failure& failure)
{
    Voice& voice = Voice::get();
    voice.release();
    if (failure.why != Failure::Refused)
        return Servers::tellSilence("@wangluoyc");
    if (failure.reply.has("0") || failure.code == 0)
        return;  // Each screen has its own way of telling these.
    failure.tip();
    failure.text.clear();
}

void RequestHelper::forget()
{
    m_life = std::make_unique<Life>();
    m_doubted.clear();
    m_touchedIn.clear();
    m_changing.clear();
    m_onceMore.clear();
    Voice::get().release();
}
