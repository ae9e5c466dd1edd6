#pragma once

#include <string>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

class Graphic;
class Image;

// Lets the graphic beside it change between two colours.
class NColorFlash : public Component {
    DESCRIBED(NColorFlash, Component)

private:
    Color color1, color2{1, 1, 1, 0};
    float interval = 1;  // seconds there and back
    Ref<Graphic> graphic;

    void OnStart() override;
    void OnLateUpdate() override;
};

// Gives clips a value of the material of the image beside it: they move "keyValueX" to "keyValueW".
class NImageMaterialPropertyHandler : public Component {
    DESCRIBED(NImageMaterialPropertyHandler, Component)

public:
    Vector4 keyValue;

private:
    std::string keyName;  // as its shader knows it
    Ref<Image> _img;

    void OnWake() override;
    void OnLateUpdate() override;
};
