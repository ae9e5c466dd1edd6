/*
 * Declares a dialog that takes its data once through Init and then runs on delays and frame
 * updates.
 */
#pragma once

#include <optional>

#include "core/text/NumberAnim.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "userdata/shop/NPiggyBankData.h"

// After a won level: the piggy bank gets its share, and closes again by itself.
class NM3SavingPot : public NGameDialogBase {
    DESCRIBED(NM3SavingPot, NGameDialogBase)

public:
    void Init(const BankSavingState& saved) { savingState = saved; }

private:
    Ref<ClipPlayer> transPiggyBank;
    Ref<SceneObject> transEarnings, transPiggyBankFullObject;
    Ref<Text> txtCurrencyCount, txtEarningCount;

    // Empty until Init; OnStart closes the dialog if it still is.
    std::optional<BankSavingState> savingState;
    // Both are empty until Count fills them, so OnUpdate tests each one first.
    std::optional<NumberAnim> pigBankCurrencyAnim, pigBankEarningAnim;

    void OnStart() override;
    void OnUpdate() override;
    void ShowSaving();
    void Leave();
    static void Count(std::optional<NumberAnim>& anim, Text& label, int from, int to);
};
