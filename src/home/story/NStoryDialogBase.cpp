/*
 * Plays one step of a story from its table rows. Init fills the parts of the dialog, then a chain
 * of delayed calls brings the background, the box, the role and the typed words. A tap, an answer,
 * the skip button or the timer ends the step; they share _continued, so that just one of them
 * counts. Closing runs through Disappear, which plays the leaving clips and keeps the real end in
 * _afterClips until they are over or the dialog is destroyed. Two dialogs in a row can hand over
 * their dark and their scenery, matched by object names.
 */
#include "home/story/NStoryDialogBase.h"

#include "core/bus/Ask.h"
#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/story/NStoryRole.h"
#include "home/story/StoryEvents.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/PictureUtils.h"
#include "runtime/TextUtils.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/StoryTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

// The templates of the step types do not all have the same parts, so code that touches a field has
// to expect an empty one.
DESCRIBE(NStoryDialogBase) {
    OPTIONAL_FIELD(txtContent);
    OPTIONAL_FIELD(txtOption1);
    OPTIONAL_FIELD(txtOption2);
    OPTIONAL_FIELD(txtOption3);
    OPTIONAL_FIELD(txtMobileName);
    OPTIONAL_FIELD(txtMobileTitle);
    OPTIONAL_FIELD(imgBg);
    OPTIONAL_FIELD(imgMid);
    OPTIONAL_FIELD(imgMobileBg);
    OPTIONAL_FIELD(imgMask);
    OPTIONAL_FIELD(goSkip);
    OPTIONAL_FIELD(goAutoplayRoot);
    OPTIONAL_FIELD(goAutoplaying);
    OPTIONAL_FIELD(goNotAutoplaying);
    OPTIONAL_FIELD(goTapToContinue);
    OPTIONAL_FIELD(goPos1);
    OPTIONAL_FIELD(goPos2);
    OPTIONAL_FIELD(goPos3);
    OPTIONAL_FIELD(LeftArrow);
    OPTIONAL_FIELD(RighttArrow);
    OPTIONAL_FIELD(goOption1);
    OPTIONAL_FIELD(goOption2);
    OPTIONAL_FIELD(goOption3);
    OPTIONAL_FIELD(goAnimationBg);
    OPTIONAL_FIELD(goBgType1);
    OPTIONAL_FIELD(goBgType2);
    OPTIONAL_FIELD(goContent);
    OPTIONAL_FIELD(goSpeech);
    OPTIONAL_FIELD(newPhotoTip);
    OPTIONAL_FIELD(frameAnim);
    OPTIONAL_FIELD(scenery);
    OPTIONAL_FIELD(isAlignMiddleUp);
    HANDLER(OnContinue);
    HANDLER(OnOpt1);
    HANDLER(OnOpt2);
    HANDLER(OnOpt3);
    HANDLER(OnSkip);
    HANDLER(OnAutoplayClick);
}

DESCRIBE(NStoryDialog7) {
    FIELD(bg0);
    FIELD(bg1);
}

// The first step of that type, or the very first one.
static void ShowSample(const char* name, int type) {
    const auto& steps = NTableManager::GetStoryContent().entries();
    auto shown = steps.begin();
    for (auto step = steps.begin(); step != steps.end() && shown == steps.begin(); ++step)
        if (step->Type == type) shown = step;
    NUIManager::Instance()->PushDialog<NStoryDialogBase>(name)->Init(NTableManager::GetStoryByID(shown->Name), *shown,
                                                                     {}, false);
}
SAMPLE(Main_Story_Type_0_Dialog) { ShowSample(name, 0); }
SAMPLE(Main_Story_Type_1_Dialog) { ShowSample(name, 1); }
SAMPLE(Main_Story_Type_2_Dialog) { ShowSample(name, 2); }
SAMPLE(Main_Story_Type_3_Dialog) { ShowSample(name, 4); }  // a call, too
SAMPLE(Main_Story_Type_4_Dialog) { ShowSample(name, 4); }
SAMPLE(Main_Story_Type_6_Dialog) { ShowSample(name, 6); }
SAMPLE(Main_Story_Type_7_Dialog) { ShowSample(name, 7); }

