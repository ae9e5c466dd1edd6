// Opens the panels beside the places of the room, and sells and applies their styles.
#include "analytics/EconomyRecords.h"
#include "core/bus/Ask.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NGameHomeLogic.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NDecorationBuyPanel.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataEvents.h"
#include "userdata/Wallet.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Stories.h"
#include "userdata/queries/TableReload.h"

// Opens the panel that fits a furniture group, and takes a chosen style from its price to its
// place in the room. SelectFurnitureGroup picks a buying or a choosing panel, which Open makes
// once and reuses. The choice comes back in FinishDecorationSelect, which pays, stores the style
// and closes the panel; ShowPaid lets the price fly, and ShowChosen changes the view. In between,
// Protect and HoldNews keep interruptions away, so every way to the end has to lift both, in
// ShowChosen and ReleaseMainDialog.
void NGameHomeLogic::ListenForStyles() {
    Listen<HomeSelectFurnitureGroup>([this](const auto& event) {
        static constexpr double betweenTaps = 0.2;  // a second finger
        // Measured from the last tap that was accepted: after one at 10.0, a tap at 10.15 is
        // ignored and one at 10.25 counts. Panels opened by item id skip this test.
        if (Time::steady - _lastTimeSelectFurniture < betweenTaps) return;
        _lastTimeSelectFurniture = Time::steady;
        SelectFurnitureGroup(*event.view, {}, false);
    });
    Listen(&NGameHomeLogic::FinishDecorationSelect);
    Listen<NGH_OpenSelectFurniturePanel>([this](const auto& event) { OpenSelectFrunitureId(event.itemId); });
    Listen<NGH_EnterHomeAndOpenFurniturePanel>(
        [this](const auto& event) { EnterHomeAndOpenFurniturePanel(event.itemId); });
    Listen<NGH_MainDialogDestroyed>([this](const auto&) { KeepPanels(); });
    Listen<GroupTableReloaded>([this](const auto&) { Send(UpdateAllRoomUis::Create(true)); });
}

// --- Panels ---------------------------------------------------------------------------------------------------------

// They outlive the main dialog, and are used again in the next one.
void NGameHomeLogic::KeepPanels() {
    const auto dialogs = NUIManager::Instance();
    if (!dialogs) return;
    const auto keep = [&](Ref<NDecorationPanelBase> panel) {
        // A panel whose parent is still active belongs to a main dialog in use and is left alone.
        // The others are hidden before they move to the content layer, so they don't appear there.
        if (!panel || panel->sceneObject().Parent()->IsActiveInHierarchy()) return;
        panel->sceneObject().SetActive(false);
        panel->sceneObject().SetParent(dialogs->ContentLayer().Get(), false);
    };
    for (const auto& panel : {_decorationBuyPanel, _decorationBuyPanel2, _decorationBuyPanelSpecial}) keep(panel);
    for (const auto& panel : _decorationSelectPanels) keep(panel);
}

// The panel comes as a reference to a member, so one made here is kept for the next time. On
// false, without a main dialog or when nothing could be made, the caller must not touch the panel,
// which may be empty.
template <class Panel>
bool NGameHomeLogic::Open(Ref<Panel>& panel, const std::string& path) {
    if (!_mainDialog) return false;
    const auto parent = _mainDialog->DecorationParent();
    if (!panel)
        if (const auto made = Template::Instantiate(path, parent.Get())) panel = made->GetComponent<Panel>();
    if (!panel) return false;
    // A panel used before may still hang on the content layer, where KeepPanels has put it, so it
    // is moved under the present main dialog each time.
    panel->sceneObject().SetParent(parent.Get(), false);
    panel->sceneObject().SetActive(true);
    _mainDialog->PutPanelsAboveButtons(std::is_same_v<Panel, NDecorationSelectPanel>);
    return true;
}

// Choosing panels pass through here too, so their opening sends the same two events as a buying
// panel, one before and one after the animation.
void NGameHomeLogic::Present(NDecorationPanelBase& panel, int groupId) {
    Send(MainDecorationBuyWillOpen::Create(groupId));
    panel.PlayShowAnimation(Bind(this, [this, groupId] { Send(MainDecorationBuyOpened::Create(groupId)); }));
}

// Nothing opens in a friend's home. A decorated group gets the choice of its styles, an unlocked
// one the purchase, and one that is neither gets no panel. The wanted piece and isBuy matter only
// to the first.
void NGameHomeLogic::SelectFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture, bool isBuy) {
    const auto data = view.GetData();
    if (!_isInCasavela || !data || !data->entry()) return;
    Send<FurnitureSelectDialogOpened>();
    if (data->decorated())
        SelectDecoratedFurnitureGroup(view, furniture, isBuy);
    else if (data->unlocked())
        SelectUnlockedFurnitureGroup(view);
}

