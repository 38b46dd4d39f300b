#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace standin
{
// What the phone remembers of one topic, in a file that people may read and edit: `phone/<T::FILE>` among
// the player's data. It is read anew for each action. What finds no room on the disk is kept until the game
// ends.
template <class T>
struct PhoneFile
{
    static std::string Path() { return platform::Paths::PersistentData() + "/phone/" + std::string(T::FILE); }

    // A missing or damaged file gives the defaults.
    static T Load()
    {
        if (*unwritten)
            return **unwritten;
        T content;
        try
        {
            if (const auto text = platform::Files::Read(Path()))
                game::FromNode(platform::JsonNode::ParseRelaxed(*text), content);
        }
        catch (const platform::JsonError& error)
        {
            platform::Log::Warning(Path() + ": " + error.what());
        }
        return content;
    }

    template <class Change>
    static void Edit(Change change)
    {
        T content = Load();
        change(content);
        // A real phone does this outside the game's frames, and a row of reminders is set in a single one.
        using namespace platform::Files;
        try
        {
            Write(Path(), game::ToNode(content).ToText(true), Access::EVERYONE, Flush::LATER);
            unwritten->reset();
        }
        catch (const platform::FileError& error)
        {
            platform::Log::Error(error.what());
            *unwritten = content;
        }
    }

private:
    static inline platform::Global<std::optional<T>> unwritten;
};
}
