/*
 * Keeps the player's record in step with what the login, the server and this device tell.
 * initBaseInfo() settles the account, init() then fills the role, and the update methods carry
 * later messages into the same fields. Level-ups take a longer way: updateMainMenu() merges them
 * into m_levelUpAry, updateLevelUpData() also writes them to Settings, and init() reads them back
 * at the next start. Their key holds m_uid and m_serverID, so both must be set before init().
 */
#include "game/Player.h"

#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_item_speed.h"
#include "data/data_level_level.h"
#include "engine/Clock.h"
#include "engine/Date.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "game/Accounts.h"
#include "network/messages/usr.h"
#include "utility/Things.h"
#include "utility/TipLabel.h"

#include <random>
#include <sstream>

namespace {

// Binds accounts to this installation, so that nobody gets in by typing another player's name.
std::string secretOfThisInstallation()
{
    // Made once and flushed at once: if it got lost, the next start would make another, and
    // accounts bound to the first would no longer match.
    if (!Settings::has("secret")) {
        std::random_device random;
        std::string secret;
        for (int i = 0; i < 4; i++)
            secret += std::to_string(random());
        Settings::set("secret", secret);
        Settings::flush();
    }
    return Settings::text("secret");
}

// The inn offers one rest at noon and one in the evening.
bool mayRest(int64_t lastRest)
{
    const std::time_t now = Clock::seconds(), before = lastRest / 1000;
    const auto noon = [](const std::tm& time) { return time.tm_hour == 12 || time.tm_hour == 13; };
    const auto evening = [](const std::tm& time) { return time.tm_hour == 18 || time.tm_hour == 19; };
    const std::tm today = Date::local(now), last = Date::local(before);
    if (!noon(today) && !evening(today))
        return false;
    // A rest on an earlier day, or none at all, leaves this one free; a last rest dated after
    // today doesn't.
    if (lastRest <= 0 || Date::day(before) != Date::day(now))
        return lastRest <= 0 || Date::day(before) < Date::day(now);
    // On the same day only the evening can still be free. After a rest at 12:30, 13:10 gives false
    // and 18:05 true; after one at 18:05, 19:00 gives false.
    return evening(today) && !evening(last);
}

std::string levelUpMemo(const Player& player)
{
    return "levelUp_" + player.m_uid + "_" + std::to_string(player.m_serverID);
}

PlayerRole::LevelUp recalledLevelUp(const Player& player)
{
    PlayerRole::LevelUp news{.curLevel = player.m_level};
    // The memo reads like "10 11": beforeLevel, then unseenFrom. An empty or unreadable one leaves
    // beforeLevel at 0, and one that isn't below the present level is out of date; both count as
    // no news.
    std::istringstream(Settings::text(levelUpMemo(player))) >> news.beforeLevel >> news.unseenFrom;
    news.isLevelUp = news.beforeLevel > 0 && news.beforeLevel < news.curLevel;
    return news.isLevelUp ? news : PlayerRole::LevelUp();
}

}

void Player::initBaseInfo(const Json& userInfo)
{
    m_platformID = userInfo["platformID"].plain();
    // On phones the session comes from the store and m_uid is left alone; elsewhere the device
    // supplies both itself.
    if (Device::platform() == "android" || Device::platform() == "ios") {
        m_sessionID = userInfo["sessionId"].plain();
        return;
    }
    if (m_uid.empty()) {
        m_uid = Accounts::inUse();
        if (m_uid.empty()) {
            m_uid = Accounts::makeNew();
            Accounts::use(m_uid);
        }
    }
    m_sessionID = secretOfThisInstallation();
    m_loginName = userInfo["nickname"].plain();
}

