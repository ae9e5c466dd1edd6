/*
 * Leads the snack bar through its run: it reports start and end, cooks dishes, shows the results,
 * answers pop-up requests and adds a material node to level dialogs. Cook changes the save and
 * grants pay and chest at once, and returns them as a Dish. ShowDish and ShowChest then just
 * present it, and the new shop state is announced after the chest dialog closes, so the kitchen
 * does not go dark before the player has seen his reward.
 */
#include "events/mini/snackbar/NSnackBarLogic.h"

#include "analytics/EventRecords.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/NSnackBarNode.h"
#include "events/mini/snackbar/SnackBarDialogs.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "home/main/PopEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Events.h"

DESCRIBE(NSnackBarLogic) {}

using Helper = NSnackBarHelper;

std::string NSnackBarLogic::ActivityTag() const { return NGameTableTools::EVENT_TYPE_SNACK_BAR; }
Found<NSnackBarEventData> NSnackBarLogic::EventData() const { return InSave(&NUserData::SnackBarData); }

void NSnackBarLogic::Init() {
    NEraseStepHelper::Register(this);
    // Worked out from the save through the helper, so there is no second copy of the shop state to
    // keep up to date.
    DefineProperty<SnackBarEvents::ShopState>([] { return SnackBarEvents::ShopState::Create(Helper::IsShopOpen()); });
    Listen<SnackBarEvents::OpenDialog>([this](const auto&) {
        // Asks for a running event, not for an open shop: the kitchen can also be entered when the
        // day's target is reached.
        if (IsEventRunning()) PushDialog("Main_Snack_Bar_Dialog");
    });
    Listen(&NSnackBarLogic::TryPopUp);
}
void NSnackBarLogic::RefreshEventStateAfterHandle() { NotifyProperty<SnackBarEvents::ShopState>(); }

// Its run ------------------------------------------------------------------------------------------------------------

void NSnackBarLogic::OpenNewEvent(int uniqueId, int eventId) {
    // The base goes first, so that the report reads the ids of the run just opened.
    NBaseEventLogic::OpenNewEvent(uniqueId, eventId);
    ReportRun("start");
}
bool NSnackBarLogic::Close() {
    const bool isClosedNow = NBaseEventLogic::Close();
    // Reported only if this call closed the run, so a refused close leaves no second "end".
    if (isClosedNow) ReportRun("end");
    return isClosedNow;
}

void NSnackBarLogic::ReportRun(const char* reason) {
    auto& data = *EventData();
    // Has to be read before TargetLevel. The fields below are filled in order, so reading the
    // count in addNum would come too late.
    const int dishes = data.TodayFoodCount();  // a new day may change the target
    // TargetLevel counts from 0, so level 0 is reported as cook_limit_1.
    Send(NGB_SnackBar{.eventId = QuotedId(data.EventId()),
                      .activityId = QuotedId(data.UniqueId()),
                      .reason = reason,
                      .slot = "cook_limit_" + NumberText(data.TargetLevel() + 1),
                      .addNum = dishes});
}

std::optional<StoryTimingData> NSnackBarLogic::GetTriggerStoryTiming(bool /*isEnterHome*/) const {
    const auto data = EventData();
    // The end story waits until the run is closed for real; an event that is still open gives no
    // timing.
    if (!data || data->State() != EventState::Close || !data->IsRealClose()) return {};
    if (!NEventHelper::IsStoryDue(data->EventId(), StoryTiming::End)) return {};
    return StoryTimingData{.Timing = StoryTiming::End, .EventId = data->EventId(), .CheckResState = true};
}

std::vector<std::string> NSnackBarLogic::GetEventManuallyBundleNames() const {
    // The bundle is asked for just as long as the end story is due.
    if (!GetTriggerStoryTiming(true)) return {};
    return {std::string(EventRow()->ResName)};
}

// Cooking ------------------------------------------------------------------------------------------------------------

// The first day of the run is day 1.
static int DayOfRun(int run) {
    // The time of day is cut off both dates, so whole days remain. A run that began on Monday
    // evening is 2 days old on Wednesday, which makes that day 3.
    const auto secondsOf = [](const DateTime& date) { return NTimeUtils::TotalSeconds(date.Date()); };
    const auto sinceStart = secondsOf(NTimeUtils::GetNormalRefreshTime()) -
                            secondsOf(NActivityHelper::GetLoopActivityStartDateByUniqueId(run));
    return static_cast<int>(sinceStart / GameUtils::ONE_DAY) + 1;
}

