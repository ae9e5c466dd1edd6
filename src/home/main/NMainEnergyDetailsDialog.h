#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NIapPackItemBase;
class Text;

// The player has no energy for a level, or wants to know about it: how long the next one takes, and a refill for a
// booster or for gems. After that the level begins.
class NMainEnergyDetailsDialog : public NGameDialogBase {
    DESCRIBED(NMainEnergyDetailsDialog, NGameDialogBase)

public:
    void Init(std::function<void()> callback) { _callback = std::move(callback); }  // what follows a refill

private:
    enum class Status { Full, Some, Empty };
    static constexpr const char* refill = "fill_energy";

    Ref<Text> title, desc;
    Ref<SceneObject> fullEnergyIcon, nonFullNonEmptyEnergyIcon, emptyEnergyIcon;
    Ref<Text> energyCount;
    Ref<SceneObject> boosterEnergyRoot, boosterEnergyCheckIcon;
    Ref<Text> boosterEnergyCount;
    Ref<SceneObject> buttonTextGroup, buttonBuyGroup;  // the faces of the button
    Ref<Text> buttonText, buttonBuyText;
    Ref<SceneObject> cdTimeGroup;
    Ref<Text> cdTime;
    Ref<NIapPackItemBase> boosterIapPackageItem;  // hearts for money
    Ref<SceneObject> battlePassAddEnergyButton;
    Ref<Text> battlePassEnergy;  // how many hearts the pass holds
    Status _status{};
    bool _boosterEnergySelected = false;
    std::function<void()> _callback;

    void OnStart() override;
    void OnUpdate() override;
    void UpdateStatus();
    void UpdateButton();
    void UpdateOffers();
    bool HasBooster() const;
    void OnConfirm();
    void OnClose() override;
    void OnCheckFullEnergy();
    void OpenBattlePassDialog();
    bool PayRefill() const;
    void Refill();
};

// While energy is unlimited: how long.
class NMainEnergyUnlimitedDialog : public NGameDialogBase {
    DESCRIBED(NMainEnergyUnlimitedDialog, NGameDialogBase)

private:
    Ref<Text> unlimitedEnergyRemainingTime;
    void OnUpdate() override;
    void OnGo();
};
