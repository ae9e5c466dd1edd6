#pragma once

#include "ui/language/NLocalizationImage.h"

// The same from the folder of an event: "en_title" stands for Event/<folderName>/Localize/fr/fr_title, else for the
// English one.
class NEventLocalizationImage : public NLocalizationImage {
    DESCRIBED(NEventLocalizationImage, NLocalizationImage)

private:
    std::string folderName;

    std::vector<std::string> Paths(std::string_view code, std::string_view name) const override;
};
