#pragma once

#include <string>
#include <string_view>
#include <vector>

// Up to which main level the servers have released the game, for each A/B group. It travels as one text, in which
// underscores stand for quotes, equals signs for colons and plus signs for commas: {_i_=[_{_g_=1+_m_=900}_]}
struct OnlineLevelInfo {
    int group = -1, maxLevel = -1;
};

class OnlineLevelInfos {
public:
    bool ReadEncodedJsonString(std::string_view encoded);  // false: it can't be read, and the list stays as it was
    std::string ToEncodedJsonString() const;

    void AddLevelInfo(int group, int maxLevel) { infos.push_back({group, maxLevel}); }
    int GetMaxLevel(int group) const;  // -1: the list doesn't name it

private:
    std::vector<OnlineLevelInfo> infos;
};
