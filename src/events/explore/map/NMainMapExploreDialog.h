#pragma once

#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/MapImplement.h"
#include "ui/dialogs/NGameDialogBase.h"

class MapExploreProgress;

// The screen of the explored map. It opens behind a covered screen, and is the only dialog then.
class NMainMapExploreDialog : public NGameDialogBase {
    DESCRIBED(NMainMapExploreDialog, NGameDialogBase)

public:
    void Init(std::function<void()> onLeft) { closeAction = std::move(onLeft); }
    void SetInteractable(bool isInteractable);
    bool IsBusy() const { return Implementer->IsBusy(); }
    Ref<MapNode> GetMapNode(int mapNodeId) const { return Implementer->GetMapNode(mapNodeId); }
    Routine RefreshProgress();

private:
    Ref<MapImplement> Implementer;
    Ref<MapExploreProgress> exploreProgress;
    std::function<void()> closeAction;
    int run = 0;

    void OnStart() override;
    void OnBecomeTop(bool fromPush) override;
    void OnDestroyed() override;
    void OnBackToHome();
    void OnGem();
    void OnHelp();
    void OnLocate() { Implementer->ScrollToPlayer(); }
};
