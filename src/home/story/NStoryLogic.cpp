/*
 * Runs one story at a time: a caller puts it in _currentStory, TriggerStory begins it or empties
 * the field again, and ShowStep walks its steps until an index has no content. The dialogs'
 * answers come in as events and reach NextStory, which ends the story before it starts what the
 * answer leads to. EndCurrentStory saves, releases and then sets off the follow-ups, in this
 * order, so that a follow-up finds no story running. Listeners are called during Send and may end
 * the story, which is why methods copy the story or step and look at the fields again.
 */
#include "home/story/NStoryLogic.h"

#include "analytics/PlayerRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/ActivityEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/dialogs/NMainBlueprintDialog.h"
#include "home/rooms/dialogs/NMainFurnitureGuideDialog.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroLogic.h"
#include "home/story/NStoryDialogBase.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NAccountManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "tables/StoryTables.h"
#include "ui/ResourceEvents.h"
#include "ui/common/NCommonGetRewardDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Pictures.h"
#include "userdata/queries/StoryTriggers.h"
#include "userdata/rewards/NAlbumData.h"
#include "userdata/story/NStoryTriggerEventData.h"

DESCRIBE(NStoryLogic) {}

static constexpr const char* kNaming = "Main_Name_Change_Dialog";

static NUserData& User() { return *NGameRuntime::UserData(); }
static bool Is(const NStoryLogic::Story& story, NStoryTriggerType type) {
    return story->Trigger == static_cast<int>(type);
}
// Stories of these dialogs are told on top of them.
static bool IsSpecialStory(const NStoryLogic::Story& story) {
    return Is(story, NStoryTriggerType::WeeklyOpen) || Is(story, NStoryTriggerType::ConstantWinOpen);
}

void NStoryLogic::registerEvents() {
    Listen<StoryNextStep>([this](const auto&) { NextStep(); });
    Listen<StoryNextStory>([this](const auto& event) { NextStory(event.optId, false); });
    Listen<StorySkip>([this](const auto&) { SkipStoryChain(); });
    // True only for the last step of the story, and only if a dialog is among the next events. The
    // list stops at the first type below 1, so the types 0 and 3 count as no event at all.
    Listen<IsOpenDialogInStoryEnd>([this](const auto& event) {
        bool opens = _currentStoryStep && event.currentStep == NGameTableTools::GetLastStepOfStory(_currentStory);
        if (opens) {
            opens = false;
            for (int i = 0; i < MAX_TRIGGER_COUNT && _currentStory->GetNextEventTypeByIndex(i) >= 1; ++i)
                opens |= _currentStory->GetNextEventTypeByIndex(i) == static_cast<int>(NextEvent::Dialog);
        }
        event.callback(opens);
    });
    Listen<::HasStoryRunning>([this](const auto& event) { event.callback(HasStoryRunning()); });
    Listen<IsThereStoryRunning>(
        [this](const auto& event) { event.callback(_currentStory ? _currentStory->Id : std::string()); });
    Listen<IsUIElementsHiddenByStory>([this](const auto& event) {
        // Without a story nothing can be hidden by one, so a flag left over is dropped before it
        // is reported.
        if (!_currentStory) _hasHiddenUIElements = false;
        event.callback(_hasHiddenUIElements);
    });
    Listen<CheckRectListForStory>([this](const auto&) {
        if (_currentDialog && _currentStoryStep) _currentDialog->SetMask(GetHighlightRects(_currentStoryStep->Id));
    });

    Listen<StoryEndCurrentStory>([this](const auto&) { Interrupt(); });
    Listen<KickToFirstRoom>([this](const auto&) {
        // A story of room 1 goes on. Others are cut off unsaved, also one with RoomId 0, which is
        // bound to no room.
        if (_currentStory && _currentStory->RoomId != 1) Interrupt();
    });
    Listen<UserDataLoaded>([this](const auto&) {
        // Unless the merge kept the local record, the running story is ended without being marked
        // as told in the loaded one.
        if (NAccountManager::Instance().lastTimeMergeResult != NUserVersionMap::RecordMergeResult::UseLocal)
            Interrupt();
        User().albumData().CheckAlbumData();
    });
    // Saves the story as told, but the stories and tutorials among its next events don't start.
    Listen<StoryForceFinishAll>([this](const auto&) { EndCurrentStory(true, false, false); });
    // Skips this one story, where StorySkip takes the whole chain. _isSkipingStory stays false, so
    // a story among the next events can still begin.
    Listen<StoryJumpToLastStep>([this](const auto&) {
        Send<StoryCloseCurrentDialog>();
        SkipCurrentStory();
    });
    Listen<DebugTriggerStory>([this](const auto& event) {
        const Story story = NTableManager::GetStoryByID(event.StoryId);
        if (!story) return;
        // Must be set before the attempt: it lets TryToTriggerStory cut off a story that wasn't
        // told yet, and WhatKeepsBack pass over its conditions. The checks in TriggerStory itself
        // still hold.
        _isDebug = true;
        TryToTriggerStory(story);
    });
    Listen<TriggerStoryByStoryID>([this](const auto& event) {
        const Story story = NTableManager::GetStoryByID(event.StoryId);
        if (!story) LogError("[NStoryLogic] TriggerStoryByStoryID error : cant find Story:{0}", event.StoryId);
        // An unknown id is answered with false; the && keeps an empty row away from
        // TryToTriggerStory, which would read its fields.
        if (event.TriggerCallback) event.TriggerCallback(story && TryToTriggerStory(story));
    });
    // A toggle: the second event lets stories begin again. One that is already running goes on.
    Listen<BlockStory>([this](const auto&) { _blockStory = !_blockStory; });
    // TriggerDialog notes a story as running again while the name is asked for, although it was
    // told. Here the note goes; that of an untold story stays.
    Listen<EndChangeNameFte>([](const auto&) {
        if (User().IsStoryPassed(User().currentRunningStory())) User().SetCurrentRunningStory("");
    });
    ListenForTriggers();
}

