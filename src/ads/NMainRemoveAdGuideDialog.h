#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class FilmPlayer;
class RawImage;

// A short film about the quiet without ads, in place of the first one. It leads to packs, at its end or with a tap.
class NMainRemoveAdGuideDialog : public NGameDialogBase {
    DESCRIBED(NMainRemoveAdGuideDialog, NGameDialogBase)

public:
    void Init();

private:
    Ref<FilmPlayer> adVideoPlayer;
    Ref<RawImage> videoImg;

    bool IsPlayEnd = false;

    void OnStart() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnClickVideo();
    void Play();
    void Pause();
};
