#pragma once

#include "match3/levels/LevelEvents.h"
#include "match3/levels/NEraseStepHelper.h"
#include "ui/dialogs/NGameDialogBase.h"

class Image;
class Text;

// What a won main, master or elite level has brought. All of it is the player's already; when he goes on, it flies to
// his counters.
class NM3GameLevelCompleteDialog : public NGameDialogBase {
    DESCRIBED(NM3GameLevelCompleteDialog, NGameDialogBase)

public:
    // `coin` and `totalGem` as they were granted; `callback` leaves the level.
    void Init(LevelPlay runtime, int coin, int totalGem, int failedCount, std::function<void()> callback);

private:
    Ref<Text> message;  // "You've won level 29"
    Ref<SceneObject> coinRoot, moreRoot, gemRoot, festivalRoot, festivalDecor;
    Ref<SceneObject> eventNodes;                                // how far running events have come
    Ref<SceneObject> masterRoot;                                // nothing is paid any more
    Ref<SceneObject> coinCounter, gemCounter, festivalCounter;  // they count up when the rewards land
    Ref<Image> festivalCurrencyResIcon;
    Ref<SceneObject> eliteTournamentRoot;
    Ref<Image> imgEliteTournamentPointIcon;
    Ref<Text> txtEliteTournamentPointIcon;
    Ref<Image> coinImg, gemImg, festivalImg;
    Ref<Text> coinLabel, GemLabel, festivalLabel;
    Ref<SceneObject> tap;  // goes on; shown once the opening is over
    Ref<SceneObject> winShareRoot;
    Ref<Text> winCountLabel;

    LevelPlay _runtime;
    std::function<void()> _callback;
    int coins = 0, gems = 0, festivalCurrency = 0;
    std::vector<Ref<IEraseStepComponent>> _stepComponents;
    bool _shareChecked = false, _continueTaped = false;

    void ShowRewards();
    void SetFestivalDecor();
    void ShowEvents();
    void EndOpening(int failedCount);
    void OnContinue();
    void OnShareWin();
    void FlyRewards() const;
    void Close(bool withAd);
};
