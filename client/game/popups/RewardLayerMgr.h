// Popups that show a list of the server's: it is asked for first, and they open with the answer.
//     RewardLayerMgr::createLayerByType(m_game, RewardLayerMgrType::dailyLogin, *this, 113, 113);
// What it hears by onReply is kept up to date. Each popup registers itself for its type, in its own file:
//
//     static const RewardLayer<RewardLayerMgrType::dailyLogin> signIn(
//         [](Game& game, const dailyLoginReward::Days& days) {
//             return std::make_unique<DailyLoginLayer>(game, days);
//         });
#pragma once

#include "constant/Activities.h"
#include "engine/Node.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "network/messages/chat.h"
#include "network/messages/gift.h"
#include "network/messages/logingift.h"
#include "network/messages/mission.h"

namespace RewardLayerMgr {

// One at a time: while one is open, nothing happens.
void createLayerByType(Game&, RewardLayerMgrType, Node& parent, int zorder = 0, int tag = 0);

// What the server is asked for.
template <RewardLayerMgrType type> auto request(const Player& player)
{
    using enum RewardLayerMgrType;
    const auto chatOf = [&player](CHAT_TYPE channel) {
        return chat::getList{.type = std::to_string(int(channel)),
            .name = player.m_name,
            .lasttime = player.getChatLastTime(channel)};
    };
    if constexpr (type == RewardLayerMgrType::chat)
        return chatOf(CHAT_TYPE::world);
    else if constexpr (type == chatGuild)
        return chatOf(CHAT_TYPE::guild);
    else if constexpr (type == dailyLogin)
        return dailyLoginReward::getInfo();
    else if constexpr (type == kaifuReward)
        return ::kaifuReward::getInfo();
    else if constexpr (type == levelReward)
        return ::levelReward::getInfo();
    else if constexpr (type == onlineReward)
        return ::onlineReward::getRewardList();
    else if constexpr (type == rewardCenter)
        return ::rewardCenter::getInfo();
    else
        return dialyTask::getTaskList{.missionType = 1};
}

}

class AnyRewardLayer {
public:
    using Show = std::function<void(std::unique_ptr<Node>)>;
    using Ask = std::function<void(Game&, const Node& parent, Show)>;
    AnyRewardLayer(RewardLayerMgrType, Ask);

protected:
    static void refused(RewardLayerMgrType, const Failure&);
};

template <RewardLayerMgrType type> class RewardLayer : AnyRewardLayer {
public:
    template <class Make>
    explicit RewardLayer(Make make)
        : AnyRewardLayer(type, [make](Game& game, const Node& parent, const Show& show) {
            game.server.send(
                RewardLayerMgr::request<type>(game.player), parent,
                [make, show, &game](const auto& reply) {
                    auto popup = make(game, reply);
                    if constexpr (type != RewardLayerMgrType::chat && type != RewardLayerMgrType::chatGuild)
                        popup->template add<Refresher>(game, RewardLayerMgr::request<type>(game.player));
                    show(std::move(popup));
                },
                [](const Failure& failure) { refused(type, failure); });
        })
    {
    }
};
