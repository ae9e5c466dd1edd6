/*
 * Makes the layers on which dialogs lie, picks the form of a template that fits the screen's shape
 * and keeps the layers inside the safe area. On waking the layers come first, then the shape; each
 * update compares the safe area with the last one. A dialog's name becomes a list of candidate
 * paths, which LoadFirst hands one by one to LoadTemplate; that one prefers the suffixed form and
 * picks the layer. Named then turns the made object into a dialog that knows its name and shape.
 * Nothing here puts a dialog on the stack.
 */
#include <cmath>

#include "core/scene/LayoutUtils.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"
#include "events/festival/NFestivalHelper.h"
#include "resources/NResourceManagerEx.h"
#include "sdk/NPlatformUtils.h"
#include "tables/EventTables.h"
#include "ui/dialogs/NUIManager.h"

// The layers of the stack, and the templates that lie on them.

DESCRIBE(UIResolution) {
    FIELD(name);
    FIELD(type);
    FIELD(minAspectRatio);
    FIELD(maxAspectRatio);
    FIELD(suffix);
}

DESCRIBE(NUIManager) {
    OPTIONAL_FIELD(contentTrans);
    OPTIONAL_FIELD(topUITrans);
    OPTIONAL_FIELD(loadingUITrans);
    OPTIONAL_FIELD(maskLayer);
    OPTIONAL_FIELD(transMaskLayer);
    FIELD(maskOpacity);
    FIELD(_uiResoutions);
    HANDLER(OnTouchBlankMask);
}

using Dialog = NUIManager::Dialog;

// Layers ----------------------------------------------------------------------------------------------------------

void NUIManager::OnWake() {
    MakeLayers();
    ChooseResolution();
}

void NUIManager::MakeLayers() {
    // The order matters: the content and top layers fall back to the parent of the mask, so the
    // mask must exist before them, and the loading layer falls back to the top one. When the mask
    // is made here its parent is this object, which then serves as content and top layer at once.
    if (!maskLayer) maskLayer = &SceneObject::Create("maskLayer", &sceneObject()).AddComponent<Image>();
    if (!transMaskLayer) transMaskLayer = &SceneObject::Create("transMaskLayer", &sceneObject());
    if (!contentTrans) contentTrans = maskLayer->sceneObject().Parent();
    if (!topUITrans) topUITrans = maskLayer->sceneObject().Parent();
    if (!loadingUITrans) loadingUITrans = topUITrans;
    transMaskLayer->SetActive(false);
    // What the scene left on the content layer is removed, except for the two masks, which may be
    // children of the same object. Counting down keeps the indices still to come valid even if a
    // child leaves the list at once.
    for (int i = contentTrans->ChildCount() - 1; i >= 0; --i) {
        SceneObject& child = contentTrans->Child(i);
        if (&child != &maskLayer->sceneObject() && transMaskLayer != &child) child.Destroy();
    }
    mask.Use(*maskLayer, maskOpacity);
}

void NUIManager::ChooseResolution() {
    // Without shapes the suffix stays empty and the type DEFAULT, just as when no range below
    // fits.
    if (_uiResoutions.empty()) return;
    const float ratio = Screen::Size().x / Screen::Size().y;
    // Both bounds belong to the range and the first fit wins, so where two ranges touch the
    // earlier entry gets the screen. A screen of 2048 by 1536 has the ratio 1.33 and fits a range
    // from 1.3 to 1.4.
    for (const UIResolution& shape : _uiResoutions)
        if (shape.minAspectRatio <= ratio && ratio <= shape.maxAspectRatio) {
            _currentUIResolution = shape.type;
            resolutionSuffix = shape.suffix;
            break;
        }
    LogInfo("[UIManager] use resolution {0}", ToText(_currentUIResolution));
}

// The window can be resized and the phone turned at any time.
void NUIManager::InitSafeArea() {
    const Rect pixels = NPlatformUtils::GetSafeArea();
    // Turns pixels into units of this rectangle. With 2000 pixels across and a rectangle 1000 wide
    // the factor is 0.5, so an inset of 120 pixels becomes 60 units. Without a rectangle pixels
    // count as units.
    const Vector2 units = rectTransfrom() ? rectTransfrom()->Size() / Screen::Size() : Vector2{1, 1};
    const Rect area{pixels.x * units.x, pixels.y * units.y, pixels.width * units.x, pixels.height * units.y};
    const auto isSame = [](float a, float b) { return std::abs(a - b) < 0.01f; };
    // This runs on each update, so differences below a hundredth of a unit count as none;
    // otherwise rounding could lay out the layers again each frame.
    if (isSame(area.x, _safeArea.x) && isSame(area.y, _safeArea.y) && isSame(area.Right(), _safeArea.Right()) &&
        isSame(area.Top(), _safeArea.Top()))
        return;
    // Stored first, because AdjustSafeArea reads it from the field.
    _safeArea = area;
    AdjustSafeArea();
}

