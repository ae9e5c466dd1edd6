#pragma once

#include "tables/NTableManager.h"
#include "ui/ScreenFadeType.h"

class Image;

// Features that are switched on for the player's group, and small look-ups.
namespace NGameTableTools {

bool HasMonthlySignIn();
bool HasSevenDaysReward();
bool HasEightDaysTask();
bool HasEightDaysReward();
bool ShouldForbiddenGemPreviewFTE();
bool UseDescendingIAP();
bool IsEnergyPlaneSupport();
bool TurnGemMode();

TableRow<NTableM3Help> GetHelpEntry(std::string_view groupName);
int MinAdLevel();
const std::vector<TableRow<NTableTagCondition>>& FindCondsForTag(std::string_view tag);
void ShowCloseChest(int chestId, Image& image, bool setNative);
void ShowOpenChest(int chestId, Image& image, bool setNative);
void ShowChest(int chestId, Image& image, bool isOpen);  // in the size that it has
std::string GetChestAnimation(int chestId);              // "": there is none
int GetMinShowLevelForTotalRecharge();                   // -1: there is none
std::vector<int> GetShowFriendRoomGroupList();
bool IsShowFriendRoomByGroupId(int groupId);
constexpr ScreenFadeType GetScreenFadeType() { return ScreenFadeType::M3_BACK_TO_ROOM_WAITING; }  // around levels

}  // namespace NGameTableTools
