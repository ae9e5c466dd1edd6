/*
 * Fills a bubble with the tiles of a chest, points it at a place and takes it away again after its
 * time, a tap outside or a change of tab. The content and the position have to be set before it is
 * shown, because showing measures the box and fits it to the screen. _isActive is true from the
 * showing until Hide or End; End puts the state back and calls the hide callback, with or without
 * a closing animation before it.
 */
#include "ui/rewards/NSimpleRewardBubble.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/input/Input.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "events/rewards/ManageEvents.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"

DESCRIBE(NSimpleRewardBubble) {
    FIELD(RewardItemRoot);
    FIELD(RewardItemTemplate);
    OPTIONAL_FIELD(Description);
    FIELD(body);
    FIELD(tail);
    FIELD(ShowDuration);
}
DESCRIBE(NChestBubble) { HANDLER(OnMask); }

using Tiles = std::vector<Ref<NSimpleRewardItem>>;

void NSimpleRewardBubble::OnWake() {
    Listen<ChangeManageTab>([this](const auto&) { End(); });
}

// What it shows ---------------------------------------------------------------------------------------------------

void NSimpleRewardBubble::ShowChest(int chestId, const Vector3& place, int index) {
    // A bubble that already belongs to this index keeps its tiles; -1 doesn't count as a match.
    if (chestId < 1 || (index != -1 && BubbleIndex == index)) return;
    InitReward(chestId);
    SetWorldPos(place);
    Show();
    BubbleIndex = index;
}

Tiles NSimpleRewardBubble::InitReward(int chestId) { return InitReward(NChestUtils::GenerateChestItems(chestId)); }

Tiles NSimpleRewardBubble::InitReward(const NChestUtils::Rewards& rewards) {
    // The template tile must not lie under this root, or it would go with the old tiles.
    GameUtils::RemoveAllChildrenImmediate(RewardItemRoot);
    Tiles tiles;
    for (const auto& reward : rewards) {
        auto& tile = NSimpleRewardItemExtension::Create(*RewardItemTemplate, *RewardItemRoot);
        tile.Init(reward.ItemEntry->Id, reward.Count);
        tiles.push_back(&tile);
    }
    RewardItemTemplate->sceneObject().SetActive(false);
    return tiles;
}

void NSimpleRewardBubble::SetDescription(const std::string& textId) {
    if (!Description) return;
    Description->sceneObject().SetActive(!textId.empty());
    NLocalizeLabel::SetText(Description, textId);
}

// Coming and going ------------------------------------------------------------------------------------------------

void NSimpleRewardBubble::Show(Callback showCallback, Callback hideCallback) {
    ShowWithoutAutoHide(std::move(showCallback), std::move(hideCallback));
    // Started after the call above, which stops the routines of this object and would end the wait
    // too.
    BehaviourExt::Delay(*this, ShowDuration, [this] { Hide(); });
}

void NSimpleRewardBubble::ShowWithoutAutoHide(Callback showCallback, Callback hideCallback) {
    _hideCallback = std::move(hideCallback);
    _isActive = true;
    StopAllRoutines();  // an end that was due
    sceneObject().SetActive(true);
    StayOnScreen();
    PlayAnimation("open", std::move(showCallback));
    Send(PlaySound::Create("ui_bubble_open"));
}

void NSimpleRewardBubble::Hide(Callback hideCallback) {
    if (hideCallback) _hideCallback = std::move(hideCallback);
    // In a hidden hierarchy no closing animation is waited for, so the callback comes at once.
    if (!sceneObject().IsActiveInHierarchy()) return End();
    if (!std::exchange(_isActive, false)) return;  // it goes already
    StopAllRoutines();
    PlayAnimation("close", [this] { End(); });
    Send(PlaySound::Create("ui_bubble_close"));
}

void NSimpleRewardBubble::End() {
    _isActive = false;
    BubbleIndex = -1;
    sceneObject().SetActive(false);
    // The state is reset and the field emptied before the call, so the callback may show the
    // bubble again with a new one.
    if (const auto call = std::exchange(_hideCallback, {})) call();
}

void NSimpleRewardBubble::Clear() {
    ResetPos();
    GameUtils::RemoveAllChildrenImmediate(RewardItemRoot);
    _hideCallback = {};
    End();
}

void NSimpleRewardBubble::OnUpdate() {
    if (!_isActive || Input::touches.size() != 1 || Input::touches[0].phase != TouchPhase::Began) return;
    const auto hit = Canvas::HitAny(Input::touches[0].position);
    if (!hit || !hit->sceneObject().IsBelow(sceneObject())) Hide();
}

// Where it is -------------------------------------------------------------------------------------------------------

const Vector3& NSimpleRewardBubble::Origin() {
    // Taken on the first call; the setters call this before they move anything, so it stays the
    // template's place.
    if (!_originalPos) _originalPos = transform().LocalPosition();
    return *_originalPos;
}

void NSimpleRewardBubble::SetLocalPos(const Vector3& position) {
    Origin();
    transform().SetLocalPosition(position);
}

void NSimpleRewardBubble::SetWorldPos(const Vector3& position, float height) {
    Origin();
    pointedHeight = height;
    transform().SetPosition(position);
}

// Its tail stays at the place that it points at. Where there is no room above that, it hangs below.
void NSimpleRewardBubble::StayOnScreen() {
    transform().SetLocalScale(1);
    const Rect screen = NUIManager::Instance()->ContentLayer()->FindRect()->WorldBounds();
    RectTransform& box = *body->FindRect();
    constexpr float overlap = 3, margin = 8;
    // A tail 40 high puts the box 37 from the point, so that the two overlap by 3.
    const float distance = tail->FindRect()->Size().y - overlap;
    const auto hang = [&](bool isBelow) {
        const float side = isBelow ? -1 : 1;
        box.SetPivot({0.5f, isBelow ? 1.0f : 0.0f});
        box.SetAnchoredPosition({0, side * distance});
        tail->transform().SetAngle(isBelow ? 180 : 0);
        return box.WorldBounds();
    };
    Rect area = hang(false);
    if (area.Top() > screen.Top()) {
        // With a height of 120 the point drops from 900 to 780, below the thing it points at. The
        // height is used up, so the next showing doesn't lower it again.
        transform().SetPosition(transform().Position() - Vector3{0, std::exchange(pointedHeight, 0.0f), 0});
        area = hang(true);
    }
    // The box alone shifts, not the tail. From x = -20 on a screen that starts at 0, left is 0 + 8
    // + 20 = 28, while right stays 0 if the other side fits.
    const float left = std::max(screen.x + margin - area.x, 0.0f),
                right = std::min(screen.Right() - margin - area.Right(), 0.0f);
    box.SetAnchoredPosition(box.AnchoredPosition() + Vector2{left + right, 0});
}

void NChestBubble::ShowRewardBubble(const Vector3& pos, int chestId) {
    InitReward(chestId);
    SetWorldPos(pos);
    // No timer here: the mask or a tap elsewhere hides it, and a second Hide finds _isActive
    // already false.
    ShowWithoutAutoHide();
}
