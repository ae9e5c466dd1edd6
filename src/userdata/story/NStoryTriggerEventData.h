#pragma once

#include "userdata/UserRecord.h"

// The dialogs at the end of stories that were shown. A story without its dialog is told once more, together with it.
class NStoryTriggerEventData : public UserRecord {
    DESCRIBED(NStoryTriggerEventData, UserRecord)

public:
    using UserRecord::UserRecord;

    static bool IsStoryTriggerDialog(std::string_view storyId);  // it ends with a dialog
    void SaveTriggerDialogStory(std::string_view storyId);       // which was shown
    bool IsStoryTriggerPass(std::string_view storyId) const;     // told, and its dialog shown if it has one
    bool CheckResetStoryTrigger(std::string_view storyId);       // true when the story is to be told once more
    void ResetStory(std::string_view storyId);

private:
    OrderedMap<std::string, int> _triggerDialogMap;  // 1, by story
};
