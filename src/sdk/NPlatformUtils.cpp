#include "sdk/NPlatformUtils.h"

#include <map>

#include "engine/device/NativeSdk.h"

std::string NPlatformUtils::GetSystemLanguage() {
    static const NativeClass sdk("com.mivosdk.core.Utils");
    return SystemLangToLanguageCode(sdk.Call<NativeText>("getLanguage").value_or(""));
}

std::string NPlatformUtils::SystemLangToLanguageCode(std::string_view sysLang) {
    static const std::map<std::string_view, const char*> LangMap{
        {"zhs", "CHS"}, {"zh", "CH"}, {"en", "EN"}, {"de", "DE"}, {"fr", "FR"}, {"it", "IT"},
        {"ja", "JP"},   {"ko", "KR"}, {"es", "ES"}, {"ru", "RU"}, {"th", "TH"}, {"pt", "PT"},
        {"in", "IN"},   {"id", "IN"}, {"nl", "DU"}, {"tr", "TR"}};
    const auto code = LangMap.find(sysLang);
    return code == LangMap.end() ? DefaultLanguage : code->second;
}
