#pragma once

#include "engine/base/Enum.h"

// The moments at which the home screen runs its queue of pop-ups.
ENUM(PopCondition, NULL_, enter_home, m3_retry_no_energy, logged_in, m3_pass, unlock_home, m3_fail, switch_room,
     pop_tips, m3_extra, switch_extra, explore_enter, explore_m3_pass, explore_m3_fail)

// What can pop up.
ENUM(PopEvent, NULL_, beginner_pack, energy_dialog, seven_days, fb_guide, fb_bind_reward, monthly_login, remove_ads,
     new_feature, rate_us, m3_clear, weekly_challenge, unimplement, sale_package, unlock_event_room, festival_detail,
     halloween_currency_pack, update_reward, festival_iap_group, festival_room_tips, constant_win,
     constant_win_animation, version_update, blueprint, show_room_name, eight_days, eight_days_task, festival_end, bank,
     square_tournament_detail, square_tournament_rank, square_tournament_anni, square_tournament_end, beat_level,
     beat_level_reward, r_recruit, monopoly, monopoly_open, weekend_reward, regress_reward, beginner_event,
     battlepass_detail, battlepass_passlevel, total_recharge, check_notification_8days, check_notification_clearall,
     achievement, daily_quest, new_room_intro, story_mail, five_flower_complete_three, new_beginner_event,
     return_house_disappear, return_house_tips, house_return_coin, house_return_notice, festival_currency_complete,
     beginner_pack_line, membership_tip, coin_complete, juice_station_ani, juice_station_point_tip, brand_pk_passlevel,
     brand_pk_start, brand_pk_end, bake_cake_normal, bake_cake_finish, bake_cake_ani, extra_level_chest_change,
     extra_level_fail, extra_level_finish, new_feature_brand, brand_treasure_chest_start, brand_treasure_chest_end,
     brand_treasure_chest_passlevel, snack_bar_reopen, snack_bar_material_get, snack_bar_remind, idfa_request,
     after_level_animation, all_pass_tournament_start, all_pass_tournament_detail, all_pass_new_level,
     user_review_start, beat_level_race_notice, beat_level_race_open, beat_level_race_main, beat_level_race_end,
     festival_overtime, battlepass_pack_sale, map_explore_end, map_point_task_start, explore_energy_complete,
     facebook_follow_pop, daily_pack, remove_ad_guide, remove_ads_pack_pop)

// How a pop-up gets on with the others of the same run. NoEat: it is owed to the player, and always comes. Eat ends the
// run once it shows. BeEaten, an offer or the start of an event, is skipped when another one has shown. GivesWay, which
// only tells, is skipped once the player has seen enough. What was skipped comes when he is home again.
ENUM(EatType, NoEat, Eat, BeEaten, GivesWay)