// The values of Type that are treated apart here. The row of a Blueprint keeps the id of a room in
// UiBgRes, not the path of a picture.
enum StepType { Choice = 2, Phone = 3, PhonePicture = 4, Narrator = 5, Blueprint = 7 };

enum Clips { WithBox = 1 };  // of the first and the last step: the box of words comes or goes

static bool IsEmpty(const std::string& cell) { return GameUtils::IsConfigStringNull(cell); }
static void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

// --- Coming ---------------------------------------------------------------------------------------------------------

void NStoryDialogBase::Init(const TableRow<NTableStory>& story, const TableRow<NTableStoryContent>& cfg,
                            const std::vector<Rect>& highlightRects, bool newPhotoGot) {
    SetIgnoreMask(true);
    SetPassBackButtonEvent(true);
    _story = story;
    _cfg = cfg;
    // Stays hidden until PlayUIOpenAnm, which may have to wait for the background to arrive.
    Show(goContent, false);
    SetMask(highlightRects);
    if (cfg->Type == Narrator) Show(goTapToContinue, false);
    const bool isTimed = cfg->Type != Choice && cfg->Type != Phone && cfg->Type != Blueprint && cfg->AutoPlayTime > 0;
    // A narrator's step always gets its timer, whatever the setting and AutoPlayTime say. Other
    // steps need both the setting and a time above 0; choices, phone calls and blueprints get none
    // here.
    if (cfg->Type == Narrator || (isTimed && Settings::GetInt(KEY_AUTOPLAYING) == 1)) SetAutoplay(true);
    Guarded("the step of a story", [this] { RefreshUI(); });
    const int albumLevel = NGameRuntime::GameConfig()->AlbumIconShowLevel;
    if (newPhotoGot && newPhotoTip && NGameRuntime::UserData()->GetLevel() >= albumLevel)
        Template::Instantiate("Dialogs/Main_Album_Get_Tips_Dialog", &*newPhotoTip);
    // Comes after RefreshUI, because the clips move the background and the role that were made
    // there.
    PlayEnterAnimation();
    Listen<StoryForceFinishAll>([this](const auto&) { OnClose(); });
    Listen<StoryCloseCurrentDialog>([this](const auto&) { OnClose(); });
    LogInfo("storyContent:story {0}, step {1}: {2} {3} {4}", story->Id, cfg->Id, cfg->RoleTemplate, cfg->RoleSkin,
            cfg->RoleAnimation);
}

void NStoryDialogBase::SetMask(const std::vector<Rect>& rects) {
    if (!imgMask) return;
    std::vector<Vector4> corners;
    // The shader gets two corners, not a size: x 10, y 20, width 30, height 40 becomes 10, 20, 40,
    // 60.
    for (const Rect& rect : rects) corners.push_back({rect.x, rect.y, rect.x + rect.width, rect.y + rect.height});
    imgMask->material.Own().SetVectors("_RectArr", corners);
}

