#pragma once

#include "events/framework/NEventButton.h"

class Image;
struct NUpdateInfo;

// The button of an event whose art may still be on its way: until then a bar shows how far it has come.
class NEventButtonOTA : public NEventButton {
    DESCRIBED(NEventButtonOTA, NEventButton)

protected:
    virtual std::string BundleName() const;  // of the event's files
    virtual bool IsBundleReady() const;
    void UpdateUI() override;
    void OnStart() override;

private:
    Ref<SceneObject> DownloadNode, TimeNode;  // one of them is shown
    Ref<Image> DownloadBar;
    std::string arrived;  // the bundle that has come, and may not be open yet

    void UpdateDownloadProgress(const NUpdateInfo& info);
};
