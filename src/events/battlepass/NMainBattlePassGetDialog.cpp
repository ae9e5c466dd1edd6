/*
 * Leads the buyer through the pages of what the pass brings, one for each tap. OnStart drops the
 * pages that don't apply and chooses the places for the rest, so places and pages share the index
 * held in shown. A tap either starts GoOn, which lays the current picture aside and opens the next
 * page, or closes the dialog after the last. Closing takes away the purchase dialog beneath and
 * shows the extra rewards.
 */
#include "events/battlepass/NMainBattlePassGetDialog.h"

#include "core/scene/LayoutUtils.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/PassPictures.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"

DESCRIBE(NMainBattlePassGetDialog) {
    FIELD(m_AnimationObjs);
    FIELD(energyPlaneAnimation);
    FIELD(refreshCdAnimation);
    FIELD(teamGemsText);
    HANDLER(OnClick);
}

using Helper = NBattlePassHelper;

SAMPLE(Main_Battle_Pass_Get_Dialog) {
    NBattlePassLogic::BeginSeason(38);
    Helper::PushDialog(name);
}

// The last one comes between the others.
static std::vector<float> PlacesFor(size_t count) {
    // The places stand in the order of the pages, not from left to right: with three, the first
    // goes to -400, the second to 400 and the last to the middle.
    if (count == 3) return {-400, 400, 0};
    if (count == 5) return {-410, 410, -185, 185, 0};
    return {-402, 402, -134, 134};
}

void NMainBattlePassGetDialog::OnStart() {
    const auto pass = Helper::GetBattlePassEntry();
    if (pass) {
        NLocalizeLabel::SetText(title, "TID_CODE_BATTLEPASS_PACK_SUCCESS_DESC",
                                GameUtils::Localization(pass->PassName));
        NLocalizeLabel::SetText(teamGemsText, "TID_CODE_BATTLE_PASS_BUY_DONE_4", +pass->GemSendNum);
    }
    // Has to come before the places are chosen, as their number follows from the pages that are
    // left. Without a pass row the page of team gems goes too.
    std::erase_if(m_AnimationObjs, [&](const auto& page) {
        return (page == energyPlaneAnimation && !HasMorePlanes()) ||
               (page == teamGemsText->sceneObject().Parent() && !(pass && pass->GemSendNum > 0)) ||
               (page == refreshCdAnimation && Helper::GetBattlePassMode() != BattlePassMode::Quest);
    });
    places = PlacesFor(m_AnimationObjs.size());
    m_AnimationObjs.front()->SetActive(true);
    // Captures nothing of the dialog, so it can run while that is closing. The purchase dialog is
    // popped before the rewards come up.
    ClosedEvent.Add([] {
        NUIManager::Instance()->PopDialog("Main_Battle_Pass_Buy_Dialog");
        NMainRewardCommonDialog::Show(NGameRuntime::GetLogic<NBattlePassLogic>()->TakeExtraRewards(), {});
    });
}

void NMainBattlePassGetDialog::OnClick() {
    // A second tap during the slide would start another GoOn, and both would raise the index.
    if (isMoving) return;
    if (shown + 1 < m_AnimationObjs.size())
        StartRoutine(GoOn());
    else
        CloseDialog();
}

Routine NMainBattlePassGetDialog::GoOn() {
    isMoving = true;
    const auto page = m_AnimationObjs[shown];
    // Just the picture slides; the page stays where it is and loses its title once the picture has
    // arrived.
    GameUtils::DoAnchoredPosition(*page->Find("Img")->FindRect(), {places[shown], 0}, 0.4f).Ease(Easing::InOutCubic);
    co_await Seconds(0.4f);
    page->Find("title_1")->SetActive(false);
    // The index is raised before the check for the last page, since ShowLast reads it.
    m_AnimationObjs[++shown]->SetActive(true);
    if (shown + 1 == m_AnimationObjs.size()) ShowLast();
    isMoving = false;
}

// It is in its place at once, with its words in the middle.
void NMainBattlePassGetDialog::ShowLast() {
    const auto page = m_AnimationObjs[shown];
    const float x = places[shown];
    page->FindRect()->SetAnchoredPosition({x, 0});
    RectTransform& words = *page->Find("title_1")->FindRect();
    // The page was moved as a whole, so the words are moved back by the same amount: a page at 134
    // gets its words at -134, which puts them in the middle again. Their height stays.
    words.SetAnchoredPosition({-x, words.AnchoredPosition().y});
}
