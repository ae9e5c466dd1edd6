/*
 * Leads the player through the quests of a map. AddQuestNodeId records a node that was reached,
 * and GetAndRefreshQuest compares the target of the current quest with these nodes and goes on to
 * the next quest, the next chapter or the state where all is claimed. Rows are looked up by saved
 * id on each use, so most queries have an answer for a row that is missing.
 */
#include "userdata/explore/NMapExploreQuestData.h"

#include <limits>

#include "engine/base/Log.h"
#include "tables/ExploreTables.h"

DESCRIBE(NMapExploreQuestData) {
    SAVED(_exploreId);
    SAVED(_chapterId);
    SAVED(_currentQuestId);
    SAVED(_newChapterPop);
    SAVED(_allClaimed);
    SAVED(_questNodeIds);
}

TableRow<NTableMapChapter> NMapExploreQuestData::Chapter() const {
    return NTableManager::GetMapChapterByID(_chapterId);
}

// Slots with an id of 0 or less are left out: a QuestCount of 3 with the slots 5, 0, 7 gives 5, 7.
// Without a chapter row the list is empty.
static std::vector<int> QuestsOf(TableRow<NTableMapChapter> chapter) {
    std::vector<int> quests;
    for (int i = 0; chapter && i < chapter->QuestCount; ++i)
        if (chapter->GetQuestByIndex(i) > 0) quests.push_back(chapter->GetQuestByIndex(i));
    return quests;
}

int NMapExploreQuestData::GetMinChapterId() const {
    int first = std::numeric_limits<int>::max();
    for (const auto& chapter : NTableManager::GetMapChapter().entries())
        if (chapter.MapExploreId == _exploreId) first = std::min(first, chapter.Id);
    return first;
}

void NMapExploreQuestData::Open(int exploreId) {
    // Must be set before GetMinChapterId, which picks the chapters by it.
    _exploreId = exploreId;
    _allClaimed = false;
    BeginChapter(GetMinChapterId());
}

void NMapExploreQuestData::BeginChapter(int chapterId) {
    _chapterId = chapterId;
    _newChapterPop = false;
    // Reached nodes count for one chapter only, so the accomplished count starts again from zero.
    _questNodeIds.clear();
    _currentQuestId = Chapter() ? Chapter()->GetQuestByIndex(0) : -1;
}

int NMapExploreQuestData::TargetMapNodeId() const {
    if (const auto quest = NTableManager::GetMapQuestByID(_currentQuestId)) return quest->TargetNode;
    LogError("entry is null _currentQuestId{0}", _currentQuestId);
    return -1;
}

bool NMapExploreQuestData::IsCurrentQuest(int questNodeId) const {
    if (const auto quest = NTableManager::GetMapQuestByID(_currentQuestId)) return quest->TargetNode == questNodeId;
    LogError("map quest entry dont found _currentQuestId:{0}", _currentQuestId);
    return false;
}

void NMapExploreQuestData::AddQuestNodeId(int questNodeId) {
    // A node that is already in the list is not added a second time; the repeat is only logged.
    if (!AddOnce(_questNodeIds, questNodeId)) LogError("NMapExploreQuestData AddQuestNodeId Error Id:{0}", questNodeId);
}

bool NMapExploreQuestData::IsQuestAccomplished(int questId) const {
    // A quest has no done flag of its own: it is done when its target node is among those reached
    // in this chapter.
    if (const auto quest = NTableManager::GetMapQuestByID(questId)) return Contains(_questNodeIds, quest->TargetNode);
    LogError("map quest entry dont found questId:{0}", questId);
    return false;
}

int NMapExploreQuestData::QuestAccomplishedCount() const {
    const auto quests = QuestsOf(Chapter());
    return static_cast<int>(
        std::count_if(quests.begin(), quests.end(), [&](int quest) { return IsQuestAccomplished(quest); }));
}

int NMapExploreQuestData::QuestCount() const { return static_cast<int>(QuestsOf(Chapter()).size()); }

NMapExploreQuestData::Step NMapExploreQuestData::GetAndRefreshQuest() {
    // Old and new start out equal, so a caller sees that nothing moved when they still match.
    Step step{_chapterId, _currentQuestId, _chapterId, _currentQuestId};
    if (!IsQuestAccomplished(_currentQuestId)) return step;
    const auto quests = QuestsOf(Chapter());
    const auto current = std::find(quests.begin(), quests.end(), _currentQuestId);
    const auto next = current == quests.end() ? quests.begin() : current + 1;  // the table may have changed
    // With the quests 11, 12, 13, finishing 12 makes 13 current, and finishing 13 ends the
    // chapter. After the last chapter the ids stay as they are, so the step shows no change and
    // only AllClaimed tells the difference.
    if (next == quests.end())
        RefreshChapter();
    else
        _currentQuestId = *next;
    NotifyDataChange();
    step.newChapterId = _chapterId;
    step.newQuestId = _currentQuestId;
    return step;
}

// The chapters of a map have consecutive ids.
void NMapExploreQuestData::RefreshChapter() {
    const auto next = NTableManager::GetMapChapterByID(_chapterId + 1);
    // The next id may already belong to another map, which also means that this one is done.
    if (next && next->MapExploreId == _exploreId)
        BeginChapter(next->Id);
    else
        _allClaimed = true;
}

void NMapExploreQuestData::DebugSetProgress(int questId) {
    for (const auto& chapter : NTableManager::GetMapChapter().entries()) {
        const auto quests = QuestsOf(chapter);
        if (!Contains(quests, questId)) continue;
        _chapterId = chapter.Id;
        _currentQuestId = questId;
        // Quests with a smaller id in the chapter count as reached: for 13 in 11, 12, 13 the
        // targets of 11 and 12 are added.
        for (const int quest : quests)
            if (quest < questId) _questNodeIds.push_back(NTableManager::GetMapQuestByID(quest)->TargetNode);
        return NotifyDataChange();
    }
}

void NMapExploreQuestData::DebugClear() {
    Open(_exploreId);
    if (!Chapter()) LogError("chapterEntry Id:{0} is Null", _chapterId);
    // Open leaves marking the save to its caller, so it is done here.
    NotifyDataChange();
}
