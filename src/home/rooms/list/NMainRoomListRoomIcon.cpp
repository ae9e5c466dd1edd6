/*
 * Shows one room in the list and handles its taps: bring it to the middle, download it, enter it,
 * or say why it is closed. Init, or InitForeshow for a coming room, sets three separate states,
 * for ownership, festival and download, and UpdateUi redraws the icon from them. Download reports
 * arrive in UpdateChange, and a change there redraws the icon and calls _resourceStateChanged.
 * OnClicked reads the same states to choose between TapOpen and TapLocked. Once EnterRoom has set
 * _isClickRoomEnterMain, taps are ignored until the icon is set up again.
 */
#include "home/rooms/list/NMainRoomListRoomIcon.h"

#include "ads/AdEvents.h"
#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/NewRoomHint.h"
#include "home/main/PopEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NRoomBaseBundle.h"
#include "home/rooms/list/NRoomChapterHelper.h"
#include "home/rooms/list/RoomPhotos.h"
#include "home/story/IntroTargets.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/StoryTriggers.h"

// The intro steps of one room. BindIntro looks them up by roomId in the two lists of the icon.
DESCRIBE(NRoomListIconIntroData) {
    FIELD(roomId);
    FIELD(steps);
}
DESCRIBE(NMainRoomListRoomIcon) {
    FIELD(node);
    FIELD(_icon);
    FIELD(_title);
    FIELD(_lockLevelText);
    FIELD(_txtFestivalCountdown);
    FIELD(_festivalLevelText);
    FIELD(_furnitureProgressText);
    FIELD(_unlockedGo);
    FIELD(_decoratedUnlockedGo);
    FIELD(_foreshowTextBackground);
    FIELD(_backgroundGo);
    FIELD(_decoratedRing);
    FIELD(_lockedRing);
    FIELD(_lockedGo);
    FIELD(lockedWhy);
    FIELD(_comingSoonGo);
    FIELD(_downloadingGo);
    FIELD(_undownloadedGo);
    FIELD(_newRoomHintGo);
    FIELD(_newStoryHintGo);
    FIELD(_lockLevelGo);
    FIELD(_goFestivalCountdown);
    FIELD(_festivalExpireGo);
    FIELD(_festovalLevelGo);
    FIELD(_giftTip);
    FIELD(_furnitureProgressGo);
    FIELD(houseReturnSign);
    FIELD(_progressDownload);
    FIELD(_introButton);
    FIELD(_introHighlight);
    FIELD(introButtonDatas);
    FIELD(introHighlightDatas);
    HANDLER(OnClicked);
}

// Callers pass either a text key or a text already localized.
static void Tip(const std::string& text) { NEventManager::Instance()->Send(PromptShowTip::Create(text)); }

// --- What it shows --------------------------------------------------------------------------------------------------

std::string NMainRoomListRoomIcon::GetIconPath(Found<NOwnedHousesData> houses, Room room) {
    // A room that isn't owned, or a missing set of houses, gives the IconUnlock picture. An owned
    // room shows the style chosen for its IconFurnitureGroup; no group, or a negative id, counts
    // as style 0.
    const auto owned = houses ? houses->getUnlockedRoom(room) : nullptr;
    if (!owned) return "Icon/room/" + std::string(room->IconUnlock);
    const auto group = room->IconFurnitureGroup ? owned->getFurnitureGroup(room->IconFurnitureGroup) : nullptr;
    const int style = group ? std::max(group->selectShowId(), 0) : 0;
    // Room 1 keeps its pictures in another folder than the rest.
    return (room->Id == 1 ? "Icon/room/" : "RoomIcon/") + std::string(room->GetIconByIndex(style));
}

Ref<Sprite> NMainRoomListRoomIcon::GetRoomIcon(Found<NOwnedHousesData> houses, Room room) {
    // Tries four pictures in turn: the photo of an owned room, the icon of its chosen style, the
    // IconUnlock picture, and a fixed one. Find may come back empty, for instance while a bundle
    // isn't open, so the result must not be taken from it unchecked.
    const auto owned = houses ? houses->getUnlockedRoom(room) : nullptr;
    if (const auto photo = owned ? RoomPhotos::Find(*owned) : nullptr) return photo;
    if (const auto icon = Sprite::Find(GetIconPath(houses, room))) return icon;
    const auto backup = Sprite::Find("Icon/room/" + std::string(room->IconUnlock));
    return backup ? backup : &Sprite::Load("Icon/room/room0_0");
}

