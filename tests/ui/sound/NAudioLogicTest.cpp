/*
 * Drives the game's audio through events and reads the outcome from the audio sources below the
 * manager. The fixture first sets the audio table and writes the clips, then creates the component
 * that answers the events. The tests send events, let frames of a known length pass and compare
 * what is heard. Clips are loaded on demand and music fades, so the number of frames between two
 * events is part of each case.
 */
#include <gtest/gtest.h>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/sound/Tone.h"
#include "events/rewards/pet/PetEvents.h"
#include "home/main/HomeEvents.h"
#include "runtime/SettingsEvents.h"
#include "runtime/start/StartEvents.h"
#include "tables/SetRows.h"
#include "ui/sound/NAudioLogic.h"
#include "ui/sound/NAudioManager.h"

namespace {

// The module with the game's music and two sounds of a second: "drum" starts again when both of its copies are busy,
// "bell" doesn't, and waits 100 ms between two starts.
struct AudioLogic : testing::Test {
    AssetFolder assets;
    AudioLogic() {
        const auto row = [](auto id, auto name, auto type, auto count, auto interval, auto overrun) {
            return Row{{"ID", id},           {"RESOURCE", name},         {"TYPE", type},
                       {"MAX_COUNT", count}, {"MIN_INTERVAL", interval}, {"OVERRUN", overrun}};
        };
        // music_challenge has a row but gets no file below, which the music test relies on. The
        // files of the sounds end in _en, which the rows leave out.
        SetRows("audio", {row("1", "music_main", "0", "1", "0", "0"), row("2", "music_match", "0", "1", "0", "0"),
                          row("3", "music_challenge", "0", "1", "0", "0"), row("11", "drum", "1", "2", "0", "0"),
                          row("12", "bell", "1", "2", "100", "1")});
        for (const char* name : {"Music/music_main", "Music/music_match", "Sound/drum_en", "Sound/bell_en"})
            assets.Write(name + std::string(".wav"), Tone(1));
        assets.Write("Prefabs/Audio/BaseAudio.xml", "<Object> <with.AudioSource/> </Object>");
        SceneObject::Create("logic").AddComponent<NAudioLogic>();
        player = NAudioManager::Instance();
    }

    template <class T>
    static void Send(const T& event) {
        NEventManager::Instance()->Send(event);
    }
    // The names and volumes of all that is heard.
    std::string Heard() const {
        std::string heard;
        // The text follows the order of the children. A source that plays at volume 0 is left out.
        for (int i = 0; i < player->sceneObject().ChildCount(); ++i) {
            const auto source = player->sceneObject().Child(i).GetComponent<AudioSource>();
            if (source->IsPlaying() && source->Volume() > 0)
                heard += Format("{0} {1:F1}, ", source->Clip()->name, source->Volume());
        }
        return heard;
    }

    Ref<NAudioManager> player;
};

}  // namespace

TEST_F(AudioLogic, EachSoundHasSoManyCopies) {
    int ends = 0;
    Send(PlaySound{.audioName = "drum", .volum = 0.5f, .callback = [&] { ++ends; }});  // it is not loaded yet
    Loop::Frame(0.1);
    EXPECT_EQ(Heard(), "drum_en 0.5, ");
    // The second copy starts after 0.5 s, and the third request comes after 0.9 s, when both are
    // still busy. It takes over the first copy, whose volume goes from 0.5 to 1.0.
    for (int i = 0; i < 2; ++i) {
        Loop::Frames(4, 0.1);
        Send(PlaySound::Create("drum"));
    }
    EXPECT_EQ(Heard(), "drum_en 1.0, drum_en 1.0, ");  // the first one began again
    Loop::Frames(5, 0.1);
    EXPECT_EQ(ends, 1);
    Send(StopSound::Create("drum"));
    EXPECT_EQ(Heard(), "");

    Send(PlaySound::Create("bell"));
    Loop::Frame(0.1);
    // The request at volume 0.0 comes after 50 ms. If it were let in, it would hold the second
    // copy unheard, and the 0.1 sent at 100 ms would find no place. The nine steps take 0.45 s, so
    // the first bell still rings at the end.
    for (int i = 0; i < 9; ++i) {
        Loop::Frame(0.05);
        Send(PlaySound{.audioName = "bell", .volum = 0.1f * static_cast<float>(i)});
    }
    EXPECT_EQ(Heard(), "bell_en 1.0, bell_en 0.1, ");  // the one after 50 ms was too early, all others had no copy

    LogCapture log;
    Send(PlaySound::Create("whip"));
    EXPECT_TRUE(log.Has("Audio named whip is not in audio table"));
    Send(SoundEnabled::Create(false));
    Send(PlaySound::Create("drum"));
    Loop::Frames(20, 0.1);
    EXPECT_EQ(Heard(), "");
}

