/*
 * Collects the toggles below it and reports the chosen one by its place in `Toggles`. When a
 * toggle goes on, its listener calls Tell, which looks up the current index and calls both
 * callbacks. `listeners[i]` belongs to `Toggles[i]`, so RefreshGroup rebuilds the two together.
 */
#include "ui/widgets/TabControl.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Toggle.h"

DESCRIBE(TabControl) {
    OPTIONAL_FIELD(Content);
    FIELD(DefaultIndex);
}

void TabControl::OnWake() {
    if (!Content) Content = GetComponent<ToggleGroup>();
    RefreshGroup();
}

void TabControl::RefreshGroup() {
    // The old listeners go first, or a toggle that stays would tell each change twice.
    for (size_t i = 0; i < Toggles.size(); ++i)
        if (Toggles[i]) Toggles[i]->onChanged.Remove(listeners[i]);
    listeners.clear();
    isFilled = true;
    Toggles = sceneObject().GetComponentsInChildren<Toggle>(true);  // those below it wake after it
    // Drops a toggle if it or an object between it and this one is switched off. This object
    // itself is not asked, so the tabs are also found while it is hidden.
    std::erase_if(Toggles, [this](const auto& toggle) {
        for (Ref<SceneObject> at = &toggle->sceneObject(); at != &sceneObject(); at = at->Parent())
            if (!at->IsActiveSelf()) return true;
        return false;
    });
    for (const auto& toggle : Toggles)
        if (!toggle->group) toggle->group = Content;
    // The chosen one first: a group keeps its last one on.
    if (const auto chosen = At(DefaultIndex)) chosen->SetOn(true);
    // The default tab went on before these listeners were added, so that choice calls neither
    // callback.
    for (const auto& toggle : Toggles) {
        if (toggle != At(DefaultIndex)) toggle->SetOn(false);
        listeners.push_back(toggle->onChanged.Add(Bind(this, [this](bool isOn) {
            if (isOn) Tell();
        })));
    }
}

Ref<Toggle> TabControl::At(int index) const {
    return index >= 0 && index < static_cast<int>(Toggles.size()) ? Toggles[index] : Ref<Toggle>();
}

int TabControl::CurrentIndex() const {
    for (size_t i = 0; i < Toggles.size(); ++i)
        if (Toggles[i] && Toggles[i]->IsOn()) return static_cast<int>(i);
    return -1;
}

void TabControl::Tell() const {
    const int index = CurrentIndex();
    const Ref<Toggle> toggle = At(index);
    const auto itemChanged = SelectItemChanged;  // the first call may close the dialog
    if (SelectChanged) SelectChanged(index);
    if (itemChanged) itemChanged(toggle);
}

void TabControl::SetSelect(int index) {
    if (!isFilled) return LogError("[TabControl] Toggles is null");
    if (Toggles.empty())
        return LogWarning("[TabControl] index is out of range:{0}/{1}", index, static_cast<int>(Toggles.size()));
    // An index out of range falls back to the first tab.
    const Ref<Toggle> toggle = At(index) ? At(index) : Toggles.front();
    // Setting a toggle that is already on would bring no change, so the callbacks are called
    // directly.
    if (toggle->IsOn())
        Tell();
    else
        toggle->SetOn(true);
}

void TabControl::HideTab(int index, int defaultIndex) {
    const Ref<Toggle> hidden = At(index);
    if (!hidden) return;
    if (const auto other = At(defaultIndex); other && index == CurrentIndex()) other->SetOn(true);
    // The hidden toggle stays in `Toggles`, so the other tabs keep their numbers until the next
    // RefreshGroup.
    hidden->sceneObject().SetActive(false);
}

void TabControl::ShowTab(int index) {
    if (const Ref<Toggle> shown = At(index)) shown->sceneObject().SetActive(true);
}
