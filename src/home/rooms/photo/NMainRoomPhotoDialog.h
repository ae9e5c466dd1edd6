#pragma once

#include <functional>
#include <string>

#include "engine/draw/Pixels.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Texture;

// The device refuses to keep the photo: leads to its settings.
class NMainRoomPhotoRequestDialog : public NGameDialogBase {
    DESCRIBED(NMainRoomPhotoRequestDialog, NGameDialogBase)

private:
    void OpenNativeSettings();
};

// Takes a photo of the room, which can be kept in the device's gallery and shared.
//
// The file that is handed to the gallery is gone when the gallery has answered, so that each save takes a copy first.
class NMainRoomPhotoDialog : public NGameDialogBase {
    DESCRIBED(NMainRoomPhotoDialog, NGameDialogBase)

public:
    // `decorateFinished`: the room is complete. Else the photo is kept without a question. The callback comes once the
    // player has closed the dialog.
    void init(bool decorateFinished, std::function<void()> callback);
    static void RemoveLeftFiles();  // of a game that ended over a photo

private:
    Ref<Image> roomPhoto;
    Ref<SceneObject> saveAndShareBtn;  // where the photo isn't kept by itself
    Ref<SceneObject> shareBtn;

    std::string m_filePath;  // of the photo; "": there is none
    int m_photoIndex = 0;    // of that file
    bool m_isSavingPhoto = false, isClosed = false, shared = false;
    Ref<Texture> photo;

    void OnWake() override;
    void OnClose() override;
    bool LetsTipsPop() const override { return true; }
    void OnDestroyed() override;
    static void Show(Ref<NMainRoomPhotoDialog> dialog, const std::string& path);  // once it is decoded
    void Show(const std::string& path, Pixels picture);
    std::string getNewFilePath() const;
    void AskAndSave(std::function<void()> onRefused);
    void save();
    void OnSave();
    void onShare();
    void OnSaved(bool isKept);
    void ShowShareButton(bool isShown);
};
