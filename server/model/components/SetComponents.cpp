/*
 * Holds the records that have keys, in plain sets and in sets of sets, and defines the accessors
 * for both. Answers are merged into what is there, and uploads carry only what has dirty records.
 * Clearing empties the container but never replaces it, so references from the accessors stay
 * good. A Known that was taken earlier also stays filled after Forget, and then leads to an empty
 * set.
 */
#include "server/model/components/AllRecords.h"
#include "server/model/components/Component.h"

namespace game
{
using namespace ComponentCodec;
using Key = EServerModelUpdateEventKey;

namespace
{
template <class T>
struct SetComponent final : Component
{
    QelDictionary<T> value;

    explicit SetComponent(const char* key) : value(key) {}

    void Clear() override { value.ClearFromServer(); }
    // With 1 and 2 in the set, an answer with 2 and 3 leaves 1 alone, puts a new 2 in the old
    // one's place and adds 3 at the end. A key that the answer lacks isn't removed.
    void Parse(const JsonNode& json, const std::string&) override { ParseComponentSet(json, value); }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        // ObjectIn makes the member even if no record is dirty, so an upload can carry an empty
        // object here.
        MergeComponentSet(ObjectIn(model, key), value);
    }
    JsonNode Store() const override { return Encode(value, STORED); }
};

template <class T>
struct SetSetComponent final : Component
{
    QelSetOfSets<T> value;

    explicit SetSetComponent(const char* key) : value(key) {}

    void Clear() override { value.ClearFromServer(); }
    // Merges on both levels. A new inner set takes the key of the outer one, so a change by the
    // client in either is published under the same component.
    void Parse(const JsonNode& json, const std::string&) override { ParseComponentSetSet(json, value); }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        // If set A holds 1 and 2 and only 1 is dirty, both are written under A. A set B without
        // dirty records adds nothing.
        MergeComponentSetSet(ObjectIn(model, key), value);
    }
    JsonNode Store() const override { return Encode(value, STORED); }
};
}

void ModelComponents::AddSets()
{
// The type built here must be the one that the key's accessor names, because At casts to it
// without a check.
#define SET(key, Record) Add<SetComponent<ServerDatas::Record>>(Key::key, #key);
#define SET_SET(key, Record) Add<SetSetComponent<ServerDatas::Record>>(Key::key, #key);
#include "server/model/components/Components.def"
}

#define SET(key, Record)                                                                                     \
    QelDictionary<ServerDatas::Record>& ModelComponents::key() const                                         \
    {                                                                                                        \
        return At<SetComponent<ServerDatas::Record>>(Key::key).value;                                        \
    }
// Whoever holds one doesn't own it: it lasts as long as the model.
#define ASKED_SET(key, Record)                                                                               \
    Known<QelDictionary<ServerDatas::Record>> ModelComponents::key() const                                   \
    {                                                                                                        \
        using Set = QelDictionary<ServerDatas::Record>;                                                      \
        auto& component = At<SetComponent<ServerDatas::Record>>(Key::key);                                   \
        return component.isKnown ? Known(std::shared_ptr<Set>(std::shared_ptr<Set>(), &component.value))     \
                                 : Known<Set>();                                                             \
    }
#define SET_SET(key, Record)                                                                                 \
    QelSetOfSets<ServerDatas::Record>& ModelComponents::key() const                                          \
    {                                                                                                        \
        return At<SetSetComponent<ServerDatas::Record>>(Key::key).value;                                     \
    }
#include "server/model/components/Components.def"
}
