#include "events/tournaments/cup/CupDialogs.h"

#include "core/bus/NEventManager.h"
#include "core/text/StringUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NActivityHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/tournaments/NTourRankDataTool.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/NTournamentLogic.h"
#include "events/tournaments/cup/NMainTournamentRankDialog.h"
#include "events/tournaments/ranks/UIRankData.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/TournamentTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/tournaments/NTournamentData.h"

using Helper = NTournamentHelper;

static NTournamentData& Data() { return NGameRuntime::UserData()->tournamentData(); }

Ref<NGameDialogBase> ShowTournamentMainDialog(const std::shared_ptr<UIRankData>& list) {
    const auto event = NGameRuntime::GetLogic<NTournamentLogic>();
    if (!event->IsBundleReady()) return {};
    const auto ui = NUIManager::Instance();
    const auto cup = ui->PushDialog<NMainTournamentRankDialog>(Helper::GetCommonRankDialogName());
    if (cup) cup->ShowLastRank(list);
    return cup;
}

// --- Samples --------------------------------------------------------------------------------------------------------

void BeginCupSample(int eventId) {
    NUserData& user = *NGameRuntime::UserData();
    user.profileData().SetIfProfilDataEverOpend(true);  // else it asks how he wants to look
    NGameRuntime::GetLogic<NTournamentLogic>()->BeginContest(eventId);
    Data().AddScore(55);
    Data().SetIsReceiveJoinRankReward(true);
}

static std::shared_ptr<UIRankData> SampleList() {
    const auto list = std::make_shared<UIRankData>();
    const long long now = NTimeUtils::StableServerTime();
    list->rankOpenTime = now - 60 * 3600, list->rankCloseTime = now + 59 * 3600;
    const auto own = std::make_shared<UIRankItemData>(NGameRuntime::UserData()->GetUserId(), Data().score(), 0);
    list->rankList = {own};
    NTourRankDataTool::FillRankListWithRobot(*list, Helper::GetTournamentTableEntry(), {.now = now});
    return list;
}

void OpenCupSample(const char* dialog, int eventId) {
    BeginCupSample(eventId);
    NUIManager::Instance()->PushDialog<NMainTournamentRankDialog>(dialog)->ShowLastRank(SampleList());
}
