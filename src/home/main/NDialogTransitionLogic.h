#pragma once

#include <vector>

#include "core/bus/NLogicBase.h"
#include "home/main/FaceElementTypes.h"
#include "ui/dialogs/DialogEvents.h"

class NMainFace;
struct CheckFaceElementExist;
struct DynamicSetFaceElementRes;

// Owns the counters that lie above popups, and tells them, the main screen and its room when a popup covers them.
class NDialogTransitionLogic : public NLogicBase {
    DESCRIBED(NDialogTransitionLogic, NLogicBase)

private:
    std::vector<Ref<NGameDialogBase>> _uiStack;  // the open popups, the newest last
    Ref<NMainFace> _dlg;

    void registerEvents() override;
    void OnStart() override { InitMainFace(); }
    void OnDestroyed() override;
    void InitMainFace();

    void OnDialogPush(const DialogPush& event);
    void OnDialogPop(const DialogPop& event);
    bool ClearNullPopup();
    FaceElementTypes Wanted() const;
    bool IsMainScreenFree() const;
    void LieRightAbove(const SceneObject& popup);
    void HideUnwanted(bool needMainDialogAction);
    void DoShowAnimation(bool show, FaceElementTypes exceptType, bool needMainDialogAction);
    void OnDynamicSet(const DynamicSetFaceElementRes& event);
    void OnCheckExist(const CheckFaceElementExist& event);
};
