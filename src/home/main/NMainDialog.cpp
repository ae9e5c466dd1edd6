/*
 * Runs the main screen around a room and decides which counters and buttons are in view while
 * stories, popups and furniture panels come and go. OnWake gathers the elements the template has,
 * OnStart registers the listeners and brings in the set for one's own home or enters friend mode,
 * and SetRoom picks the counter of the room's currency. Elements move through Slide, while
 * counters lent to a popup are switched by their active flag. OnPopupOpened and OnPopupClosed work
 * as a pair and share lent, returning and _faceElementCallback.
 */
#include "home/main/NMainDialog.h"

#include <algorithm>

#include "core/scene/RenderTextureManager.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "core/time/RoutineManager.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Time.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/window/Window.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/HomeEvents.h"
#include "home/main/MainButtonEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NEraseEnterButton.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/NMenuButtonManager.h"
#include "home/main/NextPlaces.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NDecorationSelectPanel.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/StoryEvents.h"
#include "runtime/GameEvents.h"
#include "tables/HomeTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/FadingGroup.h"
#include "ui/widgets/ShownFor.h"
#include "userdata/queries/Home.h"

// What stands under FIELD is used below without a test, such as uiBackgroundPanelAll. What stands
// under OPTIONAL_FIELD may be empty, so code that uses it has to test it first.
DESCRIBE(NMainDialog) {
    OPTIONAL_FIELD(commonRoot);
    OPTIONAL_FIELD(uiLeftMenu);
    OPTIONAL_FIELD(uiCoin);
    OPTIONAL_FIELD(uiGem);
    OPTIONAL_FIELD(uiPetCoin);
    OPTIONAL_FIELD(uiTicket);
    OPTIONAL_FIELD(uiHeart);
    OPTIONAL_FIELD(uiFestivalCurrency);
    OPTIONAL_FIELD(uiBeauty);
    OPTIONAL_FIELD(uiHome);
    OPTIONAL_FIELD(uiPetPrenotice);
    OPTIONAL_FIELD(uiPetClaim);
    OPTIONAL_FIELD(uiMatch3);
    OPTIONAL_FIELD(uiGoHome);
    OPTIONAL_FIELD(visitLabel);
    OPTIONAL_FIELD(uiMenu);
    OPTIONAL_FIELD(uiSpecialButtons);
    OPTIONAL_FIELD(uiEventButtons);
    OPTIONAL_FIELD(uiRightBottomButtons);
    OPTIONAL_FIELD(uiRoomShortcut);
    OPTIONAL_FIELD(uiLeftDownBtns);
    OPTIONAL_FIELD(uiFestivalLeft);
    OPTIONAL_FIELD(uiFestivalRight);

    FIELD(uiElementsRoots);
    FIELD(roomParentNode);
    FIELD(uiDecorationParent);
    FIELD(uiBackgroundPanelAll);
    FIELD(coverAfterStory);
    FIELD(uiBackgroundPanelElements);
    OPTIONAL_FIELD(importantElementsMask);
    OPTIONAL_FIELD(furnitureGuidePointer);
    OPTIONAL_FIELD(giftTip);
    FIELD(eraseEnterButton);

    FIELD(PetMask);
    FIELD(PetToyAnimation);

    OPTIONAL_FIELD(uiLeftMenuRoot);
    OPTIONAL_FIELD(uiFurniture);
    OPTIONAL_FIELD(uiHouseImage);
    OPTIONAL_FIELD(goTicketAdd);
    OPTIONAL_FIELD(newFeatureMarkMainMenu);
    FIELD(menuRayCaster);
    OPTIONAL_FIELD(playHintAnim);
    OPTIONAL_FIELD(txtSocialCoinReward);
    OPTIONAL_FIELD(goSocialReward);
    OPTIONAL_FIELD(goRankButton);

    OPTIONAL_FIELD(LeftContainer);
    OPTIONAL_FIELD(LeftContainerRoot);
    OPTIONAL_FIELD(TopRightContainer);
    OPTIONAL_FIELD(TopRightContainerButtonRoot);
    OPTIONAL_FIELD(TopRightAnimationButtonRoot);

    HANDLER(OnEnterDecortaionModel);
    HANDLER(EnterPhotoMode);
    HANDLER(OnExitPetToyModeAndReturnFunitures);
    HANDLER(OnMenu);
    HANDLER(OnHome);
    HANDLER(OnCoin);
    HANDLER(OnPetCoin);
    HANDLER(OnGem);
    HANDLER(OnTicket);
    HANDLER(OnFestivalCurrency);
    HANDLER(OnSetting);
    HANDLER(On7Days);
    HANDLER(OnRank);
    HANDLER(OnFacebook);
    HANDLER(OnFriends);
    HANDLER(OnSocial);
    HANDLER(OnMail);
    HANDLER(OnGoHome);
    HANDLER(OnPanelElement);
}