// --- Beginning ------------------------------------------------------------------------------------------------------

int NStoryLogic::CurrentStepId() const { return _currentStoryStep ? _currentStoryStep->Id : 0; }

// A running story makes way only if it was told already or a debug run is on. A told one is ended
// with saving, an untold one without. The row must not be empty.
bool NStoryLogic::TryToTriggerStory(const Story& story) {
    if (_currentStory) {
        const bool isTold = User().IsStoryPassed(_currentStory->Id), isDebug = _isDebug;
        if (!isTold && !isDebug) return false;
        Interrupt(isTold);
        // Interrupt has set the flag to false; without this line a debug story would meet the
        // usual conditions.
        _isDebug = isDebug;
    }
    _currentStory = story;
    return TriggerStory();
}

// Here a debug run gives no right to cut off an untold story. If the table has no match,
// _currentStory stays empty and the answer is false.
bool NStoryLogic::TryToTriggerStory(NStoryTriggerType type, std::string_view para) {
    if (_currentStory) {
        if (!User().IsStoryPassed(_currentStory->Id)) return false;
        Interrupt(true);
    }
    _currentStory = NGameTableTools::GetStoryByTriggerTypeAndPara(type, para);
    return _currentStory && TriggerStory();
}

// Needs _currentStory to be set. The first reason found goes to the log, and the story is then
// taken out of the field again, or HasStoryRunning would report one that did not begin.
bool NStoryLogic::TriggerStory() {
    const Story story = _currentStory;
    const auto lessons = NGameRuntime::GetLogic<NIntroLogic>();
    std::string reason;
    if (_blockStory)
        reason = "blocked";
    else if (lessons && lessons->IsIntroRunning())
        reason = "Story bloked by intro";
    else if (NAccountManager::Instance().IsDataUnstable())
        reason = "the save is being chosen";
    else
        reason = WhatKeepsBack(story);
    if (reason.empty()) {
        Begin();
        return true;
    }
    LogInfo("Story {0}: {1}", story->Id, reason);
    _currentStory = {};
    _hasHiddenUIElements = false;
    // A refused debug request must not hand its freedom to the next ordinary story.
    _isDebug = false;
    return false;
}

