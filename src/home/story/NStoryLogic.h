#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "core/records/OrderedMap.h"
#include "engine/base/Math.h"
#include "home/story/NStoryTriggerType.h"
#include "home/story/StoryEvents.h"
#include "tables/NTableManager.h"

class NRoomData;
class NStoryDialogBase;
struct DialogPopFinish;
struct DialogPush;
struct NGH_FirstFurnitureSetInFurnitureGroup;
struct NewRoomUnlocked;
struct ObtainFurnitureGroup;

// Tells the stories, one at a time: it hears what may begin one (NStoryLogicTriggers.cpp), sees whether it may begin
// now, shows its steps, and does what the player's answers and the end of the story bring (NStoryLogic.cpp). A story
// that is cut off begins again when the player comes home the next time.
class NStoryLogic : public NLogicBase {
    DESCRIBED(NStoryLogic, NLogicBase)

public:
    using Story = TableRow<NTableStory>;

    bool HasStoryRunning() const { return static_cast<bool>(_currentStory); }
    bool TriggerStoryLater() const { return _triggerStoryLater; }            // one will begin in a moment
    bool TriggerDialogItemLater() const { return _triggerDialogItemLater; }  // the dialog of its present will come
    bool NewRoomTriggerLater() const { return _newRoomTriggerLater; }        // a new room is about to be announced
    int CurrentStepId() const;                                               // 0: none

    // Begins it if nothing stands against it; the log tells what does.
    bool TryToTriggerStory(const Story& story);
    bool TryToTriggerStory(NStoryTriggerType type, std::string_view para);

private:
    static constexpr int MAX_TRIGGER_COUNT = 2;  // what follows a story
    enum class NextEvent { Story = 1, Tutorial, Dialog, Item };
    enum class Option { Story = 1, Tutorial, Nothing, Item, Furniture };

    void registerEvents() override;
    void ListenForTriggers();

    // Beginning
    bool TriggerStory();
    std::string WhatKeepsBack(const Story& story) const;  // "": nothing
    bool StoryPrecondtionMatched(const Story& story) const { return story && WhatKeepsBack(story).empty(); }
    void Begin();

    // Steps
    void TriggerStoryStep();
    void ShowStep(int index);  // ends the story behind the last one
    void NextStep();
    void NextStory(int optionId, bool doNotTriggerNextStory);
    std::vector<Rect> GetHighlightRects(int stepId) const;

    // The end
    void EndCurrentStory(bool donotTriggerNext, bool donotSave, bool isDebug);
    void Interrupt(bool isTold = false);  // else it will be told again
    void ReleaseCurrentStory();
    void SaveStoryData(const std::string& storyId, int para);
    void TriggerFollowUps(const Story& story, bool donotTriggerNext);
    void TriggerEvent(NextEvent type, const std::string& para, const std::string& storyId);
    void TriggerDialog(const std::string& dialog, const Story& story);
    void GiveItem(const std::string& item, const std::string& slot);
    void OpenFurniture(int itemId);
    void WaitForGuideOfItem(bool isWaiting);
    void ShowGuideOfItem(const std::string& item);
    Story BlueprintStory(const Story& story) const;  // that follows a festival's

    // Skipping
    void SkipStoryChain();
    void SkipCurrentStory();
    std::vector<Story> GetStoryChain(const Story& story, Story& end) const;
    std::string GetNextStoryIdIfExists(const Story& story) const;

    // What begins stories
    void OnEnterHome();
    void OnDialogPush(const DialogPush& event);
    void OnDialogPopFinish(const DialogPopFinish& event);
    void OnMainDialogBecameTop();
    void OnNewRoomUnlocked(const NewRoomUnlocked& event);
    void OnAllDecorationAnimFinished(int roomId);
    void OnObtainFurnitureGroup(const ObtainFurnitureGroup& event);
    void OnFirstFurniture(const NGH_FirstFurnitureSetInFurnitureGroup& event);
    void TriggerLater(const Story& story, bool checkTips);
    void TriggerFirst(const std::vector<Story>& due);  // the one with the lowest order that may begin
    bool TriggerPendingRoom();
    bool IsHere(const Story& story) const;

    void SendBi(const Story& story, const std::string& step) const;
    bool WeeklyOpenStoryNeeded() const;

    Story _currentStory;
    TableRow<NTableStoryContent> _currentStoryStep;
    int _currentStepIndex = -1;
    int _choiceInCurrentStory = 0;
    Ref<NStoryDialogBase> _currentDialog;
    bool _hasHiddenUIElements = false;
    OrderedMap<int, int> m_rewardItemsInAStory;
    bool _isDebug = false;  // nothing stands against a story
    bool _isSkipingStory = false;
    bool _blockStory = false;
    bool _triggerStoryLater = false, _triggerDialogItemLater = false, _newRoomTriggerLater = false;

    bool _hasEnterMain = false;
    int _newRoomId = 0;                 // its story waits for the main screen, or for the end of a celebration
    int _lateredTriggeredFurGroup = 0;  // the same for that of the last furniture in a room
};
