#pragma once

#include "match3/model/NEraseConfig.h"
#include "match3/rules/NPredefinedAnim.h"
#include "match3/view/board/NEraseMapBoard.h"
#include "match3/view/recipes/IEraseGameUI.h"

class NEraseRuntimeData;

// How an effect is shown. The callbacks get its object before it plays and before it goes.
struct FxOptions {
    float delay = 0;
    std::function<void(SceneObject&)> onBegin, onFinish;
    Ref<SceneObject> parent;  // it lies there, not on its cell
    float scale = 1;
    Vector2 delta;  // beside its place
};

// What all recipes of the board are made from. A recipe does what has to happen at once, then describes its steps and
// hands them out as one animation; the time of the steps begins when the player starts it:
//
//     Anims BoardAnims::Pop(NEraseElement& e, float delay) {
//         if (!e.view) return {};
//         Tween steps;
//         steps.Wait(delay).Then(Step([this, &e] {
//             PlayAudio("m_balloon");
//             FxWithDuration("fx_balloon", e.coordinate, 2);
//             ReleaseElementView(e);
//         }));
//         return Unit(std::move(steps));
//     }
//
// Steps run later, when anything may have changed: ask again whether an element still has its view. Elements and this
// catalogue live as long as the board, so what a Step or a timed effect holds needs no other care.
class AnimKit : public NPredefinedAnim {
public:
    explicit AnimKit(NEraseMapBoard& mapBoard) : NPredefinedAnim(false), _mapBoard(mapBoard) {}
    void Init(IEraseGameUI& ui, NEraseRuntimeData& runtime);
    void LeaveScreen() { _gameUI = {}; }                      // it closes before the board
    void SetCurrentMap(NEraseMap& map) { _eraseMap = &map; }  // when play begins, and with each page
    NAnimationPlayer& player() const { return _mapBoard.animPlayer(); }

    // Tweens -------------------------------------------------------------------------------------------------------
    // For everything that a tween calls: it ends with the board.
    template <class Function>
    auto Step(Function function) const {
        return Bind(&_mapBoard, std::move(function));
    }
    static Anims Unit(Tween steps);
    void TweenDelay(std::function<void()> callback, float duration) const;
    static float Seconds(unsigned ticks) { return static_cast<float>(ticks) * NSegmentConfig::SecPerSeg(); }
    static void KillHintBounce(SceneObject& root);  // a hint may be moving it

    // Effects and sounds -------------------------------------------------------------------------------------------
    // Shows the effect of that name on a cell. It begins once all else in this frame is done.
    void FxWithDuration(std::string fxName, NCoordinate co, float duration, FxOptions options = {});
    static void ScaleParticle(SceneObject& go, float scale);
    // Gives all that lies below the effect's "tinted" the colour of a piece.
    static void Paint(SceneObject& fx, int eraseColor);
    void FlashCellGround(NCoordinate co, float delay);
    void FlashElementGround(const NEraseElement& element, float delay);
    void PlayLockElementEffect(NCoordinate co);  // where a plane is going to land
    static void PlayAudio(std::string_view audioName);
    Anims PlayAudio(std::string_view audioName, float delay) override;

    // Views --------------------------------------------------------------------------------------------------------
    Ref<NEraseElementView> CreateElementView(NEraseElement& e);  // none for what lies in no cell
    void ReleaseElementView(NEraseElement& e) override;
    // Its picture stays, and grows, until the effect that begins now covers it.
    void ReleaseBehindFx(NEraseElement& e, float seconds, float growth);
    // A little swell, then it is gone, and so is its view.
    void AppendCommonErase(NEraseElement& e, Tween& steps) { AppendErase(e, steps, {}); }
    struct Vanishing {
        float swelling = 0, shrinking = 0.3f;
        Easing easing = Easing::InBack;
    };
    void AppendErase(NEraseElement& e, Tween& steps, const Vanishing& how);
    // Of an element and all that lies under it in its cell, down to the piece. How long the last one lasts.
    float PlayAnimToAllUnderLayer(const NEraseElement& top, std::string_view clip) const;

    // Goals --------------------------------------------------------------------------------------------------------
    bool NeedFlyTarget(NElementName name) const;  // flies to its goal instead of vanishing
    bool IsDecorateTarget(NElementName name) const;
    static void IncreaseTargetDisplay(NLvTarget target);
    void SyncTargetNeedDisplay(NLvTarget target) override;

protected:
    // Once the screen has closed, what still flies there is counted no more.
    IEraseGameUI& gameUI() const;

    NEraseMapBoard& _mapBoard;
    NEraseRuntimeData* _runtimeData = nullptr;
    NEraseMap* _eraseMap = nullptr;  // of the current page

private:
    Ref<IEraseGameUI> _gameUI;
};
