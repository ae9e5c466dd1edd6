/*
 * Makes weighted and seeded choices, and turns texts into repeatable hashes and groups. The
 * weighted index and the single draws by seed use the shared Random source, while rule lists and
 * scrambled letters each set up a SeededRandom of their own. Grouping follows one path: the text
 * is hashed, directly or through its MD5, the hash is reduced to a group, and with weights that
 * group is mapped to an index.
 */
#include "core/numbers/RandomUtils.h"

#include <algorithm>
#include <numeric>

#include "core/numbers/NRandom.h"
#include "engine/assets/Md5.h"
#include "engine/base/Text.h"

namespace GameUtils {

int RandomIndexByWeight(std::span<const int> weight) {
    // Walks along the weights laid end to end: with 2 and 3, a draw of 2.5 passes the first,
    // leaves 0.5 and picks index 1.
    float left = Random::Range(0.0f, static_cast<float>(std::accumulate(weight.begin(), weight.end(), 0)));
    const int count = static_cast<int>(weight.size());
    for (int i = 0; i < count; ++i) {
        if (left < static_cast<float>(weight[i])) return i;
        left -= static_cast<float>(weight[i]);
    }
    return count - 1;  // the draw includes the total itself
}

template <class N>
static float DrawBySeed(N min, N max, int seed) {
    const Random::State kept = Random::GetState();
    Random::Seed(static_cast<unsigned>(seed));
    const N value = Random::Range(min, max);
    Random::SetState(kept);
    return static_cast<float>(value);
}
float RandomBySeed(float min, float max, int seed) { return DrawBySeed(min, max, seed); }
float RandomBySeed(int min, int max, int seed) { return DrawBySeed(min, max, seed); }

std::vector<int> RandomRuleList(int range, int num, int sameCount, int seed) {
    // The smallest value that is neither of the two, or `otherwise` where the range has none.
    const auto other = [range](int a, int b, int otherwise) {
        for (int value = 0; value < range; ++value)
            if (value != a && value != b) return value;
        return otherwise;
    };
    SeededRandom random = seed == -1 ? SeededRandom() : SeededRandom(seed);
    std::vector<int> list;
    for (int i = 0; i < num; ++i) {
        int value = random.Next(range);
        if (i >= sameCount) {
            // After a full run the drawn value is replaced even if it differs: with sameCount 2,
            // the values 2 2 are followed by 0, and 0 0 by 1.
            const auto run = list.end() - std::max(sameCount, 0);
            const int repeated = run == list.end() ? -1 : *run;
            if (std::all_of(run, list.end(), [&](int before) { return before == repeated; }))
                value = other(repeated, repeated, value);
        }
        list.push_back(value);
    }
    // With range 3 the list 1 0 1 ends in 2 instead. With range 2 no value differs from both the
    // first and the one before the last, so it stays.
    if (!list.empty() && list.front() == list.back())
        list.back() = other(list.back(), list.size() >= 3 ? list[list.size() - 2] : list.back(), list.back());
    return list;
}

std::string HashFormatString(std::string_view str, int seed) {
    SeededRandom random(seed);
    std::string letters;
    // 7: so that a draw of 0 leaves the letters of the alphabet as they are
    for (const char16_t unit : ToUtf16(str)) letters += static_cast<char>('a' + (random.Next() % 26 + unit + 7) % 26);
    return letters;
}

unsigned HashString(std::string_view str) {
    const std::u16string units = ToUtf16(str);
    unsigned hash = 5381;
    // The product comes before the XOR and wraps at 32 bits: "a" gives 5381 * 33 = 177573, and XOR
    // 97 makes 177604.
    for (auto unit = units.rbegin(); unit != units.rend(); ++unit) hash = *unit ^ hash * 33;
    return hash;
}
unsigned HashByMD5(std::string_view str) { return HashString(Md5(str)); }

// Each group covers 25 consecutive remainders.
static int Group(unsigned hash, int groupCount) {
    // With 4 groups the modulus is 100, so a hash of 130 leaves 30 and falls into group 1.
    const auto modulus = static_cast<int>(static_cast<unsigned>(groupCount) * 25);
    return modulus == 0 ? 0 : static_cast<int>(static_cast<long long>(hash) % modulus / 25);
}
int GroupByString(std::string_view str, int groupCount) { return Group(HashString(str), groupCount); }
int GroupByStringMD5(std::string_view str, int groupCount) { return Group(HashByMD5(str), groupCount); }

static int GroupWithWeights(unsigned hash, const std::vector<int>& weights) {
    // Weights 1, 0, 3 make 4 groups: group 0 belongs to index 0, groups 1 to 3 to index 2.
    int group = Group(hash, std::accumulate(weights.begin(), weights.end(), 0));
    for (int i = 0; i < static_cast<int>(weights.size()); ++i) {
        if (weights[i] < 1) continue;
        group -= weights[i];
        if (group < 0) return i;
    }
    return 0;
}
int GroupByStringWithWeights(std::string_view str, const std::vector<int>& weights) {
    return GroupWithWeights(HashString(str), weights);
}
int GroupByStringWithWeightsMD5(std::string_view str, const std::vector<int>& weights) {
    return GroupWithWeights(HashByMD5(str), weights);
}

}  // namespace GameUtils