void NMainRoomListRoomIcon::OnStart() {
    // The listeners live as long as the icon, while the room changes with each Init, so they check
    // _roomEntry first. Coming rooms are left out because their picture and states are fixed.
    Listen<ResourceManagerExInitRoomBundleInfosInited>([this](const auto&) {
        if (!_roomEntry || _state == State::ComingSoon) return;
        _icon->SetSprite(GetRoomIcon(NRoomChapterHelper::OwnedHouses(), _roomEntry));  // from a bundle that has opened
        UpdateUi();
        // Asks again, since the answer given during Init may have come before the bundle data was
        // there.
        Send(CheckRoomDownloadState::Create(
            _roomEntry->Id, [this](NResourceStatus status, float progress) { UpdateChange(status, progress); }));
    });
    Listen<UpdateRoomDownloadState>([this](const auto& event) {
        // The event isn't addressed to one icon, so reports about other rooms are dropped by id.
        const auto& bundle = event.roomBaseBundle;
        if (_roomEntry && bundle->roomId == _roomEntry->Id && _state != State::ComingSoon)
            UpdateChange(bundle->RoomBundleStatus(), bundle->progress);
    });
    Listen<FestivalGiftInfo>([this](const auto&) {
        if (_roomEntry && _state != State::ComingSoon) UpdateUi();
    });
}

// Null if there are no houses, no room is set yet, or the room isn't unlocked in the home now
// shown, which may be a friend's.
Found<NRoomData> NMainRoomListRoomIcon::Owned() const {
    const auto houses = NRoomChapterHelper::OwnedHouses();
    return houses && _roomEntry ? houses->getUnlockedRoom(_roomEntry) : nullptr;
}
Found<NRoomData> NMainRoomListRoomIcon::OwnedPrevious() const {
    const auto houses = NRoomChapterHelper::OwnedHouses();
    return houses && prevRoom ? houses->getUnlockedRoom(prevRoom) : nullptr;
}
bool NMainRoomListRoomIcon::IsFestivalRoom() const {
    return _roomEntry && _roomEntry->Type == NGameTableTools::ROOM_TYPE_FESTIVAL;
}

void NMainRoomListRoomIcon::Init(Room prevRoomEntry, Room roomEntry, std::function<void(int)> resourceStateChanged) {
    // Owned, OwnedPrevious and IsFestivalRoom read these two fields, so they are set before the
    // states are worked out.
    _roomEntry = roomEntry;
    prevRoom = prevRoomEntry;
    // Kept empty until the first download check below has been sent. If the answer comes at once,
    // ChangeResourceState then stores the new state but neither redraws nor calls back, and the
    // UpdateUi further down shows it.
    _resourceStateChanged = {};
    _resourceState = ResourceState::Waiting;
    _isClickRoomEnterMain = false;
    const auto home = ShownHome::Get();
    const auto owned = Owned(), previous = OwnedPrevious();
    const auto house = NHouseReturnHelper::IsEventPlay() ? NHouseReturnHelper::GetCurHouseEntry() : nullptr;
    const auto own = NGameTableTools::FindHouseForRoom(roomEntry->Id);
    _isHouseReturnRoom = home.isOwn && house && own && own->Id == house->Id;
    _state = !owned ? State::Locked : owned->decorated() ? State::Decorated : State::Unlocked;
    // True only if the previous room is owned, so prevRoom can't be null wherever isLockLevel
    // holds. UpdateUi and TapLocked count on that.
    isLockLevel = !owned && !IsFestivalRoom() && home.isOwn && previous && previous->IsBeautyEnoughAndNotLevelEnough();
    _festivalState = IsFestivalRoom() ? FindFestivalState(static_cast<bool>(owned)) : FestivalState::None;
    _icon->SetSprite(GetRoomIcon(home.houses, roomEntry));
    NLocalizeLabel::SetText(_title, roomEntry->Title);
    _progressDownload->SetValue(0);
    // Only an owned room asks about its download; the others stay at Waiting.
    if (owned)
        Send(CheckRoomDownloadState::Create(
            roomEntry->Id, [this](NResourceStatus status, float progress) { UpdateChange(status, progress); }));
    _resourceStateChanged = std::move(resourceStateChanged);
    UpdateUi();
    BindIntro();

    // The icon may have shown a festival room before, whose timer would otherwise go on. Only
    // festival rooms need one, as Countdown gives no text for the rest.
    if (_updateFestivalSecHdl) _updateFestivalSecHdl->Stop();
    if (IsFestivalRoom()) _updateFestivalSecHdl = &NTimerManager::Repeat(*this, 1, [this] { ShowCountdown(); });
}

