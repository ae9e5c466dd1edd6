#pragma once

#include "core/bus/NComponentBase.h"
#include "ui/counters/NUserResourceTarget.h"

class Button;
class Image;
class Text;

// The counter of a festival's currency on the main screen. It shows that of the room, else of the running festival,
// and a plus while the player needs more of it.
class NMainFestivalCurrencyUi : public NComponentBase {
    DESCRIBED(NMainFestivalCurrencyUi, NComponentBase)

public:
    void RefreshFestivalFestivalDataUi(bool isShow);  // `isShow`: the plus may be there

private:
    Ref<Image> icon;
    Ref<SceneObject> plus;
    bool mayShow = true;

    void OnStart() override;
    void OnEnabled() override { RefreshFestivalCurrencyIcon(); }
    void RefreshFestivalCurrencyIcon();
};

// Where collected currency flies when no counter of it is there.
class NFestivalCurrencyTarget : public NUserResourceTarget {
    DESCRIBED(NFestivalCurrencyTarget, NUserResourceTarget)
};

// On the page of a festival: levels bring more of its currency. A tap tells more.
class NFestivalCurrencyMultipleItem : public NComponentBase {
    DESCRIBED(NFestivalCurrencyMultipleItem, NComponentBase)

private:
    Ref<Text> title, desc;
    Ref<SceneObject> bgNormal, bgMultiple;
    Ref<Button> button;

    void OnStart() override;
};
