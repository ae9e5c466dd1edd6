/*
 * Lets the player try the styles of one place in the room and take one. initialize ties the panel
 * to a view, fills the tiles and finds the style to begin with. A tap goes through onClick to
 * selectFurniture, which shows the style in the room; onConfirm and onCancel report the outcome
 * through Finish. The tiles, the price and onConfirm all rely on OfferOf, so they agree on how a
 * style is got. _currentSelectShowId is the style being tried, which can differ from the one saved
 * in the place's data.
 */
#include "home/rooms/NDecorationSelectPanel.h"

#include <algorithm>
#include <cmath>

#include "ads/AdEvents.h"
#include "core/bus/Ask.h"
#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Time.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/festival/FestivalEvents.h"
#include "events/festival/NFestivalHelper.h"
#include "events/mini/housereturn/HouseReturnEvents.h"
#include "events/mini/housereturn/NHouseReturnHelper.h"
#include "events/rewards/ManageEvents.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/NFurnitureGroupData.h"
#include "home/rooms/NFurnitureGroupView.h"
#include "home/rooms/dialogs/NMainVideoConfirmDialog.h"
#include "home/story/IntroEvents.h"
#include "home/story/IntroTargets.h"
#include "home/story/NIntroManager.h"
#include "ui/PromptEvents.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"

DESCRIBE(NDecorationSelectPanel) {
    FIELD(title);
    FIELD(furnitureGroup);
    FIELD(shade);
    FIELD(button);
    FIELD(buttonLooks);
    FIELD(price);
    OPTIONAL_FIELD(arrows);
    OPTIONAL_FIELD(firstTimeBuyFurnitureAnim);
    OPTIONAL_FIELD(bindIntroSteps);
    OPTIONAL_FIELD(introList);
    HANDLER(onConfirm);
    HANDLER(onCancel);
}

DESCRIBE(NDecorationSelectPanel::NDecorationSelectIntroData) {
    FIELD(index);
    FIELD(highLightType);
    FIELD(targetButtonType);
    FIELD(highLights);
    FIELD(targetButtons);
}

void NDecorationSelectPanel::OnStart() {
    Listen<FestivalGiftInfo>([this](const auto&) {
        if (_view && _view->GetData() && sceneObject().IsActiveInHierarchy()) Refresh();  // he may be trying one on
    });
    Listen<IntroSpecialEvent>([this](const auto& event) {
        if (event.eventName != IntroSpecial::SHOW_FURNITURE_ARROW) return;
        // CanCancel is false from here until the next initialize, so UpdatePrice below hides the
        // cancel button.
        _canButtonClose = false;
        if (arrows) arrows->SetActive(true);
        UpdatePrice();
    });
    Listen<MainManageDialogClose>([this](const auto&) {
        if (!_view || !sceneObject().IsActiveInHierarchy()) return;
        // updateFurnitureNodes goes back to the saved style, so the one being tried is kept aside
        // and selected again.
        const int chosen = _currentSelectShowId;
        updateFurnitureNodes();
        selectFurniture(chosen);
    });
}

// --- Opening --------------------------------------------------------------------------------------------------------

void NDecorationSelectPanel::initialize(NFurnitureGroupView& view, bool isBuy) {
    // Has to be set before the rest, as tiles, offers, position and light are all worked out from
    // the view.
    _view = &view;
    _isBuy = isBuy;
    _shouldPlayFirstTimeFx = _canButtonClose = true;
    // The panel is used for one place after another, so nothing may remain from the last. Clearing
    // _isClosing also keeps a closing clip that still runs from switching the panel off at its
    // end.
    _isCheckDefaultSelect = _isClosing = _rvAvailable = isLit = false;
    // Asked before the tiles are drawn, so that an answer given at once already counts in OfferOf.
    Send(NGA_CheckRvAvailability::Create(RvType::getFurniture,
                                         [this](bool isAvailable) { _rvAvailable = isAvailable; }));
    NLocalizeLabel::SetText(title, view.groupEntry()->Title);
    MakeNodes();
    updateFurnitureNodes();
    movable->transform().SetLocalScale(1);
    PutBody();
    SetIntros();
    view.ShowFurnitureOutline(true);
    Send(PlaySound::Create("ui_furniture"));
    if (_isCheckDefaultSelect)
        BehaviourExt::Delay(*this, 0.3f, [this] {
            // Any selection clears _shouldPlayFirstTimeFx. If the player taps a style within these
            // 0.3 seconds, the suggestion no longer replaces it.
            if (_shouldPlayFirstTimeFx) selectFurniture(_currentSelectShowId);
        });
}

