#pragma once

#include "core/bus/Singleton.h"

class Camera;

// On the camera that shows the interface.
class NUICamera : public Singleton<NUICamera> {
    DESCRIBED(NUICamera, Singleton<NUICamera>)

public:
    Ref<Camera> UICamera() const;
};
