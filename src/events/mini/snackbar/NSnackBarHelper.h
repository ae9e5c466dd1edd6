#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "match3/model/NEraseMapExtraData.h"
#include "tables/NTableManager.h"

class NSnackBarEventData;
class NSnackBarNode;
class SceneObject;

// The snack bar, as the player's record knows it.
class NSnackBarHelper {
public:
    static NSnackBarEventData& EventData();
    static TableRow<NTableSnackBar> SnackBarCfg();  // of the run opened last
    static bool IsEventRunning();
    static bool IsShopOpen();                                      // there is still something to cook today
    static bool IsReachTheTarget();                                // he has cooked enough for today
    static std::string GetResPath(std::string_view relativePath);  // in the event's own folder

    // --- What can be cooked -----------------------------------------------------------------------------------------
    static bool IsMaterialEnough(TableRow<NTableSnackRecipe> recipe);
    static bool HaveRecipeToCook();
    static bool HaveEnoughMaterialForTarget();  // for all that he has still to cook today

    // --- What levels bring ------------------------------------------------------------------------------------------
    using RandomResult = NEraseMapExtraData::Material;
    // A level has the same material whenever it is offered in a run, on all devices. None without a snack bar.
    static std::optional<RandomResult> GenerateRecipeMaterial(int level);
    static std::optional<RandomResult> MaterialOfLevel(NGameMode mode, int levelId);  // none once he has cooked enough
    static std::string MaterialPicture(int id);
    static void CollectRecipeMaterial(int id, int count, const std::string& levelUuid);
    // Shows it in the dialog before a level, or in that of a won one.
    static Ref<NSnackBarNode> LoadGameStartNode(SceneObject& parent, bool isWon);
};
