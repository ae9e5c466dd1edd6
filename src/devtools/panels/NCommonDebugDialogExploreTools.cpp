/*
 * Adds buttons and fields to the shared panel that change the player's explore data directly:
 * progress, energy, score, quests and lessons. The fields write into one Numbers object, and the
 * buttons that need a number read it when tapped, so typing comes before tapping. Most tools land
 * in GroupExplore. The user data is looked up anew through User and Way on each use, and must
 * exist by the time a button is tapped.
 */
#include "devtools/panels/NCommonDebugDialogExploreTools.h"

#include "devtools/panels/NCommonDebugDialog.h"
#include "engine/device/Settings.h"
#include "events/explore/map/MapExploreEvents.h"
#include "events/explore/map/NMapExploreEventHelper.h"
#include "events/explore/map/NMapExploreHelper.h"
#include "events/explore/map/NMapExploreScoreLogic.h"
#include "home/story/IntroGroup.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"
#include "userdata/explore/NMapExploreEventData.h"
#include "userdata/explore/NMapExploreQuestData.h"
#include "userdata/explore/NMapExploreScoreData.h"

using Group = NCommonDebugDialog::ItemGroup;

static NUserData& User() { return *NGameRuntime::UserData(); }
static NMapExploreData& Way() { return User().MapExploreData(); }

// What was typed into the fields.
struct Numbers {
    int mapNodeId = 1, score = 0, nodeId = 0, questId = 0, textureFormat = 0;
};

static void ResetRun() {
    // All three stores are emptied before the progress is worked out, so that the event carries
    // the figures of the fresh run. PassedPercent returns whether all is passed and fills percent
    // through its argument.
    Way().ResetData(NMapExploreEventHelper::EventData().EventId());
    User().MapExploreQuestData().DebugClear();
    User().MapExploreScoreData().DebugClear();
    float percent = 0;
    const bool allPassed = NMapExploreHelper::PassedPercent(percent);
    NEventManager::Instance()->Send(EventMapExploreProgressChanged::Create(allPassed, percent));
}

static void SetEnergy(int energy) {
    // Takes off whatever there is and then adds the target: from 80, SetEnergy(50) removes 80 and
    // adds 50. For 0 the first step is enough.
    Way().DecreaseEnergy(Way().CurrentEnergy());
    if (energy > 0) Way().IncreaseEnergy(energy, false);
}

static void ForgetLessons() {
    for (const int group : {59, 60, 1055}) User().RemovePassedFTE(group);
    // One notice after the loop covers all three groups.
    User().NotifyDataChange();
}

void DebugTools::NCommonDebugDialogExploreTools::AddTools(NCommonDebugDialog& dialog) {
    // Held by shared pointer because the callbacks live on in the dialog after this function
    // returns. The helpers below capture by reference and may be used only during this call.
    const auto numbers = std::make_shared<Numbers>();
    const auto button = [&](
                            const char* text, std::function<void()> action = [] {}, Group group = Group::GroupExplore) {
        dialog.AddButton(text, std::move(action), group);
    };
    const auto input = [&](const char* name, const char* value, int Numbers::*number, int otherwise = 0) {
        const auto store = [numbers, number, otherwise](const std::string& text) {
            // The member pointer picks which number the field fills. Text that is no number stores
            // the fallback: "abc" gives 1 for MapNodeId, and 0 for score.
            if (!ParseNumber(text, (*numbers).*number)) (*numbers).*number = otherwise;
        };
        dialog.AddInputField(store, name, ContentType::Standard, Group::GroupExplore, value);
    };
    // Two buttons share this. They sit under the None tab, while the field that sets the number is
    // in GroupExplore.
    const auto tellFormat = [numbers] {
        NMapExploreHelper::Log(
            Format("texture format {0}: this device decodes all pictures alike", numbers->textureFormat));
    };

    button("log data");
    button("重置基础数据");
    button("重置活动数据", ResetRun);
    // A caption for the field after it; the default action does nothing.
    button("后面的输入是:\nMapNodeId");
    input("MapNodeId", "1", &Numbers::mapNodeId, 1);
    button("清理进度");
    button("强制设置主进度");
    button("尽可能完成支线");
    button("下一个节点进行完整还原操作");
    button("指定节点进行完整还原操作");
    button("清理进度宝\n箱领取标记", [] { Way().SetProgressChestId(0); });
    button("无限能量", [] { Way().IncreaseEnergy(9999, false); });
    button("能量50", [] { SetEnergy(50); });
    button("能量+10", [] { Way().IncreaseEnergy(10, false); });
    button("能量0", [] { SetEnergy(0); });
    button("ObtainableScore", [] { NMapExploreHelper::Log(NumberText(NMapExploreHelper::ObtainableScore())); });
    input("score", "", &Numbers::score);
    input("nodeId", "", &Numbers::nodeId);
    button("加积分", [numbers] { NMapExploreScoreLogic::AddScore(numbers->score, numbers->nodeId, {}); });
    button("清积分", [] { User().MapExploreScoreData().DebugClear(); });
    input("questId", "", &Numbers::questId);
    button("设置任务进度", [numbers] { User().MapExploreQuestData().DebugSetProgress(numbers->questId); });
    button("重置任务", [] { User().MapExploreQuestData().DebugClear(); });
    button("重置地图引导", ForgetLessons);
    input("textureFormat", "1", &Numbers::textureFormat);
    button("textureFormat", tellFormat, Group::None);
    button("textureFormatA", tellFormat, Group::None);
    button("清理满能量弹出记录", [] {
        Settings::Delete("Main_Map_Energy_Complete_Dialog_Pop");
        Settings::Flush();
    });
}

void DebugTools::NCommonDebugDialogExploreTools::LogMapExploreProgress() {
    NMapExploreHelper::Log(User().MapExploreData().ToJson().Print());
}
