/*
 * Fills the gallery's widgets and connects them. OnStart lists the dialog samples and the
 * languages, then fills a test list of 100 rows and ties the slider to its label. Choosing a
 * sample opens it above the gallery, and choosing a language changes the setting of the whole
 * game.
 */
#include "devtools/Gallery.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameSettings.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/RewardRow.h"

DESCRIBE(Gallery) {
    FIELD(pages);
    FIELD(dialogs);
    FIELD(language);
    FIELD(list);
    FIELD(slider);
    FIELD(sliderValue);
    FIELD(taps);
    HANDLER(OnPage);
    HANDLER(OnTap);
    HANDLER(OnOpen);
}

SAMPLE(Gallery_Sheet) {
    const auto rewards =
        NUIManager::Instance()->PushDialog(name)->sceneObject().GetComponentInChildren<RewardRow>(true);
    rewards->Show(
        std::vector{Payout::Grant(ItemType::COIN, 500, "gallery"), Payout::Grant(ItemType::GEM, 20, "gallery")});
}

void Gallery::OnStart() {
    ListDialogs();
    ListLanguages();
    list->Start(100, [](RecyclingList& rows, int index) -> Ref<ListRow> {
        const auto row = rows.NewRow("row");
        const auto text = row->sceneObject().GetComponentInChildren<Text>(true);
        text->SetText(Format("Row {0} of 100", index + 1));
        return row;
    });
    const auto show = [this](float value) { sliderValue->SetText(Format("{0:F0}%", value * 100)); };
    slider->onChanged.Add(Bind(this, show));
    // Called once by hand, so the label is right before the slider is first moved: 0.5 reads
    // "50%".
    show(slider->GetValue());
}

void Gallery::ListDialogs() {
    const auto samples = DialogSample::All();
    // The samples are captured by value, because rows are still made after this method has
    // returned.
    dialogs->Start(static_cast<int>(samples.size()), [samples](RecyclingList& rows, int index) -> Ref<ListRow> {
        const auto row = rows.NewRow("sample");
        const DialogSample& sample = *samples[index];
        row->sceneObject().GetComponentInChildren<Text>(true)->SetText(Format("{0} {1}", sample.name, sample.state));
        auto& button = *row->GetComponent<Button>();
        // A recycled row still has the listener of the sample it showed before; without this, one
        // tap would open both.
        button.onClick.Clear();
        button.onClick.Add([&sample] { DialogSample::Open(sample.name, sample.state); });
        return row;
    });
}

void Gallery::ListLanguages() {
    const auto& languages = NGameConfig::LanguageSupported();
    language->Add(languages);
    const auto current = std::find(languages.begin(), languages.end(), NGameSettings::GetSavedLanguage());
    // Set before the listener is added, so showing the current language doesn't set it again. The
    // indices of the dropdown are those of LanguageSupported, which the listener relies on.
    language->SetValue(static_cast<int>(current - languages.begin()));
    language->onChanged.Add(
        [](int index) { NGameSettings::Instance()->SetCurrentLanguage(NGameConfig::LanguageSupported()[index]); });
}

void Gallery::OnPage(int page) {
    // Exactly the page with this index stays active; an index out of range hides them all.
    for (int i = 0; i < static_cast<int>(pages.size()); ++i) pages[i]->SetActive(i == page);
}

void Gallery::OnTap() {
    ++tapCount;
    taps->SetText(Format(tapCount == 1 ? "{0} tap" : "{0} taps", tapCount));
}

void Gallery::OnOpen() { DialogSample::Open("Common_Message_text_Dialog"); }
