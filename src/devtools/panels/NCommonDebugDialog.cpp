/*
 * Fills a developer panel with tabs, tools and two kinds of text: key and value pairs sent over
 * the bus, and the last exception. OnWake wires the listeners first, then adds tabs and tools, and
 * picks a group last. Pairs are stored as they arrive, while isListOld leaves the drawing to
 * OnLateUpdate. Exceptions come through the log listener, which posts them to the Loop, and they
 * open panel, which is switched apart from body and so can show while the tools are hidden.
 */
#include "devtools/panels/NCommonDebugDialog.h"

#include <algorithm>
#include <bit>

#include "ads/AdEvents.h"
#include "core/bus/DebugSetValue.h"
#include "devtools/DebugEvents.h"
#include "devtools/panels/NCommonDebugDialogExploreTools.h"
#include "devtools/panels/RepromptTools.h"
#include "engine/scene/Loop.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "sdk/NotificationEvents.h"
#include "sdk/SocialEvents.h"
#include "userdata/UserDataEvents.h"

DESCRIBE(NCommonDebugDialog) {
    FIELD(body);
    FIELD(panel);
    FIELD(logLabel);
    FIELD(systemLogLabel);
    FIELD(currentTab);
    FIELD(WidgetRoot);
    FIELD(tabTemplate);
    HANDLER(OnShow);
    HANDLER(OnCloseError);
}

using Group = NCommonDebugDialog::ItemGroup;
// The order here is the order of the tabs, except that None must stay at index 0, because
// InitGroupAndTabs takes the name of the last tab from there. SelectGroup reads the same names for
// currentTab.
static constexpr std::pair<Group, const char*> groups[] = {
    {Group::None, "其他"},
    {Group::Default, "常用1"},
    {Group::Group2, "常用2"},
    {Group::Group3, "1房间剧情引导"},
    {Group::Group4, "2活动节日"},
    {Group::Group5, "3功能"},
    {Group::Group7, "二次确认debug"},
    {Group::GroupExplore, "探险"},
};

Ref<NCommonDebugDialog> NCommonDebugDialog::Load() {
    return LoadDialog<NCommonDebugDialog>("Dialogs/Common_Debug_Dialog");
}

void NCommonDebugDialog::OnWake() {
    Listen<DebugSetValue>([this](const auto& event) {
        _logDict.Set(event.key, event.value);
        isListOld = true;
    });
    Listen<DebugUIInfo>([this](const auto& event) {
        // With just these two keys, the list tells the last dialog opened and the last one closed,
        // not a history.
        _logDict.Set(event.uiInfoMode == UIINFO_MODE::pushDlg ? "dialog opened" : "dialog closed", event.name);
        isListOld = true;
    });
    logListener = Log::AddListener([self = Ref<NCommonDebugDialog>(this)](const LogLine& line) {
        if (line.kind != LogKind::Exception) return;
        Loop::Post([self, line] {  // it may come from any thread
            // Without a line break, find gives npos, which min turns into the size: all of the
            // text is the message and the trace is empty. With "bad\nat A" the cut is at 3, and
            // the trace keeps its leading break, which HandleException drops as an empty line.
            const size_t end = std::min(line.text.find('\n'), line.text.size());
            if (self) self->HandleException(line.text.substr(0, end), line.text.substr(end), line.kind);
        });
    });
    body->SetActive(false);
    panel->SetActive(false);
    for (const Ref<Component>& one : {Ref<Component>(buttonTemplate), Ref<Component>(iptTemplate)})
        one->sceneObject().SetActive(false);
    InitGroupAndTabs();
    AddTools();
    // Has to follow AddTools: SetGroup goes through the items listed so far, so a tool added later
    // keeps its own state until a group is selected again.
    SelectGroup(Group::Default);
}

void NCommonDebugDialog::OnDestroyed() { Log::RemoveListener(logListener); }

void NCommonDebugDialog::OnShow() { body->SetActive(!body->IsActiveSelf()); }

// --- Groups ---------------------------------------------------------------------------------------------------------

// The first group comes last.
void NCommonDebugDialog::InitGroupAndTabs() {
    for (const auto& [group, name] : groups)
        if (group != Group::None) AddTab(name, group);
    AddTab(groups[0].second, Group::None);
    tabTemplate->SetActive(false);
}

void NCommonDebugDialog::AddTab(const std::string& name, ItemGroup group) {
    SceneObject& tab = Template::Copy(*tabTemplate, tabTemplate->Parent().Get());
    tab.name = "tab_" + name;
    tab.GetComponentInChildren<Text>(true)->SetText(name);
    tab.GetComponent<Button>()->onClick.Add(Bind(this, [this, group] { SelectGroup(group); }));
}