void NStoryDialogBase::RefreshUI() {
    if (_cfg->Type != Choice && _cfg->Type != Phone) InitAutoplay();
    if (_cfg->Type == Narrator) Show(goSpeech, false);
    Show(goSkip, _story->SkipType == 1 && _cfg->Type != Choice && _cfg->Type != Phone);
    // The whole text is set now but none of it is typed; PlayContentAnim raises the count later.
    if (txtContent) txtContent->SetText(GameUtils::LocalizationForStory(_cfg->Content)), txtContent->typed = 0;
    // The room id of a blueprint must not be loaded as a picture. NStoryDialog7 reads it itself.
    const std::string background = _cfg->Type == Blueprint ? "" : _cfg->UiBgRes;
    if (ToLower(_cfg->UiBgType) == "animation") {
        // An animated background is a template of its own, so the still picture is hidden and only
        // lends its place.
        ShowPicture(imgBg, "");
        if (!IsEmpty(background)) _animationGo = Template::Instantiate(background, &sceneObject());
        PutBackground();
    } else {
        ShowPicture(imgBg, background);
    }
    ShowPicture(imgMid, _cfg->UiMidImage);
    InitRoleUI();

    const Ref<SceneObject> options[] = {goOption1, goOption2, goOption3};
    const Ref<Text> labels[] = {txtOption1, txtOption2, txtOption3};
    for (int i = 0; i < 3; ++i) {
        const std::string option = _cfg->GetOptionByIndex(i);
        // Just a choice shows answers, and an empty cell hides its button, so a row may have fewer
        // than three.
        Show(options[i], _cfg->Type == Choice && !IsEmpty(option));
        if (labels[i] && !IsEmpty(option)) labels[i]->SetText(GameUtils::LocalizationForStory(option));
    }
    if (_cfg->Type != Phone && _cfg->Type != PhonePicture) return;
    if (!IsEmpty(_cfg->MobileBg)) ShowPicture(imgMobileBg, _cfg->MobileBg);
    if (txtMobileTitle) NLocalizeLabel::SetText(txtMobileTitle, _cfg->MobileTitle);
    if (txtMobileName) NLocalizeLabel::SetText(txtMobileName, _cfg->MobileName);
}

static Tween Fade(const Ref<CanvasGroup>& group, float from, float to) {
    static constexpr float seconds = 0.13f;  // as the box; twice that is over before anybody can have tapped on
    // Set at once and not by the first tick: a fade that is delayed holds this value until it
    // starts.
    group->alpha = from;
    const auto set = [group, from, to](float part) { group->alpha = Lerp(from, to, part); };
    return Tween(*group).Run(seconds, Bind(&*group, set)).Ease(Easing::Linear);
}

// Its bundle may have to be opened first, or isn't here.
void NStoryDialogBase::ShowPicture(const Ref<Image>& image, const std::string& path) {
    if (!image) return;
    // Hidden first, so that no earlier picture shows while the new one loads. It stays hidden if
    // the path is empty or the load brings nothing.
    image->sceneObject().SetActive(false);
    if (IsEmpty(path)) return;
    const auto show = [image](const Ref<Sprite>& picture) {
        // After an asynchronous load the dialog may have gone, and the image with it.
        if (!image || !picture) return;
        image->SetOverrideSprite(picture);
        if (image->hasNativeSize) image->SetNativeSize();
        image->sceneObject().SetActive(true);
    };
    if (const auto picture = NResourceManagerEx::LoadImageOrRaw(path))
        show(picture);
    else
        NResourceManagerEx::LoadImageOrRawAsync(
            [image, show](const Ref<Sprite>& picture) {
                show(picture);
                // A late picture fades in, since the step may be on screen already; one that is at
                // hand just appears.
                if (image && picture) Fade(&GameUtils::GetOrAddComponent<CanvasGroup>(image->sceneObject()), 0, 1);
            },
            path);
}

void NStoryDialogBase::InitRoleUI() {
    if (IsEmpty(_cfg->RoleTemplate)) return;
    // The order is crossed: position 2 in the table means goPos3, and position 3 means goPos2. The
    // check below must come before the array is read, as the table may hold any number.
    const Ref<SceneObject> places[] = {goPos1, goPos3, goPos2};
    const int place = _cfg->RolePosition;
    if (place < 1 || place > 3 || !places[place - 1])
        return LogError("Story content {0} should have a role but it has a wrong role pos", _cfg->Id);
    if (place == 1) Show(LeftArrow, false);
    if (place == 2) Show(RighttArrow, false);
    _roleGo = Template::Exists(_cfg->RoleTemplate) ? Template::Instantiate(_cfg->RoleTemplate, &*places[place - 1])
                                                   : Ref<SceneObject>();
    if (!_roleGo)
        return LogError("Story content {0} should have a role but {1} could not be found", _cfg->Id,
                        _cfg->RoleTemplate);
    // A role without an opening clip stands there from the start. The others stay hidden until
    // PlayUIOpenAnm starts their clip.
    _roleGo->SetActive(_cfg->RoleAniOpen == 0);
    // Only a role with a skeleton can talk and change skins. For others _storyRole stays empty,
    // which is why its users ask first.
    if (_roleGo->GetComponentInChildren<SkeletonPlayer>(true)) _storyRole = &_roleGo->AddComponent<NStoryRole>();
    if (const auto picture = _roleGo->Find("text_di/Image")) {
        // The role's own small picture belongs to phone pictures; in other steps it is switched
        // off, as the same role template may serve them too.
        const bool shows = _cfg->Type == PhonePicture && !IsEmpty(_cfg->MobileTarget);
        picture->SetActive(shows);
        if (shows) ShowPicture(picture->GetComponent<Image>(), _cfg->MobileTarget);
    }
    if (const auto name = _roleGo->GetComponentInChildren<Text>(true))
        name->SetText(GameUtils::LocalizationForStory(_cfg->RoleName));
}

