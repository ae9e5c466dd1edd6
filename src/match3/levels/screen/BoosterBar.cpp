/*
 * Fills the bar with a button for each tool, and runs the dark mask, the hints and the guide page
 * around them. InitBooster has to come first, since the other methods find the buttons through
 * boosterBtnList. The buttons call the bar to raise or lift the mask, and boosterId, which they
 * share with it, tells which tool a tap on the dark puts back. Both that tap and the use on the
 * board end in FinishBooster, which hands over to the button.
 */
#include "match3/levels/screen/BoosterBar.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/story/IntroTargets.h"
#include "home/story/NIntroMask.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/screen/NM3BoosterBtn.h"
#include "match3/view/board/ElementArt.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/FadingGroup.h"

DESCRIBE(BoosterHightlightCfg) {
    FIELD(boosterName);
    OPTIONAL_FIELD(type);
    FIELD(introSteps);
}

DESCRIBE(NM3BoosterGuidPage) {
    FIELD(boosterName);
    FIELD(boosterDesc);
    FIELD(icon);
}

void NM3BoosterGuidPage::Init(TableRow<NTableBooster> entry) {
    NLocalizeLabel::SetText(boosterName, entry->Title);
    NLocalizeLabel::SetText(boosterDesc, entry->UseDesc);
    icon->SetSprite(entry->Resource);
}

DESCRIBE(BoosterBar) {
    FIELD(boosterGrid);
    FIELD(boosterTemplate);
    FIELD(canvas);
    FIELD(mask);
    FIELD(maskArea);
    FIELD(guidPage);
    OPTIONAL_FIELD(introHighlights);
    HANDLER(OnMask);
}

void BoosterBar::InitBooster(bool isEditor) {
    std::vector<TableRow<NTableBooster>> tools;
    // The table also has rows for other places; only ids that begin with "in" become buttons here.
    for (const auto& row : NTableManager::GetBooster().entries())
        if (row.Id.starts_with("in")) tools.push_back(row);
    // The sort is stable, so tools with the same Order keep their order from the table.
    std::ranges::stable_sort(tools, std::ranges::less(), [](const auto& row) { return row->Order; });
    for (const auto& row : tools) {
        auto& made = Template::Copy(boosterTemplate->sceneObject(), boosterGrid.Get());
        made.name = row->Id;
        made.SetActive(true);
        boosterBtnList.push_back(made.GetComponent<NM3BoosterBtn>());
        boosterBtnList.back()->Init(*this, row, isEditor);
        // Comes after Init, because the lessons are matched by the button's own id and may point
        // at its sub-boosters.
        BindLessons(*boosterBtnList.back());
    }
}

// One tool can have several entries, for itself and for its kinds. Two entries for the same target
// share its components, so the steps of the later one replace those of the earlier.
void BoosterBar::BindLessons(NM3BoosterBtn& button) const {
    for (const auto& [booster, type, steps] : introHighlights) {
        if (booster != button.boosterId()) continue;
        auto& target = type == BoosterPositionType::MAIN
                           ? button.sceneObject()
                           : button.GetSubBooster(type == BoosterPositionType::SUB_1 ? 0 : 1);
        GameUtils::GetOrAddComponent<NIntroHighlight>(target).bindIntroSteps = steps;
        auto& lesson = GameUtils::GetOrAddComponent<NIntroTargetButton>(target);
        lesson.bindIntroSteps = steps;
        lesson.isToldByOwner = true;
    }
}

// An unknown id gives an empty Ref, so callers have to test the result.
Ref<NM3BoosterBtn> BoosterBar::GetBoosterBtnById(const std::string& id) const {
    for (const auto& button : boosterBtnList)
        if (button->boosterId() == id) return button;
    return {};
}

// The dark --------------------------------------------------------------------------------------------------------

void BoosterBar::ShowMask(Ref<RectTransform> area) {
    // Set before the fade begins, so the dark never appears with the area of an earlier call. The
    // empty area from SetExpandMask clears the one left by SetBoosterMask.
    mask->TouchableArea = area;
    mask->GetComponent<FadingGroup>()->Show(true);
}

