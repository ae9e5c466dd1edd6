/*
 * Shows the gems won with an extra level. Init writes the message with the level's index, then
 * hands the play, the gems and the callback to Show.
 */
#include "match3/levels/dialogs/NGameExtraLevelCompleteDialog.h"

#include "devtools/AutoPlayEvents.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "match3/levels/dialogs/SamplePlay.h"
#include "match3/model/NEraseRuntimeData.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/Wallet.h"

DESCRIBE(NGameExtraLevelCompleteDialog) {}

SAMPLE(Game_Extra_Level_Complete_Dialog) {
    constexpr int gems = 2;
    Wallet::Add(ItemType::GEM, gems, "extra_level");
    NUIManager::Instance()->PushDialog<NGameExtraLevelCompleteDialog>(name)->Init(SampleExtraLevel(3), gems, {});
}

void NGameExtraLevelCompleteDialog::Init(LevelPlay runtime, int gemCount, std::function<void()> callback) {
    // Has to come before Show, because the play is moved away there and runtime can't be read
    // afterwards.
    NLocalizeLabel::SetText(message, "TID_CODE_EXTRA_LEVEL_WON",
                            NExtraLevelHelper::GetIndexByLevelId(runtime->levelId));
    Show(std::move(runtime), ItemType::GEM, gemCount, std::move(callback));
    PlaySound("m_pass_reward");
    // The event continues the dialog just as its button would, without a tap.
    Listen<FinishM3>([this](const auto&) { OnContinue(); });
}
