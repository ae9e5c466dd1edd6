/*
 * Keeps idle views, effects and ground layers on shelves by name and hands them out again. A
 * request takes the oldest object from its shelf, or makes one from its template if the shelf is
 * empty. Preload fills the shelves before play: layers at once, the rest spread over frames by
 * Load. Views come back through Put and effects through PutFx, which undo what the last user did
 * to them.
 */
#include "match3/view/elements/NEraseElementPool.h"

#include "engine/base/Contains.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/template/Template.h"
#include "match3/model/NEraseConfig.h"
#include "match3/model/NEraseMapData.h"
#include "match3/view/elements/NErasePlainElementView.h"
#include "match3/view/elements/NEraseSpliceElementLayer.h"

DESCRIBE(NEraseElementPool) {}

static constexpr std::string_view FX_PATH = "Match3/Effects/FX/", ELEMENT_PATH = "Match3/Prefabs/Element/",
                                  LAYER_PATH = "Match3/Prefabs/Layer/";

// Objects destroyed while they waited leave empty references, which are dropped here on the way.
// An empty result means that the caller has to make one.
template <class Shelves>
static auto Take(Shelves& shelves, std::string_view name) {
    typename Shelves::mapped_type::value_type taken;
    const auto shelf = shelves.find(name);
    while (!taken && shelf != shelves.end() && !shelf->second.empty()) {
        taken = shelf->second.front();
        shelf->second.pop_front();
    }
    return taken;
}

Ref<SceneObject> NEraseElementPool::Instantiate(const std::string& path) {
    // Noted before the check, so paths without a template are listed too.
    made.push_back(path);
    if (Template::Exists(path)) return Template::Instantiate(path, &sceneObject());
    if (!Contains(missing, path)) {
        LogError("There is no template \"{0}\"", path);
        missing.push_back(path);
    }
    return {};
}

// Views -----------------------------------------------------------------------------------------------------------

NEraseElementView& NEraseElementPool::MakeView(const std::string& templateName) {
    const auto object = Instantiate(std::string(ELEMENT_PATH) + templateName);
    auto view = object ? object->GetComponent<NEraseElementView>() : Ref<NEraseElementView>();
    if (!view) view = &NErasePlainElementView::MakePlaceholder(sceneObject());
    // Put finds the shelf by this name, so a placeholder also goes back under the name that was
    // asked for.
    view->templateName = templateName;
    return *view;
}

NEraseElementView& NEraseElementPool::Get(const std::string& templateName, SceneObject& parent) {
    const auto waiting = Take(_elementCache, templateName);
    auto& view = waiting ? *waiting : MakeView(templateName);
    view.sceneObject().SetParent(&parent);
    view.sceneObject().SetActive(true);
    view.transform().SetLocalScale(1);
    return view;
}

void NEraseElementPool::Put(NEraseElementView& view) {
    // Must come before the element is forgotten, because Reset looks at its group to decide
    // whether the root may be straightened.
    view.Reset();
    // Without an element the view counts as waiting, and a second Release does nothing.
    view._element = nullptr;
    auto& object = view.sceneObject();
    object.SetActive(false);
    object.SetParent(&sceneObject());
    object.transform().SetLocalPosition({10000, 0, 0});
    object.transform().SetLocalScale(1);
    _elementCache[view.templateName].push_back(&view);
}

// Effects ---------------------------------------------------------------------------------------------------------

SceneObject& NEraseElementPool::MakeFx(std::string_view fxName) {
    const auto object = Instantiate(std::string(FX_PATH) + std::string(fxName));
    return object ? *object : SceneObject::Create(std::string(fxName), &sceneObject());
}

SceneObject& NEraseElementPool::GetFx(std::string_view fxName, SceneObject& parent) {
    const auto waiting = Take(_fxCache, fxName);
    auto& fx = waiting ? *waiting : MakeFx(fxName);
    fx.SetParent(&parent);
    fx.SetActive(true);
    fx.transform().SetLocalScale(1);
    return fx;
}

