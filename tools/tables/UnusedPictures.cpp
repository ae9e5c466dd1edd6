/*
 * Strikes out pictures that texts name and returns the rest. Read cuts a text into words that
 * could be paths: a full name removes its picture at once, while a word with open parts becomes a
 * pattern in open. Find applies the patterns at the end, so the order of reading does not matter.
 */
#include "UnusedPictures.h"

#include <algorithm>

#include "engine/base/Text.h"

static bool IsLetter(char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; }
static bool IsInPath(char c) {
    return IsLetter(c) || (c >= '0' && c <= '9') || std::string_view("_/-{}").find(c) != std::string_view::npos;
}

// "Icon/{kind}/" becomes "Icon/*/*".
static std::string Opened(std::string_view word) {
    std::string pattern = word.starts_with('_') || word.starts_with('/') ? "*" : "";
    bool isOpen = false;
    for (const char c : word) {
        if (c == '{') pattern += '*';
        if (c == '{' || c == '}')
            isOpen = c == '{';
        else if (!isOpen)
            pattern += c;
    }
    return word.ends_with('_') || word.ends_with('/') ? pattern + "*" : pattern;
}

static bool Matches(std::string_view path, std::string_view pattern) {
    const auto parts = Split(pattern, '*');
    if (!path.starts_with(parts.front())) return false;
    size_t at = parts.front().size();
    for (size_t i = 1; i + 1 < parts.size(); ++i) {
        at = path.find(parts[i], at);
        if (at == path.npos) return false;
        at += parts[i].size();
    }
    return path.substr(at).ends_with(parts.back());
}

void UnusedPictures::Read(std::string_view text) {
    for (auto from = text.begin(); from != text.end();) {
        from = std::find_if(from, text.end(), IsInPath);
        const auto to = std::find_if_not(from, text.end(), IsInPath);
        const std::string_view word(from, to);
        from = to;
        const std::string pattern = Opened(word);
        if (pattern == word) {
            // Without a letter and a "/" or "_", a pattern is too wide: "{0}" becomes "*", which
            // fits every picture.
            if (const auto named = pictures.find(word); named != pictures.end()) pictures.erase(named);
        } else if (std::ranges::any_of(pattern, IsLetter) && pattern.find_first_of("/_") != pattern.npos) {
            open.insert(pattern);
        }
    }
}

void UnusedPictures::ReadRecipes(std::string_view text) {
    // Skips the first word, so that a recipe does not count as using itself. A line without a
    // space gives nothing.
    for (const std::string_view line : Split(text, '\n')) Read(line.substr(std::min(line.find(' '), line.size())));
}

UnusedPictures::Names UnusedPictures::Find() const {
    auto unused = pictures;
    std::erase_if(unused, [&](const std::string& picture) {
        return std::ranges::any_of(open, [&](const std::string& pattern) { return Matches(picture, pattern); });
    });
    return unused;
}
