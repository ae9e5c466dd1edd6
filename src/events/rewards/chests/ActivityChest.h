#pragma once

#include <functional>
#include <string>

#include "core/bus/NComponentBase.h"
#include "events/rewards/chests/NChestUtils.h"

class Image;
class Text;

// A chest that opens once days, points or a score have come together. A tap tells what is in it until then. The piece
// RewardChest is one; its dialog has a RewardBubble.
//
//     chest->onOpen = [id] { return Claim(id); };  // its contents, granted; nothing: it stays closed
//     chest->Show(row->ChestId, isReached, isTaken);
class ActivityChest : public NComponentBase {
    DESCRIBED(ActivityChest, NComponentBase)

public:
    std::function<NChestUtils::Rewards()> onOpen;
    std::function<bool()> askFirst;     // true: a dialog opens it
    std::function<std::string()> hint;  // above what is in it, while it is closed
    bool worksOffline = false;
    std::string takenTip;  // a text id, for who taps it again
    std::string title;     // of the stage with its contents; none: that of the chest

    void Show(int chestId, bool openable, bool opened);
    void SetLabel(const std::string& text);
    void StandAt(float part);  // of the bar that it stands on
    bool IsReady() const { return _openable && !_opened; }
    bool animationing() const { return _animationing; }
    static bool IsAnyOpening() { return opening > 0; }
    void OnClick();

private:
    Ref<Image> icon;
    Ref<Text> label;
    Ref<SceneObject> fxFull, claimed;

    int _chestId = 0;
    NChestUtils::Rewards _contents;  // drawn when the bubble first tells them
    bool _openable = false, _opened = false, _animationing = false;
    static inline int opening = 0;

    void ShowBubble();
    void Open();
    void EndOpening();
    void OnDisabled() override { EndOpening(); }
};
