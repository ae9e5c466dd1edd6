#pragma once

#include "events/festival/pages/NMainFestivalDetailDialog.h"

// The page as single festivals vary it.
class NMainFestivalDetailDialogEx : public NMainFestivalDetailDialog {  // its words scroll
    DESCRIBED(NMainFestivalDetailDialogEx, NMainFestivalDetailDialog)
};
class NMainFestivalPeachblossom19Dialog : public NMainFestivalDetailDialogEx {  // it closes at any moment
    DESCRIBED(NMainFestivalPeachblossom19Dialog, NMainFestivalDetailDialogEx)
    void OnClose() override { CloseDialog(); }
};
class NMainFestivalAnniversary19Dialog : public NMainFestivalDetailDialog {  // it is gone before the room comes
    DESCRIBED(NMainFestivalAnniversary19Dialog, NMainFestivalDetailDialog)
    void OnClose() override;
    void EnterRoom(int roomId) override;
};
class NMainFestivalChildren19Dialog : public NMainFestivalDetailDialog {
    DESCRIBED(NMainFestivalChildren19Dialog, NMainFestivalDetailDialog)
};
class NMainFestivalEaster19Dialog : public NMainFestivalDetailDialog {
    DESCRIBED(NMainFestivalEaster19Dialog, NMainFestivalDetailDialog)
};

// Older ones, which bring no first present and lead to offers and levels whatever the player has.
class HolidayPage : public FestivalPage {
    DESCRIBED(HolidayPage, FestivalPage)

public:
    void ShowAs(const std::string& festivalId) { _festivalId = festivalId; }

protected:
    void OnStart() override;
};
class NMainFestivalChristmasDialog : public HolidayPage {
    DESCRIBED(NMainFestivalChristmasDialog, HolidayPage)
};
class NMainFestivalHalloweenDialog : public HolidayPage {
    DESCRIBED(NMainFestivalHalloweenDialog, HolidayPage)
};
class NMainFestivalThanksgivingDialog : public HolidayPage {  // its sale is the shop of the festival
    DESCRIBED(NMainFestivalThanksgivingDialog, HolidayPage)
    void OnClickSalePackage() override;
};
class NMainFestivalValentine19Dialog : public HolidayPage {
    DESCRIBED(NMainFestivalValentine19Dialog, HolidayPage)

    bool _hasClickStartGame = false;
    void OnClickStartGame() override;
};
