/*
 * Writes a value into the material of a graphic in each late update: a colour that swings between
 * two, or a vector that clips change from outside. Both look up their graphic once and need it on
 * the same object.
 */
#include "ui/widgets/MaterialEffects.h"

#include <cmath>

#include "engine/animation/Clip.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(NColorFlash) {
    FIELD(color1);
    FIELD(color2);
    FIELD(interval);
}
DESCRIBE(NImageMaterialPropertyHandler) {
    FIELD(keyName);
    FIELD(keyValue);
}

void NColorFlash::OnStart() {
    graphic = GetComponent<Graphic>();
    OnLateUpdate();
}

void NColorFlash::OnLateUpdate() {
    // Brings the sine from -1..1 to 0..1. With an interval of 1, part is 0.5 at 0 seconds, 1 at
    // 0.25 and 0 at 0.75.
    const double part = (std::sin(Time::now * 2 * pi / interval) + 1) / 2;
    graphic->material.Own().SetColor("_Color", Lerp(color1, color2, static_cast<float>(part)));
}

// Makes the setter for one axis of keyValue. It is empty if the object has no handler.
template <float Vector4::*axis>
static ClipProperty::Setter Find(SceneObject& object) {
    const auto handler = object.GetComponent<NImageMaterialPropertyHandler>();
    if (!handler) return {};
    return [handler](float value) { handler->keyValue.*axis = value; };
}
static const ClipProperty properties[] = {{"keyValueX", Find<&Vector4::x>},
                                          {"keyValueY", Find<&Vector4::y>},
                                          {"keyValueZ", Find<&Vector4::z>},
                                          {"keyValueW", Find<&Vector4::w>}};

void NImageMaterialPropertyHandler::OnWake() { _img = GetComponent<Image>(); }

// Clips only change keyValue; this is what carries it to the material.
void NImageMaterialPropertyHandler::OnLateUpdate() { _img->material.Own().SetVector(keyName, keyValue); }