// Before the buttons below it wake, which take over their marks.
void NMainDialog::OnWake() {
    if (uiHome) _redMarkOnHomeButton = uiHome->Find("redMark");
    if (newFeatureMarkMainMenu) NMenuButtonManager::Instance().newFeatureObj = newFeatureMarkMainMenu;
    AdjustBottomIfIsIPhoneX(18);
    ALL_UI_ELEMENTS = {commonRoot,     uiLeftMenu,
                       uiCoin,         uiGem,
                       uiPetCoin,      uiTicket,
                       uiHeart,        uiFestivalCurrency,
                       uiBeauty,       uiHome,
                       uiPetPrenotice, uiPetClaim,
                       uiMatch3,       uiGoHome,
                       uiMenu,         uiSpecialButtons,
                       uiEventButtons, uiRightBottomButtons,
                       uiRoomShortcut, uiLeftDownBtns,
                       uiFestivalLeft, uiFestivalRight};
    // Optional elements missing from the template are dropped here. Lists of exceptions may still
    // hold empty references, which then match nothing.
    std::erase(ALL_UI_ELEMENTS, Ref<SceneObject>());
}

void NMainDialog::OnStart() {
    Window::SetVerticalSync(false);
    Window::frameRate = 30;

    ListenForMembership();
    EnterUi();
    Listen<MainDialogBecameTop>([this](const auto&) { ReadNextPlaces(*this); });
    // Questions are answered through the callback in the event, so whoever asks needs no reference
    // to this screen.
    Listen<HasDecorationUIShown>([this](const auto& event) { event.callback(HasDecorationShowing()); });
    Listen<QueryRoomRootNode>([this](const auto& event) { event.callback(roomParentNode); });
    ListenForButtons();
    ListenForMarks();
    Listen<SetAllMainDialogUiElementInvisible>([this](const auto&) { HideForStory(true); });
    Listen<SetAllMainDialogUiElementVisible>([this](const auto&) { HideForStory(false); });
    ListenForModes();
    Listen<NGH_ProtectMainDialogFromInterrupting>([this](const auto& event) {
        LogInfo("[operate ui_bg_all]GameEvents.NGH_ProtectMainDialogFromInterrupting {0}", event.protecting);
        uiBackgroundPanelAll->SetActive(event.protecting);
    });
    // The story may have begun before the listeners above were there to hear that the elements
    // should hide.
    if (IsStoryRunning()) HideForStory(true);
    ListenForTips();
    ListenForPopups();
    Listen<EventButtonShowUpStarted>([this](const auto&) { _isEventButtonShowUpAnimationPlaying = true; });
    Listen<EventButtonShowUpCompleted>([this](const auto&) { _isEventButtonShowUpAnimationPlaying = false; });
    // Has to follow ListenForPopups, because it reports a popup by sending the event which that
    // method listens for.
    CheckTopDialog();
    Send(MainDialogInitialized::Create(this));
    RefreshFacebookRedpoint();
}

