/*
 * Plays music and effects through SDL_mixer on a thread of its own, so that the game never waits
 * for a file to load. The functions at the end change or read s_music and s_playing at once under
 * s_mutex, and hand the work itself as jobs to the Player, whose thread does them in order. The
 * Player keeps loaded tracks and decoded effects, and corrects the shared state when something has
 * ended or could not start. One track plays at a time; the next waits in m_next until the last has
 * faded out.
 */
#include "engine/Sound.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Sound {

namespace {

constexpr int musicFade = 300, effectFade = 30;  // Milliseconds.
constexpr int channelCount = 32;
// Plays of one file at the same time.
constexpr int mostEqual = 3;
// Seconds between two starts of one file; a second start that comes sooner is dropped while the
// first still plays.
constexpr double leastApart = 0.04;
constexpr size_t mostDecoded = 24 << 20;  // Bytes of effects that are kept for the next time.

struct Playing {
    int handle;
    std::string file;
    double since;
    int channel;
};

struct Track {
    std::string file;
    bool loop = false;
    int turn = 0;  // Tells two plays of one file apart.
};

// What the game sees at once, although the thread follows a little later.
std::mutex s_mutex;
std::vector<Playing> s_playing;
Track s_music;
int s_lastHandle = 0;

// Everything that touches the mixer happens here, one thing after the other.
class Player {
public:
    Player()
        : m_thread([this] { work(); })
    {
    }
    ~Player()
    {
        // Sent as a job, so that m_over is touched by the thread alone and all jobs queued before
        // are still done.
        later([this] { m_over = true; });
        m_thread.join();
    }
    void later(std::function<void()> job)
    {
        const std::lock_guard lock(m_mutex);
        m_jobs.push_back(std::move(job));
        m_wake.notify_one();
    }

    void openMusic(const std::string& file)
    {
        if (!m_open || m_tracks.contains(file))
            return;
        Mix_Music* track = nullptr;
        Files::search(
            file, [&](const Files::Path& path) { return (track = Mix_LoadMUS(path.c_str())) != nullptr; });
        if (track)
            m_tracks[file] = track;
        else
            logOnce("no music: " + file);
    }
    void changeMusic(const Track& next, bool release)
    {
        // A track that still waited is replaced: of two changes during one fade only the later is
        // heard.
        m_next = next;
        m_release = release;
        // The end of the fade calls the hook set in work(), which then brings startMusic().
        if (m_open && Mix_PlayingMusic())
            Mix_FadeOutMusic(musicFade);
        else
            startMusic();
    }

    void play(int handle, const std::string& file, int channel, bool loop)
    {
        Mix_Chunk* chunk = decoded(file);
        // A sound that never starts never finishes either, so the mixer would not report it and
        // its handle would count as playing for good.
        if (!chunk || Mix_PlayChannel(channel, chunk, loop ? -1 : 0) < 0)
            ended([handle](const Playing& one) { return one.handle == handle; });
    }
    void stop(int channel)
    {
        if (m_open)
            Mix_FadeOutChannel(channel, effectFade);
    }

private:
    struct Effect {
        Mix_Chunk* chunk;
        int lastUse;
    };

    // The mixer's callbacks are plain functions with no room for an object, so work() leaves the
    // Player here before it sets them.
    static Player*& current()
    {
        static Player* player = nullptr;
        return player;
    }

    // May run on the device's thread while the mixer holds its own lock. Whoever holds s_mutex
    // must therefore not call the mixer, or each could wait for the other.
    template <class Which> static void ended(Which which)
    {
        const std::lock_guard lock(s_mutex);
        std::erase_if(s_playing, which);
    }

    void work()
    {
        current() = this;
        // 44100 samples a second, 16 bits, stereo, in pieces of 1024, which is about 23
        // milliseconds each.
        m_open = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
        if (m_open) {
            Mix_AllocateChannels(channelCount);
            // Both are called by the sound device's thread.
            Mix_ChannelFinished(
                [](int channel) { ended([channel](const Playing& one) { return one.channel == channel; }); });
            // Mixer functions must not be called from a callback, so this one only queues a job.
            Mix_HookMusicFinished([] { current()->later([] { current()->startMusic(); }); });
        } else {
            // Jobs are still taken without a device: play() then gets no chunk and strikes its
            // handle off, and startMusic() clears the name of the music.
            logLine(std::string("no sound: ") + SDL_GetError());
        }
        while (!m_over) {
            std::unique_lock lock(m_mutex);
            m_wake.wait(lock, [this] { return !m_jobs.empty(); });
            const auto job = std::move(m_jobs.front());
            m_jobs.pop_front();
            // Released before the job runs. A job may take s_mutex, while stop() holds s_mutex and
            // asks for this lock; keeping both would block the two threads for ever.
            lock.unlock();
            job();
        }
        close();
    }

    void close()
    {
        if (m_open) {
            // First, as halting the music would otherwise call the hook and queue a job that
            // nobody does any more.
            Mix_HookMusicFinished(nullptr);
            Mix_HaltMusic();
            Mix_HaltChannel(-1);
            for (const auto& [file, track] : m_tracks)
                Mix_FreeMusic(track);
            for (const auto& [file, effect] : m_effects)
                Mix_FreeChunk(effect.chunk);
            Mix_CloseAudio();
        }
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        SDL_TLSCleanup();
    }

