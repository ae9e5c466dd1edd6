/*
 * Answers two bus events about the quests of the map. One opens them in the user's quest data once
 * the map's first story has passed; the other notes a visited target and shows the notebook if the
 * current target counts as reached. ShowQuests puts the chapter dialog before the notebook when a
 * new chapter hasn't been shown yet, and both dialogs go through the same opener.
 */
#include "events/explore/map/NMapExploreQuestLogic.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "events/explore/map/MapQuestDialogs.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NodeImplement.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/story/NStoryTriggerEventData.h"

DESCRIBE(NMapExploreQuestLogic) {}

static NMapExploreQuestData& Quests() { return NGameRuntime::UserData()->MapExploreQuestData(); }

void NMapExploreQuestLogic::registerEvents() {
    Listen(&NMapExploreQuestLogic::TryOpen);
    Listen<EventMapExploreMission>([](const auto& event) {
        auto& quests = Quests();
        if (!quests.IsOpen()) return;
        // Only the target of the current quest is noted, and just once; other places pass through
        // without a trace.
        if (quests.IsCurrentQuest(event.MapNodeId) && !Contains(quests.QuestNodeIds(), event.MapNodeId))
            quests.AddQuestNodeId(event.MapNodeId);
        if (IsCurrentReached()) ShowQuests(event.jobHandle);
    });
}

void NMapExploreQuestLogic::TryOpen(const EventMapExploreMissionIcon& event) {
    const auto map = NMapExploreEventHelper::Config();
    if (!map) return LogError("[NMapExploreQuestLogic]TryOpenTask NTableMapExplore.Entry == nul");
    const auto& stories = NGameRuntime::UserData()->StoryTriggerEventData();
    // An explore id of 1 or more means that quests have been opened before, so a repeated event
    // doesn't open them again.
    if (Quests().ExploreId() >= 1 || !stories.IsStoryTriggerPass(map->InitialStory)) return;
    Quests().Open(map->Id);
    NGameRuntime::UserData()->NotifyDataChange();
    Send(FirstShowQuestEnter{.jobHandle = event.jobHandle});
}

// He may have come there before it was asked for.
bool NMapExploreQuestLogic::IsCurrentReached() {
    auto& quests = Quests();
    if (!quests.IsOpen()) return false;
    const int place = quests.TargetMapNodeId();
    if (Contains(quests.QuestNodeIds(), place)) return true;
    if (!NodeImplement::IsPassed(place)) return false;
    // Noted now, so that the next call finds the place in the list and needn't ask how it stands
    // on the map.
    quests.AddQuestNodeId(place);
    return true;
}

template <class Dialog>
static void Open(const char* name, std::function<void()> jobHandle) {
    const auto logic = NGameRuntime::GetLogic<NMapExploreEventLogic>();
    // One dialog of a name at a time: the one that is there stays, with the handle that it was
    // given.
    if (NUIManager::Instance()->FindDialogByName(name)) return;
    if (const auto dialog = logic->PushDialog<Dialog>(name)) dialog->Init(std::move(jobHandle));
}

void NMapExploreQuestLogic::ShowQuests(std::function<void()> jobHandle) {
    // The first chapter goes straight to the notebook. A later one gets its own dialog first, and
    // as that sets the flag, the next call comes to the notebook.
    if (!Quests().NewChapterPop() && !Quests().IsFirstChapter()) return ShowMapNewChapterDialog(std::move(jobHandle));
    Open<NMainMapExploreQuestDialog>("Main_Map_Quest_Dialog", std::move(jobHandle));
}

void NMapExploreQuestLogic::ShowMapNewChapterDialog(std::function<void()> jobHandle) {
    Quests().SetNewChapterPop(true);
    Open<NMainMapExploreNewChapterDialog>("Main_Map_New_Chapter_Dialog", std::move(jobHandle));
}
