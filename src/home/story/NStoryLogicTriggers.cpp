// What happens in the game and may begin a story.
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NFurnitureUnlockExtraInfo.h"
#include "home/story/NStoryDialogBase.h"
#include "home/story/NStoryLogic.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/StoryTriggers.h"
#include "userdata/story/NStoryTriggerEventData.h"

using Story = NStoryLogic::Story;
using Type = NStoryTriggerType;

static NUserData& User() { return *NGameRuntime::UserData(); }
static int Number(const std::string& para) { return GameUtils::TryToConvertStringToInt(para); }

// Of the player's own home.
static int CurrentRoomId() {
    // Gives -1 when no room of the player's own is on show. Callers pass that on to the queries or
    // compare with it, without a test of their own.
    const auto room = ShownHome::OwnRoom();
    return room ? room->id() : -1;
}

static NGameTableTools::StoryList DueStories() {
    return NGameTableTools::GetUntriggeredStoryWhenEnterHome(CurrentRoomId(), true);
}

// The last one to come of those that fit.
template <class Condition>
static Story FindLatest(Type type, Condition condition) {
    // Goes through the whole table and keeps the fitting row with the highest Order. Because of
    // >=, a tie goes to the later row: with Orders 3, 7 and 7 the second 7 wins. The result is
    // empty when nothing fits, so callers test it.
    Story latest;
    for (const auto& story : NTableManager::GetStory().entries())
        if (story.Trigger == static_cast<int>(type) && condition(story) && (!latest || story.Order >= latest->Order))
            latest = story;
    return latest;
}

// Not told yet, and its room has come so far.
template <class Value>
static Story FindStoryForRoom(Type type, Value valueOf) {
    // TriggerPara holds the room's id and Trigger2para the value it must reach. With "3" and "200"
    // a story fits once room 3 is unlocked and its value is 200 or more. If a jump in value passes
    // several thresholds at once, FindLatest picks by Order among those not yet told.
    return FindLatest(type, [&](const auto& story) {
        const auto room = User().ownedHouses().getUnlockedRoom(NTableManager::GetRoomByID(Number(story.TriggerPara)));
        return room && !User().IsStoryPassed(story.Id) && valueOf(*room) >= Number(story.Trigger2para);
    });
}

static Story FindStoryForBeauty() {
    return FindStoryForRoom(Type::Beauty, [](const NRoomData& room) { return room.beautyValue(); });
}

static Story FindStoryForOwnedFurGroupCount(Type type) {
    return FindStoryForRoom(type, [](const NRoomData& room) { return room.GetOwnedFurGroupCount(true); });
}

static Story FindStoryForFurnitureGroupSet(int groupId, Type type) {
    // Compares the group only. Unlike FindStoryForRoom, it doesn't ask whether the story was told.
    return FindLatest(type, [&](const auto& story) { return Number(story.TriggerPara) == groupId; });
}

