#pragma once

#include "ui/language/NLocalizeLabel.h"

class NEraseRuntimeData;
class Text;

// The ribbon of a level's dialog, whose colour tells how hard the level is. Every piece LevelWindow has one.
class LevelTitle : public NComponentBase {
    DESCRIBED(LevelTitle, NComponentBase)

public:
    template <class... Values>
    void Show(int hardness, std::string_view text, const Values&... values) {  // 0 to 2; others count as 0
        NLocalizeLabel::SetText(Choose(hardness), text, values...);
    }
    static int HardnessOf(const NEraseRuntimeData& play);  // old levels and stages of events count as 0
    static Color WordColor(int hardness);                  // of the words that go with it

private:
    Ref<SceneObject> normalLevelGo, hardLevelGo, superHardLevelGo;
    Ref<Text> normalLevelTitle, hardLevelTitle, superHardLevelTitle, hardTitle, superHardTitle;

    Ref<Component> Choose(int hardness);
};
