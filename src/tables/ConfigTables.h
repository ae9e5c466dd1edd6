#pragma once

#include "tables/NTableManager.h"

// The game's settings, all in the row with the ID 1, which must come first. Times are in seconds.
TABLE(NTableGameConfig, "game_config") {
    int Id = Cell("ID");
    float TipsStayTime = Cell("TIPS_STAY_TIME");      // unused
    int ShowAdLevel = Cell("SHOW_AD_LEVEL");          // player level from which interstitials show; negative: never
    int ShowBannerLevel = Cell("SHOW_BANNER_LEVEL");  // unused
    int InterstitialAdsBackstageCd = Cell("INTERSTITIAL_ADS_BACKSTAGE_CD");  // away before an ad greets the return
    int PurchaseRemoveAds = Cell("PURCHASE_REMOVE_ADS");  // 1 any purchase, 2 a total of the next cell
    float PurchaseRemoveAdsPayment = Cell("PURCHASE_REMOVE_ADS_PAYMENT");
    int PurchaseRemoveAdsTime = Cell("PURCHASE_REMOVE_ADS_TIME");  // without ads, for each purchase below it
    int MaxEnergy = Cell("MAX_ENERGY");
    int PerEnergyRecoverCd = Cell("PER_ENERGY_RECOVER_CD");      // for one point
    int RefillEnergyPrice = Cell("REFILL_ENERGY_PRICE");         // gems
    int EnterM3Energy = Cell("ENTER_M3_ENERGY");                 // taken at the start of a level
    int SuccessM3Energy = Cell("SUCCESS_M3_ENERGY");             // given back when it is won
    int M3BuyStepNum = Cell("M3_BUY_STEP_NUM");                  // moves for going on
    int M3BuyTimeNum = Cell("M3_BUY_TIME_NUM");                  // the same in levels against the clock
    int VideoAdsRewardCoin = Cell("VIDEO_ADS_REWARD_COIN");      // unused
    int RemoveAdsGuideCd = Cell("REMOVE_ADS_GUIDE_CD");          // between two showings of the remove-ads offer
    int VideoAdsReduceNum = Cell("VIDEO_ADS_REDUCE_NUM");        // unused
    float VideoAdsReduceRatio = Cell("VIDEO_ADS_REDUCE_RATIO");  // unused
    int ItemRecommendMin = Cell("ITEM_RECOMMEND_MIN");           // unused
    int ItemRecommendMax = Cell("ITEM_RECOMMEND_MAX");           // unused
    int M3ResStepLineH = Cell("M3_RES_STEP_LINE_H");             // weights of what left-over moves turn pieces into
    int M3ResStepLineV = Cell("M3_RES_STEP_LINE_V");
    int M3ResStepBomb = Cell("M3_RES_STEP_BOMB");
    int BuyenergyPrice = Cell("BUYENERGY_PRICE");           // unused
    int M3LineHRewardCoin = Cell("M3_LINE_H_REWARD_COIN");  // coins for each special left on the board of a won level
    int M3LineVRewardCoin = Cell("M3_LINE_V_REWARD_COIN");
    int M3BombRewardCoin = Cell("M3_BOMB_REWARD_COIN");
    int M3SquareEraseRewardCoin = Cell("M3_SQUARE_ERASE_REWARD_COIN");
    int M3ColorEraseRewardCoin = Cell("M3_COLOR_ERASE_REWARD_COIN");
    int M3MaxEnergy = Cell("M3_MAX_ENERGY");               // charge at which the energy meter fires
    int M3EnergyNum = Cell("M3_ENERGY_NUM");               // rockets that it fires
    int M3EnergyOpenLevel = Cell("M3_ENERGY_OPEN_LEVEL");  // player level from which it exists
    int M3LimitCombineMax = Cell("M3_LIMIT_COMBINE_MAX");  // unused
    int ItemRandomNum = Cell("ITEM_RANDOM_NUM");  // more boosters than this are placed side by side after going on
    int EnterLife = Cell("ENTER_LIFE");           // energy needed to start a level
    int LevelChestUnlockLv = Cell("LEVEL_CHEST_UNLOCK_LV");      // player level
    int FirstRateLevel = Cell("FIRST_RATE_LEVEL");               // player level of the first request to rate the game
    int RateUsCd = Cell("RATE_US_CD");                           // after a refusal
    int RateRewardCoin = Cell("RATE_REWARD_COIN");               // unused
    int M3EnergyBombCapacity = Cell("M3_ENERGY_BOMB_CAPACITY");  // charge of an energy-bomb piece
    SERIES(float, M3DropWeightRatio, 4, "M3_DROP_WEIGHT_RATIO_1..2")  // on top for some colours after failures
    int M34ElementsChange1 = Cell("M3_4_ELEMENTS_CHANGE_1");  // step 1: how many colours, in levels with 4, 5 and 6
    int M35ElementsChange1 = Cell("M3_5_ELEMENTS_CHANGE_1");
    int M36ElementsChange1 = Cell("M3_6_ELEMENTS_CHANGE_1");
    int M34ElementsChange2 = Cell("M3_4_ELEMENTS_CHANGE_2");  // step 2 and later
    int M35ElementsChange2 = Cell("M3_5_ELEMENTS_CHANGE_2");
    int M36ElementsChange2 = Cell("M3_6_ELEMENTS_CHANGE_2");
    int M3CoinLevelMultiplyStart = Cell("M3_COIN_LEVEL_MULTIPLY_START");  // coin levels offer multipliers from here
    SERIES(int, M3CoinLevelMultiplyRatio, 2, "M3_COIN_LEVEL_MULTIPLY_RATIO_1..2")
    SERIES(int, M3CoinLevelMultiplyGem, 2, "M3_COIN_LEVEL_MULTIPLY_GEM_1..2")
    int M3CoinLevelCoinValue = Cell("M3_COIN_LEVEL_COIN_VALUE");  // coins for each collected coin
    int HideUiUnlockFurGroup = Cell("HIDE_UI_UNLOCK_FUR_GROUP");  // beauty that opens photos, with IS_BEAUTY_ON
    int HideUiUnlockFurGroupAmount = Cell("HIDE_UI_UNLOCK_FUR_GROUP_AMOUNT");  // otherwise groups
    int FriendEverydayEnergyLimit = Cell("FRIEND_EVERYDAY_ENERGY_LIMIT");      // from friends' mails, each day
    int InitCoin = Cell("INIT_COIN");                                          // of a new player
    int InitGem = Cell("INIT_GEM");
    int ShareResourceVersion = Cell("SHARE_RESOURCE_VERSION");  // part of the names of shared pictures
    int ShareWinConstantCd = Cell("SHARE_WIN_CONSTANT_CD");     // between two requests to share a win streak
    int RecommendUpdateGuide = Cell("RECOMMEND_UPDATE_GUIDE");  // between two hints at a newer version
    int InterstitialAdsChangeRoomCd = Cell("INTERSTITIAL_ADS_CHANGE_ROOM_CD");  // after a change of rooms
    int AbtestVersion = Cell("ABTEST_VERSION");                                 // sent to the server
    int WeeklyChRestartGem = Cell("WEEKLY_CH_RESTART_GEM");                     // price of repeating the level
    int WeeklyChPlayStartLevel = Cell("WEEKLY_CH_PLAY_START_LEVEL");            // player level
    int WeeklyChStartMoves = Cell("WEEKLY_CH_START_MOVES");
    int WeeklyChPlayRestartGem = Cell("WEEKLY_CH_PLAY_RESTART_GEM");  // price of starting over
    int WeeklyChMovesRcvCd = Cell("WEEKLY_CH_MOVES_RCV_CD");
    int WeeklyChMovesRcvNum = Cell("WEEKLY_CH_MOVES_RCV_NUM");      // moves that come back each time
    int WeeklyChMovesRcvGem = Cell("WEEKLY_CH_MOVES_RCV_GEM");      // price of getting them at once
    int WeeklyChStageClearNum = Cell("WEEKLY_CH_STAGE_CLEAR_NUM");  // from this stage on moves no longer come back
    int MailFurnitureExchangeCoin = Cell("MAIL_FURNITURE_EXCHANGE_COIN");  // for furniture that the player has
    int M3DifficultyOpenLevel = Cell("M3_DIFFICULTY_OPEN_LEVEL");  // dynamic difficulty acts above this level number
    int WeeklyChResetIsOpen = Cell("WEEKLY_CH_RESET_IS_OPEN");     // 1 shows the reset button
    int RepayPackCd = Cell("REPAY_PACK_CD");                       // between two limited packs, for those who paid
    int UnpayPackCd = Cell("UNPAY_PACK_CD");                       // and for those who never did
    int RankStartLevel = Cell("RANK_START_LEVEL");                 // unused
    int StageBoosterChangeTicket = Cell("STAGE_BOOSTER_CHANGE_TICKET");  // for specials left in the challenge
    int AirplaneChangeCoin = Cell("AIRPLANE_CHANGE_COIN");  // coins for each strike of the energy plane in the bonus
    int AirplaneChangeTicket = Cell("AIRPLANE_CHANGE_TICKET");             // tickets, in the weekly challenge
    int DailyQuestUiDisplay = Cell("DAILY_QUEST_UI_DISPLAY");              // that the notice of a done quest stays
    int FestivalGiftWeightBooster = Cell("FESTIVAL_GIFT_WEIGHT_BOOSTER");  // the gift is one of three, by weight
    int FestivalGiftWeightCurrency = Cell("FESTIVAL_GIFT_WEIGHT_CURRENCY");
    int FestivalGiftNumCurrency = Cell("FESTIVAL_GIFT_NUM_CURRENCY");
    int FestivalGiftWeightGem = Cell("FESTIVAL_GIFT_WEIGHT_GEM");
    int FestivalGiftNumGem = Cell("FESTIVAL_GIFT_NUM_GEM");
    int RateSuccessCd = Cell("RATE_SUCCESS_CD");                          // after a rating
    int M3AnimationSkipOpenLevel = Cell("M3_ANIMATION_SKIP_OPEN_LEVEL");  // player level that can skip the end
    int ExtraPlaneNum = Cell("EXTRA_PLANE_NUM");                          // test plays of the level editor
    int HardLevelExtraCoin = Cell("HARD_LEVEL_EXTRA_COIN");  // percent on top, in full hundreds: others are rounded
    int SuperHardExtraCoin = Cell("SUPER_HARD_EXTRA_COIN");
    int LevelChestGainAdType = Cell("LEVEL_CHEST_GAIN_AD_TYPE");  // 1 the current dialog, else the older one
    int New8daysOpenTime = Cell("NEW_8DAYS_OPEN_TIME");           // days
    SERIES(int, New8daysChestId, 2, "NEW_8DAYS_CHEST_ID_1..3", "chest")
    SERIES(int, New8daysChestParam, 2, "NEW_8DAYS_CHEST_PARAM_1..3")  // tasks done
    int M3CombLimitTimes = Cell("M3_COMB_LIMIT_TIMES");               // rounds of automatic erasing in the bonus
    SERIES(int, LevelGroup, 1, "LEVEL_GROUP_1..5")                    // unused
    int TournamentIntervalTime = Cell("TOURNAMENT_INTERVAL_TIME");    // unused
    int FailConditionStepRate = Cell("FAIL_CONDITION_STEP_RATE");     // percent of the moves used for it to count
    int AdsProtectNewerLv = Cell("ADS_PROTECT_NEWER_LV");  // players up to this level are newcomers to interstitials
    int AdsProtectNewerSuccCd = Cell("ADS_PROTECT_NEWER_SUCC_CD");  // newcomers: between two after won levels
    int AdsProtectDailyTimes = Cell("ADS_PROTECT_DAILY_TIMES");     // others: the first chances of a day that show none
    int AdsProtectFailLvCd = Cell("ADS_PROTECT_FAIL_LV_CD");        // others: between two after failed levels
    int BeatLevelNewerCd = Cell("BEAT_LEVEL_NEWER_CD");             // between a reward and the next start
    int RemindBoosterMovesLeft = Cell("REMIND_BOOSTER_MOVES_LEFT");  // moves left at which boosters are pointed out
    int CloseGameStartDialogLevel = Cell("CLOSE_GAME_START_DIALOG_LEVEL");  // levels up to here start at once
    SERIES(String, PreBoosterRvId, 1, "PRE_BOOSTER_RV_ID_1..3", "booster")  // one of them for a video before a level
    int BeginnerPack1IapId = Cell("BEGINNER_PACK_1_IAP_ID", "iap_store");
    int BeginnerPack2IapId = Cell("BEGINNER_PACK_2_IAP_ID", "iap_store");
    int BoosterPack1IapId = Cell("BOOSTER_PACK_1_IAP_ID", "iap_store");
    int BoosterPack2IapId = Cell("BOOSTER_PACK_2_IAP_ID", "iap_store");
    int BoosterPack3IapId = Cell("BOOSTER_PACK_3_IAP_ID", "iap_store");
    int BoosterPack4IapId = Cell("BOOSTER_PACK_4_IAP_ID", "iap_store");
    int BoosterPack5IapId = Cell("BOOSTER_PACK_5_IAP_ID", "iap_store");
    int ConstantWinNewerCd = Cell("CONSTANT_WIN_NEWER_CD");           // break before the next one
    int ConstantWinNewerTime = Cell("CONSTANT_WIN_NEWER_TIME");       // that a newcomer's win streak runs
    int RaceIntervalTime = Cell("RACE_INTERVAL_TIME");                // unused
    int ConstantWinNewerLvMax = Cell("CONSTANT_WIN_NEWER_LV_MAX");    // players up to this level are newcomers
    int ConstantWinMinTime = Cell("CONSTANT_WIN_MIN_TIME");           // none opens when less time is left
    int AlbumIconShowLevel = Cell("ALBUM_ICON_SHOW_LEVEL");           // player level
    SERIES(int, DefaultEventId, 1, "DEFAULT_EVENT_ID_1..2", "event")  // for unknown server events of type 1 and 2
    int RRecruitAmount = Cell("R_RECRUIT_AMOUNT");                    // total of purchases that earns an invitation
    int RRecruitGiveupCount = Cell("R_RECRUIT_GIVEUP_COUNT");         // refusals after which it no longer comes
    int RRecruitChest = Cell("R_RECRUIT_CHEST", "chest");
    int RenamePrice = Cell("RENAME_PRICE");                        // gems; 0: free
    SERIES(int, WeekendReward, 1, "WEEKEND_REWARD_1..3", "chest")  // Saturday, Sunday, Monday
    int PlayerBackLevel = Cell("PLAYER_BACK_LEVEL");               // player level from which a return is welcomed
    int PlayerBackTime = Cell("PLAYER_BACK_TIME");                 // away
    int PlayerBackChest = Cell("PLAYER_BACK_CHEST", "chest");
    int PlayerBackEventTime = Cell("PLAYER_BACK_EVENT_TIME");
    int MonopolyDiceToGem = Cell("MONOPOLY_DICE_TO_GEM");      // gems that each roll adds to the pool
    int MonopolyDicePoorMin = Cell("MONOPOLY_DICE_POOR_MIN");  // with less in the pool no roll ends on a pool cell
    int MonopolyDicePoorMax = Cell("MONOPOLY_DICE_POOR_MAX");  // with more every roll does, if it can
    int EventLeastTime = Cell("EVENT_LEAST_TIME");             // calendar events don't start when less time is left
    int BeginnerPackOpenLevel = Cell("BEGINNER_PACK_OPEN_LEVEL");
    int BeginnerPackPopLevel = Cell("BEGINNER_PACK_POP_LEVEL");  // beginner packs unlock at the lower of these two
    int BeginnerPackRequireLevel = Cell("BEGINNER_PACK_REQUIRE_LEVEL");
    int BeginnerPackPopEnergyNum = Cell("BEGINNER_PACK_POP_ENERGY_NUM");  // energy at or below which one pops up
    int BeginnerPackPopCd = Cell("BEGINNER_PACK_POP_CD");
    int BeginnerPackRecommendLevel = Cell("BEGINNER_PACK_RECOMMEND_LEVEL");
    int BeginnerPackRecommendFailtimes = Cell("BEGINNER_PACK_RECOMMEND_FAILTIMES");  // unused
    int BeginnerEventReward = Cell("BEGINNER_EVENT_REWARD", "chest");
    int BeginnerEventEndCd = Cell("BEGINNER_EVENT_END_CD");                  // after the last stage
    int TournamentRaceLimitedPoint = Cell("TOURNAMENT_RACE_LIMITED_POINT");  // robots above it let beginners pass
    int PlayerBackEventId = Cell("PLAYER_BACK_EVENT_ID", "event");
    int BeginnerPointStartLv = Cell("BEGINNER_POINT_START_LV");  // player levels with a guiding hand
    int BeginnerPointEndLv = Cell("BEGINNER_POINT_END_LV");
    SERIES(int, BattlePassLevelCredit, 1, "BATTLE_PASS_LEVEL_CREDIT_1..3")  // for the first, second and later wins
    int NotificationRequestLevel = Cell("NOTIFICATION_REQUEST_LEVEL");      // player level
    SERIES(int, NotificationRequestCd, 1, "NOTIFICATION_REQUEST_CD_1..3")   // normally, then if closed, if refused
    int PackageNoticeLeastTime = Cell("PACKAGE_NOTICE_LEAST_TIME");         // shorter offers are not announced to end
    int PackageNoticeTime = Cell("PACKAGE_NOTICE_TIME");                    // before the end
    int M3StepRemind = Cell("M3_STEP_REMIND");                              // moves left at which the warning plays
    int AchievementVersion = Cell("ACHIEVEMENT_VERSION");        // above 0: old achievement data is converted once
    int M3AnimationShowLevel = Cell("M3_ANIMATION_SHOW_LEVEL");  // levels end with the bonus above this player level
    int FbLoginOpenLevel = Cell("FB_LOGIN_OPEN_LEVEL");          // player level
    int FbLoginGuide = Cell("FB_LOGIN_GUIDE");                   // player level
    int FbGemReward = Cell("FB_GEM_REWARD");
    int HardLevelExtraGem = Cell("HARD_LEVEL_EXTRA_GEM");
    int SuperHardLevelExtraGem = Cell("SUPER_HARD_LEVEL_EXTRA_GEM");
    int FurnitureGroupPointStartLv = Cell("FURNITURE_GROUP_POINT_START_LV");  // levels with a guide to furniture
    int FurnitureGroupPointEndLv = Cell("FURNITURE_GROUP_POINT_END_LV");
    int AnimationCd = Cell("ANIMATION_CD");  // after which taps on a toy are counted afresh
    int FurnitureGroupIconTipsStartLv = Cell("FURNITURE_GROUP_ICON_TIPS_START_LV");  // levels with tips at icons
    int FurnitureGroupIconTipsEndLv = Cell("FURNITURE_GROUP_ICON_TIPS_END_LV");
    int BattlePassNotRecommendMinTime = Cell("BATTLE_PASS_NOT_RECOMMEND_MIN_TIME");  // left for it to be in the shop
    int MemberCardRecommendLv = Cell("MEMBER_CARD_RECOMMEND_LV");                    // player level
    int MemberCardRecommendMaxTime = Cell("MEMBER_CARD_RECOMMEND_MAX_TIME");         // until it is recommended again
    int PraiseOpenLevel = Cell("PRAISE_OPEN_LEVEL");                                 // player level
    String MasterLvGroup = Cell("MASTER_LV_GROUP");  // levels to play when all are done: "12;30_45"
    int JuiceOrderRed = Cell("JUICE_ORDER_RED");     // for each order
    int JuiceOrderBlue = Cell("JUICE_ORDER_BLUE");
    int JuiceOrderGreen = Cell("JUICE_ORDER_GREEN");
    int JuiceRedLimit = Cell("JUICE_RED_LIMIT");  // that can be collected
    int JuiceBlueLimit = Cell("JUICE_BLUE_LIMIT");
    int JuiceGreenLimit = Cell("JUICE_GREEN_LIMIT");
    int BrandShowLevel = Cell("BRAND_SHOW_LEVEL");  // player level that sees teams coming
    int BrandUnlockLevel = Cell("BRAND_UNLOCK_LEVEL");
    int BrandFirstJionGift = Cell("BRAND_FIRST_JION_GIFT");             // gems for joining a team for the first time
    int BrandCreatGem = Cell("BRAND_CREAT_GEM");                        // price
    int BrandChangeLevelPerGear = Cell("BRAND_CHANGE_LEVEL_PER_GEAR");  // step of the level asked of new members
    int BrandMemberMax = Cell("BRAND_MEMBER_MAX");
    int RecommendBrandNum = Cell("RECOMMEND_BRAND_NUM");
    int BakeCakeKnifeNum = Cell("BAKE_CAKE_KNIFE_NUM");                     // pieces that fill the pot
    int BakeCakeFinishRewardTimes = Cell("BAKE_CAKE_FINISH_REWARD_TIMES");  // of unlimited energy for each cake
    int BrandEnergyCooldow = Cell("BRAND_ENERGY_COOLDOW");                  // between two requests for energy
    int BrandEverydayEnergyLimit = Cell("BRAND_EVERYDAY_ENERGY_LIMIT");
    int BrandEnergyLimit = Cell("BRAND_ENERGY_LIMIT");   // shown beside the count
    int IdfaRequestIvNum = Cell("IDFA_REQUEST_IV_NUM");  // interstitials before the request to allow tracking
    int IdfaRequestIvCd = Cell("IDFA_REQUEST_IV_CD");
    int IdfaRequestIvRewardId = Cell("IDFA_REQUEST_IV_REWARD_ID", "item");
    int IdfaRequestIvRewardNum = Cell("IDFA_REQUEST_IV_REWARD_NUM");
    int BattlePassGemGetNum = Cell("BATTLE_PASS_GEM_GET_NUM");    // gifts of team mates that a player may claim
    int BattlePassGemSendNum = Cell("BATTLE_PASS_GEM_SEND_NUM");  // claims on one gift
    int AllPassEliteTournamentMinPeriod = Cell("ALL_PASS_ELITE_TOURNAMENT_MIN_PERIOD");  // left for it to open
    SERIES(int, LevelScoreHardLevel, 1, "LEVEL_SCORE_HARD_LEVEL_1..3")  // normal, hard and super hard levels
    int EliteLevelUnrepeat = Cell("ELITE_LEVEL_UNREPEAT");              // last levels that don't come again
    int BattlePassTimeQuestCd = Cell("BATTLE_PASS_TIME_QUEST_CD");
    int BattlePassNormalQuestCd = Cell("BATTLE_PASS_NORMAL_QUEST_CD");
    float M3Speed = Cell("M3_SPEED");                     // time scale of the fast setting
    int MailExpireWarning = Cell("MAIL_EXPIRE_WARNING");  // before the end
    int FacebookFollowGem = Cell("FACEBOOK_FOLLOW_GEM");
    int FacebookFollowPopLevel = Cell("FACEBOOK_FOLLOW_POP_LEVEL");
    int FacebookFollowPopCd = Cell("FACEBOOK_FOLLOW_POP_CD");
    SERIES(float, MaxPaidForAds, 1, "MAX_PAID_FOR_ADS_1..3")  // purchases for each MAX_TIMES_PAID of ads_video
    int PlayNameTipsLv = Cell("PLAY_NAME_TIPS_LV");
    int NewRoom2Enter = Cell("NEW_ROOM2_ENTER");  // 1: closing the news of the second room leads into it
    int BeginnerPointNewStartLv = Cell("BEGINNER_POINT_NEW_START_LV");
    int BeginnerPointNewEndLv = Cell("BEGINNER_POINT_NEW_END_LV");
    int BeginnerPointNewBuyMaxLv = Cell("BEGINNER_POINT_NEW_BUY_MAX_LV");
    int GemTargetCollectReward = Cell("GEM_TARGET_COLLECT_REWARD");  // added to the count of a gem goal each time
    String FriendRoomGroup = Cell("FRIEND_ROOM_GROUP");  // A/B groups whose players can be visited: "0,99;101,108"
    SERIES(int, DailyIapPckRewardGift, 1, "DAILY_IAP_PCK_REWARD_GIFT_1..2", "chest")  // the base and the extra one
    int DailyIapPckLevel = Cell("DAILY_IAP_PCK_LEVEL");                               // player level
    String InterstitialLevelNewerLv = Cell("INTERSTITIAL_LEVEL_NEWER_LV");  // newcomers see one after "5,9,12"
    int InterstitialRoomCd = Cell("INTERSTITIAL_ROOM_CD");
    int InterstitialLoginCd = Cell("INTERSTITIAL_LOGIN_CD");         // after log-in
    int InterstitialLvSlow = Cell("INTERSTITIAL_LV_SLOW");           // player level at which the transition tier begins
    int InterstitialLvCdSlow = Cell("INTERSTITIAL_LV_CD_SLOW");      // levels between two
    int InterstitialTimeCdSlow = Cell("INTERSTITIAL_TIME_CD_SLOW");  // and time
    int InterstitialLvTransition = Cell("INTERSTITIAL_LV_TRANSITION");  // and the normal tier
    int InterstitialLvCdTransition = Cell("INTERSTITIAL_LV_CD_TRANSITION");
    int InterstitialTimeCdTransition = Cell("INTERSTITIAL_TIME_CD_TRANSITION");
    int InterstitialLvCdNormal = Cell("INTERSTITIAL_LV_CD_NORMAL");
    int InterstitialTimeCdNormal = Cell("INTERSTITIAL_TIME_CD_NORMAL");
    int InterstitialLoginLv = Cell("INTERSTITIAL_LOGIN_LV");  // levels since log-in before one after a failure
    int InterstitialFailTimes = Cell("INTERSTITIAL_FAIL_TIMES");
    int InterstitialNewerLoginLv = Cell("INTERSTITIAL_NEWER_LOGIN_LV");
    int InterstitialSlowTimes = Cell("INTERSTITIAL_SLOW_TIMES");  // after so many the slow tier holds for all
    int AddsteprvNewRules = Cell("ADDSTEPRV_NEW_RULES");          // 1: the newer rules for moves against a video
    int GemRvRemoveIvNum = Cell("GEM_RV_REMOVE_IV_NUM");          // gem videos that bring peace from ads
    int GemRvRemoveIvTime = Cell("GEM_RV_REMOVE_IV_TIME");
    int RvRemoveAdsIapId = Cell("RV_REMOVE_ADS_IAP_ID", "iap_store");
    SERIES(int, RemoveAdPack, 1, "REMOVE_AD_PACK_1..2", "iap_store")  // the main and the second offer
    int RemoveAdsPackCd = Cell("REMOVE_ADS_PACK_CD");
    int EnergyRvShowTimes = Cell("ENERGY_RV_SHOW_TIMES");  // 1 shows how often it is still possible
};