// Ties each event to one of three ways of beginning a story. TryToTriggerStory tries one at once,
// TriggerFirst picks from a list of due ones, and TriggerLater waits a second so that new
// furniture can be seen first.
void NStoryLogic::ListenForTriggers() {
    Listen<PopDialogEvents::PopCondition>([this](const auto& event) {
        if (event.condition == PopCondition::enter_home) OnEnterHome();
    });
    Listen<FteEnd>([this](const auto& event) {
        // The id is captured by value, because the delayed call runs after the event is gone.
        const auto trigger = [this, id = event.fteId] { TryToTriggerStory(Type::FteDone, id); };
        if (NUserData::IsNewFTEProcedureTest() && event.fteId == "intro_sofa_set_for_group_15")
            BehaviourExt::Delay(*this, 1.7f, trigger);
        else
            trigger();
    });
    Listen<UserDataProps::Beauty>([this](const auto&) {
        // Beauty can change before the main screen was entered or while there is no user data.
        // Such changes are passed over, and the test for user data must come before the search,
        // which dereferences it.
        const Story story = _hasEnterMain && NGameRuntime::UserData() ? FindStoryForBeauty() : Story();
        if (story) TryToTriggerStory(story);
    });
    Listen<FirstEnterMain>([this](const auto&) { _hasEnterMain = true; });
    Listen(&NStoryLogic::OnDialogPush);
    Listen(&NStoryLogic::OnDialogPopFinish);
    Listen<MainDialogBecameTop>([this](const auto&) { OnMainDialogBecameTop(); });
    Listen(&NStoryLogic::OnNewRoomUnlocked);
    Listen<AllDecorationAnimFinished>([this](const auto& event) { OnAllDecorationAnimFinished(event.roomId); });
    Listen<FurnitureGroupUnlocked>([this](const auto& event) {
        // The search may find nothing; TriggerLater returns at once for an empty story.
        TriggerLater(FindStoryForFurnitureGroupSet(event.furnitureGroupData->id(), Type::FurnitureShown), false);
    });
    Listen(&NStoryLogic::OnObtainFurnitureGroup);
    Listen(&NStoryLogic::OnFirstFurniture);
    Listen<::FurnitureSetAnimPlayed>([this](const auto&) {
        const Story story = FindStoryForOwnedFurGroupCount(Type::FurnitureSetAnimPlayed);
        if (story && IsHere(story)) TriggerLater(story, true);
    });
    Listen<FestivalTriggerStoryUnlockRoom>([this](const auto& event) {
        TryToTriggerStory(Type::FestivalDecorationDoneNotLast, NumberText(event.roomId));
    });
    Listen<FestivalTriggerStoryReserveRoom>(
        [this](const auto& event) { TryToTriggerStory(Type::FestivalDecorationDoneLast, NumberText(event.roomId)); });
    Listen<ForceCheckLTStory>([this](const auto&) {
        TriggerFirst(NGameTableTools::GetUntriggeredStoryForNewPlayerLifeTime(CurrentRoomId()));
    });
    Listen<CheckTriggerEventStory>([this](const auto& event) {
        if (!event.activityTag.empty())
            TriggerFirst(NEventHelper::Instance().GetUntriggeredStoryForEventHandle(CurrentRoomId(), false,
                                                                                    event.activityTag, false));
    });
    // Inside the class the bare name means the method, so the event type needs the leading "::".
    Listen<::WeeklyOpenStoryNeeded>([this](const auto& event) {
        if (event.callback) event.callback(WeeklyOpenStoryNeeded());
    });
}

// --- Coming home ----------------------------------------------------------------------------------------------------

void NStoryLogic::OnEnterHome() {
    // A story whose dialog still stands is not interrupted. While _currentStory stays set, the
    // search for due stories and the closing event below are both skipped.
    const bool isTold = NUIManager::Instance()->IsDialogShow(_currentDialog);
    if (_currentStory && !isTold) Interrupt();  // its dialog went with the home that was there
    // Precedence on coming home: a story for the player's level, then the one that was cut off,
    // then those due for the room. StoryEnterHomeNotTriggered goes out only when none of these has
    // left a story running.
    if (!TryToTriggerStory(Type::GameToHome, NumberText(User().GetLevel())))
        if (const Story cutOff = NTableManager::GetStoryByID(User().currentRunningStory())) {
            // A MapExplore story isn't taken up again at home. Its record is cleared, and the due
            // stories get their chance.
            if (cutOff->Trigger == static_cast<int>(Type::MapExplore)) {
                User().SetCurrentRunningStory("");
            } else {
                // Its dialog was cut off: both come again.
                if (NStoryTriggerEventData::IsStoryTriggerDialog(cutOff->Id)) User().ResetStory(cutOff->Id);
                TryToTriggerStory(cutOff);
            }
        }
    if (!_currentStory) TriggerFirst(DueStories());
    if (!_currentStory) Send<StoryEnterHomeNotTriggered>();
}

void NStoryLogic::TriggerFirst(const std::vector<Story>& due) {
    Story first;
    // Takes the lowest Order whose precondition holds; on a tie the earlier one stays. With Orders
    // 5, 3 and 4, where 3 fails its precondition, 4 is told. Only that one is tried: if it is
    // refused, the next doesn't follow.
    for (const Story& story : due)
        if ((!first || story->Order < first->Order) && StoryPrecondtionMatched(story)) first = story;
    if (first) TryToTriggerStory(first);
}

// --- Dialogs --------------------------------------------------------------------------------------------------------

bool NStoryLogic::WeeklyOpenStoryNeeded() const {
    // Asked both when the weekly dialog opens and through the event of the same name, so both get
    // the same answer. Once the first festival room is unlocked the story is no longer needed,
    // even if it was never told.
    const Story story = NGameTableTools::GetStoryForWeeklyChallenge();
    static constexpr int firstFestivalRoom = 101;
    return story && !User().IsStoryPassed(story->Id) &&
           User().challengeData().state() == NUserChallengeData::State::OPEN &&
           !User().ownedHouses().isRoomUnlocked(NTableManager::GetRoomByID(firstFestivalRoom));
}

