#pragma once

#include "server/records/base/QelServerModelDataBase.h"
#include "server/records/base/RecordPtr.h"

// A field that travels under its own name: std::string, int, int64_t, double or bool. It is read by
// key() and changed by set_key(), which publishes the owner's key even if the value is the same.
#define RECORD_FIELD(Type, key)                                                                              \
protected:                                                                                                   \
    Type _##key{};                                                                                           \
    static inline const bool key##IsField = Declare(#key, &Self::_##key);                                    \
                                                                                                             \
public:                                                                                                      \
    const Type& key() const                                                                                  \
    {                                                                                                        \
        return _##key;                                                                                       \
    }                                                                                                        \
    void set_##key(Type newValue)                                                                            \
    {                                                                                                        \
        _##key = std::move(newValue);                                                                        \
        SendDirtyFlagMessage();                                                                              \
    }                                                                                                        \
    static_assert(true)

namespace game::ServerDatas
{
// The base of all records. Their fields are declared once; accessors, decoding and encoding go by
// these lines:
//
//     struct FriendScore : Record<FriendScore>
//     {
//         RECORD_FIELD(std::string, user_id);
//         RECORD_FIELD(std::string, score);
//     };
template <class Derived>
class Record : public QelServerModelDataBase
{
public:
    const std::vector<Field>& FieldList() const final { return Declared(); }

protected:
    using Self = Derived;

    template <class T>
    static bool Declare(std::string_view key, T Derived::* member)
    {
        Declared().push_back({key, static_cast<Member<T>>(member)});
        return true;
    }

    // A pointer for those who keep the record. If no pointer owns it, they get a copy.
    RecordPtr<Derived> Share()
    {
        if (const auto owned = weak_from_this().lock())
            return std::static_pointer_cast<Derived>(owned);
        return std::make_shared<Derived>(static_cast<Derived&>(*this));
    }

private:
    static std::vector<Field>& Declared()
    {
        static std::vector<Field> fields;
        return fields;
    }
};
}