void NMainDialog::OnDestroyed() {
    Send<NGH_MainDialogDestroyed>();
    // The timer's lambda holds a bare pointer to this screen and must not run after it is gone.
    if (_faceElementCallback) _faceElementCallback->Stop();
    RenderTextureManager::RemoveRenderObject(_toy);  // it stands elsewhere
}

// A new one may be covered at once.
void NMainDialog::OnBecomeTop(bool fromPush) {
    if (!fromPush) return Send<MainDialogBecameTop>();
    // Asks again after the delay: if another dialog lies on top by then, nothing is sent. When
    // this screen is uncovered later, the branch above sends the event at once.
    const auto tell = [this] {
        if (NUIManager::Instance()->GetTop() == this) Send<MainDialogBecameTop>();
    };
    RoutineExtensions::DoDelay(Bind(this, tell), 0.5f);
}

// Steps back from whatever is open there, from a friend's home to his own, and in the end out of the game.
void NMainDialog::OnBackKey() {
    // The first state that applies takes the key, so the order is the order of stepping back. With
    // a furniture panel open in decoration mode, one press cancels the panel, and a later one
    // leaves the mode.
    if (_isPetToyAnimationPlaying || _isEventButtonShowUpAnimationPlaying) return;
    if (uiBackgroundPanelAll->IsActiveSelf()) return;  // something is about to come, and nothing answers until then
    if (_roomView && _roomView->IsPlayingRoomFinish()) return;
    if (_isPetToyMode) return OnExitPetToyModeAndReturnFunitures();
    if (HasDecorationShowing()) return ClearFurnitureDialogs();
    if (_isDecorationMode && IsPhotoMode) return;  // the photo opens in a moment
    if (_isDecorationMode) return Send<ForceExitDecorationMode>();
    if (_isFriendMode) return OnGoHome();
    CloseMenu();
    Send<CheckRightContainerButton>();
    Send<GameAskForQuit>();
}

void NMainDialog::SetRoom(NRoomView& roomView) {
    // Set before the currency is fixed, since FixUiCurrencyByRoom reads the room from this field.
    // The scale of the marks further down cancels that of the parent: at 1.25 they get 0.8. The
    // parent therefore needs its final scale, other than zero, before this call.
    _roomView = &roomView;
    FixUiCurrencyByRoom();
    roomView.sceneObject().SetParent(roomParentNode.Get(), false);
    // On tall screens the room is enlarged. Its marks stay where the buttons of this screen leave them free.
    if (const auto marks = roomView.IconParentTransform())
        marks->transform().SetLocalScale(1 / roomParentNode->transform().LocalScale().x);
}

void NMainDialog::EnterUi() {
    InitUI();
    _isFriendMode = !ShownHome::Get().isOwn;
    if (_isFriendMode) return EnterFriendMode();
    // Everything movable is first put outside without being seen, then the main set slides in.
    // uiGoHome and uiBeauty are not in that set and so remain outside.
    PlayUiAnimImmediately(ALL_UI_ELEMENTS, false);
    PlayUiAnimVisually(MainSet(), true);
}

// Chest, Right and BottomRight have no container, and a position without a case gives three empty
// references. The roots are optional in the template too, so callers must be ready for an empty
// one.
NMainDialog::ButtonPlace NMainDialog::PlaceOf(ButtonPos position) const {
    switch (position) {
        case ButtonPos::Chest:
            return {commonRoot};
        case ButtonPos::Left:
            return {uiLeftMenuRoot, LeftContainer, LeftContainerRoot};
        case ButtonPos::Right:
            return {uiSpecialButtons};
        case ButtonPos::TopRight:
            return {uiEventButtons, TopRightContainer, TopRightContainerButtonRoot};
        case ButtonPos::BottomRight:
            return {uiRightBottomButtons};
    }
    return {};
}

