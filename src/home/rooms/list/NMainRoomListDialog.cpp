/*
 * Lets the player look through houses of three kinds and enter a room. Init settles the kind,
 * house and room in the static entries of NRoomChapterHelper, which the dialog's methods share,
 * and then, like the tabs and the SwitchHouse event, goes through OnSwitchHouse. That changes the
 * background and shows one of three pages: coming soon, locked, or the rooms. Entering a room
 * raises _waitForCloseAnimation, which holds off closing and switching until Disappear lowers it.
 */
#include "home/rooms/list/NMainRoomListDialog.h"

#include <cmath>

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/PopEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NMainRoomListHousePanel.h"
#include "home/rooms/list/NMainRoomListLockPage.h"
#include "home/rooms/list/NMainRoomListRoomPanel.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizationImage.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/StoryTriggers.h"

using Helper = NRoomChapterHelper;

DESCRIBE(NMainRoomListAnimationBackground) {}
DESCRIBE(NMainRoomListDialog) {
    FIELD(imgPreviousBg);
    FIELD(imgCurrentBg);
    FIELD(compHousePanel);
    FIELD(compRoomPanel);
    FIELD(compLockPage);
    FIELD(goMainHouseSelect);
    FIELD(goMainHouseNormal);
    FIELD(goFestivalHouseSelect);
    FIELD(goFestivalHouseNormal);
    FIELD(goPetHouseSelect);
    FIELD(goPetHouseNormal);
    FIELD(goButtonPanel);
    FIELD(goFestivalButtonRoot);
    FIELD(goPetButtonRoot);
    FIELD(goForeshowPage);
    FIELD(imgForeshowTitle);
    FIELD(imgForeshowIcon);
    FIELD(imgForeshowDescription);
    HANDLER(OnClickMainHouse);
    HANDLER(OnClickFestivalHouse);
    HANDLER(OnClickPetHouse);
}

// A player who has furnished some rooms, and half of the last one.
static void FurnishRooms(std::initializer_list<int> roomIds) {
    NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    for (const int id : roomIds) {
        const auto row = NTableManager::GetRoomByID(id);
        houses.forceUnlockRoom(id, false, false);
        const auto room = houses.getUnlockedRoom(row);
        // The last id in the list gets half of its groups, rounded down: 4 of 9.
        const size_t all = room->furnitureGroups().size(), count = id == *(roomIds.end() - 1) ? all / 2 : all;
        for (size_t i = 0; i < count; ++i) {
            room->furnitureGroups()[i]->decorate("sample");
            room->furnitureGroups()[i]->decorateWith(1 + id % 3, false, "sample");
        }
        room->tryMarkDecorated(false);
    }
}
static void OpenAt(const char* name, int houseId, int roomId) {
    FurnishRooms({1, 2, 3});
    NUIManager::Instance()->PushDialog<NMainRoomListDialog>(name)->Init(houseId, roomId,
                                                                        NGameTableTools::ROOM_TYPE_MAIN);
}
SAMPLE(Main_New_Room_Chapter_Dialog) { OpenAt(name, 1, 2); }
SAMPLE(Main_New_Room_Chapter_Dialog, locked) { OpenAt(name, 2, 11); }
SAMPLE(Main_New_Room_Chapter_Dialog, soon) { OpenAt(name, 3, 16); }

// --- The background -------------------------------------------------------------------------------------------------

void NMainRoomListAnimationBackground::SetGrey(float level) const {
    GetComponent<Image>()->material.Own().SetFloat("_grayScale", level);
}

void NMainRoomListAnimationBackground::StartFade(FadeDirection direction) {
    // Ends a running fade at its goal and sets the clock back. It must come before the new
    // direction is stored, because StopFade leaves Idle behind.
    StopFade();
    _direction = direction;
}

void NMainRoomListAnimationBackground::StopFade() {
    // Jumps to the end of the fade rather than staying halfway. When Idle, the level is left as it
    // is, so a picture that Show has set grey keeps its grey.
    if (_direction != FadeDirection::Idle) SetGrey(_direction == FadeDirection::ToGreyscale ? 1 : 0);
    _clock = 0;
    _direction = FadeDirection::Idle;
}

