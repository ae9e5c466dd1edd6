#pragma once

#include <string>

#include "tables/TournamentTables.h"

class NBrandTreasureData;

// The great chest that a team fills together.
class NBrandTreasureHelper {
public:
    static constexpr const char *ActivityTag = "brand_treasure_chest", *LevelTargetName = "level";
    // Settings of the device: the last run whose first dialog, and whose help, the player has seen.
    static constexpr const char *KEY_SHOW_JOIN_BEGIN_DILAOG = "show_join_begin_dialog",
                                *KEY_FIRST_OPEN_DETAiL_DIALOG = "first_open_brand_treasure_detail_dialog";
    static constexpr long long settlementTime = 15 * 24 * 3600;  // so long its prize can be taken

    static NBrandTreasureData& EventData();
    static TableRow<NTableBrandTreasureChest> BrandTreasureChestEntry();  // its row; none: there is no run
    static std::string GetTargetName();  // what scores: "level" for won levels, or a kind of piece; "": there is none
    static int TargetScore();            // of the run opened last; 0: there is none
    static std::string JoinGuildId();    // the player's team; "": none

    static bool IsEventRunning();              // for the player's team
    static bool IsNotJoinEvent();              // he needs a team first
    static bool IsEventCompleted();            // the reward of this run was taken
    static bool IsSettlementNotCompleted();    // it waits for him
    static bool IsHaveReward();                // and is known
    static bool IsNotJoinCurrentGuildEvent();  // his team has filled the chest without him
    static bool IsCheckSettlementState();      // one of these: there is a result to see
    static bool IsJoinGuildFinish();           // more points bring nothing in this team
    static bool GetRankHasReward(int rank);    // from 0 on

    static inline int LastAddScore = 0;  // points of the last level, until the button has shown them
    static int GetAndClearLastAddScore() { return std::exchange(LastAddScore, 0); }
};
