#pragma once

#include "match3/model/NEraseElement.h"
#include "match3/model/NEraseMapData.h"

class NEraseMapBase;

// The kinds that keep more than their row says. The handlers of the rules change these fields on a hit; this is the
// state, how it begins, and what it makes of a message.
//
// A parameter that is no number where one is needed reads as 0, or as the value that its class names.

class NEraseEnergyBombElement : public NEraseElement {
public:
    NEraseEnergyBombElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int energy;
    std::string runtimeParam() const override;
};

class NEraseDishElement : public NEraseElement {
public:
    NEraseDishElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int dishCount;  // 4 without a parameter
    int level() const override { return dishCount; }
    std::string runtimeParam() const override;
};

// Its common value COLOR holds one decimal digit for each colour that is still on it.
class NEraseRainbowCakeElement : public NEraseElement {
public:
    NEraseRainbowCakeElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int level() const override;
    bool RemainLastCake() const { return level() == 2; }
    std::string runtimeParam() const override;
    bool CanHandleMsgExt(MsgName msg, int color) const override;
};

class NEraseSatueElement : public NEraseElement {
public:
    NEraseSatueElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    const bool exchangeable;
    bool canSwap() const override { return exchangeable; }
};

class NEraseShellElement : public NEraseElement {
public:
    using NEraseElement::NEraseElement;
    bool CanHandleMsgExt(MsgName, int) const override { return name() != NElementName::SHELL1; }
};

class NEraseColorBoxElement : public NEraseElement {
public:
    NEraseColorBoxElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    const int woodColor;
    std::string runtimeParam() const override;
    bool CanHandleMsgExt(MsgName msg, int color) const override;
};

// Active: it lies over the cell. It opens and closes from move to move.
class NEraseFlapElement : public NEraseElement {
public:
    NEraseFlapElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int currentRound;  // the move in which it turned last
};

class NEraseMouseHoleElement : public NEraseElement {
public:
    enum class HoleState { MOUSE, EMPTY, WAIT };
    NEraseMouseHoleElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    HoleState holeState;
    void SetHoleState(HoleState state) { holeState = state; }
    bool CanHandleMsgExt(MsgName, int) const override { return holeState == HoleState::MOUSE; }
};

class NErasePackingBoxCenter;

class NErasePackingBoxBorder : public NEraseElement {
public:
    NErasePackingBoxBorder(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    const int cellColor;                      // 0: any
    NDirection direction = NDirection::NONE;  // from the centre to this border
    NErasePackingBoxCenter* center = nullptr;
    bool CanHandleMsgExt(MsgName, int color) const override { return !color || !cellColor || color == cellColor; }
};

class NErasePackingBoxCenter : public NEraseElement {
public:
    NErasePackingBoxCenter(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    const int cellColor;
    bool hasBorder = true;
    int borderCount = 4;
    void InitPackingBox(const NEraseMapBase& map);
    void UpdateBorderCount(const NEraseMapBase& map);
    bool CanHandleMsgExt(MsgName, int color) const override {
        return !hasBorder && (!color || !cellColor || color == cellColor);
    }
};

// One phone of a line; only the enabled one takes messages.
class NErasePhoneElement : public NEraseElement {
public:
    enum class PhoneState { Disable, Enable };
    NErasePhoneElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    PhoneState state = PhoneState::Disable;
    int phoneIndex = 0;         // its line
    int prePhoneIndex = -1;     // the line that must be gone first
    int cellIndex = 0;          // its place in the line
    int currenEnableIndex = 0;  // the place that rings next
    int currentRound;           // the move in which the line changed last
    void Init(const NEraseMapData::PhoneData& line);
    bool CanHandleMsgExt(MsgName, int) const override { return state == PhoneState::Enable; }

