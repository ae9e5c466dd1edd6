/*
 * Runs a chest of three cards, of which one is turned for nothing and more for gems or a video. A
 * tapped card sends ChestRewardPicked, and OnCardPicked deals the rewards out to the cards; a
 * payment or a watched video ends in OnPickAll. Both grant through Claim first and animate
 * afterwards, so the flags and _remainingCards run ahead of what is on screen. The payouts are
 * collected until OnClose lets them fly from their cards. Init comes before all this, as it loads
 * the chest and starts listening.
 */
#include "events/rewards/chests/NMainChestOpenDialog.h"

#include "ads/NRvComp.h"
#include "analytics/EconomyRecords.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Text.h"
#include "events/rewards/chests/NChestLogic.h"
#include "runtime/CheckUtils.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"

static constexpr float GEM_COST_FLY_DURATION = 1.2f;  // until the first card that was paid for turns

DESCRIBE(NChestCardItem) {
    FIELD(cpRewardItem);
    FIELD(txtClaimStat);
    HANDLER(OnClaimClicked);
}
DESCRIBE(NMainChestOpenDialog) {
    FIELD(goNotClaimed);
    FIELD(goOneClaimed);
    FIELD(goTwoClaimed);
    FIELD(goAllClaimed);
    FIELD(goBtnClose);
    FIELD(txtTitle);
    FIELD(txtClaimAll);
    FIELD(txtClaimRemaining);
    FIELD(cards);
    HANDLER(PickAll);
    HANDLER(PickRemaining);
    HANDLER(Watch);
}
DESCRIBE(NMainChestOpenDialogOriginalVer) {}

static void OpenSample(const char* name, NChestType type) {
    NUIManager::Instance()->PushDialog<NMainChestOpenDialog>(name)->Init(type, 1);
}
SAMPLE(Main_Chest_Open_Dialog) { OpenSample(name, NChestType::LEVEL); }
SAMPLE(Main_Chest_Open_Dialog, picked) {
    OpenSample(name, NChestType::LEVEL);
    NUIManager::Instance()->GetTop()->sceneObject().GetComponentInChildren<NChestCardItem>()->OnClaimClicked();
}
SAMPLE(Main_Chest_Open_Dialog_Original_Ver) { OpenSample(name, NChestType::CHALLENGE); }

// A card ----------------------------------------------------------------------------------------------------------

void NChestCardItem::Init(int cardIndex, const NChestConfig& chest) {
    _cardIndex = cardIndex;
    _chest = chest;
    PlayAnimation("UI_chest_idle");
}

void NChestCardItem::SetStat(const std::string& textId) { NLocalizeLabel::SetText(txtClaimStat, textId); }

void NChestCardItem::SetClaimed(EClaimedState state, int itemId, int count) {
    // Read before the state changes: a card that already shows its reward while it waits must not
    // be filled a second time when it is claimed.
    const bool isTurned = _claimedState != EClaimedState::NotClaimed;
    PlayAnimation(state == EClaimedState::Claimed       ? "UI_chest_click"
                  : state == EClaimedState::WaitClaimed ? "UI_chest_noclick"
                                                        : "UI_chest_noclick_change");
    // OpenClaimed only chooses the animation for a card that was already face up; from then on it
    // counts as Claimed like the others.
    _claimedState = state == EClaimedState::OpenClaimed ? EClaimedState::Claimed : state;
    if (!isTurned) cpRewardItem->Init(itemId, count, false, true, false);
}

void NChestCardItem::OnClaimClicked() {
    // The card only proposes a reward. It stays NotClaimed until the dialog accepts the pick and
    // calls SetClaimed, so a tap that the dialog turns down changes nothing.
    if (_claimedState == EClaimedState::NotClaimed)
        Send(ChestRewardPicked::Create(NChestLogic::PickOneRewardFromChest(_chest), _cardIndex));
}

// The chest -------------------------------------------------------------------------------------------------------

Ref<NMainChestOpenDialog> NMainChestOpenDialog::Open(NChestType chestType, int chestId) {
    const bool isOlder = NGameRuntime::GameConfig()->LevelChestGainAdType != 1;
    const char* name = isOlder ? "Main_Chest_Open_Dialog_Original_Ver" : "Main_Chest_Open_Dialog";
    const auto dialog = NUIManager::Instance()->PushDialogIfNotExist(name).As<NMainChestOpenDialog>();
    // Init is skipped when the push hands back no dialog of this type, and the caller then gets
    // none.
    if (dialog) dialog->Init(chestType, chestId);
    return dialog;
}

