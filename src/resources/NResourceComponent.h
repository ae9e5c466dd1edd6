#pragma once

#include "core/bus/NComponentBase.h"

// Keeps the resource manager going, in every scene.
class NResourceComponent : public NComponentBase {
    DESCRIBED(NResourceComponent, NComponentBase)

public:
    static void Create();

private:
    void OnWake() override;
    void OnUpdate() override;
};
