/*
 * Shows the piece just set as progress on a bar and leads on to the chest it may have earned. Init
 * puts everything at the state before that piece and starts Fill, which moves the bar up. From
 * there either OpenChest plays a chest and the reward dialog follows, whose end closes this one,
 * or the dialog closes after a short look. The caller hears through ClosedEvent, with isReward,
 * how it went.
 */
#include "home/rooms/finish/NMainFurnitrueRateRewardDialog.h"

#include <algorithm>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainRoomCompleteRewardDialog.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/RewardRow.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

DESCRIBE(NMainFurnitureRateRewardAnimation) {}

DESCRIBE(NMainFurnitrueRateRewardDialog) {
    FIELD(progressText);
    FIELD(descText);
    FIELD(sliderProgress);
    FIELD(sliderProgresslight);
    FIELD(sliderProgressEndLight);
    FIELD(checkObj);
    FIELD(chestList);
    FIELD(goNormalChestAnimation);
    FIELD(goSpecialChestAnimation);
    FIELD(goTipParent);
    FIELD(tipObjs);
    FIELD(rewards);
    OPTIONAL_FIELD(tipPts);
    HANDLER(PlayRewardSound);
}

// Furnishes the first `places` groups of the player's own room: 3 fills groups 0 to 2 and stops at
// the fourth.
static void OpenAfter(const char* name, int places) {
    const auto room = ShownHome::OwnRoom();
    for (const auto& group : room->furnitureGroups()) {
        if (places-- <= 0) break;
        group->unlock(false);
        group->decorate("");
        group->decorateWith(1, false, "");
    }
    NUIManager::Instance()->PushDialog<NMainFurnitrueRateRewardDialog>(name)->Init({});
}
SAMPLE(Main_Furnitrue_Rate_Reward_Dialog) { OpenAfter(name, 3); }
SAMPLE(Main_Furnitrue_Rate_Reward_Dialog, half) { OpenAfter(name, 4); }
SAMPLE(Main_Furnitrue_Rate_Reward_Dialog, almost) { OpenAfter(name, 7); }
SAMPLE(Main_Furnitrue_Rate_Reward_Dialog, done) { OpenAfter(name, 8); }

void NMainFurnitureRateRewardAnimation::PlayWithCallback(std::function<void()> finishCallback) {
    const auto player = GetComponent<ClipPlayer>();
    PlayAnimation(player ? player->defaultClip : "", std::move(finishCallback));
}

void NMainFurnitrueRateRewardDialog::Init(std::function<void(bool isReward)> closeCallback) {
    // Added before the early return below, so a missing room is reported too, with isReward still
    // false. The flag is read at closing time, not now.
    ClosedEvent.Add([this, closeCallback = std::move(closeCallback)] {
        if (closeCallback) closeCallback(isReward);
    });
    goNormalChestAnimation->sceneObject().SetActive(false);
    goSpecialChestAnimation->sceneObject().SetActive(false);
    const auto room = ShownHome::OwnRoom();
    if (!room || !room->entry()) return CloseDialog();

    // It starts without the piece that was set just now.
    const int count = room->ConditionalFurnitureOwnedCount(), total = room->ConditionalFurnitureNextRoom();
    // The count already includes the new piece: with 4 of 8 the bar starts at 3/8 = 0.375 and runs
    // to 0.5. With nothing owned it starts at 0.
    const int before = std::max(count - 1, 0);
    ShowProgress(before, total);
    ShowFill(RoomChests::FillOf(before, total));
    RoomChests::Place(chestList, sliderProgress->rect(), *room, false);
    // Needs the markers where Place has put them, since the tip is moved to one of them.
    InitRewardTip(*room);

    // From 0 on a chest is owed. Then the tip goes, decorating ends and the dialog gets another
    // closing clip.
    const int chest = room->RoomDecorationProgress();
    if (chest >= 0) {
        tipObjs->SetActive(false);
        Send<ForceExitDecorationMode>();
        CloseWith("Main_Furnitrue_Rate_Reward_disappear3", ButtonSound::None);
        Send<DecorateRateRewardAppear>();
    }
    StartRoutine(Fill(RoomChests::FillOf(before, total), count, total, chest));

    const bool isFestival = room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL);
    // A main room with no next one is the last. The description is left out for it, for a reserved
    // festival room and for rooms that go by beauty, which a festival room never does.
    const bool isLast = room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN) && room->entry()->NextRoom <= 0;
    const bool goesByBeauty = !isFestival && NGameRuntime::Feature()->IsBeautyOn == 1;
    NLocalizeLabel::SetText(descText, isFestival ? "TID_UI_FESTVIAL_DESIGN_PROGRESS" : "TID_UI_DESIGN_PROGRESS");
    descText->sceneObject().SetActive(!isLast && !goesByBeauty && !room->IsFestivalRoomReserve());
}

// --- The bar --------------------------------------------------------------------------------------------------------

