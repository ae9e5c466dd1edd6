#pragma once

#include "core/bus/NComponentBase.h"

class Image;
class Text;

// The button of an offer on the main screen. It looks each second what is on offer, and hides while there is nothing.
class NOfferButton : public NComponentBase {
    DESCRIBED(NOfferButton, NComponentBase)

protected:
    Ref<Image> icon;
    Ref<Text> label;  // how long the offer lasts, or what is to do

    virtual void Refresh() = 0;
    void OnStart() override;
    void ShowTime(int seconds);
    void SetUrgent(bool is);  // it glows, and moves more

private:
    Ref<SceneObject> FxObj;
    bool isUrgent = false;
};
