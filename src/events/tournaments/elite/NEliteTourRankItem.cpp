/*
 * Plays a gain of points in the elite rank list in two steps. Enter takes the new points off the
 * player's row and brings the list in, by a climb if he has risen; ShowGain then puts them back
 * and lets his item count up to the full score. The points wait in pending between the two, so
 * Enter has to come first.
 */
#include "events/tournaments/elite/NEliteTourRankItem.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "tables/ItemTables.h"
#include "tables/TournamentTables.h"

DESCRIBE(NEliteTourRankItem) {
    FIELD(IconFlyObject);
    FIELD(icons);
    FIELD(txtRewardNum);
}
DESCRIBE(NEliteTournamentListView) {}

TableRow<NTableTournament> NEliteTourRankItem::GetTournamentEntry() const {
    return NEliteTournamentHelper::TournamentEntry();
}

void NEliteTourRankItem::SetRewardIcon(int rank) {
    NTournamentRankItem::SetRewardIcon(rank);
    const auto chest = NTableManager::GetChestByID(NTournamentHelper::GetRankChest(GetTournamentEntry(), rank));
    txtRewardNum->SetText(chest ? Format("x{0}", chest->GetNumByIndex(0)) : "");
}

Routine NEliteTourRankItem::PlayAddScoreAnimation(int points) {
    // With more points than icons all icons fly; the number alone shows the true gain.
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->SetActive(static_cast<int>(i) < points);
    IconFlyObject->SetActive(true);
    const auto player = IconFlyObject->GetComponent<ClipPlayer>();
    player->Play("points_fly");
    const float seconds = player->Length("points_fly");
    // The row holds the full score by now, so the count starts below it. From 35 with 5 points,
    // half way shows 35 + 3 = 38.
    const long long before = Data()->score - points;
    for (float time = 0; time < seconds; time += Time::delta) {
        score->SetText(NumberText(before + std::lround(static_cast<float>(points) * time / seconds)));
        co_await NextFrame();
    }
    // The loop stops before the last step, so the exact sum is set here.
    score->SetText(NumberText(before + points));
    IconFlyObject->SetActive(false);
}

// --- The list -------------------------------------------------------------------------------------------------------

Routine NEliteTournamentListView::Enter(std::vector<UIRankRow> rows, int selfRank, int lastSelfRank, int addScore) {
    const int last = static_cast<int>(rows.size());
    const bool isListed = selfRank >= 1 && selfRank <= last;
    // An unlisted player has no row to change, so nothing is left pending and ShowGain does
    // nothing.
    pending = isListed ? addScore : 0;
    if (isListed) rows[static_cast<size_t>(selfRank - 1)]->score -= pending;
    Init(std::move(rows), selfRank - 1);
    if (isListed && selfRank < last && selfRank < lastSelfRank) {
        constexpr float perPlace = 0.06f, untilDialogIsThere = 0.3f;
        // Rows count from 0. From rank 12 to 8 he starts at row 11 and climbs for 4 * 0.06 + 0.3 =
        // 0.54 seconds.
        co_await Climb(lastSelfRank - 1, static_cast<float>(lastSelfRank - selfRank) * perPlace + 0.3f,
                       untilDialogIsThere);
    } else {
        // Leaves two rows above his own: rank 10 is row 9, and the list scrolls to 7.
        ScrollTo(std::max(selfRank - 3, 0));
        co_await Appear();
    }
}

Routine NEliteTournamentListView::ShowGain(Ref<NTournamentRankItem> own) {
    const int points = std::exchange(pending, 0);
    if (points < 1) co_return;
    // The index is valid because points are pending only for a listed player.
    Rows()[static_cast<size_t>(SelfIndex())]->score += points;
    if (const auto item = own.As<NEliteTourRankItem>()) co_await item->PlayAddScoreAnimation(points);
}
