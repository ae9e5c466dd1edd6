/*
 * Keeps the state of each button by its id, whether or not the button exists at the moment.
 * Setters store the value first and touch the button only on a change; RegisterButton brings a new
 * button up to date with all that was stored before. Marks on menu entries are passed on to the
 * SETTING button, and ClearMenuState takes that one away again.
 */
#include "home/main/NMenuButtonManager.h"

#include "engine/base/Contains.h"
#include "home/main/NMainDialogNotifyButton.h"

using State = NMenuButtonManager::ButtonState;

static bool IsInMenu(MenuButtonId id) {
    static constexpr MenuButtonId _settingButtons[] = {MenuButtonId::MAIL, MenuButtonId::RANK,
                                                       MenuButtonId::PROFILE_SET, MenuButtonId::FACEBOOK};
    return Contains(_settingButtons, id);
}

// An unknown id gets a fresh entry, visible and without marks.
State& NMenuButtonManager::GetState(MenuButtonId id) { return _menuStateMap[id]; }

State& NMenuButtonManager::SetVisible(MenuButtonId id, bool isVisible) {
    State& state = GetState(id);
    if (std::exchange(state.visible, isVisible) != isVisible && state.button) state.button->SetVisible(isVisible);
    return state;
}

State& NMenuButtonManager::SetNewFeature(MenuButtonId id, bool isNew) {
    if (std::exchange(GetState(id).newFeature, isNew) == isNew) return GetState(id);
    if (const auto button = GetState(id).button) button->SetNewFeature(isNew, newFeatureObj);
    if (isNew && IsInMenu(id)) SetNotify(MenuButtonId::SETTING, true);
    return GetState(id);
}

State& NMenuButtonManager::SetNotify(MenuButtonId id, NotifyType type, RedPointReason reason) {
    // Stored before the early return, since the reason may change while the type stays the same.
    GetState(id).reason = reason;
    if (std::exchange(GetState(id).notifyType, type) == type) return GetState(id);
    if (const auto button = GetState(id).button) button->SetNotify(type);
    // Goes one step deep, as SETTING isn't in the menu itself. Removing an entry's mark leaves
    // that of SETTING alone.
    if (type != NotifyType::None && IsInMenu(id)) SetNotify(MenuButtonId::SETTING, true);
    return GetState(id);
}
State& NMenuButtonManager::SetNotify(MenuButtonId id, bool isOn, RedPointReason reason) {
    return SetNotify(id, isOn ? NotifyType::RedPoint : NotifyType::None, reason);
}
State& NMenuButtonManager::SetNotify(MenuButtonId id, RedPointReason reason) {
    return SetNotify(id, reason != RedPointReason::None, reason);
}

State& NMenuButtonManager::RegisterButton(MenuButtonId id, NMainDialogNotifyButton& button) {
    State& state = GetState(id);
    state.button = &button;
    button.SetNotify(state.notifyType);
    button.SetVisible(state.visible);
    button.SetNewFeature(state.newFeature, newFeatureObj);
    return GetState(id);
}

State& NMenuButtonManager::UnregisterButton(MenuButtonId id, const NMainDialogNotifyButton& button) {
    State& state = GetState(id);
    // A newer button may have registered before the old one leaves, and it must stay.
    if (state.button == &button) state.button = {};
    return state;
}

void NMenuButtonManager::ClearMenuState() {
    // One registered button with a red point and a strong reason is enough to keep the mark.
    // Entries without a button don't count.
    for (const auto& [id, state] : _menuStateMap)
        if (state.button && state.notifyType == NotifyType::RedPoint &&
            (state.reason & state.button->StrongReason()) != RedPointReason::None)
            return;
    SetNotify(MenuButtonId::SETTING, false);
}
