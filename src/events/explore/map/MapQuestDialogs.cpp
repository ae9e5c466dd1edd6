/*
 * Runs the quest notebook and the dialog for a new chapter. The notebook opens, ticks off reached
 * quests one by one, and either stays open at a quest still to be done or closes itself at the end
 * of a chapter. What comes next hangs on ClosedEvent: the chest, the new chapter and the notebook
 * again, or the way to a place on the map. The jobHandle is handed along this chain by moving it
 * out of each dialog, so that it runs once at the end.
 */
#include "events/explore/map/MapQuestDialogs.h"

#include "engine/animation/SkeletonImage.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NMapExploreQuestLogic.h"
#include "events/explore/map/NodeImplement.h"
#include "events/framework/EventPart.h"
#include "tables/ExploreTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/queries/MapNodes.h"

DESCRIBE(NMainMapExploreQuestDialog) {
    FIELD(book);
    FIELD(pages);
    FIELD(txtChapterNumber);
    FIELD(txtChapterTitle);
    FIELD(txtDesc);
    FIELD(txtProgress);
    FIELD(picture);
    FIELD(progress);
    FIELD(chest);
    FIELD(finish);
    FIELD(bubble);
    HANDLER(OnGo);
    HANDLER(OnClickChest);
}
DESCRIBE(NMainMapExploreNewChapterDialog) {
    FIELD(txtNumber);
    FIELD(txtTitle);
    FIELD(txtDesc);
    FIELD(imgBg);
}

static NMapExploreQuestData& Quests() { return NGameRuntime::UserData()->MapExploreQuestData(); }

static void BeginQuests(NMapExploreEventLogic&) { Quests().Open(NMapExploreEventHelper::Config()->Id); }
SAMPLE(Main_Map_Quest_Dialog) { OpenEventSample<NMapExploreEventLogic>(name, BeginQuests); }
SAMPLE(Main_Map_Quest_Dialog, reached) {
    OpenEventSample<NMapExploreEventLogic>(name, [](NMapExploreEventLogic& logic) {
        BeginQuests(logic);
        // The target counts as passed before the notebook opens, so the sample shows a quest being
        // ticked off.
        Quests().AddQuestNodeId(Quests().TargetMapNodeId());
    });
}
SAMPLE(Main_Map_New_Chapter_Dialog) { OpenEventSample<NMapExploreEventLogic>(name, BeginQuests); }

// --- The notebook ---------------------------------------------------------------------------------------------------

void NMainMapExploreQuestDialog::OnStart() { StartRoutine(Tell()); }

void NMainMapExploreQuestDialog::ShowChapter(int chapterId, int questId) {
    const auto chapter = NTableManager::GetMapChapterByID(chapterId);
    const auto quest = NTableManager::GetMapQuestByID(questId);
    // A missing chapter shows as number 1 with an empty title, and the picture stays as it was.
    NLocalizeLabel::SetText(txtChapterNumber, "TID_CODE_MAP_CHAPTER_NUM", chapter ? chapter->ChapterId : 1);
    NLocalizeLabel::SetText(txtChapterTitle, chapter ? std::string(chapter->Title) : "");
    NLocalizeLabel::SetText(txtDesc, quest ? std::string(quest->Desc) : "");
    if (chapter) picture->SetSprite(chapter->Image);
}

void NMainMapExploreQuestDialog::ShowProgress(float done, int count) {
    // An empty chapter leaves the bar at 0 instead of dividing by zero.
    progress->SetValue(count > 0 ? done / static_cast<float>(count) : 0);
    txtProgress->SetText(Format("{0} / {1}", static_cast<int>(done), count));
}

Routine NMainMapExploreQuestDialog::Turn(const char* animation, const char* sound) {
    // The words fade out before the book moves, and Tell brings them back once the new ones are
    // set.
    pages->Show(false);
    PlaySound(sound);
    book->Play(animation);
    // Applies the first frame of the animation at once, so the last pose of the one before isn't
    // seen for a frame.
    book->Advance(0);
    co_await Until([this] { return book->IsOver(); });
}

// A place may have been passed before its quest came: then the next one follows at once.
Routine NMainMapExploreQuestDialog::Tell() {
    auto& quests = Quests();
    for (bool isOpen = false;; isOpen = true) {
        // This and the counts have to be read before GetAndRefreshQuest, which moves on to the
        // next quest; the step it returns still knows the old ids for the page shown now.
        const bool isReached = NMapExploreQuestLogic::IsCurrentReached();
        const int done = quests.QuestAccomplishedCount(), count = quests.QuestCount();
        const auto step = quests.GetAndRefreshQuest();
        // The last quest of all has no chapter after it to change to, so AllClaimed marks that
        // end.
        const bool isChapterDone = isReached && (step.newChapterId != step.oldChapterId || quests.AllClaimed());
        const auto chapter = NTableManager::GetMapChapterByID(step.oldChapterId);
        // The chest is opened before anything is animated. If the player closes the book early,
        // OnClose finds the rewards and still shows them.
        if (isChapterDone)
            rewards = NMainRewardCommonDialog::SilentOpenChest(chapter->Reward, "map_explore", "map_explore_chapter");

        if (isOpen)
            co_await Turn("page_turn", "map_explore_quest_update");
        else
            co_await Turn("book_open", "map_explore_quest_open");
        finish->SetActive(false);
        ShowChapter(step.oldChapterId, step.oldQuestId);
        // The count already includes the quest just reached, so it is taken off first: with 3 of 5
        // done the page shows 2 and then grows to 3.
        ShowProgress(static_cast<float>(done - isReached), count);
        pages->Show(true);
        // Sent for the opening alone, not for the pages turned after it.
        if (!isOpen) Send<EventMapQuestDialogShowAnimationCompleted>();
        // The quest is still to be done, so the book stays open on it until the player acts.
        if (!isReached) co_return;

        co_await Seconds(0.3f);
        finish->SetActive(true);
        PlaySound("map_explore_quest_finish");
        co_await Seconds(0.25f);
        // The part runs from 0 to 1. Halfway from 2 to 3 the bar stands at 2.5, while the text is
        // cut to 2.
        const auto grow = [=, this](float part) { ShowProgress(static_cast<float>(done - 1) + part, count); };
        co_await Tween().Run(0.7f, Bind(this, grow)).Over();
        ShowProgress(static_cast<float>(done), count);
        co_await Seconds(0.5f);
        if (!isChapterDone) continue;
        // OnClose stops the routines of the dialog, this one among them, so no step may be placed
        // after it.
        OnClose();
        co_return;
    }
}

