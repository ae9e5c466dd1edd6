#pragma once

#include <string>

#include "engine/base/Object.h"

class SceneObject;

// What others ask about the main screen's buttons.
class NMainDialogButtonHelper {
public:
    static bool IsMainDialogTop();  // and nothing lies over it
    static Ref<SceneObject> FindButtonByName(const std::string& buttonName);
    static bool IsButtonDisplayed(const std::string& buttonName);  // of an event, and not folded away
};
