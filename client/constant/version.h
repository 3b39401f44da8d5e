// Which client this is, as it was installed and as updates have changed it.
#pragma once

#include <string>
#include <string_view>

inline std::string DISPLAY_VERSION = "2.0.1";  // What players see; the version check may replace it.
inline constexpr std::string_view VERSION = "3104";  // Of the code and content that were installed.
inline constexpr std::string_view PacketTag = "1";
inline constexpr int PackType = 1;
inline std::string TargetPlatForm = "tamvo";  // The edition, one of data_channelid's PLATFORMS.

std::string getlocalversion();
std::string getresversion();  // Of the update folder; "0" when no update has come yet.
void saveversion(const std::string& version);  // An update has brought it.

// An update whose content this client can't use. It isn't taken when it is offered again.
void refuseversion(const std::string& version);
bool isrefused(const std::string& version);
