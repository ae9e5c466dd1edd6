/*
 * Shows a ranking list for each tab and asks for it anew when its tab is chosen. SelectTab sends
 * the request, OnAnswer drops answers for a tab the player has left, and Show sorts the rows and
 * finds the player among them. The current tab, the flags for open requests and the player's last
 * known ranks are kept between these steps. OnReward hands the rank on to the detail dialog, which
 * later answers keep up to date.
 */
#include "events/tournaments/ranks/NMainRankDialog.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/rewards/profile/ProfileEvents.h"
#include "events/tournaments/ranks/NMainRankRewardDetailDialog.h"
#include "events/tournaments/ranks/NRankHelper.h"
#include "events/tournaments/ranks/RankListView.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NProfileData.h"

DESCRIBE(NMainRankDialog) {
    FIELD(rankTabs);
    FIELD(rankListView);
    FIELD(countDownLabel);
    FIELD(noRank);
    FIELD(waiting);
    HANDLER(OnReward);
}

// The first hundred, and those around the player: he is on place 37, in the challenge on place 458.
static void AnswerSample(RankType type, const OnRank& callback) {
    const auto data = std::make_shared<UIRankData>();
    // Ranks count from 0 here, so 36 is place 37.
    data->selfRank = type == RankType::Challenge ? 457 : 36;
    const char* names[] = {"Stella", "Hugo", "Remy", "Josie", "Lars", "Tilda", "Otis", "Wren", "Felix", "Maja"};
    for (int rank = 0; rank <= data->selfRank + 20; ++rank) {
        // Leaves the hole that a long list has: in the challenge, rows 0 to 99 and 437 to 477
        // remain. The other lists end at row 56 and have no hole.
        if (rank >= 100 && rank < data->selfRank - 20) continue;
        // Indexed by the value of the type, so the entries must stay in the order of RankType. For
        // the challenge, row 457 passes 4 and 209.
        const long long scores[] = {4860 - rank * 53, 640 - rank * 9,
                                    NRankHelper::GetChallengeRankScore(15 - rank / 40, 90 + rank % 40 * 7)};
        const auto row = std::make_shared<UIRankItemData>(NumberText(rank), scores[static_cast<int>(type)], rank);
        row->userName = names[rank % 10];
        row->iconId = (rank + 8) % 10 + 1;
        row->frameId = rank % 3 + 1;
        // Show finds the player's row by this id and not by selfRank.
        if (rank == data->selfRank) row->uid = NGameRuntime::UserData()->GetUserId();
        data->rankList.push_back(row);
    }
    callback(true, type, data);
}

static NMainRankDialog& OpenSample(const char* name) {
    NGameRuntime::UserData()->profileData().SetIfProfilDataEverOpend(true);  // else it asks how he wants to look
    const auto dialog = NUIManager::Instance()->PushDialog<NMainRankDialog>(name);
    // With a request function set, SelectTab calls it and doesn't send ShowRank.
    dialog->request = AnswerSample;
    return *dialog;
}
SAMPLE(Main_Rank_Dialog) { OpenSample(name); }
SAMPLE(Main_Rank_Dialog, challenge) { OpenSample(name).SetCurrentRank(RankType::Challenge); }
SAMPLE(Main_Rank_Dialog, empty) {
    // An answer that succeeds but brings no data: noRank appears, without the message about the
    // network.
    OpenSample(name).request = [](RankType type, const OnRank& callback) { callback(true, type, {}); };
}

void NMainRankDialog::OnStart() {
    const std::function<bool()> showTime = Bind(this, [this] {
        NLocalizeLabel::SetText(
            countDownLabel, "TID_CODE_RANK_REWARD_TIME",
            GameUtils::DurationToHMSOrDayHour(NRankHelper::GetRewardCountdown(), "TID_CODE_WEEKLY_CH_TIME_SHOW",
                                              "TID_CODE_TIME_MORE_THAN_ONE_DAY"));
        return false;
    });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, showTime);
    // Called once by hand, so the label needn't wait a second for its first text.
    showTime();

    // The handler has to be in place before SetSelect below chooses the first tab, as SelectTab is
    // what asks for a list.
    rankTabs->SelectChanged = [this](int index) { SelectTab(static_cast<RankType>(index)); };
    if (!NChallengeHelper::IsChallengeOpen()) rankTabs->HideTab(static_cast<int>(RankType::Challenge), 0);
    rankTabs->SetSelect(static_cast<int>(_currentType));
}

void NMainRankDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    Send<SocialDialogOpen>();
}

void NMainRankDialog::OnClose() {
    rankListView[static_cast<size_t>(_currentType)]->Close();
    NGameDialogBase::OnClose();
}

// --- Lists ----------------------------------------------------------------------------------------------------------

void NMainRankDialog::SelectTab(RankType type) {
    _currentType = type;
    noRank->SetActive(false);
    for (const auto& list : rankListView) list->sceneObject().SetActive(false);
    waiting->SetActive(true);
    const size_t tab = static_cast<size_t>(type);
    // One open request per tab. Whoever leaves a tab and returns before the answer doesn't ask
    // twice; the first answer still fits and is shown. The flag is set before the request goes
    // out, because an answer may come within the call, as AnswerSample's does.
    if (std::exchange(_isRequesting[tab], true)) return;
    rankListView[tab]->ScrollTo(0);
    const OnRank onAnswer = Bind(this, [this](bool ok, RankType answered, const std::shared_ptr<UIRankData>& data) {
        OnAnswer(ok, answered, data);
    });
    if (request)
        request(type, onAnswer);
    else
        Send(ShowRank::Create(type, onAnswer));
}

void NMainRankDialog::OnAnswer(bool ok, RankType type, const std::shared_ptr<UIRankData>& data) {
    // Cleared before the check of the tab, or a tab left too early could never be asked again.
    _isRequesting[static_cast<size_t>(type)] = false;
    // The late answer isn't kept, as returning to its tab sends a new request.
    if (type != _currentType) return;
    waiting->SetActive(false);
    constexpr size_t fewest = 6;
    // A list of five rows or fewer counts as no ranking, just like missing data.
    const bool isShown = data && data->rankList.size() >= fewest;
    rankListView[static_cast<size_t>(type)]->sceneObject().SetActive(isShown);
    noRank->SetActive(!isShown);
    if (isShown) Show(*data);
    // Independent of the list: a failed request that still brings enough rows shows them together
    // with the message.
    if (!ok) GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
}

void NMainRankDialog::Show(const UIRankData& data) {
    const size_t tab = static_cast<size_t>(_currentType);
    _selfRanks[tab] = data.selfRank;
    // The rewards may have been opened before this answer came, with an older rank.
    if (_detailDialog) _detailDialog->RefreshSelfRank(data.selfRank);

    // A copy, because the answer is shared and const, while these rows are sorted and then moved
    // into the list.
    auto rows = data.rankList;
    // Stable, so rows with the same rank keep the order in which they came.
    std::ranges::stable_sort(rows, {}, [](const UIRankRow& row) { return row->rank; });
    const std::string& own = NGameRuntime::UserData()->GetUserId();
    const auto self = std::ranges::find(rows, own, [](const UIRankRow& row) { return row->uid; });
    const int selfIndex = self == rows.end() ? -1 : static_cast<int>(self - rows.begin());
    // Behind the first places come those around the player: a row with a gap below it stands between them.
    constexpr int nearCount = 20;
    const int shown = NRankHelper::GetMaxRankRegion();
    // If the region is 100, the sample challenge has 141 rows and the player at 457, so the gap
    // goes below row 99. A player at 110 has neighbours that reach into the first hundred, so
    // there is none. A negative rank, with more rows than the region, also gives a gap.
    const bool hasGap = shown < std::ssize(rows) && (data.selfRank < 0 || data.selfRank >= shown + nearCount);
    rankListView[tab]->Init(std::move(rows), selfIndex, hasGap ? shown - 1 : -1);
}

void NMainRankDialog::OnReward() {
    _detailDialog = NUIManager::Instance()->PushDialog<NMainRankRewardDetailDialog>("Main_Rank_Reward_Detail_Dialog");
    // Passes the rank from this tab's last shown answer; if a newer one arrives while the dialog
    // is open, Show hands it on.
    if (_detailDialog) _detailDialog->Init(_currentType, _selfRanks[static_cast<size_t>(_currentType)]);
}
