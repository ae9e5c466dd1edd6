/*
 * Fills a dialog with the player's progress in the run and, on request, sends it out as a picture.
 * OnStart reads the challenge record and the stage table once, sets the labels and keeps the
 * upload name, the text ids and the percentage in members. OnShare builds its event from those
 * members and from the labels on screen, so it relies on OnStart having run. OnClose sends a
 * "close" record unless the share button was tapped before.
 */
#include "events/mini/challenge/NMainWeeklyChallengeProgressDialog.h"

#include "analytics/PlayerRecords.h"
#include "core/scene/Photograph.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/mini/challenge/NChallengeHelper.h"
#include "events/mini/challenge/NChallengeLogic.h"
#include "home/main/PopEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/LevelTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"

DESCRIBE(NMainWeeklyChallengeProgressDialog) {
    FIELD(title1);
    FIELD(title2);
    FIELD(passed);
    FIELD(moveUsed);
    FIELD(playerAgainst);
    FIELD(totalReward);
    FIELD(desc);
    FIELD(shareRoot);
    FIELD(box);
    FIELD(fx);
    HANDLER(OnShare);
}

static constexpr const char* entry = "weekly_challenge";

SAMPLE(Main_Weekly_Challenge_Progress_Dialog) {
    // The record must be filled before Show, because OnStart reads it only once.
    NGameRuntime::GetLogic<NChallengeLogic>()->BeginSample();
    auto& record = NGameRuntime::UserData()->challengeData();
    record.SetPosition(8);
    record.SetStepUsed(63);
    record.ModifyTicketsInChallenge(48);
    NMainWeeklyChallengeProgressDialog::Show(false);
}

void NMainWeeklyChallengeProgressDialog::Show(bool showFx) {
    const auto dialog =
        NUIManager::Instance()->PushDialog<NMainWeeklyChallengeProgressDialog>("Main_Weekly_Challenge_Progress_Dialog");
    // `fx` is reached only through the pushed dialog, so a null result from PushDialog leaves
    // nothing to switch.
    if (dialog) dialog->fx->SetActive(showFx);
}

void NMainWeeklyChallengeProgressDialog::OnStart() {
    const auto& record = NGameRuntime::UserData()->challengeData();
    const int won = NChallengeHelper::GetCurrentStageId();
    const size_t stages = NTableManager::GetM3StageWeekly().entries().size();
    const bool isDone = NChallengeHelper::StagetClear();
    title1->sceneObject().SetActive(!isDone);
    title2->sceneObject().SetActive(isDone);
    shareTitle = isDone ? "TID_UI_WEEKLY_CH_END_TITLE_ALL_CLEAR" : "TID_UI_WEEKLY_CH_END_TITLE_NO_MOVES";

    const float part = stages > 0 ? static_cast<float>(won) / static_cast<float>(stages) : 0;
    // The share of stages is squared, so early stages count for little, and the factor keeps the
    // result at 99 at most. With 10 of 20 stages: 0.5 * 0.5 * 0.99 * 100 = 24.75, cut to 24. An
    // empty table gives 0.
    shareParam = static_cast<int>(std::min(1.0f, part * part) * 0.99f * 100);
    // Four texts: up to 4, 5 to 9, 10 to 14, and from 15 on. The 14 is tested before the last
    // branch, which takes what remains.
    shareMessage = won < 5    ? "TID_CODE_WEEKLY_CH_STAGE_CLEAR_DESC1"
                   : won < 10 ? "TID_CODE_WEEKLY_CH_STAGE_CLEAR_DESC2"
                   : won > 14 ? "TID_CODE_WEEKLY_CH_STAGE_CLEAR_DESC4"
                              : "TID_CODE_WEEKLY_CH_STAGE_CLEAR_DESC3";
    NLocalizeLabel::SetText(passed, "TID_CODE_WEEKLY_CHALLENGE_END_DESC1", won);
    NLocalizeLabel::SetText(moveUsed, "TID_CODE_WEEKLY_CHALLENGE_END_DESC2", record.stepUsed());
    NLocalizeLabel::SetText(playerAgainst, "TID_CODE_WEEKLY_CHALLENGE_END_DESC3", shareParam);
    NLocalizeLabel::SetText(desc, shareMessage, shareParam);
    totalReward->SetText(NumberText(record.ticketsInChallenge()));
    uploadName = Format("weekly{0}-{1}-{2}-{3}.jpg", NLocalizationManager::Instance()->CurrentLang(), record.stepUsed(),
                        won, record.ticketsInChallenge());
    // Holds the moment of opening, not a length of time; OnShare measures from it.
    delay = Time::now;
    Send(NGB_SendShareSendBi::Create(entry, "show"));
}

void NMainWeeklyChallengeProgressDialog::OnShare() {
    constexpr double shareDelay = 1, clickCd = 2;
    constexpr int width = 900, height = 472;
    _shared = true;
    // A tap at 0.5 seconds after opening is ignored. One at 1.5 is taken, and the next counts only
    // after 3.5.
    if (Time::now - delay <= shareDelay || Time::now - lastClickTime <= clickCd) return;
    lastClickTime = Time::now;
    // `box` is hidden just while the picture is taken and must come back right after it.
    box->SetActive(false);
    const Pixels picture = GameUtils::Photograph(*shareRoot, width, height);
    box->SetActive(true);
    const auto& title = title2->sceneObject().IsActiveSelf() ? title2 : title1;
    // `picture` points to a local, so it is valid only until this method returns. A listener that
    // needs it longer must copy the pixels.
    Send(ShareChallengeProgress{.uploadName = uploadName,
                                .picture = &picture,
                                .title = title->GetText(),
                                .titleTid = shareTitle,
                                .message = desc->GetText(),
                                .messageTid = shareMessage,
                                .messageParam = shareParam});
}

void NMainWeeklyChallengeProgressDialog::OnClose() {
    NGameDialogBase::OnClose();
    if (!_shared) Send(NGB_SendShareSendBi::Create(entry, "close"));
}
