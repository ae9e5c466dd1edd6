/*
 * Loads templates by path and plays the skeletons found in them. A path comes from the input field
 * or from a tap on a list entry, which sends DebugLoadSpine; both end in LoadSpineTemplate. Once
 * the object arrives, Show puts it on stage, collects its skeletons and fills the dropdowns: first
 * the skeletons, then the skins and animations of the chosen one. The options of spineDropdown and
 * the entries of _skeletonComponents must keep the same order, because Chosen uses the one's index
 * in the other. The input field serves three ends: list address, search word and template path.
 */
#include "devtools/panels/NSpineDebugDialog.h"

#include <algorithm>

#include "devtools/DebugEvents.h"
#include "engine/animation/SkeletonImage.h"
#include "engine/animation/SkeletonRenderer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "engine/web/WebRequest.h"
#include "resources/NResourceLogic.h"
#include "resources/NResourceManager.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NSpineDebugTemplateInfo) {
    FIELD(templatePath);
    HANDLER(OnClick);
}

void NSpineDebugTemplateInfo::Init(const std::string& path) { templatePath->SetText(path); }
std::string NSpineDebugTemplateInfo::Path() const { return templatePath->GetText(); }
void NSpineDebugTemplateInfo::OnClick() { Send(DebugLoadSpine::Create(Path())); }

DESCRIBE(NSpineDebugDialog) {
    FIELD(spineDescText);
    FIELD(spineRootTrans);
    FIELD(panelTemplate);
    FIELD(tempTemplateInfo);
    FIELD(spineDropdown);
    FIELD(spineSkinDropDown);
    FIELD(spineAnimDropDown);
    FIELD(inputField);
    HANDLER(OnClickLoadList);
    HANDLER(OnClickSearchButton);
    HANDLER(OnClickLoadTemplate);
    HANDLER(OnClickHideTemplatePanel);
    HANDLER(OnClickRemoveLoadTemplate);
    HANDLER(OnClickLoadSpineAnim);
}

static constexpr const char* preview = "Spine_Debug_Dialog";
SAMPLE(Spine_Debug_Dialog) { NUIManager::Instance()->PushDialog(name); }

void NSpineDebugDialog::Toggle() {
    const auto dialogs = NUIManager::Instance();
    // Tries to close first; only when there was none to close does it open one.
    if (!dialogs->PopDialog(preview)) dialogs->PushDialog(preview);
}

void NSpineDebugDialog::OnStart() {
    StartRoutine(NResourceLogic::DiffCo(1, [](float) {}));  // a new player's game knows no events yet
    tempTemplateInfo->sceneObject().SetActive(false);
    // List entries know nothing of this dialog and reach it through the event.
    Listen<DebugLoadSpine>([this](const auto& event) { LoadSpineTemplate(event.templatePath); });
    spineDropdown->onChanged.Add(Bind(this, [this](int) { UpdateSpineSkinAndAnimDropDown(); }));
}

// --- The list -------------------------------------------------------------------------------------------------------

void NSpineDebugDialog::OnClickLoadList() { StartRoutine(Request(inputField->GetText())); }

// Takes the address by value, because the coroutine goes on after the caller's string is gone.
Routine NSpineDebugDialog::Request(std::string address) {
    const auto request = WebRequest::Get(address);
    request->Send();
    co_await request->Done();
    if (!request->IsGood()) {
        spineDescText->SetText(request->Error());
        co_return;
    }
    std::vector<std::string> paths;
    for (const auto line : Split(request->Text(), '\n')) {
        // The list ends at the first empty line, which is also what a final line break leaves
        // behind.
        if (line.empty()) break;
        paths.emplace_back(line);
    }
    // An empty answer leaves the old list in place.
    if (!request->Text().empty()) RefreshDialogList(paths);
}