void NGameHomeLogic::SelectUnlockedFurnitureGroup(NFurnitureGroupView& view) {
    const auto group = view.GetData()->entry();
    const bool isSpecial = NGameTableTools::IsSpecialPriceType(group), isInTwo = PriceOf(group).size() > 1;
    // A special price wins over the number of its parts. Otherwise one part leads to the plain
    // panel and two or more to the second one. It must stay a reference, or Open would fill a copy
    // and make a new panel each time.
    auto& panel = isSpecial ? _decorationBuyPanelSpecial : isInTwo ? _decorationBuyPanel2 : _decorationBuyPanel;
    if (!Open(panel, isSpecial ? "Dialogs/Main_Decoration_Buy_Special_Dialog"
                     : isInTwo ? "Dialogs/Main_Decoration_Buy_Dialog_2"
                               : "Dialogs/Main_Decoration_Buy_Dialog"))
        return;
    // The plain panel may still be open from another group and would show beside this one. The
    // test looks at the parts alone, so it also holds for a special price in two parts.
    if (isInTwo && _decorationBuyPanel) _decorationBuyPanel->sceneObject().SetActive(false);
    panel->initialize(view);
    Present(*panel, group->Id);
}

void NGameHomeLogic::SelectDecoratedFurnitureGroup(NFurnitureGroupView& view, TableRow<NTableFurniture> furniture,
                                                   bool isBuy) {
    const int groupId = view.GetData()->id();
    const auto count = view.GetData()->availableSelectShowIds().size();
    // There is a panel for each number of styles: 3 styles use slot 2 and the dialog ending in 3.
    // With none, or more than there are slots, nothing opens.
    if (count < 1 || count > _decorationSelectPanels.size()) return;
    auto& panel = _decorationSelectPanels[count - 1];
    if (!Open(panel, Format("Dialogs/Main_Decoration_Select_Dialog_{0}", count))) return;
    // Taken back with false by FinishDecorationSelect when nothing changes, else by
    // ReleaseMainDialog.
    Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(true));
    panel->initialize(view, isBuy);
    Present(*panel, groupId);
    // On the panel: below a page it waits with it, and who goes into a level hears no more of it.
    BehaviourExt::Delay(*panel, 0.5f,
                        Bind(this, [this, groupId] { Send(MainDecorationSelectOpened::Create(groupId)); }));
    // Comes after initialize, which sets up the panel for this view. A plain tap brings no piece,
    // and the panel keeps its own selection.
    if (furniture) panel->selectFurniture(furniture);
}

// --- The panel of a piece of furniture ------------------------------------------------------------------------------

static TableRow<NTableFurnitureGroup> GroupOf(TableRow<NTableFurniture> furniture) {
    // An empty piece gives an empty group, so callers need to test only the group.
    return furniture ? NGameTableTools::FindGroupForFurniture(furniture->Id) : nullptr;
}

void NGameHomeLogic::OpenSelectFrunitureId(int itemId) {
    const auto furniture = NGameTableTools::GetFurnitureEntryFromItemId(itemId);
    const auto group = GroupOf(furniture);
    // Each step may come up empty: an unknown item, no room on screen, or no such place in it. The
    // request then ends without a panel.
    const auto view = group && _roomView ? _roomView->GetGroupView(group->PositionParam) : nullptr;
    const auto place = view ? view->GetData() : nullptr;
    if (place && place->id() == group->Id)  // else the piece belongs into another room, which has a place of that name
        BehaviourExt::Delay(*view, 0, [this, view, furniture] { SelectFurnitureGroup(*view, furniture, false); });
}

void NGameHomeLogic::EnterHomeAndOpenFurniturePanel(int itemId) {
    const auto group = GroupOf(NGameTableTools::GetFurnitureEntryFromItemId(itemId));
    const auto room = group ? NTableManager::GetRoomByID(group->RoomId) : nullptr;
    if (!room) return;
    // Comes first because SelectFurnitureGroup refuses to work outside the own home, and because
    // the room below has to be set in the player's houses and not in the friend's.
    if (!_isInCasavela) ShowHomeOf(nullptr);  // it stands in his own
    GetOwnedHousesData()->setCurrentRoom(room);
    // The panel needs the view of the new room, so it is opened from the load callback and not
    // right after the call.
    EnterHome([this, itemId](const auto&) { OpenSelectFrunitureId(itemId); });
}

