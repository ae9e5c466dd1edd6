/*
 * Builds the list of questions and answers from table rows. The dialog sorts the rows by group
 * number and reads from each group at most one title, one question and one answer. A title opens a
 * new block on the screen, and the pairs that follow go into the block open at that time, so the
 * group numbers decide what lies under which title. Blocks and items are copies of hidden
 * templates, and their texts pass through Show, which also fills in references to other texts.
 */
#include "ui/help/NMainFaqsDialog.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainFaqsItem) {
    FIELD(QuestionObj);
    FIELD(QuestionTxt);
    FIELD(AnswerObj);
    FIELD(AnswerTxt);
}
DESCRIBE(NMainFaqsGroup) {
    FIELD(TitleObj);
    FIELD(TitleTxt);
    FIELD(ItemParent);
    FIELD(ItemTemplate);
}
DESCRIBE(NMainFaqsDialog) {
    FIELD(ItemParent);
    FIELD(ItemTemplate);
}

SAMPLE(Main_Faqs_Dialog) { NUIManager::Instance()->PushDialog<NMainFaqsDialog>(name)->Init(); }

using Entry = TableRow<NTableFaqs>;

template <class T>
static T& CopyOf(T& hidden, SceneObject& parent) {
    SceneObject& object = Template::Copy(hidden.sceneObject(), &parent);
    // The template is hidden, so its copy has to be switched on.
    object.SetActive(true);
    return *object.GetComponent<T>();
}

// Texts name others by their numbers: "You run out of {1}". An unknown number stays as it is.
static std::string Translate(std::string text) {
    for (size_t start = text.find('{'); start != text.npos; start = text.find('{', start + 1)) {
        const size_t end = text.find('}', start);
        int id = 0;
        // A brace without an end, or without a number inside, is left alone and the search goes on
        // behind it.
        if (end == text.npos || !ParseNumber(std::string_view(text).substr(start + 1, end - start - 1), id)) continue;
        const auto row = NTableManager::GetFaqsConfigByID(id);
        if (!row) continue;
        const std::string words = NLocalizationManager::Instance()->Translate(row->Text);
        text.replace(start, end + 1 - start, words);
        // Stops on the last inserted character, so that inserted words are not searched again. In
        // "Use {7} now" with "gold" for 7, `start` goes from 4 to 7 and the search resumes at 8.
        // For empty words it steps back by one, and the loop's + 1 makes up for that, even from 0.
        start += words.size() - 1;
    }
    return text;
}

static void Show(SceneObject& object, Text& label, Entry entry, const char* missing) {
    object.SetActive(static_cast<bool>(entry));
    if (!entry) return LogError(missing);
    // The label gets its localized text first; that text is then read back, because the references
    // stand in the translated words.
    NLocalizeLabel::SetText(&label, entry->Text);
    label.SetText(Translate(label.GetText()));
}

void NMainFaqsItem::Init(Entry questionEntry, Entry answerEntry) {
    Show(*QuestionObj, *QuestionTxt, questionEntry, "<FAQ> Initialize FAQ Item with a Null Question Entry!");
    Show(*AnswerObj, *AnswerTxt, answerEntry, "<FAQ> Initialize FAQ Item with a Null Answer Entry!");
}

void NMainFaqsGroup::Init(Entry titleEntry) {
    Show(*TitleObj, *TitleTxt, titleEntry, "<FAQ> Initialize FAQ Group with a Null Title Entry!");
    ItemTemplate->sceneObject().SetActive(false);
}

void NMainFaqsGroup::AddItem(Entry questionEntry, Entry answerEntry) {
    CopyOf(*ItemTemplate, *ItemParent).Init(questionEntry, answerEntry);
}

void NMainFaqsDialog::Init() {
    const std::string running = NFestivalHelper::CurrentRunningFestival(),
                      coming = NFestivalHelper::GetRecentFestivalIdThatNeedResource();
    std::vector<Entry> rows;
    for (const auto& row : NTableManager::GetFaqs().entries()) rows.emplace_back(&row);
    // Stable, so rows of one group keep the table's order and the first of each type wins.
    std::ranges::stable_sort(rows, {}, [](const Entry& row) { return row->FaqGroup; });

    ItemTemplate->sceneObject().SetActive(false);
    Ref<NMainFaqsGroup> group;
    // The inner loop advances `i`. It takes at least the row that gave the number, so each round
    // makes progress.
    for (size_t i = 0; i < rows.size();) {
        const int number = rows[i]->FaqGroup;
        Entry title, question, answer;
        for (; i < rows.size() && rows[i]->FaqGroup == number; ++i) {
            const Entry row = rows[i];
            const auto& festival = row->FestivalFaq;
            // Rows without a festival always count; the others only for one of the two festivals
            // fetched above.
            if (!festival.empty() && festival != running && festival != coming) continue;
            // Any type other than "T" and "Q" counts as an answer.
            Entry& place = row->Type == "T" ? title : row->Type == "Q" ? question : answer;
            if (place)
                LogError("<FAQ> In FAQ Group {0}, There Exist Multiple {1}-Type Entries.", number, row->Type);
            else
                place = row;
        }
        const bool hasItem = question && answer;
        // Accepted are a title alone, a question with its answer, and all three. A title with only
        // one half of a pair is refused as a whole, so later pairs stay under the previous title.
        if (!hasItem && (!title || question || answer)) {
            // Nothing was found only if the festival check skipped every row of the group, which
            // is normal and therefore no error.
            const bool isOutOfSeason = !title && !question && !answer;
            Log::Write(isOutOfSeason ? LogKind::Info : LogKind::Error, Format("<FAQ> Invalid FAQ Group {0}!", number));
            continue;
        }
        if (title || !group) {  // what comes before the first title has a group of its own
            group = &CopyOf(*ItemTemplate, *ItemParent);
            group->Init(title);
        }
        if (hasItem) group->AddItem(question, answer);
    }
}
