/*
 * Shows the words of the guide, the moving hand and the dark for whichever lesson step is using
 * the layer. SetGuide picks the look that fits the theme, lays it out and starts a routine that
 * types the text; whether that runs to its end or is cut short, EndMsgAnim brings the guide to
 * rest. The routine works on `active` and `avatar`, so it has to be stopped before these change.
 * The hand either follows the lit area in every late update or stands on a cell of the board.
 */
#include "home/story/NIntroDialog.h"

#include "core/scene/SceneUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "home/story/NIntroMask.h"
#include "ui/widgets/FadingGroup.h"

DESCRIBE(NIntroDialog) {
    FIELD(mask);
    FIELD(themeUIs);
    FIELD(guideNode);
    FIELD(guidAnimation);
    FIELD(handRoot);
    FIELD(hand);
    HANDLER(OnClick);
}
DESCRIBE(NIntroDialog::ThemeUI) {
    FIELD(theme);
    FIELD(root);
    FIELD(msg);
}

Ref<SceneObject> NIntroDialog::ThemeUI::TapContinue() const { return GameUtils::FindChildRecursive(*root, "on"); }
Ref<SceneObject> NIntroDialog::ThemeUI::Arrow() const { return GameUtils::FindChildRecursive(*root, "arrow"); }

using HandAnim = NIntroBase::HandAnim;

void NIntroDialog::OnClick() { Send(IntroClickTarget::Create(std::vector{BindIntro}, true)); }

// A layer still on show isn't cleared, so the dark doesn't flicker between two steps. Clear
// switches the object off and therefore has to come before Show.
void NIntroDialog::Appear() {
    if (!IsShown()) Clear();
    GetComponent<FadingGroup>()->Show(true);
}

// The typing stops without EndMsgAnim, so no mark to go on appears while the layer fades.
void NIntroDialog::Leave() {
    _currentAnim.Stop();
    GetComponent<FadingGroup>()->Show(false);
}

bool NIntroDialog::IsShown() const { return GetComponent<FadingGroup>()->IsShown(); }

void NIntroDialog::Clear() {
    mask->ClearMask();
    _currentAnim.Stop();
    guideNode->SetActive(false);
    HideHand();
    sceneObject().SetActive(false);
}

void NIntroDialog::HideMask() { GetComponent<FadingGroup>()->Veil(); }

// --- The guide ------------------------------------------------------------------------------------------------------

void NIntroDialog::SetGuide(const Guide& guide) {
    // ShowMsgAnim reads `active` after each wait, and would go on with a null pointer if it still
    // ran here.
    _currentAnim.Stop();
    active = nullptr;
    // `active` points into themeUIs, so that list must not change while a guide is shown. A theme
    // without a look leaves it null, and the guide stays hidden.
    for (const ThemeUI& look : themeUIs) {
        look.root->SetActive(look.theme == guide.theme);
        if (look.theme == guide.theme) active = &look;
    }
    guidAnimation->SetSpeed("Guide_appear", 1 / timeScale);  // at the same pace in levels that are played faster
    guideNode->SetActive(active);
    if (!active) return;
    avatar = active->root->GetComponentInChildren<SkeletonImage>();
    if (avatar) avatar->SetSkin(guide.avatar.empty() ? "alder" : guide.avatar);
    // Mirroring flips the pivot too: 0.3 becomes 0.7. The words get the same scale of -1 as their
    // parent, and the two cancel out.
    RectTransform& place = *active->root->FindRect();
    const bool isMirrored = guide.side == NIntroBase::GuideSide::RIGHT;
    place.SetPivot({isMirrored ? 1 - guide.pivot.x : guide.pivot.x, guide.pivot.y});
    const Vector3 side{isMirrored ? -1.0f : 1.0f, 1, 1};
    place.SetLocalScale(side);
    active->msg->transform().SetLocalScale(side);  // the words stay legible
    active->TapContinue()->transform().SetLocalScale(side);
    guideNode->FindRect()->SetAnchoredPosition(guide.position * rectTransfrom()->Size());
    active->Arrow()->SetActive(guide.showArrow);
    active->Arrow()->FindRect()->SetAnchoredPosition({guide.arrowOffsetX, 3});
    active->msg->SetText(guide.message);
    _tapToContinue = guide.tapToContinue;
    active->TapContinue()->SetActive(false);
    _currentAnim = StartRoutine(ShowMsgAnim());
}

Routine NIntroDialog::ShowMsgAnim() {
    static constexpr float secondsPerLetter = 0.015f;
    if (avatar) avatar->Play("talk", true);
    const int length = active->msg->ShownLength();
    // 100 letters at timeScale 1 take 1.5 seconds. A message without letters goes straight to its
    // end.
    for (int typed = 0; typed < length; ++typed) {
        active->msg->typed = typed;
        co_await Seconds(secondsPerLetter * timeScale);
    }
    EndMsgAnim();
}

void NIntroDialog::EndMsgAnim() {
    active->msg->typed = -1;
    active->TapContinue()->SetActive(_tapToContinue);
    if (avatar) avatar->Play("idle", true);
}

// The first tap completes the text and gives true; the next finds no routine running and gives
// false.
bool NIntroDialog::TryFinishMsgAnim() {
    if (!_currentAnim.IsRunning()) return false;
    _currentAnim.Stop();
    EndMsgAnim();
    return true;
}

// --- The hand -------------------------------------------------------------------------------------------------------

void NIntroDialog::HideHand() { handRoot->SetActive(false); }

void NIntroDialog::PlayHand(HandAnim animation) {
    // Indexed by HandAnim, so the order must be that of the enum, and a new value needs its clip
    // here.
    static constexpr const char* clips[] = {"hand_move",    "hand_move",      "hand_move_L",    "hand_move_R",
                                            "hand_move_up", "hand_move_down", "hand_double_tap"};
    handRoot->SetActive(true);
    hand->Play(clips[static_cast<int>(animation)]);
}

void NIntroDialog::ShowHand(HandAnim animation, Vector2 fromHighlight, float rotation) {
    handPosition = fromHighlight;
    // ShowHandOnCell may have left another scale.
    handRoot->transform().SetLocalScale(1);
    handRoot->transform().SetLocalRotation(Quaternion::Euler({0, 0, rotation}));
    PlayHand(animation);
    // Places the hand at once, before it could be seen where it last stood.
    OnLateUpdate();
}

// Its clips move it by 100 units, which are a cell here.
void NIntroDialog::ShowHandOnCell(HandAnim animation, Vector2 cell) {
    const Rect area = NIntroMask::GetCanvasRectOfCoords({.x = cell.x, .y = cell.y});
    handRoot->transform().SetPosition(area.Center());
    // On a cell 90 wide the scale is 0.9, and a move of 100 units covers just that cell.
    handRoot->transform().SetLocalScale(area.width / 100);
    handRoot->transform().SetLocalRotation({});
    PlayHand(animation);
}

void NIntroDialog::OnLateUpdate() {
    // While the mask has an area this overrides any other position, so a hand on a cell stays put
    // only without one.
    if (mask->MaskArea && handRoot->IsActiveSelf())
        handRoot->transform().SetPosition(mask->MaskArea->WorldBounds().Center() + handPosition);
}
