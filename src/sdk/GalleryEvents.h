/*
 * Declares four events: two carry the result of saving an image or a video, with false as the
 * default, and two report the gallery permission.
 */
#pragma once

#include "core/bus/NGameEvent.h"

// What the device answers about its photo gallery.
struct SaveImageToGalleryDone : NGameEventBase<SaveImageToGalleryDone> {
    bool successful = false;
};
struct SaveVideoToGalleryDone : NGameEventBase<SaveVideoToGalleryDone> {
    bool successful = false;
};
struct SucceedInGrantingPermissionToGallery : NGameEventBase<SucceedInGrantingPermissionToGallery> {};
struct FailedToGrantPermissionToGallery : NGameEventBase<FailedToGrantPermissionToGallery> {};
