/*
 * Bakes small recipe texts into textures and sounds in a temporary folder and checks the index,
 * the pixels and the reported problems. Project writes the recipes, runs a new Workshop for each
 * Bake and returns the index of the board atlas. As its output and cache folders stay between
 * calls, a test can bake twice and see what was reused, repaired or removed. The tests of notes
 * and instruments skip the workshop for the most part and look at the score that ReadScore makes
 * of a recipe, or at how loud it plays.
 */
#include <cmath>
#include <gtest/gtest.h>

#include "baker/Atlas.h"
#include "baker/Recipes.h"
#include "baker/Workshop.h"
#include "baker/sounds/Synthesizer.h"
#include "engine/TestFolder.h"
#include "engine/base/Json.h"
#include "engine/draw/TextureFile.h"

namespace {

// A small project with recipes of its own, baked into a folder of its own.
struct Project : TestFolder {
    // What the latest Bake reported; the next call replaces it, so problems don't add up over
    // several bakes.
    std::set<std::string> problems;
    Project() { files::MakeFolder(path + "/assets/board"); }

    void Recipes(const std::string& file, const std::string& text) const {
        files::Write(path + "/assets/board/" + file, text);
    }
    // CleanUp comes after both kinds of baking, since it removes outputs such as a sound whose
    // recipe is gone. If no index was written, empty text is parsed in its place.
    JsonNode Bake(const std::string& needed = {}, bool isFirst = false) {
        Workshop workshop(path + "/assets", path + "/out", path + "/cache", 4);
        BakePictures(workshop, "", needed, isFirst);
        BakeSounds(workshop);
        workshop.CleanUp({"Atlas", "Sound"});
        problems = workshop.Problems();
        return JsonNode::Parse(files::Read(path + "/out/Atlas/board.json").value_or(""));
    }
    // Reads back one texture of the board atlas, or nothing if it is missing or can't be unpacked.
    // Only red is filled in, from the first of each texel's four bytes, so comparisons must not
    // rely on the other channels.
    std::optional<Image> Texture(int number) const {
        const auto file = files::Read(path + "/out/Atlas/board_" + std::to_string(number) + ".texture");
        const auto pixels = TextureFile::Unpack(file.value_or(""));
        if (!pixels) return {};
        Image image(0, 0, pixels->width, pixels->height);
        for (size_t i = 0; i < image.texels.size(); i++) image.texels[i].r = pixels->bytes[i * 4] / 255.0f;
        return image;
    }
};

std::vector<double> Numbers(const JsonNode& list) {
    std::vector<double> numbers;
    for (const JsonNode& number : list) numbers.push_back(number.Number());
    return numbers;
}

}  // namespace

TEST(Baker, ShadowsReachBeyondTheSizeThatLayoutsGoBy) {
    Project project;
    project.Recipes("a.pictures",
                    "unit 1px\n"
                    "Plain  box 10 20\n"
                    "Button box 40 40 10 border 2 #000 fill #F00 edge 6 #111 slice\n");
    const JsonNode pictures = project.Bake()["pictures"];
    EXPECT_TRUE(project.problems.empty());
    EXPECT_EQ(Numbers(pictures["Plain"]["size"]), (std::vector<double>{10, 20}));
    // Opaque up to its sides: a clear texel there would show as a seam between two of them.
    EXPECT_EQ(Numbers(pictures["Plain"]["reach"]), (std::vector<double>{0, 0, 0, 0}));
    EXPECT_FALSE(pictures["Plain"].Has("border"));
    // Left, bottom, right, top: the edge hangs 6 below, and each round side has its clear texel.
    EXPECT_EQ(Numbers(pictures["Button"]["size"]), (std::vector<double>{40, 40}));
    // The edge adds its 6 to the bottom alone, here and in the border: 1 + 6 = 7 and 12 + 6 = 18.
    EXPECT_EQ(Numbers(pictures["Button"]["reach"]), (std::vector<double>{1, 7, 1, 1}));
    EXPECT_EQ(Numbers(pictures["Button"]["border"]), (std::vector<double>{12, 18, 12, 12}));
}

