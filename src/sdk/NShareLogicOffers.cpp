// What players are offered to share, and when.
#include <algorithm>

#include "core/bus/Ask.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Md5.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Time.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NPopDialogLogic.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/NIntroManager.h"
#include "home/story/StoryEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "match3/model/NM3UserData.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/NShareLogic.h"
#include "sdk/ShareEvents.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/MainTables.h"
#include "tables/PlayerTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "userdata/NUserData.h"
#include "userdata/sdk/NShareData.h"

// ShowShareDialog is the shared end of the offers wired here; what differs is the row looked up
// and the texts filled in. The table look-ups take an id from the event, and an id without
// furniture or group behind it offers nothing.
void NShareLogic::ListenForOffers() {
    Listen<SharePhoto>([this](const auto& event) { OnSharePhoto(event.id); });
    Listen<NGTP_CloseRoomPhotoDialog>([this](const auto&) { ForgetPhoto(); });
    Listen(&NShareLogic::OnShareAlbumPhoto);
    Listen(&NShareLogic::OnShareRankReward);
    Listen(&NShareLogic::OnShareChallenge);
    Listen<ShareNormal>([this](const auto& event) {
        Offer offer{.row = NTableManager::GetShareByID(event.id), .lines = event.descLines};
        // Only an offer with its own lines gets a photo name. Language "EN", id "x" and user 7
        // give "en_x_pID7.jpg", so the name differs by language, share and player.
        if (!event.descLines.empty())
            offer.photoName = Format("{0}_{1}_pID{2}.jpg", ToLower(NLocalizationManager::Instance()->CurrentLang()),
                                     event.id, NGameRuntime::UserData()->GetUserId());
        ShowShareDialog(offer);
    });
    Listen<ShareM3AllClear>(
        [this](const auto&) { ShowShareDialog({.row = NTableManager::GetShareByID("full_level")}); });
    Listen<ShareM3WinConstant>([this](const auto&) { ShareWinConstant(); });
    // runtimeData is dereferenced without a check, so whoever sends ShareTryM3Win has to fill it
    // in.
    Listen<ShareTryM3Win>([this](const auto& event) { TryTriggerM3Share(*event.runtimeData, event.failedTimes); });
    // Kept for OfferWhenQuiet, which holds back furniture offers as long as this is true.
    Listen<NGH_ProtectMainDialogFromInterrupting>([this](const auto& event) { isHomeProtected = event.protecting; });
    Listen<ObtainFurniture>([this](const auto& event) {
        if (const auto furniture = NTableManager::GetFurnitureByID(event.furnitureId))
            OfferFurniture("get_furniture", furniture->Id, furniture->Title);
    });
    Listen<ObtainFurnitureGroup>([this](const auto& event) {
        if (const auto group = NTableManager::GetFurnitureGroupByID(event.furnitureGroupId))
            OfferFurniture("get_group_furniture", group->Id, group->Title);
    });
}

// --- Photos ---------------------------------------------------------------------------------------------------------

// A room that looks the same has the same picture.
void NShareLogic::OnSharePhoto(const std::string& id) {
    // Without a photo, or with one of zero width, there is nothing to make a texture of, so the
    // event is dropped.
    if (!_photo || _photo->width == 0) return;
    // Made at the first share and reused as long as _shareTex is set, so sharing the same photo
    // again uploads no second texture.
    if (!_shareTex) _shareTex = &Texture::Create("shared room", *_photo);
    const auto house = NGameRuntime::UserData()->ownedHouses().currentHouse();
    const auto room = house ? house->currentRoom() : nullptr;
    // The digest of the room's JSON stands for its look: any change to what ToJson writes gives
    // another name, an unchanged room the same one. Eight hex digits keep it short, as in
    // "3sharepic0a1b2c3d.jpg" for resource version 3.
    const std::string look = Md5(room ? room->ToJson().Print() : "").substr(0, 8);
    ShowShareDialog(
        {.row = NTableManager::GetShareByID(id),
         .photo = &Sprite::Create(*_shareTex),
         .photoName = Format("{0}sharepic{1}.jpg", NGameRuntime::GameConfig()->ShareResourceVersion, look)});
}

void NShareLogic::OnShareAlbumPhoto(const ShareAlbumPhoto& event) {
    static constexpr float withoutPaper = 1.1f;  // a print has a white border
    const auto photo = NTableManager::GetPhotoByID(event.photoId);
    const auto row = NTableManager::GetShareByID("album_photo_share");
    // These checks come before the sound, so a share that is refused stays silent.
    if (!photo || !event.picture || !IsShareUnlocked(row)) return;
    const std::string language = ToLower(NLocalizationManager::Instance()->CurrentLang());
    Send(PlaySound::Create("ui_photo"));
    // The photo's localized title is handed to the slogan as its argument, so both texts follow
    // the current language.
    ShowShareDialog({.row = row,
                     .message = GameUtils::Localization(photo->ShareSloganRes, GameUtils::Localization(photo->Title)),
                     .photo = event.picture,
                     .zoom = withoutPaper,
                     .photoName = Format("{0}_album_photo_share_pID{1}.jpg", language, event.photoId)});
}

void NShareLogic::OnShareRankReward(const ShareRankReward& event) {
    Offer offer{.row = NTableManager::GetShareByID(event.shareId), .onClose = event.callback};
    // The row is tested as well as the text, because its Desc is read below. The raw text becomes
    // the key, while the message is the row's Desc with that text put in.
    if (offer.row && !event.desc.empty()) {
        offer.key = event.desc;
        offer.message = GameUtils::Localization(offer.row->Desc, event.desc);
    }
    ShowShareDialog(offer);
}

