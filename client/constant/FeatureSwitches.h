// Features that this build has or lacks, whatever the player's level.
#pragma once

#ifdef NDEBUG
inline bool GAME_DEBUG = false;
#else
inline bool GAME_DEBUG = true;
#endif

inline bool ENABLE_HUASHAN_SHOP = true;
inline bool ENABLE_DAILY_TASK = true;
inline bool ENABLE_ZHENRONG = true;  // Other players' line-ups, seen from the ranking lists.
inline bool ENABLE_IAP_BUY = true;
inline bool ENABLE_LUNJIAN = true;
inline bool ENABLE_WORLDBOSS = true;
inline bool ENABLE_GUILD = true;
inline bool ENABLE_CHEAT = false;  // The cheat menu of developer builds.
inline bool SHOW_MASK_LAYER = false;  // The resource manager's banner in developer builds.
inline bool GAME_TUTO_SKIP = false;  // The guidance can be skipped where the server allows it too.
