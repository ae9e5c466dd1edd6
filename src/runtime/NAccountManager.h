#pragma once

#include <memory>

#include "core/bus/Singleton.h"
#include "userdata/NUserData.h"

// The server's copy of the player's save, while it is decided with which copy he goes on.
class NAccountManager : public SingletonNew<NAccountManager> {
public:
    std::unique_ptr<NUserData> userDataServer;  // none before the server has sent it
};
