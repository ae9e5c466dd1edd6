/*
 * Warns once before an extra level is given up. Remind switches the tip on, which fills it through
 * OnEnabled, and tells the caller whether to wait.
 */
#include "match3/levels/dialogs/NGameEndLoseExtraLevelEnergyTip.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/mini/NExtraLevelData.h"

DESCRIBE(NGameEndLoseExtraLevelEnergyTip) {
    FIELD(pencils);
    FIELD(desc);
}

bool NGameEndLoseExtraLevelEnergyTip::Remind() {
    // Still true within half a second, so a double tap doesn't close the dialog unread; after that
    // it is false.
    if (sceneObject().IsActiveSelf()) return Time::now - shownAt < 0.5;  // a quick second tap
    sceneObject().SetActive(true);
    shownAt = Time::now;
    return true;
}

void NGameEndLoseExtraLevelEnergyTip::OnEnabled() {
    const int count = static_cast<int>(pencils.size());
    // Capped so that one pencil is always left to cross out. Of 5 with energy 3, index 3 plays the
    // first clip, index 4 the second, and 0 to 2 stay as they are.
    const int left = std::min(NExtraLevelHelper::EventData().energy(), count - 1);
    NLocalizeLabel::SetText(desc, left < 1 ? "TID_CODE_EXTRA_LEVEL_QUIT_2" : "TID_CODE_EXTRA_LEVEL_QUIT_1");
    for (int i = 0; i < count; ++i) {
        const auto clips = pencils[static_cast<size_t>(i)]->GetComponent<ClipPlayer>();
        if (i == left) clips->Play("Game_Extra_tishi_pencil_cha_ani");
        if (i > left) clips->Play("Game_Extra_tishi_pencil_cha");
    }
    Send(PlaySound::Create(ButtonSound::Open));
}
