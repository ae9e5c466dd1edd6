#include "home/main/NextPlaces.h"

#include <memory>

#include "engine/draw/Drawing.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Routine.h"

// One of each texture: the shop, then a level and the dialog before it. They take 33 MB, and what was seen longest ago
// makes room for them.
static constexpr std::string_view pictures[] = {"Shop/gems_1", "Element/wood_4", "Icon/booster/hammer",
                                                "Icon/reprompt/streak_1"};

static Routine Read() {
    for (const std::string_view picture : pictures) {
        co_await Seconds(0.2f);
        co_await Until([] { return Gpu::IsComplete(); });  // first what he looks at
        const auto isRead = std::make_shared<bool>(false);
        Texture::Prepare(Sprite::Load(picture).texture, [isRead] { *isRead = true; });
        co_await Until([isRead] { return *isRead; });
    }
}

void ReadNextPlaces(Component& home) {
    static RoutineHandle reading;
    if (!Drawing::hasWindow) return;
    reading.Stop();
    reading = Routines::Start(home, Read());
}
