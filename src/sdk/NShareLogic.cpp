/*
 * Composes pictures for sharing, builds the links that go with them and hands both to the share
 * SDK. ShowShareDialog turns an offer into layers, GenFinalResult draws them into _finalRt, Pack
 * encodes that as JPG and Share writes the file and opens the device's sharing. Where the page
 * behind the link needs the picture, it is also uploaded under a name. _finalRt and _ownRoom are
 * used again by each offer, so their contents last only until the next one. Captures of the room
 * for the player's own album take a separate path through OnCapture.
 */
#include "sdk/NShareLogic.h"

#include "analytics/PlayerRecords.h"
#include "core/scene/Photograph.h"
#include "core/time/BehaviourExt.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Image.h"
#include "events/mini/challenge/ChallengeEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/ShownHome.h"
#include "home/rooms/NRoomView.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "runtime/TextUtils.h"
#include "sdk/MivoSocialWrapper.h"
#include "sdk/NMainShareDialog.h"
#include "sdk/ShareEvents.h"
#include "tables/MainTables.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/language/NLocalizationManager.h"
#include "ui/widgets/NMainWaitingDialog.h"
#include "userdata/NUserData.h"

DESCRIBE(NShareLogic) {}

void NShareLogic::registerEvents() {
    Listen(&NShareLogic::OnCapture);
    Listen<MivoSDK_NativeShareDone>([this](const auto& event) {
        const std::string& result = event.cbStr;
        // A leading '0' means success, and the text starts at the third character. A bare "0" has
        // no such text, and the size test keeps substr from throwing. The id is that of the share
        // started last.
        Send(ShareCompleted::Create(_curShareId, result.starts_with('0'), result.size() > 2 ? result.substr(2) : ""));
    });
    ListenForOffers();
}

// The room on the screen, if there is one.
static void PhotographRoom(bool hidesMarks, const std::function<void(SceneObject& room)>& take) {
    Ref<SceneObject> root;
    // The answer has to come during Send: the lambda writes to a local variable that is read on
    // the next line. Without an answer `take` isn't called, so callers must have their result
    // empty beforehand.
    NEventManager::Instance()->Send(QueryRoomRootNode::Create([&](Ref<SceneObject> room) { root = room; }));
    if (!root) return;
    const auto marked = hidesMarks ? root->GetComponentInChildren<NRoomView>(true) : nullptr;
    if (!marked) return take(*root);
    // Everything hidden for the picture is shown again below, so `take` has to finish its work
    // before it returns.
    marked->HideAllUIs();
    marked->WithoutMarks([&] { take(*root); });
    marked->UpdateAllUIs(false, false);
}

// Kept in a file. While the player looks at it he may share it.
void NShareLogic::OnCapture(const ShareCaptureImage& event) {
    // Comes first so that without a room _photo is null. The caller then gets an empty path and
    // not an earlier photo.
    ForgetPhoto();
    PhotographRoom(event.needAdjustRoomUis, [&](SceneObject& room) {
        _photo = std::make_shared<const Pixels>(GameUtils::Photograph(room, event.width, event.height));
    });
    // Holds its own share of the photo, since ForgetPhoto may drop _photo while the background
    // work still encodes it. An empty path tells onSaveDone that encoding or writing failed.
    const auto keep = [photo = _photo, path = files::PersistentFolder() + "/" + event.fileName] {
        const std::string file = photo ? photo->ToJpg() : "";
        return !file.empty() && files::Write(path, file) ? path : "";
    };
    Background::Run(keep, [done = event.onSaveDone](const std::string& path) {
        if (done) done(path);
    });
}

void NShareLogic::ForgetPhoto() {
    _photo = nullptr;
    if (_shareTex) std::exchange(_shareTex, {})->Release();
}

// As the player has furnished it; none on a visit.
Ref<Sprite> NShareLogic::TakeOwnRoom() {
    // The sprite returned last time draws from this texture, so it must not be used after another
    // call, not even one made on a visit.
    if (_ownRoom) std::exchange(_ownRoom, {})->Release();
    if (!ShownHome::Get().isOwn) return {};
    PhotographRoom(true, [this](SceneObject& room) {
        const Vector2 size = room.FindRect()->Size();
        // The height follows the shape of the room: one of 2000 by 1500 becomes 1200 by 900.
        // LayersOf cuts off what is too much.
        _ownRoom = &RenderTexture::Create("own room", IMAGE_WIDTH, static_cast<int>(IMAGE_WIDTH * size.y / size.x));
        if (!GameUtils::Photograph(room, *_ownRoom)) std::exchange(_ownRoom, {})->Release();
    });
    return _ownRoom ? &Sprite::Create(*_ownRoom) : nullptr;
}

// --- The picture ----------------------------------------------------------------------------------------------------

struct NShareLogic::Layer {
    Ref<Sprite> sprite;
    float x, y, scale;  // of its centre, from the upper left
};

