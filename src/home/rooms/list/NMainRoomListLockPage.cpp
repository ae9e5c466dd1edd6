/*
 * Fills the page for a house that can't be entered: its title and picture, the reason, and either
 * icons of its main rooms or a festival countdown. NMainRoomListLockPage::Init can be called again
 * for another house, so it clears the former timer and icons first. For a festival still to come,
 * a timer runs UpdateCountdown each second, and when the count runs out the page sends SwitchHouse
 * for its own house.
 */
#include "home/rooms/list/NMainRoomListLockPage.h"

#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "home/rooms/RoomListEvents.h"
#include "home/rooms/list/NRoomChapterHelper.h"
#include "runtime/TextUtils.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/language/NLocalizationImage.h"
#include "userdata/queries/Home.h"

using Helper = NRoomChapterHelper;
using Kind = NRoomChapterCurrentRoomType;

DESCRIBE(NMainRoomListSimpleIcon) {
    FIELD(imgRoomIcon);
    FIELD(imgMainBubble);
    FIELD(imgEventBubble);
    FIELD(imgFestivalBubble);
}
DESCRIBE(NMainRoomListLockPage) {
    FIELD(imgHouseTitle);
    FIELD(imgHouseIcon);
    FIELD(imgMainLockIcon);
    FIELD(imgFestivalLockIcon);
    FIELD(goRoomIconContainer);
    FIELD(compSimpleIconTemplate);
    FIELD(goFestivalCountdown);
    FIELD(txtFestivalCountdown);
    FIELD(goFestivalExpired);
    FIELD(goLocked);
    FIELD(txtLocked);
    HANDLER(OnClickLockedHouseIcon);
}

// The room's type lights at most one of the three bubbles, and a coming room is drawn grey.
void NMainRoomListSimpleIcon::Init(TableRow<NTableRoom> room) {
    imgRoomIcon->SetSprite(room->SimpleUnlockIcon);
    imgRoomIcon->material.Own().SetFloat("_grayScale", Helper::IsForeshowRoomEntry(room) ? 1 : 0);
    imgMainBubble->SetActive(room->Type == NGameTableTools::ROOM_TYPE_MAIN);
    imgEventBubble->SetActive(room->Type == NGameTableTools::ROOM_TYPE_EVENT);
    imgFestivalBubble->SetActive(room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL);
}

void NMainRoomListLockPage::Init(TableRow<NTableHouse> house, bool isExpired) {
    // Otherwise the timer of the house shown before would go on beside the new one.
    if (_callbackUpdateTime) _callbackUpdateTime->Stop();
    HouseEntry = house;
    _isFestivalExpired = isExpired;
    imgHouseTitle->AssignImg(house->HouseTitleResource);
    imgHouseIcon->SetSprite(house->HouseLockedIcon);
    // These two and WhyLocked go by the chosen kind, while the rest of the page goes by the
    // house's own type. Helper::CurrentRoomType must therefore fit the house before Init.
    imgMainLockIcon->SetActive(Helper::CurrentRoomType == Kind::Normal);
    imgFestivalLockIcon->SetActive(Helper::CurrentRoomType == Kind::Festival);

    const bool isFestival = house->HouseType == NGameTableTools::HOUSE_TYPE_FESTIVASL;
    goRoomIconContainer->SetActive(!isFestival);
    compSimpleIconTemplate->sceneObject().SetActive(false);
    // Goes from the last child down, so removal doesn't shift the indexes still to come. All
    // children go, so the template itself must lie outside this container.
    for (int i = goRoomIconContainer->ChildCount() - 1; i >= 0; --i) goRoomIconContainer->Child(i).DestroyNow();
    if (!isFestival)
        for (const auto& room : Helper::GetFilterRoomEntries(house, NGameTableTools::ROOM_TYPE_MAIN)) {
            SceneObject& icon = Template::Copy(compSimpleIconTemplate->sceneObject(), &*goRoomIconContainer);
            icon.GetComponent<NMainRoomListSimpleIcon>()->Init(room);
            icon.SetActive(true);
        }

    goFestivalCountdown->SetActive(isFestival && !isExpired);
    goFestivalExpired->SetActive(isFestival && isExpired);
    goLocked->SetActive(!isExpired);
    // WhyLocked reads HouseEntry and _isFestivalExpired, which is why both are set above.
    txtLocked->SetText(WhyLocked());
    if (!isFestival || isExpired) return;
    // Forgets the count of the former house, so that a positive count is written even if it equals
    // the old one. The direct call below fills the text at once instead of a second later.
    _countdownTime = 0;
    _callbackUpdateTime = &NTimerManager::Repeat(*this, 1, [this] { UpdateCountdown(); });
    UpdateCountdown();
}

// The timer may fire more than once within the same whole second of the countdown; the text is
// rewritten only when that number changes.
void NMainRoomListLockPage::UpdateCountdown() {
    const int seconds =
        static_cast<int>(NFestivalHelper::GetFestivalStartCountDown(Helper::GetFestivalIdForHouse(HouseEntry)));
    if (seconds == _countdownTime) return;
    _countdownTime = seconds;
    txtFestivalCountdown->SetText(GameUtils::DurationToHMSOrDayHourIfDayLessThan(
        seconds, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY"));
    if (seconds <= 0)  // the festival is there
        BehaviourExt::Delay(*this, 1, [this] { Send(SwitchHouse::Create(HouseEntry->Id, true)); });
}

// Serves both the text on the page and the tip on a tap. A kind other than Normal and Festival
// gets an empty text.
std::string NMainRoomListLockPage::WhyLocked() const {
    if (Helper::CurrentRoomType == Kind::Normal) return GameUtils::Localization("TID_CODE_ROOMLIST_HOUSE_UNLOCK");
    if (Helper::CurrentRoomType != Kind::Festival) return {};
    if (_isFestivalExpired) return GameUtils::Localization("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
    return NFestivalHelper::GetFestivalStartTime("TID_CODE_FESTIVAL_ROOM_AVAILABLE_TIME_TIPS",
                                                 Helper::GetFestivalIdForHouse(HouseEntry));
}

void NMainRoomListLockPage::OnClickLockedHouseIcon() { Send(PromptShowTip::Create(WhyLocked())); }
