#pragma once

#include "tables/NTableManager.h"

// The pictures that players wear.
TABLE(NTablePlayerAvatar, "player_avatar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Type = Cell("TYPE");
    String TypeParam = Cell("TYPE_PARAM");
    int IsObtained = Cell("IS_OBTAINED");
    String Desc = Cell("DESC", "string");
    String Icon = Cell("ICON");
    String Label = Cell("LABEL");
};

// The frames around them.
TABLE(NTableAvatarFrame, "avatar_frame") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Type = Cell("TYPE");
    String TypeParam = Cell("TYPE_PARAM");
    int IsObtained = Cell("IS_OBTAINED");
    String Desc = Cell("DESC", "string");
    String Icon = Cell("ICON");
    String Label = Cell("LABEL");
};

// Names for robots and for new players.
TABLE(NTablePlayerName, "player_name") {
    int Id = Cell("ID");
    String EnName = Cell("EN_NAME");
    String ChName = Cell("CH_NAME");
    String ChsName = Cell("CHS_NAME");
    String FrName = Cell("FR_NAME");
    String KrName = Cell("KR_NAME");
    String DeName = Cell("DE_NAME");
    String JpName = Cell("JP_NAME");
    String EsName = Cell("ES_NAME");
    String RuName = Cell("RU_NAME");
    String ThName = Cell("TH_NAME");
    String PtName = Cell("PT_NAME");
    String DuName = Cell("DU_NAME");
    String InName = Cell("IN_NAME");
    String ItName = Cell("IT_NAME");
    String TrName = Cell("TR_NAME");
};

// Words that names must not hold.
TABLE(NTableBadWords, "bad_words") {
    int Id = Cell("ID");
    String Value = Cell("VALUE");
    int Strict = Cell("STRICT");
};

// The logos of teams.
TABLE(NTableBrandLogoAvatar, "brand_logo_avatar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Type = Cell("TYPE");
    String TypeParam = Cell("TYPE_PARAM");
    String Desc = Cell("DESC");
    String Icon = Cell("ICON");
};

// Photo albums.
TABLE(NTableAlbum, "album") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE");
    int Order = Cell("ORDER");
    String AlbumTitle = Cell("ALBUM_TITLE", "string");
    String IconResource = Cell("ICON_RESOURCE");
    String FestivalId = Cell("FESTIVAL_ID", "festival");
    SERIES(String, PhotoId, 1, "PHOTO_ID_1..4", "photo")
    int RewardChestId = Cell("REWARD_CHEST_ID", "chest");
};

// The photos in them.
TABLE(NTablePhoto, "photo") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Resource = Cell("RESOURCE");
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String ShareSloganRes = Cell("SHARE_SLOGAN_RES", "string");
};

// What the annual review says of a player.
TABLE(NTableKeyword, "keyword") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ConditionType = Cell("CONDITION_TYPE");
    String ConditionParam = Cell("CONDITION_PARAM");
    int Order = Cell("ORDER");
    String Text = Cell("TEXT", "string");
};

// Marks that players earn by what they buy, or don't. In a group the lowest ORDER counts.
TABLE(NTableTag, "tag") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Group = Cell("GROUP");
    int Order = Cell("ORDER");
};

// What earns a tag: all conditions of one row.
TABLE(NTableTagCondition, "tag_condition") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String TagId = Cell("TAG_ID", "tag");
    SERIES(String, ConditionType, 2, "CONDITION_TYPE_1..4")
    SERIES(String, ConditionParam, 2, "CONDITION_PARAM_1..4")
};

// Segments of players, built from tags and other segments.
TABLE(NTableUserType, "user_type") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    int ConditionRelation = Cell("CONDITION_RELATION");
    SERIES(String, ConditionType, 2, "CONDITION_TYPE_1..3")
    SERIES(String, ConditionParam, 2, "CONDITION_PARAM_1..3")
};

// Which offers a segment gets.
TABLE(NTableUserTypeRulesConfig, "user_type_rules_config") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String UserType = Cell("USER_TYPE", "user_type");
    int BeginnerPackLine = Cell("BEGINNER_PACK_LINE", "beginner_pack_line");
};
