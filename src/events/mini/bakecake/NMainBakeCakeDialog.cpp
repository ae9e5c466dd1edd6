/*
 * Runs the cake stall. OnStart builds a shelf for each set with the counts the player saw last.
 * Once the dialog has appeared, ShowNews brings the shelves up to date, bakes the whole sets, lets
 * the used cakes leave and shows the rewards. The shelves read their counts from the event data,
 * so each update shows what the logic has done until then. The mask blocks closing while this goes
 * on.
 */
#include "events/mini/bakecake/NMainBakeCakeDialog.h"

#include "core/scene/SceneUtils.h"
#include "core/text/StringUtils.h"
#include "core/time/BehaviourExt.h"
#include "core/time/NTimerManager.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/bakecake/NBakeCakeHelper.h"
#include "match3/levels/LevelEvents.h"
#include "tables/MiniEventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NMainRewardCommonDialog.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/widgets/ShownFor.h"
#include "userdata/NUserData.h"
#include "userdata/queries/Switches.h"

DESCRIBE(NCakeItem) {
    FIELD(picture);
    FIELD(TxtNum);
}
DESCRIBE(NBakeCakeItem) {
    FIELD(CakeGo);
    FIELD(AddGo);
    FIELD(ChestGo);
    HANDLER(OnTip);
}
DESCRIBE(NMainBakeCakeDialog) {
    FIELD(ItemTemplate);
    FIELD(timeLeft);
    FIELD(TxtRewardTakeCount);
    FIELD(Mask);
    FIELD(RewardBubble);
    HANDLER(OnPlay);
    HANDLER(OnHelp);
}

static constexpr int muffin = 1, biscuit = 2, pie = 3;

SAMPLE(Main_Bake_Cake_Dialog) {
    OpenEventSample<NBakeCakeLogic>(name, [](auto& logic) {
        logic.EventData()->ReceiveCake(muffin, 2);
        // Called between the two gifts, so the muffins count as seen and only the pie is news when
        // the stall opens.
        logic.EventData()->CheckNewCake();
        logic.EventData()->ReceiveCake(pie, 1);
    });
}
SAMPLE(Main_Bake_Cake_Dialog, baked) {
    OpenEventSample<NBakeCakeLogic>(name, [](auto& logic) {
        logic.EventData()->ReceiveCake(muffin, 2);
        logic.EventData()->ReceiveCake(biscuit, 1);
    });
}

// A kind of cake -----------------------------------------------------------------------------------------------------

void NCakeItem::Init(int cake, int count) {
    cakeId = cake;
    Show(count);
}

// There are three looks: -1 shows CakeNoGetIcon at full strength, 0 the cake itself at alpha 0.4,
// and 2 the cake at full strength with its number.
void NCakeItem::Show(int count) {
    shown = count;
    const auto row = NTableManager::GetBakeCakeWeightByID(cakeId);
    if (row) picture->SetSprite(NBakeCakeHelper::GetResPath(count < 0 ? row->CakeNoGetIcon : row->CakeGetIcon));
    picture->color = Color{}.WithAlpha(count == 0 ? 0.4f : 1);
    TxtNum->SetText(count > 0 ? NumberText(count) : "");
}

bool NCakeItem::ChangeTo(int count) {
    if (count == shown) return false;
    // Compared before Show overwrites the old count: from 0 to 1 the cake arrives, from 2 to 0 it
    // leaves.
    PlayAnimation(count > shown ? "arrives" : "leaves");
    Show(count);
    return true;
}

// A shelf ------------------------------------------------------------------------------------------------------------

void NBakeCakeItem::Init(TableRow<NTableBakeCake> row, Ref<NMainBakeCakeDialog> dialog) {
    set = row;
    parent = dialog;
    for (const int cakeId : GameUtils::ParseStrList(set->CakeGroup, ';')) {
        // A copy of AddGo goes before each cake but the first, so a group of 1;2;3 gets three
        // cakes and two copies between them.
        if (!cakes.empty()) GameUtils::AddCopy(*AddGo);
        const auto seen = NBakeCakeHelper::EventData().GetCakeData(cakeId);
        cakes.emplace_back(cakeId, GameUtils::AddCopy(CakeGo));
        // Starts from the old count and not the present one, which leaves Update a change to
        // animate. A kind without data gets -1.
        cakes.back().second->Init(cakeId, seen ? seen->OldCount : -1);
    }
    NGameTableTools::ShowCloseChest(set->Chest, *ChestGo, false);
}

