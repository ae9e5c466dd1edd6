/*
 * Lays the rooms of the current house out in a strip and keeps the one in the middle as the
 * current room. Init takes the house and the kind of room from the static fields of
 * NRoomChapterHelper, so these have to be set before it runs. After that OnLateUpdate measures the
 * shown rows, and a row that reaches the middle goes through TrySwitchCurrentRoom, which writes
 * the room back to the helper, refreshes lights, text and button, and sends SwitchRoom. Rows are
 * used again for other rooms, so an icon alone doesn't tell which room it stands for.
 */
#include "home/rooms/list/NMainRoomListRoomPanel.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "home/rooms/list/NRoomChapterHelper.h"
#include "home/story/NIntroManager.h"
#include "tables/HomeTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/queries/Home.h"

using Helper = NRoomChapterHelper;
using Icon = NMainRoomListRoomIcon;

DESCRIBE(NMainRoomListRoomPanel) {
    FIELD(compScrollView);
    FIELD(canvasGroup);
    FIELD(txtRoomDescription);
    FIELD(imgDescIconForNormal);
    FIELD(imgDescIconForEvent);
    FIELD(imgDescIconForFestival);
    FIELD(imgDescIconForPet);
    FIELD(goButtonWaiting);
    FIELD(goButtonDownloading);
    FIELD(goButtonUnlock);
    FIELD(goButtonSwitchButton);
    FIELD(goButtonMainChecked);
    FIELD(goButtonEventChecked);
    FIELD(cgUnlockedLight);
    FIELD(cgDecoratedLight);
    HANDLER(OnSwitchRoomType);
    HANDLER(OnClickEnter);
}

void NMainRoomListRoomPanel::OnStart() {
    // The flag also serves as a lock: OnClickEnter and OnSwitchRoomType do nothing while it is
    // off.
    Listen<SetListViewTouchEnable>([this](const auto& event) { canvasGroup->blocksTouches = event.Enable; });
    Listen<NotifySwitchRoom>([this](const auto& event) { GoToRoom(NTableManager::GetRoomByID(event.RoomId), true); });
}

void NMainRoomListRoomPanel::Init(Room room) {
    RecyclingList& list = *compScrollView;
    const auto model = list.Template("room");
    // With a viewport of 1000 and a row of 300, 700 is spare and 350 goes to either end, so the
    // centre of the first row lies at 350 + 150 = 500. A row wider than the viewport gets no
    // padding instead of a negative one.
    const float spare = list.viewport->Size().x - model->MakeRect().Size().x;
    list.paddingStart = list.paddingEnd = std::max(spare / 2, 0.0f);  // the first and last one reach the middle too
    // Forgotten before the rows are filled anew, so that UpdateScrollView below announces the
    // middle room even if it is the same as before. SwitchRoom then carries -1 as the previous
    // room.
    _compCurrentRoom = nullptr;
    _roomList = Helper::DeduplicateForeshowRoomEntries(
        Helper::GetFilterRoomEntries(Helper::CurrentHouseEntry, Helper::RoomSwitchType));
    list.Start(static_cast<int>(_roomList.size()), [this](RecyclingList& rooms, int index) {
        const auto row = rooms.NewRow("room");
        const auto icon = row->GetComponent<Icon>();
        const Room shown = _roomList[static_cast<size_t>(index)];
        if (Helper::IsForeshowRoomEntry(shown))
            icon->InitForeshow(shown);
        else
            icon->Init(NGameTableTools::GetUnlockSelfRoomEntry(shown->Id), shown, [this](int roomId) {
                // An icon beside the middle may report too, but the button belongs to the middle
                // one. Ids are compared because the icon may show another room by now.
                if (_compCurrentRoom && _compCurrentRoom->roomEntry()->Id == roomId) UpdateButton();
            });
        return row;
    });
    // Jumps instead of gliding: UpdateScrollView at the end needs the row in its final place to
    // pick it as the current one.
    GoToRoom(room, false);
    const bool isOfMainHouse =
        room && (room->Type == NGameTableTools::ROOM_TYPE_MAIN || room->Type == NGameTableTools::ROOM_TYPE_EVENT);
    goButtonSwitchButton->SetActive(isOfMainHouse && Helper::HasUnlockedEventRoomInHouse(Helper::CurrentHouseEntry));
    UpdateRoomSwitch();
    UpdateScrollView();
}

