/*
 * Turns an object's JSON into a checked, optionally encrypted block of bytes in a file, and back.
 * Pack and Unpack mirror each other, so a change to the layout must be made in both: check sum,
 * type, JSON text, with the encryption around the whole. The public saves and loads differ in
 * where the disk work runs and which log they use, but share Pack, WriteFile and ReadInto, which
 * turn failures into logged results. A save builds its bytes before it hands over to a worker
 * thread, so the worker gets the bytes and not the object.
 */
#include "framework/core/files/FileIOExtension.h"

#include "framework/core/bytes/AES.h"
#include "framework/core/bytes/CRC32.h"
#include "framework/core/bytes/QELStream.h"
#include "framework/core/files/FileManager.h"
#include "framework/core/log/SDebug.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/time/Background.h"

#include <chrono>
#include <future>

namespace game
{
using platform::JsonNode;
using platform::Log;
using platform::Files::Flush;

namespace
{
// The forms differ in this: some log always, some only outside the store.
using LogFunction = void (*)(std::string_view, Log::Source);

// Thrown within Pack and Unpack only; the handlers in Pack and ReadInto turn it into a log line
// and an empty or false result.
struct BadFile : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// Gives nothing when `write` throws or the encryption fails, so that callers stop before they
// touch the file.
std::optional<Bytes> Pack(const std::string& type, const FileIOExtension::Writer& write,
                          std::string_view passPhrase, LogFunction log)
{
    try
    {
        QELStream content;
        content.WriteUTF(type, QELStream::SIZE_SHORT);
        content.WriteBytes(AsBytes(write().ToText()));

        QELStream stream;
        // The sum covers the type and the text, not itself. It is added before the encryption, so
        // that Unpack can notice a wrong pass phrase by it.
        stream.WriteInt32(static_cast<int32_t>(CRC32::Encrypt(content.bytes())));
        stream.WriteBytes(content);
        if (passPhrase.empty())
            return stream.bytes();
        if (auto cipher = AES::Encrypt(stream.bytes(), passPhrase))
            return cipher;
        throw BadFile("The object could not be encrypted");
    }
    catch (const std::exception& error)
    {
        // A call through a function pointer gets no default arguments, so the source has to be
        // passed by hand.
        log("<color=#ff0000>" + std::string(error.what()) + "</color>", Log::Source::current());
        return std::nullopt;
    }
}

JsonNode Unpack(const std::string& type, std::string_view file, std::string_view passPhrase)
{
    Bytes plain(file.begin(), file.end());
    if (!passPhrase.empty())
        plain = AES::Decrypt(plain, passPhrase).value_or(Bytes());

    QELStream stream(std::move(plain));
    const uint32_t sum = stream.ReadUInt32();
    // Comes before the type is read, because in damaged bytes the length in front of the type
    // can't be relied on. The sum's own four bytes are skipped: of a 20-byte block, bytes 4 to 19
    // are summed.
    if (sum != CRC32::Encrypt(std::span(stream.bytes()).subspan(QELStream::SIZE_INT32)))
        throw BadFile("damaged, or locked with another pass phrase");
    if (const std::string stored = stream.ReadUTF(QELStream::SIZE_SHORT); stored != type)
        throw BadFile("it holds \"" + stored + "\" in place of \"" + type + "\"");
    // The text has no length of its own; it is whatever follows the type.
    const Bytes text = stream.ReadBytes(static_cast<int>(stream.bytesAvailable()));
    return JsonNode::Parse(AsText(text), JsonNode::EmptyTexts::KEEP);
}

// Waits for the disk by default, which suits the forms that already run on another thread. Save
// passes LATER instead.
FileIOExtension::EReturn WriteFile(const std::string& path, const Bytes& bytes, LogFunction log,
                                   Flush flush = Flush::NOW)
{
    try
    {
        platform::Files::Write(path, AsText(bytes), platform::Files::Access::EVERYONE, flush);
        return FileIOExtension::EReturn::SUCCESS;
    }
    catch (const platform::FileError& error)
    {
        log(error.what(), Log::Source::current());
        return FileIOExtension::EReturn::WRITING_ERROR;
    }
}

// Takes the file as a function, so that an error while it is fetched lands in the same handler as
// a bad content or a throwing `read`.
bool ReadInto(const FileIOExtension::Reader& read, const std::string& type, const std::string& path,
              const std::function<std::optional<std::string>()>& file, std::string_view passPhrase,
              LogFunction log)
{
    try
    {
        const std::optional<std::string> bytes = file();
        // If `read` throws halfway, its target may be partly filled. Callers must drop it on
        // false, as LoadFromFile does.
        if (bytes)
            read(Unpack(type, *bytes, passPhrase));
        else
            log(path + "의 파일이 존재하지 않습니다.", Log::Source::current());
        return bytes.has_value();
    }
    catch (const std::exception& error)
    {
        log(path + ": " + error.what(), Log::Source::current());
        return false;
    }
}

// The disk takes longer than a frame. A program that is killed meanwhile loses nothing.
void FlushBehind(const std::string& path)
{
    // Copies the path, since it may run after the caller's string is gone, and catches the error
    // itself, since the result of the run is dropped.
    const auto flush = [path]
    {
        try
        {
            platform::Files::FlushNow(path);
        }
        catch (const platform::FileError& error)
        {
            Log::Error(error.what());
        }
    };
    std::ignore = platform::Background::Run(flush);
}

// Runs the call on another thread, after the earlier ones, and goes on when it is done.
template <class Call>
platform::Task<std::future<std::invoke_result_t<Call>>> Aside(Call call)
{
    // The packaged task keeps the call's result or exception in the future, so an error surfaces
    // where the caller calls get(), not on the worker.
    std::packaged_task<std::invoke_result_t<Call>()> work(std::move(call));
    auto result = work.get_future();
    co_await platform::Background::Run(std::move(work));
    co_return std::move(result);
}
}

FileIOExtension::EReturn FileIOExtension::Save(const std::string& type, const Writer& write,
                                               const std::string& path, std::string_view passPhrase)
{
    const auto bytes = Pack(type, write, passPhrase, Log::Error);
    // SUCCESS means written, not yet flushed: a flush that fails later is only logged.
    const EReturn result = bytes ? WriteFile(path, *bytes, Log::Error, Flush::LATER) : EReturn::BINARY_ERROR;
    if (result == EReturn::SUCCESS)
        FlushBehind(path);
    return result;
}

platform::Task<FileIOExtension::EReturn> FileIOExtension::SaveAsync(std::string type, Writer write,
                                                                    std::string path, std::string passPhrase)
{
    // Must stay ahead of the first co_await: `write` may refer to an object that the caller keeps
    // only until this function hands back control.
    const auto bytes = Pack(type, write, passPhrase, SDebug::LogError);
    if (!bytes)
        co_return EReturn::BINARY_ERROR;
    auto written =
        co_await Aside([path = std::move(path), bytes] { return WriteFile(path, *bytes, SDebug::LogError); });
    co_return written.get();
}

void FileIOExtension::SaveBehind(const std::string& type, const Writer& write, const std::string& path,
                                 std::string_view passPhrase)
{
    // The running saves by path. When the program ends, they are waited for.
    static std::map<std::string, std::future<void>> openedFileStreams;
    const auto running = openedFileStreams.find(path);
    // A wait of zero seconds only asks whether the earlier save has ended.
    if (running != openedFileStreams.end() &&
        running->second.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
    {
        Log::Warning("[FILE_IO_EXTENTION] " + path + " is saving now please try later");
        return;
    }
    // Any earlier future for this path is finished by now, so replacing it doesn't block; one from
    // std::async that still ran would make the game wait here.
    if (auto bytes = Pack(type, write, passPhrase, Log::Error))
        openedFileStreams[path] =
            std::async(std::launch::async,
                       [path, bytes = std::move(*bytes)]
                       {
                           WriteFile(path, bytes, Log::Error);
                           Log::Info("[FILE_IO_EXTENTION] Async save thread is done ; " + path);
                       });
}

bool FileIOExtension::Load(const std::string& type, const Reader& read, const std::string& path,
                           std::string_view passPhrase)
{
    return ReadInto(read, type, path, [&] { return platform::Files::Read(path); }, passPhrase, Log::Error);
}

platform::Task<bool> FileIOExtension::LoadAsync(std::string type, Reader read, std::string path,
                                                std::string passPhrase)
{
    auto file = co_await Aside([path] { return platform::Files::Read(path); });
    // get() rethrows what the worker met, and does so inside ReadInto's try. `read` is called only
    // now, after the wait, so what it refers to must live until the task ends.
    co_return ReadInto(read, type, path, [&] { return file.get(); }, passPhrase, SDebug::LogError);
}

bool FileIOExtension::DeleteFile(const std::string& path)
{
    try
    {
        FileManager::FileDelete(path);
        return true;
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
        return false;
    }
}

bool FileIOExtension::RemoveFile(const std::string& path)
{
    // DeleteFile also returns true when there is no file, so this check is what makes a missing
    // one give false.
    if (FileManager::FileExists(path))
        return DeleteFile(path);
    Log::Info(path + "의 파일이 존재하지 않습니다.");
    return false;
}
}
