/*
 * Shows the icon of a booster with a sound, then closes by itself when its appearing animation is
 * over. The callback given to DisplayBooster waits in onEnd and is passed on with the pop.
 */
#include "match3/levels/dialogs/NGameRVOpenDialog.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NGameRVOpenDialog) { FIELD(finalIcon); }

SAMPLE(Game_Rv_Open_Dialog) {
    NUIManager::Instance()->PushDialog<NGameRVOpenDialog>(name)->DisplayBooster("pre_color_erase", {});
}

void NGameRVOpenDialog::DisplayBooster(const std::string& boosterId, std::function<void()> callback) {
    onEnd = std::move(callback);
    PlaySound("ui_random_booster");
    // An unknown id leaves the icon as it is; the dialog still closes and answers.
    if (const auto booster = NTableManager::GetBoosterByID(boosterId)) finalIcon->SetSprite(booster->Resource);
}

// Emptying onEnd while handing it over keeps it from being passed on twice.
void NGameRVOpenDialog::OnAppearFinished() { NUIManager::Instance()->PopDialog(this, std::exchange(onEnd, {})); }
