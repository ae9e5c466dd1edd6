#pragma once

#include "runtime/NAccountManager.h"
#include "runtime/login/DataChoice.h"
#include "ui/dialogs/NGameDialogBase.h"

class SaveSummary;
class Text;

// Two devices have played on with one account, and the player takes one of the two saves. Until he has, the log-in
// waits: there is no other way out of this dialog.
class NMainDataChangeDialog : public NGameDialogBase {
    DESCRIBED(NMainDataChangeDialog, NGameDialogBase)

public:
    void Init(NUserData& localData, NUserData& serverData);

private:
    Ref<SaveSummary> local, server;
    NUserData *_localData = nullptr, *_serverData = nullptr;
    std::unique_ptr<DataChoice> _stat;

    void OnStart() override { NAccountManager::Instance().BeginDataChoosing(this); }
    void OnBackKey() override {}
    void OnChooseLocal() { Choose(true); }
    void OnChooseServer() { Choose(false); }
    void Choose(bool isLocal);
    void OnConfirmCallback(bool isLocal);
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
