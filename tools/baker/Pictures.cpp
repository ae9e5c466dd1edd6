#include <map>

#include "Atlas.h"
#include "Recipes.h"
#include "Sheet.h"
#include "Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace {

// Sums up all that a recipe's picture depends on.
class Keys {
public:
    Keys(const RecipeBook& book, const ArtSources& sources) : book(book), sources(sources) {}

    void Add(Hash& key, const Recipe& recipe, int depth = 0) {
        key.Add(NumberText(recipe.texelsPerUnit));
        AddWords(key, recipe.words, recipe.file, depth);
    }

private:
    void AddWords(Hash& key, const Words& words, const std::string& file, int depth) {
        for (const Word& word : words) {
            key.Add(word.isGroup ? "(" : word.text);
            if (word.isGroup) {
                AddWords(key, word.group, file, depth);
                key.Add(")");
            } else if (const Recipe* recipe = book.Find(word.text, file)) {
                if (depth < 16) Add(key, *recipe, depth + 1);
            } else if (IsCodePoints(word.text)) {
                key.Add(ArtHash(word.text));
            }
        }
    }
    const std::string& ArtHash(const std::string& codePoints) {
        const auto [place, isNew] = art.try_emplace(codePoints);
        const std::string path = sources.PicturePath(codePoints);
        if (isNew && files::Exists(path)) place->second = Hash().Add(files::Read(path).value_or("")).Text();
        return place->second;
    }

    const RecipeBook& book;
    const ArtSources& sources;
    std::map<std::string, std::string> art;
};

}  // namespace

void BakePictures(Workshop& workshop, const std::string& sheets, const std::string& needed) {
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(workshop.assets, ".pictures", problems);
    for (const std::string& problem : problems) workshop.Report(problem);

    const std::string packages = workshop.assets + "/packages/node_modules/";
    const ArtSources sources{packages + "@lobehub/fluent-emoji-3d/assets",
                             packages + "@expo-google-fonts/signika/700Bold/Signika_700Bold.ttf"};

    struct Job {
        const Recipe* recipe;
        Hash key;
        Sprite sprite;
        bool isGood = false;
    };
    std::vector<Job> jobs;
    Keys keys(book, sources);
    for (const Recipe& recipe : book.All()) {
        if (recipe.name.starts_with('_')) continue;
        Job& job = jobs.emplace_back(&recipe, workshop.NewKey());
        keys.Add(job.key, recipe);
    }
    workshop.ForEach(jobs.size(), [&](size_t i) {
        Job& job = jobs[i];
        const Recipe& recipe = *job.recipe;
        const std::string bytes = workshop.Cached(job.key, [&] {
            try {
                return Sprite::From(Paint(recipe, book, sources), recipe.texelsPerUnit).Encode();
            } catch (const RecipeError& error) {
                workshop.Report(Format("{0}/{1}:{2}: {3}", workshop.assets, recipe.file, error.line, error.what()));
                return std::string();
            }
        });
        std::optional<Sprite> sprite = Sprite::Decode(bytes);
        job.isGood = sprite.has_value();
        if (sprite) job.sprite = std::move(*sprite);
    });

    std::map<std::string, std::vector<const Job*>> features;
    for (const Job& job : jobs) {
        if (job.isGood) features[job.recipe->feature].push_back(&job);
    }
    const std::vector<std::pair<std::string, std::vector<const Job*>>> atlases(features.begin(), features.end());
    workshop.ForEach(atlases.size(), [&](size_t i) {
        const auto& [feature, jobs] = atlases[i];
        const std::string path = "Atlas/" + feature + ".json";
        Hash key = workshop.NewKey();
        std::vector<NamedSprite> sprites;
        for (const Job* job : jobs) {
            key.Add(job->recipe->name).Add(job->key.Text());
            sprites.push_back({job->recipe->name, job->sprite});
        }
        if (!sheets.empty()) files::Write(sheets + "/" + feature + ".png", DrawSheet(sprites, sources.font));
        if (workshop.IsCurrent(path, key)) {
            const JsonNode index = JsonNode::Parse(files::Read(workshop.output + "/" + path).value_or(""));
            bool isComplete = true;
            for (const JsonNode& texture : index["textures"]) {
                isComplete &= workshop.IsCurrent("Atlas/" + texture.Text(), key);
            }
            if (isComplete) return;
        }
        std::vector<std::string> textures;
        const JsonNode index = PackAtlas(feature, sprites, textures);
        for (size_t k = 0; k < textures.size(); k++) {
            const std::string texture = "Atlas/" + index["textures"][static_cast<int>(k)].Text();
            workshop.Put(texture, textures[k]);
            workshop.SetCurrent(texture, key);
        }
        workshop.Put(path, index.Print());
        workshop.SetCurrent(path, key);
    });

    if (needed.empty()) return;
    const std::string list = files::Read(needed).value_or("");
    for (const std::string_view line : Split(list, '\n')) {
        const std::string name(Trimmed(line));
        if (!name.empty() && !book.Find(name, "")) workshop.Report("no recipe gives the picture " + name);
    }
}
