#pragma once

#include <memory>
#include <string>

namespace game
{
class Hashtable;

// Published on the message bus after the client itself has changed a component. Answers never send it.
struct QelCollectionMessage
{
    std::string Message; // The component's key.
    std::shared_ptr<Hashtable> Data = {};

    void Publish() const;
};
}
