/*
 * Opens the review dialog on a tap once the event's bundle is ready, and until then shows a tip
 * about the download.
 */
#include "events/mini/review/NMainReviewButton.h"

#include "engine/template/TemplateType.h"
#include "home/main/MainEvents.h"
#include "ui/PromptEvents.h"

DESCRIBE(NMainReviewButton) { HANDLER(OnClick); }

void NMainReviewButton::OnClick() {
    Send(CheckMainDialogMenu());
    if (IsBundleReady())
        Send<ReviewEvents::NShowReviewDialog>();
    else
        Send(PromptShowTip::Create("TID_CODE_EVENT_RES_DOWNLOADING"));
}
