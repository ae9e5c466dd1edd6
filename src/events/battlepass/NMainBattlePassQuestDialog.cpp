/*
 * Runs the season that is played with tasks: a dialog with a tab for the task cards and one for
 * the reward track. Each page first draws what the player saw before and then plays the change up
 * to the present. The task page reaches its dialog through events: they raise the mask while cards
 * move, send stars to the counter and, after a new level, ask for the reward tab. The reward page
 * then compares with what was last seen and moves the track on.
 */
#include "events/battlepass/NMainBattlePassQuestDialog.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassTrack.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/NBattlePassTaskItem.h"
#include "home/story/NIntroManager.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/ShownFor.h"
#include "ui/widgets/TabControl.h"

DESCRIBE(NMainBattlePassQuestTaskPage) { FIELD(taskItem); }
DESCRIBE(NBattlePassQuestRewardPage) {
    FIELD(track);
    FIELD(whiteMask);
}
DESCRIBE(NMainBattlePassQuestDialog) {
    FIELD(tabs);
    FIELD(rewards);
    FIELD(tasks);
    FIELD(battlePassNameLabel);
    FIELD(scoreText);
    FIELD(countdownLabel);
    FIELD(creditIcon);
    FIELD(creditFlyTarget);
    FIELD(playingAnimMask);
    FIELD(rewardMark);
    HANDLER(OnHelp);
}

using Helper = NBattlePassHelper;

static NBattlePassData& Data() { return Helper::EventData(); }

// Some tasks are begun, and one is done.
static void OpenSample(int level) {
    NBattlePassLogic::BeginSeason(38);
    Data().SetScore(Helper::GetScoreByLevel(level) + 20);
    // Deals out the tasks first, so that there are ids to work on. The task finished below is left
    // for the dialog to discover, which then plays its end.
    Data().TryRefreshTasks();
    const auto timed = Data().TimedTaskIds(), normal = Data().NormalTaskIds();
    Data().DebugAddScore(timed[0], 1);
    Data().DebugFinishTask(normal[1]);
    Helper::PushDialog("Main_Battle_Pass_Quest_Dialog");
}
SAMPLE(Main_Battle_Pass_Quest_Dialog) { OpenSample(0); }
SAMPLE(Main_Battle_Pass_Quest_Dialog, rewards) {
    OpenSample(9);
    Data().TryRefreshTasks();
}

// The tasks -----------------------------------------------------------------------------------------------------------

// The places of the cards: first those of the timed tasks.
static Vector2 PlaceOf(bool isTimed, int slot) {
    static constexpr float pitch = 252, first = -520, separator = 20;
    // Normal tasks are counted from behind the full number of timed slots, even when fewer timed
    // tasks are there, and stand 20 further on. Timed slot 1 lies at -520 + 252 = -268.
    const int index = isTimed ? slot : NBattlePassData::TIMED_TASK_COUNT + slot;
    return {first + pitch * static_cast<float>(index) + (isTimed ? 0 : separator), 0};
}

void NMainBattlePassQuestTaskPage::OnStart() {
    // Brings new tasks while the page is open. The present score goes along as the old one, so the
    // new tasks by themselves can't look like a new level. A change that is already playing is not
    // disturbed.
    Listen<BattlepassQuestRefreshed>([this](const auto& event) {
        if (!isMoving)
            StartRoutine(ShowChange({.newTimedTasks = event.newTimedQuests, .newNormalTasks = event.newNormalQuests},
                                    Data().score()));
    });
}

void NMainBattlePassQuestTaskPage::SetMoving(bool is) {
    // The flag and the mask of the dialog change together; setting one without the other would
    // leave the dialog covered or let a second change start.
    isMoving = is;
    Send(PlayingAnimTaskPage::Create(is));
}

void NMainBattlePassQuestTaskPage::OnDisabled() {
    // A page that is hidden by itself doesn't get to the end of ShowChange, so the flag and the
    // mask are taken back here.
    if (isMoving && !sceneObject().IsActiveSelf()) SetMoving(false);  // else it goes on with its dialog
}

void NMainBattlePassQuestTaskPage::Refresh() {
    // Read before TryRefreshTasks, because the cards are laid for the old lists and ShowChange
    // then leads from these to the new ones.
    const auto timed = Data().TimedTaskIds(), normal = Data().NormalTaskIds();
    Lay(timed, normal);
    // Kept before the refresh, which can add to the score. Read in the call below, it might
    // already be the new one, as the order of arguments isn't fixed.
    const int score = Data().score();
    StartRoutine(ShowChange(Data().TryRefreshTasks(), score));
}

NBattlePassTaskItem& NMainBattlePassQuestTaskPage::Add(int questId, int progress, bool isTimed, int slot) {
    SceneObject& object = Template::Copy(taskItem->sceneObject(), &sceneObject());
    NBattlePassTaskItem& card = *object.GetComponent<NBattlePassTaskItem>();
    object.SetActive(true);
    object.FindRect()->SetAnchoredPosition(PlaceOf(isTimed, slot));
    // An id of 0 asks for a waiting card; the progress is then ignored.
    questId > 0 ? card.Show(questId, progress) : card.ShowWait(isTimed);
    cards.push_back(&card);
    return card;
}

