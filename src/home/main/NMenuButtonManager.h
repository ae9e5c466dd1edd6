#pragma once

#include "core/bus/Singleton.h"
#include "core/records/OrderedMap.h"
#include "home/main/MenuButtonTypes.h"

class NMainDialogNotifyButton;

// What the buttons of the main screen show: whether they are there, and their marks. Features tell it here and know
// nothing of the buttons, which come and go with the screen. What is in the menu also marks the menu's own button.
class NMenuButtonManager : public SingletonNew<NMenuButtonManager> {
public:
    struct ButtonState {
        bool visible = true;
        NotifyType notifyType{};
        bool newFeature = false;
        RedPointReason reason{};
        Ref<NMainDialogNotifyButton> button;  // the newest one, if the screen is there
    };
    Ref<SceneObject> newFeatureObj;  // the mark that new features get a copy of; the main screen brings it

    ButtonState& GetState(MenuButtonId id);
    ButtonState& SetVisible(MenuButtonId id, bool isVisible);
    ButtonState& SetNewFeature(MenuButtonId id, bool isNew);
    ButtonState& SetNotify(MenuButtonId id, NotifyType type, RedPointReason reason = {});
    ButtonState& SetNotify(MenuButtonId id, bool isOn, RedPointReason reason = {});
    ButtonState& SetNotify(MenuButtonId id, RedPointReason reason);

    ButtonState& RegisterButton(MenuButtonId id, NMainDialogNotifyButton& button);
    ButtonState& UnregisterButton(MenuButtonId id, const NMainDialogNotifyButton& button);
    void
    ClearMenuState();  // the player looks into the menu: its button needs no mark, unless the reason is a strong one

private:
    OrderedMap<MenuButtonId, ButtonState> _menuStateMap;
};