// The first condition that fails is the answer. SkipStoryChain and BlueprintStory ask the same
// through StoryPrecondtionMatched, so a condition added here also decides which stories are
// skipped or offered.
std::string NStoryLogic::WhatKeepsBack(const Story& story) const {
    if (_isDebug) return {};
    if (User().IsStoryPassed(story->Id)) return "it was told";
    if (User().GetLevel() < story->Level) return "TriggerStory, delay because level";
    if (story->HouseId >= 1) {
        const std::string bundle = NResourceManager::HouseBundle(story->HouseId);
        const auto status = NResourceManagerEx::CheckAssetLatestStatus(bundle);
        if (!HasArrived(status))
            return Format("TriggerStory, delay because bundle not ready : {0} = {1}", bundle, ToText(status));
    }
    // For a festival's story the active festival and its loaded resources take the place of the
    // house and room in view. The house bundle above is asked for in both cases.
    if (!GameUtils::IsConfigStringNull(story->FestivalId)) {
        if (!NFestivalHelper::FestivalActive()) return "TriggerStory, delay because not festival is not active";
        if (!NFestivalHelper::IsResourceLoaded())
            return "TriggerStory, delay because not festival bundle is not loaded";
    } else {
        // Away from the player's own home, house and room stay null, which holds back a story that
        // names them. A HouseId missing in the table and RoomId 0 demand nothing.
        const auto home = ShownHome::Get();
        const auto house = home.isOwn && home.houses ? home.houses->currentHouse() : nullptr;
        const auto room = house ? house->currentRoom() : nullptr;
        if (NTableManager::GetHouseByID(story->HouseId) && (!house || house->id() != story->HouseId))
            return Format("TriggerStory, delay because not in house {0}", story->HouseId);
        if (story->RoomId != 0 && (!room || room->id() != story->RoomId))
            return Format("TriggerStory, delay because not in room {0}", story->RoomId);
    }
    if (GameUtils::IsConfigStringNull(story->PreStoryId)) return {};
    if (!User().IsStoryPassed(story->PreStoryId)) return "the one before it wasn't told";
    // PreStoryOption 2 needs the earlier story to have been answered with option 2; 0 takes any
    // answer.
    const bool isAnswered =
        story->PreStoryOption < 1 || User().GetPassedStoryOptionId(story->PreStoryId) == story->PreStoryOption;
    return isAnswered ? "" : "the player has answered differently";
}

void NStoryLogic::Begin() {
    // An ordinary story closes all dialogs but those listed and is noted in the user data. A
    // special one does neither, so the dialog beneath it stays.
    if (!IsSpecialStory(_currentStory)) {
        NUIManager::Instance()->ClearDialogsExcept({"Main_Login_Dialog", "Main_Festival_Login_Dialog", "Main_Dialog",
                                                    "Main_Edition_Error_Dialog", "Main_Map_Explore_Dialog"});
        User().SetCurrentRunningStory(_currentStory->Id);
    }
    Send(SetAllMainDialogUiElementInvisible());
    _hasHiddenUIElements = true;
    Send(StoryStart::Create(_currentStory->Id));
    // The rewards are counted per story; STEP_END reports what was added since this line.
    m_rewardItemsInAStory.Clear();
    SendBi(_currentStory, NGB_SendStoryBi::STEP_START);
    ShowStep(0);
}

// --- Steps ----------------------------------------------------------------------------------------------------------

