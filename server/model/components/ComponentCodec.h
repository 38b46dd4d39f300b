#pragma once

#include "server/model/collections/QelDictionary.h"
#include "server/model/collections/QelList.h"
#include "server/records/base/QelServerModelDataBase.h"

// How each kind of component is read from JSON and written to it. What has the wrong shape for a
// component leaves it as it is; for an entry, it is skipped. Nothing here publishes.
namespace game::ComponentCodec
{
using platform::JsonNode;

// ---- Reading

template <class T>
std::shared_ptr<T> Decoded(const JsonNode& value)
{
    auto record = std::make_shared<T>();
    record->DecodeFromJson(value);
    return record;
}

// Takes the place of the component once it is filled.
inline void ParseClass(const JsonNode& value, std::shared_ptr<QelServerModelDataBase>& component,
                       std::shared_ptr<QelServerModelDataBase> empty, std::string_view key)
{
    if (!value.IsObject())
        return;
    empty->SetDirtyFlagMessage(key); // First, because observers may get it while it is decoded.
    empty->DecodeFromJson(value);
    component = std::move(empty);
}

template <class T>
void ParseComponentList(const JsonNode& value, QelList<T>& list)
{
    if (!value.IsArray())
        return;
    list.ClearFromServer();
    for (const JsonNode& entry : value.Items())
        if (entry.IsObject())
            list.AddByServer(Decoded<T>(entry));
}

template <class T>
void ParseComponentSet(const JsonNode& value, QelDictionary<T>& set)
{
    for (const auto& [key, entry] : value.Members())
        if (entry.IsObject())
            set.SetByServer(key, Decoded<T>(entry));
}

template <class T>
void ParseComponentSetSet(const JsonNode& value, QelSetOfSets<T>& sets)
{
    for (const auto& [key, entry] : value.Members())
    {
        if (!entry.IsObject())
            continue;
        if (!sets.ContainsKey(key))
            sets.AddByServer(key, std::make_shared<QelDictionary<T>>(sets.Message()));
        ParseComponentSet(entry, *sets[key]);
    }
}

// ---- Writing

// How a record is written: as it travels, or as it is kept on the device.
using Form = JsonNode (QelServerModelDataBase::*)() const;
inline constexpr Form ENCODED = &QelServerModelDataBase::EncodeAsJson;
inline constexpr Form STORED = &QelServerModelDataBase::ToNode;

// A list becomes an array and a set an object, however they lie within each other.
inline JsonNode Encode(const QelServerModelDataBase& record, Form form = ENCODED)
{
    return (record.*form)();
}
template <class T>
JsonNode Encode(const QelDictionary<T>& set, Form form = ENCODED);
template <class T>
JsonNode Encode(const QelList<T>& list, Form form = ENCODED)
{
    JsonNode json = JsonNode::Array();
    for (const auto& value : list)
        json.Add(Encode(*value, form));
    return json;
}
template <class T>
JsonNode Encode(const QelDictionary<T>& set, Form form)
{
    JsonNode json = JsonNode::Object();
    for (const auto& [key, value] : set)
        json.Set(key, Encode(*value, form));
    return json;
}

// An upload carries a list as an object, each record under a key of its own.
template <class T>
JsonNode EncodeComponentList(const QelList<T>& list)
{
    JsonNode json = JsonNode::Object();
    for (const auto& record : list)
        json.Add(record->EncodeAsJson());
    return json;
}

// The member of that name, made an empty object where it is missing.
inline JsonNode& ObjectIn(JsonNode& json, const std::string& key)
{
    if (!json.Has(key))
        json.Set(key, JsonNode::Object());
    return *json.Find(key);
}

// What is written again goes to the end.
inline void Rewrite(JsonNode& json, const std::string& key, JsonNode value)
{
    json.Remove(key);
    json.Set(key, std::move(value));
}

// Writes only the dirty records.
template <class T>
void MergeComponentSet(JsonNode& inJC, const QelDictionary<T>& inDic)
{
    for (const auto& [key, record] : inDic)
        if (record->DirtyFlag())
            Rewrite(inJC, key, record->EncodeAsJson());
}

// The whole of each set that has a dirty record.
template <class T>
void MergeComponentSetSet(JsonNode& inJC, const QelSetOfSets<T>& inDic)
{
    for (const auto& [outerKey, set] : inDic)
        if (std::ranges::any_of(*set, [](const auto& entry) { return entry.second->DirtyFlag(); }))
            for (const auto& [key, record] : *set)
                Rewrite(ObjectIn(inJC, outerKey), key, record->EncodeAsJson());
}
}
