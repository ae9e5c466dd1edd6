/*
 * Shows one page at a time over the game. Show puts a builder in a queue, whose front belongs to
 * the page that stands. Leave destroys that page, gives its answer and has Next build the
 * following one or uncover the game.
 */
#include "desktop/PhonePage.h"

#include <deque>

#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"
#include "engine/input/Input.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"

DESCRIBE(PhonePage) {}

static std::deque<std::function<void()>> waiting;  // the first one stands

void PhonePage::Show(const std::string& name, std::function<void(SceneObject&)> fill) {
    if (waiting.empty()) ProcessState::OnReset([] { waiting.clear(); });
    waiting.push_back([name, fill = std::move(fill)] {
        Loop::Cover(true);
        const auto page = Template::Instantiate("Phone/" + name);
        // Without its template a page is skipped, so those behind it still come.
        if (!page) return Next();
        page->survivesScenes = true;
        Guarded("a page of the phone", [&] { fill(*page); });
    });
    if (waiting.size() == 1) Loop::Post(waiting.front());
}

void PhonePage::Next() {
    if (!waiting.empty()) waiting.pop_front();
    if (waiting.empty())
        Loop::Cover(false);
    else
        Loop::Post(waiting.front());
}

void PhonePage::Leave(std::function<void()> answer) {
    // Leaving twice would have Next drop a page that hasn't been shown.
    if (sceneObject().IsDestroying()) return;
    sceneObject().Destroy();
    if (answer) Guarded("an answer to the phone", answer);
    Next();
}

void PhonePage::OnUpdate() {
    if (Input::backPressed) OnBack();
}
