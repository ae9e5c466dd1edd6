#pragma once

#include <stdexcept>
#include <string>

namespace NMatch3Editor {

// Why a level can't be written, in the words of the designer.
struct EditorError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

int ToNumber(const std::string& typed);  // throws EditorError when it is none

}  // namespace NMatch3Editor
