#pragma once

#include <optional>

#include "engine/animation/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "match3/model/NEraseElement.h"
#include "match3/view/elements/NEraseBaseView.h"

class NEraseSpliceElementLayer;
class SpriteRenderer;

// Shows one element of the board: its picture at its place, the clips of its states, how it lands and fades. It is told
// when to change, by the recipes and by the falls; kinds with a state of their own have a subclass.
//
// In its template lie three objects within each other: "anchor" about which it turns and stretches, "content" that
// keeps the picture in place meanwhile, and "root" with all that it draws. Views come from NEraseElementPool and are
// used again and again, so InitElement sets everything that an earlier element may have changed.
class NEraseElementView : public NEraseBaseView {
    DESCRIBED(NEraseElementView, NEraseBaseView)

public:
    std::string templateName;  // that it was made from; set by the pool

    virtual void InitElement(NEraseElement& element);
    // Null while it waits in the pool.
    NEraseElement* element() const { return _element; }
    SceneObject& root() const { return *_root; }

    // In the space of the page's element root.
    void SetPosition(NCoordinate co) { SetPosition(co.ToMapPosition()); }
    void SetPosition(Vector2 position) { transform().SetLocalPosition({position.x, position.y, 0}); }
    void SetVisiable(bool value) { sceneObject().SetActive(value); }

    // What lies on the ground in one piece is drawn there; the view only tells where it is.
    void SetGroundLayer(Ref<NEraseSpliceElementLayer> layer);
    virtual void ShowInGroundLayer(NCoordinate co, bool value);
    Ref<NEraseSpliceElementLayer> elementViewLayer() const { return _elementGroundLayer; }

    // Plays "board/NAME", unless a clip of a higher priority plays. Calls back when it is over, or at once when there
    // is nothing to play. The seconds that it lasts, or 0.
    float PlayAnimation(std::string_view name, int priority = 0, std::function<void()> callback = {});
    void StopAnimation();

    // The glow of a hint, behind the picture.
    Ref<SpriteRenderer> ShowOutLine();
    void HideOutLine();
    void FixOutLineOrder(int order);  // below 1: the usual one

    // Landing: it sinks onto its foot and springs back. `side`: a unit vector to where it came from; `speed` in units a
    // second. Costs nothing but a few numbers, like the fade of a fall.
    void DoBounce(Vector2 target, Vector2 side, float speed, bool playSound);
    void EndBounce();
    static float GetSpeedCoefficient(float speed);
    void Fade(float from, float to, float duration);
    Tween DoAlpha(float from, float to, float duration);  // the same as a step of a recipe
    void DoSideShake(int side, float speed);
    void DoSideRotate(int side);

    // Turns and scales of the anchor are about this point below the middle, and the picture stays where it is.
    void Anchor(float x, float y);
    void AnchorY(float y) { Anchor(0, y); }
    // Stretches the picture along an axis turned by the angle.
    Tween DoRenderScaleByRotatedAxis(float angleOfAxisTurned, Vector2 scaleAfterTurn, float duration);

    void SetToSpecialElement();  // for the level editor
    // All that it shows lies on its layer and row, each part as far above the others as in the template.
    void ResetObjectLayerSpriteRendersOrders();

    // It leaves above the pieces that take its place, and below all effects.
    void SetEffectLayer();

    // As its template made it, but for what subclasses show.
    virtual void Reset();
    // Its element has left it: back to the pool, or gone. The caller clears the element's view, as ReleaseElementView
    // of the recipes does.
    void Release(bool useCahce);

protected:
    void OnWake() override;
    void OnUpdate() override;  // lands and fades
    void OnDestroyed() override;

    // Puts the element's picture on a renderer, at its place in the drawing order.
    void SetElementImg(const NEraseElement& element, SpriteRenderer& sprite);
    void SetElementCurrencyImg(const NEraseElement& element, SpriteRenderer& sprite);  // what a piece carries
    int BaseOrder() const;                                                             // of its element's layer

    NEraseElement* _element = nullptr;

private:
    friend class NEraseElementPool;
    static constexpr float ShakeAnchor = 50;  // how far the foot of a piece lies below its middle

    struct Landing {
        Vector2 target, side;
        Vector3 now;      // who moves it away ends the landing
        float k = 0;      // how hard, from 0.8 to 1.2
        float time = -1;  // below 0: it rests
        bool isLoud = false;
    };
    struct Fading {
        float from = 1, to = 1, duration = 0, time = 0;
    };
    // A piece of the picture as it was before the first clip: a clip that is stopped leaves everything where it is.
    struct Part {
        explicit Part(SceneObject& object);
        void PutBack() const;

        Ref<SceneObject> object;
        Vector3 place, scale;
        Quaternion rotation;
        Ref<SpriteRenderer> sprite;
        Color color;
    };
    void Land(float seconds);

    Ref<SceneObject> _anchor, _content, _root;
    Ref<SpriteRenderer> _outLineRender;
    Ref<SceneObject> _outLine;
    Ref<NEraseSpliceElementLayer> _elementGroundLayer;
    Landing landing;
    Fading fading;
    std::optional<Tween> _bounceTween, _sideRotateTween;
    std::vector<Part> movedByClips;
    std::vector<std::pair<Ref<Renderer>, int>> orders;  // of the template
    int _playingAnimPriority = -1;
};
