#pragma once

#include "platform/data/Paths.h"

#include <unistd.h>

#include <cstdlib>
#include <filesystem>

// While it lives, the templates in Sample/ beside this file are found among the game's resources. The
// program has to run in the project's root folder, as all tests do.
class SampleResources
{
public:
    SampleResources()
    {
        namespace fs = std::filesystem;
        fs::remove_all(_links);
        fs::create_directories(_links);
        fs::create_symlink(fs::canonical("tests/samples/Sample"), _links / "Sample");
        for (const fs::path& entry : fs::directory_iterator(fs::absolute(_games)))
        {
            if (!fs::exists(_links / entry.filename()))
                fs::create_symlink(entry, _links / entry.filename());
        }
        setenv("RESOURCES", _links.c_str(), 1);
    }
    SampleResources(const SampleResources&) = delete;
    ~SampleResources()
    {
        setenv("RESOURCES", _games.c_str(), 1);
        std::filesystem::remove_all(_links);
    }

private:
    const std::string _games = platform::Paths::Resources();
    const std::filesystem::path _links = _games + "-with-samples-" + std::to_string(getpid());
};
