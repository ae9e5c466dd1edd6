#pragma once

#include "engine/base/Enum.h"

// The buttons of the main screen whose marks outlive it.
ENUM(MenuButtonId, MONTHLY, SEVEN_DAYS, MAIL, DAILYTASK, WEEKLY_CHALLENGE, RANK, CONSTANT_WIN, VIP, EIGHT_DAYS_SIGN_IN,
     EIGHT_DAYS_TASK, SETTING, BEAT_LEVEL_FLOWER, WEEKEND_REWARD, PROFILE_SET, BATTLE_PASS, FURNITURE_PACK, FACEBOOK)

// How a button asks for attention.
ENUM(NotifyType, None, RedPoint, Animation, RedPointAndAnim)
ENUM_FLAGS(NotifyType)

// Why there is a red point.
ENUM(RedPointReason, None = 0, PetIcon = 1, ProfileSet = 2, FacebookFollow = 4)
ENUM_FLAGS(RedPointReason)
