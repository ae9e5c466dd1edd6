/*
 * Shows the ranks of the team tournament on two tabs, teams and members, for a running contest or
 * one that has just ended. SelectTab picks the request, and OnTeams or OnMembers takes the answer,
 * which IsAwaited drops if the player has moved on to the other tab. ShowRanks then fills the list
 * and animates its first look. When the run is over, the teams' answer also opens the reward
 * dialog.
 */
#include "events/teams/contest/NMainBrandTourDetailDialog.h"

#include <algorithm>

#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/BrandRankItems.h"
#include "events/teams/BrandViews.h"
#include "events/teams/contest/BrandContestSample.h"
#include "events/teams/contest/BrandTourDialogs.h"
#include "events/teams/contest/BrandTourEvents.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/ranks/TourRankListView.h"
#include "tables/ConfigTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/ShownFor.h"
#include "ui/widgets/TabControl.h"

DESCRIBE(NMainBrandTourDetailDialog) {
    FIELD(rankTabs);
    FIELD(rankListView);
    FIELD(bestTeams);
    FIELD(bestScores);
    FIELD(podium);
    FIELD(noRank);
    FIELD(waiting);
    FIELD(mask);
    FIELD(offlineSelf);
    FIELD(countDownLabel);
    FIELD(tip);
    FIELD(buttonDesc);
    FIELD(rewardBubble);
    HANDLER(OnPlay);
    HANDLER(OnHelp);
}

SAMPLE(Main_Brand_Tour_Detail_Dialog) { OpenBrandTourSample(name, "brand_tournament"); }
SAMPLE(Main_Brand_Tour_Detail_Dialog, climbs) {
    // The same key that ShowRanks builds for the team tab. A stored index of 90 makes the team
    // seem to have climbed since the last look.
    Settings::Set("brand_tour_self_index_brand", 90);
    OpenBrandTourSample(name, "brand_tournament", false, 100);
}

using Tour = NBrandTourHelper;

void NMainBrandTourDetailDialog::OnStart() {
    // Fixed once at the opening, together with the ids. The settlement can be closed while the
    // dialog is open, and both tabs must go on asking about the same run.
    isFinished = Logic().IsEventSettling();
    finishedRankId = Logic().EventData()->RankId();
    finishedPeriod = Logic().EventData()->RankPeriod();
    Listen(&NMainBrandTourDetailDialog::ShowReward);
    Listen<BrandKickedOut>([this](const auto&) {
        if (const auto help = NUIManager::Instance()->FindDialogByName("Main_Brand_Tour_Help_Dialog"))
            help->CloseDialog();
        CloseDialog();
    });
    const auto contest = Tour::TournamentEntry();
    NLocalizeLabel::SetText(tip, "TID_CODE_BRAND_TOURNAMENT_REWARD_DESC", contest ? contest->RewardRequireScore : 0);
    NLocalizeLabel::SetText(buttonDesc, isFinished ? "TID_UI_CONFIRM" : "Play");
    countDownLabel->sceneObject().SetActive(!isFinished);
    if (!isFinished) countDownLabel->Init([] { return Logic().CountDown(); }, {});
    offlineSelf->Init();
    rankTabs->SelectChanged = [this](int tab) { SelectTab(tab); };
    SelectTab(Brand);
    if (Settings::GetInt(Tour::TournamentHelpDialogPopKey) != 0) return;
    Settings::Set(Tour::TournamentHelpDialogPopKey, 1);
    OnHelp();
}

// --- Its lists ----------------------------------------------------------------------------------------------------

void NMainBrandTourDetailDialog::SelectTab(int tab) {
    noRank->SetActive(false);
    offlineSelf->sceneObject().SetActive(false);
    waiting->SetActive(true);
    for (const auto& list : rankListView) list->sceneObject().SetActive(false);
    // A tab whose request is still out is not asked again; it just shows the waiting sign until
    // that answer comes. The flag must be set before the requests below, since a cached answer can
    // call back at once.
    if (std::exchange(_isRequesting.at(static_cast<size_t>(tab)), true)) return;
    const auto onTeams = Bind(this, [this](bool, const NBrandTourLogic::Teams& list) { OnTeams(list); });
    const auto onMembers = Bind(this, [this](bool, const NBrandTourLogic::Members& list) { OnMembers(list); });
    if (tab == Brand && isFinished)
        Logic().RequestHistoryBrandRank(finishedRankId, finishedPeriod, onTeams);
    else if (tab == Brand)
        Logic().RequestBrandTourInfo(onTeams);
    else if (isFinished)
        Logic().RequestHistoryBrandUserRank(finishedRankId, finishedPeriod, onMembers);
    else
        Logic().RequestBrandUserRank(onMembers);
}

bool NMainBrandTourDetailDialog::IsAwaited(Tab tab, bool isKnown) {
    // Cleared even if the answer is dropped, or the tab could never ask again.
    _isRequesting[tab] = false;
    if (rankTabs->CurrentIndex() != tab) return false;
    waiting->SetActive(false);
    noRank->SetActive(!isKnown);
    rankListView[tab]->sceneObject().SetActive(isKnown);
    return true;
}

