/*
 * Matches the current language, regardless of case, against the comma-separated codes of each
 * entry and switches the objects on or off accordingly.
 */
#include "ui/language/NActiveSetOfLanguage.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "engine/base/Contains.h"
#include "engine/template/TemplateType.h"

DESCRIBE(NActiveSetOfLanguage) {
    FIELD(SettingSceneobjects);
    FIELD(languageArr);
}

void NActiveSetOfLanguage::OnEnabled() {
    if (SettingSceneobjects.empty()) return;
    const std::string lang = ToLower(Localization::language);
    const size_t last = SettingSceneobjects.size() - 1;
    std::vector<bool> isShown(last + 1);
    for (size_t i = 0; i < languageArr.size(); ++i) {
        const std::string languages = ToLower(languageArr[i]);
        // Entries beyond the last object count for it: with 3 objects, entry 4 shows object 2. So
        // the flags are gathered first and applied at the end.
        if (Contains(Split(languages, ','), lang)) isShown[std::min(i, last)] = true;
    }
    if (!Contains(isShown, true)) isShown[last] = true;
    for (size_t i = 0; i <= last; ++i) SettingSceneobjects[i]->SetActive(isShown[i]);
}
