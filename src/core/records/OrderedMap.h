/*
 * Keeps entries on a doubly linked list in the order of insertion and, from the ninth entry on,
 * also chains the same nodes into hash buckets. Lookups go through FindNode, which walks the list
 * while there are no buckets and follows a single chain afterwards. Append and the private Remove
 * update the list, the count and the chains together, so a new way of changing entries must do the
 * same. Append does not look for duplicates; the map and the set on top call FindNode first.
 */
#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/base/Found.h"

// The common part of OrderedMap and OrderedSet: entries that stand in the order in which they were added and
// are found by their key. An entry keeps its address until it is removed.
template <class Key, class Entry>
class OrderedEntries {
    struct Node {
        Entry entry;
        // Kept so that copying, rebuilding and removing need not hash the key again, and so that
        // FindNode compares keys only where the hashes agree.
        std::size_t hash;
        Node* previous = nullptr;
        Node* next = nullptr;
        // The chain within one bucket, newest node first; it has a meaning only while there are
        // buckets.
        Node* sameBucket = nullptr;
    };

public:
    // Texts are looked up without making a std::string.
    using Wanted = std::conditional_t<std::is_same_v<Key, std::string>, std::string_view, Key>;

    OrderedEntries() = default;
    OrderedEntries(const OrderedEntries& other) {
        // The copy gets nodes of its own and builds its own buckets as it grows, since the other's
        // buckets point at the other's nodes.
        for (const Node* node = other.first; node; node = node->next) Append(node->hash, node->entry);
    }
    OrderedEntries(OrderedEntries&& other) noexcept { Swap(other); }
    // The parameter is already a copy or a moved-from source, so after the swap the old nodes die
    // with it, and assigning a container to itself does no harm.
    OrderedEntries& operator=(OrderedEntries other) noexcept {
        Swap(other);
        return *this;
    }
    ~OrderedEntries() { Clear(); }

    int Count() const { return count; }
    bool IsEmpty() const { return count == 0; }
    bool Has(const Wanted& key) const { return FindNode(key); }

    template <class E>
    class Iterator {
    public:
        using iterator_category = std::forward_iterator_tag;
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using pointer = E*;
        using reference = E&;

        // A null node is the end, so an empty container's begin equals its end, and the end must
        // not be advanced or dereferenced.
        explicit Iterator(Node* node = nullptr) : node(node) {}
        E& operator*() const { return node->entry; }
        E* operator->() const { return &node->entry; }
        Iterator& operator++() {
            node = node->next;
            return *this;
        }
        Iterator operator++(int) { return Iterator(std::exchange(node, node->next)); }
        bool operator==(const Iterator&) const = default;

    private:
        Node* node;
    };

    // The common part offers entries for reading only: an item of a set changed in place would no
    // longer match its stored hash.
    auto begin() const { return Iterator<const Entry>(first); }
    auto end() const { return Iterator<const Entry>(); }

    // The same entries in the same order.
    bool operator==(const OrderedEntries& other) const {
        return std::equal(begin(), end(), other.begin(), other.end());
    }

    bool Remove(const Wanted& key) {
        Node* node = FindNode(key);
        if (node) Remove(node);
        return node;
    }
    template <class Condition>
    void RemoveIf(Condition condition) {
        for (Node* node = first; node;) {
            // Taken before the condition is asked, because Remove deletes the node. The condition
            // must therefore not remove entries itself.
            Node* next = node->next;
            if (condition(std::as_const(node->entry))) Remove(node);
            node = next;
        }
    }
    void Clear() {
        // The step to the next node happens before the delete, which would otherwise free the link
        // that is still needed.
        for (Node* node = first; node;) delete std::exchange(node, node->next);
        first = last = nullptr;
        count = 0;
        // Leaves no pointers to deleted nodes and puts lookups back to walking the list.
        buckets.clear();
    }

protected:
    static const Key& KeyOf(const Entry& entry) {
        if constexpr (std::is_same_v<Key, Entry>)
            return entry;
        else
            return entry.first;
    }
    static std::size_t HashOf(const Wanted& key) {
        // The buckets are chosen by the low bits of the result; the shift moves bits 20 and up of
        // the product there, which depend on many bits of the key.
        return std::hash<Wanted>()(key) * 0x9E3779B97F4A7C15u >> 20;  // spreads keys that differ only in high bits
    }

    Node* FindNode(const Wanted& key) const {
        if (buckets.empty()) {
            for (Node* node = first; node; node = node->next)
                if (KeyOf(node->entry) == key) return node;
            return nullptr;
        }
        const std::size_t hash = HashOf(key);
        for (Node* node = buckets[hash & (buckets.size() - 1)]; node; node = node->sameBucket)
            if (node->hash == hash && KeyOf(node->entry) == key) return node;
        return nullptr;
    }

