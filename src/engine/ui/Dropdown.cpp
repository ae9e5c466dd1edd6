/*
 * Keeps a list of texts with one chosen index and shows the choice in a caption. Opening makes a
 * row per text by copying the hidden option object; a click on a row closes the list and then sets
 * the value. Closing destroys the rows, so texts added while the list is open appear only at the
 * next opening. Add and Clear can change the choice without calling onChanged, which SetValue
 * does.
 */
#include "engine/ui/Dropdown.h"

#include "engine/template/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

DESCRIBE(Dropdown) {
    FIELD(caption);
    FIELD(list);
    FIELD(option);
    FIELD(options);
    FIELD(value);
}

void Dropdown::Add(const std::vector<std::string>& texts) {
    options.insert(options.end(), texts.begin(), texts.end());
    if (value < 0 && !options.empty()) value = 0;
    Show();
}

void Dropdown::Clear() {
    options.clear();
    value = -1;
    Close();
    Show();
}

void Dropdown::SetValue(int index) {
    // The size is cast before 1 is taken off, so no options give -1 instead of wrapping round.
    // With three options 7 becomes 2 and -5 becomes -1.
    index = std::clamp(index, -1, static_cast<int>(options.size()) - 1);
    if (index == value) return;
    value = index;
    Show();
    onChanged.Call(ClassName(), value);
}

void Dropdown::Show() {
    if (caption) caption->SetText(value >= 0 && value < static_cast<int>(options.size()) ? options[value] : "");
}

void Dropdown::OnEnabled() {
    Close();
    Show();
}

void Dropdown::Open() {
    if (!list || !option || IsOpen()) return;
    option->SetActive(false);
    for (int i = 0; i < static_cast<int>(options.size()); ++i) {
        SceneObject& copy = Template::Copy(*option, option->Parent().Get());
        shown.push_back(&copy);
        copy.name = options[i];
        if (const auto text = copy.GetComponentInChildren<Text>(true)) text->SetText(options[i]);
        if (const auto button = copy.GetComponentInChildren<Button>(true))
            button->onClick.Add(Bind(this, [this, i] {
                Close();
                SetValue(i);
            }));
        // Switched on last, once name, text and listener are in place.
        copy.SetActive(true);
    }
    if (!list->GetComponent<Canvas>()) {  // above all that comes after the field
        Canvas& canvas = list->AddComponent<Canvas>();
        canvas.sortingOrder = 1000;
        canvas.SetOverridesSorting(true);
    }
    list->SetActive(true);
    // OnLateUpdate closes the list when the selection lies outside field and list, so opening puts
    // it on the field.
    Pointers::Select(&sceneObject());
}

void Dropdown::Close() {
    for (const auto& row : shown)
        if (row) row->Destroy();
    shown.clear();
    if (list) list->SetActive(false);
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (!IsInteractable()) return;
    if (IsOpen())
        Close();
    else
        Open();
}

// A tap anywhere else closes it.
void Dropdown::OnLateUpdate() {
    if (!IsOpen()) return;
    const auto selected = Pointers::Selected();
    if (!selected || (!selected->IsBelow(sceneObject()) && !selected->IsBelow(*list))) Close();
}
