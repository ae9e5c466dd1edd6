// What the main screen shows while the player does something else there than to go on.
#include "analytics/PlayerRecords.h"
#include "core/scene/EffectUtils.h"
#include "core/scene/RenderTextureManager.h"
#include "core/text/GivenNames.h"
#include "core/time/NTimeUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/SkeletonPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/base/Log.h"
#include "engine/device/Settings.h"
#include "engine/scene/Transform.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NMainDialog.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NOwnedHousesData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/rooms/decorate/NMainRoomModelDialog.h"
#include "home/story/StoryEvents.h"
#include "resources/NResourceManager.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/TextTables.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "userdata/NUserData.h"
#include "userdata/NValueKeyData.h"
#include "userdata/queries/Furniture.h"

// Two means serve the modes below: PlayUiAnimVisually sends groups of the screen away and brings
// them back, while HideAllRoomUis and UpdateAllRoomUis do so for the icons in the room. What a
// mode puts away on entry has to be brought back on its way out, since nothing here resets the
// screen as a whole.
void NMainDialog::ListenForModes() {
    Listen(&NMainDialog::OnStyles);
    Listen<HomeEnterViewMode>([this](const auto&) { OnViewMode(true); });
    Listen<HomeExitViewMode>([this](const auto&) { OnViewMode(false); });
    Listen<HomeHideMainBeauty>([this](const auto&) { PlayUiAnimVisually({uiBeauty}, false); });
    // The leading colons pick the event type, because inside the class the plain name means the
    // method.
    Listen<::EnterPetToyMode>([this](const auto&) { EnterPetToyMode(); });
    Listen(&NMainDialog::OnPlayPetToy);
}

// --- Decoration mode ------------------------------------------------------------------------------------------------

void NMainDialog::OnEnterDecortaionModel() {
    // While the finish of the room is playing, the request is dropped before anything is closed.
    if (_roomView && _roomView->IsPlayingRoomFinish()) return;
    CloseMenu();
    ClearFurnitureDialogs();
    Send<CheckRightContainerButton>();
    // In someone else's home the menu and the furniture dialogs are closed all the same, but the
    // mode does not begin.
    if (!ShownHome::Get().isOwn) return;
    // The panel is made on first use and kept, since leaving the mode only hides it. If it cannot
    // be made, the method returns before the flag is set and before the screen is cleared.
    if (!_roomModelDialog) {
        const auto panel = Template::Instantiate("Dialogs/Main_Room_Model_Dialog", &sceneObject());
        if (!panel) return;
        _roomModelDialog = panel->GetComponent<NMainRoomModelDialog>();
    }
    _isDecorationMode = true;
    PlayUiAnimVisually(MainSet(), false);
    _roomModelDialog->sceneObject().SetActive(true);
    _roomModelDialog->Init(*this);
    Send<EnterRoomDecorationMode>();
    // The end of the entry is reported 0.2 seconds later, as the cover is lifted. The stored value
    // is changed before the red point is updated, so that the update can see it.
    CoverForMoment([this] {
        Send<EnterRoomDecorationModeAnimFinished>();
        NGameRuntime::UserData()->ValueKeyData().SetValue(NValueKeyData::KeyDecorationModel, false);
        UpdateDecorationModelRedPoint();
    });
}

// The flag falls at once, but the screen comes back in two steps: after 0.2 seconds the groups
// return, the event goes out and the panel is hidden, then a second cover holds off touches for
// another 0.2 seconds.
void NMainDialog::OnExitDecortaionModel() {
    _isDecorationMode = false;
    CoverForMoment([this] {
        PlayUiAnimVisually(MainSet(), true);
        Send<ExitRoomDecorationMode>();
        if (_roomModelDialog) _roomModelDialog->sceneObject().SetActive(false);
        CoverForMoment([] {});  // until the marks of the mode are gone
    });
}

// No touch may come between.
void NMainDialog::CoverForMoment(std::function<void()> then) {
    uiBackgroundPanelAll->SetActive(true);
    NTimerManager::ScheduleTimedCallback(sceneObject(), 0.2f, [this, then = std::move(then)] {
        // The cover goes down before then() runs, because then() may raise it again, as the exit
        // from decoration does. The other way round, that second cover would be taken away at
        // once.
        uiBackgroundPanelAll->SetActive(false);
        then();
        return true;
    });
}

// --- The styles of a place, and nothing but the room ----------------------------------------------------------------

