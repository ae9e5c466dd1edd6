/*
 * Fills a task card from a quest's row, or turns it into a card that counts down to the next task.
 * Show and ShowWait are the two ways in: they switch opposite halves of the same object on and
 * off, and both set the quest and the timed flag that the page reads back later. Finish needs the
 * quest that Show has set, and hands over to Leave, which destroys the object.
 */
#include "events/battlepass/NBattlePassTaskItem.h"

#include <algorithm>

#include "core/scene/LayoutUtils.h"
#include "core/text/StringUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NBattlePassTaskItem) {
    FIELD(task);
    FIELD(wait);
    FIELD(timeGroup);
    FIELD(goFinish);
    FIELD(btnBuy);
    FIELD(ground);
    FIELD(singleIcon);
    FIELD(firstIcon);
    FIELD(secondIcon);
    FIELD(txtDesc);
    FIELD(txtProgress);
    FIELD(txtScore);
    FIELD(txtBuy);
    FIELD(imgProg);
    FIELD(txtCountDown);
    FIELD(txtWait);
    FIELD(flyEffect);
    HANDLER(OnClickBuy);
}

using Helper = NBattlePassHelper;

static const NBattlePassData& Data() { return Helper::EventData(); }
// Plain functions, so that a countdown label can be given the address of one and not just a
// number.
static int TimeForTimed() { return Data().CountDownForTimedTask(); }
static int TimeForNormal() { return Data().CountDownForNormalTask(); }

// The id must have a row in the quest table, as the row is read in the very next step.
void NBattlePassTaskItem::Show(int questId, int progress) {
    quest = NTableManager::GetBattlePassQuestByID(questId);
    timed = quest->Type == "time";
    task->SetActive(true);
    wait->SetActive(false);
    goFinish->SetActive(false);
    timeGroup->SetActive(timed);
    if (timed) txtCountDown->Init(&TimeForTimed, {});
    ground->SetSprite(Sprite::Find(timed ? "Event/pass_common/card_timed" : "Event/pass_common/card"));
    txtScore->SetText(NumberText(quest->Score));
    ShowTarget();
    ShowProgress(progress);
}

void NBattlePassTaskItem::ShowProgress(int progress) {
    // A goal below 1 counts as 1, so the division below can't be by zero. Progress past the goal
    // is cut: 7 of 5 shows as "5 / 5" with a full bar.
    const int goal = std::max<int>(quest->TargetNum, 1), has = std::min(progress, goal);
    txtProgress->SetText(Format("{0} / {1}", has, goal));
    imgProg->SetValue(static_cast<float>(has) / static_cast<float>(goal));
}

void NBattlePassTaskItem::ShowTarget() {
    // A parameter "a;b" gives two words and the pair of icons, a plain "a" gives the single icon.
    // Words after the second are not shown.
    const auto words = Split(quest->TargetParam, ';');
    const bool isPair = words.size() > 1;
    // The path holds the bundle name of the current pass, so the same word can give another
    // picture in another season.
    const auto picture = [](std::string_view word) {
        return Sprite::Find(Format("Event/{0}/Icon/{1}", Helper::GetCurBattlePassBundleName(), word));
    };
    singleIcon->sceneObject().SetActive(!isPair);
    firstIcon->sceneObject().SetActive(isPair);
    secondIcon->sceneObject().SetActive(isPair);
    (isPair ? firstIcon : singleIcon)->SetSprite(picture(words[0]));
    if (isPair) secondIcon->SetSprite(picture(words[1]));
    NLocalizeLabel::SetText(txtDesc, GameUtils::BattlePassQuestDesc(quest));
}

void NBattlePassTaskItem::ShowWait(bool isTimed) {
    // Without a row questId() gives 0. The page relies on this: no search for a real task finds
    // this card, and the next change sends it away.
    quest = {};
    timed = isTimed;
    task->SetActive(false);
    wait->SetActive(true);
    timeGroup->SetActive(false);
    ground->SetSprite(Sprite::Find("Event/pass_common/card_empty"));
    btnBuy->SetActive(!isTimed);  // holders don't wait for these
    if (const auto pass = Helper::GetBattlePassEntry())
        NLocalizeLabel::SetText(txtBuy, "TID_UI_GET_REWARD_BUY", GameUtils::Localization(pass->PassName));
    txtWait->Init(isTimed ? &TimeForTimed : &TimeForNormal, {});
}

void NBattlePassTaskItem::OnClickBuy() { Send(ShowBattlePassBuyDialog::Create("battlepass")); }

// How it comes and goes ----------------------------------------------------------------------------------------------

void NBattlePassTaskItem::Appear() { PlayAnimation("appear"); }

void NBattlePassTaskItem::MoveTo(Vector2 place) {
    GameUtils::DoAnchoredPosition(*sceneObject().FindRect(), place, 0.5f).Ease(Easing::InOutSine);
}

Routine NBattlePassTaskItem::Finish() {
    // The card may have been laid with older progress, so the bar is filled up before the tick
    // appears.
    ShowProgress(quest->TargetNum);
    ground->SetSprite(Sprite::Find("Event/pass_common/card_done"));
    goFinish->SetActive(true);
    if (const auto clips = goFinish->GetComponent<ClipPlayer>()) clips->Play("main_battle_pass_dialog_Image_duigou");
    co_await Seconds(0.5f);
    // The position is read while the card still exists; the dialog lets a star fly from there and
    // adds the score when it lands.
    Send(PlayAnimFlyCreditIcon{.startPos = flyEffect->transform().Position(), .score = quest->Score});
    co_await Seconds(1.5f);
    co_await Leave();
}

Routine NBattlePassTaskItem::Leave() {
    // What PlayAnimation returns serves as the time to wait, so the object goes after its clip.
    // Nothing may use the card after that.
    co_await Seconds(PlayAnimation("leave"));
    sceneObject().Destroy();
}
