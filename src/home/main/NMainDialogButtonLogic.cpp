/*
 * Registers the buttons around the main screen with the level each opens at, has one manager per
 * place load them, and times the entrance of new event buttons. Registration runs once at the
 * start; loading waits until a main dialog is there and is repeated when the level or the festival
 * state changes. The entrance hangs on _triggerPopDialog: the end of a round of popups raises it,
 * a story holds it back, and CheckNotifyShowUp uses it up once the main dialog lies on top. Until
 * the entrance is over, the event button layout glides instead of arranging itself.
 */
#include "home/main/NMainDialogButtonLogic.h"

#include <algorithm>

#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/NEventHelper.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialogButtonHelper.h"
#include "home/main/NMainDialogEventButtonLayout.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/MainTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NMainDialogButtonLogic) {}

// The level of whatever has no table row. ManageLevel tells it from a real level because those
// start at 1.
static constexpr int never = -1;
// What doesn't fit into the stall is left out: those that come last.
static constexpr const char* festivalOffers[] = {
    "Button-festival-sale",      "Button-festival-currency",   "Button-festival-furniture-package",
    "Button-festival-iap-group", "Button-festival-extra-sale", "Button-festival-overtime"};

// The managers have to be there before anything is registered, and their order is fixed: At uses
// the ButtonPos value as the index into this list, so the left manager must be second and the top
// right one fourth.
void NMainDialogButtonLogic::registerEvents() {
    _managerList.push_back(std::make_unique<ButtonManager>());
    _managerList.push_back(std::make_unique<LeftButtonManager>());
    _managerList.push_back(std::make_unique<ButtonManager>());
    _managerList.push_back(std::make_unique<TopRightButtonManager>());
    _managerList.push_back(std::make_unique<ButtonManager>());
    RegisterButtons();
    // Comes after RegisterButtons, which enters the festival buttons with level 1 as a
    // placeholder; this puts the level of the festival itself in its place.
    RefreshFestivalEntry(false);

    Listen<MainDialogInitialized>([this](const auto& event) { OnMainDialog(event.MainDialog); });
    Listen<UserDataProps::Level>([this](const auto&) { LoadButtons(); });
    Listen<FestivalStateUpdated>([this](const auto& event) {
        // Both kinds of advance notice count as a preview, which makes RefreshFestivalEntry look
        // for the festival whose resources are needed instead of the running one. The levels must
        // be changed before LoadButtons reads them.
        RefreshFestivalEntry(event.state == NFestivalState::PreNotice || event.state == NFestivalState::LocalPreNotice);
        LoadButtons();
    });
    Listen<MainDialogUpdateNotifyMark>([this](const auto&) {
        for (const auto& manager : _managerList) manager->UpdateNotifyMark();
    });
    ListenForShowUps();
}

// --- Which there are ------------------------------------------------------------------------------------------------

static int LevelOf(TableRow<NTableNewFeature> feature) { return feature ? feature->UnlockLevel : never; }
// A missing row gives never instead of being dereferenced, so callers can pass the result of a
// table lookup straight in.
static int LevelOf(TableRow<NTableAdsVideo> video) { return video ? video->UnlockLevel : never; }

// Tasks, the album and achievements share a button.
static int ManageLevel() {
    // Takes the lowest level among the features that are switched on, as the shared button is
    // needed as soon as one of them opens. With daily_quest at 12, the album on at 8 and
    // achievements off, first goes from 99'999 to 12 and then to 8. If none counts it stays at
    // 99'999.
    const auto config = NGameRuntime::GameConfig();
    const auto feature = NGameRuntime::Feature();
    int first = 99'999;
    const auto add = [&](bool isOn, int level) {
        // The lower bound keeps never out; as -1 it would otherwise win over every real level.
        if (isOn && level >= 1) first = std::min(first, level);
    };
    add(true, LevelOf(NTableManager::GetNewFeatureByID("daily_quest")));
    add(feature->IsPhotoAlbum == 1, config->AlbumIconShowLevel);
    add(feature->IsAchievementOpen == 1, LevelOf(NTableManager::GetNewFeatureByID("achievement")));
    return first;
}

