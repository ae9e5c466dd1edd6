/*
 * Walks the calling thread's stack with libbacktrace and turns each frame that has a known
 * function into a StackFrame. CurrentStack starts the walk, which hands every frame to AddFrame;
 * that looks up the symbol at the same address to get the full name. Both lookups share one
 * backtrace state, made at first use, and pass errors to a callback that drops them.
 */
#include "engine/device/StackTrace.h"

#include <cstdint>
#include <cstdlib>
#include <cxxabi.h>

// The compiler's own backtrace library; its header is only found by g++.
extern "C" {
struct backtrace_state;
using ErrorCallback = void (*)(void* data, const char* message, int code);
backtrace_state* backtrace_create_state(const char* program, int isThreaded, ErrorCallback, void* data);
int backtrace_full(backtrace_state*, int skipped,
                   int (*)(void* data, std::uintptr_t pc, const char* file, int line, const char* function),
                   ErrorCallback, void* data);
int backtrace_syminfo(backtrace_state*, std::uintptr_t pc,
                      void (*)(void* data, std::uintptr_t pc, const char* symbol, std::uintptr_t, std::uintptr_t),
                      ErrorCallback, void* data);
}

std::string ReadableName(const char* compiledName) {
    // Gives a buffer from malloc, or null if the name can't be decoded; then the compiled name
    // itself is answered. The text is copied before the buffer is freed.
    char* readable = abi::__cxa_demangle(compiledName, nullptr, nullptr, nullptr);
    const std::string name = readable ? readable : compiledName;
    std::free(readable);
    return name;
}

static void Ignore(void*, const char*, int) {}

static backtrace_state* Program() {
    static backtrace_state* const program = backtrace_create_state(nullptr, 1, Ignore, nullptr);
    return program;
}

static void NameSymbol(void* name, std::uintptr_t, const char* symbol, std::uintptr_t, std::uintptr_t) {
    if (symbol) *static_cast<std::string*>(name) = ReadableName(symbol);
}

static int AddFrame(void* frames, std::uintptr_t pc, const char* file, int line, const char* function) {
    // Zero lets the walk go on; another value would end it here.
    if (!function) return 0;
    StackFrame frame{file ? file : "", line, function, {}};
    backtrace_syminfo(Program(), pc, NameSymbol, Ignore, &frame.fullName);
    static_cast<std::vector<StackFrame>*>(frames)->push_back(std::move(frame));
    return 0;
}

std::vector<StackFrame> CurrentStack() {
    std::vector<StackFrame> frames;
    // Skipping one frame leaves out CurrentStack itself.
    backtrace_full(Program(), 1, AddFrame, Ignore, &frames);
    return frames;
}