TEST_F(AudioLogic, ToysSoundOneAtATime) {
    SetRows("toy", {{{"ID", "1"}, {"AUDIO_ID_1", "11"}, {"AUDIO_ID_2", "12"}}});
    // Toys have clips of their own in this folder, without the _en. Only the drum gets one, so the
    // bell fails below although Sound/bell_en exists.
    assets.Write("Pet/ota/Sound/drum.wav", Tone(1));
    Send(PreloadPetToyAudio{.toys = {NTableManager::GetToyByID(1)}});
    int ends = 0;
    Send(PlaySound{.audioName = "drum", .callback = [&] { ++ends; }, .useNative = true});
    // Eleven frames make 1.1 s, just longer than the clip, so its callback has run once.
    Loop::Frames(11, 0.1);
    EXPECT_EQ(ends, 1);
    LogCapture log;
    Send(PlaySound{.audioName = "bell", .useNative = true});
    EXPECT_TRUE(log.Has("can't find the audioClicp for id:12"));
}

TEST_F(AudioLogic, MusicFollowsThePlayer) {
    Send(LoadingFinish());
    Loop::Frames(14, 0.1);
    EXPECT_EQ(Heard(), "music_main 0.3, ");  // softly: the home may have music of its own
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "music_main 1.0, ");
    Send(PlayBGM::Create("music_match"));
    Send(CurrentlyEnterHome());  // before the other one was loaded
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "music_main 1.0, ");

    Send(PlayBGM::Create("music_match"));
    Loop::Frames(4, 0.1);
    Send(PlayHomeMusic());  // while that of the home still fades out
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "music_main 1.0, ");
    Send(PlayBGM::Create("music_match"));
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "music_match 1.0, ");

    LogCapture log;
    // music_match was playing before this, yet music_main is expected afterwards: a clip that
    // can't be found leads to the music of the home.
    Send(PlayChallengeMusic());  // its file is missing
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "music_main 1.0, ");
    EXPECT_TRUE(log.Has("can't find audioClip: Music/music_challenge"));
}

TEST_F(AudioLogic, MusicIsSilentWhileThereIsAnyReason) {
    Send(LoadingFinish());
    Loop::Frames(5, 0.1);
    Send(PauseMusic::Create(true, WhereSwitchMusic::ad));
    Send(PauseMusic::Create(true, WhereSwitchMusic::game));
    // Each reason is kept by itself, so lifting that of the game leaves the one of the ad.
    Send(PauseMusic::Create(false, WhereSwitchMusic::game));
    EXPECT_EQ(Heard(), "");
    // A request made in silence is remembered, and this music is heard as soon as the last reason
    // is gone.
    Send(PlayBGM::Create("music_match"));
    Loop::Frames(30, 0.1);
    EXPECT_EQ(Heard(), "");
    Send(MusicEnabled::Create(false));
    Send(PauseMusic::Create(false, WhereSwitchMusic::ad));
    EXPECT_EQ(Heard(), "");
    Send(MusicEnabled::Create(true));
    EXPECT_EQ(Heard(), "music_match 1.0, ");
    // The volume falls from 1.0 to 0 within two seconds, so ten frames of 0.1 s leave 0.5. Without
    // a duration the change below works at once, and 1.5 ends at the limit of 1.0.
    Send(TurnMusicVolume::Create(-1, WhereSwitchMusic::game, 2));
    Loop::Frames(10, 0.1);
    EXPECT_EQ(Heard(), "music_match 0.5, ");
    Loop::Frames(11, 0.1);
    EXPECT_EQ(Heard(), "");
    Send(TurnMusicVolume::Create(1.5f));
    EXPECT_EQ(Heard(), "music_match 1.0, ");
}
