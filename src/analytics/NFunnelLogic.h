#pragma once

#include <string>
#include <string_view>

#include "core/bus/NLogicBase.h"
#include "engine/base/Json.h"

struct EraseGameFinish;
struct FteEnd;
struct FteStart;
struct FteStepFinishBi;
struct StoryContentFinishBi;
class NUserAnalysisData;

// How far new players come: each step is told once in the life of an installation, with a running number. Also on
// which days they come back, and which levels they win.
class NFunnelLogic : public NLogicBase {
    DESCRIBED(NFunnelLogic, NLogicBase)

public:
    static void appLaunch() { LogFunnel("app_launch"); }
    static void startLoad() { LogFunnel("start_loading"); }
    static void completeLoading() { LogFunnel("complete_loading"); }
    static void LogFunnel(std::string_view step, const JsonNode& more = JsonNode::Object());

    void OnPause(bool) override { CountLaunchDay(); }

private:
    void registerEvents() override;
    static void OnFteStart(const FteStart& event);
    static void OnFteEnd(const FteEnd& event);
    static void OnFteStepFinish(const FteStepFinishBi& event);
    static void OnStoryContentFinish(const StoryContentFinishBi& event);
    static void OnGameFinish(const EraseGameFinish& event);
    static void CountLaunchDay();
    static void ReportStreak(const NUserAnalysisData& days);
};
