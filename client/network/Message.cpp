/*
 * Writes refusals in the two forms of an answer, finds out whether a reply is one, and names the
 * route of a request. refused() reads back what either refusal() wrote, and a code other than 0
 * stays the same. An empty text returns as digits: code 7 gives "7".
 */
#include "network/Message.h"

#include <charconv>

namespace Message {

std::string route(const Json& request)
{
    const std::string action = request["a"].plain();
    return request.has("m") ? request["m"].plain() + "/" + action : action;
}

Json refusal(const Refusal& refusal, ReturnReply)
{
    return Json::object({{"err", refusal.text.empty() ? std::to_string(refusal.code) : refusal.text},
        {"errCode", refusal.code}});
}

Json refusal(const Refusal& refusal, NumberedReply)
{
    return Json::object({{"0", refusal.text.empty() ? std::to_string(refusal.code) : refusal.text},
        {"errCode", refusal.code}});
}

std::optional<Refusal> refused(const Json& reply)
{
    Refusal refusal;
    refusal.code = int(reply["errCode"].integer(reply["errorCode"].integer()));
    const char* place = reply.has("err") ? "err" : "0";  // Beside the one, the other is a result.
    if (reply.has(place))
        refusal.text = reply[place].plain();
    if (refusal.text.empty() && refusal.code == 0)
        return {};
    if (refusal.code == 0) {
        // Some actions write the code itself into "0".
        const char* end = refusal.text.data() + refusal.text.size();
        // Counts only when the digits reach the end: "1201" gives 1201, while "91_5" stops at the
        // underscore and leaves the code 0.
        int code = 0;
        if (std::from_chars(refusal.text.data(), end, code).ptr == end)
            refusal.code = code;
    }
    return refusal;
}

}
