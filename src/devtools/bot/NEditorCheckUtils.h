#pragma once

#include <string>

class NEraseMap;
struct NEraseMapData;

// What must be right before a level is saved or tried. The board is the one that is built from the page.
namespace NMatch3Editor::NEditorCheckUtils {

// The first fault, in the editor's words, or "" for a sound level.
std::string SaveCheck(const NEraseMapData& mapData, const NEraseMap& eraseMap);

// Its rules: true when the level passes.
bool CheckGiftBox(const NEraseMapData& mapData, const NEraseMap& eraseMap);  // gift boxes have something to give
bool CheckSpecialCreator(const NEraseMapData& mapData);                      // special generators drop 1 to 3 kinds
bool CheckIceberg(const NEraseMap& eraseMap);                                // no sand or carpet below an ice maker
bool CheckJam(const NEraseMapData& mapData, const NEraseMap& eraseMap);      // a carpet goal has some to begin with
bool CheckRope(const NEraseMapData& mapData, const NEraseMap& eraseMap, int& ropeIndex);  // each rope has one head
bool CheckHintSort(const std::string& hintSort);
// Not one of them: whether the goals fit beside each other, fewer than three kinds.
bool CheckTargetCount(const NEraseMapData& mapData);

}  // namespace NMatch3Editor::NEditorCheckUtils
