#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/records/OrderedMap.h"
#include "events/battlepass/BattlePassMode.h"
#include "events/rewards/chests/NChestUtils.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"
#include "userdata/ItemType.h"

class Image;
class NBattlePassData;
class NEraseRuntimeData;
class NGameDialogBase;
class SceneObject;
enum class BattlePassPackType : int;

// The looks of seasons that differ in more than their pictures, by the bundle of their art.
ENUM(BattlePassType, None, kecheng, Plane, Christmas, Valentine2021, VR, Music2021, Magic2021, Shallow2021, Forest2021,
     Movie_2021, Westward_2021, Ski_2021, Valentine_2022, Technology_2022, Music_2022, Magic_2022)

// What everybody asks about the battle pass: the tables of its season together with what the player has reached.
class NBattlePassHelper {
public:
    static constexpr const char* ActivityTag = "battle_pass";

    // --- The season -------------------------------------------------------------------------------------------
    static NBattlePassData& EventData();
    static bool IsActivityOpen();
    static bool IsBattlePassSupport();                        // it is switched on for this player
    static TableRow<NTableBattlePass> GetBattlePassEntry();   // none before the player's first season
    static TableRow<NTableEvent> GetBattlePassEvtEntry();     // of the player's season
    static TableRow<NTableEvent> GetCurBattlePassEvtEntry();  // that runs or is announced, whether he takes part or not
    static std::string GetCurBattlePassBundleName();          // of its art; "": none
    static Ref<NGameDialogBase> PushDialog(const std::string& name);  // in its art
    static TableRow<NTableIapStore> GetBattlePassIapEntry();          // that sells the pass
    static BattlePassMode GetBattlePassMode();
    static BattlePassType GetBattlePassType(int battlePassId);

    // What the paid pass brings besides rewards
    static bool GoldenNameOpen();
    static bool IsHaveExtraEnergyPlane(TableRow<NTableBattlePass> entry);
    static int GetBattlePassEnergyAddSum();

    // --- Its levels -------------------------------------------------------------------------------------------
    using Level = TableRow<NTableBattlePassLevel>;
    static std::vector<Level> GetBattleLevelEntries(int battlePassId);
    static Level GetBattlePassLevelEntry(int battlePassId, int rewardLevel);
    static int GetLevelByScore(int score);
    static int GetBattlePassMaxLevel();
    static int GetScoreByLevel(int level);      // from the beginning
    static int GetScoreOnThisLevel(int level);  // after the level before
    static bool IsReachedMaxLevel();
    static bool CheckIsLevelUp(int oldScore, int newScore);
    static bool IsBigRewardLevel(int level);
    static int GetNextLevelWithSpecialReward(int thisLevel);
    static int GetChestId(const Level& level, bool isFree);
    static bool CanClaim(int level, bool isFree);  // it wasn't yet, and he has the pass if it needs one
    static bool HasRewardNotClaimed();
    static std::vector<int> GetRewardsNotClaimed();  // levels
    static bool IsFirstCanClaimReward(int level);    // all free ones before it are claimed

    // --- Times ------------------------------------------------------------------------------------------------
    static int ActivityCountDown();  // seconds
    static int GetEndTime();         // of a season that the server's calendar runs, since 1970; -1: none
    static bool IsAnyBattlePassPrenoticing();
    static int BattlePassPrenoticeCountdown();

    // --- Its art and its dialog -------------------------------------------------------------------------------
    static bool IsResourceReady(std::string_view bundleName);
    static bool IsNeedDownloadResource(std::string_view bundleName);
    // "": that of the season. None when it is open already.
    static Ref<NGameDialogBase> ShowBattleBassMainDialog(std::string bundleName = {});

    // --- Its packs --------------------------------------------------------------------------------------------
    static int GetPackIapId(BattlePassPackType type);  // 0 before the player's first season
    static BattlePassPackType GetPackTypeByIapId(int iapId);
    static bool IsPackBought(BattlePassPackType type);
    static bool CanUsePoints();                // their pack is on offer while there are levels to reach
    static int GetBattlePassPackRemainTime();  // seconds
    static bool IsShowPack();

