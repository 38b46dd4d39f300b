/*
 * Gives each LIST line of Components.def a component and an accessor that hands out the list
 * itself. An array in an answer replaces all the records. An upload carries all of them too, dirty
 * or not.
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
struct ListComponent final : Component
{
    QelList<T> value;

    explicit ListComponent(const char* key) : value(key) {}

    void Clear() override { value.ClearFromServer(); }
    void Parse(const JsonNode& json, const std::string&) override { ParseComponentList(json, value); }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        // Replaces whatever the object held under this key, where a set would be merged into it.
        ObjectIn(model, key) = EncodeComponentList(value);
    }
    // An array, unlike the object in an upload, because ParseComponentList takes nothing but
    // arrays.
    JsonNode Store() const override { return Encode(value, STORED); }
};
}

void ModelComponents::AddLists()
{
#define LIST(key, Record) Add<ListComponent<ServerDatas::Record>>(Key::key, #key);
#include "server/model/components/Components.def"
}

#define LIST(key, Record)                                                                                    \
    QelList<ServerDatas::Record>& ModelComponents::key() const                                               \
    {                                                                                                        \
        return At<ListComponent<ServerDatas::Record>>(Key::key).value;                                       \
    }
#include "server/model/components/Components.def"
}
