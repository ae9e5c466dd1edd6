/*
 * Gives a user the privileged mark when his Facebook id stands in the build's list or in the
 * stored server list. HasPrivilege then needs both that mark and the asked privilege among those
 * the config opens.
 */
#include "runtime/NPrivilegeManager.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

bool NPrivilegeManager::HasPrivilege(NAccountPrivilege privilege) {
    const auto user = NGameRuntime::UserData();
    return user && user->HasPrivilege() && Contains(NGameConfig::accountPrivileges, privilege);
}

void NPrivilegeManager::CheckUser() {
    const auto user = NGameRuntime::UserData();
    // A user who has the mark keeps it, even if his id later drops out of both lists.
    if (!user || user->HasPrivilege() || user->FacebookId().empty()) return;
    if (Contains(NGameConfig::defaultPrivilegedAccounts, user->FacebookId())) {
        LogInfo("[Privilege] set to vip user by default config!");
    } else {
        const std::string accounts = Settings::GetText(SERVER_PRIVILEGE_ACCOUNT_KEY);
        const auto ids = Split(accounts, '-');
        const bool isListed =
            std::any_of(ids.begin(), ids.end(), [&](const auto& id) { return Trimmed(id) == user->FacebookId(); });
        if (!isListed) return;
        LogInfo("[Privilege] set to vip user by server config!");
    }
    user->SetHasPrivilege(true);
}

void NPrivilegeManager::LoadServerConfig(std::string_view accounts) {
    if (accounts.empty()) return LogInfo("[Privilege] no privilege account loaded from server!");
    // Stored before the check, since CheckUser reads the list back from the settings.
    Settings::Set(SERVER_PRIVILEGE_ACCOUNT_KEY, accounts);
    CheckUser();
}
