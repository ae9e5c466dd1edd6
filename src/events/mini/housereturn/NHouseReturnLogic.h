#pragma once

#include "core/bus/NLogicBase.h"
#include "events/framework/IEventHandle.h"
#include "events/framework/NActivityHelper.h"
#include "home/main/PopTypes.h"

class NGameDialogBase;
class NRoomData;
struct ShowHouseReturnFurniturePackage;

// A past festival comes back: for some weeks the player furnishes its rooms with its currency, which levels bring. What
// he finishes or keeps by a pack stays his, the others are emptied once he has left them.
class NHouseReturnLogic : public NLogicBase, public IEventHandle {
    DESCRIBED(NHouseReturnLogic, NLogicBase)

public:
    std::string ActivityTag() const override;
    bool IsEventRunning() const override;
    int CurrentEventId() const override;
    void BeginSample() override;

    void OnMainButton();                   // tells of it, or leads into its rooms
    void Return(NGameDialogBase& dialog);  // the player wants to go back there

private:
    void registerEvents() override;
    void ListenForFiles();

    // --- Its run ------------------------------------------------------------------------------------------------
    void Update();
    void Announce();
    void Open(int run, NActivityState state);
    static void ClearRooms();  // of the last run
    void Preload();
    static void NoteReturn(Found<NRoomData> room);
    void GoToRooms();

    // --- Packs --------------------------------------------------------------------------------------------------
    void OfferFurniture(const ShowHouseReturnFurniturePackage& event);
    void OnBought(int packId);

    // --- What pops up at home -----------------------------------------------------------------------------------
    using Dialog = Ref<NGameDialogBase>;
    Dialog PopUp(PopEvent event);
    Dialog WarnOfEnd();
    static Dialog TellOfCurrency();
    static Dialog TellOfLostRooms();
    static Dialog TellOfEnough();
};