void NSpineDebugDialog::RefreshDialogList(const std::vector<std::string>& paths) {
    for (const auto& info : templateInfos) info->sceneObject().DestroyNow();
    templateInfos.clear();
    ResetSpineInfo();
    SceneObject& source = tempTemplateInfo->sceneObject();
    for (const std::string& path : paths) {
        SceneObject& copy = Template::Copy(source, source.Parent().Get());
        const auto info = copy.GetComponent<NSpineDebugTemplateInfo>();
        info->Init(path);
        // The name is what follows the last slash: "a/b/Cat" gives "Cat". Without a slash, npos +
        // 1 wraps to 0 and the whole path is kept.
        copy.name = path.substr(path.rfind('/') + 1);
        // The source was hidden in OnStart, so each copy is switched on here.
        copy.SetActive(true);
        templateInfos.push_back(info);
    }
}

void NSpineDebugDialog::OnClickSearchButton() {
    // Both sides are lowered, and the whole path is searched, not just the name. An empty word is
    // found everywhere and brings back the full list.
    const std::string wanted = ToLower(inputField->GetText());
    for (const auto& info : templateInfos)
        info->sceneObject().SetActive(ToLower(info->Path()).find(wanted) != std::string::npos);
}

void NSpineDebugDialog::OnClickHideTemplatePanel() { panelTemplate->SetActive(!panelTemplate->IsActiveSelf()); }

// --- A template -----------------------------------------------------------------------------------------------------

void NSpineDebugDialog::OnClickLoadTemplate() { LoadSpineTemplate(inputField->GetText()); }

void NSpineDebugDialog::LoadSpineTemplate(const std::string& path) {
    // Clears the stage at once, but several loads may be under way together. Show clears it again,
    // so the one that arrives last stays.
    ResetSpineInfo();
    NResourceManager::CreateAsync<SceneObject>(
        path, Bind(this, [this, path](const Ref<SceneObject>& made) { Show(path, made); }));
}

void NSpineDebugDialog::Show(const std::string& path, Ref<SceneObject> made) {
    ResetSpineInfo();  // another one was quicker
    if (!made) return spineDescText->SetText(Format("加载{0}失败", path));
    made->SetParent(spineRootTrans.Get(), false);
    loadSpineSceneObj = made;
    if (const auto dialog = made->GetComponent<NGameDialogBase>()) dialog->Appear({});
    // Brings a template that sits off to the side back to the middle, and keeps its height.
    if (const auto rect = made->FindRect(); rect && rect->AnchoredPosition().x != 0)
        rect->SetAnchoredPosition({0, rect->AnchoredPosition().y});
    // The skeletons have to be collected before UpdateSpineUi, which makes the options from them.
    FindTemplate(*made, true, "");
    UpdateSpineUi();
    spineDescText->SetText(path);
}

void NSpineDebugDialog::ResetSpineInfo() {
    if (loadSpineSceneObj) loadSpineSceneObj->DestroyNow();
    // The entries hold plain pointers into the object just destroyed, so they must go with it.
    // With the list empty, Chosen returns null until the next template is in.
    _skeletonComponents.clear();
    for (const auto& dropdown : {spineDropdown, spineSkinDropDown, spineAnimDropDown}) dropdown->Clear();
}

// Each is known by its own name and that of its parent.
void NSpineDebugDialog::FindTemplate(SceneObject& object, bool isRoot, const std::string& rootName) {
    // Only the first call lists the object itself. Further down, the parent has already listed
    // each child before going into it, so doing it here would list it twice. In a tree A, B, C,
    // one under the other, the keys are "A", "A/B" and "B/C".
    if (isRoot) FindSceneObjectInfo(object, rootName);
    const std::string prefix = rootName.empty() ? object.name : rootName + "/" + object.name;
    for (int i = 0; i < object.ChildCount(); ++i) {
        FindSceneObjectInfo(object.Child(i), prefix);
        FindTemplate(object.Child(i), false, "");
    }
}