void NUIManager::AdjustSafeArea() {
    if (!rectTransfrom()) return;
    // In a rectangle of 1000 by 500 with a safe area of 900 by 480 at (50, 20), `low` is (50, 20)
    // and `high` is (1000 - 50 - 900, 500 - 20 - 480) = (50, 0).
    const Vector2 all = rectTransfrom()->Size(), low{_safeArea.x, _safeArea.y},
                  high = all - low - _safeArea.Size();  // what is covered at the lower left and at the upper right
    // This object itself is left out even when it serves as a layer: its size is the measure for
    // the insets. A loading layer of its own is not inset either.
    for (const auto& layer : {contentTrans, topUITrans})
        if (auto* rect = layer == &sceneObject() ? nullptr : layer->FindRect()) {
            rect->Stretch();
            // The upper right corner has to move inwards, hence the minus sign.
            rect->SetOffsets(low, high * -1);
        }
    // The mask covers the whole screen, with a unit to spare on every side.
    mask.Cover(Vector2{-1, -1} - low, high + Vector2{1, 1});
}

Ref<SceneObject> NUIManager::CreateIntroMaskLayer() {
    // One layer serves all calls: the first makes it, later ones put it back under this object and
    // move it in the order of the children. After a failed load the reference stays empty, so the
    // next call tries again.
    if (!introMaskLayer) introMaskLayer = LoadTemplateToFront("Prefabs/Intro/IntroMaskLayer");
    if (introMaskLayer) {
        introMaskLayer->SetParent(&sceneObject(), false);
        introMaskLayer->SetSiblingIndex(sceneObject().ChildCount());
    }
    return introMaskLayer;
}

// Templates ---------------------------------------------------------------------------------------------------------

Ref<SceneObject> NUIManager::LoadTemplate(const std::string& path, DialogParentType parent, bool isTop,
                                          UIResolutionType* type) {
    // With the suffix "_Pad", "Dialogs/Main_Shop_Dialog_Pad" is taken if it exists, else the plain
    // path. When neither exists the result is empty and `type` stays untouched.
    const bool isFitting = !resolutionSuffix.empty() && Template::Exists(path + resolutionSuffix);
    if (!isFitting && !Template::Exists(path)) return {};
    // A dialog can itself ask for the top layer, which shows only on the built object; so
    // Instantiate gets a function instead of a layer. LOADING outranks both `isTop` and the
    // dialog's own wish.
    const auto findLayer = [&](SceneObject& built) {
        const auto dialog = built.GetComponent<NGameDialogBase>();
        const bool isUpper = isTop || parent == DialogParentType::ROOT || parent == DialogParentType::TOP ||
                             (dialog && dialog->isTopUI());
        return (parent == DialogParentType::LOADING ? loadingUITrans : isUpper ? topUITrans : contentTrans).Get();
    };
    const auto made = Template::Instantiate(isFitting ? path + resolutionSuffix : path, findLayer);
    if (made) LogInfo("[UIManager] load prefab {0}{1} done!", path, isFitting ? resolutionSuffix : "");
    // Tells which form was really taken: a plain template reports DEFAULT even on a screen that
    // has a suffix.
    if (type) *type = isFitting ? _currentUIResolution : UIResolutionType::DEFAULT;
    return made;
}

Ref<SceneObject> NUIManager::LoadFirst(const std::vector<std::string>& paths, DialogParentType parent, bool isTop,
                                       UIResolutionType* type) {
    // The order of the paths is their precedence. Paths without a template are passed over
    // silently; the warning comes after the last one has failed.
    for (const auto& path : paths)
        if (const auto made = LoadTemplate(path, parent, isTop, type)) return made;
    LogWarning("Dialog load {0} failed", paths.front().substr(paths.front().rfind('/') + 1));
    return {};
}

// In the folders of the running festival and of the events. With an event's name only in that one's.
static void AddEventPaths(std::vector<std::string>& paths, const std::string& file, const std::string& eventName = {}) {
    // A given name also stands in for the festival: "Snow" yields "Festival/Snow" + file, then
    // "Event/Snow" + file for an entry with that resource name. `file` begins with the slash that
    // joins it to the folder.
    const std::string festival = eventName.empty() ? NFestivalHelper::CurrentRunningFestival() : eventName;
    if (!festival.empty()) paths.push_back("Festival/" + festival + file);
    for (const auto& event : NTableManager::GetEvent().entries())
        if (!event.ResName.empty() && (eventName.empty() || eventName == event.ResName))
            paths.push_back("Event/" + event.ResName + file);
}

