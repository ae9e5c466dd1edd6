/*
 * Draws one booster's button from the player's stock and the running level, and carries a tap
 * through to arming, choosing a kind, buying or disarming. Init has to come first, since
 * refreshes, taps and booster events are ignored until it has set the row. The look is worked out
 * afresh about every half second, or in the frame after a change, but not while an animation holds
 * the button. FinishBooster takes back what arming or an open choice has set on the button, the
 * bar and the level.
 */
#include "match3/levels/screen/NM3BoosterBtn.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/device/Settings.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/story/IntroTargets.h"
#include "match3/levels/NEraseLogic.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/dialogs/NM3BuyBoosterDialog.h"
#include "match3/levels/screen/BoosterBar.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/board/ElementArt.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "userdata/NUserData.h"

DESCRIBE(NM3BoosterBtn) {
    FIELD(icon);
    FIELD(locked);
    FIELD(buy);
    FIELD(choose);
    FIELD(freeTag);
    FIELD(unlimitedLv);
    FIELD(unlimitedTimeBg);
    FIELD(num);
    FIELD(unlimitedTime);
    FIELD(numParent);
    FIELD(expand);
    FIELD(subs);
    HANDLER(OnClick);
    HANDLER(StartBooster);
}

static const NM3UserData& Owned() { return NGameRuntime::UserData()->m3UserData(); }
// May be null, so whoever has not come through OnClick's check must test it.
static Ref<NEraseMapController> Level() { return NEraseMapController::Current(); }

void NM3BoosterBtn::Init(BoosterBar& itsBar, TableRow<NTableBooster> row, bool isInEditor) {
    bar = &itsBar;
    entry = row;
    isEditor = isInEditor;
    // User and tool are both in the key, so another user on the same device still gets the
    // entrance of each tool.
    seenKey = "booster" + NGameRuntime::UserData()->GetUserId() + entry->Id;
    icon->SetSprite(entry->Resource);
    choose->SetActive(false);
    expand->SetActive(false);
    for (int i = 0; i < static_cast<int>(subs.size()); ++i) {
        // The picture sits inside its button, so the parent is switched: with one sub picture in
        // the row, subs[0] shows and the others go.
        GetSubBooster(i).SetActive(!KindPicture(i).empty());
        subs[static_cast<size_t>(i)]->SetSprite(KindPicture(i));
    }
    UpdateBoosterUI();
}

const std::string& NM3BoosterBtn::boosterId() const { return entry->Id; }
// Past the row's sub pictures the answer is empty, which the callers read as "no such kind".
std::string NM3BoosterBtn::KindPicture(int index) const {
    return index < entry->ResourceSubCount ? entry->GetResourceSubByIndex(index) : std::string();
}
SceneObject& NM3BoosterBtn::GetSubBooster(int index) const {
    return *subs.at(static_cast<size_t>(index))->sceneObject().Parent();
}

void NM3BoosterBtn::OnStart() {
    Listen(&NM3BoosterBtn::OnBoosterChange);
    Listen(&NM3BoosterBtn::OnHint);
    Listen<GameTargetDisplayDialogClosed>([this](const auto&) {
        targetDisplayDialogClosed = true;
        UpdateBooster();
    });
    Listen<EraseLevelOperated>([this](const auto&) { ClearBoosterHint(); });
}

// Hidden between two pages, it forgets its motions.
void NM3BoosterBtn::OnDisabled() { isAnimationPlaying = isHintAnimationPlaying = false; }

// What it shows ------------------------------------------------------------------------------------------------------

void NM3BoosterBtn::OnUpdate() {
    // Time adds up during an animation too, so a refresh that fell due meanwhile comes in the
    // first frame after it.
    sinceRefresh += Time::delta;
    if (!entry || sinceRefresh < refreshTime || isAnimationPlaying) return;
    // Cleared before the call: FinishBooster may run inside it and ask for another refresh, which
    // a later reset would wipe out.
    sinceRefresh = 0;
    UpdateBoosterUI();
}

void NM3BoosterBtn::OnBoosterChange(const BoosterChange& event) {
    if (!entry || event.boosterId != boosterId()) return;
    if (event.changeCount > 0) Play("UI_game_booster_add");
    UpdateBooster();
}

