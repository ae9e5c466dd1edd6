/*
 * Points a hand at the next useful target on the main screen, or switches it off. Events about
 * coins, sliding elements, stories, dialogs and purchases lead to showBeginner, which judges the
 * situation afresh through IsWanted and NextPlace and then moves the object.
 */
#include "home/main/NGuideHand.h"

#include "core/scene/LayoutUtils.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "home/main/MainEvents.h"
#include "home/main/NEraseEnterButton.h"
#include "home/main/NMainDialog.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/NRoomView.h"
#include "home/story/StoryEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/DialogEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NGuideHand) { FIELD(mainDialog); }

void NGuideHand::OnStart() {
    Listen<UserDataProps::Coin>([this](const auto&) { showBeginner(false); });
    // Heard at both ends of a slide, so that the position is measured again when the buttons have
    // come to rest.
    const auto onSlide = [this](const auto&) { showBeginner(mainDialog->HasDecorationShowing()); };
    Listen<NGH_AllMainDialogUiElementAnimationBegin>(onSlide);
    Listen<NGH_AllMainDialogUiElementAnimationCompleted>(onSlide);
    Listen<StoryEnd>([this](const auto&) { showBeginner(false); });
    const auto onDialog = [this](const auto&) { showBeginner(IsStoryRunning()); };
    Listen<DialogPush>(onDialog);
    Listen<DialogPop>(onDialog);
    Listen<MainDecorationBuyWillOpen>([this](const auto&) { showBeginner(true); });
    // After a purchase the hand stays away until another of these events brings it back.
    Listen<MainDecorationBuyWillClose>([this](const auto& event) { showBeginner(event.isBuy); });
}

bool NGuideHand::IsWanted() const {
    const auto config = NGameRuntime::GameConfig();
    const int level = NGameRuntime::UserData()->GetLevel();
    const auto room = mainDialog->GetRoomView();
    // The room is tested first, as there is none before SetRoom. Both level limits are included: 3
    // to 5 means 3, 4 and 5.
    return room && !room->IsDecorationMode() && NUIManager::Instance()->GetDialogDepth() < 2 &&
           NGameRuntime::Feature()->IsBeginnerPointOpen != 0 && config->BeginnerPointStartLv <= level &&
           level <= config->BeginnerPointEndLv;
}

Ref<NFurnitureGroupView> NGuideHand::NextPlace() const {
    const auto room = mainDialog->GetRoomView();
    // With neither kind of place the result is empty, and showBeginner takes the play button.
    if (const auto bought = room->GetDecoratedSelectShowIdInvalidFurGroupView(-1)) return bought;
    return room->GetMoneyEnoughBuyFurGroupViewByItemType(ItemType::COIN);
}

void NGuideHand::showBeginner(bool forceClose) {
    const bool isShown = !forceClose && IsWanted();
    sceneObject().SetActive(isShown);
    if (!isShown) return;
    // Measured in the parent's space, in which the local position is set: a rectangle from (100,
    // 40) to (180, 120) puts the hand at (140, 80).
    const Transform& layer = sceneObject().Parent()->transform();
    const auto place = NextPlace();
    const Rect target =
        place ? place->GetIconRect(layer)
              : GameUtils::GetRelativeBoundRect(layer, *mainDialog->PlayButton()->sceneObject().FindRect());
    transform().SetLocalPosition({target.Center().x, target.Center().y, 0});
}
