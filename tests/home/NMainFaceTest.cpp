#include "engine/scene/Transform.h"
#include "engine/ui/Text.h"
#include "home/main/FaceElementEvents.h"
#include "home/main/MainEvents.h"
#include "home/main/NDialogTransitionLogic.h"
#include "home/main/NMainDialogUiElement.h"
#include "home/main/NMainFace.h"
#include "ui/GameDialogs.h"
#include "ui/common/NCommonMessageDialog.h"
#include "ui/widgets/RoomForCounters.h"

using F = FaceElementTypes;

namespace {

struct Face : GameDialogs {
    Face() {
        NGameRuntime::Instance()
            ->AddLogicInactive(NDialogTransitionLogic::StaticClass())
            ->sceneObject()
            .SetActive(true);
        NEventManager::Instance()->Listen<PlayFaceElementAnimationWhenUIClose>([this](const auto& event) {
            if (event.needMainDialogAction) ++returns;
        });
        Wait(0.1);
        face = ui->ContentLayer()->GetComponentInChildren<NMainFace>();
    }
    // The counters on the screen, in their order.
    std::string Seen() const {
        std::string names;
        const Rect screen = ui->rectTransfrom()->WorldBounds();
        for (const auto& element : face->Currencys())
            if (element && element->sceneObject().IsActiveInHierarchy() &&
                screen.Contains(element->rectTransfrom()->WorldBounds().Center()))
                names += element->sceneObject().name + " ";
        return names;
    }
    Ref<NGameDialogBase> Open(F types) const {
        NEventManager::Instance()->Listen<DialogPushBefore>(
            [types](const auto& event) { event.dialog->FaceElements = types; });
        const auto dialog = ui->PushDialog("Common_Message_text_Dialog");
        NEventManager::Instance()->RemoveAllListenersForEvent<DialogPushBefore>();
        Wait(0.6);
        return dialog;
    }
    void Close(const Ref<NGameDialogBase>& dialog) const {
        ui->PopDialog(dialog);
        Wait(0.6);
    }

    Ref<NMainFace> face;
    int returns = 0;  // of the main screen's buttons
};

}  // namespace

TEST_F(Face, ShowsWhatTheOpenPopupsWant) {
    EXPECT_EQ(Seen(), "");
    const auto shop = Open(F::Currency_Coin | F::Currency_Gem);
    EXPECT_EQ(Seen(), "coins gems ");
    const auto question = Open(F::Currency_Gem | F::Currency_Energy);
    EXPECT_EQ(Seen(), "coins gems energy ");
    Close(question);
    EXPECT_EQ(Seen(), "coins gems ");
    EXPECT_EQ(returns, 0);
    Close(shop);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(returns, 1);
}

TEST_F(Face, PopupsLeaveRoomForCountersOfThoseBelow) {
    for (const F below : {F::None, F::Currency_Gem}) {
        Open(below);
        const auto question = Open(F::None).As<NCommonMessageDialog>();
        const RectTransform& panel = question->sceneObject().GetComponentInChildren<RoomForCounters>()->rect();
        const float place = panel.AnchoredPosition().y;
        question->messageLabel->SetText("so\nmany\nwords\nthat\nit\nreaches\nthe\ngems");
        Wait(0.1);
        EXPECT_EQ(panel.AnchoredPosition().y < place, below != F::None);
        ui->ClearDialogs();
    }
}

TEST_F(Face, OutlivesPopupsThatEndWithoutClosing) {
    Open(F::Currency_Coin);
    ui->ClearDialogs();
    Wait(0.6);
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(returns, 1);

    Open(F::Currency_Gem)->sceneObject().DestroyNow();
    Open(F::Currency_Coin);
    EXPECT_EQ(Seen(), "coins ");
    EXPECT_EQ(returns, 2);
}

// They stay with their popup.
TEST_F(Face, LiesBelowOtherDialogsThatCoverThePopup) {
    const auto popup = Open(F::Currency_Coin), panel = ui->LoadDialog("Common_Message_text_Dialog");
    const auto place = [](const auto& component) { return component->sceneObject().SiblingIndex(); };
    panel->DialogType = NGameDialogBase::DialogTypes::Panel;
    face->sceneObject().SetSiblingIndex(99);
    NEventManager::Instance()->Send(DialogPush::Create("panel", panel));
    EXPECT_LT(place(popup), place(face));
    EXPECT_LT(place(face), place(panel));
}

TEST_F(Face, SlidesCountersInForRewards) {
    const auto show = [](bool isShown) {
        NEventManager::Instance()->Send(PlaySingleFaceElementAnimation::Create(ItemType::COIN, isShown));
    };
    show(true);
    Wait(0.1);
    EXPECT_EQ(Seen(), "");
    Wait(0.5);
    EXPECT_EQ(Seen(), "coins ");
    show(false);
    Wait(0.2);
    show(true);  // once more, while it leaves
    Wait(0.7);
    EXPECT_EQ(Seen(), "coins ");
    show(false);
    Wait(0.6);
    EXPECT_EQ(Seen(), "");
}

TEST_F(Face, TakesCountersOfEvents) {
    const auto has = [](F type) {
        bool hasIt = false;
        NEventManager::Instance()->Send(CheckFaceElementExist::Create(type, [&](bool answer) { hasIt = answer; }));
        return hasIt;
    };
    EXPECT_FALSE(has(F::Map_Energy));
    const auto make = [&] {
        SceneObject& made = SceneObject::Create("map", &ui->sceneObject());
        made.MakeRect();
        return Ref<NMainDialogUiElement>(&made.AddComponent<NMainDialogUiElement>());
    };
    const auto map = make(), lost = make();
    DynamicSetFaceElementRes event;
    event.mapRes[F::Map_Energy] = map;
    event.mapRes[F::None] = lost;
    event.isFailDestroyObj = true;
    std::string answers;
    event.callBack = [&](const auto& taken) {
        for (const auto& [type, isTaken] : taken) answers += ToText(type) + (isTaken ? "+ " : "- ");
    };
    NEventManager::Instance()->Send(event);
    EXPECT_EQ(answers, "Map_Energy+ None- ");
    EXPECT_TRUE(has(F::Map_Energy));
    EXPECT_FALSE(lost);
}

// The screen may be left in the middle of a slide, and an event may settle the places anew meanwhile.
TEST_F(Face, ElementsComeBackToTheirPlace) {
    SceneObject& object = SceneObject::Create("element", &ui->sceneObject());
    object.MakeRect().SetAnchoredPosition({120, 0});
    auto& element = object.AddComponent<NMainDialogUiElement>();
    const auto at = [&] { return object.FindRect()->AnchoredPosition(); };
    element.actVisually(false);
    Wait(0.25);
    EXPECT_GT(at().y, 0);
    EXPECT_LT(at().y, 500);
    object.SetActive(false);
    EXPECT_EQ(at(), (Vector2{120, 640}));
    object.SetActive(true);
    element.AssignHelper();
    element.actVisually(true);
    Wait(0.1);
    element.actVisually(false);
    element.actVisually(true);
    Wait(0.52);
    EXPECT_EQ(at(), (Vector2{120, 0}));
}
