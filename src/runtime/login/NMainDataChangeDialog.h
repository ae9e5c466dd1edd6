#pragma once

#include "runtime/NAccountManager.h"
#include "runtime/login/DataChoice.h"
#include "ui/dialogs/NGameDialogBase.h"

class SaveSummary;
class Text;

// Two devices have played on with one account, and the player takes one of the two saves. Until he has, the log-in
// waits: there is no other way out of this dialog. The save that he has chosen comes forward and he is asked again; if
// he says no, both are there as before.
class NMainDataChangeDialog : public NGameDialogBase {
    DESCRIBED(NMainDataChangeDialog, NGameDialogBase)

public:
    void Init(NUserData& localData, NUserData& serverData);

private:
    Ref<SaveSummary> local, server;
    Ref<Text> txtBtnLocal, txtBtnSvr;
    Ref<SceneObject> txtTitleWaitToChoose, txtTitleWaitForConfirm;  // one of them is shown
    bool _localChosen = false, _svrChosen = false;
    bool _animationing = false;  // one of its clips is playing: nothing else is answered
    NUserData *_localData = nullptr, *_serverData = nullptr;
    std::unique_ptr<DataChoice> _stat;

    void OnStart() override { NAccountManager::Instance().BeginDataChoosing(this); }
    void OnBackKey() override {}
    void OnClose() override;
    void OnChooseLocal() { Choose(true); }
    void OnChooseServer() { Choose(false); }
    void Choose(bool isLocal);
    void AskAgain(bool isLocal);
    void OnBackToChoose();
    void OnConfirmCallback(bool isLocal);
    bool WaitingForChoose() const { return !_localChosen && !_svrChosen; }
    void ShowState();
    void PlayAnim(const std::string& anmName, std::function<void()> callback = {});
};

// Asks whether the player really wants to go on with this save.
class NMainDataConfirmDialog : public NGameDialogBase {
    DESCRIBED(NMainDataConfirmDialog, NGameDialogBase)

public:
    // `cancelled` comes however the dialog ends without a yes.
    void Init(const NUserData& data, const std::string& question, std::function<void()> confirmed,
              std::function<void()> cancelled = {});

private:
    Ref<SaveSummary> save;
    Ref<Text> txtContent;
    std::function<void()> confirmHdl, cancelHdl;

    void OnStart() override { NAccountManager::Instance().BeginDataChoosing(this); }
    void OnDestroyed() override { OnCancel(); }
    void OnConfirm();
    void OnCancel();
};