void NSpineDebugDialog::FindSceneObjectInfo(SceneObject& object, const std::string& rootName) {
    Listed found{rootName.empty() ? object.name : rootName + "/" + object.name, {}, nullptr};
    // An object with both kinds is listed once, as the image; one with neither is left out.
    if (const auto image = object.GetComponent<SkeletonImage>())
        found.component = image, found.player = image.Get();
    else if (const auto renderer = object.GetComponent<SkeletonRenderer>())
        found.component = renderer, found.player = renderer.Get();
    else
        return;
    const auto isTaken = [&] {
        return std::ranges::any_of(_skeletonComponents, [&](const Listed& other) { return other.key == found.key; });
    };
    // Each try adds to the key of the last one: a second "B/C" becomes "B/C_0", a third "B/C_0_1".
    // If ten tries find no free key, the skeleton is not listed.
    for (int i = 0; i < 10 && isTaken(); ++i) found.key += "_" + NumberText(i);
    if (!isTaken()) _skeletonComponents.push_back(std::move(found));
}

// --- A skeleton -----------------------------------------------------------------------------------------------------

SkeletonPlayer* NSpineDebugDialog::Chosen() const {
    // An index of -1, for no choice, becomes a huge number here and fails the check against the
    // size. The component's reference is tested too, as the plain pointer cannot tell whether its
    // object still lives.
    const auto index = static_cast<size_t>(spineDropdown->GetValue());
    return index < _skeletonComponents.size() && _skeletonComponents[index].component
               ? _skeletonComponents[index].player
               : nullptr;
}

void NSpineDebugDialog::UpdateSpineUi() {
    std::vector<std::string> keys;
    for (const Listed& found : _skeletonComponents) keys.push_back(found.key);
    spineDropdown->Add(keys);
    if (!keys.empty()) spineDropdown->SetValue(0);
    UpdateSpineSkinAndAnimDropDown();
}

void NSpineDebugDialog::UpdateSpineSkinAndAnimDropDown() {
    const SkeletonPlayer* player = Chosen();
    // With no skeleton chosen, the other two dropdowns stay as they are, which after
    // ResetSpineInfo means empty.
    if (!player || !player->GetSkeleton()) return;
    const auto list = [](Dropdown& dropdown, const auto& entries, const std::string& current) {
        std::vector<std::string> names;
        for (const auto& entry : entries) {
            // Lets one helper serve both lists: entries that turn into strings are taken as they
            // are, others by their name.
            if constexpr (std::is_convertible_v<decltype(entry), std::string>)
                names.push_back(entry);
            else
                names.push_back(entry.name);
        }
        dropdown.Clear();
        dropdown.Add(names);
        const auto found = std::ranges::find(names, current);
        // Selects what the player uses now, or -1 if that is not in the list; OnClickLoadSpineAnim
        // takes a negative value as no choice.
        dropdown.SetValue(found == names.end() ? -1 : static_cast<int>(found - names.begin()));
    };
    const Skeleton& skeleton = *player->GetSkeleton();
    list(*spineSkinDropDown, skeleton.skins, player->Skin());
    list(*spineAnimDropDown, skeleton.animations, player->Animation());
}

void NSpineDebugDialog::OnClickLoadSpineAnim() {
    SkeletonPlayer* player = Chosen();
    // An animation is required, a skin is not.
    if (!player || spineAnimDropDown->GetValue() < 0) return;
    const auto chosen = [](const Dropdown& dropdown) {
        return dropdown.Options()[static_cast<size_t>(dropdown.GetValue())];
    };
    if (spineSkinDropDown->GetValue() >= 0) player->SetSkin(chosen(*spineSkinDropDown));  // many have none
    // The skin is set first, then the pose goes back to the setup, so that nothing of the previous
    // animation is left when the new one starts.
    player->ResetToSetup();
    player->Play(chosen(*spineAnimDropDown), true);
    player->Advance(0);
}
