#pragma once

#include <utility>
#include <vector>

#include "core/records/OrderedMap.h"
#include "devtools/panels/DebugDialog.h"
#include "engine/base/Log.h"

// The values that the game tells developers, the last error, and tools in groups, each with a tab. Others add theirs.
class NCommonDebugDialog : public DebugDialog {
    DESCRIBED(NCommonDebugDialog, DebugDialog)

public:
    NESTED_ENUM(ItemGroup, None = 1, Default = 2, Group2 = 4, Group3 = 8, Group4 = 16, Group5 = 32, Group7 = 128,
                GroupExplore = 256)

    static Ref<NCommonDebugDialog> Load();  // hidden, but for errors
    void OnShow();                          // comes or goes

    SceneObject& AddButton(const std::string& text, std::function<void()> callback, ItemGroup group);
    SceneObject& AddInputField(OnText callback, const std::string& placeholderText, ContentType type, ItemGroup group,
                               const std::string& value);
    SceneObject& AddInputFieldAndButton(const std::string& btnText, OnText inputCallback,
                                        std::function<void()> btnCallback, const std::string& placeholderText,
                                        ContentType type, ItemGroup group, const std::string& value);

    ItemGroup currentGroup() const { return static_cast<ItemGroup>(1 << _groupIndex); }
    void SelectGroup(ItemGroup group);

    void HandleException(const std::string& condition, const std::string& stackTrace, LogKind type);

private:
    struct DebugItem {
        std::string key;
        Ref<SceneObject> obj;
        ItemGroup group;
    };

    // In the template
    Ref<SceneObject> body;   // all but the error
    Ref<SceneObject> panel;  // the error
    Ref<Text> logLabel, systemLogLabel, currentTab;
    Ref<SceneObject> WidgetRoot, tabTemplate;

    OrderedMap<std::string, std::string> _logDict;
    bool isListOld = false;
    std::vector<DebugItem> _items;
    int _groupIndex = 0;
    int logListener = 0;

    void OnWake() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;
    void InitGroupAndTabs();
    void AddTab(const std::string& name, ItemGroup group);
    void AddTools();
    void SetGroup(ItemGroup group);  // shows what shares a flag with it
    void HandleWidget(ItemGroup group, SceneObject& object, const std::string& key);
    void UpdateDict();
    void OnCloseError();
};
