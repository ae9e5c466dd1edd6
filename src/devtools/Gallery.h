#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Dropdown;
class RecyclingList;
class Slider;
class Text;

// Opens every dialog with its sample, in any language, and shows all widgets and styles side by side.
class Gallery : public NGameDialogBase {
    DESCRIBED(Gallery, NGameDialogBase)

private:
    std::vector<Ref<SceneObject>> pages;
    Ref<RecyclingList> dialogs, list;
    Ref<Dropdown> language;
    Ref<Slider> slider;
    Ref<Text> sliderValue, taps;
    int tapCount = 0;

    void OnStart() override;
    void ListDialogs();
    void ListLanguages();
    void OnPage(int page);
    void OnTap();
    void OnOpen();
};
