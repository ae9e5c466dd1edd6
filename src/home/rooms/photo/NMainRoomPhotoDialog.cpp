/*
 * Shows a fresh picture of the room and lets the player keep it in the gallery or share it. init
 * asks for the capture, whose file is loaded in the background and then shown; saving asks for
 * permission, hands the file to the gallery and waits for SaveImageToGalleryDone. m_filePath is
 * empty until a picture is shown, which also holds back saving. The dialog owns the files it makes
 * and removes them after a save or at its end.
 */
#include "home/rooms/photo/NMainRoomPhotoDialog.h"

#include <algorithm>

#include "analytics/PlayerRecords.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Background.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"
#include "home/main/MainEvents.h"
#include "sdk/GalleryEvents.h"
#include "sdk/NPlatformUtils.h"
#include "sdk/ShareEvents.h"
#include "tables/NTableManager.h"
#include "ui/dialogs/DialogSample.h"

DESCRIBE(NMainRoomPhotoRequestDialog) { HANDLER(OpenNativeSettings); }

DESCRIBE(NMainRoomPhotoDialog) {
    FIELD(roomPhoto);
    FIELD(saveAndShareBtn);
    FIELD(shareBtn);
    HANDLER(OnSave);
    HANDLER(onShare);
}

SAMPLE(Main_Room_Photo_Request_Dialog) { NUIManager::Instance()->PushDialog(name); }
SAMPLE(Main_Room_Photo_Dialog) { NUIManager::Instance()->PushDialog<NMainRoomPhotoDialog>(name)->init(true, {}); }

static constexpr const char *shareId = "room_photo_share", *album = "Casavela";

void NMainRoomPhotoRequestDialog::OpenNativeSettings() {
    OnClose();
    NPlatformUtils::OpenNotificationSettings();
}

void NMainRoomPhotoDialog::OnWake() {
    Listen<SaveImageToGalleryDone>([this](const auto& event) { OnSaved(event.successful); });
}

// Hours run from 1 to 12: 15 becomes 03 and midnight becomes 12. The 0 at the end is the number
// that getNewFilePath replaces.
static std::string FileName() {
    const DateTime now = NTimeUtils::GetLocalStableDateTime();
    const int hour = now.Hour() % 12 == 0 ? 12 : now.Hour() % 12;
    return Format("p_{0:00}{1:00}{2:00}{3:00}{4:00}{5:00}_0.jpg", now.Year() % 100, now.Month(), now.Day(), hour,
                  now.Minute(), now.Second());
}

// The room list keeps its photos in the same folder; their names begin with "room_", so they stay.
void NMainRoomPhotoDialog::RemoveLeftFiles() {
    for (const auto& file : files::List(files::PersistentFolder()))
        if (file.starts_with("p_") && file.ends_with(".jpg")) files::Remove(files::PersistentFolder() + "/" + file);
}

void NMainRoomPhotoDialog::init(bool decorateFinished, std::function<void()> callback) {
    ClosedEvent.Add([callback = std::move(callback)] {
        if (callback) callback();
    });
    ShowShareButton(decorateFinished);
    // Set before the picture arrives, because Show reads this button: when it is hidden, the photo
    // is saved without a click after one second.
    saveAndShareBtn->SetActive(decorateFinished);
    Send(ShareCaptureImage{
        .fileName = FileName(),
        .onSaveDone = [dialog = Ref<NMainRoomPhotoDialog>(this)](const std::string& path) { Show(dialog, path); },
        .width = Screen::width,
        .height = Screen::height});
    PlaySound("ui_photo");
    Send(NGB_SendShareSendBi::Create(shareId, "show"));
}

// Only what has a row can be shared.
void NMainRoomPhotoDialog::ShowShareButton(bool isShown) {
    shareBtn->SetActive(isShown && NTableManager::GetShareByID(shareId));
}

void NMainRoomPhotoDialog::Show(Ref<NMainRoomPhotoDialog> dialog, const std::string& path) {
    Background::Run([path] { return Pixels::Load(path); },
                    [dialog, path](std::optional<Pixels> picture) {
                        // The path never reached m_filePath, so OnDestroyed could not remove this
                        // file.
                        if (!dialog || dialog->isClosed)
                            files::Remove(path);  // he was quicker
                        else if (picture)
                            dialog->Show(path, std::move(*picture));
                    });
}

