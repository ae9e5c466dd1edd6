/*
 * Turns a type's mangled name into a readable one, or returns it raw when that fails.
 */
#include "core/StateMachine.h"

#include <cstdlib>
#include <cxxabi.h>

std::string ClassNameOf(const std::type_info& type) {
    char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr);
    const std::string name = readable ? readable : type.name();
    std::free(readable);
    return name;
}
