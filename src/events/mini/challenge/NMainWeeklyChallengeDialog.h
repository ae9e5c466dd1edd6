#pragma once

#include "events/mini/challenge/ChallengeEvents.h"
#include "ui/dialogs/NGameDialogBase.h"

class Button;
class Image;
class NChallengeMap;
class NMapPath;
class NWeeklyNodeBase;
class NewRoomHint;
class RectTransform;
class ScrollView;
class Text;

// The map of the weekly challenge, and what belongs to it: the moves that are left, the time, the way into the stage
// that comes next, into the room that the tickets furnish, and out. It asks the module for everything.
class NMainWeeklyChallengeDialog : public NGameDialogBase {
    DESCRIBED(NMainWeeklyChallengeDialog, NGameDialogBase)

public:
    // `map`: its picture, unless it has one.
    void Init(Ref<SceneObject> map, NChallengeChangePositionReason reason);

private:
    void OnWake() override;
    void OnStart() override;
    void OnDestroyed() override;

    void MakeNodes();
    void UpdateMapNode(NChallengeChangePositionReason reason);
    void FocusNode();
    void UpdateCountDown();
    void CheckIconVisible();
    void CheckStepRecoveryAnim();
    void UpdateResetButton();
    void UpdateRoomButtons();
    void CheckEventNewRoomHint(const NewRoomHint& hint);

    void OnPlay();
    void OnReset();
    void OnHelp();
    void OnGem();
    void OnBuyStep();
    void OnRank();
    void OnEventRoom();
    void OnRoomList();
    void OnHistory();
    void OnClose() override;

    // Nodes.
    Ref<SceneObject> levelProto, giftBoxProto, finalGiftBoxProto;
    Ref<ScrollView> scrollRect;
    Ref<RectTransform> mapRoot;
    Ref<SceneObject> challengeMapRoot;
    Ref<NMapPath> path;
    std::vector<Ref<NWeeklyNodeBase>> _mapNodeList;
    Ref<NChallengeMap> _challengeMap;
    float _viewWidth = 0;  // when a stage was put in its middle

    // Around them.
    Ref<SceneObject> challengeNode, stepNode, normalStep, boughtStep, resetNode, historyNode, allPassFlag;
    Ref<Text> challengeLevelLabel, countdownOpen, countdownLock;
    Ref<Image> resetImage;
    Ref<SceneObject> roomRoot, eventRoom, rank, roomListNormal, roomListGrey, roomListRedMark;
    std::vector<Ref<SceneObject>> unlockedRoots, lockedRoots;  // while it runs, and between two runs

    bool _canShowRank = false;
};
