#pragma once

#include "tables/NTableManager.h"

// The pictures that players wear.
TABLE(NTablePlayerAvatar, "player_avatar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");  // the lowest "normal" one is the default
    String Type = Cell("TYPE", "word normal facebook festival battle_pass");
    String TypeParam = Cell("TYPE_PARAM", "TYPE: festival battle_pass");
    int IsObtained = Cell("IS_OBTAINED");  // 1: everyone has it
    String Desc = Cell("DESC", "string");
    String Icon = Cell("ICON", "picture");
    String Label = Cell("LABEL", "picture");  // badge; "": none
};

// The frames around them.
TABLE(NTableAvatarFrame, "avatar_frame") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");  // the lowest "normal" one is the default
    String Type = Cell("TYPE", "word normal battle_pass brand");
    String TypeParam = Cell("TYPE_PARAM", "TYPE: battle_pass");
    int IsObtained = Cell("IS_OBTAINED");  // 1: everyone has it
    String Desc = Cell("DESC", "string");
    String Icon = Cell("ICON", "picture");
    String Label = Cell("LABEL", "picture");  // badge; "": none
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
    int Strict = Cell("STRICT");  // 1: only as a whole word
};

// The logos of teams.
TABLE(NTableBrandLogoAvatar, "brand_logo_avatar") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");
    String Type = Cell("TYPE");             // unused
    String TypeParam = Cell("TYPE_PARAM");  // unused
    String Desc = Cell("DESC");             // unused
    String Icon = Cell("ICON", "picture brand/");
};

// Photo albums.
TABLE(NTableAlbum, "album") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String Type = Cell("TYPE", "word main side festival");
    int Order = Cell("ORDER");
    String AlbumTitle = Cell("ALBUM_TITLE", "string");
    String IconResource = Cell("ICON_RESOURCE", "picture");  // on the photos of a festival
    String FestivalId = Cell("FESTIVAL_ID", "festival");
    SERIES(String, PhotoId, 1, "PHOTO_ID_1..4", "photo")   // "a,b,c"
    int RewardChestId = Cell("REWARD_CHEST_ID", "chest");  // 0: none
};

// The photos in them.
TABLE(NTablePhoto, "photo") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    String Resource = Cell("RESOURCE", "picture");  // the folder below the first is the house: room/1/...
    String Title = Cell("TITLE", "string");
    String Desc = Cell("DESC", "string");
    String ShareSloganRes = Cell("SHARE_SLOGAN_RES", "string");  // {0} is the title
};

// What the annual review says of a player.
TABLE(NTableKeyword, "keyword") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String ConditionType = Cell("CONDITION_TYPE",
                                "word achievement festival clear_all decorate_all pet_furniture default");  // always
    String ConditionParam = Cell("CONDITION_PARAM", "CONDITION_TYPE: achievement");
    int Order = Cell("ORDER");  // the lowest that applies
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
    SERIES(String, ConditionType, 2, "CONDITION_TYPE_1..4", "word buy_iap_id not_buy_iap_id")
    SERIES(String, ConditionParam, 2, "CONDITION_PARAM_1..4",
           "CONDITION_TYPE_#: buy_iap_id=iap_store not_buy_iap_id=iap_store")
};

// Segments of players, built from tags and other segments.
TABLE(NTableUserType, "user_type") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Order = Cell("ORDER");                                                     // the lowest decides
    int ConditionRelation = Cell("CONDITION_RELATION");                            // 1 all conditions, 2 any
    SERIES(String, ConditionType, 2, "CONDITION_TYPE_1..3", "word user_type tag")  // "_null" behind the last
    SERIES(String, ConditionParam, 2, "CONDITION_PARAM_1..3", "CONDITION_TYPE_#: user_type tag")
};

// Which offers a segment gets.
TABLE(NTableUserTypeRulesConfig, "user_type_rules_config") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    String UserType = Cell("USER_TYPE", "user_type");
    int BeginnerPackLine = Cell("BEGINNER_PACK_LINE", "beginner_pack_line");  // where its offers start; 0: no rule
};
