/*
 * Offers one place of the room beside the place itself and passes on what the player answers.
 * `initialize` comes first: it stores the view and its table row, on which the other methods work,
 * fills in the texts and the price, and then finds a position. Each button ends a running preview
 * before it answers. A purchase or refusal leaves as `TryBuyFurnitureGroup`, followed by the
 * notice of closing; no money is taken here.
 */
#include "home/rooms/NDecorationBuyPanel.h"

#include <algorithm>
#include <cmath>

#include "core/scene/EffectUtils.h"
#include "core/scene/LayoutUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomData.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/Festivals.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Switches.h"

// The triangles and `newTag` are used without a null check, so a template must have them. Optional
// parts may be left out.
DESCRIBE(NDecorationBuyPanel) {
    FIELD(furnitureGroupNameText);
    OPTIONAL_FIELD(price);
    OPTIONAL_FIELD(playButton);
    OPTIONAL_FIELD(specialDesc);
    FIELD(topTriangle);
    FIELD(bottomTriangle);
    FIELD(leftTriangle);
    FIELD(rightTriangle);
    OPTIONAL_FIELD(previewRoot);
    OPTIONAL_FIELD(previewButton);
    OPTIONAL_FIELD(giftTip);
    FIELD(newTag);
    OPTIONAL_FIELD(freeTag);
    OPTIONAL_FIELD(freeTagAnimation);
    OPTIONAL_FIELD(hitGuidObj);
    HANDLER(onBuy);
    HANDLER(onCancel);
    HANDLER(OnPreview);
    HANDLER(OnMatch3);
}

// The place that the tutorial gives away.
static constexpr int tutorialGroup = 104;

// Ignores null, so optional parts can be passed without a test.
static void SetActive(const Ref<SceneObject>& object, bool isActive) {
    if (object) object->SetActive(isActive);
}
template <class Part>
static void SetActive(const Ref<Part>& part, bool isActive) {
    if (part) part->sceneObject().SetActive(isActive);
}

void NDecorationBuyPanel::OnWake() {
    // Kept because `InitPreviewButton` may mirror the preview; starting from the moved position
    // would flip it back the next time.
    if (previewRoot) defaultPreviewPosition = previewRoot->transform().LocalPosition();
    if (const auto panel = sceneObject().Find("Panel"); panel && panel->FindRect())
        GameUtils::AntimatchIPX(*panel->FindRect());
}

void NDecorationBuyPanel::OnStart() {
    // The message can come while no place is set, hence the tests of `m_view` and `_entry`.
    Listen<FestivalGiftInfo>([this](const auto& event) {
        const auto& gifts = event.festivalGiftData;
        SetActive(giftTip, m_view && _entry && gifts && gifts->opend() && ShownHome::Get().isOwn &&
                               gifts->IsGiftFurnitureGroup(_entry->RoomId, _entry->Id));
    });
    // The tutorial can end while its place is on offer: the free tag then appears with its clip,
    // and `PriceBecameFree` is sent after the clip's length. If it was passed earlier,
    // `ShowFreeTag` shows the tag at once.
    Listen<FteEnd>([this](const auto& event) {
        if (!freeTag || !_entry || _entry->Id != tutorialGroup ||
            event.fteId != NIntroManager::IntroTemplateByGroup(IntroGroup::IntroTenthGemFurPreView))
            return;
        static constexpr const char* clip = "yindao_freezuanshi";
        freeTag->SetActive(true);
        if (freeTagAnimation) freeTagAnimation->Play(clip);
        NTimerManager::Instance()->ScheduleTimedCallback(GameUtils::GetAnimationClipLength(freeTagAnimation, clip),
                                                         Bind(this, [this] {
                                                             Send<PriceBecameFree>();
                                                             return true;
                                                         }));
    });
}

// --- What it offers -------------------------------------------------------------------------------------------------

void NDecorationBuyPanel::initialize(NFurnitureGroupView& view) {
    Send(PlaySound::Create("ui_furniture_to_buy"));
    m_view = &view;
    _entry = view.groupEntry();
    // Without a table row the panel keeps its former texts and position, though `m_view` is
    // already the new one.
    if (!_entry) return;
    NLocalizeLabel::SetText(furnitureGroupNameText, _entry->Title);
    ShowFreeTag();
    ShowPrice();
    SetActive(playButton, CanPlay() && !view.CheckMoneyEnoughFurnitureGroup());
    if (specialDesc && !GameUtils::IsConfigStringNull(_entry->PriceTypeDesc))
        NLocalizeLabel::SetText(specialDesc, _entry->PriceTypeDesc);
    SetActive(giftTip, view.showGift());
    movable->transform().SetLocalScale(1);
    // Set before `InitPositionBuy`, which allows height for an active tag. The preview comes last,
    // since its side depends on where the panel went and which triangle is on.
    SetActive(newTag, view.GetData()->HasNewFurniture());
    InitPositionBuy();
    InitPreviewButton();
}

