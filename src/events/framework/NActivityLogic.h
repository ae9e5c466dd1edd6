#pragma once

#include <string>
#include <vector>

#include "core/bus/NLogicBase.h"
#include "core/records/OrderedMap.h"
#include "events/framework/NActivityHelper.h"

class LoopedCallback;
struct PopEnterOrExitCondition;
struct RefreshActivityState;

// The scheduler of the timed events: works out every second where each of them stands, announces what begins and ends,
// and sees that the art of those that run is opened. NActivityHelper tells what it has found.
class NActivityLogic : public NLogicBase {
    DESCRIBED(NActivityLogic, NLogicBase)

public:
    static NActivityState checkActivityState(const NTableEvent::Entry& event);  // at this moment
    bool UpdateEverySecond();

private:
    struct Change {
        int eventId;
        NActivityState state;
    };

    void registerEvents() override;
    void InitActivityData();
    void UpdateBundle(const NTableEvent::Entry& event, NActivityState state);
    template <class T>
    void Announce(const std::vector<Change>& changes);
    void AnnounceRunning(bool (*isWanted)(const NTableEvent::Entry& event, int value), int value);

    void OnQuestion(const RefreshActivityState& event);
    void LoadManually(const std::string& bundleName);
    void OnStoryEnd(const std::string& storyId);
    void OnPopups(const PopEnterOrExitCondition& event);

    OrderedMap<int, DateTime> runStarts;  // of the runs that go on, by event
    Ref<LoopedCallback> _updateCallback;
};
