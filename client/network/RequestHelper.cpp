#include "network/RequestHelper.h"

#include "data/data_error_error.h"
#include "data/data_langinfo.h"
#include "engine/Log.h"

namespace {

constexpr int s_tooFast = 10000;  // The player is left in peace.

// Refusals after which only a new login helps.
std::string_view reasonToLeave(int code)
{
    switch (code) {
    case 100011:
        return "@chongxindl";
    case 100014:
        return "@banbencw";
    case 101:
        return "@HintSDKError";
    }
    return {};
}

// Only for the player's eyes: an unknown code says at least which one it is.
std::string readable(const Refusal& refusal)
{
    if (refusal.code == s_tooFast)
        return {};
    if (const auto* row = table<data_error_error>().find(refusal.code))
        return row->prompt;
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
    if (!m_session.m_uid.empty())
        message.set("acc", m_session.m_uid).set("serverKey", m_session.m_serverKey);
    const auto read = asked.read;
    GameHTTPNetWork::SendRequest(std::move(message), m_session, address, life(), read,
        [this, waited, asked = std::make_shared<const Asked>(std::move(asked))](
            const GameHTTPNetWork::Outcome& outcome) { end(*asked, waited, outcome); });
}

void RequestHelper::end(const Asked& asked, bool waited, const GameHTTPNetWork::Outcome& outcome)
{
    if (waited)
        Voice::get().waitOver();
    if (outcome.kind != GameHTTPNetWork::Outcome::Kind::Answered) {
        Failure failure = failureOf(outcome);
        if (waited)
            tell(failure);
        if (!asked.owner.expired())
            asked.failed(failure);
        return;
    }
    if (const auto numbers = asked.changes(outcome.result))
        guarded([&] { changed.emit(*numbers); });
    if (const auto keepers = m_replies.find(outcome.result.type()); keepers != m_replies.end())
        guarded([&] { keepers->second.emit(outcome.result); });
    if (!asked.owner.expired())
        asked.answered(outcome.result);
}

void RequestHelper::tell(Failure& failure)
{
    Voice& voice = Voice::get();
    voice.release();
    if (failure.why != Failure::Refused)
        return voice.tip("@wangluoyc");
    if (failure.reply.has("0") || failure.code == 0)
        return;  // Each screen has its own way of telling these.
    if (const auto reason = reasonToLeave(failure.code); !reason.empty())
        voice.alert({"@Hint", std::string(reason), "@OK",
            life().bind([this] { stateWanted.emit(GAME_STATE::STATE_VERSIONCHECK); })});
    else
        failure.tip();
    failure.text.clear();
}

void RequestHelper::forget()
{
    m_life = std::make_unique<Life>();
    Voice::get().waitOver();
}
