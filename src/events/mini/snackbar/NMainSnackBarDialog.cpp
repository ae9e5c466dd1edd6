/*
 * Runs the kitchen screen: it builds an item for each recipe and material row and redraws them
 * when the shop state, the day or the stock changes. A click on a dish goes through CookRecipe to
 * CookAnimation, where the logic books the dish and its pay before the pan moves, and ShowDish
 * takes over after the wait. BlockMask doubles as the busy flag: while it is active, another dish,
 * the back key and the regular check for a new day are held off.
 */
#include "events/mini/snackbar/NMainSnackBarDialog.h"

#include <algorithm>

#include "core/scene/SceneUtils.h"
#include "core/text/TimeTextUtils.h"
#include "core/time/NTimerManager.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/Tween.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "events/framework/ActivityEvents.h"
#include "events/mini/snackbar/NSnackBarHelper.h"
#include "events/mini/snackbar/SnackBarEvents.h"
#include "runtime/NGameRuntime.h"
#include "tables/MiniEventTables.h"
#include "ui/NCountdownLabel.h"
#include "ui/SoundEvents.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/rewards/NSimpleRewardBubble.h"
#include "ui/rewards/NSimpleRewardItem.h"
#include "ui/widgets/ShownFor.h"

DESCRIBE(NSnackMaterialItem) {
    FIELD(ImgIcon);
    FIELD(TxtNum);
    OPTIONAL_FIELD(GoReady);
}
DESCRIBE(NSnackRecipeItem) {
    FIELD(ImgIcon);
    FIELD(price);
    FIELD(ItemTemplate);
    FIELD(AviliableRoot);
    HANDLER(OnClick);
}
DESCRIBE(NMainSnackBarDialog) {
    FIELD(timeLeft);
    FIELD(recipeTemplate);
    FIELD(stockTemplate);
    FIELD(progress);
    FIELD(TxtProgress);
    FIELD(Chest);
    FIELD(BlockMask);
    FIELD(TipsGo);
    FIELD(lights);
    FIELD(pan);
    FIELD(RewardBubble);
    HANDLER(OnHelp);
    HANDLER(OnClickChest);
}

using Helper = NSnackBarHelper;

static constexpr const char* helpShown = "snack_help_pop_key";

static void OpenSample(const char* name, int dishes) {
    auto& logic = *NGameRuntime::GetLogic<NSnackBarLogic>();
    logic.BeginSample();
    // Adds 3, 6, 0, 3 and 6 pieces of materials 1 to 5, so the sample has both full and short
    // ingredients.
    for (int material = 1; material <= 5; ++material) logic.EventData()->GainMaterial(material, material % 3 * 3);
    logic.EventData()->SetTodayFoodCount(dishes);
    Settings::Set(helpShown, 1);
    logic.PushDialog(name);
}
SAMPLE(Main_Snack_Bar_Dialog) { OpenSample(name, 1); }
SAMPLE(Main_Snack_Bar_Dialog, closed) { OpenSample(name, 2); }

// An ingredient ------------------------------------------------------------------------------------------------------

void NSnackMaterialItem::Init(int materialId, int count, bool isReady) {
    ImgIcon->SetSprite(Helper::MaterialPicture(materialId));
    TxtNum->SetText(NumberText(count));
    if (GoReady) GoReady->SetActive(isReady);
}

void NSnackMaterialItem::FlyTo(const Vector3& place) const {
    // A copy flies, so the item on the shelf keeps its own icon and can be redrawn meanwhile.
    SceneObject& piece = Template::Copy(ImgIcon->sceneObject(), &sceneObject());
    const Vector3 from = piece.transform().Position();
    Tween(piece)
        .Wait(0.5f)
        .Curve({from.x, place.y + 120, from.z}, place, 0.5f, true)
        .With(Tween(piece).ScaleTo(0.5f, 0.5f))
        .Then([object = Ref<SceneObject>(&piece)] {
            if (object) object->Destroy();  // the dialog may have closed
        });
}

