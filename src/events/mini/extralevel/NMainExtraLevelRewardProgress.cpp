/*
 * Places the reward chests along the level bar and keeps bar, marks and chests in step with
 * progress. InitChest has to run first, since it gives a chest the level that SetReached compares
 * with. UpdateProgressUi then sets everything at once, while FillTo animates the bar and leaves
 * opening the chests to a later UpdateChest.
 */
#include "events/mini/extralevel/NMainExtraLevelRewardProgress.h"

#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "tables/MiniEventTables.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/mini/NExtraLevelData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(ProgressChest) {
    FIELD(goClosedChest);
    FIELD(goOpenChest);
    FIELD(descText);
    FIELD(reached);
    HANDLER(OnClick);
}
DESCRIBE(NMainExtraLevelRewardProgress) {
    FIELD(progressChests);
    FIELD(progressImg);
    FIELD(bubble);
}

using Helper = NExtraLevelHelper;

void ProgressChest::InitChest(int chestId, int level, std::function<void()> clicked) {
    levelNum = level;
    onClick = std::move(clicked);
    descText->SetText(NumberText(level));
    NGameTableTools::ShowCloseChest(chestId, *goClosedChest, false);
    NGameTableTools::ShowOpenChest(chestId, *goOpenChest, false);
}

// The parents of the two pictures are switched, so whatever else hangs under them appears and
// disappears along with the chest.
void ProgressChest::SetChestStatus(bool isOpen) {
    goOpenChest->sceneObject().Parent()->SetActive(isOpen);
    goClosedChest->sceneObject().Parent()->SetActive(!isOpen);
}

Vector3 ProgressChest::ChestPosition() const { return goClosedChest->transform().Position(); }

void NMainExtraLevelRewardProgress::InitChest() {
    const auto row = Helper::ExtraLevelEntry();
    const float height = progressImg->sceneObject().FindRect()->Size().x;  // it stands on its end
    // The smaller of the two counts ends the loop, so neither a missing chest object nor a missing
    // table entry is touched. Without a row no chest is set up.
    for (int i = 0; row && i < std::min<int>(row->ChestIdCount, progressChests.size()); ++i) {
        const int level = row->GetChestLevelByIndex(i);
        progressChests[i]->InitChest(row->GetChestIdByIndex(i), level, Bind(this, [this, i] { OnClickChest(i); }));
        Vector3 place = progressChests[i]->transform().LocalPosition();
        // Subtracting a half puts the origin in the middle of the bar: with height 400 and 10
        // levels, a chest for level 5 lands at 0 and one for level 10 at 200.
        place.y = height * (static_cast<float>(level) / static_cast<float>(Helper::MaxLevelNum()) - 0.5f);
        progressChests[i]->transform().SetLocalPosition(place);
    }
}

// The share of the bar to fill: 3 of 12 levels give 0.25. The divisor is at least 1, so a level
// count of 0 can't divide by zero.
static float PartOf(int levelIndex) {
    return static_cast<float>(levelIndex) / static_cast<float>(std::max(Helper::MaxLevelNum(), 1));
}

void NMainExtraLevelRewardProgress::UpdateProgressUi(int levelIndex) {
    progressImg->fillAmount = PartOf(levelIndex);
    for (const auto& chest : progressChests) chest->SetReached(levelIndex);
    UpdateChest();
}

Routine NMainExtraLevelRewardProgress::FillTo(int levelIndex) {
    const auto filling =
        Tween().Change(Bind(this, [this] { return progressImg->fillAmount; }),
                       Bind(this, [this](float part) { progressImg->fillAmount = part; }), PartOf(levelIndex), 0.5f);
    co_await filling.Over();
    // The marks change after the bar has arrived, so a chest isn't shown as reached while the bar
    // is still on its way.
    for (const auto& chest : progressChests) chest->SetReached(levelIndex);
}

// Open or closed follows the saved claims, not the level: a chest can be marked as reached and
// still be closed until its reward is recorded as claimed.
void NMainExtraLevelRewardProgress::UpdateChest() {
    const auto row = Helper::ExtraLevelEntry();
    for (int i = 0; row && i < static_cast<int>(progressChests.size()); ++i)
        progressChests[i]->SetChestStatus(Helper::EventData().IsProcRewardClaimed(row->GetChestIdByIndex(i)));
}

void NMainExtraLevelRewardProgress::OnClickChest(int chestIndex) {
    const auto row = Helper::ExtraLevelEntry();
    if (row)
        bubble->ShowChest(row->GetChestIdByIndex(chestIndex),
                          progressChests[chestIndex]->ChestPosition() + Vector3{0, 40, 0}, chestIndex);
}
