/*
 * Ties string table, number marks, font and labels to the current language. The constructor
 * installs the hooks for looking up and binding texts, Init applies the language already set, and
 * SetCurrentLang changes it and reloads the strings. Tell applies font and marks before it calls
 * the listeners, so they already find the new ones.
 */
#include "ui/language/NLocalizationManager.h"

#include "core/text/TimeTextUtils.h"
#include "engine/base/Contains.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/TextTables.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NLocalizationManager) {}

static std::string TextOf(std::string_view id) {
    const auto row = NTableManager::GetStringByID(id);
    // An unknown id gives an empty text.
    return row ? std::string(row->Value) : "";
}

static void ShowOn(Text& label, std::string_view id, std::optional<int> number) {
    if (number)
        NLocalizeLabel::SetText(&label, id, *number);
    else
        NLocalizeLabel::SetText(&label, id);
}

NLocalizationManager::NLocalizationManager() {
    Localization::text = TextOf;
    Localization::bind = ShowOn;
    // Hooks, marks, font and translator are shared by the whole process and do not end with this
    // object, so a reset has to put each of them back.
    ProcessState::OnReset([] {
        _isInited = false;
        Localization::text = {};
        Localization::bind = {};
        Localization::language = DEFAULT_LANG;
        Localization::decimalMark = ".", Localization::groupMark = ",";
        Text::SetStandardFont(NGameConfig::FontByLanguage(DEFAULT_LANG));
        Text::SetTranslator({});
    });
}

void NLocalizationManager::Init() {
    UseLanguage(CurrentLang());
    // Set last, because NLocalizationImageRoot takes it as the sign that the current language can
    // be used.
    _isInited = true;
}

bool NLocalizationManager::IsLanguageSupported(std::string_view lang) const {
    return Contains(NGameConfig::LanguageSupported(), lang);
}

// What stands before the decimals, and between thousands.
static std::pair<const char*, const char*> NumberMarks(std::string_view lang) {
    // Both are no-break spaces, so a number is not split at the end of a line. 1234567.5 reads
    // "1.234.567,5" in "DE" and "1,234,567.5" in languages not listed here.
    constexpr const char *blank = "\u00a0", *narrowBlank = "\u202f";
    if (lang == "FR") return {",", narrowBlank};
    if (lang == "RU") return {",", blank};
    for (const char* other : {"DE", "ES", "PT", "DU", "IN", "IT", "TR"})
        if (lang == other) return {",", "."};
    return {".", ","};
}

void NLocalizationManager::UseLanguage(const std::string& lang) {
    std::tie(Localization::decimalMark, Localization::groupMark) = NumberMarks(lang);
    Text::SetStandardFont(NGameConfig::FontByLanguage(lang));
    Text::SetTranslator([](const std::string& words) { return GameUtils::LocalizationForStory(words); });
}

void NLocalizationManager::SetCurrentLang(const std::string& lang) {
    // Taken before the assignment below. It compares the language asked for, not the one chosen,
    // so an unsupported one that falls back to the default can still cause a reload.
    const bool isOther = lang != CurrentLang();
    Localization::language = IsLanguageSupported(lang) ? lang : DEFAULT_LANG;
    // Has to come before Tell, so that listeners who look up their texts find the new ones.
    if (isOther)
        NTableManager::ReloadLocalizationTable(NGameConfig::TABLE_ROOT_PATH, NGameRuntime::CurrentABTestGroup(),
                                               "string");
    // Called at once, and again from the bundle's callback, so listeners must bear several calls
    // for the same language.
    Tell();
    // Its pictures may lie in a bundle that takes a while to open.
    NResourceManagerEx::Instance().LoadBundle(GetCurrentLanBundleName(),
                                              {Bind(this, [this](const std::string&, float) { Tell(); }), {}});
}

void NLocalizationManager::Tell() {
    UseLanguage(CurrentLang());
    LanguangeChangeEvent.Call("NLocalizationManager", CurrentLang());
}

const std::string& NLocalizationManager::CurrentFont() const { return Text::StandardFont(); }

std::string NLocalizationManager::FormatInt(const FormatArgument& num) const {
    return GameUtils::ToLocalizedString(num, "F0");
}
std::string NLocalizationManager::FormatDecimal(const FormatArgument& num) const {
    return GameUtils::ToLocalizedString(num, "F2");
}
