// The hall of events shows one page below a row of icons. A page is a file of its own, and shows what it asks
// the server for: at first, after each recharge, and whenever it has asked anew.
//
//     class InnPage final : public HallPage {
//     public:
//         static auto asks() { return std::tuple(nbHuodong::state()); }
//         explicit InnPage(const HallPlace& place)
//             : HallPage(place)
//         {
//             m_layout.restBtn.onTap([this] { rest(); });
//         }
//         void show(const nbHuodong::state::Reply& state) { m_layout.restBtn.setVisible(state.open > 0); }
//
//     private:
//         NbhuodongNbhuodongSceneLayout m_layout{*this};
//     };
//
//     const HallEntry<InnPage> entry(nbActivityShowType::KeZhan);
//
// One that opens at some level names its gate: entry({nbActivityShowType::ShenMi,
// OPENCHECK_TYPE::ShenMi_Shop}). One whose icon isn't for everybody has a `static bool isFor(const Player&)`.
// Others open a page by ChangeState(m_game, GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::KeZhan).
#pragma once

#include "constant/Activities.h"
#include "constant/OpenCheckType.h"
#include "engine/Node.h"
#include "game/Game.h"
#include "game/Refresher.h"

struct HallPlace {
    Game& game;
    Size size;
};

class HallPage : public Node {
public:
    explicit HallPage(const HallPlace&);

    Signal<> refused;  // Its event may be over.
    virtual bool showsPrize() const { return false; }  // The hall leaves it to him until he has seen it.

protected:
    // Instead of what the page was made with, once something else holds.
    template <class... M> void askFromNowOn(const M&... questions)
    {
        m_refresher.setQuestions(questions...);
        m_refresher.ask();
    }
    // For its actions. What is refused may be no more what the page shows, as after a midnight.
    template <class M, class Answered> void send(M message, Answered answered)
    {
        m_game.server.send(std::move(message), *this, std::move(answered),
            [this](const Failure& failure) { failed(failure); });
    }
    void failed(const Failure&);
    void askAnew() { m_refresher.ask(); }
    void askNumbers();  // The player's, after a gift whose reply doesn't tell them.

    Game& m_game;

private:
    template <class Page> friend class HallEntry;

    Refresher& m_refresher{add<Refresher>(m_game)};
};

class AnyHallEntry {
public:
    struct Door {
        Door(nbActivityShowType shown, OPENCHECK_TYPE opens = {})
            : page(shown)
            , gate(opens)
        {
        }
        nbActivityShowType page;
        OPENCHECK_TYPE gate;
    };
    struct Calls {
        std::function<void(std::unique_ptr<HallPage>)> show;
        std::function<void()> lost;
        bool isRepeat = false;  // Then he sees nothing of the questions.
    };

    virtual bool isFor(const Player&) const = 0;
    // Until the answers are there, whatever is shown stays.
    virtual void open(const HallPlace&, const Node& asker, const Calls&) const = 0;

    const Door door;

protected:
    explicit AnyHallEntry(Door);
    ~AnyHallEntry() = default;
};

template <class Page> class HallEntry final : AnyHallEntry {
public:
    explicit HallEntry(Door door)
        : AnyHallEntry(door)
    {
    }

private:
    bool isFor(const Player& player) const override
    {
        if constexpr (requires { Page::isFor(player); })
            return Page::isFor(player);
        return true;
    }
    void open(const HallPlace& place, const Node& asker, const Calls& calls) const override
    {
        if constexpr (requires { Page::asks(); })
            std::apply(
                [&](const auto&... questions) { ask(place, asker, calls, questions...); }, Page::asks());
        else
            calls.show(std::make_unique<Page>(place));
    }
    template <class... M>
    static void ask(const HallPlace& place, const Node& asker, const Calls& calls, const M&... questions)
    {
        const auto make = [place, show = calls.show, questions...](const typename M::Reply&... replies) {
            auto page = std::make_unique<Page>(place);
            (page->show(replies), ...);
            (hear<M>(*page), ...);
            page->m_refresher.setQuestions(questions...);
            show(std::move(page));
        };
        const auto failed = [lost = calls.lost](const Failure&) { lost(); };
        if (!calls.isRepeat)
            return place.game.server.sendAll(
                asker,
                [make, lost = calls.lost](const std::optional<typename M::Reply>&... replies) {
                    (replies && ...) ? make(*replies...) : lost();  // The server may only be busy.
                },
                failed, questions...);
        const auto all = std::make_shared<std::tuple<std::optional<typename M::Reply>...>>();
        (place.game.server.poll(
             questions, asker,
             [make, all](const typename M::Reply& reply) {
                 std::get<std::optional<typename M::Reply>>(*all) = reply;
                 std::apply(
                     [&make](const auto&... replies) {
                         if ((replies && ...))
                             make(*replies...);
                     },
                     *all);
             },
             failed),
            ...);
    }
    // Others may ask the same of something else, as for missions of another kind.
    template <class M> static void hear(Page& page)
    {
        page.m_game.server.template onReply<M>(page, [&page](const typename M::Reply& reply, const M& asked) {
            if (Message::request(asked) == Message::request(std::get<M>(Page::asks())))
                page.show(reply);
        });
    }
};
