/*
 * Carries the server's answers into the player's data and the models, and tells the screens what
 * has changed. Handlers registered in the constructor write into player; tellChanges compares
 * snapshots of it 20 times a second and posts a notice for whatever differs. A slower tick, heart,
 * counts times down and asks the server for news at intervals. entered starts a session and clears
 * the former role's data through forget when another role or server has come. m_heartTime,
 * m_inside and m_told carry the state between ticks.
 */
#include "game/Game.h"

#include "constant/NoticeKey.h"
#include "engine/Notices.h"
#include "engine/Stage.h"
#include "game/GameModel.h"
#include "game/Marquee.h"
#include "game/PageMemoModel.h"
#include "game/UrgentNews.h"
#include "network/Voice.h"
#include "network/messages/activity.h"
#include "network/messages/developer.h"
#include "network/messages/gift.h"
#include "utility/LoadingLayer.h"

namespace {

constexpr int KHEART_TIME = 300;  // Seconds between two questions to the server.

// What screens show of the player, and the notice by which they hear that it has changed; told in this order.
struct Shown {
    std::string_view notice;
    std::vector<int64_t> (*values)(const Player&);
};
using Values = std::vector<int64_t>;
// The place of an entry is also its place in m_told. A value that a screen shows must be listed
// here under its notice, or tellChanges passes over its change.
const Shown s_shown[]{
    {NoticeKey::MainMenuScene_Update,
        [](const Player& p) {
            // The snapshot holds numbers, so the name goes in as its hash.
            return Values{int64_t(std::hash<std::string>()(p.m_name)), p.m_level, p.m_exp, p.m_maxExp,
                p.m_vip, p.m_battlepoint, p.m_gold, p.m_silver, p.m_energy, p.m_maxEnergy, p.m_strength,
                p.m_maxStrength};
        }},
    {NoticeKey::CommonUpdate_Label_Silver, [](const Player& p) { return Values{p.m_silver}; }},
    {NoticeKey::CommonUpdate_Label_Gold, [](const Player& p) { return Values{p.m_gold}; }},
    {NoticeKey::CommonUpdate_Label_Naili, [](const Player& p) { return Values{p.m_energy}; }},
    {NoticeKey::CommonUpdate_Label_Tili, [](const Player& p) { return Values{p.m_strength}; }},
    {NoticeKey::MainMenuScene_OnlineReward,
        [](const Player& p) {
            // Not the seconds themselves, or the notice would go out with every countdown: 120 to
            // 119 leaves this at 1, while 1 to 0 makes it change.
            return Values{p.m_isShowOnlineReward, p.m_onlineRewardTime > 0};
        }},
    {NoticeKey::MainMenuScene_RewardCenter,
        [](const Player& p) {
            return Values{p.m_isShowRewardCenter, p.m_rewardcenterNum};
        }},
    {NoticeKey::MainMenuScene_Qiandao, [](const Player& p) { return Values{p.m_qiandaoNum}; }},
    {NoticeKey::MainMenuScene_DengjiLibao,
        [](const Player& p) {
            return Values{p.m_isSHowDengjiLibao, p.m_dengjilibao};
        }},
    {NoticeKey::MainMenuScene_KaifuLibao,
        [](const Player& p) {
            return Values{p.m_isShowKaifuLibao, p.m_kaifulibao};
        }},
    {NoticeKey::BottomLayer_Chouka, [](const Player& p) { return Values{p.m_choukaNum}; }},
    {NoticeKey::BottomLayer_JiangHu, [](const Player& p) { return Values{p.m_JiangHuBoxNum}; }},
    {NoticeKey::BottomLayer_ZhenRong, [](const Player& p) { return Values{p.m_betterEquip}; }},
    {NoticeKey::MainMenuScene_challenge,
        [](const Player& p) {
            return Values{p.m_jingyingNum, p.m_huodongNum, p.m_zhenshenNum};
        }},
    {NoticeKey::MainMenuScene_Shouchong, [](const Player& p) { return Values{p.m_isHasBuyGold}; }},
    {NoticeKey::MainMenuScene_ChengZhangZhilu, [](const Player& p) { return Values{p.m_isShowChengzhang}; }},
    {NoticeKey::MAIL_TIP_UPDATE,
        [](const Player& p) {
            return Values{p.m_mail_battle, p.m_mail_friend, p.m_mail_system};
        }},
    {NoticeKey::MainMenuScene_equipments, [](const Player& p) { return Values{p.m_zhuangbeiNum}; }},
    {NoticeKey::MainMenuScene_xiakes, [](const Player& p) { return Values{p.m_xiakeNum}; }},
    {NoticeKey::MainMenuScene_kaifukuanghuan,
        [](const Player& p) {
            return Values{p.m_isKaiFuKuangHuan, p.m_kuangHuanNum, p.m_isHeFuKuangHuan, p.m_hefukuangHuanNum,
                p.m_isCJQiTianLe, p.m_CJQitianLeNum};
        }},
    {NoticeKey::MainMenuScene_pet, [](const Player& p) { return Values{p.m_PetNum}; }},
    {NoticeKey::MainMenuScene_chatNewNum, [](const Player& p) { return Values{p.m_chatNewNum}; }},
};

}