void NMainChestOpenDialog::Init(NChestType chestType, int chestId) {
    _chestType = chestType;
    _chestId = chestId;
    // Has to be loaded before the cards and the prices below, which are filled from it.
    _chest = NChestConfig::CreateChestConfig(chestType, chestId);
    for (const auto& video : sceneObject().GetComponentsInChildren<NRvComp>())
        video->rvType = chestType == NChestType::CHALLENGE ? RvType::challengeChest : RvType::levelChest;
    if (chestType == NChestType::CHALLENGE) NLocalizeLabel::SetText(txtTitle, "TID_CODE_WEEKLY_CH_CHEST_TITLE");
    for (int i = 0; i < static_cast<int>(cards.size()); ++i) cards[i]->Init(i, _chest);
    for (const auto& price : {txtClaimAll, txtClaimRemaining}) price->SetText(NumberText(_chest.GetAllNeedGem));
    goBtnClose->SetActive(false);
    ShowStage(goNotClaimed);
    PlaySound("ui_lv_chest");
    Listen(&NMainChestOpenDialog::OnCardPicked);
    Listen<DoPickAll>([this](const auto& event) { OnPickAll(event.type); });
}

void NMainChestOpenDialog::ShowStage(const Ref<SceneObject>& stage) {
    // With nullptr no stage matches, so all four are hidden; OnPickAll uses that while the cards
    // turn.
    for (const auto& each : {goNotClaimed, goOneClaimed, goTwoClaimed, goAllClaimed}) each->SetActive(each == stage);
}

void NMainChestOpenDialog::Turn(int card, EClaimedState state) {
    cards[card]->SetClaimed(state, _chest.GetIdByIndex(_slots[card]), _chest.GetNumByIndex(_slots[card]));
}

// They are the player's at once, however long they take to turn.
void NMainChestOpenDialog::Claim(const std::vector<int>& taken) {
    const auto logic = NGameRuntime::GetLogic<NChestLogic>();
    // Cards are claimed one by one, so that each payout is stored with the card it will fly from.
    // For a level chest the first claim moves the chain on, and the later ones count as further
    // cards of the same chest.
    for (const int card : taken) {
        const int item = _chest.GetIdByIndex(_slots[card]), count = _chest.GetNumByIndex(_slots[card]);
        _pickedRewards[item] += count;
        // `taken` must not be _remainingCards itself, since this would shorten the list while the
        // loop walks through it.
        std::erase(_remainingCards, card);
        for (const Payout& payout : logic->ClaimRewards(_chestType, _chestId, {{item, count}}))
            _payouts.emplace_back(card, payout);
    }
}

void NMainChestOpenDialog::OnCardPicked(const ChestRewardPicked& event) {
    // Only the first pick counts, and none while a video runs or after the rest was taken, so the
    // rewards are dealt out once.
    if (_hasPickedOne || _pickedAll || _isWatching) return;
    _hasPickedOne = true;
    const int card = event.cardIndex;
    // Gives the drawn reward to the tapped card and the others, in order, to the remaining ones.
    // With reward 2 drawn on card 0, the slots become 2, 0, 1; with reward 0 on card 1 they become
    // 1, 0, 2.
    for (int other = 0, slot = 0; other < NChestConfig::IdCount; ++other) {
        if (slot == event.rewardIdx) ++slot;
        _slots[other] = other == card ? event.rewardIdx : slot++;
    }
    Claim({card});
    // Copied while only the free card is in it; later claims add to _pickedRewards, and the report
    // needs both.
    _freeReward = _pickedRewards;
    cards[card]->SetStat("TID_CODE_SELECTED");
    Turn(card, EClaimedState::Claimed);
    // Claim has already taken out the picked card, so this turns just the others, to show what
    // more could be had.
    for (const int other : _remainingCards) Turn(other, EClaimedState::WaitClaimed);
    PlaySound("ui_lv_chest_card");
    ShowStage(goOneClaimed);
    goBtnClose->SetActive(true);
}

// More cards ------------------------------------------------------------------------------------------------------

void NMainChestOpenDialog::Pay(const Text& button) {
    if (_pickedAll || _isWatching) return;
    // No gems are taken here. NChestLogic charges the price and answers with DoPickAll, which
    // brings the flow to OnPickAll; without enough gems no answer comes and the buttons stay
    // usable.
    Send(PickAllChestByGem::Create(_chestType, _chestId, button.transform().Position()));
}

