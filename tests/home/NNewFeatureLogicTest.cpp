// New features are announced once, one at a time.
#include "home/main/NNewFeatureLogic.h"
#include "home/main/NewFeatureEvents.h"
#include "home/main/PopEvents.h"
#include "tables/MainTables.h"
#include "ui/GameDialogs.h"

struct NewFeatures : GameDialogs {
    NewFeatures() {
        SetRows("new_feature", {{{"ID", "garden"}, {"UNLOCK_LEVEL", "3"}, {"IS_SHOWED_UI", "1"}},
                                {{"ID", "lake"}, {"UNLOCK_LEVEL", "4"}, {"IS_SHOWED_UI", "1"}, {"EQUAL_LEVEL", "1"}},
                                {{"ID", "squre_tournament"}, {"UNLOCK_LEVEL", "1"}, {"IS_SHOWED_UI", "1"}},
                                {{"ID", "hill"}, {"UNLOCK_LEVEL", "3"}, {"IS_SHOWED_UI", "1"}}});
        StartLogic<NNewFeatureLogic>();
        Note<NewFeatureShown>([](const auto& event) { return event.entry->Id; });
    }
    // What the queue gets for an answer.
    std::string At(int level) {
        user->SetLevel(level);
        std::string answer = "passed ";
        Send(TryPopDialog{.eventType = PopEvent::new_feature,
                          .trigger = [&](Ref<NGameDialogBase> dialog) { answer = dialog ? "" : "none "; }});
        if (const auto top = ui->GetTop()) Wait(1), top->OnClose(), Wait(1);
        return answer + Seen();
    }
};

TEST_F(NewFeatures, AreAnnouncedOnceAndOneAtATime) {
    EXPECT_EQ(At(2), "passed ");
    EXPECT_EQ(At(3), "garden ");
    EXPECT_EQ(At(3), "hill ");
    EXPECT_EQ(At(4), "lake ");
    EXPECT_EQ(At(5), "passed ");
}
