#pragma once

#include <functional>

#include "events/rewards/chests/NChestUtils.h"
#include "ui/dialogs/NGameDialogBase.h"

class FadingGroup;
class Image;
class NSimpleRewardBubble;
class SkeletonImage;
class Slider;
class Text;

// The notebook with the quests of the map. Those that the player has reached are ticked off one after the other, and
// the chest at the end of a chapter is his. `jobHandle`: the map goes on when he has seen it.
class NMainMapExploreQuestDialog : public NGameDialogBase {
    DESCRIBED(NMainMapExploreQuestDialog, NGameDialogBase)

public:
    void Init(std::function<void()> handle) { jobHandle = std::move(handle); }
    void OnClose() override;

private:
    Ref<SkeletonImage> book;
    Ref<FadingGroup> pages;  // the words on them
    Ref<Text> txtChapterNumber, txtChapterTitle, txtDesc, txtProgress;
    Ref<Image> picture;
    Ref<Slider> progress;
    Ref<SceneObject> chest, finish;
    Ref<NSimpleRewardBubble> bubble;

    std::function<void()> jobHandle;
    NChestUtils::Rewards rewards;  // of the chapter that is just done, until they are shown
    bool blocking = false;         // it closes

    void OnStart() override;
    void ShowChapter(int chapterId, int questId);
    void ShowProgress(float done, int count);
    Routine Tell();
    Routine Turn(const char* animation, const char* sound);
    void OnGo();
    void OnClickChest();
};

// What a new chapter is about. The notebook follows.
class NMainMapExploreNewChapterDialog : public NGameDialogBase {
    DESCRIBED(NMainMapExploreNewChapterDialog, NGameDialogBase)

public:
    void Init(std::function<void()> handle) { jobHandle = std::move(handle); }

private:
    Ref<Text> txtNumber, txtTitle, txtDesc;
    Ref<Image> imgBg;
    std::function<void()> jobHandle;

    void OnStart() override;
};
