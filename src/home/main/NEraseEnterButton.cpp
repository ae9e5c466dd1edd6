/*
 * Keeps the play button's picture, streak flags and event marks in step with the user data and the
 * running events. OnStart ties events to a few refresh methods and runs three of them once, so
 * that the button is right before any event arrives. The refresh methods work from the current
 * state, not from what the event carries, and can be repeated. A running elite tournament takes
 * precedence: streak flags and event marks give way to it. The streak flags in turn keep the
 * tournament mark away through isConstantWinUIVisible, and CheckEventFlagRoot runs after the marks
 * because it reads whether they are active.
 */
#include "home/main/NEraseEnterButton.h"

#include <algorithm>

#include "core/scene/EffectUtils.h"
#include "engine/base/Log.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/framework/ActivityEvents.h"
#include "events/framework/NEventHelper.h"
#include "events/mini/constantwin/ConstantWinEvents.h"
#include "events/mini/constantwin/NConstantWinFlagsUI.h"
#include "events/mini/constantwin/NConstantWinHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/shop/ShopEvents.h"
#include "events/tournaments/NTournamentHelper.h"
#include "events/tournaments/TournamentEvents.h"
#include "events/tournaments/elite/EliteTourStartButton.h"
#include "events/tournaments/elite/NEliteTournamentHelper.h"
#include "home/main/MainButtonEvents.h"
#include "match3/levels/LevelEvents.h"
#include "match3/model/NEraseManager.h"
#include "match3/model/NEraseMapData.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/GameEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/EventTables.h"
#include "tables/ItemTables.h"
#include "tables/LevelTables.h"
#include "tables/MiniEventTables.h"
#include "tables/TournamentTables.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"
#include "userdata/UserDataProps.h"
#include "userdata/framework/NDialogPopupEventData.h"
#include "userdata/mini/NHouseReturnData.h"
#include "userdata/mini/NUserConstantWinData.h"
#include "userdata/queries/Events.h"
#include "userdata/queries/Levels.h"

DESCRIBE(NEraseEnterButton) {
    FIELD(match3BtnImgs);
    FIELD(masterFlag);
    // Optional fields may stay unbound in a layout; Show and the null tests let the button work
    // without them.
    OPTIONAL_FIELD(eliteTourButton);
    OPTIONAL_FIELD(eventFlagRoot);
    OPTIONAL_FIELD(tournamentImageRoot);
    // A layout that binds tournamentImageRoot needs this one too, as UpdateTournamentUI sets its
    // sprite without a test.
    OPTIONAL_FIELD(tournamentImage);
    OPTIONAL_FIELD(festivalPlayMarkGo);
    OPTIONAL_FIELD(commonConstantWinRoot);
    OPTIONAL_FIELD(reduceConstantWinRoot);
    OPTIONAL_FIELD(reskinConstantWinRoot);
    OPTIONAL_FIELD(preclearConstantWinRoot);
    OPTIONAL_FIELD(reduceSpecialConstantWinRoot);
    OPTIONAL_FIELD(common6ConstantWinRoot);
    OPTIONAL_FIELD(commonUITemplate);
    OPTIONAL_FIELD(reduceUITemplate);
    FIELD(hitGuideClip);
    FIELD(hitGuidObj);
    HANDLER(OnMatch3);
}

static NUserData& User() { return *NGameRuntime::UserData(); }
static void Show(const Ref<SceneObject>& object, bool isShown) {
    if (object) object->SetActive(isShown);
}

