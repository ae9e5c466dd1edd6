/*
 * Shows the photo album as a book of spreads and a single photo in full size. BuildBooks lays the
 * photos of the tables out as places, one list for each album type, and fills each list to whole
 * spreads; Spread, ShowSpread and ShowReward rely on that. Turning a page hides the nodes, plays
 * the turn and then shows the new spread, whose pictures load asynchronously. Whoever gets a
 * loaded picture must give its texture back: a node does so before it shows something else, the
 * detail dialog when it is destroyed, and a callback that comes too late at once.
 */
#include "events/rewards/album/NMainAlbumDialog.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "engine/animation/Tween.h"
#include "engine/scene/Transform.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/festival/NFestivalHelper.h"
#include "events/rewards/album/AlbumEvents.h"
#include "events/rewards/chests/ActivityChest.h"
#include "home/story/NStoryHelper.h"
#include "resources/NResourceManagerEx.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/ShareEvents.h"
#include "tables/PlayerTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/widgets/TabControl.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Pictures.h"
#include "userdata/rewards/NAlbumData.h"

DESCRIBE(NAlbumImageNode) {
    FIELD(imgPhoto);
    FIELD(imgForeshow);
    FIELD(goNewIcon);
    FIELD(goLock);
    FIELD(goLoading);
    FIELD(txtTitle);
    FIELD(goFestivalRoot);
    FIELD(imgFestivalIcon);
    FIELD(txtFestivalTitle);
    HANDLER(OnClick);
}
DESCRIBE(NMainAlbumDialog) {
    FIELD(tabs);
    FIELD(nodes);
    FIELD(prevButton);
    FIELD(nextButton);
    FIELD(turningPage);
    FIELD(rewardRoot);
    FIELD(txtSubtitle);
    FIELD(txtProgress);
    FIELD(imgProgressBar);
    FIELD(chest);
    HANDLER(OnClickPrevPage);
    HANDLER(OnClickNextPage);
}
DESCRIBE(NMainAlbumPictureDetailDialog) {
    FIELD(imgPhoto);
    FIELD(txtTitle);
    FIELD(txtDescription);
    FIELD(newPhotoTip);
    HANDLER(OnTakePhoto);
}

// Takes an empty picture too, as after a load without a result or when a dialog goes before its
// picture has come.
static void Release(Ref<Sprite> picture) {
    if (picture) NResourceManagerEx::ReleaseTex(picture->texture);
}

static NAlbumData& Data() { return NGameRuntime::UserData()->albumData(); }

SAMPLE(Main_Album_Picture_Detail_Dialog) {
    NUIManager::Instance()->PushDialog<NMainAlbumPictureDetailDialog>(name)->Init(
        NTableManager::GetPhotoByID("moving_day"), false);
}
SAMPLE(Main_Album_Picture_Detail_Dialog, new) {
    NUIManager::Instance()->PushDialog<NMainAlbumPictureDetailDialog>(name)->Init(
        NTableManager::GetPhotoByID("moving_day"), true);
}

// A photo --------------------------------------------------------------------------------------------------------

