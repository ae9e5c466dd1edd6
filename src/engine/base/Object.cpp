/*
 * Gives each object a slot and remembers the slot's generation at that time. Ending the references
 * raises the generation in the table, so each Ref holding the old number reads as missing. Slots
 * are used again, but the chunks stay allocated, so a Ref can still check after its object is
 * gone.
 */
#include "engine/base/Object.h"

#include <mutex>
#include <string>
#include <vector>

#include "engine/base/ClassInfo.h"

namespace slots {

unsigned* chunks[maxChunks];

static std::mutex mutex;
static unsigned used = 0;
static std::vector<unsigned>& Free() {
    static auto* free = new std::vector<unsigned>;  // never destroyed: objects may outlive static data
    return *free;
}

static unsigned Take() {
    const std::lock_guard lock(mutex);
    if (!Free().empty()) {
        const unsigned slot = Free().back();
        Free().pop_back();
        return slot;
    }
    const unsigned slot = used++;
    if (slot >> chunkBits >= maxChunks) throw std::runtime_error("too many objects");
    // Slot 20000 is entry 3616 of chunk 1.
    unsigned*& chunk = chunks[slot >> chunkBits];
    if (!chunk) {
        chunk = new unsigned[1u << chunkBits];
        // Generations start at 1, so the Identity of a set Ref differs from the 0 of an empty one.
        std::fill_n(chunk, 1u << chunkBits, 1);
    }
    return slot;
}

static void Give(unsigned slot) {
    const std::lock_guard lock(mutex);
    Free().push_back(slot);
}

void ThrowMissing(const char* type) {
    throw MissingReference(std::string("the ") + type + " is gone or was never set");
}

}  // namespace slots

Object::Object() : slot(slots::Take()), generation(slots::Generation(slot)) {}

Object::~Object() {
    // Must come before the slot is given back, or its next owner could start with the old
    // generation.
    EndReferences();
    slots::Give(slot);
}

void Object::EndReferences() {
    if (!IsGone()) ++slots::chunks[slot >> slots::chunkBits][slot & ((1u << slots::chunkBits) - 1)];
}

bool Object::IsGone() const { return slots::Generation(slot) != generation; }

const ClassInfo& Object::StaticClass() {
    static const ClassInfo info{"Object"};
    return info;
}

const char* Object::ClassName() const { return Class().name; }
