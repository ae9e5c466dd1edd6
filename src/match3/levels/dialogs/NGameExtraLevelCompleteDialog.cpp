#include "match3/levels/dialogs/NGameExtraLevelCompleteDialog.h"

#include "devtools/AutoPlayEvents.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NGameExtraLevelCompleteDialog) {}

SAMPLE(Game_Extra_Level_Complete_Dialog) {
    NUIManager::Instance()->PushDialog<NGameExtraLevelCompleteDialog>(name)->Init(SampleExtraLevel(3), 2, {});
}

void NGameExtraLevelCompleteDialog::Init(LevelPlay runtime, int gemCount, std::function<void()> callback) {
    NLocalizeLabel::SetText(message, "TID_CODE_EXTRA_LEVEL_WON",
                            NExtraLevelHelper::GetIndexByLevelId(runtime->levelId));
    Show(std::move(runtime), ItemType::GEM, gemCount, std::move(callback));
    PlaySound("m_pass_reward");
    Listen<FinishM3>([this](const auto&) { OnContinue(); });
}
