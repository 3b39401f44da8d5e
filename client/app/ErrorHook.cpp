/*
 * Stands in for the runtime's __cxa_throw to note the return addresses of a throw, and turns them
 * into names, files and lines when the error hook prints its message. The list belongs to the
 * thread, so the hook has to run where the error was thrown. Without backtrace.h the message comes
 * without calls.
 */
#include "app/ErrorHook.h"

#include "engine/Log.h"

#if __has_include(<backtrace.h>)

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>

namespace {

// Who catches an error sees no more of the calls that led to it, so they are noted when it is thrown.
thread_local std::vector<uintptr_t> s_calls;

void ignore(void*, const char*, int)
{
}

backtrace_state* program()
{
    static backtrace_state* const state = backtrace_create_state(nullptr, 1, ignore, nullptr);
    return state;
}

int note(void*, uintptr_t call)
{
    s_calls.push_back(call);
    // A result other than 0 ends the walk, so a runaway recursion leaves 100 addresses at most.
    return s_calls.size() >= 100;
}

int describe(void* to, uintptr_t, const char* file, int line, const char* function)
{
    if (!function)
        return 0;
    int failed = 0;
    // Null for a name that isn't mangled, such as main: the raw name is printed then, and free()
    // accepts the null.
    char* readable = abi::__cxa_demangle(function, nullptr, nullptr, &failed);
    std::string& text = *static_cast<std::string*>(to);
    text += std::string("  ") + (readable ? readable : function);
    text += std::string("  ") + (file ? file : "") + ":" + std::to_string(line) + "\n";
    std::free(readable);
    return 0;
}

std::string calls()
{
    std::string text;
    for (const uintptr_t call : s_calls)
        backtrace_pcinfo(program(), call, describe, ignore, &text);
    return text;
}

}

extern "C" [[noreturn]] void __cxa_throw(void* error, void* type, void (*destroy)(void*))
{
    s_calls.clear();
    backtrace_simple(program(), 1, note, ignore, nullptr);
    // RTLD_NEXT finds the runtime's own definition behind this one; a plain call would come back
    // here for ever.
    static const auto really = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    really(error, type, destroy);
    __builtin_unreachable();
}

#else

static std::string calls()
{
    return {};
}

#endif

void installErrorHook()
{
    setErrorHook([](const std::string& message) {
        const std::string line(40, '-');
        logLine(line + "\nerror: " + message + "\n\n" + calls() + line);
    });
}
