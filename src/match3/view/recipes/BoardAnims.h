#pragma once

#include <optional>

#include "match3/view/recipes/AnimKit.h"

class LineRenderer;
class NEraseDecorationAreaView;
class NEraseRopeView;
class SpriteRenderer;

// The catalogue that draws: all that the rules make visible on the board, and what only the level's controller and the
// falls ask for. What recipes are made from stands in AnimKit.h; each group below has a source of its own.
class BoardAnims : public AnimKit {
public:
    using AnimKit::AnimKit;

    // --- Swaps and taps: MoveAnims.cpp --------------------------------------------------------------------------
    Anims Swap(NEraseElement& e, bool isFrom, bool checkEnd) override;
    void SwapEffect(NEraseElement& e, bool horizontal) override;
    Anims InValidMove(NCoordinate co, NDirection dir);  // a drag that is no swap
    void PlayElementTap(NCoordinate co);
    void ShowTapEffect(NCoordinate co, bool canSwap);  // selects a cell that can be swapped, until HideTapEffect
    void ShowTapEffect(NCoordinate co);                // on a cover
    void HideTapEffect();
    void QiLangAnimation();  // how pieces fall where not all fall down

    // --- Erases: EraseAnims.cpp ---------------------------------------------------------------------------------
    Anims NormalErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) override;
    Anims BombNomralErase(NEraseElement& e, float delay, bool isPatternMatch, int combo) override;
    Anims SimpleErase(NEraseElement& e, float delay);  // silent
    Anims PawErase(NEraseElement& e, unsigned delay) override;
    Anims CoinErase(NEraseElement& e, bool bonusMode) override;
    Anims GemErase(NEraseElement& e, bool bonusMode) override;
    Anims BreadCollect(NEraseElement& e) override;

    // --- Flights to where the screen counts: FlightAnims.cpp ----------------------------------------------------
    // A copy of the element leaves at once or after the delay; `removeOldView`: it takes the place of the view.
    Anims FlyToTarget(NEraseElement& e, bool removeOldView, float delay, float addFlyTime = 0);
    struct Flight {
        NElementName name;  // tells the goal, and what is seen
        NCoordinate from;
        std::optional<Vector3> birthPos = {};  // in the world; else the middle of its view or cell
        Ref<Sprite> picture = {};              // a part of an obstacle
        int towelColor = 0;
        NEraseElement* element = nullptr;
        bool removeOldView = false, bursts = false;
        float delay = 0, addFlyTime = 0;
    };
    Anims FlyToTarget(const Flight& flight);
    Anims CollectionErase(NEraseElement& e);  // it has left the board; the driver of the falls asks
    void CheckDecorateTarget(NEraseElement& e, float delay) override {
        CheckDecorateTarget(e.name(), e.coordinate, delay);
    }
    void NormalModifyCollect(NEraseElement& e) override;
    Anims FlyToCurrency(NEraseElement& e) override;
    Anims FlyToBakeCakePot(NEraseElement& e) override;
    void AddTournamentScore(NElementName eleName, NCoordinate co, float delay) override;
    static void IncreaseTournamentDisplay(int score);

    // --- Blasts of specials and of their pairs: BlastAnims.cpp --------------------------------------------------
    Anims LineHErase(NEraseElement& e, NCoordinate leftEnd, NCoordinate rightEnd, bool removeView,
                     std::string_view fxName, std::string_view rocketFxName) override;
    Anims LineVErase(NEraseElement& e, NCoordinate upEnd, NCoordinate downEnd, bool removeView, std::string_view fxName,
                     std::string_view rocketFxName) override;
    Anims LineCross(NCoordinate co, NEraseElement& ef, NEraseElement& et, const CrossEnds& ends, float delay,
                    bool isBooster) override;
    Anims ThreeLineErase(NEraseElement& center, NEraseElement* other, const ThreeLineEdges& edges,
                         std::string_view boomFx, std::string_view rocketFx) override;
    Anims BombErase(NEraseElement& e, Cells cos) override;
    Anims SuperBombErase(NEraseElement& center, NEraseElement& another, Cells cos) override;
    Anims FullScreenErase(NEraseElement& from, NEraseElement& to) override;
    Anims SmallCrossErase(NEraseElement& e) override;
    Anims Square3x3Erase(NEraseElement& e) override;
    Anims SquareErase(NEraseElement& e);  // only the gust
    Anims NoEffectErase(NEraseElement& e, bool immediate) override;
    Anims SpecialSwap(NEraseElement& ef, NEraseElement& et) override;
    Anims SpecialSwapEffect(NCoordinate from, NCoordinate to) override;

    // --- Planes: PlaneAnims.cpp ---------------------------------------------------------------------------------
    Anims FlyPlane(NCoordinate co, std::string_view flyFxName, float duration, NCoordinate target,
                   float zAngle) override;
    Anims EnergySpade(NCoordinate target, float startAngle, float& flightTime) override;
    Anims PreClearPlane(NCoordinate shownFor, NCoordinate target, float startAngle, float& flightTime) override;

    // --- Rainbows, and pieces that become specials: RainbowAnims.cpp --------------------------------------------
    Anims MagicErase(NEraseElement& center, NEraseElement& magic, const Rays& rays, MsgName turnMsg) override;
    Anims MagicTurnElement(NEraseElement& oldElement, NEraseElement& newElement, float delay) override;
    Anims CombieToSpecial(NEraseElement& e, NCoordinate to, int index) override;
    Anims CombieErase(NEraseElement& e, int index) override;
    Anims CombieTurn(NEraseElement& e, float delay) override;
    void PlayNormalRock(NEraseElement& e) override;

    // --- Tools, shuffles, and what a level gives: ToolAnims.cpp -------------------------------------------------
    Anims Hammer(NCoordinate co, float duration) override;
    Anims ModifyBooster(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims BonusModeTurnSpecial(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims ConstantWinBoosterReplace(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims Shuffle(NEraseElement& e) override;
    Anims ShuffleReplace(NEraseElement& removed, NEraseElement& created) override;
    void ShuffleFx() override;
    float AddMoveOrTime(int added);  // seconds until the player may act again

    // --- Pushes beside blasts: PushAnims.cpp --------------------------------------------------------------------
    struct Push {
        float time = 1, delay = 0;
        bool isSlanted = true;
        float firstPart = 1;  // of the time, for the push itself
    };
    void PushCellTween(NCoordinate co, Vector2 push, const Push& how);
    void BombAreaPush(NCoordinate center, int range, float force, float spreadTime, float pushTime, float delay);
    void LinePushTween(NCoordinate start, NDirection way, int length, bool withStart);
    void ThreeLinePushTween(NCoordinate start, NDirection way, int length, int range, bool withStart);

    // --- Erases and changes by data: ConfiguredAnims.cpp --------------------------------------------------------
    Anims EraseWithCfg(NEraseElement& e, float delay) override;
    Anims ModifyWithCfg(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims EraseElement(NEraseElement& e, float delay);

    // --- Obstacles with stages: StageAnims.cpp ------------------------------------------------------------------
    Anims EraseWithFx(NEraseElement& e, std::string_view fxName, std::string_view soundName) override;
    Anims FlyTargetAndEraseWithFx(NEraseElement& e, float eraseDelay) override;
    Anims ModifyColorBox(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims JewelryBoxClose(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims ModifyPackingBoxCenter(NEraseElement& old, NEraseElement& now, float delay) override;
    void ErasePackingBorder(NEraseElement& e) override;
    Anims ErasePackingCenter(NEraseElement& e) override { return EraseWithCfg(e, 0); }
    Anims DishErase(NEraseDishElement& e, float delay) override;
    Anims RainBowErase(NEraseElement& e, int eraseColor, bool erase) override;
    Anims CupboardErase(NEraseCupboardElement& e, float delay) override;
    void IncreaseEnergy(NEraseEnergyBombElement& e) override;
    void RefreshEnergy(NEraseEnergyBombElement& e) override;
    void SetHatLevel(NEraseHatElement& e) override;
    void CloseHat(NEraseHatElement& e) override;
    Anims CandleBoxTrigger(NEraseCandleBoxElement& e, NElementName candle) override;

    // --- What covers the ground: GroundAnims.cpp ----------------------------------------------------------------
    Anims SandLevelDown(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims SandErase(NEraseElement& e) override;
    Anims SpreadSandErase(NEraseElement& e) override;
    Anims FlowerGroundErase(NEraseElement& e) override;
    Anims GenFlowerGround(NEraseElement& e, float delay) override;
    Anims SpreadSandJarErase(NEraseElement& e, Cells cells) override;
    Anims PurpleFlowerErase(NEraseElement& e, Cells cells) override;

    // --- Obstacles that hang together: LinkAnims.cpp ------------------------------------------------------------
    Anims ButtonLevelDown(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims ButtonChainTriggerAni(NEraseElement& e, float delay) override;
    Anims ButtonChainTriggerFlyTarget(NEraseElement& e, float delay) override;
    Anims LampChainEraseLamp(NEraseLampChainElement& e, float delay) override;
    Anims LampChainTriggerMusic(NEraseLampChainElement& e, float delay) override;
    Anims LampChainTrigger(NEraseLampChainElement& e, float delay) override;
    Anims ModifyRopeHead(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims RopeErase(NEraseRopeElement& e, int ropeIndex, bool erase, float delay) override;
    Anims RulerEraseTail(NEraseElement& e) override;
    Anims RulerErase(NEraseElement& e, NEraseMapData::RulerDirMenu way) override;

    // --- Obstacles that come and go: GuestAnims.cpp -------------------------------------------------------------
    Anims SyncMouseHoleState(NEraseMouseHoleElement& e, bool force) override;
    Anims MouseHoleRefresh(NEraseMouseHoleElement& e) override;
    Anims MouseCollect(NEraseElement& e) override;
    Anims SyncPhoneState(NErasePhoneElement& e, bool force) override;
    Anims PhoneCollect(NEraseElement& e) override;
    Anims PhoneRefresh(NEraseElement& e);
    void PhoneHint(NEraseElement& e);
    void FlapActive(NEraseFlapElement& e, bool active) override;
    void Iceberg(NEraseElement& e, NCoordinate co) override;
    Anims PlayElementAnimation(NEraseElement& e, std::string_view clip) override;

    // --- New pieces: GenAnims.cpp -------------------------------------------------------------------------------
    void DropGen(NEraseElement& e) override;
    Anims SimpleGen(NEraseElement& e, float delay) override;
    Anims ModifyDirectly(NEraseElement& old, NEraseElement& now, float delay) override;
    Anims GenJam(NEraseElement& e, float delay) override;
    Anims GenSpreadSand(NEraseElement& e, float delay) override;
    Anims SandGenAnima(NEraseElement& e, float delay) override;
    Anims CollectionGen(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks) override;
    Anims NormalFGen(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks,
                     std::string_view soundName) override;
    Anims GiftBox(NEraseElement& e, NCoordinate to, NElementName name, uint32_t& ticks) override;
    void BubbleMachineErase(NEraseElement& e, std::span<NEraseElement* const> targets,
                            std::span<float> delays) override;
    // The board comes and goes.
    Anims Appearance(NEraseElement& e, float delay);
    static void EndAppearance();  // all are there at once
    Anims Disappear(NEraseElementView& view, float duration);
    Anims ConveyerMove(NEraseElement& e);

    // --- States of obstacles, and views: ObstacleAnims.cpp ------------------------------------------------------
    void OpenDecorationArea(const DecorationArea& area) override;
    void RemoveByLogic(NEraseElement& e) override;
    void StrongBoxEraseOneLayer(NEraseStrongBoxElement& e, int layer) override;

    // --- Hints, of which one runs at a time: HintAnims.cpp ------------------------------------------------------
    // The cells are those of a HintMove: what it matches, and where the moving piece comes from and goes to.
    void HintNormal(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to, bool isSpecialSwap = false,
                    bool justHighlightAndScale = true);
    void HintMerge(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to) { HintNormal(cos, from, to); }
    void HintSpecial(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to);
    void HintDoubleTap(NCoordinate doubleTap);
    void HideHint();
    void SpecialUseHint(NCoordinate co);  // where the chosen booster would win
    void HideSpecialBoosterUseHint();
    void ShowHintLineRender(const std::vector<NCoordinate>& cos);  // around them, until HideHint
    static std::vector<Vector2> GeneRoundedBorder(const std::vector<Vector2>& border);

private:
    // Counts it for the areas that open later. Where a goal still wants it, it flies there instead of vanishing.
    Anims CollectInstead(NEraseElement& e, float delay);
    Anims CollectPiece(NEraseElement& e, float delay);
    Anims CollectGathered(NEraseElement& e, int index);
    struct Turn {
        float late;  // seconds
        int place;   // among those that fly together
    };
    Turn TakeTurn(NLvTarget target, float seconds);
    void CheckDecorateTarget(NElementName name, NCoordinate from, float delay);
    void FlyToArea(NDecorationAreaTarget target, Ref<NEraseDecorationAreaView> area, NCoordinate from);
    Anims FlyToCounter(NCoordinate from, Ref<Sprite> picture, const Vector3& to, std::function<void()> arrive);

    void Burst(const NEraseElement& e, float delay);
    Tween BurstOf(NEraseElement& e, float delay);
    template <class Event>
    Anims TreasureErase(NEraseElement& e, bool bonusMode);

    struct Thrown {  // out of an obstacle
        NElementName name;
        NCoordinate from, to;
        std::string_view sound;
        bool isPresent = false;
    };
    void Throw(const Thrown& thrown, uint32_t ticks);
    Anims OpenAndThrow(NEraseElement& e, const Thrown& thrown, std::string_view fxName, std::string_view sound,
                       uint32_t& ticks);
    Tween GrowGround(NEraseElement& e, std::string_view fxName, float duration, float angle);

    void ShowHit(const NElementCfgItem& config, NCoordinate co, int color = 0);
    float PlayClip(const NEraseElement& e, std::string_view clip, bool passes) const;
    void CountGoals(const NEraseElement& e) const;
    Anims ModifyElementTween(NEraseElement& old, NEraseElement& now, float delay, NElementCfgItem config,
                             int color = 0);
    void ThrowPart(const NEraseElement& e, const Ref<SpriteRenderer>& part, std::string_view fxName = {});
    Anims ChangeWithFx(NEraseElement& old, NEraseElement& now, std::string fxName, float duration,
                       std::string_view soundName);
    Anims ModifyWithFx(NEraseElement& old, NEraseElement& now, std::string fxName, std::string_view soundName,
                       int color);
    NEraseRopeView* RopeViewAt(NCoordinate co) const;
    void BreakView(NEraseElement& e, std::string_view clip);
    Anims ClearGround(NEraseElement& e, std::vector<std::string> effects, std::string_view sound, float hold = 0);
    Anims Scatter(NEraseElement& e, std::string_view effect, NLvTarget unchanged);
    template <class View, class Call>
    Anims Tell(NEraseElement& e, Call call);

    struct Line {  // from left to right, or from below upwards
        NCoordinate begin, end;
        bool isRow;
    };
    Anims LineErase(NEraseElement& e, const Line& line, bool removeView, std::string fxName,
                    const std::string& rocketFxName);
    Anims RocketLine(NCoordinate center, const Line& line, const std::string& fxName, float delay,
                     std::string audioName);
    void FlyRocket(NCoordinate center, NCoordinate end, NDirection way, const std::string& fxName, float delay);
    void PushBesideLine(NCoordinate co, const Line& line);
    void FlashOutwards(NCoordinate center, Cells cells, float delay);
    void FlashSquare(NCoordinate center);

    Vector2 MiddleOf(NCoordinate co) const;  // of all that the element there covers
    static void TakeOff(SceneObject& fx, Vector2 from, float angle, float duration, std::vector<Vector3> path);
    void Strike(NCoordinate target, Vector2 place, const std::string& fxName);

    struct ShuffleFlight;

    struct Ray {
        NCoordinate target;
        float delay, time;
    };
    void FlyRay(SceneObject& fx, const Ray& ray, float glow);

    struct LinePush {
        int range;
        float force, spreadTime, pushTime, delay;
        bool withStart, withLine = true;
    };
    void LinePushTween(NCoordinate start, NDirection way, int length, const LinePush& how);

    struct HintedPiece {
        Ref<NEraseElementView> view;
        Tween motion;
        int raisedBy = 0;                                   // above what lies where it would go
        std::vector<std::pair<Ref<Renderer>, int>> orders;  // before that
    };
    void ShowOutLine(NEraseElementView& view);
    void HideOutLines();
    void FadeOutLines();
    void Breathe(NCoordinate from, NCoordinate to);
    static void Raise(HintedPiece& piece, const NEraseElementView& target, int layerCount);
    void LowerHinted();
    void Pulse(const std::vector<NCoordinate>& cos, NCoordinate from, NCoordinate to);
    void FadeHintLine();
    void ShowMarker(Ref<SceneObject>& marker, std::string_view fxName, NCoordinate co);
    static void PutMarker(Ref<SceneObject>& marker, std::string_view fxName);

    struct Arrivals {
        NLvTarget target;
        double last = 0;  // when the last one will have arrived
        float gap = 0;
        int count = 0;
    };
    std::vector<Arrivals> arrivals;  // at each goal

    std::optional<Tween> _hintSeq;  // while a hint runs
    int _hintBreaths = 0;
    std::vector<HintedPiece> _hintedPieces;
    std::vector<Ref<SpriteRenderer>> _outLineRenders;
    std::vector<Ref<NEraseElementView>> _outLineElementViews;
    Ref<SceneObject> _fxSpecialHint, _fxDoubleTapFlash, _fxSpecialBoosterHint, _hintLineObject, _tapEffect;
    Ref<LineRenderer> _hintLineRender;
};
