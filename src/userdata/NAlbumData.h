#pragma once

#include "userdata/UserRecord.h"

// The photos that the player has collected, and the albums whose reward was taken.
class NAlbumData : public UserRecord {
    DESCRIBED(NAlbumData, UserRecord)

public:
    using UserRecord::UserRecord;

private:
    std::vector<std::string> _collectedPhotos;
    std::vector<int> _claimedAlbums;
    std::vector<std::string> _newPhotos;  // not looked at yet
};
