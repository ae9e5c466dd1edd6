#pragma once

#include <string_view>

#include "runtime/NGameConfig.h"

// Some social accounts see what other players don't see yet. They stand in the build's list or in the server's.
class NPrivilegeManager {
public:
    static constexpr const char* SERVER_PRIVILEGE_ACCOUNT_KEY = "server.privilege.accounts";  // ids between "-"

    // The packs that the shop shows to those who see all of them.
    static constexpr int BeginnerPackPrivilArr[] = {1003, 1004};
    static constexpr int BoosterPackPrivilArr[] = {106, 107, 108, 109, 110};

    static bool HasPrivilege(NAccountPrivilege privilege);
    static void CheckUser();  // after each load, and when a social account is known
    static void LoadServerConfig(std::string_view accounts);
};
