// The screens of the Plane Cup and of the Masters' League.
#include "engine/device/Settings.h"
#include "engine/scene/Rest.h"
#include "engine/ui/RecyclingList.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "events/tournaments/elite/NMainEliteTournamentRankDialog.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "events/tournaments/ranks/TourRankListView.h"
#include "home/main/PopEvents.h"
#include "tables/SetRows.h"
#include "ui/GameDialogs.h"
#include "ui/dialogs/DialogSample.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/tournaments/NTournamentData.h"

namespace {

// Opens the cup and league dialogs on a stage and checks what the player sees after some time has
// passed. The fixture loads the game's tables, starts the cup's logic and plays as "me". A test
// first sets the stored state, such as an old rank, a closed cup or a held request, and then opens
// a dialog or sends the event that leads to one. Wait lets delays and flights run on, so the
// expectations hold for that moment, and a changed duration in a dialog can break them.
struct CupDialogs : GameDialogs {
    CupDialogs() {
        for (const char* table : {"feature", "event", "tournament", "robot", "chest", "item", "rankings", "player_name",
                                  "player_avatar", "avatar_frame"})
            LoadGameRows(table);
        StartLogic<NTournamentLogic>();
        user->SetUserId("me");
    }
    // The game itself plays the others.
    void BeginCupWithoutServers() {
        // These rows replace the loaded ones, so they have to come before the cup begins. With
        // ROBOT_ID_1 at -1 and four places, the list can be made without asking servers.
        SetRows("tournament",
                {{{"ID", "6"}, {"TYPE", "common"}, {"PALYER_NUM", "4"}, {"ROBOT_ID_1", "-1"}, {"CHEST_1", "1"}}});
        BeginCupSample(44);
        user->tournamentData().RequestDone();
    }
};

}  // namespace

TEST_F(CupDialogs, ThePlayerFliesUpToWhereHeHasCome) {
    // The flight starts from the rank shown last. With 28 stored, the list opens so far down that
    // row 0 has no item yet.
    Settings::Set("tourment_shown_rank", 28);
    const auto dialog = DialogSample::Open("Main_Tournament_Rank_Dialog");
    const auto list = dialog->sceneObject().GetComponentInChildren<TourRankListView>();
    Wait(1);
    EXPECT_FALSE(list->ShownItem(0)) << "it has begun far below";
    EXPECT_TRUE(FindBelow(dialog->sceneObject(), "mask"));
    // Five seconds in all have to be enough for the flight. The mask lies over the dialog until it
    // is done.
    Wait(4);
    EXPECT_FALSE(FindBelow(dialog->sceneObject(), "mask"));
    Ref<NTournamentRankItem> own;
    // ShownItem gives null for a row that is out of view, so the item is tested before IsOwn. The
    // search ends at the first own row.
    for (int row = 0; row < 12 && !own; ++row)
        if (const auto item = list->ShownItem(row); item && item->IsOwn()) own = item.As<NTournamentRankItem>();
    ASSERT_TRUE(own);
    EXPECT_TRUE(own->Root->IsActiveSelf());
}

// Dividers take up a row index of their own. Before the first one the rank is index + 1, so
// indexes 5 and 6 hold 6 and 7. Index 7 is the line, and behind it rank and index are equal. Index
// 24 is the second line, and from there the rank is index - 1, so index 25 holds 24.
TEST_F(CupDialogs, LinesStandBetweenTheLeagues) {
    const auto dialog = DialogSample::Open("Main_Tournament_Division_Rank_Dialog");
    const auto list = dialog->sceneObject().GetComponentInChildren<TourRankListView>();
    Wait(4);
    std::string ranks;
    // Only rows near the view exist, so the list is scrolled to a place before each divider, and
    // the index filters below pick the five rows around it.
    for (const int start : {4, 20}) {  // seven go up, and those from the 24th on go down
        list->ScrollTo(start);
        for (const auto& row : list->LoopListView()->ShownRows()) {
            const auto item = row->GetComponent<NTournamentRankItem>();
            // A divider has no NTournamentRankItem. The null component is what tells it from a
            // player's row.
            if (row->index >= 5 && row->index <= 9) ranks += item ? NumberText(item->GetRank()) + " " : "up ";
            if (row->index >= 22 && row->index <= 26) ranks += item ? NumberText(item->GetRank()) + " " : "down ";
        }
    }
    EXPECT_EQ(ranks, "6 7 up 8 9 22 23 down 24 25 ");
}

// The main screen is made anew behind each level, when the new place is known already.
TEST_F(CupDialogs, BehindALevelTheButtonShowsThePointsAndThenTheNewPlace) {
    constexpr const char* tag = "tournament";
    BeginCupSample(44);
    user->DialogPopupEventData().SaveEventDialogPopup(tag, NEventHelper::Instance().RunOf(tag));
    user->tournamentData().RequestDone();
    // Two updates are needed: the first leaves 9 as the place known before, the second makes 4 the
    // new one. The button is created after both and must still begin with 9.
    for (const int rank : {9, 4}) NTournamentHelper::UpdateCurRank(rank);
    NTournamentHelper::ChangeScore = 3;
    NGameRuntime::Instance()->SetHasLoggedIn(true);
    Network::SetReachability(NetworkReachability::LocalNetwork);
    const auto button = Template::Instantiate("Nodes/Button-Tournament", &*ui->ContentLayer());
    Wait(0.1);
    const auto place = FindBelow(*button, "place")->GetComponentInChildren<Text>();
    EXPECT_EQ(place->GetText(), "9");
    // The gain is there as soon as the event is sent, while the place changes later, within the
    // three seconds that follow.
    Send(AfterLevelAnimation::Create([] {}, [] {}));
    EXPECT_EQ(FindBelow(*button, "gain")->GetComponentInChildren<Text>()->GetText(), "+3");
    Wait(3);
    EXPECT_EQ(place->GetText(), "4");
}

