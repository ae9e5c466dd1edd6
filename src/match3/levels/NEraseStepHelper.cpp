/*
 * Keeps one process-wide list of makers, asks the enabled ones for a widget when a dialog loads
 * its components, and later runs the presents of a won level in sequence.
 */
#include "match3/levels/NEraseStepHelper.h"

#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/scene/Promise.h"
#include "ui/dialogs/NGameDialogBase.h"

static std::vector<Ref<IEraseStepCompHandler>> handlers;

bool NEraseStepHelper::Register(Ref<IEraseStepCompHandler> handler) {
    if (Contains(handlers, handler)) {
        LogError("[NEraseLevelHelper] comp:{0} already added !", handler.As<Object>()->ClassName());
        return false;
    }
    // The list is static and would otherwise keep its makers across a reset; afterwards they have
    // to register again.
    ProcessState::OnReset([] { handlers.clear(); });
    handlers.push_back(handler);
    return true;
}

std::vector<Ref<IEraseStepComponent>> NEraseStepHelper::TryLoadEraseStepComps(NGameMode gameMode, NEraseStep step,
                                                                              int position,
                                                                              const NEraseStepData& stepData,
                                                                              NGameDialogBase& dialog) {
    std::vector<Ref<IEraseStepComponent>> made;
    for (const auto& handler : handlers) {
        if (!handler || !handler->IsEnable(gameMode)) continue;
        const auto component = handler->TryLoadComponent(step, position, stepData, dialog);
        if (!component) continue;
        // Callers get widgets that are already initialised, in the order their makers registered,
        // or an empty list when none answers.
        component->Init(dialog, stepData);
        made.push_back(component);
    }
    return made;
}

// Works by recursion on a shrinking list. With presents A and B, A gets a promise that calls this
// again with B alone, and B one that calls it with nothing left, which runs then. Each entry must
// be callable, as an empty std::function throws when called.
void NEraseStepHelper::ShowPresents(std::vector<IEraseStepComponent::Present> presents, std::function<void()> then) {
    if (presents.empty()) return then();
    const auto first = presents.front();
    presents.erase(presents.begin());
    first(Promise<>([presents = std::move(presents), then = std::move(then)] { ShowPresents(presents, then); }));
}
