#include "userdata/queries/Pictures.h"

#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "userdata/NProfileData.h"
#include "userdata/NUserData.h"

namespace NGameTableTools {

int GetFaceBookAvatorId() { return NGameRuntime::UserData()->profileData().facebookIconId(); }
int GetDefaultAvatarId() { return NGameRuntime::UserData()->profileData().defalutIconId(); }

// "Icon/avatars/prefabs/cat"
bool IsAvatarTemplate(std::string_view iconPath, std::string& fileName) {
    const auto parts = Split(iconPath, '/');
    fileName = parts.size() < 3 ? "" : parts.back();
    return parts.size() >= 3 && parts[2] == "prefabs";
}

std::string GetAvatarIconPath(TableRow<NTableItem> item) {
    int id = 0;
    ParseLooseNumber(item->TypeParam, id);
    const auto avatar = NTableManager::GetPlayerAvatarByID(id);
    return avatar ? avatar->Icon : "";
}

TableRow<NTablePlayerAvatar> GetPlayerAvatarByIcon(std::string_view iconPath) {
    for (const auto& avatar : NTableManager::GetPlayerAvatar().entries())
        if (avatar.Icon == iconPath) return avatar;
    return {};
}

}  // namespace NGameTableTools