// One that moves stands where the picture would be, behind people and words.
void NStoryDialogBase::PutBackground() {
    // Called twice: when the background is made, and again after the entering clip, which may have
    // hung it on a node of goAnimationBg.
    if (!_animationGo || !imgBg) return;
    _animationGo->SetParent(&*imgBg->sceneObject().Parent(), false);
    _animationGo->SetSiblingIndex(imgBg->sceneObject().SiblingIndex());
}

// "enter" or "leave"; 0 seconds for a background that just is there.
float NStoryDialogBase::PlayBackground(const char* kind, int number) {
    // 1 and 2 show a ready-made background, 4 carries this step's own background along on a node,
    // and 5 plays a clip that the background brings itself. Any other number means no motion, and
    // the caller goes on at once.
    const bool hasMotion = number == 1 || number == 2 || number == 4 || number == 5;
    Show(goAnimationBg, hasMotion);
    if (!hasMotion || !goAnimationBg) return 0;
    Show(goBgType1, number == 1);
    Show(goBgType2, number == 2);
    const auto node =
        number == 4 ? GameUtils::FindChildRecursive(*goAnimationBg, "story_run_node") : Ref<SceneObject>();
    if (node && _animationGo) _animationGo->SetParent(&*node);
    const bool isOwn = number == 5 && _animationGo;
    const auto player = (isOwn ? _animationGo : goAnimationBg)->GetComponent<ClipPlayer>();
    // For number 5 the clip is named like the template: "a/b/run" gives "run", and a path without
    // a slash is taken whole, as npos + 1 is 0. Otherwise "enter" and 1 give
    // "Ani_story_bg_enter_1".
    const std::string clip =
        isOwn ? _cfg->UiBgRes.substr(_cfg->UiBgRes.rfind('/') + 1) : Format("Ani_story_bg_{0}_{1}", kind, number);
    if (player && player->Play(clip)) return player->Length(clip);
    // Without a playable clip the stage is hidden again, and 0 tells the caller not to wait.
    Show(goAnimationBg, false);
    return 0;
}

void NStoryDialogBase::PlayEnterAnimation() {
    const float seconds = PlayBackground("enter", _cfg->BgAniEnter);
    if (seconds <= 0) return PlayUIOpenAnm();
    BehaviourExt::Delay(*this, seconds + 0.2f, [this] {
        // The background has to leave the node before goAnimationBg is hidden, else it would
        // vanish along with it.
        PutBackground();
        Show(goAnimationBg, false);
        PlayUIOpenAnm();
    });
}

float NStoryDialogBase::PlayFrame(int index) {
    static constexpr const char* clips[] = {"thin_appear",     "thin_disappear", "thin_to_thick", "thick_appear",
                                            "thick_disappear", "thick_to_thin",  "thick_idle",    "thin_idle"};
    // Here 0 is a real clip, "thin_appear", unlike in PlayNumbered, where 0 means none. A row
    // without a frame clip therefore needs a number outside 0 to 7, such as -1.
    if (!frameAnim || index < 0 || index >= 8) return 0;
    const std::string clip = Format("Ani_story_frame_{0}", clips[index]);
    return frameAnim->Play(clip) ? frameAnim->Length(clip) : 0;
}