// The order of the checks matters: expiry comes before ownership, and ownership before the reasons
// for a lock. None means that there is nothing special to show, not that the room is open. It
// needs _roomEntry and prevRoom to be set.
NMainRoomListRoomIcon::FestivalState NMainRoomListRoomIcon::FindFestivalState(bool isOwned) const {
    const std::string id = NGameTableTools::GetFestivalIdForRoomId(_roomEntry->Id);
    const auto festival = NTableManager::GetFestivalByID(id);
    if (!festival) return FestivalState::None;
    const auto home = ShownHome::Get();
    if (NFestivalHelper::IsFestivalExpired(id)) {
        const auto room = Owned();
        // An expired room counts as Expired only if it is deprecated and not held in reserve by
        // its owner. In a friend's home the friend's houses are passed for the check.
        const bool isGone =
            NFestivalHelper::CheckDeprecatedFestivalRoom(_roomEntry->Id, home.isOwn ? nullptr : home.houses);
        return isGone && !(room && room->IsFestivalRoomReserve()) ? FestivalState::Expired : FestivalState::None;
    }
    const bool isRunning = id == NFestivalHelper::CurrentRunningFestival();
    if (isOwned) return isRunning ? FestivalState::UnlockCountDown : FestivalState::None;
    if (NFestivalHelper::GetFestivalStartCountDown(id) > 0) return FestivalState::LockedPreNotice;
    if (!isRunning) return FestivalState::None;
    const auto previous = OwnedPrevious();
    // The first room of a festival goes by the player's level: with a festival level of 20, a
    // player at 18 is turned away and one at 20 goes on to the login check. Later rooms go by the
    // state of the room before them, and if that isn't owned, the level isn't given as the reason.
    const bool isLevelMissing = _roomEntry->Id == NFestivalHelper::GetFestivalFirstRoomId(id)
                                    ? NGameRuntime::UserData()->GetLevel() < festival->Level
                                    : previous && previous->IsBeautyEnoughAndNotLevelEnough();
    if (isLevelMissing) return FestivalState::LockedNotLevelEnough;
    return NGameRuntime::Instance()->HasLoggedIn() ? FestivalState::None : FestivalState::LockedOffline;
}

// The level that opens it. -1: none does.
int NMainRoomListRoomIcon::GetFestivalUnlockLevel() const {
    const std::string id = NGameTableTools::GetFestivalIdForRoomId(_roomEntry->Id);
    const auto festival = NTableManager::GetFestivalByID(id);
    if (!festival) return -1;
    if (_roomEntry->Id == NFestivalHelper::GetFestivalFirstRoomId(id)) return festival->Level;
    // OwnedPrevious finds nothing without prevRoom, so prevRoom is set when it is read here.
    return OwnedPrevious() ? prevRoom->LevelNextRoom : -1;
}

// Narrower than the Expired state: a room in either kind of overtime is still drawn as usual, and
// can still be offered.
bool NMainRoomListRoomIcon::IsFestivalOver() const {
    return _festivalState == FestivalState::Expired &&
           !NFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(_roomEntry->Id) &&
           !NFestivalHelper::IsFestivalRoomOvertimeAndPurchased(_roomEntry->Id);
}

