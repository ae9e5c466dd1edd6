/*
 * Shows the score of a run as a filled bar with chests along it, and plays the part of a make in
 * which that score grows. Init lays out the chests and shows the current score without animation.
 * After a make the dialog calls StartUpdateProgress, which lengthens the bar and reports back; the
 * dialog then calls StartOpenChest, which opens the chests just reached and goes on to the orders.
 * The score is read from the helper each time, while each chest remembers whether it is open.
 */
#include "events/mini/juicestation/NJuiceStationProgressBar.h"

#include "core/scene/SceneUtils.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NJuiceStationProgressChest) {
    FIELD(Score);
    FIELD(icon);
    HANDLER(OnClick);
}
DESCRIBE(NJuiceStationProgressBar) {
    FIELD(RewardBubble);
    FIELD(ProgressFiller);
    FIELD(SparkEffect);
    FIELD(HeadLight);
    FIELD(CurrentScore);
    FIELD(ChestTemplate);
}

using Helper = NJuiceStationHelper;

// The casts come before the division: with a maximum of 600, a score of 150 gives 0.25, where
// whole numbers would give 0.
static float Part(int points) { return static_cast<float>(points) / static_cast<float>(Helper::GetMaxScore()); }

// A chest ------------------------------------------------------------------------------------------------------------

void NJuiceStationProgressChest::Init(int score, int chest) {
    points = score;
    chestId = chest;
    // A chest whose points are already reached when the bar is built starts open, so CanCollect
    // turns it down and a later make doesn't open it again.
    isOpen = Helper::GetCurrentScore() >= points;
    Score->SetText(NumberText(points));
    Show();
}

void NJuiceStationProgressChest::Show() { NGameTableTools::ShowChest(chestId, *icon, isOpen); }

bool NJuiceStationProgressChest::CanCollect() const { return !isOpen && Helper::GetCurrentScore() >= points; }

void NJuiceStationProgressChest::Open() {
    isOpen = true;
    Show();
    PlayAnimation("open");
}

void NJuiceStationProgressChest::OnClick() {
    if (!isOpen && onTap) onTap();
}

// The way ------------------------------------------------------------------------------------------------------------

float NJuiceStationProgressBar::PlaceOf(float part) const {
    // With a filler 400 wide, a part of 0 gives -200, 0.5 gives 0 and 1 gives 200.
    return ProgressFiller->sceneObject().FindRect()->Size().x * (part - 0.5f);
}

Vector3 NJuiceStationProgressBar::End() const {
    return ProgressFiller->sceneObject().transform().LocalToWorld({PlaceOf(ProgressFiller->fillAmount), 0, 0});
}

void NJuiceStationProgressBar::Init(Ref<NMainJuiceStationDialog> root) {
    NJuiceStationComponent::Init(root);
    for (const auto& chest : Helper::GetJuiceRewardEntries()) {
        // Skipped entries make an index in chestList differ from the entry's place in the table,
        // so the two must not be mixed.
        if (chest->ChestId < 0) continue;
        chestList.push_back(GameUtils::AddCopy(ChestTemplate));
        chestList.back()->transform().SetLocalPosition({PlaceOf(Part(chest->ActivityNum)), 0, 0});
        chestList.back()->Init(chest->ActivityNum, chest->ChestId);
        // The index is copied while this chest is the last one, so each tap finds its own chest
        // however many are added later.
        chestList.back()->onTap = Bind(this, [this, index = chestList.size() - 1] { OnClickChest(index); });
    }
    ChestTemplate->sceneObject().SetActive(false);
    SparkEffect->SetActive(false);
    CurrentScore->SetText(NumberText(Helper::GetCurrentScore()));
    Show(Part(Helper::GetCurrentScore()));
}

void NJuiceStationProgressBar::Show(float part) {
    ProgressFiller->fillAmount = part;
    HeadLight->SetActive(part > 0);
    for (const auto& light : {HeadLight, SparkEffect}) light->transform().SetLocalPosition({PlaceOf(part), 0, 0});
}

void NJuiceStationProgressBar::OnClickChest(size_t index) {
    const auto& chest = *chestList[index];
    RewardBubble->ShowChest(chest.ChestId(), chest.sceneObject().transform().Position() - Vector3{0, 70, 0},
                            static_cast<int>(index));
}

void NJuiceStationProgressBar::StartUpdateProgress() {
    Send(PlaySound::Create("juice_station_progress_up"));
    CurrentScore->SetText(NumberText(Helper::GetCurrentScore()));
    SparkEffect->SetActive(true);
    // The score has already changed by now, so the tween has to start from the fill that is still
    // shown.
    Tween(*this)
        .Change([from = ProgressFiller->fillAmount] { return from; }, Bind(this, [this](float part) { Show(part); }),
                Part(Helper::GetCurrentScore()), 1)
        .Then(Bind(this, [this] {
            SparkEffect->SetActive(false);
            RootDialog->StartOpenChest();
        }));
}

// All that one make has won comes out of the last one.
void NJuiceStationProgressBar::StartOpenChest() {
    Vector3 place;
    for (const auto& chest : chestList) {
        if (!chest->CanCollect()) continue;
        chest->Open();
        place = chest->sceneObject().transform().Position();
    }
    // Taking the chests empties the dialog's list, so they can't be shown twice. With nothing won,
    // or no dialog to show it, the orders follow at once; otherwise they wait until it is closed.
    // One of the two has to happen, or the make would stay at its OpenChest step.
    auto won = RootDialog->TakeWonChests();
    const auto dialog = won.empty() ? nullptr : NMainRewardCommonDialog::Show(std::move(won), place);
    if (!dialog) return RootDialog->StartUpdateOrder();
    dialog->ClosedEvent.Add(Bind(this, [this] { RootDialog->StartUpdateOrder(); }));
}
