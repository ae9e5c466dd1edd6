#pragma once

#include "events/rewards/chests/NChestUtils.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class FadingGroup;
class Image;
class NSimpleRewardBubble;
class Text;

// A gate on the path of the first week, behind which an event waits.
class NMainBeginnerEventItem : public NComponentBase {
    DESCRIBED(NMainBeginnerEventItem, NComponentBase)

public:
    void Init(TableRow<NTableBeginnerEvent> beginnerEntry);
    void SetOpen(bool isOpen);
    void Open();  // before the player's eyes
    void SetCanClick(bool canClick) { _canClick = canClick; }

private:
    Ref<FadingGroup> close, open;
    Ref<SceneObject> goRunning, goExpired;       // on its sign
    std::vector<Ref<SceneObject>> imgEventIcon;  // named by the type of the event, on the gate and in it
    Ref<Text> title, txtCountdown;
    TableRow<NTableBeginnerEvent> _beginnerEntry;
    bool _canClick = false;

    void OnClick();
};

// The first week as a path with a gate for each event and a chest at its end.
class NMainBeginnerEventDialog : public NGameDialogBase {
    DESCRIBED(NMainBeginnerEventDialog, NGameDialogBase)

public:
    void Init(bool fromPopup);  // as an event begins the player walks on to its gate
    void OnClose() override;    // not before he has seen what is in the chest

private:
    std::vector<Ref<NMainBeginnerEventItem>> compItems;
    std::vector<Ref<SceneObject>> goStopArray;  // where the player stands: before the first gate, and at each of them
    Ref<SceneObject> goPlayer, goChest;
    Ref<Image> chestIcon;
    Ref<NSimpleRewardBubble> goRewardPreview;

    NChestUtils::Rewards rewards;  // what the chest has brought, until it has opened
    int reached = 0;               // gates
    bool _fromPopup = false, _canClick = false, _hasClickStartGame = false;

    void OnAppearFinished() override;
    Routine Present();
    void SetCanClick(bool canClick);
    void OnClickStartGame();
    void OnClickReward();
};
