/*
 * Builds a reminder panel from a template, keeps it hidden, and later swaps it in for the usual
 * content of a dialog. Factory picks the table row, makes the panel beside that content and lets
 * the subclass fill it through OnInit; DoReprompt makes the swap. The subclasses pass their
 * numbers through Shown, which lets a developer replace them in debug mode, where each change runs
 * the same fill again.
 */
#include "match3/levels/dialogs/Reprompt.h"

#include "analytics/LevelRecords.h"
#include "devtools/DebugEvents.h"
#include "devtools/DebugWidgets.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/battlepass/NBattlePassHelper.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "match3/levels/dialogs/NGameContinueHelper.h"
#include "match3/model/NEraseRuntimeData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/BattlePassTables.h"
#include "tables/ConfigTables.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "ui/SoundEvents.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "userdata/NUserData.h"
#include "userdata/battlepass/NBattlePassData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Items.h"
#include "userdata/queries/Switches.h"

DESCRIBE(Reprompt) {}

// A confirmId that finds a row wins over what the play would really lose, and turns debug mode on;
// otherwise the helper chooses the row. The caller gets an empty Ref when there is no row, when
// the template or its component is missing, or when filling fails.
Ref<Reprompt> Reprompt::Factory(const NEraseRuntimeData& play, SceneObject& usual, int confirmId) {
    const auto chosen = NTableManager::GetGameContinueConfirmByID(confirmId);
    const auto row = chosen ? chosen : NGameContinueHelper::GetPromptActivity(play);
    if (!row) return {};
    const auto made = Template::Instantiate(NGameContinueHelper::GetTemplatePath(row), usual.Parent().Get());
    const auto reprompt = made ? made->GetComponent<Reprompt>() : Ref<Reprompt>();
    if (!reprompt) return {};
    made->SetActive(false);
    reprompt->usual = &usual;
    // Has to be set before the first fill, because Shown reads it to decide whether to record the
    // values.
    reprompt->_isDebugMode = static_cast<bool>(chosen);
    // Holds the play by reference. In debug mode the lambda is kept in DebugRefresh, so the play
    // must live as long as the panel can be refreshed.
    const auto fill = [&play, row, reprompt] {
        // Rows of another type than "event" hand over a null event, which OtherEventReprompt takes
        // as the loss of festival currency.
        reprompt->OnInit(play, row->Type == "event" ? NGameContinueHelper::EventOf(row) : nullptr);
    };
    if (chosen) reprompt->DebugRefresh = fill;
    // A panel that can't be filled costs the player only the reminder: the error is logged and
    // reported, the half-filled object goes, and the caller sees the same empty result as when
    // nothing is lost.
    try {
        fill();
        return reprompt;
    } catch (const std::exception& error) {
        Log::Exception(error, made->name);
        NEventManager::Instance()->Send(LogExceptionInfo::Create(error.what(), made->name));
        made->Destroy();
        return {};
    }
}

// Outside debug mode the value passes straight through. In debug mode this relies on Add leaving
// an existing entry alone: if the streak is 5 and a developer typed 9, the refill passes 5 again,
// and 9 must still come back.
int Reprompt::Shown(const char* name, int value) {
    if (!_isDebugMode) return value;
    debugValues.Add(name, value);
    return debugValues.Get(name);
}

// Offers the values that fills have recorded so far. One that belongs to a branch not yet taken,
// such as "points now" while the next pass level is near, has no field until the tool is built
// again.
void Reprompt::BuildDebugDialogTool(DebugWidgets& debugDialog) {
    for (const auto& [name, value] : debugValues)
        debugDialog.AddField(name, NumberText(value), Bind(this, [this, name = name](const std::string& text) {
                                 int number = 0;
                                 // Text that is not a number changes nothing, so the panel keeps
                                 // its last value while someone is typing.
                                 if (!ParseNumber(text, number)) return;
                                 debugValues.Set(name, number);
                                 DebugRefresh();
                             }));
}

