#include "events/rewards/profile/NProfileHelper.h"

#include "events/battlepass/NBattlePassHelper.h"
#include "tables/PlayerTables.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"

TableRow<NTablePlayerAvatar> NProfileHelper::GetPlayerAvatarByID(int id) {
    const auto avatar = NTableManager::GetPlayerAvatarByID(id);
    const bool isOfPass = avatar && avatar->Type == NProfileData::BattlepassType;
    if (!isOfPass || NBattlePassHelper::IsBattlePassSupport()) return avatar;
    return NTableManager::GetPlayerAvatarByID(NGameTableTools::GetDefaultAvatarId());
}
