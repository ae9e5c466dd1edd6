#pragma once

#include "core/bus/NComponentBase.h"
#include "engine/animation/ClipPlayer.h"
#include "tables/EventTables.h"

class Image;
class Text;
struct NUpdateInfo;

// The buttons of festivals on the main screen.

// The garland of the running festival, which hangs above the room.
class FestivalGarland : public NComponentBase {
    DESCRIBED(FestivalGarland, NComponentBase)
    void OnStart() override;
    void Refresh();
};

// One that leads to a festival: how long it lasts, or how far its download is. The first time it comes in with a show.
class FestivalButton : public NComponentBase {
    DESCRIBED(FestivalButton, NComponentBase)

protected:
    virtual std::string FestivalToShow() const = 0;  // "": it is hidden
    virtual std::string Picture(const NTableFestival::Entry& festival) const = 0;
    virtual std::string TimeText() const = 0;
    virtual const char* Tag() const = 0;  // under which the first time is noted
    void OnStart() override;

private:
    Ref<Text> timeLable;
    Ref<SceneObject> timeNode, downloadNode;  // one of them is shown
    Ref<Image> downloadBar, imageIcon;
    NamedClip ShowUpAnimation;
    std::string shown;
    float _uiProgress = 0, _houseProgress = 0, _characterProgress = 0;

    void Init();
    void CheckState();
    void OnResourceUpdateChange(const NUpdateInfo& task);
    bool ShouldAwaitShowUp(const std::string& festivalId) const;
    void PlayShowUpAnimation();
};

// To the page of the running festival, or to more days of the last one.
class NFestivalDetailButton : public FestivalButton {
    DESCRIBED(NFestivalDetailButton, FestivalButton)

    std::string FestivalToShow() const override;
    std::string Picture(const NTableFestival::Entry& festival) const override { return festival.FestivalIcon; }
    std::string TimeText() const override;
    const char* Tag() const override { return "festival_detail"; }
    void OnFestivalDetail();
};

// To what is told of the next one.
class NFestivalNoticeButton : public FestivalButton {
    DESCRIBED(NFestivalNoticeButton, FestivalButton)

    std::string FestivalToShow() const override;
    std::string Picture(const NTableFestival::Entry& festival) const override { return festival.PreNoticeIcon; }
    std::string TimeText() const override;
    const char* Tag() const override { return "festival_notice"; }
    void OnFestivalNotice();
};
