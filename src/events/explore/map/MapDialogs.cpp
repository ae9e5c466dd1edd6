/*
 * Leads the player to the map, tells how the exploration stands, and sells lanterns for gems. The
 * button either gets the opening dialog shown or enters the map directly, and both ways end in
 * GoToMap. A purchase runs from the tapped pack to its parent dialog, which takes the gems, grants
 * the lanterns and hands the payout to the success dialog. That one holds the payout until it
 * closes and then lets the lanterns fly. Handlers that lead elsewhere close their own dialog
 * first.
 */
#include "events/explore/map/MapDialogs.h"

#include "core/bus/Ask.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/main/HomeEvents.h"
#include "match3/levels/LevelEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ExploreTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/Wallet.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/tournaments/NEliteTourData.h"

// Members that no method here assigns are listed by name in these blocks; values that the methods
// set themselves, such as num, gems and hasBought, are not.
DESCRIBE(NButtonMapExplore) {
    FIELD(RedMark);
    HANDLER(OnClick);
}
DESCRIBE(NMapExploreOpenDialog) {
    FIELD(title);
    FIELD(TxtChapterNum);
    FIELD(TxtChapterTitle);
    FIELD(TxtDesc);
    FIELD(ImgExplore);
    HANDLER(OnGo);
}
DESCRIBE(NMainMapEnergyCompleteDialog) {
    FIELD(BtnGo);
    HANDLER(OnGo);
}
DESCRIBE(NMapExploreEndDialog) {
    FIELD(title);
    FIELD(text);
    FIELD(scene);
}
DESCRIBE(NMapEnergyPackItem) {
    FIELD(TxtNum);
    FIELD(TxtGem);
    HANDLER(OnBuy);
}
DESCRIBE(NMapBuyEnergyDialog) {
    FIELD(PackItems);
    HANDLER(OnPlay);
}
DESCRIBE(NMapBuyEnergySuccessDialog) {
    FIELD(TxtNum);
    FIELD(lantern);
}
DESCRIBE(NMapExploreHelpDialog) { FIELD(TxtTile); }

using Helper = NMapExploreEventHelper;

SAMPLE(Main_Map_Explore_Open_Dialog) { OpenEventSample<NMapExploreEventLogic>(name); }
SAMPLE(Main_Map_Energy_Complete_Dialog) { OpenEventSample<NMapExploreEventLogic>(name); }
SAMPLE(Main_Map_Explore_End_Dialog) { OpenEventSample<NMapExploreEventLogic>(name); }
SAMPLE(Main_Map_Buy_Energy_Dialog) { OpenEventSample<NMapExploreEventLogic>(name); }
SAMPLE(Main_Map_Explore_Help_Dialog) { OpenEventSample<NMapExploreEventLogic>(name); }
// This dialog shows nothing useful without a payout, so its sample grants 25 lanterns and passes
// them to Init, where the others only open.
SAMPLE(Main_Map_Buy_Energy_Success_Dialog) {
    auto& logic = *NGameRuntime::GetLogic<NMapExploreEventLogic>();
    logic.BeginSample();
    logic.PushDialog<NMapBuyEnergySuccessDialog>(name)->Init(
        Payout::Grant(ItemType::MAP_EXPLORE_ENERGY, 25, "map_explore"));
}

static void GoToMap() {
    NEventManager::Instance()->Send(EnterMap{.Reason = EMapExploreContext::HomeEnter, .ShowFade = true});
}

// The way there ------------------------------------------------------------------------------------------------------

void NButtonMapExplore::OnStart() {
    NEventButtonOTA::OnStart();
    // Keeps the red mark in step with the lanterns while the button is on screen.
    Listen<UserDataProps::MapExploreEnergy>([this](const auto&) { UpdateOtherUI(); });
}

bool NButtonMapExplore::ShouldShowButton() const { return Helper::IsEventRunning() && Helper::IsBundleReady(); }

void NButtonMapExplore::UpdateOtherUI() {
    RedMark->SetActive(NGameRuntime::UserData()->MapExploreData().IsEnergyFull());
}

// The bundle is checked before anything else, as both the dialog and the map come after it. When
// the question is answered with true, the opening dialog takes over and its OnGo enters the map.
void NButtonMapExplore::OnClick() {
    if (!Helper::IsBundleReady()) return Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
    if (!IsTrue<TryShowMapExploreOpenDialog>()) GoToMap();  // else that leads there
}

void NMapExploreOpenDialog::OnStart() {
    NBaseEventStartDialog::OnStart();
    // The title is set before the chapter is looked up, so it appears even when there is no first
    // chapter; the other fields then keep what they had.
    NLocalizeLabel::SetText(title, Logic().EventRow()->Title);
    const auto chapter = Helper::FirstChapterConfig();
    if (!chapter) return;
    NLocalizeLabel::SetText(TxtChapterNum, "TID_CODE_MAP_CHAPTER_NUM", 1);
    NLocalizeLabel::SetText(TxtChapterTitle, chapter->Title);
    NLocalizeLabel::SetText(TxtDesc, chapter->Desc);
    ImgExplore->SetSprite(chapter->Image);
}

