/*
 * Looks an item up in the tables and fills icon and label from it. What count means depends on the
 * type: a duration for unlimited boosters and unlimited energy, a number of pieces for the rest.
 */
#include "ui/widgets/NItemIcon.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "tables/ItemTables.h"
#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

DESCRIBE(NItemIcon) {
    FIELD(icon);
    FIELD(num);
    OPTIONAL_FIELD(unlimitedBoosterIcon);
}

void NItemIcon::Init(int id, int count) {
    const auto item = NTableManager::GetItemByID(id);
    if (!item) return LogError("There is no item {0} to show", id);
    const bool isBooster = item->Type == ItemType::UNLIMITED_BOOSTER;
    num->SetText(isBooster || item->Type == ItemType::UNLIMITED_ENERGY ? GameUtils::UnlimitedEnergyDurationToHMS(count)
                                                                       : "x" + std::to_string(count));
    // Switched off for other items too, so the same icon can be filled again with something else.
    if (unlimitedBoosterIcon) unlimitedBoosterIcon->SetActive(isBooster);
    icon->SetOverrideSprite(item->Icon);
}
