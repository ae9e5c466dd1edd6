/*
 * Checks that a passed story has also shown its dialog. The dialog is recorded after the story has
 * passed, and a story passed without that record can be reset.
 */
#include "userdata/story/NStoryTriggerEventData.h"

#include "core/text/StringUtils.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"

DESCRIBE(NStoryTriggerEventData) { SAVED(_triggerDialogMap); }

bool NStoryTriggerEventData::IsStoryTriggerDialog(std::string_view storyId) {
    constexpr int openDialog = 3;
    // A story that is not in the table counts as one without a dialog, so it needs no record.
    const auto story = NTableManager::GetStoryByID(storyId);
    for (int i = 0; story && i < story->NextEventTypeCount; ++i)
        if (story->GetNextEventTypeByIndex(i) == openDialog &&
            !GameUtils::IsConfigStringNull(story->GetNextEventParamByIndex(i)))
            return true;
    return false;
}

void NStoryTriggerEventData::SaveTriggerDialogStory(std::string_view storyId) {
    // The story must have passed first; an earlier call records nothing.
    if (_userData.IsStoryPassed(storyId) && _triggerDialogMap.Add(storyId, 1)) NotifyDataChange();
}

bool NStoryTriggerEventData::IsStoryTriggerPass(std::string_view storyId) const {
    return _userData.IsStoryPassed(storyId) && (!IsStoryTriggerDialog(storyId) || _triggerDialogMap.Get(storyId) > 0);
}

bool NStoryTriggerEventData::CheckResetStoryTrigger(std::string_view storyId) {
    // A story that has not passed needs no reset.
    if (!_userData.IsStoryPassed(storyId) || IsStoryTriggerPass(storyId)) return false;
    ResetStory(storyId);
    return true;
}

// Both marks go together, so the dialog must be recorded again after the retelling.
void NStoryTriggerEventData::ResetStory(std::string_view storyId) {
    _userData.ResetStory(storyId);
    _triggerDialogMap.Remove(storyId);
    NotifyDataChange();
}
