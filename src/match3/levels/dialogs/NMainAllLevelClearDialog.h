#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Text;

// Praises the player for all levels, and tells what he can do next: decorate, or wait for new ones.
class NMainAllLevelClearDialog : public NGameDialogBase {
    DESCRIBED(NMainAllLevelClearDialog, NGameDialogBase)

public:
    // Setting: the number of rooms for all of which the player was told that he has coins enough.
    static constexpr const char* KEY_SHOW_ALL_MAIN_FUR_COIN_COMPLETE = "show_all_main_fur_coin_complete";

private:
    void OnStart() override;

    Ref<Text> content;
};
