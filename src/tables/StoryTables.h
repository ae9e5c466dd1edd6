#pragma once

#include "tables/NTableManager.h"

// Stories: what starts them, their steps, and what follows.
TABLE(NTableStory, "story") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Level = Cell("LEVEL");
    int HouseId = Cell("HOUSE_ID", "house");
    int RoomId = Cell("ROOM_ID", "room");
    String FestivalId = Cell("FESTIVAL_ID", "festival");
    int Order = Cell("ORDER");
    int Trigger = Cell("TRIGGER");
    String TriggerPara = Cell("TRIGGER_PARA");
    String Trigger2para = Cell("TRIGGER_2PARA");
    String RepelId = Cell("REPEL_ID", "story");
    String PreStoryId = Cell("PRE_STORY_ID", "story");
    int PreStoryOption = Cell("PRE_STORY_OPTION");
    int SkipType = Cell("SKIP_TYPE");
    SERIES(int, Dialog, 1, "DIALOG_1..26", "story_content")
    SERIES(int, NextEventType, 2, "NEXT_EVENT_TYPE_1..2")
    SERIES(String, NextEventParam, 2, "NEXT_EVENT_PARAM_1..2")
};

// The steps of stories, one screen each.
TABLE(NTableStoryContent, "story_content") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Type = Cell("TYPE");
    int UiAniOpen = Cell("UI_ANI_OPEN");
    int UiAniClose = Cell("UI_ANI_CLOSE");
    String UiBgType = Cell("UI_BG_TYPE");
    int EdgeAniOpen = Cell("EDGE_ANI_OPEN");
    int EdgeAniClose = Cell("EDGE_ANI_CLOSE");
    String UiBgRes = Cell("UI_BG_RES");
    int BgAniEnter = Cell("BG_ANI_ENTER");
    int BgAniLeave = Cell("BG_ANI_LEAVE");
    String UiMidImage = Cell("UI_MID_IMAGE");
    int RolePosition = Cell("ROLE_POSITION");
    String RoleTemplate = Cell("ROLE_TEMPLATE");
    String RoleSkin = Cell("ROLE_SKIN");
    String RoleAnimation = Cell("ROLE_ANIMATION");
    String RoleName = Cell("ROLE_NAME", "string");
    int RoleAniOpen = Cell("ROLE_ANI_OPEN");
    int RoleAniClose = Cell("ROLE_ANI_CLOSE");
    String MobileName = Cell("MOBILE_NAME", "string");
    String MobileTitle = Cell("MOBILE_TITLE", "string");
    String MobileTarget = Cell("MOBILE_TARGET");
    String MobileBg = Cell("MOBILE_BG");
    float AutoPlayTime = Cell("AUTO_PLAY_TIME");
    String EffectRes = Cell("EFFECT_RES");
    String Content = Cell("CONTENT", "string");
    SERIES(String, Option, 3, "OPTION_1..3", "string")
    SERIES(int, OptionType, 3, "OPTION_TYPE_1..3")
    SERIES(String, OptionParam, 3, "OPTION_PARAM_1..3")
    int AutoOption = Cell("AUTO_OPTION");
};

// Letters that come with the player's level.
TABLE(NTableStoryMail, "story_mail") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Level = Cell("LEVEL");
    String PicRes = Cell("PIC_RES");
    int RewardItem = Cell("REWARD_ITEM", "item");
    int RewardItemNum = Cell("REWARD_ITEM_NUM");
    SERIES(String, Content, 1, "CONTENT_1..4", "string")
};