void NStoryLogic::ShowStep(int index) {
    _currentStepIndex = index;
    _currentStoryStep = NTableManager::GetStoryContentByID(_currentStory->GetDialogByIndex(index));
    if (_currentStoryStep)
        TriggerStoryStep();
    else
        EndCurrentStory(false, false, false);
}

void NStoryLogic::TriggerStoryStep() {
    const auto step = _currentStoryStep;
    // The field is empty until the new dialog is pushed, so that CheckRectListForStory can't put
    // the new step's mask on the old dialog. The old one is kept for GoOnFrom.
    const auto last = std::exchange(_currentDialog, {});
    static constexpr int withoutSpeech = 5;  // shares the dialog of those who speak
    // Type 5 gives Main_Story_Type_0_Dialog, type 2 gives Main_Story_Type_2_Dialog.
    const std::string dialog = Format("Main_Story_Type_{0}_Dialog", step->Type == withoutSpeech ? 0 : step->Type);
    Send(StoryStepTriggered::Create(step->Id));
    const auto photo = NGameTableTools::GetPhotoByResource(step->UiBgRes);
    // AddPhoto stands last because it changes the album: it runs only with the feature on and for
    // a photo other than "1". Its answer decides whether the dialog hears of a new photo.
    const bool isNewPhoto = NGameRuntime::Feature()->IsPhotoAlbum == 1 && photo && photo->Id != "1" &&
                            User().albumData().AddPhoto(photo->Id);
    _currentDialog = NUIManager::Instance()->PushDialog<NStoryDialogBase>(dialog);
    if (!_currentDialog) {
        LogError("the story {0} goes on without its step {1}", _currentStory->Id, step->Id);
        // Without a dialog nobody could answer this step and the story would stand still. Going on
        // also ends the story if this was its last step.
        return NextStep();
    }
    _currentDialog->Init(_currentStory, step, GetHighlightRects(step->Id), isNewPhoto);
    if (last && _currentDialog) _currentDialog->GoOnFrom(*last);
    if (NGB_SendStoryBi::IsMatchStory(_currentStory->Id)) SendBi(_currentStory, NumberText(step->Id));
}

// Listeners answer before Send returns, so the callback may write to the local vector. If several
// answer, the last one wins; without an answer the list is empty.
std::vector<Rect> NStoryLogic::GetHighlightRects(int stepId) const {
    std::vector<Rect> found;
    NEventManager::Instance()->Send(GetRectListForStory::Create(stepId, [&](const auto& rects) { found = rects; }));
    return found;
}

void NStoryLogic::NextStep() {
    if (!_currentStory) return;
    if (_currentStoryStep) Send(StoryContentFinishBi::Create(_currentStoryStep->Id));
    // A listener of the event just sent may have ended the story, and ShowStep reads it without
    // asking.
    if (_currentStory) ShowStep(_currentStepIndex + 1);
}

// Ends the story with an answer. Options count from 1 to 3 and are read at optionId - 1, so answer
// 2 reads index 1. Any other number gives type -1, which can lead only to a festival's blueprint
// story.
void NStoryLogic::NextStory(int optionId, bool doNotTriggerNextStory) {
    const auto step = _currentStoryStep;
    if (!step) return;
    Send(StoryContentFinishBi::Create(step->Id));
    if (!_currentStory) return;
    _choiceInCurrentStory = optionId;
    const bool isOption = optionId >= 1 && optionId <= 3;
    const auto type = static_cast<Option>(isOption ? step->GetOptionTypeByIndex(optionId - 1) : -1);
    const std::string para = isOption ? step->GetOptionParamByIndex(optionId - 1) : "";

    const Story story = _currentStory;
    const bool isKnown = type >= Option::Story && type <= Option::Furniture;
    const Story next = type == Option::Story ? NTableManager::GetStoryByID(para)
                       : isKnown             ? Story()
                                             : BlueprintStory(story);
    const bool isTutorial = type == Option::Tutorial && !para.empty();
    // Counted before the story ends, since EndCurrentStory sends the record that contains it. The
    // item itself is given further down.
    if (type == Option::Item) ++m_rewardItemsInAStory[GameUtils::TryToConvertStringToInt(para)];
    // When the answer leads on by itself, the story's own next events are held back, so that two
    // things don't start at once. The debug flag is passed on for the next story.
    EndCurrentStory(next || isTutorial, false, _isDebug);

    // Who skips gets the next one from the chain; the plans of a festival's room are not in it.
    if (next && (type != Option::Story || !doNotTriggerNextStory)) {
        _currentStory = next;
        TriggerStory();
    } else if (isTutorial) {
        Send(FteTriggerNextOne::Create(para));
    } else if (type == Option::Item) {
        GiveItem(para, Format("storystep_{0}", step->Id));
    } else if (type == Option::Furniture) {
        OpenFurniture(GameUtils::TryToConvertStringToInt(para));
    }
}