void Player::init(const EnteredRole& role)
{
    m_playerID = role.id;
    m_name = role.name;
    m_level = role.level;
    m_exp = m_befExp = role.exp;
    m_gold = role.gold;
    m_silver = role.silver;
    m_energy = role.resisVal;
    m_strength = role.physVal;
    m_battlepoint = role.attack;
    m_class = role.cls;
    m_star = role.star;
    m_maxStrength = int(role.propLimitAry[0]);
    m_maxEnergy = int(role.propLimitAry[1]);
    m_maxExp = role.propLimitAry[2];
    m_gender = role.resId;
    m_vip = role.vip;
    m_isHasBuyGold = true;  // Until the server says otherwise: offers for new payers don't flash up.
    hb_activityisopen = hb_isshake = false;
    hb_lasttime = -1;
    hb_livetime = 0;
    // Needs m_level from above to tell whether the memo still holds.
    m_levelUpAry = recalledLevelUp(*this);
}

void Player::updateMainMenu(const PlayerNumbers& numbers)
{
    const auto take = [](auto& field, const auto& value) {
        if (value)
            field = *value;
    };
    // Has to come before m_exp is touched below.
    if (numbers.exp && *numbers.exp != m_exp)
        m_befExp = m_exp;
    // Compares with the old level, so m_level is taken only further down.
    if (numbers.lv && *numbers.lv > m_level) {  // It begins without experience, unless told otherwise.
        m_exp = 0;
        m_maxExp = table<data_level_level>().get(*numbers.lv).exp;
        // News not yet told is widened, not replaced. From 10 to 11 and then to 13 gives
        // beforeLevel 10, curLevel 13, unseenFrom 10; had unseenFrom been set to 0 in between, it
        // would now be 11. Coming from level 0 isn't news.
        const auto& news = m_levelUpAry;
        if (m_level > 0)
            updateLevelUpData({.isLevelUp = true,
                .beforeLevel = news.isLevelUp ? news.beforeLevel : m_level,
                .curLevel = *numbers.lv,
                .unseenFrom = news.unseenFrom ? news.unseenFrom : m_level});
    }
    take(m_silver, numbers.silver);
    take(m_gold, numbers.gold);
    take(m_battlepoint, numbers.zhanli);
    take(m_energy, numbers.naili);
    take(m_maxEnergy, numbers.maxNaili);
    take(m_strength, numbers.tili);
    take(m_maxStrength, numbers.maxTili);
    take(m_exp, numbers.exp);
    take(m_maxExp, numbers.maxExp);
    take(m_level, numbers.lv);
    take(m_vip, numbers.vip);
    take(m_name, numbers.name);
    if (numbers.hasBuyGold == 0 || numbers.hasBuyGold == 1)
        m_isHasBuyGold = *numbers.hasBuyGold;
}

void Player::updateLevelUpData(const LevelUp& news)
{
    // curLevel isn't written, as recalledLevelUp() takes it from the role. Clearing the news drops
    // the memo too, or the next start would tell it again.
    m_levelUpAry = news;
    if (news.isLevelUp)
        Settings::set(
            levelUpMemo(*this), std::to_string(news.beforeLevel) + " " + std::to_string(news.unseenFrom));
    else
        Settings::remove(levelUpMemo(*this));
}

void Player::updateNotification(const RedDots& dots)
{
    const auto show = [](bool& flag, Count& count, const ShownCount& shown) {
        flag = shown.shown == 1;
        count = shown.count;
    };
    m_choukaNum = dots.freeDraws;
    m_jingyingNum = dots.eliteTries;
    m_huodongNum = dots.activityTries;
    m_qiandaoNum = dots.signIn;
    show(m_isShowKaifuLibao, m_kaifulibao, dots.openingGift);
    show(m_isSHowDengjiLibao, m_dengjilibao, dots.levelGift);
    show(m_isShowRewardCenter, m_rewardcenterNum, dots.rewardCentre);
    m_isShowChengzhang = dots.growthRoad > 0;
    show(m_isKaiFuKuangHuan, m_kuangHuanNum, dots.openingCarnival);
    m_JiangHuBoxNum = dots.starBoxes;
    // Equipment, heroes and pets may be absent and then keep their number; the other counts set
    // here are overwritten by each message.
    m_zhuangbeiNum = dots.equipment.value_or(m_zhuangbeiNum);
    m_xiakeNum = dots.heroes.value_or(m_xiakeNum);
    m_betterEquip = dots.betterEquipment;
    show(m_isHeFuKuangHuan, m_hefukuangHuanNum, dots.mergeCarnival);
    m_PetNum = dots.pets.value_or(m_PetNum);
    m_zhenshenNum = dots.trueBodyTries;
    show(m_isCJQiTianLe, m_CJQitianLeNum, dots.springCarnival);
}

