/*
 * Shows the icon and remaining time of the pack that the current processor offers, and hides
 * itself when there is none. BeginnerPackageTrrigered refreshes it as soon as a pack starts.
 */
#include "events/shop/beginner/NBeginnerPackLineButton.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/shop/beginner/IPackageProcessor.h"
#include "tables/ShopTables.h"
#include "userdata/queries/Packs.h"

DESCRIBE(NBeginnerPackLineButton) {
    FIELD(ExpireObj);
    HANDLER(OnClick);
}

void NBeginnerPackLineButton::OnStart() {
    Listen<BeginnerPackageTrrigered>([this](const auto&) { Refresh(); });
    NOfferButton::OnStart();
}

void NBeginnerPackLineButton::Refresh() {
    const auto& offers = BeginnerPackageLineHelper::CurrentPackageProcessor();
    const auto pack = offers ? offers->GetCurrentPackage() : nullptr;
    sceneObject().SetActive(static_cast<bool>(pack));
    if (!pack) return;
    // The exchange stores the new pack and hands back the old one, so the sprite is set when the
    // pack changes and not at every refresh.
    if (std::exchange(_beginnerEntry, pack) != pack) icon->SetSprite(pack->IconRes);
    const int left = NGameTableTools::GetPackLeftTime(pack);
    ShowTime(left);
    SetUrgent(left < GameUtils::ONE_DAY);
    ExpireObj->SetActive(NGameTableTools::IsPackageNeedToShowExpireReminder(left, pack->LimitdTime));
}
