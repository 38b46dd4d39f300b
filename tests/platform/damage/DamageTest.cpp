/*
 * Damages real files from the resources at random and has the program load and use them, to see
 * that bad input leads to an exception or a lack and to nothing worse. One function spoils the
 * bytes, and for Ogg files another then renews the check sums, as the damage would otherwise be
 * noticed before it reached the decoders. The fixture repeats such a round with a new seed and
 * swallows the exceptions by which a file is refused. The tests differ in what they damage and in
 * how far they use the result.
 */
#include "platform/bundle/Bundle.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/motion/Skeleton.h"
#include "platform/sound/AudioClip.h"
#include "platform/time/Random.h"
#include "platform/video/VideoDecoder.h"
#include "tests/platform/draw/Stage.h"

#include <ogg/ogg.h>

#include <filesystem>
#include <numeric>

using namespace platform;

namespace
{
// A number from 0 to end - 1, fit for an index. The end must be above zero, so callers make sure
// that there is something to choose from.
int Below(size_t end)
{
    return Random::Range(0, static_cast<int>(end));
}

// In one to three places a number is another one, or bytes are others, are missing or come twice.
std::string Damaged(std::string bytes)
{
    constexpr std::string_view DIGITS = "0123456789";
    constexpr std::string_view NUMBERS[]{"-1", "0", "7", "300", "99999", "2147483647", "1e30", "1e-30"};
    // Erasing can leave nothing, and then there is no place left to choose.
    for (int left = Random::Range(1, 4); left > 0 && !bytes.empty(); --left)
    {
        const size_t at = Below(bytes.size());
        const size_t digit = bytes.find_first_of(DIGITS, at);
        const int length = Below(30);
        // Of twenty cases one erases, one doubles a piece, three change a byte, and fifteen
        // replace the next number. Without a digit further on, a byte is changed instead.
        const int kind = Below(20);
        if (kind == 0)
            bytes.erase(at, length);
        else if (kind == 1)
            bytes.insert(at, bytes.substr(Below(bytes.size()), length));
        else if (kind < 5 || digit == bytes.npos)
            bytes[at] = static_cast<char>(Below(256));
        else
            bytes.replace(digit, bytes.find_first_not_of(DIGITS, digit) - digit,
                          NUMBERS[Below(std::size(NUMBERS))]);
    }
    return bytes;
}

// Gives the pages of an Ogg file the check sums of what they hold now.
std::string Sealed(std::string file)
{
    // The fixed part of a page's header. Its last byte counts the entries of the table that
    // follows, at most 255, and the loop goes on only while that much can be read.
    constexpr size_t HEADER = 27;
    for (size_t at = file.find("OggS"); at < file.size() && file.size() - at >= HEADER + 255;
         at = file.find("OggS", at))
    {
        auto* header = reinterpret_cast<unsigned char*>(&file[at]);
        const size_t headerSize = HEADER + header[HEADER - 1];
        // The table's entries add up to the body's size: with 255, 255 and 10 the header takes 30
        // bytes and the body 520.
        const size_t bodySize = std::accumulate(header + HEADER, header + headerSize, size_t{0});
        if (file.size() - at < headerSize + bodySize)
            break;
        ogg_page page{header, static_cast<long>(headerSize), header + headerSize,
                      static_cast<long>(bodySize)};
        // The page points into the string, so the sum is written straight into the file.
        ogg_page_checksum_set(&page);
        // Goes on behind the body, where the letters OggS could occur by chance.
        at += headerSize + bodySize;
    }
    return file;
}

// The beginning tells how to read all else.
std::string DamagedOgg(const std::string& file)
{
    constexpr std::array<size_t, 3> BEGINNINGS{100, 6000, SIZE_MAX};
    // In a third of the rounds each, the damage falls within the first 100 bytes, the first 6000
    // or the whole file. Spread over a long file, it would seldom hit the headers.
    const size_t begin = std::min(BEGINNINGS[Below(BEGINNINGS.size())], file.size());
    return Sealed(Damaged(file.substr(0, begin)) + file.substr(begin));
}

// Files whose check sums are right and whose contents are not. They may be refused or lack something, and
// nothing else may come of them; the sanitizers watch that. FUZZ_ROUNDS in the environment makes it run
// longer.
class DamageTest : public Stage
{
protected:
    template <class Round>
    static void Repeat(int rounds, Round round)
    {
        // The variable replaces the number of rounds given by the test. Text that is no number
        // counts as 0, and nothing runs.
        const char* wanted = std::getenv("FUZZ_ROUNDS");
        for (int number = 0; number < (wanted ? std::atoi(wanted) : rounds); ++number)
        {
            // The round's number is the seed, so a round that fails does the same when run again,
            // and a longer run begins with the rounds of a shorter one.
            Random::Seed(number);
            try
            {
                round();
            }
            catch (const std::exception&) // The file is refused.
            {
            }
        }
    }

