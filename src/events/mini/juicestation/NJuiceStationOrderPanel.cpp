/*
 * Lays out the shown orders with their cups, and plays how they fill, leave and make way for new
 * ones. After a make, StartFillProgress fills the cups from a save that has already changed, and
 * filled orders send the dialog on to the progress bar or the special rewards. StartUpdateOrder
 * removes what is no longer shown and moves the rest, and half a second later ShowNew hangs up the
 * new ones. A limited order that runs out takes the same path, started by a timer. isCollectible
 * links the steps: the panel's Refresh sets it, and a cup's own Refresh uses it up.
 */
#include "events/mini/juicestation/NJuiceStationOrderPanel.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/Tween.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/juicestation/NJuiceStationHelper.h"
#include "events/mini/juicestation/NJuiceStationProgressBar.h"
#include "tables/MiniEventTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/mini/NJuiceStationData.h"

DESCRIBE(NJuiceStationOrderIcon) {
    FIELD(empty);
    FIELD(full);
    FIELD(LeftNum);
    FIELD(FinishMark);
}
DESCRIBE(NJuiceStationOrderItem) {
    FIELD(IconTemplate);
    FIELD(NormalBackground);
    FIELD(LimitedBackground);
    FIELD(Spark);
    FIELD(CountdownText);
    FIELD(RewardNum);
    FIELD(RewardIcons);
}
DESCRIBE(NJuiceStationOrderPanel) {
    FIELD(ItemRoot);
    FIELD(StartPos);
    FIELD(EndPos);
}

using Helper = NJuiceStationHelper;

// A cup --------------------------------------------------------------------------------------------------------------

void NJuiceStationOrderIcon::Init(int order, const std::string& name, int juices) {
    orderId = order;
    fruit = name;
    all = juices;
    empty->SetSprite("Event/juice/cup_" + name + "_empty");
    full->SetSprite("Event/juice/cup_" + name);
    full->fillAmount = 0;
}

int NJuiceStationOrderIcon::Left() const {
    const auto order = Helper::FindOrder(orderId);
    // An order that is no longer in the save lacks nothing.
    return order ? std::max(order->_leftMap.Get(fruit), 0) : 0;
}

void NJuiceStationOrderIcon::Refresh() {
    const int left = Left();
    const bool isDone = left == 0 && !isCollectible;  // else it is still to be seen how it fills
    if (left > 0) LeftNum->SetText(NumberText(left));
    LeftNum->sceneObject().SetActive(!isDone);
    FinishMark->SetActive(isDone);
    // Good for one Refresh only. Whoever needs to know which cups were to be filled has to look
    // before this runs.
    isCollectible = false;
    // The count in all is at least 1, since Show makes no cup for less. Of 4 juices with 1 left,
    // the cup is filled to 0.75.
    const float filled = 1 - static_cast<float>(left) / static_cast<float>(all);
    // Starts from what the cup shows now, so a new cup rises from 0 and a later make goes on from
    // the last level.
    Tween(*this).Change([image = full] { return image ? image->fillAmount : 0; },
                        Bind(this, [this](float amount) { full->fillAmount = amount; }), filled, 0.5f);
}

void NJuiceStationOrderIcon::SetCollectible() {
    isCollectible = true;
    PlayAnimation("Main_juice_cup_ani");
}

void NJuiceStationOrderIcon::PlayCollectAnimation() {
    PlayAnimation("Main_juice_cup_light_ani", [this] {
        // Looked up when the clip calls back: a cup that still lacks juice keeps its number and
        // gets no mark.
        if (Left() > 0) return;
        LeftNum->sceneObject().SetActive(false);
        FinishMark->SetActive(true);
        PlayAnimation("Main_juice_cup_duigou_ani");
    });
}

void NJuiceStationOrderIcon::StopAnimation() {
    if (const auto clips = GetComponent<ClipPlayer>(); clips && clips->IsPlaying()) {
        clips->SetTime(0);
        clips->Stop();
    }
}

// An order -----------------------------------------------------------------------------------------------------------

