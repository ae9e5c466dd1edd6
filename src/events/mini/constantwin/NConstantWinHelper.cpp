/*
 * Answers questions about the running winning streak: which dialogs and bundle its type uses,
 * which table steps belong to it, how far the player is and how long it lasts. Nothing is stored
 * here; the answers are worked out anew from the user's data, the tables and the config. VariantOf
 * ties a type to its names, and GetConstantWinEntries filters the table by that name. The step
 * methods build on that list and rely on its rows rising by ConstantWinLevel.
 */
#include "events/mini/constantwin/NConstantWinHelper.h"

#include <algorithm>

#include "core/time/NTimeUtils.h"
#include "events/framework/NActivityHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"

static const NUserConstantWinData& Data() { return NGameRuntime::UserData()->constantWinData(); }

const NConstantWinHelper::Variant& NConstantWinHelper::VariantOf(WinType type) {
    static constexpr const char *dialog = "Main_Constant_Win_Dialog", *step = "Main_Constant_Win_Bottom_Dialog",
                                *level = "Game_Constant_Win_Dialog";
    // Indexed by the value of WinType without a check, so the rows must stand in the order of the
    // enum, and a new type needs its row here. Each has the type's name in the table, the dialog,
    // the step dialog, the dialog in a level and the bundle.
    static constexpr Variant variants[] = {
        {"", dialog, step, level, ""},
        {"common", dialog, step, level, ""},
        {"newer", dialog, step, level, ""},
        {"reduce", "Main_Reduce_Constant_Dialog", "Main_Reduce_Constant_Bottom_Dialog", "Game_Reduce_Constant_Dialog",
         ""},
        {"common_reskin", "Main_Constant_Win_Reskin_Dialog", "Main_Constant_Win_Reskin_Bottom_Dialog",
         "Game_Constant_Win_Reskin_Dialog", "constantwin_reskin"},
        {"reduce_special", "Main_Specific_Reduce_Constant_Dialog", "Main_Reduce_Special_Constant_Bottom_Dialog",
         "Game_Reduce_Special_Constant_Dialog", "reduce_special"},
        {"pre_clear", "Main_Pre_Clear_Constant_Dialog", "Main_Constant_Clear_Win_Bottom_Dialog",
         "Game_Clear_Constant_Win_Dialog", "constantwin_pre_clear"},
        {"common_6", "Main_Special_Common_6_Constant_Dialog", "Main_Constant_Common_6_Bottom_Dialog",
         "Game_Common_6_Constant_Win_Dialog", "constant_6"},
    };
    return variants[static_cast<size_t>(type)];
}

WinType NConstantWinHelper::GetConstantWinType(std::string_view type) {
    // Goes through the enum's members and compares their names in the variants, so a name that no
    // row has ends as INVALID.
    for (const auto& each : TextsOf<WinType>().members)
        if (VariantOf(static_cast<WinType>(each.value)).type == type) return static_cast<WinType>(each.value);
    return WinType::INVALID;
}

std::string NConstantWinHelper::GetConstantWinTypeString(WinType type) { return VariantOf(type).type; }

std::string NConstantWinHelper::GetRunningOtaTemplatePath() {
    const std::string bundle = VariantOf(Data().winType()).bundle;
    // For example "Event/reduce_special/Templates". Types without a bundle of their own get an
    // empty path.
    return bundle.empty() ? "" : "Event/" + bundle + "/Templates";
}

std::vector<TableRow<NTableConstantWin>> NConstantWinHelper::GetConstantWinEntries() {
    const std::string type = GetConstantWinTypeString(Data().winType());
    std::vector<TableRow<NTableConstantWin>> steps;
    for (const auto& step : NTableManager::GetConstantWin().entries())
        if (step.Type == type) steps.push_back(step);
    return steps;
}

int NConstantWinHelper::GetConstantWinCount() {
    // A count left in the data is ignored unless the run is open.
    return Data().state() == NUserConstantWinData::State::OPEN ? Data().constantWinCount() : 0;
}

