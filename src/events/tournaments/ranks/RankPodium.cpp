/*
 * Fills as many steps as there are portraits; a place beyond the rows, or one without a positive
 * score, hides its portrait and shows "0". bestScores needs an entry for every portrait.
 */
#include "events/tournaments/ranks/RankPodium.h"

#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/profile/NPortrait.h"

DESCRIBE(RankPodium) {
    FIELD(bestPortraits);
    FIELD(bestScores);
}

void RankPodium::Show(const std::vector<UIRankRow>& rows) {
    sceneObject().SetActive(true);
    for (size_t i = 0; i < bestPortraits.size(); ++i) {
        const bool isThere = i < rows.size() && rows[i]->score > 0;
        bestPortraits[i]->sceneObject().SetActive(isThere);
        bestScores[i]->SetText(isThere ? NumberText(rows[i]->score) : "0");
        if (isThere) bestPortraits[i]->Show(*rows[i]);
    }
}
