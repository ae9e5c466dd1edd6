#pragma once

#include "core/bus/NComponentBase.h"
#include "core/time/DateTime.h"

class InitTask;
class NMainLoginDialog;

// Takes the game from the first frame of its scene to the end of the loading screen: it loads tables, texts, settings
// and the save, and makes the logic modules, which wake together at the end. All of it goes in small steps, a frame
// each, so that the loading screen moves. The log-in and the home follow, with the events that the loading screen
// sends.
class StartUp : public NComponentBase {
    DESCRIBED(StartUp, NComponentBase)

private:
    static constexpr int LogicTaskSegment = 8;  // modules made in one step
    static constexpr const char* KEY_GDPR_AGREED = "ngr.gdpr.agreed";

    const char* _stage = "not_started";  // as analytics know it
    bool _startLoading = false;
    DateTime _startTime, _lastTimeSendLoadingBi;
    Ref<NMainLoginDialog> _loginDialog;  // none in scenes for developers

    void OnWake() override;
    void OnStart() override { StartRoutine(Start()); }
    void OnUpdate() override;

    Routine Start();
    Routine WarmUpShaders();
    void StartServices();
    static void ChooseABTestGroup();
    void CreateLoginDialog();
    static int TryToReadLocalLevel();
    void AddTasks(int savedLevel);
    Routine CheckResourcesCo(const InitTask& task);
    static void LoadPackage(InitTask& task);
    void LoadRoom(InitTask& task);
    static void AddLogicTasks();
    static void TellConsent();
    Routine LoadingFinishCo();

    int SecondsSinceStart() const;
    void SendProgress();
};