// Goes from the furniture to its group and from there to the room. Without a group or a ready room
// nothing opens.
void NStoryLogic::OpenFurniture(int itemId) {
    const auto group = NGameTableTools::FindGroupForFurniture(itemId);
    const auto room = group ? NGameTableTools::FindRoomForFurnitureGroup(group->Id) : nullptr;
    if (room && ShownHome::IsRoomReady(room->Id)) Send(NGH_EnterHomeAndOpenFurniturePanel::Create(itemId));
}

// --- The end --------------------------------------------------------------------------------------------------------

void NStoryLogic::Interrupt(bool isTold) {
    const auto dialog = _currentDialog;
    EndCurrentStory(true, !isTold, false);
    if (dialog) dialog->OnClose();
}

// The order matters: listeners of StoryEnd still find the story running, saving needs the fields,
// and the follow-ups need them empty to begin another story. Without a running story nothing
// happens.
void NStoryLogic::EndCurrentStory(bool donotTriggerNext, bool donotSave, bool isDebug) {
    if (!_currentStory) return;
    const Story story = _currentStory;
    // One that is cut off stays noted, and begins again.
    if (!donotSave && User().currentRunningStory() == story->Id) User().SetCurrentRunningStory("");
    Send(StoryEnd::Create(story->Id));  // it still counts as running
    _hasHiddenUIElements = false;
    Send(SetAllMainDialogUiElementVisible());

    const Story blueprint = BlueprintStory(story);
    // Must come before ReleaseCurrentStory, which sets the choice back to 0.
    if (!donotSave) SaveStoryData(story->Id, _choiceInCurrentStory);
    ReleaseCurrentStory();
    // A story that was cut off, or that a blueprint story follows, sends only its record: its own
    // next events and their items are left out.
    if (blueprint || donotSave)
        SendBi(story, NGB_SendStoryBi::STEP_END);
    else
        TriggerFollowUps(story, donotTriggerNext);
    // When the 0.8 seconds are over, TriggerEvent looks again whether another story runs or a
    // chain is being skipped, and drops this one if so.
    if (blueprint && !donotTriggerNext)
        RoutineExtensions::DoDelay(
            Bind(this, [this, blueprint, id = story->Id] { TriggerEvent(NextEvent::Story, blueprint->Id, id); }), 0.8f);
    // Set last, so a story begun by TriggerFollowUps is still checked with the old value.
    _isDebug = isDebug;
}

