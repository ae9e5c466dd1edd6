/*
 * Builds the registered buttons of one screen position and keeps them arranged. LoadButtons needs
 * the root and makes what the level allows. CheckArrangement then looks for buttons that came or
 * went, and runs three steps in order: Organize chooses who stands in the row, Rearrange sets the
 * sequence within each parent, and UpdateNotifyMark counts the marks in the container. `entries`
 * holds the state by name, `order` the sequence; a button that is missing in `order` is not moved.
 */
#include "home/main/ButtonManager.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"
#include "events/framework/IEventButtonTimer.h"
#include "events/framework/NActivityHelper.h"
#include "home/main/NMainDialogButtonContainer.h"
#include "home/main/NMainDialogButtonLogic.h"
#include "runtime/NGameRuntime.h"
#include "ui/dialogs/NUIManager.h"

static constexpr const char* memberButton = "Button-VIP";

static void PutInto(SceneObject& button, const Ref<SceneObject>& root) {
    if (button.Parent() != root) button.SetParent(root.Get(), false);
    const auto clips = button.GetComponent<ClipPlayer>();
    if (!clips || !clips->IsPlaying()) button.transform().SetLocalScale({1, 1, 1});  // else it is just coming in
}

void ButtonManager::RegisterButton(const std::string& buttonName, int level) {
    // The first registration stays as it is; a second name in `order` would give the button two
    // places.
    if (entries.Has(buttonName)) return LogError("<MainButton> Duplicate registration for button {0}!", buttonName);
    entries[buttonName].level = level;
    order.push_back(buttonName);
}

void ButtonManager::ChangeLevel(const std::string& buttonName, int level) {
    // A button that is built already stays; the new level counts at the next LoadButtons.
    if (const auto entry = entries.Find(buttonName)) entry->level = level;
}
int ButtonManager::GetLevel(const std::string& buttonName) const {
    const auto entry = entries.Find(buttonName);
    return entry ? entry->level : 1;
}
Ref<SceneObject> ButtonManager::FindButtonByName(const std::string& buttonName) const {
    const auto entry = entries.Find(buttonName);
    return entry ? entry->button : Ref<SceneObject>();
}
bool ButtonManager::IsDisplayed(const std::string& buttonName) const {
    const auto button = FindButtonByName(buttonName);
    return button && button->IsActiveSelf() && button->Parent() == place.root;
}

std::vector<std::string> ButtonManager::LoadButtons(int playerLevel) {
    std::vector<std::string> loaded;
    if (!place.root) {
        LogWarning("<MainButton> Cannot load buttons without a root transform!");
        return loaded;
    }
    for (auto& [name, entry] : entries) {
        // At player level 12 an entry of 10 is built, one of 15 waits, and one of -1 is passed
        // over. Built ones are skipped too, so a later call returns just the new ones.
        if (entry.level < 0 || entry.level > playerLevel || entry.button || !Template::Exists("Nodes/" + name))
            continue;
        entry.button = NUIManager::Instance()->LoadNode(name, false, true);
        if (!entry.button) continue;
        entry.button->SetParent(place.root.Get(), false);
        PutInto(*entry.button, place.root);
        loaded.push_back(name);
    }
    return loaded;
}

void ButtonManager::ClearButtons() {
    for (auto& [name, entry] : entries) {
        if (entry.button) entry.button->Destroy();
        entry.button = {};
        // The entries stay, so LoadButtons can build them again; with this flag cleared, an active
        // one then counts as a change.
        entry.wasActive = false;
    }
    if (place.container) place.container->SetActive(false);
}

void ButtonManager::ShowAll() {
    constexpr int highestLevel = 100;
    LoadButtons(highestLevel);
    for (auto& [name, entry] : entries)
        if (entry.button) entry.button->SetActive(true);
    CheckArrangement(true);
}

// --- Which of them stand in the row ---------------------------------------------------------------------------------

void ButtonManager::CheckArrangement(bool force) {
    // Organize relies on containerRoot being there. While the root is hidden HasChanged isn't
    // asked, so what changes meanwhile is found later.
    if (!place.containerRoot || !place.root || !place.root->IsActiveSelf()) return;
    // HasChanged stands first because it also records the state, which a forced call must not
    // skip.
    if (!HasChanged() && !force) return;
    Organize();
    Rearrange();
    UpdateNotifyMark();
}

// What comes and goes is followed by a second look, when all have settled.
bool ButtonManager::HasChanged() {
    bool hasChanged = false;
    int active = 0;
    for (auto& [name, entry] : entries) {
        if (!entry.button) continue;
        const bool isActive = entry.button->IsActiveSelf();
        active += isActive;
        hasChanged |= std::exchange(entry.wasActive, isActive) != isActive;
    }
    if (!hasChanged) return !std::exchange(_stable, true);
    _stable = false;
    // With room for 4, a change that leaves 4 active is arranged at once and again at the next
    // quiet look; one that leaves 5 waits for the quiet look.
    return active <= MaxContainNum();
}

std::vector<Ref<SceneObject>> ButtonManager::ActiveButtons() const {
    std::vector<Ref<SceneObject>> active;
    for (const std::string& name : order) {
        const auto button = FindButtonByName(name);
        if (button && button->IsActiveSelf() && name != memberButton) active.push_back(button);
    }
    return active;
}

bool ButtonManager::IsInRow(const SceneObject& button) const {
    return button.Parent() == place.root || button.Parent() == place.containerRoot;
}

