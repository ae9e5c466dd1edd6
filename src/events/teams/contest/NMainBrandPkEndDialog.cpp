/*
 * Shows the result of a finished match and settles it. OnStart asks for both lists of the ended
 * run. Only when both have come does Show fill in the teams and the ranks, settle the match and,
 * after a pause, present the rewards. If either list fails, the offline sign appears and nothing
 * is settled here.
 */
#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandRankItems.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/BrandContestSample.h"
#include "events/teams/contest/NBrandTourBrandInfo.h"
#include "events/teams/contest/NBrandTourProgressBar.h"
#include "events/teams/contest/NMainBrandPkDialog.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/queries/Switches.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NMainBrandPkEndDialog) {
    FIELD(MyBrandInfoView);
    FIELD(OpBrandInfoView);
    FIELD(ProgressBarView);
    FIELD(winResultLabel);
    FIELD(loseResultLabel);
    FIELD(members);
    FIELD(ResultGo);
    FIELD(OfflineGo);
    FIELD(WaitingGo);
    FIELD(winFx);
}

SAMPLE(Main_Brand_Pk_End_Dialog) { OpenBrandTourSample(name, "brand_pk", true); }

void NMainBrandPkEndDialog::OnStart() {
    // Comes before the bar's Init, which plays its growth only if the last checked score differs
    // from the total.
    Logic().EventData()->CheckScore();
    ResultGo->SetActive(false);
    OfflineGo->SetActive(false);
    winFx->SetActive(false);
    WaitingGo->SetActive(true);
    Logic().RequestSettlementData(
        Bind(this, [this](bool ok, const NBrandTourLogic::Teams& teams, const NBrandTourLogic::Members& list) {
            WaitingGo->SetActive(false);
            OfflineGo->SetActive(!ok);
            ResultGo->SetActive(ok);
            if (ok) Show(*teams, *list);
        }));
}

void NMainBrandPkEndDialog::Show(const NBrandRankListData& teams, const NBrandUserRankData& list) {
    const bool hasWon = NBrandTourLogic::HasWon(teams);
    OpBrandInfoView->sceneObject().SetActive(teams.rank_data.size() > 1);
    for (const auto& team : teams.rank_data) {
        const bool isOwn = team.guild_id == NBrandHelper::BrandData().GuildId();
        auto& view = isOwn ? *MyBrandInfoView : *OpBrandInfoView;
        view.Init(team);
        // True for the winner's view: the own team if it has won, the other one if it has not.
        view.ShowPkResult(isOwn == hasWon);
    }
    winResultLabel->SetActive(hasWon);
    loseResultLabel->SetActive(!hasWon);
    winFx->SetActive(hasWon);

    // The three best, and the player.
    BrandRanks ranks(list.rank_data);
    constexpr int best = 3;
    std::vector<UIRankRow> rows;
    // With the player at index 7, rows 0, 1, 2 and 7 are shown; at index 1, just the first three.
    // His index in the full list no longer fits the shorter one, so -1 is passed on.
    for (int i = 0; i < static_cast<int>(ranks.rows.size()); ++i)
        if (i < best || i == ranks.selfIndex) rows.push_back(ranks.rows[static_cast<size_t>(i)]);
    members->Init(std::move(rows), -1);

    // Settled before the bar is set up, so its chests already appear as claimed.
    auto rewards = Logic().SettlePk(teams, list);
    ProgressBarView->Init();
    // ShowRewards takes the last reward for its animation, so it needs at least one.
    if (rewards.empty()) return;
    constexpr float untilSeen = 1.5f;  // the result
    // The rewards are granted by now; the delay only holds back their display.
    BehaviourExt::Delay(*this, untilSeen, [rewards = std::move(rewards), hasWon] { ShowRewards(rewards, hasWon); });
}

void NMainBrandPkEndDialog::ShowRewards(const NChestUtils::Rewards& rewards, bool hasWon) {
    NMainRewardCommonDialog::Show(rewards, "TID_UI_GET_REWARD", hasWon ? "TID_CODE_BRAND_EVENT_REWARD" : "",
                                  NGameTableTools::GetChestAnimation(rewards.back().fromChestId));
}

void NMainBrandPkEndDialog::OnClose() {
    CloseDialog();
    Logic().RefreshEventState();
}
