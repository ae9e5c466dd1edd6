// Styles that come in other ways than the panel's: with a video, or by themselves after a while.
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/dialogs/NMainFurnitureGuideDialog.h"
#include "runtime/NGameRuntime.h"
#include "sdk/ShareEvents.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Furniture.h"
#include "userdata/queries/Items.h"

// Gives the player styles that were earned by a video, paid for elsewhere or waited for, and opens
// the guide to a piece of furniture. The first two go through ShowVideoStyle into the same flight
// and display as a purchase in a panel. Styles with a countdown only become owned in
// RegisterCountDownFurniture, which keeps one timer for the nearest end;
// ShowNextCountDownFinishFurniture then presents them one at a time.
static constexpr const char* kGuide = "Main_Furniture_Guide_Dialog";

void NGameHomeLogic::ListenForVideoStyles() {
    Listen<RVFurnitureWatchSuccessByNotWaitting>(
        [this](const auto& event) { ShowVideoStyle(event.furnitureGroupView, event.selectShowId, 0); });
    Listen<RVFurnitureBuySuccess>(
        [this](const auto& event) { ShowVideoStyle(event.furnitureGroupView, event.selectShowId, event.itemId); });
    Listen<CheckCountDownFurniture>([this](const auto&) { RegisterCountDownFurniture(); });
    Listen<::ShowNextCountDownFinishFurniture>([this](const auto&) { ShowNextCountDownFinishFurniture(); });
    static constexpr auto guide = [](int item) {
        const auto dialog = NUIManager::Instance()->PushDialog<NMainFurnitureGuideDialog>(kGuide);
        if (dialog) dialog->Init(item, {}, {});
    };
    Listen<ShowFurnitureGuide>([this](const auto& event) {
        bool isOwned = false;
        int furniture = 0;
        if (!NGameTableTools::IsItemFurnitureOrGroup(event.itemId, isOwned)) return;
        // After sharing, the guide waits for ShareDialogClose, but only if the item's parameter is
        // a number and that piece is unlocked by sharing. Otherwise it opens at once.
        if (event.afterSharing && ParseNumber(NTableManager::GetItemByID(event.itemId)->TypeParam, furniture) &&
            NGameTableTools::IsFurnitureShareUnlocked(furniture))
            _guideAfterSharing = event.itemId;
        else
            guide(event.itemId);
    });
    Listen<ShareDialogClose>([this](const auto& event) {
        if (_guideAfterSharing == 0 || !event.shareId.starts_with("get_furniture")) return;
        // Emptied before the main dialog is tested, so a guide that cannot open now is dropped and
        // does not turn up after a later share.
        const int item = std::exchange(_guideAfterSharing, 0);
        if (_mainDialog) guide(item);  // else a level has begun meanwhile
    });
}

// `currencyId`: what the player has paid its price with; 0: he has watched a video.
void NGameHomeLogic::ShowVideoStyle(Ref<NFurnitureGroupView> view, int style, int currencyId) {
    const auto data = view ? view->GetData() : nullptr;
    if (!data) return;
    const bool isFirst = data->selectShowIdInvalid();
    const auto before = data->decoratedFurnitureEntry();
    data->clearNewFurnitureIndex();
    view->RecordLastFurniture(before ? before->Id : 0);
    // Both holds are lifted at the end of ShowPaid's path, as after a purchase in the panel.
    Protect(true);
    HoldNews(true);
    data->decorateWith(style, true, "");
    view->SetSelected(false);
    TellPanelClosed({.furnitureGroupView = view}, isFirst);
    FurniturePrice price;
    // Nothing is taken here; the price only serves the flight. Style 2 reads its price at index 1.
    // After a video the list stays empty, and ShowPaid shows the style at once.
    if (currencyId != 0) price.push_back({currencyId, data->entry()->GetShowPriceNumByIndex(style - 1)});
    ShowPaid(*view, style, isFirst, price);
}

// --- Styles that take a while ---------------------------------------------------------------------------------------

// Those whose time has come are the player's. The next one is waited for.
void NGameHomeLogic::RegisterCountDownFurniture() {
    // Stopping the old timer first leaves at most one running, however often this is called. If
    // there is no own room on screen, none is started, and another call has to begin the wait
    // again.
    countDownWatch.Stop();
    if (!_isInCasavela || !_mainDialog || !_roomView) return;
    int next = 0;  // seconds; 0: there is none
    for (const auto& room : GetOwnedHousesData()->GetAllUnlockRoomDatas())
        for (const auto& group : room->decoratedFurnitureGroups()) {
            const auto ends = group->CountDownGetIdsDic();  // a copy: it changes
            for (const auto& [style, end] : ends) {
                // At 1000, ends of 1030, 1090, 995 and -1 give this: 995 is over, so its style
                // becomes owned and is marked -1; the old -1 is skipped; the next call comes after
                // 30 seconds.
                const int left = end - NTimeUtils::GetLocalStableTime();
                if (end < 1) continue;
                if (left > 0) {
                    next = next == 0 ? left : std::min(next, left);
                    continue;
                }
                group->addOwnedSelectShowId(style, true, "");
                group->UpdateCountDownGetIds(style, -1);
            }
        }
    BehaviourExt::Delay(*this, 0, [this] { ShowNextCountDownFinishFurniture(); });
    if (next > 0)
        countDownWatch = BehaviourExt::Delay(*this, static_cast<float>(next), [this] { RegisterCountDownFurniture(); });
}

void NGameHomeLogic::ShowNextCountDownFinishFurniture() {
    const auto dialogs = NUIManager::Instance();
    if (!_mainDialog || !dialogs->IsTop(kMainDialog) || _mainDialog->HasDecorationSelectShowing()) return;
    // Popping takes the piece out of the list, so it has to come after the tests above, or a piece
    // could be lost unseen. Each call shows one piece at most, and the next needs another call.
    const int itemId = NGameRuntime::UserData()->PopCountDownFinishFurniture();
    if (itemId > 0) dialogs->PushDialog<NMainFurnitureGuideDialog>(kGuide)->InitCountDownGetFurniture(itemId);
}
