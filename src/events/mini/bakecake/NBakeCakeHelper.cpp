/*
 * Gives static access to the baking event for code that holds no logic object. It finds the saved
 * event data, builds picture paths from the event id stored there, decides whether a won level
 * also wins its cake, and shows that cake.
 */
#include "events/mini/bakecake/NBakeCakeHelper.h"

#include "events/framework/NEventHelper.h"
#include "events/mini/bakecake/NBakeCakeLogic.h"
#include "events/mini/bakecake/NMainBakeCakeGetDialog.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NBakeCakeEventData.h"

NBakeCakeEventData& NBakeCakeHelper::EventData() { return NGameRuntime::UserData()->BakeCakeData(); }
bool NBakeCakeHelper::IsEventRunning() { return EventData().State() == EventState::Open; }
std::string NBakeCakeHelper::GetResPath(std::string_view relativePath) {
    return Format("{0}/{1}", NEventHelper::GetBundlePath(EventData().EventId()), relativePath);
}
std::string NBakeCakeHelper::CakePicture(int cakeId) {
    const auto cake = NTableManager::GetBakeCakeWeightByID(cakeId);
    return cake ? GetResPath(cake->CakeGetIcon) : "";
}
bool NBakeCakeHelper::HasWonCake(const NEraseRuntimeData& wonPlay) {
    // The level must have had a cake at all, and its forks must reach the number at which
    // NBakeCakePotUI is full. With 10 needed, 9 forks win nothing.
    return wonPlay.extraMapData->HasBakeCake() &&
           wonPlay.bakeCakeForkCount >= NGameRuntime::GameConfig()->BakeCakeKnifeNum;
}

void NBakeCakeHelper::ShowBakeCakeReward(int cakeId, std::function<void()> callBack) {
    const auto& event = *NGameRuntime::GetLogic<NBakeCakeLogic>();
    const auto dialog = event.PushDialog<NMainBakeCakeGetDialog>("Main_Bake_Cake_Get_Dialog");
    // With a dialog, the callback waits until it is closed. Without one there is no closing to
    // wait for, so it is called at once, or the caller would never go on. It may be empty.
    if (dialog)
        dialog->Init(cakeId, std::move(callBack));
    else if (callBack)
        callBack();
}
