/*
 * Brings the counters above the popups on and off the screen. Events that a popup opens or closes
 * lead to PlayElementAnimation, which picks the counters by type and either moves each one in or
 * out itself or, over the main screen, hands it to FollowMainDialog. OnSingle does the same for
 * one counter, found by the kind of item. Hiding is delayed in both paths, so whatever shows a
 * counter must first stop the routines that still wait on it.
 */
#include "home/main/NMainFace.h"

#include "core/time/BehaviourExt.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogUiElement.h"
#include "match3/model/NEraseManager.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/EnergyData.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainFace) { FIELD(topRootTrans); }

// What can only be tapped on the main screen leaves its counter when that lies above a popup.
static constexpr const char* ElementsShowAnimation = "Main_face_button_appear";
// These clips are named for the part that leaves: they play when the counter comes up over a
// popup, and the one that appears plays when the popup closes.
static constexpr const char* ElementsHideAnimation = "Main_face_button_disappear";
static constexpr const char* ElementsHideAnimation1 = "Main_face_button_disappeared";

static void Play(NMainDialogUiElement& element, const char* clip) {
    BehaviourExt::PlayObjectAnimation(&element, &element.sceneObject(), clip);
}

// They wait off the screen for a frame, so that they begin to follow the player's balances.
void NMainFace::OnWake() {
    NFaceElementCompBase::OnWake();
    AssignAllUiElement();
    for (const auto& element : Currencys()) {
        if (!element) continue;
        element->actImmediately(false);
        BehaviourExt::SafeDelay(*element, 0, [element] { element->sceneObject().SetActive(false); });
    }
    // Kept because PlayElementAnimation may overwrite the gem counter's own origin with that of
    // the energy counter.
    if (UiGem) _gemOriginLocalPosition = UiGem->originLocalPosition();
    Listen(&NMainFace::OnSingle);
    Listen<InterruptFaceElementAnimation>([this](const auto&) { SetFaceElementsVisible(false); });
}

void NMainFace::OnPlayFaceElementAnimationWhenUiOpen(const PlayFaceElementAnimationWhenUIOpen& event) {
    PlayElementAnimation(event.exceptType, true, event.needMainDialogAction);
}
void NMainFace::OnPlayFaceElementAnimationWhenUiClose(const PlayFaceElementAnimationWhenUIClose& event) {
    PlayElementAnimation(event.exceptType, false, event.needMainDialogAction);
}

void NMainFace::PlayElementAnimation(FaceElementTypes types, bool visible, bool isOnlyOne) {
    LogInfo("[NDialogTransitionLogic] MainFace PlayElementAnimation: visible{0}", visible ? "True" : "False");
    // While the weekly challenge dialog is there, gems take the place of the energy counter. The
    // origin is chosen anew on each call, so the first call after that dialog has gone puts the
    // gems back.
    if (UiGem) {
        const bool isChallenge = bool(NUIManager::Instance()->FindDialogByName("Main_Weekly_Challenge_Dialog"));
        UiGem->updateOriginLocalPosition(isChallenge && UiEnergy ? UiEnergy->originLocalPosition()
                                                                 : _gemOriginLocalPosition);
    }
    const bool isAtHome =
        !NEraseManager::Instance().IsInM3() && NUIManager::Instance()->FindDialogByName("Main_Dialog");
    for (const auto& element : GetAnimationObjects(types)) {
        if (!element) continue;
        // Both are needed: FollowMainDialog uses the main dialog without checking that it exists,
        // and isAtHome vouches for it.
        if (isOnlyOne && isAtHome) {
            FollowMainDialog(*element, types, visible);
            continue;
        }
        if (visible) {
            // A hide that still waits from the last closing would otherwise switch the counter off
            // while it is shown.
            element->StopAllRoutines();
            element->sceneObject().SetActive(true);
            Play(*element, ElementsHideAnimation1);
        } else {
            HideLater(*element);
        }
        // First put at once into the opposite state, then moved to the wanted one. To show, that
        // is false and then true.
        element->actImmediately(!visible);
        element->actVisually(visible);
    }
}

