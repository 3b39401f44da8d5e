// Somebody with a server of his own, which he asks as a client does.
#pragma once

#include "rules/HeroRules.h"
#include "server/Handler.h"
#include "server/World.h"

class Account {
public:
    explicit Account(uint32_t seed);

    Role& role() { return *m_role; }
    Dice& dice() { return m_dice; }
    int level();
    int furthest();  // The stage that is next.

    // Nothing when it is refused.
    template <class M> std::optional<typename M::Reply> tryTo(const M& message)
    {
        const Json reply = Handler::answer(m_visit, Message::request(message));
        if (Message::refused(reply))
            return {};
        return read<M>(reply);
    }
    // He only asks for what he can have.
    template <class M> typename M::Reply ask(const M& message)
    {
        const Json reply = Handler::answer(m_visit, Message::request(message));
        if (const auto refusal = Message::refused(reply))
            throw std::logic_error(std::string(M::route) + " is refused: " + std::to_string(refusal->code)
                + " " + refusal->text);
        return read<M>(reply);
    }

    bool seat(int pos);  // The best who doesn't stand in the line-up yet.
    // Whether a hero is so many levels behind him, and can rise by as many.
    bool waitsForSoul(int pos, int levels = HeroRules::soulLevels);
    int whoWaitsForSoul(int levels = HeroRules::soulLevels);  // The place of the furthest behind, or 0.
    bool teach(int pos);  // Five levels, or as many as he can pay.

    // Fights besides the campaign. False when there are none left for now.
    bool fightInArena();  // With whoever stands above him.
    bool snatch();  // For a page that the first book lacks.
    bool fightElite(int step);  // Also false when he lost.

    bool bind();  // The first book, if it's complete.

    // What waits for him.
    void takeLevelGifts();
    void takeBoxes();
    void combinePieces();  // Of heroes with four stars or more, and of equipment.

private:
    template <class M> typename M::Reply read(const Json& reply)
    {
        Message::Fault fault;
        auto result = Message::result<typename M::Reply>(reply, fault);
        if (!result)
            throw std::logic_error(std::string(M::route) + ": " + fault.text());
        return *std::move(result);
    }

    Database m_database{{}};
    ServerSettings m_settings;
    Dice m_dice;
    World m_world;
    Visit m_visit;
    Role* m_role = nullptr;
};
