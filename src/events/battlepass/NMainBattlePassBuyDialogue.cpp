/*
 * Fills the purchase dialog from the rows of the running season, asks for the purchase and swaps
 * the buy button for the sign that the pass is owned. Whether it is owned is not kept here:
 * OnStart reads it from the event data, and later the purchase event brings it. The tiles with
 * reward totals are filled apart from the rest, by pass id, and a tile with a count of zero is
 * hidden along with its frame.
 */
#include "events/battlepass/NMainBattlePassBuyDialogue.h"

#include "core/text/TimeTextUtils.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/battlepass/BattlePassEvents.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/battlepass/NBattlePassLogic.h"
#include "events/battlepass/PassPictures.h"
#include "events/shop/ShopEvents.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/EventTables.h"
#include "tables/ShopTables.h"
#include "ui/PromptEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NMainBattlePassBuyDialogue) {
    FIELD(m_Title);
    FIELD(m_DesText);
    FIELD(m_Tips2Text);
    FIELD(titleTip);
    FIELD(m_BuyButtonText);
    FIELD(m_BuyButtonObj);
    FIELD(m_PassOnObj);
    FIELD(avatar);
    FIELD(avatarFrame);
    FIELD(extraRewardImg);
    FIELD(extraRewardObj);
    FIELD(energyPlane);
    FIELD(refreshCdObj);
    FIELD(gemNumText);
    FIELD(boosterNumText);
    FIELD(unlimitedBoosterNumText);
    FIELD(baseCoinNumText);
    FIELD(petCoinNumText);
    FIELD(chestNumText);
    FIELD(inChestsText);
    FIELD(heartsText);
    FIELD(planesText);
    FIELD(teamGemsText);
    HANDLER(OnBuy);
    HANDLER(OnHelp);
    HANDLER(OnClickExtraHelp);
}

using Helper = NBattlePassHelper;

SAMPLE(Main_Battle_Pass_Buy_Dialog) {
    NBattlePassLogic::BeginSeason(6);
    NEventManager::Instance()->Send(ShowBattlePassBuyDialog::Create("gallery"));
}
SAMPLE(Main_Battle_Pass_Buy_Dialog, bought) {
    NBattlePassLogic::BeginSeason(6);
    // Set before the dialog is asked for, since OnStart reads this flag to choose between the
    // button and the sign.
    Helper::EventData().SetIsBoughtCredit(true);
    NEventManager::Instance()->Send(ShowBattlePassBuyDialog::Create("gallery"));
}

void NMainBattlePassBuyDialogue::OnStart() {
    static constexpr const char* wasOpened = "BattlePassBuyHelpDialogOpened";  // lessons ask for it
    // Written just the first time; later openings find the text and leave the setting alone.
    if (Settings::GetText(wasOpened).empty()) Settings::Set(wasOpened, "true");
    // Both listeners stand before the early return below, so a dialog without its rows still
    // closes when the season ends.
    Listen<BattlePassBuy>([this](const auto&) { ShowBought(true); });
    Listen<BattlePassEnd>([this](const auto&) { OnClose(); });

    const auto pass = Helper::GetBattlePassEntry();
    const auto event = Helper::GetBattlePassEvtEntry();
    // Everything below reads these two rows, so without either of them the texts stay as the
    // template has them.
    if (!pass || !event) return LogError("the pass is sold while there is no season");
    const std::string name = GameUtils::Localization(pass->PassName);
    NLocalizeLabel::SetText(m_Title, pass->PassName);
    NLocalizeLabel::SetText(m_DesText, "TID_UI_BATTLE_PASS_BUY_DES", name);
    NLocalizeLabel::SetText(m_Tips2Text, "TID_CODE_BATTLE_PASS_BUY_TIPS_2", name);
    NLocalizeLabel::SetText(titleTip, "TID_CODE_BATTLE_PASS_BUY_PRICILEGE_EXTRA_DESC",
                            GameUtils::Localization(event->Title));
    ShowPortraitOfPass(avatar, avatarFrame);
    Helper::SetExtraPaidChestUi(pass, extraRewardObj, *extraRewardImg);
    energyPlane->SetActive(HasMorePlanes());
    // The tile about the refresh time belongs to seasons in quest mode; in other modes it is
    // hidden.
    refreshCdObj->SetActive(Helper::GetBattlePassMode() == BattlePassMode::Quest);
    heartsText->SetText("+" + NumberText(pass->EnergyAddNum));
    planesText->SetText("+" + NumberText(pass->EnergyMissileAddNum));
    teamGemsText->SetText("x" + NumberText(pass->GemSendNum));
    // The parent is switched, not the label, so that the whole tile goes when the pass sends no
    // gems.
    teamGemsText->sceneObject().Parent()->SetActive(pass->GemSendNum > 0);
    ShowTotals(pass->Id);
    // Without a pack the button keeps its template text and the rest of the dialog still works;
    // OnBuy then answers a tap with a tip.
    if (const auto pack = Helper::GetBattlePassIapEntry())
        m_BuyButtonText->SetText(NBattlePassData::GetLocalizedPrice(pack));
    else
        LogError("the pass {0} has no price", pass->Id);
    ShowBought(Helper::EventData().isBoughtCredit());
}

