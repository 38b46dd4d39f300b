#include "server/model/components/ModelComponents.h"

#include "server/model/components/AllRecords.h"
#include "server/model/components/ComponentCodec.h"

using namespace platform;

namespace game
{
using namespace ComponentCodec;
using ServerDatas::RecordPtr;
using Key = EServerModelUpdateEventKey;

namespace
{
// What the model does with a component, whatever it holds.
class Component
{
public:
    virtual ~Component() = default;

    virtual void Clear() = 0;
    virtual void Parse(const JsonNode& json, const std::string& key) = 0;
    virtual void Convert(JsonNode& model, const std::string& key) const = 0;
    virtual JsonNode Store() const = 0; // none for a record that was never filled
};

template <class T>
struct Single final : Component
{
    RecordPtr<T> value = std::make_shared<T>();

    void Clear() override { value = std::make_shared<T>(); }
    void Parse(const JsonNode& json, const std::string& key) override { ParseClass(json, value, key); }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        Rewrite(model, key, value->EncodeAsJson());
    }
    JsonNode Store() const override { return value->DirtyFlag() ? value->ToNode() : JsonNode(); }

    void Set(RecordPtr<T> record, const char* key)
    {
        value = record ? std::move(record) : std::make_shared<T>();
        value->SetDirtyFlagMessage(key);
        QelCollectionMessage{key}.Publish();
    }
};

template <class T>
struct Scalar final : Component
{
    static constexpr bool IS_FLAG = std::is_same_v<T, bool>;
    T value{};

    void Clear() override { value = {}; }
    void Parse(const JsonNode& json, const std::string&) override
    {
        if constexpr (IS_FLAG)
            value = json.Bool();
        else
            value = json.Text();
    }
    void Convert(JsonNode& model, const std::string& key) const override { Rewrite(model, key, Store()); }
    JsonNode Store() const override { return Format("{0}", value); }

    void Set(T newValue, const char* key)
    {
        value = std::move(newValue);
        QelCollectionMessage{key}.Publish();
    }
};

template <class T>
void Fill(const JsonNode& json, QelList<T>& list)
{
    ParseComponentList(json, list);
}
template <class T>
void Fill(const JsonNode& json, QelDictionary<T>& set)
{
    ParseComponentSet(json, set);
}
template <class T>
void Fill(const JsonNode& json, QelSetOfSets<T>& sets)
{
    ParseComponentSetSet(json, sets);
}

template <class T>
void Merge(JsonNode& json, const QelList<T>& list)
{
    json = EncodeComponentList(list);
}
template <class T>
void Merge(JsonNode& json, const QelDictionary<T>& set)
{
    MergeComponentSet(json, set);
}
template <class T>
void Merge(JsonNode& json, const QelSetOfSets<T>& sets)
{
    MergeComponentSetSet(json, sets);
}

template <class Container>
struct Collection final : Component
{
    Container value;

    explicit Collection(const char* key) : value(key) {}

    void Clear() override { value.ClearFromServer(); }
    void Parse(const JsonNode& json, const std::string&) override { Fill(json, value); }
    void Convert(JsonNode& model, const std::string& key) const override
    {
        Merge(ObjectIn(model, key), value);
    }
    JsonNode Store() const override { return Encode(value, STORED); }
};
}

struct ModelComponents::Values
{
#define SINGLE(key, Record) Single<ServerDatas::Record> key;
#define COLLECTION(key, Container, Record) Collection<Container<ServerDatas::Record>> key{#key};
#define SCALAR(key, Type) Scalar<Type> key;
#include "server/model/components/Components.def"

    // None for a key that has only an event.
    Component* Find(Key wanted)
    {
        switch (wanted)
        {
#define SCALAR(key, Type)                                                                                    \
    case Key::key:                                                                                           \
        return &key;
#define SINGLE(key, Record) SCALAR(key, )
#define COLLECTION(key, Container, Record) SCALAR(key, )
#include "server/model/components/Components.def"
        default:
            return nullptr;
        }
    }
};

ModelComponents::ModelComponents() : _values(std::make_unique<Values>()) {}

ModelComponents::~ModelComponents() = default;

#define SCALAR(key, Type)                                                                                    \
    Type ModelComponents::key() const                                                                        \
    {                                                                                                        \
        return _values->key.value;                                                                           \
    }                                                                                                        \
    void ModelComponents::set_##key(Type value)                                                              \
    {                                                                                                        \
        _values->key.Set(std::move(value), #key);                                                            \
    }
#define SINGLE(key, Record) SCALAR(key, RecordPtr<ServerDatas::Record>)
#define COLLECTION(key, Container, Record)                                                                   \
    Container<ServerDatas::Record>& ModelComponents::key() const                                             \
    {                                                                                                        \
        return _values->key.value;                                                                           \
    }
#include "server/model/components/Components.def"

void ModelComponents::ClearComponents()
{
    for (const Key key : EnumValues<Key>())
        if (Component* component = _values->Find(key))
            component->Clear();
}

void ModelComponents::ParseComponent(Key key, const JsonNode& value)
{
    if (Component* component = _values->Find(key))
        component->Parse(value, std::string(EnumName(key)));
}

void ModelComponents::ConvertAsJson(JsonNode& json, std::span<const Key> keys) const
{
    for (const Key key : keys)
        if (const Component* component = _values->Find(key))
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
    for (const Key key : EnumValues<Key>())
        if (const Component* component = _values->Find(key))
            if (JsonNode value = component->Store(); !value.IsNone())
                json.Set(std::string(EnumName(key)), std::move(value));
    return json;
}
}
