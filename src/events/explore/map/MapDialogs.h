#pragma once

#include <vector>

#include "events/explore/map/NMapExploreEventLogic.h"
#include "events/framework/EventPart.h"
#include "events/framework/NBaseEventStartDialog.h"
#include "events/framework/NEventButtonOTA.h"
#include "userdata/Payout.h"

class Image;
class Text;

// The way to the map: Nodes/Button-MapExplore.xml. Marked while no more lanterns come back by themselves.
class NButtonMapExplore : public EventPart<NMapExploreEventLogic, NEventButtonOTA> {
    DESCRIBED(NButtonMapExplore, NEventButtonOTA)

private:
    Ref<SceneObject> RedMark;
    void OnStart() override;
    bool ShouldShowButton() const override;
    void UpdateOtherUI() override;
    void OnClick();
};

// A new map, with its first chapter. It leads there.
class NMapExploreOpenDialog : public EventPart<NMapExploreEventLogic, NBaseEventStartDialog> {
    DESCRIBED(NMapExploreOpenDialog, NBaseEventStartDialog)

private:
    Ref<Text> title, TxtChapterNum, TxtChapterTitle, TxtDesc;
    Ref<Image> ImgExplore;
    void OnStart() override;
    void OnGo();
};

// The lanterns suffice for the rest of the map.
class NMainMapEnergyCompleteDialog : public NGameDialogBase {
    DESCRIBED(NMainMapEnergyCompleteDialog, NGameDialogBase)

private:
    Ref<Text> BtnGo;
    void OnStart() override;
    void OnGo();
};

// The run is over, or the player has been everywhere.
class NMapExploreEndDialog : public EventPart<NMapExploreEventLogic, NGameDialogBase> {
    DESCRIBED(NMapExploreEndDialog, NGameDialogBase)

private:
    Ref<Text> title, text;
    Ref<Image> scene;
    void OnStart() override;
    void OnClose() override;
};

class NMapEnergyPackItem : public NComponentBase {
    DESCRIBED(NMapEnergyPackItem, NComponentBase)

public:
    void Init(int buyNum, int gemNum);

private:
    Ref<Text> TxtNum, TxtGem;
    int num = 0, gems = 0;
    void OnBuy();
};

// Lanterns for gems. Who wants none goes on with the next level.
class NMapBuyEnergyDialog : public EventPart<NMapExploreEventLogic, NGameDialogBase> {
    DESCRIBED(NMapBuyEnergyDialog, NGameDialogBase)

public:
    void Buy(int buyNum, int gemNum);

private:
    std::vector<Ref<NMapEnergyPackItem>> PackItems;
    bool hasBought = false;
    void OnStart() override;
    void OnPlay();
};

class NMapBuyEnergySuccessDialog : public NGameDialogBase {
    DESCRIBED(NMapBuyEnergySuccessDialog, NGameDialogBase)

public:
    void Init(Payout bought);

private:
    Ref<Text> TxtNum;
    Ref<SceneObject> lantern;
    Payout lanterns;
    void OnClose() override;
};

class NMapExploreHelpDialog : public EventPart<NMapExploreEventLogic, NGameDialogBase> {
    DESCRIBED(NMapExploreHelpDialog, NGameDialogBase)

private:
    Ref<Text> TxtTile;
    void OnStart() override;
};
