// Asks the game server. Whatever happens, one of the two functions is called, unless the owner is gone:
//
//     m_game.server.send(buyBatTimes{stage, step}, *this,
//         [this](const TryPurchaseResult& result) { show(result); },
//         [this](const Failure&) { m_layout.confirm.enable(); });
//
// What a reply changes in the player's things is applied first, also when whoever asked is gone. A reply that
// names numbers of the player says which:
//
//     PlayerNumbers changes() const { return {.gold = gold}; }
//
// When no answer comes, nobody knows whether an action was done. So its message names the lists that it
// touches:
//
//     auto touches() const { return std::tuple(getBag(), getKongFuList()); }
//
// They, all that the player owns and his numbers are asked anew before the screen hears of the loss. Until
// they are answered no action is sent: it ends as Unsent, and the player sees what he has before he presses
// again. Which answers may be believed, and when a question is repeated, Doubt.h tells. A message that may
// also be a mere question says when it is one:
//
//     bool isQuestion() const { return op == Look; }
#pragma once

#include "constant/GameState.h"
#include "engine/Signal.h"
#include "network/Doubt.h"
#include "network/GameHTTPNetWork.h"
#include "network/Message.h"
#include "network/Session.h"
#include "network/Voice.h"
#include "network/messages/PlayerNumbers.h"

#include <tuple>
#include <typeindex>

// Why there is no answer. The player has been told, but for what stands in text.
struct Failure {
    enum Why {
        Unsent,
        Lost,  // Nobody knows whether the server has done it.
        Refused,
    };
    Why why = Lost;
    int code = 0;  // Of a refusal: a row of the error table, or 0.
    std::string text;  // Of a refusal: what is left to tell the player. Screens differ in how they do it.
    Json reply;

    // To a question: it tells that there is nothing to show any more. A busy server tells nothing.
    bool isNews() const;
    void tip() const;  // Tells it as a rising tip.
    void alert(std::string_view title = "@Hint") const;  // In a box with a button.
};

class RequestHelper {
public:
    explicit RequestHelper(const Session&);

    // Holds off touches until the answer is there. An address takes the place of the chosen game server's.
    template <class M, class Owner, class Answered, class Failed>
    void send(M message, const Owner& owner, Answered answered, Failed failed, std::string address = {})
    {
        Json json = Message::request(message);
        Doubt::Questions touched;
        bool isAction = false;
        if constexpr (requires { message.touches(); }) {
            std::apply([&](auto... list) { (touched.push_back(question(list)), ...); }, message.touches());
            isAction = true;
        }
        if constexpr (requires { message.isQuestion(); })
            isAction = !message.isQuestion();
        Asked asked = RequestHelper::asked(std::move(message), owner, std::move(answered), std::move(failed));
        asked.touched = std::move(touched);
        asked.isAction = isAction;
        start(std::move(json), std::move(asked), true, address);
    }

    // In the background: the player sees nothing of it.
    template <class M, class Owner, class Answered, class Failed>
    void poll(M message, const Owner& owner, Answered answered, Failed failed)
    {
        Json json = Message::request(message);
        start(
            std::move(json), asked(std::move(message), owner, std::move(answered), std::move(failed)), false);
    }

    // Several at once: answered(optional reply, optional reply, ...) when all are there. A refused one has no
    // reply, and the player has been told. When one is lost, only failed is called.
    template <class Owner, class Answered, class Failed, class... M>
    void sendAll(const Owner& owner, Answered answered, Failed failed, M... messages)
    {
        struct Batch {
            std::tuple<std::optional<typename M::Reply>...> replies;
            int waiting = sizeof...(M);
        };
        const auto batch = std::make_shared<Batch>();
        const auto asker = owner.life().watch();
        const auto oneEnded = [this, batch, asker, answered] {
            if (--batch->waiting != 0)
                return;
            Voice::get().waitOver();
            if (!asker.expired())
                std::apply(answered, batch->replies);
        };
        const auto ask = [&]<size_t place>(auto message) {
            poll(
                std::move(message), *this,
                [batch, oneEnded](const auto& reply) {
                    std::get<place>(batch->replies) = reply;
                    oneEnded();
                },
                [this, batch, oneEnded, asker, failed](Failure failure) {
                    if (failure.why == Failure::Refused) {
                        failure.tip();
                        oneEnded();
                    } else if (std::exchange(batch->waiting, 0) > 0) {
                        Voice::get().waitOver();
                        tell(failure);
                        if (!asker.expired())
                            failed(failure);
                    }
                });
        };
        Voice::get().wait();
        [&]<size_t... place>(std::index_sequence<place...>)
        {
            (ask.template operator()<place>(std::move(messages)), ...);
        }
        (std::index_sequence_for<M...>());
    }

