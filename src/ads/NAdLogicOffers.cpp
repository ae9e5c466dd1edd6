// Offers to be rid of the ads between levels: a film that tells of them once, and packs now and then.
#include "ads/NAdLogic.h"
#include "ads/NMainRemoveAdGuideDialog.h"
#include "ads/RemoveAdDialogs.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/ads/NAdData.h"

// The film and what follows it come between the pop-ups after a won level, in place of an ad or behind one.
void NAdLogic::ListenForOffers() {
    Listen<TryPopDialog>([this](const TryPopDialog& event) {
        if (event.eventType == PopEvent::remove_ad_guide)
            event.trigger(IsCanShowRemoveAdGuild() ? ShowRemoveAdGuildDialog() : Ref<NGameDialogBase>());
        else if (event.eventType == PopEvent::remove_ads_pack_pop)
            event.trigger(IsCanShowRemoveNewPack() ? ShowRemoveAdPackageDialog(false) : Ref<NGameDialogBase>());
    });
    Listen<PopEnterOrExitCondition>([this](const auto& event) {
        if (event.condition == PopCondition::m3_pass && !event.isEnter)
            _showLevelCompleteInterstitial = _noShowAdGuildShouldLevelCompletea = false;
    });
}

bool NAdLogic::OpenRemoveAdGuild() { return NGameRuntime::Feature()->IsRemoveAdGuide == 1; }

bool NAdLogic::IsOpenRemoveAdGuide() {
    NUserData& user = *NGameRuntime::UserData();
    return OpenRemoveAdGuild() && !user.AdData().IsShowRemoveAdGuide() && !user.IsAdFree();
}

bool NAdLogic::IsCanShowRemoveAdGuild() const {
    return _noShowAdGuildShouldLevelCompletea && IsInterstitialEnabled() && IsOpenRemoveAdGuide();
}

bool NAdLogic::IsCanShowRemoveNewPack() const {
    NUserData& user = *NGameRuntime::UserData();
    return OpenRemoveAdGuild() && _showLevelCompleteInterstitial && user.AdData().ShowGuildPackageCountDown() < 1 &&
           !user.IsAdFree();
}

Ref<NGameDialogBase> NAdLogic::ShowRemoveAdGuildDialog() {
    const auto film = NUIManager::Instance()->PushDialog<NMainRemoveAdGuideDialog>("Main_Remove_Ad_Guide_Dialog");
    if (film) film->Init();
    return film;
}

Ref<NGameDialogBase> NAdLogic::ShowRemoveAdPackageDialog(bool isFormAdGuild) {
    const bool isNew = NGameRuntime::Feature()->IsNewRemovePack == 1;
    const auto packs = NUIManager::Instance()->PushDialog<NMainRemoveAdPackageBaseDialog>(
        isNew ? "Main_Remove_Ad_New_Dialog" : "Main_Remove_Ad_Dialog");
    if (packs) packs->Init(isFormAdGuild);
    return packs;
}

// Without the film, packs come at home behind any ad. The first ad only begins the wait.
void NAdLogic::HandleRemoveAdDialog() {
    static constexpr const char* lastTime = "nal.remove.ad.dialg.show.time";
    if (OpenRemoveAdGuild()) return;
    const DateTime now = NTimeUtils::GetLocalStableDateTime();
    if (!Settings::Has(lastTime)) return NTimeUtils::SaveDateTime(lastTime, now);
    const auto top = NUIManager::Instance()->GetTop();
    if (!top || top->dialogName() != "Main_Dialog") return;
    const auto waited =
        NTimeUtils::TotalSeconds(now) - NTimeUtils::TotalSeconds(NTimeUtils::LoadDateTime(lastTime, now));
    if (waited <= NGameRuntime::GameConfig()->RemoveAdsGuideCd) return;
    NTimeUtils::SaveDateTime(lastTime, now);
    ShowRemoveAdPackageDialog(false);
}