void NMainRoomListAnimationBackground::OnUpdate() {
    if (_direction == FadeDirection::Idle) return;
    _clock += Time::delta;
    if (_clock >= Duration) return StopFade();
    const float part = _clock / Duration;
    SetGrey(_direction == FadeDirection::ToGreyscale ? part : 1 - part);
}

// A festival house turns grey when it has expired and is neither announced nor running. Another
// house is grey until it is unlocked, and also when there are no owned houses to ask.
static bool IsGrey(TableRow<NTableHouse> house) {
    if (house->HouseType == NGameTableTools::HOUSE_TYPE_FESTIVASL)
        return !Helper::IsFestivalHouseInPreNotice(house) && !Helper::IsFestivalHouseRunning(house) &&
               Helper::IsFestivalHouseExpired(house);
    const auto houses = Helper::OwnedHouses();
    return !houses || !houses->isHouseUnlocked(house);
}

// Covers the screen, whatever its shape.
static void Fit(Image& image) {
    const auto sprite = image.GetSprite();
    if (!sprite) return;
    const Vector2 size = sprite->size, screen = image.sceneObject().Parent()->FindRect()->Size();
    // The larger of the two ratios keeps the shape and leaves no gap: a 1000 x 2000 picture on a
    // 1200 x 2000 screen is scaled by 1.2 to 1200 x 2400, and the height runs over.
    image.rect().SetSize(size * std::max(screen.x / size.x, screen.y / size.y));
}

static void Show(const Ref<Image>& image, const std::string& picture, bool isGrey) {
    image->SetSprite(picture);
    image->material.Own().SetFloat("_grayScale", isGrey ? 1 : 0);
    image->color.a = 1;
}

void NMainRoomListDialog::OnLateUpdate() {
    for (const auto& image : {imgPreviousBg, imgCurrentBg}) Fit(*image);
}

// The old picture fades away above the new one.
void NMainRoomListDialog::ShowBackground(House house) const {
    const std::string picture = house->HouseBackground;
    const bool isGrey = IsGrey(house);
    // In spite of the names, imgPreviousBg takes the new picture and lies below, while
    // imgCurrentBg still holds the old one. Its earlier fades are ended first, so that they don't
    // run on into this one.
    Tweens::Kill(*imgCurrentBg, true);
    imgCurrentBg->GetComponent<NMainRoomListAnimationBackground>()->StopFade();
    Show(imgPreviousBg, picture, isGrey);
    // On opening there is no old picture to fade, so both images get the new one at once.
    if (!imgCurrentBg->GetSprite()) return Show(imgCurrentBg, picture, isGrey);
    const Ref<Image> current = imgCurrentBg;
    // The old picture goes transparent in half a second, then this image takes the new one at full
    // alpha and covers the one below, ready for the next change. The image is checked each time,
    // as it may be gone by then.
    Tween(*current)
        .Change([current] { return current ? current->color.a : 0; },
                [current](float alpha) {
                    if (current) current->color.a = alpha;
                },
                0, 0.5f)
        .Then([=] {
            if (current) Show(current, picture, isGrey);
        })
        .Target(current);
}

void NMainRoomListDialog::OnSwitchRoom(int previousRoomId, int currentRoomId) const {
    // Here _previousHouseId is the house on show, since OnSwitchHouse stores it at once. A grey
    // house stays grey whatever the room.
    const auto house = NTableManager::GetHouseByID(_previousHouseId);
    const auto before = NTableManager::GetRoomByID(previousRoomId), now = NTableManager::GetRoomByID(currentRoomId);
    if (!house || !before || !now || IsGrey(house)) return;
    const bool isComing = Helper::IsForeshowRoomEntry(now);
    // A fade starts when the step leads from a room that is still coming to one that isn't, or
    // back.
    if (isComing == Helper::IsForeshowRoomEntry(before)) return;
    using Direction = NMainRoomListAnimationBackground::FadeDirection;
    imgCurrentBg->GetComponent<NMainRoomListAnimationBackground>()->StartFade(isComing ? Direction::ToGreyscale
                                                                                       : Direction::ToColorful);
}

