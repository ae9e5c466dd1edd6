/*
 * Draws the goals of a page in slots and moves their numbers as collected pieces land. InitTarget
 * stores the play and fills the slots; Slot finds them again by the goal's index, so both depend
 * on the same order. PrepareTargetCollect and PlayTargetCollect bracket one flight in the
 * counters, IncreaseTargetDisplay steps the number, and SyncTargetDisplay takes it from the play.
 * ShowReached ends a goal and sends its sound once per page.
 */
#include "match3/levels/screen/GoalPanel.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/SoundEvents.h"

DESCRIBE(GoalPanel) {
    FIELD(targets);
    FIELD(coinTarget);
    FIELD(gemTarget);
}

static bool IsCounted(NLvTarget target) { return target == NLvTarget::COIN || target == NLvTarget::GEM; }

void GoalPanel::InitTarget(const NEraseRuntimeData& runtime) {
    play = &runtime;
    targetSoundPlayed.clear();
    for (const auto& slot : targets) slot->Hide();
    coinTarget->Hide();
    gemTarget->Hide();
    const auto& goals = play->goal.targets();
    const bool isCounted = play->goal.IsCoinGoal() || play->goal.IsGemGoal();
    for (size_t i = 0; i < goals.size(); ++i) {
        // A coin or gem level fills just those two slots, and other levels skip such goals. The
        // index runs over the whole list: with four slots, a goal at index 4 is left out.
        if (isCounted != IsCounted(goals[i].target) || (!isCounted && i >= targets.size())) continue;
        auto& slot = Slot(goals[i].target);
        slot.Show(goals[i].target, play->goal.swapSepcialTarget());
        slot.SetNumber(slot.displayNum = isCounted ? 0 : goals[i].totalLeft());
        slot.onTheWay = 0;
        const bool growsHere = goals[i].target == NLvTarget::FLOWER_GROUND;  // there may be none yet
        if (goals[i].isFinished() && !growsHere) slot.SetReached();
    }
}

M3Target& GoalPanel::Slot(NLvTarget target) const {
    if (target == NLvTarget::COIN) return *coinTarget;
    if (target == NLvTarget::GEM) return *gemTarget;
    const auto& goals = play->goal.targets();
    // A missing goal gives an index equal to the list's size, which fails the second test and
    // falls back to slot 0. So targets needs at least one entry.
    const auto at = std::ranges::find(goals, target, &NLevelTargetData::target) - goals.begin();
    return *targets[at < std::ssize(targets) && at < std::ssize(goals) ? static_cast<size_t>(at) : 0];
}

void GoalPanel::IncreaseTargetDisplay(NLvTarget target) {
    if (!play || !play->goal.HasTarget(target)) return;
    auto& slot = Slot(target);
    if (IsCounted(target)) {
        const auto config = NGameRuntime::GameConfig();
        slot.displayNum += target == NLvTarget::COIN ? config->M3CoinLevelCoinValue : config->GemTargetCollectReward;
        slot.SetNumber(slot.displayNum);
        return;
    }
    if (slot.displayNum > 0) slot.SetNumber(--slot.displayNum);
    // The play must call the goal finished, and either the number is at zero or no piece of this
    // kind is still flying. A number left at 2 with nothing on the way therefore ends too.
    if (play->goal.IsTargetFinished(target) && (slot.displayNum < 1 || slot.onTheWay < 1))
        BehaviourExt::Delay(*this, 0.2f * NEraseManager::Instance().timeScale, [this, target] { ShowReached(target); });
}

void GoalPanel::SyncTargetDisplay(NLvTarget target) {
    if (!play || !play->goal.HasTarget(target)) return;
    auto& slot = Slot(target);
    const auto& goals = play->goal.targets();
    const auto& goal = *std::ranges::find(goals, target, &NLevelTargetData::target);
    if (goal.isFinished()) return ShowReached(target);
    slot.displayNum = goal.totalLeft();
    // The same unit value that IncreaseTargetDisplay adds per piece: 3 collected at a value of 10
    // show 30.
    if (target == NLvTarget::COIN) slot.displayNum = goal.current * NGameRuntime::GameConfig()->M3CoinLevelCoinValue;
    if (target == NLvTarget::GEM) slot.displayNum = goal.current * NGameRuntime::GameConfig()->GemTargetCollectReward;
    slot.SetNumber(slot.displayNum);
}

void GoalPanel::ShowReached(NLvTarget target) {
    auto& slot = Slot(target);
    slot.displayNum = 0;
    slot.SetReached();
    if (targetSoundPlayed.insert(target).second) Send(PlaySound::Create("m_goal_finish"));
}

Vector3 GoalPanel::GetTargetPosition(NLvTarget target) const { return Slot(target).icon->transform().Position(); }

bool GoalPanel::IsTargetDisplayFinished(NLvTarget target) const {
    if (IsCounted(target)) return false;
    return !play->goal.HasTarget(target) || Slot(target).displayNum < 1;
}

static void Bump(Component& shown) {
    // A piece that lands during the last bump restarts it, and the size still ends at 1.
    Tweens::Kill(shown.transform());
    Tween(shown.transform()).ScaleTo(1.3f, 0.1f).ScaleTo(1, 0.1f);
}

void GoalPanel::PrepareTargetCollect(NLvTarget target) {
    ++collectCount;
    ++Slot(target).onTheWay;
}

void GoalPanel::PlayTargetCollect(NLvTarget target) {
    --collectCount;
    auto& slot = Slot(target);
    --slot.onTheWay;
    Bump(*slot.icon);
    Bump(*slot.num);
}
