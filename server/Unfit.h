// What keeps a server from its work and lies in its own folder: whoever owns the folder can mend it.
#pragma once

#include <filesystem>
#include <functional>
#include <stdexcept>

struct Unfit : std::runtime_error {
    enum class Why {
        Damaged,
        InUse,  // By another program.
        Closed,  // It can't be read or written: a full disk, or somebody else's file.
        Slip,  // Of whoever wrote it.
    };
    Unfit(Why why, std::filesystem::path file, const std::string& text, std::string place = {})
        : std::runtime_error(text)
        , why(why)
        , file(std::move(file))
        , place(std::move(place))
    {
    }

    // Hears of those that a server finds while it works, on one of its threads. Set before it starts.
    static inline std::function<void(const Unfit&)> found;

    Why why;
    std::filesystem::path file;
    std::string place;  // Of a slip: "open.fishing", or the number of its line.
};