// --- Choosing a style -----------------------------------------------------------------------------------------------

void NGameHomeLogic::FinishDecorationSelect(const ::FinishDecorationSelect& event) {
    const Ref<NFurnitureGroupView> view = event.furnitureGroupView;
    const auto data = view ? view->GetData() : nullptr;
    if (!data) return;
    const int style = event.selectShowId;
    // Both are read before decorateWith replaces the stored style.
    const bool isFirst = data->selectShowIdInvalid(), isSame = data->selectShowId() == style;
    data->clearNewFurnitureIndex();
    // Confirming the style that is already there costs nothing and ends like a cancel. Only when
    // another style was tried on does the view have to be set back to the stored one, without an
    // effect.
    if (!event.confirmed || isSame) {
        Send(BeautyChangedDueToFurnitureGroupSelection::Create(0));
        Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
        ClosePanel(event, false);
        if (!isSame) view->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::NONE);
        return HoldNews(false);
    }

    const auto before = data->decoratedFurnitureEntry();
    // 0 stands for a place that was empty before.
    view->RecordLastFurniture(before ? before->Id : 0);
    const bool isOwned = data->hasOwnedSelectShowId(style);
    const FurniturePrice price = isOwned ? FurniturePrice() : PriceOfStyle(data->entry(), style);
    // An owned style has an empty price and must skip BuyItemDatas, which answers false to an
    // empty price. A new style without a price is therefore not given away.
    if (!isOwned && !BuyItemDatas(price, "furniture")) {
        TellPanelClosed(event, false);  // it stays: the place where there is more has opened
        return;
    }

    // It is the player's at once: he may quit while his coins fly.
    Protect(true);
    HoldNews(true);
    data->decorateWith(style, false, "");
    Send<UpdateDecorationProcess>();
    ClosePanel(event, isFirst);
    // Free styles are not reported as bought. Styles count from 1 and the table from 0, so style 3
    // is read at index 2. A price in one part reports 0 as costGem.
    if (!price.empty() && price[0].PriceNum > 0)
        Send(NGB_BuyFurniture{.costType = CostTypeOf(price),
                              .costNum = price[0].PriceNum,
                              .costGem = price.size() > 1 ? price[1].PriceNum : 0,
                              .furnitureId = data->entry()->GetSelectShowByIndex(style - 1)});
    ShowPaid(*view, style, isFirst, price);
}

// What was paid flies there first.
void NGameHomeLogic::ShowPaid(NFurnitureGroupView& view, int style, bool isFirst, const FurniturePrice& price) {
    const auto data = view.GetData();
    const std::function<void()> show =
        Bind(this, [this, shown = Ref<NFurnitureGroupView>(&view), isFirst] { ShowChosen(shown, isFirst); });
    // Fly would never call back for an empty price, so this way out is needed and not just a
    // shortcut.
    if (price.empty() || price[0].PriceNum == 0) return show();
    Fly(price, view, [=, this, roomId = data->roomData().id(), groupId = data->id()] {
        bool isHeld = false;  // a festival may hide gifts in its furniture
        // hold writes to a local variable, so a listener may call it only while Send is running.
        // Whoever holds takes over the duty to call callback later; otherwise ShowChosen does not
        // run, and the news and the main dialog stay held.
        Send(BuyFurnitureSuccess{
            .roomId = roomId, .furnitureGroupId = groupId, .selectShow = style - 1, .callback = show, .hold = [&] {
                isHeld = true;
            }});
        if (!isHeld) show();
    });
}

void NGameHomeLogic::ClosePanel(const ::FinishDecorationSelect& event, bool isFirst) {
    event.furnitureGroupView->SetSelected(false);
    // The event may come without a panel; the group is deselected and the closing told all the
    // same.
    if (const auto panel = event.panel ? event.panel->GetComponent<NDecorationPanelBase>() : nullptr)
        panel->PlayHideAnimation();
    TellPanelClosed(event, isFirst);
}

void NGameHomeLogic::TellPanelClosed(const ::FinishDecorationSelect& event, bool isFirst) {
    // The event is gone after half a second, so its fields are copied. The view is tested again
    // then, since it may have disappeared, and its data are those of that later moment.
    BehaviourExt::Delay(*this, 0.5f, [this, view = event.furnitureGroupView, isBuy = event.isBuy, isFirst] {
        if (view) Send(FurDecoPanelClosed::Create(isBuy, isFirst, view->GetData()));
    });
}

