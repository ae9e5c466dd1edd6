#pragma once

#include <string>

#include "core/bus/NComponentBase.h"

class SkeletonPlayer;

// The pet in a room: it plays when it is tapped, with its toys if the room has any.
class NPetTrigger : public NComponentBase {
    DESCRIBED(NPetTrigger, NComponentBase)

public:
    void Init(const std::string& idleSpine, const std::string& tapSpine, const std::string& tapAudio);

private:
    std::string idleAnimation, tapAnimation, tapSound;
    double _clickTime = -_anmInterval;  // of the last tap that counted
    static constexpr double _anmInterval = 3;

    void OnClick();
};
