/*
 * Shows earned currency going into the piggy bank as a timed chain of clips and running numbers,
 * with no input from the player. Init has to store a state before OnStart reads it, or the dialog
 * closes at once. A bank that was already full plays a single clip, while any other goes through
 * ShowSaving, which schedules the two counts. Both ways end in Leave, and OnUpdate moves the
 * numbers that Count has set up.
 */
#include "match3/levels/dialogs/NM3SavingPot.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NM3SavingPot) {
    FIELD(transPiggyBank);
    FIELD(transEarnings);
    FIELD(transPiggyBankFullObject);
    FIELD(txtCurrencyCount);
    FIELD(txtEarningCount);
}

SAMPLE(M3_Saving_Pot_Dialog) {
    NUIManager::Instance()->PushDialog<NM3SavingPot>(name)->Init({.beforeCurrency = 240, .afterCurrency = 251});
}
SAMPLE(M3_Saving_Pot_Dialog, full) {
    NUIManager::Instance()->PushDialog<NM3SavingPot>(name)->Init({600, 600, true, true});
}

void NM3SavingPot::OnStart() {
    if (!savingState) return CloseDialog();
    const auto& [before, after, wasFull, isFull] = *savingState;
    txtCurrencyCount->SetText("x" + std::to_string(before));
    txtEarningCount->SetText("x" + std::to_string(after - before));
    transEarnings->SetActive(!isFull);
    transPiggyBankFullObject->SetActive(wasFull);
    PlaySound(wasFull  ? "ui_piggy_bank_game_end_is_full"
              : isFull ? "ui_piggy_bank_game_end_fill_to_full"
                       : "ui_piggy_bank_game_end_fill");
    if (!wasFull) return ShowSaving();
    transPiggyBank->Play("game_level_complete_saving");
    BehaviourExt::Delay(*this, 3.4f, [this] { Leave(); });
}

void NM3SavingPot::ShowSaving() {
    transPiggyBank->Play("game_level_complete_saving_1");
    const auto& [before, after, wasFull, isFull] = *savingState;
    // With 240 before and 251 after, the earning runs from 11 down to 0 at 2.2 s, and the total
    // from 240 up to 251 at 3.5 s.
    BehaviourExt::Delay(*this, 2.2f,
                        [this, saved = after - before] { Count(pigBankEarningAnim, *txtEarningCount, saved, 0); });
    BehaviourExt::Delay(*this, 3.5f, [this, before = before, after = after, isFull = isFull] {
        Count(pigBankCurrencyAnim, *txtCurrencyCount, before, after);
        if (isFull) transPiggyBank->Play("game_level_complete_saving_full");
        // Counted from the start of ShowSaving, Leave comes after 5.3 s, or after 6.3 s when the
        // bank has just become full.
        BehaviourExt::Delay(*this, isFull ? 2.8f : 1.8f, [this] { Leave(); });
    });
}

void NM3SavingPot::Leave() {
    transEarnings->SetActive(false);
    constexpr const char* clip = "game_level_complete_saving_close";
    transPiggyBank->Play(clip);
    // The dialog stays for the length of the clip, so that closing does not cut it off.
    BehaviourExt::Delay(*this, transPiggyBank->Length(clip), [this] { CloseDialog(); });
}

void NM3SavingPot::Count(std::optional<NumberAnim>& anim, Text& label, int from, int to) {
    // Replaces an earlier run, so that the number starts at `from` again; it then moves only
    // through OnUpdate.
    anim.emplace(NumberAnim::IncType::VALUE, "x#,##0", 0, 4294967295.0, from);
    anim->SetSpeed(1);
    anim->AddUIText(&label);
    anim->ChangeTo(to);
}

void NM3SavingPot::OnUpdate() {
    if (pigBankCurrencyAnim) pigBankCurrencyAnim->Update();
    if (pigBankEarningAnim) pigBankEarningAnim->Update();
}
