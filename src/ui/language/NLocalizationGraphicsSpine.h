#pragma once

#include "core/bus/NComponentBase.h"

class SkeletonImage;
class Texture;

// Writes the words on the skeleton beside it in the player's language, each time it becomes active: its pictures come
// from Localize/fr/fr_<texName>, a texture of the same layout.
class NLocalizationGraphicsSpine : public NComponentBase {
    DESCRIBED(NLocalizationGraphicsSpine, NComponentBase)

public:
    void PlaySpineAnim(const std::string& animName, bool loop);

private:
    std::string texName;
    std::string _currentLang;  // whose words it shows
    Ref<SkeletonImage> _spine;
    std::vector<Ref<Texture>> _originTextures;  // of its materials

    void OnWake() override;
    void OnEnabled() override;
};
