#pragma once

#include "core/bus/NLogicBase.h"
#include "events/festival/FestivalEvents.h"

class NGameDialogBase;
struct StoryEnd;
struct TryPopDialog;

// Where the festivals stand. It announces what begins and ends, opens the files of a festival when somebody needs them,
// tells the player of it at home, and leads him into its rooms and out again.
class NFestivalLogic : public NLogicBase {
    DESCRIBED(NFestivalLogic, NLogicBase)

private:
    void registerEvents() override;

    // --- Its state ---------------------------------------------------------------------------------------------------
    // What was announced last: when it ends, the calendar no longer knows it.
    struct Standing {
        std::string festivalId;
        NFestivalState state = NFestivalState::NotYetCome;
        bool isForPlayer = false;  // he has its level
        bool isLonger = false;     // he has bought more days
        bool operator==(const Standing&) const = default;
        bool IsRunning() const { return state == NFestivalState::Running || state == NFestivalState::LocalRunning; }
        bool IsAnnounced() const {
            return state == NFestivalState::PreNotice || state == NFestivalState::LocalPreNotice;
        }
    } _standing;
    static Standing Current();
    void Update();
    static void BelongToRecord(const std::string& festivalId);
    static void RefreshExpiredFestivalInfos();

    // --- Its files ---------------------------------------------------------------------------------------------------
    void ListenForFiles();
    void Load(const std::function<void(bool isLoaded)>& callback, bool showWaiting);
    void Preload(std::function<void()> callback);

    // --- What pops up (NFestivalLogicPops.cpp) -----------------------------------------------------------------------
    using Dialog = Ref<NGameDialogBase>;
    void ListenForPopUps();
    void PopUpWhenLoaded(const TryPopDialog& event, std::function<Dialog()> open);
    void TriggerFestivalDetail(const TryPopDialog& event);
    void TriggerFestivalCurrency(const TryPopDialog& event);
    static Dialog TriggerFestivalEnd();
    static Dialog TriggerFestivalOvertime();
    static Dialog ShowFestivalCurrencyCompleteDialog();

    // --- Its rooms (NFestivalLogicRooms.cpp) -------------------------------------------------------------------------
    void ListenForRooms();
    static Found<NRoomData> GetFestivalInCurRoomData();
    bool MakeCurrent(Found<NRoomData> room);
    static void CheckReservedRooms();
    void OnFestivalOverDlgClosed(const FestivalOverDlgClosed& event);
    void OnFestivalOTPurchased(const FestivalOTPackPurchasedDlgClosed&);
    void OnCheckStory(const FestivalCheckStory&);
    void OnTryShowNewUnlock(const FestivalTryShowNewUnlock&);
    void OnStoryEnd(const StoryEnd& event);
    static Dialog CheckTriggerFesAllRoomFurGroupBuyComplete(const std::string& festivalId);
};
