#pragma once

#include <string>
#include <vector>

#include "ui/dialogs/NGameDialogBase.h"

class Button;

// The player chooses the language of the game.
class NMainLanguageDialog : public NGameDialogBase {
    DESCRIBED(NMainLanguageDialog, NGameDialogBase)

private:
    std::vector<Ref<Button>> languageButtons;  // named by their codes

    void OnWake() override;
    void OnLanguage();
};
