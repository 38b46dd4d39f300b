/*
 * Carries records to JSON and back by walking FieldList(), which pairs each key with a pointer to
 * a member. std::visit finds the member's type, and overloading picks the matching Read or Write.
 * The owner's stamp is kept beside this and decides whether a change is published.
 */
#include "server/records/base/QelServerModelDataBase.h"

#include "server/model/collections/QelCollectionMessage.h"

using namespace platform;

namespace game
{
namespace
{
void Read(const JsonNode& value, std::string& field)
{
    field = value.Text();
}
void Read(const JsonNode& value, bool& field)
{
    field = value.Bool();
}
// Takes the number types; for strings and bools the plain overloads above win over this template.
template <class Number>
void Read(const JsonNode& value, Number& field)
{
    field = ParseNumber<Number>(value.Text()).value_or(0);
}

std::string Write(const std::string& field)
{
    return field;
}
std::string Write(bool field)
{
    return field ? "True" : "False";
}
template <class Number>
std::string Write(Number field)
{
    return JsonNode(field).Text();
}
}

void QelServerModelDataBase::DecodeFromJson(const JsonNode& inNode)
{
    // The member pointers are typed for this base class, so a list may name only members that the
    // object itself has.
    for (const Field& field : FieldList())
        if (const JsonNode& value = inNode[field.key]; !value.IsNone())
            std::visit([&](auto member) { Read(value, this->*member); }, field.member);
}

JsonNode QelServerModelDataBase::EncodeAsJson() const
{
    JsonNode json = JsonNode::Object();
    for (const Field& field : FieldList())
        json.Set(std::string(field.key),
                 std::visit([&](auto member) { return Write(this->*member); }, field.member));
    return json;
}

void QelServerModelDataBase::SetDirtyFlagMessage(std::string_view inMessage)
{
    _changeMessage = inMessage;
    _dirtyFlag = true;
}

void QelServerModelDataBase::SendDirtyFlagMessage(std::shared_ptr<Hashtable> inData) const
{
    // A record that no owner has stamped has no key to publish under and stays silent.
    // ClearDirtyFlag() leaves the key in place, so publishing goes on after it.
    if (!_changeMessage.empty())
        QelCollectionMessage{_changeMessage, std::move(inData)}.Publish();
}
}
