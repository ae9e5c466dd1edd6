/*
 * Builds made-up rankings for a team contest and opens a dialog on them. The constructor puts the
 * player into the sample team, then ranks the teams and the members of his own.
 * OpenBrandTourSample cuts the teams down to fit the event, starts the logic with the rankings and
 * brings the event into the wanted state, all before the dialog is pushed.
 */
#include "events/teams/contest/BrandContestSample.h"

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/teams/BrandChatSample.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/contest/NBrandTourHelper.h"
#include "events/teams/contest/NBrandTourLogic.h"
#include "userdata/NUserData.h"

BrandContestSample::BrandContestSample() {
    BrandChatSample::Join();
    NGameRuntime::UserData()->SetLevel(31);
    // Lowered before each use, so the teams get 210, 180, 150 and so on. Their ranks count from 0.
    int points = 240;
    for (const auto& team : BrandChatSample::Teams())
        teams.rank_data.push_back({.guild_id = team.guild_id,
                                   .name = team.name,
                                   .badge_id = team.badge_id,
                                   .rank = std::ssize(teams.rank_data),
                                   .score = points -= 30,
                                   .extra = team.extra});
    auto &first = teams.rank_data[0], &third = teams.rank_data[2];  // the player's comes third
    // The whole entries change places, then rank and score are swapped back. So place 0 keeps rank
    // 0 with 210 points, and the player's team stands at index 2 with 150.
    std::swap(first, third);
    std::swap(first.rank, third.rank);
    std::swap(first.score, third.score);
    // The members get 43, 38, 33 and so on, never less than 0.
    points = 48;
    for (const auto& member : NBrandHelper::DetailData()->member_info)
        members.rank_data.push_back({.user_id = member.user_id,
                                     .nick_name = member.nick_name,
                                     .avatar = member.avatar,
                                     .role = member.role,
                                     .score = points = std::max(points - 5, 0),
                                     .avatar_frame = member.avatar_frame,
                                     .info = member.info});
    // Needs at least six members. The first gets 18 points and the sixth 43, so the list is no
    // longer in the order of the scores.
    std::swap(members.rank_data[0].score, members.rank_data[5].score);  // as he does among them
}

Ref<NGameDialogBase> OpenBrandTourSample(const char* dialog, const char* event, bool isOver, int teams) {
    auto& logic = *NGameRuntime::GetLogic<NBrandTourLogic>();
    BrandContestSample sample;
    const bool isPk = event == std::string_view("brand_pk");
    // A duel keeps the player's team and the one behind it. Their ranks 2 and 3 become 0 and 1
    // below.
    if (isPk) sample.teams.rank_data = {sample.teams.rank_data[2], sample.teams.rank_data[3]};
    for (auto& team : sample.teams.rank_data) team.rank -= isPk ? 2 : 0;
    // A smaller number cuts the list, a larger one repeats the last team with its rank and score,
    // and 0 leaves it alone.
    if (teams > 0) sample.teams.rank_data.resize(static_cast<size_t>(teams), sample.teams.rank_data.back());
    logic.BeginSample(event, std::move(sample.teams), std::move(sample.members));
    auto& data = *logic.EventData();
    data.AddScore(17);
    if (isPk && !isOver) data.ReceiveProcReward(NBrandTourHelper::GetProcRewardList()[0]->ChestId);
    Settings::Set(NBrandTourHelper::TournamentHelpDialogPopKey, 1);
    Settings::Set(NBrandTourHelper::PkHelpDialogPopKey, 1);
    if (isOver) {
        data.SetState(EventState::Close);
        data.StartSettlement(data.UniqueId());
        data.UpdateLastRankData("sample", "sample", NTimeUtils::StableServerTime() * 1000LL, "sample");
    }
    return logic.PushDialog(dialog);
}
