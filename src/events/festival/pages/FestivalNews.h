#pragma once

#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class LoopedCallback;
class NCountdownLabel;
class Text;

// Tells that a festival is near: what it will be, and when.
class NMainFestivalPreNoticeDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalPreNoticeDialog, NGameDialogBase)

public:
    void Init(const std::string& festivalId);

private:
    Ref<NCountdownLabel> TextCountdown;
    Ref<Text> TextDescription;
    Ref<Image> ImagePreNotice;
    Ref<SceneObject> RoomActivity, SaleActivity, GiftActivity, ShopActivity;

    void OnClose() override;
    void OnClickSaleActivity();
    void OnClickRoomActivity();
    void OnClickGiftActivity();
    void OnClickShopActivity();
};

// Explains one thing of it. Each template has its own words.
class NMainFestivalPreNoticeDescDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalPreNoticeDescDialog, NGameDialogBase)
};

// A room at the end of its festival: whether the player keeps it.
class EndedRoom : public NComponentBase {
    DESCRIBED(EndedRoom, NComponentBase)

public:
    void Show(const std::string& festivalId, TableRow<NTableRoom> room);
    void Celebrate() { KeepVFX->SetActive(isKept); }

private:
    Ref<Image> RoomIcon, Door;  // the door is that of the season, if its pictures are still here
    Ref<SceneObject> KeepObj, NotKeepObj, KeepVFX;
    bool isKept = false;
};

// What the player did in a festival that is over, and which of its rooms are his.
class NMainFestivalOverDialog : public NGameDialogBase {
    DESCRIBED(NMainFestivalOverDialog, NGameDialogBase)

public:
    void Init(const std::string& festivalID, std::string_view title);

private:
    std::string _fesId;
    Ref<Text> dialogTitle, festivalCurrency, eraseGamePassedNum;
    Ref<Image> festivalCurrencyPic;
    std::vector<Ref<EndedRoom>> rooms;

    void OnAppearFinished() override;
    void OnDisappearFinished() override;
};
