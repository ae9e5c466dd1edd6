/*
 * Shows the marks over one furniture place of a room (icon, outline, download button, price, tags)
 * and turns taps on them into a selection, a tip or a download request. UpdateUI is the centre:
 * events, new data, gifts, finished downloads and changes of decoration mode lead to it, and it
 * reads the group afresh through GetData. It works out which marks are due and passes them to
 * SetIconVisible, which may hold them back for a moment, then lets UpdateInDecorationUi override
 * them in decoration mode. Init has to come before SetData, since without a room view no group is
 * found and the place switches itself off.
 */
#include "home/rooms/NFurnitureGroupView.h"

#include "core/bus/Ask.h"
#include "core/scene/LayoutUtils.h"
#include "core/scene/SceneUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/scene/Rest.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/FurnitureEvents.h"
#include "home/rooms/FurniturePrice.h"
#include "home/rooms/FurnitureTags.h"
#include "home/rooms/NRoomData.h"
#include "home/rooms/NRoomView.h"
#include "resources/BundleEvents.h"
#include "resources/NResourceManager.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "tables/HomeTables.h"
#include "tables/ItemTables.h"
#include "ui/PromptEvents.h"
#include "ui/ResourceEvents.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/Wallet.h"
#include "userdata/festival/NFestivalGiftData.h"
#include "userdata/queries/Home.h"
#include "userdata/queries/Items.h"

DESCRIBE(NFurnitureGroupView) {
    OPTIONAL_FIELD(addOnsRoots);
    FIELD(forcePlayFirstTimeFx);
}

// A null object is ignored, so callers can pass marks that were not created yet. Where a
// FadingGroup exists it takes over the change, and the object's own active flag may lag behind;
// ask IsShown rather than that flag.
static void SetActive(const Ref<SceneObject>& object, bool isActive) {
    if (!object) return;
    const auto group = object->GetComponent<FadingGroup>();
    group ? group->Show(isActive) : object->SetActive(isActive);
}
// The group's answer wins over the active flag, so a mark that is still fading out already counts
// as hidden. Parents are not looked at.
static bool IsShown(const Ref<SceneObject>& object) {
    const auto group = object ? object->GetComponent<FadingGroup>() : nullptr;
    return group ? group->IsShown() : object && object->IsActiveSelf();
}
static void MoveToTop(const Ref<SceneObject>& object) {
    if (object) object->SetSiblingIndex(object->Parent()->ChildCount() - 1);
}

// --- Life -----------------------------------------------------------------------------------------------------------

void NFurnitureGroupView::InitComponent() {
    // The body runs once, whichever of OnWake, UpdateIconParent or SetIconVisible comes first. A
    // second search could lose the icon after UpdateIconParent has moved it out of this object.
    if (std::exchange(_isComponentInited, true)) return;
    _furnitureTrans = sceneObject().Find("furniture");
    _iconButtonTrans = sceneObject().Find("icon_button");
    _outlineButtonTrans = sceneObject().Find("outline_button");
    if (!_furnitureTrans) _furnitureTrans = &SceneObject::Create("furniture", &sceneObject());
}

void NFurnitureGroupView::OnWake() {
    InitComponent();
    SetIconVisible(false, false, false);
    Listen<RefreshFurnitureGroupUI>([this](const auto& event) { Refresh(event.furnitureGroupId); });
}

void NFurnitureGroupView::OnStart() {
    for (const auto& button : {_iconButtonTrans, _outlineButtonTrans})
        if (button) AddButton(*button, false);
    Listen<FrunitureGroupViewUpdate>([this](const auto& event) { Refresh(event.furnitureGroupId); });
    Listen<ObtainFurnitureGroup>([this](const auto& event) {
        // The event reaches the views of other groups too, hence the check. What follows renews
        // the tag, red point and price without a full UpdateUI.
        if (event.furnitureGroupId != groupId) return;
        SetActive(_hasNewTag, false);
        UpdateRedPoint();
        ShowPrice();
    });
    // Any change of the player's resources can make this group affordable or too dear, so there is
    // no group to filter by.
    Listen<UserResNotify>([this](const auto&) { UpdateCanBuyUi(); });
}

void NFurnitureGroupView::Refresh(int changedGroupId) {
    if (changedGroupId != groupId) return;
    UpdateUI(true, false);
    UpdateRedPoint();
}

