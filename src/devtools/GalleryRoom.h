#pragma once

#include "home/rooms/NOwnedHousesData.h"
#include "ui/dialogs/NGameDialogBase.h"

class Dropdown;
class NRoomView;

// A page of the gallery that shows any room: bare, half or all furnished, in each style.
class GalleryRoom : public NGameDialogBase {
    DESCRIBED(GalleryRoom, NGameDialogBase)

public:
    void Show(int roomId);
    void OnPart(int percent);  // of the furniture
    void OnStyle(int style);

private:
    Ref<Dropdown> rooms;
    Ref<SceneObject> place;
    Ref<NRoomView> room;
    std::vector<int> roomIds;
    std::unique_ptr<NOwnedHousesData> home;  // nobody's
    int shownId = 1, part = 100, style = 1;

    void OnStart() override;
    void ShowAgain();
    Routine OpenCo();
    void Furnish();
};
