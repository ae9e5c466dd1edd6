/*
 * Fills and closes the dialogs that lead up to the phone's question about tracking. Init keeps the
 * callback, and in the main dialog picks the picture and words; a click or a close then goes
 * through Answer, which hands the result to ClosedEvent and closes the dialog.
 */
#include "ads/IdfaDialogs.h"

#include "engine/scene/Promise.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "runtime/NGameRuntime.h"
#include "tables/ShopTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/ads/NAdIdfaData.h"

DESCRIBE(NMainIdfaDialog) {
    FIELD(title);
    FIELD(desc);
    FIELD(notRewardImg);
    FIELD(haveRewardImg);
    FIELD(mode0Img);
    FIELD(mode1Img);
    HANDLER(OnClickHandle);
}
DESCRIBE(NMainIdfaGuideDialog) { HANDLER(OnClickJumpSetting); }
DESCRIBE(NMainIdfaRequestDialog) {}

static void Open(const char* name, RequestIdfaType type) {
    NUIManager::Instance()->PushDialog<NMainIdfaDialog>(name)->Init(type, NTableManager::GetAdsVideoByID("gem"),
                                                                    [](bool) {});
}
SAMPLE(Main_Idfa_Dialog) { Open(name, RequestIdfaType::RewardVideo); }
// This kind shows the reward only while the player hasn't received it, so what the sample looks
// like depends on his data.
SAMPLE(Main_Idfa_Dialog, reward) { Open(name, RequestIdfaType::Interstitial); }
SAMPLE(Main_Idfa_Guide_Dialog) {
    NUIManager::Instance()->PushDialog<NMainIdfaGuideDialog>(name)->Init([](bool) {});
}
SAMPLE(Main_Idfa_Request_Dialog) { NUIManager::Instance()->PushDialog(name, {}, true); }

void NMainIdfaDialog::Init(RequestIdfaType type, TableRow<NTableAdsVideo> row, std::function<void(bool)> callBack) {
    answer = Promise<bool>(std::move(callBack));
    struct Look {
        Ref<SceneObject> picture;
        const char *title, *words;
    };
    // The order matters: shown below is an index into this list.
    const Look looks[]{{notRewardImg, "TID_CODE_FREE_ADS_IDFA_TITLE2", "TID_CODE_FREE_ADS_IDFA_DESC2"},
                       {haveRewardImg, "TID_CODE_FREE_ADS_IDFA_TITLE1", "TID_CODE_FREE_ADS_IDFA_DESC1"},
                       {mode0Img, "TID_CODE_RV_ADS_IDFA_TITLE1", "TID_CODE_RV_ADS_IDFA_DESC1"},
                       {mode1Img, "TID_CODE_RV_ADS_IDFA_TITLE2", "TID_CODE_RV_ADS_IDFA_DESC2"}};
    // True while the reward is still to be had. Used as an index it gives 1, the look with a
    // reward, or else 0.
    const bool isRewarded = !NGameRuntime::UserData()->ADIdfaData().IsReceivedInterstitialReward();
    // An audit outranks the type and never mentions a reward. A video without a row looks like one
    // whose mode isn't 1 and gets index 2.
    const int shown = NGameRuntime::Instance()->Audit()       ? 0
                      : type == RequestIdfaType::Interstitial ? isRewarded
                      : row && row->IdfaRequestRvMode == 1    ? 3
                                                              : 2;
    for (int i = 0; i < 4; ++i) looks[i].picture->SetActive(i == shown);
    NLocalizeLabel::SetText(title, looks[shown].title);
    NLocalizeLabel::SetText(desc, looks[shown].words);
}

void NMainIdfaDialog::Answer(bool isHandle) {
    // The first answer counts: the exchange empties it, so an OnClose after the click can't add a
    // second, opposite call. Before Init there is none to give, and the dialog just closes.
    if (const auto call = std::exchange(answer, {})) ClosedEvent.Add([call, isHandle] { call(isHandle); });
    CloseDialog();
}

void NMainIdfaGuideDialog::Init(std::function<void(bool)> callBack) { answer = Promise<bool>(std::move(callBack)); }

void NMainIdfaGuideDialog::Answer(bool goesThere) {
    // Here too a close that follows the click finds nothing left to answer.
    if (const auto call = std::exchange(answer, {})) ClosedEvent.Add([call, goesThere] { call(goesThere); });
    CloseDialog();
}
