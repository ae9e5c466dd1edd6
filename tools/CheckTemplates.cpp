// check_templates [LANGUAGE...]: opens every template of the game, on a narrow and on a wide screen and in every
// language, and reports what is wrong with it: unknown names, fields that nothing fills, missing pictures, texts that
// do not fit, buttons that no finger reaches, words that nobody has translated.
// Then it opens every dialog with its sample, and closes it.
// What has nothing to do with languages it checks when English is among those named.
#include <cctype>
#include <cstdio>
#include <map>
#include <set>

#include "DialogCheck.h"
#include "engine/assets/Assets.h"
#include "engine/base/Contains.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "runtime/NGameConfig.h"
#include "runtime/NGameRuntime.h"
#include "tables/TextTables.h"
#include "ui/language/NLocalizationManager.h"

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

static void StartLanguage(const std::string& language) {
    NGameRuntime::Instance()->SetCurrentABTestGroup(0);
    NTableManager::LoadTableConfig(NGameConfig::TABLE_ROOT_PATH);
    NTableManager::ReloadLocalizationTable(NGameConfig::TABLE_ROOT_PATH, 0, "string");
    NLocalizationManager::Instance()->SetCurrentLang(language);
}

// Labels let touches through: a button needs something else, seen or not.
static void CheckTouches(const std::string& path, SceneObject& root, std::set<std::string>& findings) {
    for (const auto& button : root.GetComponentsInChildren<Selectable>(true)) {
        bool isReached = false;
        for (const auto& graphic : button->sceneObject().GetComponentsInChildren<Graphic>(true))
            isReached |= graphic->takesTouches && graphic->sceneObject().GetComponentInParent<Selectable>() == button;
        if (!isReached) findings.insert(Format("{0}: no finger reaches {1}", path, button->sceneObject().name));
    }
}

static void OpenAll(const std::vector<std::string>& paths, std::set<std::string>& findings) {
    for (const auto& path : paths) {
        if (path.starts_with("Scenes/")) continue;  // they hold what exists only once
        const LogCapture log;
        auto& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>();
        if (const auto object = Template::Instantiate(path, &canvas.sceneObject())) {
            CheckTexts(path, *object, true, findings);
            CheckTouches(path, *object, findings);
            if (LacksSample(path, *object)) findings.insert(path + ": no SAMPLE opens this dialog");
        }
        canvas.sceneObject().DestroyNow();
        for (const auto& line : log.lines)
            if (line.kind != LogKind::Info && !findings.contains(line.text)) findings.insert(path + ": " + line.text);
    }
}

// "x{0}" and "x3" have none.
static bool HasWords(std::string_view text) {
    bool isInBraces = false;
    int letters = 0;
    for (const char c : text) {
        isInBraces = (isInBraces || c == '{') && c != '}';
        letters = !isInBraces && std::isalpha(static_cast<unsigned char>(c)) ? letters + 1 : 0;
        if (letters > 1) return true;
    }
    return false;
}

// English texts, from the table and from templates, that some languages lack.
static std::map<std::string, std::vector<std::string>> Untranslated(const std::vector<std::string>& paths) {
    std::set<std::string> texts;
    std::map<std::string, std::vector<std::string>> lacking;
    for (const auto& language : NGameConfig::LanguageSupported()) {  // English is the first
        StartLanguage(language);
        if (language != NLocalizationManager::DEFAULT_LANG) {
            for (const auto& text : texts)
                if (!NTableManager::GetStringByID(text)) lacking[text].push_back(language);
        } else {
            for (const auto& row : NTableManager::GetString().entries())
                texts.insert(Replaced(std::string(row.Value), "\n", "\\n"));
            for (const auto& path : paths) {
                if (IsForDevelopers(path)) continue;
                if (path.ends_with("_Language_Dialog")) continue;  // each language is called what it calls itself
                if (const auto object = Template::Instantiate(path))
                    for (const auto& text : object->GetComponentsInChildren<Text>(true))
                        texts.insert(text->TemplateWords());
            }
            std::erase_if(texts, [](const auto& text) { return !HasWords(text); });
        }
        Loop::Reset();
    }
    return lacking;
}

int main(int count, char** arguments) {
    Assets::UseGame();
    const auto paths = Templates();
    if (count > 1 && arguments[1] == std::string("--untranslated")) {
        for (const auto& [text, languages] : Untranslated(paths)) {
            std::printf("%s\n", text.c_str());
            for (const auto& language : languages) std::printf("  %s\n", ToLower(language).c_str());
        }
        return 0;
    }
    const auto& all = NGameConfig::LanguageSupported();
    std::vector<std::string> languages(arguments + 1, arguments + count);
    if (languages.empty()) languages = all;
    std::set<std::string> findings;
    if (Contains(languages, NLocalizationManager::DEFAULT_LANG)) {
        for (const auto& path : paths)
            for (const auto& problem : Template::Check(path)) findings.insert(problem);
        for (const auto& [text, lacking] : Untranslated(paths))
            if (lacking.size() + 1 == all.size()) findings.insert("nobody has translated " + text);
    }
    for (const auto& language : languages)
        for (const int width : {922, 1792}) {  // 6:5 and 21:9
            Screen::width = width;
            Screen::height = 768;
            StartLanguage(language);
            OpenAll(paths, findings);
            Loop::Reset();
        }
    CheckDialogs(languages, findings);
    for (const auto& finding : findings) std::printf("%s\n", finding.c_str());
    std::printf("%zu templates, %zu findings\n", paths.size(), findings.size());
    return findings.empty() ? 0 : 1;
}