// --- Panels ---------------------------------------------------------------------------------------------------------

void NMainDialog::PutPanelsAboveButtons(bool isAbove) const {
    const int buttons = uiElementsRoots.front()->SiblingIndex();
    // Acts only if the order is wrong. With the buttons at 3 and the panels at 2, asking for above
    // moves the panels to 3 and the buttons slip to 2; asking again changes nothing. The first
    // root stands for the buttons here.
    if ((uiDecorationParent->SiblingIndex() > buttons) != isAbove)
        uiDecorationParent->SetSiblingIndex(buttons);  // it changes places with them
}

bool NMainDialog::HasDecorationShowing() const {
    for (int i = 0; i < uiDecorationParent->ChildCount(); ++i)
        if (uiDecorationParent->Child(i).IsActiveSelf()) return true;
    return false;
}

// A panel stops counting as soon as it begins to close, whereas HasDecorationShowing counts it as
// long as its object is active. While one closes, the two can give different answers.
bool NMainDialog::HasDecorationSelectShowing() const {
    const auto panels = uiDecorationParent->GetComponentsInChildren<NDecorationSelectPanel>();
    return std::any_of(panels.begin(), panels.end(), [](const auto& panel) { return !panel->IsClosing(); });
}

void NMainDialog::ClearFurnitureDialogs() {
    for (const auto& panel : uiDecorationParent->GetComponentsInChildren<NDecorationPanelBase>()) panel->onCancel();
}

void NMainDialog::ShowFurnitureGuidePointer() {
    if (furnitureGuidePointer) furnitureGuidePointer->SetActive(true);
}

// --- Elements -------------------------------------------------------------------------------------------------------

NMainDialog::Elements NMainDialog::GetAllUiElementsBut(const Elements& exceptions) const {
    // A copy, so that ALL_UI_ELEMENTS keeps the full set for the next call.
    Elements all = ALL_UI_ELEMENTS;
    std::erase_if(all, [&](const auto& element) { return Contains(exceptions, element); });
    return all;
}

void NMainDialog::Slide(const Elements& elements, bool visible, bool isSeen) {
    for (const auto& element : elements) {
        const auto mover = element ? element->GetComponent<NMainDialogUiElement>() : Ref<NMainDialogUiElement>();
        // While the menu is open, the special buttons are not brought back, as they have made room
        // for it. Sending them away is still allowed.
        if (!mover || (element == uiSpecialButtons && visible && _menuOpened)) continue;
        if (element == uiMenu) _menuOutSideScreen = !visible;
        isSeen ? mover->actVisually(visible) : mover->actImmediately(visible);
    }
}

void NMainDialog::PlayUiAnimVisually(const Elements& elements, bool visible) {
    Slide(elements, visible, true);
    // Without a movable element there is no slide to announce, and neither event is sent.
    if (std::none_of(elements.begin(), elements.end(), [](const auto& element) {
            return element && element->template GetComponent<NMainDialogUiElement>();
        }))
        return;
    Send(NGH_AllMainDialogUiElementAnimationBegin::Create(visible));
    // The end is timed by the common duration, not reported by the elements. Calls that overlap
    // send a pair of events each, so a completion can arrive while a later slide is still running.
    BehaviourExt::Delay(*this, NMainDialogUiElement::duration,
                        [this, visible] { Send(NGH_AllMainDialogUiElementAnimationCompleted::Create(visible)); });
}

// HideForStory switches the roots together, so the first one speaks for them all.
bool NMainDialog::AreElementsShown() const { return uiElementsRoots.front()->GetComponent<FadingGroup>()->IsShown(); }

