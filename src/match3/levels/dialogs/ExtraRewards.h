#pragma once

#include "core/bus/NComponentBase.h"
#include "match3/model/Vocabulary.h"
#include "tables/NTableManager.h"

class Image;
class Text;

// What a win would bring beyond the usual: more coins and gems in a hard level, and the currency of the festival that
// runs. Hidden when there is nothing of it.
class ExtraRewards : public NComponentBase {
    DESCRIBED(ExtraRewards, NComponentBase)

public:
    void Init(NGameMode mode, int difficulty, bool isCoinLevel);

private:
    Ref<Text> extraRewardTxt;
    Ref<SceneObject> coinGo, GemGo, festivalGo, EliteGo, MapExploreGo;
    Ref<Text> coinTxt, gemTxt, festivalTxt, EliteTxt, MapExploreTxt;
    Ref<Image> festivalImg, EliteIcon;
    Ref<Text> extraCurrencyHelp;  // from which level on there will be more of the currency

    bool ShowForHardness(NGameMode mode, int difficulty);
    bool ShowCurrency();
    bool ShowMapEnergy(NGameMode mode, int difficulty);
    void Announce(TableRow<NTableExtraCurrency> next);
};