// --- Opening --------------------------------------------------------------------------------------------------------

void NMainRoomListDialog::OnStart() {
    Listen<CloseRoomListUI>([this](const auto&) { OnClose(); });
    Listen<SwitchHouse>([this](const auto& event) {
        // The house on show isn't set up again unless the event forces it, and nothing is switched
        // while a room is being entered. The room id 0 below leaves the choice to ChooseRoom.
        if (_waitForCloseAnimation || (event.HouseId == _previousHouseId && !event.IsForcibly)) return;
        OnSwitchHouse(event.HouseId, 0);
        compRoomPanel->PlayRoomItemAppear();
    });
    Listen<SwitchRoom>([this](const auto& event) { OnSwitchRoom(event.PreviousRoomId, event.CurrentRoomId); });
    Listen<EnterHome>([this](const auto& event) { LoadAndEnterRoom(event.CallbackAfter); });
}

void NMainRoomListDialog::Init(int houseId, int roomId, const std::string& roomSwitchType) {
    NGameTableTools::UpdateUntriggeredStoryGeneral();
    Helper::RoomSwitchType = roomSwitchType;
    Helper::PreviousHouseEntry = nullptr;
    Helper::CurrentHouseEntry = NTableManager::GetHouseByID(houseId);
    Helper::CurrentRoomEntry = NTableManager::GetRoomByID(roomId);
    const std::string type = Helper::CurrentRoomEntry ? std::string(Helper::CurrentRoomEntry->Type) : "";
    // Event rooms belong with the main houses and share their kind.
    const bool isOfMainHouse = type == NGameTableTools::ROOM_TYPE_MAIN || type == NGameTableTools::ROOM_TYPE_EVENT;
    Helper::CurrentRoomType = isOfMainHouse                                 ? Kind::Normal
                              : type == NGameTableTools::ROOM_TYPE_FESTIVAL ? Kind::Festival
                              : type == NGameTableTools::ROOM_TYPE_PET      ? Kind::Pet
                                                                            : Kind::Invalid;
    // When no festival house can be switched to, the first room of the newest normal house takes
    // its place. The local ids are changed together with the shared entries, because OnSwitchHouse
    // below works from the ids.
    if (Helper::CurrentRoomType == Kind::Festival && Helper::FilterHouseEntries(Kind::Festival, true).empty()) {
        Helper::CurrentHouseEntry = Helper::GetNewestUnlockHouse(Kind::Normal);
        Helper::CurrentRoomType = Kind::Normal;
        houseId = Helper::CurrentHouseEntry->Id;
        roomId = Helper::CurrentHouseEntry->GetRoomByIndex(0);
        Helper::CurrentRoomEntry = NTableManager::GetRoomByID(roomId);
    }
    compHousePanel->Init();
    const bool isOwn = Helper::IsInOwnHome();
    // The filter with false decides whether the festival tab is shown, with true whether it can be
    // opened; between the two, a click brings a tip about the download. In someone else's home all
    // three flags are false, so the tabs stay hidden.
    _isFestivalAvailable = isOwn && !Helper::FilterHouseEntries(Kind::Festival, false).empty();
    _isFestivalCanSwitch = isOwn && !Helper::FilterHouseEntries(Kind::Festival, true).empty();
    _isPetAvailable = isOwn && !Helper::FilterHouseEntries(Kind::Pet, true).empty();
    ShowForeshowHouse();
    UpdateTabs();
    OnSwitchHouse(houseId, roomId);
    compRoomPanel->PlayRoomItemAppear();
}

