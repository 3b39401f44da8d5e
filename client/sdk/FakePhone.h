// A phone for tests: remembers what it was asked, and answers as it was told to.
#pragma once

#include "sdk/NativeHost.h"

#include <algorithm>
#include <map>
#include <vector>

// Records each call a test provokes, keeps its callback by method name so that the test can fire
// it later, and replies with the answer prepared for that method or else with a bare success.
class FakePhone final : public NativeHost {
public:
    Answer call(const Call& call) override
    {
        calls.push_back(call);
        // A call without a callback leaves the one from an earlier call in place.
        if (call.callback)
            callbacks[call.method] = call.callback;
        const auto found = answers.find(call.method);
        return found == answers.end() ? Answer{.ok = true} : found->second;
    }
    std::string openDeviceId() override { return "open"; }

    int count(std::string_view method) const { return int(std::ranges::count(calls, method, &Call::method)); }
    // The reference points into `calls`, so it may dangle once another call is recorded. A method
    // that wasn't called gives an empty Json.
    const Json& sent(std::string_view method) const  // The first time.
    {
        static const Json nothing;
        const auto found = std::ranges::find(calls, method, &Call::method);
        return found == calls.end() ? nothing : found->arguments;
    }

    std::vector<Call> calls;
    std::map<std::string, Answer> answers;
    std::map<std::string, std::function<void(const Json&)>> callbacks;
};
