#include "ui/rewards/NMainRewardCommonDialog.h"

#include "analytics/EconomyRecords.h"
#include "core/text/StringUtils.h"
#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/rewards/achievements/AchievementEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/ItemTables.h"
#include "ui/ResourceEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/widgets/Entrance.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NMainRewardCommonDialog) {
    FIELD(elementObj);
    FIELD(elementRoot);
    FIELD(chestRoot);
    FIELD(grid);
    FIELD(title);
    FIELD(content);
    FIELD(titleObj);
    FIELD(commonFx);
    FIELD(beatLevelTwiceFx);
}

using Rewards = NMainRewardCommonDialog::Rewards;
using Counts = NMainRewardCommonDialog::Counts;

SAMPLE(Main_Reward_Common_Dialog) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainRewardCommonDialog>(name);
    dialog->Init(144, {500, 200, 0});
    dialog->ClaimReward("gallery", true, false, "");
}

SAMPLE(Main_Reward_Common_Dialog, many) {
    const auto dialog = NUIManager::Instance()->PushDialog<NMainRewardCommonDialog>(name);
    dialog->Init({144, 203, 302}, "", {}, "TID_UI_GET_REWARD", "", false);
    dialog->ClaimReward("gallery", true, false, "");
}

void NMainRewardCommonDialog::OnWake() {
    ClosedEvent.Add(Bind(this, [this] {
        Send<BattlePassRewardAnimPlayed>();
        Send(AchievementScoreRefresh::Create(true));
    }));
}

// What it shows -------------------------------------------------------------------------------------------------

void NMainRewardCommonDialog::Init(int chestId, const Vector3& chestPosition) {
    _chestId = chestId;
    const auto chest = NTableManager::GetChestByID(chestId);
    if (!chest) LogError("there is no chest {0}", chestId);
    Init(NChestUtils::GenerateChestItems(chestId), NGameTableTools::GetChestAnimation(chestId), chestPosition,
         chest ? chest->Title : "", chest ? chest->Desc : "", false);
}

void NMainRewardCommonDialog::Init(const std::vector<int>& chestIds, const std::string& chestIcon,
                                   const Vector3& chestPosition, const std::string& titleTxt,
                                   const std::string& contentTxt, bool rawTxt) {
    Rewards merged;
    for (const int id : chestIds)
        for (const auto& reward : NChestUtils::GenerateChestItems(id)) {
            const auto known = std::find_if(merged.begin(), merged.end(),
                                            [&](const auto& one) { return one.ItemEntry->Id == reward.ItemEntry->Id; });
            if (known != merged.end())
                known->Count += reward.Count;
            else if (reward.Count >= 1)
                merged.push_back(reward);
        }
    Init(std::move(merged), chestIcon, chestPosition, titleTxt, contentTxt, rawTxt);
}

static bool HasTile(const NChestUtils::NChestRewardItem& reward) {
    ItemType type = ItemType::INVALID;
    ParseEnum(reward.ItemEntry->Type, type);
    return type != ItemType::FURNITURE_GROUP;
}

static bool Write(Text& label, const std::string& text, bool isRaw) {
    if (text.empty()) return false;
    if (isRaw)
        label.SetText(text);
    else
        NLocalizeLabel::SetText(&label, text);
    return true;
}

void NMainRewardCommonDialog::Init(Rewards rewards, const std::string& chestIcon, const Vector3& chestPosition,
                                   const std::string& titleTxt, const std::string& contentTxt, bool rawTxt) {
    _chestRewards = std::move(rewards);
    _itemsObjs.clear();
    for (const auto& reward : _chestRewards) {
        if (!HasTile(reward)) continue;
        auto& tile = NSimpleRewardItemExtension::Create(*elementObj, *elementRoot);
        tile.Init(reward.ItemEntry->Id, reward.Count, false, true, false);
        _itemsObjs.push_back(&tile.sceneObject());
    }
    if (_chestRewards.size() > 6) {
        grid->SetCellSize({180, 192.4f});
        grid->SetConstraint(GridConstraint::Rows, 2);
    }
    elementObj->sceneObject().SetActive(false);

    if (GameUtils::IsConfigStringNull(chestIcon))
        OpenWith(openWithNoChest());
    else
        ShowChest(chestIcon, chestPosition);
    titleObj->SetActive(Write(*title, titleTxt, rawTxt));
    content->sceneObject().SetActive(Write(*content, contentTxt, rawTxt));
}

