/*
 * Keeps the player's picture and optional name label up to date: it draws the picture at the start
 * and again whenever the profile is set.
 */
#include "events/rewards/profile/NIconItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/NProfileHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NIconItem) {
    FIELD(icon);
    OPTIONAL_FIELD(nameLabel);
}

void NIconItem::OnStart() {
    Listen<SetProfileSetted>([this](const auto&) { Show(); });
    // The label may be missing from the template; then there is no need to listen for names.
    if (nameLabel) Listen<UserDataProps::Name>([this](const auto& event) { nameLabel->SetText(event.name); });
    Show();
}

void NIconItem::Show() {
    const NProfileData& profile = NGameRuntime::UserData()->profileData();
    NProfileHelper::ShowAvatar(this, *icon, profile.iconId(), profile.fbIconPath);
}
