#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class RecyclingList;
class Slider;
class Text;

// Shows every widget and style of the interface side by side, to look at and to try out.
class Gallery : public NGameDialogBase {
    DESCRIBED(Gallery, NGameDialogBase)

private:
    std::vector<Ref<SceneObject>> pages;
    Ref<RecyclingList> list;
    Ref<Slider> slider;
    Ref<Text> sliderValue, taps;
    int tapCount = 0;

    void OnStart() override;
    void OnTap();
    void OnPage(int page);
    void OnFirst() { OnPage(0); }
    void OnSecond() { OnPage(1); }
    void OnThird() { OnPage(2); }
    void OnOpen();
};