void NMainDialog::HideForStory(bool isHidden) {
    for (const auto& root : uiElementsRoots) root->GetComponent<FadingGroup>()->Show(!isHidden);
    uiDecorationParent->GetComponent<CanvasGroup>()->alpha = isHidden ? 0 : 1;  // a panel that closes goes on closing
    if (isHidden) return Send(HideAllRoomUis::Create(true));
    // A popup opening in this same frame compares it in OnPopupOpened and then puts the elements
    // away without a visible slide.
    returnedIn = Time::frame;
    StartRoutine(IgnoreTapsOfStory());
    Send(UpdateAllRoomUis::Create(true));
}

// Whoever taps his way through a story taps once more than it has lines, and would buy or play what lies there.
Routine NMainDialog::IgnoreTapsOfStory() {
    // Has to be a named local: it lives in the routine until the wait is over, while a temporary
    // would be gone before the wait began.
    const ShownFor covered(coverAfterStory);
    co_await Seconds(0.4f);
}

// --- Popups: what they want to show of the counters lies above them, everything else makes room ---------------------

void NMainDialog::ListenForPopups() {
    Listen<ActiveMainDialogElements>([this](const auto& event) { ShowCounters(CountersOf(event.exceptType)); });
    Listen(&NMainDialog::OnPopupClosed);
    Listen(&NMainDialog::OnPopupOpened);
}

// The pet coin counter has no flag here, so it slides away with the rest when a popup opens.
NMainDialog::Elements NMainDialog::CountersOf(FaceElementTypes types) const {
    using F = FaceElementTypes;
    Elements counters;
    for (const auto& [type, counter] : {std::pair{F::Currency_Coin, uiCoin},
                                        {F::Currency_Gem, uiGem},
                                        {F::Currency_Energy, uiHeart},
                                        {F::Currency_Festival, uiFestivalCurrency},
                                        {F::Currency_Ticket, uiTicket}})
        if (Has(types, type) && counter) counters.push_back(counter);
    return counters;
}

void NMainDialog::ShowCounters(const Elements& counters) {
    for (const auto& counter : counters) counter->SetActive(true);
    // Comes last because it overrules the loop: in a main room a ticket counter among these is
    // switched off again, while gems and hearts stay on.
    FixUiCurrencyByRoom();
}

void NMainDialog::EndReturning() {
    // Runs from the timer, but also earlier when another popup opens or closes. Stop can therefore
    // reach a callback that is running or has already finished. Emptying the list by the exchange
    // makes a second call show nothing.
    if (_faceElementCallback) _faceElementCallback->Stop();
    if (!returning.empty()) ShowCounters(std::exchange(returning, {}));
}

// Each kind of room is furnished with a currency of its own.
void NMainDialog::FixUiCurrencyByRoom() {
    const auto data = _roomView ? _roomView->RoomData() : nullptr;
    // Without room data the counters stay as they are. Otherwise exactly the matching one of the
    // four is on: in a pet room pet coins, with tickets, festival currency and coins off.
    if (!data) return;
    const auto show = [&](const Ref<SceneObject>& counter, const char* type) {
        if (counter) counter->SetActive(data->IsOfType(type));
    };
    show(uiTicket, NGameTableTools::ROOM_TYPE_EVENT);
    show(uiFestivalCurrency, NGameTableTools::ROOM_TYPE_FESTIVAL);
    show(uiCoin, NGameTableTools::ROOM_TYPE_MAIN);
    show(uiPetCoin, NGameTableTools::ROOM_TYPE_PET);
}

// Opening and closing use this same test, so while its answer stays the same, a popup that sent
// nothing away brings nothing back either.
bool NMainDialog::LeavesPopupsAlone(bool needMainDialogAction) const {
    return !needMainDialogAction || IsPhotoMode || _isFriendMode || HasDecorationSelectShowing() ||
           NUIManager::Instance()->FindDialogByName("Main_Weekly_Challenge_Dialog");
}

