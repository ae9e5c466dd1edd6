/*
 * Runs the event's button: it is there while a run is open and its table row exists, and a click
 * opens the event's dialog. Changes of the event's state refresh it, and the picture, timer and
 * finish flag are then drawn from the helper's current step and totals.
 */
#include "events/mini/beatlevel/NBeatLevelFlowerIcon.h"

#include <algorithm>

#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/mini/beatlevel/BeatLevelEvents.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "userdata/mini/NBeatLevelData.h"

DESCRIBE(NBeatLevelFlowerIcon) {
    FIELD(icon);
    FIELD(timeNode);
    FIELD(finishFlag);
    HANDLER(OnClick);
}

std::string NBeatLevelFlowerIcon::ActivityTag() const { return NBeatLevelHelper::activityTag; }

bool NBeatLevelFlowerIcon::ShouldShowButton() const {
    return NBeatLevelHelper::IsActivityOpen() && NBeatLevelHelper::GetCurBeatLevelEntry();
}

// The helper's countdown can fall below 0 once the end time has passed.
int NBeatLevelFlowerIcon::GetCountDown() const { return std::max(NBeatLevelHelper::ActivityCountDown(), 0); }

void NBeatLevelFlowerIcon::OnStart() {
    NEventButton::OnStart();
    Listen<BeatLevelProp::State>([this](const auto&) { UpdateUI(); });
}

void NBeatLevelFlowerIcon::UpdateOtherUI() {
    const int step = NBeatLevelHelper::CurrentStep();
    const std::string flower = NBeatLevelHelper::FlowerPicture(step, NBeatLevelHelper::GetBeatLevelTotalCount());
    // Kinds without flowers show the closed chest of the current step.
    icon->SetOverrideSprite(flower.empty() ? NBeatLevelHelper::ChestPicture(step, false) : flower);
    timeNode->SetActive(!NBeatLevelHelper::IsFinished());
    finishFlag->SetActive(NBeatLevelHelper::IsFinished());
}

void NBeatLevelFlowerIcon::OnClick() {
    NBeatLevelHelper::ShowBeatLevelOpenDialog(NBeatLevelHelper::BeatLevelData().beatLevelId(), true);
}