// --- Wins -----------------------------------------------------------------------------------------------------------

static int WinsInARow() { return NGameRuntime::UserData()->m3UserData().GetWinCount(); }

// Players who win on and on are asked for it once in a while only.
static bool IsStreakDue() {
    auto& record = NGameRuntime::UserData()->shareData();
    const int now = NTimeUtils::UtcDateTimeToTimeStamp(NTimeUtils::GetLocalNow());
    // With a cooldown of 86400 and a last time of 1000, the answer is false up to 87399 and true
    // from 87400 on.
    if (now < record.lastWinShareTime() + NGameRuntime::GameConfig()->ShareWinConstantCd) return false;
    // A true answer uses up the chance: the time is recorded here, so a second call right after it
    // returns false. Call it only when an offer will surely follow.
    record.SetLastWinShareTime(now);
    return true;
}

// The first row that fits.
void NShareLogic::TryTriggerM3Share(const NEraseRuntimeData& play, int failedTimes) {
    std::vector<TableRow<NTableShare>> rows;
    for (const auto& row : NTableManager::GetShare().entries())
        if (IsShareUnlocked(row)) rows.push_back(row);
    // Lower Order goes first. The sort is stable, so rows of equal Order keep their place in the
    // table and the choice between them does not vary.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->Order; });
    for (const auto& row : rows) {
        int number = -1;  // what is worth telling; -1: nothing
        if (row->Id == "m3_win_constant") {
            // Past the mark only the button is announced and the search goes on to the next rows.
            // With Param 5, the sixth win sends the event, while the fifth may open the dialog
            // itself.
            if (WinsInARow() > row->Param) Send(ShareShowM3WinConstantButton());
            // IsStreakDue has to stand last: it records the time when it says yes, and must not do
            // so for a streak of another length.
            if (WinsInARow() == row->Param && IsStreakDue()) number = WinsInARow();
        } else if (row->Id == "m3_win_challenge_times") {
            if (failedTimes >= row->Param) number = failedTimes;
        } else if (row->Id == "m3_win_few_steps") {
            // For coin and gem goals the moves left are not looked at, so this row never fits
            // them.
            const bool countsMoves = !play.goal.IsCoinGoal() && !play.goal.IsGemGoal();
            // Fewer is better here, unlike in the other rows. With Param 2, a win with 1 move left
            // fits and tells 1, and a win with 3 left does not.
            if (countsMoves && play.successMoveLeft() <= row->Param) number = play.successMoveLeft();
        } else if (row->Id == "m3_win_cost_gems") {
            if (play.gemCost >= row->Param) number = play.gemCost;
        }
        // The test is for below 0 and not for 0, since a win with 0 moves left is worth telling.
        // Rows whose condition failed, and those with an Id not named above, are passed over here.
        if (number < 0) continue;
        // Returning at the first fit keeps one win from opening several dialogs.
        return ShowShareDialog(
            {.row = row, .message = GameUtils::Localization(row->Desc, number), .key = NumberText(number)});
    }
}

// Unlike TryTriggerM3Share, this neither looks at the cooldown nor starts it, and does not ask
// whether the row is unlocked. The number is the streak at the time of the call.
void NShareLogic::ShareWinConstant() {
    const auto row = NTableManager::GetShareByID("m3_win_constant");
    if (!row) return;
    ShowShareDialog(
        {.row = row, .message = GameUtils::Localization(row->Desc, WinsInARow()), .key = NumberText(WinsInARow())});
}

// --- New furniture --------------------------------------------------------------------------------------------------

void NShareLogic::OfferFurniture(std::string_view kind, int id, std::string_view title) {
    for (const auto& row : NTableManager::GetShare().entries()) {
        // A row belongs to a kind by the start of its Id and to one item by its Param, so many
        // rows can share a kind. Neither prefix in use begins with the other, so single pieces and
        // groups don't mix.
        if (!row.Id.starts_with(kind) || row.Param != id || !IsShareUnlocked(row)) continue;
        const std::string name = GameUtils::Localization(title);
        // The offer is passed by value because the routine runs on long after this call and its
        // locals are gone.
        StartRoutine(OfferWhenQuiet({.row = row, .message = GameUtils::Localization(row.Desc, name), .key = name}));
        return;
    }
}

// It has appeared in its room by then. Stories, lessons and what else the player is shown come first; after that nobody
// would know any more what it is about.
Routine NShareLogic::OfferWhenQuiet(Offer offer) {
    static constexpr float toAppear = 1.5f, longest = 10;
    co_await Seconds(toAppear);
    // The top dialog may be missing, which counts as not quiet. The conditions are read afresh at
    // each call, so one lambda serves both the waiting and the check after it.
    const auto isQuiet = [this] {
        const auto top = NUIManager::Instance()->GetTop();
        return top && top->dialogName() == "Main_Dialog" && !isHomeProtected && !IsStoryRunning() &&
               !NIntroManager::Instance()->IsIntroRunning && !NPopDialogLogic::ShowingPopDialog() &&
               !IsTrue<HasDecorationUIShown>() && !IsTrue<IsPlayingAllFinishAnim>();
    };
    // The deadline is fixed when the lambda is made, after the first wait: furniture obtained at
    // second 100 is given up at about 111.5.
    co_await Until([isQuiet, end = Time::now + longest] { return isQuiet() || Time::now >= end; });
    // Until also ends at the deadline, so the state has to be asked again. If the home is still
    // busy, ShareDialogClose goes out with the row's Id although this routine opened no dialog.
    if (isQuiet())
        ShowShareDialog(offer);
    else
        Send(ShareDialogClose::Create(std::string(offer.row->Id)));
}
