#pragma once

#include "userdata/UserRecord.h"

// How the player shows himself: the pictures and frames that he owns, and the ones chosen.
class NProfileData : public UserRecord {
    DESCRIBED(NProfileData, UserRecord)

public:
    static constexpr const char *FacebookType = "facebook", *NormalType = "normal", *FestivalType = "festival",
                                *BattlepassType = "battle_pass";

    explicit NProfileData(NUserData& userData);
    bool FromJson(const JsonNode& json) override;

    // What the tables give to everybody becomes the player's.
    void CheckOwnedIcon();
    void CheckOwnedFrame();

    // Pictures
    int iconId() const { return _iconId; }  // the chosen one
    void SetIconId(int id) { Store(_iconId, id); }
    int defalutIconId() const { return _defalutIconId; }
    int facebookIconId() const { return _facebookIconId; }  // stands for the picture of the social account
    std::string fbIconPath;                                 // where that one is; comes with each log-in
    bool AddOwnedIcon(int id);                              // false when the player has it
    bool IsCollectedAvatar(int id) const { return Contains(_ownedIconIdList, id); }
    bool IsNewAvatar(int id) const { return Contains(_newLockedIconIdList, id); }
    bool HasNewAvatar() const { return !_newLockedIconIdList.empty(); }
    const std::vector<int>& ownedIconIdList() const { return _ownedIconIdList; }
    const std::vector<int>& newLockedIconIdList() const { return _newLockedIconIdList; }
    // Whoever replaces a list marks the save if it is worth it.
    void SetNewLockedIconIdList(std::vector<int> ids) { _newLockedIconIdList = std::move(ids); }

    // Frames around them
    int FrameId() const { return _frameId; }
    void SetFrameId(int id) { Store(_frameId, id); }
    int DefaultFrameId() const { return _defaultFrameId; }
    bool AddFrame(int id);    // false when the player has it, or there is no such frame
    bool VisitFrame(int id);  // the player looks at it; false when it was not new
    bool IsCollectedFrame(int id) const { return Contains(_ownFrameList, id); }
    bool IsNewFrame(int id) const { return Contains(_newFrameList, id); }
    bool HasNewFrame() const { return !_newFrameList.empty(); }
    const std::vector<int>& OwnFrameLis() const { return _ownFrameList; }
    const std::vector<int>& NewFrameList() const { return _newFrameList; }

    bool ifProfileDataSetted() const { return _IfProfileDataSetted; }  // the player has set up his profile
    void SetIfProfileDataSetted(bool isSet) { Store(_IfProfileDataSetted, isSet); }
    bool ifProfilDataEverOpend() const { return _ifProfilDataEverOpend; }
    void SetIfProfilDataEverOpend(bool wasOpened) { Store(_ifProfilDataEverOpend, wasOpened); }

private:
    std::vector<int> _ownedIconIdList;
    std::vector<int> _ownFrameList;
    std::vector<int> _newFrameList;         // not looked at yet
    std::vector<int> _newLockedIconIdList;  // gained since the dialog was open
    int _iconId = 0;
    int _frameId = 0;
    bool _IfProfileDataSetted = false;
    bool _ifProfilDataEverOpend = false;

    int _defalutIconId = 0, _facebookIconId = 0, _defaultFrameId = 0;
};