void NMainDialog::OnStyles(const AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility& event) {
    const bool isOpen = event.decorationSelectPanelVisible;
    const auto showIcons = [&](bool isShown) {
        if (isShown)
            Send(UpdateAllRoomUis::Create(true));
        else
            Send(HideAllRoomUis::Create(true));
    };
    // In decoration mode the open list takes the place of the mode's buttons and the room's icons,
    // and the currency counters show only as long as it is open.
    if (_roomView && _roomView->IsDecorationMode()) {
        Send(DecorationModeButtonRefersh::Create(!isOpen, false));
        showIcons(!isOpen);
        return PlayUiAnimVisually({uiCoin, uiGem, uiPetCoin, uiTicket, uiFestivalCurrency, uiHeart}, isOpen);
    }
    // While this dialog is open, the screen is left as it is.
    if (NUIManager::Instance()->FindDialogByName("Main_Festival_Furniture_Package_Big_Dialog")) return;
    // The counters and uiGoHome are left out and so keep their state. uiBeauty is left out because
    // it moves the other way: it comes when the list opens and goes when it closes.
    PlayUiAnimVisually(
        GetAllUiElementsBut({uiCoin, uiGem, uiPetCoin, uiTicket, uiHeart, uiBeauty, uiGoHome, uiFestivalCurrency}),
        !isOpen);
    PlayUiAnimVisually({uiBeauty}, isOpen);
    // Opening hides the icons in every case, but closing brings them back only if no story is
    // hiding the home.
    if (isOpen || !IsHomeHiddenByStory()) showIcons(!isOpen);
}

// Holds up for the whole mode the same panel that CoverForMoment raises for a moment, and reverses
// all its changes when the mode ends.
void NMainDialog::OnViewMode(bool isOn) {
    LogInfo("[operate ui_bg_all]GameEvents.{0}", isOn ? "HomeEnterViewMode" : "HomeExitViewMode");
    uiBackgroundPanelAll->SetActive(isOn);
    PlayUiAnimVisually(MainSet(), !isOn);
    if (isOn)
        Send(HideAllRoomUis::Create(true));
    else
        Send(UpdateAllRoomUis::Create(true));
}

// The flag is set before the events go out, so that their handlers find the mode already on.
void NMainDialog::EnterPhotoMode() {
    IsPhotoMode = true;
    uiBackgroundPanelElements->SetActive(true);
    Send<NGH_EnterPhotoMode>();
    Send(HideAllRoomUis::Create(true));
    Send<NGTP_ShowFtueWhenFirstEnterPhotoMode>();
}

// Everything is first put away without animation, so that the three groups for a visit then come
// in from outside. ShownHome must already hold the friend's houses, since the label takes the name
// from them.
void NMainDialog::EnterFriendMode() {
    PlayUiAnimImmediately(ALL_UI_ELEMENTS, false);
    PlayUiAnimVisually({uiHome, uiGoHome, uiBeauty}, true);
    if (visitLabel)
        NLocalizeLabel::SetText(visitLabel, "Visiting {0}", ShownName(ShownHome::Get().houses->friendsName));
    uiBackgroundPanelElements->SetActive(true);
}

// --- The pet's toys -------------------------------------------------------------------------------------------------

static void FadeTo(Graphic& graphic, float opacity, float seconds, std::function<void()> then = {}) {
    // An earlier fade of the same graphic is ended first, or both would write its alpha. The new
    // one starts from the alpha it finds, so a fade turned round halfway does not jump.
    Tweens::Kill(graphic);
    Tween(graphic)
        .Change(Bind(&graphic, [&graphic] { return graphic.color.a; }),
                Bind(&graphic, [&graphic](float value) { graphic.color.a = value; }), opacity, seconds)
        .Target(&graphic)
        .OnComplete(std::move(then));
}

void NMainDialog::EnterPetToyMode() {
    _isPetToyMode = true;
    CloseMenu();
    Send<CheckRightContainerButton>();
    // The mask is switched on before the toys are borrowed, as its transform is handed over with
    // the request.
    PetMask->sceneObject().SetActive(true);
    Send(HideAllRoomUis::Create(true));
    Send(BorrowToyFurnitures::Create(Ref<Transform>(&PetMask->transform())));
    PlayUiAnimVisually(MainSet(), false);
    FadeTo(*PetMask, 0.75f, 0.7f);
}

void NMainDialog::OnExitPetToyMode() {
    _isPetToyMode = false;
    Send(UpdateAllRoomUis::Create(true));
    PlayUiAnimVisually(MainSet(), true);
    // The mask stays on until it has faded out. The flag is applied then, not a plain false, so
    // that a return to the mode within those 0.7 seconds keeps the mask.
    FadeTo(*PetMask, 0, 0.7f, Bind(this, [this] { PetMask->sceneObject().SetActive(_isPetToyMode); }));
}

// Does nothing while a toy is playing: EndPetToy leaves the mode by itself, and OnPlayPetToy has
// already sent the request to return the toys.
void NMainDialog::OnExitPetToyModeAndReturnFunitures() {
    if (_isPetToyAnimationPlaying) return;
    OnExitPetToyMode();
    Send(ReturnToyFurnitures::Create(0));
}