TableRow<NTableConstantWin> NConstantWinHelper::GetConstantWinEntry() {
    TableRow<NTableConstantWin> reached;
    // The last match wins. With steps at 1, 3 and 5 wins and a streak of 4, the row for 3 is
    // returned. If none is reached, the row stays empty.
    for (const auto& step : GetConstantWinEntries())
        if (step->ConstantWinLevel <= GetConstantWinCount()) reached = step;
    return reached;
}

Ref<NGameDialogBase> NConstantWinHelper::ShowConstantWinDetailDialog() {
    const Variant& variant = VariantOf(Data().winType());
    return NUIManager::Instance()->PushDialogIfNotExist(variant.dialog, variant.bundle);
}
Ref<NGameDialogBase> NConstantWinHelper::ShowConstantWinBottomDialog() {
    const Variant& variant = VariantOf(Data().winType());
    return NUIManager::Instance()->PushDialog(variant.stepDialog, {}, false, variant.bundle);
}

// Without the series for new players, their run lasts from its opening on.
int NConstantWinHelper::GetEndCountdown() {
    if (Data().isForNewUser() && !NGameTableTools::IsSupportBeginnerEvent()) {
        const int length = NGameRuntime::GameConfig()->ConstantWinNewerTime;
        // Opened at 1000 with a length of 600, it has 100 seconds left at 1500, and 0 instead of a
        // negative number at 1700.
        return std::max(Data().openTimeForNewUser() + length - NTimeUtils::GetLocalStableTime(), 0);
    }
    constexpr int eventOfOldSaves = 2;
    // Saves without a valid event id are counted as event 2.
    return NActivityHelper::GetActivityEndCountdown(Data().eventId() < 1 ? eventOfOldSaves : Data().eventId());
}

bool NConstantWinHelper::IsConstantWinNewerOpen() { return NGameRuntime::Feature()->ConstantWinNewer == 1; }

bool NConstantWinHelper::IsOldGroupActivityOpen() {
    constexpr int days = 2;
    // True only for an open run whose event is marked for migration, and only until two days after
    // its loop started.
    return Data().state() == NUserConstantWinData::State::OPEN &&
           NGameTableTools::NeedToMigrateActivityDataToCalendar(Data().eventId()) &&
           NTimeUtils::GetNormalRefreshTime() <
               NActivityHelper::GetLoopActivityStartDateByUniqueId(Data().id()).AddDays(days);
}

// Index of the highest step reached, or -1 before the first. With steps at 1, 3 and 5, a streak of
// 4 has reached two and gives 1. Unlike GetConstantWinCount, it doesn't ask whether the run is
// open.
int NConstantWinHelper::GetConstantWinLevel(int constantWinCount) {
    const auto steps = GetConstantWinEntries();
    return static_cast<int>(
               std::count_if(steps.begin(), steps.end(),
                             [&](const auto& step) { return step->ConstantWinLevel <= constantWinCount; })) -
           1;
}

int NConstantWinHelper::GetConstantEntryItemCount(int winCount) {
    // A count below 1 stands for the current streak; GetConstantWinAnimationIndex passes 0 for
    // that.
    const int level = GetConstantWinLevel(winCount < 1 ? Data().constantWinCount() : winCount);
    if (level < 0) return 0;
    const auto step = GetConstantWinEntries()[level];
    int count = 0;
    for (int i = 0; i < step->ExtraBoosterCount; ++i)
        count += !step->GetExtraBoosterByIndex(i).empty() && step->GetExtraBoosterNumByIndex(i) > 0;
    return count;
}

int NConstantWinHelper::GetConstantWinAnimationIndex(bool success) {
    // Here the index follows the number of boosters in the step instead of the step itself. In
    // both cases -1 is possible and means that there is nothing to animate.
    if (Data().winType() == WinType::REDUCESPECIAL) return GetConstantEntryItemCount(0) - 1;
    return GetConstantWinLevel(success ? Data().constantWinCount() : Data().loseWinCount());
}

int NConstantWinHelper::GetMaxConstantWincount() {
    // Takes the maximum, so it doesn't depend on the order of the rows. It is -1 when the type has
    // no steps.
    int last = -1;
    for (const auto& step : GetConstantWinEntries()) last = std::max(last, step->ConstantWinLevel);
    return last;
}
