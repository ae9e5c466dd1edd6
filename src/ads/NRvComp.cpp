/*
 * Shows a button while a rewarded video of its type can be watched, and asks for that video on a
 * tap. Events, a timer and the tap itself lead to getAvailability, which weighs network and room,
 * and then to SetAvailability, which adds the owner's check and shows or hides rvGo. The result
 * stays in m_available, which the timer and OnClicked read.
 */
#include "ads/NRvComp.h"

#include "core/bus/Ask.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Button.h"
#include "engine/web/Network.h"
#include "home/main/ShownHome.h"
#include "home/rooms/RoomEvents.h"
#include "home/story/StoryEvents.h"
#include "ui/PromptEvents.h"
#include "userdata/UserDataProps.h"

DESCRIBE(NRvComp) {
    FIELD(rvType);
    FIELD(isInRoom);
    OPTIONAL_FIELD(rvGo);
    OPTIONAL_FIELD(button);
}

static bool HasNetwork() { return Network::Reachability() != NetworkReachability::None; }

void NRvComp::OnWake() {
    if (button) button->onClick.Add(Bind(this, [this] { OnClicked(); }));
    // Hidden until a first answer in OnStart, so that it does not flash up without a video.
    if (rvGo) rvGo->SetActive(false);
}

void NRvComp::OnStart() {
    // During a story, a button in a room starts out hidden. UpdateAllRoomUis or the end of
    // decorating clears this.
    m_allRoomUisHidden = isInRoom && IsStoryRunning();
    Listen<NGA_InformRvAvailability>(
        [this](const auto& event) { SetAvailability(getAvailability(event.availability.Get(rvType, false))); });
    Listen<NGA_NetworkReachabilityChanged>([this](const auto&) { CheckRvAvailability(); });
    Listen<UserDataProps::Level>([this](const auto&) { CheckRvAvailability(); });
    if (isInRoom) ListenInRoom();
    Send(NGA_PrepareRvForRvType::Create(rvType));
    CheckRvAvailability();

    static constexpr float secondsBetween = 5;  // it may become possible by itself
    NTimerManager::ScheduleTimedCallback(sceneObject(), secondsBetween, [this] {
        // While the button is shown, it is left to the events above to take it away.
        if (!m_available) CheckRvAvailability();
        return false;
    });
}

void NRvComp::ListenInRoom() {
    // Two flags, because UpdateAllRoomUis clears only m_allRoomUisHidden: during decoration,
    // isDecorateMode still keeps the button away.
    const auto set = [this](bool isDecorating) {
        isDecorateMode = m_allRoomUisHidden = isDecorating;
        CheckRvAvailability();
    };
    Listen<EnterRoomDecorationMode>([set](const auto&) { set(true); });
    Listen<ExitRoomDecorationMode>([set](const auto&) { set(false); });
    Listen<UpdateAllRoomUis>([this](const auto& event) {
        if (!event.needAction) return;
        m_allRoomUisHidden = false;
        CheckRvAvailability();
    });
}

void NRvComp::CheckRvAvailability() { SetAvailability(getAvailability(IsTrue<NGA_CheckRvAvailability>(rvType))); }

bool NRvComp::getAvailability(bool rvAvailable) const {
    if (!rvAvailable || !HasNetwork()) return false;
    return !isInRoom || (!m_allRoomUisHidden && !isDecorateMode && ShownHome::Get().isOwn);
}

void NRvComp::SetAvailability(bool isAvailable) {
    m_available = isAvailable && (!outerLogicCheck || outerLogicCheck());
    if (rvGo) rvGo->SetActive(m_available);
}

void NRvComp::OnClicked() {
    // The last answer may be old, so it is asked for again. Without a network the player is told
    // why; for other reasons the tap does nothing.
    CheckRvAvailability();
    if (!HasNetwork()) return Send(PromptShowTip::Create("TID_UI_NET_ERROR"));
    if (m_available) Send(NGA_TryShowRv::Create(rvType, GetExtra()));
}
