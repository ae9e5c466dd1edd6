#pragma once

#include <memory>
#include <vector>

#include "events/framework/NBaseEventStartDialog.h"
#include "events/tournaments/TournamentEvents.h"

class NPortrait;
class NSimpleRewardBubble;
class Text;
class TourRankListView;

struct UIRankData;

// The rank list of a cup, with the three best on their podium. The player sees himself climb to where he has come since
// his last look. A cup that is over ends here: he has seen the result, and gets his prize.
class NMainTournamentRankDialog : public NBaseEventStartDialog {
    DESCRIBED(NMainTournamentRankDialog, NBaseEventStartDialog)

public:
    void ShowLastRank(std::shared_ptr<UIRankData> list) { _uiRankData = std::move(list); }  // right after the push
    void OnClose() override;

protected:
    Ref<TourRankListView> tournamentRankListView;
    std::string ActivityTag() const override;
    void OnStart() override;

private:
    Ref<SceneObject> waiting, offline, podium, mask;  // the mask takes all touches while rows move
    Ref<NTournamentRankItem> selfOfflineItem;
    std::vector<Ref<NPortrait>> bestPortraits;  // like the next, by place
    std::vector<Ref<Text>> bestScores;
    Ref<Text> descLabel;
    Ref<NCountdownLabel> countDownLabel;
    Ref<SceneObject> normalBtn, endTextObj;  // one of them is shown
    Ref<NSimpleRewardBubble> rewardBubble;

    std::shared_ptr<UIRankData> _uiRankData;
    NTournamentState _showDialogState = NTournamentState::OPEN;  // of the cup, when this was opened
    bool _isLastRank = false;                                    // it is over
    bool _rewardClaimed = false;

    void ShowRank();
    void ShowBest();
    Routine ShowNews();
    void DoTournamentComplete();
    void ShowReward(const TournamentClickRankReward& event);
    void OnPlay();
    void OnHelp();
};
