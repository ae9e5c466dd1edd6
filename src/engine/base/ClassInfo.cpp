/*
 * Keeps a linked list of the described classes and looks up classes and handlers by name. Static
 * entries join it at start-up; the ClassInfo behind an entry is made only when asked for.
 */
#include "engine/base/ClassInfo.h"

#include <unordered_map>

// Null before any constructor runs, so entries from different source files can join in whatever
// order.
static description::Entry* entries = nullptr;

description::Entry::Entry(const char* name, const ClassInfo& (*get)()) : name(name), get(get), next(entries) {
    entries = this;
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    // Built at the first call: an entry that joins later is not found by name.
    static const auto classes = [] {
        std::unordered_map<std::string_view, const ClassInfo& (*)()> all;
        for (auto* entry = entries; entry; entry = entry->next) all.emplace(entry->name, entry->get);
        return all;
    }();
    const auto found = classes.find(name);
    return found == classes.end() ? nullptr : &found->second();
}

std::vector<const ClassInfo*> ClassInfo::All() {
    std::vector<const ClassInfo*> all;
    for (auto* entry = entries; entry; entry = entry->next) all.push_back(&entry->get());
    return all;
}

void ClassInfo::Add(const char* field, FieldMark mark, std::ptrdiff_t offset, const void* type) {
    fields.push_back({field, mark, offset, type});
}

const HandlerInfo* ClassInfo::Handler(std::string_view handler) const {
    for (const ClassInfo* at = this; at; at = at->base)
        for (const auto& own : at->handlers)
            if (own.name == handler) return &own;
    return nullptr;
}
