#include "match3/levels/NBaseEraseLevelLogic.h"

#include "engine/base/Log.h"
#include "home/main/PopEvents.h"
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

static std::function<void()> EndPlay(NEraseEndReason reason) {
    return [reason] {
        Tell(EraseEndGame::Create(reason));
        Tell(PauseMusic::Create(false, WhereSwitchMusic::game));
    };
}

static std::function<void()> PopUp(PopCondition condition, int levelId) {
    return [condition, levelId] {
        Tell(PopDialogEvents::PopCondition::Create(condition));
        if (condition == PopCondition::m3_pass) Tell(PassedOneMainLevel::Create(levelId));
    };
}

void NBaseEraseLevelLogic::GoBackToHome(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    GoBackToHome(EndPlay(reason), PopUp(popCondition, levelId));
}

void NBaseEraseLevelLogic::GoBackToMap(NEraseEndReason reason, PopCondition popCondition, int levelId) {
    const bool isWon = popCondition == PopCondition::m3_pass;
    GoBackToMap(isWon ? EMapExploreContext::GameSucceed : EMapExploreContext::GameFailed, EndPlay(reason),
                PopUp(popCondition, levelId));
}

void NBaseEraseLevelLogic::GoBackToMap(EMapExploreContext context, std::function<void()> onCovered,
                                       std::function<void()> onClosed) {
    const auto openMap = [onCovered](const Uncover& goOn) {
        if (onCovered) Guarded("the end of a level", onCovered);
        goOn();
    };
    if (!Ask(EnterMap{.Reason = context, .ShowFade = true, .FadeInFinishAction = openMap, .CloseAction = onClosed}))
        GoBackToHome(onCovered, onClosed);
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
