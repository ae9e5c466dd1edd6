#pragma once

#include <functional>
#include <vector>

#include "core/bus/NGameEvent.h"
#include "core/records/OrderedMap.h"
#include "engine/base/Object.h"
#include "home/main/FaceElementTypes.h"

class NMainDialogUiElement;

// Questions and wishes to the top bar of the main screen.

struct ManuallyShowFaceElement : NGameEventBase<ManuallyShowFaceElement> {
    FaceElementTypes elementType = FaceElementTypes::None;
};
struct ManuallyHideFaceElement : NGameEventBase<ManuallyHideFaceElement> {
    FaceElementTypes elementType = FaceElementTypes::None;
};

// An event brings counters of its own. The callback tells which of them the bar has taken.
struct DynamicSetFaceElementRes : NGameEventBaseNoDefaultCreate<DynamicSetFaceElementRes> {
    OrderedMap<FaceElementTypes, Ref<NMainDialogUiElement>> mapRes;
    std::function<void(const OrderedMap<FaceElementTypes, bool>&)> callBack;
    bool isFailDestroyObj = false;
    OrderedMap<FaceElementTypes, bool> useFaceTransMap;  // which of them stand where the bar has a place for them
};

// Which counters the bar has. It answers during the send.
struct CheckFaceElementExist : NGameEventBaseNoDefaultCreate<CheckFaceElementExist> {
    using Answer = OrderedMap<FaceElementTypes, bool>;
    std::vector<FaceElementTypes> checkFaceElementTypeList;
    std::function<void(const Answer&)> callBack;

    static CheckFaceElementExist Create(std::vector<FaceElementTypes> types,
                                        std::function<void(const Answer&)> answer) {
        return {{}, std::move(types), std::move(answer)};
    }
    // Of one counter; no answer when the bar doesn't know it.
    static CheckFaceElementExist Create(FaceElementTypes type, std::function<void(bool)> answer) {
        return Create(std::vector{type}, [type, answer = std::move(answer)](const Answer& all) {
            if (const auto has = all.Find(type)) answer(*has);
        });
    }
};

// A popup has opened: the counters that it names lie above it now, and everything else makes room. For one that lies on
// another (needMainDialogAction is false), nothing but those counters changes.
struct PlayFaceElementAnimationWhenUIOpen : NGameEventBase<PlayFaceElementAnimationWhenUIOpen> {
    FaceElementTypes exceptType = FaceElementTypes::None;
    bool needMainDialogAction = false;
};
// It has closed, and all comes back.
struct PlayFaceElementAnimationWhenUIClose : NGameEventBase<PlayFaceElementAnimationWhenUIClose> {
    FaceElementTypes exceptType = FaceElementTypes::None;
    bool needMainDialogAction = false;
};
// The main screen shows its own counters of these types again: those above the popup are gone.
struct ActiveMainDialogElements : NGameEventBase<ActiveMainDialogElements> {
    FaceElementTypes exceptType = FaceElementTypes::None;
};
// No counter lies above the dialogs any more.
struct InterruptFaceElementAnimation : NGameEventBase<InterruptFaceElementAnimation> {};