NSnackBarLogic::Dish NSnackBarLogic::Cook(TableRow<NTableSnackRecipe> recipe) {
    // Checked again although the dialog did so, since from here on the save changes. The empty
    // Dish, with no recipe in it, tells the caller that nothing was cooked.
    if (!Helper::IsShopOpen() || !Helper::IsMaterialEnough(recipe)) {
        LogError("[NSnackBarLogic] material not enough!");
        return {};
    }
    auto& data = *EventData();
    // Taken before the save changes, so both reports below name the same event and run.
    const QuotedId event(data.EventId()), run(data.UniqueId());
    data.CookRecipe(recipe);
    Send(NGB_SnackBar_Recipe{.eventId = event,
                             .activityId = run,
                             .recipeId = recipe->Id,
                             .rewards = QuotedId(recipe->RewardItemId),
                             .addNum = recipe->RewardItemNum});
    Dish dish{.recipe = recipe,
              .pay = Payout::Grant(recipe->RewardItemId, recipe->RewardItemNum, "snack_bar_recipe"),
              .chest = {}};
    // Asked after CookRecipe has counted this dish, so the dish that fills the target brings the
    // chest.
    if (!Helper::IsReachTheTarget()) return dish;
    // The row can be used untested, as the target is not reached without one. The chest is picked
    // and granted before Upgrade, so it belongs to the level just completed.
    dish.chest = NChestUtils::GrantChest(Helper::SnackBarCfg()->GetCookChestByIndex(data.TargetLevel()), "snack_bar");
    data.Upgrade();
    Send(NGB_SnackBar_Reward{
        .eventId = event, .activityId = run, .slot = "reward_day" + NumberText(DayOfRun(data.UniqueId()))});
    return dish;
}

void NSnackBarLogic::ShowDish(Dish dish, std::function<void()> onSeen) {
    // Sent when the cooking show is over, though the stock went down in Cook.
    Send(SnackBarEvents::ShopMaterialChanged());
    const auto dialog = PushDialog<NMainSnackBarShowDialog>("Main_Snack_Bar_Show_Dialog");
    // onSeen must run on this path too, or the kitchen would keep its old progress and board.
    if (!dialog) return onSeen();
    dialog->Init(dish.recipe, dish.pay);
    dialog->ClosedEvent.Add(Bind(this, [this, chest = std::move(dish.chest), onSeen = std::move(onSeen)] {
        onSeen();
        // Only the dish that completes the target carries a chest. The delayed call takes its own
        // copy, because this closure may be gone by then.
        if (!chest.empty()) BehaviourExt::Delay(*this, 0.5f, [this, chest] { ShowChest(chest); });
    }));
}

void NSnackBarLogic::ShowChest(NChestUtils::Rewards chest) {
    const auto dialog = NMainRewardCommonDialog::Show(std::move(chest), "TID_UI_SNACK_BAR_GET_REWARD", "");
    // With no dialog there is no closing to wait for, so the shop state is announced at once.
    if (!dialog) return NotifyProperty<SnackBarEvents::ShopState>();
    dialog->FlyReward(true);
    dialog->ClosedEvent.Add(Bind(this, [this] { NotifyProperty<SnackBarEvents::ShopState>(); }));
}

// What pops up by itself, each once in a game day ---------------------------------------------------------------------

static int Today() { return NTimeUtils::TimeToDateInt(NTimeUtils::GetNormalRefreshTimeEx()); }

// Each key holds the game day on which its dialog was last noted, so greeting and reminder do not
// use up each other's turn.
static constexpr const char* greetedOn = "snack_bar_main";
static constexpr const char* remindedOn = "snack_bar_remind";

// TryPopUp reads the day of the greeting but does not write it, so the greeting stays due until
// this is called. The reminder is noted by TryPopUp itself.
void NSnackBarLogic::NoteGreeting() const { Settings::Set(greetedOn, Today()); }

void NSnackBarLogic::TryPopUp(const TryPopDialog& event) {
    const bool isReminder = event.eventType == PopEvent::snack_bar_remind;
    // Other kinds of pop-up are left without an answer. For the two kinds handled here, each path
    // below calls trigger once, with an empty dialog when nothing is due.
    if (!isReminder && event.eventType != PopEvent::snack_bar_reopen) return;
    const auto row = EventRow();
    if (!row || NGameRuntime::UserData()->GetLevel() < row->Level || !Helper::IsShopOpen() ||
        Settings::GetInt(isReminder ? remindedOn : greetedOn) == Today())
        return event.trigger({});
    if (!isReminder) return event.trigger(PushDialog("Main_Snack_Bar_Begin_Dialog"));
    // A player already in the kitchen needs no reminder. The material check stands last because it
    // may have to search through many sets of recipes.
    if (NUIManager::Instance()->FindDialogByName("Main_Snack_Bar_Dialog") || !Helper::HaveEnoughMaterialForTarget())
        return event.trigger({});
    Settings::Set(remindedOn, Today());
    event.trigger(PushDialog("Main_Snack_Bar_Remind_Dialog"));
}

// In the dialogs of a level -----------------------------------------------------------------------------------------

bool NSnackBarLogic::IsEnable(NGameMode gameMode) { return IsMainLevel(gameMode) && Helper::IsShopOpen(); }

Ref<IEraseStepComponent> NSnackBarLogic::TryLoadComponent(NEraseStep step, int position, const NEraseStepData& stepData,
                                                          NGameDialogBase&) {
    const bool isWon = step == NEraseStep::GameComplete;
    // The node has one place in each dialog: position 1 after a won level, position 0 otherwise.
    if (position != (isWon ? 1 : 0)) return {};
    // After a win the material comes from the level's own data and is not drawn again, since
    // MaterialOfLevel gives nothing once the shop has closed.
    const auto material = isWon ? stepData.play->extraMapData->SnackBarTarget
                                : Helper::MaterialOfLevel(stepData.GameMode, stepData.LevelId);
    // No material means no node, and a template that fails to load gives null as well, hence the
    // check before Init.
    const auto node = material ? Helper::LoadGameStartNode(*stepData.place, isWon) : nullptr;
    if (node) node->Init(*material, isWon);
    return node;
}
