#pragma once

#include "userdata/UserRecord.h"

// The quests of the map, chapter by chapter.
class NMapExploreQuestData : public UserRecord {
    DESCRIBED(NMapExploreQuestData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    int _exploreId = -1;  // -1: closed
    int _chapterId = -1;
    int _currentQuestId = -1;
    bool _newChapterPop = false;
    bool _allClaimed = false;
    std::vector<int> _questNodeIds;  // targets reached in this chapter
};