void NMainChestOpenDialog::Watch() {
    // The exchange marks the video as running in the same step as it asks, so a second tap is
    // dropped. The callback clears the mark whether or not there is a reward, or the dialog could
    // no longer be closed.
    if (_pickedAll || std::exchange(_isWatching, true)) return;
    const auto type = _chestType == NChestType::CHALLENGE ? RvType::challengeChest : RvType::levelChest;
    GameUtils::WatchVideo(type, Bind(this, [this](bool isRewarded) {
                              _isWatching = false;
                              if (isRewarded) OnPickAll("video");
                          }));
}

void NMainChestOpenDialog::OnPickAll(const std::string& type) {
    // Stays set from here on, so a late DoPickAll or video reward can't grant the cards twice.
    if (std::exchange(_pickedAll, true)) return;
    _hasWatched = type == "video";
    _gemCost = _hasWatched ? 0 : _chest.GetAllNeedGem;
    // After a free pick, a video may bring just one more card, depending on DoesVideoTakeAll. With
    // cards 0 and 2 left, resize keeps card 0.
    const bool isOneMore = _hasPickedOne && _hasWatched && !DoesVideoTakeAll();
    // A copy, because Claim erases from _remainingCards.
    auto taken = _remainingCards;
    if (isOneMore) taken.resize(1);
    Claim(taken);
    ShowStage(nullptr);
    goBtnClose->SetActive(false);
    _isPlayingCardAnimation = true;

    // After a free pick these cards already lie face up and only change their look; without one
    // they are turned for the first time.
    const auto state = _hasPickedOne ? EClaimedState::OpenClaimed : EClaimedState::Claimed;
    // Cards paid with gems wait for the gems to fly. Two of them turn after 1.2 and 1.3 seconds,
    // and the closing stage comes at 1.7; a single card from a video turns after 0.1, with the
    // stage at 0.5.
    float after = _hasWatched ? 0.1f : GEM_COST_FLY_DURATION;
    for (const int card : taken) {
        BehaviourExt::Delay(*this, after, [this, card, state] {
            cards[card]->SetStat("TID_CODE_COLLECTED");
            Turn(card, state);
            PlaySound("ui_lv_chest_card");
        });
        after += 0.1f;
    }
    BehaviourExt::Delay(*this, after + 0.3f, [this, isOneMore] {
        _isPlayingCardAnimation = false;
        ShowStage(isOneMore ? goTwoClaimed : goAllClaimed);
        goBtnClose->SetActive(true);
    });
}

// The end ---------------------------------------------------------------------------------------------------------

void NMainChestOpenDialog::OnClose() {
    // Closing waits for the cards and the video, as their delayed steps still work on this dialog.
    if (_isPlayingCardAnimation || _isWatching) return;
    SendBi();
    float after = 0;
    // The exchange empties the list, so no payout flies twice. They leave 0.15 seconds apart: at
    // 0, 0.15 and 0.3 for three.
    for (const auto& [card, payout] : std::exchange(_payouts, {})) {
        payout.FlyFrom(cards[card]->transform().Position(), {.after = after});
        after += 0.15f;
    }
    CloseDialog();
}

void NMainChestOpenDialog::SendBi() {
    const std::string type = _chestType == NChestType::CHALLENGE ? "weekly_challenge" : "level";
    // Gems from cards are granted as delayed and don't count in GetGems until they have flown, so
    // both parts are added for the balance after the chest.
    const long long gems = NGameRuntime::UserData()->GetGems() + NGameRuntime::UserData()->GetGemsDelay();
    NEventManager::Instance()->Send(NGB_SendLevelChestOpenBi{.chestType = type,
                                                             .chestId = _chestId,
                                                             .pickedFree = _hasPickedOne,
                                                             .usedGem = _gemCost > 0,
                                                             .watchedRV = _hasWatched,
                                                             .gemCost = _gemCost,
                                                             .gemAfter = gems,
                                                             .freeRewards = _freeReward,
                                                             .totalRewards = _pickedRewards});
    // Names only the last step: a free pick followed by a payment is reported as "gem", while the
    // record above tells of both.
    NEventManager::Instance()->Send(NGB_SendChestOpenBi{.chestType = type,
                                                        .chestId = _chestId,
                                                        .openType = !_pickedAll   ? "free"
                                                                    : _hasWatched ? "video"
                                                                                  : "gem",
                                                        .gemCost = _gemCost,
                                                        .gemAfter = gems,
                                                        .rewards = _pickedRewards});
}
