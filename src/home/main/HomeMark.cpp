/*
 * Keeps a badge in step with the coin balance: every Coin event recounts what the coins can buy
 * for the main new room, writes the number and hides the badge at zero.
 */
#include "home/main/HomeMark.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/queries/Items.h"

DESCRIBE(HomeMark) {
    FIELD(mark);
    FIELD(number);
}

void HomeMark::OnStart() {
    Listen<UserDataProps::Coin>([this](const auto&) {
        const auto room = NGameRuntime::UserData()->ownedHouses().MainNewRoomData();
        // Without such a room the count is 0.
        const int count = room ? CountAffordable(*room, NGameTableTools::GetItemIdOfType(ItemType::COIN)) : 0;
        number->SetText(NumberText(count));
        mark->SetActive(count > 0);
    });
}