// Resets what Init would have set, since the same icon may have shown a real room before.
// Downloaded keeps both download marks off, and the timer is stopped because a coming room has no
// countdown.
void NMainRoomListRoomIcon::InitForeshow(Room roomEntry) {
    if (_updateFestivalSecHdl) _updateFestivalSecHdl->Stop();
    _roomEntry = roomEntry;
    prevRoom = nullptr;
    _resourceStateChanged = {};
    _isClickRoomEnterMain = isLockLevel = _isHouseReturnRoom = false;
    _state = State::ComingSoon;
    _resourceState = ResourceState::Downloaded;
    _festivalState = FestivalState::None;
    _icon->SetSprite("Icon/room/room_foreshow");
    NLocalizeLabel::SetText(_title, "TID_UI_COMING_SOON_1");
    UpdateUi();
    BindIntro();
}

// Draws everything anew from the states and changes none of them, so it can be called after any
// change. Each part is set both on and off, which keeps traces of an earlier room from staying.
void NMainRoomListRoomIcon::UpdateUi() {
    const auto home = ShownHome::Get();
    const bool isFestival = IsFestivalRoom(), isOver = isFestival && IsFestivalOver();
    const bool isDecorated = _state == State::Decorated, isComing = _state == State::ComingSoon;
    // A festival room that lacks only the level shows the level in place of the usual lock, so
    // isLocked leaves it out.
    const bool lacksFestivalLevel = isFestival && _festivalState == FestivalState::LockedNotLevelEnough;
    const bool isLocked = _state == State::Locked && !isOver && !lacksFestivalLevel;
    // A friend's festival can't be downloaded.
    const bool isFriends =
        !home.isOwn && isFestival && _state != State::Unlocked && _festivalState == FestivalState::None;

    _lockedGo->SetActive(isLocked);
    lockedWhy->sceneObject().SetActive(!isFestival && !isLockLevel);
    // If the previous room asks for level 12 and the player has 10, the text names level 12. At 12
    // the level is no longer the obstacle, and the general text is used.
    const bool needsLevel = home.isOwn && prevRoom && prevRoom->LevelNextRoom > NGameRuntime::UserData()->GetLevel();
    if (isLocked && needsLevel)
        NLocalizeLabel::SetText(lockedWhy, "TID_CODE_NEXT_ROOM_LEVEL", prevRoom->LevelNextRoom);
    else
        NLocalizeLabel::SetText(lockedWhy, "TID_CODE_ROOM_LOCKED");
    // Exactly one of the ring for locked, the ring for decorated and the plain background is on. A
    // decorated room whose festival is over falls back to the plain background.
    _lockedRing->SetActive(isLocked);
    _decoratedRing->SetActive(isDecorated && !isOver);
    _backgroundGo->SetActive(!isLocked && !(isDecorated && !isOver));
    _comingSoonGo->SetActive(isComing);
    _downloadingGo->SetActive(IsOpen() && _resourceState == ResourceState::Downloading && !isOver);
    _undownloadedGo->SetActive(IsOpen() && _resourceState == ResourceState::Waiting && !isOver && !isFriends);

    _lockLevelGo->SetActive(_state == State::Locked && isLockLevel);
    if (_state == State::Locked && isLockLevel)
        NLocalizeLabel::SetText(_lockLevelText, "TID_CODE_NEXT_ROOM_LEVEL", prevRoom->LevelNextRoom);
    _festovalLevelGo->SetActive(_state == State::Locked && lacksFestivalLevel);
    if (lacksFestivalLevel)
        NLocalizeLabel::SetText(_festivalLevelText, "TID_CODE_FESTIVAL_LEVEL", GetFestivalUnlockLevel());
    _festivalExpireGo->SetActive(isOver);
    // Replaces the style chosen by GetRoomIcon. The next Init sets the picture again before it
    // calls UpdateUi, so this doesn't carry over to another room.
    if (isOver) _icon->SetSprite("Icon/room/" + std::string(_roomEntry->IconUnlock));
    _icon->material.Own().SetFloat("_grayScale", isOver ? 1 : 0);

    const auto room = isComing ? nullptr : Owned();
    houseReturnSign->SetActive(_isHouseReturnRoom && room && !room->allDecorated());
    // The bar is for an own, downloaded room that still has furniture to go; it disappears when
    // the two counts are equal.
    const bool isProgressShown = home.isOwn && room && _festivalState != FestivalState::Expired &&
                                 _resourceState == ResourceState::Downloaded && !_isClickRoomEnterMain &&
                                 room->FurnitureOwnedCount() != room->FurnitureNextRoom();
    _furnitureProgressGo->sceneObject().SetActive(isProgressShown);
    if (isProgressShown) {
        const int owned = room->FurnitureOwnedCount(), needed = room->FurnitureNextRoom();
        // With 3 of 5 pieces the bar stands at 0.6. A needed count of 0 gives a full bar instead
        // of a division by zero.
        _furnitureProgressGo->SetValue(needed > 0 ? static_cast<float>(owned) / static_cast<float>(needed) : 1);
        _furnitureProgressText->SetText(NumberText(owned) + "/" + NumberText(needed));
    }

    _title->sceneObject().SetActive(!_isClickRoomEnterMain);
    _unlockedGo->SetActive(!isDecorated && !isComing && !_isClickRoomEnterMain);
    _decoratedUnlockedGo->SetActive(isDecorated && !_isClickRoomEnterMain);
    _foreshowTextBackground->SetActive(isComing && !_isClickRoomEnterMain);
    ShowHints(home.isOwn);
    ShowCountdown();
}