bool Reprompt::DoReprompt() {
    if (!usual) return false;
    // The exchange empties the field as it hides the old content, so `usual` also serves as the
    // mark that the swap is still to come. A second call finds it empty and returns false.
    std::exchange(usual, {})->SetActive(false);
    sceneObject().SetActive(true);
    shownAt = Time::now;
    Send(PlaySound::Create(ButtonSound::Open));
    return true;
}

// True for half a second after DoReprompt. Before that shownAt is -1, so even at time 0 the gap is
// 1 and the answer is false.
bool Reprompt::IsNew() const { return Time::now - shownAt < 0.5; }

// "success" means that a reminder was made, not that the player has seen it. The method is static
// so that it can also report an empty Ref.
void Reprompt::SendPlayPopBi(const NEraseRuntimeData& play, const Ref<Reprompt>& reprompt, const std::string& step) {
    NEventManager::Instance()->Send(NGB_PlayPop::Create(play.UUID, reprompt ? "success" : "fail", step));
}

// Things collected ---------------------------------------------------------------------------------------------------

DESCRIBE(OtherEventReprompt) {
    FIELD(icon);
    FIELD(count);
}

// Without an event, and for "house_return", the picture is the currency of the map. An empty
// result tells OnInit to leave the picture of the template as it is.
static std::string PictureOfLoss(const NEraseRuntimeData& play, TableRow<NTableEvent> event) {
    const auto& extra = *play.extraMapData;
    if (!event || event->Type == "house_return") return extra.currencyIcon;
    if (event->Type == "bake_cake")
        return NBakeCakeHelper::HasWonCake(play) ? NBakeCakeHelper::CakePicture(extra.BakeCakeId)
                                                 : "Icon/common/icon_bake_cake";
    if (event->Type == "snack_bar") return NSnackBarHelper::MaterialPicture(extra.SnackBarTarget->Id);
    return "";  // the panel has its own
}

void OtherEventReprompt::OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) {
    if (const std::string picture = PictureOfLoss(play, event); !picture.empty()) icon->SetSprite(picture);
    const bool isOneCake = event && event->Type == "bake_cake" && NBakeCakeHelper::HasWonCake(play);
    // A cake that is won counts as one, whatever was collected for it. Other events ask the helper
    // for their count, and without an event the festival currency of the play is used.
    const int lost = isOneCake ? 1
                     : event   ? NGameContinueHelper::GetEventCollectedCount(event->Type, play)
                               : play.festivalCurrencyCount;
    const int shown = Shown("count", lost);
    // The number appears from 2 on; for a single thing the picture alone is enough.
    count->SetText(shown > 1 ? std::to_string(shown) : "");
}

// The winning streak -------------------------------------------------------------------------------------------------

DESCRIBE(ConstantWinReprompt) {
    FIELD(status1Root);
    FIELD(status2Root);
    FIELD(constWinStatus);
    FIELD(constWinStatusFrom);
    FIELD(constWinStatusTo);
    FIELD(rankImages);
}

// Steps beyond the list take the nearest picture: with 4 pictures, step 6 gives index 3 and step
// -1 gives index 0. The list needs at least one entry, or the upper bound would fall below the
// lower one.
const std::string& ConstantWinReprompt::PictureOf(int step) const {
    return rankImages.at(static_cast<size_t>(std::clamp(step, 0, static_cast<int>(rankImages.size()) - 1)));
}

