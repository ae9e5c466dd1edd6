#pragma once

#include <string>
#include <string_view>

#include "core/text/Localization.h"
#include "engine/base/Math.h"
#include "events/battlepass/TaskTargetStyle.h"
#include "tables/BattlePassTables.h"
#include "tables/ExploreTables.h"

// Texts in the player's language, with what the game fills in.
namespace GameUtils {

// An id that the string table lacks shows itself.
template <class... Values>
std::string Localization(std::string_view tid, const Values&... param) {
    return ::Localization::Translate(tid, param...);
}
// With the names of the player and of his pet. `para`: for "{0}", "" when there is none.
std::string LocalizationForStory(std::string_view tid, std::string_view para = {});

// Tags of rich text.
std::string ColorText(std::string_view text, const Color& c);  // without its alpha
std::string ColorTextTranslate(std::string_view id, const Color& c);
std::string ColorSize(std::string_view text, int size);
std::string ColorSizeTranslate(std::string_view id, int size);

// Shows a short tip on top of everything: an id that begins with "TID_", or the text itself.
void Prompt(std::string_view text, std::string_view args = {});

// A bonus of 30 per cent. Chinese players read prices as tenths of the full one, so for them it is 7.
float ConvertExtraToOffByLanguage(int extraInPercent);
std::string ConvertExtraPercentToOffByLanguage(int extraInPercent);  // with one decimal: "7.0"

std::string BattlePassQuestDesc(TableRow<NTableBattlePassQuest> entry);  // a text id; "": none
TaskTargetStyle BattlePassQuestTargetStyle(TableRow<NTableBattlePassQuest> entry);
int GetQuestCount(TableRow<NTableMapChapter> entry);

std::string GetDeviceName();

}  // namespace GameUtils
