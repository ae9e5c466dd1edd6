/*
 * Draws a race by points: lanes while it runs, a table of the first rows once it is over, and a
 * bar with chests for the player's points in both cases. ContestDialog::OnStart brings the list,
 * and ShowRank then chooses between ShowRacing and ShowFinish by _isLastRank. On the lanes a
 * racer's place is his share of the way from the lowest score to the highest. The player's last
 * shown score is kept in the settings, so that his racer can run on from there at the next
 * opening.
 */
#include "events/tournaments/cup/NMainRaceRankDialog.h"

#include <algorithm>

#include "engine/animation/Easing.h"
#include "engine/device/Settings.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/rewards/profile/NPortrait.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/CupDialogs.h"
#include "events/tournaments/ranks/NTournamentRankItem.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/tournaments/NTournamentData.h"

DESCRIBE(NMainRacingRankItemInfo) {
    FIELD(raceRoot);
    FIELD(top);
    FIELD(portrait);
    FIELD(playerName);
    FIELD(num);
    FIELD(loads);
}
DESCRIBE(NMainRaceRankDialog) {
    FIELD(title);
    FIELD(rankRoot);
    FIELD(finishObj);
    FIELD(raceItems);
    FIELD(rankItemInfos);
    FIELD(raceMin);
    FIELD(raceMax);
    FIELD(runningText);
    FIELD(finishText);
    FIELD(helpDialog);
    FIELD(helpKey);
    FIELD(processImg);
    FIELD(chestList);
    FIELD(firstChest);
    HANDLER(OnHelp);
}

SAMPLE(Main_Race_Rank_Dialog) { OpenRaceByPointsSample(5, false); }
SAMPLE(Main_Race_Rank_Dialog, over) { OpenRaceByPointsSample(5, true); }
SAMPLE(Main_Race_Rank_Dialog, reindeer) { OpenRaceByPointsSample(42, false); }
SAMPLE(Main_Race_Rank_Dialog, winter) { OpenRaceByPointsSample(43, false); }

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }
static bool IsOwn(const UIRankItemData& player) { return player.uid == NGameRuntime::UserData()->GetUserId(); }

// --- A racer --------------------------------------------------------------------------------------------------------

void NMainRacingRankItemInfo::Init(const UIRankItemData& player) {
    NUserData& user = *NGameRuntime::UserData();
    // The player's own name and pass come from his user data, not from the list, so a new name
    // shows without a new list.
    const bool hasPass = IsOwn(player) ? user.battlePassData().isBoughtCredit() : player.boughtBattlePass;
    playerName->SetText(IsOwn(player) ? user.GetUserName() : player.userName);
    constexpr float room = 160;  // up to the edge of the picture, when he leads
    // A name 90 wide keeps its 90, one of 200 is held to 160.
    playerName->sceneObject().GetComponent<LayoutElement>()->SetPreferredSize(
        {std::min(playerName->PreferredWidth(), room), -1});
    playerName->color = hasPass && NBattlePassHelper::GoldenNameOpen() ? Color{1, 0.76f, 0.2f, 1} : Color{};
    num->SetText(NumberText(player.score));
    // At the start, when nobody has points yet, even the first in rank doesn't get this.
    top->SetActive(player.rank == 1 && player.score > 0);
    portrait->Show(player);
}

void NMainRacingRankItemInfo::SetPlace(float x, float part) {
    Vector3 place = raceRoot->transform().LocalPosition();
    place.x = x;
    raceRoot->transform().SetLocalPosition(place);
    // Chooses one of the loads by the part of the way. With four of them, 0.3 gives index 1 and
    // 0.5 gives 2; 1.0 would give 4 and is held to 3.
    const int count = static_cast<int>(loads.size()),
              load = std::min(static_cast<int>(part * static_cast<float>(count)), count - 1);
    for (int i = 0; i < count; ++i) loads[static_cast<size_t>(i)]->SetActive(i == load);
}

