#pragma once

#include "engine/base/Json.h"

// The social part of the phone maker's SDK.
class MivoSocialWrapper {
public:
    static constexpr int LoginPlatformType_MIVO_Facebook = 1003;

    static bool IsSupportLogin(int platform);
    static JsonNode GetLoginData(int platform);  // none while nobody is logged in
};