    // For those who keep the player's things: every reply of this type, before anybody else hears of it.
    // Many replies don't say what they are about. Asked for by the message, they come with what was asked:
    //
    //     server.onReply<lockHero>(*this, [this](const auto&, const lockHero& asked) { ... });
    template <class Reply, class Owner>
    void onReply(const Owner& owner, std::function<void(const Reply&)> apply)
    {
        m_replies[typeid(Reply)].connect(
            owner, [apply](const std::any& reply, const std::any&) { apply(*std::any_cast<Reply>(&reply)); });
    }
    template <class M, class Owner>
    void onReply(const Owner& owner, std::function<void(const typename M::Reply&, const M&)> apply)
    {
        m_replies[typeid(M)].connect(owner, [apply](const std::any& reply, const std::any& asked) {
            apply(*std::any_cast<typename M::Reply>(&reply), *std::any_cast<M>(&asked));
        });
    }
    // A list of what the player owns. Any action may change it, so it is in doubt whenever an answer is lost.
    template <class M, class Owner> void keepTrue(M list, const Owner& owner)
    {
        m_owned.emplace_back(owner.life().watch(), question(std::move(list)));
    }
    // He comes back, to the game or to the screen: what is in doubt is asked for at once.
    void lookAgain();

    // What the player's press may have to undo. The next action takes it along, and calls it when it fails:
    // after a loss once its lists have been asked anew, so that they tell what was done.
    std::function<void(Failure::Why)> ifInVain;
    Signal<const PlayerNumbers&> changed;
    Signal<GAME_STATE> stateWanted;  // An old login or version leads back to the version check.

    void forget();  // Nobody hears of what is under way.
    const Life& life() const { return *m_life; }

private:
    struct Asked {
        std::any message;
        GameHTTPNetWork::Read read;
        std::optional<PlayerNumbers> (*changes)(const std::any& reply);
        std::weak_ptr<const char> owner;
        std::function<void(const std::any& reply)> answered;
        std::function<void(const Failure&)> failed;
        Doubt::Questions touched = {};
        bool isAction = false;
        std::function<void(Failure::Why)> undo = {};
        std::chrono::seconds patience = GameHTTPNetWork::patience;
    };

    template <class M, class Owner, class Answered, class Failed>
    static Asked asked(M message, const Owner& owner, Answered answered, Failed failed)
    {
        using Reply = typename M::Reply;
        return {
            .message = std::move(message),
            .read = [](const Json& json, Message::Fault& fault) -> std::any {
                auto reply = Message::result<Reply>(json, fault);
                return reply ? std::any(std::move(*reply)) : std::any();
            },
            .changes = [](const std::any& reply) -> std::optional<PlayerNumbers> {
                if constexpr (requires(const Reply& r) { r.changes(); })
                    return std::any_cast<Reply>(&reply)->changes();
                return {};
            },
            .owner = owner.life().watch(),
            .answered = [answered = std::move(answered)](
                            const std::any& reply) { answered(*std::any_cast<Reply>(&reply)); },
            .failed = std::move(failed),
        };
    }
    template <class M> Doubt::Question question(M message)
    {
        return {Message::request(message).write(),
            [this, message](std::chrono::seconds patience, const std::function<void(Doubt::End)>& ended) {
                Asked asked = RequestHelper::asked(
                    message, *this, [ended](const auto&) { ended(Doubt::End::Told); },
                    [ended](const Failure& failure) { ended(endOf(failure)); });
                asked.patience = patience;
                start(Message::request(message), std::move(asked), false);
            }};
    }
    static Doubt::End endOf(const Failure&);
    bool isInGame() const;
    void start(Json message, Asked, bool waited, const std::string& address = {});
    void put(const Json& message, std::shared_ptr<const Asked>, bool waited, const std::string& address);
    void takeNumbers(const Asked&, const std::any& reply, int64_t turn);
    void end(const Asked&, bool waited, const GameHTTPNetWork::Outcome&);
    void fail(const Asked&, bool waited, Failure);
    void doubt(const Doubt::Questions& touched);
    void tell(Failure&);

    const Session& m_session;
    std::unique_ptr<Life> m_life = std::make_unique<Life>();
    std::map<std::type_index, Signal<const std::any&, const std::any&>> m_replies;  // And what was asked.
    std::vector<std::pair<std::weak_ptr<const char>, Doubt::Question>> m_owned;  // And who keeps it.
    Doubt m_doubt;
};
