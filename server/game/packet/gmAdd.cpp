/*
 * Gives the role one thing whose type, id and number arrive as text and are parsed as JSON
 * integers; the handler is registered for developers.
 */
#include "network/messages/packet.h"
#include "server/Handler.h"
#include "server/game/Things.h"

namespace {

gmAdd::Reply add(Role& role, const gmAdd& message)
{
    const auto number = [](const std::string& text) { return int(Json(text).integer()); };
    give(role, {ITEM_TYPE(number(message.t)), number(message.id), number(message.n)});
    return {};
}

const Handler handler(add, Handler::For::Developers);

}
