#include "events/mini/challenge/NChallengeHelper.h"

#include "core/bus/NEventManager.h"
#include "engine/device/Settings.h"
#include "events/framework/NEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/LevelTables.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"

static constexpr int stagesBeforeChest = 5;

static int Position() { return NGameRuntime::UserData()->challengeData().position(); }

bool NChallengeHelper::IsPassedStage(int stage) { return Position() >= stage + (stage - 1) / stagesBeforeChest; }

int NChallengeHelper::GetCurrentStageId() { return Position() - Position() / (stagesBeforeChest + 1); }

int NChallengeHelper::GetStageToPlay() {
    if (Position() % (stagesBeforeChest + 1) == stagesBeforeChest) return 0;
    const auto stages = NTableManager::GetM3StageWeekly().entries();
    const auto stage = static_cast<size_t>(GetCurrentStageId());
    return stage < stages.size() ? stages[stage].Id : 0;
}

static std::string UnpaidMovesKey(int challengeId) {
    return NGameRuntime::UserData()->GetUserId() + std::to_string(challengeId);
}
int NChallengeHelper::UnpaidMoves(int challengeId) { return Settings::GetInt(UnpaidMovesKey(challengeId)); }
void NChallengeHelper::SetUnpaidMoves(int challengeId, int moves) {
    if (moves > 0)
        Settings::Set(UnpaidMovesKey(challengeId), moves);
    else
        Settings::Delete(UnpaidMovesKey(challengeId));
    Settings::Flush();  // the game may also crash
}

bool NChallengeHelper::IsChallengeOpen() { return NGameRuntime::Feature()->IsChallenge == 1; }
bool NChallengeHelper::IsRunning() {
    return NGameRuntime::UserData()->challengeData().state() == NUserChallengeData::State::OPEN;
}
bool NChallengeHelper::CanPlay() { return IsRunning() && NEventManager::Instance()->IsHeard("ChallengePlayM3"); }
bool NChallengeHelper::IsResourceReady() { return NEventHelper::IsOtaDownloadedOrReady(BUNDLE_NAME, false); }
