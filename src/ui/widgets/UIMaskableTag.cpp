/*
 * Connects graphics and masks through two static containers shared by all tags: the group of each
 * number, and the set of numbers that graphics have newly joined. Register fills both; TagMask
 * looks at the set in each late update and, if its number is there, fetches the group and sets
 * itself as the mask.
 */
#include "ui/widgets/UIMaskableTag.h"

#include "engine/base/Contains.h"
#include "engine/template/TemplateType.h"

DESCRIBE(UIMaskableTag) {
    FIELD(_id);
    OPTIONAL_FIELD(_graphic);
}
DESCRIBE(TagMask) { FIELD(id); }

void UIMaskableTag::OnWake() {
    if (!_graphic) _graphic = GetComponent<Graphic>();
    Register(-1, _id);
}

void UIMaskableTag::OnDestroyed() {
    if (IsRegister()) std::erase(GraphicDictionary[_id], _graphic);
}

void UIMaskableTag::SetId(int id) {
    // `exchange` stores the new number and hands the old one to Register, which needs both.
    if (id != _id) Register(std::exchange(_id, id), id);
}

void UIMaskableTag::Register(int oldId, int newId) {
    if (!_graphic) return;
    if (oldId >= 0) std::erase(GraphicDictionary[oldId], _graphic);
    // Leaving a group must also drop its mask, as TagMask only sets this reference.
    _graphic->maskedBy = nullptr;
    if (newId < 0) return;
    if (auto& group = GraphicDictionary[newId]; !Contains(group, _graphic)) group.push_back(_graphic);
    MaskableTagChange.insert(newId);
}

bool UIMaskableTag::IsRegister() const {
    const auto group = GraphicDictionary.find(_id);
    return _graphic && group != GraphicDictionary.end() && Contains(group->second, _graphic);
}

std::vector<Ref<Graphic>> UIMaskableTag::FindMaskableGraphic(int id) {
    const auto group = GraphicDictionary.find(id);
    if (group == GraphicDictionary.end()) return {};
    // Fetching the group clears its mark, so NeedRefresh stays false until another graphic joins.
    MaskableTagChange.erase(id);
    std::erase(group->second, nullptr);  // destroyed ones
    return group->second;
}

void TagMask::TakeGroup() {
    for (const auto& graphic : UIMaskableTag::FindMaskableGraphic(id)) graphic->maskedBy = this;
}

void TagMask::OnLateUpdate() {
    if (UIMaskableTag::NeedRefresh(id)) TakeGroup();
}