// Gives the seconds that the clip takes, or 0 if there is no number, no player or no such clip.
// Callers use the 0 to go on without waiting.
static float PlayNumbered(const Ref<ClipPlayer>& player, const char* kind, int number) {
    const std::string clip = Format("Ani_story_{0}_{1}", kind, number);
    return number > 0 && player && player->Has(clip) && player->Play(clip) ? player->Length(clip) : 0;
}

void NStoryDialogBase::PlayUIOpenAnm() {
    // The typing starts together with the clips but has its own short wait, so that the first
    // letters do not come before the box. The handle is kept for the tap that cuts the typing
    // short.
    _currentAnim = StartRoutine(PlayContentAnim());
    if (!IsEmpty(_cfg->EffectRes)) PlaySound(_cfg->EffectRes);
    const auto open = [this] {
        static constexpr float last = 0.5f;  // of the clip: the player may tap already
        // A clip of 1.2 seconds lets taps through after 0.7; a missing or short one does so after
        // a delay of 0. Until _opened is set, answers are ignored and a tap can only complete the
        // words.
        const float seconds = PlayNumbered(GetComponent<ClipPlayer>(), "ui_open", _cfg->UiAniOpen);
        BehaviourExt::Delay(*this, std::max(seconds - last, 0.0f), [this] { _opened = true; });
    };
    if (_cfg->Type == Choice)
        BehaviourExt::Delay(*this, 1.2f, open);  // he reads the question first
    else
        open();
    PlayFrame(_cfg->EdgeAniOpen);
    TakeDark();
    // FadeScenery runs only when the box comes as well. Between two steps of one story GoOnFrom
    // does the softer change.
    if (_cfg->UiAniOpen == WithBox) FadeScenery(0, 1);
    if (_roleGo) {
        _roleGo->SetActive(true);
        PlayNumbered(_roleGo->GetComponent<ClipPlayer>(), "role_open", _cfg->RoleAniOpen);
        if (_storyRole) {
            _storyRole->UseRoleSkin(IsEmpty(_cfg->RoleSkin) ? "" : _cfg->RoleSkin, _cfg->RoleAnimation);
            _storyRole->Talk(true);
        }
    }
    // Hidden since Init. By now the text has no typed letters, so nothing of it flashes up.
    Show(goContent, true);
}

// Every letter has its place from the beginning, so that no line moves.
Routine NStoryDialogBase::PlayContentAnim() {
    // No words count as completed words, else the first tap would be spent on showing them.
    if (!txtContent || txtContent->GetText().empty()) co_return SetContentCompleted();
    if (isAlignMiddleUp) txtContent->alignment = Alignment::LowerCenter;
    static constexpr float slowest = 30;  // letters a second: else it plays on before all are there
    co_await Seconds(0.5f);
    // At least one letter comes with each frame. At 60 frames a second that makes 60 letters a
    // second; at 20 frames the time counts, 0.05 * 30 = 1.5 letters a frame. The text is checked
    // on each round, because it may be gone after the wait.
    for (float length = 0; txtContent && length < static_cast<float>(txtContent->ShownLength());
         length += std::max(Time::delta * slowest, 1.0f)) {
        txtContent->typed = static_cast<int>(length);
        co_await NextFrame();
    }
    SetContentCompleted();
}

// Reached from the end of the typing and from a tap that stops it. Both must leave the same state:
// all letters shown, the role silent, and the next tap free to go on.
void NStoryDialogBase::SetContentCompleted() {
    _textAnimCompleted = true;
    if (txtContent) txtContent->typed = -1, txtContent->ignoresTagAlpha = true;
    if (_storyRole) _storyRole->Talk(false);
}

// --- Scenery --------------------------------------------------------------------------------------------------------