// What it gives belongs to its record, which is sent before the next one begins with a new one.
void NStoryLogic::TriggerFollowUps(const Story& story, bool donotTriggerNext) {
    std::vector<std::pair<NextEvent, std::string>> events;
    for (int i = 0; i < MAX_TRIGGER_COUNT && story->GetNextEventTypeByIndex(i) >= 1; ++i)
        events.emplace_back(static_cast<NextEvent>(story->GetNextEventTypeByIndex(i)),
                            story->GetNextEventParamByIndex(i));
    // Exactly an item and then a dialog, the types 4 and 3: the guide of the item appears and the
    // named dialog is not opened. The types 3 and 4 take the ordinary way.
    const bool showsItem =
        events.size() == 2 && events[0].first == NextEvent::Item && events[1].first == NextEvent::Dialog;
    // Raised before the item is given, so that whatever the gift sets off can already see that a
    // dialog will come.
    if (showsItem) WaitForGuideOfItem(true);
    // Items are given even with donotTriggerNext, which holds back only what would be shown or
    // started.
    for (const auto& [type, para] : events)
        if (type == NextEvent::Item && !para.empty()) {
            ++m_rewardItemsInAStory[GameUtils::TryToConvertStringToInt(para)];
            GiveItem(para, Format("story_{0}", story->Id));
        }
    SendBi(story, NGB_SendStoryBi::STEP_END);

    // Stands before the look at donotTriggerNext, because the wait raised above is lifted only in
    // ShowGuideOfItem.
    if (showsItem) return ShowGuideOfItem(events[0].second);
    if (!donotTriggerNext)
        for (const auto& [type, para] : events) TriggerEvent(type, para, story->Id);
    // An event's story without next events has no dialog whose opening would report the end, as
    // TriggerDialog does, so it is reported here.
    if (events.empty() && Is(story, NStoryTriggerType::Event)) Send(ActivityStoryTriggerEventEnd::Create(story->Id));
}

// Leaves _hasHiddenUIElements and _isDebug alone; EndCurrentStory sets these two itself.
void NStoryLogic::ReleaseCurrentStory() {
    _currentDialog = {};
    _currentStory = {};
    _currentStoryStep = {};
    _currentStepIndex = -1;
    _choiceInCurrentStory = 0;
}

// Looks through all dialog slots of the story and not just the steps shown, so the photos of
// skipped steps reach the album too. Slots without content are passed over.
void NStoryLogic::SaveStoryData(const std::string& storyId, int para) {
    User().SetStoryPassed(storyId, para, true);
    const auto story = NTableManager::GetStoryByID(storyId);
    for (int i = 0; i < NTableStory::Entry::DialogCount; ++i)
        if (const auto step = NTableManager::GetStoryContentByID(story->GetDialogByIndex(i)))
            if (const auto photo = NGameTableTools::GetPhotoByResource(step->UiBgRes))
                User().albumData().AddPhoto(photo->Id);
}

// Empty for stories that aren't a festival's, and also when the one found may not begin now.
NStoryLogic::Story NStoryLogic::BlueprintStory(const Story& story) const {
    if (!Is(story, NStoryTriggerType::Festival)) return {};
    const Story next = NGameTableTools::GetUntriggeredBlueprintStoryForFestivalId(story->FestivalId);
    return StoryPrecondtionMatched(next) ? next : Story();
}

// Gives one piece. The slot names the source: storystep_ with the step's id for an answer, story_
// with the story's id for the end of a story.
void NStoryLogic::GiveItem(const std::string& item, const std::string& slot) {
    Wallet::Add(GameUtils::TryToConvertStringToInt(item), 1, slot);
}

// Calls come in pairs: true when the item is about to be given, false 1.5 seconds later. Without
// the second the flag and the protection would stay on.
void NStoryLogic::WaitForGuideOfItem(bool isWaiting) {
    _triggerDialogItemLater = isWaiting;
    Send(NotifyTriggerStoryLater::Create(isWaiting));
    Send(NGH_ProtectMainDialogFromInterrupting::Create(isWaiting));
}

