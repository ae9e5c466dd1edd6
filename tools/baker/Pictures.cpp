/*
 * Bakes recipes into atlases of pictures and repeats only the work whose input has changed.
 * Recipes are grouped by feature or bundle, and each gets a key of what its picture depends on;
 * the keys of a group make up the key of its atlas. An atlas whose files still carry that key is
 * left alone. The others go through two passes: the jobs are painted into sprites, then the
 * sprites of each atlas are packed and its textures and index written.
 */
#include <cstring>
#include <map>

#include "Atlas.h"
#include "Models.h"
#include "Recipes.h"
#include "Sheet.h"
#include "Workshop.h"
#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "engine/draw/TextureFile.h"
#include "pack/BundleList.h"

namespace {

// Sums up all that a recipe's picture depends on.
class Keys {
public:
    explicit Keys(const RecipeBook& book) : book(book) {}

    // Takes in the unit, the recipe's words and, through AddWords, those of the recipes they name,
    // so that a change in a shared recipe reaches its users. The recipe's own name and file don't
    // count here.
    void Add(Hash& key, const Recipe& recipe, int depth = 0) {
        key.Add(NumberText(recipe.texelsPerUnit));
        AddWords(key, recipe.words, recipe.file, depth);
    }

private:
    void AddWords(Hash& key, const Words& words, const std::string& file, int depth) {
        for (size_t i = 0; i < words.size(); i++) {
            const Word& word = words[i];
            key.Add(word.isGroup ? "(" : word.text);
            if (word.text == "model" && i + 1 < words.size()) key.Add(ModelKey(words, i + 1));
            if (word.isGroup) {
                AddWords(key, word.group, file, depth);
                // The closing bracket keeps "(a b) c" and "(a b c)" apart, whose words are
                // otherwise the same.
                key.Add(")");
            } else if (const Recipe* recipe = book.Find(word.text, file)) {
                // Recipes that name each other in a circle would never end; after 16 steps only
                // the name counts.
                if (depth < 16) Add(key, *recipe, depth + 1);
            }
        }
    }
    // `at` is the place of the model's name. The words behind it fill the parameters in order;
    // where the words run out, parameters stay empty.
    static std::string ModelKey(const Words& words, size_t at) {
        try {
            const std::string& name = words[at].text;
            Model::Parameters parameters(Model::ParameterCount(name));
            for (std::string& parameter : parameters) {
                if (++at < words.size()) parameter = words[at].text;
            }
            return Model::Find(name, parameters)->key.Text();
        } catch (const std::runtime_error&) {
            return {};  // whoever paints it reports what is wrong
        }
    }
    const RecipeBook& book;
};

// What a model looks like, as it was drawn before if nothing about it has changed.
Picture Take(Workshop& workshop, const Shot& shot, float texelsPerUnit) {
    struct Head {
        int left, top, width, height;
        float sizeX, sizeY, pivotX, pivotY;
    } head;
    // The stored bytes are the Head as it lies in memory, followed by a PNG. Even a fresh drawing
    // is read back from them, so it is rounded to 8 bits like a stored one: 0.5 becomes 128 and
    // comes back as 128 / 255, about 0.502.
    const std::string bytes = workshop.Cached(Hash(shot.key).Add(NumberText(texelsPerUnit)), [&] {
        const Picture drawn = shot.take(texelsPerUnit);
        const Image& image = drawn.image;
        std::vector<unsigned char> texels;
        for (const Texel& texel : image.texels) {
            for (const float part : {texel.r, texel.g, texel.b, texel.a}) {
                texels.push_back(static_cast<unsigned char>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f));
            }
        }
        head = {image.left,  image.top,    image.width,  image.height,
                drawn.width, drawn.height, drawn.pivotX, drawn.pivotY};
        return std::string(reinterpret_cast<const char*>(&head), sizeof head) +
               EncodePng(texels, image.width, image.height);
    });
    std::memcpy(&head, bytes.data(), sizeof head);
    const std::vector<unsigned char> texels = DecodePng(bytes.substr(sizeof head));
    Picture picture;
    picture.image = Image(head.left, head.top, head.width, head.height);
    for (size_t i = 0; i < std::min(picture.image.texels.size(), texels.size() / 4); i++) {
        const unsigned char* in = &texels[i * 4];
        picture.image.texels[i] = Texel{in[0] / 255.0f, in[1] / 255.0f, in[2] / 255.0f, in[3] / 255.0f};
    }
    picture.width = head.sizeX, picture.height = head.sizeY, picture.pivotX = head.pivotX, picture.pivotY = head.pivotY;
    return picture;
}