static Story StoryOfWinningStreak() {
    const Story story = NGameTableTools::GetStoryForConstantWin();
    const bool isNeeded = story && !User().IsStoryPassed(story->Id) &&
                          User().constantWinData().state() == NUserConstantWinData::State::OPEN;
    return isNeeded ? story : Story();
}

void NStoryLogic::OnDialogPush(const DialogPush& event) {
    if (event.dialogName == "Main_Dialog") {
        const auto room = ShownHome::OwnRoom();
        // When the plans come first, _newRoomId keeps its value, and the next push of Main_Dialog
        // or the end of a decoration animation tries again. Room 1 doesn't wait for its plans.
        if (!room || room->id() == 1 || !room->NeedDisplayBlueprint())
            TriggerPendingRoom();  // else its plans come first
    } else if (event.dialogName == "Main_Weekly_Challenge_Dialog" && WeeklyOpenStoryNeeded()) {
        TryToTriggerStory(NGameTableTools::GetStoryForWeeklyChallenge());
    } else if (event.dialogName == "Main_Constant_Win_Dialog") {
        if (const Story story = StoryOfWinningStreak()) TryToTriggerStory(story);
    }
}

void NStoryLogic::OnDialogPopFinish(const DialogPopFinish& event) {
    if (event.dialogName == "Main_Name_Change_Dialog") {
        TryToTriggerStory(Type::RenameFteDone, NumberText(User().GetLevel()));
    } else if (event.dialogName == "Main_Blueprint_Dialog") {
        const std::string festival = NGameTableTools::GetFestivalIdForRoomId(CurrentRoomId());
        // A festival story that is due shuts out the others here, even if it is then refused.
        // Otherwise BlueprintShown is tried, and the room's due stories follow only when a single
        // dialog is left open.
        const Story story = festival.empty() ? Story() : NGameTableTools::GetUntriggeredFesStoryForFestivalId(festival);
        if (story)
            TryToTriggerStory(story);
        else if (!TryToTriggerStory(Type::BlueprintShown, NumberText(CurrentRoomId())) &&
                 NUIManager::Instance()->GetDialogDepth() == 1)
            TriggerFirst(DueStories());  // the plans came instead of them when the player entered the room
    }
}

void NStoryLogic::OnMainDialogBecameTop() {
    const auto due = NGameTableTools::GetUntriggeredStoryForFestival();
    if (due.empty()) return;
    BehaviourExt::Delay(*this, 0.3f, [this, story = due.front()] {
        // Another dialog may have opened during the 0.3 seconds, so the screen is looked at again
        // before the story begins. Only the first due story was kept for this.
        const auto ui = NUIManager::Instance();
        if (ui->FindDialogByName("Main_Dialog") && ui->GetDialogDepth() == 1) TryToTriggerStory(story);
    });
}

// --- Rooms and furniture --------------------------------------------------------------------------------------------

bool NStoryLogic::TriggerPendingRoom() {
    // 0 means that no room waits. The id is cleared only after its story has begun, so a refused
    // one is tried again at the next occasion.
    if (_newRoomId == 0 || !TryToTriggerStory(Type::NewRoomUnlocked, NumberText(_newRoomId))) return false;
    _newRoomId = 0;
    return true;
}

void NStoryLogic::OnNewRoomUnlocked(const NewRoomUnlocked& event) {
    const int id = event.roomData->id();
    const auto room = ShownHome::Room();
    // The story must wait while the room on show celebrates or Main_Dialog isn't there. _newRoomId
    // holds a single room, which TriggerPendingRoom takes up later.
    const bool isCelebrating = room && room->AllDecoratedAndSelectId();
    if (isCelebrating || !NUIManager::Instance()->FindDialogByName("Main_Dialog"))
        _newRoomId = id;
    else
        TryToTriggerStory(Type::NewRoomUnlocked, NumberText(id));
}

void NStoryLogic::OnAllDecorationAnimFinished(int roomId) {
    // At most one story begins here. If one of these two does, a furniture group that waits keeps
    // its place until the next such animation.
    if (TriggerPendingRoom() || TryToTriggerStory(Type::AllDecorationPlayed, NumberText(roomId))) return;
    const Story story = _lateredTriggeredFurGroup == 0
                            ? Story()
                            : FindStoryForFurnitureGroupSet(_lateredTriggeredFurGroup, Type::FurnitureSet);
    if (!story) return;
    // Cleared before the attempt, so this group is tried once from here, whether its story begins
    // or not.
    _lateredTriggeredFurGroup = 0;
    TryToTriggerStory(story);
}

