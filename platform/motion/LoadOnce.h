#pragma once

#include "platform/bundle/BundleFiles.h"
#include "platform/data/JsonNode.h"
#include "platform/data/Paths.h"

#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform
{
// What is wrong with the JSON text is thrown with the name of its file.
template <class T>
std::shared_ptr<const T> MakeFromJson(const std::string& file, std::string_view text)
{
    try
    {
        return std::make_shared<T>(JsonNode::ParseRelaxed(text));
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(file + ": " + error.what());
    }
}

template <class T>
std::shared_ptr<const T> LoadOnce(BundleFiles& bundle, const std::string& file)
{
    return bundle.Once<T>(file, [&] { return MakeFromJson<T>(file, bundle.Read(file)); });
}

// A T made from a JSON resource, once for each file.
template <class T>
std::shared_ptr<const T> LoadOnce(const std::string& file)
{
    static std::unordered_map<std::string, std::shared_ptr<const T>> loaded;
    std::shared_ptr<const T>& entry = loaded[file];
    if (entry)
        return entry;
    if (BundleFiles* bundle = BundleFiles::Supplying(file))
        return LoadOnce<T>(*bundle, file);
    return entry = MakeFromJson<T>(file, Paths::ReadResource(file));
}
}
