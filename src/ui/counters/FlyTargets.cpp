/*
 * Gives flying rewards their places to land, with the counts and icons shown there.
 * NBoosterTarget2 writes the count of one booster; NBoosterTargetMoreStep builds on it, fixing the
 * booster and choosing a picture for extra steps or time. On waking, the derived class prepares
 * its id and icon before it lets the base write the count.
 */
#include "ui/counters/FlyTargets.h"

#include "engine/base/Log.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/model/NM3UserData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/ItemTables.h"
#include "ui/widgets/ControlGroup.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Boosters.h"

DESCRIBE(NPlayerIconTarget) {}
DESCRIBE(NFurnitureTarget) {}
DESCRIBE(NPetEnterRoomTarget) {}
DESCRIBE(NBoosterTarget) {}
DESCRIBE(NDailyQuestNotificationTarget) {
    FIELD(closeBtn);
    FIELD(taskBtn);
}
DESCRIBE(NBoosterTarget2) {
    FIELD(boosterId);
    OPTIONAL_FIELD(txtCount);
    FIELD(syncOnWake);
}
DESCRIBE(NBoosterTargetMoreStep) {
    OPTIONAL_FIELD(stepMore);
    OPTIONAL_FIELD(timeMore);
    FIELD(useItemIcon);
}

Ref<SceneObject> NDailyQuestNotificationTarget::GetFlyTarget() {
    // Chosen anew at each call, because which button is active can change; flyTarget is updated
    // along with the result.
    return flyTarget = closeBtn->IsActiveSelf() ? closeBtn : taskBtn;
}

void NBoosterTarget2::OnWake() {
    if (syncOnWake) Sync();
}

void NBoosterTarget2::Sync(int count, const std::function<int(int)>& modify) {
    if (!txtCount) return;
    // A negative count stands for the number the player owns. `modify` is applied to either
    // source: a count of 3 with a function that adds 5 shows 8.
    if (count < 0) count = NGameRuntime::UserData()->m3UserData().GetBoosterCount(boosterId);
    txtCount->SetText(std::to_string(modify ? modify(count) : count));
}

void NBoosterTargetMoreStep::OnWake() {
    // Has to be set first, as both the icon lookup and the count in the base's OnWake go by this
    // id.
    boosterId = "more_step";
    InitIconWithItemConfig();
    NBoosterTarget2::OnWake();
}

void NBoosterTargetMoreStep::InitIconWithItemConfig() {
    const auto item = NGameTableTools::GetBoosterItemCfg(ItemType::BOOSTER, boosterId);
    // Without the flag, the step group or a table row, the icon stays as it is.
    if (!useItemIcon || !stepMore || !item) return;
    stepMore->Root()->SetActive(true);
    stepMore->imgContent->SetSprite(item->Icon);
}

int NBoosterTargetMoreStep::ConfigRestoreStepNum() { return NGameRuntime::GameConfig()->M3BuyStepNum; }

void NBoosterTargetMoreStep::SetMoreSprite(int moreStep, Image& target) {
    // A negative number means the configured one. A number without a picture of its own is logged
    // and gets the picture of MoreStepAdd5.
    if (moreStep < 0) moreStep = ConfigRestoreStepNum();
    const bool isKnown = moreStep == MoreStepAdd5 || moreStep == MoreStepAdd15;
    if (!isKnown) LogError("unknown:{0}", moreStep);
    target.SetSprite(NResourceManagerEx::LoadImageOrRaw(
        Format("Icon/common/icon_booster_step_plus{0}", isKnown ? moreStep : MoreStepAdd5)));
}

void NBoosterTargetMoreStep::Init(NMapMode mode, int moreStep) {
    // Either group may be absent from a template. In a mode other than MOVE and TIME both are
    // hidden, and moreStep matters only to the step group.
    if (stepMore) {
        stepMore->Root()->SetActive(mode == NMapMode::MOVE);
        SetMoreSprite(moreStep, *stepMore->imgContent);
    }
    if (timeMore) timeMore->Root()->SetActive(mode == NMapMode::TIME);
}
