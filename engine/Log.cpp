/*
 * Writes lines to stderr under one mutex and passes errors to a hook, or to the same console while
 * none is set.
 */
#include "engine/Log.h"

#include <cstdio>
#include <mutex>
#include <set>

namespace {

std::mutex s_mutex;
std::set<std::string, std::less<>> s_said;
ErrorHook s_hook;

}

void logLine(std::string_view text)
{
    const std::lock_guard lock(s_mutex);
    std::fprintf(stderr, "%.*s\n", int(text.size()), text.data());
}

void logOnce(std::string_view text)
{
    {
        // Released before logLine() locks the same mutex, which a thread can't take twice.
        const std::lock_guard lock(s_mutex);
        if (!s_said.emplace(text).second)
            return;
    }
    logLine(text);
}

void setErrorHook(ErrorHook hook)
{
    s_hook = std::move(hook);
}

void reportError(const std::string& message)
{
    if (s_hook)
        s_hook(message);
    else
        logLine("error: " + message);
}