void NMainBattlePassQuestTaskPage::Lay(const std::vector<int>& timed, const std::vector<int>& normal) {
    for (const auto& card : cards)
        if (card) card->sceneObject().Destroy();
    cards.clear();
    // The address tells which list is being laid, and so which row of places the cards get.
    for (const auto* ids : {&timed, &normal})
        for (size_t i = 0; i < ids->size(); ++i)
            Add((*ids)[i], Data().TaskProgress((*ids)[i]), ids == &timed, static_cast<int>(i));
}

// Waiting cards have the id 0, so a real id doesn't find them. The references are tested first, as
// a finished card has destroyed its object.
Ref<NBattlePassTaskItem> NMainBattlePassQuestTaskPage::CardOf(int questId) const {
    for (const auto& card : cards)
        if (card && card->questId() == questId) return card;
    return {};
}

// Where tasks are missing it says when the next ones come.
void NMainBattlePassQuestTaskPage::AddWaits() {
    const int timed = static_cast<int>(Data().TimedTaskIds().size());
    const int normal = static_cast<int>(Data().NormalTaskIds().size());
    // Each free timed slot gets a card of its own. The normal tasks get one card for all that are
    // missing, in the first free slot, and just while their countdown runs: with one normal task
    // left it stands in slot 1.
    for (int slot = timed; slot < NBattlePassData::TIMED_TASK_COUNT; ++slot) Add(0, 0, true, slot).Appear();
    if (normal < NBattlePassData::NORMAL_TASK_COUNT && Data().CountDownForNormalTask() > 0)
        Add(0, 0, false, normal).Appear();
}

// The change is taken by value because the routine goes on after its caller has returned; a
// reference to the temporary would be dead after the first wait. The order is: finished cards go,
// the others leave or close up, new ones come in, then the waiting cards.
Routine NMainBattlePassQuestTaskPage::ShowChange(NBattlePassData::TaskChange change, int oldScore) {
    SetMoving(true);
    const auto isNew = [&](int id) {
        return Contains(change.newTimedTasks, id) || Contains(change.newNormalTasks, id);
    };
    // With something finished, the old cards stay in view for half a second before the first tick.
    if (!change.completedTimedTasks.empty() || !change.completedNormalTasks.empty()) co_await Seconds(0.5f);
    // Awaited one by one, so each card has flown its stars and is gone before the next begins.
    for (const auto* done : {&change.completedTimedTasks, &change.completedNormalTasks})
        for (const int id : *done)
            if (const auto card = CardOf(id)) co_await card->Finish();

    // Those whose time is over go, and those that stay close up.
    const auto timed = Data().TimedTaskIds(), normal = Data().NormalTaskIds();
    bool isMoved = false;
    for (const auto& card : cards) {
        if (!card) continue;
        // Waiting cards are in neither list, so they leave here and AddWaits makes new ones. If
        // 11, 12 and 13 were laid and 11 is done, 12 moves to slot 0 and 13 to slot 1.
        const auto& ids = card->isTimed() ? timed : normal;
        const auto place = std::ranges::find(ids, card->questId());
        if (place == ids.end()) {
            // Started on the card and not awaited, so that leaving and closing up happen at the
            // same time.
            card->StartRoutine(card->Leave());
        } else {
            card->MoveTo(PlaceOf(card->isTimed(), static_cast<int>(place - ids.begin())));
        }
        isMoved = true;
    }
    // Cards that stay are told to move even if they already lie in place. The wait, as long as
    // such a move, is left out when nothing was finished and nothing is new.
    if (isMoved && (!change.completedTimedTasks.empty() || !change.completedNormalTasks.empty() ||
                    !change.newTimedTasks.empty() || !change.newNormalTasks.empty()))
        co_await Seconds(0.5f);
    for (const auto* ids : {&timed, &normal})
        for (size_t i = 0; i < ids->size(); ++i) {
            if (!isNew((*ids)[i])) continue;
            // A new task starts with no progress, and its place is its index in the present list,
            // which the remaining cards have made room for. The pause after each makes them come
            // in one after another.
            Add((*ids)[i], 0, ids == &timed, static_cast<int>(i)).Appear();
            co_await Seconds(0.2f);
        }
    AddWaits();
    // Drops the references to destroyed cards. One that is still leaving can remain, which is why
    // the loops over the cards test each reference.
    std::erase_if(cards, [](const auto& card) { return !card; });
    // Given back before the tab may change below, so that OnDisabled finds nothing to undo.
    SetMoving(false);
    Send(AutoCheckTask::Create(true));
    if (Helper::CheckIsLevelUp(oldScore, Data().score())) Send<BattlePassSelectRewardPage>();  // hides this page
}

// Their rewards -------------------------------------------------------------------------------------------------------

