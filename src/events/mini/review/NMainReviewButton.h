#pragma once

#include "events/framework/EventPart.h"
#include "events/framework/NEventButtonOTA.h"
#include "events/mini/review/NReviewLogic.h"

// The way to the book of the year: Nodes/Button-review.xml.
class NMainReviewButton : public EventPart<NReviewLogic, NEventButtonOTA> {
    DESCRIBED(NMainReviewButton, NEventButtonOTA)

private:
    bool ShouldShowButton() const override { return Logic().IsEventRunning() || Logic().IsEventWait(); }
    void OnClick();
};
