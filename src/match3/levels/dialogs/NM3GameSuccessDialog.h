#pragma once

#include "match3/levels/LevelRewards.h"
#include "match3/levels/dialogs/LevelSuccessDialog.h"

class Image;
class Text;

// The first screen of a won main, master or elite level: it cheers, then counts what the specials bring that the rest
// of the moves turns into. Each sends an icon here, and the number follows when it lands. The sum is the one that is
// paid.
class NM3GameSuccessDialog : public LevelSuccessDialog {
    DESCRIBED(NM3GameSuccessDialog, LevelSuccessDialog)

public:
    void Show(LevelPlay won, bool canSkip, std::function<void()> onOpened) override;
    void Finish(std::function<void()> onClosed) override;

private:
    Ref<Image> rewardIcon;  // coins, or gems
    Ref<Text> coinLabel;
    Ref<SceneObject> reward;               // both; hidden where nothing is paid
    Ref<SceneObject> flyIcon, gemFlyIcon;  // copied for each flight
    Ref<SceneObject> collectCoinEffect;
    Ref<Text> multiplier;  // "x3"
    Ref<SceneObject> festivalNode;
    Ref<Image> festivalCurrencyImg;
    Ref<Text> festivalCurrencyLabel;

    int shownFestivalCurrency = 0;

    void OnStart() override;
    int Total() const;  // before the player's own factor
    void SyncTotal();
    void InitializeFestival();
    void FlyReward(NCoordinate co);
    void FlyFestivalCurrency(const Vector3& from, int count);
    void Count(Text& label, int from, int to, const std::string& factor);
};