    // The level editor shows the lines in the order in which they were drawn.
    float createTime = 0;
    bool isInited = false;
    void InitForEditor(int index, float time);  // only the first call counts
};

class NEraseLimitedRandomNormalElement : public NEraseElement {
public:
    NEraseLimitedRandomNormalElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    const int colorIndex;
};

class NEraseStrongBoxElement : public NEraseElement {
public:
    NEraseStrongBoxElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int layerCount;  // 5 without a parameter
    int level() const override { return layerCount; }
    void EraseOneLayer() { --layerCount; }
};

class NEraseCupboardElement : public NEraseElement {
public:
    NEraseCupboardElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int cupLevel;
    std::pmr::vector<uint32_t> msgGroupIds;     // hits that it has counted
    std::pmr::vector<uint32_t> forecastMsgIds;  // the same in a forecast, while it has an ERASE_COUNT
    std::pmr::vector<uint32_t> ignoreMsgIds;    // hits that it must not count
    int level() const override { return cupLevel; }
};

class NEraseHatElement : public NEraseElement {
public:
    static constexpr int hatMaxLevel = 3;
    NEraseHatElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    int hatLevel;  // 3 without a parameter
    bool closed;
    int level() const override { return hatLevel; }
    bool CanHandleMsgExt(MsgName, int) const override { return !closed; }
    int RocketLimit() const override { return hatLevel; }
};

// Eight candles in four colours. A match beside it lights one of its colour, everything else one at random.
class NEraseCandleBoxElement : public NEraseElement {
public:
    struct Candle {
        NElementName name;
        int color, count;
    };
    NEraseCandleBoxElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape);
    std::array<Candle, 4> candleElements{{{NElementName::NORMAL_A, 1, 2},
                                          {NElementName::NORMAL_B, 2, 2},
                                          {NElementName::NORMAL_E, 5, 2},
                                          {NElementName::NORMAL_D, 4, 2}}};
    int candleCount = 8;
    bool closed() const { return candleCount < 1; }
    // Lights a candle for a message that was accepted. The kind of the candle, or COUNT when none was left.
    NElementName TriggerCandle(MsgName msg, int color);
    bool CanHandleMsgExt(MsgName msg, int color) const override;
    int RocketLimit() const override { return candleCount; }

private:
    const Candle* CandleOf(int color) const;  // null when none of that colour is left
};

class NEraseRopeElement : public NEraseElement {
public:
    struct RopeCellInfo {
        int ropeIndex = 0, ropeCellIndex = 0;
        bool isEnd = false, isFirst = false;
    };
    struct EraseRope {  // one cell of a rope that is taken off
        bool isHead = false;
        int ropeIndex = 0, ropeCellIndex = 0, animationType = 0;
        NEraseRopeElement* e = nullptr;
    };
    using NEraseElement::NEraseElement;
    int ropeColor = 0;
    std::vector<NEraseMapData::RopeData>* ropeList = nullptr;  // the board's: a rope that is gone is gone for all
    std::span<const RopeCellInfo> ropeCellInfos;               // one for each rope that crosses its cell
    NEraseRopeElement *left = nullptr, *right = nullptr, *top = nullptr, *bottom = nullptr;
    void Init(int color, std::vector<NEraseMapData::RopeData>& ropes, const NEraseMapBase& board);
    void Init(const NEraseRopeElement& old);  // takes the place of an old one
    bool InRope() const;
    std::pmr::vector<const NEraseMapData::RopeData*> GetRopeWithHead() const;  // ropes that only this head holds
    bool CanHandleMsgExt(MsgName, int color) const override { return !color || color == ropeColor; }

private:
    const NEraseMapBase* map = nullptr;
};

class NEraseButtonChainElement : public NEraseElement {
public:
    NEraseButtonChainElement(ErasePlay& play, NElementName name, std::string_view param,
                             NCellShape = NCellShape::CENTER)
        : NEraseElement(play, name, param, NCellShape::CENTER) {}
    const NEraseMapData::ButtonChainListData* buttonChainList = nullptr;  // the board's
    bool readyToErase = false;
    std::span<const NDirection> connectedDirs() const { return {dirs.data(), dirCount}; }

    virtual void Init(const NEraseMapData::ButtonChainListData& chain, const NEraseMapBase& board);
    void Init(const NEraseButtonChainElement& old);  // takes the place of an old one
    void updateConnectedButtonChainConnects();
    void SetConnect(NDirection dir);
    void DeletConnect(NDirection dir);
    void SetReadyToErase();  // floods the connected chain

protected:
    NEraseButtonChainElement* Neighbor(NDirection dir) const;

private:
    const NEraseMapBase* map = nullptr;
    std::array<NDirection, 4> dirs{};
    size_t dirCount = 0;
};

class NEraseLampChainElement : public NEraseButtonChainElement {
public:
    NEraseLampChainElement(ErasePlay& play, NElementName name, std::string_view param, NCellShape shape)
        : NEraseButtonChainElement(play, name, param, shape) {}
    bool justTrigger = false;  // lit
    int ChainIndex = -1;       // lamps that are connected share it
    void Init(const NEraseMapData::ButtonChainListData& chain, const NEraseMapBase& board) override;
    // Whether every connected lamp is lit. `lamps` collects those that were reached.
    bool CheckCanErase(std::pmr::vector<NEraseLampChainElement*>& lamps);
    std::string groundLayerRuntimeName() const override;
    bool CanHandleMsgExt(MsgName, int) const override { return !justTrigger; }
    int RocketLimit() const override { return justTrigger ? 0 : 1; }
};

// The one place where elements are made.
namespace NEraseElementFactory {
NEraseElement* Create(ErasePlay& play, NElementName name, std::string_view param = {},
                      NCellShape shape = NCellShape::CENTER);
}
