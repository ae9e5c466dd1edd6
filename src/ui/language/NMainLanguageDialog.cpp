/*
 * Marks the buttons on waking as chosen or not yet open, and on a press stores the language, tells
 * the player and closes. The name of a button's object, in capitals, is its language code, so
 * renaming it in the template changes what it chooses.
 */
#include "ui/language/NMainLanguageDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "runtime/NGameSettings.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizationManager.h"

DESCRIBE(NMainLanguageDialog) { FIELD(languageButtons); }

SAMPLE(Main_Language_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainLanguageDialog::OnWake() {
    for (const auto& button : languageButtons) {
        const SceneObject& object = button->sceneObject();
        const std::string language = ToUpper(object.name);
        button->onClick.Add(Bind(this, [this] { OnLanguage(); }));
        // Each button must have both children, not_open and chose.
        object.Find("not_open")->SetActive(!NLocalizationManager::Instance()->IsLanguageSupported(language));
        object.Find("chose")->SetActive(language == NGameSettings::Instance()->currentLanguage());
    }
}

void NMainLanguageDialog::OnLanguage() {
    const auto button = Pointers::Selected();
    const auto settings = NGameSettings::Instance();
    // Without a selected button the code is empty, and the press is ignored like one on the
    // current language.
    const std::string language = button ? ToUpper(button->name) : "";
    if (language.empty() || language == settings->currentLanguage()) return;
    const auto manager = NLocalizationManager::Instance();
    if (!manager->IsLanguageSupported(language))
        return Send(PromptShowTip::Create(manager->Translate("TID_CODE_LANGUAGE_COMING")));
    settings->SetCurrentLanguage(language);
    button->Find("chose")->SetActive(true);
    Send(PromptShowTip::Create(manager->Translate("TID_UI_CHANGE_LANGUAGE_SUCCEED")));
    CloseDialog();
}
