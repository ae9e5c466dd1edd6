/*
 * Keeps the buttons for quests and points on the map's screen up to date, and lights up the place
 * to which a quest leads. Events drive it: some just refresh a button from the user data, others
 * start an animation and bring a jobHandle that runs when it is over, so the sender can go on from
 * there. Where a place lies on the screen is asked for by event too, with a callback for the
 * answer.
 */
#include "events/explore/map/MapTaskButtons.h"

#include "engine/animation/Tween.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/explore/map/MapPointDialogs.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NMapExploreQuestLogic.h"
#include "events/explore/map/NMapExploreScoreHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"

DESCRIBE(NMapExploreQuestButton) {
    FIELD(face);
    HANDLER(OnClick);
}
DESCRIBE(NMapExploreScoreButton) {
    FIELD(face);
    FIELD(imgProgress);
    FIELD(txtProgress);
    FIELD(txtAward);
    FIELD(countDown);
    FIELD(rewardItem);
    FIELD(fly);
    FIELD(flyTarget);
    HANDLER(OnClick);
}
DESCRIBE(MapPositionHint) {
    FIELD(light);
    HANDLER(ShowTips);
}

static NMapExploreScoreData& Data() { return NMapExploreScoreHelper::MapExploreScoreData(); }

SAMPLE(Main_Map_Explore_Dialog, tasks) {
    NGameRuntime::GetLogic<NMapExploreEventLogic>()->BeginSample();
    const int map = NMapExploreEventHelper::Config()->Id;
    NGameRuntime::UserData()->MapExploreQuestData().Open(map);
    NMapExploreScoreHelper::UpdateOpenStartTime();
    Data().Open(NMapExploreEventHelper::EventData().UniqueId(), map, 1, true);
    // The round must be both open and marked this way, or UpdateState would hide the score button.
    Data().SetPoped(true);
    Data().SyncScore(12, 0);
    NMapExploreHelper::PushDialog(name);
}

static constexpr float appearSeconds = 0.4f;
// Grows the object from nothing; OutBack goes a little beyond full size before it settles. The
// tween is returned so that callers can wait for it, chain a job to it or let it run.
static Tween Appear(SceneObject& face) {
    face.SetActive(true);
    face.transform().SetLocalScale(0);
    return Tween(face).ScaleTo(1, appearSeconds).Ease(Easing::OutBack);
}

// --- Quests ---------------------------------------------------------------------------------------------------------

void NMapExploreQuestButton::OnStart() {
    Listen<UpdateQuestEventState>([this](const auto&) { UpdateState(); });
    // The job is chained to the tween and so runs when the button is fully there.
    Listen<FirstShowQuestEnter>([this](const auto& event) { Appear(*face).Then(event.jobHandle); });
    UpdateState();
}

void NMapExploreQuestButton::UpdateState() {
    face->SetActive(NGameRuntime::UserData()->MapExploreQuestData().IsOpen());
}
void NMapExploreQuestButton::OnClick() { NMapExploreQuestLogic::ShowQuests({}); }

// --- Points ---------------------------------------------------------------------------------------------------------

void NMapExploreScoreButton::OnStart() {
    Listen<RefreshScoreEventState>([this](const auto&) { UpdateState(); });
    Listen<ShowScoreEnterButton>([this](const auto& event) { StartRoutine(Come(event.jobHandle)); });
    Listen<ScoreRefreshAnim>([this](const auto& event) { StartRoutine(Gain(event)); });
    UpdateState();
}

void NMapExploreScoreButton::UpdateState() {
    const bool isShown = Data().IsOpen() && Data().Poped();
    face->SetActive(isShown);
    if (!isShown) return;
    // When the time is up the face goes but the component stays, so it still hears the next event.
    countDown->Init(NMapExploreScoreHelper::GetCountDownTime, Bind(this, [this] { face->SetActive(false); }));
    ShowProgress(static_cast<float>(Data().Score()), Data().TargetScore());
    rewardItem->Init(Data().TargetReward());
}

void NMapExploreScoreButton::ShowProgress(float score, int target) {
    txtProgress->SetText(Format("{0}/{1}", static_cast<int>(score), target));
    // The score may lie between two whole numbers during a count: the bar follows it smoothly, the
    // text is cut. A target of 0 is divided as 1.
    imgProgress->SetValue(score / static_cast<float>(std::max(target, 1)));
}

