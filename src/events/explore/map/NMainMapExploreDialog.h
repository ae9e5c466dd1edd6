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
    void OnBackToHome();  // past the end of the event when that is due

private:
    Ref<MapImplement> Implementer;
    Ref<MapExploreProgress> exploreProgress;
    Ref<SceneObject> rightBottomRoot;  // for the way into the elite tournament
    std::function<void()> closeAction;
    int run = 0;

    void OnStart() override;
    void OnBecomeTop(bool fromPush) override;
    void OnDestroyed() override;
    void OnGem();
    void OnHelp();
    void OnLocate() { Implementer->ScrollToPlayer(); }
};
