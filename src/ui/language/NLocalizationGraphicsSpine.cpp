/*
 * Gives the materials of a skeleton the texture of the current language and restarts the
 * animation. The original textures are saved on waking, before the first exchange, and are the
 * last resort after the language's own texture and the English one.
 */
#include "ui/language/NLocalizationGraphicsSpine.h"

#include "core/text/Localization.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/template/TemplateType.h"
#include "resources/NResourceManager.h"

DESCRIBE(NLocalizationGraphicsSpine) { FIELD(texName); }

void NLocalizationGraphicsSpine::OnWake() {
    _spine = GetComponent<SkeletonImage>();
    if (!_spine) return;
    // Saved in the order of the materials, since OnEnabled pairs both by index.
    for (const auto& material : _spine->OwnMaterials()) _originTextures.push_back(material->GetTexture("_MainTex"));
}

static Ref<Texture> TextureOf(const std::string& code, const std::string& name) {
    return NResourceManager::CreateSync<Texture>(Format("Localize/{0}/{0}_{1}", code, name));
}

void NLocalizationGraphicsSpine::OnEnabled() {
    const std::string lang = ToLower(Localization::language);
    // Textures are fetched only when the language has changed since the last activation; the
    // restart below happens each time.
    if (_spine && lang != _currentLang) {
        _currentLang = lang;
        auto words = TextureOf(lang, texName);
        if (!words) words = TextureOf("en", texName);
        for (size_t i = 0; i < _originTextures.size(); ++i)
            _spine->GetSkeleton()->materials[i]->SetTexture("_MainTex", words ? words : _originTextures[i]);
    }
    if (_spine) _spine->Restart();
}

void NLocalizationGraphicsSpine::PlaySpineAnim(const std::string& animName, bool loop) {
    _spine->startingAnimation = animName;
    _spine->isLooping = loop;
    _spine->Restart();
}