// `recipe` points into the RecipeBook, which must outlive the job and not be read again meanwhile.
// `sprite` is empty until the job has run.
struct Job {
    const Recipe* recipe;
    Hash key;
    std::optional<Sprite> sprite;
};

// The pictures of one feature.
struct Atlas {
    std::string feature;
    Hash key;
    std::vector<Job> jobs;
    std::shared_ptr<const Album> album;  // that it holds
    bool isLater = false;                // players download it
    std::string IndexPath() const { return "Atlas/" + feature + ".json"; }
};

// The index is asked first, since it names the textures; one stale texture makes the whole atlas
// stale.
bool IsCurrent(Workshop& workshop, const Atlas& atlas) {
    if (!workshop.IsCurrent(atlas.IndexPath(), atlas.key)) return false;
    const JsonNode index = JsonNode::Parse(files::Read(workshop.output + "/" + atlas.IndexPath()).value_or(""));
    bool isComplete = true;
    for (const JsonNode& texture : index["textures"]) {
        isComplete &= workshop.IsCurrent("Atlas/" + texture.Text(), atlas.key);
    }
    return isComplete;
}

// An index without textures: what the pictures are called and where they lie is all that the tables need.
void PutNames(Workshop& workshop, const Atlas& atlas) {
    const JsonNode unpainted = JsonNode::Parse(R"({"size": [0, 0]})");
    JsonNode pictures = JsonNode::Object(), index = JsonNode::Object();
    for (const Job& job : atlas.jobs) pictures.Add(job.recipe->name, unpainted);
    index.Add("textures", JsonNode::Array());
    index.Add("pictures", std::move(pictures));
    if (atlas.album) index.Add("places", atlas.album->places);
    workshop.SetCurrent(atlas.IndexPath(), Hash());  // it is still to be baked
    workshop.Put(atlas.IndexPath(), index.Print());
}

}  // namespace

// The function in the result refers to the workshop, which must outlive it.
ArtSources Sources(Workshop& workshop) {
    return {FontFiles(workshop),
            [&](const Shot& shot, float texelsPerUnit) { return Take(workshop, shot, texelsPerUnit); }};
}

