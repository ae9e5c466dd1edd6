/*
 * Drives the small dialogs around the snack bar. The greeting and the reminder lead into it: each
 * pops itself and passes OpenTheBar to PopDialog, which sends the event that asks for the bar. The
 * tips dialog leads the other way, to the levels. The dish dialog takes a payout in Init, holds it
 * while it is on the screen and lets it fly when it closes.
 */
#include "events/mini/snackbar/SnackBarDialogs.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/MiniEventTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainSnackBarBeginDialog) { HANDLER(OnOpen); }
DESCRIBE(NMainSnackBarRemindDialog) { HANDLER(OnPlay); }
DESCRIBE(NMainSnackBarCollectTipsDialog) { HANDLER(OnPlay); }
DESCRIBE(NMainSnackBarHelpDialog) {}
DESCRIBE(NMainSnackBarShowDialog) {
    FIELD(ImgIcon);
    FIELD(reward);
}

SAMPLE(Main_Snack_Bar_Begin_Dialog) { OpenEventSample<NSnackBarLogic>(name); }
SAMPLE(Main_Snack_Bar_Remind_Dialog) { OpenEventSample<NSnackBarLogic>(name); }
SAMPLE(Main_Snack_Bar_Collect_Tips_Dialog) { OpenEventSample<NSnackBarLogic>(name); }
SAMPLE(Main_Snack_Bar_Help_Dialog) { OpenEventSample<NSnackBarLogic>(name); }
SAMPLE(Main_Snack_Bar_Show_Dialog) {
    auto& logic = *NGameRuntime::GetLogic<NSnackBarLogic>();
    logic.BeginSample();
    const auto recipe = NTableManager::GetSnackRecipeByID(1);
    logic.ShowDish({.recipe = recipe, .pay = {}, .chest = {}}, [] {});
}

static void OpenTheBar() { NEventManager::Instance()->Send(SnackBarEvents::OpenDialog()); }

void NMainSnackBarBeginDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    Logic().NoteGreeting();
    Send(PlaySound::Create("snack_bar_open"));
}
void NMainSnackBarBeginDialog::OnOpen() { NUIManager::Instance()->PopDialog(this, &OpenTheBar); }

void NMainSnackBarRemindDialog::OnStart() {
    // The run can end while the reminder is open. Each UpdateState asks the logic again, and the
    // dialog closes once the event no longer runs.
    Listen<EventBase::UpdateState>([this](const auto&) {
        if (!Logic().IsEventRunning()) OnClose();
    });
}
void NMainSnackBarRemindDialog::OnPlay() { NUIManager::Instance()->PopDialog(this, &OpenTheBar); }

// He may have come from the dialog of a level.
void NMainSnackBarCollectTipsDialog::OnPlay() {
    NUIManager::Instance()->PopDialog(this, [] {
        const auto& dialogs = *NUIManager::Instance();
        if (const auto bar = dialogs.FindDialogByName("Main_Snack_Bar_Dialog")) bar->OnClose();
        // With the level's dialog still there, closing the bar is enough to return to it. Without
        // it the next level is started.
        if (!dialogs.FindDialogByName("Game_Start_Dialog")) PlayNextLevel();
    });
}

void NMainSnackBarShowDialog::Init(TableRow<NTableSnackRecipe> recipe, const Payout& pay) {
    Send(PlaySound::Create("snack_bar_dish"));
    payout = pay;
    ImgIcon->SetSprite(NSnackBarHelper::GetResPath(recipe->Icon));
    reward->Init(recipe->RewardItemId, recipe->RewardItemNum);
}

void NMainSnackBarShowDialog::OnClose() {
    // Further calls while the dialog is closing end here, so the base class closes it once.
    if (isClosing()) return;
    NGameDialogBase::OnClose();
    // The exchange leaves an empty payout in the member, so the same one can't fly twice.
    std::exchange(payout, {}).FlyFrom(reward->transform().Position(), {.showsCounter = true});
}
