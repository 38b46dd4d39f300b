#pragma once

#include "server/model/collections/QelCollectionMessage.h"

namespace game
{
// What the model's containers share: the key of their component. They stamp the records that they take
// with it, and publish it after each change by the client, even one that changed nothing. What is named
// after the server is silent.
class QelCollection
{
public:
    explicit QelCollection(std::string inMessage) : _message(std::move(inMessage)) {}

    const std::string& Message() const { return _message; }

protected:
    template <class T>
    void SetMessage(const std::shared_ptr<T>& value) const
    {
        if constexpr (requires { value->SetDirtyFlagMessage(_message); })
            value->SetDirtyFlagMessage(_message);
    }
    void SendMessage() const { QelCollectionMessage{_message}.Publish(); }

private:
    std::string _message;
};
}
