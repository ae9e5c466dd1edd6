#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/records/OrderedMap.h"
#include "engine/base/Enum.h"
#include "engine/base/Text.h"

// Tools for texts and lists that features share. Lengths and positions count UTF-16 units.
namespace GameUtils {

// The search for forbidden words: 0 stands for o, and 1, i and l stand for each other, in any letter case.
bool SameCharForBadWord(char16_t a, char16_t b);
std::vector<int> LongestPrefixSuffix(std::u16string_view pattern);
std::vector<int> KMPSearch(std::string_view text, std::string_view pattern);  // every start, overlapping ones too

// Lists of ids in table cells: "1,,x,-2" is 1 and -2, "[1,2][3]" is the groups (1, 2) and (3).
void SplitStringToIds(std::vector<int>& result, std::string_view str, char sep);
std::vector<int> ParseStrList(std::string_view parseStr, char splitChar);
void SplitStringToIdArrays(std::vector<std::vector<int>>& results, std::string_view str, char sepBase, char sepLeft,
                           char sepRight);
std::string JoinIdsToString(const std::vector<int>& ids, char sep);

int TryToConvertStringToInt(std::string_view str);  // 0, and a line in the log, for what is no number
bool IsConfigStringNull(std::string_view str);      // blank, or "_null", which marks an empty table cell
std::string CarveEndNum(std::string_view str);      // without the number at its end
int CountChar(std::string_view str, char ch);
bool IsStringRepeatAnyCha(std::string_view str);          // some character occurs twice
std::string FilterEmoji(std::string_view str);            // also without private and unassigned characters
std::string ToJsonFormatString(std::string_view origin);  // in quotes; for ids, nothing is escaped

// Makes a text that a typing animation has cut somewhere fit to be shown: half a tag at the end is dropped, and
// an open colour is closed.
std::string CheckRichTextComplete(std::string originInput);

// Whether one of the two starts (ends) with the other, whichever is longer.
bool StartsWithOptimize(std::string_view a, std::string_view b);
bool EndsWithOptimize(std::string_view a, std::string_view b);
bool StartsWithOptimize(std::string_view a, char b);
bool EndsWithOptimize(std::string_view a, char b);

// Splits "address:port"; false for anything else.
bool ParseHost(std::string_view host, std::string& addr, int& port);

std::string StackTrace();

inline int Bool2Int(bool b) { return b ? 1 : 0; }
inline bool Int2Bool(int i) { return i != 0; }

// The member of that name, or whose number the text is; throws when there is none.
template <class E>
E ParseEnum(std::string_view k, bool ignoreCase = false) {
    E value{};
    int number;
    if (ignoreCase ? ::ParseEnum(k, value) : ParseExact(Trimmed(k), value)) return value;
    if (ParseLooseNumber(k, number)) return static_cast<E>(number);
    throw std::invalid_argument(std::string(k) + " is no " + TextsOf<E>().name);
}

// Only for exactly a member's name, whatever `ignoreCase` says.
template <class E>
E TryParseEnum(std::string_view k, E defaultEnum, [[maybe_unused]] bool ignoreCase = false) {
    ParseExact(k, defaultEnum);
    return defaultEnum;
}

template <class List>
std::string GetListString(const List& logList, bool isOneLine) {
    std::string text;
    for (const auto& item : logList) text += FormatArgument(item).text + (isOneLine ? ',' : '\n');
    if (isOneLine && !text.empty()) text.pop_back();
    return text;
}

template <class K, class V>
std::string ToPrettyString(const OrderedMap<K, V>& dict) {
    std::string text = "{";
    for (const auto& [key, value] : dict) text += Format(" {0}={1} ", key, value);
    return text + "}";
}

template <class T, class Block>
OrderedSet<T>& AddRange(OrderedSet<T>& set, const Block& block) {
    for (const auto& item : block) set.Add(item);
    return set;
}

template <class Collection>
auto CollectionToArray(const Collection& col) {
    return std::vector<typename Collection::value_type>(col.begin(), col.end());
}

template <class List, class Handler>
void ForEachIndex(List&& enumerable, Handler handler) {
    int index = 0;
    for (auto&& item : enumerable) handler(item, index++);
}

template <class T>
void TakeRefHandleAndClearSrc(T& src, T& dest) {
    dest = std::exchange(src, T());
}

}  // namespace GameUtils