    // --- The points of a level --------------------------------------------------------------------------------
    static int CalcAddScore(int levelId, NGameMode gameMode, bool isNextPlay);  // for a win now, or in the next try
    static int GetCurrentLevelCount(int levelId, NGameMode gameMode) { return CalcAddScore(levelId, gameMode, false); }
    // Whether a play brings points. `mustOpenStatus`: the pass must be open now, not when the level began;
    // `maxLevelIgnore`: not when the last level of the pass is reached.
    static bool VerifyRuntimeData(const NEraseRuntimeData& runtime, bool mustOpenStatus, bool maxLevelIgnore,
                                  const std::function<bool(NGameMode)>& supportModeHandle);
    // What the last level has brought, until the main screen has shown it
    static void SetLastScore(int score) { _lastAddedScore = score; }
    static int GetAndClearLastScore() { return std::exchange(_lastAddedScore, 0); }
    static bool HaveNewScore();

    // --- What quests count ------------------------------------------------------------------------------------
    static constexpr const char *BP_QUEST_LEVEL_PASS = "level_pass", *BP_QUEST_BOOSTER_USE = "booster_use",
                                *BP_QUEST_BOOSTER_COMBO = "booster_combo", *BP_QUEST_ELE_REMOVE = "element_remove";
    static constexpr const char *BP_QUEST_PARA_LEVEL_PASS_LEVEL = "level",
                                *BP_QUEST_PARA_LEVEL_PASS_ONCE = "level_once", *BP_QUEST_PARA_BOOSTER_BOMB = "bomb",
                                *BP_QUEST_PARA_BOOSTER_LINE = "line_erase",
                                *BP_QUEST_PARA_BOOSTER_SQUARE = "square_erase",
                                *BP_QUEST_PARA_BOOSTER_COLOR = "color_erase";
    // `condition` is CONDITION_LEVEL_PASS of the quests that count it: 0 as it happens, 1 the sums of a won level.
    static void TriggerM3FinishTask(int playCount);
    static void TriggerBoosterUse(std::string_view booster, int count, int condition);
    static void TriggerBoosterCombo(NElementGroup a, NElementGroup b, int condition);
    static void TriggerEraseM3Ele(std::string_view color, int count, int condition);

    // --- What is in its chests --------------------------------------------------------------------------------
    using Reward = NChestUtils::NChestRewardItem;
    static std::string GetAvatarIcon();  // among the paid rewards; "": none
    static std::string GetAvatarFrameIcon();
    static OrderedMap<ItemType, std::vector<Reward>> GetBattlePassTotalChestRewardItem(int battlePassId, bool isPaid);
    static OrderedMap<ItemType, int> GetBattlePassTotalItemNum(int battlePassId, bool isPaid);
    static int GetMultipleRewardChestTotalNum(int battlePassId, bool isPaid);  // chests with more than one item
    static OrderedMap<ItemType, int> GetItemNumInChests(int battlePassId, bool isPaid);  // the totals' part in those
    static std::vector<int> GetPaidChestId(int battlePassId);  // of the unlocked levels, great ones first
    static std::vector<Reward> GetPaidChestRewardItems(int battlePassId);
    // What comes with the paid pass itself
    static int GetExtraPaidChestId(int battlePassId);  // -1: none
    static std::vector<Reward> GetExtraPaidChestRewardItems(int battlePassId, bool isSort);
    static void SetExtraPaidChestUi(TableRow<NTableBattlePass> entry, Ref<SceneObject> root, Image& image);
    // Adds those from `start` on; the same items add up.
    static void SetExtraRewardList(int start, const std::vector<Reward>& items, std::vector<Reward>& result);

private:
    static inline int _lastAddedScore = 0;
};
