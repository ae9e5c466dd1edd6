/*
 * Keeps the level chest button in step with the player's level and the chain in NChestLogic. The
 * main screen's buttons, a claimed chest and a new level all lead to RefreshLevelChest, which
 * picks the closed or the ready look or hides the node. A tap on the ready chest opens the card
 * dialog, and one on the closed chest offers to play the next level.
 */
#include "events/rewards/chests/NChestUINode.h"

#include "core/time/BehaviourExt.h"
#include "core/time/RoutineManager.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/chests/NChestLogic.h"
#include "events/rewards/chests/NMainChestOpenDialog.h"
#include "home/main/MainButtonEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/TextUtils.h"
#include "tables/LevelTables.h"
#include "ui/common/NCommonMessageImageDialog.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NChestUINode) {
    FIELD(goLevelChestOpenable);
    FIELD(goLevelChestNotOpenable);
    FIELD(txtLevelChestClose);
    HANDLER(OnOpenableChestClicked);
    HANDLER(OnNotOpenableChestClicked);
}

static constexpr const char* keyShownReady = "player_first_time_chest_openable";

void NChestUINode::OnStart() {
    Listen<MainDialogButtonLoaded>([this](const auto&) { RefreshLevelChest(); });
    Listen<ChestStatusUpdated>([this](const auto&) { RefreshLevelChest(); });
    // The chest that has opened with this level is known in the next frame, also while a story hides the buttons.
    Listen<UserDataProps::Level>(
        [this](const auto&) { RoutineExtensions::DoDelay(Bind(this, [this] { RefreshLevelChest(); }), 0); });
}

void NChestUINode::RefreshLevelChest() {
    // The level is -1 for a ready chest, but also while none is unlocked. That is why isThere is
    // settled before isReady is used.
    const int level = NChestLogic::LevelToOpenCurrentLevelChest(), chest = NChestLogic::CurrentLevelChestId();
    // Behind the last one there is none until there are new levels.
    const bool isThere = NChestLogic::IsLevelChestUnlocked() && NTableManager::GetLevelChestByID(chest);
    sceneObject().SetActive(isThere);
    if (!isThere) return;
    const bool isReady = level == -1;
    goLevelChestOpenable->SetActive(isReady);
    goLevelChestNotOpenable->SetActive(!isReady);
    NLocalizeLabel::SetText(txtLevelChestClose, "TID_CODE_LEVEL_CHEST_TARGET", level);
    // The id of the chest last animated is stored in the settings, so each refresh with the same
    // chest stays quiet, and the next chest in the chain gets its own animation.
    if (!isReady || IsChestOpen || Settings::GetInt(keyShownReady) == chest) return;
    Settings::Set(keyShownReady, chest);
    BehaviourExt::PlayObjectAnimation(this, goLevelChestOpenable, "Main_chest_open");
}

void NChestUINode::OnOpenableChestClicked() {
    // Set before the dialog opens, since its first claim sends ChestStatusUpdated and so refreshes
    // this node.
    IsChestOpen = true;
    NMainChestOpenDialog::Open(NChestType::LEVEL, NChestLogic::CurrentLevelChestId());
}

void NChestUINode::OnNotOpenableChestClicked() {
    const auto dialog = NCommonMessageImageDialog::Show();
    if (!dialog) return;
    dialog->SetTitle("TID_CODE_LEVEL_CHEST")
        .SetDesc(GameUtils::Localization("TID_CODE_CHEER_LEVEL_UP", NChestLogic::LevelToOpenCurrentLevelChest()))
        .SetImage("Icon/go_to_m3/pic_go_m3", true, 1)
        .SetButtonText("TID_CODE_GO")
        .SetDoneAction(PlayNextLevel);
}
