#pragma once

#include <array>

#include "events/framework/EventPart.h"
#include "events/teams/contest/NBrandTourLogic.h"
#include "ui/dialogs/NGameDialogBase.h"

class NBrandEmblem;
class NBrandRankItem;
class NCountdownLabel;
class NMemberRankItem;
class NSimpleRewardBubble;
class TabControl;
class Text;
class TourRankListView;

struct BrandRanks;
struct TournamentClickRankReward;

// The tour of many teams: their list, and that of the members of the player's. Once it is over it shows the last lists,
// and above them what the team has won.
class NMainBrandTourDetailDialog : public EventPart<NBrandTourLogic, NGameDialogBase> {
    DESCRIBED(NMainBrandTourDetailDialog, NGameDialogBase)

private:
    enum Tab { Brand, Member, Count };
    Ref<TabControl> rankTabs;
    std::vector<Ref<TourRankListView>> rankListView;  // by tab
    std::vector<Ref<NBrandEmblem>> bestTeams;
    std::vector<Ref<Text>> bestScores;
    Ref<SceneObject> podium, noRank, waiting, mask;
    Ref<NMemberRankItem> offlineSelf;
    Ref<NCountdownLabel> countDownLabel;
    Ref<Text> tip, buttonDesc;
    Ref<NSimpleRewardBubble> rewardBubble;

    bool isFinished = false;
    std::string finishedRankId, finishedPeriod;
    std::array<bool, Count> _isRequesting{}, wasShown{};

    void OnStart() override;
    void OnClose() override;
    void SelectTab(int tab);
    void OnTeams(const NBrandTourLogic::Teams& list);
    void OnMembers(const NBrandTourLogic::Members& list);
    bool IsAwaited(Tab tab, bool isKnown);  // whether an answer is to be shown
    void ShowBest(const NBrandRankListData& list);
    Routine ShowRanks(Tab tab, BrandRanks ranks);
    void ShowReward(const TournamentClickRankReward& event);
    void OnPlay();
    void OnHelp();
};
