/*
 * Presents rewards as tiles, with or without a chest that flies in, and sends their payouts to the
 * counters on closing. The ways to open it end in one Init, which stores the rewards, makes the
 * tiles and picks the opening. ClaimReward and FlyReward work on that stored list, so they come
 * after Init and before OnClose, which empties the payouts. Rewards and tiles are kept in two
 * lists in the same order, but a reward may have no tile. The static functions at the end also
 * serve chests that are opened without the dialog.
 */
#include "ui/rewards/NMainRewardCommonDialog.h"

#include "analytics/EconomyRecords.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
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
#include "ui/rewards/RewardRow.h"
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
    auto rewards = NChestUtils::GrantChest(144, "gallery");
    NMainRewardCommonDialog::Show(std::move(rewards), {500, 200, 0});
}

SAMPLE(Main_Reward_Common_Dialog, many) {
    auto rewards = NChestUtils::GrantChest(std::vector{144, 203, 302}, "gallery");
    NMainRewardCommonDialog::Show(std::move(rewards), "TID_UI_GET_REWARD", "");
}

void NMainRewardCommonDialog::OnWake() {
    ClosedEvent.Add(Bind(this, [this] {
        Send<BattlePassRewardAnimPlayed>();
        Send(AchievementScoreRefresh::Create(true));
    }));
}

// What it shows -------------------------------------------------------------------------------------------------

static Ref<NMainRewardCommonDialog> OpenFor(const Rewards& granted) {
    // With nothing granted no dialog opens, and Show returns an empty Ref that its caller has to
    // check.
    if (granted.empty()) return {};
    return NUIManager::Instance()->PushDialog<NMainRewardCommonDialog>("Main_Reward_Common_Dialog");
}

Ref<NMainRewardCommonDialog> NMainRewardCommonDialog::Show(Rewards granted, const Vector3& chestPosition) {
    const auto dialog = OpenFor(granted);
    // Read before the list is moved away. front() needs a reward, which an opened dialog
    // guarantees.
    const int chest = dialog ? granted.front().fromChestId : 0;
    if (dialog) dialog->Init(std::move(granted), chest, chestPosition);
    return dialog;
}

Ref<NMainRewardCommonDialog> NMainRewardCommonDialog::Show(Rewards granted, const std::string& title,
                                                           const std::string& content, const std::string& chestIcon,
                                                           const Vector3& chestPosition) {
    const auto dialog = OpenFor(granted);
    if (dialog) dialog->Init(std::move(granted), chestIcon, chestPosition, title, content, false);
    return dialog;
}

void NMainRewardCommonDialog::Init(int chestId, const Vector3& chestPosition) {
    // These items are generated, not granted; ClaimReward can grant this same list later, so the
    // player gets what the tiles show.
    Init(NChestUtils::GenerateChestItems(chestId), chestId, chestPosition);
}

void NMainRewardCommonDialog::Init(Rewards rewards, int chestId, const Vector3& chestPosition) {
    // Kept for the report in ClaimReward. The Init calls that take an icon leave it as it is, 0 in
    // a new dialog.
    _chestId = chestId;
    const auto chest = NTableManager::GetChestByID(chestId);
    if (!chest) LogError("there is no chest {0}", chestId);
    Init(std::move(rewards), NGameTableTools::GetChestAnimation(chestId), chestPosition, chest ? chest->Title : "",
         chest ? chest->Desc : "", false);
}

void NMainRewardCommonDialog::Init(const std::vector<int>& chestIds, const std::string& chestIcon,
                                   const Vector3& chestPosition, const std::string& titleTxt,
                                   const std::string& contentTxt, bool rawTxt) {
    Init(NChestUtils::GenerateChestItems(chestIds), chestIcon, chestPosition, titleTxt, contentTxt, rawTxt);
}

static bool Write(Text& label, const std::string& text, bool isRaw) {
    // The result says whether there is a text; Init switches the label's object on or off with it.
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
    // One payout among several rewards is enough. This is the default; ClaimReward and FlyReward
    // set the flag anew.
    _needFlyReward = std::any_of(_chestRewards.begin(), _chestRewards.end(),
                                 [](const auto& reward) { return static_cast<bool>(reward.payout); });
    _itemsObjs.clear();
    for (const auto& reward : _chestRewards) {
        // Skipped rewards make the tile list shorter: of A, B and C with no tile for B, C has tile
        // 1. OnClose has to skip by the same test.
        if (!RewardRow::HasTile(reward)) continue;
        auto& tile = NSimpleRewardItemExtension::Create(*elementObj, *elementRoot);
        tile.Init(reward.ItemEntry->Id, reward.Count);
        _itemsObjs.push_back(&tile.sceneObject());
    }
    // Seven rewards or more go into two rows; up to six keep the template's layout.
    if (_chestRewards.size() > 6) {
        grid->SetCellSize({180, 192.4f});
        grid->SetConstraint(GridConstraint::Rows, 2);
        // Two rows stand between the title and a chest.
        elementRoot->transform().SetLocalScale({0.75f, 0.75f, 1});
        elementRoot->FindRect()->SetAnchoredPosition({0, 110});
        chestRoot->transform().SetLocalScale({0.7f, 0.7f, 1});
        chestRoot->FindRect()->SetAnchoredPosition({0, -160});
    }
    elementObj->sceneObject().SetActive(false);

    if (GameUtils::IsConfigStringNull(chestIcon)) {
        OpenWith(openWithNoChest());
        PlaySound("ui_open_gift");
    } else {
        ShowChest(chestIcon, chestPosition);
    }
    titleObj->SetActive(Write(*title, titleTxt, rawTxt));
    content->sceneObject().SetActive(Write(*content, contentTxt, rawTxt));
}