void NFurnitureGroupView::UpdateIconParent(Ref<SceneObject> parent) {
    InitComponent();
    if (!_iconButtonTrans || !parent) return LogError("Fur UpdateIconParent fail Name:{0}", groupName());
    // The first successful call decides the parent and later ones change nothing. A failed call
    // returns before the flag is set, so it can be repeated.
    if (!std::exchange(_isChangeIconParent, true)) _iconButtonTrans->SetParent(parent.Get());
}

void NFurnitureGroupView::Init(NRoomView& roomView) { _roomView = &roomView; }
void NFurnitureGroupView::SetData(const NFurnitureGroupData& data) {
    // The id is all that is kept of the data, and it must be set before UpdateUI because GetData
    // looks the group up by it. The shine is created and hidden first, so that it does not stay on
    // if UpdateUI returns before UpdateCanBuyUi.
    groupId = data.id();
    if (!_tipBuyFxGo) _tipBuyFxGo = CreateTemplates("Main/FX/Fx_room_icon_saoguang01", _iconButtonTrans);
    SetActive(_tipBuyFxGo, false);
    UpdateUI(true, false);
    SetIcon();
}

// Empty without a room view, without room data or for an unknown id. Callers have to check it each
// time.
Found<NFurnitureGroupData> NFurnitureGroupView::GetData() const {
    const auto room = _roomView ? _roomView->RoomData() : nullptr;
    return room ? room->getFurnitureGroup(groupId) : nullptr;
}

TableRow<NTableFurnitureGroup> NFurnitureGroupView::groupEntry() const {
    const auto data = GetData();
    return data ? data->entry() : nullptr;
}

void NFurnitureGroupView::SetIcon() {
    const auto group = groupEntry();
    const auto type = group ? NTableManager::GetFurnitureTypeByID(group->Type) : nullptr;
    const auto image = _iconButtonTrans ? _iconButtonTrans->GetComponent<Image>() : nullptr;
    if (!type || !image) return;
    if (const auto icon = NResourceManagerEx::LoadImageOrRaw(type->UnshowedIcon)) image->SetSprite(icon);
}

// --- What it shows --------------------------------------------------------------------------------------------------

bool NFurnitureGroupView::IsInDecorationMode() const { return _roomView && _roomView->IsDecorationMode(); }

void NFurnitureGroupView::UpdateUI(bool needRefreshFurniture, bool hideIcon) {
    // While paused, calls are dropped and not made up for later; whoever ends the pause has to
    // refresh, as OnResourceDownloadDone does.
    if (pauseUpdateUI) return;
    const auto data = GetData();
    if (!data || !data->entry()) {
        LogError("There is no furniture group for the place {0}", groupName());
        return sceneObject().SetActive(false);
    }
    // In decoration mode even a group that is normally kept from view stays active, so that its
    // lock can be shown.
    if (!data->visible() && !IsInDecorationMode()) return sceneObject().SetActive(false);
    sceneObject().SetActive(true);
    if (needRefreshFurniture) SetFurniture({}, EffectType::NONE);

    if (ShownHome::Get().isOwn) {
        const bool isToBeBought = data->PreFurDecorated() && data->iconShowing();
        // A new style counts here once some style was chosen. Before that, a group waiting for its
        // first style is the business of iconShowing.
        const bool isNew = data->HasNewFurniture() && !data->selectShowIdInvalid();
        const bool isEmptyPlace = data->PreFurDecorated() && !GetFurnitureEntry() && !data->locked();
        // hideIcon suppresses the icon and the outline of an empty place, but not the outline that
        // accompanies a download button while the furniture has no image. With hideIcon set, such
        // a place still shows its outline.
        SetIconVisible(!hideIcon && (_showGift || isToBeBought || isNew),
                       (!hideIcon && isEmptyPlace) || (_downloadingButtonTrans && !_furnitureImage), true);
        // This must follow SetIconVisible, because in decoration mode it switches the icon on and
        // the outline off again whatever was decided above.
        UpdateInDecorationUi();
    } else {
        // In somebody else's home nothing can be bought or chosen, so the download mark is the one
        // that may remain.
        SetIconVisible(false, false, true);
    }
    SetActive(_giftTans, _showGift);
    ShowPrice();
    UpdateCanBuyUi();
}

void NFurnitureGroupView::Show(const Marks& marks) {
    SetActive(_iconButtonTrans, marks.icon);
    SetActive(_outlineButtonTrans, marks.outline);
    SetActive(_downloadingButtonTrans, marks.download);
}

