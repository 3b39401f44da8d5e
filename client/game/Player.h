// The one record of the player who is in the game. Screens read and write its fields; the game tells
// everybody who shows a number that it has changed. All fields stay, whether a screen reads them today or
// not.
#pragma once

#include "engine/Geometry.h"
#include "game/GameConst.h"
#include "network/Session.h"
#include "network/messages/Announcement.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/RedDots.h"
#include "network/messages/UnreadMails.h"

#include <algorithm>
#include <map>
#include <string>
#include <string_view>
#include <vector>

struct EnteredRole;

// How many things wait for the player: never less than none.
class Count {
public:
    Count(int count = 0)
        : m_count(std::max(count, 0))
    {
    }
    operator int() const { return m_count; }

private:
    int m_count;
};

// What the login and the choice of a server set.
struct PlayerAccount : Session {
    std::string m_serverName;
    int m_zoneID = 1;
    int m_defaultServer = 0;  // The server chosen last, by its idx.
    bool m_isChangedServer = false;  // Chat kept from another server has to go.
    std::string m_sessionID;
    std::string m_platformID;
    std::string m_loginName;
    Json m_extendData;
    std::string chn_flag;
    bool m_logout = false;
};

// What belongs to one role on one server.
struct PlayerRole {
    std::string m_playerID;
    std::string m_name = "name";
    int m_level = 0;
    int64_t m_exp = 0, m_maxExp = 0;
    int64_t m_befExp = 0;  // Before it changed last.
    int64_t m_gold = 0, m_silver = 0;
    int64_t m_strength = 0, m_maxStrength = 0;  // Stamina.
    int64_t m_energy = 0, m_maxEnergy = 0;  // Endurance.
    int m_battlepoint = 0;
    int m_class = 0;  // Of the player's own hero, from 0.
    int m_star = 3;
    int m_gender = 1;  // The hero card that stands for the player.
    int m_vip = 0;
    bool m_isHasBuyGold = false;

    bool hb_activityisopen = false, hb_isshake = false;  // The red packets.
    int hb_lasttime = -1,
        hb_livetime = 0;  // Seconds until the next one falls, and in which the latest can be opened.

    // The numbers on the main menu's icons, and whether icons are there.
    Count m_choukaNum, m_qiandaoNum;
    bool m_isShowOnlineReward = false;
    int m_onlineRewardTime = 0;  // Seconds until the next reward.
    bool m_isShowKaifuLibao = true, m_isSHowDengjiLibao = true, m_isShowRewardCenter = false;
    Count m_kaifulibao, m_dengjilibao, m_rewardcenterNum;
    bool m_isShowChengzhang = false;
    bool m_isKaiFuKuangHuan = false, m_isHeFuKuangHuan = false, m_isCJQiTianLe = false;
    Count m_kuangHuanNum, m_hefukuangHuanNum, m_CJQitianLeNum;
    Count m_jingyingNum, m_huodongNum, m_zhenshenNum;
    Count m_zhuangbeiNum, m_xiakeNum, m_PetNum;
    Count m_JiangHuBoxNum, m_betterEquip, m_guildApplyNum, m_chatNewNum;
    Count m_mail_battle, m_mail_friend, m_mail_system;

    // Seconds until the tournament and the escort can be refreshed.
    int _biwuCollTime = 0, _yaBiaoCollTime = 0;

    std::map<std::string, int> m_appOpenData;
    std::map<QuickAccess, int> m_quickAccessState;
    std::vector<Announcement> m_gamenote;
    std::map<std::pair<CHAT_TYPE, std::string>, std::string> m_chatLastReviTime;  // With the friend's id.

    // Where the player was last.
    struct {
        int cur_bigMapId = 0, cur_subMapId = 0;
        int new_bigMapId = 0, new_subMapId = 0;  // The furthest he got.
        bool isOpenNewBigmap = false;
    } m_battleData;
    int m_cur_normal_fuben_ID = 1101;
    int m_maxLevel = 0;  // The furthest stage.
    Vec2 m_fubenDisOffset, m_submapOffset, m_herolistOffset;
    struct LevelUp {  // What it has opened is still to be told.
        bool isLevelUp = false;
        int beforeLevel = 0, curLevel = 0;
        int unseenFrom = 0;  // The last level before those that no popup has shown yet, or 0.
    } m_levelUpAry;
};

struct Player : PlayerAccount, PlayerRole {
    void initBaseInfo(const Json& userInfo);  // After the store's login.
    void init(const EnteredRole&);  // After the game's.
    void forgetRole() { static_cast<PlayerRole&>(*this) = {}; }

    void updateMainMenu(const PlayerNumbers&);
    void updateLevelUpData(
        const LevelUp&);  // The device remembers it, as the client may end before it is told.
    void updateNotification(const RedDots&);
    void updateQuickAccess(const QuickAccessStates&);
    void setAppOpenData(std::map<std::string, int> flags) { m_appOpenData = std::move(flags); }
    bool isAppOpen(std::string_view flag) const;

    void setMailTip(const UnreadMails&);
    bool hasMailTip() const { return m_mail_battle || m_mail_friend || m_mail_system; }
    void setRewardcenterNum(int);  // Without a reward there is no icon either.

    int getClass() const { return m_class + 1; }  // As the card tables count.
    std::string getPlayerIconName() const;
    std::string getHeroName(int64_t card) const;  // The lead is called like the player.
    bool checkIsSelfByAcc(std::string_view account) const;
    void deleteUID();

    std::string getChatLastTime(CHAT_TYPE, const std::string& friendId = {}) const;
    void updateLastTime(CHAT_TYPE, const std::string& time, const std::string& friendId = {});

    bool canSetSpeed(int speed, bool showTip = true) const;  // Of fights.
};
