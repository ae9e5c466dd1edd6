/*
 * Offers the beginner packs that the configuration names. OnInit triggers them once the player's
 * level is high enough, and FindValidPackage then tells which one is on offer. OnTryToPopPackage
 * decides whether and under which slot to pop up, and OnTryToShowPackage checks the pause, notes
 * the time and opens the dialog. The time is kept in Settings and outlives this object; _firstShow
 * does not.
 */
#include "events/shop/beginner/BeginnerPackageProcessor.h"

#include "analytics/EconomyRecords.h"
#include "core/bus/NEventManager.h"
#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/shop/beginner/NMainBeginnerPackDetailDialog.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ShopTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"

static bool IsOfConfig(IPackageProcessor::Pack pack) {
    const auto config = NGameRuntime::GameConfig();
    return pack->Type == NGameTableTools::IAP_TYPE_BEGINNER &&
           (pack->Id == config->BeginnerPack1IapId || pack->Id == config->BeginnerPack2IapId);
}

IPackageProcessor::Pack BeginnerPackageProcessor::FindValidPackage() const { return FindPackage(IsOfConfig); }

void BeginnerPackageProcessor::OnInit() {
    if (NGameRuntime::UserData()->GetLevel() < NGameRuntime::GameConfig()->BeginnerPackOpenLevel) return;
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (IsOfConfig(pack) && !NGameTableTools::IsProductExpired(pack) && !NGameTableTools::IsSoldOut(pack))
            TryTriggerPackage(pack);
}

bool BeginnerPackageProcessor::IsFinished() {
    // Packs that are due must be triggered first, or this kind could count as finished before it
    // had offered them.
    OnInit();
    return NGameTableTools::IsBeginnerPackUnlocked() && !FindValidPackage();
}

IPackageProcessor::Pack BeginnerPackageProcessor::GetCurrentPackage() const {
    return NGameTableTools::IsBeginnerPackUnlocked() ? FindValidPackage() : nullptr;
}

Ref<NGameDialogBase> BeginnerPackageProcessor::OnTryToPopPackage(const TryPopDialog& event) {
    const auto pack = GetCurrentPackage();
    TellDevelopers(pack);
    if (!pack) return {};
    const bool hasNoEnergy =
        event.condition == PopCondition::m3_fail &&
        NGameRuntime::GameConfig()->BeginnerPackPopEnergyNum >= NGameRuntime::UserData()->energyData().curValue();
    // Low energy is checked before the recommendation, which therefore can't hold this offer back.
    // Until the first show neither applies, and the slot is "level_pop".
    if (_firstShow && hasNoEnergy) return OnTryToShowPackage("low_energy", false);
    if (_firstShow && !NGameTableTools::IsBeginnerPackCanRecommend()) return {};
    return OnTryToShowPackage("level_pop", false);
}

Ref<NGameDialogBase> BeginnerPackageProcessor::OnTryToShowPackage(const std::string& slot, bool isManual) {
    const int since = BeginnerPackageLineHelper::SecondsSince(LAST_SHOW_TIME);
    // A player who asks for the dialog himself needn't wait, but his look starts the pause anew,
    // as the time is noted below either way.
    if (!isManual && since < NGameRuntime::GameConfig()->BeginnerPackPopCd) return {};
    const auto pack = FindValidPackage();
    if (!pack) return {};
    _firstShow = true;
    Settings::Set(FIRST_SHOW, 1);
    Settings::Set(LAST_SHOW_TIME, NTimeUtils::GetLocalNowTime());
    ReportShow(pack, isManual);
    return ShowDialog(slot);
}

// One after the other, or both together.
std::vector<IPackageProcessor::Pack> BeginnerPackageProcessor::GetDialogPackages() const {
    const int mode = NGameRuntime::Feature()->BeginnerPackMode;
    std::vector<Pack> packs;
    if (mode == 1) packs.push_back(FindValidPackage());
    // Mode 2 takes both packs by configuration alone, even one that is already bought. In modes
    // other than 1 and 2 the list stays empty and no dialog opens.
    for (const auto& pack : NTableManager::GetIapStore().entries())
        if (mode == 2 && IsOfConfig(pack)) packs.push_back(pack);
    return packs;
}

Ref<NGameDialogBase> BeginnerPackageProcessor::ShowDialog(const std::string& slot) const {
    const auto packs = GetDialogPackages();
    if (packs.empty()) return {};
    NEventManager::Instance()->Send(NGB_SendBeginnerBi::Create("pop", slot));
    return NMainBeginnerPackDetailDialog::Open(
        packs.size() == 2 ? "Main_Beginner_Pack_Detail_Dialog" : "Main_Beginner_Pack_Single_Detail_Dialog", packs,
        slot);
}