void NFurnitureGroupView::SetIconVisible(bool iconVisible, bool outlineVisible, bool downloadVisible) {
    static constexpr int calmLevel = 3;  // from here on the marks wait until the player has looked around
    // A paused call is forgotten, whereas one that arrives during the delay is stored in waiting,
    // and Reveal shows the latest. If the icon is asked for and then withdrawn within that second,
    // it does not appear.
    if (pauseUpdateIcon) return;
    const Marks marks{iconVisible, outlineVisible, downloadVisible};
    waiting = marks;
    if (_animationing) return;

    InitComponent();
    // The old state has to be read before Show changes it. Comparing the two lets the animation
    // play for marks that just appeared, and not again on each refresh with the same result.
    const Marks before{IsShown(_iconButtonTrans), IsShown(_outlineButtonTrans), IsShown(_downloadingButtonTrans)};
    Show(marks);
    if (marks.icon && !before.icon) {
        UpdateRedPoint();
        SetIconDownloadState(GetFurnitureGroupStatus());
    }
    const bool isAnyNew = (marks.icon && !before.icon) || (marks.outline && !before.outline) ||
                          (marks.download && !before.download && _downloadingButtonTrans);
    // At level 3 or above, marks that appear while the room is being set up are taken down again
    // and come back after one second. At level 2, or in a room already set up, they animate at
    // once.
    if (isAnyNew && _roomView && _roomView->IsInitializing() && NGameRuntime::UserData()->GetLevel() >= calmLevel) {
        Show({});
        _animationing = true;
        BehaviourExt::Delay(*this, 1, [this] { Reveal(); });
    } else if (isAnyNew) {
        PlayIconAnim();
    }

    const auto data = GetData();
    if (!data || !_iconButtonTrans) return;
    if (!_hasNewTag) _hasNewTag = CreateTemplates("Prefabs/room/newTag", _iconButtonTrans);
    MoveToTop(_hasNewTag);
    // A decorated group without a chosen style gets no tag here even if it has new furniture;
    // UpdateRedPoint marks that case instead.
    SetActive(_hasNewTag, data->HasNewFurniture() && (!data->decorated() || !data->selectShowIdInvalid()));
    if (!_groupIconTip) _groupIconTip = CreateTemplates("Prefabs/room/OpenTag", _iconButtonTrans);
    MoveToTop(_groupIconTip);
    SetActive(_groupIconTip,
              data->entry() && !IsInDecorationMode() && IsTrue<ShouldShowFurnitureGroupIconTip>(data->id()));
}

void NFurnitureGroupView::Reveal() {
    _animationing = false;
    Show(waiting);
    PlayIconAnim();
}

void NFurnitureGroupView::HideAllUIs() {
    SetIconVisible(false, false, false);
    // Arms the show animation again, so that the next UpdateInDecorationUi lets the icon appear as
    // if the mode had just been entered.
    if (IsInDecorationMode()) _isDecorationShowIconAnim = true;
}

// Waking touches just the marks that are resting, so a mark switched off here because it was
// hidden does not reappear by itself.
void NFurnitureGroupView::SetMarksResting(bool rests) {
    for (const auto& mark : {_iconButtonTrans, _outlineButtonTrans, _downloadingButtonTrans}) {
        if (!mark) continue;
        if (rests && !IsShown(mark))
            mark->SetActive(false);  // it was fading, and must not come back
        else if (rests || IsResting(*mark))
            SetResting(*mark, rests);
    }
}

void NFurnitureGroupView::UpdateRoomView() {
    if (_roomView) _roomView->UpdateFurnitureGroups(this);
}

Ref<SceneObject> NFurnitureGroupView::CreateTemplates(const char* path, Ref<SceneObject> parent,
                                                      const char* name) const {
    // Without a parent nothing is created and the result is empty. Callers keep that empty
    // reference and so try again on their next call.
    const auto object = parent ? Template::Instantiate(path, parent.Get()) : nullptr;
    if (object && name) object->name = name;
    return object;
}

