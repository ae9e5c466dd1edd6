/*
 * Shows the event as a row of flowers, one for each step, and a help page that explains them. Init
 * builds on the base dialog, copies the template once for each step and then either hides and
 * reveals the last flowers or divides the width among them. Tapping a flower opens a bubble with
 * the chest of its step. Two settings on the device remember what the player has seen: the help
 * page, and the glide to the last flowers.
 */
#include "events/mini/beatlevel/NMainBeatLevelFlowerDialog.h"

#include "core/time/BehaviourExt.h"
#include "engine/device/Settings.h"
#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "events/mini/beatlevel/NBeatLevelHelper.h"
#include "events/mini/beatlevel/NBeatLevelLogic.h"
#include "events/mini/beatlevel/NFlowerItem.h"
#include "events/rewards/chests/NChestUtils.h"
#include "tables/ItemTables.h"
#include "ui/dialogs/DialogSample.h"
#include "ui/language/NLocalizeLabel.h"
#include "ui/rewards/NSimpleRewardBubble.h"

DESCRIBE(NMainBeatLevelFlowerDialog) {
    FIELD(flowerItem);
    FIELD(rewardBubble);
    FIELD(scroll);
    HANDLER(OnHelp);
}
DESCRIBE(NMainBeatLevelHelpDialog) {
    FIELD(seed);
    FIELD(flower);
    FIELD(chest);
}

static const NBeatLevelData& Data() { return NBeatLevelHelper::BeatLevelData(); }

static void OpenSample(int eventId, int wins) {
    NBeatLevelLogic::BeginSample(eventId, wins);
    // Marks the help as seen, or Init would open it on top of the sampled dialog.
    Settings::Set(NBeatLevelHelper::HelpSetting(), 1);
    NBeatLevelHelper::ShowBeatLevelOpenDialog(Data().beatLevelId(), true);
}
SAMPLE(Main_Beat_Level_Flower_Dialog) { OpenSample(NBeatLevelHelper::NewerEventId, 5); }
SAMPLE(Main_Beat_Level_Flower_Dialog, snowman) { OpenSample(35, 12); }
SAMPLE(Main_Beat_Level_Flower_Dialog, treasure) { OpenSample(36, 12); }
SAMPLE(Main_Beat_Level_Flower_New_Dialog, presents) { OpenSample(37, 9); }
SAMPLE(Main_Beat_Level_Flower_New_Dialog) { OpenSample(31, 11); }
SAMPLE(Main_Beat_Level_Flower_New_Dialog, last two) { OpenSample(31, 18); }
SAMPLE(Main_Beat_Level_Flower_New_Dialog, finished) { OpenSample(31, 33); }
static void OpenHelp(const char* name, int eventId) {
    NBeatLevelLogic::BeginSample(eventId, 1);
    NUIManager::Instance()->PushDialog<NMainBeatLevelHelpDialog>(name)->Init();
}
SAMPLE(Main_Beat_Level_Flower_Help_Dialog) { OpenHelp(name, 31); }
SAMPLE(Main_Beat_Level_Flower_Help_Dialog, presents) { OpenHelp(name, 37); }

static const char* Description() {
    const std::string type = NBeatLevelHelper::GetBeatLevelType();
    // Comes before the types, as a finished event has the same text for all of them.
    if (NBeatLevelHelper::IsFinished()) return "TID_CODE_BEAT_LEVEL_FLOWER_DESC_2";
    if (type == "flower_reskin") return "TID_CODE_BEAT_LEVEL_FLOWER_RESKIN_DESC";
    if (type == "flower_reskin_trove") return "TID_CODE_BEAT_LEVEL_FLOWER_RESKIN_TROVE_DESC";
    if (type == "flower_five_reskin") return "TID_UI_BEAT_LEVEL_FLOWER_FIVE_RESKIN_DESC";
    return "TID_CODE_BEAT_LEVEL_FLOWER_DESC";
}

