#include "events/mini/extralevel/NExtraLevelHelper.h"

#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/MiniEventTables.h"
#include "ui/PromptEvents.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NExtraLevelData.h"

NExtraLevelData& NExtraLevelHelper::EventData() { return NGameRuntime::UserData()->ExtraLevelData(); }
static const NExtraLevelData& Data() { return NExtraLevelHelper::EventData(); }

bool NExtraLevelHelper::IsEventClose() { return Data().State() == EventState::Close; }

void NExtraLevelHelper::ShowExpiredTips() {
    NEventManager::Instance()->Send(PromptShowTip::Create(GameUtils::Localization("TID_UI_EXTRA_LEVEL_EXPIRED_TIPS")));
}

TableRow<NTableExtraLevel> NExtraLevelHelper::ExtraLevelEntry() {
    return NTableManager::GetExtraLevelByID(Data().EventParamId());
}

int NExtraLevelHelper::MaxLevelNum() { return ExtraLevelEntry() ? NTableExtraLevel::Entry::M3IdCount : 0; }

int NExtraLevelHelper::MaxEnergy() {
    const auto row = ExtraLevelEntry();
    return row ? row->MaxEnergy : 0;
}

int NExtraLevelHelper::GetLevelId() {
    const auto row = ExtraLevelEntry();
    return row ? row->GetM3IdByIndex(Data().LevelIndex()) : -1;
}

int NExtraLevelHelper::GetIndexByLevelId(int levelId) {
    const auto row = ExtraLevelEntry();
    for (int i = 0; row && i < row->M3IdCount; ++i)
        if (row->GetM3IdByIndex(i) == levelId) return i + 1;
    return -1;
}