void NAlbumImageNode::Show(const PhotoPlace* place, float after) {
    // The old texture goes back first, and a delayed appearance from the last call is stopped, or
    // it would show the node too early.
    ReleaseImage();
    StopAllRoutines();
    sceneObject().SetActive(place != nullptr);
    // _place keeps its old value on a hidden node, so WaitsFor also asks whether the node is
    // active.
    if (!place) return;
    _place = *place;
    // A place can be empty, locked or collected. Without a photo the foreshow picture stands
    // alone, an uncollected photo adds the lock, and a collected one shows the loading mark until
    // its picture is there.
    const bool isCollected = _place.photo && Data().IsPhotoCollected(_place.photo->Id);
    imgPhoto->sceneObject().SetActive(false);
    imgForeshow->sceneObject().SetActive(!isCollected);
    goLock->SetActive(_place.photo && !isCollected);
    goLoading->SetActive(isCollected);
    goNewIcon->SetActive(isCollected && Data().IsNewPhoto(_place.photo->Id));
    txtTitle->sceneObject().SetActive(isCollected);
    if (_place.photo) NLocalizeLabel::SetText(txtTitle, _place.photo->Title);
    ShowFestival();
    auto& group = GameUtils::GetOrAddComponent<CanvasGroup>(sceneObject());
    // Invisible but active until its turn comes, so that loading can begin meanwhile.
    group.alpha = 0;
    BehaviourExt::Delay(*this, after, [this, &group] {
        group.alpha = 1;
        PlayAnimation("A_scale_appear_alpha");
    });
    if (!isCollected) return;
    NStoryHelper::LoadStoryImageAsync(_place.photo->Resource,
                                      [node = Ref<NAlbumImageNode>(this), photo = _place.photo](Ref<Sprite> picture) {
                                          // By the time the picture arrives the node may be gone,
                                          // hidden or turned to another photo. Then nobody would
                                          // hold the texture, and it is released here.
                                          node && node->WaitsFor(photo) ? node->ShowPicture(picture) : Release(picture);
                                      });
}

void NAlbumImageNode::ShowFestival() {
    // The places that fill up a spread have no album, so it is tested before its type is read.
    const bool isOfFestival = _place.album && _place.album->Type == "festival";
    goFestivalRoot->SetActive(isOfFestival);
    if (!isOfFestival) return;
    imgFestivalIcon->SetSprite(_place.album->IconResource);
    NLocalizeLabel::SetText(txtFestivalTitle, _place.album->AlbumTitle);
}

bool NAlbumImageNode::WaitsFor(TableRow<NTablePhoto> photo) const {
    // The last test is for the same photo asked for twice, as when a spread is shown again before
    // its pictures came: the first picture is used, and the second finds _useTexture set and is
    // released.
    return _place.photo == photo && sceneObject().IsActiveSelf() && !_useTexture;
}

void NAlbumImageNode::ShowPicture(Ref<Sprite> picture) {
    // Without a picture the node stays as it is, with the loading mark on.
    if (!picture) return;
    // Notes that this node now holds a texture which ReleaseImage has to give back.
    _useTexture = true;
    imgPhoto->SetOverrideSprite(picture);
    imgPhoto->sceneObject().SetActive(true);
    goLoading->SetActive(false);
}

void NAlbumImageNode::ReleaseImage() {
    // The flag is cleared as it is read, so a second call does nothing and no texture is released
    // twice. The sprite is taken off the image before its texture goes.
    if (!std::exchange(_useTexture, false)) return;
    const Ref<Sprite> picture = imgPhoto->GetOverrideSprite();
    imgPhoto->SetOverrideSprite(Ref<Sprite>());
    Release(picture);
}

void NAlbumImageNode::OnClick() {
    const bool isMain = _place.album && _place.album->Type == "main";
    // Such a place is one of those that only fill up a spread.
    if (!_place.photo) return GameUtils::Prompt("TID_CODE_MORE_FESTIVAL_PHOTO");
    if (!Data().IsPhotoCollected(_place.photo->Id)) {
        // The hint for photos from the total recharge goes before the one for the album's type.
        const bool isSpecial = NGameTableTools::IsPhotoFromTotalRecharge(_place.photo->Id);
        return GameUtils::Prompt(isSpecial ? "TID_CODE_LOCK_SPECIAL_PICTURE_TIPS"
                                 : isMain  ? "TID_CODE_DONT_HAVE_PICTURE"
                                           : "TID_CODE_UNKNOW_PICTURE");
    }
    const auto dialog = NUIManager::Instance()
                            ->PushDialogIfNotExist("Main_Album_Picture_Detail_Dialog")
                            .As<NMainAlbumPictureDetailDialog>();
    if (!dialog) return;
    dialog->Init(_place.photo, false);
    // Marked as opened before the event is sent, so that listeners who ask the data find the photo
    // no longer new. When the dialog didn't come up, the photo keeps its mark.
    Data().OpenPhoto(_place.photo->Id);
    goNewIcon->SetActive(false);
    Send<ShowPhotoDetail>();
}