// Switches of features and variants, all in the row with the ID 1. 1 is on unless a note says otherwise.
TABLE(NTableFeature, "feature") {
    int Id = Cell("ID");
    int IsBeautyOn = Cell("IS_BEAUTY_ON");  // progress of rooms by beauty, not by decorated groups
    int IsTournament = Cell("IS_TOURNAMENT");
    int IsRank = Cell("IS_RANK");
    int IsChallenge = Cell("IS_CHALLENGE");              // the weekly challenge, and event rooms
    int IsVideoBooster = Cell("IS_VIDEO_BOOSTER");       // starting with a booster from a video
    int IsCoinFormulaNew = Cell("IS_COIN_FORMULA_NEW");  // coins by booster_to_coin
    int ConstantWinNewer = Cell("CONSTANT_WIN_NEWER");
    int IsBeatLevelNewer = Cell("IS_BEAT_LEVEL_NEWER");
    int IsConstantWin = Cell("IS_CONSTANT_WIN");
    int IsBeatLevel = Cell("IS_BEAT_LEVEL");
    int IsBeatLevelFlower = Cell("IS_BEAT_LEVEL_FLOWER");
    int IsRace = Cell("IS_RACE");                                  // unused
    int NewPlayerActivityMode = Cell("NEW_PLAYER_ACTIVITY_MODE");  // 1 seven days, 2 eight-day task, 3 eight days
    int IsMonthly = Cell("IS_MONTHLY");                            // monthly sign-in
    int IsReduceConstantWin = Cell("IS_REDUCE_CONSTANT_WIN");
    int IsPhotoAlbum = Cell("IS_PHOTO_ALBUM");
    int IsEventLine = Cell("IS_EVENT_LINE");
    int IsWeekendReward = Cell("IS_WEEKEND_REWARD");
    int IsPlayerBack = Cell("IS_PLAYER_BACK");
    int IsMonopoly = Cell("IS_MONOPOLY");                      // the dice board
    int IsBoosterVideo = Cell("IS_BOOSTER_VIDEO");             // the home screen's video reward
    int IsBeginnerEventOpen = Cell("IS_BEGINNER_EVENT_OPEN");  // takes the place of IS_BEAT_LEVEL_NEWER
    int IsExtraCurrency = Cell("IS_EXTRA_CURRENCY");
    int IsBeginnerPointOpen = Cell("IS_BEGINNER_POINT_OPEN");  // the guiding hand
    int IsBattlePassOpen = Cell("IS_BATTLE_PASS_OPEN");
    int IsTotalRecharge = Cell("IS_TOTAL_RECHARGE");
    int IsGameTransferRoomDialog = Cell("IS_GAME_TRANSFER_ROOM_DIALOG");  // unused
    int IsBoosterPackageOpen = Cell("IS_BOOSTER_PACKAGE_OPEN");           // a pack when gems for a booster are missing
    int IsAchievementOpen = Cell("IS_ACHIEVEMENT_OPEN");
    int IsPetOpen = Cell("IS_PET_OPEN");
    int BeginnerPackMode = Cell("BEGINNER_PACK_MODE");  // dialogs: 1 with one pack, 2 with both, else none
    int IsFreeBoosterOpen = Cell("IS_FREE_BOOSTER_OPEN");
    int IsFbLoginRemind = Cell("IS_FB_LOGIN_REMIND");  // a red point until the entry was opened
    int IsFurnitureGroupPointOpen = Cell("IS_FURNITURE_GROUP_POINT_OPEN");
    int IsFurnitureGroupIconTipsOpen = Cell("IS_FURNITURE_GROUP_ICON_TIPS_OPEN");
    int IsBeginnerPackLineOpen = Cell("IS_BEGINNER_PACK_LINE_OPEN");
    int UseDescending = Cell("USE_DESCENDING");              // descending shop lists, and PAID_ORDER for those who paid
    int IsWeeklyReward = Cell("IS_WEEKLY_REWARD");           // the weekly part of daily quests
    int IsIdfaRequestOpen = Cell("IS_IDFA_REQUEST_OPEN");    // the request to allow tracking
    int IsExtraPlaneOpen = Cell("IS_EXTRA_PLANE_OPEN");      // of the battle pass
    int M3SpeedDefault = Cell("M3_SPEED_DEFAULT");           // levels start at the fast speed
    int IsAirplane = Cell("IS_AIRPLANE");                    // a smaller area for rockets
    int IsBigBoom = Cell("IS_BIG_BOOM");                     // the new bomb
    int IsRefresh = Cell("IS_REFRESH");                      // shuffles without a colour erase
    int IsOneClick = Cell("IS_ONE_CLICK");                   // one tap uses a booster
    int IsDropIncline = Cell("IS_DROP_INCLINE");             // inverted: at 0 pieces slide diagonally into gaps
    int M3FourTargets = Cell("M3_FOUR_TARGETS");             // unused
    int IsDiamondExchange = Cell("IS_DIAMOND_EXCHANGE");     // statues can be swapped
    int PlanTarget = Cell("PLAN_TARGET");                    // the kind of energy plane
    int IsNewShuffle = Cell("IS_NEW_SHUFFLE");               // the new shuffle booster
    int IsLevelAccountMode = Cell("IS_LEVEL_ACCOUNT_MODE");  // won levels pay gems instead of coins
    int IsBeginnerPointNew = Cell("IS_BEGINNER_POINT_NEW");  // the new guiding hand
    int NewBeginnerEventIsOpen = Cell("NEW_BEGINNER_EVENT_IS_OPEN");
    int IsNewInterstitial = Cell("IS_NEW_INTERSTITIAL");  // the newer rules for interstitials
    int IsRemoveAdGuide = Cell("IS_REMOVE_AD_GUIDE");
    int IsGemRvRemoveIv = Cell("IS_GEM_RV_REMOVE_IV");  // gem videos also bring peace from ads
    int IsNewRemovePack = Cell("IS_NEW_REMOVE_PACK");   // the newer dialog of the remove-ads pack
};

