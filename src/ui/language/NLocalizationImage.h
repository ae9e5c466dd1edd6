#pragma once

#include <vector>

#include "core/bus/NComponentBase.h"

class Image;

// Shows the picture of the player's language on the image beside it. "en_banner" stands for Localize/common/fr_banner,
// else Localize/fr/fr_banner, else Localize/en/en_banner.
class NLocalizationImage : public NComponentBase {
    DESCRIBED(NLocalizationImage, NComponentBase)

public:
    void AssignImg(const std::string& imgName);

protected:
    // Where the picture of a language may lie; the first one that is there is shown. `name`: without the language.
    virtual std::vector<std::string> Paths(std::string_view code, std::string_view name) const;
    void OnStart() override;
    void OnEnabled() override;

private:
    Ref<Image> _image;
    std::string imageName;  // what stands before the first "_" is replaced

    void OnLanguageChange(const std::string& lang);
};

// Shows the one of its children that belongs to the player's language: "CHS_logo". When there is none everything stays.
class NLocalizationImageRoot : public NComponentBase {
    DESCRIBED(NLocalizationImageRoot, NComponentBase)

private:
    void OnStart() override;
    void OnLanguageChange(const std::string& lang);
};
