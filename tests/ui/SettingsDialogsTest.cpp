// What the settings lead to: the languages and the help.
#include "GameDialogs.h"
#include "engine/ui/Text.h"
#include "runtime/NGameSettings.h"
#include "ui/PromptEvents.h"
#include "ui/help/NMainFaqsDialog.h"

struct SettingsDialogs : GameDialogs {};

TEST_F(SettingsDialogs, ALanguageIsChosenByItsButton) {
    NGameSettings::Instance()->SetCurrentLanguage("EN");
    int tips = 0;
    const auto listener = NEventManager::Instance()->Listen<PromptShowTip>([&](const PromptShowTip&) { ++tips; });
    ui->PushDialog("Main_Language_Dialog");
    Wait(0.5);
    // Choosing the current language changes nothing, and the dialog stays open. The single tip
    // counted at the end therefore belongs to "DE".
    Tap("EN");
    EXPECT_EQ(ui->GetDialogDepth(), 1) << "it is the language already";
    Tap("DE");
    Wait(0.5);
    EXPECT_EQ(NGameSettings::Instance()->currentLanguage(), "DE");
    EXPECT_EQ(ui->GetDialogDepth(), 0);
    EXPECT_EQ(tips, 1);
}

TEST_F(SettingsDialogs, TheHelpShowsWhatBelongsTogether) {
    // Makes one row of the help table. The festival stays empty unless it is given.
    const auto row = [](const char* id, const char* group, const char* type, const char* text,
                        const char* festival = "") {
        return Row{{"ID", id}, {"FAQ_GROUP", group}, {"TYPE", type}, {"TEXT", text}, {"FESTIVAL_FAQ", festival}};
    };
    // Fills the placeholder {3} in the answer below. There is no row 4, so {4} stays in the text
    // as it is.
    SetRows("faqs_config", {{{"ID", "3"}, {"TEXT", "coins"}}});
    // The groups are shown by number, not in the order of the rows: 5, 10, then 20. Group 30
    // belongs to a festival that is not on, and group 40 has a question without an answer, so both
    // are left out. Of the two questions in group 20 the first one counts.
    SetRows("faqs", {row("1", "20", "Q", "Where?"), row("2", "20", "A", "{3} and {4}"), row("3", "10", "T", "Home"),
                     row("4", "30", "T", "Winter", "winter"), row("5", "40", "Q", "No answer"),
                     row("7", "5", "Q", "Who?"), row("8", "5", "A", "You!"), row("6", "20", "Q", "Twice")});
    const LogCapture log;
    ui->PushDialog<NMainFaqsDialog>("Main_Faqs_Dialog")->Init();
    std::string shown;
    for (const auto& text :
         ui->GetTop()->GetComponent<NMainFaqsDialog>()->sceneObject().GetComponentsInChildren<Text>())
        shown += text->GetText() + "|";
    EXPECT_EQ(shown, "Who?|You!|Home|Where?|coins and {4}|Help|");
    // A line about group 30 may appear, but only as information, since a festival that is not on
    // is nothing wrong. Group 40 and the second question must be in the log.
    for (const auto& line : log.lines)
        if (line.text == "<FAQ> Invalid FAQ Group 30!") EXPECT_EQ(line.kind, LogKind::Info) << "it is not winter";
    EXPECT_TRUE(log.Has("<FAQ> Invalid FAQ Group 40!"));
    EXPECT_TRUE(log.Has("<FAQ> In FAQ Group 20, There Exist Multiple Q-Type Entries."));
}
