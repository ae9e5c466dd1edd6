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

static const NUserConstantWinData& Data() { return NGameRuntime::UserData()->constantWinData(); }

std::string NConstantWinHelper::GetConstantWinTypeString(WinType type) {
    static constexpr const char* types[] = {
        "", "common", "newer", "reduce", "common_reskin", "reduce_special", "pre_clear", "common_6"};
    return types[static_cast<int>(type)];
}

std::string NConstantWinHelper::GetRunningOtaTemplatePath() {
    switch (Data().winType()) {
        case WinType::COMMONRESKIN:
            return "Event/constantwin_reskin/Templates";
        case WinType::PRECLEAR:
            return "Event/constantwin_pre_clear/Templates";
        case WinType::COMMON6:
            return "Event/constant_6/Templates";
        default:
            return {};
    }
}

std::vector<TableRow<NTableConstantWin>> NConstantWinHelper::GetConstantWinEntries() {
    const std::string type = GetConstantWinTypeString(Data().winType());
    std::vector<TableRow<NTableConstantWin>> steps;
    for (const auto& step : NTableManager::GetConstantWin().entries())
        if (step.Type == type) steps.push_back(step);
    return steps;
}

int NConstantWinHelper::GetConstantWinCount() {
    return Data().state() == NUserConstantWinData::State::OPEN ? Data().constantWinCount() : 0;
}

TableRow<NTableConstantWin> NConstantWinHelper::GetConstantWinEntry() {
    TableRow<NTableConstantWin> reached;
    for (const auto& step : GetConstantWinEntries())
        if (step->ConstantWinLevel <= GetConstantWinCount()) reached = step;
    return reached;
}

Ref<NGameDialogBase> NConstantWinHelper::ShowConstantWinDetailDialog() {
    return NUIManager::Instance()->PushDialogIfNotExist("Main_Constant_Win_Dialog");
}

// The run of a new player lasts from its opening on.
int NConstantWinHelper::GetEndCountdown() {
    if (Data().isForNewUser()) {
        const int length = NGameRuntime::GameConfig()->ConstantWinNewerTime;
        return std::max(Data().openTimeForNewUser() + length - NTimeUtils::GetLocalStableTime(), 0);
    }
    const DateTime now = NTimeUtils::GetNormalRefreshTime();
    const DateTime end = NActivityHelper::GetNextEndDate(Data().eventId(), now);
    return end == NActivityHelper::noDate
               ? 0
               : static_cast<int>(NTimeUtils::TotalSeconds(end) - NTimeUtils::TotalSeconds(now));
}

int NConstantWinHelper::GetConstantWinLevel(int constantWinCount) {
    const auto steps = GetConstantWinEntries();
    return static_cast<int>(
               std::count_if(steps.begin(), steps.end(),
                             [&](const auto& step) { return step->ConstantWinLevel <= constantWinCount; })) -
           1;
}

int NConstantWinHelper::GetConstantEntryItemCount(int winCount) {
    const int level = GetConstantWinLevel(winCount < 1 ? Data().constantWinCount() : winCount);
    if (level < 0) return 0;
    const auto step = GetConstantWinEntries()[level];
    int count = 0;
    for (int i = 0; i < step->ExtraBoosterCount; ++i)
        count += !step->GetExtraBoosterByIndex(i).empty() && step->GetExtraBoosterNumByIndex(i) > 0;
    return count;
}

int NConstantWinHelper::GetMaxConstantWincount() {
    int last = -1;
    for (const auto& step : GetConstantWinEntries()) last = std::max(last, step->ConstantWinLevel);
    return last;
}
