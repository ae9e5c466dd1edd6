/*
 * Counts the handles that refer to an object, in total and by owner, so that a log can show who
 * still holds on to it. The counts live in one table per target type, keyed by the object's
 * identity; a handle stores just the id and its owner. SetObject and Copy give back the old count
 * through Clear before they take a new one through Add. ObjectReleased and ClearAll drop entries
 * while handles may still carry the id, so a lookup has to cope with a missing entry.
 */
#include "core/records/WeakRef.h"

#include "engine/base/Log.h"
#include "engine/device/StackTrace.h"
#include "engine/scene/SceneObject.h"

template <class Target>
static constexpr bool isEngine = std::is_same_v<Target, Object>;

template <class Target>
static auto& Referents() {
    static auto* referents =
        new OrderedMap<unsigned long long, typename CountedRef<Target>::Item>;  // handles may end late
    return *referents;
}

template <class Target>
void CountedRef<Target>::Add(Target* obj) {
    if (objID == 0) return;
    // The first handle creates the entry. Copy passes null, which leaves an object that is already
    // stored in place.
    Item& item = Referents<Target>()[objID];
    if (obj) item.obj = obj;
    ++item.count;
    ++item.owners[type];
}

template <class Target>
void CountedRef<Target>::Clear() {
    const auto item = GetItem(objID);
    const auto owner = item ? item->owners.Find(type) : Found<int>();
    // After ObjectReleased or ClearAll there may be nothing to give back. With two handles of
    // owner A and one of B the count is 3; clearing one of A leaves 2, and clearing the last one
    // removes the entry.
    if (owner) {
        --*owner;
        if (--item->count == 0) Referents<Target>().Remove(objID);
    }
    objID = 0;
    type.clear();
}

template <class Target>
void CountedRef<Target>::SetObject(const std::string& owner, Target* obj) {
    Clear();
    if (!obj || obj->IsGone()) return;
    objID = Ref<Target>(obj).Identity();
    type = owner;
    Add(obj);
}

template <class Target>
CountedRef<Target>& CountedRef<Target>::Copy(const CountedRef& other) {
    // Clear would wipe the id and owner of this same handle before they are read.
    if (this == &other) return *this;
    Clear();
    objID = other.objID;
    type = other.type;
    Add(nullptr);
    return *this;
}

template <class Target>
Ref<Target> CountedRef<Target>::GetObject() const {
    const auto item = GetItem(objID);
    return item ? item->obj : Ref<Target>();
}

template <class Target>
Found<typename CountedRef<Target>::Item> CountedRef<Target>::GetItem(ID instID) {
    return Referents<Target>().Find(instID);
}
template <class Target>
int CountedRef<Target>::GetRefCount(Target* obj) {
    const auto item = GetItem(Ref<Target>(obj).Identity());
    return item ? item->count : 0;
}
template <class Target>
void CountedRef<Target>::ObjectReleased(Target* obj) {
    Referents<Target>().Remove(Ref<Target>(obj).Identity());
}
template <class Target>
void CountedRef<Target>::ClearAll() {
    Referents<Target>().Clear();
}

template <class Target>
void CountedRef<Target>::Print() const {
    // The text goes in as an argument, so that its braces are not taken for placeholders.
    LogInfo("{0}", "{{{{{ Begin " + type + " " + NumberText(objID) + " Referent");
    if (const auto item = GetItem(objID)) DebugItemReferents(*item);
    LogInfo("{0}", "}}}}} End " + type + " " + NumberText(objID) + " Referent");
}

template <class Target>
void CountedRef<Target>::DebugItemReferents(const Item& item) {
    // Clear lets an owner stay in the map with a count of 0.
    for (const auto& [owner, count] : item.owners)
        if (count != 0) LogInfo("========: Ref by {0}, Count: {1}", owner, count);
}

static std::string NameOf(const Object& object) {
    if (const auto* component = dynamic_cast<const Component*>(&object)) return component->sceneObject().name;
    const auto* sceneObject = dynamic_cast<const SceneObject*>(&object);
    return sceneObject ? sceneObject->name : "";
}

template <class Target>
void CountedRef<Target>::DebugObjectReferents() {
    const std::string name = isEngine<Target> ? "WeakRefEngine" : "WeakRef";
    LogInfo("{0}", "{{{{{{{{{{{{{{{{ " + name + " Begin Referents");
    for (const auto& [id, item] : Referents<Target>()) {
        std::string line = Format("===============> ObjID: {0}, Count: {1}", id, item.count);
        if (item.obj) line += ", Type: " + ReadableName(typeid(*item.obj).name());
        if (item.obj && isEngine<Target>) line += ", name: " + NameOf(*item.obj);
        LogInfo("{0}", line);
        DebugItemReferents(item);
    }
    LogInfo("{0}", "}}}}}}}}}}}}}}} " + name + " End Referents");
}

// The bodies are visible here alone, so a further target type needs its own line or it will not
// link.
template class CountedRef<MyObject>;
template class CountedRef<Object>;
