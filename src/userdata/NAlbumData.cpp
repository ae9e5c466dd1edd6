/*
 * Lists the saved fields; Deeds.cpp finds _collectedPhotos by name.
 */
#include "userdata/NAlbumData.h"

DESCRIBE(NAlbumData) {
    SAVED(_collectedPhotos);
    SAVED(_claimedAlbums);
    SAVED(_newPhotos);
}
