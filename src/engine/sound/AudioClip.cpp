#include "engine/sound/AudioClip.h"

#include <algorithm>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <sndfile.h>
#include <thread>
#include <vector>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/base/ProcessState.h"

DESCRIBE(AudioClip) {}

namespace {

constexpr float longestKept = 10;    // seconds of a sound that stays in memory
constexpr long long longest = 3600;  // seconds; a damaged file may claim any length

using SoundFile = std::unique_ptr<SNDFILE, decltype(&sf_close)>;

SoundFile Open(const std::string& path, SF_INFO& info) {
    SoundFile file(sf_open(path.c_str(), SFM_READ, &info), sf_close);
    if (!file) LogError("{0} is no sound: {1}", path, sf_strerror(nullptr));
    if (file &&
        (info.channels > 2 || info.samplerate <= 0 || info.frames <= 0 || info.frames / info.samplerate > longest)) {
        LogError("{0} is no sound of a sensible length with one or two channels", path);
        file.reset();
    }
    return file;
}

// Decodes the clips in turns, a slice of each, so that a sound need not wait for a long piece of music.
class Decoder {
public:
    ~Decoder() {
        {
            const std::lock_guard lock(mutex);
            isEnding = true;
        }
        wake.notify_one();
        if (thread.joinable()) thread.join();
    }

    void Add(std::string path, std::shared_ptr<Samples> samples) {
        const std::lock_guard lock(mutex);
        jobs.push_back({std::move(path), std::move(samples)});
        if (!thread.joinable()) thread = std::thread([this] { Run(); });
        wake.notify_one();
    }

private:
    struct Job {
        std::string path;
        std::shared_ptr<Samples> samples;
        SoundFile file{nullptr, sf_close};
    };

    void Run() {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return isEnding || !jobs.empty(); });
            if (isEnding) return;
            Job job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            const bool isDone = DecodeSlice(job);
            lock.lock();
            if (!isDone) jobs.push_back(std::move(job));
        }
    }

    // True when that was the last one.
    static bool DecodeSlice(Job& job) {
        constexpr long long sliceFrames = 16384;
        Samples& samples = *job.samples;
        const long long from = samples.ready, count = std::min(sliceFrames, samples.frames - from);
        if (from == 0) {
            SF_INFO info{};
            job.file = Open(job.path, info);
            if (info.channels != samples.channels) job.file.reset();
        }
        std::vector<float> slice(count * samples.channels);  // what a damaged file lacks stays silent
        if (job.file) sf_readf_float(job.file.get(), slice.data(), count);
        std::transform(slice.begin(), slice.end(), &samples.values[from * samples.channels],
                       [](float value) { return std::lrint(std::clamp(value, -1.0f, 1.0f) * 32767); });
        samples.ready = from + count;
        return samples.ready == samples.frames;
    }

    std::mutex mutex;
    std::condition_variable wake;
    std::deque<Job> jobs;
    bool isEnding = false;
    std::thread thread;
};

std::map<std::string, std::unique_ptr<AudioClip>> clips;  // by path, in lower case

}  // namespace

Samples::Samples(int rate, int channels, long long frames)
    : rate(rate),
      channels(channels),
      frames(frames),
      values(new int16_t[frames * channels]) {}  // not cleared: the decoder does every part

AudioClip::AudioClip(std::string_view path, std::string file, int rate, int channels, long long frames)
    : name(path.substr(path.rfind('/') + 1)),
      length(static_cast<float>(frames) / static_cast<float>(rate)),
      file(std::move(file)),
      rate(rate),
      channels(channels),
      frames(frames) {}

Ref<AudioClip> AudioClip::Load(std::string_view path) {
    const std::string key = ToLower(path);
    if (const auto known = clips.find(key); known != clips.end()) return known->second.get();
    const std::string file = Assets::Find(path, {".ogg", ".wav", ".flac"});
    SF_INFO info{};
    if (file.empty() || !Open(file, info)) return {};
    if (clips.empty()) ProcessState::OnReset([] { clips.clear(); });
    auto& clip = clips[key];
    clip.reset(new AudioClip(path, file, info.samplerate, info.channels, info.frames));
    return clip.get();
}

std::shared_ptr<const Samples> AudioClip::Decode() {
    if (const auto known = lent.lock()) return known;
    const auto samples = std::make_shared<Samples>(rate, channels, frames);
    lent = samples;
    if (length <= longestKept) kept = samples;
    static Decoder decoder;
    decoder.Add(file, samples);
    return samples;
}