TEST(Baker, WhatFoundNoRoomOnTheDiskIsBakedOnceThereIsSome) {
    Project project;
    const std::string atlas = project.path + "/out/Atlas/";
    project.Recipes("a.pictures", "Plain box 10 10 fill #F00\n");
    project.Bake();
    const auto red = files::Read(atlas + "board_0.texture");
    // Without a first texture, the comparison at the end would hold for whatever was written
    // later.
    ASSERT_TRUE(red);
    project.Recipes("a.pictures", "Plain box 10 10 fill #00F\n");
    // A folder under this name keeps the file from being written, which acts like a full disk.
    files::MakeFolder(atlas + ".board_0.texture.new");  // where it is written first
    project.Bake();
    EXPECT_EQ(project.problems.size(), 1u);
    files::Remove(atlas + ".board_0.texture.new");
    // The recipe is the same as in the failed run, so this passes only if the failure was not
    // remembered as finished work.
    project.Bake();
    EXPECT_TRUE(files::Exists(atlas + "board_0.texture") && files::Read(atlas + "board_0.texture") != red);
}

TEST(Baker, ATextureOfItsOwnIsAsLargeAsItsPicture) {
    Project project;
    project.Recipes("a.pictures", "unit 1px\nTiles nothing 40 20 over (oval 20) at -10 0 alone\n");
    const JsonNode tiles = project.Bake()["pictures"]["Tiles"];
    // The picture fills its texture from the corner at 0, 0, without the margin of repeated colour
    // that pictures in a shared texture have around them.
    EXPECT_EQ(Numbers(tiles["rect"]), (std::vector<double>{0, 0, 40, 20}));
    EXPECT_EQ(Numbers(tiles["reach"]), (std::vector<double>{0, 0, 0, 0}));
}

TEST(Baker, PicturesOfAPageShareATexture) {
    Project project;
    project.Recipes("a.pictures", "Early box 10 10\npage\nLate box 10 10\nLater box 10 10\n");
    const JsonNode pictures = project.Bake()["pictures"];
    // The page line parts what stands before it from what follows, even though all three boxes
    // would fit into one texture by their size.
    EXPECT_EQ(pictures["Late"]["texture"].Integer(), pictures["Later"]["texture"].Integer());
    EXPECT_NE(pictures["Early"]["texture"].Integer(), pictures["Later"]["texture"].Integer());
}

TEST(Baker, WhatAModelIsMadeOfIsNoStyle) {
    Project project;
    // The style has the same name as the material. Behind a model's name the word must be read as
    // a material, or the style would be applied in its place.
    project.Recipes("a.pictures", "style gold fade 50\nStar model star gold gold\n");
    EXPECT_TRUE(project.Bake()["pictures"].Has("Star"));
    EXPECT_TRUE(project.problems.empty());
}

TEST(Baker, AnIconOfALargePictureLiesWithOtherIcons) {
    Project project;
    // Icon is made from Table, but the step alone belongs to Table's own texture and must not pass
    // on to what is derived from it.
    project.Recipes("a.pictures", "unit 1px\nTable box 100 80 alone\nIcon Table size 50 40\n");
    const JsonNode pictures = project.Bake()["pictures"];
    EXPECT_NE(pictures["Table"]["texture"].Integer(), pictures["Icon"]["texture"].Integer());
}

