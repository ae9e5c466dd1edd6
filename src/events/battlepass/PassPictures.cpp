/*
 * Shows the portrait and frame of the current pass for several dialogs, and tells whether the pass
 * brings more energy planes.
 */
#include "events/battlepass/PassPictures.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "runtime/PictureUtils.h"
#include "userdata/queries/Switches.h"

void ShowPortraitOfPass(const Ref<Image>& avatar, const Ref<Image>& frame) {
    const std::string portrait = NBattlePassHelper::GetAvatarIcon(), rim = NBattlePassHelper::GetAvatarFrameIcon();
    if (avatar && !portrait.empty()) GameUtils::ShowAvatar(portrait, *avatar);
    if (avatar) avatar->sceneObject().SetActive(!portrait.empty());
    if (frame && !rim.empty()) frame->SetSprite(Sprite::Find(rim));
    if (frame) frame->sceneObject().SetActive(!rim.empty());
    // With neither picture to show, the parent of the frame goes too, so no empty holder is left.
    // A caller without a frame keeps its holder.
    if (frame && portrait.empty() && rim.empty()) frame->sceneObject().Parent()->SetActive(false);
}

bool HasMorePlanes() {
    return NGameTableTools::IsEnergyPlaneSupport() &&
           NBattlePassHelper::IsHaveExtraEnergyPlane(NBattlePassHelper::GetBattlePassEntry());
}
