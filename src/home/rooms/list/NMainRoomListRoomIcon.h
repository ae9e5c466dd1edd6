#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Enum.h"
#include "engine/base/Found.h"
#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

class Image;
class LoopedCallback;
class NIntroHighlight;
class NIntroTargetButton;
class NOwnedHousesData;
class NRoomData;
class Slider;
class Sprite;
class Text;

// The steps of the tutorial that point at a room.
struct NRoomListIconIntroData {
    RECORD(NRoomListIconIntroData)
    int roomId = 0;
    std::vector<std::string> steps;
};

// A room in the room list: how far it is, whether it is here, and what opens it. The one in the middle is entered by a
// tap, downloaded, or tells why it is closed; the others glide there first. It is used again for other rooms.
class NMainRoomListRoomIcon : public NComponentBase {
    DESCRIBED(NMainRoomListRoomIcon, NComponentBase)

public:
    using Room = TableRow<NTableRoom>;
    NESTED_ENUM(State, Locked, Unlocked, Decorated, ComingSoon)
    NESTED_ENUM(ResourceState, Waiting, Downloading, Downloaded)
    NESTED_ENUM(FestivalState, None, Expired, LockedPreNotice, LockedNotLevelEnough, LockedOffline, UnlockCountDown)

    // `prevRoomEntry`: the room that opens it. `resourceStateChanged` gets the room's id.
    void Init(Room prevRoomEntry, Room roomEntry, std::function<void(int)> resourceStateChanged);
    void InitForeshow(Room roomEntry);  // one that is to come
    void UpdateUi();
    void OnClicked();
    void SetScale(float scale);

    Room roomEntry() const { return _roomEntry; }
    State state() const { return _state; }
    ResourceState resourceState() const { return _resourceState; }
    FestivalState festivalState() const { return _festivalState; }

    // A room as it is in that home, with the wallpaper that was chosen.
    static std::string GetIconPath(Found<NOwnedHousesData> houses, Room room);
    static Ref<Sprite> GetRoomIcon(Found<NOwnedHousesData> houses, Room room);

private:
    // In the template
    Ref<SceneObject> node;  // takes the scale of the strip
    Ref<Image> _icon;
    Ref<Text> _title, lockedWhy, _lockLevelText, _txtFestivalCountdown, _festivalLevelText, _furnitureProgressText;
    Ref<SceneObject> _unlockedGo, _decoratedUnlockedGo, _foreshowTextBackground;  // below the title
    Ref<SceneObject> _backgroundGo, _decoratedRing, _lockedRing;                  // around the picture
    Ref<SceneObject> _lockedGo, _comingSoonGo, _downloadingGo, _undownloadedGo, _newRoomHintGo, _newStoryHintGo,
        _lockLevelGo, _goFestivalCountdown, _festivalExpireGo, _festovalLevelGo, _giftTip, houseReturnSign;
    Ref<Slider> _progressDownload, _furnitureProgressGo;
    Ref<NIntroTargetButton> _introButton;
    Ref<NIntroHighlight> _introHighlight;
    std::vector<NRoomListIconIntroData> introButtonDatas, introHighlightDatas;

    Room _roomEntry, prevRoom;
    State _state{};
    ResourceState _resourceState{};
    FestivalState _festivalState{};
    bool isLockLevel = false;  // only the player's level is missing
    bool _isHouseReturnRoom = false, _isClickRoomEnterMain = false;
    std::function<void(int)> _resourceStateChanged;
    Ref<LoopedCallback> _updateFestivalSecHdl;

    void OnStart() override;
    Found<NRoomData> Owned() const;
    Found<NRoomData> OwnedPrevious() const;
    bool IsFestivalRoom() const;
    bool IsOpen() const { return _state == State::Unlocked || _state == State::Decorated; }
    bool IsFestivalOver() const;  // and can't be prolonged
    FestivalState FindFestivalState(bool isOwned) const;
    int GetFestivalUnlockLevel() const;
    void ShowHints(bool isOwnHome);
    void ShowCountdown();
    std::string Countdown() const;
    void UpdateChange(NResourceStatus status, float progress);
    void ChangeResourceState(ResourceState state);
    void BindIntro();

    void TapOpen();
    void TapLocked();
    void EnterRoom();
};
