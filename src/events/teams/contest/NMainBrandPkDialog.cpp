/*
 * Shows a running match: the two teams on one tab, the members' contributions on the other, and
 * around them the progress bar, the countdown and the trophy. Choosing a tab refreshes its page,
 * which hides its content, shows the waiting sign and asks the logic for lists. The answer then
 * fills the page or brings up the offline sign. The pages keep no lists of their own, so quick
 * changes between tabs lean on the logic's cache.
 */
#include "events/teams/contest/NMainBrandPkDialog.h"

#include <algorithm>

#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/BrandRankItems.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/BrandContestSample.h"
#include "events/teams/contest/NBrandTourBrandInfo.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/contest/NBrandTourProgressBar.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/TabControl.h"
#include "userdata/teams/NBrandData.h"

DESCRIBE(NMainBrandPkConditionPage) {
    FIELD(MyTeamGo);
    FIELD(OpTeamGo);
    FIELD(BrandInfoRootGo);
    FIELD(SearchingGo);
    FIELD(OfflineGo);
    FIELD(WaitingGo);
    FIELD(MyBrandInfoView);
    FIELD(OpBrandInfoView);
    FIELD(LeftMarkTf);
    FIELD(RightMarkTf);
}
DESCRIBE(NMainBrandContributionListPage) {
    FIELD(members);
    FIELD(MyBrandView);
    FIELD(ListRootGo);
    FIELD(OfflineGo);
    FIELD(WaitingGo);
}
DESCRIBE(NMainBrandPkDialog) {
    FIELD(TabController);
    FIELD(_conditionPage);
    FIELD(_contributionPage);
    FIELD(ProgressBarView);
    FIELD(TrophyBubbleView);
    FIELD(CountdownView);
    FIELD(TrophyLabel);
    FIELD(trophy);
    HANDLER(OnClickHelp);
    HANDLER(OnClickTrophy);
    HANDLER(OnClickStart);
}

using Tour = NBrandTourHelper;

SAMPLE(Main_Brand_Pk_Dialog) { OpenBrandTourSample(name, "brand_pk"); }

// --- The two teams ------------------------------------------------------------------------------------------------

void NMainBrandPkConditionPage::Refresh() {
    for (const auto& hidden : {MyTeamGo, OpTeamGo, BrandInfoRootGo, OfflineGo}) hidden->SetActive(false);
    WaitingGo->SetActive(true);
    Logic().RequestBrandTourInfo(Bind(this, [this](bool ok, const NBrandTourLogic::Teams& list) {
        // All three tests are needed: out of reach, the request answers true with a null list.
        const bool isKnown = ok && list && !list->rank_data.empty();
        WaitingGo->SetActive(false);
        OfflineGo->SetActive(!isKnown);
        BrandInfoRootGo->SetActive(isKnown);
        if (isKnown) InitBrandData(*list);
    }));
}

// Any team that is not the player's counts as the opponent, so the list should hold two at most.
// The pointers lead into the given data and are used only within this call.
void NMainBrandPkConditionPage::InitBrandData(const NBrandRankListData& data) {
    Found<const NBrandRankData> mine, opponent;
    for (const auto& team : data.rank_data)
        (team.guild_id == NBrandHelper::BrandData().GuildId() ? mine : opponent) = &team;
    if (!mine) return LogError("<BrandPk> Cannot Find My Brand Data.");
    MyBrandInfoView->Init(*mine);
    MyTeamGo->SetActive(true);
    OpTeamGo->SetActive(static_cast<bool>(opponent));
    OpBrandInfoView->sceneObject().SetActive(static_cast<bool>(opponent));
    SearchingGo->SetActive(!opponent);
    // While no opponent is found, the player's balloon waits at the left mark.
    if (!opponent) return SetBrandPos(*MyTeamGo, 0);
    OpBrandInfoView->Init(*opponent);
    const auto own = static_cast<float>(mine->score), other = static_cast<float>(opponent->score);
    const float fewer = std::min(own, other);
    constexpr float sideBySide = 0.045f;  // else one balloon would hide the other
    // The lead is the gap measured against the smaller score, at most 1, then halved because each
    // balloon moves from the middle. At 300 to 200 it is 100 / 200 / 2 = 0.25, which puts the
    // balloons at 0.75 and 0.25. Twice the score or more reaches the ends. If one team has 0, only
    // the smallest distance remains: 0.545 and 0.455.
    const float lead = std::max(fewer > 0 ? std::min(std::abs(own - other) / fewer, 1.0f) / 2 : 0, sideBySide);
    // With equal scores the player's team takes the lower side.
    SetBrandPos(*MyTeamGo, 0.5f + (own > other ? lead : -lead));
    SetBrandPos(*OpTeamGo, 0.5f - (own > other ? lead : -lead));
}

