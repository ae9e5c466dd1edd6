#pragma once

#include <string>

#include "core/records/OrderedMap.h"
#include "engine/base/Object.h"

// For finding out who still refers to an object: handles that are counted by owner, and a log of the counts.
//
//     WeakRef ref;
//     ref.SetObject("the owner", &object);
//     WeakRef::DebugObjectReferents();
//
// A handle keeps no object alive. WeakRef is for plain objects, WeakRefEngine for scene objects and components.
template <class Target>
class CountedRef {
public:
    using ID = unsigned long long;
    struct Item {
        int count = 0;
        Ref<Target> obj;
        OrderedMap<std::string, int> owners;
    };

    CountedRef() = default;
    CountedRef(const CountedRef& other) { Copy(other); }
    CountedRef& operator=(const CountedRef& other) { return Copy(other); }
    ~CountedRef() { Clear(); }

    ID ObjID() const { return objID; }
    bool IsAlive() const { return objID != 0; }
    bool Equal(const CountedRef& other) const { return objID == other.objID; }
    static bool Equal(const CountedRef& left, const CountedRef& right) { return left.Equal(right); }

    void SetObject(const std::string& owner, Target* obj);
    Ref<Target> GetObject() const;
    template <class T>
    Ref<T> GetObject() const {
        return GetObject().template As<T>();
    }
    void Clear();
    CountedRef& Copy(const CountedRef& other);

    static int GetRefCount(Target* obj);
    static void ObjectReleased(Target* obj);
    static void ClearAll();
    static Found<Item> GetItem(ID instID);

    void Print() const;
    static void DebugItemReferents(const Item& item);
    static void DebugObjectReferents();

private:
    void Add(Target* obj);

    ID objID = 0;
    std::string type;  // the owner under which it counts
};

class MyObject : public Object {};

using WeakRef = CountedRef<MyObject>;
using WeakRefEngine = CountedRef<Object>;
extern template class CountedRef<MyObject>;
extern template class CountedRef<Object>;
