#include "events/mini/constantwin/NMainConstantWinBaseDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/constantwin/NBoosterUIItem.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "tables/StoryTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/StoryTriggers.h"

DESCRIBE(NMainReduceConstantItem) {
    FIELD(wins);
    FIELD(compBoosters);
    FIELD(goEffect);
}
DESCRIBE(NMainConstantWinBaseDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(time);
    FIELD(compRewardItems);
    HANDLER(OnPlay);
}

static NUserConstantWinData& Streak() { return NGameRuntime::UserData()->constantWinData(); }

static void OpenSample(int eventId, WinType type, int wins) {
    Streak().OpenConstantWin(1, type, false, eventId);
    Streak().SetConstantWinCount(wins);
    NConstantWinHelper::ShowConstantWinDetailDialog();
}
SAMPLE(Main_Constant_Win_Dialog) { OpenSample(32, WinType::COMMON, 2); }
SAMPLE(Main_Constant_Win_Dialog, weekend) { OpenSample(33, WinType::REDUCE, 3); }
SAMPLE(Main_Constant_Win_Dialog, begins) { OpenSample(32, WinType::REDUCESPECIAL, 0); }

void NMainReduceConstantItem::Init(int step, bool isReached, bool isCurrent) {
    const auto entry = NConstantWinHelper::GetConstantWinEntries()[static_cast<size_t>(step)];
    wins->SetText(std::to_string(entry->ConstantWinLevel));
    for (size_t i = 0; i < compBoosters.size(); ++i) {
        const int slot = static_cast<int>(i);
        const int count = slot < entry->ExtraBoosterCount ? entry->GetExtraBoosterNumByIndex(slot) : 0;
        compBoosters[i]->sceneObject().SetActive(count > 0);
        if (count > 0) compBoosters[i]->Init(std::string(entry->GetExtraBoosterByIndex(slot)), count);
    }
    GetComponent<Image>()->SetSprite(isReached ? "Interface/row_own" : "Interface/row");
    goEffect->SetActive(isCurrent);
}

void NMainConstantWinBaseDialog::OnStart() {
    if (const auto event = NTableManager::GetEventByID(Streak().eventId())) {
        NLocalizeLabel::SetText(title, event->Title);
        NLocalizeLabel::SetText(desc, event->Desc);
    }
    const size_t steps = NConstantWinHelper::GetConstantWinEntries().size();
    const int wins = NConstantWinHelper::GetConstantWinCount();
    const int level = wins < 1 ? -1 : NConstantWinHelper::GetConstantWinLevel(wins);
    for (size_t i = 0; i < compRewardItems.size(); ++i) {
        const int step = static_cast<int>(i);
        compRewardItems[i]->sceneObject().SetActive(i < steps);
        if (i < steps) compRewardItems[i]->Init(step, step <= level, step == level);
    }
    const bool hasEnd = Streak().winType() != WinType::COMMON;
    time->sceneObject().SetActive(hasEnd);
    if (hasEnd) time->Init(&NConstantWinHelper::GetEndCountdown, {});
}

// Over the dialog before a level he is about to play already.
void NMainConstantWinBaseDialog::OnPlay() {
    if (std::exchange(_hasClickPlay, true)) return;
    OnClose();
    const auto dialogs = NUIManager::Instance();
    for (const char* start : {"Game_Start_Dialog", "Game_Lose_Restart_Dialog"})
        if (dialogs->FindDialogByName(start)) return;
    Send(ErasePrepare::Create(NGameRuntime::UserData()->GetLevel()));
}

// It stays while somebody explains it.
void NMainConstantWinBaseDialog::OnClose() {
    std::string running;
    Send(IsThereStoryRunning::Create([&](const std::string& id) { running = id; }));
    const auto story = NGameTableTools::GetStoryForConstantWin();
    if (!story || running != story->Id) NGameDialogBase::OnClose();
}

void NMainConstantWinBaseDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<CheckPopTipsCondition>();
}