// Only names, places and levels are entered here. Nothing is built until LoadButtons runs with a
// main dialog, so this can be done before the screen exists.
void NMainDialogButtonLogic::RegisterButtons() {
    const auto config = NGameRuntime::GameConfig();
    const auto eventLevel = NGameTableTools::GetMinOpenLevelForEventType;
    At(ButtonPos::Chest).RegisterButton("chest", 1);

    ButtonManager& right = At(ButtonPos::Right);
    right.RegisterButton("Button-manage", ManageLevel());
    right.RegisterButton("Button-Bank_Package", eventLevel(NGameTableTools::EVENT_TYPE_BANK));
    right.RegisterButton("Button-8daystask", LevelOf(NTableManager::GetNewFeatureByID("eight_days_task")));
    right.RegisterButton("Video_Ads_Booster", LevelOf(NTableManager::GetAdsVideoByID("booster")));
    right.RegisterButton("Video_Btn", LevelOf(NTableManager::GetAdsVideoByID("gem")));

    ButtonManager& topRight = At(ButtonPos::TopRight);
    for (const char* name : {"Button-VIP", "Button-festival", "Button-preview"}) topRight.RegisterButton(name, 1);
    // Adds the buttons that come from the event table, into the same TopRight manager as the fixed
    // ones around it.
    RegisterEventButtons();
    topRight.RegisterButton("Button-BattlePass-notice", eventLevel(NGameTableTools::EVENT_TYPE_BATTLE_PASS));
    topRight.RegisterButton("Button-newplayer", eventLevel(NGameTableTools::EVENT_TYPE_BEAT_LEVEL));
    topRight.RegisterButton("Button-weekend", eventLevel(NGameTableTools::EVENT_TYPE_WEEKEND_REWARD));

    ButtonManager& bottomRight = At(ButtonPos::BottomRight);
    bottomRight.RegisterButton("Button-Brand", config->BrandUnlockLevel);
    bottomRight.RegisterButton("Button-Brand-Preview", config->BrandShowLevel);
    bottomRight.RegisterButton("Button-Tournament_Elite", eventLevel(NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT));

    ButtonManager& left = At(ButtonPos::Left);
    left.RegisterButton("Button-DailyPack", config->DailyIapPckLevel);
    // Level 1 holds only until RefreshFestivalEntry sets the level of the festival for these
    // names.
    for (const char* name : festivalOffers) left.RegisterButton(name, 1);
    const int returnLevel = eventLevel(NGameTableTools::EVENT_TYPE_HOUSE_RETURN);
    left.RegisterButton("Button-house-return-currency", returnLevel);
    left.RegisterButton("Button-house-return-furniture-package", returnLevel);
    left.RegisterButton("Button-BattlePack", 1);
    left.RegisterButton("Button-Recharge", NGameTableTools::GetMinShowLevelForTotalRecharge());
    left.RegisterButton("Button-beginner-pack-line", 1);
}

// ICON of an event names its button. Events that share one open it with the first of them.
void NMainDialogButtonLogic::RegisterEventButtons() {
    // RegisterButtons enters the buttons of these types by name, with a level query for each type.
    // Their rows are skipped here so that they don't get a second button from their icon.
    static constexpr const char* elsewhere[] = {NGameTableTools::EVENT_TYPE_TOTAL_RECHARGE,
                                                NGameTableTools::EVENT_TYPE_BANK,
                                                NGameTableTools::EVENT_TYPE_WEEKEND_REWARD};
    OrderedMap<std::string, int> levels;
    for (const auto& event : NTableManager::GetEvent().entries()) {
        // Rows without an icon have no button to name, and events that neither work nor are
        // inherited must not lower the level of a button they share.
        if (event.Icon.empty() || Contains(elsewhere, event.Type) || !NGameTableTools::IsWorkOrInherited(event))
            continue;
        // Has to be asked before the next line, because operator[] creates the entry. A new entry
        // holds 0, and taking the minimum with that would open the button at level 0.
        const bool isFirst = !levels.Has(event.Icon);
        int& level = levels[event.Icon];
        // Two events with the same icon at levels 20 and 12 store 20 first and then min(20, 12) =
        // 12, whatever their order in the table.
        level = isFirst ? event.Level : std::min(level, event.Level);
    }
    for (const auto& [button, level] : levels) At(ButtonPos::TopRight).RegisterButton(button, level);
}

// Picks one festival and gives its level to all festival buttons. If the first query finds none,
// the latest festival is used, and if that has no row either, the level becomes never.
void NMainDialogButtonLogic::RefreshFestivalEntry(bool isPreview) {
    std::string id =
        isPreview ? NFestivalHelper::GetRecentFestivalIdThatNeedResource() : NFestivalHelper::CurrentRunningFestival();
    if (id.empty()) id = NFestivalHelper::LatestFestival();
    const auto festival = NTableManager::GetFestivalByID(id);
    const int level = festival ? festival->Level : never;
    // Each manager is told about every name, so this code needn't know which place holds which
    // button.
    for (const auto& manager : _managerList) {
        for (const char* name : {"Button-preview", "Button-festival"}) manager->ChangeLevel(name, level);
        for (const char* name : festivalOffers) manager->ChangeLevel(name, level);
    }
}

