#pragma once

#include "ui/dialogs/NGameDialogBase.h"

class NCountdownLabel;
class NStoryRole;
class ScrollView;
class Text;

// What the pages of all festivals have: its name and time, who presents it, and the ways into its rooms, its offers and
// the next level. FESTIVAL_UI of its row names the template.
class FestivalPage : public NGameDialogBase {
    DESCRIBED(FestivalPage, NGameDialogBase)

public:
    static Ref<NGameDialogBase> ShowCurrent();  // the page of the running festival

protected:
    std::string _festivalId;  // "": the running one
    Ref<SceneObject> StartGameNormalButton, StartGameFinishButton, SalePackNormalButton, SalePackFinishShow;

    void Fill(const std::string& festivalId);
    std::string CurrencyName() const;
    virtual void OnClickSalePackage();
    virtual void OnClickStartGame();
    virtual void EnterRoom(int roomId);
    void OnClose() override;
    bool LetsTipsPop() const override { return true; }

private:
    Ref<Text> TextTitle, TextDescription, StartGameEntryTitle, StartGameEntryDescription;
    Ref<NCountdownLabel> TextCountdown;
    Ref<NStoryRole> StoryRole;
    std::string sound;  // when it opens

    void OnClickExtraGift();
    void OnClickFestivalGift();
    void OnClickEnterRoom();
};

// Shades the ends of a list beyond which there is more.
class ScrollFades : public NComponentBase {
    DESCRIBED(ScrollFades, NComponentBase)

private:
    Ref<ScrollView> Scroller;
    Ref<SceneObject> FadeTop, FadeBottom;
    void OnUpdate() override;
};
