/*
 * Lets a class save and load itself as JSON after one macro line. The base class has the public
 * calls and the hooks, and JSON_OBJECT supplies the two overrides that hand the listed fields to
 * ToNode and FromNode.
 */
#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>
#include <string_view>

namespace game
{
// Base of settings that save themselves as a JSON file. Failures are logged and answered with false.
//
//     class Volume : public JsonObject
//     {
//         float music = 1;
//         JSON_OBJECT(music)
//     };
// Given by the interface, not used by the game.
class JsonObject
{
public:
    virtual ~JsonObject() = default;

    virtual std::string ToJson(bool prettyPrint = false);
    // FromJson doesn't call this: with JSON_OBJECT, fields that the text lacks keep their present
    // values unless the caller clears the object first.
    virtual void Clear() {}
    // Runs before WriteFields, which is const, so this is the place to bring listed fields up to
    // date.
    virtual void OnBeforeSerialize() {}
    // Runs only once ReadFields is through; the place to rebuild what is derived from the listed
    // fields.
    virtual void OnAfterDeserialize() {}

    bool FromJson(std::string_view text) { return FromJson(text, *this); }
    static bool FromJson(std::string_view text, JsonObject& object);
    bool ToFile(const std::string& path);
    bool FromFile(const std::string& path);

protected:
    virtual platform::JsonNode WriteFields() const = 0;
    virtual void ReadFields(const platform::JsonNode& node) = 0;
};
}

// The list is public because the templates of JsonMapping.h call Fields from outside. Members
// declared after the macro are protected unless another label follows. Inside the overrides *this
// has the type of the class that holds the macro, so a class derived from it needs its own
// JSON_OBJECT, or its added fields are neither written nor read.
#define JSON_OBJECT(...)                                                                                     \
public:                                                                                                      \
    JSON_FIELDS(__VA_ARGS__)                                                                                 \
protected:                                                                                                   \
    platform::JsonNode WriteFields() const override                                                          \
    {                                                                                                        \
        return game::ToNode(*this);                                                                          \
    }                                                                                                        \
    void ReadFields(const platform::JsonNode& node) override                                                 \
    {                                                                                                        \
        game::FromNode(node, *this);                                                                         \
    }
