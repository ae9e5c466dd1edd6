/*
 * Lets the player walk between the rooms of a festival with two arrows, and shows how long the
 * running festival lasts. Both arrows start from ShownHome::OwnRoom, which is read anew on every
 * use, so no room is stored that could go stale. UpdateUi decides which arrows are there and how
 * they look, and a click passes through CheckChangeRoom, which refuses expired and locked rooms.
 * The countdown is a component of its own that checks the room again each second.
 */
#include "events/festival/main/NMainFestivalReserveUI.h"

#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/NewRoomHint.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/ResourceEvents.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

using Helper = NFestivalHelper;
using Room = TableRow<NTableRoom>;

DESCRIBE(NMainFestivalReserveUI) {
    FIELD(leftGo);
    FIELD(rightGo);
    FIELD(looptipsFxGo);
    FIELD(leftImage);
    FIELD(rightImage);
    HANDLER(OnClickLeft);
    HANDLER(OnClickRight);
}
DESCRIBE(NMainFestivalRoomCountDown) {
    FIELD(timeGo);
    FIELD(textCountDown);
}

static bool IsMine(Room room) { return NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(room); }

static Room Previous() {
    const auto room = ShownHome::OwnRoom();
    return room ? NGameTableTools::GetUnlockSelfRoomEntry(room->id()) : nullptr;
}
static Room Next() {
    const auto room = ShownHome::OwnRoom();
    // Gives null both for no room and for a room without a table entry; callers take null as the
    // end of the row.
    return room && room->entry() ? NTableManager::GetRoomByID(room->entry()->NextRoom) : nullptr;
}

void NMainFestivalReserveUI::OnStart() {
    looptipsFxGo->SetActive(false);
    Listen<FestivalRoomUnlockFx>([this](const auto&) {  // the arrows still slide onto the screen
        BehaviourExt::Delay(*this, NMainDialogUiElement::duration, [this] { FlyRight(); });
    });
    Listen<FestivalEnd>([this](const auto&) { UpdateUi(); });
    Listen<ExitRoomDecorationMode>([this](const auto&) { UpdateUi(); });
    Listen<NewRoomUnlocked>([this](const auto&) {  // a festival that has come back marks its room only now
        BehaviourExt::Delay(*this, 0, [this] { UpdateUi(); });
    });
    // The arrows are out of the way while he decorates; ExitRoomDecorationMode brings them back
    // through UpdateUi, which works out anew which of them belong there.
    Listen<EnterRoomDecorationMode>([this](const auto&) {
        leftGo->SetActive(false);
        rightGo->SetActive(false);
    });
    UpdateUi();
}

// One that isn't open yet is pale, and tells why.
static void Show(SceneObject& arrow, Image& image, Room to) {
    // A null room hides the arrow, and so does a room whose festival is over. A locked room keeps
    // its arrow.
    arrow.SetActive(to && !Helper::CheckDeprecatedFestivalRoom(to->Id));
    const bool isOpen = to && IsMine(to);
    image.material.Own().SetFloat("_grayScale", isOpen ? 0 : 1);
    // About 0.78 for a locked room. The divisor has to be a float: 200 / 255 in integers is 0, and
    // the arrow would be invisible.
    image.color.a = isOpen ? 1 : 200 / 255.0f;
}

void NMainFestivalReserveUI::UpdateUi() {
    const auto room = ShownHome::OwnRoom();
    const bool isFestival = room && room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL);
    // Outside a festival room both arrows get null and vanish.
    Show(*leftGo, *leftImage, isFestival ? Previous() : nullptr);
    Show(*rightGo, *rightImage, isFestival ? Next() : nullptr);
    if (isFestival) CheckNewRoomHint();
}

void NMainFestivalReserveUI::CheckNewRoomHint() {
    const auto next = Next();
    bool isNew = false;
    // The answer is written into a local by reference, so it has to come while Send is running. If
    // nobody answers, isNew stays false and no hint is shown.
    Send(NGH_CheckNewRoomHint::Create([&](const NewRoomHint& hint) {
        isNew = next && hint.shouldShowHintInMainDialog() && hint.getNewRoomIdInRoomListDialog() == next->Id;
    }));
    // isNew is true only when there is a next room, so next can be read here.
    const bool isOver = isNew && Helper::CheckDeprecatedFestivalRoom(next->Id);
    // The arrow to an expired room is hidden and he can't enter it, so the hint is cleared here
    // instead of by his visit.
    if (isOver) Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(next->Id));
    looptipsFxGo->SetActive(isNew && !isOver);
}

// The key of the next room flies from the middle of the screen to its arrow.
void NMainFestivalReserveUI::FlyRight() {
    // The key needs a visible arrow to land on and a next room that is really his; otherwise the
    // flight is left out.
    if (const auto next = Next(); !rightGo->IsActiveInHierarchy() || !next || !IsMine(next)) return;
    Send(FlyEffectAnim{.flyObj = Template::Instantiate("Main/FX/fx_room_unlock_fly", &sceneObject()),
                       .target = rightGo,
                       .onFinish = Bind(this,
                                        [this] {
                                            // The arrow is drawn anew first, so that it looks open
                                            // when its unlock animation plays.
                                            UpdateUi();
                                            PlayAnimation("btn_right_unlock");
                                        }),
                       .TENSION = 0.2f,
                       .startDelay = 0.2f});
}

void NMainFestivalReserveUI::OnClickLeft() {
    // A locked room on the left is passed over silently, whereas the right arrow lets it through
    // so that CheckChangeRoom can tell why it is closed.
    if (const auto room = Previous(); room && IsMine(room)) CheckChangeRoom(room);
}
void NMainFestivalReserveUI::OnClickRight() {
    if (const auto room = Next()) CheckChangeRoom(room);
}

void NMainFestivalReserveUI::CheckChangeRoom(Room entry) {
    // Comes before the check for ownership: a room that is both expired and locked is reported as
    // expired, and one that he owns is refused too.
    if (Helper::CheckDeprecatedFestivalRoom(entry->Id)) return GameUtils::Prompt("TID_CODE_FESTIVAL_ROOM_EXPIRED_DESC");
    if (!IsMine(entry))
        return GameUtils::Prompt(NGameRuntime::Feature()->IsBeautyOn == 1 ? "TID_CODE_NEXT_FESTIVIAL_ROOM_LOCKED"
                                                                          : "TID_CODE_NEXT_FESTIVIAL_ROOM_LOCKED_1");
    ShownHome::GoToRoom(entry->Id);
}

// --- The time that is left ------------------------------------------------------------------------------------------

void NMainFestivalRoomCountDown::OnStart() {
    RefreshFestivalCountDown();
    NTimerManager::Repeat(*this, 1, [this] { RefreshFestivalCountDown(); });
}

void NMainFestivalRoomCountDown::RefreshFestivalCountDown() {
    // Read on every tick, so the countdown follows him into another room without an event.
    const auto room = ShownHome::OwnRoom();
    const std::string festival = room ? NGameTableTools::GetFestivalIdForRoomId(room->id()) : "";
    // The test for empty is needed: in an ordinary room while no festival runs both ids are empty,
    // and they would count as equal.
    const bool isOn = !festival.empty() && festival == Helper::CurrentRunningFestival();
    timeGo->SetActive(isOn);
    if (isOn)
        textCountDown->SetText(
            GameUtils::DurationToHMSOrDayUnified(static_cast<int>(Helper::CurrentRunningFestivalLeftSecs())));
}