// A new room's hint takes precedence over the story hint, while the gift mark is independent of
// both. In a friend's home, on a coming room and during entry all three are off.
void NMainRoomListRoomIcon::ShowHints(bool isOwnHome) {
    const bool isAsked = isOwnHome && _state != State::ComingSoon && !_isClickRoomEnterMain;
    bool isNew = false;
    // The answer is written to a local variable by reference, so the handler must call back before
    // Send returns and must not keep the callback.
    if (isAsked)
        Send(NGH_CheckNewRoomHint::Create([&](const NewRoomHint& hint) {
            isNew = hint.shouldShowHintInRoomListDialog() && hint.getNewRoomIdInRoomListDialog() == _roomEntry->Id;
        }));
    _newRoomHintGo->SetActive(isNew);
    _newStoryHintGo->SetActive(isAsked && !isNew &&
                               NGameTableTools::HasUntriggeredStoryForRoomList(_roomEntry->Id, IsFestivalRoom()));
    const auto& gifts = NGameRuntime::UserData()->festivalGiftData();
    _giftTip->SetActive(isAsked && gifts.opend() && gifts.IsGiftRoom(_roomEntry->Id));
}

// Called by UpdateUi and by the timer of festival rooms; an empty text hides the countdown.
void NMainRoomListRoomIcon::ShowCountdown() {
    const std::string text = Countdown();
    _goFestivalCountdown->SetActive(!text.empty());
    if (!text.empty()) _txtFestivalCountdown->SetText(text);
}

// How long its festival lasts, or how long until it begins.
std::string NMainRoomListRoomIcon::Countdown() const {
    if (!IsFestivalRoom() || _isClickRoomEnterMain) return {};
    // Drops fractions and holds a time that has run out at 0, so -3 shows as 0.
    const auto words = [](double seconds) {
        return GameUtils::DurationToHMSOrDayHourIfDayLessThan(std::max(static_cast<int>(seconds), 0), 2,
                                                              "TID_CODE_WEEKLY_CH_TIME_SHOW",
                                                              "TID_CODE_TIME_MORE_THAN_ONE_DAY");
    };
    // A locked room counts down only before its festival begins. A room of the returning house
    // counts to the end of that event instead.
    if (_state == State::Locked) {
        if (_festivalState != FestivalState::LockedPreNotice) return {};
        if (_isHouseReturnRoom) return GameUtils::DurationToHMSOrDayUnified(NHouseReturnHelper::GetEndCountdown());
        const std::string festival = NGameTableTools::GetFestivalIdForRoomId(_roomEntry->Id);
        return words(NFestivalHelper::GetFestivalStartCountDown(festival));
    }
    // A decorated room has nothing left to hurry for, and without a login no time is shown.
    if (_state == State::Decorated || !NGameRuntime::Instance()->HasLoggedIn()) return {};
    if (_festivalState == FestivalState::UnlockCountDown ||
        NFestivalHelper::IsFestivalRoomOvertimeAndPurchased(_roomEntry->Id))
        return words(NFestivalHelper::CurrentRunningFestivalLeftSecs());
    // A room still on offer after its festival gets a fixed text, not a time.
    const bool isOffered = NFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(_roomEntry->Id);
    return isOffered ? GameUtils::Localization("TID_CODE_FESTIVAL_OVERTIME") : "";
}