// Without a room it goes to the end.
void NMainRoomListRoomPanel::GoToRoom(Room room, bool isSnapping) {
    const auto at = std::ranges::find_if(_roomList, [&](Room other) { return room && other->Id == room->Id; });
    const int last = static_cast<int>(_roomList.size()) - 1;
    // Of five rooms, no room gives index 4, while a room that isn't in the list gives 0.
    const int index = at == _roomList.end() ? (room ? 0 : last) : static_cast<int>(at - _roomList.begin());
    compScrollView->SnapTo(index);
    if (!isSnapping) compScrollView->FinishSnap();
}

void NMainRoomListRoomPanel::SetActive(bool isActive) {
    sceneObject().SetActive(isActive);
    cgUnlockedLight->sceneObject().SetActive(isActive);
    cgDecoratedLight->sceneObject().SetActive(isActive);
}

// Covers just the rows that the list shows at the moment, so rooms scrolled out of sight play no
// clips.
std::vector<Ref<Icon>> NMainRoomListRoomPanel::Shown() const {
    std::vector<Ref<Icon>> icons;
    for (const auto& row : compScrollView->ShownRows()) icons.push_back(row->GetComponent<Icon>());
    return icons;
}

// --- The middle -----------------------------------------------------------------------------------------------------

// What a lesson points at stays in its place.
void NMainRoomListRoomPanel::OnLateUpdate() {
    // Set anew on every call, so dragging comes back by itself once the lesson is over.
    compScrollView->followsFingers = !NIntroManager::Instance()->IsIntroRunning;
    UpdateScrollView();
}

void NMainRoomListRoomPanel::UpdateScrollView() {
    const Vector2 middle = compScrollView->viewport->WorldBounds().Center();
    for (const auto& row : compScrollView->ShownRows()) {
        const Rect bounds = row->rect().WorldBounds();
        const float half = bounds.width / 2;
        // A row 300 wide whose centre is 60 off the middle gets 1 - 60 / 150 = 0.6, and so a scale
        // of 0.92. Farther away than half its width the value turns negative: the row can't become
        // the current one and stays at 0.8.
        const float near = 1 - std::abs(bounds.Center().x - middle.x) / half;  // 1: in the middle, 0: at its edge
        const auto icon = row->GetComponent<Icon>();
        if (near > 0) TrySwitchCurrentRoom(*icon);
        icon->SetScale(0.8f + 0.2f * std::clamp(near, 0.0f, 1.0f));
    }
}

static void Fade(CanvasGroup& light, float alpha, float seconds) {
    // A fade still under way is ended first, or two of them would write the same alpha.
    Tweens::Kill(light, true);
    // The steps hold a Ref and test it, as the light may be gone before the fade ends.
    const Ref<CanvasGroup> group = &light;
    Tween(light)
        .Change([group] { return group ? group->alpha : 0; },
                [group](float value) {
                    if (group) group->alpha = value;
                },
                alpha, seconds)
        .Target(group);
}

void NMainRoomListRoomPanel::TrySwitchCurrentRoom(Icon& icon) {
    // This is reached on each update while a row is near the middle, so without the early return
    // the sound and the event would repeat. The room is compared as well as the icon, since a
    // reused icon can come back with another room.
    if (_compCurrentRoom == &icon && Helper::CurrentRoomEntry == icon.roomEntry()) return;
    // Read before the helper's field is overwritten in the next statement.
    const Room previous = _compCurrentRoom ? Helper::CurrentRoomEntry : nullptr;
    Helper::CurrentRoomEntry = icon.roomEntry();
    _compCurrentRoom = &icon;
    Send(PlaySound::Create("ui_room_change"));
    // The comparison serves as the alpha, 1 or 0. At most one light stays on, and a locked or
    // coming room fades both out.
    Fade(*cgUnlockedLight, icon.state() == Icon::State::Unlocked, LightFadeInOutInterval);
    Fade(*cgDecoratedLight, icon.state() == Icon::State::Decorated, LightFadeInOutInterval);
    UpdateDescription();
    UpdateButton();
    Send(SwitchRoom::Create(previous ? previous->Id : -1, icon.roomEntry()->Id));
}

void NMainRoomListRoomPanel::UpdateDescription() {
    const Room room = _compCurrentRoom->roomEntry();
    const bool isComing = Helper::IsForeshowRoomEntry(room);
    NLocalizeLabel::SetText(txtRoomDescription, isComing ? "TID_CODE_MAIN_FORESHOW" : std::string(room->Desc));
    imgDescIconForNormal->SetActive(room->Type == NGameTableTools::ROOM_TYPE_MAIN);
    imgDescIconForEvent->SetActive(room->Type == NGameTableTools::ROOM_TYPE_EVENT);
    imgDescIconForFestival->SetActive(room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL);
    imgDescIconForPet->SetActive(room->Type == NGameTableTools::ROOM_TYPE_PET);
}

