// What the player has been shown: the part of NUserData that keeps tutorials, stories and introductions.
#include "core/text/StringUtils.h"
#include "engine/base/Contains.h"
#include "home/story/NIntroManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "tables/StoryTables.h"
#include "userdata/NUserData.h"
#include "userdata/queries/LevelIntros.h"
#include "userdata/queries/Switches.h"

// --- Groups of tutorial steps --------------------------------------------------------------------------------------

// The sofa, the wall and the second floor: whoever has won a level has done them.
static bool IsFirstStep(IntroGroup group) {
    using enum IntroGroup;
    static constexpr IntroGroup steps[] = {
        IntroFirstSofaBuy,        IntroFirstSofaSet,        IntroFirstWallBuy,           IntroFirstWallSet,
        IntroFirstSofaBuyTrigger, IntroFirstSofaSetTrigger, IntroFirstWallBuyTrigger,    IntroFirstWallSetTrigger,
        IntroSecondFloor,         IntroSecondFloorTrigger,  IntroFirstSofaSetPreTrigger, IntroFirstWallSetPreTrigger};
    return Contains(steps, group);
}

static bool IsGemPreview(IntroGroup group) {
    using enum IntroGroup;
    static constexpr IntroGroup steps[] = {IntroTenthGemFurPreView, IntroTenthFurniturePreviewNext,
                                           IntroTenthFurniturePreviewNextTrigger,
                                           IntroTenthFurniturePreviewAfterTrigger};
    return Contains(steps, group);
}

bool NUserData::IsFTEPassed(IntroGroup group) const {
    // From level 2 on, these steps count as passed whether or not they are in _passedFTEs, so
    // SetFTENotPassed cannot bring them back for such a player.
    if (_level > 1 && IsFirstStep(group)) return true;
    if (IsGemPreview(group) && NGameTableTools::ShouldForbiddenGemPreviewFTE()) return true;
    return Contains(_passedFTEs, static_cast<int>(group));
}

// The row of the introduction that a group is; some A/B groups have one of their own.
static TableRow<NTableLevelIntro> IntroOf(IntroGroup group) {
    const std::string& name = NIntroManager::IntroTemplateByGroup(group);
    // In A/B group 15 an introduction X is looked up as X_15 first, and as X only if that row is
    // missing. Both may be missing; then the result is null, which KindOf accepts.
    const auto own = NTableManager::GetLevelIntroByID(Format("{0}_{1}", name, NGameRuntime::CurrentABTestGroup()));
    return own ? own : NTableManager::GetLevelIntroByID(name);
}

static std::string KindOf(TableRow<NTableLevelIntro> intro) {
    // The empty text stands for a missing row as well as for a row without a type; callers then
    // leave the passed types alone.
    return intro && !GameUtils::IsConfigStringNull(intro->Type) ? intro->Type : "";
}

void NUserData::SetFTEPassed(IntroGroup group) {
    // These two leave no record here and send no notice.
    if (group == IntroGroup::IntroInM3LevelIntro || group == IntroGroup::IntroExtraLevelIntro) return;
    if (group == IntroGroup::IntroPreM3LevelIntro) {
        // Here the player's current level decides, not the group: the type of that level's
        // introduction is recorded, and SetLevelIntroTypePassed sends the notice. The group itself
        // does not enter _passedFTEs.
        const std::string kind = KindOf(NGameTableTools::GetLevelIntro(_level, false));
        if (!kind.empty()) SetLevelIntroTypePassed(kind);
        return;
    }
    // A trigger is not recorded by itself; it is marked together with the normal group it belongs
    // to, in the loop below.
    if (NIntroManager::IsGroupTriggerGroup(group)) return;
    if (NIntroManager::IsGroupNormalGroup(group))
        for (const IntroGroup trigger : NIntroManager::Instance()->GetTriggerGroups(group))
            AddOnce(_passedFTEs, static_cast<int>(trigger));
    AddOnce(_passedFTEs, static_cast<int>(group));
    const std::string kind = KindOf(IntroOf(group));
    if (!kind.empty()) AddOnce(_passedLevelIntroTypes, kind);
    NotifyDataChange();
}

// Takes back the group and its type, but not the triggers that SetFTEPassed marked with it. A type
// is kept once, so other introductions of the same type lose the mark too.
void NUserData::SetFTENotPassed(IntroGroup group) {
    std::erase(_passedFTEs, static_cast<int>(group));
    const std::string kind = KindOf(IntroOf(group));
    if (!kind.empty()) std::erase(_passedLevelIntroTypes, kind);
    NotifyDataChange();
}

// Sends no notice, so the caller has to, as TestClearFestivalStory does after its last removal.
void NUserData::RemovePassedFTE(int group) { std::erase(_passedFTEs, group); }

