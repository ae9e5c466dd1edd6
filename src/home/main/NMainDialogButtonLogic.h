#pragma once

#include <memory>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "home/main/ButtonManager.h"

class NMainDialogEventButtonLayout;
struct PopEnterOrExitCondition;

// Knows the buttons of all features and events around the main screen: from which level on they are there, and where.
// One that nobody has built is passed over. New event buttons come in once nothing pops up any more.
class NMainDialogButtonLogic : public NLogicBase {
    DESCRIBED(NMainDialogButtonLogic, NLogicBase)

public:
    static constexpr float ButtonShowUpAnimDuration = 1.58f;

    Ref<SceneObject> FindButtonByName(const std::string& buttonName) const;
    bool IsButtonDisplayed(const std::string& buttonName, ButtonPos pos) const;
    void ShowAllButtons();  // for developers

private:
    Ref<NMainDialog> _mainDialog;
    std::vector<std::unique_ptr<ButtonManager>> _managerList;  // by ButtonPos
    bool _triggerPopDialog = false;                            // new buttons may come in
    bool _delayByStory = false, _hasScreenFade = false;

    void registerEvents() override;
    void OnLateUpdate() override;
    ButtonManager& At(ButtonPos pos) const { return *_managerList[static_cast<size_t>(pos)]; }

    void RegisterButtons();
    void RegisterEventButtons();
    void RefreshFestivalEntry(bool isPreview);
    void OnMainDialog(Ref<NMainDialog> dialog);
    void LoadButtons();

    void ListenForShowUps();
    Ref<NMainDialogEventButtonLayout> EventButtonLayout() const;
    void OnPopups(const PopEnterOrExitCondition& event);
    void CheckNotifyShowUp();
    void MoveButton(const Ref<SceneObject>& button, bool isComingIn);
    void RecordPopup(const std::string& key, const std::string& value);
};
