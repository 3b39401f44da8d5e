// Small functions that every screen uses. The texts that players read come from data/Texts.h.
#pragma once

#include "data/Texts.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace login {
struct GameServer;
}

namespace common {

std::string trim(std::string_view);

bool getLanguageChineseType();  // Whether numbers and layouts are the Chinese ones.
std::string getLanguageCoin(double price);  // What the recharge screens show.

std::string getLoginUrl();  // Scheme, host and port.
login::GameServer* getServerInfoByIdx(
    std::vector<login::GameServer>&, int idx);  // Notes its place in the list.

// Saved files that nobody may change: a mark, then the values beside a digest that the key goes into.
bool isEncodedContents(std::string_view contents);
std::optional<Json> decode(std::string_view contents, std::string_view key);

}
