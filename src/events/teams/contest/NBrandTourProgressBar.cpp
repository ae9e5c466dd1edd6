/*
 * Draws the player's points as a filled bar with a chest at each mark of the reward table. Init
 * ties each chest view to the table row of the same index, shows the score last seen and, if there
 * is more by now, lets the bar grow to the total. The chests change only when that growth is over.
 */
#include "events/teams/contest/NBrandTourProgressBar.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Slider.h"
#include "events/rewards/chests/ActivityChest.h"
#include "events/teams/contest/NBrandTourHelper.h"

DESCRIBE(NBrandTourProgressBar) {
    FIELD(ProgressFiller);
    FIELD(ChestList);
}

using Tour = NBrandTourHelper;

// The last row must have the highest mark, as it is the full length. With 200 there, 50 points
// give 0.25 and 300 give 1. An empty table gives 0 instead of a division by zero.
float NBrandTourProgressBar::PartOf(int points) const {
    const auto rows = Tour::GetProcRewardList();
    const int most = rows.empty() ? 0 : rows.back()->ActivityNum;
    return most < 1 ? 0 : std::clamp(static_cast<float>(points) / static_cast<float>(most), 0.0f, 1.0f);
}

void NBrandTourProgressBar::Init() {
    const auto rows = Tour::GetProcRewardList();
    for (size_t i = 0; i < ChestList.size(); ++i) {
        const bool isThere = i < rows.size();
        ChestList[i]->sceneObject().SetActive(isThere);
        if (!isThere) continue;
        ChestList[i]->SetLabel(NumberText(rows[i]->ActivityNum));
        ChestList[i]->StandAt(PartOf(rows[i]->ActivityNum));
        ChestList[i]->onOpen = [chest = rows[i]->ChestId] { return Logic().ClaimPkReward(chest); };
    }
    auto& data = *Logic().EventData();
    // Read before CheckScore, so that the growth still has its starting point.
    const int shown = data.LastCheckedScore();
    ProgressFiller->SetValue(PartOf(shown));
    Refresh(shown);
    if (shown == data.TotalScore()) return;
    data.CheckScore();
    PlayAddScoreAnimation(shown);
}

void NBrandTourProgressBar::PlayAddScoreAnimation(int from) {
    const int to = Logic().EventData()->TotalScore();
    Tween(*this)
        .Wait(0.4f)
        .Run(1, Bind(this, [this, start = PartOf(from),
                            end = PartOf(to)](float part) { ProgressFiller->SetValue(Lerp(start, end, part)); }))
        .Then(Bind(this, [this, to] { Refresh(to); }));
}

void NBrandTourProgressBar::Refresh(int points) {
    const auto rows = Tour::GetProcRewardList();
    for (size_t i = 0; i < std::min(ChestList.size(), rows.size()); ++i)
        ChestList[i]->Show(rows[i]->ChestId, points >= rows[i]->ActivityNum,
                           Tour::IsProcChestClaimed(rows[i]->ChestId));
}