void NDecorationBuyPanel::ShowFreeTag() {
    SetActive(freeTag, !NGameTableTools::ShouldForbiddenGemPreviewFTE() && _entry->Id == tutorialGroup &&
                           NGameRuntime::UserData()->IsFTEPassed(IntroGroup::IntroTenthGemFurPreView));
}

void NDecorationBuyPanel::ShowPrice() {
    if (!price) return;
    FurniturePrice amounts = PriceOf(_entry);
    // What the tutorial gives away keeps a price beside its free tag.
    if (_entry->Id == tutorialGroup && _entry->PriceNum == 0 && !amounts.empty() &&
        !NGameTableTools::ShouldForbiddenGemPreviewFTE() && NUserData::HasCurrencyFurnitureGroupFTE())
        amounts[0].PriceNum = 100;
    price->Show(amounts);
}

// Tries below the place, then above it, then beside it, and turns on the one triangle that points
// back at the place. y grows upwards.
void NDecorationBuyPanel::InitPositionBuy() {
    static constexpr int groupWithPanelBelow = 113;
    static constexpr float counters = 80, buttons = 144, columns = 112;  // of the main screen, which lie above it
    static constexpr float distance = 40, corner = 44;
    for (const auto& triangle : {topTriangle, bottomTriangle, leftTriangle, rightTriangle}) triangle->SetActive(false);
    const Rect screen = sceneObject().FindRect()->LocalRect(), place = m_view->GetBoundRect(transform());
    // The part of the screen left free by the main screen. A screen of 1080 by 1920 around the
    // origin leaves x from -428 to 428 and y from -816 to 880.
    const Rect area{screen.x + columns, screen.y + buttons, screen.width - 2 * columns,
                    screen.height - buttons - counters};
    const Vector2 half = movable->FindRect()->Size() / 2, middle = place.Center();

    // Keeps the whole panel inside the area and slides the triangle back towards the place. With a
    // half width of 150, a place at x = -350 puts the panel at -278 and the triangle at -72 within
    // it. `std::clamp` needs ordered bounds, so the panel must fit the area and measure at least
    // 88 along the triangle's side.
    const auto put = [&](Vector2 at, const Ref<SceneObject>& triangle, bool isTagUp) {
        at = {std::clamp(at.x, area.x + half.x, area.Right() - half.x),
              std::clamp(at.y, area.y + half.y, area.Top() - half.y)};
        movable->transform().SetLocalPosition({at.x, at.y, 0});
        triangle->SetActive(true);
        RectTransform& pointer = *triangle->FindRect();
        Vector3 tip = pointer.LocalPosition();
        if (triangle == topTriangle || triangle == bottomTriangle)
            tip.x = std::clamp(middle.x - at.x, corner - half.x, half.x - corner);
        else
            tip.y = std::clamp(middle.y - at.y, corner - half.y, half.y - corner);
        pointer.SetLocalPosition(tip);
        UpdateNewTagPosition(isTagUp);
    };
    const float tagHeight = newTag->IsActiveSelf() ? 40 : 0, needed = 2 * half.y + distance;
    // A low place gets the panel above if it fits there, even when it would fit below too. With a
    // half height of 100 and a new tag, low means less than 440 above the area's bottom, and 240
    // is needed on either side.
    const bool isLow = middle.y - area.y < 4 * half.y + tagHeight;
    // The triangle stays 44 from the panel's corners, so above or below it couldn't reach the
    // middle of a place this near the edge. Such a place gets the panel at its side.
    const bool isAtTheEdge = middle.x < area.x + corner || middle.x > area.Right() - corner;
    const bool hasRoomAbove = area.Top() - place.Top() >= needed, hasRoomBelow = place.y - area.y >= needed;
    // Group 113 has the panel below even without room for it; `put` then pushes it back into the
    // area.
    if (_entry->Id == groupWithPanelBelow || (!isAtTheEdge && hasRoomBelow && !(isLow && hasRoomAbove)))
        put({middle.x, place.y - half.y - distance}, topTriangle, false);
    else if (!isAtTheEdge && hasRoomAbove)
        put({middle.x, place.Top() + half.y + distance}, bottomTriangle, true);
    else if (middle.x < area.Center().x)
        put({place.Right() + half.x + distance, middle.y}, leftTriangle, false);
    else
        put({place.x - half.x - distance, middle.y}, rightTriangle, false);
}

