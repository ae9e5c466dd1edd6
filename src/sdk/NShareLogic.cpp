#include "sdk/NShareLogic.h"

#include "engine/assets/Files.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "home/main/MainEvents.h"
#include "home/rooms/NRoomView.h"
#include "sdk/ShareEvents.h"

DESCRIBE(NShareLogic) {}

void NShareLogic::registerEvents() { Listen(&NShareLogic::OnCapture); }

// The room moves onto a canvas of its own for a moment, out of everybody's sight.
static Pixels Photograph(SceneObject& room, int width, int height) {
    static constexpr Vector3 farAway{-200'000, 0};
    SceneObject& studio = SceneObject::Create("CaptureRoot");
    studio.transform().SetPosition(farAway);
    SceneObject& stage = SceneObject::Create("CaptureCanvas", &studio);
    const Ref<SceneObject> home = room.Parent();
    const int place = room.SiblingIndex();
    stage.MakeRect().SetSizeDelta(home->FindRect()->Size());
    stage.AddComponent<Canvas>().fitsScreen = false;

    Camera& camera = studio.AddComponent<Camera>();
    RenderTexture& film = RenderTexture::Create("capture", width, height);
    camera.target = &film;
    room.SetParent(&stage, false);
    const bool isTaken = camera.Render();
    room.SetParent(home.Get(), false);
    room.SetSiblingIndex(place);
    Pixels picture = isTaken ? film.Read() : Pixels();
    film.Release();
    studio.DestroyNow();
    return picture;
}

void NShareLogic::OnCapture(const ShareCaptureImage& event) {
    Ref<SceneObject> root;
    Send(QueryRoomRootNode::Create([&](Ref<SceneObject> room) { root = room; }));
    std::string path;
    if (root) {
        const auto view = root->GetComponentInChildren<NRoomView>(true);
        const bool hidesMarks = event.needAdjustRoomUis && view;
        if (hidesMarks) view->HideAllUIs();
        const std::string file = Photograph(*root, event.width, event.height).ToJpg();
        if (hidesMarks) view->UpdateAllUIs(false, false);
        path = files::PersistentFolder() + "/" + event.fileName;
        if (file.empty() || !files::Write(path, file)) path.clear();
    }
    if (event.onSaveDone) event.onSaveDone(path);
}
