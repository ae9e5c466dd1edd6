#pragma once

#include <string>

// The core of the phone maker's SDK.
class MivoCoreWrapper {
public:
    static void SetGotUserConsentWithUrl(const std::string& url);  // the player has agreed to what stands there
};
