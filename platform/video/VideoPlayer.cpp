/*
 * Keeps the sound and the pictures of one film to a single clock, _time. Prepare starts Load,
 * which reads on a background task and hands the film to Take. From then on Play starts the clock,
 * OnFrame moves it on and deals with the end, and GetTexture turns it into a frame number and
 * decodes that frame.
 */
#include "platform/video/VideoPlayer.h"

#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/net/Url.h"
#include "platform/scene/template/Fields.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "platform/time/Background.h"
#include "platform/ui/Picture.h"
#include "platform/video/VideoDecoder.h"

namespace platform
{
FIELDS(VideoPlayer, loops)

struct VideoPlayer::Film
{
    std::optional<AudioClip> sound;
    std::optional<VideoDecoder> pictures;
    bool wasHeard = false; // The device knows its sound.

    explicit Film(const std::string& path)
    {
        VideoFile file = VideoFile::Read(Files::ReadExisting(path));
        // The sound is taken out before the rest of the file moves into the decoder.
        if (!file.sound.empty())
            sound.emplace(path, std::move(file.sound));
        pictures.emplace(std::move(file));
    }
    ~Film()
    {
        // A film that Load drops was never played, so its end leaves Sounds alone.
        if (wasHeard)
            Sounds::Current().Release(*sound);
    }
};

void VideoPlayer::Prepare(std::string_view url)
{
    Stop();
    Take(nullptr);
    // Set after Take, which clears it.
    _isPreparing = true;
    const TaskRun::Scope noRun;
    const std::optional<Url> address = Url::Parse(url);
    Load(this, address ? address->path : std::string(url), ++_requests);
}

// The arguments are held by value, since the caller's url may be gone when the wait ends.
Task<> VideoPlayer::Load(Ref<VideoPlayer> player, std::string path, int request)
{
    std::shared_ptr<Film> film;
    try
    {
        film = co_await Background::Run([path] { return std::make_shared<Film>(path); });
    }
    catch (const std::exception& error)
    {
        Log::Error("no film " + path + ": " + error.what());
    }
    // A film for request 1 that arrives after Prepare has raised _requests to 2 is dropped. A
    // failed read still reaches Take, with null, and so ends the preparing.
    if (player && player->_requests == request)
        player->Take(std::move(film));
}

void VideoPlayer::Take(std::shared_ptr<Film> film)
{
    _film = std::move(film);
    _isPreparing = false;
    _texture.Destroy();
    _shownFrame = -1;
    _time = 0;
}

bool VideoPlayer::HasSound() const
{
    return _film && _film->sound;
}

double VideoPlayer::Length() const
{
    // A tune is measured by its sound, so that _time wraps where the sound does.
    return HasTune() ? _film->sound->Length() : PictureLength();
}

double VideoPlayer::PictureLength() const
{
    return _film ? _film->pictures->FrameCount() / _film->pictures->FrameRate() : 0;
}

bool VideoPlayer::HasTune() const
{
    constexpr double FEW_FRAMES = 0.1;
    return loops && HasSound() && std::abs(_film->sound->Length() - PictureLength()) < FEW_FRAMES;
}

void VideoPlayer::Play()
{
    if (!_film || !IsActive())
        return;
    _isPlaying = true;
    _time = 0;
    _lastFrame = RunningTime::Now();
    if (!_film->sound || _mute)
        return;
    if (!_speaker)
        _speaker = &GetObject().Add<AudioChannel>();
    _film->wasHeard = true;
    _speaker->SetLoop(HasTune());
    _speaker->Play(*_film->sound);
}

void VideoPlayer::Stop()
{
    _isPlaying = false;
    if (_speaker)
        _speaker->Stop();
}

void VideoPlayer::OnFrame()
{
    if (!_isPlaying)
        return;
    const RunningTime now = RunningTime::Now();
    _time += (now - std::exchange(_lastFrame, now)).TotalSeconds();
    if (_time < Length())
        return;
    // With a length of 10 seconds, a tune's _time of 10.02 becomes 0.02 and the sound runs on.
    // Without a tune, both start anew.
    if (!loops)
        Stop();
    else if (HasTune())
        _time = std::fmod(_time, Length());
    else
        Play();
    _ends.Send(this);
}

const Texture& VideoPlayer::GetTexture()
{
    if (!_film)
        return _texture;
    const VideoDecoder& pictures = *_film->pictures;
    // A sound that outlasts the pictures holds the last one: with 250 pictures at 25 a second,
    // 10.04 seconds gives 251, held to 249.
    const int frame =
        static_cast<int>(std::min(_time * pictures.FrameRate(), double(pictures.FrameCount() - 1)));
    if (std::exchange(_shownFrame, frame) == frame)
        return _texture;
    Image image = _film->pictures->Frame(frame);
    // Later frames are written into the same texture, so the sprite is set only once for each
    // film.
    if (_texture)
    {
        _texture.Write(0, 0, image);
        return _texture;
    }
    _texture = Texture(std::move(image));
    if (auto* picture = Get<Picture>())
        picture->sprite = Sprite::Whole(_texture);
    return _texture;
}

void VideoPlayer::OnFocus(bool gained)
{
    if (_speaker)
        _speaker->SetMute(!gained);
}

// No frames come while the program is away, so the sound has to wait for the pictures.
void VideoPlayer::OnPause(bool paused)
{
    // The time spent away is not added to _time, just as the paused sound has not moved on.
    if (!paused)
        _lastFrame = RunningTime::Now();
    if (!_speaker || !_isPlaying)
        return;
    if (paused)
        _speaker->Pause();
    else
        _speaker->Resume();
}
}
