#pragma once

#include <functional>

#include "ads/AdEvents.h"
#include "core/bus/NComponentBase.h"

class Button;

// A button for a rewarded video, which is shown while there is one:
//
//     <NRvComp rvType="gem" rvGo="#watch" button="#watch"> <GoButton id="watch" text="Watch"/> </NRvComp>
//
// `isInRoom`: it stands in a room, and goes with the marks of its furniture.
class NRvComp : public NComponentBase {
    DESCRIBED(NRvComp, NComponentBase)

public:
    // In the template, or set by its owner
    Ref<SceneObject> rvGo;  // what is shown
    RvType rvType = RvType::gem;
    bool isInRoom = false;
    std::function<bool()> outerLogicCheck;  // its owner may have reasons of his own to hide it

    void OnClicked();
    void OnUpdateInfo() { CheckRvAvailability(); }

private:
    Ref<Button> button;

    bool m_available = false, m_allRoomUisHidden = false, isDecorateMode = false;

    void OnWake() override;
    void OnStart() override;
    void ListenInRoom();
    void CheckRvAvailability();
    bool getAvailability(bool rvAvailable) const;
    void SetAvailability(bool isAvailable);
    RvExtra GetExtra() const { return {.fromClickIcon = rvType == RvType::gem}; }
};