// A new main dialog brings new places, so what the managers held for the last one is cleared
// before they get their new roots. Only then can buttons be loaded into them.
void NMainDialogButtonLogic::OnMainDialog(Ref<NMainDialog> dialog) {
    _mainDialog = dialog;
    for (const ButtonPos pos :
         {ButtonPos::Chest, ButtonPos::Left, ButtonPos::Right, ButtonPos::TopRight, ButtonPos::BottomRight}) {
        At(pos).ClearButtons();
        At(pos).RegisterRoot(dialog->PlaceOf(pos));
    }
    LoadButtons();
    for (const auto& manager : _managerList) manager->CheckArrangement(false);
}

void NMainDialogButtonLogic::LoadButtons() {
    // Level and festival changes may arrive before there is a screen. Nothing is lost by leaving
    // here, since OnMainDialog loads the buttons as soon as it has one.
    if (!_mainDialog) return;
    for (const auto& manager : _managerList) {
        const auto loaded = manager->LoadButtons(NGameRuntime::UserData()->GetLevel());
        // The dialog remembers where this button stands when it is handed over, so it gets it
        // right after loading and before the row is rearranged.
        if (Contains(loaded, "Button-VIP"))
            _mainDialog->SetMemberBtn(manager->FindButtonByName("Button-VIP")->GetComponent<ClipPlayer>());
        if (!loaded.empty()) manager->Rearrange();
    }
    // Sent even if nothing new was loaded. NMainDialog ends a running show of the member button on
    // it.
    Send<MainDialogButtonLoaded>();
}

void NMainDialogButtonLogic::ShowAllButtons() {
    for (const auto& manager : _managerList) manager->ShowAll();
    if (const auto layout = EventButtonLayout()) layout->RefreshLayout();
}

// Keeps the rows in order while the elements of the screen are shown. RefreshLayout has to be
// called every frame to let buttons glide, and returns at once while the layout arranges itself.
void NMainDialogButtonLogic::OnLateUpdate() {
    if (!_mainDialog || !_mainDialog->AreElementsShown()) return;
    for (const auto& manager : _managerList) manager->CheckArrangement(false);
    if (const auto layout = EventButtonLayout()) layout->RefreshLayout();
}

// Looked up anew each time instead of being kept, so it belongs to the current dialog. It is empty
// without a dialog, a top right root or the component, and the callers check for that.
Ref<NMainDialogEventButtonLayout> NMainDialogButtonLogic::EventButtonLayout() const {
    const auto row = _mainDialog ? _mainDialog->PlaceOf(ButtonPos::TopRight).root : Ref<SceneObject>();
    return row ? row->GetComponent<NMainDialogEventButtonLayout>() : Ref<NMainDialogEventButtonLayout>();
}

Ref<SceneObject> NMainDialogButtonLogic::FindButtonByName(const std::string& buttonName) const {
    // The managers are asked in the order of the list, and the first that has the name wins.
    for (const auto& manager : _managerList)
        if (const auto button = manager->FindButtonByName(buttonName)) return button;
    return {};
}

bool NMainDialogButtonLogic::IsButtonDisplayed(const std::string& buttonName, ButtonPos pos) const {
    return At(pos).IsDisplayed(buttonName);
}

// --- New buttons come in --------------------------------------------------------------------------------------------

void NMainDialogButtonLogic::ListenForShowUps() {
    Listen(&NMainDialogButtonLogic::OnPopups);
    Listen<StoryStartPushDialog>([this](const auto&) {
        // The exchange lowers the flag and tells whether it was up. Only an entrance that was
        // really due is noted in _delayByStory, so a story can't cause one by itself.
        if (!std::exchange(_triggerPopDialog, false)) return;
        LogInfo("<ButtonAnim> Delay By Story, _triggerPopDialog = false!");
        _delayByStory = true;
    });
    Listen<StoryCompletePushDialog>([this](const auto&) {
        if (!std::exchange(_delayByStory, false)) return;
        LogInfo("<ButtonAnim> Delay Completed, _triggerPopDialog = true!");
        // This only makes the entrance due again. It starts with the next check, which follows
        // when the main dialog becomes top or when popups end.
        _triggerPopDialog = true;
    });
    Listen<MainDialogBecameTop>(
        [this](const auto&) { BehaviourExt::Delay(*this, 0.5f, [this] { CheckNotifyShowUp(); }); });
    Listen<ScreenFadeState>([this](const auto& event) { _hasScreenFade = event.hasScreenFade; });
    Listen<TakeRootToAnimation>([this](const auto& event) { MoveButton(event.Button, true); });
    Listen<TakeRootToContainer>([this](const auto& event) { MoveButton(event.Button, false); });

    Listen<RecordStartDialogPopup>([this](const auto& event) {
        // The value kept is the run of the event at this moment, under its activity tag; festivals
        // below keep their id under the button's tag.
        RecordPopup(event.ActivityTag, NEventHelper::Instance().RunOf(event.ActivityTag));
    });
    Listen<RecordFestivalDialogPopup>([this](const auto& event) { RecordPopup(event.ButtonTag, event.FestivalId); });
    Listen<PopNewFeature>([this](const auto& event) {  // it tells of the tournament as well
        if (event.newFeatureId != "weekly_challenge") return;
        // Goes through the RecordStartDialogPopup listener above, so the tournament is recorded
        // with its run like any other event.
        BehaviourExt::Delay(*this, 0.1f, [this] { Send(RecordStartDialogPopup{.ActivityTag = "tournament"}); });
    });
}

