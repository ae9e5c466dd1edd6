#pragma once

#include "core/bus/NLogicBase.h"
#include "engine/base/Found.h"
#include "runtime/GameEvents.h"
#include "userdata/UserDataEvents.h"

class NMainDialog;
class NRoomData;

// Owns the home on the screen: which room is shown, and the main dialog over it.
class NGameHomeLogic : public NLogicBase {
    DESCRIBED(NGameHomeLogic, NLogicBase)

public:
    static Found<NRoomData> GetRoomData();  // the room that the player was in last
    Ref<NMainDialog> GetMainDialog() const { return _mainDialog; }
    void EnterHome();

private:
    Ref<NMainDialog> _mainDialog;
    bool _hasHomeEverLoaded = false;

    void registerEvents() override;
    void OnUserDataLoaded(const UserDataLoaded&);
    void OnGameToHome(const GameToHome& event);
};
