#pragma once

#include <optional>

#include "ads/AdEvents.h"
#include "ads/AdInterstitialData.h"
#include "ads/NAd3.h"
#include "core/bus/NLogicBase.h"
#include "core/time/DateTime.h"

class NGameDialogBase;
class RvTypeBase;

// When ads come, and for whom they don't. Videos go from NGA_TryShowRv over their kind, which may tell the player first
// what they bring, to NGA_ShowRv, and back to their kind, which pays. Interstitials come where somebody asks with
// NGA_ShowInterstitial, who goes on when they are over, or at once when there is none.
class NAdLogic : public NLogicBase {
    DESCRIBED(NAdLogic, NLogicBase)

public:
    static const RvTypeBase& GetRvType(RvType rvType);

    // Which purchases end the interstitials: none, any, or a total of them.
    NESTED_ENUM(PurchaseAdFreeType, None, AnyPay, AccumulatePay)
    static PurchaseAdFreeType CurPurchaseAdFreeType();

    // Why the game is about to be left: not every return is a moment for an ad.
    NESTED_ENUM(LEAVING_APPLICATION_REASON, PAUSE_FOR_RATING, PAUSE_FOR_FBLOGIN, PAUSE_FOR_AD, PAUSE_FOR_IAP,
                PAUSE_FOR_CONTACTUS, PAUSE_FOR_UNKNOWN, SETTING_NOTIFICATION)
    static inline LEAVING_APPLICATION_REASON ms_PauseReason = LEAVING_APPLICATION_REASON::PAUSE_FOR_UNKNOWN;
    static void ClearLeavingApplicationReason(LEAVING_APPLICATION_REASON reason);  // it has not been left for that

    static bool IsNewer();                 // to the game: he sees fewer
    static inline bool ShowingAd = false;  // between levels

    static bool OpenRemoveAdGuild();  // a film tells of packs against ads
    static Ref<NGameDialogBase> ShowRemoveAdPackageDialog(bool isFormAdGuild);

private:
    static constexpr float CHECK_NETWORK_REACHABILITY_INTERVAL = 1;
    float _leftTimeToCheckNetworkReachability = 0;
    bool _networkReachable = true;
    bool _adInstInited = false;  // the places of ads are switched on

    void registerEvents() override;
    void OnUpdate() override;
    void OnPause(bool isPaused) override;
    void OnQuit() override { NAd3::ClearCache(); }
    void EachSecond();
    void InitializeAd();

    // Keeps the music quiet while an ad speaks, for so many seconds at most.
    struct MusicController {
        int TIME_OUT;
        std::optional<int> m_startTime = {};
        void Start();
        void End();
        void Check();
    };

    // --- Videos ---------------------------------------------------------------------------------------------------
    struct ActiveRvInfo {
        RvType type{};
        RvExtra extra;
    };
    std::optional<ActiveRvInfo> _activeRvInfo;  // until it is over
    bool _wasFromClickIcon = false;             // the last one for gems
    unsigned _readyVideos = 0;                  // flags by kind, looked up once a second
    MusicController _rvMusicController{30};

    bool IsAvailable(RvType type) const;
    void LookForVideos();
    void ShowRv(RvType type, const RvExtra& extra);
    void OnRvClosed(bool isRewarded);
    void ClaimRvReward(bool watchAgain);
    void InformRvAvailability();

    // --- Interstitials (NAdLogicInterstitials.cpp) ------------------------------------------------------------------
    AdInterstitialData _adInterstitialData;
    std::function<void()> _onAdFinish;
    DateTime _lastPauseTime;
    int _lastTimeCallShowAd = 0;
    bool _needSetSwitchRoomCdStartTime = false;
    MusicController _interstitialMusicController{10};

    void ListenForInterstitials();
    static bool IsInterstitialEnabled();
    void OnShowInterstitial(const NGA_ShowInterstitial& event);
    bool ShouldShowAd(const NGA_ShowInterstitial& event);
    static std::string WhyNotByOldRules(const std::string& slot);
    void UpdateInterPlacement(const std::string& slot);
    bool ShowInterstitial(const NGA_ShowInterstitial& event);
    void EndInterstitial();
    void OnInterstitialClosed();
    void ShowReturnGameInterstitial();
    void OnReturn();

    // --- Offers against them (NAdLogicOffers.cpp) -----------------------------------------------------------------
    bool _showLevelCompleteInterstitial = false;      // one has come after this won level
    bool _noShowAdGuildShouldLevelCompletea = false;  // or would have, without the film

    void ListenForOffers();
    static bool IsOpenRemoveAdGuide();  // it is still to come
    bool IsCanShowRemoveAdGuild() const;
    bool IsCanShowRemoveNewPack() const;
    static Ref<NGameDialogBase> ShowRemoveAdGuildDialog();
    static void HandleRemoveAdDialog();
};
