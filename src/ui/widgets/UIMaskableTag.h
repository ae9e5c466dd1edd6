#pragma once

#include <map>
#include <set>

#include "engine/ui/Graphic.h"
#include "engine/ui/ViewMask.h"

// Joins the graphic beside it to the group of a number. The TagMask of that number cuts the group, wherever in the tree
// its graphics are.
class UIMaskableTag : public Component {
    DESCRIBED(UIMaskableTag, Component)

public:
    int Id() const { return _id; }
    void SetId(int id);  // negative: no group
    bool IsRegister() const;

    // Whether graphics joined the group since it was last asked for.
    static bool NeedRefresh(int id) { return MaskableTagChange.contains(id); }
    static std::vector<Ref<Graphic>> FindMaskableGraphic(int id);

private:
    int _id = -1;
    Ref<Graphic> _graphic;

    static inline std::set<int> MaskableTagChange;
    static inline std::map<int, std::vector<Ref<Graphic>>> GraphicDictionary;
    void Register(int oldId, int newId);
    void OnWake() override;
    void OnDestroyed() override;
};

class TagMask : public AlphaMask {
    DESCRIBED(TagMask, AlphaMask)

public:
    int id = 0;

private:
    void TakeGroup();
    void OnEnabled() override { TakeGroup(); }
    void OnLateUpdate() override;
};
