/*
 * Shows the pass points that a play can bring, sometimes with a tip in words, and takes them away
 * after a while. Init has to come first: it stores the play that the later steps read, and decides
 * whether the badge is active at all. The start of a page or FteEnd then leads to
 * TryShowBattlePassTips, which asks ShowWords for a text and starts the timer that closes the
 * badge.
 */
#include "match3/levels/screen/BattlePassBadge.h"

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroManager.h"
#include "match3/levels/dialogs/LevelTitle.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "match3/view/board/ElementArt.h"
#include "runtime/NGameRuntime.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Items.h"

DESCRIBE(NBattlePassTip) {}
DESCRIBE(BattlePassBadge) {
    FIELD(battlePassIcon);
    FIELD(battlePassLabel);
    FIELD(battlePassTipRoot);
    FIELD(battlePassTipText);
}

// Runs anew at each enabling: open, two seconds to read, close. The object is switched off only
// after the closing clip, so that it can be enabled again later.
void NBattlePassTip::OnEnabled() {
    constexpr float toRead = 2;
    GetComponent<ClipPlayer>()->Play("form_mid_open");
    BehaviourExt::Delay(*this, toRead, [this] {
        BehaviourExt::PlayObjectAnimation(this, &sceneObject(), "form_mid_close",
                                          [this] { sceneObject().SetActive(false); });
    });
}

void BattlePassBadge::Init(const NEraseRuntimeData& runtime, bool isEditor) {
    using Pass = NBattlePassHelper;
    // Only the address is kept, so the play must outlive the badge.
    play = &runtime;
    // The extra data may be null and is tested before its flag. At the highest pass level points
    // bring nothing more, so the badge stays hidden.
    const bool hasPoints = !isEditor && play->extraMapData && play->extraMapData->isBattlePassOpen &&
                           Pass::GetBattlePassMode() == BattlePassMode::Level && !Pass::IsReachedMaxLevel();
    sceneObject().SetActive(hasPoints);
    battlePassTipRoot->SetActive(false);
    if (!hasPoints) return;
    battlePassIcon->SetSprite(
        NGameTableTools::GetItemIcon(NGameTableTools::GetItemIdOfType(ItemType::BATTLE_PASS_CREDIT)));
    battlePassLabel->SetText(std::to_string(Pass::GetCurrentLevelCount(play->levelId, play->gameMode)));
}

void BattlePassBadge::OnStart() {
    Listen<GameLevelPageStarted>([this](const auto&) {
        // While an intro runs, the badge waits for FteEnd, so its time to be seen does not run out
        // during the intro.
        if (!NIntroManager::Instance()->IsIntroRunning) TryShowBattlePassTips();
    });
    Listen<FteEnd>([this](const auto&) { TryShowBattlePassTips(); });
}

void BattlePassBadge::TryShowBattlePassTips() {
    battlePassTipRoot->SetActive(ShowWords());
    // Words take longer to read than a number, so the badge stays 3 seconds with them and 1.5
    // without.
    CloseBattleRoot(battlePassTipRoot->IsActiveSelf() ? 3 : 1.5f);
}

// Hard levels tell it until they were lost, all others once in a season.
bool BattlePassBadge::ShowWords() {
    if (play->gameMode == NGameMode::ELITE) return false;
    // MASTER counts as hardness 0 and so shares the once-a-season tip of normal levels.
    const int hardness = play->gameMode == NGameMode::MASTER ? 0 : LevelTitle::HardnessOf(*play);
    auto& pass = NBattlePassHelper::EventData();
    // A play count of 1 still lets a hard level tell its words; from 2 on it is silent.
    if (hardness > 0 ? NGameRuntime::UserData()->m3UserData().GetPlayCount(play->levelId) > 1
                     : pass.isNormalLevelShowTip())
        return false;
    // Marked only for hardness 0, so the tip of a hard level does not use up the one for normal
    // levels.
    if (hardness == 0) pass.SetIsNormalLevelShowTip(true);
    NLocalizeLabel::SetText(battlePassTipText,
                            hardness == 0   ? "TID_CODE_NORMAL_BATTLE_PASS_TIPS"
                            : hardness == 1 ? "TID_CODE_DIFFICULT_BATTLE_PASS_TIPS"
                                            : "TID_CODE_VERY_DIFFICULT_BATTLE_PASS_TIPS",
                            NBattlePassHelper::GetCurrentLevelCount(play->levelId, play->gameMode));
    return true;
}

void BattlePassBadge::CloseBattleRoot(float delay) {
    // Both events can start this timer; stopping the earlier one keeps it from closing the badge
    // too soon.
    closeBattlePassIenumator.Stop();
    // The factor makes up for the speed of the game: at time scale 2 the 3 seconds become 6, which
    // a clock running twice as fast passes in 3 real ones.
    closeBattlePassIenumator = BehaviourExt::Delay(*this, delay * NEraseManager::Instance().timeScale, [this] {
        ElementArt::PlayAnimationIgnoreTimeScale(*GetComponent<ClipPlayer>(), "battle_pass_disappear",
                                                 [this] { sceneObject().SetActive(false); });
    });
}
