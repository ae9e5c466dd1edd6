/*
 * Draws one chest as waiting, ready or taken, answers taps on it and plays its opening. Show keeps
 * the state and draws it; a tap on a ready chest passes the online check and askFirst before Open
 * takes the contents from onOpen, and other taps lead to a prompt or the bubble. While the lid
 * moves, _animationing holds back taps and redraws, and the static counter keeps other chests from
 * opening.
 */
#include "events/rewards/chests/ActivityChest.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/GameEvents.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/queries/Switches.h"

DESCRIBE(ActivityChest) {
    FIELD(icon);
    FIELD(label);
    FIELD(fxFull);
    FIELD(claimed);
    HANDLER(OnClick);
}

void ActivityChest::Show(int chestId, bool openable, bool opened) {
    // The bubble's contents are drawn by chance, so they are kept while the id stays the same;
    // otherwise each Show could change what the player was told.
    if (_chestId != chestId) _contents.clear();
    _chestId = chestId;
    _openable = openable;
    _opened = opened;
    if (_animationing) return;
    NGameTableTools::ShowChest(chestId, *icon, opened);
    icon->color.a = opened ? 0.6f : 1;
    fxFull->SetActive(IsReady());
    claimed->SetActive(opened);
    PlayAnimation(IsReady() ? "UI_Daily_quest_chest_full" : "UI_Daily_quest_chest_idle");
}

void ActivityChest::SetLabel(const std::string& text) { label->SetText(text); }

void ActivityChest::StandAt(float part) {
    RectTransform& place = *sceneObject().FindRect();
    place.SetAnchors({part, 0.5f}, {part, 0.5f});
    place.SetAnchoredPosition({0, place.AnchoredPosition().y});
}

void ActivityChest::OnClick() {
    if (_animationing) return;
    if (_opened && !takenTip.empty()) return GameUtils::Prompt(takenTip);
    if (!IsReady()) return ShowBubble();
    const std::function<void(bool)> open = Bind(this, [this](bool isOnline) {
        // The online check may answer after the state has changed, so readiness and the counter
        // are asked again here. askFirst comes last, since it may bring up a dialog.
        if (isOnline && IsReady() && !IsAnyOpening() && !(askFirst && askFirst())) Open();
    });
    worksOffline ? open(true) : Send(CheckUserOffline::Create(open));
}

void ActivityChest::ShowBubble() {
    const auto dialog = sceneObject().GetComponentInParent<NGameDialogBase>();
    const auto bubble = dialog ? dialog->sceneObject().GetComponentInChildren<NSimpleRewardBubble>(true) : nullptr;
    if (!bubble) return;
    if (_contents.empty()) _contents = NChestUtils::GenerateChestItems(_chestId);
    bubble->InitReward(_contents);
    bubble->SetDescription(hint ? hint() : "");
    const float height = icon->rect().Size().y;
    bubble->SetWorldPos(icon->transform().Position() + Vector3{0, height / 2, 0}, height);
    bubble->Show();
}

// The contents are the player's before the lid moves.
void ActivityChest::Open() {
    auto rewards = onOpen ? onOpen() : NChestUtils::Rewards();
    // Nothing has changed yet, so a chest without contents stays ready and can be tapped again.
    if (rewards.empty()) return;
    _opened = _animationing = true;
    ++opening;
    Send(PlaySound::Create("ui_daily_activity_open"));
    fxFull->SetActive(false);
    PlayAnimation("UI_Daily_quest_chest_click");
    BehaviourExt::Delay(*this, 0.35f, [this] { NGameTableTools::ShowOpenChest(_chestId, *icon, false); });
    BehaviourExt::Delay(*this, 0.6f, [this, rewards = std::move(rewards)] {
        // Has to come before Show, which doesn't draw while _animationing is set.
        EndOpening();
        const Vector3 place = icon->transform().Position();
        if (title.empty())
            NMainRewardCommonDialog::Show(rewards, place);
        else
            NMainRewardCommonDialog::Show(rewards, title, "", NGameTableTools::GetChestAnimation(_chestId), place);
        Show(_chestId, true, true);
    });
}

void ActivityChest::EndOpening() {
    // Reached from the delayed step and from OnDisabled; the exchange lets each opening leave the
    // counter only once.
    if (std::exchange(_animationing, false)) --opening;
}
