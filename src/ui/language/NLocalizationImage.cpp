/*
 * Offers two ways to show a picture by language: one component loads a sprite by name, the other
 * switches on one of its children. Both listen for language changes from their start on. The first
 * also looks again at each activation and when it gets a new name.
 */
#include "ui/language/NLocalizationImage.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameSettings.h"
#include "ui/language/NLocalizationManager.h"

DESCRIBE(NLocalizationImage) {
    OPTIONAL_FIELD(_image);
    FIELD(imageName);
}
DESCRIBE(NLocalizationImageRoot) {}

void NLocalizationImage::OnStart() {
    // Only subscribes; the first picture comes from OnEnabled.
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(
        Bind(this, [this](const std::string& lang) { OnLanguageChange(lang); }));
}

void NLocalizationImage::OnEnabled() { OnLanguageChange(Localization::language); }

void NLocalizationImage::AssignImg(const std::string& imgName) {
    imageName = imgName;
    OnLanguageChange(Localization::language);
}

std::vector<std::string> NLocalizationImage::Paths(std::string_view code, std::string_view name) const {
    return {Format("Localize/common/{0}_{1}", code, name), Format("Localize/{0}/{0}_{1}", code, name),
            Format("Localize/en/en_{0}", name)};
}

void NLocalizationImage::OnLanguageChange(const std::string& lang) {
    if (!_image) _image = GetComponent<Image>();
    if (!_image) return;
    Ref<Sprite> found;
    // In "en_banner" the underscore is at 2, so "banner" remains. Without one, npos + 1 is 0 and
    // the whole name is used.
    for (const std::string& path : Paths(ToLower(lang), std::string_view(imageName).substr(imageName.find('_') + 1)))
        if (!found) found = NResourceManager::CreateSync<Sprite>(path);
    // An empty name gives no warning, so a component still waiting for AssignImg stays quiet.
    if (!found && !imageName.empty()) LogWarning("There is no picture {0} in {1}", imageName, lang);
    if (!found) return;
    _image->SetOverrideSprite(found);
    _image->SetNativeSize();
}

void NLocalizationImageRoot::OnStart() {
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(
        Bind(this, [this](const std::string& lang) { OnLanguageChange(lang); }));
    // Until the manager is initialised, the current language need not be the player's, so the
    // saved one is used.
    OnLanguageChange(NLocalizationManager::IsInited() ? Localization::language : NGameSettings::GetSavedLanguage());
}

void NLocalizationImageRoot::OnLanguageChange(const std::string& lang) {
    const auto isFor = [&](const SceneObject& child) {
        const std::string name = ToUpper(child.name);
        // "CHS_logo" also begins with "CH", hence the exception. Only the child's name is put in
        // capitals, so `lang` must already be in capitals to match.
        return name.starts_with(lang) && !(lang == "CH" && name.starts_with("CHS"));
    };
    const int count = sceneObject().ChildCount();
    int shown = 0;
    while (shown < count && !isFor(sceneObject().Child(shown))) ++shown;
    if (shown == count) return;
    for (int i = 0; i < count; ++i) sceneObject().Child(i).SetActive(i == shown);
}