void NMainBattlePassBuyDialogue::ShowTotals(int battlePassId) {
    const auto totals = Helper::GetBattlePassTotalItemNum(battlePassId, true);
    // The count just decides whether the tile is seen, while the text comes ready made. That lets
    // the duration below pass its seconds as the count and show them in another form.
    const auto show = [](Text& label, int count, const std::string& text) {
        label.SetText(text);
        label.sceneObject().Parent()->SetActive(count > 0);
    };
    const auto showCount = [&](Text& label, int count) { show(label, count, "x" + NumberText(count)); };
    showCount(*gemNumText, totals.Get(ItemType::GEM, 0));
    showCount(*boosterNumText, totals.Get(ItemType::BOOSTER, 0));
    showCount(*baseCoinNumText, totals.Get(ItemType::COIN, 0));
    showCount(*petCoinNumText, totals.Get(ItemType::PET_COIN, 0));
    showCount(*chestNumText, Helper::GetMultipleRewardChestTotalNum(battlePassId, true));
    const auto inChests = Helper::GetItemNumInChests(battlePassId, true);
    NLocalizeLabel::SetText(inChestsText, "TID_UI_BATTLE_PASS_IN_CHESTS", inChests.Get(ItemType::GEM, 0),
                            inChests.Get(ItemType::BOOSTER, 0));
    // Here the label itself is hidden, not its parent as with the tiles.
    inChestsText->sceneObject().SetActive(!inChests.IsEmpty());
    // Two kinds of unlimited time share one tile, so their seconds are added: 1800 of energy and
    // 3600 of boosters are shown as one duration of 5400 seconds.
    const int seconds = totals.Get(ItemType::UNLIMITED_ENERGY, 0) + totals.Get(ItemType::UNLIMITED_BOOSTER, 0);
    show(*unlimitedBoosterNumText, seconds, GameUtils::UnlimitedEnergyDurationToHMS(seconds));
}

// The button and the sign exclude each other, so both are set on each call, whichever way it goes.
void NMainBattlePassBuyDialogue::ShowBought(bool isBought) {
    m_BuyButtonObj->SetActive(!isBought);
    m_PassOnObj->SetActive(isBought);
}

// The season is checked again at the tap, as the dialog may have been open for a while. A closed
// season and a lacking pack get the same tip. The button doesn't change here but when
// BattlePassBuy arrives, so a purchase that is broken off leaves it in place.
void NMainBattlePassBuyDialogue::OnBuy() {
    const auto pack = Helper::GetBattlePassIapEntry();
    if (Helper::IsActivityOpen() && pack)
        Send(IAP_BuyProduct::Create(pack->Id, slot));
    else
        Send(PromptShowTip::Create("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE"));
}

void NMainBattlePassBuyDialogue::OnHelp() { Helper::PushDialog("Main_Battle_Pass_Buy_Help_Dialog"); }
void NMainBattlePassBuyDialogue::OnClickExtraHelp() { Helper::PushDialog("Main_Battle_Pass_More_Step_Help_Dialog"); }
