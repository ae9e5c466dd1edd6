/*
 * Shows the run as a page, a reward bar and a level number, and plays what a level has changed.
 * The order is fixed: Init puts up an index and locks the screen, Arrive runs once it has
 * appeared, and Pass and Fail wait until Arrive is through. They share _oldIndex, the index shown
 * last, from which a scene moves on to the new one. The lock is the CanvasGroup's, and the back
 * key obeys it too.
 */
#include "events/mini/extralevel/NMainExtraLevelDialog.h"

#include "core/time/RoutineOperations.h"
#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/framework/EventPart.h"
#include "events/mini/extralevel/ExtraLevelEvents.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "events/mini/extralevel/NExtraLevelLogic.h"
#include "events/mini/extralevel/NMainExtraLevelPage.h"
#include "events/mini/extralevel/NMainExtraLevelRewardProgress.h"
#include "home/main/NFaceElementCompBase.h"
#include "ui/NCountdownLabel.h"
#include "ui/ShopInterfaces.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainExtraLevelDialog) {
    FIELD(energyParent);
    FIELD(faceView);
    FIELD(TxtTime);
    FIELD(extraLevelPage);
    FIELD(rewardProgress);
    FIELD(levelText);
    HANDLER(OnClickStartLevel);
    HANDLER(OnClickBackMain);
    HANDLER(OnClickHelp);
    HANDLER(OnClickGem);
}

using Helper = NExtraLevelHelper;

static NExtraLevelLogic& Logic() { return *NGameRuntime::GetLogic<NExtraLevelLogic>(); }

// So many levels are won, and the chests on the way are open; then the player comes from another one.
static Ref<NMainExtraLevelDialog> OpenSample(int won, int change = 0) {
    Logic().BeginSample();
    auto& data = Helper::EventData();
    // Marks the help as seen, or Arrive would open it over the sample.
    Settings::Set(Helper::GetShowFirstHelpKey(), 1);
    data.DecreaseEnergy(1);
    data.ChangeLevelIndex(won);
    for (const int chest : Helper::GetUnclaimedRewardChestIds(won)) data.ReceiveProcReward(chest);
    const auto screen = Helper::ShowDialog();
    screen->Init(won);
    // This adds to the index: 5 and 1 give 6, 5 and -5 give 0, as the samples below expect. It
    // comes after Init, so the screen still shows 5 when the scene begins.
    data.ChangeLevelIndex(change);
    return screen;
}
SAMPLE(Main_Extra_Level_Dialog) { OpenSample(5); }
SAMPLE(Main_Extra_Level_Dialog, won) { OpenSample(5, 1)->PlayLevelPass(6, {}); }
SAMPLE(Main_Extra_Level_Dialog, lost) { OpenSample(5, -5)->PlayLevelFail(0, {}); }

void NMainExtraLevelDialog::OnStart() {
    Listen<MainExtraLevelDialogFromInterrupting>(
        [this](const auto& event) { UpdateButtonBlockRaycast(event.protecting); });
}

void NMainExtraLevelDialog::Init(int levelIndex) {
    // Stays locked until the end of Arrive, so that no level is started before the chests or the
    // help have had their turn.
    UpdateButtonBlockRaycast(true);
    rewardProgress->InitChest();
    TxtTime->Init([] { return Logic().CountDown(); }, {});
    if (!faceView->HasElement(FaceElementTypes::Extra_Level_Energy))
        faceView->DynamicSetElement(Logic().BundlePath() + "/Templates/extra_level_energy",
                                    FaceElementTypes::Extra_Level_Energy, energyParent);
    UpdateDefaultUi(levelIndex);
    Send<PlayHomeMusic>();
    AppearEvent.Add(Bind(this, [this] { StartRoutine(Arrive()); }));
}

Vector2 NMainExtraLevelDialog::EnergyPlace() const { return energyParent->FindRect()->AnchoredPosition(); }

void NMainExtraLevelDialog::UpdateDefaultUi(int levelIndex) {
    _oldIndex = levelIndex;
    rewardProgress->UpdateProgressUi(levelIndex);
    extraLevelPage->SetPageImage(levelIndex);
    UpdateLevelNumUi(levelIndex);
}

void NMainExtraLevelDialog::UpdateLevelNumUi(int levelIndex) {
    // Names the next level but never goes past the last: with 8 levels, index 0 gives 1, index 7
    // gives 8, and 8 stays at 8. The outer limit keeps it at 1 when there is no row and the
    // maximum is 0.
    NLocalizeLabel::SetText(levelText, "TID_CODE_LEVEL", std::max(std::min(levelIndex + 1, Helper::MaxLevelNum()), 1));
}

void NMainExtraLevelDialog::UpdateButtonBlockRaycast(bool protecting) {
    GetComponent<CanvasGroup>()->isInteractable = !protecting;
}

// What it plays ------------------------------------------------------------------------------------------------------

