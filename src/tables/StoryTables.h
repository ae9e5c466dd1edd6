#pragma once

#include "tables/NTableManager.h"

// Stories: what starts them, their steps, and what follows.
TABLE(NTableStory, "story") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Level = Cell("LEVEL");                            // player level
    int HouseId = Cell("HOUSE_ID", "house");              // 0: any
    int RoomId = Cell("ROOM_ID", "room");                 // 0: any
    String FestivalId = Cell("FESTIVAL_ID", "festival");  // "_null": not of a festival
    int Order = Cell("ORDER");                            // the lowest plays first
    int Trigger = Cell("TRIGGER");                        // NStoryTriggerType
    // Level, room, group, event or tutorial, by the trigger.
    String TriggerPara = Cell("TRIGGER_PARA",
                              "TRIGGER: 4=room 7=room 8=furniture_group 9=furniture_group 10=festival 13=room 14=room "
                              "15=room 16=room 17=room 18=room 21=event");
    String Trigger2para = Cell("TRIGGER_2PARA");             // number of groups, beauty, days or moment
    String RepelId = Cell("REPEL_ID", "story");              // stories that count as passed with this one: "a;b"
    String PreStoryId = Cell("PRE_STORY_ID", "story");       // must have been passed
    int PreStoryOption = Cell("PRE_STORY_OPTION");           // the answer given there; 0: any
    int SkipType = Cell("SKIP_TYPE");                        // 1: can be skipped
    SERIES(int, Dialog, 1, "DIALOG_1..26", "story_content")  // without gaps; 0 behind the last
    SERIES(int, NextEventType, 2, "NEXT_EVENT_TYPE_1..2")    // 1 story, 2 tutorial, 3 dialog, 4 item; 0: nothing
    SERIES(String, NextEventParam, 2, "NEXT_EVENT_PARAM_1..2", "NEXT_EVENT_TYPE_#: 1=story 2=lesson 3=template 4=item")
};

// The steps of stories, one screen each.
TABLE(NTableStoryContent, "story_content") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int Type = Cell("TYPE");  // 0, 1, 4, 6 speech, 2 a choice, 3, 4 on the phone, 5 no speech, 7 no background
    int UiAniOpen = Cell("UI_ANI_OPEN");    // 1 to 3: the clip with which the dialog comes; a choice plays it later
    int UiAniClose = Cell("UI_ANI_CLOSE");  // and goes; 0: at once
    String UiBgType = Cell("UI_BG_TYPE");   // of UI_BG_RES: "common", a picture, or "animation"
    // What the frame around the words does: 0 thin_appear, 1 thin_disappear, 2 thin_to_thick, 3 thick_appear,
    // 4 thick_disappear, 5 thick_to_thin, 6 thick_idle, 7 thin_idle.
    int EdgeAniOpen = Cell("EDGE_ANI_OPEN");
    int EdgeAniClose = Cell("EDGE_ANI_CLOSE");
    String UiBgRes =
        Cell("UI_BG_RES", "TYPE: 0=picture 1=picture 2=picture 3=picture 4=picture 5=picture 6=picture 7=room");
    int BgAniEnter = Cell("BG_ANI_ENTER");  // 1, 2, 4 or 5: a clip of its own
    int BgAniLeave = Cell("BG_ANI_LEAVE");  // the same
    String UiMidImage = Cell("UI_MID_IMAGE", "picture");
    int RolePosition = Cell("ROLE_POSITION");                 // 1 first, 3 second, 2 third; else hidden
    String RoleTemplate = Cell("ROLE_TEMPLATE", "template");  // "_null": nobody
    String RoleSkin = Cell("ROLE_SKIN");
    String RoleAnimation = Cell("ROLE_ANIMATION");
    String RoleName = Cell("ROLE_NAME", "string");
    int RoleAniOpen = Cell("ROLE_ANI_OPEN");    // the number of the clip with which he comes; 0: visible at once
    int RoleAniClose = Cell("ROLE_ANI_CLOSE");  // and goes; 0: with the dialog
    String MobileName = Cell("MOBILE_NAME", "string");
    String MobileTitle = Cell("MOBILE_TITLE", "string");
    String MobileTarget = Cell("MOBILE_TARGET", "picture");  // a picture in the speech bubble, type 4
    String MobileBg = Cell("MOBILE_BG", "picture");
    float AutoPlayTime = Cell("AUTO_PLAY_TIME");        // seconds until it goes on by itself; 0: it does not
    String EffectRes = Cell("EFFECT_RES", "sound");     // sound
    String Content = Cell("CONTENT", "string");         // "{_player_name}" and "{_pet_name}" are filled in
    SERIES(String, Option, 3, "OPTION_1..3", "string")  // "_null": none
    SERIES(int, OptionType, 3, "OPTION_TYPE_1..3")      // 1 story, 2 tutorial, 3 nothing, 4 item, 5 decorating
    SERIES(String, OptionParam, 3, "OPTION_PARAM_1..3", "OPTION_TYPE_#: 1=story 4=item 5=item")
    int AutoOption = Cell("AUTO_OPTION");  // the answer, 1 to 3, of players who skip
};

// Letters that come with the player's level.
TABLE(NTableStoryMail, "story_mail") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    int Level = Cell("LEVEL");  // the lowest that was not read comes first
    String PicRes = Cell("PIC_RES", "picture Icon/story_mail/");
    int RewardItem = Cell("REWARD_ITEM", "item");
    int RewardItemNum = Cell("REWARD_ITEM_NUM");
    SERIES(String, Content, 1, "CONTENT_1..4", "string")  // title, addressee, letter and sender
};
