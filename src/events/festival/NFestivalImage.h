#pragma once

#include <string>

#include "core/bus/NComponentBase.h"
#include "ui/language/NLocalizationImage.h"

class Image;

// Shows a picture of the festival that adorns the game, in place of the image's own: Festival/winter/UI/page_winter for
// "page". Images without a picture of their own hide while there is none.
class NFestivalImage : public NComponentBase {
    DESCRIBED(NFestivalImage, NComponentBase)

public:
    void Refresh();  // somebody has given the image another picture
    static std::string PathOf(const std::string& festivalId, const std::string& name);

private:
    Ref<Image> _image;
    std::string _festival;  // "": none adorns the game for this player
    std::string ImageName;

    void OnWake() override;
    void SetFestivalImage();
    void HideWithoutPicture();
};

// Its object is there only while the game is adorned by that festival, with "" only while it is by none.
class NFestivalDecoration : public Component {
    DESCRIBED(NFestivalDecoration, Component)

private:
    std::string festivalId;
    void OnWake() override;
};

// A picture with words from a festival's own folder.
class NFestivalLocalizationImage : public NLocalizationImage {
    DESCRIBED(NFestivalLocalizationImage, NLocalizationImage)

private:
    std::string festivalName;
    std::vector<std::string> Paths(std::string_view code, std::string_view name) const override;
};
