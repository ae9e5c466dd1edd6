#pragma once

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Image;
class LoopedCallback;
class NLocalizationImage;
class Text;

// A room of a house that isn't open yet.
class NMainRoomListSimpleIcon : public NComponentBase {
    DESCRIBED(NMainRoomListSimpleIcon, NComponentBase)

public:
    void Init(TableRow<NTableRoom> room);

private:
    Ref<Image> imgRoomIcon;
    Ref<SceneObject> imgMainBubble, imgEventBubble, imgFestivalBubble;
};

// What the room list shows of a house that isn't open: what opens it, or how long until its festival begins.
class NMainRoomListLockPage : public NComponentBase {
    DESCRIBED(NMainRoomListLockPage, NComponentBase)

public:
    void Init(TableRow<NTableHouse> house, bool isExpired);

private:
    // In the template
    Ref<NLocalizationImage> imgHouseTitle;
    Ref<Image> imgHouseIcon;
    Ref<SceneObject> imgMainLockIcon, imgFestivalLockIcon, goRoomIconContainer, goFestivalCountdown, goFestivalExpired,
        goLocked;
    Ref<NMainRoomListSimpleIcon> compSimpleIconTemplate;
    Ref<Text> txtFestivalCountdown, txtLocked;

    TableRow<NTableHouse> HouseEntry;
    int _countdownTime = 0;  // shown last
    bool _isFestivalExpired = false;
    Ref<LoopedCallback> _callbackUpdateTime;

    std::string WhyLocked() const;
    void UpdateCountdown();
    void OnClickLockedHouseIcon();
};
