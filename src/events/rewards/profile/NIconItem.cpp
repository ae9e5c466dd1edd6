#include "events/rewards/profile/NIconItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "tables/PlayerTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NIconItem) {
    FIELD(icon);
    OPTIONAL_FIELD(nameLabel);
}

void NIconItem::OnStart() {
    Listen<SetProfileSetted>([this](const auto&) { Show(); });
    if (nameLabel) Listen<UserDataProps::Name>([this](const auto& event) { nameLabel->SetText(event.name); });
    Show();
}

void NIconItem::Show() {
    const NProfileData& profile = NGameRuntime::UserData()->profileData();
    const auto usual = NTableManager::GetPlayerAvatarByID(NGameTableTools::GetDefaultAvatarId());
    auto avatar = NProfileHelper::GetPlayerAvatarByID(profile.iconId());
    const bool isSocial = avatar && avatar->Type == NProfileData::FacebookType;
    if (!avatar || isSocial) avatar = usual;
    GameUtils::ClearImageMap(icon);
    icon->SetOverrideSprite("");
    if (avatar) GameUtils::ShowAvatar(avatar->Icon, *icon);
    if (isSocial && !profile.fbIconPath.empty()) GameUtils::OverrideSpriteByURL(this, icon, profile.fbIconPath, true);
}
