/*
 * Shows a booster with its icon and count, and spreads the boosters of a streak step over a row of
 * such items.
 */
#include "events/mini/constantwin/NBoosterUIItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(NBoosterUIItem) {
    FIELD(icon);
    OPTIONAL_FIELD(txtCount);
}

void NBoosterUIItem::Init(const std::string& boosterName, int count) {
    icon->SetSprite("Icon/M3/icon_m3_" + boosterName);
    if (!txtCount) return;
    txtCount->sceneObject().SetActive(count > 1);
    txtCount->SetText("x" + std::to_string(count));
}

// Empty slots leave no gap: `slot` runs over the table, `shown` over the items. Counts of 2, 0 and
// 1 on three items fill the first two and hide the third. Boosters beyond the last item are
// dropped.
void NBoosterUIItem::ShowAll(const std::vector<Ref<NBoosterUIItem>>& items, const NTableConstantWin::Entry& step) {
    size_t shown = 0;
    for (int slot = 0; slot < step.ExtraBoosterCount && shown < items.size(); ++slot) {
        const int count = step.GetExtraBoosterNumByIndex(slot);
        if (count < 1 || step.GetExtraBoosterByIndex(slot).empty()) continue;
        items[shown]->sceneObject().SetActive(true);
        items[shown++]->Init(std::string(step.GetExtraBoosterByIndex(slot)), count);
    }
    for (; shown < items.size(); ++shown) items[shown]->sceneObject().SetActive(false);
}
