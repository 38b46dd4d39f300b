/*
 * Turns the command line into an Options value by way of one table. A row holds an option's name,
 * a word for its value, its help text and the function that reads it, so parsing, error messages
 * and help can't drift apart. Readers store the value and tell whether it makes sense; Read throws
 * std::invalid_argument if it doesn't. Rules that join several options are checked after the last
 * argument, so their order on the command line is free. OpensTitle and TextLanguage work on the
 * finished result.
 */
#include "app/program/Options.h"

#include "devtools/scenes/TestScenes.h"
#include "platform/data/Numbers.h"
#include "platform/device/DeviceInfo.h"

#include <stdexcept>
#include <string_view>

namespace game
{
namespace
{
using platform::ParseNumber;

bool ReadSize(Options& options, std::string_view text)
{
    // "720x1280" is cut at index 3 into 720 and 1280. Without a cross the whole text is read as
    // the width and the height stays empty, so "720" is refused.
    const size_t cross = text.find('x');
    const auto width = ParseNumber<int>(text.substr(0, cross));
    const auto height = cross == text.npos ? std::nullopt : ParseNumber<int>(text.substr(cross + 1));
    constexpr int MOST = 8192;
    // Both limits are included: 1 and 8192 still pass.
    if (!width || !height || *width < 1 || *height < 1 || *width > MOST || *height > MOST)
        return false;
    options.width = *width;
    options.height = *height;
    return true;
}

bool ReadShot(Options& options, std::string_view text)
{
    // Stored before it is judged, as in other readers here. A refused value goes no further, since
    // Read throws and its Options are dropped.
    options.shot = text;
    return !text.empty();
}

bool ReadAfter(Options& options, std::string_view text)
{
    const auto seconds = ParseNumber<double>(text);
    options.after = seconds.value_or(0);
    // Zero is allowed, for a picture without delay. Negative numbers are refused.
    return seconds && *seconds >= 0;
}

bool ReadAuto(Options& options, std::string_view)
{
    // The assignment is also the result, so an option without a value can't be refused.
    return options.autoPlay = true;
}

bool ReadHeadless(Options& options, std::string_view)
{
    return options.headless = true;
}

template <class T>
bool ReadFromOne(T& number, std::string_view text)
{
    // The type comes from the field that is filled. Zero is refused because a stage of 0 stands
    // for none given.
    const auto read = ParseNumber<T>(text);
    number = read.value_or(0);
    return read && *read >= 1;
}

bool ReadStage(Options& options, std::string_view text)
{
    return ReadFromOne(options.stage, text);
}

bool ReadScene(Options& options, std::string_view text)
{
    options.scene = text;
    return !text.empty();
}

bool ReadSeed(Options& options, std::string_view text)
{
    const auto seed = ParseNumber<uint64_t>(text);
    options.seed = seed.value_or(0);
    // Kept apart from the number, since 0 is a valid seed and couldn't tell that none was given.
    return options.isSeedGiven = seed.has_value();
}

bool ReadCount(Options& options, std::string_view text)
{
    return ReadFromOne(options.count, text);
}

bool ReadHarness(Options& options, std::string_view text)
{
    options.harness = text;
    return text == "each" || text == "chain";
}

bool ReadHand(Options& options, std::string_view text)
{
    using EHand = IGAPController::EHand;
    options.hand = text == "casual" ? EHand::CASUAL : EHand::EXPERT;
    return text == "casual" || text == "expert";
}

bool ReadLanguage(Options& options, std::string_view text)
{
    options.language = text;
    return text == "ko" || text == "en";
}

bool ReadHome(Options& options, std::string_view text)
{
    options.home = text;
    return !text.empty();
}

bool ReadServer(Options& options, std::string_view text)
{
    options.server = text;
    // Only the beginning is checked, and in small letters; whether the rest is a usable address
    // shows later.
    return text.starts_with("http://") || text.starts_with("https://");
}

bool ReadVerbose(Options& options, std::string_view)
{
    return options.verbose = true;
}

bool ReadHelp(Options& options, std::string_view)
{
    return options.help = true;
}

struct Option
{
    std::string_view name;
    std::string_view value; // A word for the value that follows. Empty where none does.
    std::string_view meaning;
    bool (*read)(Options& options, std::string_view value); // False for a value that makes no sense.
};

// The help lists the options in this order. A new one needs only a row and its reader, and an
// empty second text if it takes no value.
constexpr Option OPTIONS[]{
    {"--size", "WxH", "of the picture, or of the window as far as it fits; 720x1280 if not given", ReadSize},
    {"--shot", "FILE.png", "without a window, save a picture and end", ReadShot},
    {"--after", "SECONDS", "how long the game runs before the picture is taken, 1 if not given", ReadAfter},
    {"--auto", "", "let the game play stages by itself", ReadAuto},
    {"--headless", "", "with --auto: without a window, as fast as it goes, and print how the games end",
     ReadHeadless},
    {"--stage", "NUMBER", "play that stage alone; --auto takes the first if not given, --headless all",
     ReadStage},
    {"--scene", "NAME", "open a scene of testers, see below", ReadScene},
    {"--seed", "NUMBER", "the same seed gives the same game; with --auto or --shot 1 if not given", ReadSeed},
    {"--count", "GAMES", "play a stage so often and print how many games clear it, and how well", ReadCount},
    {"--hand", "expert|casual", "how well --auto plays: as well as it can, or as most people do", ReadHand},
    {"--harness", "each|chain", "play all stages and print the testers' log, see below", ReadHarness},
    {"--language", "ko|en", "of the texts, the system's if not given", ReadLanguage},
    {"--server", "URL", "of a server to play against, in place of the one that starts with the game",
     ReadServer},
    {"--home", "DIR", "where the player's data is kept, in the user's folders if not given", ReadHome},
    {"--verbose", "", "print the whole log, not only its errors", ReadVerbose},
    {"--help", "", "show this", ReadHelp},
};
}

Options Options::Read(std::span<const char* const> arguments)
{
    Options options;
    for (size_t i = 0; i < arguments.size(); ++i)
    {
        const std::string name = arguments[i];
        // The name has to match exactly, so a value can't be joined to it with an equals sign.
        const auto* option = std::ranges::find(OPTIONS, name, &Option::name);
        if (option == std::end(OPTIONS))
            throw std::invalid_argument("there is no option " + name);
        // Moves on to the value only if the option takes one. For "--stage 5" the index goes from
        // 0 to 1 and the reader gets "5". For "--auto" it stays, and the reader gets the name
        // itself, which it ignores.
        if (!option->value.empty() && ++i == arguments.size())
            throw std::invalid_argument(name + " needs " + std::string(option->value));
        if (!option->read(options, arguments[i]))
            throw std::invalid_argument(name + " can't be \"" + arguments[i] + "\", but " +
                                        std::string(option->value));
    }
    // A square picture passes. With --help this and the next two rules are skipped, so that help
    // is shown for a mixture that couldn't run; a single bad value is still refused above.
    if (!options.help && options.width > options.height)
        throw std::invalid_argument("--size can't be wider than high, for the game is played upright");
    if (!options.help && options.headless && !options.autoPlay)
        throw std::invalid_argument("--headless needs --auto");
    if (!options.help && (options.count > 1 || !options.harness.empty()) && !options.headless)
        throw std::invalid_argument("--count and --harness need --auto --headless");
    return options;
}

bool Options::OpensTitle() const
{
    const TestScenes::Scene* test = TestScenes::Find(scene);
    // A named scene decides alone, whatever stage and autoPlay say. An unknown name gives false.
    if (!scene.empty())
        return test && test->needs == TestScenes::ENeeds::GAME;
    return stage == 0 && !autoPlay;
}

ELocaleCode Options::TextLanguage() const
{
    // The system tells its language as a whole word, the option as a code. Any system language but
    // Korean gives English texts.
    const bool isKorean =
        language.empty() ? platform::DeviceInfo::Current().language == "Korean" : language == "ko";
    return isKorean ? ELocaleCode::ko : ELocaleCode::en;
}

std::string Options::Help()
{
    const auto line = [](std::string left, std::string_view meaning)
    {
        // Fills the left column up to 30 characters, so "--home DIR" with its 10 gets 20 spaces. A
        // longer text still gets one space before its meaning.
        left.resize(std::max<size_t>(left.size() + 1, 30), ' ');
        return "  " + left + std::string(meaning) + '\n';
    };
    std::string help = "Options:\n";
    for (const Option& option : OPTIONS)
        help += line(std::string(option.name) + ' ' + std::string(option.value), option.meaning);
    for (const TestScenes::Scene& scene : TestScenes::All())
    {
        // The heading goes before the first scene only, and is left out if there are none. Scenes
        // are told apart by name, so a second one named like the first would repeat it.
        help += scene.name == TestScenes::All().front().name ? "Scenes of testers:\n" : "";
        help += line(std::string(scene.name), scene.meaning);
    }
    help += "Keys with --stage:\n";
    help += line("Page Up, Page Down", "the stage before, the next one");
    help += line("Pause", "this one again");
    help += line("1, 2, 3, Up, Down", "how fast the game runs");
    help += "Harness:\n";
    help += line("each", "every stage as often as resources/autoplay/IGAPConfig.json says");
    help += line("chain", "on to the next stage with each clear, until one has been failed too often");
    return help;
}
}