// It lies exactly over the main screen's own counter, and takes its place without a move.
void NMainFace::FollowMainDialog(NMainDialogUiElement& element, FaceElementTypes types, bool visible) {
    const auto dialog = NUIManager::Instance()->FindDialogByName("Main_Dialog");
    const bool isSeen = dialog->sceneObject().IsActiveInHierarchy();
    const EnergyData& energy = NGameRuntime::UserData()->energyData();
    // Only energy can lack a button, when it is full or unlimited. With full energy the opening
    // jumps straight to the clip without the button, and the closing plays none.
    const bool hasButton = UiEnergy != &element || (!energy.hasFullEnergy() && !energy.hasUnlimitedEnergy());
    const bool isBooster = UiMatch == &element;
    if (visible) {
        element.StopAllRoutines();
        element.sceneObject().SetActive(true);
        element.actImmediately(true);
        if (!isBooster) Play(element, isSeen && hasButton ? ElementsHideAnimation : ElementsHideAnimation1);
    } else if (!isSeen) {
        // With the main screen inactive there is nothing to hand back to, so the counter goes at
        // once and ActiveMainDialogElements isn't sent.
        element.sceneObject().SetActive(false);
    } else {
        if (!isBooster && hasButton) Play(element, ElementsShowAnimation);
        // Sent only after the counter is off, so that the two don't overlap. Each counter sends it
        // for itself with the full set of types: three counters, three events.
        HideLater(element, [this, types] { Send(ActiveMainDialogElements::Create(types)); });
    }
}

void NMainFace::HideLater(NMainDialogUiElement& element, std::function<void()> then) {
    BehaviourExt::SafeDelay(element, NMainDialogUiElement::duration, [&element, then = std::move(then)] {
        element.sceneObject().SetActive(false);
        if (then) then();
    });
}

// Single counters ---------------------------------------------------------------------------------------------------

NFaceElementCompBase::Element NMainFace::getFace(ItemType itemType) const {
    // Limited and unlimited items share a counter, as do avatars and their frames. Other types
    // give an empty element, which OnSingle takes as nothing to do.
    switch (itemType) {
        case ItemType::COIN:
            return UiCoin;
        case ItemType::GEM:
            return UiGem;
        case ItemType::ENERGY:
        case ItemType::UNLIMITED_ENERGY:
            return UiEnergy;
        case ItemType::BOOSTER:
        case ItemType::UNLIMITED_BOOSTER:
            return UiMatch;
        case ItemType::AVATAR:
        case ItemType::AVATAR_FRAME:
            return UIMenu;
        default:
            return {};
    }
}

void NMainFace::OnSingle(const PlaySingleFaceElementAnimation& event) {
    const auto element = getFace(event.itemType);
    if (!element) return;
    if (event.isShow) {
        element->StopAllRoutines();
        element->sceneObject().SetActive(true);
        if (element == UiGem) Play(*element, ElementsHideAnimation1);
    } else {
        HideLater(*element);
    }
    // No jump to the opposite state comes before this, unlike in PlayElementAnimation.
    element->actVisually(event.isShow);
}

// On false the element is untouched and stays with the caller. Otherwise the former counter in the
// slot is destroyed, and the new one stays switched off until something shows it.
bool NMainFace::Install(FaceElementTypes type, NMainDialogUiElement& element, bool isAtItsRoot) {
    Element* slot = FindSlot(type);
    if (!slot) return false;
    if (*slot) (*slot)->sceneObject().DestroyNow();
    SceneObject& object = element.sceneObject();
    object.SetActive(false);
    const auto root = isAtItsRoot ? GetRootByType(type) : Ref<SceneObject>();
    if (root && root->FindRect()) element.rectTransfrom()->SetAnchoredPosition(root->FindRect()->AnchoredPosition());
    object.SetParent(topRootTrans.Get(), false);
    element.AssignHelper();
    *slot = &element;
    return true;
}
