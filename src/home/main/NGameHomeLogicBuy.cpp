// Sells the places of the room on the screen.
#include "analytics/EconomyRecords.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/offers/NFestivalIapPackageHelper.h"
#include "home/main/HomeEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/finish/NMainFurnitrueRateRewardDialog.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "resources/BundleEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/RoomProgress.h"

void NGameHomeLogic::ListenForPurchases() {
    Listen<TryBuyFurnitureGroup>([this](const auto& event) {
        if (!event.furnitureGroupView) return;
        // A purchase that wasn't confirmed only deselects the place; no TryBuyFurnitureResult
        // follows.
        if (!event.confirmed) return event.furnitureGroupView->SetSelected(false);
        const bool isBought = BuyFurnitureGroup(*event.furnitureGroupView);
        // After a success the place stays selected, because ShowBought still has to open its
        // panel.
        if (!isBought) event.furnitureGroupView->SetSelected(false);
        // The result is told after a delay, though the purchase itself is already decided and
        // booked by then.
        BehaviourExt::Delay(*this, 3, [this, isBought] { Send(TryBuyFurnitureResult::Create(isBought)); });
    });
    Listen(&NGameHomeLogic::OnObtainFurniture);
    Listen(&NGameHomeLogic::OnRoomFirstDecoration);
    Listen<DecorateRateRewardAppear>([this](const auto&) { _decorateRateRewardAppear = true; });
    Listen(&NGameHomeLogic::OnFurDecoPanelClosed);
    // Shows the progress that OnFurDecoPanelClosed held back for a story; 0 means that none waits.
    // The story state is asked again after the short delay, as another one may have begun, and
    // then the id stays for the next event. Taking the id out with exchange keeps the two
    // listeners below from showing it twice.
    const auto showHeldProgress = [this] {
        BehaviourExt::Delay(*this, 0.1f, [this] {
            if (_furGroupThatJustSelected == 0 || IsStoryBusy()) return;
            ShowFurDecorationBar(std::exchange(_furGroupThatJustSelected, 0));
        });
    };
    Listen<StoryEnd>([showHeldProgress](const auto&) { showHeldProgress(); });
    // The story that was to come may have been kept back.
    Listen<NotifyTriggerStoryLater>([showHeldProgress](const auto& event) {
        if (!event.isStart) showHeldProgress();
    });
    Listen(&NGameHomeLogic::OnProcessFurnitureGroupSpecialWay);
    Listen<CheckCoinEnoughUnlockAllMainFur>([](const auto& event) {
        const long long price = NGameTableTools::GetAllMainRoomLockFurConsumeCoinTotalNum();
        const long long left = NGameRuntime::UserData()->GetCoins() - price;
        // The second value goes below zero when coins are short: 500 coins against a price of 800
        // give false and -300. With nothing left to buy the answer is true whatever the player
        // owns.
        if (event.callBack) event.callBack(price < 1 || left >= 0, left);
    });
}

// Returns true as soon as the place is paid for and booked; the flight of the coins and the panel
// come later, through ShowBought.
bool NGameHomeLogic::BuyFurnitureGroup(NFurnitureGroupView& view) {
    const auto data = view.GetData();
    if (!data || !data->unlocked()) return false;
    const FurniturePrice price = PriceOf(data->entry());
    if (price.empty()) LogError("Furniture group has wrong price type!");
    // Set before paying and taken back on each way out: here if the payment fails, otherwise at
    // the start of ShowBought.
    Protect(true);
    if (!BuyItemDatas(price, "furniture_group")) {
        Protect(false);
        return false;
    }

    // It is the player's at once: he may quit while his coins fly.
    HoldNews(true);
    const std::string costType = CostTypeOf(price);
    // Sent before decorate(), so the count of owned furniture is read before this place is booked.
    Send(NGB_BuyFurnitureGroup{.costType = costType,
                               .costNum = price[0].PriceNum,
                               .costGem = price.size() > 1 ? price[1].PriceNum : 0,
                               .furnitureGroupId = data->id(),
                               .times = data->roomData().FurnitureOwnedCount()});
    data->decorate(costType);
    Send(PlaySound::Create("ui_furniture_group_buy"));
    view.HideGift();
    // The callback holds a Ref instead of the plain reference, since the room may be replaced
    // during the flight. ShowBought tests it.
    Fly(price, view, [this, bought = Ref<NFurnitureGroupView>(&view)] { ShowBought(bought); });
    return true;
}

void NGameHomeLogic::ShowBought(Ref<NFurnitureGroupView> view) {
    // Comes before every return, as BuyFurnitureGroup left the protection on.
    Protect(false);
    const auto data = view ? view->GetData() : nullptr;
    // The view is gone and no panel will open, so the held announcements are released here.
    if (!data) return HoldNews(false);
    if (IsTrue<BuyFurnitureGroupSuccess>(data->roomData().id(), data->id())) {  // a festival shows its gift by itself
        HoldNews(false);
        return view->SetSelected(false);
    }
    // During an intro, and for places whose row has IsUseDefault 1, the icon is left as it is.
    if (!NIntroManager::Instance()->IsIntroRunning && data->entry()->IsUseDefault != 1) {
        view->PlayIconDisappearAnimForFirstTime();
        view->pauseUpdateIcon = true;
    }
    // No style is tried on, and the last argument marks the place as just bought. The news stays
    // held on this path, unlike on the two returns above.
    SelectFurnitureGroup(*view, {}, true);
}

// --- How far the room is -------------------------------------------------------------------------------------------

