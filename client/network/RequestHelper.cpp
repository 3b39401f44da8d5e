#include "network/RequestHelper.h"

#include "constant/FeatureSwitches.h"
#include "data/Texts.h"
#include "data/data_error_error.h"
#include "data/data_langinfo.h"
#include "engine/Log.h"
#include "engine/Stage.h"
#include "network/Servers.h"
#include "network/messages/usr.h"

#include <cstdlib>

namespace {

constexpr int s_tooFast = 10000;  // The player is left in peace.
constexpr int s_busy = 1310;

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

// The alert that leads back to the login, until it is pressed or gone.
std::weak_ptr<bool> s_alert;
bool isLedBack()
{
    const auto stands = s_alert.lock();
    return stands && *stands;
}

// Whichever request hears of it first leads back, and no other says it again. What goes on in the background
// until the next login, without a session, says nothing either.
void leave(RequestHelper& server, std::string_view reason, const std::string& session, bool waited)
{
    static std::string s_ended;
    if (isLedBack() || (!waited && (session.empty() || s_ended == session)))
        return;
    const auto stands = std::make_shared<bool>(true);
    s_alert = stands;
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

Failure failureOf(const GameHTTPNetWork::Outcome& outcome)
{
    using Kind = GameHTTPNetWork::Outcome::Kind;
    if (outcome.kind != Kind::Refused)
        return {.why = outcome.kind == Kind::Unsent ? Failure::Unsent : Failure::Lost};
    const Refusal refusal = Message::refused(outcome.reply).value_or(Refusal());
    return {Failure::Refused, refusal.code, readable(refusal), outcome.reply};
}

// These aren't asked for once more: an act that touches nothing, as a line in the chat, would be done twice,
// and what a heart tells besides comes only once.
bool isToldOnce(const std::any& reply)
{
    const std::type_info& type = reply.type();
    return type == typeid(Done<NumberedReply>) || type == typeid(Done<ReturnReply>)
        || type == typeid(Done<FlatReply>) || type == typeid(HeartReply);
}

// At the login it waits on.
void askLater(
    std::chrono::seconds wait, const Life& life, std::function<bool()> isInGame, std::function<void()> ask)
{
    Stage::get().overlay().after(
        wait, life.bind([=, &life] { isInGame() ? ask() : askLater(wait, life, isInGame, ask); }));
}

// In a developer's build, one that has such a field already is named: whoever wrote it means something else.
void setSender(Json& message, const Session& session)
{
    for (const auto& [field, value] :
        {std::pair("acc", &session.m_uid), std::pair("serverKey", &session.m_serverKey)}) {
        const std::string written = message[field].plain();
        if (GAME_DEBUG && !written.empty() && written != *value) {
            logLine(Message::route(message) + " has a field " + field + ", which says who sends it");
            std::abort();
        }
        message.set(field, *value);
    }
}

}

bool Failure::isNews() const
{
    return why == Refused && code != s_busy && code != s_tooFast;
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

RequestHelper::RequestHelper(const Session& session)
    : m_session(session)
    , m_doubt(question(getBaseInfo()), [this](std::chrono::seconds wait, std::function<void()> ask) {
        askLater(
            wait, life(), [this] { return isInGame(); }, std::move(ask));
    })
{
}

// A refusal may be an answer too: there is no such list for this player any more.
Doubt::End RequestHelper::endOf(const Failure& failure)
{
    if (failure.why != Failure::Refused)
        return Doubt::End::Silent;
    return failure.isNews() && reasonToLeave(failure).empty() ? Doubt::End::Told : Doubt::End::PutOff;
}

bool RequestHelper::isInGame() const
{
    return !m_session.m_serverKey.empty() && !isLedBack();
}

void RequestHelper::lookAgain()
{
    if (isInGame())
        m_doubt.makeSure();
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
    if (kept->isAction && m_doubt.any())  // He pressed looking at what was before.
        return m_doubt.makeSure([this, kept, waited](bool isSure) {
            fail(*kept, waited, {.why = Failure::Unsent, .text = isSure ? "@LookAgain" : ""});
        });
    if (kept->isAction)
        m_doubt.begin(kept->touched);
    put(message, kept, waited, address);
}

void RequestHelper::put(
    const Json& message, std::shared_ptr<const Asked> kept, bool waited, const std::string& address)
{
    Json sent = message;
    if (!m_session.m_uid.empty())
        setSender(sent, m_session);
    GameHTTPNetWork::SendRequest(
        std::move(sent), m_session, address, life(), kept->read,
        [this, message, address, waited, kept, turn = m_doubt.turn()](
            const GameHTTPNetWork::Outcome& outcome) {
            using Kind = GameHTTPNetWork::Outcome::Kind;
            const bool isAnswered = outcome.kind == Kind::Answered;
            if (kept->isAction && outcome.kind == Kind::Lost)
                doubt(kept->touched);
            if (kept->isAction)
                m_doubt.end(kept->touched, isAnswered);
            const std::string name = message.write();
            if (isAnswered && !kept->isAction && !isToldOnce(outcome.result) && !m_doubt.believes(name, turn))
                return m_doubt.askOnceMore(
                    name, [this, message, kept, waited, address] { put(message, kept, waited, address); });
            if (!kept->isAction && (isAnswered || endOf(failureOf(outcome)) == Doubt::End::Told))
                m_doubt.told(name, turn);
            if (isAnswered)
                takeNumbers(*kept, outcome.result, turn);
            end(*kept, waited, outcome);
        },
        kept->patience);
}

void RequestHelper::takeNumbers(const Asked& asked, const std::any& reply, int64_t turn)
{
    const auto numbers = asked.changes(reply);
    if (!numbers)
        return;
    const Doubt::Question info = question(getBaseInfo());  // Which every action touches.
    if (asked.isAction || m_doubt.isOfNow(info.name, turn))
        changed.emit(m_doubt.news(*numbers, turn));
    else  // What a heart tells besides comes only once.
        m_doubt.askOnceMore(info.name, [info] { info.ask(GameHTTPNetWork::patience, [](Doubt::End) {}); });
}

void RequestHelper::end(const Asked& asked, bool waited, const GameHTTPNetWork::Outcome& outcome)
{
    if (outcome.kind != GameHTTPNetWork::Outcome::Kind::Answered) {
        const Failure failure = failureOf(outcome);
        if (failure.why == Failure::Lost && asked.isAction)
            return m_doubt.makeSure([this, asked, waited, failure](bool) { fail(asked, waited, failure); });
        fail(asked, waited, failure);
        if (mayBeOutdated(failure))  // This is asked unseen, and holds up nothing.
            for (const Doubt::Question& list : asked.touched)
                list.ask(GameHTTPNetWork::patience, [](Doubt::End) {});
        return;
    }
    if (waited)
        Voice::get().waitOver();
    for (const std::type_info* type : {&outcome.result.type(), &asked.message.type()})
        if (const auto keepers = m_replies.find(*type); keepers != m_replies.end())
            keepers->second.emit(outcome.result, asked.message);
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
        keepers->second.emit(told, asked.message);
}

void RequestHelper::doubt(const Doubt::Questions& touched)
{
    m_doubt.add(touched);
    std::erase_if(m_owned, [](const auto& list) { return list.first.expired(); });
    for (const auto& [keeper, list] : m_owned)
        m_doubt.add({list});
}

void RequestHelper::tell(Failure& failure)
{
    Voice& voice = Voice::get();
    voice.release();
    if (failure.why != Failure::Refused) {
        const std::string text = std::exchange(failure.text, {});
        return text.empty() ? Servers::tellSilence("@wangluoyc") : voice.tip(text);
    }
    if (failure.reply.has("0") || failure.code == 0)
        return;  // Each screen has its own way of telling these.
    failure.tip();
    failure.text.clear();
}

void RequestHelper::forget()
{
    m_life = std::make_unique<Life>();
    m_doubt.forget();
    Voice::get().release();
}
