/*
 * Keeps the components in a vector indexed by key and passes each request on to the one in that
 * place. The constructor fills the places, for scalars here and for the other kinds through
 * AddSingles, AddLists and AddSets. Methods that are given a key go through Find, which allows for
 * an empty place, while the accessors go through At, which doesn't check. Parsing and marking as
 * known are separate steps: ParseComponent leaves isKnown alone, and Learn sets it.
 */
#include "server/model/components/ModelComponents.h"

#include "platform/data/Format.h"
#include "server/model/components/Component.h"

namespace game
{
using platform::EnumName;
using platform::EnumValues;
using platform::JsonNode;
using Key = EServerModelUpdateEventKey;

namespace
{
template <class T>
struct ScalarComponent final : Component
{
    T value{};

    void Clear() override { value = {}; }
    void Parse(const JsonNode& json, const std::string&) override
    {
        if constexpr (std::is_same_v<T, bool>)
            value = json.Bool();
        else
            value = json.Text();
    }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        ComponentCodec::Rewrite(model, key, Store());
    }
    // Never none, so a scalar is stored even if nobody has set it.
    JsonNode Store() const override { return platform::Format("{0}", value); }

    void Set(T newValue, const char* key)
    {
        value = std::move(newValue);
        QelCollectionMessage{key}.Publish();
    }
};
}

// The vector gets its full size first, because Add writes into a place and doesn't grow it.
ModelComponents::ModelComponents() : _components(EnumValues<Key>().size())
{
#define SCALAR(key, Type) Add<ScalarComponent<Type>>(Key::key);
#include "server/model/components/Components.def"
    AddSingles();
    AddLists();
    AddSets();
}

// Defined here because destroying the components needs the whole of Component, which the header
// only declares.
ModelComponents::~ModelComponents() = default;

#define SCALAR(key, Type)                                                                                    \
    Type ModelComponents::key() const                                                                        \
    {                                                                                                        \
        return At<ScalarComponent<Type>>(Key::key).value;                                                    \
    }                                                                                                        \
    void ModelComponents::set_##key(Type value)                                                              \
    {                                                                                                        \
        At<ScalarComponent<Type>>(Key::key).Set(std::move(value), #key);                                     \
    }
#include "server/model/components/Components.def"

Component* ModelComponents::Find(Key key) const
{
    // A negative key becomes a huge place and fails the same test, so -1 gives none just like a
    // key past the end.
    const auto place = static_cast<size_t>(key);
    return place < _components.size() ? _components[place].get() : nullptr;
}

void ModelComponents::Learn(Key key)
{
    if (Component* component = Find(key))
        component->isKnown = true;
}

// Besides emptying the component it takes back what Learn has said, so that ASKED keys read as
// unknown again and not as empty.
void ModelComponents::Forget(Key key)
{
    if (Component* component = Find(key))
    {
        component->Clear();
        component->isKnown = false;
    }
}

void ModelComponents::ClearComponents()
{
    for (const Key key : EnumValues<Key>())
        Forget(key);
}

void ModelComponents::ParseComponent(Key key, const JsonNode& value)
{
    if (Component* component = Find(key))
        component->Parse(value, std::string(EnumName(key)));
}

void ModelComponents::ConvertAsJson(JsonNode& json, std::span<const Key> keys) const
{
    for (const Key key : keys)
        if (const Component* component = Find(key))
            component->Convert(json, std::string(EnumName(key)));
}

JsonNode ModelComponents::ConvertAsJson() const
{
    JsonNode json = JsonNode::Object();
    ConvertAsJson(json, EnumValues<Key>());
    return json;
}

JsonNode ModelComponents::StoreComponents() const
{
    JsonNode json = JsonNode::Object();
    // A single record that isn't dirty gives none and is left out, but empty lists and sets go in.
    for (const Key key : EnumValues<Key>())
        if (const Component* component = Find(key))
            if (JsonNode value = component->Store(); !value.IsNone())
                json.Set(std::string(EnumName(key)), std::move(value));
    return json;
}
}
