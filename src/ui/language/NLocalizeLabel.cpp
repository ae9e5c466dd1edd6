/*
 * Keeps the id of a text and the values for its placeholders, and writes the translation onto the
 * Text of the same object. The SetText functions store both and show them at once through Show and
 * UpdateText; a change of the language runs UpdateText again on what is stored. What was written
 * last is kept in `shown`, so that a text put on the label by other code is noticed and left
 * alone.
 */
#include "ui/language/NLocalizeLabel.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "runtime/NGameConfig.h"
#include "runtime/TextUtils.h"
#include "ui/language/NLocalizationManager.h"

DESCRIBE(NLocalizeLabel) { FIELD(orgText); }
DESCRIBE(NLocalizationFontSize) {
    FIELD(localization);
    FIELD(size);
}
DESCRIBE(NLocalizeLabelFontTag) {
    FIELD(fontMinSizeList);
    FIELD(fontMaxSizeList);
}

void NLocalizeLabel::OnWake() {
    orgText = Trimmed(orgText);
    NLocalizationManager::Instance()->LanguangeChangeEvent.Add(
        Bind(this, [this](const std::string&) { OnLanguageChange(); }));
    // An empty `shown` means that nothing has been put on the label from here, so the id of the
    // template is shown.
    shown.empty() ? UpdateText() : OnLanguageChange();  // it may have been filled long before it is seen
}

NLocalizeLabel& NLocalizeLabel::GetOrCreate(const Ref<Component>& comp, std::string_view text) {
    const auto present = comp->GetComponent<NLocalizeLabel>();
    NLocalizeLabel& label = present ? *present : comp->sceneObject().AddComponent<NLocalizeLabel>();
    label.orgText = text;
    // Taking over the present text makes the comparison in OnLanguageChange come out equal, so the
    // new id is not dropped if the label wakes before Show.
    if (const auto shows = label.GetComponent<Text>()) label.shown = shows->GetText();
    return label;
}

NLocalizeLabel& NLocalizeLabel::Show(std::vector<FormatArgument> values) {
    params = std::move(values);
    UpdateText();
    return *this;
}

NLocalizeLabel& NLocalizeLabel::SetText(const Ref<Component>& comp, std::string_view text, const Color& color) {
    NLocalizeLabel& label = GetOrCreate(comp, text);
    label.SetColor(color);
    return label.Show({});
}
NLocalizeLabel& NLocalizeLabel::SetText(const Ref<Component>& comp, std::string_view text, std::string_view param,
                                        const Color& color) {
    NLocalizeLabel& label = GetOrCreate(comp, text);
    label.SetColor(color);
    return label.Show({param});
}

void NLocalizeLabel::SetColor(const Color& color) {
    if (const auto label = GetComponent<Text>()) label->color = color;
}

void NLocalizeLabel::UpdateText() {
    const auto label = GetComponent<Text>();
    if (!label) return;
    TakeSizes();
    // The text then stays as it is, which OnLanguageChange relies on after it has dropped the id;
    // the sizes are taken all the same.
    if (orgText.empty()) return;
    std::string text = Localization::Translate(orgText);
    if (!params.empty()) text = FormatList(text, params);
    shown = GameUtils::LocalizationForStory(text.empty() ? orgText : text);
    label->SetText(shown);
}

void NLocalizeLabel::OnLanguageChange() {
    const auto label = GetComponent<Text>();
    if (label && label->GetText() != shown) orgText.clear();  // somebody has set another text since
    UpdateText();
}

// Only when the language has another font: until then the label keeps the sizes that it was given.
void NLocalizeLabel::TakeSizes() {
    const std::string& font = Text::StandardFont();
    if (font == sizedFor) return;
    // The template's sizes already suit the first font if it is that of the default language.
    // After a change to another font and back, sizedFor is no longer empty, and the tag's sizes
    // are used.
    const bool isDesigned = sizedFor.empty() && font == NGameConfig::FontByLanguage(NLocalizationManager::DEFAULT_LANG);
    sizedFor = font;
    const auto tag = GetComponent<NLocalizeLabelFontTag>();
    if (!tag || isDesigned) return;
    Text& label = *GetComponent<Text>();
    const auto find = [](const std::vector<NLocalizationFontSize>& sizes) {
        for (const auto& [language, size] : sizes)
            if (SameIgnoringCase(language, Localization::language)) return static_cast<float>(size);
        return 0.0f;
    };
    // Zero stands for no entry. With 20 in the first list and 40 in the second, the label ends
    // with a font size of 40 and a best fit from 20 to 40.
    if (const float size = find(tag->fontMinSizeList)) {
        label.SetFontSize(size);
        label.SetBestFit(size, label.LargestSize());
    }
    if (const float size = find(tag->fontMaxSizeList)) {
        label.SetFontSize(size);
        label.SetBestFit(label.SmallestSize(), size);
    }
}
