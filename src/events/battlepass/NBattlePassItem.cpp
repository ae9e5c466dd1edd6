/*
 * Draws the reward track and turns taps on it into requests. A level's Init passes the reached
 * level down to its tiles; each tile builds its chest's contents and derives its look from the
 * claim record, the reached level and the pass. A tap on a ready tile sends a claim, and the tile
 * redraws itself once the callback confirms it. A tap on one that isn't ready sends words and
 * perhaps a chest to the bubble, which leads on to the purchase when the pass is what is lacking.
 */
#include "events/battlepass/NBattlePassItem.h"

#include "core/scene/LayoutUtils.h"
#include "core/text/TimeTextUtils.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NMainChangeNewAvatarDialog.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NBattlePassItemChild) {
    FIELD(reward);
    FIELD(chest);
    FIELD(ready);
    FIELD(taken);
    FIELD(check);
    OPTIONAL_FIELD(locked);
    FIELD(btnClaim);
    HANDLER(OnClaim);
    HANDLER(OnBg);
}
DESCRIBE(NBattlePassItem) {
    FIELD(childs);
    FIELD(rewardLevelLabel);
    FIELD(rewardImage);
    FIELD(rewardLockImage);
}
DESCRIBE(NBattlePassBubble) {
    FIELD(btnWatch);
    HANDLER(OnDetail);
}

using Helper = NBattlePassHelper;

// The reference is const, so the tiles can read the season but not change it; claims go out as
// events.
static const NBattlePassData& Data() { return Helper::EventData(); }
static bool HasQuests() { return Helper::GetBattlePassMode() == BattlePassMode::Quest; }

// A reward -----------------------------------------------------------------------------------------------------------

bool NBattlePassItemChild::IsUsable() const { return isFree || Data().isBoughtCredit(); }

void NBattlePassItemChild::Init(int currentRewardLevel, int level, bool isForAll) {
    // The level and the free flag have to be set first, because the chest lookup and ShowState
    // depend on them.
    rewardLevel = level;
    isFree = isForAll;
    chestId = Helper::GetChestId(Helper::GetBattlePassLevelEntry(Data().battlePassId(), level), isFree);
    rewards = NChestUtils::GenerateChestItems(chestId, Data().IsRewardClaimed(level, isFree));
    // One reward shows as an item and several as a chest; with none, both stay hidden.
    reward->sceneObject().SetActive(rewards.size() == 1);
    chest->sceneObject().SetActive(rewards.size() > 1);
    if (rewards.size() == 1) reward->Init(rewards[0].ItemEntry->Id, rewards[0].Count);
    ShowState(level <= currentRewardLevel);
}

void NBattlePassItemChild::ShowState(bool isReached) {
    const bool isClaimed = Data().IsRewardClaimed(rewardLevel, isFree);
    // A reached reward that needs the pass isn't ready without it: it shows the lock instead of
    // the button, and turns ready when ShowState runs again after the purchase.
    const bool isReady = !isClaimed && isReached && IsUsable();
    check->SetActive(isClaimed);
    taken->SetActive(isClaimed);
    ready->SetActive(isReady);
    btnClaim->SetActive(isReady);
    // How much it is stands above the button.
    reward->sceneObject().FindRect()->SetAnchoredPosition({0, isReady ? 12.f : 0.f});
    // The lock is an optional field, so a tile may lack it.
    if (locked) locked->SetActive(!IsUsable());
    const float opacity = isClaimed ? 0.45f : 1;
    if (const auto group = reward->GetComponent<CanvasGroup>()) group->alpha = opacity;
    chest->color.a = opacity;
    if (rewards.size() > 1) NGameTableTools::ShowChest(chestId, *chest, isClaimed);
}

void NBattlePassItemChild::ShowClaimBtn() {
    // The button is active only on a ready tile, so the others play nothing.
    if (btnClaim->IsActiveSelf()) btnClaim->GetComponent<ClipPlayer>()->Play("Main_Battle_Pass_button_open");
}

