/*
 * Shows one of three ribbons for a hardness and gives back its text label, into which the template
 * Show in the header writes. HardnessOf supplies the number from a play, and WordColor the
 * matching colour.
 */
#include "match3/levels/dialogs/LevelTitle.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseRuntimeData.h"
#include "userdata/queries/Levels.h"

DESCRIBE(LevelTitle) {
    FIELD(normalLevelGo);
    FIELD(hardLevelGo);
    FIELD(superHardLevelGo);
    FIELD(normalLevelTitle);
    FIELD(hardLevelTitle);
    FIELD(superHardLevelTitle);
    FIELD(hardTitle);
    FIELD(superHardTitle);
}

Ref<Component> LevelTitle::Choose(int hardness) {
    // Exactly one ribbon is active: a value such as 3 or -1 falls to the normal one, as it does in
    // the return below.
    normalLevelGo->SetActive(hardness != 1 && hardness != 2);
    hardLevelGo->SetActive(hardness == 1);
    superHardLevelGo->SetActive(hardness == 2);
    NLocalizeLabel::SetText(hardTitle, "TID_UI_HARD_LEVEL_TITLE");
    NLocalizeLabel::SetText(superHardTitle, "TID_UI_SUPER_HARD_LEVEL_TITLE");
    return hardness == 1 ? hardLevelTitle : hardness == 2 ? superHardLevelTitle : normalLevelTitle;
}

int LevelTitle::HardnessOf(const NEraseRuntimeData& play) {
    const bool isGraded = play.gameMode == NGameMode::NORMAL || play.gameMode == NGameMode::ELITE;
    return isGraded ? NGameTableTools::GetLevelDifficulty(play.gameMode, play.levelId) : 0;
}

Color LevelTitle::WordColor(int hardness) {
    static constexpr int colors[][3]{{110, 71, 52}, {137, 64, 75}, {138, 54, 137}};
    // The index is checked first, so no hardness reads outside the table. Hardness 1 gives 137,
    // 64, 75, or about 0.54, 0.25, 0.29.
    const auto& [red, green, blue] = colors[hardness == 1 || hardness == 2 ? hardness : 0];
    return {red / 255.0f, green / 255.0f, blue / 255.0f, 1};
}
