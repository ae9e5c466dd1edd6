#pragma once

#include <functional>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class CanvasGroup;
class NMainRoomListRoomIcon;
class RecyclingList;
class Text;

// The rooms of a house, side by side. The one in the middle is the largest; below it stand what it is about and the
// button that leads into it.
class NMainRoomListRoomPanel : public NComponentBase {
    DESCRIBED(NMainRoomListRoomPanel, NComponentBase)

public:
    using Room = TableRow<NTableRoom>;

    void Init(Room room);  // with this one in the middle
    void GoToRoom(Room room, bool isSnapping);
    void SetActive(bool isActive);

    void PlayRoomItemAppear();
    void PlayRoomItemDisappear();
    void PlayRoomItemFadeIn(std::function<void()> callBack);  // into the room in the middle
    void PlayRoomItemFadeOut();

private:
    static constexpr float LightFadeInOutInterval = 0.3f;

    // In the template
    Ref<RecyclingList> compScrollView;
    Ref<CanvasGroup> canvasGroup;
    Ref<Text> txtRoomDescription;
    Ref<SceneObject> imgDescIconForNormal, imgDescIconForEvent, imgDescIconForFestival, imgDescIconForPet;
    Ref<SceneObject> goButtonWaiting, goButtonDownloading, goButtonUnlock;  // the button below the strip
    Ref<SceneObject> goButtonSwitchButton;                                  // between main and event rooms
    Ref<SceneObject> goButtonMainChecked, goButtonEventChecked;
    Ref<CanvasGroup> cgUnlockedLight, cgDecoratedLight;  // behind the middle

    std::vector<Room> _roomList;
    Ref<NMainRoomListRoomIcon> _compCurrentRoom;

    void OnStart() override;
    void OnLateUpdate() override;
    void UpdateScrollView();
    void TrySwitchCurrentRoom(NMainRoomListRoomIcon& icon);
    void UpdateDescription();
    void UpdateButton();
    void UpdateRoomSwitch();
    void OnSwitchRoomType();
    void OnClickEnter();
    std::vector<Ref<NMainRoomListRoomIcon>> Shown() const;
};