// From back to front.
std::vector<NShareLogic::Layer> NShareLogic::LayersOf(const Offer& offer) {
    const NTableShare::Entry& row = *offer.row;
    const std::string language = ToLower(NLocalizationManager::Instance()->CurrentLang());
    // For "logo" in German this tries "Share/fg/logo_de" and then "Share/fg/logo_en". The result
    // may still be null.
    const auto find = [&](const std::string& name) {
        const std::string own = "Share/fg/" + name + "_" + language, usual = "Share/fg/" + name + "_en";
        if (const auto sprite = Sprite::Find(own)) return sprite;
        LogInfo("NShareLogic id:{0} {1} not found. check default:{2}", row.Id, own, usual);
        return Sprite::Find(usual);
    };
    std::vector<Layer> layers;
    // Drops sprites that weren't found. ShowPicture relies on this when it reads the texture of
    // each layer.
    const auto add = [&layers](Ref<Sprite> sprite, float x, float y, float scale) {
        if (sprite) layers.push_back({sprite, x, y, scale});
    };
    // The offer's photo goes before the player's room, and that before the background from the
    // files. If the row wants the room but none can be taken, "Share/bg/room" is looked up.
    auto ground = offer.photo;
    if (!ground && row.Image == "room") ground = TakeOwnRoom();
    if (!ground) ground = Sprite::Find("Share/bg/" + row.Image);
    // The larger ratio fills the whole picture and lets the rest stick out. A ground of 1200 by
    // 900 has the ratios 1 and 0.7; with 1 it loses 135 pixels each at the top and the bottom.
    if (ground)
        add(ground, IMAGE_WIDTH / 2.0f, IMAGE_HEIGHT / 2.0f,
            std::max(IMAGE_WIDTH / ground->size.x, IMAGE_HEIGHT / ground->size.y) * offer.zoom);
    add(find("logo"), row.LogoX, row.LogoY, row.LogoSizeRatio);
    // Rows for furniture name a picture that is the same in every language, so its path gets no
    // suffix.
    const bool hasWords = row.Id.find("furniture") == std::string::npos;
    if (!row.FrRes.empty())
        add(hasWords ? find(row.FrRes) : Sprite::Find("Share/fg/" + row.FrRes), row.FrResX, row.FrResY,
            row.FrResSizeRatio);
    return layers;
}

void NShareLogic::GenFinalResult(const std::vector<Layer>& layers) {
    if (!_finalRt) _finalRt = &RenderTexture::Create("shared", IMAGE_WIDTH, IMAGE_HEIGHT);
    SceneObject& whole = SceneObject::Create("shared");
    whole.MakeRect().SetSizeDelta({IMAGE_WIDTH, IMAGE_HEIGHT});
    for (const auto& [sprite, x, y, scale] : layers) {
        if (!sprite) continue;  // the photo is gone again
        SceneObject& object = SceneObject::Create("picture", &whole);
        object.AddComponent<Image>().SetSprite(sprite);
        object.MakeRect().SetSizeDelta(sprite->size * scale);
        // The table counts from the upper left with y downwards, the scene from the centre with y
        // upwards: (0, 0) becomes (-600, 315).
        object.MakeRect().SetAnchoredPosition({x - IMAGE_WIDTH / 2.0f, IMAGE_HEIGHT / 2.0f - y});
    }
    GameUtils::Photograph(whole, *_finalRt);
    whole.DestroyNow();
}

// --- Sharing --------------------------------------------------------------------------------------------------------

bool NShareLogic::IsShareUnlocked(TableRow<NTableShare> row) {
    // A missing row counts as locked, so callers may pass the result of a failed lookup.
    return row && NGameRuntime::UserData()->GetLevel() >= row->UnlockLevel;
}

// `image`: an uploaded picture for the page.
static std::string GetUrl(const std::string& id, const std::string& image, const std::optional<std::string>& key) {
    std::string link = Format("{0}/{1}/{2}/{3}", NGameConfig::ShareServer, NGameConfig::GameName, id,
                              ToLower(NLocalizationManager::Instance()->CurrentLang()));
    if (!image.empty()) link += "?image=" + UrlEscaped(image);
    // The first parameter needs "?", the next one "&": image "a.jpg" and key "big win" give
    // "?image=a.jpg&key=big_win". A key that is set but empty is still written.
    if (key) link += (image.empty() ? "?key=" : "&key=") + UrlEscaped(Replaced(*key, " ", "_"));
    return link;
}

