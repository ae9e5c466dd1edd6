/*
 * Puts an item's picture and amount on the object that flies to a counter. The icon version
 * settles the picture first and writes the label only after that, so a false result leaves the
 * label untouched. The particle version exchanges its sprite for festival currency alone and
 * otherwise keeps the one it has.
 */
#include "ui/counters/NFlyResIcon.h"

#include "core/text/TimeTextUtils.h"
#include "engine/base/Log.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "resources/NResourceManager.h"
#include "runtime/PictureUtils.h"
#include "tables/ItemTables.h"
#include "tables/PlayerTables.h"
#include "userdata/queries/Pictures.h"

DESCRIBE(NFlyResIcon) {
    OPTIONAL_FIELD(icon);
    OPTIONAL_FIELD(mark);
    OPTIONAL_FIELD(countLabel);
    FIELD(moveDelay);
    OPTIONAL_FIELD(swarm);
}
DESCRIBE(NFlyResTexture) { FIELD(ResTexture); }

// The item's own icon comes first. An avatar without one is looked up by its avatar path; any
// other type without one fails and is logged.
bool NFlyResIcon::ShowPicture(TableRow<NTableItem> item) {
    const ItemType type = item->Type;
    if (mark) mark->SetActive(type == ItemType::UNLIMITED_BOOSTER);
    if (const auto picture = NResourceManager::CreateSync<Sprite>(item->Icon))
        return icon->SetOverrideSprite(picture), true;
    if (type == ItemType::AVATAR) {
        const std::string avatar = NGameTableTools::GetAvatarIconPath(item);
        return !avatar.empty() && GameUtils::ShowAvatar(avatar, *icon);
    }
    LogError("NFlyResIcon Init Fail ItemId: {0} ", item->Id);
    return false;
}

bool NFlyResIcon::Init(TableRow<NTableItem> item, int count) {
    // Without an item or an image there is no picture to look for, which does not count as a
    // failure.
    if (item && icon && !ShowPicture(item)) return false;
    if (countLabel) {
        countLabel->sceneObject().SetActive(count > 1);
        const auto type = item ? item->Type : ItemType::INVALID;
        // For these two types the count is a length of time, not a number of pieces. For others a
        // count of 3 reads x3, and a count of 1 or less hides the label.
        const bool lasts = type == ItemType::UNLIMITED_ENERGY || type == ItemType::UNLIMITED_BOOSTER;
        countLabel->SetText(lasts ? GameUtils::NewDurationToHMS(count)  // with whole days
                                  : "x" + GameUtils::ToLocalizedString(count, "F0"));
    }
    return true;
}

bool NFlyResTexture::Init(TableRow<NTableItem> item, int) {
    // The item must exist here, since its type is read without a test.
    if (item->Type == ItemType::FESTIVAL_CURRENCY) Init(std::string(item->TypeParam));
    return true;
}

void NFlyResTexture::Init(const std::string& typeParam) {
    const auto picture =
        NResourceManager::CreateSync<Sprite>("Match3/Effects/Materials/Pack_" + typeParam + "Candy_ani");
    if (picture) ResTexture->sprite = picture;
}