// The book -------------------------------------------------------------------------------------------------------

static NMainAlbumDialog::AlbumType TypeOf(TableRow<NTableAlbum> album) {
    // Every type but "side" and "festival" lands in the main book.
    return album->Type == "side"       ? NMainAlbumDialog::AlbumType::Extra
           : album->Type == "festival" ? NMainAlbumDialog::AlbumType::Event
                                       : NMainAlbumDialog::AlbumType::Main;
}

// Photos of a festival are told of from its announcement on; afterwards those remain that the player has.
static bool IsFestivalShown(const std::string& festival) {
    return NFestivalHelper::CurrentRunningFestival() == festival ||
           NFestivalHelper::GetFestivalStartCountDown(festival) > 0;
}

void NMainAlbumDialog::BuildBooks() {
    // One book for each AlbumType, whose value is the index.
    books.assign(3, {});
    std::vector<TableRow<NTableAlbum>> albums;
    for (const auto& album : NTableManager::GetAlbum().entries()) albums.push_back(album);
    // Albums of the same Order keep the order of the table.
    std::ranges::stable_sort(albums, {}, [](const auto& album) { return album->Order; });
    for (const auto& album : albums) {
        const AlbumType type = TypeOf(album);
        Places& book = books[static_cast<int>(type)];
        const bool isFestival = type == AlbumType::Event;
        const auto& photos = NGameTableTools::GetPhotosInAlbum(album);
        const auto isCollected = [](const std::string& id) { return Data().IsPhotoCollected(id); };
        if (type == AlbumType::Extra && !photos.empty()) {  // of a small album one photo is shown
            // The first one the player has, or else the first of the album as a locked place.
            const auto known = std::ranges::find_if(photos, isCollected);
            book.push_back({album, NTableManager::GetPhotoByID(known == photos.end() ? photos.front() : *known)});
            continue;
        }
        // A festival that is neither running nor to come shows just the collected photos. A main
        // album is filled up with places that have the album but no photo, so the next one begins
        // on a new spread: were perSpread 4, an album of 5 photos would get 3 of them. ShowReward
        // relies on this when it takes the album from the first place of a spread.
        for (const std::string& id : photos)
            if (!isFestival || IsFestivalShown(album->FestivalId) || isCollected(id))
                book.push_back({album, NTableManager::GetPhotoByID(id)});
        while (type == AlbumType::Main && book.size() % perSpread != 0) book.push_back({album, nullptr});
    }
    // The main book is whole by now; the others get places with neither album nor photo at their
    // end. An empty book stays empty, which the tabs use to refuse it.
    for (Places& book : books)
        while (book.size() % perSpread != 0) book.push_back({});
}

void NMainAlbumDialog::OnStart() {
    turningPage->SetActive(false);
    BuildBooks();
    // Decides where the book opens: at an album whose reward waits, else at the newest album, else
    // by the newest photo. If there is none of them, OpenAt leaves type and spread as they are.
    auto album = Data().ClaimableAlbum();
    if (!album) album = Data().NewestAlbum();
    const auto photo = album ? TableRow<NTablePhoto>() : Data().NewestPhoto();
    OpenAt(photo ? NGameTableTools::GetAlbumByPhoto(photo->Id) : album);
    if (photo) {  // nothing is new: as far as he has come
        // Stops before the first spread without a collected photo: if 1 and 2 are known and 3 is
        // not, it stays at 2, even if 4 is known.
        spread = 0;
        while (IsKnown(spread + 1)) ++spread;
    }
    tabs->SetSelect(_currentType);
    // Set after SetSelect, so that the first selection can't throw away the spread found above.
    tabs->SelectChanged = [this](int type) {
        // This also ends the call that may come from setting the tab back below, since
        // _currentType hasn't changed then.
        if (type == _currentType) return;
        if (books[type].empty()) {
            GameUtils::Prompt("TID_CODE_NO_EVENT_PICTURE_TIPS");
            return tabs->SetSelect(_currentType);
        }
        _currentType = type;
        spread = 0;
        ShowSpread();
    };
    ShowSpread();
}

