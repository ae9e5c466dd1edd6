#pragma once

#include <span>
#include <string>
#include <vector>

#include "resources/NResourceStatus.h"
#include "tables/NTableManager.h"

class NMonopolyData;
struct MonopolyResult;

// The event of the dice board: its run, and what its tables say. Positions count from 0.
class NMonopolyHelper {
public:
    static constexpr const char *activityTag = "monopoly", *BUNDLE_NAME = "monopoly", *BUNDLE_PATH = "Event/monopoly";

    static NMonopolyData& Data();
    static bool IsMonopolyOpen();  // the feature is switched on
    static bool IsActivityOpen();
    static bool IsResourceReady();

    // --- The board --------------------------------------------------------------------------------------------
    NESTED_ENUM(CellType, Group, Again, Random, Pool);
    static int GetMonopolyMaxPos();  // how many cells it has
    static CellType CellTypeAt(int pos);
    static std::vector<int> GetNextSixWeight(int pos, int gemsInPool);  // for each face of the die
    static int GetFixedStepsCount();
    static int GetRandomEventId();  // drawn; 0: there is none
    static bool IsAgain(TableRow<NTableMonopolyRandomEvent> event);

    // All cells of a group together earn its reward.
    static int GetGroundId(const std::vector<int>& cells);  // the first one that is complete; -1: none
    static std::vector<int> GetPatterns(int groupId);
    static bool IsMultiplyGroupCell(int pos);  // its group has others
    static bool IsMinCellInPattern(int groupId, int pos);

    static std::vector<TableRow<NTableCumulativeReward>> LapRewards();  // in the order of their laps
    static int GetMonolopyMaxLap();

    // --- For analytics ----------------------------------------------------------------------------------------
    static std::string GetBiSuf();
    static std::string GetMonopolyReason(const MonopolyResult& result);
    static std::string GetMonopolyTypeBiString();
};