// At the foot of the screen, or below the counters when it would hide there what is to be chosen.
void NDecorationSelectPanel::PutBody() {
    static constexpr float margin = 12, counters = 112, little = 0.03f;
    const Rect screen = sceneObject().FindRect()->LocalRect(), place = _view->GetBoundRect(transform());
    RectTransform& body = *movable->FindRect();
    const Vector2 size = body.LocalRect().Size();
    // The area of the place that the body would cover with its lower edge at this height. The body
    // is taken as centred on x = 0. A negative width or height means that they don't meet, and
    // counts as 0.
    const auto hidden = [&](float foot) {
        const float width = std::min(place.Right(), size.x / 2) - std::max(place.x, -size.x / 2);
        const float height = std::min(place.Top(), foot + size.y) - std::max(place.y, foot);
        return std::max(width, 0.0f) * std::max(height, 0.0f);
    };
    // Compares the two positions that are set below. If a place of 200 by 100 loses 5000 at the
    // foot and nothing under the counters, 5000 is more than 3% of 20000, which is 600, and the
    // body goes up.
    const float more = hidden(screen.y + margin) - hidden(screen.Top() - counters - size.y);
    const bool isLow = more > little * place.width * place.height;
    const float edge = isLow ? 1 : 0;
    // Anchor and pivot lie on the same edge, so the offset counts from there: 12 up from the
    // bottom, or 112 down from the top.
    body.SetAnchors({0.5f, edge}, {0.5f, edge});
    body.SetPivot({0.5f, edge});
    body.SetAnchoredPosition({0, isLow ? -counters : margin});
}

void NDecorationSelectPanel::MakeNodes() {
    const auto styles = _view->GetData()->availableSelectShowIds();
    // Tiles are added but not destroyed. After a place with four styles, one with three leaves the
    // fourth tile switched off.
    while (_furnitureNodes.size() < styles.size()) {
        const auto node = Template::Instantiate("Dialogs/Main_Decoration_Select_Dialog_Item", furnitureGroup.Get());
        _furnitureNodes.push_back(node->GetComponent<NDecorationSelectNode>());
        // Read after the push, so the names begin with 1.
        node->name = NumberText(_furnitureNodes.size());
    }
    for (size_t i = 0; i < _furnitureNodes.size(); i++) {
        _furnitureNodes[i]->sceneObject().SetActive(i < styles.size());
        // A tile's position isn't its style id. With styles 1, 3 and 4 on offer, the second tile
        // gets id 3.
        if (i < styles.size()) _furnitureNodes[i]->Init(*this, styles[i]);
    }
}