void NM3BoosterBtn::UpdateBoosterUI() {
    const std::string& id = boosterId();
    const int count = isEditor ? 9999 : Owned().GetBoosterCount(id);
    const bool isUnlocked = isEditor || Owned().IsBoosterUnlocked(id);
    const bool isNew = isUnlocked && !isEditor && Settings::GetInt(seenKey) == 0;
    const bool hasEntrance = isNew && count > 0;  // once the level has opened
    // A new tool in stock stays locked until the target dialog has closed. With a count of 2 it
    // then opens with its clip; with a count of 0 it is open from the start and gets no entrance.
    const bool isOpen = isUnlocked && (!hasEntrance || targetDisplayDialogClosed);

    const bool isGiven = isOpen && !isEditor && NEraseLogic::IsGivenByLesson(id);
    const bool isFreeInLevel = isOpen && Owned().IfBoosterUnlimitedInCurrentLevel(id);
    const bool isFreeForTime = isOpen && Owned().ifBoosterUnlimted(id);
    // The three free states can hold together, and each has its own sign. The number or the buy
    // sign appears only when none of them holds.
    const bool isCounted = isOpen && !isGiven && !isFreeInLevel && !isFreeForTime;
    locked->SetActive(!isOpen);
    freeTag->SetActive(isGiven);
    unlimitedLv->SetActive(isFreeInLevel);
    unlimitedTimeBg->SetActive(isFreeForTime);
    if (isFreeForTime) unlimitedTime->SetText(Owned().BoosterUnilimtedTime(id));
    numParent->SetActive(isCounted && count > 0);
    num->SetText(std::to_string(count));
    buy->SetActive(isCounted && count < 1);

    // When the unlimited time runs out on an armed tool that now has to come from the stock, it is
    // disarmed. The exchange stands first so that the flag is stored whatever the other tests say.
    if (std::exchange(boosterUnlimitedByTime, isFreeForTime) && isCounted && boosterButtonPressed) FinishBooster();
    // The state of the last refresh is kept to catch the moment when the lesson stops giving the
    // tool away.
    const bool wasGiven = std::exchange(showFree, isGiven);
    // isNew was read above, so the entrance below still plays; the next refresh finds 1 and does
    // not repeat it.
    if (isOpen && isNew) Settings::Set(seenKey, 1);
    if (isOpen && hasEntrance) {
        Play(isGiven ? "UI_game_booster_unlock1" : "UI_game_booster_unlock");
        DoAnimation(isGiven ? 1 : 1.9f);
    } else if (wasGiven && !isGiven) {
        Play("UI_game_booster_add");
        DoAnimation(0.5f);
    }
}

// A tap --------------------------------------------------------------------------------------------------------------

static void TellLesson(SceneObject& tapped) {
    if (const auto lesson = tapped.GetComponent<NIntroTargetButton>()) lesson->OnClick();
}

void NM3BoosterBtn::OnClick() {
    const auto level = Level();
    if (!entry || !level || !level->CanUserBooster() || isAnimationPlaying) return;
    Send(PlaySound::Create("m_pre_booster_choose"));
    const std::string& id = boosterId();
    if (!isEditor && !Owned().IsBoosterUnlocked(id))
        return Send(PromptShowTip::Create(GameUtils::Localization("TID_CODE_UNLOCK_ITEM", entry->UnlockLevel)));
    const bool hasOne = isEditor || Owned().GetBoosterCount(id) > 0 || Owned().ifBoosterUnlimted(id) ||
                        Owned().IfBoosterUnlimitedInCurrentLevel(id) || NEraseLogic::IsGivenByLesson(id);
    if (!hasOne) return BuyBooster();
    // Only StartBooster sets this flag. A tap while the choice of kinds is open therefore passes
    // by here and reaches EnableExpandButtons, which closes the choice.
    if (boosterButtonPressed) {
        FinishBooster();
        return level->CheckBoosterHint();
    }
    bar->SetBoosterGuidPage(entry, true);
    KindPicture(0).empty() ? StartBooster(0) : EnableExpandButtons();
    TellLesson(sceneObject());
}

void NM3BoosterBtn::EnableExpandButtons() {
    if (expand->IsActiveSelf()) return FinishBooster();
    expand->SetActive(true);
    Play("UI_game_booster_open");
    DoAnimation(0.33f);
    BehaviourExt::Delay(*this, 0.33f, [this] { Send(EraseBoosterItemExpanded()); });
    Level()->Pause(false);
    bar->SetExpandMask();
    // The bar counts the tool as current before a kind is chosen; FinishBooster clears the id on
    // either path.
    bar->boosterId = boosterId();
    HighLight(true);
}

