#pragma once

#include <optional>
#include <string>

#include "core/bus/NLogicBase.h"
#include "engine/draw/RenderTexture.h"
#include "tables/NTableManager.h"

class NEraseRuntimeData;
class NMainShareDialog;
class Sprite;
struct ShareAlbumPhoto;
struct ShareCaptureImage;
struct ShareChallengeProgress;
struct ShareRankReward;

// Takes the pictures that players keep, and shows their friends what they have: rooms, photos, wins, new furniture.
// What can be shared, and how its picture looks, stands in the table "share"; behind each link is a page of the share
// server.
class NShareLogic : public NLogicBase {
    DESCRIBED(NShareLogic, NLogicBase)

private:
    static constexpr int IMAGE_WIDTH = 1200, IMAGE_HEIGHT = 630;  // as networks show it beside a link

    struct Offer {
        TableRow<NTableShare> row;
        std::string message;             // "": that of the row
        std::optional<std::string> key;  // for the words of the page
        Ref<Sprite> photo;               // in place of the row's background
        float zoom = 1;                  // into that photo
        std::string photoName;           // under which its picture is uploaded
        std::vector<std::string> lines;  // that stand on the picture
        std::function<void()> onClose;   // called in any case
    };
    struct Message {
        std::string id, title, text, link;
    };

    Ref<RenderTexture> _finalRt;           // the picture that was offered last
    std::shared_ptr<const Pixels> _photo;  // of the room, as long as it is looked at
    Ref<Texture> _shareTex;                // the same, once it is shared
    Ref<RenderTexture> _ownRoom;           // behind the picture that was offered last
    std::string _curShareId;               // what was shared last
    bool isHomeProtected = false;          // from interruptions, as while something new appears in its room

    void registerEvents() override;
    void OnCapture(const ShareCaptureImage& event);
    void ForgetPhoto();
    Ref<Sprite> TakeOwnRoom();

    static bool IsShareUnlocked(TableRow<NTableShare> row);
    struct Layer;
    std::vector<Layer> LayersOf(const Offer& offer);
    void GenFinalResult(const std::vector<Layer>& layers);
    void ShowShareDialog(const Offer& offer);
    void ShowPicture(const std::vector<Layer>& layers, Ref<NMainShareDialog> dialog);
    void Pack(Pixels picture, std::function<void(const std::string& jpg)> done);  // beside the main thread
    void Share(const Message& message, const std::string& jpg);
    void ShareUploaded(const Message& message, Pixels picture, const std::string& name);
    static void UploadToServer(const std::string& jpg, const std::string& name, std::function<void()> callback);

    // --- What is offered, and when (NShareLogicOffers) ----------------------------------------------------------
    void ListenForOffers();
    void OnSharePhoto(const std::string& id);
    void OnShareAlbumPhoto(const ShareAlbumPhoto& event);
    void OnShareRankReward(const ShareRankReward& event);
    void OnShareChallenge(const ShareChallengeProgress& event);
    void TryTriggerM3Share(const NEraseRuntimeData& play, int failedTimes);
    void ShareWinConstant();
    void OfferFurniture(std::string_view kind, int id, std::string_view title);
    Routine OfferWhenQuiet(Offer offer);
};
