#pragma once

#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/UserDataProps.h"

class NRoomData;
class RoomPicture;
class Text;

// The main screen: the player's room, and over it what he has and where he can go.
class NMainDialog : public NGameDialogBase {
    DESCRIBED(NMainDialog, NGameDialogBase)

public:
    void SetRoom(const NRoomData& room);

private:
    Ref<RoomPicture> room;
    Ref<Text> level, playLevel;

    void OnStart() override;
    void OnLevel(const UserDataProps::Level& event);
    void OnMatch3();
    void OnSettings();
};
