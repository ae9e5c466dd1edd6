#pragma once

#include "core/bus/NComponentBase.h"
#include "core/records/OrderedMap.h"
#include "match3/levels/LevelEvents.h"
#include "tables/NTableManager.h"

class Image;
class NSimpleRewardItem;
struct DebugWidgets;
class Slider;
class Text;

// Reminds a player who wants to give a level up of what a running event would lose, once. It stands in the dialog in
// place of the usual words, from the template that the event's row names.
class Reprompt : public NComponentBase {
    DESCRIBED(Reprompt, NComponentBase)

public:
    // Hidden, beside `usual`. None when there is nothing to lose.
    // Developers can ask for that of one row of the table, whatever is lost.
    static Ref<Reprompt> Factory(const NEraseRuntimeData& play, SceneObject& usual, int confirmId = -1);
    static void SendPlayPopBi(const NEraseRuntimeData& play, const Ref<Reprompt>& reprompt, const std::string& step);
    bool DoReprompt();   // false when it was shown before
    bool IsNew() const;  // it came just now, and a quick second tap was meant for what stood there
    void BuildDebugDialogTool(DebugWidgets& debugDialog);  // fields for the values that it shows

protected:
    virtual void OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) = 0;
    int Shown(const char* name, int value);  // instead of it what a developer has chosen

private:
    bool _isDebugMode = false;
    OrderedMap<std::string, int> debugValues;
    std::function<void()> DebugRefresh;

    Ref<SceneObject> usual;
    double shownAt = -1;
};

// How much was collected.
class OtherEventReprompt : public Reprompt {
    DESCRIBED(OtherEventReprompt, Reprompt)

private:
    Ref<Image> icon;
    Ref<Text> count;

    void OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) override;
};

// A winning streak that ends, or falls back to an earlier step.
class ConstantWinReprompt : public Reprompt {
    DESCRIBED(ConstantWinReprompt, Reprompt)

private:
    Ref<SceneObject> status1Root, status2Root;  // one or the other
    Ref<Image> constWinStatus, constWinStatusFrom, constWinStatusTo;
    std::vector<std::string> rankImages;  // by step

    void OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) override;
    const std::string& PictureOf(int step) const;
};

// The level of the battle pass that a win would reach, or the points that the next try no longer brings.
class BattlePassReprompt : public Reprompt {
    DESCRIBED(BattlePassReprompt, Reprompt)

private:
    Ref<Text> txtDesc;
    Ref<SceneObject> status1Root, status2Root;  // one or the other
    Ref<Slider> slrStatus1Progress;
    Ref<Text> txtStatus1Progress;
    Ref<NSimpleRewardItem> itemInfo;
    Ref<Image> chestInfo;  // of several rewards
    Ref<Image> icon;
    Ref<Text> status2From, status2To;

    void OnInit(const NEraseRuntimeData& play, TableRow<NTableEvent> event) override;
    void ShowReward(int passLevel);
};