// Only the conditions listed here count as arriving on the main screen. Entering one lowers the
// flag while its popups run, and leaving it raises the flag and tries the entrance half a second
// later.
void NMainDialogButtonLogic::OnPopups(const PopEnterOrExitCondition& event) {
    static constexpr PopCondition arrivals[] = {PopCondition::logged_in, PopCondition::m3_pass, PopCondition::m3_fail,
                                                PopCondition::switch_extra};
    if (!Contains(arrivals, event.condition)) return;
    _triggerPopDialog = !event.isEnter;
    if (event.isEnter) {
        LogInfo("<ButtonAnim> Enter Condition: {0}, _triggerPopDialog = false!", ToText(event.condition));
        return;
    }
    // Done before the check is scheduled, so the popup records have been carried over by the time
    // buttons come in.
    NGameRuntime::UserData()->DialogPopupEventData().TransferOldVersionData();
    LogInfo("<ButtonAnim> Exit Condition: {0}, _triggerPopDialog = true!", ToText(event.condition));
    BehaviourExt::Delay(*this, 0.5f, [this] { CheckNotifyShowUp(); });
}

// Starts the entrance if it is due and nothing is in the way. If something is, the flag stays up
// and the next time the main dialog becomes top it is tried again.
void NMainDialogButtonLogic::CheckNotifyShowUp() {
    if (!_triggerPopDialog || _hasScreenFade || !NMainDialogButtonHelper::IsMainDialogTop()) return;
    LogInfo("<ButtonAnim> Buttons Come In Completed, _triggerPopDialog = false!");
    // Lowered before anything is sent, so one round of popups leads to a single entrance even if
    // several delayed checks are waiting.
    _triggerPopDialog = false;
    // Must come before NotifyButtonShowUp: the buttons that are already standing are noted here,
    // and only those glide aside when others join them.
    if (const auto layout = EventButtonLayout()) layout->SetAutoLayout(false);
    Send<NotifyButtonShowUp>();
    BehaviourExt::Delay(*this, ButtonShowUpAnimDuration, [this] {
        LogInfo("<ButtonAnim> Remove Main Dialog Protection!");
        // Asked for again, as the dialog may have been replaced during the 1.58 seconds. The
        // protection of the main dialog is lifted even if there is no layout.
        if (const auto layout = EventButtonLayout()) layout->SetAutoLayout(true);
        Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
    });
}

// One that lies in the container is seen above it while it comes in.
void NMainDialogButtonLogic::MoveButton(const Ref<SceneObject>& button, bool isComingIn) {
    if (!button || !_mainDialog) return;
    ButtonManager& row = At(ButtonPos::TopRight);
    Ref<SceneObject> from = _mainDialog->PlaceOf(ButtonPos::TopRight).containerRoot, to = _mainDialog->ShowUpRoot();
    // The row is arranged while the button still lies in it, before it is taken out; on the way
    // back the same is done at the end, once it lies there again.
    if (isComingIn) row.CheckArrangement(true);
    // The two ends were set for coming in, from the container to the show-up root, and swap for
    // the way back.
    if (!isComingIn) std::swap(from, to);
    // A button that isn't where the move starts is left alone, so a repeated request changes
    // nothing.
    if (button->Parent() != from || !to) return;
    button->SetParent(to.Get(), false);
    // Position and scale are reset so that nothing left over from the other parent or from an
    // animation shifts the button in its new one.
    button->transform().SetLocalPosition({});
    button->transform().SetLocalScale({1, 1, 1});
    if (!isComingIn) row.CheckArrangement(true);
}

void NMainDialogButtonLogic::RecordPopup(const std::string& key, const std::string& value) {
    LogInfo("<ButtonAnim> Record Button ShowUp: Key = {0}, Value = {1}!", key, value);
    NGameRuntime::UserData()->DialogPopupEventData().SaveEventDialogPopup(key, value);
}