void NEraseEnterButton::OnStart() {
    // Whatever the layout left active is switched off; GetConstantWinUI turns on the one root that
    // fits when it is first needed.
    SetConstantWinUIInvisable();
    // The festival mark depends on the level as well, through the festival's minimum level and
    // through coin levels, so both are refreshed.
    const auto onLevel = [this](const auto&) {
        UpdateMatch3BtnImg();
        RefreshFestivalPlayMark();
    };
    const auto onFestival = [this](const auto&) { RefreshFestivalPlayMark(); };
    const auto onTournament = [this](const auto&) { UpdateTournamentUI(); };
    Listen<ConstantWinProp::ConstantWinCount>([this](const auto&) { OnConstantWinCount(); });
    Listen<PlayConstantWinTip>([this](const auto& event) {
        // Tested before GetConstantWinUI, because that call switches a root on as a side effect.
        if (NEliteTournamentHelper::IsEventRunning()) return;
        if (const auto flags = GetConstantWinUI()) flags->PlayConstantWinTip(event.index);
    });
    Listen<HideConstantWinTip>([this](const auto& event) {
        if (NEliteTournamentHelper::IsEventRunning()) return;
        if (const auto flags = GetConstantWinUI()) flags->HideConstantWinTip(event.index);
    });
    Listen<UserDataLoaded>([this](const auto&) { UpdateMatch3BtnImg(); });
    Listen<UserDataProps::Level>(onLevel);
    Listen<IAP_PurchaseSuccessFinal>(onLevel);
    Listen<GameToHome>(onLevel);
    Listen<FestivalEnd>(onFestival);
    Listen<FestivalStateUpdated>(onFestival);
    Listen<FestivalStart>(onFestival);
    // Inside the class the bare name means the method; the leading colons pick the event type.
    Listen<::RefreshFestivalPlayMark>(onFestival);
    Listen<FestivalUpdateCurrencyEnoughData>(onFestival);
    Listen<FestivalIapPackageStateChanged>(onFestival);
    Listen<UpdateHouseReturnCurrencyEnoughData>(onFestival);
    Listen<HouseReturnEvents::UpdateState>(onFestival);  // its festival begins and ends without the others' events
    Listen<TournamentUpdateState>(onTournament);
    Listen<ActivityBundleLoaded>(onTournament);
    Listen<StartDialogPopupFinish>(onTournament);
    Listen<EventBase::UpdateState>([this](const auto& event) {
        if (event.activityTag == NGameTableTools::EVENT_TYPE_ELITE_TOURNAMENT) UpdateMatch3BtnImg();
    });
    UpdateMatch3BtnImg();
    RefreshFestivalPlayMark();
    UpdateTournamentUI();
}

void NEraseEnterButton::OnDestroyed() {
    if (tournamentImage) NResourceManagerEx::DestroyRawImageTexture(*tournamentImage);
}

void NEraseEnterButton::OnMatch3() {
    // When the elite button answers true it has used up the tap, and no level is started.
    if (eliteTourButton && eliteTourButton->OnClick()) return;
    PlayNextLevel();
}

// --- The level ------------------------------------------------------------------------------------------------------

void NEraseEnterButton::ShowLevelPicture(int index) {
    // An index that fits no picture, such as -1, turns them all off.
    for (size_t i = 0; i < match3BtnImgs.size(); ++i) match3BtnImgs[i]->SetActive(static_cast<int>(i) == index);
}

void NEraseEnterButton::UpdateMatch3BtnImg() {
    // RefreshState updates the elite button and also tells whether it is waiting; waiting outranks
    // the master flag, the pictures and the streak.
    const bool isWaiting = eliteTourButton && eliteTourButton->RefreshState();
    // A paused elite tournament gives the same look as having finished all levels.
    const bool isMaster = NEraseManager::Instance().IsM3Finished() || NEliteTournamentHelper::IsEventPause();
    masterFlag->SetActive(isMaster && !isWaiting);
    if (isWaiting) {
        Show(eventFlagRoot, false);
        SetConstantWinUIInvisable();
    }
    if (isWaiting || isMaster) return ShowLevelPicture(-1);
    // HardLevel serves as the index into match3BtnImgs: 1 shows the second picture alone. If the
    // level has no table entry, the picture stays as it was.
    if (const auto level = NTableManager::GetM3LevelByID(User().GetLevel())) ShowLevelPicture(level->HardLevel);
}

void NEraseEnterButton::PlayHitGuideAnim() {
    hitGuidObj->SetActive(true);
    PlayAnimation(hitGuideClip.name);
    isHitGuideAnimPlay = true;
}