    // The caller knows that the key is new.
    template <class... Parts>
    Node* Append(std::size_t hash, Parts&&... parts) {
        // The entry is built before anything is linked, so if its constructor throws, the
        // container is unchanged. Each node is an allocation of its own, which is why entries keep
        // their address while the buckets grow.
        Node* node = new Node{Entry(std::forward<Parts>(parts)...), hash, last};
        (last ? last->next : first) = node;
        last = node;
        ++count;
        // The ninth entry makes 32 buckets and the 33rd makes 64. Rebuild walks the whole list,
        // where the new node already stands, so the node must not be put into a bucket a second
        // time.
        if (count > 8 && count > static_cast<int>(buckets.size()))
            Rebuild();
        else if (!buckets.empty())
            PutIntoBucket(node);
        return node;
    }

    Node* first = nullptr;

private:
    // Nodes change owner without moving, so pointers to entries stay valid, and a container that
    // was moved from is left empty and usable.
    void Swap(OrderedEntries& other) noexcept {
        std::swap(first, other.first);
        std::swap(last, other.last);
        std::swap(count, other.count);
        buckets.swap(other.buckets);
    }
    void PutIntoBucket(Node* node) {
        Node*& bucket = buckets[node->hash & (buckets.size() - 1)];
        node->sameBucket = bucket;
        bucket = node;
    }
    void Rebuild() {
        // Starting from null heads, each node's old chain link is overwritten as it is put into
        // its new bucket.
        buckets.assign(buckets.empty() ? 32 : buckets.size() * 2, nullptr);
        for (Node* node = first; node; node = node->next) PutIntoBucket(node);
    }
    void Remove(Node* node) {
        if (!buckets.empty()) {
            // Follows the links themselves rather than the nodes, so the head of a chain needs no
            // special case. The node must belong to this container, or the walk would run off the
            // end.
            Node** link = &buckets[node->hash & (buckets.size() - 1)];
            while (*link != node) link = &(*link)->sameBucket;
            *link = node->sameBucket;
        }
        (node->previous ? node->previous->next : first) = node->next;
        (node->next ? node->next->previous : last) = node->previous;
        --count;
        delete node;
    }

    Node* last = nullptr;
    int count = 0;
    std::vector<Node*> buckets;  // a power of two; none while a walk over the few entries is faster
};

// The dictionary of saved records: walked in the order in which the keys were added.
template <class Key, class Value>
class OrderedMap : public OrderedEntries<Key, std::pair<const Key, Value>> {
    using Base = OrderedEntries<Key, std::pair<const Key, Value>>;

public:
    using Wanted = typename Base::Wanted;
    using KeyType = Key;
    using ValueType = Value;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<std::pair<const Key, Value>> entries) {
        // Of entries with the same key the first one stays, as Add refuses the later ones.
        for (const auto& [key, value] : entries) Add(key, value);
    }

    // A missing key is added with the default value.
    Value& operator[](const Wanted& key) {
        auto* node = this->FindNode(key);
        // Both halves of the pair are built in place; the empty tuple gives Value(), so a number
        // starts at 0 and the value type needs no copying or moving.
        if (!node) node = this->Append(this->HashOf(key), std::piecewise_construct, std::tuple(Key(key)), std::tuple());
        return node->entry.second;
    }
    Found<Value> Find(const Wanted& key) {
        auto* node = this->FindNode(key);
        return node ? &node->entry.second : nullptr;
    }
    Found<const Value> Find(const Wanted& key) const {
        auto* node = this->FindNode(key);
        return node ? &node->entry.second : nullptr;
    }
    Value Get(const Wanted& key, Value otherwise = {}) const {
        auto* node = this->FindNode(key);
        return node ? node->entry.second : otherwise;
    }

    // False, and nothing changes, when the key is already there.
    bool Add(const Wanted& key, Value value) {
        if (this->FindNode(key)) return false;
        this->Append(this->HashOf(key), Key(key), std::move(value));
        return true;
    }
    // A key that is already there keeps its place.
    void Set(const Wanted& key, Value value) {
        if (auto* node = this->FindNode(key))
            node->entry.second = std::move(value);
        else
            this->Append(this->HashOf(key), Key(key), std::move(value));
    }

    using Base::begin;
    using Base::end;
    // Values may be changed during this walk, while the key is const in the pair and so keeps
    // matching its hash.
    auto begin() { return typename Base::template Iterator<std::pair<const Key, Value>>(this->first); }
    auto end() { return typename Base::template Iterator<std::pair<const Key, Value>>(); }
};

// The set of saved records: walked in the order in which the items were added.
template <class Item>
class OrderedSet : public OrderedEntries<Item, Item> {
    using Base = OrderedEntries<Item, Item>;

public:
    using value_type = Item;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<Item> items) {
        for (const auto& item : items) Add(item);
    }

    // False when the item is already there.
    bool Add(const typename Base::Wanted& item) {
        if (this->FindNode(item)) return false;
        this->Append(this->HashOf(item), Item(item));
        return true;
    }
};
