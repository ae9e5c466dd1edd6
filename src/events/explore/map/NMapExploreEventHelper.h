#pragma once

#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class NEraseRuntimeData;
class NMapExploreEventData;

// The event around the explored map, as the player's record knows it.
class NMapExploreEventHelper {
public:
    static NMapExploreEventData& EventData();
    static TableRow<NTableMapExplore> Config();  // the map of the run opened last
    static bool IsEventRunning();                // and the map is not all explored
    static bool IsExploreFinish();
    static bool CheckMapExOtaDownloaded(TableRow<NTableEvent> event);  // the art of its map is here
    static bool IsBundleReady();                                       // and that of the event can be used
    static TableRow<NTableMapChapter> FirstChapterConfig();

    // --- Energy from won levels -----------------------------------------------------------------------------------
    // Whether the level that is played brings some. Once the player has enough for the rest of the map, none does.
    static inline bool CanAddEnergy = false;
    static bool IsMapEnergyEnoughForPass(bool refreshState);  // `refreshState`: a level begins, CanAddEnergy is for it
    static bool IsCompatibleGameMode(NGameMode mode) { return IsMainLevel(mode); }
    static int GetEnergyGainByLevelDifficulty(int difficulty, NGameMode mode);
    static int GainOf(const NEraseRuntimeData& play);  // 0: none
    static void AddMapEnergyWhenGameSuccess(const NEraseRuntimeData& runtime);
    static void TellEnergyGain(const std::string& slot, const std::string& flag, int count);  // to analytics
};
