#pragma once

#include "tables/NTableManager.h"

// The settings of the whole game, and which files and groups a player gets.

// The game's settings, all in the row with the ID 1, which must come first. Times are in seconds.
TABLE(NTableGameConfig, "game_config") {
    int Id = Cell("ID");
    float TipsStayTime = Cell("TIPS_STAY_TIME");
    int ShowAdLevel = Cell("SHOW_AD_LEVEL");
    int ShowBannerLevel = Cell("SHOW_BANNER_LEVEL");
    int InterstitialAdsBackstageCd = Cell("INTERSTITIAL_ADS_BACKSTAGE_CD");
    int PurchaseRemoveAds = Cell("PURCHASE_REMOVE_ADS");
    float PurchaseRemoveAdsPayment = Cell("PURCHASE_REMOVE_ADS_PAYMENT");
    int PurchaseRemoveAdsTime = Cell("PURCHASE_REMOVE_ADS_TIME");
    int MaxEnergy = Cell("MAX_ENERGY");
    int PerEnergyRecoverCd = Cell("PER_ENERGY_RECOVER_CD");
    int RefillEnergyPrice = Cell("REFILL_ENERGY_PRICE");
    int EnterM3Energy = Cell("ENTER_M3_ENERGY");
    int SuccessM3Energy = Cell("SUCCESS_M3_ENERGY");
    int M3BuyStepNum = Cell("M3_BUY_STEP_NUM");
    int M3BuyTimeNum = Cell("M3_BUY_TIME_NUM");
    int VideoAdsRewardCoin = Cell("VIDEO_ADS_REWARD_COIN");
    int RemoveAdsGuideCd = Cell("REMOVE_ADS_GUIDE_CD");
    int VideoAdsReduceNum = Cell("VIDEO_ADS_REDUCE_NUM");
    float VideoAdsReduceRatio = Cell("VIDEO_ADS_REDUCE_RATIO");
    int ItemRecommendMin = Cell("ITEM_RECOMMEND_MIN");
    int ItemRecommendMax = Cell("ITEM_RECOMMEND_MAX");
    int M3ResStepLineH = Cell("M3_RES_STEP_LINE_H");
    int M3ResStepLineV = Cell("M3_RES_STEP_LINE_V");
    int M3ResStepBomb = Cell("M3_RES_STEP_BOMB");
    int BuyenergyPrice = Cell("BUYENERGY_PRICE");
    int M3LineHRewardCoin = Cell("M3_LINE_H_REWARD_COIN");
    int M3LineVRewardCoin = Cell("M3_LINE_V_REWARD_COIN");
    int M3BombRewardCoin = Cell("M3_BOMB_REWARD_COIN");
    int M3SquareEraseRewardCoin = Cell("M3_SQUARE_ERASE_REWARD_COIN");
    int M3ColorEraseRewardCoin = Cell("M3_COLOR_ERASE_REWARD_COIN");
    int M3MaxEnergy = Cell("M3_MAX_ENERGY");
    int M3EnergyNum = Cell("M3_ENERGY_NUM");
    int M3EnergyOpenLevel = Cell("M3_ENERGY_OPEN_LEVEL");
    int M3LimitCombineMax = Cell("M3_LIMIT_COMBINE_MAX");
    int ItemRandomNum = Cell("ITEM_RANDOM_NUM");
    int EnterLife = Cell("ENTER_LIFE");
    int LevelChestUnlockLv = Cell("LEVEL_CHEST_UNLOCK_LV");
    int FirstRateLevel = Cell("FIRST_RATE_LEVEL");
    int RateUsCd = Cell("RATE_US_CD");
    int RateRewardCoin = Cell("RATE_REWARD_COIN");
    int M3EnergyBombCapacity = Cell("M3_ENERGY_BOMB_CAPACITY");
    SERIES(float, M3DropWeightRatio, 4, "M3_DROP_WEIGHT_RATIO_1..2")
    int M34ElementsChange1 = Cell("M3_4_ELEMENTS_CHANGE_1");
    int M35ElementsChange1 = Cell("M3_5_ELEMENTS_CHANGE_1");
    int M36ElementsChange1 = Cell("M3_6_ELEMENTS_CHANGE_1");
    int M34ElementsChange2 = Cell("M3_4_ELEMENTS_CHANGE_2");
    int M35ElementsChange2 = Cell("M3_5_ELEMENTS_CHANGE_2");
    int M36ElementsChange2 = Cell("M3_6_ELEMENTS_CHANGE_2");
    int M3CoinLevelMultiplyStart = Cell("M3_COIN_LEVEL_MULTIPLY_START");
    SERIES(int, M3CoinLevelMultiplyRatio, 2, "M3_COIN_LEVEL_MULTIPLY_RATIO_1..2")
    SERIES(int, M3CoinLevelMultiplyGem, 2, "M3_COIN_LEVEL_MULTIPLY_GEM_1..2")
    int M3CoinLevelCoinValue = Cell("M3_COIN_LEVEL_COIN_VALUE");
    int HideUiUnlockFurGroup = Cell("HIDE_UI_UNLOCK_FUR_GROUP");
    int HideUiUnlockFurGroupAmount = Cell("HIDE_UI_UNLOCK_FUR_GROUP_AMOUNT");
    int FriendEverydayEnergyLimit = Cell("FRIEND_EVERYDAY_ENERGY_LIMIT");
    int InitCoin = Cell("INIT_COIN");
    int InitGem = Cell("INIT_GEM");
    int ShareResourceVersion = Cell("SHARE_RESOURCE_VERSION");
    int ShareWinConstantCd = Cell("SHARE_WIN_CONSTANT_CD");
    int RecommendUpdateGuide = Cell("RECOMMEND_UPDATE_GUIDE");
    int InterstitialAdsChangeRoomCd = Cell("INTERSTITIAL_ADS_CHANGE_ROOM_CD");
    int AbtestVersion = Cell("ABTEST_VERSION");
    int WeeklyChRestartGem = Cell("WEEKLY_CH_RESTART_GEM");
    int WeeklyChPlayStartLevel = Cell("WEEKLY_CH_PLAY_START_LEVEL");
    int WeeklyChStartMoves = Cell("WEEKLY_CH_START_MOVES");
    int WeeklyChPlayRestartGem = Cell("WEEKLY_CH_PLAY_RESTART_GEM");
    int WeeklyChMovesRcvCd = Cell("WEEKLY_CH_MOVES_RCV_CD");
    int WeeklyChMovesRcvNum = Cell("WEEKLY_CH_MOVES_RCV_NUM");
    int WeeklyChMovesRcvGem = Cell("WEEKLY_CH_MOVES_RCV_GEM");
    int WeeklyChStageClearNum = Cell("WEEKLY_CH_STAGE_CLEAR_NUM");
    int MailFurnitureExchangeCoin = Cell("MAIL_FURNITURE_EXCHANGE_COIN");
    int M3DifficultyOpenLevel = Cell("M3_DIFFICULTY_OPEN_LEVEL");
    int WeeklyChResetIsOpen = Cell("WEEKLY_CH_RESET_IS_OPEN");
    int RepayPackCd = Cell("REPAY_PACK_CD");
    int UnpayPackCd = Cell("UNPAY_PACK_CD");
    int RankStartLevel = Cell("RANK_START_LEVEL");
    int StageBoosterChangeTicket = Cell("STAGE_BOOSTER_CHANGE_TICKET");
    int AirplaneChangeCoin = Cell("AIRPLANE_CHANGE_COIN");
    int AirplaneChangeTicket = Cell("AIRPLANE_CHANGE_TICKET");
    int DailyQuestUiDisplay = Cell("DAILY_QUEST_UI_DISPLAY");
    int FestivalGiftWeightBooster = Cell("FESTIVAL_GIFT_WEIGHT_BOOSTER");
    int FestivalGiftWeightCurrency = Cell("FESTIVAL_GIFT_WEIGHT_CURRENCY");
    int FestivalGiftNumCurrency = Cell("FESTIVAL_GIFT_NUM_CURRENCY");
    int FestivalGiftWeightGem = Cell("FESTIVAL_GIFT_WEIGHT_GEM");
    int FestivalGiftNumGem = Cell("FESTIVAL_GIFT_NUM_GEM");
    int RateSuccessCd = Cell("RATE_SUCCESS_CD");
    int M3AnimationSkipOpenLevel = Cell("M3_ANIMATION_SKIP_OPEN_LEVEL");
    int ExtraPlaneNum = Cell("EXTRA_PLANE_NUM");
    int HardLevelExtraCoin = Cell("HARD_LEVEL_EXTRA_COIN");
    int SuperHardExtraCoin = Cell("SUPER_HARD_EXTRA_COIN");
    int LevelChestGainAdType = Cell("LEVEL_CHEST_GAIN_AD_TYPE");
    int New8daysOpenTime = Cell("NEW_8DAYS_OPEN_TIME");
    SERIES(int, New8daysChestId, 2, "NEW_8DAYS_CHEST_ID_1..3", "chest")
    SERIES(int, New8daysChestParam, 2, "NEW_8DAYS_CHEST_PARAM_1..3")
    int M3CombLimitTimes = Cell("M3_COMB_LIMIT_TIMES");
    SERIES(int, LevelGroup, 1, "LEVEL_GROUP_1..5")
    int TournamentIntervalTime = Cell("TOURNAMENT_INTERVAL_TIME");
    int FailConditionStepRate = Cell("FAIL_CONDITION_STEP_RATE");
    int AdsProtectNewerLv = Cell("ADS_PROTECT_NEWER_LV");
    int AdsProtectNewerSuccCd = Cell("ADS_PROTECT_NEWER_SUCC_CD");
    int AdsProtectDailyTimes = Cell("ADS_PROTECT_DAILY_TIMES");
    int AdsProtectFailLvCd = Cell("ADS_PROTECT_FAIL_LV_CD");
    int BeatLevelNewerCd = Cell("BEAT_LEVEL_NEWER_CD");
    int RemindBoosterMovesLeft = Cell("REMIND_BOOSTER_MOVES_LEFT");
    int CloseGameStartDialogLevel = Cell("CLOSE_GAME_START_DIALOG_LEVEL");
    SERIES(String, PreBoosterRvId, 1, "PRE_BOOSTER_RV_ID_1..3", "booster")
    int BeginnerPack1IapId = Cell("BEGINNER_PACK_1_IAP_ID", "iap_store");
    int BeginnerPack2IapId = Cell("BEGINNER_PACK_2_IAP_ID", "iap_store");
    int BoosterPack1IapId = Cell("BOOSTER_PACK_1_IAP_ID", "iap_store");
    int BoosterPack2IapId = Cell("BOOSTER_PACK_2_IAP_ID", "iap_store");
    int BoosterPack3IapId = Cell("BOOSTER_PACK_3_IAP_ID", "iap_store");
    int BoosterPack4IapId = Cell("BOOSTER_PACK_4_IAP_ID", "iap_store");
    int BoosterPack5IapId = Cell("BOOSTER_PACK_5_IAP_ID", "iap_store");
    int ConstantWinNewerCd = Cell("CONSTANT_WIN_NEWER_CD");
    int ConstantWinNewerTime = Cell("CONSTANT_WIN_NEWER_TIME");
    int RaceIntervalTime = Cell("RACE_INTERVAL_TIME");
    int ConstantWinNewerLvMax = Cell("CONSTANT_WIN_NEWER_LV_MAX");
    int ConstantWinMinTime = Cell("CONSTANT_WIN_MIN_TIME");
    int AlbumIconShowLevel = Cell("ALBUM_ICON_SHOW_LEVEL");
    SERIES(int, DefaultEventId, 1, "DEFAULT_EVENT_ID_1..2", "event")
    int RRecruitAmount = Cell("R_RECRUIT_AMOUNT");
    int RRecruitGiveupCount = Cell("R_RECRUIT_GIVEUP_COUNT");
    int RRecruitChest = Cell("R_RECRUIT_CHEST", "chest");
    int RenamePrice = Cell("RENAME_PRICE");
    SERIES(int, WeekendReward, 1, "WEEKEND_REWARD_1..3", "chest")
    int PlayerBackLevel = Cell("PLAYER_BACK_LEVEL");
    int PlayerBackTime = Cell("PLAYER_BACK_TIME");
    int PlayerBackChest = Cell("PLAYER_BACK_CHEST", "chest");
    int PlayerBackEventTime = Cell("PLAYER_BACK_EVENT_TIME");
    int MonopolyDiceToGem = Cell("MONOPOLY_DICE_TO_GEM");
    int MonopolyDicePoorMin = Cell("MONOPOLY_DICE_POOR_MIN");
    int MonopolyDicePoorMax = Cell("MONOPOLY_DICE_POOR_MAX");
    int EventLeastTime = Cell("EVENT_LEAST_TIME");
    int BeginnerPackOpenLevel = Cell("BEGINNER_PACK_OPEN_LEVEL");
    int BeginnerPackPopLevel = Cell("BEGINNER_PACK_POP_LEVEL");
    int BeginnerPackRequireLevel = Cell("BEGINNER_PACK_REQUIRE_LEVEL");
    int BeginnerPackPopEnergyNum = Cell("BEGINNER_PACK_POP_ENERGY_NUM");
    int BeginnerPackPopCd = Cell("BEGINNER_PACK_POP_CD");
    int BeginnerPackRecommendLevel = Cell("BEGINNER_PACK_RECOMMEND_LEVEL");
    int BeginnerPackRecommendFailtimes = Cell("BEGINNER_PACK_RECOMMEND_FAILTIMES");
    int BeginnerEventReward = Cell("BEGINNER_EVENT_REWARD", "chest");
    int BeginnerEventEndCd = Cell("BEGINNER_EVENT_END_CD");
    int TournamentRaceLimitedPoint = Cell("TOURNAMENT_RACE_LIMITED_POINT");
    int PlayerBackEventId = Cell("PLAYER_BACK_EVENT_ID", "event");
    int BeginnerPointStartLv = Cell("BEGINNER_POINT_START_LV");
    int BeginnerPointEndLv = Cell("BEGINNER_POINT_END_LV");
    SERIES(int, BattlePassLevelCredit, 1, "BATTLE_PASS_LEVEL_CREDIT_1..3")
    int NotificationRequestLevel = Cell("NOTIFICATION_REQUEST_LEVEL");
    SERIES(int, NotificationRequestCd, 1, "NOTIFICATION_REQUEST_CD_1..3")
    int PackageNoticeLeastTime = Cell("PACKAGE_NOTICE_LEAST_TIME");
    int PackageNoticeTime = Cell("PACKAGE_NOTICE_TIME");
    int M3StepRemind = Cell("M3_STEP_REMIND");
    int AchievementVersion = Cell("ACHIEVEMENT_VERSION");
    int M3AnimationShowLevel = Cell("M3_ANIMATION_SHOW_LEVEL");
    int FbLoginOpenLevel = Cell("FB_LOGIN_OPEN_LEVEL");
    int FbLoginGuide = Cell("FB_LOGIN_GUIDE");
    int FbGemReward = Cell("FB_GEM_REWARD");
    int HardLevelExtraGem = Cell("HARD_LEVEL_EXTRA_GEM");
    int SuperHardLevelExtraGem = Cell("SUPER_HARD_LEVEL_EXTRA_GEM");
    int FurnitureGroupPointStartLv = Cell("FURNITURE_GROUP_POINT_START_LV");
    int FurnitureGroupPointEndLv = Cell("FURNITURE_GROUP_POINT_END_LV");
    int AnimationCd = Cell("ANIMATION_CD");
    int FurnitureGroupIconTipsStartLv = Cell("FURNITURE_GROUP_ICON_TIPS_START_LV");
    int FurnitureGroupIconTipsEndLv = Cell("FURNITURE_GROUP_ICON_TIPS_END_LV");
    int BattlePassNotRecommendMinTime = Cell("BATTLE_PASS_NOT_RECOMMEND_MIN_TIME");
    int MemberCardRecommendLv = Cell("MEMBER_CARD_RECOMMEND_LV");
    int MemberCardRecommendMaxTime = Cell("MEMBER_CARD_RECOMMEND_MAX_TIME");
    int PraiseOpenLevel = Cell("PRAISE_OPEN_LEVEL");
    String MasterLvGroup = Cell("MASTER_LV_GROUP");
    int JuiceOrderRed = Cell("JUICE_ORDER_RED");
    int JuiceOrderBlue = Cell("JUICE_ORDER_BLUE");
    int JuiceOrderGreen = Cell("JUICE_ORDER_GREEN");
    int JuiceRedLimit = Cell("JUICE_RED_LIMIT");
    int JuiceBlueLimit = Cell("JUICE_BLUE_LIMIT");
    int JuiceGreenLimit = Cell("JUICE_GREEN_LIMIT");
    int BrandShowLevel = Cell("BRAND_SHOW_LEVEL");
    int BrandUnlockLevel = Cell("BRAND_UNLOCK_LEVEL");
    int BrandFirstJionGift = Cell("BRAND_FIRST_JION_GIFT");
    int BrandCreatGem = Cell("BRAND_CREAT_GEM");
    int BrandChangeLevelPerGear = Cell("BRAND_CHANGE_LEVEL_PER_GEAR");
    int BrandMemberMax = Cell("BRAND_MEMBER_MAX");
    int RecommendBrandNum = Cell("RECOMMEND_BRAND_NUM");
    int BakeCakeKnifeNum = Cell("BAKE_CAKE_KNIFE_NUM");
    int BakeCakeFinishRewardTimes = Cell("BAKE_CAKE_FINISH_REWARD_TIMES");
    int BrandEnergyCooldow = Cell("BRAND_ENERGY_COOLDOW");
    int BrandEverydayEnergyLimit = Cell("BRAND_EVERYDAY_ENERGY_LIMIT");
    int BrandEnergyLimit = Cell("BRAND_ENERGY_LIMIT");
    int IdfaRequestIvNum = Cell("IDFA_REQUEST_IV_NUM");
    int IdfaRequestIvCd = Cell("IDFA_REQUEST_IV_CD");
    int IdfaRequestIvRewardId = Cell("IDFA_REQUEST_IV_REWARD_ID", "item");
    int IdfaRequestIvRewardNum = Cell("IDFA_REQUEST_IV_REWARD_NUM");
    int BattlePassGemGetNum = Cell("BATTLE_PASS_GEM_GET_NUM");
    int BattlePassGemSendNum = Cell("BATTLE_PASS_GEM_SEND_NUM");
    int AllPassEliteTournamentMinPeriod = Cell("ALL_PASS_ELITE_TOURNAMENT_MIN_PERIOD");
    SERIES(int, LevelScoreHardLevel, 1, "LEVEL_SCORE_HARD_LEVEL_1..3")
    int EliteLevelUnrepeat = Cell("ELITE_LEVEL_UNREPEAT");
    int BattlePassTimeQuestCd = Cell("BATTLE_PASS_TIME_QUEST_CD");
    int BattlePassNormalQuestCd = Cell("BATTLE_PASS_NORMAL_QUEST_CD");
    float M3Speed = Cell("M3_SPEED");
    int MailExpireWarning = Cell("MAIL_EXPIRE_WARNING");
    int FacebookFollowGem = Cell("FACEBOOK_FOLLOW_GEM");
    int FacebookFollowPopLevel = Cell("FACEBOOK_FOLLOW_POP_LEVEL");
    int FacebookFollowPopCd = Cell("FACEBOOK_FOLLOW_POP_CD");
    SERIES(float, MaxPaidForAds, 1, "MAX_PAID_FOR_ADS_1..3")
    int PlayNameTipsLv = Cell("PLAY_NAME_TIPS_LV");
    int NewRoom2Enter = Cell("NEW_ROOM2_ENTER");
    int BeginnerPointNewStartLv = Cell("BEGINNER_POINT_NEW_START_LV");
    int BeginnerPointNewEndLv = Cell("BEGINNER_POINT_NEW_END_LV");
    int BeginnerPointNewBuyMaxLv = Cell("BEGINNER_POINT_NEW_BUY_MAX_LV");
    int GemTargetCollectReward = Cell("GEM_TARGET_COLLECT_REWARD");
    String FriendRoomGroup = Cell("FRIEND_ROOM_GROUP");
    SERIES(int, DailyIapPckRewardGift, 1, "DAILY_IAP_PCK_REWARD_GIFT_1..2", "chest")
    int DailyIapPckLevel = Cell("DAILY_IAP_PCK_LEVEL");
    String InterstitialLevelNewerLv = Cell("INTERSTITIAL_LEVEL_NEWER_LV");
    int InterstitialRoomCd = Cell("INTERSTITIAL_ROOM_CD");
    int InterstitialLoginCd = Cell("INTERSTITIAL_LOGIN_CD");
    int InterstitialLvSlow = Cell("INTERSTITIAL_LV_SLOW");
    int InterstitialLvCdSlow = Cell("INTERSTITIAL_LV_CD_SLOW");
    int InterstitialTimeCdSlow = Cell("INTERSTITIAL_TIME_CD_SLOW");
    int InterstitialLvTransition = Cell("INTERSTITIAL_LV_TRANSITION");
    int InterstitialLvCdTransition = Cell("INTERSTITIAL_LV_CD_TRANSITION");
    int InterstitialTimeCdTransition = Cell("INTERSTITIAL_TIME_CD_TRANSITION");
    int InterstitialLvCdNormal = Cell("INTERSTITIAL_LV_CD_NORMAL");
    int InterstitialTimeCdNormal = Cell("INTERSTITIAL_TIME_CD_NORMAL");
    int InterstitialLoginLv = Cell("INTERSTITIAL_LOGIN_LV");
    int InterstitialFailTimes = Cell("INTERSTITIAL_FAIL_TIMES");
    int InterstitialNewerLoginLv = Cell("INTERSTITIAL_NEWER_LOGIN_LV");
    int InterstitialSlowTimes = Cell("INTERSTITIAL_SLOW_TIMES");
    int AddsteprvNewRules = Cell("ADDSTEPRV_NEW_RULES");
    int GemRvRemoveIvNum = Cell("GEM_RV_REMOVE_IV_NUM");
    int GemRvRemoveIvTime = Cell("GEM_RV_REMOVE_IV_TIME");
    int RvRemoveAdsIapId = Cell("RV_REMOVE_ADS_IAP_ID", "iap_store");
    SERIES(int, RemoveAdPack, 1, "REMOVE_AD_PACK_1..2", "iap_store")
    int RemoveAdsPackCd = Cell("REMOVE_ADS_PACK_CD");
    int EnergyRvShowTimes = Cell("ENERGY_RV_SHOW_TIMES");
};