bool NBakeCakeItem::Update() {
    // Gathered with |= so that each cake is updated. A short-circuiting test would stop at the
    // first change.
    bool hasChanged = false;
    for (const auto& [cakeId, cake] : cakes)
        hasChanged |= cake->ChangeTo(NBakeCakeHelper::EventData().GetCakeCount(cakeId));
    return hasChanged;
}

Vector3 NBakeCakeItem::ChestPlace() const { return ChestGo->transform().Position(); }

void NBakeCakeItem::OnTip() { parent->ShowTip(set->Chest, ChestPlace()); }

// The stall ----------------------------------------------------------------------------------------------------------

void NMainBakeCakeDialog::OnStart() {
    // Kept to notice when another run begins while the dialog is open, as its shelves then no
    // longer fit.
    run = Logic().CurrentRun();
    Listen<EventBase::UpdateState>([this](const auto&) {  // the next run begins with empty shelves
        if (Logic().CurrentRun() != run) OnClose();
    });
    // The shelves stand in the order of Sets(), and ShowNews relies on that when it reads Bake's
    // counts by index.
    for (const auto& set : Logic().Sets()) {
        shelves.push_back(GameUtils::AddCopy(ItemTemplate));
        shelves.back()->Init(set, this);
    }
    ShowChestCount();
    timeLeft->Init([] { return Logic().CountDown(); },
                   Bind(this, [this] { timeLeft->sceneObject().SetActive(false); }));
}

void NMainBakeCakeDialog::ShowChestCount() {
    NLocalizeLabel::SetText(TxtRewardTakeCount, "TID_CODE_BAKE_CAKE_NUM", Logic().EventData()->ChestCount());
}

void NMainBakeCakeDialog::OnAppearFinished() {
    NGameDialogBase::OnAppearFinished();
    // Begun only now, so that the changes do not happen before the dialog has appeared.
    StartRoutine(ShowNews());
}

bool NMainBakeCakeDialog::UpdateShelves() {
    bool hasChanged = false;
    for (const auto& shelf : shelves) hasChanged |= shelf->Update();
    // One sound for all shelves together, however many have changed.
    if (hasChanged) Send(PlaySound::Create("juice_station_make_juice_1"));
    return hasChanged;
}

Routine NMainBakeCakeDialog::ShowNews() {
    // Lives until the routine ends, so the mask stays on through the waits below.
    const ShownFor masked(Mask);
    // New cakes arrive before Bake uses them up, otherwise the player would not see the ones that
    // complete a set. If nothing has changed there is no wait.
    if (UpdateShelves()) co_await Seconds(0.8f);
    auto baked = Logic().Bake();
    // The shelves took the old counts in OnStart, so the cakes can be marked as seen now.
    Logic().EventData()->CheckNewCake();
    if (!baked.rewards.empty()) {
        Send(PlaySound::Create("juice_station_make_juice_3"));
        // Bake has lowered the counts, so this second update makes the used cakes leave.
        UpdateShelves();
        Vector3 place;
        for (size_t i = 0; i < shelves.size(); ++i) {
            if (baked.sets[i] < 1) continue;
            shelves[i]->OpenChest();
            // With several opened shelves the last one stays, and the rewards come from its chest.
            place = shelves[i]->ChestPlace();
        }
        co_await Seconds(1);
        ShowChestCount();
        NMainRewardCommonDialog::Show(std::move(baked.rewards), place);
    }
}

void NMainBakeCakeDialog::ShowTip(int chestId, const Vector3& place) {
    RewardBubble->ShowChest(chestId, place - Vector3{0, 60, 0});
}

// Not before it has shown what was baked.
void NMainBakeCakeDialog::OnClose() {
    // The mask holds the dialog only during its own run. When the run has changed it closes at
    // once, even in the middle of the news.
    if (isClosing() || (Mask->IsActiveSelf() && Logic().CurrentRun() == run)) return;
    NGameDialogBase::OnClose();
    // The delay belongs to the timer manager, since this dialog may be gone after 0.8 seconds. For
    // the same reason the lambda captures nothing of it.
    BehaviourExt::Delay(*NTimerManager::Instance(), 0.8f, [] { Logic().LeaveDialog(); });
}

void NMainBakeCakeDialog::OnPlay() {
    OnClose();
    PlayNextLevel();
}
