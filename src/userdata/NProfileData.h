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

    int iconId() const { return _iconId; }  // the chosen picture
    int defalutIconId() const { return _defalutIconId; }
    int facebookIconId() const { return _facebookIconId; }  // stands for the picture of the social account
    int DefaultFrameId() const { return _defaultFrameId; }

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
