// What a role or a game server has, in parts. A part is a struct with a name, described by the feature that
// needs it:
//
//     struct Purse {
//         static constexpr auto part = "purse";
//         int64_t gold = 0;
//         void fields(auto& field) { field("gold", gold); }
//     };
//
// It is read when it's first asked for and written when the action has succeeded; after a refusal everything
// is as before. What an older version didn't know yet has the value that the struct gives it. Two parts of
// one name would read each other's bytes, so they stop the program at its start.
#pragma once

#include "network/Message.h"
#include "server/Database.h"

#include <map>
#include <memory>
#include <string>

class PartName {
public:
    explicit PartName(std::string_view);
};
template <class T> inline const PartName partName{T::part};

// What is changed during a trial can be undone alone, as when one of many acts is refused.
class Trial {
public:
    struct Changed {
        virtual ~Changed() = default;
        virtual void keep() = 0;
        virtual void undo() = 0;
    };
    void begin() { m_runs = true; }
    void end(bool keeps);

    bool runs() const { return m_runs; }
    void add(Changed& part) { m_changed.push_back(&part); }

private:
    bool m_runs = false;
    std::vector<Changed*> m_changed;
};

class Parts {
public:
    Parts(Database&, std::string owner, Trial&);

    template <class T> T& get();  // get<const Bag>() for who only reads: a trial then has nothing to undo.
    void save();

private:
    struct Part : Trial::Changed {
        virtual Json write() = 0;
        Json before;
    };
    template <class T> struct Held final : Part {
        T value;
        std::optional<T> tried;  // What it was when the trial first touched it.
        Json write() override { return Message::write(value); }
        void keep() override { tried.reset(); }
        void undo() override
        {
            value = std::move(*tried);
            tried.reset();
        }
    };

    Json load(std::string_view part);
    [[noreturn]] void damaged(std::string_view part, const std::string& why) const;

    Database& m_database;
    std::string m_owner;
    Trial& m_trial;
    std::map<std::string, std::unique_ptr<Part>, std::less<>> m_parts;
};

template <class T> T& Parts::get()
{
    using Value = std::remove_const_t<T>;
    static_cast<void>(&partName<Value>);
    auto& part = m_parts[T::part];
    if (!part) {
        auto made = std::make_unique<Held<Value>>();
        made->before = load(T::part);
        Message::Fault fault;
        if (!Message::read(made->before, made->value, Message::Reading::Stored, fault))
            damaged(T::part, fault.text());
        part = std::move(made);
    }
    auto& held = static_cast<Held<Value>&>(*part);
    if (!std::is_const_v<T> && m_trial.runs() && !held.tried) {
        held.tried = held.value;
        m_trial.add(held);
    }
    return held.value;
}