// An empty clip stands for the room's show clip, an empty object for the icon's parent. If
// something needed is missing, it returns without calling endCallBack, so a caller that depends on
// the callback must check beforehand, as ExitDecorationMode does.
void NFurnitureGroupView::PlayIconAnim(Ref<SceneObject> object, const NamedClip& clip,
                                       std::function<void()> endCallBack) {
    if (!_roomView) return;
    const NamedClip& shown = _roomView->IconShowAnim();
    const NamedClip& played = clip.clip ? clip : shown;
    if (!object && _iconButtonTrans) object = _iconButtonTrans->Parent();
    if (!played.clip || !object) return;
    // Object and clip are captured by value because the call may run after a delay, when the
    // arguments are gone. The guide check at the end follows the show clip alone, recognised by
    // its name.
    const auto play = [this, object, played, isShowing = played.name == shown.name, endCallBack] {
        GameUtils::GetOrAddComponent<ClipPlayer>(*object).AddClip(played.name, played.clip);
        BehaviourExt::PlayObjectAnimation(this, object, played.name, [this, isShowing, endCallBack] {
            if (endCallBack) endCallBack();
            if (isShowing) Send<CheckFurnitureGroupPointGuide>();
        });
    };
    if (_decorationIconAnimDelayTime > 0)
        BehaviourExt::Delay(*this, _decorationIconAnimDelayTime, play);
    else
        play();
}

void NFurnitureGroupView::PlayIconDisappearAnimForFirstTime() {
    static constexpr const char* name = "Ani_jiaju_icon_disappear_1st";
    PlayIconAnim({}, {name, Clip::Load(std::string("Rooms/Common/effect/") + name)});
}

void NFurnitureGroupView::UpdateRedPoint() {
    const auto data = GetData();
    if (!_roomView || !_roomView->IconRedPoint() || !data || !_iconButtonTrans) return;
    const bool needsStyle = data->decorated() && data->selectShowIdInvalid();
    // The copy is made when it is first needed and afterwards just switched on and off.
    if (needsStyle && !redPoint) redPoint = &Template::Copy(*_roomView->IconRedPoint(), _iconButtonTrans.Get());
    SetActive(redPoint, needsStyle);
}

void NFurnitureGroupView::ShowIconHitGuideFx() {
    if (!_iconHitGuideFx) _iconHitGuideFx = CreateTemplates("Prefabs/room/FurGroupIconHitGuide", _iconButtonTrans);
    SetActive(_iconHitGuideFx, true);
}
void NFurnitureGroupView::HideIconHitGuideFx() { SetActive(_iconHitGuideFx, false); }
bool NFurnitureGroupView::IsShowIconHitGuideFx() const {
    // Asks for the whole hierarchy, so the answer is also false while the icon above it is
    // inactive.
    return _iconHitGuideFx && _iconHitGuideFx->IsActiveInHierarchy();
}

// --- Its price ------------------------------------------------------------------------------------------------------

void NFurnitureGroupView::ShowPrice() {
    const auto pill = _iconButtonTrans ? _iconButtonTrans->Find("price") : nullptr;
    const auto data = GetData();
    const auto group = data ? data->entry() : nullptr;
    if (!pill || !group) return;
    const FurniturePrice price = PriceOf(group);
    // The pill is switched directly and not through the fading helper, so the next line can rely
    // on its active flag. The tag is filled in only when the price is to be seen.
    pill->SetActive(data->unlocked() && !price.empty() && !IsInDecorationMode());
    if (pill->IsActiveSelf()) pill->GetComponentInChildren<PriceTag>(true)->Show(price);
}

bool NFurnitureGroupView::CheckMoneyEnoughFurnitureGroup() const {
    const auto data = GetData();
    const auto group = data ? data->entry() : nullptr;
    // Special price types are left out, since for them the comparison below does not apply.
    // Otherwise an exact match is enough: a price of 500 with a balance of 500 gives true.
    if (!group || data->decorated() || IsInDecorationMode() || NGameTableTools::IsSpecialPriceType(group)) return false;
    return Wallet::Balance(CurrencyOf(group)) >= group->PriceNum;
}

void NFurnitureGroupView::UpdateCanBuyUi() { SetActive(_tipBuyFxGo, CheckMoneyEnoughFurnitureGroup()); }

void NFurnitureGroupView::UpdateGift(const NFestivalGiftData& data) {
    const auto group = groupEntry();
    const bool isGift = data.opend() && group && data.IsGiftFurnitureGroup(group->RoomId, group->Id);
    if (_showGift == isGift) return;
    // The flag and the gift object must both be ready before UpdateUI, which keeps the icon up for
    // a gift and switches the object by the flag.
    _showGift = isGift;
    if (_showGift && !_giftTans) _giftTans = CreateTemplates("Prefabs/Festival/gift", _iconButtonTrans);
    UpdateUI(true, false);
}
// Hides the object but leaves _showGift set, so the next full UpdateUI shows the gift again.
void NFurnitureGroupView::HideGift() { SetActive(_giftTans, false); }

