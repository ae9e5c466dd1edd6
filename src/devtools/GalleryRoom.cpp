/*
 * Shows any room, furnished in part or whole, in a chosen style. A choice leads through Show to
 * OpenCo, which fetches the resources, and then to Furnish, which builds a home just for this view
 * and loads the room from it.
 */
#include "devtools/GalleryRoom.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Dropdown.h"
#include "home/rooms/NRoomView.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceLogic.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(GalleryRoom) {
    FIELD(rooms);
    FIELD(place);
    HANDLER(OnPart);
    HANDLER(OnStyle);
}

SAMPLE(Gallery_Room) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Gallery_Room, bare) { NUIManager::Instance()->PushDialog<GalleryRoom>(name)->OnPart(0); }
SAMPLE(Gallery_Room, half) { NUIManager::Instance()->PushDialog<GalleryRoom>(name)->OnPart(50); }

void GalleryRoom::OnStart() {
    std::vector<std::string> names;
    for (const auto& row : NTableManager::GetRoom().entries()) {
        // Filled in step with names, so an index of the dropdown finds its room.
        roomIds.push_back(row.Id);
        names.push_back(row.Name);
    }
    rooms->Add(names);
    rooms->onChanged.Add(Bind(this, [this](int index) { Show(roomIds[index]); }));
    Show(roomIds.front());
}

void GalleryRoom::OnPart(int percent) {
    part = percent;
    ShowAgain();
}
void GalleryRoom::OnStyle(int newStyle) {
    style = newStyle;
    ShowAgain();
}
void GalleryRoom::ShowAgain() {
    // Before the first room stands, the new part or style is only stored; Furnish reads it when
    // the resources are there.
    if (room) Show(shownId);
}

void GalleryRoom::Show(int roomId) {
    shownId = roomId;
    StartRoutine(OpenCo());
}

// Who comes from home has opened the bundles of his own room only, and a new player doesn't know yet which there are.
Routine GalleryRoom::OpenCo() {
    co_await NResourceLogic::DiffCo(1, [](float) {});
    Send(ResourcePreloadRoomBundle::Create(shownId, Bind(this, [this, roomId = shownId] {
                                               // Another room may have been chosen while this one
                                               // loaded; only the latest is furnished.
                                               if (roomId == shownId) Furnish();
                                           })));
}

void GalleryRoom::Furnish() {
    // The old view goes before the home whose data it shows is replaced.
    if (room) room->sceneObject().DestroyNow();
    // A new home each time, so nothing unlocked for the last choice remains.
    home = std::make_unique<NOwnedHousesData>();
    home->forceUnlockRoom(shownId, false, false);
    const auto data = home->getUnlockedRoom(NTableManager::GetRoomByID(shownId));
    if (!data) return;
    const auto& groups = data->furnitureGroups();
    // Rounded down: of 7 groups, 50 percent gives 350 / 100 = 3.
    for (size_t i = 0; i < groups.size() * part / 100; ++i) {
        groups[i]->unlock(false);
        groups[i]->decorate("");
        // Style 1 is put in first, so the group has furniture even if it lacks the chosen style.
        groups[i]->decorateWith(1, false, "");
        // Some can only be chosen by those who have them.
        home->obtainFurniture(NTableManager::GetFurnitureByID(groups[i]->entry()->GetSelectShowByIndex(style - 1)),
                              false, "");
        groups[i]->decorateWith(style, false, "");  // if there are so many
    }
    room = NRoomView::LoadRoomView(*data);
    if (room) room->sceneObject().SetParent(place.Get(), false);
}
