/*
 * Tells the player what the running event is about and offers the next level. The base Init fills
 * title, text, scene, countdown and the optional rewards of the current step, then watches the
 * event's state to close the dialog when its run is over. The variant with two chests calls that
 * Init first and then adds a progress bar and the chests, with a text of its own while the event
 * isn't finished.
 */
#include "events/mini/beatlevel/NMainBeatLevelOpenDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/mini/beatlevel/BeatLevelEvents.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainBeatLevelOpenDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(scene);
    FIELD(timeRoot);
    FIELD(btnPlayRoot);
    OPTIONAL_FIELD(rewards);
    HANDLER(OnPlay);
}
DESCRIBE(NMainBeatLevelTwiceDialog) {
    FIELD(progress);
    FIELD(chests);
    FIELD(points);
}

static const NBeatLevelData& Data() { return NBeatLevelHelper::BeatLevelData(); }

static void OpenSample(const char* name, int wins) {
    NBeatLevelLogic::BeginSample(NGameRuntime::GameConfig()->PlayerBackEventId, wins);
    NUIManager::Instance()->PushDialog<NMainBeatLevelOpenDialog>(name)->Init(true);
}
SAMPLE(Main_Beat_Level_Open_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_Beat_Level_Twice_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_Beat_Level_Twice_Dialog, second) { OpenSample(name, 4); }
SAMPLE(Main_Beat_Level_Twice_Dialog, finished) { OpenSample(name, 6); }

void NMainBeatLevelOpenDialog::Init(bool needPlayLevel) {
    _needPlayLevel = needPlayLevel;
    // If the table has no such event, the title keeps the text of its layout.
    if (const auto event = NTableManager::GetEventByID(Data().eventId())) NLocalizeLabel::SetText(title, event->Title);
    const bool isFinished = NBeatLevelHelper::IsFinished();
    btnPlayRoot->SetActive(!isFinished);
    // The text gets the number of wins still missing, and being finished outweighs the kind of
    // opening. Derived dialogs may replace it after this Init.
    NLocalizeLabel::SetText(desc,
                            isFinished      ? "TID_CODE_BEAT_LEVEL_FLOWER_DESC_2"
                            : needPlayLevel ? "TID_CODE_BEAT_LEVEL_DESC"
                                            : "TID_CODE_BEAT_LEVEL_DESC_2",
                            NBeatLevelHelper::GetBeatLevelTotalCount() - Data().passNum());
    scene->SetOverrideSprite(NBeatLevelHelper::ScenePicture());
    // The "newer" type has no end to count down to, so its label is hidden and never started.
    const bool hasEnd = NBeatLevelHelper::GetBeatLevelType() != "newer";
    timeRoot->sceneObject().SetActive(hasEnd);
    if (hasEnd) timeRoot->Init(&NBeatLevelHelper::ActivityCountDown, {});
    // The field is optional: a layout without a reward row leaves it unset.
    if (rewards)
        rewards->Show(
            NChestUtils::GenerateChestItems(NBeatLevelHelper::GetBeatLevelChestId(NBeatLevelHelper::CurrentStep())));
    // The id is copied at opening, so the check is made against that run even when the data has
    // moved on to another.
    Listen<BeatLevelProp::State>([this, run = Data().id()](const auto&) {  // what it promises holds for this run
        if (!NBeatLevelHelper::IsActivetyOpenAndSame(run)) OnClose();
    });
}

void NMainBeatLevelOpenDialog::OnPlay() {
    if (!_needPlayLevel) return OnClose();
    // The level start is handed to PopDialog along with the dialog to close, not called from here.
    NUIManager::Instance()->PopDialog(this, PlayNextLevel);
}

void NMainBeatLevelTwiceDialog::Init(bool needPlayLevel) {
    NMainBeatLevelOpenDialog::Init(needPlayLevel);
    const int wins = Data().passNum(), step = NBeatLevelHelper::CurrentStep();
    // When all is won, the base text stays. Otherwise the text gets the wins left to the next
    // chest: if that one is reached at 5 and 3 are won, it gets 2.
    if (!NBeatLevelHelper::IsFinished())
        NLocalizeLabel::SetText(desc, step == 0 ? "TID_CODE_BEAT_LEVEL_TWICE_DESC" : "TID_CODE_BEAT_LEVEL_TWICE_DESC_2",
                                NBeatLevelHelper::WinsUntil(step) - wins);
    // At least 1 as divisor, so that an event without wins to reach doesn't divide by zero.
    progress->SetValue(static_cast<float>(wins) /
                       static_cast<float>(std::max(NBeatLevelHelper::GetBeatLevelTotalCount(), 1)));
    // Chests and points are walked with one index, so the layout needs a point label for each
    // chest. The labels show wins counted from the start of the event, not from the chest before.
    for (int i = 0; i < static_cast<int>(chests.size()); ++i) {
        const auto at = static_cast<size_t>(i);
        chests[at]->SetOverrideSprite(NBeatLevelHelper::ChestPicture(i, NBeatLevelHelper::ReachRewardCount(i)));
        points[at]->SetText(std::to_string(NBeatLevelHelper::WinsUntil(i)));
    }
}
