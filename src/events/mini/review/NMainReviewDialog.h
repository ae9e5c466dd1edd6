#pragma once

#include "engine/ui/Pointers.h"
#include "ui/dialogs/NGameDialogBase.h"

class Button;
class Image;
class NReviewData;
class SkeletonImage;
class Text;

// A page of the book, with numbered places for what it tells. What a page has no place for is left out.
class NMainReviewPage : public NComponentBase {
    DESCRIBED(NMainReviewPage, NComponentBase)

public:
    template <class... Values>
    void SetText(size_t index, const std::string& content, const Values&... values);  // "": hides it
    void SetImg(size_t index, const std::string& sprite);

private:
    std::vector<Ref<Text>> TxtDesc;
    std::vector<Ref<Image>> ImgList;
};

// The player's year, as a book. A swipe turns its pages, a tap the next one.
class NMainReviewDialog : public NGameDialogBase, public PointerDragHandler, public PointerClickHandler {
    DESCRIBED(NMainReviewDialog, NGameDialogBase)

public:
    float Disappear(std::function<void()> callback, bool needDestroy) override;

private:
    Ref<SkeletonImage> SpineRoot;
    Ref<SceneObject> Middle;  // what is on the pages comes and goes with it
    std::vector<Ref<NMainReviewPage>> _pages;
    int _curPage = 0;
    bool _moving = true;     // it opens, closes, or a page turns
    float lastMovement = 0;  // of the finger, to the right

    void OnAppearStart() override;
    void OnStart() override;
    void FillPages(const NReviewData& year);
    Routine Open();
    Routine Turn(int step);
    void PlaySpineAnimation(const char* animation);
    RoutineWait Play(const char* clip);

    void OnBeginDrag(const PointerEvent&) override { lastMovement = 0; }
    void OnDrag(const PointerEvent& event) override { lastMovement = event.delta.x; }
    void OnEndDrag(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent&) override;
    void CustomClose();
    void OnShareClick();
};