void Player::updateQuickAccess(const QuickAccessStates& states)
{
    // Replaces the whole map, so entries not listed here are gone. SLEEP is judged by the clock
    // now and stays until the next call. For the guild boss a state of 0 or less becomes -1, 1
    // becomes 0 and 2 becomes 1.
    m_quickAccessState = {
        {QuickAccess::SLEEP, mayRest(states.sleepState)},
        {QuickAccess::BOSS, states.bossState},
        {QuickAccess::LIMITCARD, states.limitCardstate},
        {QuickAccess::CAIQUAN, states.caiquan},
        {QuickAccess::GUILD_BOSS, std::max(states.unionBossState, 0) - 1},
        {QuickAccess::GUILD_BBQ, states.bbqState},
        {QuickAccess::YABIAO, states.yabiao},
        {QuickAccess::TANBAO, states.rouletteStatus},
        {QuickAccess::WABAO, states.mazeState},
        {QuickAccess::SHOP, states.LimitShopState},
        {QuickAccess::CREDIT_SHOP, states.CreditShopState},
        {QuickAccess::LUCKY_POOL, states.luckOpenState},
        {QuickAccess::DIAOYU_ACT, states.fishOpenState},
    };
}

bool Player::isAppOpen(std::string_view flag) const
{
    const auto found = m_appOpenData.find(std::string(flag));
    return found != m_appOpenData.end() && found->second == int(APPOPEN_STATE::open);
}

void Player::setMailTip(const UnreadMails& mails)
{
    m_mail_battle = mails.battle;
    m_mail_friend = mails.friendly;
    m_mail_system = mails.system;
}

void Player::setRewardcenterNum(int count)
{
    m_rewardcenterNum = count;
    // Only hides: a count above 0 doesn't bring the icon back, updateNotification() does.
    if (count <= 0)
        m_isShowRewardCenter = false;
}

std::string Player::getPlayerIconName() const
{
    return table<data_card_card>().get(m_gender).arr_role_icon.at(size_t(m_class)) + ".png";
}

std::string Player::getHeroName(int64_t card) const
{
    return card == 1 || card == 2 ? m_name : ResMgr::getCardData(card).name;
}

bool Player::checkIsSelfByAcc(std::string_view account) const
{
    return account == m_uid;
}

void Player::deleteUID()
{
    Settings::set("accid", "");
    Settings::flush();
}

std::string Player::getChatLastTime(CHAT_TYPE channel, const std::string& friendId) const
{
    // Only the friends' channel is kept apart by friend; elsewhere friendId is ignored.
    const auto found = m_chatLastReviTime.find({channel, channel == CHAT_TYPE::friend_ ? friendId : ""});
    return found == m_chatLastReviTime.end() ? "1000000000000" : found->second;
}

void Player::updateLastTime(CHAT_TYPE channel, const std::string& time, const std::string& friendId)
{
    auto& kept = m_chatLastReviTime[{channel, channel == CHAT_TYPE::friend_ ? friendId : ""}];
    // Compared as numbers, since as text "999" would come after "1000". Older times are dropped,
    // so the mark only moves forwards.
    if (kept.empty() || Json(time).number() > Json(kept).number())
        kept = time;
}

bool Player::canSetSpeed(int speed, bool showTip) const
{
    const int level = table<data_item_speed>()[speed].level;
    if (m_level >= level)
        return true;
    if (showTip)
        show_tip_label("[" + std::to_string(level) + common::getLanguageString("@kaifang")
            + std::to_string(speed) + common::getLanguageString("@beisu"));
    return false;
}
