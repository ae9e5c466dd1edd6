/*
 * Runs the button of one kind of contest on the main screen: whether it is there, which marks and
 * rank it carries, and where a tap leads. Events from the tournament refresh it, and after a level
 * the base class plays the won points before the rank is brought up to date. The points and the
 * offline tip are held in static fields of the helper, so they are shared by all these buttons and
 * are used up when shown.
 */
#include "events/tournaments/cup/NTournamentButton.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NTournamentButton) {
    FIELD(tourmentType);
    OPTIONAL_FIELD(eventName);
    FIELD(addScore);
    FIELD(rankText);
    FIELD(rankRoot);
    FIELD(rankChangeFx);
    FIELD(imageOffLine);
    FIELD(tipObj);
    FIELD(chestTips);
    HANDLER(OnClickButton);
}

using Helper = NTournamentHelper;

static const NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

std::string NTournamentButton::ActivityTag() const { return NGameTableTools::EVENT_TYPE_TOURNAMENT; }

bool NTournamentButton::ShouldShowButton() const {
    const auto event = NGameRuntime::GetLogic<NTournamentLogic>();
    const auto row = event ? event->EventRow() : nullptr;
    // Several such buttons can exist at once; type and folder both have to match the running
    // contest, so that the others stay away.
    return row && Helper::GetTourmentType() == tourmentType && row->ResName == eventName &&
           NEventButtonOTA::ShouldShowButton();
}

void NTournamentButton::OnStart() {
    NEventButtonOTA::OnStart();
    Listen<TournamentUpdateState>([this](const auto&) {
        UpdateUI();
        UpdateRankUi(false);
    });
    Listen<TournamentProcessRewardClaimed>([this](const auto&) { UpdateMarks(); });
    Listen<CloseTournamentRankDialog>([this](const auto&) { UpdateRankUi(false); });
    Listen<TournamentUpdateRank>([this](const auto&) { UpdateRankUi(false); });
    UpdateRankUi(true);
}

void NTournamentButton::UpdateMarks() {
    const bool isOutOfReach = Helper::IsOutOfReach();
    imageOffLine->SetActive(isOutOfReach);
    // The tip is only taken away here. RefreshAddScoreUI is what brings it up.
    if (!isOutOfReach) tipObj->SetActive(false);
    chestTips->SetVisible(Helper::GetNextProcReward() >= 0);
}

// The old place at first, so that the player sees it change; once it is over, that in which he has finished.
void NTournamentButton::UpdateRankUi(bool init) {
    const int rank = Data().CurSelfRank(), last = Data().lastSelfRank();
    rankRoot->SetActive(!Helper::IsOutOfReach() && !Data().isFirstRequest() && rank >= 1);
    // With an old rank of 12 and a new one of 8, the button starts with 12 and a later update
    // turns it into 8 with the effect. An old rank below 1 means there is none to start from.
    rankText->SetText(NumberText(init && last >= 1 && !IsEventSettling() ? last : rank));
    // No effect on the first call, without a change, or while the button can't be seen; the number
    // has been set by then in any case.
    if (init || last == rank || !sceneObject().IsActiveInHierarchy()) return;
    rankChangeFx->SetActive(true);
    BehaviourExt::Delay(*this, 0.5f, [this] { rankChangeFx->SetActive(false); });
}

// --- After a level --------------------------------------------------------------------------------------------------

bool NTournamentButton::ShouldAddScore() const {
    return Helper::TournamentState == NTournamentState::OPEN && Helper::ChangeScore > 0;
}

void NTournamentButton::RefreshAddScoreUI() {
    // Taking the points sets them to 0, which makes ShouldAddScore false, so the same gain isn't
    // shown twice.
    addScore->SetText("+" + NumberText(std::exchange(Helper::ChangeScore, 0)));
    // The flag is touched only while out of reach, so points won online don't use up the tip.
    if (Helper::IsOutOfReach() && !std::exchange(Helper::isShowTips, true)) tipObj->SetActive(true);
}

// Then the place to which they have brought him.
float NTournamentButton::OnPlayAnimation() {
    const float seconds = NEventButtonOTA::OnPlayAnimation();
    // The base returns how long its animation takes; the rank waits that long so that the points
    // are seen first.
    BehaviourExt::Delay(*this, seconds, [this] { UpdateRankUi(false); });
    return seconds;
}

// --- The way in -----------------------------------------------------------------------------------------------------

void NTournamentButton::OnClickButton() {
    tipObj->SetActive(false);
    if (Helper::IsOutOfReach()) {
        NUIManager::Instance()->PushDialog("Main_No_Internet_Connect_Dialog");
        return;
    }
    if (!NGameRuntime::GetLogic<NTournamentLogic>()->IsBundleReady())
        return Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
    // Who is new sees the details first. In the common cup that is a player without points, in the
    // other kinds the user data tells. Once the event is settling nobody counts as new.
    const bool isNew = IsEventSettling()          ? false
                       : tourmentType == "common" ? Data().score() < 1
                                                  : Data().showDetailDialog();
    // If the details don't open, the main dialog does, so the tap isn't lost.
    if (!isNew || !ShowTournamentDetail(true)) ShowTournamentMainDialog();
}
