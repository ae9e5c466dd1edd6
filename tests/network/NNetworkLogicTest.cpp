/*
 * Drives the network logic inside an empty scene and checks what the player gets to see: the
 * notice of an unstable connection and the waiting dialog. Connection states go in through
 * NGameNetwork's message handler, and come out both as events noted in order and as active objects
 * below the UI manager. Requests to wait go through the logic's handler, while the environment is
 * changed by events in between. Every look at the screen is a count over the object tree, so a
 * dialog opened twice would show up as 2.
 */
#include "engine/assets/Assets.h"
#include "engine/template/Template.h"
#include "network/NNetworkLogic.h"
#include "network/ServerTest.h"
#include "ui/dialogs/NUIManager.h"
#include "ui/widgets/NMainWaitingDialog.h"

namespace {

struct NetworkLogic : PlayerTest {
    NetworkLogic() {
        Assets::UseGame();
        Template::Instantiate("Scenes/Empty");
        logic = NGameRuntime::Instance()->AddLogicInactive(NNetworkLogic::StaticClass()).As<NNetworkLogic>();
        logic->sceneObject().SetActive(true);
        Note<NetworkSensitive>([](const auto& event) { return event.isStable ? "good" : "bad"; });
    }
    // Walks the whole tree and counts matching objects by their own active flag. A match below an
    // inactive parent still counts, since the walk doesn't stop there.
    static int Shown(std::string_view name, const SceneObject& below = NUIManager::Instance()->sceneObject()) {
        int count = below.name.starts_with(name) && below.IsActiveSelf();
        for (int i = 0; i < below.ChildCount(); ++i) count += Shown(name, below.Child(i));
        return count;
    }
    Ref<NNetworkLogic> logic;
};

}  // namespace

TEST_F(NetworkLogic, TellsThatTheConnectionIsBadUntilItIsGood) {
    const auto say = [](bool isStable) { NGameNetwork::Instance()->HandleMessage(NetworkStateSensitive{isStable}); };
    say(true);
    // A good state with no bad one before it is no news and raises no event.
    EXPECT_EQ(Seen(), "");
    say(false);
    // The second bad state is passed on as an event too, but must not open a second notice.
    say(false);
    EXPECT_EQ(Seen(), "bad bad ");
    EXPECT_EQ(Shown("Network_Unstable"), 1);
    say(true);
    EXPECT_EQ(Seen(), "good ");
    EXPECT_EQ(Shown("Network_Unstable"), 0);
}

TEST_F(NetworkLogic, TheSpinnerTurnsAsLongAsSomebodyWaits) {
    logic->Handler().ShowWaiting(true);
    logic->Handler().ShowWaiting(true);
    Send(NetworkSetEnv::Create(NetworkEnv::IN_GAMING));
    logic->Handler().ShowWaiting(true);
    EXPECT_EQ(Shown("Main_Waiting_Dialog"), 1);
    logic->Handler().ShowWaiting(false);
    EXPECT_EQ(Shown("Main_Waiting_Dialog"), 1);
    // A number cast to the type is kept as it is. Three requests to show and two to hide end
    // without a dialog, so requests aren't simply added up across changes of environment.
    Send(NetworkSetEnv::Create(static_cast<NetworkEnv>(9)));
    EXPECT_EQ(logic->Env(), static_cast<NetworkEnv>(9));
    logic->Handler().ShowWaiting(false);
    EXPECT_EQ(Shown("Main_Waiting_Dialog"), 0);
    // One hide too many must not be held against the next show, which still has to bring up the
    // dialog.
    NMainWaitingDialog::HideWaiting();
    NMainWaitingDialog::ShowWaiting();
    EXPECT_EQ(Shown("Main_Waiting_Dialog"), 1);
}
