/*
 * Announces a room that has opened and leads the player to it or to the list of rooms. Initialize,
 * InitForPet and InitForFTE prepare the same dialog: the first two go through Show and the last
 * picks a room and calls Initialize. They leave two flags behind, isShowEnterRoom for the button
 * and entersOnClose for closing, and these decide later whether GoToRoom is called. The second
 * dialog has only an icon, a title and the decoration.
 */
#include "home/rooms/dialogs/NMainNewRoomDialog.h"

#include "core/text/StringUtils.h"
#include "engine/draw/Sprite.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/list/NMainRoomListRoomIcon.h"
#include "home/story/NStoryTriggerType.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"

DESCRIBE(NMainNewRoomDialog) {
    FIELD(icon);
    FIELD(background);
    FIELD(title);
    FIELD(desc);
    FIELD(txtGoToRoomButton);
    FIELD(commonButtonsGo);
    FIELD(buttonForRoom2Go);
    FIELD(closeButton);
    FIELD(backToRoomButton);
    FIELD(sprKey);
    FIELD(goFestivalDecoRoot);
    HANDLER(onGoRoomList);
    HANDLER(onGoBackToRoom);
}

SAMPLE(Main_New_Room_Dialog) {
    NGameRuntime::UserData()->ownedHouses().forceUnlockRoom(3, false, false);
    NUIManager::Instance()->PushDialog<NMainNewRoomDialog>(name)->Initialize(3);
}

DESCRIBE(NMainNewFestivalRoomUnlockDialog) {
    FIELD(iconImg);
    FIELD(textTitle);
    FIELD(goFestivalDecoRoot);
}

SAMPLE(Main_New_Festival_Room_Unlock_Dialog) {
    NGameRuntime::UserData()->ownedHouses().forceUnlockRoom(201, false, false);
    NUIManager::Instance()->PushDialog<NMainNewFestivalRoomUnlockDialog>(name)->Initialize(201);
}

static void ShowIcon(Image& image, TableRow<NTableRoom> room) {
    image.SetSprite(NMainRoomListRoomIcon::GetRoomIcon(&NGameRuntime::UserData()->ownedHouses(), room));
}

// Festivals bring an animation of their own for it.
static void ShowDecoration(const std::string& festivalId, SceneObject& root) {
    const auto festival = NTableManager::GetFestivalByID(festivalId);
    // The decoration is an extra: without a festival, a configured animation or loaded resources
    // the dialog simply goes without.
    if (!festival || GameUtils::IsConfigStringNull(festival->RoomUnlockAnimation) ||
        !NFestivalHelper::IsResourceLoaded())
        return;
    // Festival "x" with animation "y" gives "Festival/x/Prefab/y". Exists is asked first, as the
    // table may name something that is not there.
    const std::string path = Format("Festival/{0}/Prefab/{1}", festival->Id, festival->RoomUnlockAnimation);
    if (Template::Exists(path)) Template::Instantiate(path, &root);
}

void NMainNewRoomDialog::Show(int roomId, bool hasChoice) {
    m_roomId = roomId;
    // The buttons are set before the room is looked up, so that an unknown id still leaves the
    // player a way out.
    commonButtonsGo->SetActive(hasChoice);
    buttonForRoom2Go->SetActive(!hasChoice);
    closeButton->SetActive(!hasChoice);
    const auto room = NTableManager::GetRoomByID(roomId);
    if (!room) return;
    ShowIcon(*icon, room);
    NLocalizeLabel::SetText(title, room->Title);
    NLocalizeLabel::SetText(desc, room->Desc);
    background->SetSprite(room->BackgroundUnlock);
}