TEST(Baker, EveryPictureLiesWholeAndAloneInItsTexture) {
    Project project;
    std::string recipes = "unit 1px\n";
    for (int i = 0; i < 120; i++) {
        // The remainder is taken before the sum, so the number has six digits from 100000 to
        // 999998 and can be read as a colour. Box 10 becomes 90 by 150 with #179190: 370 % 300 +
        // 20, 530 % 400 + 20 and 100000 + 79190.
        const std::string number = std::to_string(i), digits = std::to_string(100000 + i * 7919 % 899999);
        recipes += "P/" + number + " box " + std::to_string(20 + i * 37 % 300) + " " +
                   std::to_string(20 + i * 53 % 400) + " fill #" + digits + "\n";
    }
    project.Recipes("a.pictures", recipes);
    const JsonNode index = project.Bake();
    // More than one texture is needed here, or the test would not show that pictures are spread
    // over several.
    ASSERT_GT(index["textures"].Count(), 1);
    std::vector<Image> textures;
    for (int i = 0; i < index["textures"].Count(); i++) textures.push_back(project.Texture(i).value());
    for (const std::string& name : index["pictures"].Keys()) {
        const JsonNode& entry = index["pictures"][name];
        const std::vector<double> rect = Numbers(entry["rect"]);
        const Image& texture = textures.at(static_cast<size_t>(entry["texture"].Integer()));
        // Takes a place relative to the picture's corner, so negative values and values from the
        // width or height on lie outside it.
        const auto at = [&](double x, double y) {
            return texture.Get(static_cast<int>(rect[0] + x), static_cast<int>(rect[1] + y)).r;
        };
        const float color = at(0, 0);
        // Its colour also goes on beside it, for a texture that is read between two texels.
        for (const double x : {-2.0, rect[2] / 2, rect[2] + 1}) {
            // Nine places for each picture: the middle, and on every side the second texel beyond
            // the edge. A neighbour that reached into this margin would change the colour there.
            for (const double y : {-2.0, rect[3] / 2, rect[3] + 1}) ASSERT_EQ(at(x, y), color) << name;
        }
    }
}

TEST(Baker, ABadRecipeIsNamedAndTheRestIsBaked) {
    const std::pair<const char*, const char*> cases[] = {
        {"Bad box 10", "the recipe ends where the height should stand"},
        {"Bad box 10 0", "the height must lie above 0 and below 4096 pixels"},
        {"Bad box 10 10 fill red", "'red' is no colour such as #5DBE2B or #0000007F"},
        {"Bad box 10 10 jump 3", "there is no step 'jump'"},
        {"Bad Good", "'Good' is no shape or recipe"},
        {"Bad Bad", "Bad: "},
        {"Bad box 10 10 over (box 3 3", "')' is missing; brackets must close on their line"},
        {"Fine box 10 10", "'Fine' is already made in board/a.pictures:1"},
        {"Bad polygon 2 1,1 2,2", "at least 3 points such as 12,-5 are needed"},
        {"Bad model pear", "there is no model 'pear'"},
        {"Bad model living_room pear", "'living_room' has no picture 'pear'"},
        {"../Bad box 10 10", "'../Bad' is no path"},
    };
    Project project;
    for (const auto& [recipe, problem] : cases) {
        project.Recipes("a.pictures", std::string("Fine box 10 10\n\n") + recipe + "\nLast box 10 10\n");
        const JsonNode pictures = project.Bake()["pictures"];
        // Stops here on any other count, because the next check reads the first problem and there
        // must be one.
        ASSERT_EQ(project.problems.size(), 1u) << recipe;
        EXPECT_TRUE(project.problems.begin()->starts_with(project.path + "/assets/board/a.pictures:3: " + problem))
            << *project.problems.begin();
        EXPECT_EQ(pictures.Keys(), (std::vector<std::string>{"Fine", "Last"})) << recipe;
    }
}

TEST(Baker, HasNothingToDoUntilSomethingChanges) {
    Project project;
    // Makes a new workshop each time, so that IsDone has to judge by what lies in the folders and
    // not by what an earlier object remembers.
    const auto workshop = [&] {
        return std::make_unique<Workshop>(project.path + "/assets", project.path + "/out", project.path + "/cache", 1);
    };
    const auto bake = [&] {
        const auto baker = workshop();
        BakePictures(*baker, "", "");
        baker->SetDone();
    };
    project.Recipes("a.pictures", "Dot oval 20\n");
    bake();
    EXPECT_TRUE(workshop()->IsDone());
    files::Remove(project.path + "/out/Atlas/board_0.texture");
    EXPECT_FALSE(workshop()->IsDone());
    // Puts the removed texture back. Otherwise IsDone would be false below for that reason, and
    // the changed recipe would prove nothing.
    bake();
    project.Recipes("a.pictures", "Dot oval 20 grey\n");
    EXPECT_FALSE(workshop()->IsDone());
}

