// What rough handling tells: which errors nobody handled, and the last steps when the program goes down or
// hangs.
#pragma once

#include "engine/Log.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <deque>
#include <mutex>
#include <string>
#include <unistd.h>
#include <vector>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/common_interface_defs.h>
#endif

class Rough {
public:
    // ROUGH=600: how many seconds a long run takes; a short one does a fixed number of steps.
    static double seconds() { return number("ROUGH", 0); }
    static uint32_t seed() { return uint32_t(number("SEED", 1)); }

    explicit Rough(std::string about)
    {
        s_steps = {std::move(about)};
        setErrorHook([this](const std::string& message) {
            const std::lock_guard lock(m_mutex);
            if (message != "there is no table data_test")  // Known to this program's tests alone.
                m_errors.push_back(message);
        });
#ifdef __SANITIZE_ADDRESS__
        __sanitizer_set_death_callback(tell);
#endif
        std::signal(SIGABRT, [](int) { tell(); });
        std::signal(SIGALRM, [](int) {
            std::fputs("it hangs\n", stderr);
            std::abort();
        });
    }
    ~Rough()
    {
        alarm(0);
        std::signal(SIGABRT, SIG_DFL);
        std::signal(SIGALRM, SIG_DFL);
#ifdef __SANITIZE_ADDRESS__
        __sanitizer_set_death_callback(nullptr);
#endif
        setErrorHook({});
        s_steps.clear();
    }
    Rough(const Rough&) = delete;
    Rough& operator=(const Rough&) = delete;

    void step(std::string what)
    {
        alarm(300);  // No step takes as long, however busy the machine is.
        s_steps.push_back(std::move(what));
        if (s_steps.size() > 30)
            s_steps.erase(s_steps.begin() + 1);
    }
    static std::string steps()
    {
        std::string all;
        for (const std::string& step : s_steps)
            all += "\n    " + step;
        return all;
    }
    std::vector<std::string> errors()  // Since the last time.
    {
        const std::lock_guard lock(m_mutex);
        return std::exchange(m_errors, {});
    }

private:
    static double number(const char* name, double otherwise)
    {
        const char* text = std::getenv(name);
        return text ? std::atof(text) : otherwise;
    }
    static void tell()
    {
        std::fprintf(stderr, "the last steps:%s\n", steps().c_str());
    }

    static inline std::deque<std::string> s_steps;
    std::mutex m_mutex;
    std::vector<std::string> m_errors;
};
