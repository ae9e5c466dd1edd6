#pragma once

#include <set>

#include "devtools/bot/NBotTaskCollections.h"
#include "engine/scene/Routine.h"

namespace NMatch3Editor {

class NEditorEraseDialog;

// How levels are tried without being played by hand: many plays of the bot, checks of many files, and the rule tests.
// Its settings also hold for tests that are played.
class EditorRuns {
public:
    explicit EditorRuns(NEditorEraseDialog& window) : window(window) {}

    void DrawMachanism();
    void DrawAI();

    // The settings of a play of that level: those that the panels show.
    std::shared_ptr<NEraseMapExtraData> MakeExtraData(std::shared_ptr<const NEraseMapData> mapData) const;
    int GetCurrentPlayCount() const;

    void RunAiSim();
    void CancelAi();
    void StartCheck();  // of all levels
    const std::string& checkedName() const { return _checkedName; }
    void UnitTest(const std::string& path);

    int _aiLevel = 5;

private:
    void ABTestLogic(NEraseMapExtraData& extraData) const;
    void DrawUnitTests();
    void DrawBatch();
    Routine AIProcess(int count, std::shared_ptr<NEraseMapData> mapData, std::vector<ReplaceBooster> boosters);
    Routine CheckAllLevel();
    Routine RunLevel(std::string folder);
    static std::string RunUnit(const std::string& path, const std::string& name);

    NEditorEraseDialog& window;

    // Switches of the rules.
    bool _singleClick = false, _slideDrop = true, _shuffleWithOutColorErase = false, _rocketSmallerArea = false;
    bool _isNewBomb = false, _statueExchangeable = false, _eraseCd = false, _isNewShuffleBooster = false;
    int _planeKind = 1;

    // The bot.
    bool _isRunningAI = false;
    RoutineHandle _aiRun;
    bool _runMoving = false, _totalDifficulty = false, _activeStageProtect = false;
    int _aiSimCount = 20, _protectElementCount = 0;
    float _protectElementRate = 0;
    NBotTaskCollections _botCollection;

    // Files.
    bool _isChecking = false, _isRunningBatch = false;
    std::string _checkedName;             // the level that is being checked
    std::set<std::string> _checkedFiles;  // that have passed
    int _currentLevel = 1, _endLevel = 50, _AddMoveCount = 100;
    std::string _unitTestPath, _unitUnPassedMsg;
    int _unitCount = 0, _unitPassed = 0;
};

}  // namespace NMatch3Editor