    // Comes whenever music has ended, by itself or because another track waits.
    void startMusic()
    {
        // The hook's job may come late, when a change of music has already started the next track.
        if (m_open && Mix_PlayingMusic())
            return;
        // The waiting track becomes the current one and leaves an empty one behind, so music that
        // ends by itself is followed by silence.
        const Track last = std::exchange(m_current, std::exchange(m_next, {}));
        // A track that is played again at once is kept and need not be loaded anew.
        if (m_release && last.file != m_current.file && m_tracks.contains(last.file)) {
            Mix_FreeMusic(m_tracks[last.file]);
            m_tracks.erase(last.file);
        }
        if (!m_current.file.empty()) {
            openMusic(m_current.file);
            const auto track = m_tracks.find(m_current.file);
            if (track != m_tracks.end() && Mix_PlayMusic(track->second, m_current.loop ? -1 : 1) == 0)
                return;
        }
        const std::lock_guard lock(s_mutex);
        // Nothing plays now, but the name is cleared only if it belongs to the track that ended or
        // failed. If turn 4 ends when the game has already asked for turn 5, the name of 5 stays,
        // as its job is still to come.
        if (s_music.turn == last.turn || s_music.turn == m_current.turn)
            s_music.file.clear();
    }

    Mix_Chunk* decoded(const std::string& file)
    {
        if (!m_open)
            return nullptr;
        const auto known = m_effects.find(file);
        if (known != m_effects.end()) {
            known->second.lastUse = ++m_uses;
            return known->second.chunk;
        }
        Mix_Chunk* chunk = nullptr;
        Files::search(
            file, [&](const Files::Path& path) { return (chunk = Mix_LoadWAV(path.c_str())) != nullptr; });
        if (!chunk) {
            logOnce("no sound: " + file);
            return nullptr;
        }
        m_effects[file] = {chunk, ++m_uses};
        m_decoded += chunk->alen;
        // The 32 effects used last stay, however large they are. The new one has the highest
        // count, so it is never the one that is freed.
        while (m_decoded > mostDecoded && m_effects.size() > channelCount)
            forgetOldest();
        return chunk;
    }

    void forgetOldest()
    {
        const auto oldest = std::ranges::min_element(
            m_effects, {}, [](const auto& effect) { return effect.second.lastUse; });
        m_decoded -= oldest->second.chunk->alen;
        Mix_FreeChunk(oldest->second.chunk);
        m_effects.erase(oldest);
    }

    std::mutex m_mutex;
    std::condition_variable m_wake;
    std::deque<std::function<void()>> m_jobs;
    bool m_over = false, m_open = false;

    std::map<std::string, Mix_Music*> m_tracks;
    Track m_current, m_next;
    bool m_release = true;

    std::map<std::string, Effect> m_effects;
    size_t m_decoded = 0;
    int m_uses = 0;

    std::thread m_thread;  // Last: it uses all of the above.
};

Player& player()
{
    static Player player;
    return player;
}

void changeMusic(Track next, bool release)
{
    {
        const std::lock_guard lock(s_mutex);
        // Counted under the lock and sent along with the job, so that startMusic() can tell
        // whether the game has asked for something newer since.
        next.turn = s_music.turn + 1;
        s_music = next;
    }
    player().later([next, release] { player().changeMusic(next, release); });
}

}

void loadMusic(std::string_view file)
{
    player().later([file = std::string(file)] { player().openMusic(file); });
}

void playMusic(std::string_view file, bool loop)
{
    changeMusic({std::string(file), loop}, true);
}

void stopMusic(bool release)
{
    // An empty track takes the place of the music: the old one fades out and nothing follows,
    // while music() is empty at once.
    changeMusic({}, release);
}

std::string music()
{
    const std::lock_guard lock(s_mutex);
    return s_music.file;
}

int play(std::string_view file, bool loop)
{
    const double now = Clock::steady();
    Playing next{0, std::string(file), now, 0};
    {
        const std::lock_guard lock(s_mutex);
        const auto same = [&](const Playing& one) { return one.file == file; };
        const auto taken = [&](const Playing& one) { return one.channel == next.channel; };
        const auto fresh = [&](const Playing& one) { return same(one) && now - one.since < leastApart; };
        // Finds the lowest free channel: with 0, 1 and 3 taken it stops at 2. If all are taken it
        // ends at channelCount, and the sound is dropped.
        while (std::ranges::any_of(s_playing, taken))
            next.channel++;
        if (next.channel == channelCount || std::ranges::count_if(s_playing, same) >= mostEqual
            || std::ranges::any_of(s_playing, fresh))
            return 0;
        // Handles begin at 1, so 0 can tell that nothing was played.
        next.handle = ++s_lastHandle;
        // Entered before the thread has done anything: the channel is reserved, and playing() is
        // true from now on.
        s_playing.push_back(next);
    }
    player().later([next, loop] { player().play(next.handle, next.file, next.channel, loop); });
    return next.handle;
}

void stop(int handle)
{
    // An unknown handle, or 0, finds no entry and does nothing. A known one stays listed until its
    // fade has ended and the mixer reports the channel.
    const std::lock_guard lock(s_mutex);
    for (const Playing& one : s_playing)
        if (one.handle == handle)
            player().later([channel = one.channel] { player().stop(channel); });
}

bool playing(int handle)
{
    const std::lock_guard lock(s_mutex);
    return std::ranges::any_of(s_playing, [handle](const Playing& one) { return one.handle == handle; });
}

}
