// What network code tells the player. The kit gives it a face: a Voice speaks for as long as it lives.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Voice {
public:
    struct Alert {  // Texts are keys.
        std::string title, message, button;
        std::function<void()> pressed = {};
    };

    Voice();
    virtual ~Voice();
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;
    static Voice& get();  // The latest; without one, words go to the log.

    virtual void tip(std::string_view key) = 0;
    virtual void alert(Alert) = 0;

    // The player waits for an answer, and his touches go nowhere.
    virtual void wait() { }
    virtual void waitOver() { }
    virtual bool waits() const { return false; }
    // Something went wrong: whatever holds off his touches lets go.
    virtual void release() { }
};
