/*
 * Shows the level, the stars and the reward track of a season, and replays what was reached since
 * the last look. OnStart compares the current level with the one kept by the track: if nothing is
 * new it draws the present state, otherwise it draws the old one and starts Replay from there.
 * Replay holds a mask over the dialog, runs PlayUnlockAnimation, which the Valentine dialog
 * replaces with its own, and then announces the end. A refresh event redraws the present state
 * without a replay.
 */
#include "events/battlepass/NMainBattlePassDialog.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/BattlePassTrack.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassItem.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "home/story/NIntroManager.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/ShownFor.h"

DESCRIBE(NMainBattlePassDialog) {
    FIELD(track);
    FIELD(tuowei);
    FIELD(battlePassNameLabel);
    FIELD(cardName);
    FIELD(scoreLabel);
    FIELD(levelLabel);
    FIELD(scoreProgress);
    FIELD(countdownLabel);
    FIELD(creditActiveFlag);
    FIELD(creditNotActiveFlag);
    FIELD(whiteMask);
    HANDLER(OnCredit);
    HANDLER(OnHelp);
    HANDLER(OnClickScore);
}
DESCRIBE(NMainBattlePassValentineDialog) {}

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

// Somebody who is in the middle of the season, and has come one level further.
static void OpenSample(int eventId, bool isBought) {
    NBattlePassLogic::BeginSeason(eventId);
    Data().SetIsBoughtCredit(isBought);
    // The order makes the news: this score is taken as seen, and the higher one set further down
    // is what the dialog then finds to replay.
    Data().SetScore(Helper::GetScoreByLevel(7) + 20);
    BattlePassTrack::Seen::Take();
    // Levels 0 to 6 are claimed, for a holder in both rows, so the level reached afterwards is
    // still there to claim.
    for (int level = 0; level < 7; ++level) {
        Data().ClaimReward(level, true);
        if (isBought) Data().ClaimReward(level, false);
    }
    Data().SetScore(Helper::GetScoreByLevel(8) + 40);
    Helper::PushDialog("Main_Battle_Pass_Dialog");
}
SAMPLE(Main_Battle_Pass_Dialog) { OpenSample(6, false); }
SAMPLE(Main_Battle_Pass_Dialog, bought) { OpenSample(6, true); }
SAMPLE(Main_Battle_Pass_Dialog, village) { OpenSample(39, false); }

void NMainBattlePassDialog::OnStart() {
    if (const auto event = Helper::GetBattlePassEvtEntry()) NLocalizeLabel::SetText(battlePassNameLabel, event->Title);
    if (const auto pass = Helper::GetBattlePassEntry())
        NLocalizeLabel::SetText(cardName, "TID_UI_GET_REWARD_BUY", GameUtils::Localization(pass->PassName));
    countdownLabel->Init(&Helper::ActivityCountDown, {}, 0.5f);
    ShowPass();
    Listen<BattlePassBuy>([this](const auto&) { BehaviourExt::Delay(*this, 0.5f, [this] { ShowPass(); }); });
    Listen<RefreshBattlePassUI>([this](const auto&) {
        ShowPass();
        ShowReached(Helper::GetLevelByScore(Data().score()), Data().score());
    });

    // Take stands once and its result is kept, because the sample above shows that taking also
    // marks the present state as seen.
    const int reached = Helper::GetLevelByScore(Data().score()), seen = BattlePassTrack::Seen::Take().level;
    const bool isLesson = NIntroManager::Instance()->IsIntroRunning;  // of the first reward
    // Just a higher level counts as news; stars won within the same level are drawn at once.
    // During the lesson nothing is replayed.
    const bool isNews = seen < reached && !isLesson;
    const int shown = isNews ? seen : reached;
    // For a replay the old level gets the score at which the next one begins, so its bar starts
    // out full. With 7 seen and 8 reached, the label says 8 and the bar is full until CountStars
    // empties it and counts anew.
    ShowReached(shown, isNews ? Helper::GetScoreByLevel(shown + 1) : Data().score());
    track->MoveTo(isLesson ? 0 : shown);
    // Comes after the old state is drawn and the track is moved, since the replay sets out from
    // there.
    if (isNews) StartRoutine(Replay(seen, reached));
    // Answers at once, and once more when the season ends.
    Listen<BattlePassProp::State>([this](const auto& event) {
        // This can run while OnStart is still in its last call, so everything above has been
        // filled by then. A state other than OPEN closes the dialog.
        if (event.state != NBattlePassData::State::OPEN) OnClose();
    });
}

void NMainBattlePassDialog::ShowPass() {
    creditActiveFlag->SetActive(Data().isBoughtCredit());
    creditNotActiveFlag->SetActive(!Data().isBoughtCredit());
}

// The score given here is for the stars alone. The track gets the real score, even while the stars
// still show the old level.
void NMainBattlePassDialog::ShowReached(int level, int score) {
    ShowStars(level, score);
    track->Show(level, Data().score());
}

