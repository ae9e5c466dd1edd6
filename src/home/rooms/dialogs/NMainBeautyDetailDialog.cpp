/*
 * Fills a dialog with the state of the player's current room: its beauty against what the next
 * room needs, its furniture groups and the wealth of the home. OnStart writes all of it once. Only
 * the button for keeping a festival room is worked out again later, when a FestivalEnd event
 * comes. The other buttons lead on to the help, the ranking and the dialog for keeping the room.
 */
#include "home/rooms/dialogs/NMainBeautyDetailDialog.h"

#include "core/time/RoutineManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Home.h"

DESCRIBE(NMainBeautyDetailDialog) {
    FIELD(goDecorated);
    FIELD(goNotDecorated);
    FIELD(imgDecorated);
    FIELD(imgNotDecorated);
    FIELD(txtFurAllCollected);
    FIELD(txtFurProgress);
    FIELD(txtWealth);
    FIELD(txtBeautyProgress);
    FIELD(txtBeautyDesc);
    FIELD(ButtonRank);
    FIELD(festivalReserveGo);
    HANDLER(OnHelp);
    HANDLER(OnRank);
    HANDLER(OnClickFestivalKeep);
}

SAMPLE(Main_Beauty_Detail_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Beauty_Help_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NMainBeautyDetailDialog::OnStart() {
    Listen<FestivalEnd>([this](const auto&) { UpdateFestivalReserveUi(); });
    NOwnedHousesData& houses = NGameRuntime::UserData()->ownedHouses();
    const auto room = houses.currentRoom();
    const auto row = room ? room->entry() : nullptr;
    // Without a room or its table row the template stays as it is, but the listener above is
    // already in place.
    if (!row) return;
    // For a pet's room both pairs below stay hidden, though the bar still gets its value.
    const bool isPet = row->Type == NGameTableTools::ROOM_TYPE_PET, isDone = room->decorated();
    goDecorated->SetActive(!isPet && isDone);
    goNotDecorated->SetActive(!isPet && !isDone);
    const auto bar = isDone ? imgDecorated : imgNotDecorated;
    imgDecorated->sceneObject().SetActive(!isPet && isDone);
    imgNotDecorated->sceneObject().SetActive(!isPet && !isDone);

    const int beauty = room->beautyValue(), needed = row->BeautyNextRoom;
    const bool isMost = room->IsBeautyMax();
    // A need below 1 counts as met, which also keeps the division below from dividing by zero.
    // With 120 points of 200 the bar stands at 0.6 and the text is "120 / 200"; once it is enough,
    // the bar is full and the text is the 120 alone.
    const bool isEnough = isMost || needed < 1 || room->IsBeautyEnough() || NOwnedHousesData::isRoomTheLastOne(row);
    bar->SetValue(isEnough ? 1 : static_cast<float>(beauty) / static_cast<float>(needed));
    txtBeautyProgress->SetText(isEnough ? NumberText(beauty) : Format("{0} / {1}", beauty, needed));
    const bool isFestival = row->Type == NGameTableTools::ROOM_TYPE_FESTIVAL;
    // The text for the maximum is the same for all types of room. Otherwise a festival room that
    // is short of points gets TID_CODE_FESTIVAL_STYLE_POINTS_SINGLE_ROOM_DESC_1.
    NLocalizeLabel::SetText(txtBeautyDesc, isMost ? "TID_UI_STYLE_POINTS_SINGLE_ROOM_DESC_3"
                                                  : Format("TID_{0}STYLE_POINTS_SINGLE_ROOM_DESC_{1}",
                                                           isFestival ? "CODE_FESTIVAL_" : "UI_", isEnough ? 2 : 1));
    txtWealth->SetText(NumberText(houses.GetWealthValue()));

    const int owned = room->GetOwnedFurGroupCount(true), all = NGameTableTools::GetFurGroupCount(row->Id);
    // Both labels get the same text and one of them is shown: 4 of 9 groups shows txtFurProgress,
    // 9 of 9 txtFurAllCollected.
    for (const auto& [label, isShown] : {std::pair{txtFurProgress, owned != all}, {txtFurAllCollected, owned == all}}) {
        label->SetText(Format("{0}/{1}", owned, all));
        label->sceneObject().SetActive(isShown);
    }
    ButtonRank->SetActive(NGameRuntime::Feature()->IsRank == 1 && NNewFeatureUtils::IsFeatureUnlocked("rank"));
    UpdateFestivalReserveUi();
}

// The room of a festival can be kept for ever.
void NMainBeautyDetailDialog::UpdateFestivalReserveUi() {
    // The answer is read right after Send, so it has to come while Send runs. If none comes, the
    // button stays hidden.
    bool canBeKept = false;
    Send(FestivalInGetCurRoomData::Create(
        [&](Found<NRoomData> room) { canBeKept = room && !room->IsFestivalRoomReserve(); }));
    festivalReserveGo->SetActive(canBeKept);
}

void NMainBeautyDetailDialog::OnHelp() { NUIManager::Instance()->PushDialogIfNotExist("Main_Beauty_Help_Dialog"); }

void NMainBeautyDetailDialog::OnRank() {
    NUIManager::Instance()->PushDialogIfNotExist("Main_Rank_Dialog");
    // The ranking is pushed first and this dialog goes half a second later.
    RoutineExtensions::DoDelay(Bind(this, [this] { CloseDialog(); }), 0.5f);  // also when it is covered whole
}

void NMainBeautyDetailDialog::OnClickFestivalKeep() {
    CloseDialog();
    if (const auto room = ShownHome::OwnRoom()) NFestivalHelper::ShowRoomKeepDialog(*room);
}
