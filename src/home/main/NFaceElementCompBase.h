#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/bus/NComponentBase.h"
#include "home/main/FaceElementTypes.h"

class NMainDialogUiElement;
struct PlayFaceElementAnimationWhenUIClose;
struct PlayFaceElementAnimationWhenUIOpen;

// The counters and buttons around a screen, by type. Any of them may be missing.
class NFaceElementCompBase : public NComponentBase {
    DESCRIBED(NFaceElementCompBase, NComponentBase)

public:
    using Element = Ref<NMainDialogUiElement>;
    struct DynamicPosition {
        RECORD(DynamicPosition)
        FaceElementTypes Type{};
        Ref<SceneObject> Root;
    };

    bool HasElement(FaceElementTypes type) const;
    // An empty one stands for each that is missing.
    std::vector<Element> Currencys() const { return GetAnimationObjectsExcept(FaceElementTypes::None); }
    std::vector<Element> GetAnimationObjects(FaceElementTypes types) const;
    std::vector<Element> GetAnimationObjectsExcept(FaceElementTypes types) const;
    Ref<SceneObject> GetRootByType(FaceElementTypes type) const;  // where one that comes later stands

    // Puts an element from a template into its place. None, and a line in the log, when that has none.
    Element DynamicSetElement(const std::string& elementPath, FaceElementTypes elementType,
                              Ref<SceneObject> targetRoot = {});
    void AssignAllUiElement();  // they are at home where they stand now
    void SetFaceElementsVisible(bool visible);

protected:
    Element UiCoin, UiGem, UiFestival, UiTicket, UiEnergy, UiBeauty, UiStep, UiMatch, uIExtraLevelEnergy, UIMapEnergy;
    Element UIMenu;
    std::vector<Element> OtherElements;

    void OnWake() override;
    Element* FindSlot(FaceElementTypes type);  // null for what is no single type
    virtual void OnPlayFaceElementAnimationWhenUiOpen(const PlayFaceElementAnimationWhenUIOpen& event) = 0;
    virtual void OnPlayFaceElementAnimationWhenUiClose(const PlayFaceElementAnimationWhenUIClose& event) = 0;

private:
    struct Slot {
        FaceElementTypes type;
        Element NFaceElementCompBase::*element;
    };
    static const Slot slots[];
    std::vector<DynamicPosition> ElementPositions;
};

// The counters of a dialog that has its own. They make room for a popup above it, as those of the main screen do.
class NFaceElementView : public NFaceElementCompBase {
    DESCRIBED(NFaceElementView, NFaceElementCompBase)

public:
    void PlayAllElementAnimation(bool visible, float finishDelayTime, std::function<void()> finishCallBack);

private:
    FaceElementTypes lent{};  // above the first popup, which may end before the others

    void OnPlayFaceElementAnimationWhenUiOpen(const PlayFaceElementAnimationWhenUIOpen& event) override;
    void OnPlayFaceElementAnimationWhenUiClose(const PlayFaceElementAnimationWhenUIClose& event) override;
};
