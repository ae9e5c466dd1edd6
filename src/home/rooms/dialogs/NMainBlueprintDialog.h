#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// The plan of the player's room, and what it can become. It stays for as long as it takes to unroll.
class NMainBlueprintDialog : public NGameDialogBase {
    DESCRIBED(NMainBlueprintDialog, NGameDialogBase)

public:
    static bool Open();  // false, and it stays closed, when the room on the screen has no plans, or they are to come

private:
    Ref<Image> imgBg0, imgBg1;  // the second comes up over the first
    double openTime = 0;

    void OnStart() override;
    void OnClose() override;
};

// Tells for a moment which room this is.
class NMainRoomShowNameDialog : public NGameDialogBase {
    DESCRIBED(NMainRoomShowNameDialog, NGameDialogBase)

public:
    void Init();

private:
    static constexpr float DelayTime = 2;
    Ref<Text> RoomTitle;

    bool LetsTipsPop() const override { return true; }
};
