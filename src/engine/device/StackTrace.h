#pragma once

#include <string>
#include <vector>

struct StackFrame {
    std::string file;
    int line = 0;
    std::string function;  // its short name
    std::string fullName;  // with namespaces, classes and parameter types
};

// A compiled name as the code writes it: of a function, or of an object's own class with typeid(object).name().
std::string ReadableName(const char* compiledName);

// Who called, from the caller of this function outwards. Slow at first use: for diagnostics only.
std::vector<StackFrame> CurrentStack();
