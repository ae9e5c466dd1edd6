/*
 * Checks playback on two levels. AudioPlayer and AudioSource are tested against the time that
 * Loop's frames hand out, so positions, fades and ends can be computed without a sound card. Mixer
 * is tested on the samples that it writes into a buffer of one second, where loudness and the
 * length of the sound show what a voice does. The last two tests open AudioDevice on SDL's dummy
 * driver and close it again themselves. The fixture writes its files before a test body runs.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <numbers>
#include <thread>

#include "engine/TestFolder.h"
#include "engine/base/Log.h"
#include "engine/scene/Loop.h"
#include "engine/scene/Time.h"
#include "engine/sound/AudioDevice.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Tone.h"
#include "engine/template/Template.h"
#include "engine/ui/FilmPlayer.h"
#include "engine/ui/Image.h"

namespace {

// A folder with "Sound/second", a tone.
struct Sound : testing::Test {
    Sound() {
        folder.Write("Sound/second.wav", Tone(1));
        // Four bytes that begin like a WAV file and then end, for the case of a file that is there
        // but cannot be read.
        folder.Write("Sound/broken.wav", "RIFF");
        folder.Write("Fire.xml", R"(<AudioSource clip="Sound/second" isLooping="yes" volume="0.5"
            playsWhenShown="yes"/>)");
    }
    AssetFolder folder;
};

// The peak of both channels between two frames. A frame is two neighbouring floats, left and
// right, hence the doubled bounds; an empty range gives 0.
float Loudest(const std::vector<float>& stereo, size_t from, size_t to) {
    float loudest = 0;
    for (size_t i = from * 2; i < to * 2; ++i) loudest = std::max(loudest, std::abs(stereo[i]));
    return loudest;
}

}  // namespace

TEST_F(Sound, TheClockSaysWhatPlays) {
    AudioPlayer player;
    player.Play();
    EXPECT_FALSE(player.IsPlaying());  // there is no clip yet
    // The spelling differs from "Sound/second.wav" on purpose: upper and lower case make no
    // difference to a name.
    player.SetClip(AudioClip::Load("sound/SECOND"));
    EXPECT_FLOAT_EQ(player.Length(), 1);
    player.Play();
    Loop::Frames(5, 0.1);
    EXPECT_TRUE(player.IsPlaying());
    player.SetPitch(0.5f);  // the other half takes a second
    // 0.5 s at full speed and 9 * 0.1 * 0.5 = 0.45 s at half speed make 0.95 s, just short of the
    // end.
    Loop::Frames(9, 0.1);
    EXPECT_TRUE(player.IsPlaying());
    player.Pause();
    // Five seconds pass, far more than the rest of the clip, yet the position must still be 0.95
    // afterwards.
    Loop::Frames(50, 0.1);
    EXPECT_FALSE(player.IsPlaying());
    player.Resume();
    EXPECT_NEAR(player.Position(), 0.95, 1e-4);
    // Two more frames at half speed add 0.1 s, which leads past the end at 1 s.
    Loop::Frames(2, 0.1);
    EXPECT_FALSE(player.IsPlaying());

    player.SetLooping(true);
    player.SetPitch(1);
    player.Play();
    player.FadeTo(0, 2);
    // After 1.5 s the looping clip is at 0.5 s of its second round, and a fade from 1 to 0 in 2 s
    // has come to 1 - 1.5 / 2 = 0.25.
    Loop::Frames(15, 0.1);
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_NEAR(player.Position(), 0.5, 1e-4);
    EXPECT_NEAR(player.Volume(), 0.25, 1e-4);
    // 2.5 s are more than the fade takes; the volume has to stop at exactly 0 and not run below
    // it.
    Loop::Frames(10, 0.1);
    EXPECT_EQ(player.Volume(), 0);
    player.Stop();
    EXPECT_FALSE(player.IsPlaying());
}

TEST_F(Sound, NothingPlaysOnInTheBackground) {
    AudioPlayer player;
    player.SetClip(AudioClip::Load("Sound/second"));
    player.Play();
    Loop::Frame(0.5);
    Loop::Pause(true);
    // A minute of real time goes by while the loop is paused. It must not count, so the position
    // is 0.5 + 0.3 = 0.8.
    Time::real += 60;
    Loop::Pause(false);
    Loop::Frame(0.3);
    EXPECT_NEAR(player.Position(), 0.8, 1e-4);
    EXPECT_TRUE(player.IsPlaying());
}

TEST_F(Sound, SourcesFallSilentWithTheirObject) {
    const auto object = Template::Instantiate("Fire");
    const auto source = object->GetComponent<AudioSource>();
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_FLOAT_EQ(source->Volume(), 0.5f);
    object->SetActive(false);
    EXPECT_FALSE(source->IsPlaying());
    LogCapture log;
    // The missing clip comes first, because the log must still be empty then: a clip that does not
    // exist is no error, one that cannot be read is logged.
    EXPECT_FALSE(AudioClip::Load("Sound/missing"));
    EXPECT_TRUE(log.lines.empty());
    EXPECT_FALSE(AudioClip::Load("Sound/broken"));
    EXPECT_TRUE(log.Has("broken.wav"));
}

TEST_F(Sound, AFileThatBreaksOffIsNone) {
    Assets::UseGame();
    const std::string whole = std::string(Assets::Find("Sound/ui_open_en", {".ogg"}).Read()->View());
    // Half of an empty string would be empty too and the test would prove nothing, so it ends here
    // if the game's file has no content.
    ASSERT_NE(whole, "");
    folder.Write("Sound/cut.ogg", whole.substr(0, whole.size() / 2));
    LogCapture log;
    EXPECT_FALSE(AudioClip::Load("Sound/cut"));
    EXPECT_TRUE(log.Has("cut.ogg"));
}

TEST_F(Sound, TheMixerFollowsItsVoicesWithoutClicks) {
    // The samples become ready bit by bit; waiting for the last frame keeps the mixer from running
    // into a part that is not there yet.
    const auto samples = AudioClip::Load("Sound/second")->Decode();
    while (samples->ready < samples->frames) std::this_thread::yield();
    Mixer mixer;
    const auto voice = std::make_shared<Voice>(samples, 1.0f);
    mixer.Add(voice);
    std::vector<float> heard(44100 * 2);
    const auto mix = [&] { mixer.Mix(heard.data(), 44100); };
    // Counts the frames up to the last one whose right sample is not exactly 0, searching from the
    // end. A silent buffer gives 0.
    const auto quietAfter = [&] {
        size_t at = 44100;
        while (at > 0 && heard[at * 2 - 1] == 0) --at;
        return static_cast<double>(at);
    };

    voice->pitch = 2;
    mix();
    EXPECT_NEAR(Loudest(heard, 0, 1000), 0.5, 1e-3);
    EXPECT_NEAR(heard[25], 0.5, 1e-3);  // an octave higher: the top of the wave comes after 12.5 frames
    // At double pitch the second of 44100 frames is used up after 22050.
    EXPECT_NEAR(quietAfter(), 22050, 2);

    // Starts at volume 0 and moves towards 1 by 1 a second. In the first tenth it reaches 0.1,
    // times the tone's peak of 0.5 gives 0.05; in the last tenth it is close to 0.5.
    const auto looping = std::make_shared<Voice>(samples, 0.0f);
    looping->isLooping = true;
    looping->volume = 1;
    looping->fadeSpeed = 1;
    mixer.Add(looping);
    mix();
    EXPECT_NEAR(Loudest(heard, 0, 4410), 0.05, 1e-2);
    EXPECT_NEAR(Loudest(heard, 39690, 44100), 0.5, 1e-2);
    looping->isPaused = true;
    mix();
    // A pause fades out over about 5 ms, 220 frames, since a sudden cut would click.
    EXPECT_NEAR(quietAfter(), 220, 10);
    looping->isPaused = false;
    mix();
    // The largest step between neighbouring samples of the left channel. The tone itself changes
    // by at most 0.5 * 2 * pi / 100 = 0.031 a frame; a sound that set in at once could jump by far
    // more than 0.04.
    float steepest = 0;
    for (size_t i = 2; i < heard.size(); i += 2) steepest = std::max(steepest, std::abs(heard[i] - heard[i - 2]));
    EXPECT_LT(steepest, 0.04);

    mixer.Mute(true);
    mix();
    EXPECT_NEAR(quietAfter(), 220, 10);
    mixer.Mute(false);
    mix();
    // After 10 ms the sound is still below a tenth of its peak: it comes back more slowly than it
    // went.
    EXPECT_LT(Loudest(heard, 0, 441), 0.05);
    EXPECT_NEAR(Loudest(heard, 39690, 44100), 0.5, 2e-2);
    looping->isStopped = true;  // it dies away
    mix();
    // A stopped voice takes 0.2 s to fade, 8820 frames, much longer than a paused one.
    EXPECT_NEAR(quietAfter(), 8820, 10);

    // Twenty equal voices with a peak of 0.5 would add up to 10; the mixer has to keep the sum
    // within 1.
    for (int i = 0; i < 20; ++i) mixer.Add(std::make_shared<Voice>(samples, 1.0f));
    mix();
    EXPECT_LE(Loudest(heard, 0, 44100), 1.0001f);
}

TEST_F(Sound, TheDeviceTakesVoices) {
    // SDL reads the variable when its audio starts, so it must be set before Open. The dummy
    // driver needs no hardware.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(AudioDevice::Open());
    AudioPlayer player;
    player.SetClip(AudioClip::Load("Sound/second"));
    player.Play();
    player.SetVolume(0.5f);
    player.Stop();
    AudioDevice::Close();
    EXPECT_FALSE(AudioDevice::IsOpen());
}

TEST_F(Sound, AFilmKeepsUpWithWhatIsHeard) {
    folder.Write("Clips/film.xml", R"(<clip length="9"> <curve of="x" keys="0:0 9:1"/> </clip>)");
    folder.Write("Film.xml", R"(<Object> <with.ClipPlayer clips="film=film"/>
        <with.AudioSource clip="Sound/second" playsWhenShown="yes"/> </Object>)");
    SceneObject& screen = SceneObject::Create("screen");
    auto& film = screen.AddComponent<FilmPlayer>();
    film.film = "Film";
    // Prepare has to come before Play. A second call starts the film anew on another image.
    const auto start = [&] { film.Prepare(screen.AddComponent<RawImage>()), film.Play(); };

    start();
    // Two frames of 3 s advance the film by 3 of its frames each, as much as 0.1 s does at the end
    // of the test.
    Loop::Frames(2, 3);
    EXPECT_EQ(film.Frame(), 6) << "in silence slow frames count no more than for other clips";

    setenv("SDL_AUDIODRIVER", "dummy", 1);
    ASSERT_TRUE(AudioDevice::Open());
    start();
    // The sound runs in real time, so the test waits until 0.3 s are heard. If nothing is heard,
    // value_or(1) ends the wait instead of letting it hang.
    const auto sound = SceneObject::Root().GetComponentsInChildren<AudioSource>().back();
    while (sound->Heard().value_or(1) < 0.3f) std::this_thread::yield();
    // A frame of 0.01 s alone could not bring the film to 9, which is 0.3 s at 30 a second: it
    // follows the sound, not the loop.
    Loop::Frame(0.01);
    EXPECT_GE(film.Frame(), 9);
    AudioDevice::Close();
    Loop::Frame(0.1);
    EXPECT_GE(film.Frame(), 12) << "nothing is heard any more";
}