Game::Game()
    : m_heartTime(KHEART_TIME)
{
    server.changed.connect(*this, [this](const PlayerNumbers& numbers) { player.updateMainMenu(numbers); });
    server.onReply<EnterReply>(*this, [this](const EnterReply& reply) { entered(reply); });
    server.onReply<PlayerInfo>(
        *this, [this](const PlayerInfo& info) { player.updateNotification(info.dots); });
    server.onReply<HeartReply>(*this, [this](const HeartReply& reply) { heard(reply); });
    server.onReply<passTime>(*this, [this](const HeartReply& reply, const passTime&) {
        if (reply.times)
            get<GameModel>().updateData(*reply.times);
    });
    const auto keepTimes = [this](const RedPacketTimes& times) {
        player.hb_lasttime = int(times.endTime.integer());
        player.hb_livetime = int(times.residueRewardTime.integer());
    };
    server.onReply<RedPacketTimes>(*this, keepTimes);
    server.onReply<RedPacketOpened>(*this, [this, keepTimes](const RedPacketOpened& packet) {
        keepTimes(packet);
        for (const RewardTriple& gift : packet.proList) {  // It tells what came, not what there is now.
            // Id 1 is gold and 2 silver: with 50 gold, a gift of id 1 and number 20 makes 70 and
            // leaves the silver alone; other ids add nothing here.
            player.m_gold += gift.id == 1 ? gift.num : 0;
            player.m_silver += gift.id == 2 ? gift.num : 0;
        }
    });

    const auto keepOnlineReward = [this](const auto& reward) {
        player.m_isShowOnlineReward = reward.running;
        player.m_onlineRewardTime = reward.seconds;
    };
    server.onReply<onlineReward::getRewardList::Reply>(*this, keepOnlineReward);
    server.onReply<onlineReward::getReward::Reply>(*this, keepOnlineReward);

    get<Marquee>();  // They listen from the first heart on.
    get<UrgentNews>();

    Node& clock = Stage::get().overlay();  // It ticks whatever scene is shown.
    // The clock belongs to the stage and can outlive this Game, so its work is wrapped: once the
    // watched life has expired, a tick does nothing.
    const auto whileHere = [here = m_life.watch()](auto work) {
        return [here, work] {
            if (!here.expired())
                work();
        };
    };
    Stage::get().foreground.connect(*this, [this] {
        m_heartTime = 0;  // Seconds asleep aren't counted.
        server.lookAgain();
    });
    clock.every(1s, whileHere([this] { heart(); }));
    clock.every(50ms, whileHere([this] { tellChanges(); }));
}

void Game::entered(const EnterReply& reply)
{
    const std::pair owner(player.m_uid, player.m_serverID);
    // The exchange stores the new owner and yields the former one, so the same role coming again
    // on the same server keeps its models. forget must come before the new role's data are written
    // below.
    if (std::exchange(m_owner, owner) != owner)
        forget();
    // Makes the next heart count as an arrival and ask at once, if a state beyond the logo is open
    // by then.
    m_inside = false;
    get<PageMemoModel>().Reset();
    if (!reply.serverKey.empty())
        player.m_serverKey = reply.serverKey;
    player.setAppOpenData(reply.open);
    player.m_gamenote = reply.notes;
    isCanSkipGame = reply.role && reply.role->guideState == 1;
    if (reply.role)
        player.init(*reply.role);
    server.lookAgain();
}