void NMainDialog::OnPopupOpened(const PlayFaceElementAnimationWhenUIOpen& event) {
    if (LeavesPopupsAlone(event.needMainDialogAction)) return;
    // In decoration mode the elements of this screen are left alone; the mode's own buttons and
    // the marks of the room give way instead.
    if (_roomView && _roomView->IsDecorationMode()) {
        Send(DecorationModeButtonRefersh::Create(false, true));
        return Send(HideAllRoomUis::Create(true));
    }
    // Counters still waiting from an earlier popup are settled first. Otherwise the pending timer
    // would switch them on in the middle of this one.
    EndReturning();
    Elements staying = CountersOf(event.exceptType);
    // Counters the popup asks for are switched off where they stand instead of sliding out.
    for (const auto& counter : staying) counter->SetActive(false);
    lent = event.exceptType;
    // To be in this list means not being moved, which is not the same as being visible: uiGoHome
    // is already outside in one's own home.
    staying.push_back(uiGoHome);
    if (!NUIManager::Instance()->FindDialogByName("Main_Festival_Furniture_Package_Small_Dialog"))
        staying.push_back(uiBeauty);
    const Elements leaving = GetAllUiElementsBut(staying);
    if (returnedIn == Time::frame) PlayUiAnimImmediately(leaving, false);  // nobody has seen them yet
    // Needed even after the jump, because the immediate way sends no begin and completed events,
    // and the guide hand listens for those.
    PlayUiAnimVisually(leaving, false);
    _isPopupShow = true;
}

void NMainDialog::OnPopupClosed(const PlayFaceElementAnimationWhenUIClose& event) {
    if (LeavesPopupsAlone(event.needMainDialogAction)) return;
    if (_roomView && _roomView->IsDecorationMode()) {
        Send(DecorationModeButtonRefersh::Create(true, true));
        return Send(UpdateAllRoomUis::Create(true));
    }
    EndReturning();
    // Joins what this popup borrowed with what the latest one did. If one that took coins closes
    // after another has taken gems, both counters are handled here, and lent is empty afterwards.
    Elements staying = CountersOf(event.exceptType | std::exchange(lent, FaceElementTypes::None));
    // A counter borrowed by one popup may have been slid out when the next one opened. It jumps
    // back into place while its object is still inactive, and the timer below makes it visible.
    PlayUiAnimImmediately(staying, true);
    returning = staying;
    _faceElementCallback = &NTimerManager::ScheduleTimedCallback(sceneObject(), 0.503f, [this] {
        EndReturning();
        return true;
    });
    staying.insert(staying.end(), {uiGoHome, uiBeauty});
    const auto room = _roomView ? _roomView->RoomData() : nullptr;
    // Counters of currencies foreign to the room are not slid in. A pet room adds no exceptions
    // here; FixUiCurrencyByRoom keeps the foreign ones switched off by their active flag.
    if (room && room->IsOfType(NGameTableTools::ROOM_TYPE_EVENT))
        staying.insert(staying.end(), {uiCoin, uiFestivalCurrency});
    else if (room && room->IsOfType(NGameTableTools::ROOM_TYPE_MAIN))
        staying.insert(staying.end(), {uiTicket, uiFestivalCurrency});
    else if (room && room->IsOfType(NGameTableTools::ROOM_TYPE_FESTIVAL))
        staying.push_back(uiTicket);
    PlayUiAnimVisually(GetAllUiElementsBut(staying), true);
    _isPopupShow = false;
}

// One may have opened before this screen and its room began to listen.
void NMainDialog::CheckTopDialog() {
    const auto top = NUIManager::Instance()->GetTop();
    // If OnPopupOpened has already dealt with a popup, a second report would lend the counters
    // again.
    if (_isPopupShow || !top || top->DialogType != DialogTypes::Popup) return;
    Send(PlayFaceElementAnimationWhenUIOpen::Create(top->FaceElements, true));
    // Sent separately, because OnPopupOpened hides the marks of the room only in decoration mode.
    Send(HideAllRoomUis::Create(true));
}
