/*
 * Fills the shop with one card per pack and gem offer and shows first a recommended choice, then,
 * once expanded, all of them. CreateItems builds the cards hidden from templates, and Show places,
 * fills and animates those it is given, so a pack needs a card before it can be shown. The
 * expanded state survives a rebuild. A flag remembers whether the player set out to buy something
 * or left through a card, and OnPop reads it to decide about offering a video.
 */
#include "events/shop/store/NMainShopDialog.h"

#include "ads/AdEvents.h"
#include "analytics/EconomyRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/ScrollView.h"
#include "engine/web/Network.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/festival/FestivalEvents.h"
#include "events/shop/NShopShowItems.h"
#include "events/shop/ShopEvents.h"
#include "events/shop/store/NShopPackItem.h"
#include "events/shop/store/ShopSelection.h"
#include "home/main/PopEvents.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Packs.h"
#include "userdata/shop/NUserIAPData.h"

DESCRIBE(NMainShopDialog) {
    FIELD(gemTemplate);
    FIELD(packageTemplate);
    FIELD(specialTemplate);
    FIELD(memberTemplate);
    FIELD(packageMemberCardTemplate);
    FIELD(packageBattlePassTemplate);
    FIELD(packageDailyPackTemplate);
    FIELD(expandButton);
    FIELD(scrollRect);
    FIELD(rewardBubble);
    HANDLER(OnExpand);
}

using namespace NGameTableTools;

static NUserData& User() { return *NGameRuntime::UserData(); }

SAMPLE(Main_Shop_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Shop_Dialog, paid) {
    User().iapData().BuyProduct(4, 0);
    NUIManager::Instance()->PushDialog(name);
}
SAMPLE(Main_Shop_Dialog, season) {
    NBattlePassLogic::BeginSeason(6);
    NUIManager::Instance()->PushDialog(name);
}

void NMainShopDialog::OnStart() {
    // The short selection isn't meant to be dragged; OnExpand turns this on again.
    scrollRect->followsFingers = false;
    CreateItems();
    Send(NGA_PrepareRvForRvType::Create(RvType::gem));
    Send<NGB_OpenShopUI>();
    Listen(&NMainShopDialog::ShowBubble);
    // Set when a purchase begins, not when it succeeds, so an abandoned one also keeps OnPop from
    // offering a video.
    Listen<IAP_BuyProduct>([this](const auto&) { _hasPurchaseAction = true; });
    Listen<IAP_PurchaseSuccessFinal>([this](const auto&) { CloseDialog(); });
    // Cards are made from the packs on offer, so the end of a battle pass calls for building them
    // all again.
    Listen<BattlePassEnd>([this](const auto&) { CreateItems(); });
    const auto refreshGems = [this](const auto&) {
        // The cast gives null for cards of other kinds, which are passed over.
        for (const Item& item : _allItems)
            if (const auto gems = item.comp.As<NShopGemItem>()) gems->InitFestivalUI();
    };
    Listen<FestivalStart>(refreshGems);
    Listen<FestivalEnd>(refreshGems);
}

// --- What it sells --------------------------------------------------------------------------------------------------

NShopPackItem& NMainShopDialog::TemplateOf(Pack pack) const {
    // The types are tried in order, and a pack that matches none of them gets the special
    // template.
    const auto is = [&](std::initializer_list<const char*> types) { return Contains(types, pack->Type); };
    return is({IAP_TYPE_GEM})           ? *gemTemplate
           : is({IAP_TYPE_MEMBER_CARD}) ? *packageMemberCardTemplate
           : is({IAP_TYPE_BATTLE_PASS}) ? *packageBattlePassTemplate
           : is({IAP_TYPE_DAILY_PACK})  ? *packageDailyPackTemplate
           : is({IAP_TYPE_MEMBER_PACK}) ? *memberTemplate
           : is({IAP_TYPE_PACKAGE})     ? *packageTemplate
                                        : *specialTemplate;
}

void NMainShopDialog::AddItem(Pack pack) {
    NShopPackItem& sample = TemplateOf(pack);
    // The copy goes under the template's own parent, where the layout expects it, and stays hidden
    // until Show picks it.
    SceneObject& made = Template::Copy(sample.sceneObject(), sample.sceneObject().Parent().Get());
    made.SetActive(false);
    _allItems.push_back({made.GetComponent<NShopPackItem>(), pack});
    // The flag must be set before closing, since OnPop reads it on the way out.
    _allItems.back().comp->leaveShop = [this] {
        _hasPurchaseAction = true;
        CloseDialog();
    };
}

