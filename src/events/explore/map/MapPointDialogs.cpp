/*
 * Fills the dialog of a round for points and the two prizes in it. The dialog reads score, target
 * and prizes from the shared score data once, in OnStart, so that data has to be open before the
 * dialog starts. Each prize remembers its chest, and the dialog's click handlers pass it the one
 * bubble they share.
 */
#include "events/explore/map/MapPointDialogs.h"

#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/explore/map/NMapExploreScoreHelper.h"
#include "events/framework/EventPart.h"
#include "tables/ExploreTables.h"
#include "tables/ItemTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreScoreData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NMapScoreRewradItem) {
    FIELD(reward);
    FIELD(chestIcon);
}
DESCRIBE(NMainMapExplorePointTaskDialog) {
    FIELD(txtProgress);
    FIELD(bgProgress);
    FIELD(countDown);
    FIELD(rewardItem);
    FIELD(bigRewardItem);
    FIELD(bubble);
    HANDLER(OnClickChest);
    HANDLER(OnClickBigChest);
}

static NMapExploreScoreData& Data() { return NMapExploreScoreHelper::MapExploreScoreData(); }

SAMPLE(Main_Map_Point_Task_Dialog) {
    // The data is opened and given 12 points first, because OnStart already reads it.
    OpenEventSample<NMapExploreEventLogic>(name, [](NMapExploreEventLogic&) {
        NMapExploreScoreHelper::UpdateOpenStartTime();
        Data().Open(NMapExploreEventHelper::EventData().UniqueId(), NMapExploreEventHelper::Config()->Id, 1, true);
        Data().SyncScore(12, 0);
    });
}

void NMapScoreRewradItem::Init(int chestId) {
    chest = chestId;
    const auto content = NChestUtils::GetSlots(chestId, 2);
    if (content.empty()) LogError("chestId :{0} reward is empty", chestId);
    // One slot is shown as the thing itself with its count, two or more as a closed chest. An
    // empty chest hides both pictures and is logged.
    const bool isOne = content.size() == 1;
    reward->sceneObject().SetActive(isOne);
    chestIcon->sceneObject().SetActive(content.size() > 1);
    if (isOne)
        reward->Init(content[0].ItemEntry->Id, content[0].Count);
    else if (!content.empty())
        NGameTableTools::ShowCloseChest(chestId, *chestIcon, false);
}

void NMapScoreRewradItem::ShowIn(NSimpleRewardBubble& bubble) const {
    // The offset is in local units, so the bubble stays 40 above the item however the dialog is
    // placed or scaled.
    bubble.ShowChest(chest, transform().LocalToWorld({0, 40, 0}));
}

// --- The round ------------------------------------------------------------------------------------------------------

void NMainMapExplorePointTaskDialog::Init(bool firstOpen, std::function<void()> handle) {
    // On the first opening the handle travels on with the event: the score button appears and then
    // runs it, which lets the map go on. On later openings nothing is sent and the handle is
    // dropped.
    if (firstOpen)
        ClosedEvent.Add([handle = std::move(handle)] {
            NEventManager::Instance()->Send(ShowScoreEnterButton{.jobHandle = handle});
        });
}

void NMainMapExplorePointTaskDialog::OnStart() {
    countDown->Init(NMapExploreScoreHelper::GetCountDownTime, Bind(this, [this] { OnClose(); }));
    const int target = Data().TargetScore();
    txtProgress->SetText(Format("{0} / {1}", Data().Score(), target));
    // With 12 of 40 points the bar stands at 0.3. A target of 0 is divided as 1, so the division
    // stays defined.
    bgProgress->SetValue(static_cast<float>(Data().Score()) / static_cast<float>(std::max(target, 1)));
    rewardItem->Init(Data().TargetReward());
    bigRewardItem->Init(Data().MaxTargetReward());
}
