// What the player sees of the event for won levels, by the TYPE of its row.
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NGameBeatLevelFlowerRewardDialog.h"
#include "events/mini/beatlevel/NMainBeatLevelOpenDialog.h"
#include "tables/ItemTables.h"
#include "tables/MiniEventTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "userdata/mini/NBeatLevelData.h"

// Wins are scaled to this number: none gives picture 0 and all of them picture 10, which makes
// eleven pictures.
static constexpr int stages = 10;  // in which a flower grows

std::string NBeatLevelHelper::FlowerPicture(int index, int wins) {
    if (IsFlowerFive(false)) {
        // Only the wins since this flower's start count, held between 0 and what it needs. Flowers
        // before the current one so stay complete, and later ones stay at 0. With 5 wins before it
        // and 4 needed, 7 wins make 2.
        const int done = std::clamp(wins - WinsBefore(index), 0, WinsFor(index));
        // File names count flowers from 1 and have steps 0 to 3. In whole numbers 2 of 4 wins give
        // 2 * 3 / 4 = 1, and step 3 comes only with the last win. The max avoids a division by
        // zero.
        return Format("Icon/flower/Flower{0}_{1}", index + 1, done * 3 / std::max(WinsFor(index), 1));
    }
    if (!IsFlower()) return {};
    const std::string type = GetBeatLevelType();
    // Here one flower grows over the whole event and index plays no part. Multiplying comes first,
    // as 7 / 20 alone would be 0, while 7 * 10 / 20 gives picture 3.
    return (type == "flower_reskin"         ? "Event/flower_reskin/Icon/snowman_"
            : type == "flower_reskin_trove" ? "Event/flower_reskin_trove/UI/trove_"
                                            : "Icon/flower/") +
           std::to_string(wins * stages / std::max(GetBeatLevelTotalCount(), 1));
}

const char* NBeatLevelHelper::ScenePicture() {
    const std::string type = GetBeatLevelType();
    // Types without a scene of their own get the meadow.
    return type == "flower_reskin" ? "Event/snow" : type == "flower_reskin_trove" ? "Event/beach" : "Event/meadow";
}

std::string NBeatLevelHelper::ChestPicture(int index, bool isOpen) {
    const auto chest = NTableManager::GetChestByID(GetBeatLevelChestId(index));
    // A chest id without a row gives an empty path.
    return chest ? std::string(isOpen ? chest->IconOpen : chest->IconClose) : "";
}

std::string NBeatLevelHelper::HelpSetting() {
    const std::string type = GetBeatLevelType();
    // The type flower_five shares the help of flower, beat_level_flower_help. Other types use
    // their own name.
    return "beat_level_" + (type == "flower_five" ? "flower" : type) + "_help";
}

Ref<NGameDialogBase> NBeatLevelHelper::ShowBeatLevelOpenDialog(int beatLevelId, bool needOpenGameStart) {
    const auto row = NTableManager::GetBeatLevelByID(beatLevelId);
    const std::string type = row ? ToLower(row->Type) : "";
    // The order of the tests matters: flower_five also begins with flower_, so it has to be asked
    // for before the general flower case. The type was put in lower case above, so its spelling in
    // the table may vary.
    const char* name = type == "common" || type == "newer"               ? "Main_Beat_Level_Open_Dialog"
                       : type == "beat_level_twice"                      ? "Main_Beat_Level_Twice_Dialog"
                       : type.starts_with("flower_five")                 ? "Main_Beat_Level_Flower_New_Dialog"
                       : type == "flower" || type.starts_with("flower_") ? "Main_Beat_Level_Flower_Dialog"
                                                                         : nullptr;
    // An unknown row or type opens nothing, and the caller gets null.
    const auto dialog = name ? NUIManager::Instance()->PushDialog<NMainBeatLevelOpenDialog>(name) : nullptr;
    if (dialog) dialog->Init(needOpenGameStart);
    return dialog;
}

void NBeatLevelHelper::ShowBeatLevelReward(const NChestUtils::Rewards& rewards, const Vector3& chestWorldPos,
                                           std::function<void()> callback) {
    // Both kinds of flower event have a reward dialog of their own, which is handed the callback.
    // It does not use the chest's position.
    if (IsFlower() || IsFlowerFive(false))
        return NUIManager::Instance()
            ->PushDialog<NGameBeatLevelFlowerRewardDialog>("M3_Beat_Level_Flower_Reward_Dialog")
            ->Init(rewards, std::move(callback));
    const auto dialog = NMainRewardCommonDialog::Show(rewards, chestWorldPos);
    // Without a dialog there is no closing to wait for, so the callback comes at once. It is
    // called without a test and must not be empty.
    if (!dialog) return callback();
    dialog->ClosedEvent.Add(std::move(callback));
}
