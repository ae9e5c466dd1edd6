/*
 * Lists the saved position in the quests and the targets reached.
 */
#include "userdata/NMapExploreQuestData.h"

DESCRIBE(NMapExploreQuestData) {
    SAVED(_exploreId);
    SAVED(_chapterId);
    SAVED(_currentQuestId);
    SAVED(_newChapterPop);
    SAVED(_allClaimed);
    SAVED(_questNodeIds);
}
