#pragma once

#include <string>

// The ad part of the phone maker's SDK.
class MivoAdWrapper {
public:
    static void SetAdjustId(const std::string& adjustId);
};
