#pragma once

#include <array>

#include "events/tournaments/ranks/RankEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class NMainRankRewardDetailDialog;
class RankListView;
class TabControl;
class Text;

struct UIRankData;

// The rank lists of the world, on a tab each, with the time until their weekly prizes.
class NMainRankDialog : public NGameDialogBase {
    DESCRIBED(NMainRankDialog, NGameDialogBase)

public:
    void SetCurrentRank(RankType type) { _currentType = type; }  // which tab it begins with
    void OnClose() override;

    std::function<void(RankType type, OnRank callback)> request;  // where lists come from; none: the servers

private:
    Ref<TabControl> rankTabs;
    std::vector<Ref<RankListView>> rankListView;  // by type, like all below
    Ref<Text> countDownLabel;
    Ref<SceneObject> noRank, waiting;

    RankType _currentType = RankType::Beauty;
    std::array<bool, 3> _isRequesting{};
    std::array<long long, 3> _selfRanks{-1, -1, -1};
    Ref<NMainRankRewardDetailDialog> _detailDialog;

    void OnStart() override;
    void OnAppearFinished() override;
    void SelectTab(RankType type);
    void OnAnswer(bool ok, RankType type, const std::shared_ptr<UIRankData>& data);
    void Show(const UIRankData& data);
    void OnReward();
};