void NDecorationSelectPanel::SetIntros() {
    for (const auto& intro : introList) {
        // A tutorial may name a tile that this place doesn't have.
        if (intro.index < 0 || intro.index >= static_cast<int>(_furnitureNodes.size())) continue;
        const NDecorationSelectNode& node = *_furnitureNodes[intro.index];
        // For None the target is empty and no highlight is added.
        if (const auto target = intro.highLightType == IntroHighLightType::Icon     ? node.introIcon
                                : intro.highLightType == IntroHighLightType::Beauty ? node.introBeauty
                                                                                    : Ref<SceneObject>())
            GameUtils::GetOrAddComponent<NIntroHighlight>(*target).bindIntroSteps = intro.highLights;
        if (intro.targetButtonType == IntroTargetButtonType::Panel)
            GameUtils::GetOrAddComponent<NIntroTargetButton>(node.sceneObject()).bindIntroSteps = intro.targetButtons;
    }
    // A reference to the manager's own flag: setting it to false below uses the request up, so the
    // next panel opens normally.
    bool& isTutorial = NIntroManager::Instance()->IfSetNextPanelIntro;
    if (arrows) arrows->SetActive(isTutorial);
    if (!isTutorial) return;
    // The tutorial wants a style to be taken, so cancelling is off, and UpdatePrice has to run
    // again to hide the button.
    _canButtonClose = isTutorial = false;
    UpdatePrice();
}

// The room is darker around the place, whichever style stands there.
void NDecorationSelectPanel::OnLateUpdate() {
    static constexpr float softEdge = 260;
    if (!_view) return;
    const Rect place = _view->GetBoundRect(transform());
    // The view gives the rectangle in the panel's space, but the shade's material gets its corners
    // in world space.
    const Vector3 low = transform().LocalToWorld({place.x, place.y, 0}),
                  high = transform().LocalToWorld({place.Right(), place.Top(), 0});
    const Vector4 wanted{low.x, low.y, high.x, high.y};
    // The first frame jumps to the place; later ones cover a share of the way that depends on the
    // time passed and not on the frame rate. At 0.05 seconds the share is 1 - exp(-0.7), about
    // half.
    light = isLit ? light + (wanted - light) * (1 - std::exp(-14 * Time::delta)) : wanted;  // other styles are larger
    isLit = true;
    Material& holes = shade->material.Own();
    holes.SetVectors("_RectArr", {light});
    holes.SetVectors("_RimArr", {{softEdge, 0, 0, 0}});
}

void NDecorationSelectPanel::updateFurnitureNodes() {
    _currentSelectShowId = _view->GetData()->selectShowId();
    const auto furniture = FurnitureOf(_currentSelectShowId);
    // Taken before a first style may be suggested, so that beauty is compared with what stood
    // there. A place without a style starts from 0.
    _originBeautyValue = furniture ? furniture->Beauty : 0;
    CheckFurGroupDefaultSelectId();
    Refresh();
}

void NDecorationSelectPanel::Refresh() {
    // Tiles that are switched off still hold the style id of an earlier place and must not be
    // drawn.
    for (const auto& node : _furnitureNodes)
        if (node->sceneObject().IsActiveSelf()) node->UpdateFurniture();
    UpdatePrice();
}

// The player leaves a place that he has just bought with a style: the first one that costs him nothing is suggested.
void NDecorationSelectPanel::CheckFurGroupDefaultSelectId() {
    if (NIntroManager::Instance()->ShouldDisableChooseFurniture()) return;
    const auto data = _view->GetData();
    const auto styles = data->availableSelectShowIds();
    const auto first = std::find_if(styles.begin(), styles.end(), [&](int id) { return CheckSelectNodeIsOwned(id); });
    // Suggests only where no style was chosen yet, and the player owns one or can have one free.
    if (!data->selectShowIdInvalid() || first == styles.end()) return;
    _currentSelectShowId = *first;
    // Stays set until the next initialize. It blocks cancelling, lets selectFurniture accept the
    // style that is already current, and makes OnDisabled take back the mask shown below.
    _isCheckDefaultSelect = true;
    if (firstTimeBuyFurnitureAnim) firstTimeBuyFurnitureAnim->Play("Ani_b_s");
    Send(ShowOrHideImportantElementsMask::Create(true, true));
}

void NDecorationSelectPanel::OnDisabled() {
    // Undoes the mask of CheckFurGroupDefaultSelectId, and is silent if no style was suggested.
    if (_isCheckDefaultSelect) Send(ShowOrHideImportantElementsMask::Create(false, true));
}