void NBattlePassItemChild::ShowBubble(const std::string& words, bool isDetailed, int shownChest) {
    // The number tells tiles apart: at level 7 the free one is 701 and the paid one 702. A chest
    // id of 0 stands for no chest.
    Send(ShowBattlePassBubble{.trans = &sceneObject(),
                              .showDetail = isDetailed,
                              .desc = words,
                              .chestId = shownChest,
                              .recordChestId = 100 * rewardLevel + (isFree ? 1 : 2)});
}

void NBattlePassItemChild::OnClaim() {
    // An avatar or frame that comes alone gets its own dialog, so the usual reward dialog is
    // turned off for it. Inside a chest of several it is shown with the rest.
    const bool isPortrait = rewards.size() == 1 && (rewards[0].ItemEntry->Type == ItemType::AVATAR ||
                                                    rewards[0].ItemEntry->Type == ItemType::AVATAR_FRAME);
    const auto onClaimed = Bind(this, [this, isPortrait](bool isClaimed) {
        // A refused claim leaves the tile as it was, still ready for another tap.
        if (!isClaimed) return;
        ShowState(true);
        if (isPortrait) NMainChangeNewAvatarDialog::Open(rewards[0].ItemEntry, false);
    });
    Send(ClaimBattlePassReward{
        .rewardLevel = rewardLevel, .isFree = isFree, .showRewardDialog = !isPortrait, .callback = onClaimed});
}

void NBattlePassItemChild::OnBg() {
    const auto pass = Helper::GetBattlePassEntry();
    if (!pass) return;
    // The order decides what a tap means: claim if ready, nothing if already claimed, else
    // explain. By then a usable reward can only be one that isn't reached yet.
    if (btnClaim->IsActiveSelf()) return OnClaim();
    if (Data().IsRewardClaimed(rewardLevel, isFree)) return;
    const bool isChest = rewards.size() > 1;
    if (IsUsable())
        ShowBubble(GameUtils::Localization(HasQuests() ? "TID_CODE_BATTLE_PASS_TIPS_3" : "TID_CODE_BATTLE_PASS_TIPS_2"),
                   false, isChest ? chestId : 0);
    else
        ShowBubble(GameUtils::Localization("TID_CODE_BATTLE_PASS_DESC_TIPS_1", GameUtils::Localization(pass->PassName)),
                   !isChest, isChest ? chestId : 0);
}

// A level -------------------------------------------------------------------------------------------------------------

void NBattlePassItem::Init(int currentRewardLevel, int level) {
    for (size_t i = 0; i < childs.size(); ++i) {
        childs[i]->sceneObject().SetActive(i > 0 || level > 0);
        // A hidden tile isn't initialised and may still hold what an earlier level left in it,
        // which is why ShowClaimBtn skips inactive ones.
        if (i > 0 || level > 0) childs[i]->Init(currentRewardLevel, level, i > 0);
    }
    // With quests the mark carries the score that the level needs, otherwise its number.
    rewardLevelLabel->SetText(HasQuests() ? GameUtils::ToLocalizedString(Helper::GetScoreByLevel(level), "N0")
                                          : NumberText(level));
    ShowReached(level <= currentRewardLevel);
}

void NBattlePassItem::ShowReached(bool isReached) {
    rewardImage->SetActive(isReached);
    rewardLockImage->SetActive(!isReached);
}

void NBattlePassItem::Unlock() {
    ShowReached(true);
    PlayAnimation("Main_Battle_Pass_xin");
}

void NBattlePassItem::ShowClaimBtn() {
    for (const auto& child : childs)
        if (child->sceneObject().IsActiveSelf()) child->ShowClaimBtn();
}

// What tells of it ----------------------------------------------------------------------------------------------------

void NBattlePassBubble::Show(const ShowBattlePassBubble& event) {
    // A second tap on the tile last recorded changes nothing, and without a place to point at
    // there is no bubble.
    if (BubbleIndex == event.recordChestId || !event.trans) return;
    InitReward(event.chestId);
    SetDescription(event.desc);
    btnWatch->SetActive(event.showDetail);
    SetWorldPos(GameUtils::MiddleOf(*event.trans) + Vector3{0, 40, 0}, 80);
    NSimpleRewardBubble::Show();
    BubbleIndex = event.recordChestId;
}

void NBattlePassBubble::OnDetail() {
    Hide();
    Send(::ShowBattlePassBuyDialog::Create("battlepass"));
}
