/*
 * Builds the JSON texts sent to the push plugin and names the keys used in both directions. The
 * base call writes just its action; a call with more to say overrides getParamString and adds its
 * keys to what Params() returns.
 */
#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/NamedEnum.h"

// The messages of the push plugin.
namespace game
{
// The names themselves travel as text and are compared in the answers, so renaming a value changes
// the messages.
NAMED_ENUM(EQelFcmAction, int, INITIALIZE, GET_FCM_TOKEN);

namespace QelFcmStringKeys::Params
{
constexpr const char* action = "action";
constexpr const char* result = "result";
constexpr const char* error = "error";
// Here the key differs from the constant's name, as it does for the next one.
constexpr const char* statusCode = "status";
constexpr const char* statusMessage = "message";
constexpr const char* registration_id = "registration_id";
constexpr const char* senderId = "senderId";
constexpr const char* main_activity_name = "main_activity_name";
}

class QelAndroidFcmCall
{
public:
    explicit QelAndroidFcmCall(EQelFcmAction inAction) : action(inAction) {}
    virtual ~QelAndroidFcmCall() = default;

    EQelFcmAction action;

    virtual std::string getParamString() const { return Params().ToText(); }

protected:
    platform::JsonNode Params() const
    {
        platform::JsonNode params;
        params.Set(QelFcmStringKeys::Params::action, platform::EnumName(action));
        return params;
    }
};

class QelNativeCallInitialize final : public QelAndroidFcmCall
{
public:
    explicit QelNativeCallInitialize(std::string mainActivityName)
        : QelAndroidFcmCall(EQelFcmAction::INITIALIZE), _mainActivityName(std::move(mainActivityName))
    {
    }

    std::string getParamString() const override
    {
        // Starts from the base's node, so that the action isn't lost.
        platform::JsonNode params = Params();
        params.Set(QelFcmStringKeys::Params::main_activity_name, _mainActivityName);
        return params.ToText();
    }

private:
    std::string _mainActivityName;
};
}