// The chest of a chapter, and then the next one.
static void ShowChapterEnd(NChestUtils::Rewards rewards, const Vector3& chest, const std::function<void()>& jobHandle) {
    // Lets the quest button on the map's screen check again whether it should be seen.
    NEventManager::Instance()->Send<UpdateQuestEventState>();
    const auto goOn = [jobHandle] {
        if (!Quests().AllClaimed())
            NMapExploreQuestLogic::ShowMapNewChapterDialog(jobHandle);
        else if (jobHandle)
            jobHandle();
    };
    const auto dialog = NMainRewardCommonDialog::Show(std::move(rewards), chest);
    // Without a dialog there is nothing whose closing could be awaited, so the chain goes on
    // directly and the job isn't lost.
    if (!dialog) return goOn();
    dialog->ClosedEvent.Add(goOn);
}

// Leads to the place, and marks it if the player can't go there yet.
static void LeadTo(int place, const std::function<void()>& jobHandle) {
    const auto bus = NEventManager::Instance();
    // The values are captured by copy, because this runs after the scrolling, when the caller has
    // long returned.
    const auto onShown = [bus, place, jobHandle] {
        if (!NodeImplement::IsNextWillActive(place)) bus->Send(EventMapShowPositionHint::Create(place));
        bus->Send(EventMapShowPositionAnimationCompleted());
        if (jobHandle) jobHandle();
    };
    bus->Send(EventMapGetMapNodePos::Create(
        place, [=](const Vector3& position) { bus->Send(EventMapScrollToMapNode::Create(position, onShown)); }));
}

void NMainMapExploreQuestDialog::OnGo() {
    if (blocking) return;
    // A finished chapter comes first: its chest is shown, and the way to the next place has to
    // wait.
    if (!rewards.empty()) return OnClose();
    const int place = Quests().TargetMapNodeId();
    if (!NGameTableTools::GetMapNode(place)) return;
    // Takes the job out of the dialog, so that OnClose finds none and doesn't add it a second
    // time.
    ClosedEvent.Add([place, handle = std::exchange(jobHandle, {})] { LeadTo(place, handle); });
    OnClose();
}

void NMainMapExploreQuestDialog::OnClose() {
    if (blocking) return;
    // Never reset. A second tap would otherwise add the handlers to ClosedEvent again and run the
    // chain twice.
    blocking = true;
    // Stops Tell in the middle, which could otherwise turn pages or show words in a closing book.
    // It has to come before the closing animation is started, or that would be stopped too.
    StopAllRoutines();
    // Rewards take the job with them and run it after their own dialogs. The position of the chest
    // is noted now, since the handler runs when this dialog has closed.
    if (!rewards.empty())
        ClosedEvent.Add([rewards = std::exchange(rewards, {}), chest = chest->transform().Position(),
                         handle = std::exchange(jobHandle, {})] { ShowChapterEnd(rewards, chest, handle); });
    else if (jobHandle)
        ClosedEvent.Add(std::exchange(jobHandle, {}));
    pages->sceneObject().SetActive(false);  // at once: they would stand out beyond the cover
    StartRoutine(Turn("book_close", "map_explore_quest_close"));
    CloseDialog();
}

void NMainMapExploreQuestDialog::OnClickChest() {
    const auto chapter = NTableManager::GetMapChapterByID(Quests().ChapterId());
    if (chapter) bubble->ShowChest(chapter->Reward, chest->transform().Position());
}

// --- A new chapter --------------------------------------------------------------------------------------------------

void NMainMapExploreNewChapterDialog::OnStart() {
    const auto chapter = NTableManager::GetMapChapterByID(Quests().ChapterId());
    if (!chapter) return CloseDialog();
    NLocalizeLabel::SetText(txtNumber, "TID_CODE_MAP_CHAPTER_NUM", chapter->ChapterId);
    NLocalizeLabel::SetText(txtTitle, chapter->Title);
    NLocalizeLabel::SetText(txtDesc, chapter->Desc);
    imgBg->SetSprite(chapter->Image);
    // On the map the notebook takes over the job and runs it later; elsewhere the job runs right
    // away.
    ClosedEvent.Add([handle = std::exchange(jobHandle, {})] {
        if (NMapExploreHelper::IsMapScene())
            NMapExploreQuestLogic::ShowQuests(handle);
        else if (handle)
            handle();
    });
}
