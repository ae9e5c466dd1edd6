/*
 * Shows the steps of a winning streak: for the saved run with the player's place among them, and
 * in a second dialog for one that is still to come. The base dialog lays out its items again with
 * each State event, giving each item its distance from the reached step, and the item picks from
 * that what it shows. Playing closes the dialog and starts the next level, unless a dialog before
 * a level is already there. The notice copies one item for each row of the table.
 */
#include "events/mini/constantwin/NMainConstantWinBaseDialog.h"

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/framework/NActivityHelper.h"
#include "events/mini/challenge/NChallengeMap.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NBoosterUIItem.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/constantwin/NConstantWinLogic.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/StoryTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/StoryTriggers.h"

DESCRIBE(NMainReduceConstantItem) {
    OPTIONAL_FIELD(wins);
    FIELD(compBoosters);
    OPTIONAL_FIELD(goPassed);
    OPTIONAL_FIELD(goHere);
    OPTIONAL_FIELD(goLocks);
}
DESCRIBE(NMainConstantWinBaseDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(time);
    FIELD(compRewardItems);
    OPTIONAL_FIELD(ready);
    OPTIONAL_FIELD(scrollRect);
    OPTIONAL_FIELD(challengeMap);
    HANDLER(OnPlay);
}
DESCRIBE(NMainConstantWinPreNoticeDialog) {
    FIELD(time);
    FIELD(step);
}

static const NUserConstantWinData& Streak() { return NGameRuntime::UserData()->constantWinData(); }