TEST(Baker, BakesAnewWhatChangedAndOnlyThat) {
    Project project;
    const std::string part = "_part oval 20 fill #FF0000\n", user = "User _part size 40 shadow\n";
    project.Recipes("a.pictures", part + user + "Other star 5 30\n");
    project.Recipes("a.sounds", "Sound/a marimba c5 e5\n");
    project.Bake();
    // Joins the names and contents of all outputs, so that a file that is added, missing or
    // different shows in one comparison.
    const auto outputs = [&] {
        std::string all;
        for (const std::string& file : files::List(project.path + "/out", true)) {
            all += file + *files::Read(project.path + "/out/" + file);
        }
        return all;
    };
    const std::string first = outputs();
    const std::vector<std::string> pieces = files::List(project.path + "/cache");

    // Both folders go, since with the cache still there the second run could copy the first one's
    // pieces and would not show that baking gives the same bytes twice.
    files::Remove(project.path + "/out"), files::Remove(project.path + "/cache");
    project.Bake();
    EXPECT_TRUE(outputs() == first) << "two runs differ";

    project.Recipes("a.pictures", "_part oval 20 fill #00FF00\n" + user + "Other star 5 30\n");
    project.Bake();
    // The two new pieces are User and the texture it lies in. Other and the sound are taken from
    // the cache, and the pieces of the first colour stay there as well.
    EXPECT_EQ(files::List(project.path + "/cache").size(), pieces.size() + 2)
        << "only what uses the part is new, and its texture";

    files::Remove(project.path + "/assets/board/a.sounds");
    project.Bake();
    EXPECT_FALSE(files::Exists(project.path + "/out/Sound/a.ogg"));
}

TEST(Baker, OnlyNamesAtFirstWhatPlayersDownload) {
    Project project;
    files::Write(project.path + "/assets/bundles.list", "early\nroom2 Rooms/room2/\nlater\nroom* Rooms/room*/\n");
    // Counts the textures an atlas lists. An atlas whose pictures are only named has an index with
    // none.
    const auto texturesOf = [&](const std::string& atlas) {
        const auto index = files::Read(project.path + "/out/Atlas/" + atlas + ".json").value_or("");
        return JsonNode::Parse(index)["textures"].Count();
    };
    const std::string recipes = "Coin oval 9\nRooms/room2/Sofa box 9 9\nRooms/room3/Sofa box 9 9\n";
    project.Recipes("a.pictures", recipes);
    project.Bake("", true);
    EXPECT_EQ(texturesOf("board") + texturesOf("room2"), 2);
    EXPECT_EQ(texturesOf("room3"), 0);
    // The index names the sofa already, so the picture is known before its texture can be had.
    EXPECT_TRUE(files::Read(project.path + "/out/Atlas/room3.json")->find("Rooms/room3/Sofa") != std::string::npos);
    project.Bake();
    EXPECT_EQ(texturesOf("room3"), 1);
    project.Bake("", true);
    EXPECT_EQ(texturesOf("room3"), 1) << "it is there already";

    project.Recipes("a.pictures", recipes + "Rooms/room3/Bed box 9 9\n");
    project.Bake("", true);
    // Back to recipes that were baked before. The run in between wrote an index with names only,
    // and the full bake must replace it although nothing in the recipes is new to it.
    project.Recipes("a.pictures", recipes);
    project.Bake();
    EXPECT_EQ(texturesOf("room3"), 1) << "what was only named in between";
}

TEST(Baker, NamesNeededPicturesThatNoRecipeGives) {
    Project project;
    project.Recipes("a.pictures", "Icon/coin box 10 10\n");
    files::Write(project.path + "/needed", "Icon/coin\nIcon/gem\n\n");
    project.Bake(project.path + "/needed");
    // The blank line at the end of the list is no name, so the gem is the only problem.
    EXPECT_EQ(project.problems, std::set<std::string>{"no recipe gives the picture Icon/gem"});
}

namespace {
// Turns notes into a score by way of a recipe file, as the game's sounds are read. A RecipeError
// from ReadScore passes through to the caller.
Score ReadNotes(const std::string& notes) {
    Project project;
    project.Recipes("a.sounds", "Sound/a " + notes);
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read(project.path + "/assets", ".sounds", problems);
    return ReadScore(book.All().at(0));
}
}  // namespace

