/*
 * Puts the message, key and data together, on the message bus.
 */
#include "server/model/collections/QelCollectionMessage.h"

#include "platform/time/MessageBus.h"

namespace game
{
void QelCollectionMessage::Publish() const
{
    platform::MessageBus::Send(*this);
}
}
