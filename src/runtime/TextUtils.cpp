/*
 * Builds texts for display: story lines with the player's names, rich text tags, short tips,
 * discounts and quest descriptions. Translation comes first and values are filled in afterwards.
 * The discount methods share InTenths and depend on the current language; the two battle pass
 * methods read the same Target and TargetParam, so a new kind of quest concerns both.
 */
#include "runtime/TextUtils.h"

#include <cmath>

#include "core/bus/NEventManager.h"
#include "core/numbers/GeometryUtils.h"
#include "engine/device/Device.h"
#include "match3/model/NEraseManager.h"
#include "runtime/NGameRuntime.h"
#include "ui/PromptEvents.h"
#include "userdata/NUserData.h"
#include "userdata/rewards/NPetData.h"

namespace GameUtils {

std::string LocalizationForStory(std::string_view tid, std::string_view para) {
    std::string text = para.empty() ? Localization(tid) : Localization(tid, para);
    // Most of the work is spared for lines without a placeholder, which also need no user data.
    if (text.find("{_") == text.npos) return text;
    const auto user = NGameRuntime::UserData();
    if (!user || NEraseManager::Instance().isEditor) return text;  // there is no player
    text = Replaced(std::move(text), "{_player_name}", user->GetUserName());
    return Replaced(std::move(text), "{_pet_name}", user->PetData().PetName());
}

std::string ColorText(std::string_view text, const Color& c) {
    // Parts outside 0 to 1 are clamped, so each fits two hex digits: 0.5 becomes 128, written 80.
    // Alpha is not written.
    const auto part = [](float value) { return static_cast<int>(std::lround(std::clamp(value, 0.0f, 1.0f) * 255)); };
    return Format("<color=#{0:X2}{1:X2}{2:X2}>{3}</color>", part(c.r), part(c.g), part(c.b), text);
}
std::string ColorTextTranslate(std::string_view id, const Color& c) { return ColorText(Localization(id), c); }
std::string ColorSize(std::string_view text, int size) { return Format("<size={0}>{1}</size>", size, text); }
std::string ColorSizeTranslate(std::string_view id, int size) { return ColorSize(Localization(id), size); }

void Prompt(std::string_view text, std::string_view args) {
    std::string tip(text);
    // Text that does not begin with "TID_" is shown as given. Arguments are filled in after
    // translation, as the placeholders stand in the translated text; without arguments, braces
    // stay as they are.
    if (text.starts_with("TID_")) tip = Localization(text);
    if (!args.empty()) tip = Format(tip, args);
    if (const auto bus = NEventManager::Instance()) bus->Send(PromptShowTip::Create(tip));
}

static bool CountsInTenths() {
    const std::string language = ToLower(::Localization::language);
    return language == "ch" || language == "chs";
}
// Turns a percentage taken off into the tenths still to be paid: 30 gives 7, 25 gives 7.5.
static float InTenths(int extraInPercent) { return 10 - static_cast<float>(extraInPercent) / 10; }

float ConvertExtraToOffByLanguage(int extraInPercent) {
    if (!CountsInTenths()) return static_cast<float>(extraInPercent);
    const float tenths = InTenths(extraInPercent), whole = std::trunc(tenths);
    // Snaps a value that is whole but for rounding, so that callers get exactly 7 for 30. 7.5
    // stays as it is.
    return std::abs(tenths - whole) <= kFloatSimilarEpsilon ? whole : tenths;
}
std::string ConvertExtraPercentToOffByLanguage(int extraInPercent) {
    // Keeps one decimal in tenths, so 30 is written "7.0" here although the method above returns
    // 7.
    return CountsInTenths() ? Format("{0:F1}", InTenths(extraInPercent)) : NumberText(extraInPercent);
}

std::string BattlePassQuestDesc(TableRow<NTableBattlePassQuest> entry) {
    const std::string_view target = entry->Target, parameter = entry->TargetParam;
    // A ";" in the parameter means several things to use or remove, and these have a text of their
    // own: "booster_use" with "1;2" gives number 4, with "1" number 3.
    const bool isOne = parameter.find(';') == parameter.npos;
    int number = 0;
    if (target == "level_pass") number = parameter == "level" ? 1 : 2;
    if (target == "booster_use") number = isOne ? 3 : 4;
    if (target == "booster_combo") number = 5;
    if (target == "element_remove") number = isOne ? 6 : 7;
    // Returns the id of a text, still to be translated, or an empty one for an unknown target.
    return number ? "TID_CODE_BATTLE_PASS_QUEST_DECS_" + std::to_string(number) : "";
}

TaskTargetStyle BattlePassQuestTargetStyle(TableRow<NTableBattlePassQuest> entry) {
    const std::string_view target = entry->Target, parameter = entry->TargetParam;
    if (target == "booster_combo") return TaskTargetStyle::Combe;
    // The ";" counts for these two targets alone; "level_pass" stays Single whatever its parameter
    // holds.
    const bool isOne = (target != "booster_use" && target != "element_remove") || parameter.find(';') == parameter.npos;
    return isOne ? TaskTargetStyle::Single : TaskTargetStyle::Double;
}

int GetQuestCount(TableRow<NTableMapChapter> entry) {
    int count = 0;
    // Counts the slots that hold a quest, so an empty one between two others does not end the
    // count.
    for (int i = 0; i < NTableMapChapter::Entry::QuestCount; ++i) count += entry->GetQuestByIndex(i) > 0;
    return count;
}

std::string GetDeviceName() { return Device::Facts().name; }

}  // namespace GameUtils
