#pragma once

#include "engine/draw/Sprite.h"
#include "match3/model/DecorationArea.h"
#include "match3/view/elements/NEraseBaseView.h"

class SpriteRenderer;
class Text;

// One of the two targets that a decoration area shows.
struct DecorationAreaGoal {
    RECORD(DecorationAreaGoal)
    Ref<SceneObject> root, check;  // what moves, and what shows once it is done
    Ref<SceneObject> fx;           // shown anew as each arrives
    Ref<SpriteRenderer> icon;
    Ref<Text> label;
    int shown = 0;
};

// Covers the cells of a decoration area and shows what opens it. It counts for itself, as things arrive here; when it
// goes, the rules decide.
class NEraseDecorationAreaView : public NEraseBaseView {
    DESCRIBED(NEraseDecorationAreaView, NEraseBaseView)

public:
    static Ref<NEraseDecorationAreaView> Create(const DecorationArea& area, SceneObject& root);

    int index() const { return _decorationArea.index; }
    bool IsInDecorationArea(NCoordinate co) const { return _decorationArea.IsInDecorateArea(co); }
    bool IncreaseTarget(NDecorationAreaTarget target) { return _decorationArea.IncreaseTarget(target); }
    bool IsFinished() const { return _decorationArea.IsFinished(); }

    Ref<Transform> GetTargetTransform(NDecorationAreaTarget target) const;  // of its icon; none for other targets
    void PlayTargetCollect(NDecorationAreaTarget target);                   // one has arrived
    void PlayClickAnimation();
    void PlayEraseAnimation();  // uncovers the cells, and is gone

private:
    void Init(const DecorationArea& area);
    const DecorationAreaGoal* Find(NDecorationAreaTarget target) const;
    static Ref<Sprite> GetSprite(NDecorationAreaTarget target, float& scale);

    void AddTiles(const std::vector<Ref<Sprite>>& tiles, SceneObject& parent, int order) const;
    void Roll(float part);  // 0: it hangs down, 1: all of it is on its rod

    // For each cell: 0 upper left, 1 lower left, 2 upper right, 3 lower right, 4 left, 5 top, 6 bottom, 7 right, 8
    // within. The blind hangs on its rod, and a bar at its foot; rolled up it is thick.
    std::vector<Ref<Sprite>> clothSprite, rodSprite, barSprite, rollSprite;
    Ref<SceneObject> cloth, rod, bar, roll, ring;
    float length = 0;                       // of the cloth
    std::vector<DecorationAreaGoal> goals;  // two
    DecorationArea _decorationArea;
    bool isGoing = false;
};
