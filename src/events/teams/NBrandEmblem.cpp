/*
 * Draws a team's badge from its id and chooses between two frames by whether the team has won the
 * tour.
 */
#include "events/teams/NBrandEmblem.h"

#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/teams/NBrandHelper.h"
#include "runtime/PictureUtils.h"
#include "tables/PlayerTables.h"

DESCRIBE(NBrandEmblem) {
    FIELD(LogoImage);
    FIELD(LogoFrame);
}

void NBrandEmblem::ShowLogo(int badgeId) {
    const auto logo = NBrandHelper::GetBrandLogo(badgeId);
    // The sprite is empty only when no logo row exists, because GetBrandLogo replaces an unknown
    // id.
    LogoImage->SetSprite(logo ? Sprite::Find(NBrandHelper::GetResPath(logo->Icon)) : Ref<Sprite>());
}

void NBrandEmblem::Show(int badgeId, bool hasWonTour) {
    ShowLogo(badgeId);
    GameUtils::ShowBrandLogoFrame(
        *LogoFrame, hasWonTour ? NBrandHelper::TourRankBrandLogoFrame : NBrandHelper::DefaultBrandLogoFrame);
}