void NGameHomeLogic::OnFurDecoPanelClosed(const FurDecoPanelClosed& event) {
    // Cleared before the checks, so it is reset even when the panel closes in a friend's home.
    _decorateRateRewardAppear = false;
    const auto room = _isInCasavela ? GetRoomData() : nullptr;
    if (!room) return;
    if (event.isFirstSelectFurniture && event.furGroupData) {
        // While a story is busy only the id is kept; the listeners for the end of a story show the
        // progress later.
        if (IsStoryBusy())
            _furGroupThatJustSelected = event.furGroupData->id();
        else
            ShowFurDecorationBar(event.furGroupData->id());
    } else if (room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL)) {
        Send<FestivalTryShowNewUnlock>();
    }
}

// The last piece is celebrated instead.
void NGameHomeLogic::ShowFurDecorationBar(int groupId) {
    const auto group = NTableManager::GetFurnitureGroupByID(groupId);
    const auto room = GetRoomData();
    if (!group || !room || NIntroManager::Instance()->IsIntroRunning || room->IsOfType(NGameTableTools::ROOM_TYPE_PET))
        return;
    const bool isFestival = room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL);
    // The two kinds of room are complete by different measures: a festival room by the number of
    // pieces owned, any other when each place is decorated and has its style chosen.
    if (isFestival ? room->IsFurnitureOwnedCountEnough() : room->AllDecoratedAndSelectId()) return;
    if (NFestivalIapPackageHelper::IfShowFurniturePackageDialog()) return;  // it comes in a moment
    // A festival room hears of possible unlocks with or without the bar, while
    // FurnitureSetAnimPlayed follows only a bar that was shown. The lambda captures just the flag
    // and not this object, so the dialog can run it independently. The returns above send neither
    // event.
    const auto tell = [isFestival](bool isShown) {
        const auto bus = NEventManager::Instance();
        if (isFestival) bus->Send<FestivalTryShowNewUnlock>();
        if (isShown) bus->Send<FurnitureSetAnimPlayed>();
    };
    // With IsBeautyOn at 1 the bar is due for each place, otherwise only for a place whose row has
    // IsUnlockCondition 1.
    const bool isDue = NGameRuntime::Feature()->IsBeautyOn == 1 || group->IsUnlockCondition == 1;
    if (!isDue) return tell(false);
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Furnitrue_Rate_Reward_Dialog");
    // The events wait for the dialog's callback; the bool it passes makes no difference.
    if (const auto progress = dialog.As<NMainFurnitrueRateRewardDialog>()) progress->Init([tell](bool) { tell(true); });
}

// --- Furniture that is got in other ways ----------------------------------------------------------------------------

// Which no price buys at all, or only that of another event.
static bool IsSpecial(int stylePriceType) { return stylePriceType == 2 || stylePriceType == 5 || stylePriceType == 6; }

// Its place tells of it until it was looked at.
void NGameHomeLogic::OnObtainFurniture(const ObtainFurniture& event) {
    const auto row = NGameTableTools::FindGroupForFurniture(event.furnitureId);
    // Asks the player's own houses and not GetOwnedHousesData(), which would be the friend's
    // during a visit.
    const auto data = row ? NGameRuntime::UserData()->ownedHouses().GetFurGroupDataById(row->Id) : nullptr;
    if (!data) return LogError("房间未解锁，请更新状态");
    const int style = data->GetSelectShowIdByFurId(event.furnitureId);
    // Styles count from 1, while the row and the marks for new furniture count from 0: style 3 is
    // index 2. A value below 1 has no index and ends here.
    if (style < 1 || !IsSpecial(row->GetShowPriceTypeByIndex(style - 1))) return;
    data->addNewFurnitureIndex(style - 1);
    // Sent after the mark is set, so a listener that reads the place finds it.
    Send(FrunitureGroupViewUpdate::Create(row->Id));
}

void NGameHomeLogic::OnProcessFurnitureGroupSpecialWay(const ProcessFurnitureGroupSpecialWay& event) {
    FurnitureGroupGetWay way{};
    if (!event.specialType.empty()) ParseEnum(event.specialType, way);
    // Neither a missing way nor an achievement can be answered by a package, so those two skip the
    // question.
    const bool isSold = way != FurnitureGroupGetWay::_null && way != FurnitureGroupGetWay::achievement_reward;
    // When a package answers, it has been given the callback, so this method returns without
    // calling it.
    if (isSold &&
        Ask(OpenDialogIfPackageIsOnSale{
            .type = way, .packId = event.specialParam, .callback = event.callback, .showDialog = event.showDialog}))
        return;
    if (event.showDialog && way != FurnitureGroupGetWay::achievement_reward)
        Send(PromptShowTip::Create("TID_CODE_FURNITURE_LOCKED"));
    // Reached whenever no package took over, with or without the tip, so the caller always learns
    // that it got nothing.
    if (event.callback) event.callback(false);
}

// The second room is the first that has something to show in decoration mode.
void NGameHomeLogic::OnRoomFirstDecoration(const RoomFirstDecoration& event) {
    const auto houses = NTableManager::GetHouse().entries();
    const bool isKnown = NIntroManager::IsGroupFinished(IntroGroup::IntroRoomModelAndBlueprint) ||
                         NIntroManager::IsGroupFinished(IntroGroup::IntroRoomModelAndBlueprintMaster);
    // The room count is tested before index 1, the second room, is read.
    if (!_mainDialog || isKnown || houses.empty() || houses[0].RoomCount < 2 ||
        event.data->id() != houses[0].GetRoomByIndex(1))
        return;
    // The flag is stored before the dialog updates its red point. LoadEnterRoom sets it back to
    // false once the player's current room belongs to the second house.
    NGameRuntime::UserData()->ValueKeyData().SetValue(NValueKeyData::KeyDecorationModel, true);
    _mainDialog->UpdateDecorationModelRedPoint();
}
