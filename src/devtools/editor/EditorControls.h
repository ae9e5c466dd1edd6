#pragma once

#include <functional>

#include "devtools/editor/GuiList.h"
#include "engine/draw/Sprite.h"
#include "engine/panels/Controls.h"

// The editor's lists as controls.
namespace NMatch3Editor {

// The entries in rows, the current one lit. `picture` finds what an entry looks like.
template <class T>
bool ChooseFrom(const char* id, GuiList<T>& list, int perRow = 0, float width = 0,
                std::function<Ref<Sprite>(const T&)> picture = nullptr) {
    const int before = list.currentIndex;
    const panels::Id entries(id);
    for (int i = 0; i < list.count(); ++i) {
        const auto& item = list.GetItem(i);
        const panels::Id entry(i);
        const panels::Option option{item.name, item.meaning, picture ? picture(item.id).Get() : nullptr};
        panels::StayInRow(i, width > 0 ? width : option.Width(), perRow);
        if (panels::Choice(option, i == before, width)) list.currentIndex = i;
    }
    return list.currentIndex != before;
}

// A button with a column of others below it that opens and closes. Answers the one that was chosen in this frame, or
// -1.
int PickFrom(const char* meaning, const std::string& label, int count, const std::function<std::string(int)>& entry,
             float width = 0);

// Two switches of which always one is on. `isFirst`: which.
bool ChooseBetween(const std::string& first, const std::string& second, bool& isFirst);

}  // namespace NMatch3Editor