// --- How a style is got ---------------------------------------------------------------------------------------------

TableRow<NTableFurniture> NDecorationSelectPanel::FurnitureOf(int selectShowId) const {
    // Gives none without a view or data, or if the style isn't on offer now. Callers that got a
    // row may therefore use _view and its data unchecked.
    const auto data = _view ? _view->GetData() : nullptr;
    return data ? data->getDecoratedFurnitureEntry(selectShowId) : nullptr;
}

// The first rule that fits wins, so the order matters. Ownership comes before all price types: a
// pack style that the player has is Owned and not Pack. A style of type 1 with price 0 is Free;
// with price 300 it goes on to the video test and then to its price.
StyleOffer NDecorationSelectPanel::OfferOf(int selectShowId) const {
    const auto furniture = FurnitureOf(selectShowId);
    if (!furniture) return StyleOffer::Locked;
    const auto data = _view->GetData();
    const auto group = data->entry();
    if (data->hasOwnedSelectShowId(selectShowId)) return StyleOffer::Owned;
    const int index = selectShowId - 1, type = group->GetShowPriceTypeByIndex(index);
    if ((type == 0 || type == 1) && group->GetShowPriceNumByIndex(index) == 0) return StyleOffer::Free;
    if (type == 5) return StyleOffer::Pack;
    if (type == 2 && furniture->SpecialGetType == "achievement_reward") return StyleOffer::Achievement;
    if (type == 2 || type == 6) return StyleOffer::Locked;
    if (group->GetShowVideoGetByIndex(index) >= 1) {
        // A stored countdown counts even when no video is available.
        if (data->GetCountDownTimeForId(selectShowId) > 0) return StyleOffer::Waiting;
        if (_rvAvailable) return StyleOffer::Video;
    }
    // Reached also by video styles while no video is available: they are sold if they have a
    // price, and locked if not.
    return PriceOfStyle(group, selectShowId).empty() ? StyleOffer::Locked : StyleOffer::Priced;
}

bool NDecorationSelectPanel::CheckSelectNodeIsOwned(int selectShowId) const {
    const StyleOffer offer = OfferOf(selectShowId);
    return offer == StyleOffer::Owned || offer == StyleOffer::Free;
}

void NDecorationSelectPanel::UpdatePrice() {
    const StyleOffer offer = OfferOf(_currentSelectShowId);
    ShowOffer(*buttonLooks, offer);
    // For the other offers an empty price is shown, so the tag doesn't keep that of the style
    // before.
    price->Show(offer == StyleOffer::Priced ? PriceOfStyle(_view->groupEntry(), _currentSelectShowId)
                                            : FurniturePrice());
    button->sceneObject().SetActive(CanCancel());
}

// --- Choosing -------------------------------------------------------------------------------------------------------

void NDecorationSelectPanel::onClick(int selectShowId) {
    // A hidden tile may still hold the same id from an earlier place, but the tiles in use come
    // first, so the first match is the right one.
    const auto node = std::find_if(_furnitureNodes.begin(), _furnitureNodes.end(),
                                   [&](const auto& node) { return node->SelectShowId() == selectShowId; });
    const auto furniture = FurnitureOf(selectShowId);
    // Taps are ignored while the tile's picture is loading.
    if (!furniture || (node != _furnitureNodes.end() && (*node)->IsLoading())) return;
    if (IsUnreachable(selectShowId)) return Send(PromptShowTip::Create("TID_CODE_FURNITURE_LOCKED"));
    selectFurniture(selectShowId);
}

bool NDecorationSelectPanel::IsUnreachable(int selectShowId) const {
    constexpr int special = 2;
    const auto furniture = FurnitureOf(selectShowId);
    // Locked alone doesn't tell enough: styles of type 6, or without a price, are locked too. This
    // takes those of type 2 for which the table names no special way.
    return furniture && OfferOf(selectShowId) == StyleOffer::Locked &&
           _view->groupEntry()->GetShowPriceTypeByIndex(selectShowId - 1) == special &&
           GameUtils::IsConfigStringNull(furniture->SpecialGetType);
}

