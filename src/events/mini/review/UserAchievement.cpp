/*
 * Registers the server fields that make up a player's achievement record.
 */
#include "events/mini/review/UserAchievement.h"

DESCRIBE(UserAchievement) {
    SERVER_FIELD(user_id);
    SERVER_FIELD(first_date);
    SERVER_FIELD(coin_gain);
    SERVER_FIELD(booster_fuse);
}
