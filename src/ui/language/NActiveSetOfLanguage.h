#pragma once

#include "core/bus/NComponentBase.h"

// Shows what belongs to the player's language each time it becomes active. Languages that no entry names see the last
// object.
class NActiveSetOfLanguage : public NComponentBase {
    DESCRIBED(NActiveSetOfLanguage, NComponentBase)

private:
    std::vector<Ref<SceneObject>> SettingSceneobjects;
    std::vector<std::string> languageArr;  // "en,fr": the languages of each object

    void OnEnabled() override;
};
