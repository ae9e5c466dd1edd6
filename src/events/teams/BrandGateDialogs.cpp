/*
 * Two dialogs about the level at which teams open: one shows that level from the game config, the
 * other closes on its button.
 */
#include "events/teams/BrandGateDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainBrandPreviewDialog) { FIELD(LevelLabel); }
DESCRIBE(NMainBrandOpenDialog) { HANDLER(OnClickContinue); }

// LevelLabel is filled by Init alone, so whoever pushes this dialog has to call it.
SAMPLE(Main_Brand_Preview_Dialog) { NUIManager::Instance()->PushDialog<NMainBrandPreviewDialog>(name)->Init(); }
SAMPLE(Main_Brand_Open_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainBrandPreviewDialog::Init() {
    NLocalizeLabel::SetText(LevelLabel, "TID_CODE_BRAND_UNLOCK_LV", NGameRuntime::GameConfig()->BrandUnlockLevel);
}

void NMainBrandOpenDialog::OnClickContinue() { CloseDialog(); }