// --- Downloads ------------------------------------------------------------------------------------------------------

NResourceStatus NFurnitureGroupView::GetFurnitureGroupStatus() const {
    const auto group = groupEntry();
    if (!group) return NResourceStatus::None;
    // One style being downloaded settles the result at once, a waiting one outweighs those that
    // are ready, and a style without a table row has no influence. Ready, waiting, ready gives
    // DownloadWait; ready, waiting, downloading gives Downloading.
    auto status = NResourceStatus::BundleReady;
    for (int i = 0; i < group->SelectShowCount; ++i) {
        const auto furniture = NTableManager::GetFurnitureByID(group->GetSelectShowByIndex(i));
        const auto state = furniture ? NResourceManagerEx::CheckAssetState(furniture->ArtRes) : NResourceStatus::None;
        if (state == NResourceStatus::Downloading) return state;
        if (state == NResourceStatus::DownloadWait) status = state;
    }
    return status;
}

void NFurnitureGroupView::SetIconDownloadState(NResourceStatus status) {
    if (IsStillToCome(status) && !_iconDownloadTrans)
        _iconDownloadTrans = CreateTemplates("Prefabs/icon/FurGroup_Icon", _iconButtonTrans);
    SetActive(_iconDownloadTrans, IsStillToCome(status));
    if (!_iconDownloadTrans) return;
    SetActive(_iconDownloadTrans->Find("FurGroup_Waiting_Icon"), true);
    SetActive(_iconDownloadTrans->Find("FurGroup_Downloading_Icon"), false);
}

// The button becomes a sibling of the icon, so it can be seen while the icon is hidden, and the
// shared parent is what makes copying the local position valid. Its mere existence makes
// OnClickButton ask for the download instead of selecting.
void NFurnitureGroupView::AddDownloadingIconButton() {
    if (_downloadingButtonTrans || !_iconButtonTrans) return;
    _downloadingButtonTrans = CreateTemplates("Prefabs/icon/Fur_Missing_Icon", _iconButtonTrans->Parent());
    if (!_downloadingButtonTrans) return;
    _downloadingButtonTrans->transform().SetLocalPosition(_iconButtonTrans->transform().LocalPosition());
    AddButton(*_downloadingButtonTrans, false);
}

bool NFurnitureGroupView::IsDisplayDownloading() const {
    return _downloadingButtonTrans && _downloadingButtonTrans->IsActiveInHierarchy();
}

void NFurnitureGroupView::OnResourceDownloadDone(const std::string& bundleName) {
    // An empty bundle name means it is not known which bundle is missing, so any finished one is
    // worth a refresh. The pause must end first, or UpdateUI would return at once.
    if (_downloadingButtonTrans && (_downloadingBundleName.empty() || bundleName == _downloadingBundleName)) {
        pauseUpdateUI = false;
        Refresh(groupId);
    }
    if (IsShown(_iconDownloadTrans) && IsShown(_iconButtonTrans)) SetIconDownloadState(GetFurnitureGroupStatus());
}

void NFurnitureGroupView::AskForDownload() {
    Send(ResourceSetFurnitureGroupBundlesToTop::Create(groupId));
    Send(PromptShowTip::Create(GameUtils::Localization("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING")));
}

// --- Taps -----------------------------------------------------------------------------------------------------------

// Furniture is only hit where it can be seen, and stands still while it is pressed.
void NFurnitureGroupView::AddButton(SceneObject& root, bool pixelClick) {
    static constexpr float visible = 0.1f;
    const auto graphic = root.GetComponent<Graphic>();
    if (!graphic) return;
    const auto tag = root.GetComponent<NFurnitureTag>();
    auto& button = GameUtils::GetOrAddComponent<Button>(root);
    if (pixelClick || (tag && tag->pixelClick)) {
        const auto image = graphic.As<Image>();
        if (!image || !image->ShownSprite()) LogError("家具组{0}的家具图不存在", groupId);
        if (image) image->hitOpacity = visible;
        button.pressDepth = 0;
    }
    graphic->takesTouches = true;
    button.onClick.Add(Bind(this, [this] {
        // The mode is checked at the time of the tap. In decoration mode these buttons stay
        // silent, and the marks made by EnterDecorationMode, which call OnClickButton directly,
        // answer instead.
        if (!IsInDecorationMode()) OnClickButton();
    }));
}

