/*
 * Draws a place on the map and passes its tap up to MapImplement, which decides what comes of it.
 * SetNodeStatus picks pictures and visible parts from the status it is given, and PlayCover shows
 * the opening before the place turns passed. Sprite names are joined from `pictures`, `postName`
 * and `coverName`, so the art has to keep to that pattern.
 */
#include "events/explore/map/MapNode.h"

#include "engine/animation/Tween.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/explore/map/MapImplement.h"
#include "events/explore/map/MapNodeEntryEx.h"
#include "home/story/IntroTargets.h"
#include "home/story/NIntroBase.h"
#include "runtime/NGameRuntime.h"
#include "tables/ExploreTables.h"
#include "ui/SoundEvents.h"
#include "ui/widgets/FadingGroup.h"
#include "userdata/NUserData.h"
#include "userdata/explore/NMapExploreData.h"

DESCRIBE(MapNode) {
    FIELD(mapNodeId);
    FIELD(pictures);
    FIELD(postName);
    // May stay empty: SetNodeStatus then hides the cover and PlayCover returns at once.
    OPTIONAL_FIELD(coverName);
    FIELD(post);
    FIELD(cover);
    FIELD(lid);
    FIELD(next);
    FIELD(tip);
    FIELD(price);
    FIELD(cost);
    HANDLER(OnClick);
}

using Status = NodeImplement::ENodeAvailable;

// Lessons may light it up, and wait for a tap on its bubble.
void MapNode::OnStart() {
    // Several lessons may point to the same place, so both components get the whole list.
    std::vector<std::string> steps;
    for (const auto& lesson : NIntroBase::GetProgramIntroTargetInfos())
        if (lesson.MapNodeId == mapNodeId) steps.push_back(lesson.IntroId);
    if (steps.empty()) return;
    SceneObject& bubble = *tip->Find("bubble");
    bubble.AddComponent<NIntroHighlight>().bindIntroSteps = steps;
    bubble.AddComponent<NIntroTargetButton>().bindIntroSteps = steps;
}

static int CostOf(int mapNodeId) { return NTableManager::GetMapNodeByID(mapNodeId)->EnergyCost; }

void MapNode::SetNodeStatus(Status status, bool anim) {
    // Unknown asks for the status in the save; any other value is shown as given, even if the save
    // isn't there yet.
    if (status == Status::Unknown) status = NodeImplement::StatusOf(mapNodeId);
    const bool isNext = status == Status::NextActive, isPassed = status == Status::Passed;
    // Whatever is neither next nor passed is dark. With pictures "a" and postName "b" a next place
    // loads "a/b_lit".
    const char* light = isNext ? "_lit" : isPassed ? "_passed" : "_dark";
    post->SetSprite(Format("{0}/{1}{2}", pictures, postName, light));
    lid->sceneObject().SetActive(false);
    cover->sceneObject().SetActive(!isPassed && !coverName.empty());
    if (cover->sceneObject().IsActiveSelf()) cover->SetSprite(Format("{0}/{1}", pictures, coverName));
    next->SetActive(isNext);
    tip->GetComponent<FadingGroup>()->Show(isNext);
    price->SetActive(CostOf(mapNodeId) > 0);
    // The price and its colour matter only on the tip, which is shown just for a next place.
    if (!isNext) return;
    RefreshWithEnergy();
    if (anim) PlayAnimation("A_qipao_appear");
}

void MapNode::RefreshWithEnergy() {
    const int price = CostOf(mapNodeId);
    // The exact price is enough: 5 held for a price of 5 gives the first colour, 4 the second.
    const bool isEnough = NGameRuntime::UserData()->MapExploreData().CurrentEnergy() >= price;
    cost->SetText(NumberText(price));
    cost->color = isEnough ? Color(72 / 255.0f, 9 / 255.0f, 9 / 255.0f) : Color(198 / 255.0f, 60 / 255.0f, 60 / 255.0f);
}

// It gives way, and is gone. The lid of a box jumps up.
Routine MapNode::PlayCover(bool hasChest) {
    if (coverName.empty()) co_return;
    Send(PlaySound::Create(hasChest ? "map_explore_chest_open" : "map_explore_node"));
    cover->SetSprite(Format("{0}/{1}_open", pictures, coverName));
    // Only this cover has a lid of its own; SetNodeStatus keeps the lid hidden at other times.
    if (coverName == "boards") {
        lid->SetSprite(pictures + "/boards_lid");
        lid->sceneObject().SetActive(true);
    }
    // PlayAnimation returns the time to wait, so the cover and lid vanish only after their
    // animation.
    co_await Seconds(PlayAnimation("opens"));
    cover->sceneObject().SetActive(false);
    lid->sceneObject().SetActive(false);
}

void MapNode::OnClick() { sceneObject().GetComponentInParent<MapImplement>()->OnClick(*this); }