// Put an effect back once per use: a second entry on the shelf would hand the same object to two
// users. Its position stays as it was, so GetFx leaves placing to the caller.
void NEraseElementPool::PutFx(std::string_view fxName, Ref<SceneObject> fxObj) {
    if (!fxObj) return;
    if (const auto particles = fxObj->GetComponent<ParticleSystem>()) particles->Stop();
    fxObj->SetActive(false);
    fxObj->SetParent(&sceneObject());
    fxObj->transform().SetLocalScale(1);
    fxObj->transform().SetLocalRotation({});
    // The search works on the view of the name; a string is made only for the first effect of its
    // kind.
    auto shelf = _fxCache.find(fxName);
    if (shelf == _fxCache.end()) shelf = _fxCache.emplace(fxName, std::deque<Ref<SceneObject>>()).first;
    shelf->second.push_back(fxObj);
}

Ref<NEraseSpliceElementLayer> NEraseElementPool::GetElementGroundLayer(const std::string& templateName,
                                                                       SceneObject& parent) {
    const auto waiting = Take(_layerCache, templateName);
    const auto object = waiting ? waiting : Instantiate(std::string(LAYER_PATH) + templateName);
    if (!object) return {};
    object->SetActive(true);
    object->SetParent(&parent);
    object->transform().SetLocalPosition({});
    object->transform().SetLocalScale(1);
    return object->GetComponent<NEraseSpliceElementLayer>();
}

// Before a level --------------------------------------------------------------------------------------------------

void NEraseElementPool::Preload(const NEraseMapData& mapData, std::function<void()> callback) {
    // Layers are made within this call. The lists for the routine go by value, since it runs on
    // after this function has returned.
    const auto& config = NEraseConfig::preloadConfig();
    made.clear();
    for (const auto& name : config.GetPreloadLayers(mapData)) {
        const auto layer = Instantiate(std::string(LAYER_PATH) + name);
        if (!layer) continue;
        layer->SetActive(false);
        _layerCache[name].push_back(layer);
    }
    StartRoutine(Load(config.GetPreloadElements(mapData),
                      config.GetPreloadLists(mapData, NEraseConfig::elementConfig()), std::move(callback)));
}

Routine NEraseElementPool::Load(std::vector<std::string> elements, std::vector<std::string> effects,
                                std::function<void()> callback) {
    constexpr size_t frames = 19;
    // Rounding up twice keeps the steps at 19 or fewer. With 50 objects the batch is 3 and there
    // are 17 steps: step 0 makes objects 0, 17 and 34, step 16 makes 16 and 33. With none there
    // are no steps, and the callback still comes a frame later.
    const size_t total = elements.size() + effects.size(), batch = (total + frames - 1) / frames;
    const size_t steps = batch ? (total + batch - 1) / batch : 0;
    // Each step takes some of everything: the first object of a kind takes longest.
    for (size_t step = 0; step < steps; ++step) {
        if (step > 0) co_await NextFrame();
        for (size_t i = step; i < total; i += steps) {
            // One index runs through both lists, the elements first and the effects behind them. A
            // name that is listed twice gets two objects.
            if (i < elements.size()) {
                auto& view = MakeView(elements[i]);
                view.SetAlpha(0);  // else its first fade would make its materials
                // The Reset in here makes the view opaque again, while its material copies are
                // kept.
                Put(view);
            } else {
                PutFx(effects[i - elements.size()], &MakeFx(effects[i - elements.size()]));
            }
        }
    }
    if (!callback) co_return;
    co_await NextFrame();  // what begins now takes a frame of its own
    callback();
}

// The objects go first, as the shelves hold the references to them. The paths already logged as
// missing stay known.
void NEraseElementPool::Clear() {
    for (const auto& [name, shelf] : _elementCache)
        for (const auto& view : shelf)
            if (view) view->sceneObject().Destroy();
    for (const auto& [name, shelf] : _fxCache)
        for (const auto& fx : shelf)
            if (fx) fx->Destroy();
    for (const auto& [name, shelf] : _layerCache)
        for (const auto& layer : shelf)
            if (layer) layer->Destroy();
    _elementCache.clear();
    _layerCache.clear();
    _fxCache.clear();
}
