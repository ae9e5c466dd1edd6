#include "sdk/NShareLogic.h"

#include "core/scene/Photograph.h"
#include "engine/assets/Files.h"
#include "home/main/MainEvents.h"
#include "home/rooms/NRoomView.h"
#include "sdk/ShareEvents.h"

DESCRIBE(NShareLogic) {}

void NShareLogic::registerEvents() { Listen(&NShareLogic::OnCapture); }

void NShareLogic::OnCapture(const ShareCaptureImage& event) {
    Ref<SceneObject> root;
    Send(QueryRoomRootNode::Create([&](Ref<SceneObject> room) { root = room; }));
    std::string path;
    if (root) {
        const auto view = root->GetComponentInChildren<NRoomView>(true);
        const bool hidesMarks = event.needAdjustRoomUis && view;
        if (hidesMarks) view->HideAllUIs();
        const std::string file = GameUtils::Photograph(*root, event.width, event.height).ToJpg();
        if (hidesMarks) view->UpdateAllUIs(false, false);
        path = files::PersistentFolder() + "/" + event.fileName;
        if (file.empty() || !files::Write(path, file)) path.clear();
    }
    if (event.onSaveDone) event.onSaveDone(path);
}
