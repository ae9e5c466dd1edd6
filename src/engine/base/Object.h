#pragma once

#include <stdexcept>
#include <type_traits>
#include <utility>

struct ClassInfo;

// Everything that others may point at while its life is in someone else's hands: scene objects,
// components, assets. Point at it with a Ref.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    static const ClassInfo& StaticClass();
    virtual const ClassInfo& Class() const { return StaticClass(); }
    const char* ClassName() const;

    // From now on every Ref to this object reads as missing, though its memory may live on for a while.
    void EndReferences();
    bool IsGone() const;

private:
    template <class>
    friend class Ref;
    unsigned slot, generation;
};

struct MissingReference : std::runtime_error {
    using runtime_error::runtime_error;
};

// The generation of every slot ever used. Objects that take over a slot get the next generation.
namespace slots {
constexpr unsigned chunkBits = 14, maxChunks = 4096;
extern unsigned* chunks[maxChunks];
inline unsigned Generation(unsigned slot) { return chunks[slot >> chunkBits][slot & ((1u << chunkBits) - 1)]; }
[[noreturn]] void ThrowMissing(const char* type);
}  // namespace slots

template <class T>
const char* TypeName();

// A checked reference: tests as false once its object is destroyed, and throws when it is used then.
// Three words without a counter, so copying and dropping it is free.
template <class T>
class Ref {
public:
    using Type = T;

    Ref() = default;
    Ref(std::nullptr_t) {}

    // Takes interfaces too: they need not derive from Object, the object behind them does.
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(U* object) {
        if (!object) return;
        const Object* base;
        if constexpr (std::is_base_of_v<Object, U>)
            base = object;
        else
            base = dynamic_cast<const Object*>(object);
        slot = base->slot;
        generation = base->generation;
        pointer = object;
    }

    template <class U>
    requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>) Ref(const Ref<U>& other)
        : slot(other.slot), generation(other.generation), pointer(other.pointer) {}

    explicit operator bool() const { return pointer && slots::Generation(slot) == generation; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) slots::ThrowMissing(TypeName<T>());
        return *pointer;
    }

    // The plain pointer, or null when the object is gone: for comparing and for a use right here.
    T* Get() const { return *this ? pointer : nullptr; }

    template <class U>
    Ref<U> As() const {
        return Ref<U>(dynamic_cast<U*>(Get()));
    }

    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !*this; }

    // Tells apart objects that lived at the same address, also after their end.
    unsigned long long Identity() const { return pointer ? (unsigned long long)generation << 32 | slot : 0; }

private:
    template <class>
    friend class Ref;
    unsigned slot = 0, generation = 0;
    T* pointer = nullptr;
};

// A callback that ends with its owner. Once the owner is gone the call is skipped; it then answers true,
// which means "finished" to repeating timers and waits.
template <class Owner, class Function>
struct Bound {
    Ref<Owner> owner;
    Function function;

    template <class... Values>
    auto operator()(Values&&... values) {
        using Result = decltype(function(std::forward<Values>(values)...));
        if (!owner) {
            if constexpr (std::is_void_v<Result>)
                return;
            else if constexpr (std::is_same_v<Result, bool>)
                return true;
            else
                return Result{};
        }
        return function(std::forward<Values>(values)...);
    }
};
template <class Owner, class Function>
Bound<Owner, Function> Bind(Owner* owner, Function function) {
    return {owner, std::move(function)};
}

// The type's name as the code writes it, for log lines and names.
template <class T>
const char* TypeName() {
    struct Text {
        char characters[256] = {};
        constexpr explicit Text(const char* from) {
            while (*from != '=') ++from;  // "... TypeName() [T = NAME]", with g++ "[with T = NAME]"
            from += 2;
            int length = 0;
            while (from[length]) ++length;
            while (from[length] != ']') --length;
            for (int i = 0; i < length && i < 255; ++i) characters[i] = from[i];
        }
    };
    static constexpr Text text(__PRETTY_FUNCTION__);
    return text.characters;
}
