/*
 * Sorts tutorial groups into kinds by their number, translates between a group and its template
 * name, and records in the save which groups are passed. A group may be saved early with
 * SetSaveBeforeFinish; until FinishGroup or CutOff ends that state, IsGroupFinished still answers
 * no for it. The lists of groups and the table of names are built at first use and then only read,
 * so references to them stay valid. The links from trigger groups grow at run time instead, so
 * GetTriggerGroups gives an empty list until they have been added.
 */
#include "home/story/NIntroManager.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/IntroEvents.h"
#include "home/story/NIntroLogic.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

DESCRIBE(NIntroManager) {}

using Group = NIntroManager::Group;

// The early-saved group is excluded first, since the save already calls it passed while its steps
// still run. Trigger groups answer false even when saved, which lets them run again.
bool NIntroManager::IsGroupFinished(Group group) {
    return Instance()->_currentSaveBeforeFinish != group && !IsGroupTriggerGroup(group) &&
           NGameRuntime::UserData()->IsFTEPassed(group);
}

// There is room for one group: a second call replaces the first, which from then on is judged by
// its save alone.
void NIntroManager::SetSaveBeforeFinish(Group group) {
    _currentSaveBeforeFinish = group;
    NGameRuntime::UserData()->SetFTEPassed(group);
}

// The save isn't taken back, so a normal group that is cut off counts as finished. For another
// group than the early-saved one nothing happens.
void NIntroManager::CutOff(Group group) {
    if (_currentSaveBeforeFinish == group) _currentSaveBeforeFinish = Group::None;
}

// CutOff and the save come before FteEnd is sent, so whoever handles that event and asks
// IsGroupFinished about a normal group gets true. The running group is cleared whichever group is
// passed in.
void NIntroManager::FinishGroup(Group group) {
    CurrentRunningGroupValue = Group::None;
    CutOff(group);
    NGameRuntime::UserData()->SetFTEPassed(group);
    const auto logic = NGameRuntime::GetLogic<NIntroLogic>();
    // The event carries an empty name when there is no logic or no scene object for the group.
    const auto lesson = logic ? logic->GetIntroSceneObjByGroup(group) : nullptr;
    const auto bus = NEventManager::Instance();
    bus->Send(FteEnd::Create(IntroTemplateByGroup(group), group, lesson ? lesson->name : ""));
    if (group == Group::IntroRoomModelAndBlueprint || group == Group::IntroRoomModelAndBlueprintMaster)
        bus->Send(DecoratedModelGuideFinish());
    IfSetNextPanelIntro = false;
}

static bool IsDeprecatedSet(Group group) {
    return group == Group::IntroFirstSofaSetUnnecessaryDeprecated ||
           group == Group::IntroFirstWallSetUnnecessaryDeprecated;
}

bool NIntroManager::IsGroupTriggerGroup(Group group) {
    // Whole division keeps 1000 to 1999: 1062 / 1000 is 1, while 5000 / 1000 is 5. Groups such as
    // 5000 or 6001 are therefore neither trigger nor normal.
    return static_cast<int>(group) / 1000 == 1 && !IsDeprecatedSet(group);
}

bool NIntroManager::IsGroupNormalGroup(Group group) { return static_cast<int>(group) < 1000 || IsDeprecatedSet(group); }

// By their numbers.
template <int... numbers>
static const std::vector<Group>& Groups() {
    // Each distinct list of numbers is an instantiation with its own static vector, so callers can
    // keep the reference.
    static const std::vector<Group> groups{static_cast<Group>(numbers)...};
    return groups;
}

const std::vector<Group>& NIntroManager::SortedGroups() {
    // The position counts, not the number: 3 stands before 2, and 1008 before 6.
    return Groups<28, 23, 24, 25, 29, 30, 38, 39, 32, 33, 31, 1, 3, 2, 4, 15, 16, 1008, 1009, 6, 7, 5, 9, 8, 26, 27, 11,
                  12, 13, 10, 14, 17, 18, 19, 20, 21, 22, 34, 35, 36, 47, 37, 40, 41, 56, 57, 42, 43, 44, 45, 46, 48,
                  49, 50, 51, 52, 53, 54, 55, 1017, 1018, 1019, 1022, 1023, 1024, 1029, 1030, 1031, 1026, 1027, 1028,
                  1025, 1004, 1005, 1002, 1003, 1006, 1007, 1000, 1001, 1010, 1011, 1021, 1020, 1012, 1013, 1014, 1015,
                  1016, 1032, 1033, 1053, 1054, 59, 60, 1055, 1034, 1035, 1036, 1043, 1037, 1038, 1039, 1040, 1041,
                  1042, 1044, 1045, 1046, 1047, 1048, 1049, 1050, 1051, 5000, 5001, 6000, 6001, 1052, 58, 61, 62, 1056,
                  63, 1057, 64, 65, 66, 1058, 67, 1059, 1060, 68, 1061, 69, 1062, 1063>();
}

