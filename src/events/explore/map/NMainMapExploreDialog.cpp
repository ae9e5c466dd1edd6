/*
 * Links the screen of the explored map to the event bus and leaves the work on the map itself to
 * Implementer. OnStart notes the unique id of the run and sets up the listeners; when a loaded
 * save or a changed state brings another id, the screen heads for home instead of going on.
 * Implementer enters the map when EventMapExploreScreenFadeOut arrives. OnBackToHome gives way to
 * an end dialog, and destruction sends ClearMap, on which the event logic unloads the map's
 * bundle.
 */
#include "events/explore/map/NMainMapExploreDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Graphic.h"
#include "events/explore/map/MapExploreProgress.h"
#include "events/explore/map/MapNode.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/framework/ActivityEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/explore/NMapExploreEventData.h"

DESCRIBE(NMainMapExploreDialog) {
    FIELD(Implementer);
    FIELD(exploreProgress);
    FIELD(rightBottomRoot);
    HANDLER(OnBackToHome);
    HANDLER(OnGem);
    HANDLER(OnHelp);
    HANDLER(OnLocate);
}

SAMPLE(Main_Map_Explore_Dialog) {
    NGameRuntime::GetLogic<NMapExploreEventLogic>()->BeginSample();
    NMapExploreHelper::PushDialog(name);
}

void NMainMapExploreDialog::OnStart() {
    // Noted before the listeners are set up, since they compare the id in the save with this one.
    run = NMapExploreEventHelper::EventData().UniqueId();
    Implementer->Refresh();
    if (const auto league = NUIManager::Instance()->LoadButton("Button-Tournament_Elite"))
        league->SetParent(rightBottomRoot.Get(), false);
    // Another save, or the next run: the way that was gone here is not the player's any more.
    const auto begin = [this] {
        if (NMapExploreEventHelper::EventData().UniqueId() != run) return OnBackToHome();
        Implementer->Refresh();
        Implementer->Enter(EMapExploreContext::None);
    };
    Listen<UserDataLoaded>([begin](const auto&) { begin(); });
    // Here begin can only take its way home, as the same comparison has just failed. A change of
    // state within the same run must not enter the map anew.
    Listen<EventBase::UpdateState>([this, begin](const auto&) {
        if (NMapExploreEventHelper::EventData().UniqueId() != run) begin();
    });
    Listen<EventMapExploreScreenFadeOut>([this](const auto& event) { Implementer->Enter(event.context); });
    Listen<EventMapExploreLookAtTheAvailableNode>([this](const auto&) { Implementer->LookAtTheAvailableNode(); });
    Listen<EventMapScrollToMapNode>(
        [this](const auto& event) { Implementer->ScrollToWithFixedTime(event.pos, event.callback); });
    // The callback runs only when the node is found. For an unknown id the sender gets no answer,
    // just an entry in the log.
    Listen<EventMapGetMapNodePos>([this](const auto& event) {
        if (const auto node = GetMapNode(event.mapNodeId))
            event.callback(node->transform().Position());
        else
            NMapExploreHelper::LogError(Format("EventMapGetMapNodePos dont contain mapId:{0}", event.mapNodeId));
    });
    const auto show = [this](bool isVisible) {
        for (const auto& element : sceneObject().GetComponentsInChildren<NMainDialogUiElement>())
            element->actVisually(isVisible);
    };
    Listen<SetAllMainDialogUiElementInvisible>([show](const auto&) { show(false); });
    Listen<SetAllMainDialogUiElementVisible>([show](const auto&) { show(true); });
    Listen<UserDataProps::MapExploreEnergy>([this](const auto&) { Implementer->OnMapExploreEnergy(); });
}

void NMainMapExploreDialog::OnDestroyed() { Send<ClearMap>(); }

void NMainMapExploreDialog::SetInteractable(bool isInteractable) {
    GetComponent<CanvasGroup>()->isInteractable = isInteractable;
}

Routine NMainMapExploreDialog::RefreshProgress() { co_await exploreProgress->_Refresh(); }

void NMainMapExploreDialog::OnBecomeTop(bool fromPush) {
    NGameDialogBase::OnBecomeTop(fromPush);
    // Both conditions are asked when the half second is over, not when the dialog comes to the
    // top, so an intro or a movement that began meanwhile still holds the message back.
    BehaviourExt::Delay(*this, 0.5f, [this] {
        if (!NIntroManager::Instance()->IsIntroRunning && !IsBusy()) Send<TryShowMapExploreEnergyCompleteDialog>();
    });
}

// The request for the end dialog is handled first, and if it pushes a dialog, this one is no
// longer on top and the method stops there.
void NMainMapExploreDialog::OnBackToHome() {
    if (!NMapExploreEventHelper::IsEventRunning()) Send<TryShowMapExploreEndDialog>();
    if (NUIManager::Instance()->GetTop().Get() != this) return;  // that leads home
    // The exchange empties closeAction, so going home a second time can't call it again.
    Send(BackToCurRoom{
        .popSwitchRoom = true, .showWaiting = true, .finishCallBack = [onLeft = std::exchange(closeAction, {})](bool) {
            if (onLeft) onLeft();
        }});
}

void NMainMapExploreDialog::OnGem() { NUIManager::Instance()->PushDialogIfNotExist("Main_Shop_Dialog"); }
void NMainMapExploreDialog::OnHelp() {
    NGameRuntime::GetLogic<NMapExploreEventLogic>()->PushDialog("Main_Map_Explore_Help_Dialog");
}