void NMapExploreOpenDialog::OnGo() {
    CloseDialog();
    // Checked again because the run may have ended while the dialog was open; then it only closes.
    if (Logic().IsEventRunning() && Helper::IsBundleReady()) GoToMap();
}

// What it tells ------------------------------------------------------------------------------------------------------

void NMainMapEnergyCompleteDialog::OnStart() {
    // The label follows the same question as OnGo: on the map the button merely confirms,
    // elsewhere it leads there.
    NLocalizeLabel::SetText(BtnGo, NMapExploreHelper::IsMapScene() ? "TID_UI_CONFIRM" : "TID_UI_GO");
}

void NMainMapEnergyCompleteDialog::OnGo() {
    CloseDialog();
    if (!NMapExploreHelper::IsMapScene()) GoToMap();
}

void NMapExploreEndDialog::OnStart() {
    NLocalizeLabel::SetText(title, Logic().EventRow()->Title);
    // Having explored everything gets its own text; otherwise the run simply ended.
    NLocalizeLabel::SetText(text, Logic().EventData()->ExploreFinished() ? "TID_CODE_MAP_END_ALL" : "TID_CODE_MAP_END");
    if (const auto map = Helper::Config()) scene->SetSprite("Event/orchard/dusk_" + map->Name);
}

void NMapExploreEndDialog::OnClose() {
    CloseDialog();
    // Closing on the map also takes the player back to the room; elsewhere there is nothing to
    // leave.
    if (NMapExploreHelper::IsMapScene()) Send(BackToCurRoom{.popSwitchRoom = true, .showWaiting = true});
}

void NMapExploreHelpDialog::OnStart() { NLocalizeLabel::SetText(TxtTile, Logic().EventRow()->Title); }

// More lanterns ------------------------------------------------------------------------------------------------------

void NMapEnergyPackItem::Init(int buyNum, int gemNum) {
    // Both numbers are kept so that OnBuy asks for just what the labels show.
    num = buyNum, gems = gemNum;
    TxtNum->SetText(Format("x{0}", num));
    TxtGem->SetText(NumberText(gems));
}

// The item has to sit below the dialog in the scene, since it finds it through its parents.
void NMapEnergyPackItem::OnBuy() { sceneObject().GetComponentInParent<NMapBuyEnergyDialog>()->Buy(num, gems); }

void NMapBuyEnergyDialog::OnStart() {
    const auto map = Helper::Config();
    for (size_t i = 0; i < PackItems.size(); ++i) {
        const int index = static_cast<int>(i);
        // The count is checked first, so no amount is read past the end of the list. With three
        // items and the amounts 10 and 0, the first is shown, the second is hidden for its 0, and
        // the third because it has no entry.
        const bool isOffered = index < map->EnergyBuyNumCount && map->GetEnergyBuyNumByIndex(index) > 0;
        PackItems[i]->sceneObject().SetActive(isOffered);
        if (isOffered) PackItems[i]->Init(map->GetEnergyBuyNumByIndex(index), map->GetEnergyBuyGemByIndex(index));
    }
    Listen<EventBase::UpdateState>([this](const auto& event) {
        // The update is shared by all events, so the tag is compared first; the dialog closes only
        // when its own run is over.
        if (event.activityTag == ActivityTag() && !Logic().IsEventRunning()) CloseDialog();
    });
}

void NMapBuyEnergyDialog::Buy(int buyNum, int gemNum) {
    // The order matters: after a purchase a second tap stops before Pay and costs nothing. If the
    // payment fails, hasBought stays false and the dialog stays open for another try.
    if (hasBought || !Wallet::Pay(ItemType::GEM, gemNum, "map_explore_energy")) return;
    hasBought = true;
    // The lanterns are granted before the success dialog is asked for, so they do not depend on
    // its opening.
    const Payout lanterns = Payout::Grant(ItemType::MAP_EXPLORE_ENERGY, buyNum, "map_explore");
    Helper::TellEnergyGain("gem", "null", buyNum);
    CloseDialog();
    if (const auto thanks = Logic().PushDialog<NMapBuyEnergySuccessDialog>("Main_Map_Buy_Energy_Success_Dialog"))
        thanks->Init(lanterns);
}

void NMapBuyEnergyDialog::OnPlay() {
    CloseDialog();
    // A running elite tournament comes before the normal levels; with its level at 4, level 5 is
    // prepared.
    if (NEliteTournamentHelper::IsEventRunning())
        Send(ErasePrepareLevel::Create(NEliteTournamentHelper::EventData().Level() + 1, NGameMode::ELITE));
    else
        PlayNextLevel();
}

void NMapBuyEnergySuccessDialog::Init(Payout bought) {
    lanterns = std::move(bought);
    TxtNum->SetText(Format("x{0}", lanterns.Count()));
}

void NMapBuyEnergySuccessDialog::OnClose() {
    CloseDialog();
    // The position is read after CloseDialog, so the lantern object must still exist then. The
    // payout is emptied afterwards, and a repeated close has no lanterns left to send.
    lanterns.FlyFrom(lantern->transform().Position());
    lanterns = {};
}