void NJuiceStationOrderItem::Show(int order) {
    orderId = order;
    // The order must have a row in the table, as Entry is read from here on without a test.
    Entry = NTableManager::GetJuiceByID(order);
    NormalBackground->SetActive(Entry->LimitTime < 1);
    LimitedBackground->SetActive(Entry->LimitTime > 0);
    // In the order of Helper::elementNames, which the loop uses by the same index.
    const int targets[] = {Entry->TargetRedNum, Entry->TargetBlueNum, Entry->TargetGreenNum};
    for (size_t i = 0; i < 3; ++i) {
        if (targets[i] < 1) continue;
        cups.push_back(GameUtils::AddCopy(IconTemplate));
        cups.back()->Init(order, Helper::elementNames[i], targets[i]);
    }
    IconTemplate->sceneObject().SetActive(false);
    RewardNum->SetText(NumberText(+Entry->RewardScore));
    // The first icon belongs to Score, the first type after None, so an order of type None shows
    // no icon.
    for (size_t i = 0; i < RewardIcons.size(); ++i)
        RewardIcons[i]->SetActive(static_cast<int>(i) == Entry->RewardType - 1);
    Spark->SetActive(false);
    UpdateCountdown();
    Refresh();
}

void NJuiceStationOrderItem::Refresh() {
    for (const auto& cup : cups) cup->Refresh();
}

bool NJuiceStationOrderItem::BringsPoints() const {
    return Entry->RewardType == static_cast<int>(Helper::RewardType::Score);
}

bool NJuiceStationOrderItem::UpdateCountdown() {
    const auto order = Helper::FindOrder(orderId);
    // An order without a limit, or one that is gone from the save, never counts as run out.
    if (!order || Entry->LimitTime < 1) return false;
    // A clock that has not started gives 0 as well and would pass for run out, which is why
    // StartClocks has to come before an order is shown.
    const int seconds = std::max(Helper::GetOrderCountdown(*order), 0);
    NLocalizeLabel::SetText(CountdownText, GameUtils::DurationToHMSOrDayUnified(seconds));
    return seconds == 0;
}

void NJuiceStationOrderItem::StartFillProgress() {
    BehaviourExt::Delay(*this, 2, [this] {
        PlayAnimation("Main_juice_goods_disappear", [this] {
            if (BringsPoints()) FlySpark();
        });
    });
}

void NJuiceStationOrderItem::FlySpark() {
    Spark->SetActive(true);
    Send(PlaySound::Create("juice_station_make_juice_3"));
    const Vector3 from = Spark->transform().Position(), to = RootDialog->progressBar().End();
    const Vector3 way = to - from;
    // The middle of the way is pushed aside by a fifth of its length, at a right angle, and the
    // sign mirrors the bow for left and right. For a way of (100, 200) the bend lies at (90, 80)
    // from the start, for (-100, 200) at (-90, 80).
    const float side = way.x * way.y > 0 ? -0.2f : 0.2f;
    Tween(*Spark)
        .Curve(from + way / 2 + Vector3{-way.y, way.x, 0} * side, to, 0.7f, true)
        .Ease(Easing::InSine)
        .Wait(0.1f)
        .Then(Bind(this,
                   [this] {
                       Spark->SetActive(false);
                       RootDialog->StartUpdateProgress();
                   }))
        .Id("prompt_fly_res");
}

// All of them --------------------------------------------------------------------------------------------------------

Vector3 NJuiceStationOrderPanel::Slot(size_t index) const {
    // Three places: index 0 is at the start, 1 halfway and 2 at the end.
    return Lerp(StartPos->transform().LocalPosition(), EndPos->transform().LocalPosition(),
                static_cast<float>(index) / (Helper::DisplayOrderNum - 1));
}

Ref<NJuiceStationOrderItem> NJuiceStationOrderPanel::Hang(int orderId, size_t index) {
    const auto made = Template::Instantiate(Helper::GetBundlePath() + "/Templates/Juice_Order_Node", &*ItemRoot);
    const auto item = made->GetComponent<NJuiceStationOrderItem>();
    made->transform().SetLocalPosition(Slot(index));
    item->Init(RootDialog);
    item->Show(orderId);
    return item;
}

void NJuiceStationOrderPanel::Init(Ref<NMainJuiceStationDialog> root) {
    NJuiceStationComponent::Init(root);
    Helper::StartClocks();
    for (const auto& order : Helper::OngoingOrderList()) itemList.push_back(Hang(order->_id, itemList.size()));
    // The cups have drawn themselves in Show; this marks those for which there is fruit.
    Refresh();
    NTimerManager::Repeat(*this, 0.5f, [this] { CheckCountdowns(); });
}

// While a make is shown the orders stay: a filled one may still have to send its spark.
void NJuiceStationOrderPanel::CheckCountdowns() {
    bool isExpired = false;
    // Every item has to update its text, so the loop does not stop at the first that has run out.
    for (const auto& item : itemList) isExpired |= item->UpdateCountdown();
    // Between StartUpdateOrder and ShowNew the run-out order is already gone but the new ones are
    // not there yet; isLaying keeps a tick in that gap from starting over.
    if (isExpired && RootDialog->IsIdle() && !isLaying) StartUpdateOrder(true);
}