void NFurnitureGroupView::OnClickButton() {
    const auto data = GetData();
    const auto group = data ? data->entry() : nullptr;
    if (!group || !_roomView || !_roomView->TakesTaps()) return;
    // Decoration mode takes precedence over toy mode. While playing, a tap on a decorated place
    // ends in the toy branch, even if no furniture is found to animate.
    const bool isPlaying = _roomView->IsToyMode() && !IsInDecorationMode();
    if (isPlaying && data->decorated()) {
        const auto toy = data->decoratedFurnitureEntry();
        if (toy) Send(PlayPetToyAnimation::Create(toy->Id, group->Id));
        return;
    }
    if (!isPlaying && !IsInDecorationMode() && data->locked()) return;
    // In both modes a place that is not decorated merely explains itself. Outside pet rooms the
    // text depends on whether the group can be bought now or something else must be furnished
    // first.
    if ((isPlaying || IsInDecorationMode()) && !data->decorated()) {
        const bool isPets = data->roomData().IsOfType(NGameTableTools::ROOM_TYPE_PET),
                   isOnSale = data->PreFurDecorated() && data->iconShowing();
        const char* text = isPets     ? "TID_CODE_PET_ROOM_TIPS"
                           : isOnSale ? "TID_CODE_LOCK_TIPS"
                                      : "TID_CODE_LOCK_TIPS_LATER";
        return Send(PromptShowTip::Create(GameUtils::Localization(text, GameUtils::Localization(group->Title))));
    }
    if (_downloadingButtonTrans) return AskForDownload();
    // Before a purchase none of the styles may still be on its way, so the whole group is checked.
    // A decorated group skips this and goes on to selection.
    if (data->unlocked()) {
        if (IsStillToCome(GetFurnitureGroupStatus())) {
            SetIconDownloadState(NResourceStatus::Downloading);
            return AskForDownload();
        }
        SetIconDownloadState(NResourceStatus::BundleReady);
    }
    // The marks are still held back by SetIconVisible, so a selection has to wait for Reveal.
    if (_animationing) return;
    _roomView->SelectFurniture(*this);
    SetActive(_groupIconTip, false);
}

// --- Decoration mode ------------------------------------------------------------------------------------------------

void NFurnitureGroupView::EnterDecorationMode(int index) {
    static constexpr float secondsBetween = 0.01f;
    const auto make = [this](Ref<SceneObject>& mark, const char* path, const char* name, bool isButton) {
        if (mark) return;
        mark = CreateTemplates(path, _iconButtonTrans, name);
        const auto button = mark && isButton ? mark->GetComponentInChildren<Button>(true) : nullptr;
        if (button) button->onClick.Add(Bind(this, [this] { OnClickButton(); }));
    };
    make(_lockFurnitureTrans, "Prefabs/icon/FurGroup_Lock_Icon", "DecorationLock", true);
    make(_changeFurnitureTrans, "Prefabs/icon/Fur_Change_Icon", "ChangeFurniture", true);
    make(_countDownFurnitureTrans, "Prefabs/icon/FurGroup_Time_Icon", "DecorationLockTime", false);
    // The marks just created come after the red point among the icon's children and would cover
    // it.
    MoveToTop(redPoint);
    _isDecorationShowIconAnim = true;
    // Icons appear one after another: index 0 starts at once, index 12 after 0.12 seconds.
    _decorationIconAnimDelayTime = static_cast<float>(index) * secondsBetween;
    UpdateUI(true, false);
}

