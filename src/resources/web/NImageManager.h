#pragma once

#include <map>

#include "core/bus/Singleton.h"
#include "resources/web/WebFiles.h"

class Image;
class Sprite;

// Pictures from the web.
class NImageManager : public Singleton<NImageManager> {
    DESCRIBED(NImageManager, Singleton<NImageManager>)

public:
    // The image shows nothing until the picture is there, and what was asked for last. "": nothing.
    void GetImage(Ref<Image> component, std::string_view url);
    void DownloadImage(std::string_view url, std::function<void(bool)> callback);  // true: it is here
    std::optional<std::string> GetImagePathIfDownloaded(std::string_view url) const;

private:
    Ref<Sprite> Find(const std::string& key);
    void Fetch(std::string_view url, std::function<void(bool)> callback);

    WebFiles files{"image_manager"};
    std::map<std::string, Ref<Sprite>> sprites;               // by key
    std::vector<std::pair<Ref<Image>, std::string>> waiting;  // for the picture with this key
};
