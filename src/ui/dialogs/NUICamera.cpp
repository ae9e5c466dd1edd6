/*
 * Looks up the Camera component beside it anew at each call.
 */
#include "ui/dialogs/NUICamera.h"

#include "engine/draw/Camera.h"

DESCRIBE(NUICamera) {}

Ref<Camera> NUICamera::UICamera() const { return GetComponent<Camera>(); }
