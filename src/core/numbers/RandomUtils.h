#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Random.h"

// Random choices from the game's shared source, and the hash that puts a player into an A/B group.
namespace GameUtils {

int RandomIndexByWeight(std::span<const int> weight);  // -1 without weights

template <class T>
const T& RandomElementByWeight(const std::vector<T>& list, const std::vector<int>& weight) {
    return list.at(RandomIndexByWeight(weight));
}
template <class T>
const T& RandomElement(const std::vector<T>& list) {
    return list.at(Random::Range(0, static_cast<int>(list.size())));
}
template <class T>
T TakeRandomElement(std::vector<T>& list) {  // it is no longer in the list; an empty one has nothing: {}
    if (list.empty()) return {};
    const auto drawn = list.begin() + Random::Range(0, static_cast<int>(list.size()));
    T taken = std::move(*drawn);
    list.erase(drawn);
    return taken;
}

// Every element leaves its place: the partner is drawn from those before it.
template <class T>
void ArrayShuffle(std::vector<T>& list) {
    for (int i = static_cast<int>(list.size()) - 1; i >= 0; --i) std::swap(list[i], list[Random::Range(0, i)]);
}

// One value that depends on the seed alone; the shared source goes on as if nothing had been drawn.
float RandomBySeed(float min, float max, int seed);
float RandomBySeed(int min, int max, int seed);  // a whole number, max excluded

// `num` values of 0 to range - 1, none more than `sameCount` times in a row, and the last unlike the first
// where the range has room for that. Seed -1: another list each time.
std::vector<int> RandomRuleList(int range, int num, int sameCount, int seed);

std::string HashFormatString(std::string_view str, int seed);  // as many lower-case letters as the text has units

unsigned HashString(std::string_view str);
unsigned HashByMD5(std::string_view str);

// A group from 0 to groupCount - 1, or the index of a weight: the same for a text on every device.
int GroupByString(std::string_view str, int groupCount);
int GroupByStringMD5(std::string_view str, int groupCount);
int GroupByStringWithWeights(std::string_view str, const std::vector<int>& weights);
int GroupByStringWithWeightsMD5(std::string_view str, const std::vector<int>& weights);

}  // namespace GameUtils