void NDecorationSelectPanel::selectFurniture(TableRow<NTableFurniture> furniture) {
    // A row that is missing or belongs to another place gives an id below 1, and the choice stays
    // as it is.
    const int selectShowId = furniture && _view ? _view->GetData()->GetSelectShowIdByFurId(furniture->Id) : -1;
    if (selectShowId > 0) selectFurniture(selectShowId);
}

void NDecorationSelectPanel::selectFurniture(int selectShowId) {
    if (arrows && arrows->IsActiveSelf() && firstTimeBuyFurnitureAnim) firstTimeBuyFurnitureAnim->Play("Ani_b_s");
    const auto furniture = FurnitureOf(selectShowId);
    // Choosing the current style again does nothing, except after a suggestion: there the id was
    // set before the room showed the style, so the same id has to pass.
    if (!furniture || (selectShowId == _currentSelectShowId && !_isCheckDefaultSelect)) return;
    _currentSelectShowId = selectShowId;

    if (_isCheckDefaultSelect && _shouldPlayFirstTimeFx)
        NTimerManager::ScheduleTimedCallback(sceneObject(), 0.2f, [this] {
            if (_view && _isCheckDefaultSelect)  // else the panel has opened for another place meanwhile
                _view->UpdateDecoratedFurniture(FurnitureOf(_currentSelectShowId),
                                                NFurnitureGroupView::EffectType::FIRSTTIME);
            return true;
        });
    else
        _view->UpdateDecoratedFurniture(furniture, NFurnitureGroupView::EffectType::NONE);
    // Cleared only after the branch above has read it, so the effect is started once for each
    // opening.
    _shouldPlayFirstTimeFx = false;

    const auto data = _view->GetData();
    // A place counts the best style owned, so changing between owned ones is announced as 0.
    // Otherwise it is the difference: from 20 to a style of 35 gives 15. A place without a style
    // announces the full beauty, even of an owned style.
    const bool changesNothing = !data->selectShowIdInvalid() && data->hasOwnedSelectShowId(selectShowId);
    Send(
        BeautyChangedDueToFurnitureGroupSelection::Create(changesNothing ? 0 : furniture->Beauty - _originBeautyValue));
    // What the styles cost hasn't changed, so the frames are enough and the tiles needn't be
    // redrawn.
    for (const auto& node : _furnitureNodes) node->ChangeChoiceImage();
    UpdatePrice();
    Send(PlaySound::Create("ui_furniture_chose"));
    ClearCountDownFinishIndex(false);
}

// Forgets that a countdown ended, for the current style or for all styles of the place. The
// entries count from 0, hence the - 1.
void NDecorationSelectPanel::ClearCountDownFinishIndex(bool clearAll) {
    if (const auto data = _view->GetData()) {
        if (clearAll)
            data->clearCountDownFinishIndexIds();
        else
            data->RemoveCountDownFinishIndexId(_currentSelectShowId - 1);
    }
    _view->ShowFurnitureOutline(true);
}

// --- Ending ---------------------------------------------------------------------------------------------------------

void NDecorationSelectPanel::Finish(bool confirmed) {
    // Only reports. The style's id goes along even if confirmed is false, and is then the one
    // tried last.
    Send(FinishDecorationSelect{.confirmed = confirmed,
                                .furnitureGroupView = _view,
                                .selectShowId = _currentSelectShowId,
                                .panel = &sceneObject(),
                                .isBuy = _isBuy});
}

void NDecorationSelectPanel::onCancel() {
    // Checked here although the button is hidden, because onConfirm calls this too.
    if (_isClosing || !CanCancel()) return;
    Finish(false);
    Send(PlaySound::Create("ui_furniture"));
}

