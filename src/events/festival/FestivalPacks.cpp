// The packs that a festival sells: currency, furniture, more time, and offers in stages.
#include "core/bus/NEventManager.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "userdata/NUserData.h"
#include "userdata/PackKind.h"
#include "userdata/festival/NFestivalData.h"
#include "userdata/queries/Packs.h"

using Pack = PackKind::Pack;

// A dialog of the festival's own. There is none until its resources have been loaded.
static PackDialog OwnDialog(const char* name, const std::string& festivalId = {}) {
    // If the files are missing, loading is asked for and an empty dialog goes back at once;
    // nothing here waits for the load to end.
    if (NFestivalHelper::IsResourceLoaded(festivalId)) return {name, festivalId};
    NEventManager::Instance()->Send<LoadFesivalResAndDo>();
    return {};
}

// The latest festival, if the pack makes it longer.
static TableRow<NTableFestival> MadeLongerBy(Pack pack) {
    const auto festival = NTableManager::GetFestivalByID(NFestivalHelper::LatestFestival());
    // Only the latest festival is compared, so a pack that belongs to an earlier one gives null.
    return festival && festival->OvertimeIapId == pack->Id ? festival : nullptr;
}

// The order decides: gems come first, so a pack with gems gets one of the gem dialogs even if it
// also holds furniture or makes the festival longer.
static PackDialog DialogOf(Pack bought) {
    const ItemType item = PackKind::ItemTypeOf(bought);
    if (bought->GemNum >= 1) {
        // Festival currency doesn't count as something else here: gems with currency get the
        // dialog with 3, gems with furniture the one with 2.
        const bool hasOther = item != ItemType::INVALID && item != ItemType::FESTIVAL_CURRENCY;
        return {hasOther ? "Main_Purchase_Success_2_Dialog" : "Main_Purchase_Success_3_Dialog"};
    }
    if (item == ItemType::FURNITURE_PACKAGE) return OwnDialog("Main_Festival_Furniture_Package_Award_Dialog");
    if (const auto festival = MadeLongerBy(bought))
        return OwnDialog("Main_Festival_Overtime_Package_Success_Dialog", festival->Id);
    return {"Main_Purchase_Success_Dialog"};
}

static const KnownPackKind festival({
    .type = NGameTableTools::IAP_TYPE_SALE_PACKAGE,
    .dialog = DialogOf,
    .whenShown =
        [](Pack pack) {
            NEventManager::Instance()->Send<CheckFestivalReserverRoom>();
            // Asked apart from the choice of dialog, so a pack that also holds gems makes the
            // festival longer all the same.
            if (const auto festival = MadeLongerBy(pack))
                NGameRuntime::UserData()->festivalData().ActivateOvertime(festival->Id);
        },
    .asksForNotifications = true,
});

// Offers in stages have one dialog whatever they hold, and it too depends on the loaded files.
static const KnownPackKind stage({
    .type = "festival_stage",
    .dialog = [](Pack) { return OwnDialog("Main_Purchase_Success_Stage_Dialog"); },
});
