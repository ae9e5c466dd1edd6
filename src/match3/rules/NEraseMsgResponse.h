#pragma once

#include "match3/model/NErasePool.h"
#include "match3/rules/NPredefinedAnim.h"
#include "match3/rules/SmallFunction.h"

class NEraseMap;

// What a batch of work (a message, a move, a stabiliser) wants to happen. Handlers only record it here;
// NEraseFlow::PlayRsp makes it happen, in an order of its own. So a response can also be filled to weigh a move.
//
// Get one from NEraseFlow::NewResponse. Every recording operation returns the response, so that they chain.
class NEraseMsgResponse : public IEraseReusableItem {
public:
    enum class SwapType {
        INVAILD,      // the pieces go back
        REVERSIBLE,   // it stands, whichever of the two was dragged
        IRREVERSIBLE  // it stands, and the other way round it would do something else
    };
    using CanGenerate = SmallFunction<bool(const NEraseMap&, NCoordinate)>;
    using OnElement = SmallFunction<void(NEraseElement& now)>;

    struct ModifyData {
        NEraseElement* element;
        NElementName toName;
        float animDelay;                // seconds
        NPredefinedAnim::Modify anims;  // null: ModifyWithCfg
        OnElement callback;
    };
    struct GenData {
        NCoordinate co;
        NElementName name;
        float animDelay;  // seconds
        CanGenerate canGenerate;
        NPredefinedAnim::Gen anims;  // null: SimpleGen
        OnElement callback;
    };
    struct SwapData {
        NElementName from, to;
    };
    struct BlockCellData {
        NCoordinate co;
        uint32_t segCount;
    };
    struct DelayData {
        uint32_t segCount;
        SmallFunction<void()> callBack;
    };
    struct PreEraseCellData {  // a blast reaches the cell in so many ticks
        NCoordinate co;
        uint32_t segCount;
    };
    struct RocketTargetData {
        NCoordinate co;
        uint32_t segCount;
        NEraseElement* element;  // that the plane has chosen, or null
    };

    // --- Recording --------------------------------------------------------------------------------------------
    NEraseMsgResponse& Animate(Anims anims);
    NEraseMsgResponse& Erase(NEraseElement& element);       // once, however often it is asked for
    NEraseMsgResponse& EraseRuler(NEraseElement& element);  // also when it is no longer on the board
    struct GenOptions {
        float delay = 0;
        CanGenerate canGenerate;
        NPredefinedAnim::Gen anims = nullptr;
        OnElement callback;
    };
    // The first record of a kind in a cell counts, and the first that turns an element into a kind.
    NEraseMsgResponse& Gen(NCoordinate co, NElementName name, const GenOptions& options);
    NEraseMsgResponse& Gen(NCoordinate co, NElementName name) { return Gen(co, name, {}); }
    struct ModifyOptions {
        float delay = 0;
        NPredefinedAnim::Modify anims = nullptr;
        OnElement callback;
    };
    NEraseMsgResponse& Modify(NEraseElement& element, NElementName name, const ModifyOptions& options);
    NEraseMsgResponse& Modify(NEraseElement& element, NElementName name) { return Modify(element, name, {}); }
    NEraseMsgResponse& Pattern(const NEraseMsg& message);
    NEraseMsgResponse& Pattern(std::span<const NEraseMsg> messages);
    NEraseMsgResponse& HoldElement(NCoordinate co, uint32_t segCount);
    NEraseMsgResponse& BlockCell(NCoordinate co, uint32_t segCount);
    NEraseMsgResponse& Delay(const SmallFunction<void()>& action, uint32_t segCount);
    NEraseMsgResponse& PreErase(const PreEraseCellData& data);
    NEraseMsgResponse& RocketTarget(NCoordinate co, uint32_t segCount, NEraseElement* element);
    NEraseMsgResponse& Target(NElementName name);  // collected without an erase
    NEraseMsgResponse& SwapElement(const NEraseElement* from, const NEraseElement* to);
    NEraseMsgResponse& SwapBack() { return SetSwapType(SwapType::INVAILD); }
    NEraseMsgResponse& SwapReversible() { return SetSwapType(SwapType::REVERSIBLE); }
    NEraseMsgResponse& SwapIrreversible() { return SetSwapType(SwapType::IRREVERSIBLE); }
    NEraseMsgResponse& SpecialSwap(NElementGroup fromGroup, NElementGroup toGroup);
    NEraseMsgResponse& AddScore(std::string_view key);  // a row of "m3_score"
    NEraseMsgResponse& GenSpecial(NElementName name);
    NEraseMsgResponse& ColorEraseGenSpecial(NElementName name, int count);
    NEraseMsgResponse& TrackingActivate(std::string_view key);  // a constant of NEraseDefine

    // --- What was recorded ------------------------------------------------------------------------------------
    Anims anims;
    std::vector<NEraseMsg> patterns;  // follow-up messages; who applies the response queues them
    std::vector<NEraseElement*> erases, rulerErases;
    std::vector<ModifyData> modifes;
    std::vector<GenData> gens;
    std::vector<BlockCellData> blockCells;
    std::vector<DelayData> delays;
    std::vector<PreEraseCellData> PreEraseDatas;
    std::vector<RocketTargetData> rocketTarget;
    std::vector<NElementName> targets, genSpecials;
    std::vector<SwapData> swaps;
    std::vector<std::pair<NElementName, int>> colorEraseGens;
    std::vector<std::pair<std::string_view, int>> trackingActivate;
    int score = 0, levelScore = 0;
    SwapType swapType = SwapType::INVAILD;
    bool isSpecialSwap = false;
    NElementGroup from = NElementGroup::NULL_, to = NElementGroup::NULL_;  // of the special swap

    std::vector<NEraseElement*> created;  // by PlayRsp: the new elements, then those that replaced others

    bool ContainModifyData(const NEraseElement& element, NElementName name) const;
    // The cells of creations and changes, each once: generators leave them alone.
    Cells GetUnstableCoodinats() const;

    void Reuse() override;  // empty again, with its memory

private:
    friend class NEraseFlow;
    NEraseMsgResponse& SetSwapType(SwapType type) {
        swapType = type;
        return *this;
    }
    ErasePlay* play = nullptr;
};

struct ReturnToPool {
    void operator()(IEraseReusableItem* item) const { NErasePool::Put(std::unique_ptr<IEraseReusableItem>(item)); }
};
using ResponsePtr = std::unique_ptr<NEraseMsgResponse, ReturnToPool>;
