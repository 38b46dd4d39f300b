#pragma once

#include <functional>
#include <map>
#include <string>

namespace tour
{
class Visitor;

// A stretch of the tour that begins on a new phone. It registers itself, in a file of stops/:
//
//     const Stop SETTINGS("settings", [](Visitor& visitor) {
//         visitor.Arrive().Tap("BTN_Setting");
//         visitor.LookAt("PopupSetting", "guest");
//     });
struct Stop
{
    using Walk = std::function<void(Visitor&)>;
    using List = std::map<std::string, Walk>; // by name

    Stop(const std::string& name, Walk walk) { All().emplace(name, std::move(walk)); }

    static List& All()
    {
        static List stops;
        return stops;
    }
};
}
