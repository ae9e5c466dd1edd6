#pragma once

#include "events/framework/NBaseEventLogic.h"
#include "events/mini/review/UserStatistics.h"
#include "userdata/mini/NReviewData.h"

struct TryPopDialog;

namespace ReviewEvents {
struct NShowReviewDialog : NGameEventBase<NShowReviewDialog> {};  // the player wants to see his year
}  // namespace ReviewEvents

// The book of the year. It opens once the data service has told the player's figures.
class NReviewLogic : public NBaseEventLogic<NReviewData> {
    DESCRIBED(NReviewLogic, NBaseEventLogic<NReviewData>)

public:
    std::string ActivityTag() const override { return "review"; }
    Found<NReviewData> EventData() const override;
    void BeginSample() override;
    bool IsEventWait() const { return EventData()->State() == EventState::Wait; }
    Ref<NGameDialogBase> OnTryShowReviewDialog() const;

private:
    bool _requestSending = false;

    void Init() override;
    bool CheckBlockedOpenEvent(int uniqueId, int eventId, NActivityState activityState) const override;
    bool IsWanted() const;
    void TryRequestReviewData();
    void OnFigures(bool isAnswered, const GetUserStatisticsReply& reply);
    void OnTryPopDialog(const TryPopDialog& event);
};
