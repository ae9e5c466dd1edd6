#pragma once

#include <deque>
#include <functional>
#include <map>

#include "core/bus/Singleton.h"

class NEraseElementView;
class NEraseSpliceElementLayer;
struct NEraseMapData;

// The views and effects that nobody shows at the moment. Making one takes long, so a level fills the pool before it
// starts, and play only takes from it and puts back. What waits lies inactive below this object.
class NEraseElementPool : public Singleton<NEraseElementPool> {
    DESCRIBED(NEraseElementPool, Singleton<NEraseElementPool>)

public:
    // "Match3/Prefabs/Element/" + name, active and of scale 1. Where there is no such template one takes its place that
    // shows the element's picture, or none; the log tells once.
    NEraseElementView& Get(const std::string& templateName, SceneObject& parent);
    void Put(NEraseElementView& view);

    // "Match3/Effects/FX/" + name, active and of scale 1. Place and rotation are up to the caller. A missing one is
    // logged once, and an empty object answered.
    SceneObject& GetFx(std::string_view fxName, SceneObject& parent);
    void PutFx(std::string_view fxName, Ref<SceneObject> fxObj);

    // "Match3/Prefabs/Layer/" + name. It is never put back.
    Ref<NEraseSpliceElementLayer> GetElementGroundLayer(const std::string& templateName, SceneObject& parent);

    // Makes what a level page needs within 20 frames, and calls back in the last of them.
    void Preload(const NEraseMapData& mapData, std::function<void()> callback);
    void Clear();  // destroys all that waits, not what is in use

    // Paths of what was made since the last preload began. Play adds none.
    const std::vector<std::string>& Made() const { return made; }

private:
    template <class T>
    using Shelves = std::map<std::string, std::deque<Ref<T>>, std::less<>>;

    Routine Load(std::vector<std::string> elements, std::vector<std::string> effects, std::function<void()> callback);
    NEraseElementView& MakeView(const std::string& templateName);
    SceneObject& MakeFx(std::string_view fxName);
    Ref<SceneObject> Instantiate(const std::string& path);

    Shelves<NEraseElementView> _elementCache;
    Shelves<SceneObject> _fxCache, _layerCache;
    std::vector<std::string> missing;  // that have been logged
    std::vector<std::string> made;
};