void Game::forget()
{
    server.forget();
    LoadingLayer::hide();  // For all that was under way.
    player.forgetRole();
    m_told.clear();  // The next one's numbers may be the same, and his screens have heard none.
    // Saved before the models go, since the GameModel fetched afterwards is a new one without it.
    const double deltaTime = get<GameModel>().deltaTime;  // The server's clock is the same for everybody.
    std::erase_if(m_models, [](const auto& model) {  // And so is the news.
        return model.first != typeid(Marquee) && model.first != typeid(UrgentNews);
    });
    get<GameModel>().deltaTime = deltaTime;
}

void Game::heart()
{
    const auto countDown = [](int& seconds) { seconds = std::max(0, seconds - 1); };
    if (player.m_isShowOnlineReward)
        countDown(player.m_onlineRewardTime);
    countDown(player._biwuCollTime);
    countDown(player._yaBiaoCollTime);
    countDown(m_heartTime);
    const bool wasInside = std::exchange(m_inside, currentState > GAME_STATE::STATE_LOGO);
    if (m_inside && !wasInside)
        m_heartTime = 0;  // What waits for him is told as soon as he comes.
    // Without an address the time stays at 0, so the question goes out on the first beat after one
    // is set, not 300 seconds later.
    if (m_heartTime > 0 || player.SERVER_URL.empty())
        return;
    m_heartTime = KHEART_TIME;
    // asked is captured as the question leaves, so updateData is given the moment of asking and
    // not that of the answer. Both the answer and a refusal pass it on.
    server.poll(
        Broadcast::updateList(), *this,
        [this, asked = Clock::steady()](const HeartReply& reply) {
            if (reply.times)
                get<GameModel>().updateData(*reply.times, asked);
        },
        [this, asked = Clock::steady()](const Failure& failure) {
            if (failure.why == Failure::Unsent)
                Voice::get().tip("@wangluocw");
            Message::Fault fault;
            if (const auto times
                = Message::read<HeartReply::Times>(failure.reply["5"], Message::Reading::Loose, fault))
                get<GameModel>().updateData(*times, asked);  // Told even to those it refuses.
        });
}

void Game::heard(const HeartReply& reply)
{
    if (currentState <= GAME_STATE::STATE_LOGO)
        return;
    if (reply.mails)
        player.setMailTip(*reply.mails);
}

void Game::tellChanges()
{
    m_told.resize(std::size(s_shown));
    for (size_t i = 0; i < m_told.size(); i++) {
        // The new values are stored before the notice goes out. After forget the stored ones are
        // empty and differ from any snapshot, so every entry is told again. What a listener
        // changes in player is seen by later entries in this pass, by earlier ones in the next.
        Values now = s_shown[i].values(player);
        if (std::exchange(m_told[i], now) != now)
            Notices::post(s_shown[i].notice);
    }
}

void Game::updateBaseData(const Node& owner, std::function<void()> done)
{
    // done is tied to the owner's life, the request to this Game. done runs after a failure too,
    // once the tip is given, so a caller can't take it as proof of success.
    const auto told = owner.life().bind([done](const Failure* failure) {
        if (failure)
            failure->tip();
        done();
    });
    server.send(
        getBaseInfo(), *this, [told](const PlayerInfo&) { told(nullptr); },
        [this, told](const Failure& failure) {
            askLater(failure);
            told(&failure);
        });
}

void Game::askLater(const Failure& failure, int tries)
{
    if (failure.isNews())
        return;
    Node& clock = Stage::get().overlay();
    // At most one later question is pending; a new failure replaces it.
    clock.stop(m_later);
    // The wait doubles up to a limit: tries of 0, 1, 2, 3 and 4 give 1, 2, 4, 8 and 16 seconds,
    // and further ones stay at 16. An answer ends the chain, and so does a failure that counts as
    // news.
    m_later = clock.after(1s * (1 << std::min(tries, 4)), server.life().bind([this, tries] {
        if (player.m_serverKey.empty())
            return;  // He has left, and is told when he comes again.
        server.poll(
            getBaseInfo(), *this, [](const PlayerInfo&) {},
            [this, tries](const Failure& failure) { askLater(failure, tries + 1); });
    }));
}
