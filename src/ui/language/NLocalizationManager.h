#pragma once

#include "core/bus/Singleton.h"
#include "core/text/Localization.h"
#include "engine/base/Listeners.h"

// The player's language: its texts, its font, and how it writes numbers. Show texts with NLocalizeLabel, or with
// GameUtils::Localization where no label is at hand.
class NLocalizationManager : public Singleton<NLocalizationManager> {
    DESCRIBED(NLocalizationManager, Singleton<NLocalizationManager>)

public:
    static constexpr const char* DEFAULT_LANG = "EN";
    static constexpr const char* LOCALIZE_BUNDLE_PFX = "localize_";

    NLocalizationManager();

    void Init();  // by the start-up, once the tables are loaded
    static bool IsInited() { return _isInited; }

    bool IsLanguageSupported(std::string_view lang) const;  // a code such as "CHS"
    const std::string& CurrentLang() const { return Localization::language; }
    // An unsupported code becomes English. The listeners are called in any case, and again when its bundle is open.
    void SetCurrentLang(const std::string& lang);
    Listeners<const std::string&> LanguangeChangeEvent;  // called with the new code

    const std::string& CurrentFont() const;  // as Text::SetFont takes it
    std::string GetCurrentLanBundleName() const { return LOCALIZE_BUNDLE_PFX + ToLower(CurrentLang()); }

    // An id without a text shows itself; a text that asks for other values than these shows its placeholders.
    template <class... Values>
    std::string Translate(std::string_view textCode, const Values&... params) const {
        return Localization::Translate(textCode, params...);
    }
    std::string FormatInt(const FormatArgument& num) const;      // 1234
    std::string FormatDecimal(const FormatArgument& num) const;  // 1234,50

private:
    static inline bool _isInited = false;
    void UseLanguage(const std::string& lang);
    void Tell();
};
