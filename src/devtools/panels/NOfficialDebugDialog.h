/*
 * Declares a panel whose buttons each run one member function, with a single text field that
 * serves the level.
 */
#pragma once

#include "devtools/panels/DebugDialog.h"

// Changes the save while the game runs.
class NOfficialDebugDialog : public DebugDialog {
    DESCRIBED(NOfficialDebugDialog, DebugDialog)

public:
    static Ref<NOfficialDebugDialog> Load();  // hidden
    void OnShow();                            // comes or goes

private:
    Ref<SceneObject> root;
    // What the field last reported, as typed; SetLevel parses it when its button is tapped.
    std::string levelText;

    void OnWake() override;
    void AddButton(const std::string& text, void (NOfficialDebugDialog::*action)());
    void SetLevel();
    void AddCoin();
    void AddCredit();
    void ClearRoom();
    void DecorateRoom();
    void NewUser();
};
