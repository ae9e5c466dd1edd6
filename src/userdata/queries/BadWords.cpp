/*
 * Checks names in two stages: first forbidden characters and endings, then each word between
 * spaces against the table of bad words.
 */
#include "userdata/queries/BadWords.h"

#include <algorithm>

#include "core/text/StringUtils.h"
#include "engine/base/ProcessState.h"
#include "tables/PlayerTables.h"

bool NGameTableTools::InputValidation(std::string_view name) {
    if (name.empty() || name.ends_with('.') || name.ends_with(' ')) return false;
    return name.find_first_of("*?|\\\t/:\"'<>#{}%~&[]") == name.npos && !IsNickNameBadWord(name);
}

bool NGameTableTools::IsNickNameBadWord(std::string_view name) {
    const auto words = Split(name, ' ');
    return std::any_of(words.begin(), words.end(),
                       [](std::string_view word) { return !Trimmed(word).empty() && _ContainsBadWord(word); });
}

bool NGameTableTools::_ContainsBadWord(std::string_view word) {
    // Those of the first question, until the game ends: rows outlive a reload.
    static std::span<const NTableBadWords::Entry> samples;
    // An empty table is not kept as the answer, so the next question tries again.
    if (samples.empty()) {
        samples = NTableManager::GetBadWords().entries();
        if (!samples.empty()) ProcessState::OnReset([] { samples = {}; });
    }
    const int length = LengthUtf16(word);
    return std::any_of(samples.begin(), samples.end(), [&](const auto& sample) {
        // A strict sample must have the word's full length, so "abc" hits "abc" but not "abcd";
        // others hit anywhere inside the word.
        return (sample.Strict != 1 || LengthUtf16(sample.Value) == length) &&
               !GameUtils::KMPSearch(word, sample.Value).empty();
    });
}
