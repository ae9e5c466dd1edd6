#include "match3/levels/dialogs/SamplePlay.h"

#include "match3/model/ErasePlay.h"
#include "match3/model/NEraseMap.h"
#include "match3/model/NEraseRuntimeData.h"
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
