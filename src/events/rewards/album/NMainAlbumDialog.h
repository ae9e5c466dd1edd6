#pragma once

#include <span>
#include <vector>

#include "tables/NTableManager.h"
#include "ui/IPhotoDialog.h"
#include "ui/dialogs/NGameDialogBase.h"
#include "ui/dialogs/NPageBase.h"

class ActivityChest;
class Image;
class Slider;
class TabControl;
class Text;

// A photo's place in the album: collected, still to be found, or of a festival that is yet to come.
struct PhotoPlace {
    TableRow<NTableAlbum> album;
    TableRow<NTablePhoto> photo;  // none: nobody knows yet
};

class NAlbumImageNode : public NComponentBase {
    DESCRIBED(NAlbumImageNode, NComponentBase)

public:
    void Show(const PhotoPlace* place, float after);  // none: there is nothing in that place
    void ReleaseImage();

private:
    Ref<Image> imgPhoto, imgForeshow, imgFestivalIcon;
    Ref<SceneObject> goNewIcon, goLock, goLoading, goFestivalRoot;
    Ref<Text> txtTitle, txtFestivalTitle;
    PhotoPlace _place;
    bool _useTexture = false;

    void ShowFestival();
    bool WaitsFor(TableRow<NTablePhoto> photo) const;
    void ShowPicture(Ref<Sprite> picture);
    void OnClick();
    void OnDestroyed() override { ReleaseImage(); }
};

// The album is a book: two pages with four photos lie open at a time. Only their pictures are in memory.
class NMainAlbumDialog : public NPageBase {
    DESCRIBED(NMainAlbumDialog, NPageBase)

public:
    NESTED_ENUM(AlbumType, Main, Extra, Event);
    void Refresh() override;

private:
    static constexpr int perSpread = 4;
    using Places = std::vector<PhotoPlace>;

    Ref<TabControl> tabs;
    std::vector<Ref<NAlbumImageNode>> nodes;
    Ref<SceneObject> prevButton, nextButton, turningPage, rewardRoot;
    Ref<Text> txtSubtitle, txtProgress;
    Ref<Slider> imgProgressBar;
    Ref<ActivityChest> chest;

    std::vector<Places> books;  // by type; four places for each spread
    int _currentType = 0, spread = 0;
    bool isTurning = false;

    void OnStart() override;
    void BuildBooks();
    void OpenAt(TableRow<NTableAlbum> album);
    void ShowSpread();
    void ShowReward();
    void Turn(int by);
    void OnClickPrevPage() { Turn(-1); }
    void OnClickNextPage() { Turn(1); }
    std::span<const PhotoPlace> Spread(int number) const;  // its four places; none in an empty book
    bool IsOf(AlbumType type) const { return _currentType == static_cast<int>(type); }
    bool IsKnown(int number) const;  // the player has a photo of that spread
    int SpreadCount() const { return static_cast<int>(books[_currentType].size()) / perSpread; }
};

// A photo in full size.
class NMainAlbumPictureDetailDialog : public NGameDialogBase, public IPhotoDialog {
    DESCRIBED(NMainAlbumPictureDetailDialog, NGameDialogBase)

public:
    void Init(TableRow<NTablePhoto> photo, bool isNew) override;

private:
    Ref<Image> imgPhoto;
    Ref<Text> txtTitle, txtDescription;
    Ref<SceneObject> newPhotoTip;  // its place
    std::string photoId;
    void OnTakePhoto();  // the player wants to share it
    void OnDestroyed() override;
};
