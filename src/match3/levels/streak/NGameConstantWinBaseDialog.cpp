/*
 * Runs the course that the streak dialogs share, from opening to closing. Show picks the dialog by
 * the player's kind of streak, and Init lets the derived class set up its boosters and starts the
 * closing timer. The clip's call to OnBoosterAnimation leads through ShowBoosters to the change of
 * the cells. Closing makes that change itself if it has not happened yet.
 */
#include "match3/levels/streak/NGameConstantWinBaseDialog.h"

#include <ranges>

#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"

DESCRIBE(NGameConstantWinBaseDialog) { HANDLER(OnBoosterAnimation); }

Ref<NGameConstantWinBaseDialog> NGameConstantWinBaseDialog::Show(const Cells& cells, std::function<void()> onReplace,
                                                                 std::function<void()> onClose) {
    const auto& variant = NConstantWinHelper::VariantOf(NGameRuntime::UserData()->constantWinData().winType());
    const auto dialog =
        NUIManager::Instance()->PushDialog<NGameConstantWinBaseDialog>(variant.levelDialog, {}, false, variant.bundle);
    if (dialog) {
        dialog->Init(cells, std::move(onReplace), std::move(onClose));
    } else {
        onReplace();
        onClose();
    }
    return dialog;
}

void NGameConstantWinBaseDialog::Init(const Cells& cells, std::function<void()> onReplace,
                                      std::function<void()> onClose) {
    // Set before InitBoosters and before either callback can run, so they can reach the dialog
    // through it.
    Instance = this;
    _replaceDic = cells;
    _replaceCallback = std::move(onReplace);
    _closeCallback = std::move(onClose);
    InitBoosters();
    BehaviourExt::Delay(*this, Duration(), [this] { OnClose(); });
}

// Its clip says when.
void NGameConstantWinBaseDialog::OnBoosterAnimation() {
    BehaviourExt::Delay(*this, ShowBoosters(), [this] { Replace(); });
}

// One after the other.
float NGameConstantWinBaseDialog::ShowBoosters() {
    // The max keeps an empty list from wrapping below zero. Four cells give 0.65 + 0.083 + 3 *
    // 0.06 = 0.913 seconds.
    const size_t others = std::max<size_t>(_replaceDic.size(), 1) - 1;
    return boosterDuration + boosterWait + boosterInterval * static_cast<float>(others);
}

void NGameConstantWinBaseDialog::Replace() {
    // The callback is emptied before it runs, so the clip and the closing together change the
    // cells once.
    if (const auto replace = std::exchange(_replaceCallback, {})) replace();
}

void NGameConstantWinBaseDialog::OnClose() {
    // Comes first, so the cells have changed before the close callback runs, even if the clip
    // never called.
    Replace();
    NGameDialogBase::OnClose();
    if (const auto close = std::exchange(_closeCallback, {})) close();
    Instance = nullptr;
}

// The last one counts.
Ref<SceneObject> NGameConstantWinBaseDialog::GetBoosterTransform(NCoordinate cell) const {
    for (const auto& [place, booster] : std::views::reverse(_boosterTransforms))
        if (place == cell) return booster;
    return {};
}

void NGameConstantWinBaseDialog::AddBoosterTransform(NCoordinate cell, const Ref<SceneObject>& booster) {
    // A second booster for a cell is only logged. It is still added, and the lookup from the back
    // then finds it.
    if (GetBoosterTransform(cell)) LogError("AddBoosterTransform :this coordinate is already add onece!");
    _boosterTransforms.emplace_back(cell, booster);
}

// Gives an empty name for elements outside these five.
std::string NGameConstantWinBaseDialog::ElementToBoosterName(NElementName element) {
    switch (element) {
        case NElementName::LINE_H:
            return "icon_booster_cross_h";
        case NElementName::LINE_V:
            return "icon_booster_cross_v";
        case NElementName::BOMB:
            return "icon_m3_bomb";
        case NElementName::COLOR_ERASE:
            return "icon_m3_color_erase";
        case NElementName::SQUARE_ERASE:
            return "icon_m3_square_erase";
        default:
            return "";
    }
}
