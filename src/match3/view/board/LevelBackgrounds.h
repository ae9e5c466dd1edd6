#pragma once

#include "core/bus/Singleton.h"

class Camera;
class SpriteRenderer;
struct DialogPush;

// How a level's background fills the screen: all of it, or in its own size.
ENUM(FitMode, SHOW_ALL, REAL_SIZE)

// The background of a level in the world, behind its board. It dims once the dialogs of a won level open.
class NEraseMapBackground : public NComponentBase {
    DESCRIBED(NEraseMapBackground, NComponentBase)

public:
    void FitImage();

private:
    void OnWake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDialog(const DialogPush& event);

    FitMode _fitMode = FitMode::SHOW_ALL;
    Ref<SpriteRenderer> picture;
    bool _animationing = false;
    float _curAlpha = 1;            // how bright it is
    float _deeperDarkAlpha = 0.4f;  // below the reward
};

// The same as an image of the interface: it covers the canvas and keeps its shape.
class NEraseMapUIBackground : public Component {
    DESCRIBED(NEraseMapUIBackground, Component)

public:
    void FitImage();

private:
    void OnLateUpdate() override { FitImage(); }
};

// On the camera that shows a board.
class NEraseCamera : public Singleton<NEraseCamera> {
    DESCRIBED(NEraseCamera, Singleton<NEraseCamera>)

public:
    Ref<Camera> eraseCamera() const;
    void SetEnable(bool value) { sceneObject().SetActive(value); }
};