Routine NMainRacingRankItemInfo::MoveTo(float x, float part) {
    constexpr float seconds = 1.5f;
    // The run begins where the racer stands now, so SetPlace has to put him at his old place
    // first.
    const float from = raceRoot->transform().LocalPosition().x;
    for (float time = 0; time < seconds;) {
        co_await NextFrame();
        time += Time::delta;
        // The time is capped at 1, so the last step lands exactly on x however long the frame was.
        // The part is the final one from the first step on: the load changes at once, and only the
        // place glides.
        SetPlace(Lerp(from, x, Eased(Easing::OutSine, std::min(time / seconds, 1.0f))), part);
    }
}

// --- The race -------------------------------------------------------------------------------------------------------

void NMainRaceRankDialog::OnStart() {
    if (const auto event = NGameRuntime::GetLogic<NTournamentLogic>()->EventRow())
        NLocalizeLabel::SetText(title, event->Title);
    // All of this has to come before ContestDialog::OnStart, which calls ShowRank at once if the
    // list is at hand. Done afterwards, it would hide what was just shown and overwrite the final
    // text.
    rankRoot->SetActive(false);
    finishObj->SetActive(false);
    NLocalizeLabel::SetText(descLabel, runningText);
    Listen<SetProfileSetted>([this](const auto&) {
        // The lanes are active only after ShowRacing has run, so there is a list to draw from.
        if (rankRoot->IsActiveSelf()) ShowRacing();
    });
    // _isLastRank is not set yet at this point; for a race that is over, ShowFinish draws the
    // chests again.
    InitProcess();
    ContestDialog::OnStart();
}

void NMainRaceRankDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    // A race that is over shows neither the help nor the social dialog.
    if (_isLastRank) return;
    if (Settings::Has(helpKey)) return Send<SocialDialogOpen>();
    // Noted before the help opens, so it comes by itself only once for each key. Later openings
    // send SocialDialogOpen instead.
    Settings::Set(helpKey, 1);
    OnHelp();
}

void NMainRaceRankDialog::ShowRank() {
    // Without a list ContestDialog shows its offline sign, and neither lanes nor table appear.
    if (!_uiRankData) return;
    NTournamentHelper::UpdateCurRank(static_cast<int>(_uiRankData->selfRank));
    _isLastRank ? ShowFinish() : ShowRacing();
}

// The player has the nearest lane. The others keep theirs, whatever their rank: some that the game plays share an id.
void NMainRaceRankDialog::ShowRacing() {
    rankRoot->SetActive(true);
    auto racers = _uiRankData->rankList;
    // False sorts before true, so the player comes last and the others follow by id, then by name.
    // Scores play no part, which keeps the lanes the same from one showing to the next.
    std::ranges::sort(racers, {},
                      [](const UIRankRow& row) { return std::tuple(IsOwn(*row), row->uid, row->userName); });
    racers.resize(std::min(racers.size(), raceItems.size()));
    long long least = 0, most = 0;
    // An empty list has no lowest or highest row to read, so both scores stay 0.
    if (!racers.empty()) {
        const auto [low, high] =
            std::ranges::minmax_element(racers, {}, [](const UIRankRow& row) { return row->score; });
        least = (*low)->score, most = (*high)->score;
    }
    // With scores from 200 to 820, 510 gives 310 / 620 = 0.5. If all are equal everyone stands at
    // the start, which also avoids a division by zero. The clamp is for the player's earlier
    // score, which can lie below the lowest of now.
    const auto partOf = [&](long long score) {
        return least < most
                   ? std::clamp(static_cast<float>(score - least) / static_cast<float>(most - least), 0.0f, 1.0f)
                   : 0;
    };
    const auto placeOf = [&](float part) { return Lerp(raceMin, raceMax, part); };
    for (size_t i = 0; i < raceItems.size(); ++i) {
        raceItems[i]->sceneObject().SetActive(i < racers.size());
        if (i >= racers.size()) continue;
        raceItems[i]->Init(*racers[i]);
        const float part = partOf(racers[i]->score);
        const int score = static_cast<int>(racers[i]->score),
                  last = IsOwn(*racers[i]) ? Settings::GetInt(NTournamentHelper::LastScoreSetting, score) : score;
        raceItems[i]->SetPlace(placeOf(partOf(last)), partOf(last));
        // If he was last shown with 300 points and has 510 now, he is put at the place for 300 and
        // runs to that for 510.
        if (last < score) raceItems[i]->StartRoutine(raceItems[i]->MoveTo(placeOf(part), part));
        // Stored only after the old value was used above; the next showing then starts from here
        // and doesn't repeat the run.
        if (IsOwn(*racers[i])) Settings::Set(NTournamentHelper::LastScoreSetting, score);
    }
}

