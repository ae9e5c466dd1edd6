#pragma once

#include <map>

#include "events/framework/NEventButton.h"

class Image;
struct NUpdateInfo;

// The button of an event whose art may still be on its way: until then a bar shows how far it has come.
class NEventButtonOTA : public NEventButton {
    DESCRIBED(NEventButtonOTA, NEventButton)

protected:
    virtual std::string BundleName() const;  // of the event's files
    virtual bool IsBundleReady() const;
    // All that it waits for. Each list is one part of the bar.
    virtual std::vector<std::vector<std::string>> Downloads() const { return {{BundleName()}}; }
    void UpdateUI() override;
    void OnStart() override;

private:
    Ref<SceneObject> DownloadNode, TimeNode;  // one of them is shown
    Ref<Image> DownloadBar;
    std::map<std::string, float> progress;  // bundles that have come may not be open yet

    float Progress(bool (*wasHereBefore)(const std::string& bundle)) const;  // of all, 0 to 1
    void UpdateDownloadProgress(const NUpdateInfo& info);
};