void NFurnitureGroupView::UpdateInDecorationUi() {
    // Done before the early returns, so that the first update after leaving the mode makes the
    // icon visible and touchable again.
    SetIconImagTransparent(false);
    const Ref<SceneObject> marks[]{_lockFurnitureTrans, _changeFurnitureTrans, _countDownFurnitureTrans};
    for (const auto& mark : marks)
        if (!mark) return;
    for (const auto& mark : marks) mark->SetActive(false);
    const auto data = GetData();
    if (!data || !IsInDecorationMode()) return;

    // The icon is the parent of the three marks, so it has to be active for them to be seen,
    // although its own image is made transparent below.
    SetActive(_iconButtonTrans, true);
    SetActive(_outlineButtonTrans, false);
    UpdateCanBuyUi();
    SetActive(_hasNewTag, false);
    SetIconImagTransparent(true);  // the marks stand alone
    if (data->decorated()) {
        _changeFurnitureTrans->SetActive(true);
        // Counts owned styles against those on offer now: 3 of 5 shows "3/5", while 5 of 5 shows
        // the complete sign.
        const int owned = data->GetOwnedFurCount(), all = static_cast<int>(data->availableSelectShowIds().size());
        SetActive(_changeFurnitureTrans->Find("complete"), owned == all);
        const auto uncomplete = _changeFurnitureTrans->Find("uncomplete");
        SetActive(uncomplete, owned != all);
        if (const auto text = uncomplete ? uncomplete->GetComponentInChildren<Text>(true) : nullptr)
            text->SetText(Format("{0}/{1}", owned, all));
        _countDownFurnitureTrans->SetActive(!data->selectShowIdInvalid() && data->HasCountDownGetFurniture());
    } else {
        _lockFurnitureTrans->SetActive(true);
    }
    // The flag is used up here, so later refreshes within the mode do not hide the icon and play
    // the animation again.
    if (std::exchange(_isDecorationShowIconAnim, false)) {
        _iconButtonTrans->transform().SetLocalScale(0);  // until its turn comes
        PlayIconAnim();
    }
    UpdateRedPoint();
}

void NFurnitureGroupView::ExitDecorationMode() {
    // Reset first, as PlayIconAnim would otherwise stagger the hiding and later animations too.
    _decorationIconAnimDelayTime = 0;
    _isDecorationShowIconAnim = false;
    const auto update = [this] {
        UpdateOutDecorationUi();
        UpdateUI(true, false);
    };
    const auto anchor = _iconButtonTrans ? _iconButtonTrans->Parent() : nullptr;
    // The marks are cleared after the hide clip has ended. Without such a clip PlayIconAnim would
    // fall back to the show clip, so the update then runs directly.
    if (anchor && anchor->IsActiveInHierarchy() && _roomView->iconHideAnim().clip)
        PlayIconAnim(anchor, _roomView->iconHideAnim(), update);
    else
        update();
}

void NFurnitureGroupView::UpdateOutDecorationUi() {
    // The mode may have been entered again while the hide clip was running, and then its marks
    // must stay. Otherwise the icon goes too, and the UpdateUI that follows treats it as newly
    // shown if it is still due.
    if (IsInDecorationMode()) return;
    for (const auto& mark : {_iconButtonTrans, _lockFurnitureTrans, _countDownFurnitureTrans, _changeFurnitureTrans})
        SetActive(mark, false);
}

void NFurnitureGroupView::SetIconImagTransparent(bool isTransparent) {
    const auto image = _iconButtonTrans ? _iconButtonTrans->GetComponent<Image>() : nullptr;
    if (!image) return;
    image->color.a = isTransparent ? 0 : 1;
    image->takesTouches = !isTransparent;  // else it is in the way around smaller marks
}

// --- For panels and pointing hands ----------------------------------------------------------------------------------

Vector3 NFurnitureGroupView::GetIconWorldPos() const {
    return _iconButtonTrans ? _iconButtonTrans->transform().Position() : Vector3{};
}

Rect NFurnitureGroupView::GetIconRect(const Transform& parentTrans) const {
    return _iconButtonTrans ? GameUtils::GetRelativeBoundRect(parentTrans, *_iconButtonTrans->FindRect()) : Rect{};
}

Rect NFurnitureGroupView::GetBoundRect(const Transform& parentTrans) const {
    // Both checks are needed: the first rules out an icon that is fading away, the second one
    // whose parent is inactive. After that the furniture image is preferred, then the outline, and
    // last the icon's rectangle even though it is hidden.
    if (IsShown(_iconButtonTrans) && _iconButtonTrans->IsActiveInHierarchy()) return GetIconRect(parentTrans);
    if (!_furnitureImage)
        return _outlineButtonTrans ? GameUtils::GetRelativeBoundRect(parentTrans, *_outlineButtonTrans->FindRect())
                                   : GetIconRect(parentTrans);
    return GameUtils::GetRelativeBoundRect(parentTrans, _furnitureImage->rect());
}
