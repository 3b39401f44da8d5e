// What guilds are made of, as messages and tables number it.
#pragma once

enum class GUILD_JOB_TYPE {
    normal = 0,
    elder = 1,
    assistant = 2,
    leader = 3
};  // The assistant is the vice leader.

enum class GUILD_BUILD_TYPE {
    dadian = 1,  // Hall. Its level is the guild's.
    zuofang = 2,  // Workshop
    shop = 3,
    houshandidong = 4,  // Cave
    qinglong = 5,  // The green dragon's hall
    baihu = 6,  // The white tiger's hall
    fuben = 7,  // Dungeon
};