// His first planes may come before its turn among what opens by itself.
TEST_F(CupDialogs, TheCupIntroducesItselfBeforeItShowsItsList) {
    BeginCupWithoutServers();
    Send(PopEnterOrExitCondition::Create(PopCondition::logged_in, true));
    std::string shown;
    for (int level = 0; level < 3; ++level) {
        // The trigger gets the dialog that was opened, or null when there is nothing to show. Both
        // cases are written down, so the order of the three turns can be compared as one text.
        Send(TryPopDialog{.eventType = PopEvent::square_tournament_rank, .trigger = [&](const auto& dialog) {
                              shown += dialog ? dialog->dialogName() + " " : "nothing";
                          }});
        Wait(0.5);
        // Clearing the stage gives the next turn the same start, with no dialog left from the turn
        // before.
        ui->ClearDialogs();
    }
    EXPECT_EQ(shown, "Main_Tournament_Detail_Dialog Main_Tournament_Rank_Dialog nothing");
}

TEST_F(CupDialogs, WhoClosesTheLastListAtOnceHasHisPrize) {
    BeginCupWithoutServers();
    auto& data = user->tournamentData();
    data.SetCurrentRankId("over");
    data.Close();
    // The state is set by hand next to the data, because the dialog has to find a cup that is
    // closed but not yet settled.
    NTournamentHelper::TournamentState = NTournamentState::CLOSE;
    ShowTournamentMainDialog();
    Wait(0.5);
    EXPECT_TRUE(NTournamentHelper::IsSettlementNotCompleted());
    // Half a second after opening, the back key must already settle the cup. The prize dialog then
    // lies above the rank dialog, which stays open below it.
    PressBack();
    EXPECT_FALSE(NTournamentHelper::IsSettlementNotCompleted());
    EXPECT_EQ(ui->GetTop()->dialogName(), "Main_Reward_Common_Dialog");
    ui->PopDialog(ui->GetTop());
    Wait(0.5);
    // The rank dialog must still be found here, as the result is used without a check. It leaves
    // after its own OnClose.
    ui->FindDialogByName("Main_Tournament_Rank_Dialog")->OnClose();
    Wait(0.5);
    EXPECT_FALSE(ui->FindDialogByName("Main_Tournament_Rank_Dialog"));
}

// A hidden dialog must neither lose a list it waits for nor ask for it twice. The test holds back
// the answer, covers and uncovers the dialog, and then repeats this with an event that ends
// meanwhile.
TEST_F(CupDialogs, AListThatIsOnItsWayComesAlsoWhenAPageHasCoveredItsDialog) {
    for (const char* table : {"all_pass_tournament", "elite_line"}) LoadGameRows(table);
    StartLogic<NEliteTournamentLogic>();
    const auto dialog =
        DialogSample::Open("Main_All_Pass_Elite_Tournament_Rank_Dialog").As<NMainEliteTournamentRankDialog>();
    // Takes the real request out of the dialog and keeps it. The replacement below counts the
    // calls and stores the callback, so the test decides when the real one runs.
    const auto answer = std::exchange(dialog->request, {});
    NMainEliteTournamentRankDialog::OnRanks waiting;
    int asked = 0;
    dialog->request = [&](const auto& callback) { ++asked, waiting = callback; };
    const auto isMasked = [&] { return static_cast<bool>(FindBelow(dialog->sceneObject(), "mask")); };
    Wait(0.5);
    EXPECT_TRUE(isMasked());
    SetResting(dialog->sceneObject(), true);  // another page covers it
    Wait(0.1);
    SetResting(dialog->sceneObject(), false);
    Wait(0.1);
    EXPECT_TRUE(isMasked());
    // Coming back into view starts no second request while the first is still open.
    EXPECT_EQ(asked, 1);

    SetResting(dialog->sceneObject(), true);
    // The end comes while the dialog is covered. Now a new request is right, since the running
    // list is not the final one, and waiting then holds the callback of this second request.
    NEliteTournamentHelper::EventData().Close();  // the week is over
    Send(EventBase::UpdateState{.activityTag = NEliteTournamentHelper::ActivityTag});
    Wait(0.1);
    SetResting(dialog->sceneObject(), false);
    Wait(0.1);
    EXPECT_TRUE(isMasked()) << "the list of the end is still to come";
    EXPECT_EQ(asked, 2);
    // Runs the real request with the callback stored last. The first one is never answered, and
    // the mask must go away nevertheless.
    answer(waiting);
    Wait(4);
    EXPECT_FALSE(isMasked());
}