void NStoryLogic::ShowGuideOfItem(const std::string& item) {
    BehaviourExt::Delay(*this, 1.5f, [this, id = GameUtils::TryToConvertStringToInt(item)] {
        WaitForGuideOfItem(false);
        if (const auto dialog =
                NUIManager::Instance()->PushDialog<NMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog"))
            dialog->Init(id, {}, {});
    });
}

void NStoryLogic::TriggerEvent(NextEvent type, const std::string& para, const std::string& storyId) {
    if (para.empty()) return;
    // While a chain is skipped, SkipStoryChain takes up the next stories itself; one begun here
    // would get in its way.
    if (type == NextEvent::Story && !_isSkipingStory && !_currentStory) {  // another one may have begun meanwhile
        _currentStory = NTableManager::GetStoryByID(para);
        if (_currentStory) TriggerStory();
    } else if (type == NextEvent::Tutorial) {
        Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
        BehaviourExt::Delay(*this, 0.1f, [this, para] {
            Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
            Send(FteTriggerNextOne::Create(para));
        });
    } else if (type == NextEvent::Dialog) {
        TriggerDialog(para, NTableManager::GetStoryByID(storyId));
    } else if (type == NextEvent::Item) {  // he has it already
        if (const auto item = NTableManager::GetItemByID(GameUtils::TryToConvertStringToInt(para)))
            if (const auto dialog = NCommonGetRewardDialog::Show(item, 1, true, {}))
                NLocalizeLabel::SetText(dialog->messageLabel, item->Title);
    }
}

// The player sees the plans of a room of the festival instead, when he stands in it for the first time.
static bool ShowPlansInstead(const NStoryLogic::Story& story) {
    const auto room = ShownHome::OwnRoom();
    const auto& rooms = NGameTableTools::GetFestivalRooms(story->FestivalId);
    if (!room || !Contains(rooms, room->entry())) return false;
    // True also when the plans were shown before, so that the story's dialog doesn't open in their
    // place.
    if (!room->NeedDisplayBlueprint()) return true;
    room->MarkBlueprintDisplayed();
    NMainBlueprintDialog::Open();
    return true;
}

void NStoryLogic::TriggerDialog(const std::string& dialog, const Story& story) {
    if (Is(story, NStoryTriggerType::Festival) && ShowPlansInstead(story)) return;
    const bool isEvent = Is(story, NStoryTriggerType::Event);
    const auto event = isEvent ? NTableManager::GetEventByID(GameUtils::TryToConvertStringToInt(story->TriggerPara))
                               : TableRow<NTableEvent>();
    const std::string bundle = event ? event->ResName : "";
    // Notes the dialog's story and reports the end of the event. It runs at once if the dialog
    // isn't wanted, otherwise after the delayed opening.
    const auto endEvent = [this, id = story->Id] {
        User().StoryTriggerEventData().SaveTriggerDialogStory(id);
        Send(ActivityStoryTriggerEventEnd::Create(id));
    };
    if (isEvent) {
        // Without a listener that objects, the dialog opens.
        bool isWanted = true;
        Send(HookCheckStoryPushEventDialog::Create(story->Id, [&](bool is) { isWanted = is; }));
        if (!isWanted) return endEvent();
    }
    // Captures copies, because it may run 0.7 seconds later, when the arguments are gone.
    const auto open = [dialog, bundle, id = story->Id] {
        if (const auto opened = NUIManager::Instance()->PushDialogIfNotExist(dialog, bundle)) opened->InitForFTE(id);
    };
    if (dialog == kNaming) User().SetCurrentRunningStory(story->Id);  // who leaves without a name is asked again
    if (dialog == kNaming || dialog == "Main_Weekly_Challenge_Start_Dialog") return open();

    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    Send<StoryStartPushDialog>();
    _newRoomTriggerLater = dialog == "Main_New_Room_Dialog";
    // Takes back what was switched on before the delay. The flag goes last, so NewRoomTriggerLater
    // holds until the dialog has been pushed.
    BehaviourExt::Delay(*this, 0.7f, [this, open, isEvent, endEvent] {
        Send<StoryCompletePushDialog>();
        Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
        open();
        if (isEvent) endEvent();
        _newRoomTriggerLater = false;
    });
}

// --- Skipping -------------------------------------------------------------------------------------------------------

void NStoryLogic::SkipStoryChain() {
    if (!_currentStory || _currentStory->SkipType == 0) return;
    if (const auto dialog = std::exchange(_currentDialog, {})) dialog->OnClose();
    Story end;
    // The chain is gathered first, since SkipCurrentStory releases the story it starts from.
    const auto skippable = GetStoryChain(_currentStory, end);
    _isSkipingStory = true;
    SkipCurrentStory();
    // If one of them can't be skipped now, the story at the end is given up as well, because those
    // before it weren't all told.
    for (const Story& story : skippable) {
        if (_currentStory || !StoryPrecondtionMatched(story)) {  // it will come by itself, or was told
            end = {};
            break;
        }
        _currentStory = story;
        SkipCurrentStory();
    }
    _isSkipingStory = false;
    if (!end || _currentStory) return;
    _currentStory = end;
    TriggerStory();
}

// The stories behind it that are skipped with it, and the one after them.
std::vector<NStoryLogic::Story> NStoryLogic::GetStoryChain(const Story& story, Story& end) const {
    std::vector<Story> chain;
    // The condition itself moves next on, and the loop ends when no row is found. Then, as with a
    // circle, end stays empty.
    for (Story next = story; (next = NTableManager::GetStoryByID(GetNextStoryIdIfExists(next)));) {
        if (next == story || Contains(chain, next)) break;  // they lead back to each other
        if (next->SkipType != 1) {
            end = next;
            break;
        }
        chain.push_back(next);
    }
    return chain;
}

// A story among the next events comes first; only without one does the last step's automatic
// answer count. AutoOption 2 reads index 1, and values outside 1 to 3 lead nowhere.
std::string NStoryLogic::GetNextStoryIdIfExists(const Story& story) const {
    for (int i = 0; i < MAX_TRIGGER_COUNT && story->GetNextEventTypeByIndex(i) >= 1; ++i)
        if (story->GetNextEventTypeByIndex(i) == static_cast<int>(NextEvent::Story))
            return story->GetNextEventParamByIndex(i);
    const auto last = NTableManager::GetStoryContentByID(NGameTableTools::GetLastStepOfStory(story));
    if (!last || last->AutoOption < 1 || last->AutoOption > 3) return "";
    const bool isStory = last->GetOptionTypeByIndex(last->AutoOption - 1) == static_cast<int>(Option::Story);
    return isStory ? last->GetOptionParamByIndex(last->AutoOption - 1) : "";
}

// As if the player had heard it, and given the answer that suits those who skip.
void NStoryLogic::SkipCurrentStory() {
    if (!_currentStory) return;
    if (NGB_SendStoryBi::IsMatchStory(_currentStory->Id)) SendBi(_currentStory, NGB_SendStoryBi::STEP_SKIP);
    _currentStoryStep = NTableManager::GetStoryContentByID(NGameTableTools::GetLastStepOfStory(_currentStory));
    if (_currentStoryStep)
        NextStory(_currentStoryStep->AutoOption, true);
    else
        EndCurrentStory(false, false, false);
}

// One listener that says yes is enough, and without any listener the answer is false.
bool IsStoryRunning() {
    bool isRunning = false;
    NEventManager::Instance()->Send(HasStoryRunning::Create([&](bool is) { isRunning |= is; }));
    return isRunning;
}

bool IsHomeHiddenByStory() {
    bool isHidden = false;
    NEventManager::Instance()->Send(IsUIElementsHiddenByStory::Create([&](bool is) { isHidden |= is; }));
    return isHidden;
}

// Sends the rewards as counted so far: none at STEP_START, those of the answer and of the ending
// at STEP_END.
void NStoryLogic::SendBi(const Story& story, const std::string& step) const {
    NEventManager::Instance()->Send(NGB_SendStoryBi{.storyId = story->Id,
                                                    .step = step,
                                                    .beauty = User().ownedHouses().beautyValue(),
                                                    .storyReward = m_rewardItemsInAStory});
}