void BakePictures(Workshop& workshop, const std::string& sheets, const std::string& needed, bool isFirst) {
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(workshop.assets, ".pictures", problems);
    for (const std::string& problem : problems) workshop.Report(problem);
    const ArtSources sources = Sources(workshop);

    Keys keys(book);
    const BundleList bundles(files::Read(workshop.assets + "/bundles.list").value_or(""));
    std::map<std::string, Atlas> byFeature;  // or by bundle: each brings its own pictures
    for (const Recipe& recipe : book.All()) {
        // A "_name" is no picture of its own; it counts through the keys of the recipes that use
        // it.
        if (recipe.name.starts_with('_')) continue;
        const BundleList::Bundle bundle = bundles.Of(recipe.name + ".png");
        // Album pictures stay with the feature that OpenAlbums gave them, even if a bundle lists
        // them.
        const std::string& name = recipe.album || bundle.name.empty() ? recipe.feature : bundle.name;
        Atlas& atlas = byFeature.try_emplace(name, Atlas{name, workshop.NewKey()}).first->second;
        atlas.isLater = bundle.comes == BundleList::Comes::Later;
        Job& job = atlas.jobs.emplace_back(&recipe, workshop.NewKey().Add(TextureFile::format));
        keys.Add(job.key, recipe);
        if (recipe.album) atlas.album = recipe.album;
        // The page counts only here: moving a recipe to another page packs the atlas anew, while
        // the job's key stays the same.
        atlas.key.Add(recipe.name).Add(job.key.Text()).Add(std::to_string(recipe.page));
    }
    // Both lists point into byFeature and its job lists, so neither may grow from here on.
    std::vector<Atlas*> atlases;
    std::vector<Job*> jobs;
    for (auto& [feature, atlas] : byFeature) {
        // Sheets need the sprites, so asking for them bakes current atlases as well. Otherwise the
        // jobs of a current atlas are not run, and their keys are only passed to Keep.
        if (sheets.empty() && IsCurrent(workshop, atlas)) {
            for (const Job& job : atlas.jobs) workshop.Keep(job.key);
            continue;
        }
        if (isFirst && atlas.isLater) {
            PutNames(workshop, atlas);
            continue;
        }
        atlases.push_back(&atlas);
        for (Job& job : atlas.jobs) jobs.push_back(&job);
    }

    // What has the same texels needs no other file, whoever packed them.
    const auto encode = [&](const std::vector<unsigned char>& texels, int width, int height) {
        const Hash key = Hash().Add({reinterpret_cast<const char*>(texels.data()), texels.size()});
        // Size belongs to the key because the bytes alone don't tell it: 64 bytes are 16 texels,
        // which may be 4 x 4 or 2 x 8.
        return workshop.Cached(Hash(key).Add(Format("{0} {1} {2}", TextureFile::format, width, height)),
                               [&] { return TextureFile::Pack(texels, width, height); });
    };
    workshop.ForEach(
        jobs.size(),
        [&](size_t i) {
            const Recipe& recipe = *jobs[i]->recipe;
            const std::string bytes = workshop.Cached(jobs[i]->key, [&]() -> std::string {
                try {
                    return Sprite::From(Paint(recipe, book, sources), recipe.texelsPerUnit, encode).Encode();
                } catch (const RecipeError& error) {
                    workshop.Report(Format("{0}/{1}:{2}: {3}", workshop.assets, recipe.file, error.line, error.what()));
                    return {};
                }
            });
            jobs[i]->sprite = Sprite::Decode(bytes);
        },
        "Pictures baked");

    workshop.ForEach(atlases.size(), [&](size_t i) {
        Atlas& atlas = *atlases[i];
        std::vector<NamedSprite> sprites;
        for (Job& job : atlas.jobs) {
            // Jobs that gave no sprite are left out; the others give theirs away, as nothing reads
            // it from the job afterwards.
            if (job.sprite) sprites.push_back({job.recipe->name, std::move(*job.sprite), job.recipe->page});
        }
        if (!sheets.empty()) files::Write(sheets + "/" + atlas.feature + ".png", DrawSheet(sprites, sources.fonts));
        std::vector<std::string> textures;
        JsonNode index = PackAtlas(atlas.feature, sprites, encode, textures);
        if (atlas.album) index.Add("places", atlas.album->places);
        for (size_t k = 0; k < textures.size(); k++) {
            const std::string texture = "Atlas/" + index["textures"][static_cast<int>(k)].Text();
            workshop.Put(texture, textures[k]);
            workshop.SetCurrent(texture, atlas.key);
        }
        workshop.Put(atlas.IndexPath(), index.Print());
        // With a bad recipe it stays unfinished, so that the next run reports it again.
        if (sprites.size() == atlas.jobs.size()) workshop.SetCurrent(atlas.IndexPath(), atlas.key);
    });

    if (needed.empty()) return;
    const std::string list = files::Read(needed).value_or("");
    // One name a line, blank lines skipped. With the empty file name, a "_name" in the list is not
    // found.
    for (const std::string_view line : Split(list, '\n')) {
        const std::string name(Trimmed(line));
        if (!name.empty() && !book.Find(name, "")) workshop.Report("no recipe gives the picture " + name);
    }
}