static void OpenSample(WinType type, int wins) {
    NConstantWinLogic::BeginSample(type, wins);
    NConstantWinHelper::ShowConstantWinDetailDialog();
}
SAMPLE(Main_Constant_Win_Dialog) { OpenSample(WinType::COMMON, 2); }
SAMPLE(Main_Constant_Win_Dialog, begins) { OpenSample(WinType::NEWBIE, 0); }
SAMPLE(Main_Constant_Win_Reskin_Dialog) { OpenSample(WinType::COMMONRESKIN, 3); }
SAMPLE(Main_Reduce_Constant_Dialog) { OpenSample(WinType::REDUCE, 3); }
SAMPLE(Main_Pre_Clear_Constant_Dialog) { OpenSample(WinType::PRECLEAR, 2); }
SAMPLE(Main_Specific_Reduce_Constant_Dialog) { OpenSample(WinType::REDUCESPECIAL, 3); }
SAMPLE(Main_Specific_Reduce_Constant_Dialog, begins) { OpenSample(WinType::REDUCESPECIAL, 0); }
SAMPLE(Main_Special_Common_6_Constant_Dialog) { OpenSample(WinType::COMMON6, 4); }
SAMPLE(Main_Constant_Win_Pre_Notice_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainReduceConstantItem::Init(const NTableConstantWin::Entry& step, int ahead) {
    if (wins) wins->SetText(std::to_string(step.ConstantWinLevel));
    NBoosterUIItem::ShowAll(compBoosters, step);
    for (const auto* objects : {&goPassed, &goHere, &goLocks})
        for (const auto& object : *objects) object->SetActive(false);
    for (const auto& object : ahead<0 ? goPassed : ahead> 0 ? goLocks : goHere) object->SetActive(true);
}

void NMainConstantWinBaseDialog::OnStart() {
    if (const auto event = NTableManager::GetEventByID(Streak().eventId())) {
        NLocalizeLabel::SetText(title, event->Title);
        NLocalizeLabel::SetText(desc, event->Desc);
    }
    const bool hasEnd = Streak().winType() != WinType::COMMON;
    time->sceneObject().SetActive(hasEnd);
    Listen<ConstantWinProp::State>([this, hasEnd](const auto& event) {
        const bool isOpen = event.state == NUserConstantWinData::State::OPEN;
        // Once the run is closed the clock stands at 0 and no longer follows the countdown.
        if (hasEnd) time->Init([isOpen] { return isOpen ? NConstantWinHelper::GetEndCountdown() : 0; }, {});
        ShowSteps();
    });
}

void NMainConstantWinBaseDialog::ShowSteps() {
    const auto steps = NConstantWinHelper::GetConstantWinEntries();
    const int reached = NConstantWinHelper::GetConstantWinLevel(Streak().constantWinCount());
    for (size_t i = 0; i < compRewardItems.size(); ++i) {
        // A template may have more items than the variant has rows; the spare ones are hidden.
        compRewardItems[i]->sceneObject().SetActive(i < steps.size());
        // The difference places the item: with step 1 reached, items 0, 1 and 2 get -1, 0 and 1,
        // which is behind, here and ahead. With none reached, -1, even the first item gets 1.
        if (i < steps.size()) compRewardItems[i]->Init(*steps[i], static_cast<int>(i) - reached);
    }
    if (ready) ready->SetActive(reached < 0);
    if (scrollRect) ScrollTo(reached);
}

// Into the middle, as far as there is something on both sides.
void NMainConstantWinBaseDialog::ScrollTo(int step) {
    // ShowSteps runs again with each State event, so the handler is added only while there is
    // none.
    if (challengeMap && scrollRect->onMoved.IsEmpty())
        scrollRect->onMoved.Add(
            Bind(this, [this](Vector2 part) { challengeMap->SetRatio(std::clamp(part.x, 0.0f, 1.0f)); }));
    const int last = static_cast<int>(compRewardItems.size()) - 1;
    // No step, -1, goes to the first item.
    const auto& here = compRewardItems[static_cast<size_t>(std::clamp(step, 0, last))]->transform();
    const Rect area = scrollRect->content->LocalRect();
    const float view = scrollRect->rect().Size().x;
    const float place = scrollRect->content->WorldToLocal(here.Position()).x - area.x;
    // In content 1000 wide behind a view of 400, an item at 500 gives (500 - 200) / 600, or 0.5,
    // and one at 100 is held at 0. The lower limit of 1 avoids a division by zero when the content
    // is just as wide as the view.
    const float part = std::clamp((place - view / 2) / std::max(area.width - view, 1.0f), 0.0f, 1.0f);
    scrollRect->SetHorizontalPosition(part);
    if (challengeMap) challengeMap->SetRatio(part);
}

// Over the dialog before a level he is about to play already.
void NMainConstantWinBaseDialog::OnPlay() {
    // A second press, while the dialog is still there, must not start the level again.
    if (std::exchange(_hasClickPlay, true)) return;
    OnClose();
    const auto dialogs = NUIManager::Instance();
    for (const char* start : {"Game_Start_Dialog", "Game_Lose_Restart_Dialog"})
        if (dialogs->FindDialogByName(start)) return;
    PlayNextLevel();
}

// It stays while somebody explains it.
void NMainConstantWinBaseDialog::OnClose() {
    std::string running;
    // The callback writes to a local variable, so the answer has to come within Send. Any other
    // story lets the dialog close.
    Send(IsThereStoryRunning::Create([&](const std::string& id) { running = id; }));
    const auto story = NGameTableTools::GetStoryForConstantWin();
    if (!story || running != story->Id) NGameDialogBase::OnClose();
}

void NMainConstantWinPreNoticeDialog::OnStart() {
    Listen<ConstantWinProp::State>([this](const auto& event) {
        // remainTime is the time to the next start only while the run isn't open; never stands for
        // no start to count down to.
        const bool isAhead =
            event.state == NUserConstantWinData::State::CLOSE && event.remainTime < NActivityHelper::never;
        time->sceneObject().SetActive(isAhead);
        if (isAhead)
            time->Init([] { return NActivityHelper::GetActivityStartCountdown(NConstantWinHelper::activityTag); }, {});
    });
    // Each row gets a copy, with 1 for ahead so that all look locked. The original is hidden
    // afterwards, as it is no step itself.
    for (const auto& row : NTableManager::GetConstantWin().entries())
        Template::Copy(step->sceneObject(), step->sceneObject().Parent().Get())
            .GetComponent<NMainReduceConstantItem>()
            ->Init(row, 1);
    step->sceneObject().SetActive(false);
}