void ButtonManager::Organize() {
    // Three buttons stay in the row and the container takes the fourth place. With 4 allowed, 6
    // active ones give 3 folded in 3 columns, and 5 give 2 folded in 2 columns.
    constexpr int beforeContainer = 3;
    const auto active = ActiveButtons();
    const int count = static_cast<int>(active.size());
    const bool isFull = count > MaxContainNum();
    if (place.container) place.container->SetActive(isFull);
    // When all fit, even those standing elsewhere come into the row; when not, just those in the
    // row or container are moved.
    for (int i = 0; i < count; ++i)
        if (!isFull || IsInRow(*active[i]))
            PutInto(*active[i], isFull && i >= beforeContainer ? place.containerRoot : place.root);
    const auto grid = place.containerRoot->GetComponent<GridLayout>();
    if (grid && isFull) grid->SetConstraint(GridConstraint::Columns, std::min(count - beforeContainer, 3));
}

void LeftButtonManager::Organize() {
    const auto active = ActiveButtons();
    const auto chest = NGameRuntime::GetLogic<NMainDialogButtonLogic>()->FindButtonByName("chest");  // above them
    // A shown chest takes one place: 5 - 1 leaves 4, so of 6 buttons the last two vanish.
    const int limit = MaxContainNum() - (chest && chest->IsActiveSelf());
    const bool isFull = static_cast<int>(active.size()) > limit;
    for (int i = 0; i < static_cast<int>(active.size()); ++i) {
        if (isFull && !IsInRow(*active[i])) continue;
        if (!isFull) PutInto(*active[i], place.root);
        auto& group = GameUtils::GetOrAddComponent<CanvasGroup>(*active[i]);
        const bool isShown = !isFull || i < limit;
        // They vanish by alpha and touch, not by SetActive, which HasChanged would take for a
        // change and ActiveButtons would leave out of the count.
        group.alpha = isShown ? 1.0f : 0.0f;
        group.isInteractable = group.blocksTouches = isShown;
    }
}

void ButtonManager::Rearrange() {
    int index = 0, folded = 0;
    for (const std::string& name : order) {
        const auto button = FindButtonByName(name);
        if (!button) continue;
        // Row and container number their children apart, and a button elsewhere uses up no number.
        // With 3 in the row the container gets index 3, behind them.
        if (button->Parent() == place.root) button->SetSiblingIndex(index++);
        if (place.containerRoot && button->Parent() == place.containerRoot) button->SetSiblingIndex(folded++);
    }
    if (place.container) place.container->SetSiblingIndex(index);
}

// When the running event of that kind has begun; 0: none runs.
static int StartOf(std::string_view activityTag) {
    const int event = NActivityHelper::GetRunningActivitiesWithTag(activityTag);
    if (event <= 0) return 0;
    return static_cast<int>(
        NTimeUtils::TotalSeconds(NActivityHelper::GetCurrentStartDate(event, NTimeUtils::GetNormalRefreshTime())));
}

// Builds `order` anew from the buttons that exist, then lets the base place them. Fixed names
// without a button do no harm, as the base skips them. A button that fits no group and has no
// timer drops out, so ActiveButtons passes it over too. Organize runs before this and works with
// the order of the call before.
void TopRightButtonManager::Rearrange() {
    struct ButtonEventData {
        std::string ButtonName;
        int EventCountdown = 0, EventStartTime = 0;
    };
    std::vector<std::string> festivals, passes;
    std::vector<ButtonEventData> events;
    for (const auto& [name, entry] : entries) {
        if (!entry.button || name.starts_with("Button-MapExplore") || name == "Button-BattlePass") continue;
        const auto timer = entry.button->GetComponent<IEventButtonTimer>();
        if (name.starts_with("Button-Festival-"))
            festivals.push_back(name);
        else if (name.starts_with("Button-BattlePass-"))
            passes.push_back(name);
        else if (timer)
            events.push_back({name, timer->TimerCountdown(), StartOf(timer->TimerActivityTag())});
    }
    // Countdowns of 60, 3600 and 3600 put the 60 first; of the other two, the one that started
    // later wins. Full ties keep the order in which they were collected.
    std::stable_sort(events.begin(), events.end(), [](const auto& a, const auto& b) {
        return a.EventCountdown != b.EventCountdown ? a.EventCountdown < b.EventCountdown
                                                    : a.EventStartTime > b.EventStartTime;
    });
    order = {memberButton, "Button-festival"};
    order.insert(order.end(), festivals.begin(), festivals.end());
    order.insert(order.end(), {"Button-preview", "Button-BattlePass"});
    order.insert(order.end(), passes.begin(), passes.end());
    order.push_back("Button-MapExplore");
    for (const auto& event : events) {
        LogInfo("<MainButton> Name - {0}, Cd - {1}, St - {2}", event.ButtonName, event.EventCountdown,
                event.EventStartTime);
        order.push_back(event.ButtonName);
    }
    order.push_back("Button-newplayer");
    ButtonManager::Rearrange();
}

void ButtonManager::UpdateNotifyMark() {
    const auto container = place.container ? place.container->GetComponent<NMainDialogButtonContainer>()
                                           : Ref<NMainDialogButtonContainer>();
    if (!container) return;
    const auto isMarked = [](const SceneObject& button) {
        const auto mark = button.GetComponentInChildren<NMainDialogNotifyMark>(true);
        return mark && mark->sceneObject().IsActiveSelf();
    };
    int marked = 0;
    // Just active buttons folded into the container count. HasChanged doesn't look at marks, so a
    // change of marks alone needs a call of its own.
    for (const auto& button : ActiveButtons()) marked += button->Parent() == place.containerRoot && isMarked(*button);
    container->UpdateNotifyMark(marked);
}
