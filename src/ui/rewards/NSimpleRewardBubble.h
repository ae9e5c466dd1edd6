#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "engine/base/Math.h"
#include "events/rewards/chests/NChestUtils.h"

class NSimpleRewardItem;
class Text;

// A bubble that tells what is in a chest, until its time is over or the player taps elsewhere. The piece RewardBubble
// is one:
//
//     bubble->ShowChest(chestId, chest.transform().Position());
class NSimpleRewardBubble : public NComponentBase {
    DESCRIBED(NSimpleRewardBubble, NComponentBase)

public:
    using Callback = std::function<void()>;
    Ref<SceneObject> RewardItemRoot;
    int BubbleIndex = -1;  // for owners with several things to point at: the one it belongs to, -1 when it is hidden

    // It points at `place`, and stays on the screen. `index`: of several chests; one that it tells of already stays.
    void ShowChest(int chestId, const Vector3& place, int index = -1);

    // The tiles that it shows. The contents of a chest may be drawn anew each time.
    std::vector<Ref<NSimpleRewardItem>> InitReward(int chestId);
    std::vector<Ref<NSimpleRewardItem>> InitReward(const NChestUtils::Rewards& rewards);
    void SetDescription(const std::string& textId);

    void Show(Callback showCallback = {},
              Callback hideCallback = {});  // called when it has appeared, and when it is gone
    void ShowWithoutAutoHide(Callback showCallback = {}, Callback hideCallback = {});
    void Hide(Callback hideCallback = {});  // instead of the one that Show got
    void Clear();
    bool IsActive() const { return _isActive; }

    // `height`: of what it points at from above. Where there is no room, it hangs below that.
    void SetWorldPos(const Vector3& position, float height = 0);
    void SetLocalPos(const Vector3& position);
    void SetDeltaX(float dx) { SetLocalPos(Origin() + Vector3{dx, 0, 0}); }  // from where its template has it
    void ResetPos() { SetDeltaX(0); }

private:
    Ref<NSimpleRewardItem> RewardItemTemplate;
    Ref<Text> Description;
    Ref<SceneObject> body, tail;
    float ShowDuration = 5, pointedHeight = 0;

    std::optional<Vector3> _originalPos;
    bool _isActive = false;
    Callback _hideCallback;

    void End();
    const Vector3& Origin();
    void StayOnScreen();

protected:
    void OnWake() override;
    void OnUpdate() override;
};

// One that its owner does not hide: a mask behind it takes the tap.
class NChestBubble : public NSimpleRewardBubble {
    DESCRIBED(NChestBubble, NSimpleRewardBubble)

public:
    void ShowRewardBubble(const Vector3& pos, int chestId);

private:
    void OnMask() { Hide(); }
};
