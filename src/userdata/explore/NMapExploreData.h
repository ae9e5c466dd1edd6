#pragma once

#include <optional>

#include "engine/base/Found.h"
#include "engine/base/Listeners.h"
#include "userdata/UserRecord.h"

class MapNodeEntryEx;

// How far the player has come on the explored map, and the energy with which he goes on.
//
// The way is kept by lines: of each line that he has entered the furthest place he has passed. While things happen at a
// place, a working copy of the lines changes; it replaces them when all is done. Whoever quits in the middle finds the
// old lines and the place that was under way, which then happens once more, without the jobs that were done.
class NMapExploreData : public UserRecord {
    DESCRIBED(NMapExploreData, UserRecord)

public:
    // Flags.
    struct NodeStatus {
        static constexpr int Unavailable = 0, NewActive = 1, Running = 2, Newest = 4, AllDone = 1024;
    };

    class Node {
    public:
        RECORD(Node)
        Node() = default;
        Node(int mapNodeId, int status) : _mapNodeId(mapNodeId), _status(status) {}

        int MapNodeId() const { return _mapNodeId; }
        int Status() const { return _status; }
        void SetStatus(int status) { _status = status; }
        bool IsUnavailable() const { return _status == NodeStatus::Unavailable; }
        bool IsNewActive() const { return _status & NodeStatus::NewActive; }
        bool IsRunning() const { return _status & NodeStatus::Running; }
        bool IsAllDone() const { return _status & NodeStatus::AllDone; }
        bool IsNewestAllDone() const {
            return IsAllDone() && (_status & NodeStatus::Newest);
        }  // the player stands there
        bool IsFinishCred(std::string_view cred) const { return Contains(_cred, cred); }
        Found<const MapNodeEntryEx> GetCfg() const;

    private:
        friend NMapExploreData;
        int _mapNodeId = 0;
        int _status = NodeStatus::Unavailable;
        std::vector<std::string> _cred;  // the jobs that are done there
    };
    using Lines = std::vector<Node>;

    using UserRecord::UserRecord;

    bool FromJson(const JsonNode& json) override;
    void ResetData(int eventId);  // a new run

    // --- Energy ---------------------------------------------------------------------------------------------------
    Listeners<> OnMapEnergyChanged;
    int CurrentEnergy() const { return _mapEnergy; }
    int MaxEnergy() const;  // what comes back by itself stops there
    int InitEnergy() const;
    int TotalAddEnergy() const { return _totalAddEnergy; }  // in this run
    bool IsEnergyFull() const { return _mapEnergy >= MaxEnergy(); }
    void IncreaseEnergy(int delta, bool fromCd);  // `fromCd`: it came back by itself
    void DecreaseEnergy(int delta);
    long long CdStart() const { return _cdStart; }  // local stable time from which it comes back; below 1: it does not
    void SetCdStart(long long time) { Store(_cdStart, time); }
    int GetEnergyRecoveryFullCountDown() const;  // seconds until the next point

    // --- The way --------------------------------------------------------------------------------------------------
    const Lines& AllNodeLines() const { return _useRunning && _running.IsRunning() ? _activating : _progress; }
    Found<const Node> QueryNodeLineByTag(std::string_view tag, bool isExpected) const;
    Found<const Node> QueryNodeLineByMapNodeId(int mapNodeId) const;
    Found<const Node> QueryWhereThePlayerStays(std::string_view defaultTag) const;
    // The place as it stands now; nothing when its line was not entered.
    std::optional<Node> QueryNodeStatus(int mapNodeId) const;

    // --- A place under way ----------------------------------------------------------------------------------------
    void BeginRunning(int mapNodeId);
    void RestoreActivating();  // the saved place happens once more
    Found<const Node> TryGetRunning() const { return _running.IsRunning() ? &_running : nullptr; }
    void FinishInteractJob(std::string_view cred);
    // The place is passed; `actives` are those that can be reached now. False when it was passed before.
    bool ActivateNode(int mapNodeId, Lines& actives);
    bool AllDone(int mapNodeId);  // the working copy counts from now on
    void CancelRunning();
    bool UseRunning() const { return _useRunning; }
    void SetUseRunning(bool useRunning) { _useRunning = useRunning; }  // whether questions are about the working copy

    // --- The chest at the end -------------------------------------------------------------------------------------
    bool ProgressChestIdDone() const { return _progressChestId > 0; }
    void SetProgressChestId(int chestId) { Store(_progressChestId, chestId); }

private:
    void NewNodeProgressRecord();
    void EndRunning() { Store(_running, Node()); }

    int _eventId = 0;
    int _mapEnergy = 0;
    long long _cdStart = 0;
    int _totalAddEnergy = 0;
    int _progressChestId = 0;  // once it is taken
    Lines _progress;
    Node _running;

    Lines _activating;  // the working copy
    bool _useRunning = false;
};
