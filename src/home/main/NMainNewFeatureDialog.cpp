/*
 * Announces a newly opened feature from its table row and reports when the player has closed the
 * announcement. Show pushes the dialog and fills it through Init, and OnClose sends
 * NewFeatureShown with the row that Init kept.
 */
#include "home/main/NMainNewFeatureDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/NewFeatureEvents.h"
#include "tables/MainTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

static constexpr const char* kDialog = "Main_New_System_Open_Dialog";

DESCRIBE(NMainNewFeatureDialog) {
    FIELD(iconImage);
    FIELD(titleLabel);
    FIELD(descLabel);
}

SAMPLE(Main_New_System_Open_Dialog) {
    NMainNewFeatureDialog::Show(NTableManager::GetNewFeatureByID("monthly_sign_in"));
}

Ref<NMainNewFeatureDialog> NMainNewFeatureDialog::Show(const TableRow<NTableNewFeature>& entry) {
    // The entry isn't queued: the caller gets an empty reference, and no NewFeatureShown will
    // follow for it.
    if (NUIManager::Instance()->FindDialogByName(kDialog)) return {};
    const auto dialog = NUIManager::Instance()->PushDialog<NMainNewFeatureDialog>(kDialog);
    if (dialog) dialog->Init(entry);
    return dialog;
}

void NMainNewFeatureDialog::Init(const TableRow<NTableNewFeature>& entry) {
    _entry = entry;
    iconImage->SetOverrideSprite(entry->FeatureIcon);
    NLocalizeLabel::SetText(titleLabel, entry->FeatureTitle);
    NLocalizeLabel::SetText(descLabel, entry->FeatureDesc);
    PlaySound("ui_new_feature");
}

void NMainNewFeatureDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    _appearFinished = true;
}

void NMainNewFeatureDialog::OnClose() {
    // Closing too early is dropped, not remembered, so the player has to ask again.
    if (!_appearFinished) return;
    // The callback holds its own copy of the entry and so doesn't need the dialog any more.
    NUIManager::Instance()->PopDialog(
        this, [entry = _entry] { NEventManager::Instance()->Send(NewFeatureShown::Create(entry)); });
}