// Taking the absolute value first makes repeated calls harmless: an offset of 30 or -30 becomes 30
// for up and -30 for down.
void NDecorationBuyPanel::UpdateNewTagPosition(bool isUp) const {
    RectTransform& tag = *newTag->FindRect();
    const Vector2 at = tag.AnchoredPosition();
    tag.SetAnchoredPosition({at.x, isUp ? std::abs(at.y) : -std::abs(at.y)});
}

// --- The preview ----------------------------------------------------------------------------------------------------

void NDecorationBuyPanel::InitPreviewButton() {
    if (!previewButton) return;
    const bool hasPreview = !GameUtils::IsConfigStringNull(_entry->ShowPreviewPic);
    SetActive(previewButton, hasPreview);
    if (!hasPreview || !previewRoot) return;
    Vector3 at = defaultPreviewPosition;
    const bool isAtTheRight = GameUtils::GetRelativeBoundRect(transform(), *movable->FindRect()).Center().x > 0;
    // Mirrors the preview when the panel lies right of the middle, unless the left triangle is on,
    // which means that the place itself is to the left.
    if (!leftTriangle->IsActiveSelf() && isAtTheRight) at.x = -at.x;
    previewRoot->transform().SetLocalPosition(at);
}

// Turns the preview on or off. It does nothing while `_isClosing` is set, so `onBuy` and
// `onCancel` call it before they close the panel.
void NDecorationBuyPanel::OnPreview() {
    if (_isClosing || !m_view || !_entry) return;
    _isPreiviewing = !_isPreiviewing;
    m_view->ShowPreviewDecoratedFuniture(_isPreiviewing ? _entry->ShowPreviewPic : "",
                                         NFurnitureGroupView::EffectType::NONE);
    Send(PlaySound::Create(_isPreiviewing ? "ui_furniture_chose" : "ui_furniture"));
}

// --- The player's answer --------------------------------------------------------------------------------------------

// The furniture of a festival that has ended is only sold in rooms that the player keeps, for what he has left.
bool NDecorationBuyPanel::CanBeBought() const {
    if (!NFestivalHelper::IsFestivalOvertimeButNotPurchased(NGameTableTools::GetFestivalIdForRoomId(_entry->RoomId)))
        return true;
    // Counts only the festival's own currency against the table's price: with 40 left, a price of
    // 50 is refused, whatever gems the player has.
    return m_view->GetData()->roomData().IsFestivalRoomReserve() &&
           NGameRuntime::UserData()->GetFestivalCurrencys(_entry->PriceCur) >= _entry->PriceNum;
}

// A refusal takes the same path with false, so whoever handles `TryBuyFurnitureGroup` must look at
// `confirmed`.
void NDecorationBuyPanel::Answer(bool isBuy) {
    Send(TryBuyFurnitureGroup::Create(isBuy, m_view));
    Send(MainDecorationBuyWillClose::Create(isBuy));
    PlayHideAnimation();
}

void NDecorationBuyPanel::onBuy() {
    if (_isClosing || !m_view || !m_view->GetData()) return;
    if (_isPreiviewing) OnPreview();
    // No `TryBuyFurnitureGroup` is sent here. The panel closes only if the callback reports that
    // the group can be had now; otherwise it stays open.
    if (NGameTableTools::IsSpecialPriceType(_entry))
        return Send(ProcessFurnitureGroupSpecialWay{.specialType = _entry->SpecialGetType,
                                                    .specialParam = _entry->SpecialGetTypeParam,
                                                    .callback = Bind(this,
                                                                     [this](bool isOpen) {
                                                                         if (isOpen) PlayHideAnimation();
                                                                     }),
                                                    .showDialog = true});
    Send(PlaySound::Create("ui_furniture_to_buy"));
    if (CanBeBought()) return Answer(true);
    // The purchase is turned into a refusal, so listeners still get an answer and the panel
    // closes.
    NFestivalHelper::ShowFestivalOvertimePack(true);
    onCancel();
}

void NDecorationBuyPanel::onCancel() {
    if (_isClosing) return;
    if (_isPreiviewing) OnPreview();
    Send(PlaySound::Create("ui_furniture_to_buy"));
    Answer(false);
}

bool NDecorationBuyPanel::CanPlay() {
    return NGameRuntime::Feature()->IsFurnitureGroupPointOpen == 1 && !NIntroManager::Instance()->IsIntroRunning &&
           !IsStoryRunning();
}

void NDecorationBuyPanel::OnMatch3() {
    onCancel();
    // Asked again at the tap, because a tutorial or story may have begun since `initialize` showed
    // the button.
    if (CanPlay()) PlayNextLevel();
}

// --- The hand that shows where to tap -------------------------------------------------------------------------------

bool NDecorationBuyPanel::CheckMoneyEnoughFurnitureGroup() const {
    // False as long as no place has been set.
    return m_view && m_view->CheckMoneyEnoughFurnitureGroup();
}
