#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "engine/scene/Loop.h"

// A callback on which somebody waits, for those who may forget it or end before they get to it. It is made once: when
// it is called, or, with empty values, in the frame after the last copy has gone.
//
//     present(Promise<>([this] { GoHome(); }));
template <class... Values>
std::function<void(Values...)> Promise(std::type_identity_t<std::function<void(Values...)>> callback) {
    struct Kept {
        std::function<void(Values...)> callback;
        ~Kept() {
            if (callback && !Loop::isQuitting) Loop::Post([callback = std::move(callback)] { callback(Values()...); });
        }
    };
    return [kept = std::make_shared<Kept>(std::move(callback))](Values... values) {
        if (const auto call = std::exchange(kept->callback, {})) call(std::move(values)...);
    };
}
