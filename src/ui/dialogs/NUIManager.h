#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Singleton.h"
#include "core/time/RoutineOperations.h"
#include "engine/template/Template.h"
#include "ui/dialogs/DimMask.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;

// Where a template lies on the screen. ROOT is the top layer too.
ENUM(DialogParentType, ROOT, CONTENT, TOP, LOADING)

// A screen shape with templates of its own: "Dialogs/Main_Shop_Dialog" + suffix.
struct UIResolution {
    RECORD(UIResolution)
    std::string name, suffix;
    UIResolutionType type = UIResolutionType::DEFAULT;
    float minAspectRatio = 0, maxAspectRatio = 0;  // width by height
};

// The stack of open dialogs and the layers on which they lie. The last one is the top. It dims what lies below the
// topmost dialog that wants it, takes all touches while one closes, and switches off what a full-screen one covers.
// A dialog is known by the name of its template; of several with one name the lowest counts.
class NUIManager : public Singleton<NUIManager> {
    DESCRIBED(NUIManager, Singleton<NUIManager>)

public:
    using Dialog = Ref<NGameDialogBase>;
    using Callback = std::function<void()>;

    // None, and a line in the log, when there is no such template. The callback comes when it has opened.
    // `eventName`: the event or festival in whose folder it lies.
    Dialog PushDialog(const std::string& name, Callback callback = {}, bool isTop = false,
                      const std::string& eventName = {});
    template <class T>
    Ref<T> PushDialog(const std::string& name, Callback callback = {}, bool isTop = false,
                      const std::string& eventName = {}) {
        return PushDialog(name, std::move(callback), isTop, eventName).template As<T>();
    }
    Dialog PushDialogIfNotExist(const std::string& name, const std::string& eventName = {});
    Dialog PushDialogWithFullName(const std::string& path, Callback callback = {}, bool isTop = false);
    Routine PushDialogAsync(std::string name, std::shared_ptr<RoutineRetWrapper<Dialog>> result, Callback callback = {},
                            bool isTop = false);
    Dialog InsertDialogBelow(Dialog below, const std::string& name);

    // False when it is not open or closes already; then a dialog's callback has been called, one by name has not.
    bool PopDialog(Dialog dialog, Callback callback = {});
    bool PopDialog(const std::string& name, Callback callback = {});
    void ClearDialogsTillLevel(int level);  // so many stay
    void ClearDialogs() { ClearDialogsTillLevel(0); }
    void ClearDialogsExcept(const std::vector<std::string>& names);
    void ForceDialogTop(const std::string& name);

    Dialog GetTop() const { return _dialogs.empty() ? Dialog() : _dialogs.back(); }
    bool IsTop(std::string_view name) const { return GetTop() && GetTop()->dialogName() == name; }
    Dialog GetUnder(int offset) const;  // 1: the one below the top
    int GetDialogDepth() const { return static_cast<int>(_dialogs.size()); }
    Dialog FindDialogByName(std::string_view name) const;
    int FindDialogIndex(const Dialog& dialog) const;  // -1: it is not open
    bool IsDialogShow(const Dialog& dialog) const { return FindDialogIndex(dialog) >= 0; }
    Dialog FindLoadingUI() const;

    void OnBackKey();
    void OnTouchBlankMask();
    std::string DumpUIStack() const;
    void Dump() const;
    void ResetOrder();
    void OptimizeFullScreenDialog();

    // Templates that are not pushed, or not yet.
    Dialog LoadDialog(const std::string& name, bool isTop = false, const std::string& eventName = {});
    Routine LoadDialogAsync(std::string name, std::shared_ptr<RoutineRetWrapper<Dialog>> result, bool isTop = false);
    Dialog LoadDialogWithFullName(const std::string& path, bool isTop = false);
    Ref<SceneObject> LoadNode(const std::string& node, bool isOTA = false, bool isTop = false);
    Ref<SceneObject> LoadButton(const std::string& button);
    Ref<SceneObject> LoadTemplateToFront(const std::string& path);
    Ref<SceneObject> CreateIntroMaskLayer();
    template <class T>
    Ref<T> FindDialogFromTop() const {
        return topUITrans->GetComponentInChildren<T>();
    }

    // The template of that path, or its form for this screen's shape, which is told in `type`; woken on its layer.
    Ref<SceneObject> LoadTemplate(const std::string& path, DialogParentType parent, bool isTop = false,
                                  UIResolutionType* type = nullptr);

    Ref<SceneObject> ContentLayer() const { return contentTrans; }
    Rect safeArea() const { return _safeArea; }  // in the units of its own rectangle
    const std::string& LastTimePushDialogName() const { return lastTimePushDialogName; }

private:
    friend class NGameDialogBase;

    // The scene. What it leaves out is made.
    Ref<SceneObject> contentTrans, topUITrans, loadingUITrans;
    Ref<Image> maskLayer;
    Ref<SceneObject> transMaskLayer;  // takes all touches while a dialog closes
    float maskOpacity = 0.7f;
    std::vector<UIResolution> _uiResoutions;

    DimMask mask;
    std::vector<Dialog> _dialogs;
    std::string lastTimePushDialogName;
    std::string resolutionSuffix;  // "": the templates as they are
    UIResolutionType _currentUIResolution = UIResolutionType::DEFAULT;
    Rect _safeArea;
    Ref<SceneObject> introMaskLayer;

    void OnWake() override;
    void OnUpdate() override { InitSafeArea(); }
    void OnLateUpdate() override;

    Dialog Open(Dialog dialog, const std::string& name, Callback callback);
    void TakeOff(const std::function<bool(const NGameDialogBase&)>& goes, int bottom);
    void Close(const Dialog& dialog, Callback callback);
    void TellTop();

    // Clips of opening and closing dialogs. Each ends once: at its time, or when its dialog is hidden, closed or gone.
    struct Motion {
        Dialog dialog;
        double end;  // in game time
        bool closes;
        Callback onEnd;
    };
    std::vector<Motion> motions;
    void Move(NGameDialogBase& dialog, float seconds, bool closes, Callback onEnd);
    void SetMotionTime(const NGameDialogBase& dialog, float seconds);  // from now on
    void EndMotion(const NGameDialogBase& dialog);
    void EndMotion(size_t index);
    void BlockTouches();

    // Finding templates.
    Ref<SceneObject> LoadFirst(const std::vector<std::string>& paths, DialogParentType parent, bool isTop,
                               UIResolutionType* type = nullptr);
    Dialog Named(Ref<SceneObject> made, const std::string& name, UIResolutionType type);
    void ChooseResolution();
    void MakeLayers();

    void InitSafeArea();
    void AdjustSafeArea();
};
