/*
 * Walks the player along a line of packs and offers the one at the current place. The user's data
 * keeps the place and the segment, while the state manager runs the course: a state asks to be
 * left by setting leavesBy, and GoOn makes the move and saves it. OnInit sets the machine to the
 * saved place, from which the updates and offers go on.
 */
#include "events/shop/beginner/PackageLineProcessor.h"

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/shop/beginner/NMainBeginnerPackDetailDialog.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"
#include "tables/ShopTables.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"
#include "userdata/analytics/NUserTypeData.h"
#include "userdata/shop/NUserIAPData.h"

static NUserData& User() { return *NGameRuntime::UserData(); }
static NUserIAPData& History() { return User().iapData(); }

static TableRow<NTableUserTypeRulesConfig> Rule() {
    return User().UserTypeData().GetRule(NUserTypeData::RULE_TYPE_BEGINNER_PACK_LINE);
}

PackageLineProcessor::PackageLineProcessor() : manager(PackageLineStateManager::Create<PackageLineStateManager>()) {}

// Place 0 means that no line is under way. A changed segment keeps this unfinished, because its
// line is still to start, and so does a missing rule.
bool PackageLineProcessor::IsFinished() {
    const auto rule = Rule();
    return rule && History().lastUserType() == rule->UserType && History().curPackLine() == 0;
}

// A player whose segment has changed goes on with his line, and begins the new one behind it.
int PackageLineProcessor::GetCurrentPackageLine() {
    if (History().curPackLine() != 0) return History().curPackLine();
    const auto rule = Rule();
    // The segment is stored along with its line, so when the line ends and the place is 0 again,
    // the same segment does not start it a second time.
    if (rule && History().lastUserType() != rule->UserType) {
        History().SetCurPackLine(rule->BeginnerPackLine);
        History().SetLastUserType(rule->UserType);
    }
    return History().curPackLine();
}

void PackageLineProcessor::OnInit() {
    manager->SetDefaultState(GetCurrentPackageLine());
    GoOn();
}

void PackageLineProcessor::OnUpdate() {
    manager->Update();
    GoOn();
}

// Several places can be passed at once. A line that leads in a circle through packs that nobody offers again is over.
void PackageLineProcessor::GoOn() {
    // Each move to a real place uses up one step. With three rows, three moves may follow at once;
    // a fourth brings the steps to -1 and ends the line.
    auto steps = static_cast<int>(NTableManager::GetBeginnerPackLine().entries().size());
    for (auto place = manager->CurrentPackageLine(); place && place->leavesBy; place = manager->CurrentPackageLine()) {
        History().SetPrePackLine(place->Type());
        manager->Advance(*place->leavesBy);
        const auto next = manager->CurrentPackageLine();
        const bool isOver = !next || !next->Config || --steps < 0;
        History().SetCurPackLine(isOver ? 0 : next->Type());
        if (!isOver) continue;
        LogInfo("[PackageLineLogic] a pack line is end,start new one");
        manager->SetDefaultState(GetCurrentPackageLine());
        if (steps < 0) return;
    }
}

void PackageLineProcessor::OnIapFinished(Pack bought) {
    const auto place = manager->CurrentPackageLine();
    if (!place || !place->IapEntry || place->IapEntry->Id != bought->Id) return;
    place->Report("iap");
    // Buying does not move the place by itself. The wait for the next pack now counts from the
    // purchase instead of the offer's planned end, and RefreshProduct asks to leave once it is
    // over.
    History().SetPackLineCdTime(NTimeUtils::GetLocalNowTime());
}

PackageLineProcessor::Pack PackageLineProcessor::GetCurrentPackage() const {
    const auto place = manager->CurrentPackageLine();
    return place && place->IsProductUnlocked() && place->IsProductActive() ? place->IapEntry : nullptr;
}

Ref<NGameDialogBase> PackageLineProcessor::OnTryToPopPackage(const TryPopDialog& event) {
    const bool hasNoEnergy = event.condition == PopCondition::m3_fail &&
                             NGameRuntime::GameConfig()->BeginnerPackPopEnergyNum >= User().energyData().curValue();
    return OnTryToShowPackage(hasNoEnergy ? "low_energy" : "level_pop", false);
}

Ref<NGameDialogBase> PackageLineProcessor::OnTryToShowPackage(const std::string& slot, bool isManual) {
    const auto pack = GetCurrentPackage();
    if (!pack) return {};
    // The pause between offers binds only those that come by themselves. A manual opening neither
    // waits for it nor starts it anew.
    if (!isManual) {
        constexpr const char* lastTime = BeginnerPackageLineHelper::LAST_SHOW_TIME;
        if (BeginnerPackageLineHelper::SecondsSince(lastTime) < NGameRuntime::GameConfig()->BeginnerPackPopCd)
            return {};
        Settings::Set(lastTime, NTimeUtils::GetLocalNowTime());
        manager->CurrentPackageLine()->Report("pop");
    }
    return NMainBeginnerPackDetailDialog::Open(std::string(pack->Template), {pack}, slot);
}
