/*
 * Makes up a team, its members and rival teams, so that the dialogs of team contests can be shown
 * without servers. Join changes the real user data and team details and returns the two lists.
 * OpenBrandTourSample hands these lists to the contest's logic, brings the event into the wanted
 * state and only then pushes the dialog, which thus finds everything in place.
 */
#include "events/teams/BrandSample.h"

#include "core/time/NTimeUtils.h"
#include "engine/device/Settings.h"
#include "events/teams/NBrandHelper.h"
#include "events/teams/NBrandTourHelper.h"
#include "events/teams/NBrandTourLogic.h"
#include "userdata/NUserData.h"
#include "userdata/teams/NBrandData.h"

BrandSample BrandSample::Join() {
    static constexpr const char* names[] = {"Tilda", "Bruno", "Josie", "Otto", "Winnie", "Remy", "Lars", "", "Cosmo"};
    // One number for each name above, by index; a longer list of names needs more points too.
    static constexpr int points[] = {41, 29, 26, 24, 19, 15, 14, 12, 0};
    static constexpr const char* others[] = {"Seven Teapots", "Odd Socks",     "",
                                             "Snails",        "Hedgehog Lane", "The Cosy Corner",
                                             "Lazy Sundays",  "Kite Weather",  "The Old Mill"};
    NUserData& user = *NGameRuntime::UserData();
    // This has to come before the members are built, as the player's row takes over his id.
    if (user.GetUserId().empty()) user.SetUserId("me");
    user.SetLevel(31);
    BrandSample sample;
    for (int i = 0; i < static_cast<int>(std::size(names)); ++i) {
        // An empty name marks the player's own row.
        const bool isOwn = !*names[i];
        sample.members.rank_data.push_back({.user_id = isOwn ? user.GetUserId() : names[i],
                                            .nick_name = names[i],
                                            .avatar = NumberText(i + 1),
                                            .role = i == 0 ? "leader" : "member",
                                            .rank = i,
                                            .score = points[i],
                                            .info = NExtraMemberInfo{.is_bought_credit = i == 0}});
    }
    const std::string own = "spikes";
    // Ranks count from 0, as BrandRanks expects. Scores fall by 30: 240, 210, 180 and so on down
    // to 0 for the ninth. The first team gets last_period_tour_rank 1 and so counts as the last
    // winner.
    for (int i = 0; i < static_cast<int>(std::size(others)); ++i)
        sample.teams.rank_data.push_back({.guild_id = *others[i] ? others[i] : own,
                                          .name = *others[i] ? others[i] : "Spikes",
                                          .badge_id = i + 1,
                                          .rank = i,
                                          .score = 240 - 30 * i,
                                          .extra = NCommonExtra{.last_period_tour_rank = i + 1}});
    NBrandHelper::SetDetailData({.badge_id = 3,
                                 .guild_id = own,
                                 .name = "Spikes",
                                 .current_member_count = static_cast<int>(std::size(names)),
                                 .max_member_count = 30,
                                 .extra = NCommonExtra()});
    user.BrandData().SaveBrandInfo(own, "member");
    return sample;
}

Ref<NGameDialogBase> OpenBrandTourSample(const char* dialog, const char* event, bool isOver) {
    auto& logic = *NGameRuntime::GetLogic<NBrandTourLogic>();
    auto sample = BrandSample::Join();
    // The string_view makes this compare the letters; two plain pointers would compare addresses.
    const bool isPk = event == std::string_view("brand_pk");
    // A duel has two teams. The braces copy both rows before the old list is replaced.
    if (isPk) sample.teams.rank_data = {sample.teams.rank_data[2], sample.teams.rank_data[3]};
    // The two kept rows have ranks 2 and 3, which become 0 and 1, so they are shown as first and
    // second.
    for (auto& team : sample.teams.rank_data) team.rank -= isPk ? 2 : 0;
    // Both lists are moved away here; sample must not be read afterwards.
    logic.BeginSample(event, std::move(sample.teams), std::move(sample.members));
    auto& data = *logic.EventData();
    data.AddScore(17);
    // Takes the first entry, so the reward list must not be empty.
    if (isPk && !isOver) data.ReceiveProcReward(NBrandTourHelper::GetProcRewardList()[0]->ChestId);
    Settings::Set(NBrandTourHelper::TournamentHelpDialogPopKey, 1);
    Settings::Set(NBrandTourHelper::PkHelpDialogPopKey, 1);
    if (isOver) {
        // The score is added above, before the event closes and its settlement starts.
        data.SetState(EventState::Close);
        data.StartSettlement(data.UniqueId());
        // Seconds become milliseconds; LL keeps the product in 64 bits, as it would not fit into
        // 32.
        data.UpdateLastRankData("sample", "sample", NTimeUtils::StableServerTime() * 1000LL, "sample");
    }
    return logic.PushDialog(dialog);
}
