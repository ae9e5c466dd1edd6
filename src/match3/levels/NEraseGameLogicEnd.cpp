/*
 * Settles what a won main level changes for the player: his ability, the passed intro type and the
 * message that the level is finished. The number of attempts is graded against the level's pass
 * rate, the grade becomes a change, and the new ability is held between 0 and 3 and stored.
 * FillExtraData reads it when a later level opens, so winning quickly makes later levels harder
 * and winning slowly makes them easier.
 */
#include <cmath>

#include "analytics/LevelRecords.h"
#include "core/bus/DebugSetValue.h"
#include "core/text/StringUtils.h"
#include "match3/levels/NEraseGameLogic.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/LevelIntros.h"

static NM3UserData& Match3() { return NGameRuntime::UserData()->m3UserData(); }

void NEraseGameLogic::OnWon(const NEraseRuntimeData& play, int playCount) {
    UpdateUserAbility(play, playCount);
    const auto intro = NGameTableTools::GetLevelIntro(play.levelId, true);
    if (intro && !GameUtils::IsConfigStringNull(intro->Type))
        NGameRuntime::UserData()->SetLevelIntroTypePassed(intro->Type);
    Send(FinishM3Level::Create(play.levelId));
}

// The player's ability ----------------------------------------------------------------------------------------------

NEraseGameLogic::M3Performence NEraseGameLogic::GetPerformence(TableRow<NTableM3Level> level, int count) {
    using enum M3Performence;
    // The first grade that fits is taken, worst first, so the order matters. With a rate of 0.2
    // and ConstantFailTimes 10, 1 attempt is EXCELLENT, 2 and 3 are GOOD, 4 to 6 NORMAL, 7 to 10
    // SOSO, 11 and 12 BAD, and from 13 on TERRIBLE.
    const float rate = level->StandardPassRate;
    if (count > level->ConstantFailTimes + 2) return TERRIBLE;
    if (count > level->ConstantFailTimes) return BAD;
    if (count > static_cast<int>(std::ceil(1.1f / rate))) return SOSO;
    if (rate <= 0.250001f && count <= static_cast<int>(std::floor(0.250001f / rate))) return EXCELLENT;
    if (rate <= 0.450001f && count < static_cast<int>(std::floor(0.90001f / rate))) return GOOD;
    return NORMAL;
}

float NEraseGameLogic::GetAbilityDt(M3Performence performance, TableRow<NTableM3Level> level, int count) {
    using enum M3Performence;
    // The usual number of attempts is one over the rate: 0.2 gives 5. One attempt has the ratio
    // 0.8 and, as EXCELLENT, adds 0.2; 8 attempts have -0.6 and, as SOSO, take 0.18. At 13 the
    // ratio is -1.6, and the loss of 0.64 is held at 0.5.
    const float usual = 1 / level->StandardPassRate, ratio = (usual - static_cast<float>(count)) / usual;
    switch (performance) {
        case EXCELLENT:
            return ratio >= 0.95f ? 0.25f : ratio * 0.25f;
        case GOOD:
            return ratio * 0.25f;
        case SOSO:
        case BAD:
            return std::max(ratio * 0.3f, -0.5f);
        case TERRIBLE:
            return std::max(ratio * 0.4f, -0.5f);
        default:
            return 0;
    }
}

static float FiveDecimals(float value) {
    return static_cast<float>(std::round(static_cast<double>(value) * 1e5) / 1e5);
}

void NEraseGameLogic::UpdateUserAbility(const NEraseRuntimeData& play, int playCount) {
    const auto row = NTableManager::GetM3LevelByID(play.levelId);
    if (play.goal.IsCoinGoal() || play.goal.IsGemGoal() || !row ||
        play.levelId < NGameRuntime::GameConfig()->M3DifficultyOpenLevel)
        return;
    const auto tell = [](const std::string& value) {
        NEventManager::Instance()->Send(DebugSetValue::Create("ability", value));
    };
    // Must come before the two calls below, as both divide by the rate.
    if (std::abs(row->StandardPassRate) < 1e-6f) return tell("pass rate is 0, no need to update!");
    const M3Performence performance = GetPerformence(row, playCount);
    const float change = GetAbilityDt(performance, row, playCount), before = Match3().GetAbility();
    const float ability = FiveDecimals(std::clamp(before + change, 0.0f, 3.0f));
    Match3().SetAbility(ability);
    tell(Format("PlayCount: {0} Performence: {1}({2}) Ability: {3}->{4}", playCount, ToText(performance),
                static_cast<int>(performance), before, ability));
    // Reports the change before the limits are applied: at 2.9 a change of 0.2 is sent as 0.2,
    // though the ability stops at 3.
    NEventManager::Instance()->Send(
        NGB_SendM3DifficultyBi{.difficulty = play.extraMapData ? play.extraMapData->difficulty : 0,
                               .challengeTimes = playCount,
                               .changeAbility = FiveDecimals(change),
                               .afterAbility = ability});
}
