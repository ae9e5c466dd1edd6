#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// The player has enough currency for all rooms of a festival, and may go there.
class NMainFestivalCurrencyCompleteDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalCurrencyCompleteDialog, NGameDialogBase)

public:
    void Init(const std::string& festivalId);

private:
    Ref<Text> descText;
    Ref<Image> icon;
    std::string _festivalId;

    void OnClickGo();
};

// Levels bring more of the running festival's currency than usual.
class NMainFestivalCurrency : public NGameDialogBase {
    DESCRIBED(NMainFestivalCurrency, NGameDialogBase)

private:
    Ref<Text> title, desc, leftTimeDesc;
    Ref<Image> icon;

    void OnStart() override;
    bool CountDown();
    void OnPlay();
};
