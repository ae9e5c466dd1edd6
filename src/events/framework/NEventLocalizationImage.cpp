/*
 * Lists where an event's localized image may lie: first under the given language, then under
 * English.
 */
#include "events/framework/NEventLocalizationImage.h"

#include "engine/template/TemplateType.h"

DESCRIBE(NEventLocalizationImage) { FIELD(folderName); }

std::vector<std::string> NEventLocalizationImage::Paths(std::string_view code, std::string_view name) const {
    return {Format("Event/{0}/Localize/{1}/{1}_{2}", folderName, code, name),
            Format("Event/{0}/Localize/en/en_{1}", folderName, name)};
}
