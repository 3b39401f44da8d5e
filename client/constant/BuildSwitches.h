// What kind of build this run is. The debug value sets them once, at the start.
#pragma once

#include <string>

inline bool DEV_BUILD = false;  // The development login server.
inline bool YUN_BUILD = false;  // The cloud test login server, unless DEV_BUILD is set.
inline bool VERSION_CHECK_DEBUG = false;  // The development version and statistics servers.
inline bool SHEN_BUILD = false;  // Under store review, as the latest version check said.

inline std::string
    CurrentPayWay;  // The recharge tiers on sale; empty until the version server has named them.
