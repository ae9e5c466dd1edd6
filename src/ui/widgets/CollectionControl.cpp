/*
 * Steps through a list of texts and shows one of them. Init, SetIndex and both buttons all end in
 * UpdateValue, which limits the index, shows the text, switches the buttons and tells the listener
 * last, so that it finds the new state.
 */
#include "ui/widgets/CollectionControl.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

DESCRIBE(CollectionControl) {
    FIELD(TxtStatus);
    FIELD(BtnPrev);
    FIELD(BtnNext);
    FIELD(Values);
}

void CollectionControl::Init(std::vector<std::string> values, int defaultIndex) {
    Values = std::move(values);
    // Init may be called again: with the old listeners left in, one click would step twice.
    BtnPrev->onClick.Clear();
    BtnNext->onClick.Clear();
    BtnPrev->onClick.Add(Bind(this, [this] { OnPrev(); }));
    BtnNext->onClick.Add(Bind(this, [this] { OnNext(); }));
    UpdateValue(defaultIndex);
}

std::string CollectionControl::Value() const { return TxtStatus->GetText(); }

void CollectionControl::UpdateValue(int index) {
    // The old text and index stay.
    if (Values.empty()) return LogError("{0} has nothing to choose from", sceneObject().name);
    const int last = static_cast<int>(Values.size()) - 1;
    // Of 3 values, index 5 gives 2 and -1 gives 0: the ends don't wrap around.
    _index = std::clamp(index, 0, last);
    TxtStatus->SetText(Values[_index]);
    BtnPrev->isInteractable = _index > 0;
    BtnNext->isInteractable = _index < last;
    if (OnValueChanged) OnValueChanged(_index);
}