// All but the tool goes behind the board, so that this stays bright.
void BoosterBar::SetBoosterMask() {
    const auto corners = NEraseMapController::Current()->eraseMapBoard().GetMapBoardRect();
    // Corners 0 and 2 lie opposite each other, so their mean is the middle: (0, 0) and (8, 10)
    // give (4, 5).
    maskArea->SetPosition((corners[0] + corners[2]) / 2);
    // The size is set in the area's own units, so the world corners are converted before they are
    // subtracted: local x of -300 and 300 make a width of 600.
    const Vector3 low = maskArea->WorldToLocal(corners[0]), high = maskArea->WorldToLocal(corners[2]);
    maskArea->SetSize({high.x - low.x, high.y - low.y});
    canvas->sortingLayer = SortingLayer::Ground;
    ShowMask(maskArea);
}

void BoosterBar::SetExpandMask() { ShowMask({}); }

void BoosterBar::SetMaskDisable() {
    mask->GetComponent<FadingGroup>()->Show(false);
    BehaviourExt::Delay(*this, 0.2f, [this] {  // until then it would darken the board
        // Another tool may have raised the mask again during the wait; then the canvas has to stay
        // behind the board.
        if (!mask->GetComponent<FadingGroup>()->IsShown()) canvas->sortingLayer = SortingLayer::GameUI;
    });
}

void BoosterBar::OnMask() {
    // Putting a tool back is no mistake, so it is passed as a success and no prompt appears.
    if (!boosterId.empty()) FinishBooster(boosterId, true);
    // On success FinishBooster returns before its own check for hints, so that check is made here.
    // It is skipped when no level is current.
    if (const auto level = NEraseMapController::Current()) level->CheckBoosterHint();
}

// A tool is used --------------------------------------------------------------------------------------------------

static const char* WhyNot(std::string_view boosterId) {
    // The bomb and the shuffle have their own words; all other tools share the last text.
    return boosterId == "in_bomb_set"  ? "TID_CODE_BOMB_INCORRECT_USE"
           : boosterId == "in_shuffle" ? "TID_CODE_SHUFFLE_INCORRECT_USE"
                                       : "TID_CODE_ONE_INCORRECT_USE";
}

// In both cases the button ends its use first. Only a failed use goes on to tell the player why,
// and to look for a hint again.
void BoosterBar::FinishBooster(const std::string& id, bool success) {
    const std::string used = id;  // it may be the one that is emptied now
    if (const auto button = GetBoosterBtnById(used)) button->FinishBooster();
    if (success) return;
    Send(PromptShowTip::Create(WhyNot(used)));
    if (const auto level = NEraseMapController::Current()) level->CheckBoosterHint();
}

void BoosterBar::StopAnimationOfNotHightBooster(const std::string& id) {
    for (const auto& button : boosterBtnList)
        if (button->boosterId() != id) button->StopHintAnimation();
}

void BoosterBar::CleanBoostersHint() {
    for (const auto& button : boosterBtnList) button->ClearBoosterHint();
}

// The entry is read only when the page is to appear; for hiding it is not used.
void BoosterBar::SetBoosterGuidPage(TableRow<NTableBooster> entry, bool enable) {
    auto& page = guidPage->sceneObject();
    if (enable) {
        page.SetActive(false);  // it may still be on its way out
        page.SetActive(true);
        guidPage->Init(entry);
        ElementArt::PlayAnimationIgnoreTimeScale(*page.GetComponent<ClipPlayer>(), "UI_game_booster_guide_appear");
    } else if (page.IsActiveSelf()) {
        // The page is switched off only when the closing clip has ended. One that is already
        // inactive is left alone, so hiding it twice does no harm.
        guidPage->PlayAnimation("UI_game_booster_guide_disappear",
                                Bind(guidPage.Get(), [this] { guidPage->sceneObject().SetActive(false); }));
    }
}
