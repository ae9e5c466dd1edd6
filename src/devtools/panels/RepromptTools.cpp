/*
 * Puts an input field and a button for ChangeReprompt into the debug dialog. The button asks the
 * dialog on top, if it is one that continues or ends a level, for the reprompt with the typed
 * number, runs it, and lets it add its own input fields through AddField. The two callbacks share
 * one RowChoice, which keeps the number and those fields between presses.
 */
#include "devtools/panels/RepromptTools.h"

#include "devtools/DebugWidgets.h"
#include "devtools/panels/NCommonDebugDialog.h"
#include "match3/levels/dialogs/NM3EndGameDialog.h"
#include "match3/levels/dialogs/NM3GameContinueDialog.h"
#include "match3/levels/dialogs/Reprompt.h"

namespace {

constexpr auto group = NCommonDebugDialog::ItemGroup::Group7;

struct RowChoice : DebugWidgets {
    explicit RowChoice(NCommonDebugDialog& dialog) : dialog(dialog) {}

    NCommonDebugDialog& dialog;
    int confirmId = 1;
    std::vector<Ref<SceneObject>> fields;  // of the reminder on the screen

    void AddField(const std::string& name, const std::string& value,
                  std::function<void(const std::string&)> onEndEdit) override {
        SceneObject& field = dialog.AddInputField(std::move(onEndEdit), name, ContentType::IntegerNumber, group, value);
        field.SetActive(true);
        fields.emplace_back(&field);
    }

    void Change() {
        // The list is emptied before the new reprompt adds its fields, so those of the last one go
        // and only the new ones remain. A field that is already gone is skipped.
        for (const auto& field : std::exchange(fields, {}))
            if (field) field->Destroy();
        const auto top = NUIManager::Instance()->GetTop();
        Ref<Reprompt> reprompt;
        if (const auto more = top.As<NM3GameContinueDialog>())
            reprompt = more->ChangeReprompt(confirmId);
        else if (const auto end = top.As<NM3EndGameDialog>())
            reprompt = end->ChangeReprompt(confirmId);
        else
            return LogWarning("No level is ending");
        if (!reprompt) return LogWarning("Row {0} shows nothing here", confirmId);
        reprompt->DoReprompt();
        reprompt->BuildDebugDialogTool(*this);
    }
};

}  // namespace

void RepromptTools::AddTools(NCommonDebugDialog& dialog) {
    const auto choice = std::make_shared<RowChoice>(dialog);
    dialog.AddInputFieldAndButton(
        "ChangeReprompt",
        [choice](const std::string& text) {
            // Text that is no number gives row 0 instead of keeping the last one.
            if (!ParseNumber(text, choice->confirmId)) choice->confirmId = 0;
        },
        [choice] { choice->Change(); }, "confirmId", ContentType::IntegerNumber, group, "1");
}
