#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/Pixels.h"
#include "ui/dialogs/NGameDialogBase.h"

class RawImage;
class Text;
class Texture;

// Shows the player the picture that his friends would get.
class NMainShareDialog : public NGameDialogBase {
    DESCRIBED(NMainShareDialog, NGameDialogBase)

public:
    // `lines`: the words below the picture, and those that stand on it; "" leaves one out.
    void Init(const std::string& id, const std::vector<std::string>& lines, std::function<void()> onShare);
    void Show(Ref<Texture> picture);  // before that nothing can be shared
    Pixels Capture() const;           // the picture with what stands on it
    void OnClose() override;

private:
    Ref<RawImage> img;
    Ref<Text> message;
    std::vector<Ref<Text>> Messages;
    Ref<SceneObject> shareRoot;

    std::string _id;
    std::function<void()> _shareCallback;
    bool _shared = false;

    void OnShare();
};
