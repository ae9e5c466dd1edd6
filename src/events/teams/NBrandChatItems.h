#pragma once

#include "events/teams/BrandViews.h"
#include "events/teams/NBrandLogic.h"

class NSimpleRewardBubble;
class Slider;

// A message as the chat shows it.
struct BrandChatDisplayInfo {
    NBrandLogic::NBrandChatType msgType{};
    NBrandChatInfo chatInfo;
};

// The base of what shows a message. Rows are used again for other ones.
class NBrandChatItemBase : public NComponentBase {
    DESCRIBED(NBrandChatItemBase, NComponentBase)

public:
    virtual void SetData(const BrandChatDisplayInfo& message);

protected:
    const NBrandChatInfo& Message() const { return _chatInfo; }
    std::string WriterName() const { return _name; }

private:
    Ref<BrandMemberFace> face;
    Ref<Text> txtContent;
    NBrandChatInfo _chatInfo;
    std::string _name;
};

// What a member has written. Words of others can be hidden.
class NBrandChatItem : public NBrandChatItemBase {
    DESCRIBED(NBrandChatItem, NBrandChatItemBase)

public:
    void SetData(const BrandChatDisplayInfo& message) override;

private:
    Ref<Text> txtTime;
    Ref<SceneObject> goDeleteButton;  // none on the player's own

    void OnUpdate() override;
    void OnShowDelete();
    void OnDelete();
};

// Somebody asks for hearts.
class NBrandChatItemSupport : public NBrandChatItemBase {
    DESCRIBED(NBrandChatItemSupport, NBrandChatItemBase)

public:
    void SetData(const BrandChatDisplayInfo& message) override;

private:
    Ref<Slider> progressBar;
    Ref<Text> txtTitle, txtHelpNum;
    Ref<SceneObject> btnHelp, btnHelpGray;  // of others; of the player, the first tells about it
    Ref<NSimpleRewardBubble> goTips;        // of the player: how many he can get
    NBrandChatSupportInfo _request;

    void ShowProgress(int progress, bool isHelped);
    void OnUpdate() override;
    void OnHelp();
    void OnTips();
};

// A present from a member who has bought the season pass. Some of the team may take it.
class NBrandChatItemBattlePass : public NBrandChatItemBase {
    DESCRIBED(NBrandChatItemBattlePass, NBrandChatItemBase)

public:
    void SetData(const BrandChatDisplayInfo& message) override;

private:
    Ref<Text> txtDesc, txtItem, txtRewardNum;
    Ref<SceneObject> reward, claim;
    Ref<Image> imgBg, payIcon;  // each season may have its own
    bool _claiming = false;

    void RefreshReward();
    void OnClaim();
    void OnRefused(ServerErrCode code);
};
