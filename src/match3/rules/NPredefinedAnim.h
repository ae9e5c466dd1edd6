#pragma once

#include "match3/model/EraseElements.h"
#include "match3/rules/IEraseAnim.h"
#include "match3/rules/PlayList.h"

// The catalogue of board animations. The rules ask it for a recipe wherever something becomes visible, after the
// board has changed, and put what they get into their response. A recipe never changes the rules.
//
// This class draws nothing: every recipe answers no animation and every flight takes no time. So headless plays,
// forecasts and skipped bonus modes run. The one that draws derives from it; while its `isEmptyAnim` is set the rules
// ask this class instead, so that its recipes need not look at the switch.
//
// Delays and times are seconds unless the line says ticks.
class NPredefinedAnim {
public:
    explicit NPredefinedAnim(bool isEmptyAnim = true) : isEmptyAnim(isEmptyAnim) {}
    virtual ~NPredefinedAnim() = default;

    bool isEmptyAnim;

    // The effect of a colour box that breaks.
    static std::string_view WoodFx(const NEraseElement& box);

    // --- Moves of the player ----------------------------------------------------------------------------------
    // `isFrom`: it lands in the cell where the drag began; so it is not the dragged one.
    virtual Anims Swap(NEraseElement&, bool /*isFrom*/, bool /*checkEnd*/) { return {}; }
    virtual void SwapEffect(NEraseElement&, bool /*horizontal*/) {}
    virtual Anims SpecialSwap(NEraseElement& /*from*/, NEraseElement& /*to*/) { return {}; }
    virtual Anims SpecialSwapEffect(NCoordinate /*from*/, NCoordinate /*to*/) { return {}; }

    // --- Erases -----------------------------------------------------------------------------------------------
    virtual Anims NormalErase(NEraseElement&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) { return {}; }
    virtual Anims BombNomralErase(NEraseElement&, float /*delay*/, bool /*isPatternMatch*/, int /*combo*/) {
        return {};
    }
    virtual Anims EraseWithCfg(NEraseElement&, float /*delay*/) { return {}; }
    virtual Anims EraseWithFx(NEraseElement&, std::string_view /*fxName*/, std::string_view /*soundName*/) {
        return {};
    }
    virtual Anims NoEffectErase(NEraseElement&, bool /*immediate*/) { return {}; }
    virtual Anims FlyTargetAndEraseWithFx(NEraseElement&, float /*eraseDelay*/) { return {}; }
    virtual Anims CoinErase(NEraseElement&, bool /*bonusMode*/) { return {}; }
    virtual Anims GemErase(NEraseElement&, bool /*bonusMode*/) { return {}; }
    virtual Anims PawErase(NEraseElement&, unsigned /*delay in ticks*/) { return {}; }
    virtual Anims BreadCollect(NEraseElement&) { return {}; }
    virtual Anims DishErase(NEraseDishElement&, float /*delay*/) { return {}; }
    virtual Anims RainBowErase(NEraseElement&, int /*eraseColor*/, bool /*erase*/) { return {}; }
    virtual Anims CupboardErase(NEraseCupboardElement&, float /*delay*/) { return {}; }
    virtual Anims SandErase(NEraseElement&) { return {}; }
    virtual Anims SpreadSandErase(NEraseElement&) { return {}; }
    virtual Anims SpreadSandJarErase(NEraseElement&, Cells /*that get sand*/) { return {}; }
    virtual Anims FlowerGroundErase(NEraseElement&) { return {}; }
    virtual Anims PurpleFlowerErase(NEraseElement&, Cells /*that get flower ground*/) { return {}; }
    virtual void ErasePackingBorder(NEraseElement&) {}
    virtual Anims ErasePackingCenter(NEraseElement&) { return {}; }
    virtual Anims ButtonChainTriggerAni(NEraseElement&, float /*delay*/) { return {}; }
    virtual Anims ButtonChainTriggerFlyTarget(NEraseElement&, float /*delay*/) { return {}; }
    virtual Anims RopeErase(NEraseRopeElement&, int /*ropeIndex*/, bool /*erase*/, float /*delay*/) { return {}; }
    virtual Anims RulerErase(NEraseElement&, NEraseMapData::RulerDirMenu) { return {}; }
    virtual Anims RulerEraseTail(NEraseElement& /*head*/) { return {}; }
    virtual Anims LampChainTrigger(NEraseLampChainElement&, float /*delay*/) { return {}; }
    virtual Anims LampChainTriggerMusic(NEraseLampChainElement&, float /*delay*/) { return {}; }
    virtual Anims LampChainEraseLamp(NEraseLampChainElement&, float /*delay*/) { return {}; }
    virtual Anims CandleBoxTrigger(NEraseCandleBoxElement&, NElementName /*candle*/) { return {}; }
    virtual Anims PhoneCollect(NEraseElement&) { return {}; }
    virtual Anims MouseCollect(NEraseElement&) { return {}; }