void NMainBattlePassDialog::ShowStars(int level, int score) {
    // Levels count from 0 and the label names the one being worked on, so level 7 shows 8, but
    // never more than the last. A size below 1 counts as 1 to keep the division valid.
    const int last = Helper::GetBattlePassMaxLevel(), size = std::max(Helper::GetScoreOnThisLevel(level + 1), 1);
    // If the level begins at 300 and the next needs 100 more, a score of 340 gives "40 / 100" and
    // a bar of 0.4. Scores outside the level are cut to its ends.
    const int has = std::clamp(score - Helper::GetScoreByLevel(level), 0, size);
    levelLabel->SetText(NumberText(std::min(level + 1, last)));
    if (level >= last)
        NLocalizeLabel::SetText(scoreLabel, "TID_UI_8DAYS_DONE");
    else
        scoreLabel->SetText(Format("{0} / {1}", has, size));
    // At the last level the bar is full whatever the score.
    scoreProgress->SetValue(level >= last ? 1 : static_cast<float>(has) / static_cast<float>(size));
}

void NMainBattlePassDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<BattlePassMainDlgDisappeared>();
}

void NMainBattlePassDialog::OnCredit() { Send(ShowBattlePassBuyDialog::Create("battlepass")); }

void NMainBattlePassDialog::OnHelp() { Helper::PushDialog("Main_Battle_Pass_Help_Dialog"); }
void NMainBattlePassDialog::OnClickScore() { Helper::PushDialog("Main_Battle_Pass_Level_Help_Dialog"); }

// What he has reached ------------------------------------------------------------------------------------------------

Routine NMainBattlePassDialog::Replay(int from, int to) {
    // Lives in the routine, so the mask stays through the waits below and goes when the routine
    // ends.
    const ShownFor masked(whiteMask);
    co_await PlayUnlockAnimation(from, to);
    Send<BattlePassUnlockAnimationDone>();
}

Routine NMainBattlePassDialog::Fly(Ref<SceneObject> target, const char* sound) {
    PlaySound(sound);
    // Without a target there is the sound but no comet and no wait; the callers rely on this where
    // a marker or an item may be lacking.
    if (!target) co_return;
    const Vector3 from = scoreProgress->transform().Position(), to = target->transform().Position(), way = from - to;
    tuowei->SetActive(true);
    tuowei->transform().SetPosition(from);
    // The first point bends the path: it is the middle of the way, pushed aside by three tenths of
    // the distance. From (0, 0) to (10, 0) it lies at (5, 3).
    Tween(*tuowei).Curve(to + Vector3{0.5f * way.x - 0.3f * way.y, 0.5f * way.y - 0.3f * way.x, 0}, to, 0.75f, true);
    // The tween isn't awaited, so this wait has to match its length, or the comet would vanish too
    // early or linger.
    co_await Seconds(0.75f);
    tuowei->SetActive(false);
}

// From nothing to what there is of the next level.
Routine NMainBattlePassDialog::CountStars(int to) {
    // Runs from the score where the level begins to the present one: between 300 and 340, half the
    // time shows 320. The wait at the end has the same length as the tween.
    const int begin = Helper::GetScoreByLevel(to), end = Data().score();
    Tween(*this).Run(0.5f, Bind(this, [this, to, begin, end](float part) {
                         ShowStars(to, begin + static_cast<int>(part * static_cast<float>(end - begin)));
                     }));
    co_await Seconds(0.5f);
}

// The marker opens, and comes back behind the level that was reached.
Routine NMainBattlePassDialog::PlayUnlockAnimation(int from, int to) {
    // Comet, first clip, fold, redraw, glide, unfold, second clip: the track gets the new level
    // while the marker is folded, so the order matters more than the times.
    co_await Seconds(0.8f);
    co_await Fly(track->Marker(), "ui_battle_pass_reward_unlock_1");
    const auto play = [this](const char* clip) {
        // Asked for anew with each clip, as the track is redrawn between the two, and there may be
        // no marker or no player on it.
        const auto marker = track->Marker();
        const auto clips = marker ? marker->GetComponent<ClipPlayer>() : nullptr;
        if (clips) clips->Play(clip);
    };
    play("lock_line_1");
    co_await Seconds(0.85f);
    track->FoldMarker(true);
    co_await Seconds(0.35f);
    track->Show(to, Data().score());
    // A jump over several levels glides longer, 0.5 against 0.3 seconds. Both fit into the wait
    // that follows.
    track->GlideTo(to, to - from > 1 ? 0.5f : 0.3f);
    co_await Seconds(0.5f);
    PlaySound("ui_battle_pass_reward_unlock_2");
    track->FoldMarker(false);
    play("lock_line_2");
    co_await Seconds(0.5f);
    track->Sweep(to);
    co_await CountStars(to);
    co_await Seconds(0.5f);
}

// Here the comet flies to the item of the old level and Advance carries the track forward, in
// place of the marker's folding and the redraw. The stars are counted at the end as in the base.
Routine NMainBattlePassValentineDialog::PlayUnlockAnimation(int from, int to) {
    co_await Seconds(1.2f);
    const auto last = track->ItemOf(from);
    co_await Fly(last ? &last->sceneObject() : nullptr, "ui_battle_pass_reward_unlock_3");
    co_await Seconds(0.25f);
    co_await track->Advance(from, to);
    co_await CountStars(to);
    co_await Seconds(0.5f);
}