// Takes the first entry with this room's id and at least one step. Without one the steps become
// empty, which also clears those of a room shown before.
void NMainRoomListRoomIcon::BindIntro() {
    const auto stepsOf = [this](const std::vector<NRoomListIconIntroData>& datas) {
        for (const auto& data : datas)
            if (data.roomId == _roomEntry->Id && !data.steps.empty()) return data.steps;
        return std::vector<std::string>();
    };
    _introButton->bindIntroSteps = stepsOf(introButtonDatas);
    _introHighlight->bindIntroSteps = stepsOf(introHighlightDatas);
}

void NMainRoomListRoomIcon::SetScale(float scale) { node->MakeRect().SetLocalScale({scale, scale, 1}); }

// --- Its download ---------------------------------------------------------------------------------------------------

void NMainRoomListRoomIcon::UpdateChange(NResourceStatus status, float progress) {
    switch (status) {
        case NResourceStatus::DownloadWait:
            return ChangeResourceState(ResourceState::Waiting);
        case NResourceStatus::Downloading:
            _progressDownload->SetValue(progress);
            // Only a waiting room moves to Downloading, so a late progress report can't take a
            // finished room back.
            if (_resourceState == ResourceState::Waiting) ChangeResourceState(ResourceState::Downloading);
            return;
        case NResourceStatus::BundleUnuse:
            return ChangeResourceState(ResourceState::Downloaded);
        case NResourceStatus::None:
            LogInfo("The download of room {0} has failed", _roomEntry->Id);
            return _progressDownload->SetValue(0);
        default:
            return;
    }
}

void NMainRoomListRoomIcon::ChangeResourceState(ResourceState state) {
    // Repeated reports end here, without a redraw or another call to _resourceStateChanged.
    if (state == _resourceState) return;
    LogInfo("Room {0}: {1}, was {2}", _roomEntry->Id, ToText(state), ToText(_resourceState));
    _resourceState = state;
    if (!_resourceStateChanged) return;  // it is still being set up
    UpdateUi();
    _resourceStateChanged(_roomEntry->Id);
}

// --- Taps -----------------------------------------------------------------------------------------------------------