// Switches of features and variants, all in the row with the ID 1. 1 is on unless a note says otherwise.
TABLE(NTableFeature, "feature") {
    int Id = Cell("ID");
    int IsBeautyOn = Cell("IS_BEAUTY_ON");
    int IsTournament = Cell("IS_TOURNAMENT");
    int IsRank = Cell("IS_RANK");
    int IsChallenge = Cell("IS_CHALLENGE");
    int IsVideoBooster = Cell("IS_VIDEO_BOOSTER");
    int IsCoinFormulaNew = Cell("IS_COIN_FORMULA_NEW");
    int ConstantWinNewer = Cell("CONSTANT_WIN_NEWER");
    int IsBeatLevelNewer = Cell("IS_BEAT_LEVEL_NEWER");
    int IsConstantWin = Cell("IS_CONSTANT_WIN");
    int IsBeatLevel = Cell("IS_BEAT_LEVEL");
    int IsBeatLevelFlower = Cell("IS_BEAT_LEVEL_FLOWER");
    int IsRace = Cell("IS_RACE");
    int NewPlayerActivityMode = Cell("NEW_PLAYER_ACTIVITY_MODE");
    int IsMonthly = Cell("IS_MONTHLY");
    int IsReduceConstantWin = Cell("IS_REDUCE_CONSTANT_WIN");
    int IsPhotoAlbum = Cell("IS_PHOTO_ALBUM");
    int IsEventLine = Cell("IS_EVENT_LINE");
    int IsWeekendReward = Cell("IS_WEEKEND_REWARD");
    int IsPlayerBack = Cell("IS_PLAYER_BACK");
    int IsMonopoly = Cell("IS_MONOPOLY");
    int IsBoosterVideo = Cell("IS_BOOSTER_VIDEO");
    int IsBeginnerEventOpen = Cell("IS_BEGINNER_EVENT_OPEN");
    int IsExtraCurrency = Cell("IS_EXTRA_CURRENCY");
    int IsBeginnerPointOpen = Cell("IS_BEGINNER_POINT_OPEN");
    int IsBattlePassOpen = Cell("IS_BATTLE_PASS_OPEN");
    int IsTotalRecharge = Cell("IS_TOTAL_RECHARGE");
    int IsGameTransferRoomDialog = Cell("IS_GAME_TRANSFER_ROOM_DIALOG");
    int IsBoosterPackageOpen = Cell("IS_BOOSTER_PACKAGE_OPEN");
    int IsAchievementOpen = Cell("IS_ACHIEVEMENT_OPEN");
    int IsPetOpen = Cell("IS_PET_OPEN");
    int BeginnerPackMode = Cell("BEGINNER_PACK_MODE");
    int IsFreeBoosterOpen = Cell("IS_FREE_BOOSTER_OPEN");
    int IsFbLoginRemind = Cell("IS_FB_LOGIN_REMIND");
    int IsFurnitureGroupPointOpen = Cell("IS_FURNITURE_GROUP_POINT_OPEN");
    int IsFurnitureGroupIconTipsOpen = Cell("IS_FURNITURE_GROUP_ICON_TIPS_OPEN");
    int IsBeginnerPackLineOpen = Cell("IS_BEGINNER_PACK_LINE_OPEN");
    int UseDescending = Cell("USE_DESCENDING");
    int IsWeeklyReward = Cell("IS_WEEKLY_REWARD");
    int IsIdfaRequestOpen = Cell("IS_IDFA_REQUEST_OPEN");
    int IsExtraPlaneOpen = Cell("IS_EXTRA_PLANE_OPEN");
    int M3SpeedDefault = Cell("M3_SPEED_DEFAULT");
    int IsAirplane = Cell("IS_AIRPLANE");
    int IsBigBoom = Cell("IS_BIG_BOOM");
    int IsRefresh = Cell("IS_REFRESH");
    int IsOneClick = Cell("IS_ONE_CLICK");
    int IsDropIncline = Cell("IS_DROP_INCLINE");
    int M3FourTargets = Cell("M3_FOUR_TARGETS");
    int IsDiamondExchange = Cell("IS_DIAMOND_EXCHANGE");
    int PlanTarget = Cell("PLAN_TARGET");
    int IsNewShuffle = Cell("IS_NEW_SHUFFLE");
    int IsLevelAccountMode = Cell("IS_LEVEL_ACCOUNT_MODE");
    int IsBeginnerPointNew = Cell("IS_BEGINNER_POINT_NEW");
    int NewBeginnerEventIsOpen = Cell("NEW_BEGINNER_EVENT_IS_OPEN");
    int IsNewInterstitial = Cell("IS_NEW_INTERSTITIAL");
    int IsRemoveAdGuide = Cell("IS_REMOVE_AD_GUIDE");
    int IsGemRvRemoveIv = Cell("IS_GEM_RV_REMOVE_IV");
    int IsNewRemovePack = Cell("IS_NEW_REMOVE_PACK");
};