// How often the toy was tapped before, within some time.
static int NextTap(int groupId) {
    // The keys carry the id of the group, so the toys of one group share a count.
    const std::string taps = Format("toy_click_count{0}", groupId), begin = Format("toy_last_click{0}", groupId);
    const int now = NTimeUtils::GetLocalStableTime(), last = Settings::GetInt(begin, -1);
    int count = Settings::GetInt(taps);
    // The time runs from the first tap of a series and is not renewed by later ones; a clock set
    // back starts a new series too. With an AnimationCd of 60, taps at 100, 120 and 160 give 0, 1
    // and 2, and one at 161 gives 0 again.
    if (last == -1 || now < last || now - last > NGameRuntime::GameConfig()->AnimationCd) {
        Settings::Set(begin, now);
        count = 0;
    }
    Settings::Set(taps, count + 1);
    return count;
}

void NMainDialog::OnPlayPetToy(const PlayPetToyAnimation& event) {
    if (_isPetToyAnimationPlaying) return;
    const auto row = NGameTableTools::FindFurnitureToy(event.ToyFurId);
    if (!row) return LogError("click wrong furniture:{0}_group:{1}", event.ToyFurId, event.FurGroupId);
    // Further taps stay with the last animation: a row with three of them plays 0, 1, 2, 2 and so
    // on until the count starts anew.
    const int index = std::min(NextTap(event.FurGroupId), row->AnimationParamCount - 1);
    // The toy before may still be fading out, since EndPetToy frees the flag at once but removes
    // the toy only 0.3 seconds later.
    RemoveToy();
    _toy = NResourceManager::CreateSync<SceneObject>(row->AnimationResource);
    if (!_toy) return;
    // Set only once the toy exists, so that a failed load does not block the next tap.
    _isPetToyAnimationPlaying = true;
    Send(NGB_PetInteract::Create(event.ToyFurId));

    // The picture is a tenth larger than the content layer, and the texture has the same size:
    // 1080 by 1920 becomes 1188 by 2112.
    const Vector2 size = NUIManager::Instance()->ContentLayer()->FindRect()->Size() * 1.1f;
    PetToyAnimation->texture = &RenderTextureManager::AddRenderObject(*_toy, static_cast<int>(size.x),
                                                                      static_cast<int>(size.y), {-100, -250, 0});
    RectTransform& place = *PetToyAnimation->sceneObject().FindRect();
    place.SetSize(size);
    place.SetAnchoredPosition({-0.5f * NUIManager::Instance()->safeArea().x, place.AnchoredPosition().y});
    // Made transparent before it is switched on, so that the fade below starts from nothing.
    PetToyAnimation->color = {1, 1, 1, 0};
    PetToyAnimation->sceneObject().SetActive(true);

    const std::string animation(row->GetAnimationParamByIndex(index));
    LogInfo("play pet animation------animationName:{0}------index:{1}", animation, index);
    const auto player = _toy->GetComponentInChildren<SkeletonPlayer>();
    GameUtils::CheckDefaultSkin(player);
    const auto end = Bind(this, [this] {
        LogInfo("play animation complete");
        EndPetToy();
    });
    // Without a running animation nothing would call the end later, so the toys are returned and
    // the mode is left right here.
    if (!player || !player->Play(animation, false, end)) {
        LogError("{0} has no animation {1}", row->AnimationResource, animation);
        Send(ReturnToyFurnitures::Create(0));
        return EndPetToy();
    }
    // This also ends a fade-out left over from the toy before, whose last step would otherwise
    // remove the new toy.
    FadeTo(*PetToyAnimation, 1, 0.3f);
    if (const auto audio = NTableManager::GetAudioByID(row->GetAudioIdByIndex(index)))
        Send(::PlaySound::Create(audio->Resource));
    // Passes the length of the animation, where the failure above and the early exit pass 0.
    Send(ReturnToyFurnitures::Create(player->Duration()));
}

// Shared by the end of the animation and by the failure to start it. The mode is left while the
// picture is still fading.
void NMainDialog::EndPetToy() {
    FadeTo(*PetToyAnimation, 0, 0.3f, Bind(this, [this] { RemoveToy(); }));
    OnExitPetToyMode();
    _isPetToyAnimationPlaying = false;
}

// The image lets go of the texture before the render object behind it is removed. This also runs
// before the first toy is made, when there is nothing to remove yet.
void NMainDialog::RemoveToy() {
    PetToyAnimation->sceneObject().SetActive(false);
    PetToyAnimation->texture = {};
    RenderTextureManager::RemoveRenderObject(_toy);
}