// Shows at most one of the three buttons, and none for a room that is closed or whose festival has
// expired. A festival room that waits for its download offers it only in the player's own home; in
// another home no button appears until the state changes.
void NMainRoomListRoomPanel::UpdateButton() {
    const Icon& icon = *_compCurrentRoom;
    const bool isFestival = icon.roomEntry()->Type == NGameTableTools::ROOM_TYPE_FESTIVAL;
    const bool isOpen = icon.state() == Icon::State::Unlocked || icon.state() == Icon::State::Decorated;
    const bool isWaiting = icon.resourceState() == Icon::ResourceState::Waiting;
    const bool isShown = isOpen && icon.festivalState() != Icon::FestivalState::Expired &&
                         (!isWaiting || !isFestival || Helper::IsInOwnHome());
    goButtonWaiting->SetActive(isShown && isWaiting);
    goButtonDownloading->SetActive(isShown && icon.resourceState() == Icon::ResourceState::Downloading);
    goButtonUnlock->SetActive(isShown && icon.resourceState() == Icon::ResourceState::Downloaded);
}

// Hands over to the icon, so the button does the same as a tap on the room in the middle.
void NMainRoomListRoomPanel::OnClickEnter() {
    if (canvasGroup->blocksTouches && _compCurrentRoom) _compCurrentRoom->OnClicked();
}

// --- Main and event rooms -------------------------------------------------------------------------------------------

void NMainRoomListRoomPanel::UpdateRoomSwitch() {
    const bool isMain = Helper::RoomSwitchType == NGameTableTools::ROOM_TYPE_MAIN;
    goButtonMainChecked->SetActive(isMain);
    goButtonEventChecked->SetActive(!isMain);
}

void NMainRoomListRoomPanel::OnSwitchRoomType() {
    if (!canvasGroup->blocksTouches) return;
    const bool isMain = Helper::RoomSwitchType == NGameTableTools::ROOM_TYPE_MAIN;
    // Flipped before the rooms are fetched, as both the filter here and Init go by the new value.
    Helper::RoomSwitchType = isMain ? NGameTableTools::ROOM_TYPE_EVENT : NGameTableTools::ROOM_TYPE_MAIN;
    Room room = _compCurrentRoom ? _compCurrentRoom->roomEntry() : nullptr;
    // Going from main to event rooms, the current room is usually a main one, so the first event
    // room in order takes its place. With none to show, Init gets no room.
    if (!room || room->Type != Helper::RoomSwitchType) {
        const auto rooms = Helper::GetFilterRoomEntries(Helper::CurrentHouseEntry, Helper::RoomSwitchType);
        room = rooms.empty() ? nullptr : rooms[0];
    }
    Init(room);
    PlayRoomItemAppear();
}

// --- Clips ----------------------------------------------------------------------------------------------------------

void NMainRoomListRoomPanel::PlayRoomItemAppear() {
    for (const auto& icon : Shown()) icon->PlayAnimation("Main_Room_Chapter_item_appear");
}

void NMainRoomListRoomPanel::PlayRoomItemDisappear() {
    for (const auto& icon : Shown()) icon->PlayAnimation("Main_Room_Chapter_item2_change");
}

// The neighbours leave while the middle one plays its own clip and reports its end through
// `callBack`. Without a current room it is called at once so that the caller can go on; it must
// not be empty then, as calling an empty std::function throws.
void NMainRoomListRoomPanel::PlayRoomItemFadeIn(std::function<void()> callBack) {
    if (_compCurrentRoom) GoToRoom(_compCurrentRoom->roomEntry(), false);  // the strip may be gliding past it
    for (const auto& icon : Shown())
        if (icon != _compCurrentRoom) icon->PlayAnimation("Main_Room_Chapter_item2_change");
    if (_compCurrentRoom)
        _compCurrentRoom->PlayAnimation("Main_Room_Chapter_item1_change", std::move(callBack));
    else
        callBack();
}

void NMainRoomListRoomPanel::PlayRoomItemFadeOut() {
    if (_compCurrentRoom) _compCurrentRoom->PlayAnimation("Main_Room_Chapter_item1_change2");
}