void NMainRoomPhotoDialog::Show(const std::string& path, Pixels picture) {
    photo = &Texture::Create(path, std::move(picture));
    m_filePath = path;
    // The middle of it, in the shape of the paper.
    const Vector2 size = photo->Size(), paper = roomPhoto->rect().Size();
    // The largest piece in the paper's shape that fits into the photo: for a paper of 400 by 300
    // and a photo of 1600 by 900 the factor is 3, the piece 1200 by 900, and 200 pixels fall away
    // on each side.
    const Vector2 part = paper * std::min(size.x / paper.x, size.y / paper.y);
    roomPhoto->SetOverrideSprite(
        &Sprite::Create(*photo, {(size.x - part.x) / 2, (size.y - part.y) / 2, part.x, part.y}));
    if (!saveAndShareBtn->IsActiveSelf()) BehaviourExt::Delay(*this, 1, [this] { save(); });
}

// --- Keeping it -----------------------------------------------------------------------------------------------------

std::string NMainRoomPhotoDialog::getNewFilePath() const {
    // Cuts after the last underscore, so others in the path do no harm: with m_photoIndex at 0,
    // "_0.jpg" becomes "_1.jpg".
    return m_filePath.substr(0, m_filePath.rfind('_') + 1) + NumberText(m_photoIndex + 1) + ".jpg";
}

void NMainRoomPhotoDialog::AskAndSave(std::function<void()> onRefused) {
    if (isClosed || m_isSavingPhoto || m_filePath.empty()) return;
    LogInfo("TakePhoto onSave");
    Send(NGTP_RequestGalleryPermission::Create(Bind(this, [this, onRefused = std::move(onRefused)](bool isGranted) {
        // Asked again, since the dialog may have closed or another save begun while the player was
        // deciding.
        if (isClosed || m_isSavingPhoto) return;
        if (!isGranted) return onRefused();
        // OnSaved removes the file given to the gallery and goes on with this copy, so that the
        // photo can be saved once more.
        files::Copy(m_filePath, getNewFilePath());
        // Set before the gallery is called, for OnSaved ignores an answer that finds it false.
        m_isSavingPhoto = true;
        NPlatformUtils::SaveImageToGallery(album, m_filePath);
        ShowShareButton(true);
    })));
}

void NMainRoomPhotoDialog::save() {
    AskAndSave([this] { saveAndShareBtn->SetActive(true); });
}

void NMainRoomPhotoDialog::OnSave() {
    AskAndSave([] { dialogManager()->PushDialog("Main_Room_Photo_Request_Dialog"); });
}

void NMainRoomPhotoDialog::OnSaved(bool isKept) {
    if (!std::exchange(m_isSavingPhoto, false)) return;
    if (!isKept) saveAndShareBtn->SetActive(true);  // he can try again
    files::Remove(m_filePath);
    // The path has to move on before the index does, because getNewFilePath counts from the index:
    // the file just copied is the one taken over.
    m_filePath = getNewFilePath();
    ++m_photoIndex;
}

void NMainRoomPhotoDialog::onShare() {
    shared = true;
    Send(SharePhoto::Create(shareId));
    ShowShareButton(false);  // what is left to do is to close it
}

// --- The end --------------------------------------------------------------------------------------------------------

void NMainRoomPhotoDialog::OnClose() {
    // isClosed makes a second call do nothing, and also stops a picture or a permission that comes
    // late.
    if (std::exchange(isClosed, true)) return;
    if (!shared) Send(NGB_SendShareSendBi::Create(shareId, "close"));
    CloseDialog();
    Send<NGTP_CloseRoomPhotoDialog>();
}

// The gallery may still be reading the file, and its copy is there, too: both go when it has answered.
void NMainRoomPhotoDialog::OnDestroyed() {
    if (photo) photo->Release();
    if (m_filePath.empty()) return;
    if (!m_isSavingPhoto) {
        files::Remove(m_filePath);
        return;
    }
    // This listener has to outlive the dialog, so it is registered with the manager itself and
    // holds the two paths by value. The outer pointer lets the callback reach its own handle,
    // which exists only after Listen returns; emptying it there lets go of the handle after the
    // first answer.
    const auto listener = std::make_shared<std::shared_ptr<NEventListener>>();
    *listener = NEventManager::Instance()->Listen<SaveImageToGalleryDone>(
        [listener, saved = m_filePath, copy = getNewFilePath()](const auto&) {
            files::Remove(saved);
            files::Remove(copy);
            if (*listener) NEventManager::Instance()->RemoveListener(std::exchange(*listener, nullptr));
        });
}
