// One line on the console for what went wrong or is worth knowing; program errors go through the hook.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

void logLine(std::string_view text);
void logOnce(std::string_view text);  // The same text is written a single time.

// Told of every error that nobody handled. The client runs on.
using ErrorHook = std::function<void(const std::string& message)>;
void setErrorHook(ErrorHook);
void reportError(const std::string& message);

// Runs one callback: an error in it ends that callback alone.
template <class Work> bool guarded(Work&& work)
{
    try {
        work();
        return true;
    } catch (const std::exception& error) {
        reportError(error.what());
    }
    return false;
}
