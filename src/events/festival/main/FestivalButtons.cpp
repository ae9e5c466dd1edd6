/*
 * Leads from the main screen to a festival: a garland while one is active and loaded, a button for
 * the running one and a button for the announced one. The base class drives both buttons, while
 * the subclasses answer which festival, picture, time text and tag to use; an empty festival id
 * hides the button. Init brings a button up to date after login, a change of state or a load, and
 * news from NResourceManagerEx moves its download bar. A button stays hidden until its first show
 * is recorded, so PlayShowUpAnimation has to send that record before it calls Init.
 */
#include "events/festival/main/FestivalButtons.h"

#include "core/bus/Ask.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/draw/Sprite.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/festival/NFestivalImage.h"
#include "events/festival/pages/FestivalNews.h"
#include "events/festival/pages/FestivalPage.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "resources/downloads/NResourceUpdater.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/NUIManager.h"
#include "userdata/NUserData.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/queries/Festivals.h"

using Helper = NFestivalHelper;

DESCRIBE(FestivalGarland) {}
DESCRIBE(FestivalButton) {
    FIELD(timeLable);
    FIELD(timeNode);
    FIELD(downloadNode);
    FIELD(downloadBar);
    FIELD(imageIcon);
    // A button may go without this clip; PlayShowUpAnimation then shows it with no movement.
    OPTIONAL_FIELD(ShowUpAnimation);
}
DESCRIBE(NFestivalDetailButton) { HANDLER(OnFestivalDetail); }
DESCRIBE(NFestivalNoticeButton) { HANDLER(OnFestivalNotice); }

void FestivalGarland::OnStart() {
    Listen<FestivalStateUpdated>([this](const auto&) { Refresh(); });
    Listen<FestivalResLoadSuccess>([this](const auto&) { Refresh(); });
    Refresh();
}

void FestivalGarland::Refresh() {
    const bool isOn = Helper::FestivalActive() && Helper::IsResourceLoaded();
    // When no festival is on, the sprite is null, and the same null hides the garland below. A
    // picture that can't be found ends the same way.
    const auto picture =
        isOn ? Sprite::Find(NFestivalImage::PathOf(Helper::CurrentRunningFestival(), "garland")) : Ref<Sprite>();
    GetComponent<Image>()->SetSprite(picture);
    sceneObject().SetActive(static_cast<bool>(picture));
}

void FestivalButton::OnStart() {
    Listen<LoginFinished>([this](const auto&) { Init(); });
    Listen<FestivalStateUpdated>([this](const auto&) { Init(); });
    Listen<FestivalResLoadSuccess>([this](const auto&) { Init(); });
    // Both events lead to the same show. If the first has made the button visible, the second
    // finds it active and does nothing.
    Listen<NotifyButtonShowUp>([this](const auto&) { PlayShowUpAnimation(); });
    Listen<FestivalStart>([this](const auto&) { PlayShowUpAnimation(); });
    NResourceManagerEx::Instance().ResourceUpdateChange.Add(
        Bind(this, [this](const NUpdateInfo& task, const std::string&) { OnResourceUpdateChange(task); }));
    NTimerManager::Repeat(*this, 1, [this] { timeLable->SetText(TimeText()); });
    downloadBar->fillAmount = 0;
    Init();
}

void FestivalButton::Init() {
    // Kept even when the button ends up hidden, because download news is matched against it.
    shown = FestivalToShow();
    const auto festival = NTableManager::GetFestivalByID(shown);
    // The row is tested first, since the picture and the level are read from it. With a Level of
    // 5, a player at 4 sees no button and one at 5 does.
    const bool isThere =
        festival && !Picture(*festival).empty() && NGameRuntime::UserData()->GetLevel() >= festival->Level;
    // A festival that could be shown still stays hidden here until its first show has been noted
    // under this button's tag.
    sceneObject().SetActive(isThere && !ShouldAwaitShowUp(shown));
    if (!isThere) return;
    imageIcon->SetSprite(Picture(*festival));
    timeLable->SetText(TimeText());
    CheckState();
}

// --- Its download ---------------------------------------------------------------------------------------------------

void FestivalButton::CheckState() {
    // Raises what is already here to 1, as a part that was there before any news came would
    // otherwise count as 0. The bar itself isn't redrawn; that waits for the next download
    // message.
    if (Helper::IsUIResourceDownloaded()) _uiProgress = 1;
    if (Helper::IsHouseResourceDownloaded()) _houseProgress = 1;
    if (Helper::IsCharacterDownloaded()) _characterProgress = 1;
    const bool isHere = Helper::IsResourceDownloaded();
    timeNode->SetActive(isHere);
    downloadNode->SetActive(!isHere);
}

