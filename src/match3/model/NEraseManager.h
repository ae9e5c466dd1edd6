#pragma once

#include <array>

#include "core/bus/Singleton.h"
#include "match3/model/NEraseMapExtraData.h"

class NEraseElement;

// The running level, as far as everybody may ask for it. NEraseMapController is one.
class IEraseController {
public:
    virtual ~IEraseController() = default;
    virtual const NEraseMapExtraData& extraMapData() const = 0;
};

// What the rest of the game asks about match-3: whether a level runs, its background, and under which names the art
// of elements and goals is found. match3/view makes pictures of the names.
class NEraseManager : public SingletonNew<NEraseManager> {
public:
    static constexpr std::array MatchBackgroundNames{"Match3/Background/background_1", "Match3/Background/background_2",
                                                     "Match3/Background/background_3"};

    Ref<IEraseController> eraseController;  // set by the level flow while a level runs
    bool IsInM3() const { return static_cast<bool>(eraseController); }
    bool isEditor = false;
    void MarkEditor() { isEditor = true; }
    bool isInChallengeM3 = false;
    float timeScale = 1;   // of level play
    int showCellInfo = 0;  // what debug tools draw on the cells
    std::string CurrentMatchBackground;

    // The level's own background, or the one that the player's order gives it: the same whenever the game runs.
    void SetMatchBackground(const NEraseMapData& mapData, int level);
    // Copies the switches of the "feature" table. Every mode calls it before a play starts.
    void SetEraseMapExtraDataAbTest(NEraseMapExtraData& extraData) const;
    bool IsM3Finished() const;  // the player has won the last level

    // Names of art; "" is none.
    std::string GetFestivalResourceName(NElementName name) const;
    std::string GetElementResource(NElementName name) const;
    std::string GetTargetResource(NLvTarget target) const;
    std::string GetFestivalCurrencyElementIcon() const;
    std::string GetCurrencyTargetElementResource(const NEraseElement& element) const;
    std::string GetElementTemplate(const NEraseElement& element) const;                // of its view
    static std::string GetSwapTargetResource(const std::vector<NLvTarget>& specials);  // of a special-swap goal

private:
    std::vector<int> _bgRandomIds;  // the player's order of backgrounds
};