// Whether another step or story follows shows only once this one is gone: that takes the dark over, else it fades.
void NStoryDialogBase::LeaveDark() {
    const auto dark = imgMask && IsActiveAndEnabled() ? imgMask->GetComponent<CanvasGroup>() : nullptr;
    if (!dark || sceneObject().IsDestroying()) return;
    SceneObject& left = dark->sceneObject();
    // The dark moves out to the dialog's parent, at the dialog's own place, so that it outlives
    // the dialog. TakeDark of the next step looks for it there by its name.
    left.SetParent(sceneObject().Parent().Get(), false);
    left.SetSiblingIndex(sceneObject().SiblingIndex());
    // While it fades, it must not catch taps meant for what lies below.
    dark->blocksTouches = false;
    static constexpr float untilLesson = 0.12f;  // a lesson that follows brings its own dark by then
    Fade(dark, dark->alpha, 0).Delay(untilLesson).Then(Bind(&left, [&left] { left.Destroy(); }));
}

void NStoryDialogBase::TakeDark() {
    const auto dark = imgMask ? imgMask->GetComponent<CanvasGroup>() : nullptr;
    if (!dark) return;
    const auto left = sceneObject().Parent()->Find(dark->sceneObject().name);
    // Starts from the darkness that was left behind: 1 stays at 1 and the screen does not flicker
    // between steps. With nothing left, it comes up from 0.
    Fade(dark, left ? left->GetComponent<CanvasGroup>()->alpha : 0, 1);
    // Gone at once, since two darks over each other would be too dark for a moment.
    if (left) left->DestroyNow();
}

void NStoryDialogBase::FadeScenery(float from, float to) {
    for (const auto& group : scenery) Fade(group, from, to);
}

// The name is what ties scenery of two dialogs together: a group that is renamed in one template
// counts as another thing and fades instead of staying.
static Ref<CanvasGroup> FindShown(const std::vector<Ref<CanvasGroup>>& scenery, const std::string& name) {
    for (const auto& group : scenery)
        if (group->IsActiveAndEnabled() && group->sceneObject().name == name) return group;
    return {};
}

// Null for a group without an image. Two such groups of the same name compare as equal in GoOnFrom
// and so pass without a fade.
static Ref<Sprite> PictureOf(const CanvasGroup& group) {
    const auto image = group.GetComponent<Image>();
    return image ? image->ShownSprite() : nullptr;
}

// Another picture comes over the old one, which stays until then, so that nobody sees through both.
void NStoryDialogBase::GoOnFrom(const NStoryDialogBase& last) {
    // A role with an opening clip makes its own entrance, so it does not carry on from the last
    // one.
    if (_storyRole && last._storyRole && _cfg->RoleAniOpen == 0) _storyRole->GoOnFrom(*last._storyRole);
    // Scenery that the last step did not show comes in softly. What it did show is handled from
    // the old side below.
    for (const auto& group : scenery)
        if (group->alpha > 0 && !FindShown(last.scenery, group->sceneObject().name)) Fade(group, 0, 1);
    for (const auto& old : last.scenery) {
        SceneObject& thing = old->sceneObject();
        const bool isLeft = thing.IsBelow(last.sceneObject());  // else it goes with the phone that it is on
        if (!isLeft || !old->IsActiveAndEnabled() || !imgMid) continue;
        const auto now = FindShown(scenery, thing.name);
        // The same picture in both steps: the new one just stands there, and the old one goes with
        // its dialog.
        if (now && PictureOf(*now) == PictureOf(*old)) continue;
        const SceneObject& next = now ? now->sceneObject() : imgMid->sceneObject();  // behind people
        // The old picture moves into this dialog, or it would disappear with the last one. Taking
        // the index of its successor puts it right below that; without a successor it goes right
        // above imgMid.
        thing.SetParent(&*next.Parent(), false);
        thing.SetSiblingIndex(next.SiblingIndex() + (now ? 0 : 1));
        old->blocksTouches = false;
        // The old one waits at full alpha until its successor has faded in, 0.13 seconds, and only
        // then fades itself.
        Fade(old, 1, 0).Delay(now ? Fade(now, 0, 1).Length() : 0);
    }
}

// --- Going ----------------------------------------------------------------------------------------------------------

void NStoryDialogBase::OnClose() {
    NGameDialogBase::OnClose();
    // A timer that is still running would otherwise call Continue on a closing dialog.
    SetAutoplay(false);
}

