#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"

class Text;

// A choice from a list that opens under the field.
class Dropdown : public Selectable, public PointerClickHandler {
    DESCRIBED(Dropdown, Selectable)

public:
    Dropdown() { pressDepth = 0; }

    Ref<Text> caption;        // shows the choice
    Ref<SceneObject> list;    // hidden while it is closed
    Ref<SceneObject> option;  // a hidden button with a text, in the place where its copies are to stand

    const std::vector<std::string>& Options() const { return options; }
    void Add(const std::vector<std::string>& texts);
    void Clear();  // then nothing is chosen

    int GetValue() const { return value; }  // -1: none
    void SetValue(int index);
    Listeners<int> onChanged;

    void Open();
    void Close();
    bool IsOpen() const { return list && list->IsActiveSelf(); }

    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnEnabled() override;
    void OnLateUpdate() override;

private:
    std::vector<std::string> options;
    int value = -1;
    std::vector<Ref<SceneObject>> shown;
    void Show();
};
