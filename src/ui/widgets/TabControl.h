#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"

class Toggle;
class ToggleGroup;

// Knows which of the tabs below it is chosen, by its number. The piece Tabs is one.
class TabControl : public Component {
    DESCRIBED(TabControl, Component)

public:
    std::function<void(int index)> SelectChanged;
    std::function<void(const Ref<Toggle>&)> SelectItemChanged;

    void RefreshGroup();  // after tabs came or left: takes those that are shown, and chooses the default one
    void SetSelect(int index);
    int CurrentIndex() const;                   // -1: none
    void HideTab(int index, int defaultIndex);  // the other one is chosen if it was this
    void ShowTab(int index);

private:
    Ref<ToggleGroup> Content;  // none: that of its own object
    std::vector<Ref<Toggle>> Toggles;
    int DefaultIndex = 0;
    std::vector<int> listeners;  // of each toggle
    bool isFilled = false;

    void OnWake() override;
    Ref<Toggle> At(int index) const;
    void Tell() const;
};
