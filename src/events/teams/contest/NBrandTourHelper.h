#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"
#include "events/teams/contest/BrandTournamentType.h"
#include "tables/ItemTables.h"
#include "tables/TournamentTables.h"

class Sprite;

struct NBrandRankData;
struct NBrandUserRankItemData;

// The contest of teams: a tour of many, or a match of two.
class NBrandTourHelper {
public:
    static constexpr const char* RewardType = "brand_pk";    // of the chests on the player's way through a match
    static constexpr const char* LevelTargetName = "level";  // a point for each won level
    // Settings of the device: the player has seen the help.
    static constexpr const char *TournamentHelpDialogPopKey = "Brand_Tournament_Help_Popup",
                                *PkHelpDialogPopKey = "Brand_Pk_Help_Popup";
    static constexpr long long settlementTime = 15 * 24 * 3600;  // so long its prizes can be taken

    static inline int LastScore = 0;  // points of the last level, until the button has shown them
    static int GetAndClearLastScore() { return std::exchange(LastScore, 0); }
    static inline bool IsBrandInTournament = false;  // the servers count the player's team

    // --- The run --------------------------------------------------------------------------------------------------
    static bool IsEventOpen();
    static bool IsEventPlayable();   // it is open, and the player is in a team
    static bool IsEventSettling();   // it is over, and its result waits for the player
    static bool IsEventCompleted();  // it is over, and nothing waits
    static bool IsEventExpired();    // it has been over for too long

    static TableRow<NTableBrandTournament> TournamentEntry();  // its row; none: there is no run
    static std::string GetTargetName();  // what scores: "level" for won levels, or a kind of piece; "": there is none
    static BrandTournamentType GetTournamentType();
    static Ref<Sprite> GetTournamentTargetSprite(TableRow<NTableBrandTournament> row);
    static std::string GetBiSlotName();  // why its prizes are granted, for analytics

    // --- Points ---------------------------------------------------------------------------------------------------
    // What the player has won himself counts at once, also before the servers' lists tell it.
    static long long GetBrandTournamentScore(const NBrandRankData& team);
    static long long GetMemberTournamentScore(const NBrandUserRankItemData& member);

    // --- Chests on the player's way through a match ---------------------------------------------------------------
    using Chest = NTableCumulativeReward::Entry;
    static std::vector<TableRow<NTableCumulativeReward>> GetProcRewardList();  // the nearest first
    static bool IsChestClaimable(const Chest& chest);
    static bool HasClaimableChest();
    static bool IsProcChestClaimed(int chestId);
    static int GetNextProcReward();  // the first that can be taken, by the points for this team; -1: none
};