void NMainFurnitrueRateRewardDialog::ShowProgress(int count, int total) {
    progressText->SetText(Format("{0}/{1}", count, total));
}

void NMainFurnitrueRateRewardDialog::ShowFill(float fill) {
    sliderProgress->fillAmount = sliderProgresslight->fillAmount = fill;
    sliderProgressEndLight->transform().SetLocalPosition({GetSliderEndLightPos(fill), 0, 0});
}

float NMainFurnitrueRateRewardDialog::GetSliderEndLightPos(float fill) const {
    constexpr float behindTheEnd = 29;
    // Counted from the middle of the bar: at a width of 400 and a fill of 0.75 it is 400 * 0.25 -
    // 29 = 71.
    return sliderProgress->rect().Size().x * (fill - 0.5f) - behindTheEnd;
}

Routine NMainFurnitrueRateRewardDialog::Fill(float from, int count, int total, int chest) {
    static constexpr float untilStart = 0.16f, aLook = 1;
    co_await Seconds(untilStart);
    const double start = Time::now;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        // Goes by the clock and not by frames, and is capped at 1, so the last round lands on the
        // new fill.
        part = std::min(static_cast<float>(Time::now - start) / progressTime, 1.0f);
        ShowFill(Lerp(from, RoomChests::FillOf(count, total), part));
        // The number jumps once 0.3 of the way is done, about 0.09 seconds after the bar starts.
        if (part > 0.3f) ShowProgress(count, total);
    }
    if (chest >= 0) {
        OpenChest(chest, count == total);
        co_return;
    }
    co_await Seconds(aLook);
    OnClose();
}

// What is in the next chest, and how many pieces it takes, stands below it.
void NMainFurnitrueRateRewardDialog::InitRewardTip(const NRoomData& room) {
    tipObjs->SetActive(false);
    const bool hasAny = RoomChests::HasAny(room);
    checkObj->SetActive(hasAny);
    goTipParent->SetActive(hasAny);
    if (!hasAny) return;
    const auto steps = NGameTableTools::GetRoomProgressList(&room);
    const int count = room.ConditionalFurnitureOwnedCount();
    // The new piece is counted here, so a milestone just reached is skipped and the tip shows the
    // one after it. This takes the steps to be in rising order.
    const auto next = std::find_if(steps.begin(), steps.end(), [&](const auto& step) { return step.count > count; });
    if (next == steps.end()) return;
    auto items = NChestUtils::GenerateChestItems(room.entry()->GetProgressChestByIndex(next->step));
    if (items.empty()) return;
    tipObjs->SetActive(true);
    if (items.size() <= tipPts.size()) tipObjs->FindRect()->SetAnchoredPosition(tipPts[items.size() - 1]);
    if (const auto marker = static_cast<size_t>(next - steps.begin()); marker < chestList.size()) {
        Vector3 place = goTipParent->transform().LocalPosition();
        // The tip is laid out to point at checkObj, so it moves by the distance from there to the
        // marker. This adds to the current place; a second call would move it again.
        place.x += chestList[marker]->transform().LocalPosition().x - checkObj->transform().LocalPosition().x;
        goTipParent->transform().SetLocalPosition(place);
    }
    rewards->Show(std::move(items));
}

// --- The chest ------------------------------------------------------------------------------------------------------

void NMainFurnitrueRateRewardDialog::OpenChest(int chest, bool isLast) {
    const auto room = ShownHome::OwnRoom();
    const auto& animation = isLast ? goSpecialChestAnimation : goNormalChestAnimation;
    animation->sceneObject().SetActive(true);
    // Place gives the final milestone no marker, so there is none to reset for it. The -1 keeps
    // the chest's picture.
    if (room && !isLast) {
        const auto steps = NGameTableTools::GetRoomProgressList(room);
        for (size_t i = 0; i < std::min(steps.size(), chestList.size()); ++i)
            if (steps[i].step == chest) chestList[i]->SetStatus(false, -1);
    }
    PlayAnimation("Main_Furnitrue_Rate_Reward_disappear2");
    animation->PlayWithCallback(Bind(this, [this] { OnShowRewardCallBack(); }));
}

void NMainFurnitrueRateRewardDialog::OnShowRewardCallBack() {
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainRoomCompleteRewardDialog>("Main_Room_Complete_Reward_Dialog");
    if (!dialog) return OnClose();  // the chest is paid when the save is read again
    for (const auto& chest : {goNormalChestAnimation, goSpecialChestAnimation}) chest->sceneObject().SetActive(false);
    Send<HomeHideMainBeauty>();
    // Set before Init, which can close the reward dialog straight away when no chest is owed any
    // more. Set later, the call could be missed and this dialog would stay.
    dialog->closeCallBack = Bind(this, [this](bool isGranted) {
        isReward = isGranted;
        OnClose();
    });
    dialog->Init();
}

void NMainFurnitrueRateRewardDialog::PlayRewardSound() {
    const auto room = ShownHome::OwnRoom();
    if (!room || !room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL)) PlaySound("ui_chest_claim");
}