void NShareLogic::ShowShareDialog(const Offer& offer) {
    // For a locked row and for a dialog that doesn't open: whoever waits for onClose can go on.
    const auto refuse = [&offer] {
        if (offer.onClose) offer.onClose();
    };
    if (!IsShareUnlocked(offer.row)) return refuse();
    const std::string id(offer.row->Id);
    // The callbacks below run after this call, when the offer may be gone, so they keep copies of
    // this and of the photo's name.
    const Message message{id, GameUtils::Localization(offer.row->Title),
                          offer.message.empty() ? GameUtils::Localization(offer.row->Desc) : offer.message,
                          GetUrl(id, offer.photoName, offer.key)};
    if (id == "room_photo_share") {  // at once: the photo is gone when the player closes its dialog
        GenFinalResult(LayersOf(offer));
        return Pack(_finalRt->Read(), [this, message, name = offer.photoName](const std::string& jpg) {
            UploadToServer(jpg, name, {});
            Share(message, jpg);
        });
    }
    const auto dialog =
        NUIManager::Instance()
            ->PushDialogIfNotExist(offer.lines.empty() ? "Main_Share_Dialog" : "Main_Review_Share_Dialog")
            .As<NMainShareDialog>();
    if (!dialog) return refuse();
    if (offer.onClose) dialog->ClosedEvent.Add(offer.onClose);
    // Runs when the player shares, and reads _finalRt only then. With a photo name the picture is
    // taken from the dialog instead, and the page gets that same one.
    const auto share = [this, message, dialog, name = offer.photoName] {
        if (name.empty())
            Pack(_finalRt->Read(), [this, message](const std::string& jpg) { Share(message, jpg); });
        else
            ShareUploaded(message, dialog->Capture(), name);
    };
    dialog->Init(id, offer.lines.empty() ? std::vector{message.text} : offer.lines, Bind(this, share));
    ShowPicture(LayersOf(offer), dialog);
}

// Once its parts are decoded: no frame waits for them.
void NShareLogic::ShowPicture(const std::vector<Layer>& layers, Ref<NMainShareDialog> dialog) {
    // One more than the layers, for the direct call at the end. With three layers it starts at 4,
    // so textures that are ready at once can't finish the count inside the loop, and an empty list
    // still gets its picture. The counter is a plain number: all calls must come on one thread.
    const auto missing = std::make_shared<size_t>(layers.size() + 1);
    const std::function<void()> next = Bind(this, [=, this] {
        // The player may have closed the dialog while the textures were decoded.
        if (--*missing > 0 || !dialog) return;
        GenFinalResult(layers);
        dialog->Show(_finalRt);
    });
    for (const Layer& layer : layers) Texture::Prepare(layer.sprite->texture, next);
    next();
}

void NShareLogic::Pack(Pixels picture, std::function<void(const std::string& jpg)> done) {
    Background::Run([picture = std::move(picture)] { return picture.ToJpg(); }, Bind(this, std::move(done)));
}

void NShareLogic::Share(const Message& message, const std::string& jpg) {
    std::string path = files::PersistentFolder() + "/share.jpg";
    if (!files::Write(path, jpg)) path.clear();  // there is an older picture
    Send(NGB_SendShareSendBi::Create(message.id, "click"));
    // Set before the SDK is called, because the listener in registerEvents takes the id from here.
    _curShareId = message.id;
    LogInfo("share url {0}", message.link);
    // This callback carries its own id, since _curShareId may belong to a later share by the time
    // it runs.
    MivoSocialWrapper::ShareToAll(message.title, message.text, message.link, path,
                                  Bind(this, [this, id = message.id, link = message.link](bool isShared) {
                                      LogInfo(isShared ? "share success {0} " : "share failed {0} ", link);
                                      if (isShared) Send(ShareCompleted{.id = id, .success = true});
                                  }));
}

// The page shows this very picture. A slow server isn't waited for: it gets there while the player still chooses.
void NShareLogic::ShareUploaded(const Message& message, Pixels picture, const std::string& name) {
    static constexpr float patience = 1.5f;
    NMainWaitingDialog::ShowWaiting();
    Pack(std::move(picture), [this, message, name](const std::string& jpg) {
        // Both the finished upload and the delay call this, and the first one wins. The flag is
        // behind a shared pointer because each copy of the function would otherwise have its own.
        // An upload of 0.6 s shares at 0.6 s and the delay then does nothing; one of 4 s is
        // overtaken at 1.5 s.
        const std::function<void()> share = Bind(this, [=, this, isOver = std::make_shared<bool>(false)] {
            if (std::exchange(*isOver, true)) return;
            NMainWaitingDialog::HideWaiting();
            Share(message, jpg);
        });
        UploadToServer(jpg, name, share);
        BehaviourExt::Delay(*this, patience, share);
    });
}

void NShareLogic::UploadToServer(const std::string& jpg, const std::string& name, std::function<void()> callback) {
    // Without a connection the callback still runs, at once, so that a waiting share goes ahead.
    if (NGameRuntime::Instance()->IsOffline()) {
        if (callback) callback();
        return;
    }
    // A name that the server knows is not uploaded again, so a different picture needs a different
    // name.
    NGameNetwork::Instance()->IsPictureExist(name, [=](bool exists) {
        if (!exists) return NGameNetwork::Instance()->UploadPicture(jpg, name, callback);
        if (callback) callback();
    });
}

void NShareLogic::OnShareChallenge(const ShareChallengeProgress& event) {
    // The parameters are appended with "&", which counts on GetUrl having written "?image="
    // already: uploadName must not be empty. No table row or dialog of this class is involved, as
    // the event brings its own texts and picture.
    const std::string link =
        GetUrl("weekly_challenge", event.uploadName, {}) +
        Format("&title={0}&desc={1}&key={2}", event.titleTid, event.messageTid, event.messageParam);
    ShareUploaded({"weekly_challenge", event.title, event.message, link}, *event.picture, event.uploadName);
}
