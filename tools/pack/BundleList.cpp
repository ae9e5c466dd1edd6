/*
 * Reads a list of path patterns and says which bundle a path goes into. The constructor keeps the
 * patterns in the order of the text, each with the heading it stands under, and Of takes the first
 * that matches, so a special pattern has to stand above a general one.
 */
#include "BundleList.h"

#include <optional>
#include <stdexcept>

#include "engine/base/Text.h"

BundleList::BundleList(const std::string& text) {
    std::optional<Comes> comes;
    for (const std::string_view line : Split(text, '\n')) {
        std::vector<std::string_view> words;
        for (const std::string_view word : Split(line.substr(0, line.find('#')), ' '))
            if (!Trimmed(word).empty()) words.push_back(Trimmed(word));
        if (words.empty()) continue;
        // A single word has to be a heading. Any other empties comes, so that the check below
        // throws.
        if (words.size() == 1) {
            comes = words[0] == "always"  ? std::optional(Comes::Always)
                    : words[0] == "early" ? std::optional(Comes::Early)
                    : words[0] == "later" ? std::optional(Comes::Later)
                                          : std::nullopt;
            if (comes) continue;
        }
        if (!comes || words.size() < 2)
            throw std::runtime_error("the list of bundles has a line that says nothing: " + std::string(line));
        for (size_t i = 1; i < words.size(); ++i)
            lines.push_back({std::string(words[0]), std::string(words[i]), *comes});
    }
}

// What the "*" of the pattern stands for when the path begins so; none when it doesn't. It is never in two folders.
static std::optional<std::string> Match(std::string_view path, std::string_view start) {
    const size_t star = start.find('*');
    if (!path.starts_with(start.substr(0, star))) return {};
    if (star == start.npos) return "";
    const std::string_view rest = start.substr(star + 1);
    const size_t end = path.find(rest, star);
    if (end == path.npos || end == star) return {};
    const std::string_view found = path.substr(star, end - star);
    return found.find('/') == found.npos ? std::optional(ToLower(found)) : std::nullopt;
}

BundleList::Bundle BundleList::Of(std::string_view path) const {
    for (const Line& line : lines) {
        const auto found = Match(path, line.start);
        if (!found) continue;
        std::string name = line.name == "-" ? "" : line.name;
        if (const size_t star = name.find('*'); star != name.npos) name.replace(star, 1, *found);
        return {name, line.comes};
    }
    // A path that no pattern fits has an empty name and counts as Always.
    return {};
}