void NCommonDebugDialog::SelectGroup(ItemGroup group) {
    // Keeps the position of the lowest flag, from which currentGroup rebuilds the value:
    // GroupExplore is 256, so the index is 8, and 1 << 8 is 256 again. The group needs at least
    // one flag, as 0 would give an index of 32.
    _groupIndex = std::countr_zero(static_cast<unsigned>(group));
    SetGroup(group);
    // Matches a whole value, so a mix of flags shows the tools of each but leaves the old name in
    // currentTab.
    for (const auto& [one, name] : groups)
        if (one == group) currentTab->SetText(name);
}

void NCommonDebugDialog::SetGroup(ItemGroup group) {
    for (const DebugItem& item : _items)
        if (item.obj) item.obj->SetActive((static_cast<int>(item.group) & static_cast<int>(group)) != 0);
}

// --- Tools ----------------------------------------------------------------------------------------------------------

void NCommonDebugDialog::AddTools() {
    AddButton(
        "save data", [this] { Send<DebugSaveData>(); }, Group::Default);
    AddButton(
        "load data", [this] { Send<DebugLoadData>(); }, Group::Default);
    AddButton(
        "time updated", [this] { Send<DebugNormalTimeUpdated>(); }, Group::Default);
    AddButton(
        "ads", [this] { Send<NGA_DumpAdInfo>(); }, Group::Group5);
    AddButton(
        "test video", [this] { Send<NGA_TestShowRv>(); }, Group::Group5);
    AddButton(
        "reminders", [this] { Send<DebugNotification>(); }, Group::Group5);
    AddButton(
        "more reminders", [this] { Send<DebugScheduleNotifications>(); }, Group::Group5);
    AddButton(
        "ask for reminders again", [this] { Send<DebugNotificationResetCD>(); }, Group::Group5);
    // Shared by both callbacks, which outlive this call: the field writes the text, the button
    // reads it when tapped. Until the field reports something, the order is empty.
    const auto order = std::make_shared<std::string>();
    AddInputFieldAndButton(
        "rating", [order](const std::string& text) { *order = text; },
        [this, order] { Send(DumpRateInfo::Create(*order)); }, "drv, driv, asts:N, adts:N, anv:N",
        ContentType::Standard, Group::Group5, "");
    RepromptTools::AddTools(*this);
    DebugTools::NCommonDebugDialogExploreTools::AddTools(*this);
}

void NCommonDebugDialog::HandleWidget(ItemGroup group, SceneObject& object, const std::string& key) {
    _items.push_back({key, &object, group});
    object.SetParent(WidgetRoot.Get());
}

SceneObject& NCommonDebugDialog::AddButton(const std::string& text, std::function<void()> callback, ItemGroup group) {
    SceneObject& button = CopyButton(text, std::move(callback)).sceneObject();
    HandleWidget(group, button, text);
    return button;
}

SceneObject& NCommonDebugDialog::AddInputField(OnText callback, const std::string& placeholderText, ContentType type,
                                               ItemGroup group, const std::string& value) {
    SceneObject& field = CopyInputField(std::move(callback), placeholderText, type, value).sceneObject();
    HandleWidget(group, field, placeholderText);
    return field;
}

SceneObject& NCommonDebugDialog::AddInputFieldAndButton(const std::string& btnText, OnText inputCallback,
                                                        std::function<void()> btnCallback,
                                                        const std::string& placeholderText, ContentType type,
                                                        ItemGroup group, const std::string& value) {
    // Both widgets are switched on whatever group is selected. For those made in AddTools, the
    // SelectGroup at the end of OnWake settles it again.
    AddInputField(std::move(inputCallback), placeholderText, type, group, value).SetActive(true);
    SceneObject& button = AddButton(btnText, std::move(btnCallback), group);
    button.SetActive(true);
    return button;
}

// --- What the game tells --------------------------------------------------------------------------------------------

void NCommonDebugDialog::HandleException(const std::string& condition, const std::string& stackTrace, LogKind type) {
    // The log listener has filtered already, but this method is public and can be called with
    // another kind.
    if (type != LogKind::Exception) return;
    std::string text = condition + "\n";
    for (const auto line : Split(stackTrace, '\n'))  // the bus itself is never at fault
        if (!line.empty() && line.find("NEventManager") == line.npos) text += std::string(line) + "\n";
    systemLogLabel->SetText("error:" + text);
    panel->SetActive(true);
    // Logged as an error, while the listener passes on exceptions alone, so this line does not
    // come back here as a new one.
    if (!stackTrace.empty()) LogError("HandleExp: {0}", stackTrace);
}

void NCommonDebugDialog::OnCloseError() { panel->SetActive(false); }

void NCommonDebugDialog::OnLateUpdate() {
    // The new flag is worked out before the exchange. While body is hidden the flag stays as it
    // is, so changes wait for the next showing; while it shows, the flag is cleared and its old
    // value decides. Ten changes in one frame thus cost one rebuild of the text.
    if (std::exchange(isListOld, isListOld && !body->IsActiveSelf()) && body->IsActiveSelf()) UpdateDict();
}

void NCommonDebugDialog::UpdateDict() {
    std::string text;
    for (const auto& [key, value] : _logDict) text += key + ": " + value + "\n";
    logLabel->SetText(text);
}
