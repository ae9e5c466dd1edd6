/*
 * Reports the player's scores to the servers and fetches rank lists on request, all driven by
 * events. Changes of beauty, level or challenge lead to a Send method, and from there to
 * UpdateRank, which drops the score unless the feature is open and the player logged in. ShowRank
 * leads to RequestRank, which asks for the list first and then for names in two batches, calling
 * back as they arrive. The last list of each type stays in `lists` as the fallback when the
 * servers fail or are slow.
 */
#include "events/tournaments/ranks/NRankLogic.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/tournaments/RankRecords.h"
#include "events/tournaments/ranks/NMainRankDialog.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "home/main/NNewFeatureUtils.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "network/NGameNetwork.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/mini/NUserChallengeData.h"

DESCRIBE(NRankLogic) {}

void NRankLogic::registerEvents() {
    Listen<UserDataProps::Beauty>([this](const auto&) { SendBeautyRank(); });
    Listen<ObtainFurnitureGroup>([this](const auto&) { SendBeautyRank(); });
    Listen<ObtainFurniture>([this](const auto&) { SendBeautyRank(); });
    Listen<UserDataProps::Level>([this](const auto&) { SendLevelRank(); });
    // Scores that changed before login were held back by UpdateRank, so level and beauty are sent
    // again here.
    Listen<LoginFinished>([this](const auto&) { SendLevelRank(), SendBeautyRank(); });
    Listen<UpdateChallengeRank>([this](const auto&) { SendChallengeRank(); });
    Listen<ShowRank>([this](const auto& event) { RequestRank(event.type, event.callback); });
    Listen<ShowRankDialog>([](const auto& event) {
        if (const auto dialog = NUIManager::Instance()->PushDialog<NMainRankDialog>("Main_Rank_Dialog"))
            dialog->SetCurrentRank(event.type);
    });
}

// --- The player's own score -----------------------------------------------------------------------------------------

static void UpdateRank(RankType type, long long score) {
    const bool isOpen = NGameRuntime::Feature()->IsRank != 0 && NNewFeatureUtils::IsFeatureUnlocked("rank");
    constexpr int force = 0;  // whether it is better or not
    if (isOpen && NGameRuntime::Instance()->HasLoggedIn())
        NGameNetwork::Instance()->UpdateRank(NRankHelper::GetRankIdByType(type), NGameRuntime::UserData()->GetUserId(),
                                             score, force);
}

void NRankLogic::SendBeautyRank() {
    UpdateRank(RankType::Beauty, NGameRuntime::UserData()->ownedHouses().GetWealthValue());
}

void NRankLogic::SendLevelRank() { UpdateRank(RankType::Level, NGameRuntime::UserData()->GetLevel()); }

void NRankLogic::SendChallengeRank() {
    // The challenge has its own conditions, on top of those that UpdateRank checks for all types.
    if (!NNewFeatureUtils::IsFeatureUnlocked("weekly_challenge") || !NChallengeHelper::IsRunning()) return;
    UpdateRank(RankType::Challenge,
               NRankHelper::GetChallengeRankScore(NChallengeHelper::GetCurrentStageId(),
                                                  NGameRuntime::UserData()->challengeData().stepUsed()));
}

// --- Lists ----------------------------------------------------------------------------------------------------------

void NRankLogic::RequestRank(RankType type, OnRank callback) {
    // Shared by the timer and the network callbacks, so that a fallback is given only if nothing
    // has been answered yet. Full lists still go out after a timeout, so the callback can run
    // several times.
    const auto isAnswered = std::make_shared<bool>(false);
    const auto answer = [=](bool ok, const std::shared_ptr<UIRankData>& data) {
        *isAnswered = true;
        callback(ok, type, data);
    };
    const size_t list = static_cast<size_t>(type);
    constexpr float patience = 30;
    // Reads `lists` when the time is up, not when the request starts. If the rows have come by
    // then but their names haven't, it hands out the new list without names. The data is null if
    // no list has ever come.
    BehaviourExt::Delay(*this, patience, [=, this] {
        if (!*isAnswered) answer(false, lists[list]);
    });

    constexpr int nearCount = 20;  // players before and behind him
    const auto onList = Bind(this, [=, this](bool ok, const NJson::RankData& reply) {
        // An empty reply doesn't replace the stored list: the old one is handed out, with `ok` as
        // the servers gave it.
        if (!ok || reply.rankList.empty()) {
            if (!*isAnswered) answer(ok, lists[list]);
            return;
        }
        const auto data = std::make_shared<UIRankData>();
        data->rankId = reply.rankId;
        data->rankSubId = reply.rankSubId;
        data->rankList = NRankHelper::CreateRows(reply.rankList);
        // The first names are there soon, the others follow.
        const auto first = data->rankList.begin(),
                   rest = first + std::min<std::ptrdiff_t>(std::ssize(data->rankList), 20);
        // Copied before AppendSelf, which changes the list and can invalidate both iterators. 45
        // rows split into 20 and 25. The copies point to the same row objects, so names written to
        // them show up in `data`.
        const std::vector<UIRankRow> firstRows(first, rest), otherRows(rest, data->rankList.end());
        data->selfRank = reply.selfRank < 0 ? NRankHelper::AppendSelf(type, data->rankList) : reply.selfRank;
        lists[list] = data;
        const bool withSteps = type == RankType::Challenge;
        // If the first names fail, the list still goes out without them, unless something was
        // answered before, and the other rows aren't asked for.
        NRankHelper::GetUserBriefs(firstRows, withSteps, [=](bool hasNames) {
            if (hasNames || !*isAnswered) answer(true, data);
            if (!hasNames || otherRows.empty()) return;
            NRankHelper::GetUserBriefs(otherRows, withSteps, [=](bool hasOthers) {
                if (hasOthers) answer(true, data);
            });
        });
    });
    // The table counts places from 1 and the request from 0: 50 shown places are asked for as 0 to
    // 49.
    NGameNetwork::Instance()->RequestRank(NRankHelper::GetRankIdByType(type), 0, NRankHelper::GetMaxRankRegion() - 1,
                                          nearCount, onList);
}
