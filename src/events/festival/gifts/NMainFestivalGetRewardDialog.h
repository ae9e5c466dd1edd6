#pragma once

#include <functional>

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Payout;
class RewardRow;
class Text;

// A present was found in the furniture. It flies to its counter when the dialog closes, and then the player goes on.
class NMainFestivalGetRewardDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalGetRewardDialog, NGameDialogBase)

public:
    void Init(const Payout& reward, std::function<void()> callback);

private:
    Ref<RewardRow> rewards;
    std::function<void()> _callback;

    void OnDisappearFinished() override;
};

// One of today's presents: the room in which it hides, or that it was found.
class FestivalGiftRoomItem : public NComponentBase {
    DESCRIBED(FestivalGiftRoomItem, NComponentBase)

public:
    void Init(int roomId, bool isGot);

private:
    Ref<Image> roomIcon;
    Ref<Text> roomName;
    Ref<SceneObject> go, completed;
    int _roomId = 0;

    void OnGo();
};

// Tells where today's presents hide, and when there are new ones.
class NMainFestivalGiftGuideDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalGiftGuideDialog, NGameDialogBase)

private:
    std::vector<Ref<FestivalGiftRoomItem>> rooms;
    Ref<Text> tip;

    void OnStart() override;
    void OnPreviewReward();
};

// What can be in a present.
class NMainFestivalGiftPreviewDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalGiftPreviewDialog, NGameDialogBase)

private:
    Ref<RewardRow> rewards;
    void OnStart() override;
};