// Notes what has come since the story began to wait; true when that is enough for it.
template <class Note>
static bool Record(const NTableStory::Entry& story, Note note) {
    NFurnitureUnlockExtraInfo info;
    saved::Read<FieldMark::Saved>(info, User().GetStoryExtraRecords(story.Id));
    note(info);
    // Written back before the test, so the note counts next time even when it isn't enough yet.
    // The threshold is the story's TriggerPara.
    User().SetStoryExtraRecords(story.Id, saved::Write<FieldMark::Saved>(info));
    return info.MatchCondition(Number(story.TriggerPara));
}

void NStoryLogic::OnObtainFurnitureGroup(const ObtainFurnitureGroup& event) {
    // The query gives a list of stories, in spite of its name. The first that has enough is begun
    // and ends the loop.
    for (const Story& story : NGameTableTools::IsFurnitureActionRecordNeeded())
        if (Record(*story, [&](auto& info) { info._furnitureGroupIds.push_back(event.furnitureGroupId); }))
            return TriggerLater(story, false);
}

void NStoryLogic::OnFirstFurniture(const NGH_FirstFurnitureSetInFurnitureGroup& event) {
    // Collects candidates from three sources: the count of groups, the stories that keep records,
    // and the group of this piece. This first entry may be empty; the filter below removes it
    // before any Order is read.
    std::vector<Story> due{FindStoryForOwnedFurGroupCount(Type::FurnitureGroupCount)};
    const int furniture = event.furnitureEntry->Id;
    for (const Story& story : NGameTableTools::IsFurnitureActionRecordNeeded())
        if (Record(*story, [&](auto& info) { info._furnitureIds.push_back(furniture); })) due.push_back(story);

    const auto group = NGameTableTools::FindGroupForFurniture(furniture);
    if (const Story story = group ? FindStoryForFurnitureGroupSet(group->Id, Type::FurnitureSet) : Story()) {
        const auto row = NGameTableTools::FindRoomForFurnitureGroup(group->Id);
        const auto room = User().ownedHouses().getUnlockedRoom(row);
        // While the room celebrates only the group's id is kept, and OnAllDecorationAnimFinished
        // looks its story up again. Rooms of type "pet" and rooms that aren't unlocked don't hold
        // the story back.
        const bool isCelebrating = room && row->Type != "pet" && room->AllDecoratedAndSelectId();
        if (isCelebrating)
            _lateredTriggeredFurGroup = group->Id;
        else
            due.push_back(story);
    }

    // Drops empty entries and stories that belong elsewhere, then the highest Order wins. With
    // Orders 4, 9 and 6, where 9 belongs to another room, 6 is told.
    std::erase_if(due, [this](const Story& story) { return !story || !IsHere(story); });
    if (due.empty()) return;
    TriggerLater(
        *std::max_element(due.begin(), due.end(), [](const Story& a, const Story& b) { return a->Order < b->Order; }),
        true);
}

bool NStoryLogic::IsHere(const Story& story) const {
    const auto home = ShownHome::Get();
    const auto house = home.isOwn && home.houses ? home.houses->currentHouse() : nullptr;
    // RoomId 0 fits any room, and a HouseId without a table row fits any house. A story with a
    // known house never fits in somebody else's home, because house is null there.
    return (story->RoomId == 0 || story->RoomId == CurrentRoomId()) &&
           (!NTableManager::GetHouseByID(story->HouseId) || (house && house->id() == story->HouseId));
}

// The player first sees what he has got.
void NStoryLogic::TriggerLater(const Story& story, bool checkTips) {
    if (!story) return;
    const auto wait = [this](bool isWaiting) {
        _triggerStoryLater = isWaiting;
        Send(NotifyTriggerStoryLater::Create(isWaiting));
    };
    wait(true);
    BehaviourExt::Delay(*this, 1, [this, wait, story, checkTips] {
        // The flag is down and its listeners know before the story is tried. The check for tips
        // follows whether or not the story began.
        wait(false);
        TryToTriggerStory(story);
        if (checkTips) Send<CheckPopTipsCondition>();
    });
}
