/*
 * Stateless helpers that spread added items around a point and pick a random player name in the
 * current language, falling back to English where the name table has no column for it.
 */
#include "userdata/NUserDataUtils.h"

#include "core/numbers/RandomUtils.h"
#include "core/text/Localization.h"
#include "core/text/StringUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/PlayerTables.h"

Vector3 NUserDataUtils::GetAddItemPosOffset(int index) {
    // 200 times half the root of 3: the six offsets around the centre form a hexagon, each 200
    // away from it.
    constexpr float side = 173.205f;
    static constexpr Vector3 offsets[] = {{0, 0, 0},      {0, -200, 0},    {side, -100, 0}, {-side, -100, 0},
                                          {side, 100, 0}, {-side, 100, 0}, {0, 200, 0}};
    // Anything outside 0 to 6 lands in the centre.
    return offsets[index >= 0 && index < 7 ? index : 0];
}

int NUserDataUtils::GetIndexInPlayerName(std::string_view language) {
    const auto& names = NTableManager::GetPlayerName();
    const int column = names.ColumnOf(Format("{0}_NAME", language));
    return column < 0 ? names.ColumnOf("EN_NAME") : column;
}

std::string NUserDataUtils::GetRandomName() {
    const auto names = NTableManager::GetPlayerName().entries();
    if (names.empty()) return {};
    const int column = GetIndexInPlayerName(Localization::language);
    const std::string name = names[Random::Range(0, static_cast<int>(names.size()))].strCol[column];
    NGameRuntime::Instance()->ConsolePrint("name col", std::to_string(column));
    LogInfo("player name: {0}", name);
    return name;
}