void ConstantWinReprompt::OnInit(const NEraseRuntimeData&, TableRow<NTableEvent>) {
    const auto& streak = NGameRuntime::UserData()->constantWinData();
    // What a developer changes here is the count of wins; the helper turns it into the step.
    const int step = NConstantWinHelper::GetConstantWinLevel(Shown("streak", streak.constantWinCount()));
    const auto row = NConstantWinHelper::GetConstantWinEntry();
    // The debug values are whole numbers, so the enum goes through int and back.
    const auto type = static_cast<WinType>(Shown("streak type", static_cast<int>(streak.winType())));
    // At step 0 there is nothing lower to fall back to, so the streak is shown as simply ending.
    // The test for the row also guards the reading of ReduceLevel below.
    const bool fallsBack = (type == WinType::REDUCE || type == WinType::REDUCESPECIAL) && step > 0 && row;
    status1Root->SetActive(!fallsBack);
    status2Root->SetActive(fallsBack);
    constWinStatus->SetSprite(PictureOf(step));
    constWinStatusFrom->SetSprite(PictureOf(step));
    if (fallsBack) constWinStatusTo->SetSprite(PictureOf(NConstantWinHelper::GetConstantWinLevel(row->ReduceLevel)));
}

// The battle pass ----------------------------------------------------------------------------------------------------

DESCRIBE(BattlePassReprompt) {
    FIELD(txtDesc);
    FIELD(status1Root);
    FIELD(status2Root);
    FIELD(slrStatus1Progress);
    FIELD(txtStatus1Progress);
    FIELD(itemInfo);
    FIELD(chestInfo);
    FIELD(icon);
    FIELD(status2From);
    FIELD(status2To);
}

// Needs an event row, since its title goes into the text.
void BattlePassReprompt::OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) {
    using Pass = NBattlePassHelper;
    const bool isNearLevel = Shown("next level is near", NGameContinueHelper::BattlePassIsStatus1(play)) != 0;
    status1Root->SetActive(isNearLevel);
    status2Root->SetActive(!isNearLevel);
    NLocalizeLabel::SetText(txtDesc,
                            isNearLevel ? "TID_CODE_CONTINUE_CONFIRM_TIPS_3" : "TID_CODE_CONTINUE_CONFIRM_TIPS_4",
                            GameUtils::Localization(event->Title));
    // The reward shown is that of the level after the current one: a score at level 4 shows level
    // 5. The return leaves the fields of the other, hidden half untouched.
    if (isNearLevel) return ShowReward(Shown("pass level", Pass::GetLevelByScore(Pass::EventData().score()) + 1));
    icon->SetSprite(NGameTableTools::GetItemIcon(NGameTableTools::GetItemIdOfType(ItemType::BATTLE_PASS_CREDIT)));
    // Both numbers come from the same calculation for the same level and mode; only the last
    // argument differs.
    status2From->SetText(std::to_string(Shown("points now", Pass::CalcAddScore(play.levelId, play.gameMode, false))));
    status2To->SetText(
        std::to_string(Shown("points next time", Pass::CalcAddScore(play.levelId, play.gameMode, true))));
}

void BattlePassReprompt::ShowReward(int passLevel) {
    const auto& pass = NBattlePassHelper::EventData();
    const int points = NBattlePassHelper::GetScoreOnThisLevel(passLevel);
    // Shown as if the win were already counted: a level of 30 points reads "30/30" beside a full
    // slider.
    txtStatus1Progress->SetText(Format("{0}/{0}", points));
    slrStatus1Progress->SetValue(1);

    const auto row = NBattlePassHelper::GetBattlePassLevelEntry(pass.battlePassId(), passLevel);
    // Without a row for the level the chest is 0. Otherwise the row has two chests, and whether
    // the credit was bought decides between them.
    const int chest = !row ? 0 : pass.isBoughtCredit() ? row->ChestPaidId : row->ChestFreeId;
    const auto rewards = NChestUtils::GenerateChestItems(chest);
    // A single reward is shown itself, several are shown as a closed chest, and with none both
    // stay hidden.
    itemInfo->sceneObject().SetActive(rewards.size() == 1);
    chestInfo->sceneObject().SetActive(rewards.size() > 1);
    if (rewards.size() == 1) itemInfo->Init(rewards[0].ItemEntry->Id, rewards[0].Count, false, false, false);
    if (rewards.size() > 1) NGameTableTools::ShowCloseChest(chest, *chestInfo, false);
}