void NBattlePassQuestRewardPage::Refresh() {
    const int score = Data().score(), reached = Helper::GetLevelByScore(score);
    const auto seen = BattlePassTrack::Seen::Take();
    const bool isLesson = NIntroManager::Instance()->IsIntroRunning;  // of the first reward
    // Stars alone are news here, even without a new level, unlike in the other dialog. Somebody
    // who had already seen the last level gets no replay.
    const bool isNews = seen.score < score && seen.level < Helper::GetBattlePassMaxLevel() && !isLesson;
    // Starts from the seen level and score, so that Advance has the old state to set out from.
    track->Show(isNews ? seen.level : reached, isNews ? seen.score : score);
    track->MoveTo(isLesson ? 0 : isNews ? seen.level : reached);
    if (isNews) StartRoutine(PlayUnlockAnimation(seen.level, reached));
}

Routine NBattlePassQuestRewardPage::PlayUnlockAnimation(int from, int to) {
    const ShownFor masked(whiteMask);
    co_await Seconds(1.2f);
    co_await track->Advance(from, to);
    // More stars on the same level give equal numbers, and then the extra second is left out.
    if (to > from) co_await Seconds(1);
    Send<BattlePassUnlockAnimationDone>();
}

// Both --------------------------------------------------------------------------------------------------------------

enum { RewardPage, TaskPage };

void NMainBattlePassQuestDialog::OnStart() {
    if (const auto event = Helper::GetBattlePassEvtEntry()) NLocalizeLabel::SetText(battlePassNameLabel, event->Title);
    countdownLabel->Init(&Helper::ActivityCountDown, {}, 0.5f);
    // Starts at the score before the first page is shown, because the task page may raise the
    // score at once. The counter then catches up as each star lands.
    stars.emplace(NumberAnim::IncType::VALUE, "###,###", 0, 4294967295., Data().score());
    stars->AddUIText(scoreText);
    stars->SetSpeed(1);
    // The listeners come before the first page, since showing it can already send these events.
    Listen<PlayingAnimTaskPage>([this](const auto& event) { playingAnimMask->SetActive(event.playing); });
    Listen(&NMainBattlePassQuestDialog::FlyStars);
    Listen<BattlePassSelectRewardPage>([this](const auto&) { tabs->SetSelect(RewardPage); });
    Listen<BattlePassProp::State>([this](const auto& event) {
        if (event.state != NBattlePassData::State::OPEN) OnClose();
    });
    tabs->SelectChanged = Bind(this, [this](int index) { ShowPage(index); });
    const bool isLesson = NIntroManager::Instance()->IsIntroRunning;  // of the first reward
    // Tasks come first unless there is nothing new among them and a reward waits to be claimed.
    // The lesson opens the rewards in any case.
    const bool hasOnlyRewards = Helper::HasRewardNotClaimed() && !Data().HasTaskCompletedOrNewTask();
    const int first = isLesson || hasOnlyRewards ? RewardPage : TaskPage;
    // If the wanted tab is already the current one, the page is shown directly and doesn't depend
    // on a change of selection being reported.
    tabs->CurrentIndex() == first ? ShowPage(first) : tabs->SetSelect(first);
}

void NMainBattlePassQuestDialog::OnUpdate() {
    if (stars) stars->Update();
}

void NMainBattlePassQuestDialog::ShowPage(int index) {
    // Switched off when the tasks go out of view; ShowChange switches it on again at its end.
    if (index != TaskPage) Send(AutoCheckTask::Create(false));
    // The mark points to the other tab, so it is not needed while the rewards themselves are open.
    rewardMark->SetActive(index == TaskPage && Helper::HasRewardNotClaimed());
    index == TaskPage ? rewards->Hide() : tasks->Hide();
    index == TaskPage ? tasks->Show() : rewards->Show();
}

void NMainBattlePassQuestDialog::FlyStars(const PlayAnimFlyCreditIcon& event) {
    // Each event gets its own copy, so several stars can be on their way at once.
    SceneObject& star = Template::Copy(*creditFlyTarget, &sceneObject());
    star.SetActive(true);
    star.transform().SetPosition(event.startPos);
    // The counter rises when the star arrives, not when it sets out. The score is copied into the
    // callback, as the event may be gone by then.
    Send(FlyEffectAnim{.flyObj = &star,
                       .fromPos = event.startPos,
                       .target = creditIcon,
                       .onFinish = Bind(this, [this, score = event.score] { stars->ChangeDelta(score); }),
                       .TENSION = 0.2f,
                       .targetScale = 0.35f});
}

void NMainBattlePassQuestDialog::OnClose() {
    // The dialog can close while the tasks are open, and then ShowPage has not switched this off.
    Send(AutoCheckTask::Create(false));
    NGameDialogBase::OnClose();
}

void NMainBattlePassQuestDialog::OnDisappearFinished() {
    NGameDialogBase::OnDisappearFinished();
    Send<BattlePassMainDlgDisappeared>();
}

void NMainBattlePassQuestDialog::OnHelp() { Helper::PushDialog("Main_Battle_Pass_Quest_Help_Dialog"); }