float NStoryDialogBase::Disappear(std::function<void()> callback, bool needDestroy) {
    const auto end = [this, callback = std::move(callback), needDestroy] {
        // The dark has to be moved out before the base class ends the dialog. If the dialog is
        // only hidden, it keeps its dark.
        if (needDestroy) LeaveDark();
        NGameDialogBase::Disappear(callback, needDestroy);
    };
    // Skipping, a dialog that never got a row and one that is not active have no clips to wait
    // for, so the end comes at once.
    if (_isSkipping || !_cfg || !IsActiveAndEnabled()) return end(), 0;
    _afterClips = end;  // the dialog may be gone before them
    PlayFrame(_cfg->EdgeAniClose);
    if (_cfg->UiAniClose == WithBox) FadeScenery(1, 0);
    if (_roleGo && _cfg->RoleAniClose > 0) {
        const float seconds = PlayNumbered(_roleGo->GetComponent<ClipPlayer>(), "role_close", _cfg->RoleAniClose);
        // The role has its own time, and the closing does not wait for it: only the clip of the
        // dialog and then that of the background decide when EndClips is called.
        BehaviourExt::Delay(*this, seconds, [this] { Show(_roleGo, false); });
    }
    const float seconds = PlayNumbered(GetComponent<ClipPlayer>(), "ui_close", _cfg->UiAniClose);
    const auto leave = [this] {
        const float toLeave = PlayBackground("leave", _cfg->BgAniLeave);
        if (toLeave > 0)
            BehaviourExt::Delay(*this, toLeave, [this] { EndClips(); });
        else
            EndClips();
    };
    if (seconds > 0)
        BehaviourExt::Delay(*this, seconds, leave);
    else
        leave();
    return 0;
}

void NStoryDialogBase::EndClips() {
    // Emptied before it is called, so the end runs once, even if it destroys the dialog and
    // OnDestroyed comes here again.
    if (const auto end = std::exchange(_afterClips, {})) end();
}

void NStoryDialogBase::OnDestroyed() {
    // A dialog that is destroyed in the middle of its clips still has to run its callback, or
    // whoever waits for the closing would wait forever.
    EndClips();
    NGameDialogBase::OnDestroyed();
}

// Who comes back from a call finds the line that he left, with all the time to read it.
void NStoryDialogBase::OnPause(bool isPaused) {
    // Only a timer that was running is started again on return; a step that waited for a tap goes
    // on waiting.
    if (isPaused) _waitsForReader = static_cast<bool>(_autoPlayHandler);
    if (_waitsForReader) SetAutoplay(!isPaused);
}

// --- What the player does -------------------------------------------------------------------------------------------

void NStoryDialogBase::InitAutoplay() {
    const bool isOn = Settings::GetInt(KEY_AUTOPLAYING) == 1;
    // Narrator steps go on by themselves anyway, so they offer no switch, and neither do steps
    // without a time.
    Show(goAutoplayRoot, _cfg->AutoPlayTime > 0 && _cfg->Type != Narrator);
    Show(goAutoplaying, isOn);
    Show(goNotAutoplaying, !isOn);
}

void NStoryDialogBase::SetAutoplay(bool isOn) {
    if (!isOn) {
        if (_autoPlayHandler) _autoPlayHandler->Stop();
        _autoPlayHandler = {};
    } else if (!_autoPlayHandler) {
        static constexpr float lettersPerSecond = 28;
        const auto letters = static_cast<float>(ToUtf16(GameUtils::LocalizationForStory(_cfg->Content)).size());
        // The longer time wins: with AutoPlayTime 2 and 140 letters it is 140 / 28 = 5 seconds,
        // not 3. Long lines can be read to the end that way.
        _autoPlayHandler = &NTimerManager::ScheduleTimedCallback(
            sceneObject(), std::max(_cfg->AutoPlayTime + 1, letters / lettersPerSecond), [this] {
                // Cleared first, because Continue calls SetAutoplay(false), which would otherwise
                // stop the timer from within its own callback.
                _autoPlayHandler = {};
                // The setting is asked again, as it may have changed since the timer was started.
                if (_cfg->Type == Narrator || Settings::GetInt(KEY_AUTOPLAYING) == 1) Continue(true);
                return true;
            });
    }
}