void NEraseEnterButton::StopPlayHitGuideAnim() {
    GameUtils::ResetAnimation(sceneObject(), hitGuideClip.name);
    hitGuidObj->SetActive(false);
    isHitGuideAnimPlay = false;
}

// --- The winning streak ---------------------------------------------------------------------------------------------

void NEraseEnterButton::OnConstantWinCount() {
    if (NEliteTournamentHelper::IsEventRunning()) return;
    const auto& streak = User().constantWinData();
    if (streak.state() != NUserConstantWinData::State::OPEN) return SetConstantWinUIInvisable();
    // After a loss the flags go by loseWinCount, except in the REDUCE variant, which keeps to its
    // current count.
    const bool isLost = streak.clearWin() && streak.winType() != WinType::REDUCE;
    const int count = isLost ? streak.loseWinCount() : streak.constantWinCount();
    // Counts the steps reached, less one. With steps at 1, 3 and 5 and a count of 4, two are
    // reached and the index is 1. The order of the entries does not matter.
    int index = -1;
    for (const auto& step : NConstantWinHelper::GetConstantWinEntries()) index += step->ConstantWinLevel <= count;
    // Below the first step nothing is switched on, since GetConstantWinUI is not reached.
    if (index < 0) return;
    if (const auto flags = GetConstantWinUI()) flags->ConstantWinCount(index);
}

void NEraseEnterButton::SetConstantWinUIInvisable() {
    for (const auto& root : {commonConstantWinRoot, reduceConstantWinRoot, reskinConstantWinRoot,
                             preclearConstantWinRoot, reduceSpecialConstantWinRoot, common6ConstantWinRoot})
        Show(root, false);
    // The flags object itself is kept, but with this false the next GetConstantWinUI destroys it
    // and builds a new one, perhaps of another variant.
    isConstantWinUIVisible = false;
}

// Returns the flags of the current variant, building them if need be. More than a getter: it
// switches the variant's root on. The result can be empty, so callers have to test it.
Ref<NConstantWinFlagsUI> NEraseEnterButton::GetConstantWinUI() {
    if (constantWinUI && isConstantWinUIVisible) return constantWinUI;
    if (constantWinUI) constantWinUI->sceneObject().Destroy();  // of an event that is over
    constantWinUI = {};
    // All roots go off first, so that at most the one chosen below is on when the variant has
    // changed.
    SetConstantWinUIInvisable();
    const auto place = [this]() -> std::pair<Ref<SceneObject>, std::string> {
        switch (User().constantWinData().winType()) {
            case WinType::REDUCE:
                return {reduceConstantWinRoot, reduceUITemplate};
            case WinType::COMMONRESKIN:
                return {reskinConstantWinRoot, NConstantWinHelper::GetRunningOtaTemplatePath() + "/main_reskin_ui"};
            case WinType::PRECLEAR:
                return {preclearConstantWinRoot,
                        NConstantWinHelper::GetRunningOtaTemplatePath() + "/main_constant_clear_ui"};
            case WinType::COMMON6:
                return {common6ConstantWinRoot,
                        NConstantWinHelper::GetRunningOtaTemplatePath() + "/main_constant_common_6_ui"};
            case WinType::REDUCESPECIAL:
                // No template for this one: its root is shown as it is, and the caller gets no
                // flags to drive.
                return {reduceSpecialConstantWinRoot, ""};
            default:
                return {commonConstantWinRoot, commonUITemplate};
        }
    };
    const auto [root, path] = place();
    if (!root) return {};
    root->SetActive(true);
    // Set before the template is looked for: a root that is shown without flags still counts as
    // visible and keeps the tournament mark away.
    isConstantWinUIVisible = true;
    if (path.empty() || !Template::Exists(path)) return {};
    const auto made = Template::Instantiate(path, root.Get());
    return constantWinUI = made->GetComponent<NConstantWinFlagsUI>();
}

// --- What events collect in levels ----------------------------------------------------------------------------------

