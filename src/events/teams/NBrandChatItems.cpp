/*
 * Fills the rows of the team chat and handles presses on them: words, requests for hearts and
 * gifts of the season pass. SetData comes first and stores the message in the base; the rest of a
 * row reads it through Message(). Rows are filled again with other messages, so SetData has to
 * reset whatever the former one left behind. Results that concern the whole list go out as events,
 * while a claimed gift is booked in the user data right in the reply.
 */
#include "events/teams/NBrandChatItems.h"

#include <algorithm>

#include "core/text/TimeTextUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/web/Network.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/framework/NEventHelper.h"
#include "events/teams/BrandEvents.h"
#include "events/teams/NBrandHelper.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "userdata/NUserData.h"
#include "userdata/Payout.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/queries/Events.h"
#include "userdata/rewards/NProfileData.h"
#include "userdata/teams/NBrandData.h"

// A template may lack either of these, so both are tested before use.
DESCRIBE(NBrandChatItemBase) {
    OPTIONAL_FIELD(face);
    OPTIONAL_FIELD(txtContent);
}
DESCRIBE(NBrandChatItem) {
    FIELD(txtTime);
    OPTIONAL_FIELD(goDeleteButton);
    HANDLER(OnShowDelete);
    HANDLER(OnDelete);
}
DESCRIBE(NBrandChatItemSupport) {
    FIELD(progressBar);
    FIELD(txtTitle);
    FIELD(txtHelpNum);
    OPTIONAL_FIELD(btnHelp);
    OPTIONAL_FIELD(btnHelpGray);
    OPTIONAL_FIELD(goTips);
    HANDLER(OnHelp);
    HANDLER(OnTips);
}
DESCRIBE(NBrandChatItemBattlePass) {
    FIELD(txtDesc);
    FIELD(txtItem);
    FIELD(txtRewardNum);
    FIELD(reward);
    FIELD(claim);
    FIELD(imgBg);
    FIELD(payIcon);
    HANDLER(OnClaim);
}

void NBrandChatItemBase::SetData(const BrandChatDisplayInfo& message) {
    _chatInfo = message.chatInfo;
    if (txtContent) txtContent->SetText(_chatInfo.Content());
    if (!face) return;
    // Of whom nothing is known yet stands under his id.
    const auto& profile = NGameRuntime::UserData()->profileData();
    // The fallback puts the id in the place of the name too and takes the default icon and frame,
    // so the face can be shown before the member's data has come.
    const auto member =
        NBrandHelper::GetChatMemberInfo(_chatInfo.user_id)
            .value_or(NBrandMemberInfoSimple{_chatInfo.user_id, _chatInfo.user_id, NumberText(profile.defalutIconId()),
                                             NumberText(profile.DefaultFrameId())});
    _name = member.nick_name;
    face->Show(member);
}

// --- Words ----------------------------------------------------------------------------------------------------------

void NBrandChatItem::SetData(const BrandChatDisplayInfo& message) {
    NBrandChatItemBase::SetData(message);
    // The row may have been left with an open button by its former message.
    if (goDeleteButton) goDeleteButton->SetActive(false);
    // A message can seem to come from the future when the clocks differ a little. The age is then
    // taken as 0 and not as a negative time.
    const long long age = NTimeUtils::StableServerTime() - Message().create_time;
    GameUtils::GetFormattedTimeForBrandChat(*txtTime, static_cast<int>(std::max(age, 0LL)));
}

void NBrandChatItem::OnShowDelete() {
    if (goDeleteButton) goDeleteButton->SetActive(!goDeleteButton->IsActiveSelf());
}

// The event carries a pointer to this row's own message, which the next SetData overwrites.
void NBrandChatItem::OnDelete() { Send(BrandSetMsgInvisible::Create(&Message())); }

// A touch elsewhere takes the button away.
void NBrandChatItem::OnUpdate() {
    // Only the first finger counts, and below only the moment it goes down. A touch inside the row
    // is left to the row's own handlers.
    if (!goDeleteButton || !goDeleteButton->IsActiveSelf() || Input::touches.empty()) return;
    const Touch& touch = Input::touches.front();
    const Vector2 at = PixelsToWorld(Camera::MainView(), touch.position);
    if (touch.phase == TouchPhase::Began && !sceneObject().FindRect()->WorldBounds().Contains(at))
        goDeleteButton->SetActive(false);
}

// --- Help -----------------------------------------------------------------------------------------------------------

