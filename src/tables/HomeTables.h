#pragma once

#include "tables/NTableManager.h"

// Houses and the rooms in them.
TABLE(NTableHouse, "house") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    int IsForeshow = Cell("IS_FORESHOW");
    String HouseType = Cell("HOUSE_TYPE");
    String HouseBackground = Cell("HOUSE_BACKGROUND");
    String HouseLockedIcon = Cell("HOUSE_LOCKED_ICON");
    String HouseTitleResource = Cell("HOUSE_TITLE_RESOURCE");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String LockedDesc = Cell("LOCKED_DESC");
    String Avatar = Cell("AVATAR");
    SERIES(int, Room, 1, "ROOM_1..10", "room")
};

// Rooms, and what opens the next one.
TABLE(NTableRoom, "room") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int MinNativeVer = Cell("MIN_NATIVE_VER");
    int Order = Cell("ORDER");
    String Type = Cell("TYPE");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    int IsForeshow = Cell("IS_FORESHOW");
    String RoomlistDesc = Cell("ROOMLIST_DESC");
    String RoomlistLockedDesc = Cell("ROOMLIST_LOCKED_DESC");
    int NextRoom = Cell("NEXT_ROOM", "room");
    int BeautyNextRoom = Cell("BEAUTY_NEXT_ROOM");
    int LevelNextRoom = Cell("LEVEL_NEXT_ROOM");
    int HideLocked = Cell("HIDE_LOCKED");
    int NextPreRoomId = Cell("NEXT_PRE_ROOM_ID", "room");
    int NextPreRoomMinBeauty = Cell("NEXT_PRE_ROOM_MIN_BEAUTY");
    int IconFurnitureGroup = Cell("ICON_FURNITURE_GROUP", "furniture_group");
    SERIES(String, Icon, 1, "ICON, ICON_1..4")
    String BackgroundUnlock = Cell("BACKGROUND_UNLOCK");
    String BackgroundLocked = Cell("BACKGROUND_LOCKED");
    String BgRes = Cell("BG_RES");
    String SimpleUnlockIcon = Cell("SIMPLE_UNLOCK_ICON");
    int InDesignFurGroup = Cell("IN_DESIGN_FUR_GROUP");
    String IconUnlock = Cell("ICON_UNLOCK");
    String Blueprint = Cell("BLUEPRINT");
    SERIES(String, ProgressNum, 2, "PROGRESS_NUM_1..3")
    SERIES(int, ProgressChest, 2, "PROGRESS_CHEST_1..3", "chest")
    int PetDisplay = Cell("PET_DISPLAY", "pet");
    String RoomdialogName = Cell("ROOMDIALOG_NAME");
};

// The places of a room that can be decorated, with up to four styles each.
TABLE(NTableFurnitureGroup, "furniture_group") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE", "string");
    int RoomId = Cell("ROOM_ID", "room");
    int IsBaseBundle = Cell("IS_BASE_BUNDLE");
    int IsUseDefault = Cell("IS_USE_DEFAULT");
    int Order = Cell("ORDER");
    int AniCompOrder = Cell("ANI_COMP_ORDER");
    int Type = Cell("TYPE", "furniture_type");
    SERIES(int, PreFurnGroup, 1, "PRE_FURN_GROUP_1..4", "furniture_group")
    int PriceType = Cell("PRICE_TYPE");
    String SpecialGetType = Cell("SPECIAL_GET_TYPE");
    int SpecialGetTypeParam = Cell("SPECIAL_GET_TYPE_PARAM", "iap_store");
    int PriceCur = Cell("PRICE_CUR", "item");
    int PriceNum = Cell("PRICE_NUM");
    int IsUnlockCondition = Cell("IS_UNLOCK_CONDITION");
    int ShowType = Cell("SHOW_TYPE");
    String PriceTypeDesc = Cell("PRICE_TYPE_DESC", "string");
    String PositionParam = Cell("POSITION_PARAM");
    int DefaultShow = Cell("DEFAULT_SHOW", "furniture");
    SERIES(int, SelectShow, 6, "SELECT_SHOW_1..4", "furniture")
    SERIES(int, ShowPriceType, 6, "SHOW_PRICE_TYPE_1..4")
    SERIES(int, ShowPriceCur, 6, "SHOW_PRICE_CUR_1..4")
    SERIES(int, ShowPriceNum, 6, "SHOW_PRICE_NUM_1..4")
    SERIES(String, ShowPriceDesc, 6, "SHOW_PRICE_DESC_1..4", "string")
    SERIES(int, ShowVideoGet, 6, "SHOW_VIDEO_GET_1..4")
    String ShowPreviewPic = Cell("SHOW_PREVIEW_PIC");
    int FestivalGift = Cell("FESTIVAL_GIFT");
};

// Pieces of furniture. The ID is that of the group times 100, plus the number of the style.
TABLE(NTableFurniture, "furniture") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int AniMark = Cell("ANI_MARK");
    int Beauty = Cell("BEAUTY");
    String SpecialGetType = Cell("SPECIAL_GET_TYPE");
    int SpecialGetTypeParam = Cell("SPECIAL_GET_TYPE_PARAM");
    String Title = Cell("TITLE", "string");
    String Icon = Cell("ICON");
    String ArtRes = Cell("ART_RES");
    SERIES(String, ArtResAddons, 1, "ART_RES_ADDONS_1..4")
};

// Kinds of furniture, for the icons on the room's buttons.
TABLE(NTableFurnitureType, "furniture_type") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Title = Cell("TITLE");
    String UnshowedIcon = Cell("UNSHOWED_ICON");
    int SpecialShowTicketId = Cell("SPECIAL_SHOW_TICKET_ID");
};

// Furniture that a pet plays with when it is tapped.
TABLE(NTableToy, "toy") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int FurnitureId = Cell("FURNITURE_ID", "furniture");
    String AnimationResource = Cell("ANIMATION_RESOURCE");
    SERIES(String, AnimationParam, 2, "ANIMATION_PARAM_1..3")
    SERIES(int, AudioId, 2, "AUDIO_ID_1..3", "audio")
};

// The pets that rooms show.
TABLE(NTablePet, "pet") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String PetType = Cell("PET_TYPE");
    String PetRes = Cell("PET_RES");
    String IdleSpine = Cell("IDLE_SPINE");
    String TapSpine = Cell("TAP_SPINE");
    String TapAudio = Cell("TAP_AUDIO");
};

// What is sold while the rooms of a past festival are back. 0 is no pack.
TABLE(NTableHouseReturn, "house_return") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int PreRoom = Cell("PRE_ROOM", "room");
    int EndNotice = Cell("END_NOTICE");
    SERIES(int, CurrencyPckIapId, 1, "CURRENCY_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureRoom1SinglepckIapId = Cell("FURNITURE_ROOM1_SINGLEPCK_IAP_ID", "iap_store");
    SERIES(int, FurnitureRoom1PckIapId, 1, "FURNITURE_ROOM1_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureRoom2SinglepckIapId = Cell("FURNITURE_ROOM2_SINGLEPCK_IAP_ID", "iap_store");
    SERIES(int, FurnitureRoom2PckIapId, 1, "FURNITURE_ROOM2_PCK_IAP_ID_1..2", "iap_store")
    int FurnitureSinglepckIapId = Cell("FURNITURE_SINGLEPCK_IAP_ID", "iap_store");
    SERIES(int, FurniturePckIapId, 1, "FURNITURE_PCK_IAP_ID_1..2", "iap_store")
};
