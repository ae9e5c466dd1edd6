#pragma once

#include <map>
#include <memory>

#include "core/records/OrderedMap.h"
#include "match3/model/NEraseMapData.h"
#include "tables/NTableManager.h"

// The settings of one play that do not come from the level file: what eases it, the switches of the rules, and what
// running events collect in it. The level flow makes one, fills it before the play starts, and nothing saves it.
class NEraseMapExtraData {
public:
    explicit NEraseMapExtraData(std::shared_ptr<const NEraseMapData> mainPage = nullptr)
        : mainPage(std::move(mainPage)) {}

    // --- Difficulty -------------------------------------------------------------------------------------------
    int difficulty = 0;  // step of the dynamic difficulty, 0: none
    int moveDelta = 0;   // moves added to the main page
    void AdjustMove(int delta) { moveDelta = delta; }
    int moveLeft = 0;  // to begin with, in a weekly challenge
    bool isReplaceLevel = false;
    bool isUnlimitedStep = false;
    std::shared_ptr<const NEraseMapData> firstShuffleMap;  // what the first shuffle lays out, used once

    // Chooses the variant of the page for the attempt with that number, counted from 1.
    void SetPlayCount(int count);
    int playCount = 0;
    const NEraseMapData::ExtraConfig* difficultyCfg = nullptr;  // null: the page as written

    // --- Protection after failures ----------------------------------------------------------------------------
    // Chooses the level of protection, eases the first creator by it, and answers it; 0 for none.
    int OpenProtect(int levelId, int failCount);
    // Eases that many colours of the first creator, those that the goals ask for first and the heaviest first.
    void ConfigProtect(int elementCount, float weightChange);
    bool IsOpenProtect() const { return protectLevel > 0; }
    int protectLevel = 0;
    int FirstProtectFailCount = 0;      // the fail count in the first play at this level, otherwise -1
    int ConfigMaxProtectLevel = 0;      // the highest level that the table gives, -1 for none
    int ConfigMaxProtectFailCount = 0;  // and from how many failures on
    std::map<NElementName, float> defaultDropWeightModify;  // weights that replace those of the first creator

    // --- Switches of the rules --------------------------------------------------------------------------------
    bool isNewBomb = false;
    bool shuffleWithOutColorErase = false;  // two colour specials are no move to keep a board for
    bool EnableSingleClickUseBooster = false;
    bool EnableSlideDrop = false;
    bool EnableSmallRockerArea = false;
    bool StatueExchangeable = false;
    int planeKind = 0;  // 0: planes choose their targets in the older way
    bool isNewShuffleBooster = false;
    bool EnableMultiEraseCD = false;  // the level editor's

    // --- Festival currency and art ----------------------------------------------------------------------------
    std::string festivalId;
    int currencyId = 0;  // item that pieces may carry, 0: none
    int currencyPercent = 0;
    std::string currencyIcon;
    std::string festivalType;  // "festival", "house_return"
    float festivalMul = 1;     // of what was collected
    // Art of a kind in this play, "" for its usual one.
    std::string GetM3ElementResource(NElementName name) const;
    void SetM3ElementResource(NElementName name, std::string resource) { artByKind[name] = std::move(resource); }

    // --- Events that collect ----------------------------------------------------------------------------------
    OrderedMap<std::string, int> eventRuns;  // those that were open when the level began, by their tag
    bool isTournamentOpend = false;
    std::string tourmentElement;  // "red": erased red pieces score, "square": planes made
    bool isBrandTournamentOpend = false, isBrandTreasureOpend = false;
    std::string BrandTourTarget, BrandTreasureTarget;  // "level": a point for each level won
    bool isBakeCakeOpen = false;
    int BakeCakeId = 0;  // the cake of this play
    bool HasBakeCake() const { return isBakeCakeOpen && BakeCakeId > 0; }
    std::vector<NElementName> JuiceElementList;
    bool isBattlePassOpen = false, isBattlePassBoughtCredit = false;
    bool isMonopolyOpend = false;
    int beatLevelUniqueId = 0;  // of the run for won levels, 0: none
    TableRow<NTableConstantWin> constantWinEntry;
    struct Material {
        int Id = 0, Count = 0;
    };
    std::optional<Material> SnackBarTarget;
    bool isEnergyPlaneSupport = false;  // matches charge the energy plane

    // --- The player -------------------------------------------------------------------------------------------
    bool IsMasterAddCoin = false;  // master and elite plays pay coins: there is furniture left to buy
    bool isM3FinishedWhenEnter = false;
    int UseInventoryPreBoosterCount = 0, UseInventoryInBooster = 0;
    bool IsUseInventoryPreBooster() const { return UseInventoryPreBoosterCount > 0; }
    bool IsUseInventoryInBooster() const { return UseInventoryInBooster > 0; }
    bool UsePaidAddStep = false;
    int WatchRvAddStepCount = 0;
    bool LevelWinClicShare = false;

private:
    std::shared_ptr<const NEraseMapData> mainPage;
    std::map<NElementName, std::string> artByKind;
};
