#pragma once

#include <functional>
#include <memory>

#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/tournaments/elite/NEliteTournamentLogic.h"

class NEliteTournamentListView;
class NEliteTourRankItem;
class NSimpleRewardBubble;
class RankPodium;
class Text;

// The home of the elite tournament: its rank list, in which the player sees himself climb, and the way into the next
// level. When it is over he gets his prize here.
class NMainEliteTournamentRankDialog : public EventPart<NEliteTournamentLogic, NBaseEventStartDialog> {
    DESCRIBED(NMainEliteTournamentRankDialog, NBaseEventStartDialog)

public:
    using OnRanks = std::function<void(std::shared_ptr<UIRankData> list)>;

    // `action` closes it in its own time: who comes from a level goes home first. None: it just closes.
    void Init(std::function<void(std::function<void()> close)> action);
    void OnClose() override;
    void OnBackKey() override;

    std::function<void(OnRanks callback)> request;  // where the list comes from; none: the servers

private:
    Ref<NEliteTournamentListView> RankListView;
    Ref<RankPodium> podium;
    Ref<SceneObject> Backdrop;                            // behind it, when there is no home there
    Ref<SceneObject> WaitingObject, OffLineObject, Mask;  // the mask takes all touches while the list comes and moves
    Ref<NEliteTourRankItem> SelfOfflineItem;
    Ref<NSimpleRewardBubble> RewardBubble;
    Ref<Text> TxtTitle, TxtDesc, TxtButton;
    Ref<NCountdownLabel> TxtCountDown;

    RoutineHandle ranks;
    std::function<void(std::function<void()> close)> _playAction;
    bool _wasOpen = false;             // when it was last looked at
    bool _settlementComplete = false;  // the player has got his prize here

    void OnStart() override;
    void UpdateUI();
    bool IsPlaying() const;  // there is a next level
    void BeginRanks();
    Routine ShowRanks();
    Routine Enter(std::shared_ptr<UIRankData> list);
    void OnPlay();
    void OnHelp();
};
