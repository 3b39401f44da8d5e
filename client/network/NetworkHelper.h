// Plain questions to the version and statistics servers, and downloads. Game messages go another way.
//     NetworkHelper::request(versionServer(), {{"ac", "dwurl"}}, *this,
//         {[this](const Json& reply) { checkforupdate(reply); }, [this] { m_layout.login.enable(); }});
#pragma once

#include "engine/Http.h"
#include "engine/Json.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

class Node;

namespace NetworkHelper {

enum class Method { GET, POST };
using Params = std::vector<std::pair<std::string, Json>>;

struct Answer {
    std::function<void(const Json& reply)> listener;  // Empty when the server's answer can't be read.
    std::function<void()> failed = {};  // No answer will come. The player has been told why.
};

inline std::string deviceId;  // Goes with every POST.

std::string query(const Params&);  // Names and values encoded, as they stand behind an address's "?".

// Sent again when nothing comes back, three times in all. Ends with its owner.
void request(const std::string& url, Params, const Node& owner, Answer, Method = Method::POST);

// Sent once. Warns the player when it may cost him money.
void download(const std::string& url, const Node& owner,
    std::function<void(size_t received, size_t total)> progress, std::function<void(Http::Answer)> finished);

std::string versionServer();  // The whole address.
std::string statisticsServer();  // Without a path.

}
