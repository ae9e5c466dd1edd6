#pragma once

#include "engine/base/Enum.h"

// Whether content that can be downloaded is here. None: it needs no download.
ENUM(NResourceStatus, None = -1, DownloadWait, Downloading, BundleUnuse, BundleReady, ResourceDiscard)

// It can be used: it is here, or needs no download.
constexpr bool HasArrived(NResourceStatus status) {
    return status == NResourceStatus::None || status == NResourceStatus::BundleReady;
}
// It is on this device, or needs no download; its bundle may still be closed.
constexpr bool IsDownloaded(NResourceStatus status) {
    return HasArrived(status) || status == NResourceStatus::BundleUnuse;
}
constexpr bool IsStillToCome(NResourceStatus status) {
    return status == NResourceStatus::DownloadWait || status == NResourceStatus::Downloading;
}
