/*
 * Drives the screen of a chest in progress, choosing what to show from the answers of the servers.
 * It first draws the score shown last time and a waiting sign, then asks for the player's state.
 * If that fails, the offline view comes; if the chest is in settlement, this dialog gives way to
 * the one with the rewards; otherwise the ranks are requested and listed. The saved record holds
 * the score and place shown last, from which the animations start.
 */
#include "events/teams/treasure/NMainBrandChestDetailDialog.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/teams/BrandViews.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/treasure/BrandChestSample.h"
#include "events/teams/treasure/NBrandTreasureHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/race/RaceDialogs.h"
#include "events/tournaments/ranks/TourRankListView.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/ShownFor.h"

DESCRIBE(NBrandChestRankItem) {}
DESCRIBE(NMainBrandChestDetailDialog) {
    FIELD(listView);
    FIELD(offlineSelf);
    FIELD(rewardBubble);
    FIELD(brandIcon);
    FIELD(brandName);
    FIELD(progress);
    FIELD(bar);
    FIELD(time);
    FIELD(fillings);
    FIELD(waiting);
    FIELD(mask);
    FIELD(offline);
    FIELD(bigBubbleTrans);
    HANDLER(OnClickHelp);
    HANDLER(OnClickStart);
    HANDLER(OnClickBigBubble);
}

SAMPLE(Main_Brand_Chest_Detail_Dialog) { OpenBrandChestSample(name, 268); }

using Chest = NBrandTreasureHelper;

// Ranks begin with 1 and chests with index 0, so rank 1 looks up index 0. The result is -1 for no
// chest, which a member with 0 points gets even in first place.
int NBrandChestRankItem::GetRankChest(int rank) const {
    return Data()->score > 0 && Chest::GetRankHasReward(rank - 1)
               ? Chest::BrandTreasureChestEntry()->GetChestByIndex(rank - 1)
               : -1;
}

void NMainBrandChestDetailDialog::OnStart() {
    Listen<TournamentClickRankReward>([this](const auto& event) { event.item->ShowChestIn(*rewardBubble); });
    if (const auto team = NBrandHelper::DetailData()) {
        brandName->SetText(team->name);
        brandIcon->Show(team->badge_id, team->HasWonTour());
    }
    time->Init([] { return Logic().CountDown(); }, {});
    // Starts from the score seen last time, so that RefreshProgress has something to grow from
    // once the ranks are there.
    ShowProgress(static_cast<float>(Logic().EventData()->LastShowScore()));
    listView->sceneObject().SetActive(false);
    offline->SetActive(false);
    offlineSelf->Init();
    offlineSelf->sceneObject().SetActive(false);
    waiting->SetActive(true);
    Logic().RequestUserInfo(Bind(this, [this](bool ok) { ShowRank(ok); }));
}

void NMainBrandChestDetailDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    const int run = Logic().CurrentRun();
    // The help opens by itself once per run, because the stored run number matches from then on.
    if (Settings::GetInt(Chest::KEY_FIRST_OPEN_DETAiL_DIALOG, -1) == run || Chest::IsCheckSettlementState()) return;
    Settings::Set(Chest::KEY_FIRST_OPEN_DETAiL_DIALOG, run);
    OnClickHelp();
}

// --- The chest ----------------------------------------------------------------------------------------------------

void NMainBrandChestDetailDialog::ShowProgress(float score) {
    // At least 1, so that a target of 0 doesn't lead to a division by zero.
    const int target = std::max(Chest::TargetScore(), 1);
    const float part = std::clamp(score / static_cast<float>(target), 0.0f, 1.0f);
    bar->SetValue(part);
    progress->SetText(Format("{0}/{1}", static_cast<int>(score), target));
    // Rounds to the nearest picture: with 5 of them, a part of 0.6 gives 0.6 * 4 + 0.5 = 2.9, so
    // index 2 is shown.
    const auto shown = static_cast<size_t>(part * static_cast<float>(fillings.size() - 1) + 0.5f);
    for (size_t i = 0; i < fillings.size(); ++i) fillings[i]->SetActive(i == shown);
}

// Only what has come since the last look grows.
void NMainBrandChestDetailDialog::RefreshProgress() {
    auto& data = *Logic().EventData();
    const int from = data.LastShowScore(), to = static_cast<int>(data.GuildScore());
    if (to <= from) return;
    // Stored before the animation runs, so a dialog closed halfway doesn't play the same growth
    // again next time.
    data.SetLastShowScore(to);
    Tween(*this).Run(0.5f, Bind(this, [this, from, to](float part) {
                         ShowProgress(Lerp(static_cast<float>(from), static_cast<float>(to), part));
                     }));
}

// --- The members --------------------------------------------------------------------------------------------------

// The chest may be full by now: then its contents come instead of the list.
void NMainBrandChestDetailDialog::ShowRank(bool isAnswered) {
    if (!isAnswered) return ShowRankData({});
    if (!Chest::IsCheckSettlementState())
        return Logic().RequestRanks(
            Bind(this, [this](const NBrandTreasureLogic::Ranks& ranks) { ShowRankData(ranks); }));
    const auto ui = NUIManager::Instance();
    // The help may have opened while the answer was on its way, so it is taken away before this
    // dialog.
    if (const auto help = ui->FindDialogByName("Main_Brand_Chest_Help_Dialog")) ui->PopDialog(help);
    ui->PopDialog(this, [] { Logic().ShowMainBrandChestRewardDialog(); });
}

void NMainBrandChestDetailDialog::ShowRankData(const NBrandTreasureLogic::Ranks& ranks) {
    waiting->SetActive(false);
    offline->SetActive(!ranks);
    offlineSelf->sceneObject().SetActive(!ranks);
    listView->sceneObject().SetActive(static_cast<bool>(ranks));
    if (!ranks) return offlineSelf->ShowSelfOffline(Logic().EventData()->Score());
    BrandRanks list(ranks->rank_data);
    const int own = list.selfIndex;
    listView->Init(std::move(list.rows), own);
    StartRoutine(RankAnimation(own));
    RefreshProgress();
}

Routine NMainBrandChestDetailDialog::RankAnimation(int own) {
    auto& data = *Logic().EventData();
    // Read before the new place overwrites it, as the climb needs both. The next look then starts
    // from the new place.
    const int before = data.LastRank();
    data.SetLastRank(own);
    const ShownFor masked(mask);
    if (own >= 0 && own < before) {
        constexpr float perPlace = 0.1f;
        // A tenth of a second per place, but one second at most: from 7 to 3 takes 0.4, from 25 to
        // 3 takes 1.0.
        co_await listView->Climb(before, std::min(static_cast<float>(before - own) * perPlace, 1.0f));
    } else {
        // One row above his own, so that the neighbour ahead is in view. In first place, or
        // without a row (-1), it is the top.
        listView->ScrollTo(std::max(own - 1, 0));
    }
}

// --- Its buttons --------------------------------------------------------------------------------------------------

void NMainBrandChestDetailDialog::OnClickBigBubble() {
    if (const auto row = Chest::BrandTreasureChestEntry())
        rewardBubble->ShowChest(row->BrandTreasureChest, bigBubbleTrans->transform().Position(), 0);
}

void NMainBrandChestDetailDialog::OnClickStart() { PlayFromRace(*this); }
