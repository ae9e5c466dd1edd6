#pragma once

#include <array>

#include "events/explore/dice/NMonopolyLogic.h"
#include "events/framework/EventPart.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class NCountdownLabel;
class NMonopolyBoardCell;
class NMonopolyCard;
class NMonopolyLapChestItem;
class NMonopolyNode;
class NSimpleRewardBubble;
class Text;

// How the board stood before the rolls that the dialog shows.
struct MonopolyPlay {
    int initLap = 0, initPoolGem = 0, initPos = 0;
};

// The dice board. It plays what the rolls have brought, one result after the other: each is paid at the moment at which
// it is shown. Until the last one only the shop answers; who leaves before gets the rest without seeing it.
class NMainMonopolyDialog : public EventPart<NMonopolyLogic, NGameDialogBase> {
    DESCRIBED(NMainMonopolyDialog, NGameDialogBase)

public:
    void Init(const MonopolyPlay& play);

private:
    Ref<NMonopolyNode> board;
    Ref<NCountdownLabel> timeLabel;
    std::vector<Ref<NMonopolyLapChestItem>> chestItems;
    Ref<Image> lapProgress;
    Ref<Text> currentLapLabel;
    Ref<SceneObject> flagAnimation, lapFx;
    Ref<NSimpleRewardBubble> rewardBubble;

    int _monopolyLap = 0, _monopolyGemInPool = 0, _currentPos = 0;  // as they are shown
    bool _isPlayingAnimation = false;

    Routine Play();
    Routine PlayDice(int from, int to);
    Routine ChessManMove(int from, int to);
    Routine PlayPassLap();
    Routine ShowCell(const NMonopolyLogic::Gain& gain);
    Routine ShowRandomEvent(const NMonopolyLogic::Gain& gain);
    void ShowPool(int gems);
    void SyncMonopolyLap(int lap);
    void ShowRewardBubble(int chestIndex);

    void OnDestroyed() override;
    void OnHelp();
    void OnMatch3();
    void OnGem();
    void OnClose() override;
};
