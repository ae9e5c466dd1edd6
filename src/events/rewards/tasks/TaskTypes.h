#pragma once

#include "engine/base/Enum.h"

// What a daily task counts.
ENUM(NDailyTaskType, ChallengeNLevels = 1, PassNLevels, CombineElementsNTimes, UsePreBoosterNTimes,
     UseInGameBoosterNTimes, MonthlySignIn, SendNEnergies, UnlockNFurnitures, ShareNTimes, CostNCoins, CostNDiamonds,
     BuyNSpecialFurnitures, Purchase, WatchNVideos, CombineSpecials, UseBoosterOrDiamonds, SendBrandEnergy)

// What a task of a player's first eight days counts.
ENUM(N8DayTaskType, NULL_, main_level, make_cross_erase, make_line_erase, make_bomb, make_color_erase, use_double_bomb,
     use_color_erase, use_one_erase, use_line_erase, unlock_furniture, login_serial, login_sum, daily_quest,
     coin_collect, ad_play, main_level_get, room_unlock, life_buy, coin_spend)
