/*
 * Carries a place in the room from the tap to the finished furniture, driven by events on the bus.
 * SelectFurnitureGroup opens a panel for choosing a style or for buying, depending on what the
 * place's data says. OnTryBuy charges for the place and then opens the choice of styles;
 * OnFinishSelect charges for a style and hands over to ShowChosen. Two states span these steps:
 * Protect keeps pop-ups away while something is paid or shown, and HoldNews delays the news of
 * opened rooms until a style is settled. A new way out of a step has to release what that step has
 * taken.
 */
#include "home/main/RoomDecorator.h"

#include <memory>

#include "core/time/BehaviourExt.h"
#include "engine/template/Template.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/ResourceEvents.h"
#include "ui/SoundEvents.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Stories.h"

DESCRIBE(RoomDecorator) { FIELD(roomParentNode); }

void RoomDecorator::OnStart() {
    Listen<HomeSelectFurnitureGroup>([this](const auto& event) { SelectFurnitureGroup(*event.view, {}, false); });
    Listen<NGH_OpenSelectFurniturePanel>([this](const auto& event) { OpenSelectFrunitureId(event.itemId); });
    Listen(&RoomDecorator::OnTryBuy);
    Listen(&RoomDecorator::OnFinishSelect);
}

// --- Panels ---------------------------------------------------------------------------------------------------------

template <class Panel>
Ref<Panel> RoomDecorator::Open(const std::string& path) {
    // A panel is made once for each path and then reused. When the template can't be made the
    // entry stays empty, so the next call tries again and this one returns none.
    auto& panel = panels[path];
    if (!panel)
        if (const auto made = Template::Instantiate(path, &sceneObject()))
            panel = made->GetComponent<NDecorationPanelBase>();
    if (panel) panel->sceneObject().SetActive(true);
    return panel.template As<Panel>();
}

// The panel must be initialized before this, since its show animation starts here. Listeners hear
// of it twice: before the animation, and when it has ended.
void RoomDecorator::Present(NDecorationPanelBase& panel, int groupId) {
    Send(MainDecorationBuyWillOpen::Create(groupId));
    panel.PlayShowAnimation(Bind(this, [this, groupId] { Send(MainDecorationBuyOpened::Create(groupId)); }));
}

// A decorated place gets the choice of styles, an unlocked one the offer to buy. For a locked one
// no panel opens, though FurnitureSelectDialogOpened has been sent by then.
void RoomDecorator::SelectFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture, bool isBuy) {
    const auto data = view.GetData();
    const auto group = data ? data->entry() : nullptr;
    if (!group) return;
    const int groupId = group->Id;
    Send<FurnitureSelectDialogOpened>();
    if (data->decorated()) {
        // The number of styles on offer chooses the template: with three it is
        // Main_Decoration_Select_Dialog_3. A count without a template opens nothing.
        const auto panel = Open<NDecorationSelectPanel>(
            Format("Dialogs/Main_Decoration_Select_Dialog_{0}", data->availableSelectShowIds().size()));
        if (!panel) return;
        Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(true));
        panel->initialize(view, isBuy);
        Present(*panel, groupId);
        // This comes half a second after the call, however long the show animation takes.
        BehaviourExt::Delay(*this, 0.5f, [this, groupId] { Send(MainDecorationSelectOpened::Create(groupId)); });
        if (furniture) panel->selectFurniture(furniture);
    } else if (data->unlocked()) {
        // A special price decides before the number of its parts does; of the others, two parts or
        // more take the template with _2.
        const auto panel = Open<NDecorationBuyPanel>(
            NGameTableTools::IsSpecialPriceType(group) ? "Dialogs/Main_Decoration_Buy_Special_Dialog"
            : PriceOf(group).size() > 1                ? "Dialogs/Main_Decoration_Buy_Dialog_2"
                                                       : "Dialogs/Main_Decoration_Buy_Dialog");
        if (!panel) return;
        panel->initialize(view);
        Present(*panel, groupId);
    }
}

// Goes from the item to its furniture, on to the group, and to that group's view in the room on
// the screen. If one link is missing nothing happens, for instance when the piece belongs to a
// group that this room doesn't show.
void RoomDecorator::OpenSelectFrunitureId(int itemId) {
    const auto furniture = NGameTableTools::GetFurnitureEntryFromItemId(itemId);
    const auto group = furniture ? NGameTableTools::FindGroupForFurniture(furniture->Id) : nullptr;
    const auto room = roomParentNode->GetComponentInChildren<NRoomView>();
    const auto view = group && room ? room->GetFurnitureGroupView(group->Id) : nullptr;
    if (view) BehaviourExt::Delay(*view, 0, [this, view, furniture] { SelectFurnitureGroup(*view, furniture, false); });
}