// A dish -------------------------------------------------------------------------------------------------------------

void NSnackRecipeItem::Init(TableRow<NTableSnackRecipe> row, Ref<NMainSnackBarDialog> bar) {
    recipe = row;
    parent = bar;
    ImgIcon->SetSprite(Helper::GetResPath(recipe->Icon));
    price->Init(recipe->RewardItemId, recipe->RewardItemNum);
    // A material id of 0 is an empty slot and gets no item. The copies are appended, so Init is
    // meant to run once for an item.
    for (int i = 0; i < recipe->MaterialIdCount; ++i)
        if (recipe->GetMaterialIdByIndex(i) != 0) materials.push_back(GameUtils::AddCopy(ItemTemplate));
    Refresh();
}

void NSnackRecipeItem::Refresh() {
    // Moves on only at slots with an id, by the same test as in Init; if the two differed, amounts
    // would land on the wrong item or run past the end. With ids 3, 0, 5 the third slot goes to
    // the second item.
    auto item = materials.begin();
    for (int i = 0; i < recipe->MaterialIdCount; ++i) {
        const int id = recipe->GetMaterialIdByIndex(i), count = recipe->GetMaterialNumByIndex(i);
        if (id != 0) (*item++)->Init(id, count, Helper::EventData().GetMaterialCount(id) >= count);
    }
    const bool isOpen = Helper::IsShopOpen();
    // The default colour takes the grey off again when the shop reopens.
    ImgIcon->color = isOpen ? Color{} : Color{0.686f, 0.686f, 0.686f, 1};
    AviliableRoot->SetActive(isOpen && Helper::IsMaterialEnough(recipe));
}

void NSnackRecipeItem::OnClick() {
    if (!Helper::IsShopOpen()) return;
    if (Helper::IsMaterialEnough(recipe))
        parent->CookRecipe(recipe);
    else
        NGameRuntime::GetLogic<NSnackBarLogic>()->PushDialog("Main_Snack_Bar_Collect_Tips_Dialog");
}

// The kitchen --------------------------------------------------------------------------------------------------------

template <class Table>
static auto InOrder(const Table& table) {
    const auto entries = table.entries();
    std::vector<TableRow<Table>> rows(entries.begin(), entries.end());
    // Rows with the same Order keep their order from the table.
    std::ranges::stable_sort(rows, {}, [](const auto& row) { return +row->Order; });
    return rows;
}

void NMainSnackBarDialog::OnStart() {
    for (const auto& recipe : InOrder(NTableManager::GetSnackRecipe())) {
        recipes.push_back(GameUtils::AddCopy(recipeTemplate));
        recipes.back()->Init(recipe, this);
    }
    for (const auto& material : InOrder(NTableManager::GetSnackMaterial()))
        stock.push_back({material->Id, GameUtils::AddCopy(stockTemplate)});
    // Has to be off before anything asks IsCooking: a mask left on would block cooking and the
    // back key.
    BlockMask->SetActive(false);
    ShowStock();
    UpdateProgress();
    timeLeft->Init([] { return Logic().CountDown(); }, {});
    Listen<SnackBarEvents::ShopState>([this](const auto&) { UpdateShopState(); });
    UpdateShopState();
    Listen<EventBase::UpdateState>(
        [this, run = Logic().CurrentRun()](const auto&) {  // the next one begins with empty shelves
            if (Logic().CurrentRun() != run) OnClose();
        });
    NTimerManager::ScheduleTimedCallback(sceneObject(), 1, Bind(this, [this] {
                                             // Skipped while cooking, because Cook has already
                                             // counted the dish and the bar would run ahead of the
                                             // pan.
                                             if (!IsCooking()) BeginDay();
                                             return false;
                                         }));
    // What has to happen at each opening must stand above this return, since it leaves OnStart
    // once the help was shown on this device.
    if (Settings::GetInt(helpShown) != 0) return;
    Settings::Set(helpShown, 1);
    OnHelp();
}

bool NMainSnackBarDialog::IsCooking() const { return BlockMask->IsActiveSelf(); }

