#pragma once

#include <string>

#include "core/bus/NLogicBase.h"

struct ShareCaptureImage;

// Takes the pictures that players keep and share.
class NShareLogic : public NLogicBase {
    DESCRIBED(NShareLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnCapture(const ShareCaptureImage& event);
};