void FestivalButton::OnResourceUpdateChange(const NUpdateInfo& task) {
    const std::string bundle = task.name.FullName();
    const auto house = NGameTableTools::GetFestivalHouse(shown);
    // The festival's own bundle bears the festival's id as its name. A bundle that is none of the
    // three gives null and leaves the bar alone.
    float* const progress = bundle == shown                                               ? &_uiProgress
                            : house && bundle == NResourceManager::HouseBundle(house->Id) ? &_houseProgress
                            : bundle == NGameConfig::CHARACTER_BUNDLE_NAME                ? &_characterProgress
                                                                                          : nullptr;
    // With no festival shown, an empty bundle name would match the empty id, so that case is
    // turned away too.
    if (shown.empty() || !progress) return;
    *progress = task.Arrived();
    // The weights add up to 1, so the bar is full when all three parts are. With the festival's
    // bundle here, half the house and no characters it stands at 0.4 + 0.2 = 0.6.
    downloadBar->fillAmount = 0.2f * _characterProgress + 0.4f * _uiProgress + 0.4f * _houseProgress;
    // One finished part isn't enough: CheckState puts the time in place of the bar only when the
    // helper says that everything is downloaded.
    if (task.Status == NTaskStatus::Done) CheckState();
}

// --- It comes in ----------------------------------------------------------------------------------------------------

bool FestivalButton::ShouldAwaitShowUp(const std::string& festivalId) const {
    return !NGameRuntime::UserData()->DialogPopupEventData().IsEventDialogPopup(Tag(), festivalId);
}

void FestivalButton::PlayShowUpAnimation() {
    // Runs for a hidden button only, which also keeps the show from playing twice.
    if (sceneObject().IsActiveSelf() || FestivalToShow().empty()) return;
    // The festival is asked for afresh, because shown may be out of date until Init runs. Without
    // this record Init would hide the button again.
    Send(RecordFestivalDialogPopup{.ButtonTag = Tag(), .FestivalId = FestivalToShow()});
    Init();
    // Init may still have hidden the button, or a parent may be inactive. Leaving here, before the
    // protection is switched on, means that it can't stay on for an animation that never starts.
    if (!ShowUpAnimation.clip || !sceneObject().IsActiveInHierarchy()) return;
    LogInfo("<ButtonAnim> {0} Playing Animation {1}!", sceneObject().name, ShowUpAnimation.name);
    Send(EventButtonShowUpStarted{.ActivityTag = Tag()});
    // Switched off again when the animation ends; the two messages belong together.
    Send(NGH_ProtectMainDialogFromInterrupting::Create(true));
    PlayAnimation(ShowUpAnimation.name, [this] {
        Send(NGH_ProtectMainDialogFromInterrupting::Create(false));
        Send(EventButtonShowUpCompleted{.ActivityTag = Tag()});
    });
}

// --- The running one ------------------------------------------------------------------------------------------------

std::string NFestivalDetailButton::FestivalToShow() const {
    // A running festival goes before the last one, which counts only while its extra days are on
    // offer.
    if (const std::string running = Helper::CurrentRunningFestival(); !running.empty()) return running;
    return Helper::ShouldDisplayOvertimeSalePack(true) ? Helper::LatestFestival() : "";
}

std::string NFestivalDetailButton::TimeText() const {
    // No running festival means that the button stands for the extra days, which have a fixed text
    // here instead of a countdown.
    if (Helper::CurrentRunningFestival().empty()) return GameUtils::Localization("TID_CODE_FESTIVAL_OVERTIME");
    return GameUtils::DurationToHMSOrDayUnified(
        std::max(static_cast<int>(Helper::CurrentRunningFestivalLeftSecs()), 0));
}

void NFestivalDetailButton::OnFestivalDetail() {
    if (!NGameRuntime::Instance()->HasLoggedIn()) return GameUtils::Prompt("TID_CODE_FESTIVAL_NEED_NETWORK");
    Send(LoadFesivalResAndDo::Create(
        [](bool isLoaded) {
            if (!isLoaded) return GameUtils::Prompt("TID_UI_FESTIVAL_NOT_DOWNLOAD");
            // Asked again after loading, because the festival may have ended meanwhile. If neither
            // case holds any more, the click does nothing.
            if (!Helper::CurrentRunningFestival().empty())
                FestivalPage::ShowCurrent();
            else if (Helper::ShouldDisplayOvertimeSalePack(true))
                Helper::ShowFestivalOvertimePack(true);
        },
        true));
}

// --- The next one ---------------------------------------------------------------------------------------------------

std::string NFestivalNoticeButton::FestivalToShow() const {
    const std::string festival = IsTrue<IsFestivalPrenoticing>() ? Helper::AnnouncedFestival() : "";
    // A stored 1 under the festival's key hides its notice. With nothing announced the result is
    // empty whatever the setting says.
    return Settings::GetInt(Helper::GetFestivalExpiredKey(festival)) == 1 ? "" : festival;
}

std::string NFestivalNoticeButton::TimeText() const {
    return GameUtils::DurationToHMSOrDayUnified(static_cast<int>(Helper::GetCurFestivalStartCountDown()));
}

void NFestivalNoticeButton::OnFestivalNotice() {
    const auto refuse = [] { GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING"); };
    // A missing download and a failed load give the player the same message.
    if (!Helper::IsResourceDownloaded()) return refuse();
    Send(LoadFesivalResAndDo::Create(
        [refuse](bool isLoaded) {
            if (!isLoaded) return refuse();
            // The cast guards the case that no dialog of this type comes back; then nothing is
            // filled in.
            const auto dialog = NUIManager::Instance()->PushDialogIfNotExist("Main_Festival_Pre_Notice_Dialog");
            if (const auto notice = dialog.As<NMainFestivalPreNoticeDialog>())
                notice->Init(Helper::AnnouncedFestival());
        },
        true));
}
