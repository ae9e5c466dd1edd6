#pragma once

#include "engine/base/Enum.h"

// The situations in which the game asks for the permission to send notifications.
ENUM(RequestNotificationType, Hand, Days8, DailyTask, FestivalBuyFurGroup, FestivalNotice, BeginnerFestivalIapGift,
     EventPreNotice, MembershipPaySuccess, AllLevelClear, AllRoomComplete)