void NMainRewardCommonDialog::ShowChest(const std::string& chestIcon, const Vector3& from) {
    const bool isDouble = chestIcon == "chest_8" || chestIcon == "chest_9";
    commonFx->SetActive(!isDouble);
    beatLevelTwiceFx->SetActive(isDouble);
    PlaySound("ui_item_fly");
    BehaviourExt::Delay(*this, 0.44f, [this] { PlaySound("ui_chest_claim"); });  // its chord sounds as the lid opens
    const std::string path = "Dialogs/chests/" + chestIcon;
    // Without a template for this icon no chest flies and the rewards keep their own entrance,
    // though the sound and the effect have started.
    if (!Template::Exists(path)) return;
    const auto chest = Template::Instantiate(path, &*chestRoot);
    chest->transform().SetLocalPosition({});
    // The resting place has to be read before the root jumps to `from`, as the tween leads back to
    // it.
    const Vector3 place = chestRoot->transform().Position();
    // Midway between both and 50 above the higher one: from (500, 200) to (0, -100) the path bends
    // by way of (250, 250).
    const Vector3 between{(from.x + place.x) / 2, std::max(from.y, place.y) + 50, place.z};
    chestRoot->transform().SetPosition(from);
    Tween(*chestRoot).Curve(between, place, 0.5f, true).Ease(Easing::InOutSine);
    // The rewards come out of it once it is open.
    if (const auto entrance = elementRoot->GetComponent<Entrance>()) entrance->ComeFrom(*chestRoot, 1);
}

// What the player gets ------------------------------------------------------------------------------------------

void NMainRewardCommonDialog::ClaimReward(const std::string& slot, bool flyReward, bool showReceivingUI,
                                          const std::string& openChestType) {
    // The grant goes first, since SendChestBI reads the gems when it is called and passes them on
    // as the count after the chest.
    NChestUtils::Grant(_chestRewards, slot);
    _needFlyReward = flyReward;
    _showReceivingUI = showReceivingUI;
    SendChestBI(_chestId, openChestType, RewardListToDict(_chestRewards));
}

void NMainRewardCommonDialog::FlyReward(bool showReceivingUI) {
    // Rewards that already carry a payout keep it; the others get one for what was granted
    // elsewhere.
    for (auto& reward : _chestRewards)
        if (!reward.payout) reward.payout = Payout::OfGranted(reward.ItemEntry->Id, reward.Count);
    _needFlyReward = true;
    _showReceivingUI = showReceivingUI;
}

void NMainRewardCommonDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    // Until now OnClose returns at once, so a tap can't cut the opening short.
    _canClose = true;
}

void NMainRewardCommonDialog::OnClose() {
    if (!_canClose) return;
    NGameDialogBase::OnClose();
    const Payout::Flight flight{.showsCounter = _showReceivingUI && dialogManager()->GetDialogDepth() != 1};
    size_t tile = 0;
    for (auto& reward : _chestRewards) {
        // Each payout leaves its reward, also when it doesn't fly; then it ends with this turn of
        // the loop and its counter follows without a flight.
        const auto payout = std::exchange(reward.payout, {});
        if (_needFlyReward && RewardRow::HasTile(reward))
            payout.FlyFrom(_itemsObjs[tile++]->transform().Position(), flight);
    }
}

// Chests without a dialog ---------------------------------------------------------------------------------------

Counts NMainRewardCommonDialog::RewardListToDict(const Rewards& rewards) {
    Counts counts;
    // Entries of the same item add up: 50 and 20 of item 1 become one entry of 70.
    for (const auto& reward : rewards) counts[reward.ItemEntry->Id] += reward.Count;
    return counts;
}

void NMainRewardCommonDialog::SendChestBI(int chestId, const std::string& openChestType, const Counts& rewards) {
    // An empty type means that this chest is not reported.
    if (openChestType.empty()) return;
    NEventManager::Instance()->Send(NGB_SendChestOpenBi{.chestType = openChestType,
                                                        .chestId = chestId,
                                                        .gemAfter = NGameRuntime::UserData()->GetGems(),
                                                        .rewards = rewards});
}

Rewards NMainRewardCommonDialog::SilentOpenChest(int chestId, const std::string& slot, const std::string& chestType) {
    Rewards rewards = NChestUtils::GrantChest(chestId, slot);
    SendChestBI(chestId, chestType, RewardListToDict(rewards));
    return rewards;
}
