#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"
#include "engine/base/Text.h"

// Shows a text of the string table on the label beside it, and follows the player's language:
//
//     NLocalizeLabel::SetText(title, "TID_CODE_X_DAYS", days);
class NLocalizeLabel : public NComponentBase {
    DESCRIBED(NLocalizeLabel, NComponentBase)

public:
    // On the label of that object, with the values for its placeholders, if it has any.
    template <class... Values>
    requires(std::convertible_to<const Values&, FormatArgument>&&...) static NLocalizeLabel& SetText(
        const Ref<Component>& comp, std::string_view text, const Values&... params) {
        return GetOrCreate(comp, text).Show({FormatArgument(params)...});
    }
    static NLocalizeLabel& SetText(const Ref<Component>& comp, std::string_view text, const Color& color);
    static NLocalizeLabel& SetText(const Ref<Component>& comp, std::string_view text, std::string_view param,
                                   const Color& color);
    static NLocalizeLabel& GetOrCreate(const Ref<Component>& comp, std::string_view text);  // does not show it yet

    void SetColor(const Color& color);
    void UpdateText();

private:
    std::string orgText;  // the id
    std::vector<FormatArgument> params;
    std::string shown;
    std::string sizedFor;  // the font that the sizes of the tag were taken for

    void OnWake() override;
    void OnLanguageChange();
    NLocalizeLabel& Show(std::vector<FormatArgument> values);
    void TakeSizes();
};

// Beside a label: other font sizes for some languages.
struct NLocalizationFontSize {
    RECORD(NLocalizationFontSize)
    std::string localization;  // "kr"
    int size = 0;
};
class NLocalizeLabelFontTag : public NComponentBase {
    DESCRIBED(NLocalizeLabelFontTag, NComponentBase)

public:
    std::vector<NLocalizationFontSize> fontMinSizeList, fontMaxSizeList;
};
