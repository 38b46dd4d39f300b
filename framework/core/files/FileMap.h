#pragma once

#include "framework/core/json/JsonMapping.h"

#include <algorithm>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Values by type and key: the same key under two types names two values. What most of the game's
// small files hold.
class FileMap
{
public:
    template <class T>
    void Set(std::string_view key, const T& value)
    {
        const std::string type = StoredTypeName<T>();
        if (!_dic.Has(type))
            _dic.Set(type, platform::JsonNode::Object());
        _dic.Find(type)->Set(std::string(key), ToNode(value));
    }
    // T's default when there is none.
    template <class T>
    T Get(std::string_view key) const
    {
        T value{};
        if (Has<T>(key))
            FromNode(_dic[StoredTypeName<T>()][key], value);
        return value;
    }
    // The value under the first of these keys that has one.
    template <class T>
    std::optional<T> Find(const std::vector<std::string>& keys) const
    {
        const auto key = std::ranges::find_if(keys, [this](const std::string& each) { return Has<T>(each); });
        return key == keys.end() ? std::nullopt : std::optional(Get<T>(*key));
    }
    // All values of the type; none when there has never been one.
    template <class T>
    std::optional<std::map<std::string, T>> GetDictionary() const
    {
        if (!_dic.Has(StoredTypeName<T>()))
            return std::nullopt;
        std::map<std::string, T> values;
        FromNode(_dic[StoredTypeName<T>()], values);
        return values;
    }
    template <class T>
    bool Has(std::string_view key) const
    {
        return _dic[StoredTypeName<T>()].Has(key);
    }
    template <class T>
    void Remove(std::string_view key)
    {
        if (platform::JsonNode* entries = _dic.Find(StoredTypeName<T>()))
            entries->Remove(key);
    }

    const platform::JsonNode& ToNode() const { return _dic; }
    void FromNode(const platform::JsonNode& node) { _dic = node; }

    // ---- Given by the interface, not used by the game
    void Clear() { _dic = platform::JsonNode::Object(); }

private:
    template <class T>
    static platform::JsonNode ToNode(const T& value)
    {
        return game::ToNode(value);
    }
    template <class T>
    static void FromNode(const platform::JsonNode& node, T& value)
    {
        game::FromNode(node, value);
    }

    platform::JsonNode _dic = platform::JsonNode::Object();
};
}
