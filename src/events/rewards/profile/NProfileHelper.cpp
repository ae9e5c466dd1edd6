#include "events/rewards/profile/NProfileHelper.h"

#include "events/battlepass/NBattlePassHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"

TableRow<NTablePlayerAvatar> NProfileHelper::GetPlayerAvatarByID(int id) {
    const auto avatar = NTableManager::GetPlayerAvatarByID(id);
    const bool isOfPass = avatar && avatar->Type == NProfileData::BattlepassType;
    if (!isOfPass || NBattlePassHelper::IsBattlePassSupport()) return avatar;
    return NTableManager::GetPlayerAvatarByID(NGameTableTools::GetDefaultAvatarId());
}

TableRow<NTableAvatarFrame> NProfileHelper::GetAvatarFrameById(int id) {
    if (const auto frame = NTableManager::GetAvatarFrameByID(id)) return frame;
    LogError("<AvatarFrame> NProfileHelper.GetAvatarFrameById: Invalid frame Id {0}", id);
    return NTableManager::GetAvatarFrameByID(NGameRuntime::UserData()->profileData().DefaultFrameId());
}
