#pragma once

#include "platform/draw/pictures/Texture.h"
#include "platform/scene/Behaviour.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Subject.h"
#include "platform/time/Task.h"

#include <memory>
#include <string>

namespace platform
{
class AudioChannel;

// Plays a film (Ogg with Theora and Vorbis) into a texture, and into the picture on its object if it
// has one. Its pictures keep to real time, as its sound does: frame time leaves out what a long frame took.
// It decodes only what is drawn, so a film that nobody sees costs nothing but its time. Any number can play
// at once.
//
//   player.Prepare("/path/to/film.ogv");
//   co_await Until([&] { return !player.IsPreparing(); });
//   player.Play();
class VideoPlayer final : public Behaviour
{
public:
    bool loops = false;

    // Reads the file in the background, also while the object is hidden. A file's address will do
    // as well as its path. A failure is logged.
    void Prepare(std::string_view url);
    bool IsPreparing() const { return _isPreparing; }
    bool IsPrepared() const { return _film != nullptr; }
    bool HasSound() const; // False until it is prepared.
    double Length() const; // seconds

    void Play(); // Plays from the start. Nothing happens unless it is prepared and active.
    void Stop(); // It stays prepared. Hiding it stops it too.
    bool IsPlaying() const { return _isPlaying; }
    // Sent at the end of the film, or of each pass.
    const Stream<VideoPlayer*>& Ends() const { return _ends; }
    void SetMute(bool mute) { _mute = mute; } // Holds from the next Play on.

    // Shows the picture that is due now; none until it is prepared.
    const Texture& GetTexture();

    void OnFrame() override;
    void OnDraw(DrawList& list) override { GetTexture(); }
    void OnFocus(bool gained) override;
    void OnPause(bool paused) override;
    void OnDisabled() override { Stop(); }

private:
    struct Film;

    static Task<> Load(Ref<VideoPlayer> player, std::string path, int request);
    void Take(std::shared_ptr<Film> film);
    double PictureLength() const;
    // It loops, and its sound is as long as the pictures but for a few frames. Then the sound goes round by
    // itself, and they keep to it: a new start at each end would be heard as a gap.
    bool HasTune() const;

    std::shared_ptr<Film> _film;
    Ref<AudioChannel> _speaker;
    Texture _texture;
    Subject<VideoPlayer*> _ends;
    double _time = 0;
    RunningTime _lastFrame = RunningTime::Now();
    int _shownFrame = -1;
    int _requests = 0; // Only the latest request counts.
    bool _isPreparing = false;
    bool _isPlaying = false;
    bool _mute = false;
};
}
