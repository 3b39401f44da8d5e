/*
 * Packs and unpacks messages. A coded request is enciphered with the key, then put into base64; a
 * coded reply is only deflated, without the key. Readers undo the steps in reverse and return
 * nothing when one fails, so both ends must agree on coded.
 */
#include "network/Wire.h"

#include "engine/Coding.h"

namespace {

constexpr size_t largest = 8 << 20;  // Inflated; a few bytes can stand for gigabytes.

}

std::string Wire::writeRequest(const Json& message) const
{
    const std::string text = Json::object({{"Body", message}}).write();
    return coded ? Coding::base64(Coding::encipher(text, key)) : text;
}

std::optional<Json> Wire::readRequest(std::string_view body) const
{
    std::string text(body);
    if (coded) {
        const auto bytes = Coding::fromBase64(body);
        const auto plain = bytes ? Coding::decipher(*bytes, key) : bytes;
        if (!plain)
            return {};
        text = *plain;
    }
    const auto envelope = Json::parse(text);
    if (!envelope || (*envelope)["Body"].kind() != Json::Kind::Object)
        return {};
    return (*envelope)["Body"];
}

std::string Wire::writeReply(const Json& reply) const
{
    return coded ? Coding::deflate(reply.write()) : reply.write();
}

std::optional<Json> Wire::readReply(std::string_view body) const
{
    const auto text = coded ? Coding::inflate(body, largest) : std::string(body);
    if (!text)
        return {};
    // An empty answer counts as success, unlike the empty optional above.
    if (text->empty())
        return Json();
    auto reply = Json::parse(*text);
    // Valid JSON such as [1] is refused too: a reply must be an object.
    if (reply && reply->kind() != Json::Kind::Object)
        reply.reset();
    return reply;
}