// The job is taken by value, because the event it came with is gone after the first wait.
Routine NMapExploreScoreButton::Come(std::function<void()> jobHandle) {
    co_await Seconds(0.5f);
    UpdateState();
    // The round may have ended during the wait. Then nothing grows, but the job below still runs,
    // or the map would wait for ever.
    if (face->IsActiveSelf()) co_await Appear(*face).Over();
    if (jobHandle) jobHandle();
}

Routine NMapExploreScoreButton::CountTo(int from, int to, int target) {
    const auto show = [=, this](float part) {
        ShowProgress(Lerp(static_cast<float>(from), static_cast<float>(to), part), target);
    };
    co_await Tween().Run(0.5f, Bind(this, show)).Over();
    // Ends on the exact number, whatever rounding the last step of the tween left.
    ShowProgress(static_cast<float>(to), target);
}

// First the points fly from their place to the button, then the bar fills once for each target
// reached, with its prize in between, and at last it moves to the present score. The event is
// taken by value, since its rewards and job are needed long after it was sent.
Routine NMapExploreScoreButton::Gain(ScoreRefreshAnim gain) {
    Send(PlaySound::Create("map_explore_points_get"));
    Vector3 place;
    // The answer has to come while Send runs: the position is used right below, and the callback
    // writes to a local variable.
    Send(EventMapGetMapNodePos::Create(gain.mapNodeId, [&place](const Vector3& position) { place = position; }));
    txtAward->SetText("+" + NumberText(NTableManager::GetMapNodeByID(gain.mapNodeId)->PointTaskPoints));
    fly->transform().SetPosition(place);
    co_await Appear(*fly).Over();
    co_await Seconds(0.3f);
    co_await Tween(*fly).MoveToWorld(flyTarget->transform().Position(), 0.5f).Ease(Easing::InOutSine).Over();
    fly->SetActive(false);

    const auto targets = NMapExploreScoreHelper::GetMapPointTaskEntry(Data().MapExploreId(), Data().Round());
    int score = gain.oldScore;
    for (size_t i = 0; i < gain.rewards.size(); ++i) {
        // The rewards belong to consecutive targets, beginning at the stage claimed before: with
        // stage 2 the first reward goes with entry 2, the next with entry 3.
        const int target = targets.at(static_cast<size_t>(gain.oldClaimStage) + i)->TargetPoint;
        // The old score counts for the first target alone, and each one after it starts from 0.
        // From 8 points with targets 10 and 20 the bar runs from 8 to 10, then from 0 to 20.
        co_await CountTo(std::exchange(score, 0), target, target);
        const auto dialog =
            NMainRewardCommonDialog::Show(std::move(gain.rewards[i]), rewardItem->transform().Position());
        // The Ref reads as empty once the dialog is gone, so the prizes are shown one after the
        // other.
        co_await Until([dialog] { return !dialog; });
        // The last prize may have ended the round, and then there is no next one to show.
        if (Data().IsOpen()) {
            rewardItem->Init(Data().TargetReward());
            Send(PlaySound::Create("map_explore_points_new_reward"));
        }
    }
    // Without a prize this counts up from the old score, after one from 0.
    if (Data().IsOpen()) co_await CountTo(score, Data().Score(), Data().TargetScore());
    // Brings the face in line with the data again, and hides it if the round is over.
    UpdateState();
    if (gain.jobHandle) gain.jobHandle();
}

void NMapExploreScoreButton::OnClick() {
    NGameRuntime::GetLogic<NMapExploreEventLogic>()->PushDialog("Main_Map_Point_Task_Dialog");
}

// --- Where a quest leads --------------------------------------------------------------------------------------------

void MapPositionHint::OnStart() {
    Listen<EventMapShowPositionHint>([this](const auto& event) {
        // The light moves and appears inside the callback, so it stays off if no position comes
        // back.
        Send(EventMapGetMapNodePos::Create(event.mapNodeId, [this](const Vector3& position) {
            transform().SetPosition(position);
            Appear(*light);
        }));
    });
}

void MapPositionHint::OnUpdate() {
    // Costs next to nothing while the light is off or nothing is touched.
    if (!light->IsActiveSelf() || Input::touches.empty()) return;
    const auto hit = Canvas::HitAny(Input::touches[0].position);
    // A touch on something below the light leaves it on, so that ShowTips can still be reached; a
    // touch elsewhere or on nothing turns it off.
    if (!hit || !hit->sceneObject().IsBelow(*light)) light->SetActive(false);
}

void MapPositionHint::ShowTips() { Send(PromptShowTip::Create("TID_UI_MAP_LOCATION_TIPS")); }
