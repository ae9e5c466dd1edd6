#pragma once

#include "tables/NTableManager.h"

// Houses and the rooms in them.
TABLE(NTableHouse, "house") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    int IsForeshow = Cell("IS_FORESHOW");  // 1: announced, not yet open
    String HouseType = Cell("HOUSE_TYPE", "word main festival pet");
    String HouseBackground = Cell("HOUSE_BACKGROUND", "picture");
    String HouseLockedIcon = Cell("HOUSE_LOCKED_ICON", "picture");
    String HouseTitleResource = Cell("HOUSE_TITLE_RESOURCE", "picture Localize/common/");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String LockedDesc = Cell("LOCKED_DESC");    // unused
    String Avatar = Cell("AVATAR", "picture");  // with "_h" behind it the highlighted form
    SERIES(int, Room, 1, "ROOM_1..10", "room")  // in their order, without gaps; 0 behind the last
};

// Rooms, and what opens the next one.
TABLE(NTableRoom, "room") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MinNativeVer = Cell("MIN_NATIVE_VER");  // resource version that it needs
    int Order = Cell("ORDER");
    String Type = Cell("TYPE", "word main event festival pet");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int IsForeshow = Cell("IS_FORESHOW");                      // 1: announced, not yet open
    String RoomlistDesc = Cell("ROOMLIST_DESC");               // unused
    String RoomlistLockedDesc = Cell("ROOMLIST_LOCKED_DESC");  // unused
    int NextRoom = Cell("NEXT_ROOM", "room");                  // 0: this is the last
    int BeautyNextRoom = Cell("BEAUTY_NEXT_ROOM");         // beauty of this room that opens the next, with IS_BEAUTY_ON
    int LevelNextRoom = Cell("LEVEL_NEXT_ROOM");           // player level
    int HideLocked = Cell("HIDE_LOCKED");                  // unused
    int NextPreRoomId = Cell("NEXT_PRE_ROOM_ID", "room");  // another room that must be open; 0: none
    int NextPreRoomMinBeauty = Cell("NEXT_PRE_ROOM_MIN_BEAUTY");
    int IconFurnitureGroup = Cell("ICON_FURNITURE_GROUP", "furniture_group");  // its style chooses the icon; 0: none
    SERIES(String, Icon, 1, "ICON, ICON_1..4")  // in Icon/room/ for room 1, else in RoomIcon/
    String BackgroundUnlock = Cell("BACKGROUND_UNLOCK", "picture");
    String BackgroundLocked = Cell("BACKGROUND_LOCKED");  // unused
    String BgRes = Cell("BG_RES");                        // folder of the room's scene
    String SimpleUnlockIcon = Cell("SIMPLE_UNLOCK_ICON", "picture");
    int InDesignFurGroup = Cell("IN_DESIGN_FUR_GROUP");             // groups open for decoration at once
    String IconUnlock = Cell("ICON_UNLOCK", "picture Icon/room/");  // while it is locked
    String Blueprint = Cell("BLUEPRINT");                           // two pictures, with "_0" and "_1" behind the name
    SERIES(String, ProgressNum, 2, "PROGRESS_NUM_1..3")  // groups for a milestone, or "_comp" for all; "": none
    SERIES(int, ProgressChest, 2, "PROGRESS_CHEST_1..3", "chest")
    int PetDisplay = Cell("PET_DISPLAY", "pet");      // 0: none
    String RoomdialogName = Cell("ROOMDIALOG_NAME");  // the scene; "_null": RoomDialog
};