    // --- Blasts, planes and boosters --------------------------------------------------------------------------
    virtual Anims BombErase(NEraseElement&, Cells) { return {}; }
    virtual Anims SuperBombErase(NEraseElement& /*center*/, NEraseElement& /*another*/, Cells) { return {}; }
    virtual Anims SmallCrossErase(NEraseElement&) { return {}; }
    virtual Anims Square3x3Erase(NEraseElement&) { return {}; }
    virtual Anims FullScreenErase(NEraseElement& /*from*/, NEraseElement& /*to*/) { return {}; }
    virtual Anims LineHErase(NEraseElement&, NCoordinate /*leftEnd*/, NCoordinate /*rightEnd*/, bool /*removeView*/,
                             std::string_view /*fxName*/, std::string_view /*rocketFxName*/) {
        return {};
    }
    virtual Anims LineVErase(NEraseElement&, NCoordinate /*upEnd*/, NCoordinate /*downEnd*/, bool /*removeView*/,
                             std::string_view /*fxName*/, std::string_view /*rocketFxName*/) {
        return {};
    }
    struct CrossEnds {
        NCoordinate left, right, up, down;
    };
    virtual Anims LineCross(NCoordinate, NEraseElement& /*from*/, NEraseElement& /*to*/, const CrossEnds&,
                            float /*delay*/, bool /*isBooster*/) {
        return {};
    }
    // The end columns of three rows (left, right) and the end rows of three columns (bottom, top).
    using ThreeLineEdges = std::array<std::array<int, 3>, 4>;
    virtual Anims ThreeLineErase(NEraseElement& /*center*/, NEraseElement* /*other*/, const ThreeLineEdges&,
                                 std::string_view /*boomFx*/, std::string_view /*rocketFx*/) {
        return {};
    }
    struct Rays {  // of a colour blast, one for each target; times in ticks
        Cells targets;
        std::span<const uint32_t> delayTimes, rayTimes;
        uint32_t duration = 0;
        int color = 1;  // 7: paws
    };
    virtual Anims MagicErase(NEraseElement& /*center*/, NEraseElement& /*magic*/, const Rays&,
                             MsgName /*turnMsg*/ = MsgName::DEFAULT) {
        return {};
    }
    virtual Anims FlyPlane(NCoordinate /*from*/, std::string_view /*flyFxName*/, float /*duration*/,
                           NCoordinate /*target*/, float /*startAngle*/) {
        return {};
    }
    virtual Anims EnergySpade(NCoordinate /*target*/, float /*startAngle*/, float& flightTime) {
        flightTime = 0;
        return {};
    }
    // From the booster that the win-streak dialog shows for a cell, or from the middle of the screen without one.
    virtual Anims PreClearPlane(NCoordinate /*shownFor*/, NCoordinate /*target*/, float /*startAngle*/,
                                float& flightTime) {
        flightTime = 0;
        return {};
    }
    virtual Anims Hammer(NCoordinate, float /*duration*/) { return {}; }
    // The board does not shake.
    void MapShake(NCoordinate, int /*shockLevel*/, int /*timeLevel*/, float /*delay*/) {}

    // --- Pieces that turn into others, and new ones -----------------------------------------------------------
    // A response names the recipe for a change or a new element, and the flow asks for it when it applies that.
    using Modify = Anims (NPredefinedAnim::*)(NEraseElement& old, NEraseElement& now, float delay);
    using Gen = Anims (NPredefinedAnim::*)(NEraseElement& now, float delay);