void NJuiceStationOrderPanel::Refresh() {
    // A copy, from which the loop takes fruit as Fill would, so the cups marked are those a make
    // would serve. With 12 fruit and 5 for each juice, a first cup lacking 2 takes 10, and the
    // next is not marked, though 12 would have been enough for it alone.
    auto stock = std::as_const(Helper::EventData()).ElementNumMap();
    for (const auto& item : itemList) {
        // Before the marking, because it clears the marks.
        item->Refresh();
        const auto order = Helper::FindOrder(item->OrderId());
        for (const auto& cup : item->cups) {
            const int forOne = Helper::GetJuiceElementRequirement(cup->Name());
            const int left = order ? order->_leftMap.Get(cup->Name()) : 0;
            const int juices = forOne > 0 ? std::min(stock.Get(cup->Name()) / forOne, left) : 0;
            if (juices < 1) continue;
            cup->SetCollectible();
            stock[cup->Name()] -= forOne * juices;
        }
    }
}

void NJuiceStationOrderPanel::StartJuicerAnimation() {
    for (const auto& item : itemList)
        for (const auto& cup : item->cups) cup->StopAnimation();
}

void NJuiceStationOrderPanel::StartFillProgress() {
    bool hasPoints = false, hasOthers = false;
    for (const auto& item : itemList) {
        std::vector<Ref<NJuiceStationOrderIcon>> filled;
        // Noted before the Refresh below, which clears the marks.
        std::ranges::copy_if(item->cups, std::back_inserter(filled),
                             [](const auto& cup) { return cup->IsCollectible(); });
        item->Refresh();
        for (const auto& cup : filled) cup->PlayCollectAnimation();
        // The make has already collected the full orders in the save, so this tells which of them
        // have to leave.
        if (!Helper::IsOrderCollected(item->OrderId())) continue;
        item->StartFillProgress();
        (item->BringsPoints() ? hasPoints : hasOthers) = true;
    }
    // If any filled order brings points, its spark leads to StartUpdateProgress, and the shorter
    // way for coins and gems is not started beside it.
    if (hasPoints) return;  // the spark goes on
    if (hasOthers)
        BehaviourExt::Delay(*this, 2, [this] { RootDialog->StartUpdateSpecialRewardOrder(); });
    else
        RootDialog->FinishMakeOrder();
}

void NJuiceStationOrderPanel::StartUpdateOrder(bool isExpired) {
    isLaying = true;
    RootDialog->BlockClick(true);
    Send(PlaySound::Create("juice_station_new_order"));
    const auto shown = Helper::OngoingOrderList();
    std::vector<Ref<NJuiceStationOrderItem>> kept;
    for (const auto& item : itemList) {
        const auto place = std::ranges::find(shown, item->OrderId(), [](const auto& order) { return order->_id; });
        // Collected or run out, so it is no longer among the shown.
        if (place == shown.end()) {
            item->sceneObject().Destroy();
            continue;
        }
        kept.push_back(item);
        // The place is the one in the new list, not among those kept: if the list is 7, 4, 5 and
        // only 4 was there, it moves to the middle and leaves the first place free.
        Tween(*item).MoveTo(Slot(static_cast<size_t>(place - shown.begin())), 0.5f);
    }
    itemList = std::move(kept);
    // As long as the moves take, so new orders arrive in places that are already clear.
    BehaviourExt::Delay(*this, 0.5f, [this, isExpired] { ShowNew(isExpired); });
}

void NJuiceStationOrderPanel::ShowNew(bool isExpired) {
    // Before anything is hung up, because a limited order without a running clock would show 0 and
    // count as run out.
    Helper::StartClocks();
    std::vector<Ref<NJuiceStationOrderItem>> items;
    for (const auto& order : Helper::OngoingOrderList()) {
        const auto known = std::ranges::find(itemList, order->_id, [](const auto& item) { return item->OrderId(); });
        // Items already on display are used again, and only the others are made and play their
        // entrance. The size of the list so far is the place of the next.
        items.push_back(known != itemList.end() ? *known : Hang(order->_id, items.size()));
        if (known == itemList.end()) items.back()->PlayAppearAnimation();
    }
    itemList = std::move(items);
    isLaying = false;
    // After a make the dialog has to end it. After a run-out order there is no make to end, so the
    // panel lifts its own block and marks the cups anew.
    if (!isExpired) return RootDialog->FinishMakeOrder();
    RootDialog->BlockClick(false);
    Refresh();
}
