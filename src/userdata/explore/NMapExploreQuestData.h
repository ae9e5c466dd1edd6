#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The quests of the map, chapter by chapter. Each is reached by arriving at its node; the player then opens the next
// one.
class NMapExploreQuestData : public UserRecord {
    DESCRIBED(NMapExploreQuestData, UserRecord)

public:
    using UserRecord::UserRecord;

    void Open(int exploreId);  // the caller marks the save
    void Close() { StoreNew(_exploreId, -1); }
    bool IsOpen() const { return _exploreId >= 1 && !_allClaimed; }
    bool AllClaimed() const { return _allClaimed; }
    int ExploreId() const { return _exploreId; }

    int ChapterId() const { return _chapterId; }
    int GetMinChapterId() const;  // the largest number when there is none
    bool IsFirstChapter() const { return _chapterId == GetMinChapterId(); }
    bool NewChapterPop() const { return _newChapterPop; }  // its dialog was shown
    void SetNewChapterPop(bool isShown) { Store(_newChapterPop, isShown); }

    int TargetMapNodeId() const;  // of the current quest; -1: there is none
    bool IsCurrentQuest(int questNodeId) const;
    void AddQuestNodeId(int questNodeId);  // the player has arrived there
    const std::vector<int>& QuestNodeIds() const { return _questNodeIds; }
    bool IsQuestAccomplished(int questId) const;
    int QuestAccomplishedCount() const;  // in this chapter
    int QuestCount() const;

    // Goes on to the next quest or chapter if the current one is done.
    struct Step {
        int oldChapterId = 0, oldQuestId = 0, newChapterId = 0, newQuestId = 0;
    };
    Step GetAndRefreshQuest();

    void DebugSetProgress(int questId);
    void DebugClear();

private:
    TableRow<NTableMapChapter> Chapter() const;
    void BeginChapter(int chapterId);
    void RefreshChapter();

    int _exploreId = -1;  // -1: closed
    int _chapterId = -1;
    int _currentQuestId = -1;
    bool _newChapterPop = false;
    bool _allClaimed = false;
    std::vector<int> _questNodeIds;  // targets reached in this chapter
};