    // Loading alone may not touch all of the data, so pages are read and figures are moved and
    // drawn. Assets of other types are left as they are.
    void Use(const Bundle::Asset& asset)
    {
        if (const auto* atlas = std::any_cast<std::shared_ptr<const Atlas>>(&asset.value))
        {
            for (const Texture& page : (*atlas)->Pages())
                page.Read();
        }
        if (const auto* data = std::any_cast<std::shared_ptr<const SkeletonData>>(&asset.value))
        {
            auto& figure = Object::Create("Figure").Add<Skeleton>();
            figure.SetData(*data);
            for (const AnimationClip& clip : (*data)->Clips().Clips())
            {
                figure.Play(clip.name, true);
                world.Step(0.3);
            }
            Look();
            // Otherwise the figures of earlier assets would stay in the world and be stepped along
            // with the later ones.
            figure.GetObject().Destroy();
        }
    }
};

TEST_F(DamageTest, Bundles)
{
    const std::string folder = Paths::Resources() + "/AssetBundles/";
    // Each archive with a file of it, but for files of pixels.
    std::vector<std::pair<Zip::Contents, std::string>> targets;
    for (const std::string& name : Files::List(folder))
    {
        const auto contents = Bundle::ReadFile(folder + name);
        for (const auto& [file, bytes] : contents.value_or(Zip::Contents()))
        {
            if (!file.ends_with(".page"))
                targets.emplace_back(*contents, file);
        }
    }
    // Without targets there would be nothing to choose from.
    ASSERT_FALSE(targets.empty());

    const auto open = [&]
    {
        // A copy, so that the damage ends with the round and the next one starts from the sound
        // archive.
        auto [contents, file] = targets[Below(targets.size())];
        contents[file] = Damaged(contents[file]);
        // Made from the contents and not from a packed archive, so no check sum of the archive
        // stands before the damaged file.
        Bundle bundle(std::move(contents));
        for (const Bundle::Asset& asset : bundle.LoadAll())
            Use(asset);
    };
    Repeat(40, open);
}

TEST_F(DamageTest, Films)
{
    const std::string film = Paths::ReadResource("intro/intro.ogv");
    const auto play = [&]
    {
        VideoDecoder decoder(VideoFile::Read(DamagedOgg(film)));
        // The third frame lies between 0 and 19, so the decoder may have to skip ahead or go back.
        for (const int frame : {0, 1, Below(20)})
            decoder.Frame(frame);
    };
    Repeat(40, play);
}

TEST_F(DamageTest, Sounds)
{
    const std::string sound = Paths::ReadResource("Sound/sfx/sfx_button.ogg");
    Repeat(300, [&] { AudioClip("", DamagedOgg(sound)).Unpack(); });
}

// Silence packs well: a short file could stand for gigabytes.
TEST_F(DamageTest, ASoundForManyEarsOrOfAHighRateIsRefused)
{
    const std::string sound = Paths::ReadResource("Sound/sfx/sfx_button.ogg");
    // Behind the seven bytes of the mark come four of the version, then one for the channels and
    // four for the rate, lowest first. So channels + 4 is the rate's highest byte: the changes
    // give 255 channels, or a rate above two billion.
    const size_t channels = sound.find("\x01vorbis") + 11;
    for (const auto& [at, value] : {std::pair{channels, '\xFF'}, {channels + 4, '\x7F'}})
    {
        std::string changed = sound;
        changed[at] = value;
        // The constructor itself must refuse, before anything is unpacked. The check sums are
        // renewed so that they aren't the reason.
        EXPECT_THROW(AudioClip("", Sealed(changed)), std::runtime_error) << at;
    }
}

TEST_F(DamageTest, Clips)
{
    std::vector<std::string> books;
    for (const auto& file : std::filesystem::recursive_directory_iterator(Paths::Resources() + "/Prefab"))
    {
        if (file.path().extension() == ".clips")
            books.push_back(file.path());
    }
    ASSERT_FALSE(books.empty());
    const auto sample = [&]
    {
        const ClipBook book(JsonNode::ParseRelaxed(Damaged(Files::ReadExisting(books[Below(books.size())]))));
        for (const AnimationClip& clip : book.Clips())
        {
            for (const ClipTrack& track : clip.tracks)
            {
                // Kept through the three samples of a track, which go forward in time from its
                // beginning to its end.
                size_t key = 0;
                for (const float share : {0.f, 0.5f, 1.f})
                    track.Sample(clip.length * share, key);
            }
        }
    };
    Repeat(1000, sample);
}
}
