#pragma once

#include "tables/TextTables.h"
#include "ui/dialogs/NGameDialogBase.h"

class Text;

// A question and its answer.
class NMainFaqsItem : public NComponentBase {
    DESCRIBED(NMainFaqsItem, NComponentBase)

public:
    void Init(TableRow<NTableFaqs> questionEntry, TableRow<NTableFaqs> answerEntry);

private:
    Ref<SceneObject> QuestionObj, AnswerObj;
    Ref<Text> QuestionTxt, AnswerTxt;
};

// What belongs to one title.
class NMainFaqsGroup : public NComponentBase {
    DESCRIBED(NMainFaqsGroup, NComponentBase)

public:
    void Init(TableRow<NTableFaqs> titleEntry);
    void AddItem(TableRow<NTableFaqs> questionEntry, TableRow<NTableFaqs> answerEntry);

private:
    Ref<SceneObject> TitleObj, ItemParent;
    Ref<Text> TitleTxt;
    Ref<NMainFaqsItem> ItemTemplate;  // hidden
};

// What players often ask, from the tables "faqs" and "faqs_config". Its caller runs `Init`.
class NMainFaqsDialog : public NGameDialogBase {
    DESCRIBED(NMainFaqsDialog, NGameDialogBase)

public:
    void Init();

private:
    Ref<SceneObject> ItemParent;
    Ref<NMainFaqsGroup> ItemTemplate;  // hidden
};
