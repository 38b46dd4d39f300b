// make_film <target.ogv> <script.film> <art folder> [<sound.ogg>]
// make_film <sheet.png> <script.film> <art folder>
// Films the clips of some skeletons, one after the other: see tools/README.md.

#include "Reel.h"
#include "Shot.h"
#include "platform/data/Files.h"

#include <cstdio>

// The tool has no resources to load them from.
std::shared_ptr<const platform::ClipBook> platform::ClipBook::Load(std::string_view path)
{
    throw std::invalid_argument("a film can't borrow the clips of " + std::string(path));
}

namespace
{
// Tells the build which drawings the film was made from.
void WriteDependencies(const std::filesystem::path& target, const film::Props& props)
{
    const auto escaped = [](const std::string& path)
    {
        std::string text;
        for (const char letter : path)
            text += letter == ' ' ? "\\ " : std::string(1, letter);
        return text;
    };
    std::string rule = escaped(target) + ":";
    for (const std::filesystem::path& drawing : props.Drawings())
        rule += " " + escaped(drawing);
    platform::Files::Write(target.string() + ".d", rule + "\n");
}
}

int main(int count, char** arguments)
try
{
    if (count != 4 && count != 5)
    {
        std::fputs("usage: make_film <target.ogv | sheet.png> <script.film> <art folder> [<sound.ogg>]\n",
                   stderr);
        return 2;
    }
    const std::filesystem::path target = arguments[1], source = arguments[2];
    const film::Script script = film::Script::Read(source);
    const film::Props props(script, source.parent_path(), arguments[3]);
    if (target.extension() == ".png")
    {
        film::WriteSheet(script, props, target);
        return 0;
    }
    const std::string sound = count == 5 ? platform::Files::ReadExisting(arguments[4]) : "";
    const auto shoot = [&](int frame) { return film::Shoot(script, props, frame); };
    platform::Files::Write(target, film::MakeReel(script.Format(), shoot, sound));
    WriteDependencies(target, props);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "make_film: %s\n", error.what());
    return 1;
}
