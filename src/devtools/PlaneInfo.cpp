/*
 * Draws an overlay on the board, with one label per cell that is rewritten every frame while a
 * mode is chosen. The mode comes from the shared manager and picks which of the rules' own ratings
 * is computed and written out. Init must have been called before anything is shown.
 */
#include "devtools/PlaneInfo.h"

#include "engine/base/Text.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseManager.h"
#include "match3/rules/NEraseFlow.h"
#include "match3/rules/NRocketComboUtilV2.h"
#include "match3/view/board/NEraseGroundView.h"

DESCRIBE(PlaneInfo) {}

void PlaneInfo::Init(NEraseFlow& running, NEraseGroundView& view) {
    flow = &running;
    ground = &view;
}

void PlaneInfo::OnUpdate() {
    const int info = NEraseManager::Instance().showCellInfo;
    // The missing ground also covers the time before Init, when flow is still null. After the mode
    // goes back to 0, `shown` lets one more pass through, which blanks the labels; later frames
    // leave early.
    if (!ground || !flow->isRunning() || (info == 0 && shown == 0)) return;
    shown = info;
    const auto& map = flow->eraseMap();
    // A width of 0 means that no labels have been made yet.
    if (labels.width() == 0) {
        labels = NMapUtil<Ref<Text>>(map.width(), map.height(), {});
        map.ForEachCell([&](NCoordinate co) {
            labels.Set(co, &NEraseGroundView::CreateLabel("", ground->sceneObject(), co.ToMapPosition()));
        });
    }
    // The two functions below write just the cells that have a rating, so old texts must go first.
    map.ForEachCell([&](NCoordinate co) { labels.Get(co)->SetText(""); });
    if (info == 1) ShowTargets();
    if (info > 1) ShowCombos(info);
}

void PlaneInfo::ShowTargets() {
    const auto& map = flow->eraseMap();
    NMapUtil<NRocketTargetInfo> targets(map.width(), map.height(), {});
    NRocketTargetUtilV2::GetAllRocketTargets(*flow, targets);
    map.ForEachCell([&](NCoordinate co) {
        const auto target = targets.Get(co);
        if (map.GetCell(co) && target.Reason)
            labels.Get(co)->SetText(Format("{0}\n{1}", ToText(target.Reason->name()), target.Priority));
    });
}

void PlaneInfo::ShowCombos(int info) {
    static constexpr std::array carried{MsgName::SQUARE_LINE_H, MsgName::SQUARE_LINE_V, MsgName::SQUARE_BOMB};
    const auto& map = flow->eraseMap();
    NMapUtil<NRocketComboInfo> combos(map.width(), map.height(), {});
    // Modes 2, 3 and 4 become the indexes 0, 1 and 2: row, column, bomb. A mode above 4 makes at()
    // throw.
    NRocketComboUtilV2::GetAllRocketTargets(*flow, carried.at(static_cast<size_t>(info - 2)), combos);
    map.ForEachCell([&](NCoordinate co) {
        const auto combo = combos.Get(co);
        if (map.GetCell(co) && combo.Selectable && combo.Element)
            labels.Get(co)->SetText(Format("{0}\n{1} / {2}", ToText(combo.Element->name()), combo.Score, combo.Debuff));
    });
}