// --- Buying a place -------------------------------------------------------------------------------------------------

void RoomDecorator::OnTryBuy(const TryBuyFurnitureGroup& event) {
    static constexpr const char* currencyNames[] = {"coin", "gem", "", "ticket", "candy", "pets"};
    const Ref<NFurnitureGroupView> view = event.furnitureGroupView;
    const auto data = view ? view->GetData() : nullptr;
    if (!data) return;
    const FurniturePrice price = PriceOf(data->entry());
    Protect(true);
    // BuyItemDatas has to stay last, because it takes the money: an unconfirmed purchase, a locked
    // place or a friend's home must end the test before it is reached.
    if (!event.confirmed || !data->unlocked() || !ShownHome::Get().isOwn || !BuyItemDatas(price, "furniture_group")) {
        view->SetSelected(false);
        return Protect(false);
    }

    // It is the player's at once: he may quit while his coins fly.
    HoldNews(true);
    // A price in several parts is recorded as candy_gem. A single one takes the name at its
    // PriceType, so the order of the table must follow that numbering: 3 gives ticket.
    data->decorate(price.size() > 1 ? "candy_gem" : currencyNames[data->entry()->PriceType]);
    Send(PlaySound::Create("ui_furniture_group_buy"));
    view->HideGift();
    // The view is looked up again when the flight ends, since the room may have changed meanwhile.
    // Protection ends first, so that it is lifted on each way out below.
    Fly(price, *view, [this, view] {
        Protect(false);
        const auto data = view ? view->GetData() : nullptr;
        if (!data) return HoldNews(false);
        bool isGift = false;
        // The answer is written into a local variable, so a listener must give it before Send
        // returns. For a gift no choice of styles follows, and the news is let go here.
        Send(BuyFurnitureGroupSuccess::Create(data->roomData().id(), data->id(), [&](bool isSo) { isGift = isSo; }));
        if (isGift) {
            HoldNews(false);
            return view->SetSelected(false);
        }
        if (!NIntroManager::Instance()->IsIntroRunning && data->entry()->IsUseDefault != 1) {
            view->PlayIconDisappearAnimForFirstTime();
            view->pauseUpdateIcon = true;
        }
        // The news stays held while the player chooses; OnFinishSelect releases it, or the end of
        // this object.
        SelectFurnitureGroup(*view, {}, true);
    });
}

// --- Choosing a style -----------------------------------------------------------------------------------------------

void RoomDecorator::OnFinishSelect(const FinishDecorationSelect& event) {
    const Ref<NFurnitureGroupView> view = event.furnitureGroupView;
    const auto data = view ? view->GetData() : nullptr;
    if (!data) return;
    const int style = event.selectShowId;
    // Both are read before decorateWith changes the data; afterwards the old style could no longer
    // be told from the new one.
    const bool isFirst = data->selectShowIdInvalid(), isSame = data->selectShowId() == style;
    data->clearNewFurnitureIndex();
    // Nothing is bought here: the player backed out, or confirmed the style that already stands.
    // Only in the first case may another style be on view, so only then is the furniture drawn
    // anew from the data.
    if (!event.confirmed || isSame) {
        Send(BeautyChangedDueToFurnitureGroupSelection::Create(0));
        Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
        ClosePanel(event, false);
        if (!isSame) view->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::NONE);
        return HoldNews(false);
    }

    const auto before = data->decoratedFurnitureEntry();
    view->RecordLastFurniture(before ? before->Id : 0);
    const bool isOwned = data->hasOwnedSelectShowId(style);
    // A style that is owned has an empty price and must go round BuyItemDatas, which answers false
    // to an empty one. When the money doesn't suffice, the panel stays open and nothing has
    // changed yet.
    const FurniturePrice price = isOwned ? FurniturePrice() : PriceOfStyle(data->entry(), style);
    if (!isOwned && !BuyItemDatas(price, "furniture")) return;  // the place where there is more has opened

    Protect(true);
    // After a fresh purchase of the place the news is held already, and this call does nothing.
    HoldNews(true);
    data->decorateWith(style, false, "");
    Send<UpdateDecorationProcess>();
    ClosePanel(event, isFirst);
    const std::function<void()> show = Bind(this, [this, view, isFirst] { ShowChosen(view, isFirst); });
    // Fly would never call back for an empty price, so what costs nothing is shown at once.
    if (price.empty() || price[0].PriceNum == 0) return show();
    // Whoever handles BuyFurnitureSuccess has to call `callback`, as ShowChosen is what lifts the
    // protection. The event counts styles from 0: style 3 is sent as 2.
    Fly(price, *view, [this, show, roomId = data->roomData().id(), groupId = data->id(), style] {
        Send(BuyFurnitureSuccess{
            .roomId = roomId, .furnitureGroupId = groupId, .selectShow = style - 1, .callback = show});
    });
}