// When players may move to another A/B group: the row with the ID 1. Its texts are lists, "5;6;7".
TABLE(NTableChangeGroupConfig, "change_group_config") {
    int Id = Cell("ID");
    String For10001NonChangeLevel = Cell("FOR_10001_NON_CHANGE_LEVEL");
    String For10002NonChangeLevel = Cell("FOR_10002_NON_CHANGE_LEVEL");
    String For10003NonChangeLevel = Cell("FOR_10003_NON_CHANGE_LEVEL");
    String For10004NonChangeLevel = Cell("FOR_10004_NON_CHANGE_LEVEL");
    String For10005NonChangeLevel = Cell("FOR_10005_NON_CHANGE_LEVEL");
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
    String CanChangeGroupId = Cell("CAN_CHANGE_GROUP_ID");
    String PayCanChangeGroupId = Cell("PAY_CAN_CHANGE_GROUP_ID");
};

// For each table and A/B group the group whose folder stands in for the group's own.
TABLE(NTableTableConfig, "table_config") {
    String Id = Cell("ID");
    String Name = Cell("NAME");
    SERIES(int, Group, 1, "GROUP_0..82, GROUP_10001..10014, GROUP_11001")
};

// What is new in each version. The highest ID is the running one.
TABLE(NTableVersionUpdate, "version_update") {
    int Id = Cell("ID");
    String Name = Cell("NAME");
    int ShowUpdate = Cell("SHOW_UPDATE");
    String UpdateRes = Cell("UPDATE_RES");
    String UpdateTitle = Cell("UPDATE_TITLE", "string");
    String UpdateDescIos = Cell("UPDATE_DESC_IOS", "string");
    String UpdateDescAndroid = Cell("UPDATE_DESC_ANDROID", "string");
    int GiveawayId = Cell("GIVEAWAY_ID", "item");
    int GiveawayNum = Cell("GIVEAWAY_NUM");
};
