/*
 * Keeps the photos a player has come across in stories, and works out from them which albums are
 * complete. AddPhoto puts a photo on two lists: the collected ones, which decide whether an album
 * is complete, and the new ones, which shrink as photos are opened. CheckAlbumData fills gaps by
 * walking through the passed stories and adding the photos shown in them. Album states are
 * computed on request; only the claimed albums are stored.
 */
#include "userdata/rewards/NAlbumData.h"

#include "analytics/PlayerRecords.h"
#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "events/rewards/album/AlbumEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/story/NStoryTriggerType.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/PlayerTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Pictures.h"

DESCRIBE(NAlbumData) {
    SAVED(_collectedPhotos);
    SAVED(_claimedAlbums);
    SAVED(_newPhotos);
}

bool NAlbumData::IsAlbumEnabled() const {
    return NGameRuntime::Feature()->IsPhotoAlbum == 1 && !_collectedPhotos.empty() &&
           _userData.GetLevel() >= NGameRuntime::GameConfig()->AlbumIconShowLevel;
}

// --- Photos --------------------------------------------------------------------------------------------------------

// The album that has the photo alone in one of its columns; the last such one.
static TableRow<NTableAlbum> AlbumForAnalytics(std::string_view photoId) {
    TableRow<NTableAlbum> found;
    for (const auto& album : NTableManager::GetAlbum().entries())
        for (int i = 0; i < album.PhotoIdCount; ++i)
            if (album.GetPhotoIdByIndex(i) == photoId) found = album;
    return found;
}

bool NAlbumData::AddPhoto(const std::string& photoId) {
    const auto photo = NTableManager::GetPhotoByID(photoId);
    // Only a known photo without a picture is refused here. An id that has no row goes on and is
    // collected.
    if (photo && GameUtils::IsConfigStringNull(photo->Resource)) return false;
    // What follows runs once per photo, because a second call for the same id ends here.
    if (!AddOnce(_collectedPhotos, photoId)) return false;
    _newPhotos.push_back(photoId);
    _userData.CollectPhotoEvent(photoId);
    const auto album = AlbumForAnalytics(photoId);
    NEventManager::Instance()->Send(NGB_SendAlbumPhotoBi{.action = "getPic",
                                                         .photo_id = photoId,
                                                         .album_title = album ? album->AlbumTitle : "NoAlbum",
                                                         .slot = album ? album->Type : "NoType"});
    return true;
}

void NAlbumData::OpenPhoto(std::string_view photoId) {
    // Looking at a photo again removes nothing and so reports no change.
    if (std::erase(_newPhotos, photoId) > 0) NotifyDataChange();
}

TableRow<NTablePhoto> NAlbumData::NewestPhoto() const {
    return _collectedPhotos.empty() ? nullptr : NTableManager::GetPhotoByID(_collectedPhotos.back());
}

void NAlbumData::CheckAlbumData() {
    // This has to come first: it adds to the passed stories, which the loop below reads.
    PassStoriesOfOpenRooms();
    for (const std::string& storyId : _userData.GetPassedStories()) {
        const auto story = NTableManager::GetStoryByID(storyId);
        for (int i = 0; story && i < story->DialogCount; ++i) {
            const auto content = NTableManager::GetStoryContentByID(story->GetDialogByIndex(i));
            const auto photo = content ? NGameTableTools::GetPhotoByResource(content->UiBgRes) : nullptr;
            // Several dialogs may share a background; AddPhoto turns the repeats away.
            if (photo) AddPhoto(photo->Id);
        }
    }
}

// Marks stories as passed whose room is already open, so that CheckAlbumData finds their photos.
// TriggerPara holds the id of the room.
void NAlbumData::PassStoriesOfOpenRooms() {
    for (const auto& story : NTableManager::GetStory().entries()) {
        const auto trigger = static_cast<NStoryTriggerType>(story.Trigger);
        if (trigger != NStoryTriggerType::NewRoomUnlocked &&
            trigger != NStoryTriggerType::FestivalDecorationDoneNotLast)
            continue;
        const bool isCutOff = story.Id == _userData.currentRunningStory();  // it comes again
        if (isCutOff || _userData.IsStoryPassed(story.Id)) continue;
        const auto row = NTableManager::GetRoomByID(GameUtils::TryToConvertStringToInt(story.TriggerPara));
        const auto room = _userData.ownedHouses().getUnlockedRoom(row);
        const bool isFestival = trigger == NStoryTriggerType::FestivalDecorationDoneNotLast;
        // A room that is not unlocked gives null and leaves its story alone. A festival story also
        // waits while its room still needs to display the blueprint.
        if (room && !(isFestival && room->NeedDisplayBlueprint())) _userData.SetStoryPassed(story.Id, 0, true);
    }
}

// The claimed albums stay, so AlbumClaimState still answers 1 for them although their photos are
// gone.
void NAlbumData::ClearPhoto() {
    _collectedPhotos.clear();
    _newPhotos.clear();
    NotifyDataChange();
}

// --- Albums --------------------------------------------------------------------------------------------------------

void NAlbumData::OpenAlbum(int albumId) {
    for (const std::string& photo : NGameTableTools::GetPhotosInAlbum(albumId)) OpenPhoto(photo);
}

bool NAlbumData::IsNewAlbum(int albumId) const {
    const auto& photos = NGameTableTools::GetPhotosInAlbum(albumId);
    return std::any_of(photos.begin(), photos.end(), [&](const std::string& photo) { return IsNewPhoto(photo); });
}

int NAlbumData::AlbumClaimState(int albumId) {
    // This is asked before the photos, so a claimed album stays claimed whatever happens to its
    // photos.
    if (Contains(_claimedAlbums, albumId)) return 1;
    for (const std::string& photo : NGameTableTools::GetPhotosInAlbum(albumId))
        if (!IsPhotoCollected(photo)) return -1;
    if (NTableManager::GetAlbumByID(albumId)->RewardChestId > 0) return 0;
    ClaimAlbum(albumId);
    return 1;
}

// Does not check that the album is complete; the caller learns that from AlbumClaimState. The
// event is sent for the first claim only.
void NAlbumData::ClaimAlbum(int albumId) {
    if (AddOnce(_claimedAlbums, albumId)) NEventManager::Instance()->Send<ClaimedAlbum>();
}

// Keeps the album with the lowest Order and skips null: Orders 3, 1 and 2 leave the one with 1. On
// a tie the earlier one stays.
static void KeepFirst(TableRow<NTableAlbum>& first, TableRow<NTableAlbum> album) {
    if (album && (!first || album->Order < first->Order)) first = album;
}

TableRow<NTableAlbum> NAlbumData::NewestAlbum() const {
    TableRow<NTableAlbum> first;
    for (const std::string& photo : _newPhotos) KeepFirst(first, NGameTableTools::GetAlbumByPhoto(photo));
    return first;
}

TableRow<NTableAlbum> NAlbumData::ClaimableAlbum() {
    TableRow<NTableAlbum> first;
    for (const auto& album : NTableManager::GetAlbum().entries())
        if (AlbumClaimState(album.Id) == 0) KeepFirst(first, album);
    return first;
}
