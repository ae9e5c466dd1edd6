/*
 * Sets chests along the progress bar where the milestones of a room lie, each open or closed by
 * how many pieces are owned. FillOf gives the share of the bar for a chest's place as well as for
 * the fill, so a chest sits where the bar reaches it.
 */
#include "home/rooms/finish/NMainFurnitureRateRewardChest.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "home/rooms/NRoomData.h"
#include "tables/HomeTables.h"
#include "userdata/queries/RoomProgress.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NMainFurnitureRateRewardChest) {
    FIELD(goClosedChest);
    FIELD(goOpenChest);
}

void NMainFurnitureRateRewardChest::SetStatus(bool isOpen, int chestId) {
    status = isOpen;
    goClosedChest->sceneObject().SetActive(!isOpen);
    goOpenChest->sceneObject().SetActive(isOpen);
    if (chestId < 0) return;
    NGameTableTools::ShowCloseChest(chestId, *goClosedChest, false);
    NGameTableTools::ShowOpenChest(chestId, *goOpenChest, false);
}

float RoomChests::FillOf(int count, int total) {
    return total > 0 ? static_cast<float>(count) / static_cast<float>(total) : 1;
}

bool RoomChests::HasAny(const NRoomData& room) {
    const auto row = room.entry();
    const auto steps = NGameTableTools::GetRoomProgressList(&room);
    return row && std::any_of(steps.begin(), steps.end(), [&](const auto& step) {
               return step.count >= 1 && row->GetProgressChestByIndex(step.step) > 0;
           });
}

void RoomChests::Place(const Markers& markers, const RectTransform& bar, const NRoomData& room, bool isOpenAtOnce) {
    for (const auto& marker : markers) marker->sceneObject().SetActive(false);
    const int count = room.ConditionalFurnitureOwnedCount(), total = room.ConditionalFurnitureNextRoom();
    const auto steps = NGameTableTools::GetRoomProgressList(&room);
    const float width = bar.Size().x, left = bar.LocalPosition().x - width / 2;
    for (size_t i = 0; i < std::min(markers.size(), steps.size()); ++i) {
        const auto [needed, column] = steps[i];
        // The milestone at the very end gets no marker and ends the loop. One below 1 is passed
        // over, while the index still ties each step to its own marker.
        if (needed == total) break;
        if (needed < 1) continue;
        NMainFurnitureRateRewardChest& marker = *markers[i];
        Vector3 place = marker.transform().LocalPosition();
        // For a bar 400 wide around 0, a milestone at 2 of 8 stands at -200 + 400 * 0.25 = -100.
        place.x = left + width * FillOf(needed, total);
        marker.transform().SetLocalPosition(place);
        marker.sceneObject().SetActive(true);
        // With 4 owned, the chest at 4 is still closed unless isOpenAtOnce is set; the one at 2 is
        // open either way.
        marker.SetStatus(isOpenAtOnce ? count >= needed : count > needed,
                         room.entry()->GetProgressChestByIndex(column));
    }
}
