/*
 * Fills a list with one entry for each kind of fruit, by copying a template that sits in the list
 * itself. The end of a level hands in its step data, from which the second Init takes the counts
 * for the first.
 */
#include "events/mini/juicestation/NJuiceStationCollectNode.h"

#include "engine/template/Template.h"
#include "engine/template/TemplateType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "match3/model/NEraseRuntimeData.h"

DESCRIBE(NJuiceStationCollectNode) { FIELD(ItemTemplate); }

void NJuiceStationCollectNode::Init(const NJuiceStationHelper::ElementCounts& elementMap) {
    // The template stays hidden as the pattern, so each copy must be switched on.
    ItemTemplate->SetActive(false);
    for (const auto& [element, count] : NJuiceStationHelper::SortCollectedElements(elementMap)) {
        SceneObject& item = Template::Copy(*ItemTemplate, ItemTemplate->Parent().Get());
        item.GetComponentInChildren<Image>(true)->SetSprite(NJuiceStationHelper::GetElementIconPath(element));
        item.GetComponentInChildren<Text>(true)->SetText("+" + std::to_string(count));
        item.SetActive(true);
    }
}

void NJuiceStationCollectNode::Init(NGameDialogBase&, const NEraseStepData& stepData) {
    Init(stepData.play->EraseStatisticsData.JuiceElementNum);
}