// Chests that were reached before the game ended are opened now.
Routine NMainExtraLevelDialog::Arrive() {
    faceView->AssignAllUiElement();
    // Asks with the index shown, not the saved one. A chest reached only by the level just won is
    // no reason to pay yet; Pass does that after the bar has filled.
    if (!Helper::GetUnclaimedRewardChestIds(_oldIndex).empty()) {
        co_await PayChests();
        co_await Seconds(0.2f);
        UpdateDefaultUi(_oldIndex);
    } else if (Settings::GetInt(Helper::GetShowFirstHelpKey()) == 0) {
        OnClickHelp();
    }
    UpdateButtonBlockRaycast(false);
    hasArrived = true;
}

Routine NMainExtraLevelDialog::PayChests() {
    // Takes all chests up to the saved index, which can be ahead of the one shown.
    const auto chests = Helper::GetUnclaimedRewardChestIds();
    if (chests.empty()) co_return;
    const auto dialog = Helper::ShowChestRewardDialog(chests, {});
    rewardProgress->UpdateChest();
    // Waits until the reference is empty, which means the dialog is gone. If none could be shown,
    // it is empty from the start and the wait ends at once.
    co_await Until([dialog] { return !dialog; });
}

void NMainExtraLevelDialog::PlayLevelPass(int levelIndex, std::function<void()> finishCallBack) {
    StartRoutine(Pass(levelIndex, std::move(finishCallBack)));
}
void NMainExtraLevelDialog::PlayLevelFail(int levelIndex, std::function<void()> finishCallBack) {
    StartRoutine(Fail(levelIndex, std::move(finishCallBack)));
}

Routine NMainExtraLevelDialog::Pass(int levelIndex, std::function<void()> finishCallBack) {
    // The popups can ask for this scene while Arrive is still busy. Waiting keeps the two from
    // playing into each other and from fighting over the lock.
    co_await Until([this] { return hasArrived; });
    // If this index is already shown there is nothing to play, but the callback below still has to
    // run because the popup queue is held for it.
    if (_oldIndex < levelIndex) {
        UpdateButtonBlockRaycast(true);
        co_await extraLevelPage->Draw(levelIndex);
        co_await rewardProgress->FillTo(levelIndex);
        if (!Helper::GetUnclaimedRewardChestIds(levelIndex).empty()) {
            co_await PayChests();
            co_await Seconds(2);  // the rewards fly
        }
        UpdateDefaultUi(levelIndex);
        UpdateButtonBlockRaycast(false);
        // A closed run comes first, even if it is completed as well: its dialog leads home when it
        // closes. A completed run that is still open goes home directly.
        if (Helper::IsEventClose())
            Helper::ShowTimeOutDialog();
        else if (Helper::IsEventCompleted())
            OnClickBackMain();
    }
    if (finishCallBack) finishCallBack();
}

Routine NMainExtraLevelDialog::Fail(int levelIndex, std::function<void()> finishCallBack) {
    co_await Until([this] { return hasArrived; });
    const bool isClosed = Helper::IsEventClose();
    // The scene is for a run that fell back to the start, such as from 5 to 0. If pencils are left
    // and the index is still 5, only the display is set again.
    if (!isClosed && levelIndex == 0 && _oldIndex > 0) {
        UpdateButtonBlockRaycast(true);
        PlaySound("extra_level_lose");
        co_await WaitFor(std::make_shared<WaitForPlayAnimation>(GetComponent<ClipPlayer>(), "Main_Extra_Level_fail"));
        co_await rewardProgress->FillTo(levelIndex);
        UpdateButtonBlockRaycast(false);
    }
    UpdateDefaultUi(levelIndex);
    // Pencils are offered only while the run is open, since they are of no use after it.
    if (isClosed)
        Helper::ShowTimeOutDialog();
    else if (Helper::IsEmptyEnergy())
        Helper::ShowEnergyDialog();
    if (finishCallBack) finishCallBack();
}

// Its buttons --------------------------------------------------------------------------------------------------------

void NMainExtraLevelDialog::OnBackKey() {
    // Without this the back key could close the screen in the middle of a scene.
    if (GetComponent<CanvasGroup>()->isInteractable) NGameDialogBase::OnBackKey();
}

void NMainExtraLevelDialog::OnClickStartLevel() { Send<CheckStartExtraLevel>(); }

void NMainExtraLevelDialog::OnClickBackMain() {
    // Not unlocked again here, because GoHome ends with the closing of this screen.
    UpdateButtonBlockRaycast(true);
    Helper::GoHome();
}

void NMainExtraLevelDialog::OnClickHelp() {
    // Set however the help is opened, so that Arrive doesn't bring it up again in the same run.
    Settings::Set(Helper::GetShowFirstHelpKey(), 1);
    Helper::ShowHelpDialog();
}

void NMainExtraLevelDialog::OnClickGem() {
    const auto shop = NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog").As<IShopDialog>();
    if (shop) shop->SetSlot("iap_shop");
}
