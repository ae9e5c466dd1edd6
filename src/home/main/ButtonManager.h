#pragma once

#include <string>
#include <vector>

#include "core/records/OrderedMap.h"
#include "home/main/NMainDialog.h"

// The buttons of features at one position of the main screen. Each is made once the player has come to its level and
// somebody has built it: "Nodes/<name>". Those for which there is no room go into a container, if there is one.
class ButtonManager {
public:
    virtual ~ButtonManager() = default;

    void RegisterRoot(const NMainDialog::ButtonPlace& at) { place = at; }
    void RegisterButton(const std::string& buttonName, int level);  // below 0: never
    void ChangeLevel(const std::string& buttonName, int level);
    int GetLevel(const std::string& buttonName) const;  // 1 for an unknown one
    Ref<SceneObject> FindButtonByName(const std::string& buttonName) const;
    bool IsDisplayed(const std::string& buttonName) const;  // not in the container

    std::vector<std::string> LoadButtons(int playerLevel);  // the new ones
    void ClearButtons();
    void ShowAll();  // also those that have nothing to offer now, until they look again; for developers
    void CheckArrangement(bool force);
    virtual void Rearrange();
    void UpdateNotifyMark();

protected:
    struct Entry {
        int level = 0;
        Ref<SceneObject> button;
        bool wasActive = false;  // when last looked at
    };
    OrderedMap<std::string, Entry> entries;
    std::vector<std::string> order;  // in which they stand; others stay where they are
    NMainDialog::ButtonPlace place;

    virtual int MaxContainNum() const { return 4; }
    virtual void Organize();
    std::vector<Ref<SceneObject>> ActiveButtons() const;  // but for that of members, which never moves
    bool IsInRow(const SceneObject& button) const;        // or in the container, and not on its way in

private:
    bool _stable = true;  // the last change was followed by a second look

    bool HasChanged();
};

// The left edge has no container: what doesn't fit vanishes.
class LeftButtonManager : public ButtonManager {
    int MaxContainNum() const override { return 5; }
    void Organize() override;
};

// Events that end first stand first.
class TopRightButtonManager : public ButtonManager {
    void Rearrange() override;
};