void NMainRaceRankDialog::ShowFinish() {
    finishObj->SetActive(true);
    const auto& rows = _uiRankData->rankList;
    for (size_t i = 0; i < rankItemInfos.size(); ++i) {
        // The places of the table are fixed; those without a row are hidden.
        rankItemInfos[i]->sceneObject().SetActive(i < rows.size());
        if (i >= rows.size()) continue;
        rankItemInfos[i]->Init();
        rankItemInfos[i]->SetItemData(static_cast<int>(i), rows[i]);
    }
    const int rank = static_cast<int>(_uiRankData->selfRank);
    // The first three ranks have a text each, and all others share the fourth: rank 2 ends in 2,
    // rank 7 in 4, and so do 0 and negative ranks.
    NLocalizeLabel::SetText(descLabel, finishText + NumberText(rank >= 1 && rank <= 3 ? rank : 4));
    // Drawn once more because _isLastRank is known now, and reached chests have to show as
    // claimed.
    InitProcess();
    // Once an answer was true the flag stays true; OnClose passes it on.
    Send(RaceTournamentAutoCollectReward::Create(rank, [this](bool isSettled) { _rewardClaimed |= isSettled; }));
}

// --- Chests for his points ------------------------------------------------------------------------------------------

void NMainRaceRankDialog::InitProcess() {
    const auto race = NTournamentHelper::GetTournamentTableEntry();
    // The highest points that carry a reward are the end of the bar. Steps without a reward don't
    // stretch it.
    int most = 0;
    for (int i = 0; race && i < race->PointCount; ++i)
        if (race->GetRewardByIndex(i) > 0) most = std::max(most, race->GetPointByIndex(i));
    // If the last reward is at 1000 points, a score of 820 fills 0.82 of the bar, and anything
    // above 1000 fills it whole. Without rewards it is 0, not a division by zero.
    const auto partOf = [most](int points) {
        return most < 1 ? 0 : std::min(static_cast<float>(points) / static_cast<float>(most), 1.0f);
    };
    processImg->SetValue(partOf(Data().score()));
    firstChest->Show(NTournamentHelper::GetRankChest(race, 1), false, false);
    for (int i = 0; i < std::ssize(chestList); ++i) {
        ActivityChest& chest = *chestList[static_cast<size_t>(i)];
        // The index of a chest is also that of its step in the table, and the one under which it
        // is claimed. Without a race both values are 0, so the chest is hidden.
        const int points = race ? race->GetPointByIndex(i) : 0, reward = race ? race->GetRewardByIndex(i) : 0;
        chest.sceneObject().SetActive(points > 0 && reward > 0);
        if (!chest.sceneObject().IsActiveSelf()) continue;
        chest.SetLabel(NumberText(points));
        // Uses the same scale as the bar, so the filling reaches a chest just when the score
        // reaches its points.
        chest.StandAt(partOf(points));
        chest.worksOffline = !NTournamentHelper::IsOutOfReach();
        chest.onOpen = [i] { return NTournamentLogic::ClaimProcReward(i); };
        const bool isReached = Data().score() >= points;
        // In the end those that he has forgotten are among his prizes.
        chest.Show(reward, isReached, Data().IsProcRewardClaimed(i) || (_isLastRank && isReached));
    }
}

void NMainRaceRankDialog::OnHelp() {
    const auto event = NGameRuntime::GetLogic<NTournamentLogic>()->EventRow();
    // The help comes from the bundle of the event, so each look has its own; without an event the
    // name is empty.
    NUIManager::Instance()->PushDialogIfNotExist(helpDialog, event ? std::string(event->ResName) : "");
}
