#include "match3/levels/dialogs/NM3StartBaseDialog.h"

#include "core/records/OrderedMap.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "tables/TournamentTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Levels.h"
#include "userdata/tournaments/NEliteTourData.h"

DESCRIBE(NM3StartBaseDialog) {
    FIELD(targets);
    FIELD(normalLevelTitle);
    OPTIONAL_FIELD(hardLevelTitle);
    OPTIONAL_FIELD(superHardLevelTitle);
    OPTIONAL_FIELD(hardTitle);
    OPTIONAL_FIELD(superHardTitle);
    OPTIONAL_FIELD(normalLevelGo);
    OPTIONAL_FIELD(hardLevelGo);
    OPTIONAL_FIELD(superHardLevelGo);
    OPTIONAL_FIELD(masterTitleRoot);
}

void NM3StartBaseDialog::Init(NGameMode gameMode, int id, int index) {
    mode = gameMode;
    levelId = stageId = id;
    stageLevelindex = index;
    const int difficulty = LoadBoards();
    if (eraseMapDatas.empty()) return;
    isCoinLevel = eraseMapDatas.back()->IsCoinLevel();
    isGemLevel = eraseMapDatas.back()->IsGemLevel();
    InitLevelDifficulty(difficulty);
    InitTitle(difficulty);
    InitTargets();
}

static LevelPages LoadPage(const std::string& file) {
    std::shared_ptr<const NEraseMapData> page = NGameTableTools::LoadOneMap(file);
    return page ? LevelPages{page} : LevelPages();
}

// The tournament chooses its levels when somebody first wants to play them.
static const NEliteLevelData& EliteLevel(int levelId) {
    auto& record = NGameRuntime::UserData()->EliteTourData();
    const auto tournament = NEliteTournamentHelper::EliteTourEntry();
    if (record.CurrentLevelData()._levelId != levelId && tournament)
        if (const auto chosen = NEliteLevelHelper::GetLevelFile(levelId, tournament->EliteLineId))
            record.StartLevel(*chosen);
    return record.CurrentLevelData();
}

int NM3StartBaseDialog::LoadBoards() {
    switch (mode) {
        case NGameMode::NORMAL:
        case NGameMode::MASTER:
            eraseMapDatas = NGameTableTools::LoadLevelMapDatas(levelId, mode);
            return eraseMapDatas.empty() ? -1 : NTableManager::GetM3LevelByID(levelId)->HardLevel;
        case NGameMode::CHALLENGE:
            if (const auto stage = NTableManager::GetM3StageWeeklyByID(stageId))
                eraseMapDatas = LoadPage(stage->GetM3FileByIndex(stageLevelindex));
            return -1;
        case NGameMode::ELITE: {
            const auto& level = EliteLevel(levelId);
            eraseMapDatas = LoadPage(level._levelFile.value_or(""));
            return level._hardLevel;
        }
        default:
            return -1;
    }
}

void NM3StartBaseDialog::InitLevelDifficulty(int levelDifficulty) {
    if (mode == NGameMode::EXTRALEVEL) return;
    const int shown = mode == NGameMode::NORMAL || mode == NGameMode::ELITE ? levelDifficulty : 0;
    const Ref<SceneObject> frames[]{normalLevelGo, hardLevelGo, superHardLevelGo};
    for (int i = 0; i < 3; ++i)
        if (frames[i]) frames[i]->SetActive(i == shown);
}

void NM3StartBaseDialog::InitTitle(int levelDifficulty) {
    if (masterTitleRoot) masterTitleRoot->SetActive(mode == NGameMode::MASTER);
    normalLevelTitle->sceneObject().SetActive(mode != NGameMode::MASTER);
    if (mode == NGameMode::CHALLENGE) NLocalizeLabel::SetText(normalLevelTitle, "TID_CODE_STAGE_NUM", stageId);
    if (mode != NGameMode::NORMAL && mode != NGameMode::ELITE) return;
    const Ref<Text> titles[]{normalLevelTitle, hardLevelTitle, superHardLevelTitle};
    const Ref<Text> words[]{{}, hardTitle, superHardTitle};
    constexpr const char* ids[]{"", "TID_UI_HARD_LEVEL_TITLE", "TID_UI_SUPER_HARD_LEVEL_TITLE"};
    const int hardness = levelDifficulty >= 0 && levelDifficulty < 3 ? levelDifficulty : 0;
    if (titles[hardness]) NLocalizeLabel::SetText(titles[hardness], "TID_CODE_LEVEL", levelId);
    if (words[hardness]) NLocalizeLabel::SetText(words[hardness], ids[hardness]);
}

void NM3StartBaseDialog::InitTargets() {
    OrderedMap<NLvTarget, int> goals;
    std::vector<NLvTarget> specials;
    for (const auto& page : eraseMapDatas) {
        for (const auto& goal : page->targets) goals[goal.name] += goal.count;
        const auto& swap = page->specialSwapTarget;
        if (swap.specialElement1 == NLvTarget::NULL_ || swap.specialElement2 == NLvTarget::NULL_) continue;
        goals[NLvTarget::SPECIAL_SWAP] += swap.count;
        specials.insert(specials.end(), {swap.specialElement1, swap.specialElement2});
    }
    auto slot = targets.begin();
    for (const auto& [target, count] : goals) {
        if (slot == targets.end()) break;
        (*slot)->Show(target, specials);
        isCoinLevel ? (*slot)->ClearNumber() : (*slot)->SetNumber(count);
        ++slot;
    }
    for (; slot != targets.end(); ++slot) (*slot)->Hide();
}
