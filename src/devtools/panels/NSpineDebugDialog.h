#pragma once

#include <vector>

#include "ui/dialogs/NGameDialogBase.h"

class Dropdown;
class InputField;
class SkeletonPlayer;
class Text;
struct DebugLoadSpine;

// A template in the list: a tap shows its skeletons.
class NSpineDebugTemplateInfo : public NComponentBase {
    DESCRIBED(NSpineDebugTemplateInfo, NComponentBase)

public:
    void Init(const std::string& path);
    std::string Path() const;

private:
    Ref<Text> templatePath;
    void OnClick();
};

// Plays the skeletons of any template, in all their skins. The templates that have one are listed by the game's server,
// under /skeletons.
class NSpineDebugDialog : public NGameDialogBase {
    DESCRIBED(NSpineDebugDialog, NGameDialogBase)

public:
    static void Toggle();

private:
    // In the template
    Ref<Text> spineDescText;
    Ref<SceneObject> spineRootTrans, panelTemplate;
    Ref<NSpineDebugTemplateInfo> tempTemplateInfo;
    Ref<Dropdown> spineDropdown, spineSkinDropDown, spineAnimDropDown;
    Ref<InputField> inputField;

    struct Listed {
        std::string key;
        Ref<Component> component;
        SkeletonPlayer* player;  // the same
    };
    Ref<SceneObject> loadSpineSceneObj;
    std::vector<Listed> _skeletonComponents;
    std::vector<Ref<NSpineDebugTemplateInfo>> templateInfos;

    void OnStart() override;

    // Its buttons
    void OnClickLoadList();
    void OnClickSearchButton();
    void OnClickLoadTemplate();
    void OnClickHideTemplatePanel();
    void OnClickRemoveLoadTemplate() { ResetSpineInfo(); }
    void OnClickLoadSpineAnim();

    Routine Request(std::string address);
    void RefreshDialogList(const std::vector<std::string>& paths);
    void LoadSpineTemplate(const std::string& path);
    void Show(const std::string& path, Ref<SceneObject> made);
    void ResetSpineInfo();
    void FindTemplate(SceneObject& object, bool isRoot, const std::string& rootName);
    void FindSceneObjectInfo(SceneObject& object, const std::string& rootName);
    void UpdateSpineUi();
    void UpdateSpineSkinAndAnimDropDown();
    SkeletonPlayer* Chosen() const;  // none when it is gone, or there never was one
};
