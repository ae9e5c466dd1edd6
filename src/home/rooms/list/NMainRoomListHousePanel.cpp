/*
 * Shows the houses of one kind as a strip of icons and lets the player pick one. The panel's Init
 * takes the kind from Helper::CurrentRoomType, fills _houseList and starts the recycling list,
 * which asks for rows by index and has the icon in each fill itself from its house. A tap runs the
 * icon's callback back into the panel, which marks the shown icons and sends SwitchHouse. The
 * first selection comes from Helper::CurrentHouseEntry, which the code here reads but doesn't set,
 * so it has to be right before Init.
 */
#include "home/rooms/list/NMainRoomListHousePanel.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NRoomChapterHelper.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/Home.h"

using Helper = NRoomChapterHelper;
using House = TableRow<NTableHouse>;

DESCRIBE(NMainRoomListHouseIcon) {
    FIELD(imgAvatar);
    FIELD(imgHighlight);
    FIELD(txtTitle);
    FIELD(txtNote);
    FIELD(progress);
    FIELD(progressText);
    FIELD(imgLock);
    FIELD(imgForeshow);
    FIELD(imgBackground);
    FIELD(imgBackgroundSelected);
    FIELD(imgPrevue);
    FIELD(houseReturnSign);
    FIELD(tfGiftParent);
    HANDLER(OnClick);
}
DESCRIBE(NMainRoomListHousePanel) {
    FIELD(compScrollView);
    FIELD(cgClickBlocker);
}

// --- A house --------------------------------------------------------------------------------------------------------

void NMainRoomListHouseIcon::OnStart() {
    Listen<FestivalGiftInfo>([this](const auto&) { ShowGift(); });
}

void NMainRoomListHouseIcon::Init(House house, std::function<void()> clickCallback) {
    HouseEntry = house;
    _callbackClick = std::move(clickCallback);
    imgAvatar->SetSprite(house->Avatar);
    imgHighlight->SetSprite(std::string(house->Avatar) + "_h");
    const auto houses = Helper::OwnedHouses();
    const bool isComing = Helper::IsForeshowHouseEntry(house);
    // A coming house has its own mark, and a festival house doesn't get the lock here, owned or
    // not. Any other house counts as locked when the owned data is missing or doesn't have it
    // unlocked.
    const bool isLocked =
        !isComing && !NOwnedHousesData::isHouseForFestival(house) && !(houses && houses->isHouseUnlocked(house));
    imgForeshow->SetActive(isComing);
    imgLock->SetActive(isLocked);
    // An expired house turns grey only if IsDuringFestivalOTGenerally is false as well. The value
    // is written in both cases, since the same icon may have shown a grey house before.
    const bool isOver = Helper::IsFestivalHouseExpired(house) &&
                        !NFestivalHelper::IsDuringFestivalOTGenerally(Helper::GetFestivalIdForHouse(house));
    for (Image* image : {&*imgAvatar, &*imgHighlight}) image->material.Own().SetFloat("_grayScale", isOver ? 1 : 0);
    imgPrevue->SetActive(Helper::IsFestivalHouseInPreNotice(house));
    // Null while the event is off or a friend's home is shown, which keeps the sign hidden.
    const auto returned =
        NHouseReturnHelper::IsEventPlay() && Helper::IsInOwnHome() ? NHouseReturnHelper::GetCurHouseEntry() : nullptr;
    houseReturnSign->SetActive(returned && returned->Id == house->Id);
    NLocalizeLabel::SetText(txtTitle, house->Title);
    ShowProgress(isLocked);
    ShowGift();
    SetSelected(Helper::CurrentHouseEntry && Helper::CurrentHouseEntry->Id == house->Id);
}

// Event rooms and coming rooms don't count. With 2 of 5 rooms decorated the bar stands at 0.4 and
// the text is "2/5"; a room not yet unlocked adds to the total alone. A house with fewer than two
// countable rooms gets no bar.
void NMainRoomListHouseIcon::ShowProgress(bool isLocked) {
    const auto houses = Helper::OwnedHouses();
    int done = 0, all = 0;
    for (const auto& row : NGameTableTools::RoomsOf(HouseEntry)) {
        if (row->Type == NGameTableTools::ROOM_TYPE_EVENT || Helper::IsForeshowRoomEntry(row)) continue;
        const auto room = houses ? houses->getUnlockedRoom(row) : nullptr;
        done += room && room->decorated();
        ++all;
    }
    const bool isComing = Helper::IsForeshowHouseEntry(HouseEntry);
    progress->sceneObject().SetActive(!isLocked && !isComing && all > 1);
    // A house without countable rooms would divide by zero but for the max.
    progress->SetValue(static_cast<float>(done) / static_cast<float>(std::max(all, 1)));
    progressText->SetText(NumberText(done) + "/" + NumberText(all));

    // The last match wins, so this is the nearest earlier house of the same type only while
    // sortedEntries runs in rising Order. The first house of a type has none, and so shows no note
    // even when locked.
    TableRow<NTableHouse> before;
    for (const House& house : NOwnedHousesData::sortedEntries())
        if (house->HouseType == HouseEntry->HouseType && house->Order < HouseEntry->Order) before = house;
    txtNote->sceneObject().SetActive(isComing || (isLocked && before));
    if (isComing)
        NLocalizeLabel::SetText(txtNote, "TID_UI_COMING_SOON_1");
    else if (isLocked && before)
        NLocalizeLabel::SetText(txtNote, "TID_CODE_ROOMLIST_HOUSE_AFTER", GameUtils::Localization(before->Title));
}