void NMainRoomListDialog::ShowForeshowHouse() const {
    // Filled once at opening; OnSwitchHouse later just turns the page on or off. Without such a
    // house the template's content stays.
    const auto house = Helper::GetForeshowHouseEntry();
    if (!house) return;
    imgForeshowTitle->AssignImg(house->HouseTitleResource);
    imgForeshowIcon->SetSprite(house->HouseLockedIcon);
    NLocalizeLabel::SetText(imgForeshowDescription, house->Desc);
}

// --- Kinds of houses ------------------------------------------------------------------------------------------------

void NMainRoomListDialog::UpdateTabs() const {
    goButtonPanel->SetActive(_isFestivalAvailable || _isPetAvailable);
    goFestivalButtonRoot->SetActive(_isFestivalAvailable);
    goPetButtonRoot->SetActive(_isPetAvailable);
    const auto show = [](const Ref<SceneObject>& selected, const Ref<SceneObject>& normal, Kind kind) {
        selected->SetActive(Helper::CurrentRoomType == kind);
        normal->SetActive(Helper::CurrentRoomType != kind);
    };
    show(goMainHouseSelect, goMainHouseNormal, Kind::Normal);
    show(goFestivalHouseSelect, goFestivalHouseNormal, Kind::Festival);
    show(goPetHouseSelect, goPetHouseNormal, Kind::Pet);
}

void NMainRoomListDialog::OnClickMainHouse() {
    // Depending on what the list was opened for, the tab leads to the newest main or the newest
    // event house; both go by the kind Normal.
    const bool isMain = Helper::RoomSwitchType == NGameTableTools::ROOM_TYPE_MAIN;
    Refresh(isMain ? Helper::GetNewestUnlockHouse(Kind::Normal) : Helper::GetNewestUnlockEventHouse(), Kind::Normal);
}

void NMainRoomListDialog::OnClickFestivalHouse() {
    if (!_isFestivalCanSwitch) return Send(PromptShowTip::Create("TID_CODE_ROOM_DOWNLOADING"));
    Refresh(Helper::GetNewestUnlockHouse(Kind::Festival), Kind::Festival);
}

void NMainRoomListDialog::OnClickPetHouse() { Refresh(Helper::GetNewestUnlockHouse(Kind::Pet), Kind::Pet); }

void NMainRoomListDialog::Refresh(House house, Kind roomType) {
    if (!house || Helper::CurrentRoomType == roomType || _waitForCloseAnimation) return;
    PlaySound("ui_room_change");
    Helper::CurrentHouseEntry = house;
    // The kind must be set before OnSwitchHouse, which decides by it whether the house is open
    // and, through ChooseRoom, which room comes first.
    Helper::CurrentRoomType = roomType;
    compHousePanel->Init();
    UpdateTabs();
    OnSwitchHouse(house->Id, 0);
    compRoomPanel->PlayRoomItemAppear();
}

// --- A house --------------------------------------------------------------------------------------------------------

// The room that the player most likely wants. None: the last one.
TableRow<NTableRoom> NMainRoomListDialog::ChooseRoom(House house) const {
    const auto rooms = Helper::GetFilterRoomEntries(house, NGameTableTools::ROOM_TYPE_MAIN);
    // In a house that is fully decorated no room is waiting for furniture, so it starts at the
    // first one.
    if (!rooms.empty() && Helper::IsHouseFullyDecorated(house, Helper::CurrentRoomType)) return rooms[0];
    if (Helper::CurrentRoomType != Kind::Festival) return Helper::GetNewestUnlockRoom();
    const auto festival = NGameTableTools::GetFestivalForFestivalHouse(house);
    if (festival && (festival->Id == NFestivalHelper::CurrentRunningFestival() ||
                     NFestivalHelper::IsDuringFestivalOTGenerally(festival->Id)))
        return Helper::GetNewestUnlockRoom(Kind::Festival);
    TableRow<NTableRoom> reserved;
    // Outside the festival and its overtime the last reserved room in the list wins, as each match
    // replaces the one before. With none reserved the result is empty.
    for (const auto& room : rooms)
        if (Helper::IsFestivalRoomReserved(room)) reserved = room;
    return reserved;
}

