#include "home/story/NIntroManager.h"

#include <algorithm>

#include "engine/base/Contains.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"

DESCRIBE(NIntroManager) {}

using Group = NIntroManager::Group;

bool NIntroManager::IsGroupFinished(Group group) {
    return !IsGroupTriggerGroup(group) && NGameRuntime::UserData()->IsFTEPassed(group);
}

static bool IsDeprecatedSet(Group group) {
    return group == Group::IntroFirstSofaSetUnnecessaryDeprecated ||
           group == Group::IntroFirstWallSetUnnecessaryDeprecated;
}

bool NIntroManager::IsGroupTriggerGroup(Group group) {
    return static_cast<int>(group) / 1000 == 1 && !IsDeprecatedSet(group);
}

bool NIntroManager::IsGroupNormalGroup(Group group) { return static_cast<int>(group) < 1000 || IsDeprecatedSet(group); }

// "IntroFirstSofaBuy" gives "intro_first_sofa_buy"; names in capitals are only lowered.
static std::string TemplateOf(std::string_view member) {
    if (member.starts_with("INTRO_")) return ToLower(member);
    const auto isDigit = [](char character) { return character >= '0' && character <= '9'; };
    std::string name;
    for (const char character : member) {
        const bool isCapital = character >= 'A' && character <= 'Z';
        if (!name.empty() && (isCapital || (isDigit(character) && !isDigit(name.back())))) name += '_';
        name += character;
    }
    return ToLower(name);
}

// By the numbers of the groups.
static const std::vector<std::pair<Group, std::string>>& Templates() {
    static const auto templates = [] {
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

Group NIntroManager::PfbNameToType(std::string_view templateName) {
    const bool isLevel = templateName.starts_with("intro_level_");
    for (const auto& [group, name] : Templates())
        if (isLevel ? !name.empty() && templateName.starts_with(name) : templateName == name) return group;
    LogError("PfbNameToType cannot resolve, {0}", templateName);
    return Group::None;
}

void NIntroManager::LinkTriggerStepWithNormalStep(Group trigger, Group normal) {
    auto& linked = triggers[normal];
    if (!Contains(linked, trigger)) linked.push_back(trigger);
}

const std::vector<Group>& NIntroManager::GetTriggerGroups(Group normal) const {
    static const std::vector<Group> none;
    const auto found = triggers.find(normal);
    return found == triggers.end() ? none : found->second;
}