void NStoryDialogBase::OnAutoplayClick() {
    const bool isOn = Settings::GetInt(KEY_AUTOPLAYING) != 1;
    // Stored before InitAutoplay, which reads it back to choose the icon.
    Settings::Set(KEY_AUTOPLAYING, isOn ? 1 : 0);
    SetAutoplay(isOn);
    InitAutoplay();
}

// The timer forces: it goes on even if letters are still being typed or the opening clip is
// running. A tap has to pass these checks.
void NStoryDialogBase::Continue(bool force) {
    if (!force) {
        const double now = Time::steady;
        // Guards against a double tap. If a tap at 10.0 completes the words, one at 10.3 does
        // nothing and one at 10.6 goes on. The -1 from the start means that no tap has cut the
        // typing short yet.
        if (_textInterruptTime >= 0 && now - _textInterruptTime < TEXT_INTERRUPT_CD) return;
        if (!_textAnimCompleted) {
            _textInterruptTime = now;
            _currentAnim.Stop();
            return SetContentCompleted();
        }
    }
    // A choice whose first answer is empty has nothing to pick and goes on like a plain step. With
    // answers, not even the timer can pass it.
    const bool asks = _cfg->Type == Choice && !IsEmpty(_cfg->GetOptionByIndex(0));
    if (_continued || asks || (!_opened && !force)) return;  // a tap beside the answers is none
    _continued = true;
    SetAutoplay(false);
    if (IsTrue<IsOpenDialogInStoryEnd>(_cfg->Id)) {  // which comes before this one goes
        // The event may already destroy this dialog, so it is closed only if it is still there.
        const Ref<NStoryDialogBase> self = this;
        NEventManager::Instance()->Send<StoryNextStep>();
        if (self) BehaviourExt::Delay(*this, 0, [this] { OnClose(); });
    } else {
        // Captures nothing of the dialog; the next step is asked for when this one has closed.
        ClosedEvent.Add([] { NEventManager::Instance()->Send<StoryNextStep>(); });
        OnClose();
    }
}

void NStoryDialogBase::OnOption(int number) {
    // Sharing _continued with Continue and OnSkip keeps a quick second tap from sending a second
    // answer.
    if (_continued || !_opened) return;
    _continued = true;
    ClosedEvent.Add([number] { NEventManager::Instance()->Send(StoryNextStory::Create(number)); });
    OnClose();
}

void NStoryDialogBase::OnSkip() {
    // Works before the dialog has opened, too, unlike taps and answers.
    if (std::exchange(_continued, true)) return;
    // Set before the closing starts, as Disappear reads it to leave out the clips.
    _isSkipping = true;
    CloseWith("skipped", ButtonSound::None);
    Send<StorySkip>();
}

// --- The plans of a room --------------------------------------------------------------------------------------------

void NStoryDialog7::Init(const TableRow<NTableStory>& story, const TableRow<NTableStoryContent>& cfg,
                         const std::vector<Rect>& highlightRects, bool newPhotoGot) {
    // The base has to come first: it hides or fills the shared parts and starts the entrance. If
    // the room is missing, the step still runs, just without its plans.
    NStoryDialogBase::Init(story, cfg, highlightRects, newPhotoGot);
    const auto room = NTableManager::GetRoomByID(GameUtils::TryToConvertStringToInt(cfg->UiBgRes));
    if (!room)
        return LogError("The step {0} shows the plans of a room that does not exist: {1}", cfg->Id, cfg->UiBgRes);
    // Plan 0 goes to bg0 and plan 1 to bg1; each may arrive late and then fades in by itself.
    ShowPicture(bg0, GameUtils::GetBlueprintPath(room, 0));
    ShowPicture(bg1, GameUtils::GetBlueprintPath(room, 1));
}

void NStoryDialog7::OnStart() { PlaySound("ui_blueprint_in"); }

void NStoryDialog7::OnClose() {
    PlaySound("ui_blueprint_out");
    NStoryDialogBase::OnClose();
}