void NMainRoomListDialog::OnSwitchHouse(int houseId, int roomId) {
    const auto house = NTableManager::GetHouseByID(houseId);
    if (!house) return LogError("There is no house {0}", houseId);
    _previousHouseId = houseId;
    Helper::PreviousHouseEntry = std::exchange(Helper::CurrentHouseEntry, house);
    ShowBackground(house);

    const std::string festival = Helper::GetFestivalIdForHouse(house);
    const bool isProlonged = !festival.empty() && (NFestivalHelper::IsFestivalOvertimeButNotPurchased(festival) ||
                                                   NFestivalHelper::IsFestivalOvertimeAndPurchased(festival));
    const bool isComing = Helper::IsForeshowHouseEntry(house);
    // An expired house isn't over while its festival is in overtime, purchased or not.
    const bool isOver = Helper::IsFestivalHouseExpired(house) && !isProlonged;
    const auto houses = Helper::OwnedHouses();
    // The kind Invalid matches no case and leaves this false, so a house that isn't coming gets
    // the lock page.
    bool isOpen = false;
    switch (Helper::CurrentRoomType) {
        case Kind::Normal:
            isOpen = !Helper::IsMainHouseNeedDisplayLock(house);
            break;
        case Kind::Festival:
            isOpen = !Helper::IsFestivalHouseInPreNotice(house) && !isOver;
            break;
        case Kind::Pet:
            isOpen = houses && houses->isHouseUnlocked(house);
            break;
        default:
            break;
    }
    // Exactly one of the three is on: coming goes before open, and the lock page takes the rest.
    goForeshowPage->SetActive(isComing);
    compLockPage->sceneObject().SetActive(!isComing && !isOpen);
    compRoomPanel->SetActive(!isComing && isOpen);
    if (isComing) return;
    if (isOpen)
        compRoomPanel->Init(roomId > 0 ? NTableManager::GetRoomByID(roomId) : ChooseRoom(house));
    else
        compLockPage->Init(house, isOver);
}

// --- Into a room, and closing ---------------------------------------------------------------------------------------

// Its icon grows over the list. Then the home is loaded, which closes all dialogs, and this one opens like a door.
void NMainRoomListDialog::LoadAndEnterRoom(std::function<void()> callback) {
    // From here OnClose, the tabs and SwitchHouse do nothing, so the list can't change under the
    // growing icon. Disappear takes the flag back.
    _waitForCloseAnimation = true;
    PlayAnimation("Main_Room_Chapter_change");
    CloseWith("Main_Room_Chapter_change2", ButtonSound::None);
    compRoomPanel->PlayRoomItemFadeIn(std::move(callback));
}

void NMainRoomListDialog::OnClose() {
    if (!_waitForCloseAnimation) CloseDialog();
}

float NMainRoomListDialog::OnPop(std::function<void()> callback) {
    if (_waitForCloseAnimation) PlaySound("ui_switch_room");
    return NGameDialogBase::OnPop(std::move(callback));
}

float NMainRoomListDialog::Disappear(std::function<void()> callback, bool needDestroy) {
    // Reads the flag and lowers it in one step. If it was down, this is a plain closing: the items
    // leave and the base class does the rest.
    if (!std::exchange(_waitForCloseAnimation, false)) {
        compRoomPanel->PlayRoomItemDisappear();
        return NGameDialogBase::Disappear(std::move(callback), needDestroy);
    }
    // On the way into a room the closing waits 0.22 seconds; then the items fade out and the base
    // class gets the callback and closes the dialog. The 0 goes back at once, before any of this
    // has run.
    BehaviourExt::Delay(*this, 0.22f, [this, callback = std::move(callback), needDestroy] {
        compRoomPanel->PlayRoomItemFadeOut();
        NGameDialogBase::Disappear(callback, needDestroy);
    });
    return 0;
}

void NMainRoomListDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    // Storage is checked once the list has appeared, and not while visiting another home.
    if (Helper::IsInOwnHome()) NResourceManagerEx::Instance().CheckStorageEnoughWeakly();
}