// When players may move to another A/B group: the row with the ID 1. Its texts are lists, "5;6;7".
TABLE(NTableChangeGroupConfig, "change_group_config") {
    int Id = Cell("ID");
    String For10001NonChangeLevel = Cell("FOR_10001_NON_CHANGE_LEVEL");  // unused
    String For10002NonChangeLevel = Cell("FOR_10002_NON_CHANGE_LEVEL");  // player levels at which a move waits
    String For10003NonChangeLevel = Cell("FOR_10003_NON_CHANGE_LEVEL");  // unused
    String For10004NonChangeLevel = Cell("FOR_10004_NON_CHANGE_LEVEL");
    String For10005NonChangeLevel = Cell("FOR_10005_NON_CHANGE_LEVEL");  // unused, as the next two
    String For10006NonChangeLevel = Cell("FOR_10006_NON_CHANGE_LEVEL");
    String For10007NonChangeLevel = Cell("FOR_10007_NON_CHANGE_LEVEL");
    String For10008NonChangeLevel = Cell("FOR_10008_NON_CHANGE_LEVEL");
    String For10009NonChangeLevel = Cell("FOR_10009_NON_CHANGE_LEVEL");
    String For10010NonChangeLevel = Cell("FOR_10010_NON_CHANGE_LEVEL");
    String For10011NonChangeLevel = Cell("FOR_10011_NON_CHANGE_LEVEL");
    String For10012NonChangeLevel = Cell("FOR_10012_NON_CHANGE_LEVEL");
    String For10013NonChangeLevel = Cell("FOR_10013_NON_CHANGE_LEVEL");
    String For10014NonChangeLevel = Cell("FOR_10014_NON_CHANGE_LEVEL");
    String For11001NonChangeLevel = Cell("FOR_11001_NON_CHANGE_LEVEL");
    String CanChangeGroupId = Cell("CAN_CHANGE_GROUP_ID");         // groups that the server's tag may choose
    String PayCanChangeGroupId = Cell("PAY_CAN_CHANGE_GROUP_ID");  // groups for those who paid
};

// For each table and A/B group the group whose folder stands in for the group's own.
TABLE(NTableTableConfig, "table_config") {
    String Id = Cell("ID");  // the table's name
    String Name = Cell("NAME");
    SERIES(int, Group, 1, "GROUP_0..82, GROUP_10001..10014, GROUP_11001")  // -1: not reloaded with a bundle
};

// What is new in each version. The highest ID is the running one.
TABLE(NTableVersionUpdate, "version_update") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int ShowUpdate = Cell("SHOW_UPDATE");  // 1 shows a notice with the texts below
    String UpdateRes = Cell("UPDATE_RES", "picture");
    String UpdateTitle = Cell("UPDATE_TITLE", "string");
    String UpdateDescIos = Cell("UPDATE_DESC_IOS", "string");
    String UpdateDescAndroid = Cell("UPDATE_DESC_ANDROID", "string");
    int GiveawayId = Cell("GIVEAWAY_ID", "item");  // 0: none
    int GiveawayNum = Cell("GIVEAWAY_NUM");
};
