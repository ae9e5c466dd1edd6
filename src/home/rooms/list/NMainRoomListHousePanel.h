#pragma once

#include <functional>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class CanvasGroup;
class Image;
class RecyclingList;
class Slider;
class Text;

// A house in the strip of houses.
class NMainRoomListHouseIcon : public NComponentBase {
    DESCRIBED(NMainRoomListHouseIcon, NComponentBase)

public:
    void Init(TableRow<NTableHouse> house, std::function<void()> clickCallback);
    void SetSelected(bool isSelected);
    TableRow<NTableHouse> HouseEntry;

private:
    // In the template
    Ref<Image> imgAvatar, imgHighlight;
    Ref<Text> txtTitle, txtNote;  // the second: what opens it
    Ref<Slider> progress;         // of its rooms
    Ref<Text> progressText;
    Ref<SceneObject> imgLock, imgForeshow, imgBackground, imgBackgroundSelected, imgPrevue, houseReturnSign,
        tfGiftParent;

    std::function<void()> _callbackClick;

    void OnStart() override;
    void ShowProgress(bool isLocked);
    void ShowGift();
    void OnClick();
};

// The houses of one kind, side by side. One alone needs no strip.
class NMainRoomListHousePanel : public NComponentBase {
    DESCRIBED(NMainRoomListHousePanel, NComponentBase)

public:
    void Init();

private:
    // In the template
    Ref<RecyclingList> compScrollView;
    Ref<CanvasGroup> cgClickBlocker;

    std::vector<TableRow<NTableHouse>> _houseList;

    void OnStart() override;
    void InitScrollView();
    void OnClickHouseIcon(TableRow<NTableHouse> house);
};