void NMainSnackBarDialog::OnBackKey() {
    if (!IsCooking()) NGameDialogBase::OnBackKey();
}

void NMainSnackBarDialog::ShowBoard() {
    for (const auto& recipe : recipes) recipe->Refresh();
}
void NMainSnackBarDialog::ShowStock() {
    for (const auto& [id, item] : stock) item->Init(id, Helper::EventData().GetMaterialCount(id));
}

void NMainSnackBarDialog::UpdateShopState() {
    // The exchange stores the new state and hands back the old one, so closesNow is true just on
    // the step from open to closed. Open then closed plays the sound and "go_out"; a further call
    // while closed gives plain "off". A dialog that opens on a closed shop starts with wasOpen
    // false and stays silent.
    const bool isOpen = Helper::IsShopOpen(), closesNow = std::exchange(wasOpen, isOpen) && !isOpen;
    if (closesNow) Send(PlaySound::Create("snack_bar_closed"));
    lights->Play(isOpen ? "on" : closesNow ? "go_out" : "off");
    Chest->SetActive(isOpen);
    // The tip needs at least one whole day left in the run, so that there is another day to cook
    // on.
    TipsGo->SetActive(!isOpen && Logic().CountDown() >= GameUtils::ONE_DAY);
    ShowBoard();
}

// It may come while the player looks on.
void NMainSnackBarDialog::BeginDay() {
    // Handles only the step from closed to open. Closing is left to the ShopState event, which the
    // logic sends after the last dish and its chest were shown.
    if (!wasOpen && Helper::IsShopOpen()) UpdateShopState();
    UpdateProgress();
}

void NMainSnackBarDialog::UpdateProgress() {
    const auto row = Helper::SnackBarCfg();
    if (!row) return;
    const int dishes = Helper::EventData().TodayFoodCount();
    const int limit = row->GetCookLimitByIndex(Helper::EventData().TargetLevel());
    // Divided as floats: 1 dish of 2 gives 0.5, where whole numbers would give 0.
    progress->SetValue(static_cast<float>(dishes) / static_cast<float>(limit));
    TxtProgress->SetText(Format("{0}/{1}", dishes, limit));
}

void NMainSnackBarDialog::OnClickChest() {
    const auto row = Helper::SnackBarCfg();
    if (row)
        RewardBubble->ShowChest(row->GetCookChestByIndex(Helper::EventData().TargetLevel()),
                                Chest->transform().Position() - Vector3{0, 60, 0});
}

void NMainSnackBarDialog::CookRecipe(TableRow<NTableSnackRecipe> recipe) {
    if (!IsCooking()) StartRoutine(CookAnimation(recipe));
}

// The board stays lit until the last dish of the day was served.
Routine NMainSnackBarDialog::CookAnimation(TableRow<NTableSnackRecipe> recipe) {
    // Stock, count and pay are settled here, before the first wait, so a dialog that closes midway
    // cuts short just the show. An empty recipe means that the logic refused, and then neither
    // mask nor sound starts.
    auto dish = Logic().Cook(recipe);
    if (!dish.recipe) co_return;
    // This local lives until the routine ends, so the mask covers the wait below and IsCooking
    // stays true for it.
    const ShownFor masked(BlockMask);
    pan->Play("cook");
    Send(PlaySound::Create("snack_bar_cook"));
    // A material that fills two slots of the recipe flies twice.
    for (const auto& [id, item] : stock)
        for (int i = 0; i < recipe->MaterialIdCount; ++i)
            if (recipe->GetMaterialIdByIndex(i) == id) item->FlyTo(pan->transform().Position());
    // The stock is already reduced, so the shelves show what is left.
    ShowStock();
    // Longer than the flight of the ingredients, which takes 0.5 to wait and 0.5 to fly.
    co_await Seconds(2.6f);
    Logic().ShowDish(std::move(dish), Bind(this, [this] {
                         UpdateProgress();
                         ShowBoard();
                     }));
}