// Sets every part for both cases, so an icon that loses the choice or passes to another house
// drops its highlight and animation.
void NMainRoomListHouseIcon::SetSelected(bool isSelected) {
    imgHighlight->sceneObject().SetActive(isSelected);
    imgBackgroundSelected->SetActive(isSelected);
    imgBackground->SetActive(!isSelected);
    if (isSelected)
        PlayAnimation("Ani_b_s2");
    else
        StopAllAnimation();
}

// Runs from Init and again on FestivalGiftInfo, which may come before Init; hence the check of
// HouseEntry.
void NMainRoomListHouseIcon::ShowGift() {
    const auto& gifts = NGameRuntime::UserData()->festivalGiftData();
    tfGiftParent->SetActive(HouseEntry && Helper::IsInOwnHome() && gifts.opend() && gifts.IsGiftHouse(HouseEntry));
}

void NMainRoomListHouseIcon::OnClick() {
    if (_callbackClick) _callbackClick();
}

// --- The strip ------------------------------------------------------------------------------------------------------

void NMainRoomListHousePanel::OnStart() {
    // NMainRoomListRoomIcon::EnterRoom sends false when entry begins, and true again if the room
    // turns out not to be ready.
    Listen<SetListViewTouchEnable>([this](const auto& event) { cgClickBlocker->blocksTouches = event.Enable; });
}

void NMainRoomListHousePanel::Init() {
    _houseList = Helper::FilterHouseEntries(Helper::CurrentRoomType, true);
    sceneObject().SetActive(_houseList.size() > 1);
    InitScrollView();
}

void NMainRoomListHousePanel::InitScrollView() {
    RecyclingList& list = *compScrollView;
    const float spacing = 20, width = list.Template("house_icon")->MakeRect().Size().x;
    // The last house has no gap after it. Three houses 100 wide need 3 * 120 - 20 = 340, so a
    // viewport of 500 gets a padding of 80, and one of 300 gets 0 and scrolls.
    const float needed = static_cast<float>(_houseList.size()) * (width + spacing) - spacing;
    list.paddingStart = std::max((list.viewport->Size().x - needed) / 2, 0.0f);  // a few stand in the middle
    list.Start(static_cast<int>(_houseList.size()), [this](RecyclingList& houses, int index) {
        const auto row = houses.NewRow("house_icon");
        const House house = _houseList[static_cast<size_t>(index)];
        // The house itself is captured, not its index, so a tap still means this house if
        // _houseList is filled anew.
        row->GetComponent<NMainRoomListHouseIcon>()->Init(house, [this, house] { OnClickHouseIcon(house); });
        return row;
    });
    const auto isCurrent = [](House house) {
        return Helper::CurrentHouseEntry && house->Id == Helper::CurrentHouseEntry->Id;
    };
    // If the current house isn't in this list, or none is set, the strip starts at the first one.
    const auto at = std::ranges::find_if(_houseList, isCurrent);
    list.MoveTo(at == _houseList.end() ? 0 : static_cast<int>(at - _houseList.begin()), 220);
}

void NMainRoomListHousePanel::OnClickHouseIcon(House house) {
    // Refused before anything is marked, so the old choice stays visible when the house has no
    // event room to offer.
    if (Helper::RoomSwitchType == "event" && Helper::CurrentRoomType == NRoomChapterCurrentRoomType::Normal &&
        Helper::GetFilterRoomEntries(house, "event").empty())
        return Send(PromptShowTip::Create("TID_CODE_EVENT_ROOM_NOT_AVAILABLE_IN_THIS_HOUSE"));
    // Only rows on show are repainted here. One that scrolls in later takes its mark from
    // Helper::CurrentHouseEntry in its own Init.
    for (const auto& row : compScrollView->ShownRows()) {
        const auto icon = row->GetComponent<NMainRoomListHouseIcon>();
        icon->SetSelected(icon->HouseEntry->Id == house->Id);
    }
    Send(SwitchHouse::Create(house->Id, false));
}
