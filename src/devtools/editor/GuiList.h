#pragma once

#include <optional>
#include <string>
#include <vector>

namespace NMatch3Editor {

// What a palette, a row of tabs or a list of goals offers. One entry is the current one, and any may be selected.
// Whoever draws it writes the choice back.
template <class T>
class GuiList {
public:
    struct Item {
        std::string name;     // the label
        std::string meaning;  // of the label, in English
        T id{};
        bool selected = false;
        std::string value{};         // a count, a colour, a level
        std::optional<int> given{};  // a goal's number that its file has and the board has not

        // Who chooses a goal anew wants the number that the board gives it.
        void Select(bool isOn) {
            selected = isOn;
            if (!isOn) given.reset();
        }
    };

    GuiList() = default;
    GuiList(std::initializer_list<Item> entries) {
        for (const auto& entry : entries) Add(entry.name, entry.id, entry.selected, entry.value, entry.meaning);
    }
    void Add(std::string name, T id, bool selected = false, std::string value = {}, std::string meaning = {}) {
        names.push_back(name);
        items.push_back({std::move(name), std::move(meaning), std::move(id), selected, std::move(value)});
    }

    int currentIndex = 0;
    std::vector<std::string> names;  // of the items, as a toolbar takes them
    std::vector<Item> items;

    int count() const { return static_cast<int>(items.size()); }
    const T& GetId() const { return GetId(currentIndex); }
    const T& GetId(int index) const { return items.at(index).id; }
    bool IsSelected(int index) const { return items.at(index).selected; }
    const std::string& GetValue(int index) const { return items.at(index).value; }
    Item& GetItem(int index) { return items.at(index); }
    const Item& GetItem(int index) const { return items.at(index); }
};

}  // namespace NMatch3Editor
