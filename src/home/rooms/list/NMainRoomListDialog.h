#pragma once

#include <string>

#include "home/rooms/list/NRoomChapterHelper.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NLocalizationImage;
class NMainRoomListHousePanel;
class NMainRoomListLockPage;
class NMainRoomListRoomPanel;
class Text;

// Takes the colour from the picture beside it, and gives it back.
class NMainRoomListAnimationBackground : public NComponentBase {
    DESCRIBED(NMainRoomListAnimationBackground, NComponentBase)

public:
    NESTED_ENUM(FadeDirection, Idle, ToGreyscale, ToColorful)
    void StartFade(FadeDirection direction);
    void StopFade();  // it is as it was to become

private:
    static constexpr float Duration = 0.5f;
    float _clock = 0;
    FadeDirection _direction{};

    void OnUpdate() override;
    void SetGrey(float level) const;
};

// The list of the player's homes, or of his friend's: kinds of houses, the houses of one kind, and the rooms of one
// house. It leads into them. Where it stands is kept in NRoomChapterHelper.
class NMainRoomListDialog : public NGameDialogBase {
    DESCRIBED(NMainRoomListDialog, NGameDialogBase)

public:
    void Init(int houseId, int roomId, const std::string& roomSwitchType);  // "main" or "event"

private:
    using House = NRoomChapterHelper::House;
    using Kind = NRoomChapterCurrentRoomType;

    // In the template
    Ref<Image> imgPreviousBg, imgCurrentBg;  // the second lies above the first
    Ref<NMainRoomListHousePanel> compHousePanel;
    Ref<NMainRoomListRoomPanel> compRoomPanel;
    Ref<NMainRoomListLockPage> compLockPage;
    Ref<SceneObject> goMainHouseSelect, goMainHouseNormal, goFestivalHouseSelect, goFestivalHouseNormal,
        goPetHouseSelect, goPetHouseNormal;
    Ref<SceneObject> goButtonPanel, goFestivalButtonRoot, goPetButtonRoot;  // the tabs
    Ref<SceneObject> goForeshowPage;
    Ref<NLocalizationImage> imgForeshowTitle;
    Ref<Image> imgForeshowIcon;
    Ref<Text> imgForeshowDescription;

    int _previousHouseId = -1;  // shown now
    bool _isFestivalAvailable = false, _isFestivalCanSwitch = false, _isPetAvailable = false;
    bool _waitForCloseAnimation = false;  // the player goes into a room

    void OnWake() override { AdjustBottomIfIsIPhoneX(24); }
    void OnStart() override;
    void OnLateUpdate() override;
    void OnAppearFinished() override;
    bool LetsTipsPop() const override { return true; }
    void OnClose() override;
    float OnPop(std::function<void()> callback) override;
    float Disappear(std::function<void()> callback, bool needDestroy) override;

    void OnClickMainHouse();
    void OnClickFestivalHouse();
    void OnClickPetHouse();
    void Refresh(House house, Kind roomType);
    void UpdateTabs() const;
    void ShowForeshowHouse() const;

    void OnSwitchHouse(int houseId, int roomId);  // 0: the list chooses the room
    void ShowBackground(House house) const;
    TableRow<NTableRoom> ChooseRoom(House house) const;
    void OnSwitchRoom(int previousRoomId, int currentRoomId) const;
    void LoadAndEnterRoom(std::function<void()> callback);
};
