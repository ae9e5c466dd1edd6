#include "match3/levels/NBaseEraseLevelLogic.h"

#include "engine/base/Log.h"
#include "home/main/MainEvents.h"
#include "match3/levels/Ask.h"
#include "runtime/GameEvents.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NBaseEraseLevelLogic) {}

template <class T>
static void Tell(const T& event) {
    NEventManager::Instance()->Send(event);
}

void NBaseEraseLevelLogic::GoBackToHome(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    const bool isWon = popCondition == PopCondition::m3_pass;
    GoBackToHome(
        [reason, isWon] {
            Tell(EraseEndGame::Create(reason));
            if (isWon) Tell(PauseMusic::Create(false, WhereSwitchMusic::game));
        },
        [popCondition, isWon, levelId] {
            Tell(PopConditionEvent::Create(popCondition));
            if (isWon) Tell(PassedOneMainLevel::Create(levelId));
        });
}

void NBaseEraseLevelLogic::GoBackToHome(std::function<void()> onCovered, std::function<void()> onShown) {
    CoverScreen(
        [onCovered = std::move(onCovered)](const Uncover& uncover) {
            if (onCovered) Guarded("the end of a level", onCovered);
            Tell(GameToHome());
            uncover();
        },
        onShown);
}

void NBaseEraseLevelLogic::CoverScreen(const std::function<void(Uncover)>& onCovered,
                                       const std::function<void()>& onShown) {
    if (Ask(ScreenFade{
            .fadeType = NGameTableTools::GetScreenFadeType(), .onFadeInFinish = onCovered, .onFadeOutFinish = onShown}))
        return;
    onCovered([onShown] {
        if (onShown) onShown();
    });
}