    virtual Anims ModifyWithCfg(NEraseElement& /*old*/, NEraseElement& /*now*/, float /*delay*/) { return {}; }
    virtual Anims ModifyDirectly(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ModifyBooster(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ConstantWinBoosterReplace(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims BonusModeTurnSpecial(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims MagicTurnElement(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ModifyColorBox(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ModifyRopeHead(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ModifyPackingBoxCenter(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims SandLevelDown(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims ButtonLevelDown(NEraseElement&, NEraseElement&, float) { return {}; }
    virtual Anims JewelryBoxClose(NEraseElement&, NEraseElement&, float) { return {}; }

    virtual Anims SimpleGen(NEraseElement& /*now*/, float /*delay*/) { return {}; }
    virtual Anims CombieTurn(NEraseElement&, float) { return {}; }
    virtual Anims GenJam(NEraseElement&, float) { return {}; }
    virtual Anims GenSpreadSand(NEraseElement&, float) { return {}; }
    virtual Anims GenFlowerGround(NEraseElement&, float) { return {}; }

    virtual void DropGen(NEraseElement&) {}  // again with each fall, until its view has begun to follow
    virtual Anims SandGenAnima(NEraseElement&, float /*delay*/) { return {}; }
    virtual Anims CombieToSpecial(NEraseElement&, NCoordinate /*to*/, int /*index*/) { return {}; }
    virtual Anims CombieErase(NEraseElement&, int /*index*/) { return {}; }
    // Something flies out of an element. `ticks`: how long.
    virtual Anims CollectionGen(NEraseElement&, NCoordinate /*to*/, NElementName, uint32_t& ticks) {
        ticks = 0;
        return {};
    }
    virtual Anims NormalFGen(NEraseElement&, NCoordinate /*to*/, NElementName, uint32_t& ticks,
                             std::string_view /*soundName*/) {
        ticks = 0;
        return {};
    }
    virtual Anims GiftBox(NEraseElement&, NCoordinate /*to*/, NElementName, uint32_t& ticks) {
        ticks = 0;
        return {};
    }
    // `delays`: an entry for each target, 0 at first; how long its bubble flies.
    virtual void BubbleMachineErase(NEraseElement&, std::span<NEraseElement* const> /*targets*/,
                                    std::span<float> /*delays*/) {}

    // --- Shuffles ---------------------------------------------------------------------------------------------
    virtual Anims Shuffle(NEraseElement&) { return {}; }
    virtual Anims ShuffleReplace(NEraseElement& /*removed*/, NEraseElement& /*created*/) { return {}; }
    virtual void ShuffleFx() {}

    // --- States of obstacles ----------------------------------------------------------------------------------
    virtual Anims SyncPhoneState(NErasePhoneElement&, bool /*force*/) { return {}; }
    virtual Anims SyncMouseHoleState(NEraseMouseHoleElement&, bool /*force*/) { return {}; }
    virtual Anims MouseHoleRefresh(NEraseMouseHoleElement&) { return {}; }
    virtual void FlapActive(NEraseFlapElement&, bool /*active*/) {}
    virtual void Iceberg(NEraseElement&, NCoordinate /*of the new ice*/) {}
    virtual void StrongBoxEraseOneLayer(NEraseStrongBoxElement&, int /*layer*/) {}
    virtual void SetHatLevel(NEraseHatElement&) {}
    virtual void CloseHat(NEraseHatElement&) {}
    virtual void IncreaseEnergy(NEraseEnergyBombElement&) {}
    virtual void RefreshEnergy(NEraseEnergyBombElement&) {}  // what covered its number is gone
    virtual void PlayNormalRock(NEraseElement&) {}           // it trembles, with an outline
    virtual Anims PlayElementAnimation(NEraseElement&, std::string_view /*clip*/) { return {}; }
    virtual Anims PlayAudio(std::string_view /*audioName*/, float /*delay*/) { return {}; }

    virtual void OpenDecorationArea(const DecorationArea&) {}  // its cells are ordinary cells from now on

    // --- Counters on the screen -------------------------------------------------------------------------------
    virtual void CheckDecorateTarget(NEraseElement&, float /*delay*/) {}
    virtual void SyncTargetNeedDisplay(NLvTarget) {}
    virtual void NormalModifyCollect(NEraseElement&) {}
    virtual Anims FlyToCurrency(NEraseElement&) { return {}; }
    virtual Anims FlyToBakeCakePot(NEraseElement&) { return {}; }
    virtual void AddTournamentScore(NElementName, NCoordinate, float /*delay*/) {}

    // --- Views ------------------------------------------------------------------------------------------------
    virtual void RemoveByLogic(NEraseElement&) {}  // the element left the board
    virtual void ReleaseElementView(NEraseElement&) {}
};
