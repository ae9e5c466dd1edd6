#pragma once

#include <string>
#include <string_view>

#include "engine/base/Json.h"

// The player's save on this device. It can always be read back: the file is replaced in one step, the last one that
// was sure to survive a power cut is kept beside it, and what cannot be read is put aside, never overwritten.
class LocalSave {
public:
    // The file is scrambled, which only keeps curious eyes out.
    static std::string Encode(const JsonNode& document);
    static JsonNode Decode(std::string_view content);  // none for what is no whole document

    explicit LocalSave(std::string_view clientId);  // of the device

    bool Write(const JsonNode& document, bool isFlushed) const;

    // The document to go on with: none on a device without a save of this environment.
    struct Found {
        JsonNode document;
        bool isNewest = false;  // else the file has to be written anew
    };
    Found Read() const;

private:
    std::string file, lastGood;
};
