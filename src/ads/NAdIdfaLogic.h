#pragma once

#include <functional>

#include "ads/AdEvents.h"
#include "core/bus/NLogicBase.h"
#include "sdk/MivoTrackingWrapper.h"
#include "tables/NTableManager.h"

struct TryPopDialog;

// When the player is asked.
ENUM(RequestIdfaType, Interstitial, RewardVideo)

// Asks the player in the game's own words whether ads may know him, before his phone does: after some ads, where it
// earns him something once, and before videos. On phones that ask nothing every video goes on at once.
class NAdIdfaLogic : public NLogicBase {
    DESCRIBED(NAdIdfaLogic, NLogicBase)

public:
    static bool IsAuthorized();
    static void AskAtStart();
    // Calls back whether the video may be shown.
    static void TryRvShow(RvType rvType, std::function<void(bool isShow)> callBack);
    static void OnInterstitialClosed();

    void OnPause(bool isPaused) override;

private:
    using Status = MivoTrackingWrapper::Status;
    static constexpr int POP_DIALOG_INTERVAL = 10;  // seconds after an ad in which he may be asked
    static inline int LastShowInterstitialTime = 0;

    // What waits for his answer.
    struct ProcessIdfaData {
        RequestIdfaType type{};
        TableRow<NTableAdsVideo> row;
        std::function<void(bool)> adCallBack;  // a video
        std::function<void()> goOn;            // or what pops up next
        bool IsJumpSetting = false;            // he is in the settings of his phone
    };
    std::optional<ProcessIdfaData> processIdfaData;
    bool isLastAccess = false;  // what he had allowed before the last look

    void registerEvents() override;
    void OnTryPopDialog(const TryPopDialog& event);
    bool Ask(ProcessIdfaData request);
    void OnAnswer(bool isHandle);
    void OpenSettings();
    void RequestAuth(const std::function<void(Status)>& callBack);
    void ProcessAuthorizationState();
    void RefreshIdfaState();
    static void CheckBiJumpSetting();
    void CheckReceivedInterstitialReward() const;
};