// The relation isn't mutual: 15 brings 2 along, but 2 has no case here and gets an empty list,
// without even itself.
const std::vector<Group>& NIntroManager::CoGroups(Group group) {
    switch (static_cast<int>(group)) {
        case 1:
        case 3:
            return Groups<1, 3, 1004, 1005>();
        case 15:
        case 16:
        case 1008:
        case 1009:
            return Groups<2, 4, 1002, 1003, 1006, 1007, 15, 16>();
        case 6:
            return Groups<6, 1000>();
        case 7:
            return Groups<7, 1001>();
        case 5:
            return Groups<5>();
        case 8:
            return Groups<9, 1011, 1010, 8>();
        case 11:
        case 12:
        case 13:
            return Groups<11, 12, 13, 1012, 1013, 1014>();
        case 10:
            return Groups<10, 14>();
        case 18:
            return Groups<17, 18, 1015, 1016>();
        case 20:
        case 21:
        case 22:
            return Groups<20, 21, 22>();
        case 27:
            return Groups<26, 1020, 1021, 27>();
        case 29:
            return Groups<29, 1022>();
        case 30:
            return Groups<30, 1023, 1024>();
        case 31:
            return Groups<31, 1025>();
        case 38:
            return Groups<38, 1004>();
        default:
            return Groups<>();
    }
}

// "IntroFirstSofaBuy" gives "intro_first_sofa_buy"; names in capitals are only lowered.
static std::string TemplateOf(std::string_view member) {
    if (member.starts_with("INTRO_")) return ToLower(member);
    const auto isDigit = [](char character) { return character >= '0' && character <= '9'; };
    std::string name;
    for (const char character : member) {
        const bool isCapital = character >= 'A' && character <= 'Z';
        // An underscore goes before each capital and before the first digit of a run, so
        // "Master27" becomes "master_27".
        if (!name.empty() && (isCapital || (isDigit(character) && !isDigit(name.back())))) name += '_';
        name += character;
    }
    return ToLower(name);
}

// By the numbers of the groups.
static const std::vector<std::pair<Group, std::string>>& Templates() {
    static const auto templates = [] {
        // Names that the rule in TemplateOf would get wrong, or groups without a template.
        // Intro_M3_Speed, for one, would become "intro__m_3__speed".
        const std::unordered_map<Group, std::string> others{
            {Group::None, ""},
            {Group::IntroThirdGotoMatchDeprecated, "intro_third_goto_match"},
            {Group::IntroTenthGemFurPreView, "intro_tenth_furniture_preview"},
            {Group::IntroFirstSofaBuyMaster27, "intro_first_sofa_buy_master_27_group"},
            {Group::IntroFirstSofaSetMaster27, "intro_first_sofa_set_master_27_group"},
            {Group::IntroGotoMatchForLevel2Early, "intro_goto_match_for_level2_early"},
            {Group::Intro_M3_Speed, "intro_m3_speed"},
            {Group::IntroThirdGotoMatchTriggerDeprecated, "intro_third_goto_match_trigger"},
            {Group::IntroFirstSofaSetUnnecessaryDeprecated, ""},
            {Group::IntroFirstWallSetUnnecessaryDeprecated, ""},
            {Group::IntroGotoMatchForLevel2EarlyTrigger, "intro_goto_match_for_level2_early_trigger"},
            {Group::IntroGotoMatchForLevel2EarlyPreTrigger, "intro_goto_match_for_level2_early_pre_trigger"},
            {Group::IntroInM3LevelIntro, ""},
            {Group::IntroPreM3LevelIntro, ""},
            {Group::IntroExtraLevelIntro, ""},
        };
        std::vector<std::pair<Group, std::string>> templates;
        // Nothing is sorted here: the binary search in IntroTemplateByGroup relies on the members
        // coming in ascending order of value.
        for (const auto& member : TextsOf<Group>().members) {
            const auto group = static_cast<Group>(member.value);
            const auto other = others.find(group);
            templates.emplace_back(group, other == others.end() ? TemplateOf(member.name) : other->second);
        }
        return templates;
    }();
    return templates;
}

const std::string& NIntroManager::IntroTemplateByGroup(Group group) {
    static const std::string none;
    const auto& all = Templates();
    const auto found = std::lower_bound(all.begin(), all.end(), group,
                                        [](const auto& entry, Group wanted) { return entry.first < wanted; });
    return found != all.end() && found->first == group ? found->second : none;
}

// For level names the stored name need only be a prefix, and the first match in table order wins,
// not the longest. Empty names are skipped there because every text starts with them.
Group NIntroManager::PfbNameToType(std::string_view templateName) {
    const bool isLevel = templateName.starts_with("intro_level_");
    for (const auto& [group, name] : Templates())
        if (isLevel ? !name.empty() && templateName.starts_with(name) : templateName == name) return group;
    LogError("PfbNameToType cannot resolve, {0}", templateName);
    return Group::None;
}

void NIntroManager::LinkTriggerStepWithNormalStep(Group trigger, Group normal) {
    auto& linked = triggers[normal];
    // Linking the same pair again, as when templates are loaded anew, changes nothing.
    if (!Contains(linked, trigger)) linked.push_back(trigger);
}

const std::vector<Group>& NIntroManager::GetTriggerGroups(Group normal) const {
    static const std::vector<Group> none;
    // A lookup with find adds no entry for an unknown group. The returned list is the live one, so
    // it must not be walked while links to the same group are added.
    const auto found = triggers.find(normal);
    return found == triggers.end() ? none : found->second;
}
