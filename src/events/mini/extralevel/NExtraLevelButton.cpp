/*
 * A button that opens the extra levels, shown while the run is open, has levels left and its
 * bundle is ready.
 */
#include "events/mini/extralevel/NExtraLevelButton.h"

#include "engine/template/TemplateType.h"
#include "events/mini/extralevel/NExtraLevelHelper.h"
#include "home/main/MainEvents.h"

DESCRIBE(NExtraLevelButton) { HANDLER(OnClick); }

using Helper = NExtraLevelHelper;

bool NExtraLevelButton::ShouldShowButton() const {
    return Helper::IsEventRunning() && !Helper::IsEventCompleted() && IsBundleReady();
}

void NExtraLevelButton::OnClick() {
    Send(CheckMainDialogMenu());
    Send(EnterExtraLevel());
}