void NDecorationSelectPanel::onConfirm() {
    if (_isClosing || !_view) return;
    // A style can go off offer while the panel is open, for example when its festival ends. Then
    // the panel cancels; with the id -1 nothing was chosen, and it stays open.
    if (!FurnitureOf(_currentSelectShowId)) {
        if (NIntroManager::Instance()->IsIntroRunning) Send(PromptIntroShowTip::Create("TID_CODE_NEW_GUIDE_NO_CHOOSE"));
        if (_currentSelectShowId > 0) onCancel();  // it was on offer before
        return;
    }
    switch (OfferOf(_currentSelectShowId)) {
        case StyleOffer::Pack:
            return ShowPackage();
        case StyleOffer::Achievement:
            return Send(OpenManageDialog::Create("Achievement"));
        case StyleOffer::Locked:
            return Send(PromptShowTip::Create("TID_CODE_FURNITURE_LOCKED"));
        case StyleOffer::Video:
        case StyleOffer::Waiting:
            return onWatch();
        // Owned, Free and Priced go on to the confirmation below.
        default:
            break;
    }
    // All the place's marks go here, while trying a style removes only its own.
    ClearCountDownFinishIndex(true);
    Finish(true);
    Send(PlaySound::Create(ButtonSound::Close));
    Send(IntroClickTarget::Create(bindIntroSteps, false));
}

void NDecorationSelectPanel::onWatch() {
    if (OfferOf(_currentSelectShowId) == StyleOffer::Waiting) return Send(PromptShowTip::Create("TID_UI_WAITING_TIPS"));
    // Closes without Finish, so no outcome is reported; the dialog gets the view and the style to
    // go on with.
    PlayHideAnimation();
    Send(PlaySound::Create(ButtonSound::Close));
    NUIManager::Instance()
        ->PushDialog<NMainVideoConfirmDialog>("Main_Video_Confirm_Dialog")
        ->Init(*_view, _currentSelectShowId);
}

// The pack that holds the style. The player finds this panel again when he has seen it.
void NDecorationSelectPanel::ShowPackage() {
    // Needs a style with a row. onConfirm calls this for Pack alone, which OfferOf gives only when
    // there is one.
    const int furnitureId = FurnitureOf(_currentSelectShowId)->Id;
    // Holds the id and not the panel, since it runs after the panel was hidden.
    const auto reopen = [furnitureId] {
        NEventManager::Instance()->Send(NGH_OpenSelectFurniturePanel::Create(furnitureId));
    };
    const auto hide = [this] {
        if (_view) _view->UpdateUI(true, false);
        PlayHideAnimation();
    };
    // The house return event goes first, but only when its resources are ready; otherwise the
    // festival's pack is tried.
    if (NHouseReturnHelper::IsEventPlay() && NHouseReturnHelper::IsInHouseReturnFestival() &&
        NHouseReturnHelper::IsResourceForOpenReady()) {
        hide();
        return Send(ShowHouseReturnFurniturePackage{.closeCallback = reopen, .furnitureId = furnitureId});
    }
    const auto onLoaded = [this, hide, reopen, furnitureId](bool isLoaded) {
        if (isLoaded) {
            // Hidden only now that the pack can be shown. When loading fails during a festival,
            // the panel stays open for another choice.
            hide();
            return Send(ShowFestivalFurniturePackage{.closeCallback = reopen, .furnitureId = furnitureId});
        }
        LogError("Festival resources is not loaded yet");
        if (NFestivalHelper::CurrentRunningFestival().empty())
            PlayHideAnimation();
        else
            Send(PromptShowTip::Create("TID_CODE_FESTIVAL_RES_DOWNLOADING"));
    };
    if (!Ask(LoadFesivalResAndDo::Create(Bind(this, onLoaded), true)))
        Send(PromptShowTip::Create("This one comes in one of the festival's bundles."));
}
