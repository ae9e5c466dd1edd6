#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class Text;
struct NUpdateInfo;

// The way from the player's own rooms to the newest room of the festival, and back.
class NMainFestivalShortcutUI : public NComponentBase {
    DESCRIBED(NMainFestivalShortcutUI, NComponentBase)

private:
    Ref<SceneObject> festivalRoomGo, festivalBackGo;  // there, and back
    Ref<SceneObject> festivalDisplayGo;               // it lives while the festival goes on
    Ref<SceneObject> festivalDownloadGo, redPoint, canUnlockFurSign;
    Ref<Image> festivalDownloadProgress, houseIcon;
    Ref<Text> festivalDesc, canUnlockFurNumText;
    float _festivalRoomDownloadProgress = 0, _festivalHouseDownloadProgress = 0;

    void OnStart() override;
    void RefreshFestivalShortcutUi(float delayTime);
    void RefreshRedPointDependingOnIAP(float delayTime);
    void OnResourceUpdateChange(const NUpdateInfo& task);
    void OnMainRoomToFesivalRoom();
    void OnFestivalRoomToMainRoom();
};