bool NUserData::IsNewFTEProcedureTest() { return NGameRuntime::CurrentABTestGroup() == 15; }
bool NUserData::HasNameChangeFTE() { return NGameRuntime::CurrentABTestGroup() < 22; }
bool NUserData::HasCurrencyFurnitureGroupFTE() { return NGameRuntime::CurrentABTestGroup() < 22; }

// --- Stories -------------------------------------------------------------------------------------------------------

bool NUserData::IsStoryPassed(std::string_view storyId) const {
    const bool isFirst = storyId == "new_player_1" || storyId == "new_player_2";
    // The first two stories count as passed from level 2, or from level 3 in A/B group 15. At
    // level 2 in that group the record decides, as for other stories.
    return (isFirst && _level >= (IsNewFTEProcedureTest() ? 3 : 2)) || _passedStories.Has(storyId);
}

void NUserData::SetStoryPassed(std::string_view storyId, int para, bool includeRepel) {
    const auto story = NTableManager::GetStoryByID(storyId);
    // RepelId lists stories separated by semicolons: with "a;b" both are recorded with answer 0.
    // IsStoryPassed asks only whether a record exists, so they count as passed from then on.
    if (includeRepel && story && !GameUtils::IsConfigStringNull(story->RepelId))
        for (const std::string_view other : Split(story->RepelId, ';'))
            if (!other.empty()) _passedStories.Set(other, 0);
    _passedStories.Set(storyId, para);
    NotifyDataChange();
}

std::vector<std::string> NUserData::GetPassedStories() const {
    std::vector<std::string> ids;
    for (const auto& [id, answer] : _passedStories) ids.push_back(id);
    return ids;
}

void NUserData::SetStoryExtraRecords(std::string_view storyId, JsonNode extra) {
    _passedStoriesExtraRecords.Set(storyId, std::move(extra));
    NotifyDataChange();
}

JsonNode NUserData::GetStoryExtraRecords(std::string_view storyId) const {
    return _passedStoriesExtraRecords.Get(storyId, JsonNode::Object());
}

// --- Introductions in levels ---------------------------------------------------------------------------------------

bool NUserData::IsLevelIntroTypePassed(std::string_view type) const {
    const bool isOfEnergyPlane = SameIgnoringCase(type, "nengliangdaoju");
    return (isOfEnergyPlane && !NGameTableTools::IsEnergyPlaneSupport()) || Contains(_passedLevelIntroTypes, type);
}

void NUserData::SetLevelIntroTypePassed(std::string_view type) {
    AddOnce(_passedLevelIntroTypes, type);
    NotifyDataChange();
}

void NUserData::SetLevelIntroTypeNotPassed(std::string_view type) {
    std::erase(_passedLevelIntroTypes, type);
    NotifyDataChange();
}

void NUserData::MigrateLevelIntroData() {
    if (_levelIntroTypeMigrated) return;
    for (const int group : _passedFTEs) {
        const auto intro = IntroOf(static_cast<IntroGroup>(group));
        const std::string kind = KindOf(intro);
        // A type that is not empty proves that the row exists, so `intro` may be read after the
        // first test.
        if (kind.empty() || intro->IsPreIntro != 0) continue;
        const int level = NGameTableTools::GetLevelForLevelIntro(intro, _abTestGroup);
        // Only levels still ahead matter: for a player at level 10 an introduction of level 15 is
        // carried over, one of level 10 or 8 is not.
        if (level >= 1 && _level < level) SetLevelIntroTypePassed(kind);
    }
    // Set even when nothing was carried over, so that the next call returns at once.
    Store(_levelIntroTypeMigrated, true);
}

// --- Pop-ups of new features, and tools ----------------------------------------------------------------------------

void NUserData::AddPopedFeature(std::string_view id) { AddOnce(_popedFeature, id); }

bool NUserData::IsFeaturePoped(std::string_view id) const { return Contains(_popedFeature, id); }

void NUserData::DebugSetAllFTEData() {
    // Passes through the rules of SetFTEPassed, so the groups it turns away stay unrecorded, and
    // triggers come in with their normal groups.
    for (const auto& group : TextsOf<IntroGroup>().members) SetFTEPassed(static_cast<IntroGroup>(group.value));
}

void NUserData::DebugSetAllStoryPassed() {
    for (const auto& story : NTableManager::GetStory().entries()) SetStoryPassed(story.Id, 0, true);
}

void NUserData::SwapStoryAndFTEData() {
    // Cleared first because SwapFTEData ends with the notice, which then covers both.
    _passedStories.Clear();
    SwapFTEData();
}

void NUserData::SwapFTEData() {
    _passedFTEs.clear();
    _passedLevelIntroTypes.clear();
    NotifyDataChange();
}

void NUserData::TestClearFestivalStory() {
    ResetStory("peachblossom_2019");
    RemovePassedFTE(static_cast<int>(IntroGroup::IntroNinthFestivalRoomDesc));
    RemovePassedFTE(static_cast<int>(IntroGroup::IntroNinthFestivalRoomDescTrigger));
    NotifyDataChange();
}