void NBrandChatItemSupport::SetData(const BrandChatDisplayInfo& message) {
    // Has to be compared before the base overwrites Message(). The answer decides below whether
    // the bar glides or jumps.
    const bool isAnother = message.chatInfo.global_seq_id != Message().global_seq_id;
    NBrandChatItemBase::SetData(message);
    _request = Message().GetSupportInfo().value_or(NBrandChatSupportInfo());
    _request.Refresh();
    NLocalizeLabel::SetText(txtTitle, goTips ? "TID_CODE_BRAND_ENERGY_ASKED" : "TID_CODE_BRAND_ENERGY_NEEDED",
                            WriterName());
    ShowProgress(_request.cur_progress, _request.is_supported);
    // For the same message the bar keeps its value and OnUpdate moves it to the new goal. A row
    // that now shows another request jumps there at once and drops the tip of the former one.
    if (!isAnother) return;
    progressBar->SetValue(static_cast<float>(_request.cur_progress));
    if (goTips) goTips->Clear();
}

void NBrandChatItemSupport::ShowProgress(int progress, bool isHelped) {
    _request.cur_progress = progress;
    // At least 1, so that a request with a maximum of 0 doesn't leave the bar with an empty range.
    progressBar->maxValue = static_cast<float>(std::max(_request.max_progress, 1));
    txtHelpNum->SetText(Format("{0}/{1}", progress, _request.max_progress));
    if (btnHelp) btnHelp->SetActive(!isHelped);
    if (btnHelpGray) btnHelpGray->SetActive(isHelped);
}

void NBrandChatItemSupport::OnUpdate() {
    // From 3 to 5 hearts the bar takes one second. When what is left is no more than one step, it
    // is set to the goal exactly; otherwise it could swing around the goal, and the comparison
    // with 0 might never end the movement.
    constexpr float speed = 2;  // hearts a second
    const auto goal = static_cast<float>(_request.cur_progress);
    const float left = goal - progressBar->GetValue(), step = speed * Time::delta;
    if (left != 0)
        progressBar->SetValue(std::abs(left) <= step ? goal : progressBar->GetValue() + std::copysign(step, left));
}

// What the servers make of it comes with HelpStateUpdate.
void NBrandChatItemSupport::OnHelp() {
    if (BrandInput::IsOffline()) return;
    // Shown before the servers answer: 3/5 turns into 4/5 and the button goes grey, which also
    // keeps the player from helping twice. The minimum holds a full request at 5/5.
    ShowProgress(std::min(_request.cur_progress + 1, _request.max_progress), true);
    Send(HelpSupport::Create(&Message()));
}

void NBrandChatItemSupport::OnTips() {
    if (!goTips) return;
    // A second press closes the tip.
    if (goTips->IsActive()) return goTips->Hide();
    goTips->SetDescription(
        GameUtils::Localization("TID_CODE_BRAND_ENERGY_STORE", NGameRuntime::GameConfig()->BrandEnergyLimit));
    goTips->SetWorldPos(btnHelp->transform().Position());
    goTips->Show();
}

// --- Gifts ----------------------------------------------------------------------------------------------------------

static TableRow<NTableBattlePass> PassOf(TableRow<NTableEvent> event) {
    const auto pass = NTableManager::GetBattlePassByID(NGameTableTools::EventParamId(event));
    if (!pass) LogError("the event {0} has no season pass", event ? event->Id : 0);
    return pass;
}

void NBrandChatItemBattlePass::SetData(const BrandChatDisplayInfo& message) {
    NBrandChatItemBase::SetData(message);
    const auto event = NTableManager::GetEventByID(Message().battle_pass_gift->battle_pass_id);
    const auto pass = PassOf(event);
    if (!pass) return;
    // Pictures are looked up in the event's own bundle, so their path is built only once that is
    // ready. Until then both overrides are set to empty, which also replaces the path a reused row
    // had from another season.
    const std::string folder =
        NBattlePassHelper::IsResourceReady(event->ResName) ? NEventHelper::GetBundlePath(event->Id) + "/Icon/" : "";
    imgBg->SetOverrideSprite(folder.empty() ? "" : folder + pass->GemSendChatPic);
    payIcon->SetOverrideSprite(folder.empty() ? "" : folder + pass->GemSendChatIcon);
    txtDesc->SetText(GameUtils::Localization("TID_CODE_BATTLE_PASS_GEM_SEND_DESC", WriterName()));
    txtItem->SetText(GameUtils::Localization(pass->PassName));
    txtRewardNum->SetText(NumberText(pass->GemSendNum));
    RefreshReward();
}

