#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform
{
// A T made from a JSON resource, once for each file; what is wrong with it is thrown with its name.
template <class T>
std::shared_ptr<const T> LoadOnce(const std::string& file)
{
    static std::unordered_map<std::string, std::shared_ptr<const T>> loaded;
    std::shared_ptr<const T>& entry = loaded[file];
    if (entry)
        return entry;
    try
    {
        entry = std::make_shared<T>(JsonNode::ParseRelaxed(Paths::ReadResource(file)));
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(file + ": " + error.what());
    }
    return entry;
}
}
