#pragma once

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Image;
class Text;

// In a room of a festival: arrows to its other rooms.
class NMainFestivalReserveUI : public NComponentBase {
    DESCRIBED(NMainFestivalReserveUI, NComponentBase)

private:
    Ref<SceneObject> leftGo, rightGo, looptipsFxGo;  // the last: the next room is new
    Ref<Image> leftImage, rightImage;

    void OnStart() override;
    void UpdateUi();
    void CheckNewRoomHint();
    void FlyRight();
    void OnClickLeft();
    void OnClickRight();
    void CheckChangeRoom(TableRow<NTableRoom> entry);
};

// In a room of the running festival: the time that it still lasts.
class NMainFestivalRoomCountDown : public NComponentBase {
    DESCRIBED(NMainFestivalRoomCountDown, NComponentBase)

private:
    Ref<SceneObject> timeGo;
    Ref<Text> textCountDown;

    void OnStart() override;
    void RefreshFestivalCountDown();
};