void NMainAlbumDialog::Refresh() {
    // Before OnStart there are no books, and Spread would reach into an empty list. Only the
    // reward is renewed; the photos stay, without loading again.
    if (!books.empty()) ShowReward();
}

// Finds the spread on which the album begins. The whole-number division gives it: were perSpread
// 4, place 9 would lie on spread 2. An album without a place in its book, such as a past festival
// with nothing collected, opens the book at its start.
void NMainAlbumDialog::OpenAt(TableRow<NTableAlbum> album) {
    if (!album) return;
    _currentType = static_cast<int>(TypeOf(album));
    const Places& book = books[_currentType];
    const auto place = std::ranges::find_if(book, [&](const auto& each) { return each.album == album; });
    spread = place == book.end() ? 0 : static_cast<int>(place - book.begin()) / perSpread;
}

// A view into books, not a copy, so it holds only while they aren't rebuilt; the nodes keep copies
// of their places. The number must lie below SpreadCount unless the book is empty, which gives an
// empty span.
std::span<const PhotoPlace> NMainAlbumDialog::Spread(int number) const {
    const std::span<const PhotoPlace> book = books[_currentType];
    return book.empty() ? book : book.subspan(static_cast<size_t>(number) * perSpread, perSpread);
}

bool NMainAlbumDialog::IsKnown(int number) const {
    // The range is tested first because Spread doesn't check it. One collected photo makes the
    // whole spread known.
    return number >= 0 && number < SpreadCount() && std::ranges::any_of(Spread(number), [](const PhotoPlace& place) {
               return place.photo && Data().IsPhotoCollected(place.photo->Id);
           });
}

void NMainAlbumDialog::ShowSpread() {
    const auto places = Spread(spread);
    // Behind a full spread of festivals more will come.
    const bool goesOn = IsOf(AlbumType::Event) && !places.empty() && places.back().photo;
    prevButton->SetActive(spread > 0);
    // With goesOn the button stays even on the last spread: Turn then finds no known spread and
    // answers that more photos will come.
    nextButton->SetActive(spread + 1 < SpreadCount() || goesOn);
    for (int i = 0; i < perSpread; ++i) {
        // A place with an album but no photo merely fills up a main album and is hidden. One
        // without an album is shown, as a photo still to come.
        const bool isThere = !places.empty() && (places[i].photo || !places[i].album);
        // The nodes appear one after the other, at 0, 0.1, 0.2 seconds and so on.
        nodes[i]->Show(isThere ? &places[i] : nullptr, 0.1f * static_cast<float>(i));
    }
    // The marks were shown; from now on the photos are known.
    for (const PhotoPlace& place : places)
        if (place.photo) IsOf(AlbumType::Event) ? Data().OpenPhoto(place.photo->Id) : Data().OpenAlbum(place.album->Id);
    Send<ShowPhotoDetail>();
    ShowReward();
}

