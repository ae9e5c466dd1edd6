/*
 * Keeps the pictures and frames a player owns, and which of them are new to him. The constructor
 * works out the default choices from the tables, and loading a save then puts the player's own
 * values over them. Entries that the tables give to everybody are added both at construction and
 * after loading. A frame must have a table row before it is added or visited; a picture is added
 * without that check.
 */
#include "userdata/rewards/NProfileData.h"

#include "engine/base/Log.h"
#include "tables/PlayerTables.h"

DESCRIBE(NProfileData) {
    SAVED(_ownedIconIdList);
    SAVED(_ownFrameList);
    SAVED(_newFrameList);
    SAVED(_newLockedIconIdList);
    SAVED(_iconId);
    SAVED(_frameId);
    SAVED(_IfProfileDataSetted);
    SAVED(_ifProfilDataEverOpend);
}

// The row of that type with the lowest ORDER, the first of equal ones.
template <class Entries>
static int FirstOfType(const Entries& entries, std::string_view type, bool isObtained) {
    const typename Entries::value_type* first = nullptr;
    for (const auto& entry : entries)
        if (entry.Type == type && (!isObtained || entry.IsObtained == 1) && (!first || entry.Order < first->Order))
            first = &entry;
    // 0 stands for no match, and the constructor tests for it.
    return first ? first->Id : 0;
}

NProfileData::NProfileData(NUserData& userData) : UserRecord(userData) {
    CheckOwnedIcon();
    CheckOwnedFrame();
    const auto avatars = NTableManager::GetPlayerAvatar().entries();
    // Goes through all rows without stopping, so the last one of this type counts.
    for (const auto& avatar : avatars)
        if (avatar.Type == FacebookType) _facebookIconId = avatar.Id;
    // Pictures need not be obtained to be the default; frames, below, must be.
    _defalutIconId = FirstOfType(avatars, NormalType, false);
    // Without a normal picture the first row of the table serves, so the default is 0 only if the
    // table is empty.
    if (!_defalutIconId && !avatars.empty()) _defalutIconId = avatars.front().Id;
    const auto frames = NTableManager::GetAvatarFrame().entries();
    _defaultFrameId = FirstOfType(frames, NormalType, true);
    if (_defaultFrameId)
        LogInfo("<AvatarFrame> DefaultFrameId: {0}", _defaultFrameId);
    else if (!frames.empty())
        LogError("<AvatarFrame> NProfileData.New: Cannot find DefaultFrameId!");
    // What a player without a save starts with.
    _iconId = _defalutIconId;
    _frameId = _defaultFrameId;
}

bool NProfileData::FromJson(const JsonNode& json) {
    const bool isComplete = UserRecord::FromJson(json);
    // Again after loading, as the saved list may lack entries that the tables give out by now.
    CheckOwnedIcon();
    CheckOwnedFrame();
    return isComplete;
}

template <class Entries>
static bool AddObtained(const Entries& entries, std::vector<int>& owned) {
    const size_t before = owned.size();
    for (const auto& entry : entries)
        if (entry.IsObtained == 1 && !Contains(owned, entry.Id)) owned.push_back(entry.Id);
    return owned.size() > before;
}

// These do not enter the list of new pictures, so what everybody has raises no mark. The save is
// marked only if something was added.
void NProfileData::CheckOwnedIcon() {
    if (AddObtained(NTableManager::GetPlayerAvatar().entries(), _ownedIconIdList)) NotifyDataChange();
}

void NProfileData::CheckOwnedFrame() {
    if (AddObtained(NTableManager::GetAvatarFrame().entries(), _ownFrameList)) NotifyDataChange();
}

bool NProfileData::AddOwnedIcon(int id) {
    if (!AddOnce(_ownedIconIdList, id)) return false;
    // Reached only on the first gain, so a picture already owned does not become new again.
    _newLockedIconIdList.push_back(id);
    return true;
}

bool NProfileData::AddFrame(int id) {
    // Checked first, so an unknown id never gets into the saved lists.
    if (!NTableManager::GetAvatarFrameByID(id)) {
        LogError("<AvatarFrame> NProfileData.AddFrame: Invalid FrameId {0}", id);
        return false;
    }
    if (!AddOnce(_ownFrameList, id)) {
        LogInfo("<AvatarFrame> NProfileData.AddFrame: Duplicate FrameId {0}", id);
        return false;
    }
    _newFrameList.push_back(id);
    return true;
}

bool NProfileData::VisitFrame(int id) {
    if (!NTableManager::GetAvatarFrameByID(id)) {
        LogError("<AvatarFrame> NProfileData.VisitFrame: Invalid FrameId {0}", id);
        return false;
    }
    // The number of entries removed tells whether the frame was new.
    if (std::erase(_newFrameList, id) == 0) {
        LogInfo("<AvatarFrame> NProfileData.VisitFrame: Not New FrameId {0}", id);
        return false;
    }
    NotifyDataChange();
    return true;
}
