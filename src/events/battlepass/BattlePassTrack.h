#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/scene/Routine.h"
#include "engine/ui/RecyclingList.h"

class Image;
class NBattlePassBubble;
class NBattlePassItem;
class NSimpleRewardItem;
class Text;

// The next great reward of the golden row, always in view.
class NBattlePassSpeicalRewardItem : public NComponentBase {
    DESCRIBED(NBattlePassSpeicalRewardItem, NComponentBase)

public:
    void Init(int level);

private:
    Ref<NSimpleRewardItem> reward;  // of one thing
    Ref<Image> chest;               // of several
    Ref<Text> desc;
    int rewardLevel = 0;

    void OnReward();
};

// The rewards of a season, level by level. Either a bar runs along them as far as the player has come, or a marker
// stands behind the last level that he has reached: the row template "Line".
class BattlePassTrack : public NComponentBase {
    DESCRIBED(BattlePassTrack, NComponentBase)

public:
    // What the player was shown last in this season. Asking for it notes what he has now.
    struct Seen {
        int level = 0, score = 0;
        static Seen Take();
    };

    void Show(int level, int score);  // as it is for who has so many stars
    void MoveTo(int level);
    void Refresh() { list->RefreshShown(); }
    Ref<NBattlePassItem> ItemOf(int level) const;  // none while it isn't on the screen
    Ref<SceneObject> Marker() const;

    // Steps of a replay
    void GlideTo(int level, float seconds);
    void FoldMarker(bool isFolded);     // its room closes or opens, within 0.3 s
    void Sweep(int level);              // light runs over what has just been opened
    Routine Advance(int from, int to);  // its bar grows to there, and what it reaches opens

private:
    Ref<RecyclingList> list;
    Ref<RectTransform> bar;  // none: there is a marker
    Ref<SceneObject> saoguang;
    Ref<NBattlePassSpeicalRewardItem> specialReward;
    Ref<NBattlePassBubble> bubble;

    int reached = 0;
    int specialLevel = -1;

    void OnStart() override;
    void OnUpdate() override;
    void FillList();
    int IndexOf(int level) const { return !bar && level > reached ? level + 1 : level; }
    float Pitch() const;
    float BarFor(int level, int score) const;
    void ShowSpecialReward();
};