void NMainAlbumDialog::ShowReward() {
    const auto places = Spread(spread);
    // The first place speaks for the spread, since a spread of the main book holds a single album.
    const auto album = places.empty() ? TableRow<NTableAlbum>() : places.front().album;
    const bool hasReward = album && IsOf(AlbumType::Main) && album->RewardChestId > 0;
    rewardRoot->SetActive(hasReward);
    if (!hasReward) return;
    const auto& photos = NGameTableTools::GetPhotosInAlbum(album);
    // Counts the whole album, which may run over several spreads: 3 of 12 gives "3/12" and a bar
    // at 0.25.
    const auto count = std::ranges::count_if(photos, [](const auto& id) { return Data().IsPhotoCollected(id); });
    NLocalizeLabel::SetText(txtSubtitle, album->AlbumTitle);
    txtProgress->SetText(Format("{0}/{1}", count, photos.size()));
    imgProgressBar->SetValue(static_cast<float>(count) / static_cast<float>(photos.size()));
    // As used below, 0 means that the chest can be opened, 1 that it was opened, and a negative
    // value that it is still locked.
    const int state = Data().AlbumClaimState(album->Id);
    chest->onOpen = [album] {
        // Asked again at the moment of opening, because the state read above may be old by then.
        // ClaimAlbum follows the grant, and a later call gets no rewards once the state has left
        // 0.
        if (Data().AlbumClaimState(album->Id) != 0) return NChestUtils::Rewards();
        auto rewards = NChestUtils::GrantChest(album->RewardChestId, "album");
        Data().ClaimAlbum(album->Id);
        NEventManager::Instance()->Send(NGB_SendAlbumPhotoBi{.action = "reward",
                                                             .album_title = album->AlbumTitle,
                                                             .chestId = album->RewardChestId,
                                                             .slot = album->Type});
        return rewards;
    };
    chest->Show(album->RewardChestId, state >= 0, state == 1);
}

// A page turns over the spine; behind it the next photos lie.
void NMainAlbumDialog::Turn(int by) {
    const int next = spread + by;
    // A click during the turn is dropped, or two turns would move the spread and the page at once.
    if (isTurning || next < 0) return;
    // The extra book can be leafed forward to its end; other turns need a collected photo on the
    // spread they lead to.
    const bool isFree = IsOf(AlbumType::Extra) && by > 0 && next < SpreadCount();
    if (!isFree && !IsKnown(next))
        return GameUtils::Prompt(IsOf(AlbumType::Event) && by > 0 ? "TID_CODE_MORE_FESTIVAL_PHOTO"
                                                                  : "TID_CODE_LOCK_PICTURE_SET_TIPS");
    isTurning = true;
    spread = next;
    // Hiding the nodes also gives back their textures, and pictures that arrive during the turn
    // find an inactive node and are released.
    for (const auto& node : nodes) node->Show(nullptr, 0);
    turningPage->SetActive(true);
    // The page is mirrored by its scale: forward it goes from 1 through 0 to -1, backward from -1
    // to 1, so it seems to turn over the middle.
    turningPage->transform().SetLocalScale({static_cast<float>(by), 1, 1});
    Send(PlaySound::Create("ui_annual_review_page_flip"));
    Tween(*turningPage).ScaleTo({static_cast<float>(-by), 1, 1}, 0.45f).Ease(Easing::InOutSine).Then(Bind(this, [this] {
        turningPage->SetActive(false);
        // spread was changed at the start of the turn, but its photos are shown and marked as seen
        // only now.
        isTurning = false;
        ShowSpread();
    }));
}

// One photo in full size -----------------------------------------------------------------------------------------

void NMainAlbumPictureDetailDialog::Init(TableRow<NTablePhoto> photo, bool isNew) {
    // The tip for a new photo is created on demand, under its place in the dialog.
    if (isNew) Template::Instantiate("Dialogs/Main_Album_Get_Tips_Dialog", &*newPhotoTip);
    photoId = photo->Id;
    NLocalizeLabel::SetText(txtTitle, photo->Title);
    NLocalizeLabel::SetText(txtDescription, photo->Desc);
    // The callback holds the image and not the dialog. If the image is gone when the picture
    // comes, OnDestroyed can't release it any more, so it happens here.
    NStoryHelper::LoadStoryImageAsync(photo->Resource, [image = imgPhoto](Ref<Sprite> picture) {
        image ? image->SetOverrideSprite(picture) : Release(picture);
    });
}

void NMainAlbumPictureDetailDialog::OnTakePhoto() {
    Send(ShareAlbumPhoto::Create(photoId, imgPhoto->GetOverrideSprite()));
}

// Gives back the texture that the callback in Init has set; if none came yet, Release has nothing
// to do.
void NMainAlbumPictureDetailDialog::OnDestroyed() { Release(imgPhoto->GetOverrideSprite()); }
