/*
 * Fills the labels and the picture with figures from one save, reading it once and keeping no
 * reference to it.
 */
#include "runtime/login/SaveSummary.h"

#include "core/text/TimeTextUtils.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/rooms/NOwnedHousesData.h"
#include "resources/NResourceManagerEx.h"
#include "tables/HomeTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(SaveSummary) {
    FIELD(txtLevel);
    FIELD(txtGem);
    FIELD(txtCoin);
    FIELD(txtHouse);
    FIELD(txtRoom);
    FIELD(imgHouse);
}

void SaveSummary::Show(const NUserData& data) {
    NLocalizeLabel::SetText(txtLevel, "TID_CODE_LEVEL", data.GetLevel());
    txtGem->SetText(GameUtils::ToLocalizedString(data.GetGems(), "N0"));
    txtCoin->SetText(GameUtils::ToLocalizedString(data.GetCoins(), "N0"));
    const auto house = data.ownedHouses().newestMainHouse();
    // Two things may be lacking: a main house in the save, or its id in the tables.
    const auto row = house ? NTableManager::GetHouseByID(house->id()) : nullptr;
    // Level, gems and coins are already shown by then; the house, room and picture stay as they
    // were.
    if (!row) return;
    NLocalizeLabel::SetText(txtHouse, row->Title);
    txtRoom->SetText(house->roomDesc());
    imgHouse->SetSprite(NResourceManagerEx::LoadImageOrRaw(row->Avatar));
}
