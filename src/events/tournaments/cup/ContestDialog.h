#pragma once

#include <memory>

#include "events/framework/NBaseEventStartDialog.h"
#include "events/tournaments/TournamentEvents.h"

class NSimpleRewardBubble;
class Text;

struct UIRankData;

// The rank list of a contest: of a cup, or of a race by points. One that is over ends here: the player has seen the
// result, and gets his prize.
class ContestDialog : public NBaseEventStartDialog {
    DESCRIBED(ContestDialog, NBaseEventStartDialog)

public:
    void ShowLastRank(std::shared_ptr<UIRankData> list) { _uiRankData = std::move(list); }  // right after the push
    void OnClose() override;

protected:
    Ref<SceneObject> waiting, offline;
    Ref<SceneObject> normalBtn;  // shown while it runs
    Ref<Text> descLabel;
    Ref<NCountdownLabel> countDownLabel;

    std::shared_ptr<UIRankData> _uiRankData;  // none: it is not known
    bool _isLastRank = false;                 // of a contest that is over
    bool _rewardClaimed = false;

    virtual void ShowRank() = 0;  // the list has come, or won't come
    std::string ActivityTag() const override;
    void OnStart() override;

private:
    Ref<NSimpleRewardBubble> rewardBubble;
    NTournamentState _showDialogState = NTournamentState::OPEN;  // when this was opened

    void OnPlay();
};
