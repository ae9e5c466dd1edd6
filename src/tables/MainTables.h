#pragma once

#include "home/main/PopTypes.h"
#include "tables/NTableManager.h"

// When features open, and how that is announced.
TABLE(NTableNewFeature, "new_feature") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int UnlockLevel = Cell("UNLOCK_LEVEL");
    int IsShowedUi = Cell("IS_SHOWED_UI");  // 1: announced in the common dialog
    String FeatureIcon = Cell("FEATURE_ICON", "picture");
    String FeatureTitle = Cell("FEATURE_TITLE", "string");
    String FeatureDesc = Cell("FEATURE_DESC", "string");
    int RequestRoomId = Cell("REQUEST_ROOM_ID", "room");  // must be open; 0: none
    int EqualLevel = Cell("EQUAL_LEVEL");                 // 1: announced at exactly that level, else also later
};

// The order of the main screen's side buttons.
TABLE(NTablePopButton, "pop_button") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String ButtonSideType = Cell("BUTTON_SIDE_TYPE");  // unused
    int Order = Cell("ORDER");
};

// What pops up by itself, at which moment and in which order.
TABLE(NTablePopDialog, "pop_dialog") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    PopCondition Condition = Cell("CONDITION");
    PopEvent Event = Cell("EVENT");
    int Eat = Cell("EAT");  // EatType
    int Order = Cell("ORDER");
};

// Dialogs that hide others while they are open.
TABLE(NTableConflictDialogs, "conflict_dialogs") {
    String Id = Cell("ID");
    String DialogsClose = Cell("DIALOGS_CLOSE");  // "a;b"
};

// Pictures and texts to share.
TABLE(NTableShare, "share") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");              // unused
    int UnlockLevel = Cell("UNLOCK_LEVEL");  // player level
    int Order = Cell("ORDER");
    int Param = Cell("PARAM");  // threshold, or the furniture
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String Image = Cell("IMAGE", "picture Share/bg/");
    float LogoSizeRatio = Cell("LOGO_SIZE_RATIO");
    int LogoX = Cell("LOGO_X");  // centre, in pixels from the upper left of 1200 x 630
    int LogoY = Cell("LOGO_Y");
    String FrRes = Cell("FR_RES");  // in Share/fg/
    float FrResSizeRatio = Cell("FR_RES_SIZE_RATIO");
    int FrResX = Cell("FR_RES_X");
    int FrResY = Cell("FR_RES_Y");
    int NeedHash = Cell("NEED_HASH");  // unused
};

// The texts of local notifications.
TABLE(NTableNotification, "notification") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");  // among those due at one time the highest is sent
    String TitleIos = Cell("TITLE_IOS", "string");
    String DescIos = Cell("DESC_IOS", "string");
    String TitleAndroid = Cell("TITLE_ANDROID", "string");
    String DescAndroid = Cell("DESC_ANDROID", "string");
};

// What the dialog says that asks for the permission to send notifications.
TABLE(NTableNotificationAccess, "notification_access") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Condition = Cell("CONDITION");                      // unused
    int Type = Cell("TYPE");                                   // unused
    String Icon = Cell("ICON", "picture Icon/notification/");  // "null": none
    String Desc = Cell("DESC", "string");
};