void NMainShopDialog::CreateItems() {
    // The list is emptied as the old cards are destroyed, so a rebuild never leaves entries that
    // point to them.
    for (const Item& item : std::exchange(_allItems, {})) item.comp->sceneObject().Destroy();
    for (const auto& sample : {gemTemplate, packageTemplate, specialTemplate, memberTemplate, packageMemberCardTemplate,
                               packageBattlePassTemplate, packageDailyPackTemplate})
        sample->sceneObject().SetActive(false);
    const auto packs = ShopSelection::AllPacks(), gems = ShopSelection::AllGems();
    for (const auto& pack : packs) AddItem(pack);
    for (const auto& pack : gems) AddItem(pack);
    // After a rebuild an expanded shop stays expanded and skips the recommendations.
    if (_expand) return OnExpand();
    auto shown = ShopSelection::RecommendedPacks(packs);
    // The gems are chosen with the recommended packs in view and are placed behind them.
    const auto shownGems = ShopSelection::RecommendedGems(gems, shown);
    shown.insert(shown.end(), shownGems.begin(), shownGems.end());
    Show(shown);
}

void NMainShopDialog::Show(const std::vector<Pack>& packs) {
    constexpr float AnimInterval = 0.05f;
    float after = 0;
    int place = 0;
    for (const auto& pack : packs) {
        // The result is used without a test for the end, so callers must pass packs that AddItem
        // has already given a card.
        const auto item = std::ranges::find(_allItems, pack, &Item::entry);
        SceneObject& card = item->comp->sceneObject();
        // The position in the list becomes the position on screen, whatever order the cards were
        // created in.
        card.SetSiblingIndex(place++);
        card.SetActive(true);
        item->comp->isUnfolded = _expand;
        item->comp->Init(pack, _slot);
        // Cards start at size zero and grow one after another: the first at once, the third after
        // 0.1 seconds, each within 0.25.
        card.transform().SetLocalScale(0);
        Tween(card).Wait(after).ScaleTo(1, 0.25f).Ease(Easing::OutBack);
        after += AnimInterval;
    }
}

void NMainShopDialog::OnExpand() {
    // Set before Show, which hands it to the cards as isUnfolded, and before a later CreateItems,
    // which uses it to come back here.
    _expand = true;
    expandButton->SetActive(false);
    scrollRect->followsFingers = true;
    std::vector<Pack> packs;
    // Takes in the cards that the short selection left hidden. Those already visible go through
    // Show again, as their places may change.
    for (const Item& item : _allItems) packs.push_back(item.entry);
    NShopShowItems::Sort(packs);
    Show(packs);
    BehaviourExt::SafeDelay(*this, 0, [this] { scrollRect->SetHorizontalPosition(0); });  // when they have their places
}

void NMainShopDialog::ShowBubble(const ShowIapStoreItemBubble& event) {
    const auto item = NTableManager::GetItemByID(event.itemId);
    const std::string words(item && !GameUtils::IsConfigStringNull(item->Desc) ? item->Desc : "");
    // A second tap on the same source is ignored while its bubble is open; hiding the bubble
    // clears the index, so it can open again. With neither words nor rewards there is nothing to
    // show.
    if (event.bubbleId == _bubbleIndex || (words.empty() && event.rewards.empty())) return;
    _bubbleIndex = event.bubbleId;
    rewardBubble->InitReward(event.rewards);
    rewardBubble->SetDescription(words);
    rewardBubble->SetWorldPos(event.privot->Position());
    rewardBubble->Show({}, [this] { _bubbleIndex.clear(); });
    PlaySound("ui_bubble_open");
}

// --- He leaves ------------------------------------------------------------------------------------------------------

// Who has bought nothing may want to watch a video.
float NMainShopDialog::OnPop(std::function<void()> callback) {
    // Worked out now and captured by value, so the callback below needs nothing from the dialog
    // once it is gone.
    const bool asksForVideo = !_hasPurchaseAction && Network::Reachability() != NetworkReachability::None;
    return NGameDialogBase::OnPop([callback = std::move(callback), asksForVideo] {
        // The caller's own callback goes first, and the video is offered after it.
        if (callback) callback();
        if (asksForVideo && GameUtils::CheckRvAvailable(RvType::gem, true))
            NEventManager::Instance()->Send(NGA_TryShowRv::Create(RvType::gem, RvExtra()));
    });
}
