#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Button;
class Text;

// One of several texts, with a button to the next and one to the one before.
class CollectionControl : public Component {
    DESCRIBED(CollectionControl, Component)

public:
    std::function<void(int index)> OnValueChanged;  // also when the same one is chosen again

    void Init(std::vector<std::string> values, int defaultIndex);
    void SetIndex(int index) { UpdateValue(index); }
    int Index() const { return _index; }
    std::string Value() const;  // what it shows

private:
    Ref<Text> TxtStatus;
    Ref<Button> BtnPrev, BtnNext;
    std::vector<std::string> Values;
    int _index = 0;

    void OnNext() { UpdateValue(_index + 1); }
    void OnPrev() { UpdateValue(_index - 1); }
    void UpdateValue(int index);
};
