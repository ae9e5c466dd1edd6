#pragma once

#include "engine/base/Enum.h"

// How furniture is got that no price buys.
ENUM(FurnitureGroupGetWay, _null, sale_pck, festival_iap_group, achievement_reward)
