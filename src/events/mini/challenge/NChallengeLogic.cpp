#include "events/mini/challenge/NChallengeLogic.h"

#include "events/mini/challenge/NChallengeHelper.h"
#include "events/tournaments/ranks/RankEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/ResourceEvents.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"
#include "userdata/queries/Items.h"

DESCRIBE(NChallengeLogic) {}

static NUserChallengeData& Record() { return NGameRuntime::UserData()->challengeData(); }

void NChallengeLogic::registerEvents() {
    Listen(&NChallengeLogic::OnCostStep);
    Listen(&NChallengeLogic::OnStageWon);
    Listen(&NChallengeLogic::OnFlySteps);
    Listen<EnterChallenge>([](const auto& event) {
        if (event.onEnter) event.onEnter(false);  // there is no map yet
    });
    // The game was closed in the middle of a stage.
    const auto charge = [this](const auto&) {
        const int unpaid = NChallengeHelper::UnpaidMoves(Record().id());
        if (unpaid > 0) Send(ChallengeCostStep::Create(unpaid));
        NotifyProperty<ChallengeProps::StepLeft>();
    };
    Listen<LoginFinished>(charge);
    Listen<ChallengePrepare>(charge);  // without servers there is no log-in
    DefineProperty<ChallengeProps::StepLeft>([] {
        const auto& record = Record();
        const int wait = NGameRuntime::GameConfig()->WeeklyChMovesRcvCd;
        return ChallengeProps::StepLeft::Create(record.isNew() ? 0 : record.stepLeft(), record.isInRecovery(),
                                                record.isInRecovery() ? record.recoveryStartTime() + wait : 0);
    });
}

void NChallengeLogic::OnCostStep(const ChallengeCostStep& event) {
    auto& record = Record();
    if (record.state() != NUserChallengeData::State::OPEN || record.isNew()) return;
    const int before = record.stepLeft();
    record.RemoveInGameSteps(event.step);
    record.SetStepUsed(record.stepUsed() + before - record.stepLeft());
    NChallengeHelper::SetUnpaidMoves(record.id(), 0);
    Send<UpdateChallengeRank>();
    NotifyProperty<ChallengeProps::StepLeft>();
}

void NChallengeLogic::OnStageWon(const ChallengeM3Success& event) {
    if (event.stageId != NChallengeHelper::GetStageToPlay()) return;
    Record().SetPosition(Record().position() + 1);
    Send<UpdateChallengeRank>();
}

void NChallengeLogic::OnFlySteps(const ChallengeSyncStepWithAnim& event) {
    const auto land = Bind(this, [this] {
        Send(UserResSyncAnim::Create(ItemType::CHALLENGE_STEP, false));  // the counter counts up to it
        NotifyProperty<ChallengeProps::StepLeft>();
    });
    const int item = NGameTableTools::GetItemIdOfType(ItemType::CHALLENGE_STEP);
    Send(FlyUserResourceAnim{.itemId = item, .fromPos = event.startPos, .onFinish = land});
}
