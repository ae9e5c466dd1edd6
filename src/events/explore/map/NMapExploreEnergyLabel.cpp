/*
 * Shows the energy as a text and a bar, and keeps both in step with the player's data. A change of
 * the energy syncs the count and then calls UpdateUI, while progress on the map needs only
 * UpdateUI, as it changes what is still to be paid but not the count. The plus and the countdown
 * are optional, so the same label works without them.
 */
#include "events/explore/map/NMapExploreEnergyLabel.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/NCountdownLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/explore/NMapExploreData.h"

DESCRIBE(NMapExploreEnergyLabel) {
    OPTIONAL_FIELD(plusObj);
    OPTIONAL_FIELD(nextPoint);
    HANDLER(OnClicked);
}

static const NMapExploreData& Map() { return NGameRuntime::UserData()->MapExploreData(); }

void NMapExploreEnergyLabel::OnStart() {
    // Show uses the slider and the text without a check, so both are looked up before a count can
    // be displayed.
    ProgressBar = GetComponent<Slider>();
    label = sceneObject().GetComponentInChildren<Text>();
    Init();
    Listen<UserDataProps::MapExploreEnergy>([this](const auto&) {
        Sync(Map().CurrentEnergy());
        UpdateUI();
    });
    Listen<EventMapExploreProgressChanged>([this](const auto&) { UpdateUI(); });
    if (_initValue) Sync(*_initValue);
    UpdateUI();
}

// The seconds until the next point, none when it won't come.
static int NextPointIn() {
    // A point comes only while the event runs and the energy is not full. A countdown that has
    // reached 0 is then told as 1, so that 0 keeps its one meaning: nothing to wait for.
    const bool comes = NMapExploreEventHelper::IsEventRunning() && !Map().IsEnergyFull();
    const int seconds = comes ? Map().GetEnergyRecoveryFullCountDown() : 0;
    return comes && NMapExploreEventHelper::Config()->EnergyRecoverCd > 0 ? std::max(seconds, 1) : 0;
}

void NMapExploreEnergyLabel::UpdateUI() {
    if (plusObj) plusObj->SetActive(!NMapExploreEventHelper::IsMapEnergyEnoughForPass(false));
    if (!nextPoint) return;
    SceneObject& time = nextPoint->sceneObject();
    // Switched on before Init, because the callback given there hides it again; the other way
    // round, this line could undo that.
    time.SetActive(true);
    nextPoint->Init(NextPointIn, Bind(this, [&time] { time.SetActive(false); }));
}

void NMapExploreEnergyLabel::OnClicked() { Send<ShowMapBuyEnergyDialog>(); }

void NMapExploreEnergyLabel::Show(long long count) {
    label->SetText(Format("{0}/{1}", count, Map().MaxEnergy()));
    // 30 of 40 fills the bar to 0.75. A maximum of 0 is taken as 1 to avoid a division by zero.
    ProgressBar->SetValue(static_cast<float>(count) / static_cast<float>(std::max(Map().MaxEnergy(), 1)));
}