Dialog NUIManager::Named(Ref<SceneObject> made, const std::string& name, UIResolutionType type) {
    const Dialog dialog = made ? made->GetComponent<NGameDialogBase>() : Dialog();
    // The object already lies on its layer, so it has to be destroyed here; the caller gets an
    // empty result and could not remove it.
    if (made && !dialog) {
        LogError("the template {0} is no dialog", name);
        made->Destroy();
    }
    if (!dialog) return {};
    // For LoadDialog this is the name asked for, without folder or suffix, so lookups by name work
    // whichever form was loaded.
    dialog->_dialogName = name;
    dialog->_resolutionType = type;
    return dialog;
}

static DialogParentType LayerOf(const std::string& name, bool isTop) {
    // The first three names go to the loading layer in any case, the message dialog only when it
    // is wanted on top. The others get CONTENT, which LoadTemplate may still raise to the top
    // layer.
    const bool isLoading = name == "Main_Login_Dialog" || name == "Main_Festival_Login_Dialog" ||
                           name == "Main_Idfa_Request_Dialog" || (isTop && name == "Common_Message_text_Dialog");
    return isLoading ? DialogParentType::LOADING : DialogParentType::CONTENT;
}

// Where the template of a dialog may lie, in the order in which it is looked for.
static std::vector<std::string> PathsOf(const std::string& name, const std::string& eventName) {
    const std::string file = "/Dialogs/" + name;
    // Without an event "Dialogs/X" comes first. With the event "Snow" the list starts with
    // "Event/Snow/Dialogs/X" and ends with the plain "Dialogs/X". That event's path can occur
    // twice, which only repeats a lookup. `substr(1)` drops the leading slash.
    std::vector<std::string> paths{eventName.empty() ? file.substr(1) : "Event/" + eventName + file};
    AddEventPaths(paths, file, eventName);
    for (const char* folder : {"Pet/base", "Pet/Ota", "Brand"}) paths.push_back(folder + file);
    if (!eventName.empty()) paths.push_back(file.substr(1));  // the same for all events of its kind
    return paths;
}

Dialog NUIManager::LoadDialog(const std::string& name, bool isTop, const std::string& eventName) {
    UIResolutionType type = UIResolutionType::DEFAULT;
    const auto made = LoadFirst(PathsOf(name, eventName), LayerOf(name, isTop), isTop, &type);
    return Named(made, name, type);
}

// `name` is taken by value, since the routine goes on after the call that started it has returned.
Routine NUIManager::LoadDialogAsync(std::string name, std::shared_ptr<RoutineRetWrapper<Dialog>> result, bool isTop) {
    // It may lie in a bundle that is still closed.
    const auto isOpen = std::make_shared<bool>(false);
    // The flag is shared with the callback, so it stays valid even if the callback comes after the
    // routine has gone.
    NResourceManagerEx::Instance().PreloadResourcesForAssetNames(PathsOf(name, {}), [isOpen] { *isOpen = true; });
    // Even when the preload answers at once, a frame lies between request and result.
    co_await NextFrame();
    co_await Until([isOpen] { return *isOpen; });
    result->ret = LoadDialog(name, isTop);
}

Dialog NUIManager::LoadDialogWithFullName(const std::string& path, bool isTop) {
    UIResolutionType type = UIResolutionType::DEFAULT;
    const auto made = LoadFirst({path}, DialogParentType::CONTENT, isTop, &type);
    // "Event/Snow/Dialogs/Snow_Gift_Dialog" is known as "Snow_Gift_Dialog". Without a slash
    // `rfind` gives npos, and npos + 1 is 0, so the whole path is the name.
    return Named(made, path.substr(path.rfind('/') + 1), type);
}

Ref<SceneObject> NUIManager::LoadNode(const std::string& node, bool isOTA, bool isTop) {
    std::vector<std::string> paths;
    // With `isOTA` the common folder is left out and only those of festival and events are
    // searched.
    if (!isOTA) paths.push_back("Nodes/" + node);
    AddEventPaths(paths, "/Nodes/" + node);
    return LoadFirst(paths, DialogParentType::CONTENT, isTop);
}

Ref<SceneObject> NUIManager::LoadButton(const std::string& button) {
    // Only this one path counts, without the folders of events, and `isTop` puts the button on the
    // top layer.
    const auto made = LoadTemplate("Nodes/" + button, DialogParentType::CONTENT, true);
    if (!made) LogError("<MainButton> NUIManager.LoadButton: Load {0} Failed!", button);
    return made;
}

Ref<SceneObject> NUIManager::LoadTemplateToFront(const std::string& path) {
    // TOP alone already leads to the top layer, so `isTop` can stay false.
    return LoadFirst({path}, DialogParentType::TOP, false);
}