// Does not look at the stock again, as OnClick has done that before it arms the tool or opens the
// choice.
void NM3BoosterBtn::StartBooster(int itemIndex) {
    const auto level = Level();
    if (!level) return;
    expand->SetActive(false);
    if (!KindPicture(itemIndex).empty()) icon->SetSprite(KindPicture(itemIndex));
    Play("UI_game_booster_select");
    boosterButtonPressed = true;
    choose->SetActive(true);
    bar->SetBoosterMask();
    bar->boosterId = boosterId();
    level->OnBooster(boosterId());
    HighLight(true);
    bar->StopAnimationOfNotHightBooster(boosterId());
    level->Pause(false);  // the next tap on the board is the tool's
    if (!KindPicture(itemIndex).empty()) TellLesson(GetSubBooster(itemIndex));
}

// Also closes a choice of kinds that never came to arming. Without a level only the calls on it
// are skipped, and the button and the bar are still put back. The refresh is merely requested,
// because UpdateBoosterUI may itself be the caller.
void NM3BoosterBtn::FinishBooster() {
    Play("UI_game_booster_idle");
    boosterButtonPressed = false;
    choose->SetActive(false);
    expand->SetActive(false);
    UpdateBooster();
    bar->SetMaskDisable();
    bar->boosterId.clear();
    const auto level = Level();
    if (level) level->OnEndBooster();
    HighLight(false);
    bar->SetBoosterGuidPage(entry, false);
    bar->CleanBoostersHint();
    if (level) level->Resume();
}

void NM3BoosterBtn::HighLight(bool enable) {
    const auto canvas = GetComponent<Canvas>();
    canvas->sortingLayer = enable ? SortingLayer::UponGameUI : SortingLayer::Default;
    canvas->SetOverridesSorting(enable);
}

void NM3BoosterBtn::BuyBooster() {
    using enum NM3BuyBoosterDialog::Single;
    NM3BuyBoosterDialog::Offer(entry, entry->BuyPriceS > 0 ? Always : Never,
                               Bind(this, [this](bool isBought, int gems) {
                                   if (!isBought) return;
                                   if (const auto level = Level()) level->eraseRuntime()->CostGemInGame(gems);
                                   // The tap runs again from the start: if the purchase has raised
                                   // the count from 0 to 1, hasOne holds and the player need not
                                   // tap twice.
                                   OnClick();
                               }));
}

// Motion -------------------------------------------------------------------------------------------------------------

void NM3BoosterBtn::Play(std::string_view clip) {
    ElementArt::PlayAnimationIgnoreTimeScale(*GetComponent<ClipPlayer>(), clip);
}

void NM3BoosterBtn::DoAnimation(float duration) {
    isAnimationPlaying = true;
    isHintAnimationPlaying = false;
    // The clips ignore the time scale, so the wait is multiplied by it: at a scale of 2, a
    // duration of 0.5 goes to Delay as 1.
    BehaviourExt::Delay(*this, duration * NEraseManager::Instance().timeScale, [this] {
        isAnimationPlaying = false;
        // A hint that came during the animation was held back and gets its turn now.
        PlayHintAnimation();
    });
}

void NM3BoosterBtn::OnHint(const ShowRuntimeBoosterHint& event) {
    // An event for another tool clears the flag, so the hint does not come back here after the
    // next animation.
    ifThisBoosterInHint = entry && event.boosterID == boosterId();
    PlayHintAnimation();
}

void NM3BoosterBtn::PlayHintAnimation() {
    if (!ifThisBoosterInHint || isAnimationPlaying) return;
    Play("UI_game_booster_select_1");
    isHintAnimationPlaying = true;
}

void NM3BoosterBtn::StopHintAnimation() {
    // Idle plays only if the hint was running; otherwise it would cut off some other clip.
    if (std::exchange(isHintAnimationPlaying, false)) Play("UI_game_booster_idle");
}

// StopHintAnimation alone keeps the flag, and the hint would return after the next DoAnimation.
void NM3BoosterBtn::ClearBoosterHint() {
    StopHintAnimation();
    ifThisBoosterInHint = false;
}
