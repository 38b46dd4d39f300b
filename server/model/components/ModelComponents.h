#pragma once

#include "platform/data/JsonNode.h"
#include "server/model/collections/QelDictionary.h"
#include "server/model/collections/QelList.h"
#include "server/model/components/EServerModelUpdateEventKey.h"
#include "server/model/components/Known.h"
#include "server/records/base/RecordPtr.h"

#include <span>

// Whoever reads a record includes its header.
namespace game::ServerDatas
{
#define SINGLE(key, Record) struct Record;
#define COLLECTION(key, Container, Record) struct Record;
#include "server/model/components/Components.def"
}

namespace game
{
class Component;

// The player's data, with accessors for each line of Components.def:
//
//     SINGLE(stage_info, StageInfo)    stage_info()->current_stage()    set_stage_info(record)
//     SET(stage_set, Stage)            stage_set().Find("12")
//     SCALAR(success, bool)            success()                        set_success(true)
//
// ASKED ones read as Known:
//
//     if (const auto talents = talent_set()) for (const auto& [type, talent] : *talents) ...
//
// A single record is never none, only empty. Containers last as long as the model. Setters publish a
// QelCollectionMessage.
class ModelComponents
{
public:
    using EServerModelUpdateEventKey = game::EServerModelUpdateEventKey;

#define SINGLE(key, Record)                                                                                  \
    ServerDatas::RecordPtr<ServerDatas::Record> key() const;                                                 \
    void set_##key(ServerDatas::RecordPtr<ServerDatas::Record> record);
#define ASKED(key, Record)                                                                                   \
    Known<ServerDatas::Record> key() const;                                                                  \
    void set_##key(ServerDatas::RecordPtr<ServerDatas::Record> record);
#define COLLECTION(key, Container, Record) Container<ServerDatas::Record>& key() const;
#define ASKED_SET(key, Record) Known<QelDictionary<ServerDatas::Record>> key() const;
#define SCALAR(key, Type)                                                                                    \
    Type key() const;                                                                                        \
    void set_##key(Type value);
#include "server/model/components/Components.def"

    // An answer has told of it, or that there is nothing to tell.
    void Learn(EServerModelUpdateEventKey key);
    void Forget(EServerModelUpdateEventKey key); // Empties it, and publishes nothing.

    // ---- As an upload carries them. Sets are merged into what the object holds of them.
    void ConvertAsJson(platform::JsonNode& json, std::span<const EServerModelUpdateEventKey> keys) const;
    platform::JsonNode ConvertAsJson() const;

protected:
    ModelComponents();
    ~ModelComponents();

    // ---- These publish nothing.
    void ClearComponents();
    void ParseComponent(EServerModelUpdateEventKey key, const platform::JsonNode& value);
    // All that was ever filled, in a form that ParseComponent reads back.
    platform::JsonNode StoreComponents() const;

private:
    void AddSingles();
    void AddLists();
    void AddSets();

    template <class T, class... Arguments>
    void Add(EServerModelUpdateEventKey key, Arguments... arguments)
    {
        _components[static_cast<size_t>(key)] = std::make_unique<T>(arguments...);
    }
    template <class T>
    T& At(EServerModelUpdateEventKey key) const
    {
        return static_cast<T&>(*_components[static_cast<size_t>(key)]);
    }
    Component* Find(EServerModelUpdateEventKey key) const;

    // Indexed by key. None for a key that has only an event.
    std::vector<std::unique_ptr<Component>> _components;
};
}