void NMainBeatLevelFlowerDialog::Init(bool needPlayLevel) {
    NMainBeatLevelOpenDialog::Init(needPlayLevel);
    // Has to follow the base Init, which writes a text of its own into the same label.
    NLocalizeLabel::SetText(desc, Description());
    const auto shelf = flowerItem->sceneObject().Parent();
    // The number of flowers isn't stored anywhere: the first step that takes no wins ends the row.
    for (int step = 0; NBeatLevelHelper::WinsFor(step) > 0; ++step) {
        flowers.push_back(Template::Copy(flowerItem->sceneObject(), &*shelf).GetComponent<NFlowerItem>());
        // The step is captured by value, since the tap comes long after the loop has moved on.
        flowers.back()->Init(step, [this, step] { ShowRewardBubble(step); });
    }
    flowerItem->sceneObject().SetActive(false);
    if (NBeatLevelHelper::IsFlowerFive(true))
        ShowLastFlowers();
    else
        ShareRoom();

    const std::string seen = NBeatLevelHelper::HelpSetting();
    if (Settings::GetInt(seen) > 0) return;
    // Stored before the page opens, so it comes up by itself only once. Later the player gets it
    // through the help button.
    Settings::Set(seen, 1);
    OnHelp();
}

void NMainBeatLevelFlowerDialog::ShareRoom() {
    // The width of four templates is divided evenly: at 200 each there are 800, so five flowers
    // get 160 and two get 400. The height stays.
    const float all = flowerItem->sceneObject().FindRect()->Size().x * 4;
    for (const auto& flower : flowers) {
        RectTransform& rect = *flower->sceneObject().FindRect();
        rect.SetSize({all / static_cast<float>(flowers.size()), rect.Size().y});
    }
}

// The fourth and the fifth flower are a surprise for those who have watered the others.
void NMainBeatLevelFlowerDialog::ShowLastFlowers() {
    // Steps count from 0, so 2 is the third chest. Until it is reached, the flowers from index 3
    // on are hidden and the row can't be dragged.
    const bool areThere = NBeatLevelHelper::ReachRewardCount(2);
    for (size_t i = 3; i < flowers.size(); ++i) flowers[i]->sceneObject().SetActive(areThere);
    scroll->followsFingers = areThere;
    if (!areThere) return;
    // The setting keeps the id of the run in which the glide was last shown, so a new run shows it
    // again.
    const bool isNew = Settings::GetInt(NBeatLevelHelper::lastFlowersSetting) != Data().id();
    // The first time the row starts at its beginning and glides to the end half a second later.
    // After that it opens at the end.
    scroll->SetHorizontalPosition(isNew ? 0 : 1);
    if (!isNew) return;
    Settings::Set(NBeatLevelHelper::lastFlowersSetting, Data().id());
    BehaviourExt::Delay(*this, 0.5f, [this] { scroll->GlideTo({1, 0}, 0.5f); });
}

void NMainBeatLevelFlowerDialog::ShowRewardBubble(int step) {
    // The step serves as index, which holds because Init adds the flowers in the order of their
    // steps.
    const Vector3 chest = flowers[static_cast<size_t>(step)]->chest->transform().Position();
    rewardBubble->ShowChest(NBeatLevelHelper::GetBeatLevelChestId(step), chest + Vector3{0, 30, 0}, step);
}

void NMainBeatLevelFlowerDialog::OnHelp() {
    NUIManager::Instance()->PushDialog<NMainBeatLevelHelpDialog>("Main_Beat_Level_Flower_Help_Dialog")->Init();
}

void NMainBeatLevelHelpDialog::Init() {
    const auto show = [](const Ref<Image>& image, int wins) {
        const std::string flower = NBeatLevelHelper::FlowerPicture(0, wins);
        // Without flower pictures the chest of the first step stands in, not yet done at 0 wins
        // and done at any more.
        image->SetOverrideSprite(flower.empty() ? NBeatLevelHelper::ChestPicture(0, wins > 0) : flower);
    };
    show(seed, 0);
    // The wins of the whole event are enough for the first step, so this is its final picture.
    show(flower, NBeatLevelHelper::GetBeatLevelTotalCount());
    // Presents lie there themselves, so what is in the first one comes out.
    const auto rewards = NChestUtils::GenerateChestItems(NBeatLevelHelper::GetBeatLevelChestId(0));
    // The check for an empty list also guards the access to the first reward below; without one
    // the picture of the finished chest is shown.
    const bool isPresent = NBeatLevelHelper::FlowerPicture(0, 0).empty() && !rewards.empty();
    chest->SetOverrideSprite(isPresent ? rewards[0].ItemEntry->Icon : NBeatLevelHelper::ChestPicture(0, true));
}