// The kitchen and the rooms of festivals are entered from here.
void NMainNewRoomDialog::Initialize(int roomId) {
    const auto room = NTableManager::GetRoomByID(roomId);
    const bool isFestival = room && room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL;
    // Room 3, if it is no festival room, offers the choice; 2, 102 and festival rooms get the
    // single button and the one for closing.
    Show(roomId, !isFestival && roomId != 2 && roomId != 102);
    isShowEnterRoom = isFestival;
    // Hiding the choice does not yet mean entering: room 2 is entered on closing only if the
    // config has NewRoom2Enter at 1.
    entersOnClose = roomId == 2 && NGameRuntime::GameConfig()->NewRoom2Enter == 1;
    Send(NGH_UnlockANewRoom::Create(roomId));
    PlaySound("ui_room_unlock");

    const auto festival = isFestival ? NGameTableTools::GetFestivalForRoom(room) : nullptr;
    // A festival room that opens outside its festival gets no decoration.
    if (festival && (festival->Id == NFestivalHelper::CurrentRunningFestival() ||
                     NFestivalHelper::IsDuringFestivalOTGenerally(festival->Id)))
        ShowDecoration(festival->Id, *goFestivalDecoRoot);
}

void NMainNewRoomDialog::InitForPet(int roomId) {
    // Has to come first, as it writes the room's own description, which the pet's text below
    // replaces. Unlike Initialize, this sends no NGH_UnlockANewRoom.
    Show(roomId, true);
    isShowEnterRoom = true;
    backToRoomButton->SetActive(false);
    sprKey->SetActive(false);
    NLocalizeLabel::SetText(desc, "TID_UI_GET_PET_DESC");
    NLocalizeLabel::SetText(txtGoToRoomButton, "TID_UI_ENERGY_MEMBERSHIP_JOIN");
    PlaySound("ui_new_room");
}

void NMainNewRoomDialog::InitForFTE(const std::string& storyId) {
    const auto story = NTableManager::GetStoryByID(storyId);
    // Room 1 is shown for triggers that name no room.
    int room = 1;
    switch (story ? static_cast<NStoryTriggerType>(story->Trigger) : NStoryTriggerType()) {
        case NStoryTriggerType::Festival:
            // A result of 0 or less would be no room, so it becomes 1.
            room = std::max(NFestivalHelper::GetFestivalFirstRoomId(story->TriggerPara), 1);
            break;
        case NStoryTriggerType::NewRoomUnlocked:
        case NStoryTriggerType::FestivalDecorationDoneNotLast:
            // Here the parameter is the room's id as text: "5" opens the dialog for room 5.
            ParseNumber(story->TriggerPara, room);
            break;
        case NStoryTriggerType::AllDecorationPlayed:
            room = 2;
            break;
        default:
            break;
    }
    Initialize(room);
}

void NMainNewRoomDialog::GoToRoom() {
    // A room that is not ready yet is not entered; the dialog closes and its hint stays.
    if (!ShownHome::IsRoomReady(m_roomId)) return CloseDialog();
    Send(NGH_TryClearNewRoomHintWhenEnterRoom::Create(m_roomId));
    Send(GoToRoomForId{.roomId = m_roomId});  // it closes all dialogs
}

void NMainNewRoomDialog::onGoRoomList() {
    if (isShowEnterRoom) return GoToRoom();
    // The list is asked for in the callback of the pop. The id is copied, so the callback does not
    // need the dialog any more.
    NUIManager::Instance()->PopDialog(
        this, [roomId = m_roomId] { NEventManager::Instance()->Send(NGH_EnterMainRoomChapterDialog::Create(roomId)); });
}

void NMainNewRoomDialog::OnClose() {
    // GoToRoom closes the dialog itself in both its cases, so nothing more is done here.
    if (entersOnClose) return GoToRoom();
    CloseDialog();
    // onGoBackToRoom calls CloseDialog directly and so goes past this effect.
    if (const auto room = NTableManager::GetRoomByID(m_roomId);
        room && room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL)
        NEventManager::Instance()->Send<FestivalRoomUnlockFx>();
}

void NMainNewFestivalRoomUnlockDialog::Initialize(int roomId) {
    // Sent before the lookup, so it goes out for an id without a row, too.
    Send(NGH_UnlockANewRoom::Create(roomId));
    const auto room = NTableManager::GetRoomByID(roomId);
    if (!room) return;
    ShowIcon(*iconImg, room);
    NLocalizeLabel::SetText(textTitle, room->Title);
    if (room->Type == NGameTableTools::ROOM_TYPE_FESTIVAL)
        ShowDecoration(NFestivalHelper::CurrentRunningFestival(), *goFestivalDecoRoot);
}