void NMainBrandTourDetailDialog::OnTeams(const NBrandTourLogic::Teams& list) {
    if (!IsAwaited(Brand, static_cast<bool>(list)) || !list) return;
    ShowBest(*list);
    Send<NBrandTourEvent::NotifySelfBrandRank>();
    BrandRanks ranks(list->rank_data);
    // Read before the ranks are moved into the routine.
    const int own = ranks.selfIndex;
    StartRoutine(ShowRanks(Brand, std::move(ranks)));
    // Asks for the present state, not isFinished, so a settlement closed in the meantime opens no
    // reward dialog. A team without a row gets none either.
    if (!Logic().IsEventSettling() || own < 0) return;
    // The index found in the ranks is used on the original list, so BrandRanks has to keep its
    // order.
    if (const auto dialog = Logic().PushDialog<NMainBrandTourRewardDialog>("Main_Brand_Tour_Reward_Dialog"))
        dialog->Init(static_cast<int>(list->rank_data[static_cast<size_t>(own)].rank));
}

void NMainBrandTourDetailDialog::OnMembers(const NBrandTourLogic::Members& list) {
    if (!IsAwaited(Member, static_cast<bool>(list))) return;
    if (list) {
        StartRoutine(ShowRanks(Member, BrandRanks(list->rank_data)));
        return;
    }
    // Without a list, the player still sees his own score from the local event data.
    offlineSelf->sceneObject().SetActive(true);
    offlineSelf->ShowSelfOffline(Logic().EventData()->Score());
}

void NMainBrandTourDetailDialog::ShowBest(const NBrandRankListData& list) {
    podium->SetActive(true);
    // Each place on the podium has a team view and a score label of the same index. With two
    // teams, the third place is hidden and its score emptied.
    for (size_t i = 0; i < bestTeams.size(); ++i) {
        const bool isThere = i < list.rank_data.size();
        bestTeams[i]->sceneObject().SetActive(isThere);
        bestScores[i]->SetText(isThere ? NumberText(list.rank_data[i].score) : "");
        if (isThere) bestTeams[i]->Show(list.rank_data[i].badge_id, list.rank_data[i].HasWonTour());
    }
}

// The first look at a list shows how far the player, or his team, has climbed since the last one.
Routine NMainBrandTourDetailDialog::ShowRanks(Tab tab, BrandRanks ranks) {
    const std::string setting = Format("brand_tour_self_index_{0}", tab == Brand ? "brand" : "member");
    const int own = ranks.selfIndex, before = Settings::GetInt(setting, -1);
    // Stored at each load, with the old index read just before, so the next opening compares with
    // the latest place. An index of -1, for no place, is stored too and rules out a climb next
    // time.
    Settings::Set(setting, own);
    const auto list = rankListView[tab];
    list->Init(std::move(ranks.rows), own);
    // Only the first load of a tab is animated; later ones just fill the list.
    if (std::exchange(wasShown[tab], true)) co_return;
    // Lives until the routine ends, so it spans the animations awaited below.
    const ShownFor masked(mask);
    if (own >= 0 && own < before) {
        constexpr float perPlace = 0.1f;
        // From index 7 to 3 the climb takes 4 * 0.1 = 0.4. From 90 to 10 it would take 8, and is
        // cut to 1.
        co_await list->Climb(before, std::min(static_cast<float>(before - own) * perPlace, 1.0f));
    } else {
        // Leaves two rows above the player's: index 5 scrolls to 3, while 1 and -1 scroll to 0.
        list->ScrollTo(std::max(own - 2, 0));
        co_await list->Appear();
    }
}

// Each member gets the same, so the team wins many times that.
void NMainBrandTourDetailDialog::ShowReward(const TournamentClickRankReward& event) {
    const int rank = event.item->GetRank();
    auto prize = NChestUtils::GenerateChestItems(event.item->GetRankChest(rank));
    // A second click on the place whose bubble is set changes nothing.
    if (prize.empty() || rewardBubble->BubbleIndex == rank) return;
    prize.resize(1);
    // Only the first item counts, as in SettleTour, and it is multiplied by the largest team size,
    // not the present one. An item of 10 with 50 members at most shows 500.
    prize[0].Count *= NGameRuntime::GameConfig()->BrandMemberMax;
    rewardBubble->InitReward(prize);
    // Places count from 1 here, while the ranks in the team lists count from 0.
    rewardBubble->SetDescription(rank == 1 ? "TID_CODE_BRAND_TOUR_PRIZE_FIRST" : "TID_CODE_BRAND_TOUR_PRIZE");
    rewardBubble->SetWorldPos(event.item->GetRewardPosition());
    rewardBubble->BubbleIndex = rank;
    rewardBubble->Show();
}

// --- Its buttons --------------------------------------------------------------------------------------------------

void NMainBrandTourDetailDialog::OnPlay() { isFinished ? OnClose() : PlayFromRace(*this); }
void NMainBrandTourDetailDialog::OnHelp() { Logic().PushDialog("Main_Brand_Tour_Help_Dialog"); }

void NMainBrandTourDetailDialog::OnClose() {
    CloseDialog();
    Logic().RefreshEventState();
}