// The places of a room that can be decorated, with up to four styles each.
TABLE(NTableFurnitureGroup, "furniture_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    int RoomId = Cell("ROOM_ID", "room");
    int IsBaseBundle = Cell("IS_BASE_BUNDLE");  // unused
    int IsUseDefault = Cell("IS_USE_DEFAULT");  // 1: DEFAULT_SHOW stands in until the art is there
    int Order = Cell("ORDER");
    int AniCompOrder = Cell("ANI_COMP_ORDER");  // order of the effect when the room is complete
    int Type = Cell("TYPE", "furniture_type");
    SERIES(int, PreFurnGroup, 1, "PRE_FURN_GROUP_1..4", "furniture_group")  // groups to decorate first; 0: none
    int PriceType = Cell("PRICE_TYPE");  // 0 coins, 1 gems, 2 the next cell, 3 tickets, 4 PRICE_CUR, 5 pet coins
    String SpecialGetType = Cell("SPECIAL_GET_TYPE");                       // FurnitureGroupGetWay; "_null": none
    int SpecialGetTypeParam = Cell("SPECIAL_GET_TYPE_PARAM", "iap_store");  // the pack
    int PriceCur = Cell("PRICE_CUR", "item");                               // the festival currency
    int PriceNum = Cell("PRICE_NUM");
    int IsUnlockCondition = Cell("IS_UNLOCK_CONDITION");       // 1: needed for the next room, without IS_BEAUTY_ON
    int ShowType = Cell("SHOW_TYPE");                          // 0 always visible, 1 once owned, else never
    String PriceTypeDesc = Cell("PRICE_TYPE_DESC", "string");  // a note in the buy panel
    String PositionParam = Cell("POSITION_PARAM");             // the object in the room's scene
    int DefaultShow = Cell("DEFAULT_SHOW", "furniture");
    SERIES(int, SelectShow, 6, "SELECT_SHOW_1..4", "furniture")  // the styles, without gaps; 0 behind the last
    // 0 coins, 1 gems, 2 as the furniture says, 3 tickets, 4 PRICE_CUR, 5 house return, 6 recharge, 7 pet coins.
    SERIES(int, ShowPriceType, 6, "SHOW_PRICE_TYPE_1..4")
    SERIES(int, ShowPriceCur, 6, "SHOW_PRICE_CUR_1..4")  // the currency of 4, or the event's parameter of 6
    SERIES(int, ShowPriceNum, 6, "SHOW_PRICE_NUM_1..4")  // 0: free
    SERIES(String, ShowPriceDesc, 6, "SHOW_PRICE_DESC_1..4", "string")  // shown instead of a price
    SERIES(int, ShowVideoGet, 6, "SHOW_VIDEO_GET_1..4")                 // 1: also for a video
    String ShowPreviewPic = Cell("SHOW_PREVIEW_PIC");  // art that the buy panel can show; "_null": none
    int FestivalGift = Cell("FESTIVAL_GIFT");          // 1: can be a festival gift
};

// Pieces of furniture. The ID is that of the group times 100, plus the number of the style.
TABLE(NTableFurniture, "furniture") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int AniMark = Cell("ANI_MARK");                            // unused
    int Beauty = Cell("BEAUTY");                               // a group counts its best style
    String SpecialGetType = Cell("SPECIAL_GET_TYPE");          // as in furniture_group
    int SpecialGetTypeParam = Cell("SPECIAL_GET_TYPE_PARAM");  // a sale of a festival, or a pack of its group
    String Title = Cell("TITLE", "string");
    String Icon = Cell("ICON", "picture");
    String ArtRes = Cell("ART_RES", "template");
    SERIES(String, ArtResAddons, 1, "ART_RES_ADDONS_1..4", "template")  // more parts of the art
};

// Kinds of furniture, for the icons on the room's buttons.
TABLE(NTableFurnitureType, "furniture_type") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE");                              // unused
    String UnshowedIcon = Cell("UNSHOWED_ICON", "picture");    // on the button in the room
    int SpecialShowTicketId = Cell("SPECIAL_SHOW_TICKET_ID");  // unused
};

// Furniture that a pet plays with when it is tapped.
TABLE(NTableToy, "toy") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int FurnitureId = Cell("FURNITURE_ID", "furniture");
    String AnimationResource = Cell("ANIMATION_RESOURCE", "template");
    SERIES(String, AnimationParam, 2, "ANIMATION_PARAM_1..3")  // for the first, second and all later taps
    SERIES(int, AudioId, 2, "AUDIO_ID_1..3", "audio")
};

// The pets that rooms show.
TABLE(NTablePet, "pet") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String PetType = Cell("PET_TYPE");  // unused
    String PetRes = Cell("PET_RES", "template Pet/base/pet/");
    String IdleSpine = Cell("IDLE_SPINE");
    String TapSpine = Cell("TAP_SPINE");
    String TapAudio = Cell("TAP_AUDIO", "sound");
};

// What is sold while the rooms of a past festival are back. 0 is no pack.
TABLE(NTableHouseReturn, "house_return") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int PreRoom = Cell("PRE_ROOM", "room");  // must be decorated before; 0: none
    int EndNotice = Cell("END_NOTICE");      // seconds before the end
    SERIES(int, CurrencyPckIapId, 1, "CURRENCY_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureRoom1SinglepckIapId = Cell("FURNITURE_ROOM1_SINGLEPCK_IAP_ID", "iap_store");
    SERIES(int, FurnitureRoom1PckIapId, 1, "FURNITURE_ROOM1_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureRoom2SinglepckIapId = Cell("FURNITURE_ROOM2_SINGLEPCK_IAP_ID", "iap_store");
    SERIES(int, FurnitureRoom2PckIapId, 1, "FURNITURE_ROOM2_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureSinglepckIapId = Cell("FURNITURE_SINGLEPCK_IAP_ID", "iap_store");  // unused
    SERIES(int, FurniturePckIapId, 1, "FURNITURE_PCK_IAP_ID_1..2", "iap_store")     // unused
};