void NMainRewardCommonDialog::ShowChest(const std::string& chestIcon, const Vector3& from) {
    const bool isDouble = chestIcon == "chest_8" || chestIcon == "chest_9";
    commonFx->SetActive(!isDouble);
    beatLevelTwiceFx->SetActive(isDouble);
    PlaySound("ui_chest_claim");
    const std::string path = "Dialogs/chests/" + chestIcon;
    if (!Template::Exists(path)) return;
    const auto chest = Template::Instantiate(path, &*chestRoot);
    chest->transform().SetLocalPosition({});
    const Vector3 place = chestRoot->transform().Position();
    const Vector3 between{(from.x + place.x) / 2, std::max(from.y, place.y) + 50, place.z};
    chestRoot->transform().SetPosition(from);
    Tween(*chestRoot).Curve(between, place, 0.5f, true).Ease(Easing::InOutSine);
    // The rewards come out of it once it is open.
    if (const auto entrance = elementRoot->GetComponent<Entrance>()) entrance->ComeFrom(*chestRoot, 1);
}

// What the player gets ------------------------------------------------------------------------------------------

void NMainRewardCommonDialog::ClaimReward(const std::string& slot, bool flyReward, bool showReceivingUI,
                                          const std::string& openChestType) {
    payouts.clear();
    for (const auto& reward : _chestRewards)
        payouts.push_back(Payout::Grant(reward.ItemEntry->Id, reward.Count, slot, _chestId));
    _needFlyReward = flyReward;
    _showReceivingUI = showReceivingUI;
    SendChestBI(_chestId, openChestType, RewardListToDict(_chestRewards));
}

void NMainRewardCommonDialog::FlyReward(bool showReceivingUI) {
    if (payouts.empty())
        for (const auto& reward : _chestRewards)
            payouts.push_back(Payout::OfGranted(reward.ItemEntry->Id, reward.Count));
    _needFlyReward = true;
    _showReceivingUI = showReceivingUI;
}

void NMainRewardCommonDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    _canClose = true;
}

void NMainRewardCommonDialog::OnClose() {
    if (!_canClose) return;
    NGameDialogBase::OnClose();
    const Payout::Flight flight{.showsCounter = _showReceivingUI && dialogManager()->GetDialogDepth() != 1};
    size_t tile = 0;
    for (size_t i = 0; _needFlyReward && i < payouts.size(); ++i)
        if (HasTile(_chestRewards[i])) payouts[i].FlyFrom(_itemsObjs[tile++]->transform().Position(), flight);
    payouts.clear();
}

// Chests without a dialog ---------------------------------------------------------------------------------------

Counts NMainRewardCommonDialog::RewardListToDict(const Rewards& rewards) {
    Counts counts;
    for (const auto& reward : rewards) counts[reward.ItemEntry->Id] += reward.Count;
    return counts;
}

void NMainRewardCommonDialog::SendChestBI(int chestId, const std::string& openChestType, const Counts& rewards) {
    if (openChestType.empty()) return;
    NEventManager::Instance()->Send(NGB_SendChestOpenBi{.chestType = openChestType,
                                                        .chestId = chestId,
                                                        .gemAfter = NGameRuntime::UserData()->GetGems(),
                                                        .rewards = rewards});
}

Rewards NMainRewardCommonDialog::SilentOpenChests(const std::vector<int>& chestIds, bool refreshUI,
                                                  const std::string& slot, bool chestBI) {
    Rewards all;
    for (const int id : chestIds) {
        const Rewards rewards = NChestUtils::GenerateChestItems(id);
        for (const auto& reward : rewards) {
            all.push_back(reward);
            ItemType type = ItemType::INVALID;
            ParseEnum(reward.ItemEntry->Type, type);
            if (!refreshUI) NEventManager::Instance()->Send(UserResSyncPause::Create(type));
            NEventManager::Instance()->Send(UserAddItem{
                .item = reward.ItemEntry->Id, .count = reward.Count, .slot = slot, .chestId = reward.fromChestId});
        }
        if (chestBI) SendChestBI(id, slot, RewardListToDict(rewards));
    }
    return all;
}
