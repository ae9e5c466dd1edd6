// check_templates: opens every template of the game, on a narrow and on a wide screen, and reports what is
// wrong with it: unknown names, fields that nothing fills, missing pictures, texts that do not fit, buttons that
// reach beyond the screen.
#include <cstdio>
#include <set>

#include "core/scene/LayoutUtils.h"
#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/ui/ViewMask.h"
#include "engine/window/Screen.h"

static void CheckTexts(const std::string& path, SceneObject& root, std::set<std::string>& findings) {
    for (const auto& text : root.GetComponentsInChildren<Text>(true))
        if (!text->Fits())
            findings.insert(path + ": \"" + text->GetText() + "\" does not fit into " + text->sceneObject().name +
                            " at " + std::to_string(Screen::width) + " x " + std::to_string(Screen::height));
}

static void CheckButtons(const std::string& path, SceneObject& root, const Canvas& canvas,
                         std::set<std::string>& findings) {
    for (const auto& button : root.GetComponentsInChildren<Selectable>(true))
        if (!button->sceneObject().GetComponentInParent<ViewMask>() &&
            !GameUtils::Contains(canvas.rect(), button->rect()))
            findings.insert(path + ": " + button->sceneObject().name + " reaches beyond the screen at " +
                            std::to_string(Screen::width) + " x " + std::to_string(Screen::height));
}

// All that can be instantiated: no pieces, styles and clips. Paths that begin with a feature name the same files again.
static std::vector<std::string> Templates() {
    std::vector<std::string> paths = Assets::List("", ".xml");
    std::erase_if(paths, [](const std::string& path) {
        for (const char* part : {"Pieces/", "Styles/", "Clips/"})
            if (path.starts_with(part)) return true;
        const std::string rest = path.substr(path.find('/') + 1);
        return rest != path && Assets::Find(rest, {".xml"}) == Assets::Find(path, {".xml"});
    });
    return paths;
}

int main() {
    Assets::UseGame();
    std::set<std::string> findings;
    const auto paths = Templates();
    for (const auto& path : paths) {
        for (const auto& problem : Template::Check(path)) findings.insert(problem);
        for (const int width : {1024, 1792}) {  // 4:3 and 21:9
            Screen::width = width;
            Screen::height = 768;
            const LogCapture log;
            auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
            if (const auto object = Template::Instantiate(path, &canvas.sceneObject())) {
                CheckTexts(path, *object, findings);
                if (path.starts_with("Dialogs/")) CheckButtons(path, *object, canvas, findings);
            }
            for (const auto& line : log.lines)
                if (line.kind != LogKind::Info && !findings.contains(line.text))
                    findings.insert(path + ": " + line.text);
            Loop::Reset();
        }
    }
    for (const auto& finding : findings) std::printf("%s\n", finding.c_str());
    std::printf("%zu templates, %zu findings\n", paths.size(), findings.size());
    return findings.empty() ? 0 : 1;
}
