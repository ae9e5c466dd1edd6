#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "RowFiles.h"

// What texts say in other languages, as people write it; assets/README.md explains how.
class Translations {
public:
    void Read(const std::string& path, std::string_view content);
    void ReadFolder(const std::string& folder);  // all files *.translations

    // When all is read: gives each language all texts, in English where they are not translated.
    void Fill(RowFiles& rows);

    // Translations of what nobody says any more: no row, and none of these files.
    std::vector<std::string> FindUnused(const RowFiles& rows, const std::vector<std::string>& files) const;

    static const std::vector<std::string>& Languages();  // "de"; English comes first

    struct Entry {
        std::string place;
        std::map<std::string, std::string> texts;  // by language
    };
    std::map<std::string, Entry, std::less<>> entries;  // by the English text, or by an id
    std::vector<std::string> faults;

private:
    const std::string* Find(const std::string& language, const std::string& id, const std::string& english) const;
    void CheckTexts(const RowFiles& rows);
};