void NMainRoomListRoomIcon::OnClicked() {
    // The first tap on an icon outside the middle only asks the list to move there; the states
    // matter only for the room in the middle. A room already being entered ignores the tap.
    const auto middle = NRoomChapterHelper::CurrentRoomEntry;
    if (!_roomEntry || _isClickRoomEnterMain) return;
    if (!middle || middle->Id != _roomEntry->Id) return Send(NotifySwitchRoom::Create(_roomEntry->Id));
    if (_state == State::ComingSoon) return Tip("TID_CODE_MAIN_FORESHOW");
    // An expired room that is still on offer passes on to the usual choice below.
    const bool isOffered = NFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(_roomEntry->Id);
    if (_festivalState == FestivalState::Expired && !isOffered) return Tip("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
    IsOpen() ? TapOpen() : TapLocked();
}

// A finished room is entered, and a running download is left alone. Otherwise the checks go from
// the home to storage to the network, and the download is asked for last.
void NMainRoomListRoomIcon::TapOpen() {
    if (_resourceState == ResourceState::Downloaded) return EnterRoom();
    if (_resourceState == ResourceState::Downloading) return;
    if (IsFestivalRoom() && !NRoomChapterHelper::IsInOwnHome()) return Tip("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
    auto& resources = NResourceManagerEx::Instance();
    // The result of this call isn't used; the silent check after it decides whether to go on.
    resources.CheckStorageEnoughWeakly();
    if (!resources.CheckStorageEnoughSilently()) return;
    if (Network::Reachability() == NetworkReachability::None) return Tip("TID_UI_NO_NETWORK_SYSTEM_DESC");
    Send(DownloadRoom::Create(_roomEntry->Id,
                              [this](NResourceStatus status, float progress) { UpdateChange(status, progress); }));
}

void NMainRoomListRoomIcon::TapLocked() {
    if (!IsFestivalRoom()) {
        // isLockLevel implies an owned previous room, which this tip is given along with the
        // locked one.
        if (isLockLevel) return Send(ShowLockLevelTip::Create(OwnedPrevious(), _roomEntry));
        return Tip("TID_CODE_ROOM_LOCKED");
    }
    switch (_festivalState) {
        case FestivalState::LockedOffline:
            return Tip("TID_UI_NO_NETWORK_SYSTEM_DESC");
        case FestivalState::LockedNotLevelEnough:
        // Expired gets here only for a room still on offer, because OnClicked has answered the
        // rest.
        case FestivalState::Expired:
            return Tip(GameUtils::Localization("TID_CODE_FESTIVAL_ROOM_LEVEL_TIPS", GetFestivalUnlockLevel()));
        case FestivalState::UnlockCountDown:
            return;
        // A room before its festival, or one with no special state, goes on to the checks below.
        default:
            break;
    }
    if (!NRoomChapterHelper::IsInOwnHome()) return;
    const std::string festival = NGameTableTools::GetFestivalIdForRoomId(_roomEntry->Id);
    // With the previous room owned, finishing it is what remains, so that comes before the start
    // time. The first room has no such condition.
    if (_roomEntry->Id != NFestivalHelper::GetFestivalFirstRoomId(festival) && OwnedPrevious())
        return Tip(NGameRuntime::Feature()->IsBeautyOn == 1 ? "TID_CODE_FESTIVAL_ROOM_PRE_NOT_FINISHED"
                                                            : "TID_CODE_FESTIVAL_ROOM_PRE_NOT_FINISHED_1");
    const std::string start =
        NFestivalHelper::GetFestivalStartTime("TID_CODE_FESTIVAL_ROOM_AVAILABLE_TIME_TIPS", festival);
    if (!start.empty()) Tip(start);
}

void NMainRoomListRoomIcon::EnterRoom() {
    // Stops touches on the list before anything else; the early return below must switch them on
    // again, or the list would stay dead.
    Send(SetListViewTouchEnable::Create(false));
    const auto home = ShownHome::Get();
    if (!home.houses || !ShownHome::IsRoomReady(_roomEntry->Id)) {
        Tip("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING");
        LogWarning("Room {0} can't be entered yet", _roomEntry->Id);
        return Send(SetListViewTouchEnable::Create(true));
    }
    const bool isOther = home.houses->GetCurrentRoomId() != _roomEntry->Id;
    if (isOther) home.houses->setCurrentRoom(_roomEntry);
    // Set before UpdateUi, which then hides the title, the hints and the progress, and it also
    // makes OnClicked ignore more taps.
    _isClickRoomEnterMain = true;
    UpdateUi();
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(_roomEntry->Id));
    // The player is already in this room, so closing the list is enough and no home needs to be
    // loaded.
    if (!isOther) {
        Send<CloseRoomListUI>();
        return Send<CheckShowRoomName>();
    }

    const auto room = home.isOwn ? Owned() : nullptr;
    // No ad in a friend's home, nor when the room has a blueprint to display first.
    const bool mayShowAd = home.isOwn && !(room && room->NeedDisplayBlueprint());
    const Ref<NGameDialogBase> dialog = GameUtils::FindParentType<NGameDialogBase>(sceneObject());
    // The callbacks capture the dialog and the ad choice but not this icon, so they don't rely on
    // it still being there when the home has loaded. The dialog is looked up beforehand for the
    // same reason.
    Send(EnterHome::Create(&sceneObject(), [dialog, mayShowAd] {
        const auto onFinished = [dialog, mayShowAd] {
            const auto bus = NEventManager::Instance();
            if (dialog) dialog->sceneObject().SetSiblingIndex(100);  // it opens above the room
            if (mayShowAd) bus->Send(NGA_ShowInterstitial{.adSlot = "switch_room"});
            // Sent last, after the dialog has been moved and the ad asked for.
            bus->Send(PopDialogEvents::PopCondition::Create(PopCondition::switch_room));
        };
        NEventManager::Instance()->Send(GameToHome{.onFinished = onFinished});
    }));
}
