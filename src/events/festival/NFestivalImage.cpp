/*
 * Puts festival art into the interface when an object wakes. NFestivalImage settles once which
 * festival to use, builds the sprite's path from it and overrides the sprite, or hides an object
 * that would show nothing. NFestivalDecoration only switches its object by the same art id, and
 * NFestivalLocalizationImage supplies paths to its base class.
 */
#include "events/festival/NFestivalImage.h"

#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/festival/NFestivalHelper.h"
#include "resources/NResourceManagerEx.h"

DESCRIBE(NFestivalImage) { FIELD(ImageName); }
DESCRIBE(NFestivalDecoration) { FIELD(festivalId); }
DESCRIBE(NFestivalLocalizationImage) { FIELD(festivalName); }

void NFestivalImage::OnWake() {
    _image = GetComponent<Image>();
    if (_festival.empty() && NFestivalHelper::IsArtForPlayer()) _festival = NFestivalHelper::FestivalArtResId();
    if (_festival.empty())
        HideWithoutPicture();
    else
        SetFestivalImage();
}

void NFestivalImage::HideWithoutPicture() {
    if (_image && !_image->GetSprite()) sceneObject().SetActive(false);
}

std::string NFestivalImage::PathOf(const std::string& festivalId, const std::string& name) {
    return "Festival/" + festivalId + "/UI/" + name + "_" + festivalId;
}

void NFestivalImage::SetFestivalImage() {
    if (!_image) return;
    const auto picture = NFestivalHelper::IsResourceLoaded(_festival)
                             ? NResourceManagerEx::LoadImageOrRaw(PathOf(_festival, ImageName))
                             : nullptr;
    // Without the festival's files a missing picture is expected, so the warning comes only when
    // they are loaded.
    if (!picture) {
        if (NFestivalHelper::IsResourceLoaded(_festival))
            LogWarning("Festvial Image could not be found: {0}, {1}, {2}", _festival, sceneObject().name, ImageName);
        return HideWithoutPicture();
    }
    // An earlier HideWithoutPicture may have switched the object off, so a picture found by a
    // later Refresh has to bring it back.
    sceneObject().SetActive(true);
    _image->SetOverrideSprite(picture);
    _image->SetNativeSize();
}

void NFestivalImage::Refresh() {
    if (!_festival.empty()) SetFestivalImage();
}

void NFestivalDecoration::OnWake() { sceneObject().SetActive(NFestivalHelper::FestivalArtResId() == festivalId); }

std::vector<std::string> NFestivalLocalizationImage::Paths(std::string_view code, std::string_view name) const {
    const std::string folder = "Festival/" + festivalName + "/Localize/";
    // The player's language comes before English: for "winter", "de" and "title" these are
    // Festival/winter/Localize/de/de_title and then Festival/winter/Localize/en/en_title.
    return {Format("{0}{1}/{1}_{2}", folder, code, name), Format("{0}en/en_{1}", folder, name)};
}
