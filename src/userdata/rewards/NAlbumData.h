#pragma once

#include "tables/NTableManager.h"
#include "userdata/UserRecord.h"

// The photos that the player has collected, and the albums whose reward was taken.
class NAlbumData : public UserRecord {
    DESCRIBED(NAlbumData, UserRecord)

public:
    using UserRecord::UserRecord;

    bool IsAlbumEnabled() const;

    // Photos
    bool AddPhoto(const std::string& photoId);  // false when the player has it, or there is no picture of it
    bool IsPhotoCollected(std::string_view photoId) const { return Contains(_collectedPhotos, photoId); }
    bool IsNewPhoto(std::string_view photoId) const { return Contains(_newPhotos, photoId); }
    void OpenPhoto(std::string_view photoId);  // it was looked at
    TableRow<NTablePhoto> NewestPhoto() const;
    void CheckAlbumData();  // adds what was missed by saves that are older than the album

    // Albums
    void OpenAlbum(int albumId);  // all its photos are looked at
    bool IsNewAlbum(int albumId) const;
    // 1: taken, 0: complete with a reward to take, -1: incomplete. Takes a complete album without a reward.
    int AlbumClaimState(int albumId);
    void ClaimAlbum(int albumId);
    TableRow<NTableAlbum> NewestAlbum() const;  // the first one with new photos
    TableRow<NTableAlbum> ClaimableAlbum();     // asks for the state of all albums

    // For debug tools
    void ClearAlbum() { Store(_claimedAlbums, std::vector<int>()); }
    void ClearPhoto();
    void RenewPhoto() { _newPhotos = _collectedPhotos; }

private:
    void PassStoriesOfOpenRooms();

    std::vector<std::string> _collectedPhotos;
    std::vector<int> _claimedAlbums;
    std::vector<std::string> _newPhotos;  // not looked at yet
};
