#pragma once

#include "core/bus/NLogicBase.h"
#include "tables/NTableManager.h"

struct NewFeatureShown;
struct TryPopDialog;

// Tells the player of each feature that has opened, one at a time, when the queue of pop-ups asks. Its button in the
// menu is then marked as new.
class NNewFeatureLogic : public NLogicBase {
    DESCRIBED(NNewFeatureLogic, NLogicBase)

private:
    void registerEvents() override;
    void OnTryPopDialog(const TryPopDialog& event);
    void OnNewFeatureShown(const NewFeatureShown& event);
    void AnnounceAchievements();
    static void MarkShown(const std::string& id);
};