// The caller must have checked the view. The event is copied into the delayed call, because the
// reference is no longer valid half a second later.
void RoomDecorator::ClosePanel(const FinishDecorationSelect& event, bool isFirst) {
    event.furnitureGroupView->SetSelected(false);
    if (const auto panel = event.panel ? event.panel->GetComponent<NDecorationPanelBase>() : nullptr)
        panel->PlayHideAnimation();
    BehaviourExt::Delay(*this, 0.5f, [this, event, isFirst] {
        if (event.furnitureGroupView)
            Send(FurDecoPanelClosed::Create(event.isBuy, isFirst, event.furnitureGroupView->GetData()));
    });
}

// Last step of a choice, reached directly or through BuyFurnitureSuccess. If the view or its data
// is gone, both holds are released at once.
void RoomDecorator::ShowChosen(Ref<NFurnitureGroupView> view, bool isFirst) {
    static constexpr float aLook = 1.5f, aShortLook = 0.5f;  // before anything else comes
    const auto data = view ? view->GetData() : nullptr;
    if (!data) {
        HoldNews(false);
        return Protect(false);
    }
    const auto now = data->decoratedFurnitureEntry();
    if (isFirst) Send(NGH_FirstFurnitureSetInFurnitureGroup::Create(now));
    Send(CheckPlayRoomAllFinish::Create(data->id()));
    HoldNews(false);
    view->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::FULL);

    const int beauty = NGameRuntime::Feature()->IsBeautyOn > 0 ? data->beautyValueDelta() : 0;
    if (beauty > 0)
        Send(UserAddItemWithAnim{
            .item = ItemType::BEAUTY, .count = beauty, .slot = "select", .startPos = view->GetIconWorldPos()});
    Send(NGH_ChangeFurniture::Create(data->previousFurnitureEntry(), now, data->roomData().beautyValue()));
    const bool isInStory = (data->id() == 113 || data->id() == 117) && NGameTableTools::HasFirstFurStory();
    // Another style without a gain in beauty waits 0 seconds. A first style, or one that gains
    // beauty, waits 1.5, but only 0.5 in groups 113 and 117 while there is a story for the first
    // furniture.
    BehaviourExt::Delay(*this,
                        !isFirst && beauty < 1 ? 0
                        : isInStory            ? aShortLook
                                               : aLook,
                        [this] {
                            bool isCelebrating = false;  // the end of that releases the screen
                            Send(IsPlayingAllFinishAnim::Create([&](bool isSo) { isCelebrating = isSo; }));
                            if (isCelebrating) return;
                            Protect(false);
                            Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
                        });
}

// --- Paying ---------------------------------------------------------------------------------------------------------

// All of it or nothing; then the place opens where there is more.
bool RoomDecorator::BuyItemDatas(const FurniturePrice& price, const std::string& slot) {
    // All parts are checked before the first is paid. For 50 coins and 3 gems, a player with 80
    // coins and 2 gems sees the shop for gems and keeps his coins. A part that costs 0 passes and
    // isn't charged; an empty price returns false.
    for (const auto& part : price) {
        if (Wallet::Balance(part.ItemId) >= part.PriceNum) continue;
        Wallet::ShowItemShop(part.ItemId);
        return false;
    }
    for (const auto& part : price)
        if (part.PriceNum > 0) Wallet::Pay(part.ItemId, part.PriceNum, slot);
    return !price.empty();
}

// What was paid flies from its counters to the place.
void RoomDecorator::Fly(const FurniturePrice& price, const NFurnitureGroupView& view, std::function<void()> callback) {
    // The flights share one counter, which outlives this call, and the last to end runs the
    // callback. With two parts the first leaves 1 and the second 0. The price must not be empty.
    const auto left = std::make_shared<size_t>(price.size());
    for (const auto& part : price)
        Send(FlyUserResourceAnim{.itemId = part.ItemId,
                                 .fromPos = view.GetIconWorldPos(),
                                 .count = part.PriceNum,
                                 .onFinish = Bind(this,
                                                  [left, callback] {
                                                      if (--*left == 0) callback();
                                                  }),
                                 .isReverse = true,
                                 .delayHideFlyEffect = 0.2f});
}

void RoomDecorator::Protect(bool isProtected) { Send(NGH_ProtectMainDialogFromInterrupting::Create(isProtected)); }

// Only a change is sent, so repeated calls do no harm, and OnDestroyed sends something only if the
// news is still held.
void RoomDecorator::HoldNews(bool isHolding) {
    if (isHolding == isHoldingNews) return;
    isHoldingNews = isHolding;
    Send(UserPauseNewRoomNotify::Create(isHolding));
}