TEST(Notes, FollowTheTempoAndEndBeforeTheirKeyIsStruckAgain) {
    const Score score = ReadNotes("tempo 60 harp each .5 c4+e4*2 - c4 drums at 1 kick");
    // At tempo 60 a beat lasts a second: 2 for the chord, .5 for the rest and .5 for the last
    // note. The ringing of that note until 5 s doesn't count.
    EXPECT_FLOAT_EQ(score.seconds, 3);
    std::string events;
    for (const SoundEvent& event : score.events) {
        events += (event.kind == SoundEvent::Strike ? "+" : "-") + std::to_string(event.key) + "@" +
                  std::to_string(std::lround(event.seconds * 10)) + " ";
    }
    // A harp's string rings for 2.5 s, but c4 is struck again at that very moment.
    EXPECT_EQ(events, "+60@0 +64@0 +36@10 -36@20 -60@25 -64@25 +60@25 -60@50 ");
}

TEST(Notes, AreInTuneAgainAfterASlide) {
    // Starts away from the centre of the wheel, so the check also fails if no Bend comes at all.
    int wheel = 0;
    for (const SoundEvent& event : ReadNotes("tempo 60 whistle c4~g4 c4").events) {
        if (event.kind == SoundEvent::Bend) wheel = event.value;
    }
    EXPECT_EQ(wheel, 8192);
}

// A level's music keeps its pitch; sounds that follow the game's speed are a fourth lower at the slow one.
TEST(Notes, OfTheBoardFitItsMusicAtBothSpeeds) {
    RecipeBook book;
    std::vector<std::string> problems;
    book.Read("assets", ".sounds", problems);
    std::set<float> paces;
    for (const Recipe& recipe : book.All()) {
        const Score score = ReadScore(recipe);
        if (score.pace == 1) continue;
        paces.insert(score.pace);
        // Drums are left out, as their keys choose an instrument and not a pitch. The note b is
        // not allowed: five half tones lower it would be f sharp, 11 - 5 = 6, whereas the six
        // allowed notes stay on white keys.
        for (const SoundEvent& event : score.events)
            if (event.kind == SoundEvent::Strike && !score.channels[event.channel].isDrums)
                EXPECT_TRUE(std::set({0, 2, 4, 5, 7, 9}).contains(event.key % 12)) << recipe.name;  // c d e f g a
    }
    // The pace in the recipes and the speed in the configuration are the same number written
    // twice, so a change to one needs the other.
    EXPECT_EQ(paces, std::set{1.3333f});
    EXPECT_NE(files::Read("assets/main/game_config.rows")->find("\nM3_SPEED = 1.3333\n"), std::string::npos);
}

TEST(Notes, ReportWhatIsNoMusic) {
    const std::pair<const char*, const char*> cases[] = {
        {"c4 d4", "'c4' stands where an instrument should"},
        {"harp h4", "'h4' is no note or step"},
        {"harp c4*x", "'c4*x': '*' needs a number of beats"},
        {"harp c4 d4 e4 | f4", "the bar in front of '|' ends on beat 3 of 4"},
        {"drums c4", "there is no drum 'c4'"},
        {"tempo 120", "there are no notes"},
    };
    for (const auto& [notes, problem] : cases) {
        try {
            ReadNotes(notes);
            ADD_FAILURE() << notes;
        } catch (const RecipeError& error) {
            // The whole message is compared, without file and line: those stand in front only in
            // the problems that a bake reports.
            EXPECT_STREQ(error.what(), problem);
        }
    }
}

TEST(Instruments, AreEquallyLoud) {
    for (const char* note : {"bass c2", "harp c5", "celesta c5", "whistle c5", "strings c4", "woodblock c5",
                             "drums kick", "drums triangle"}) {
        // The same limits, -37 to -31, hold for every instrument, so a new or changed one has to
        // be levelled to fit between them.
        EXPECT_NEAR(Measure(Play(ReadNotes(note))).loudest, -34, 3) << note;
    }
}
