/*
 * Shows one step of the event as a flower or a chest with a drop for each win it takes, all worked
 * out in Init from the step's share of the wins, and passes a tap on to the caller's callback.
 */
#include "events/mini/beatlevel/NFlowerItem.h"

#include <algorithm>

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "userdata/mini/NBeatLevelData.h"

DESCRIBE(NFlowerItem) {
    FIELD(icon);
    FIELD(chest);
    FIELD(box);
    FIELD(fx);
    FIELD(waterGrid);
    FIELD(drop);
    HANDLER(OnClick);
}

void NFlowerItem::Init(int step, std::function<void()> onClick) {
    clicked = std::move(onClick);
    // Wins of earlier steps don't count here and surplus ones are cut off: with 5 wins before a
    // step of 4, 7 wins fill 2 drops and 12 fill 4.
    const int size = NBeatLevelHelper::WinsFor(step), wins = NBeatLevelHelper::BeatLevelData().passNum(),
              water = std::clamp(wins - NBeatLevelHelper::WinsBefore(step), 0, size);
    const bool isDone = water == size;
    const std::string flower = NBeatLevelHelper::FlowerPicture(step, NBeatLevelHelper::WinsBefore(step) + water);
    // An empty name means that the step has no flower, so the chest takes its place and the box
    // stays hidden.
    icon->SetOverrideSprite(flower.empty() ? NBeatLevelHelper::ChestPicture(step, isDone) : flower);
    chest->SetOverrideSprite(NBeatLevelHelper::ChestPicture(step, isDone));
    box->SetActive(!isDone && !flower.empty());
    fx->SetActive(isDone);
    for (int i = 0; i < size; ++i)
        Template::Copy(drop->sceneObject(), &*waterGrid).GetComponent<Image>()->color.a = i < water ? 1 : 0.3f;
    drop->sceneObject().SetActive(false);
    waterGrid->GetComponent<GridLayout>()->SetConstraint(GridConstraint::Columns, std::min(size, MOST_DROPS_IN_A_ROW));
}