// Part 0 is the left mark and 1 the right one. Only x changes, so a balloon keeps its height.
void NMainBrandPkConditionPage::SetBrandPos(SceneObject& balloon, float part) const {
    Vector3 place = balloon.transform().LocalPosition();
    place.x = Lerp(LeftMarkTf->transform().LocalPosition().x, RightMarkTf->transform().LocalPosition().x, part);
    balloon.transform().SetLocalPosition(place);
}

// --- The members --------------------------------------------------------------------------------------------------

void NMainBrandContributionListPage::Refresh() {
    for (SceneObject* hidden : {&*ListRootGo, &*OfflineGo, &MyBrandView->sceneObject()}) hidden->SetActive(false);
    WaitingGo->SetActive(true);
    Logic().RequestBrandTourInfo(Bind(this, [this](bool, const NBrandTourLogic::Teams& teams) {
        const auto& own = NBrandHelper::BrandData().GuildId();
        // Serves both the missing teams and the members' answer, so the waiting sign goes away in
        // either case. It passes over the flag, since a cached member list comes with false.
        const auto onMembers = [this](bool, const NBrandTourLogic::Members& list) {
            const bool isKnown = list && !list->rank_data.empty();
            WaitingGo->SetActive(false);
            OfflineGo->SetActive(!isKnown);
            ListRootGo->SetActive(isKnown);
            if (isKnown) Show(*list);
        };
        if (!teams) return onMembers(false, {});
        // The own team's row is shown before the members are asked for, and stays even if their
        // list fails.
        for (const auto& team : teams->rank_data) {
            if (team.guild_id != own) continue;
            MyBrandView->Init(team);
            MyBrandView->sceneObject().SetActive(true);
        }
        Logic().RequestBrandUserRank(Bind(this, onMembers));
    }));
}

void NMainBrandContributionListPage::Show(const NBrandUserRankData& data) {
    BrandRanks ranks(data.rank_data);
    members->Init(std::move(ranks.rows), ranks.selfIndex);
}

// --- The dialog ---------------------------------------------------------------------------------------------------

void NMainBrandPkDialog::OnStart() {
    Listen<BrandKickedOut>([this](const auto&) {
        // The help dialog is closed as well, or it would stay open without the dialog it belongs
        // to.
        if (const auto help = NUIManager::Instance()->FindDialogByName("Main_Brand_Pk_Help_Dialog"))
            help->CloseDialog();
        CloseDialog();
    });
    const auto contest = Tour::TournamentEntry();
    NLocalizeLabel::SetText(TrophyLabel, "TID_CODE_BRAND_PK_REWARD_DESC", contest ? contest->RewardRequireScore : 0);
    CountdownView->Init([] { return Logic().CountDown(); }, {}, 0.5f);
    ProgressBarView->Init();
    TabController->SelectChanged = [this](int index) { OnSelectChanged(index); };
    // The first page is loaded by hand; the handler serves later choices.
    OnSelectChanged(0);
    // The help opens by itself only while the setting is 0. It is set before the dialog opens, so
    // the next start passes over it.
    if (Settings::GetInt(Tour::PkHelpDialogPopKey) != 0) return;
    Settings::Set(Tour::PkHelpDialogPopKey, 1);
    Logic().OpenPkHelpDialog();
}

void NMainBrandPkDialog::OnSelectChanged(int index) {
    index == 0 ? _conditionPage->Refresh() : _contributionPage->Refresh();
}

// The button has a mark while a chest can be opened.
void NMainBrandPkDialog::OnClose() {
    CloseDialog();
    Logic().RefreshEventState();
}

void NMainBrandPkDialog::OnClickTrophy() {
    const auto contest = Tour::TournamentEntry();
    // Chest 0 is the one that SettlePk gives to the winners. A bubble that is already open is left
    // alone.
    if (contest && !TrophyBubbleView->IsActive())
        TrophyBubbleView->ShowChest(contest->GetChestByIndex(0), trophy->transform().Position());
}

void NMainBrandPkDialog::OnClickStart() { PlayFromRace(*this); }
