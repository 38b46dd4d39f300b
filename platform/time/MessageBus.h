/*
 * Gives each message type a subject of its own, which both Of and Send reach through SubjectOf. Of
 * hands it out as a constant stream, so that others listen there but send through Send.
 */
#pragma once

#include "platform/scene/Global.h"
#include "platform/time/Subject.h"

namespace platform
{
// Messages for whoever cares, by their type:
//
//   MessageBus::Of<ScoreChanged>().Subscribe(*this, [this](const ScoreChanged& change) { ... });
//   MessageBus::Send(ScoreChanged{120});
class MessageBus
{
public:
    template <class Message>
    static const Stream<Message>& Of()
    {
        return SubjectOf<Message>();
    }
    template <class Message>
    static void Send(const Message& message)
    {
        SubjectOf<Message>().Send(message);
    }

private:
    template <class Message>
    static Subject<Message>& SubjectOf()
    {
        static Global<Subject<Message>> subject;
        return *subject;
    }
};
}