void NGameHomeLogic::ShowChosen(Ref<NFurnitureGroupView> view, bool isFirst) {
    static constexpr float aLook = 1.5f, aShortLook = 0.5f;  // before anything else comes
    const auto data = view ? view->GetData() : nullptr;
    // The view may be gone after the flight. The style is stored already, so only the two holds
    // are left to lift.
    if (!data) {
        HoldNews(false);
        return Protect(false);
    }
    const auto now = data->decoratedFurnitureEntry();
    if (isFirst) Send(NGH_FirstFurnitureSetInFurnitureGroup::Create(now));
    Send(CheckPlayRoomAllFinish::Create(data->id()));
    HoldNews(false);
    // The data have had the new style since the purchase; the view changes only here, after the
    // price has landed.
    view->UpdateDecoratedFurniture({}, NFurnitureGroupView::EffectType::FULL);

    const int beauty = NGameRuntime::Feature()->IsBeautyOn > 0 ? data->beautyValueDelta() : 0;
    if (beauty > 0)
        Send(UserAddItemWithAnim{
            .item = ItemType::BEAUTY, .count = beauty, .slot = "select", .startPos = view->GetIconWorldPos()});
    Send(NGH_ChangeFurniture::Create(data->previousFurnitureEntry(), now, data->roomData().beautyValue()));
    const bool isInStory = (data->id() == 113 || data->id() == 117) && NGameTableTools::HasFirstFurStory();
    // A replaced piece without a gain in beauty is released without a pause, one that gains 4
    // after 1.5 seconds. A first piece gets 1.5 as well, but 0.5 in group 113 or 117 while
    // HasFirstFurStory is true.
    const float look = !isFirst && beauty < 1 ? 0 : isInStory ? aShortLook : aLook;
    BehaviourExt::Delay(*this, look, [this] { ReleaseMainDialog(); });
}

// The room may be celebrated, or its progress be shown: their end brings the main screen back.
void NGameHomeLogic::ReleaseMainDialog() {
    if (!IsTrue<IsPlayingAllFinishAnim>()) {
        Protect(false);
        if (!_decorateRateRewardAppear)
            Send(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility::Create(false));
    }
    // Cleared in both cases, so a shown reward holds the main screen back for one release only.
    _decorateRateRewardAppear = false;
}

// --- Paying ---------------------------------------------------------------------------------------------------------

// All of it or nothing; then the place opens where there is more.
bool NGameHomeLogic::BuyItemDatas(const FurniturePrice& price, const std::string& slot) {
    if (!_isInCasavela) return false;
    for (const auto& part : price) {
        // All balances are looked at before anything is paid. The first part that is short opens
        // its shop and ends the purchase with nothing taken.
        if (Wallet::Balance(part.ItemId) >= part.PriceNum) continue;
        Wallet::ShowItemShop(part.ItemId);
        return false;
    }
    // Should a payment still fail, the parts before it are given back, starting with the nearest.
    // If the first part took 100 and the second is refused, 100 return to the first and the answer
    // is false. The refused part itself was not taken, so the loop steps back before it adds.
    for (auto part = price.begin(); part != price.end(); ++part) {
        if (part->PriceNum == 0 || Wallet::Pay(part->ItemId, part->PriceNum, slot)) continue;
        while (part != price.begin()) --part, Wallet::Add(part->ItemId, part->PriceNum, slot);
        return false;
    }
    return !price.empty();
}

// What was paid flies from its counters to the place.
void NGameHomeLogic::Fly(const FurniturePrice& price, const NFurnitureGroupView& view, std::function<void()> callback) {
    // The callbacks share this counter, and the last to land calls back: two parts count 2, 1, 0.
    // A part of 0 flies and counts as well, so each part has to report its landing.
    const auto left = std::make_shared<size_t>(price.size());
    const std::function<void()> onLanded = Bind(this, [left, callback] {
        if (--*left == 0) callback();
    });
    for (const auto& part : price)
        Send(FlyUserResourceAnim{.itemId = part.ItemId,
                                 .fromPos = view.GetIconWorldPos(),
                                 .count = part.PriceNum,
                                 .onFinish = onLanded,
                                 .isReverse = true,
                                 .delayHideFlyEffect = 0.2f});
}

void NGameHomeLogic::Protect(bool isProtected) { Send(NGH_ProtectMainDialogFromInterrupting::Create(isProtected)); }

// Only a change is sent, so lifting a hold that is not there stays silent. Holds are not counted:
// a single false ends them, however often true was asked for.
void NGameHomeLogic::HoldNews(bool isHolding) {
    if (isHolding == isHoldingNews) return;
    isHoldingNews = isHolding;
    Send(UserPauseNewRoomNotify::Create(isHolding));
}
