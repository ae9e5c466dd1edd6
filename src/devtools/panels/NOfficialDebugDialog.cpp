/*
 * Gives a row of buttons that act on the running game's save: level, money, the current room, or a
 * whole new start. OnWake builds them from the templates, and each button calls one member
 * function through AddButton. Some actions write to the user data themselves, others send events
 * and leave the work to whoever listens. Those that lead away from a level being played call
 * LeaveLevel first.
 */
#include "devtools/panels/NOfficialDebugDialog.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "home/main/HomeEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "network/NGameNetwork.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/HomeTables.h"
#include "userdata/NUserData.h"
#include "userdata/NUserVersionMap.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Levels.h"

DESCRIBE(NOfficialDebugDialog) { FIELD(root); }

Ref<NOfficialDebugDialog> NOfficialDebugDialog::Load() {
    return LoadDialog<NOfficialDebugDialog>("Dialogs/Official_Debug_Dialog");
}

void NOfficialDebugDialog::OnWake() {
    CopyInputField([this](const std::string& text) { levelText = text; }, "", ContentType::Standard, "");
    AddButton("set level", &NOfficialDebugDialog::SetLevel);
    AddButton("add coin", &NOfficialDebugDialog::AddCoin);
    AddButton("add credit", &NOfficialDebugDialog::AddCredit);
    AddButton("clear room", &NOfficialDebugDialog::ClearRoom);
    AddButton("decorate room", &NOfficialDebugDialog::DecorateRoom);
    AddButton("new user", &NOfficialDebugDialog::NewUser);
    // The templates are hidden once the last copy has been made from them.
    buttonTemplate->sceneObject().SetActive(false);
    iptTemplate->sceneObject().SetActive(false);
    root->SetActive(false);
}

void NOfficialDebugDialog::AddButton(const std::string& text, void (NOfficialDebugDialog::*action)()) {
    CopyButton(text, [this, action] { (this->*action)(); });
}

void NOfficialDebugDialog::OnShow() { root->SetActive(!root->IsActiveSelf()); }

void NOfficialDebugDialog::SetLevel() {
    int level = 0;
    // An empty text, a word, 0 or a negative number changes nothing.
    if (!ParseNumber(levelText, level) || level < 1) return;
    // Too high a number is cut to the last level. If that were 300, typing 999 would set level 300
    // and finished level 299, which keeps the two one apart.
    level = std::min(level, NGameTableTools::GetMaxLevel());
    NGameRuntime::UserData()->SetLevel(level);
    NGameRuntime::UserData()->SetFinishedLevel(level - 1);
}

void NOfficialDebugDialog::AddCoin() {
    Send(UserAddItemWithAnim{.item = ItemType::COIN, .count = 100000, .slot = "tool"});
}

void NOfficialDebugDialog::AddCredit() {
    Send(UserAddItemWithAnim{.item = ItemType::GEM, .count = 100000, .slot = "tool"});
}

// The home opens next, also for somebody who plays a level.
static void LeaveLevel() {
    if (NEraseManager::Instance().IsInM3())
        NEventManager::Instance()->Send(EraseEndGame::Create(NEraseEndReason::CANCEL));
}

void NOfficialDebugDialog::ClearRoom() {
    LeaveLevel();
    Send<ClearCurrentRoomData>();
}

void NOfficialDebugDialog::DecorateRoom() {
    static const std::string slot = "debug_tool";
    const auto house = NGameRuntime::UserData()->ownedHouses().currentHouse();
    const auto room = house ? house->currentRoom() : nullptr;
    // Without a current house or room nothing is changed, and no event is sent.
    if (!room) return;
    for (const auto& row : NGameTableTools::GetFurGroupsByRoomId(room->id())) {
        const auto group = room->getFurnitureGroup(row->Id);
        // The table may list a group that this room does not hold.
        if (!group) continue;
        // Unlocking comes before decorating, and the refresh after both, so that the UI reads the
        // final state of the group.
        if (group->locked()) group->unlock(true);
        group->decorate(slot);
        group->decorateWith(1, false, slot);
        Send(RefreshFurnitureGroupUI::Create(row->Id));
    }
    Send<OperationRoomInDebug>();
}

// The account stays, and all that it has is gone.
void NOfficialDebugDialog::NewUser() {
    LeaveLevel();
    NUserData& user = *NGameRuntime::UserData();
    // The new save is built aside and must be complete, with the old id and version map, before
    // Load reads its document. The runtime's own object is refilled rather than replaced, so
    // pointers to it stay good.
    NUserData fresh;
    fresh.InitUserData();
    fresh.SetUserId(user.GetUserId());
    fresh.versionMap().FromJson(user.versionMap().ToJson());
    user.Load(fresh.Document());
    // The outcome is not looked at: the events below go out without waiting for the save.
    NGameNetwork::Instance()->Save(user.Document(), user.versionMap().ToJson(), [](bool, const std::string&) {});
    Send<UserDataLoaded>();
    Send(GameToHome());
}
