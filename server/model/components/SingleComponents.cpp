/*
 * Holds the components that are one record each, all in a single class that knows them only by
 * their base. The record's real type survives in two places: the function that makes an empty one,
 * given in AddSingles, and the cast in the accessor. Both take it from the same line of
 * Components.def, which is what makes the unchecked cast right. Clearing, parsing and setting swap
 * the pointer and don't touch the old record, so whoever still holds that one sees no change.
 */
#include "server/model/components/AllRecords.h"
#include "server/model/components/Component.h"

namespace game
{
using namespace ComponentCodec;
using Key = EServerModelUpdateEventKey;
using ServerDatas::RecordPtr;

namespace
{
using AnyRecord = std::shared_ptr<QelServerModelDataBase>;

// An instance of this is what each component keeps in place of its record's type.
template <class T>
AnyRecord NewRecord()
{
    return std::make_shared<T>();
}

// The records share this class: a template would be compiled for each of them.
struct SingleComponent final : Component
{
    // Must stay above the value, whose initializer calls it: members are initialized in the order
    // of their declaration.
    AnyRecord (*const empty)();
    AnyRecord value = empty();

    explicit SingleComponent(AnyRecord (*newRecord)()) : empty(newRecord) {}

    void Clear() override { value = empty(); }
    void Parse(const JsonNode& json, const std::string& key) override
    {
        // The new record starts empty, so fields that the answer lacks don't carry over from the
        // old one. If the JSON isn't an object, the new record is dropped and the old one stays.
        ParseClass(json, value, empty(), key);
    }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        // Written whether dirty or not, unlike the records of a set.
        Rewrite(model, key, value->EncodeAsJson());
    }
    JsonNode Store() const override { return value->DirtyFlag() ? value->ToNode() : JsonNode(); }

    void Set(AnyRecord record, const char* key)
    {
        // What the client sets counts as known, so an ASKED record can be read right after its
        // setter, without waiting for an answer.
        isKnown = true;
        // None becomes an empty record, which keeps the value fit for the calls above that use it
        // unchecked.
        value = record ? std::move(record) : empty();
        value->SetDirtyFlagMessage(key);
        QelCollectionMessage{key}.Publish();
    }
};
}

void ModelComponents::AddSingles()
{
#define SINGLE(key, Record) Add<SingleComponent>(Key::key, NewRecord<ServerDatas::Record>);
#include "server/model/components/Components.def"
#undef SETTER
}

#define SINGLE(key, Record)                                                                                  \
    RecordPtr<ServerDatas::Record> ModelComponents::key() const                                              \
    {                                                                                                        \
        return std::static_pointer_cast<ServerDatas::Record>(At<SingleComponent>(Key::key).value);           \
    }                                                                                                        \
    SETTER(key, Record)
// Reads as unknown until isKnown is set, though the component holds an empty record from the
// start; SINGLE would hand that one out.
#define ASKED(key, Record)                                                                                   \
    Known<ServerDatas::Record> ModelComponents::key() const                                                  \
    {                                                                                                        \
        const auto& component = At<SingleComponent>(Key::key);                                               \
        return component.isKnown ? Known(std::static_pointer_cast<ServerDatas::Record>(component.value))     \
                                 : Known<ServerDatas::Record>();                                             \
    }                                                                                                        \
    SETTER(key, Record)
// Can stand below the macros that use it, because they are expanded only at the include that
// follows.
#define SETTER(key, Record)                                                                                  \
    void ModelComponents::set_##key(RecordPtr<ServerDatas::Record> record)                                   \
    {                                                                                                        \
        At<SingleComponent>(Key::key).Set(std::move(record), #key);                                          \
    }
#include "server/model/components/Components.def"
#undef SETTER
}