void NEraseEnterButton::UpdateTournamentUI() {
    if (!tournamentImageRoot) return;
    // Off first, so that the early return leaves no mark behind.
    tournamentImageRoot->SetActive(false);
    if (NEliteTournamentHelper::IsEventRunning()) return;
    const std::string tag = NGameTableTools::EVENT_TYPE_TOURNAMENT;
    const auto tournament = NTournamentHelper::GetTournamentTableEntry();
    const auto event = NEventHelper::Instance().Find(tag);
    // The streak flags come before this mark. The table entry and the event are tested ahead of
    // their use, and the event must have its bundle and have been presented, which is why
    // ActivityBundleLoaded and StartDialogPopupFinish lead here.
    const bool isShown =
        !isConstantWinUIVisible && tournament && NTournamentHelper::TournamentState == NTournamentState::OPEN &&
        NTournamentHelper::GetTourmentType() == "common" && event && event->IsBundleReady() && event->WasPresented();
    tournamentImageRoot->SetActive(isShown);
    if (isShown)
        tournamentImage->SetOverrideSprite(
            NResourceManagerEx::LoadImageOrRaw("Event/tournament_common/UI/" + tournament->TargetIcon));
    // Has to follow the mark's change, as the surrounding root goes by its active state.
    CheckEventFlagRoot();
}

void NEraseEnterButton::RefreshFestivalPlayMark() {
    if (!festivalPlayMarkGo) return;
    if (NEliteTournamentHelper::IsEventRunning()) {
        festivalPlayMarkGo->sceneObject().SetActive(false);
        SetConstantWinUIInvisable();
        return Show(eventFlagRoot, false);
    }
    const std::string icon = EventCurrencyIcon();
    // An empty name stands for no mark, so the sprite is replaced only when there is an icon.
    festivalPlayMarkGo->sceneObject().SetActive(!icon.empty());
    if (!icon.empty()) festivalPlayMarkGo->SetOverrideSprite(icon);
    CheckEventFlagRoot();
}

std::string NEraseEnterButton::EventCurrencyIcon() const {
    // Gives no icon if the currency is missing from the item table or the next level is a coin
    // level.
    const auto iconOf = [this](const NTableFestival::Entry& festival) -> std::string {
        const auto currency = NTableManager::GetItemByID(festival.CurrencyId);
        return currency && !IsCoinLevel() ? currency->Icon : "";
    };
    const auto festival = NTableManager::GetFestivalByID(NFestivalHelper::FestivalM3RelatedId());
    // Once a festival passes these tests its answer is final, even an empty one. The house return
    // event gets its turn only if they fail, for instance at level 19 when the festival starts at
    // 20.
    if (festival && User().GetLevel() >= festival->Level && festival->M3CurMain == 1 &&
        !NFestivalHelper::IsCurrencyEnough(festival->Id))
        return iconOf(*festival);
    const auto returned = NHouseReturnHelper::IsEventPlay() ? NHouseReturnHelper::GetCurFestivalEntry() : nullptr;
    return returned && !User().HouseReturnData().IsCurrencyEnough(returned->Id) ? iconOf(*returned) : "";
}

bool NEraseEnterButton::IsCoinLevel() const {
    const auto pages = NGameTableTools::LoadLevelMapDatas(User().GetLevel());
    // A level may have several pages; the last one decides.
    if (!pages.empty()) return pages.back()->IsCoinLevel();
    LogError("load normal level map datas fail level:{0}", User().GetLevel());
    // If the level can't be loaded it passes for an ordinary one, so the icon is not held back.
    return false;
}

void NEraseEnterButton::CheckEventFlagRoot() {
    // Asks for the mark's own state. The marks lie inside eventFlagRoot, so a test that included
    // parents would fail while that root is hidden, and it could never come back.
    const auto isShown = [](const Ref<SceneObject>& mark) { return mark && mark->IsActiveSelf(); };
    Show(eventFlagRoot, !NEliteTournamentHelper::IsEventRunning() &&
                            (isShown(tournamentImageRoot) ||
                             (festivalPlayMarkGo && festivalPlayMarkGo->sceneObject().IsActiveSelf())));
}
