#pragma once

#include "tables/NTableManager.h"

// Shows a photo of the album in full size, also for features that give one.
struct IPhotoDialog {
    virtual ~IPhotoDialog() = default;
    virtual void Init(TableRow<NTablePhoto> photo, bool isNew) = 0;
};
