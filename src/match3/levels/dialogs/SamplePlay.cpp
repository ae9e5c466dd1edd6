#include "match3/levels/dialogs/SamplePlay.h"

#include "events/mini/constantwin/NConstantWinHelper.h"
#include "match3/model/ErasePlay.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Levels.h"

LevelPlay SamplePlay(int levelId, NGameMode mode) {
    const auto pages = NGameTableTools::LoadLevelMapDatas(levelId, mode);
    const auto extra = std::make_shared<NEraseMapExtraData>(pages.back());
    const auto runtime =
        std::make_shared<NEraseRuntimeData>(levelId, pages, std::vector<ReplaceBooster>(), extra, mode);
    ErasePlay play(extra.get());
    runtime->LoadPage(runtime->totalPage() - 1, NEraseMap(play, *pages.back(), true));
    return runtime;
}

LevelPlay SamplePlayOnStreak(WinType type) {
    constexpr int event = 32;  // that of the usual streak
    auto& streak = NGameRuntime::UserData()->constantWinData();
    streak.OpenConstantWin(1, type, false, event);
    streak.SetConstantWinCount(3);
    const auto play = SamplePlay(24);
    play->extraMapData->constantWinEntry = NConstantWinHelper::GetConstantWinEntry();
    return play;
}
