#pragma once

#include "core/bus/NComponentBase.h"
#include "tables/NTableManager.h"

class Canvas;
class Image;
class NIntroMask;
class NM3BoosterBtn;
class RectTransform;
class Text;

// What lessons of the tutorial point at: a tool, or one of its two kinds.
ENUM(BoosterPositionType, MAIN, SUB_1, SUB_2)
struct BoosterHightlightCfg {
    RECORD(BoosterHightlightCfg)
    std::string boosterName;
    BoosterPositionType type = BoosterPositionType::MAIN;
    std::vector<std::string> introSteps;
};

// Tells what the armed tool does.
class NM3BoosterGuidPage : public NComponentBase {
    DESCRIBED(NM3BoosterGuidPage, NComponentBase)

public:
    void Init(TableRow<NTableBooster> entry);

private:
    Ref<Text> boosterName, boosterDesc;
    Ref<Image> icon;
};

// The tools beside the board. While one is armed, all but the board is dark, and a tap there puts the tool back.
class BoosterBar : public NComponentBase {
    DESCRIBED(BoosterBar, NComponentBase)

public:
    void InitBooster(bool isEditor);
    void FinishBooster(const std::string& boosterId, bool success);  // it was used on the board, or could not be
    void OnMask();                                                   // the player puts the armed one back

    // --- The tools call ---------------------------------------------------------------------------------------------
    std::string boosterId;  // of the tool that is armed or shows its kinds
    void SetBoosterMask();  // the board takes touches
    void SetExpandMask();   // only the tool does
    void SetMaskDisable();
    void StopAnimationOfNotHightBooster(const std::string& id);
    void CleanBoostersHint();
    void SetBoosterGuidPage(TableRow<NTableBooster> entry, bool enable);

private:
    Ref<SceneObject> boosterGrid;
    Ref<NM3BoosterBtn> boosterTemplate;
    Ref<Canvas> canvas;  // of the whole screen around the board
    Ref<NIntroMask> mask;
    Ref<RectTransform> maskArea;
    Ref<NM3BoosterGuidPage> guidPage;
    std::vector<BoosterHightlightCfg> introHighlights;

    std::vector<Ref<NM3BoosterBtn>> boosterBtnList;  // as they stand

    void BindLessons(NM3BoosterBtn& button) const;
    Ref<NM3BoosterBtn> GetBoosterBtnById(const std::string& id) const;
    void ShowMask(Ref<RectTransform> area);
};
