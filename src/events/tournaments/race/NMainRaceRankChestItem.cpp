/*
 * Keeps a chest's id together with a callback and passes the id on at a tap; before SetItem has
 * set a callback, a tap does nothing.
 */
#include "events/tournaments/race/NMainRaceRankChestItem.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"

DESCRIBE(NMainRaceRankChestItem) {
    FIELD(icon);
    HANDLER(OnClick);
}

void NMainRaceRankChestItem::SetItem(int chestId, std::function<void(int)> callback) {
    _chestId = chestId;
    _callback = std::move(callback);
}

void NMainRaceRankChestItem::OnClick() {
    if (_callback) _callback(_chestId);
}