void NBrandChatItemBattlePass::RefreshReward() {
    const auto gift = Message().BattlePassInfo();
    const auto& user = *NGameRuntime::UserData();
    // Claimable only while the gift exists, comes from somebody else, has places left and hasn't
    // been taken by this player. With 4 of 5 taken it can still be claimed, with 5 of 5 not. The
    // season's icon stands in whenever the reward is hidden.
    const bool isThere = gift && Message().user_id != user.GetUserId() &&
                         gift->cur_award_times < gift->max_award_times &&
                         !user.battlePassData().CheckClaimed(gift->battle_pass_id, Message().user_id);
    reward->SetActive(isThere);
    claim->SetActive(isThere);
    payIcon->sceneObject().SetActive(!isThere);
}

void NBrandChatItemBattlePass::OnClaim() {
    // One request at a time; the reply clears the flag, whether it succeeded or not.
    if (_claiming) return;
    if (Network::Reachability() == NetworkReachability::None) return GameUtils::Prompt("TID_CODE_NETWORK_ERROR");
    // The season is over. The forced event makes the chat page rebuild its list even without new
    // messages.
    if (NBattlePassHelper::ActivityCountDown() < 1) {
        GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_WRONG");
        return Send(ChatListGot::Create(true));
    }
    auto& pass = NGameRuntime::UserData()->battlePassData();
    // At his limit the player sends no request. The gift is noted as claimed on this side, so
    // RefreshReward takes the button away.
    if (pass.BattlePassGemGetNum() >= NGameRuntime::GameConfig()->BattlePassGemGetNum) {
        GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_MAX");
        pass.AddClaimedUserId(Message().battle_pass_gift->battle_pass_id, Message().user_id);
        return RefreshReward();
    }
    _claiming = true;
    // The gems are the player's also when he doesn't look at the chat any more.
    const auto onReply = [self = Ref<NBrandChatItemBattlePass>(this)](bool ok,
                                                                      const NBrandChatBattlePassGiftResult& result) {
        if (self) self->_claiming = false;
        if (!ok) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        // A refusal changes nothing in the user data. If the row is gone, nobody is told.
        if (result.ErrorCode() != ServerErrCode::OK) return self ? self->OnRefused(result.ErrorCode()) : void();
        // From here on the ids come from the reply and not from Message(), since the row may show
        // another message by now.
        const auto row = PassOf(NTableManager::GetEventByID(result.battle_pass_id));
        if (!row) return;
        auto& record = NGameRuntime::UserData()->battlePassData();
        record.SetBattlePassGemGetNum(record.BattlePassGemGetNum() + 1);
        record.AddClaimedUserId(result.battle_pass_id, result.create_user_id);
        const auto gems = Payout::Grant(ItemType::GEM, row->GemSendNum, "battle_pass_gift");
        // Count, claim and gems are booked above, before this test, so a closed chat costs the
        // player only the animation.
        if (!self) return;
        gems.FlyFrom(self->reward->transform().Position(), {.showsCounter = true});
        // Seconds. The gems start from the reward, which RefreshReward hides, so the refresh waits
        // until they have flown.
        constexpr float flight = 2.3f;
        BehaviourExt::Delay(*self, flight, [self] { self->RefreshReward(); });
    };
    NGameNetwork::Instance()->GuildActivityBrandChatBattlePassGift(
        {NBrandHelper::BrandData().GuildId(), Message().global_seq_id}, onReply);
}

void NBrandChatItemBattlePass::OnRefused(ServerErrCode code) {
    GameUtils::Prompt("TID_CODE_BATTLE_PASS_GEM_GET_WRONG");
    // The gift belongs to a team the player is not in, so its message leaves the list.
    if (code == ServerErrCode::NotInThisGuild) return Send(BrandSetMsgInvisible::Create(&Message()));
    // All places were taken in the meantime. The page raises the count of this gift to its
    // maximum, and the row then no longer offers it.
    if (code == ServerErrCode::ChatGiftReceivedLimit)
        return Send(SetChatBattlePassMaxClaimedNum::Create(Message().global_seq_id, Message().user_id));
    // For any other refusal the chat is asked for again.
    Send(GetChatList::Create(NBrandHelper::latestChatSeqID()));
}
