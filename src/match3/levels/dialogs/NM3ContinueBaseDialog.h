#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/levels/dialogs/M3Target.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/NGameDialogBase.h"

// The base of all dialogs that offer to go on when moves or time are out. Whatever the player chooses, `onExit` runs
// once, when the dialog has closed; by then what he bought is there.
class NM3ContinueBaseDialog : public NGameDialogBase {
    DESCRIBED(NM3ContinueBaseDialog, NGameDialogBase)

public:
    virtual void Init(LevelPlay runtime, std::function<void()> onExit);
    virtual void OnPurchase();  // go on for its price
    void OnClose() override;    // give up

protected:
    virtual bool Pay();                 // in gems; false when there are too few
    virtual void PurchaseCallback() {}  // he has paid
    // Closes, then grants what he gets for it, and leaves. Only the first choice counts.
    void GoOn(std::function<void()> grant);
    bool ButtonClickInterval();       // the press comes too soon after the last one
    std::string ContinueKey() const;  // "continue3", for analytics

    std::vector<Ref<M3Target>> targets;  // what is still missing
    Ref<Text> costGem;
    Ref<SceneObject> boosterPlus;  // with what else he gets
    std::vector<Ref<Image>> boosters;

    TableRow<NTableM3TimesPrice> entry;  // what going on costs this time, and brings
    LevelPlay runtimeData;
    std::function<void()> onExit;

private:
    double lastClickTime = 0;
    void InitTargets();
    void InitBoosters();
};
