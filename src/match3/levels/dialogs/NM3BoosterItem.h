#pragma once

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Button;
class Image;
class Text;

// A booster that the player can take along into a level: how many he has, whether he has chosen it, and a lock until it
// opens. It keeps itself up to date.
class NM3BoosterItem : public NComponentBase {
    DESCRIBED(NM3BoosterItem, NComponentBase)

public:
    void UpdateUI(TableRow<NTableBooster> row);
    const TableRow<NTableBooster>& Booster() const { return booster; }
    SceneObject& ButtonObject() const;
    bool IsUnlimited() const { return boosterUnlimitedByTime || boosterUnlimitedInLevel; }
    void Play(const char* clip);

    bool selected = false;  // it is placed on the board when the level starts

private:
    Ref<Button> button;
    Ref<Image> icon;
    Ref<SceneObject> choose, locked;
    Ref<Text> num;
    Ref<SceneObject> numBg, buy, tick;
    Ref<Text> unlimitedTime;
    Ref<SceneObject> unlimitedIcon, unlimitedTimeBg;

    TableRow<NTableBooster> booster;
    bool boosterUnlimitedByTime = false, boosterUnlimitedInLevel = false;

    void OnStart() override;
    void Refresh();
    void UpdateUIs();
    void DoAnimation(float duration);
};
