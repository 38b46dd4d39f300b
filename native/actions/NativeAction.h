#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "native/IMorvelantNativeExtension.h"
#include "native/bridge/MorvelantResponseHandler.h"
#include "native/bridge/NativeLog.h"
#include "native/messages/QelNativeCall.h"
#include "platform/data/Format.h"

namespace game
{
// One call of a method of MorvelantNativeExtension, from "Begin" in the log to its callback.
class NativeAction
{
public:
    using Done = QelNativeExtention::IMorvelantNativeExtension::Done;
    template <class T>
    using Answered = QelNativeExtention::IMorvelantNativeExtension::Answered<T>;

    enum class InLog
    {
        SHOWN,
        HIDDEN,
    };

    explicit NativeAction(const char* function, const std::string& details = {});

    static bool Succeeded(const QelNativeResult_Base* answer) { return answer && !answer->HasError(); }

    // Throws unless the platform offers it: `only` is "iOS Support Only" or the like.
    const NativeAction& Require(bool isOffered, std::string_view only) const;

    void Send(const IQelNativeCall& call, Done callback) const;
    template <class Answer>
    void Await(const IQelNativeCall& call, MorvelantResponseHandler::OnResponse<Answer> take) const
    {
        MorvelantResponseHandler::Instance().SendRequest<Answer>(call, std::move(take));
    }
    // Awaits the answer and passes one value of it on, also beside an error; without an answer, its default.
    template <class Answer, class T>
    void Ask(const IQelNativeCall& call, Answered<T> callback, T (Answer::*read)() const, const char* label,
             InLog inLog = InLog::SHOWN) const
    {
        Await<Answer>(call,
                      [=, *this](const Answer* answer)
                      {
                          const T value = std::invoke(read, answer ? *answer : Answer{});
                          End(callback, Succeeded(answer), value, label, inLog);
                      });
    }

    void Log(std::string_view message) const { NativeLog::Verbose(_function, message); }
    // Each logs the outcome and calls back.
    void End(const Done& callback, bool success, const std::string& details = {}) const;
    template <class T>
    void End(const Answered<T>& callback, bool success, const T& value, const char* label,
             InLog inLog = InLog::SHOWN) const
    {
        End({}, success,
            platform::Format("{0}: {1}", label, inLog == InLog::SHOWN ? TextOf(value) : NativeLog::HIDDEN));
        if (callback)
            callback(success, value);
    }

private:
    template <class T>
    static std::string TextOf(const T& value)
    {
        return platform::Format("{0}", value);
    }
    template <class T>
    static std::string TextOf(const std::vector<T>& values)
    {
        std::vector<std::string> texts;
        for (const T& value : values)
            texts.push_back(TextOf(value));
        return "[" + QelExtensionMethod::Join(texts, ", ") + "]";
    }

    const char* _function;
};
}
