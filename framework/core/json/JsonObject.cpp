/*
 * Turns an object into JSON text and back, and moves that text to and from files. The file methods
 * go through ToJson and FromJson, so the hooks for serializing run for files too.
 */
#include "framework/core/json/JsonObject.h"

#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
using platform::JsonNode;
using platform::Log;

std::string JsonObject::ToJson(bool prettyPrint)
{
    OnBeforeSerialize();
    return WriteFields().ToText(prettyPrint);
}

bool JsonObject::FromJson(std::string_view text, JsonObject& object)
{
    try
    {
        const JsonNode node = JsonNode::Parse(text, JsonNode::EmptyTexts::KEEP);
        // Checked before ReadFields, so that text which is no JSON, or a bare list or number,
        // leaves the object as it was.
        if (!node.IsObject())
            throw platform::JsonError("No JSON object");
        object.ReadFields(node);
        object.OnAfterDeserialize();
        return true;
    }
    catch (const platform::JsonError& error)
    {
        Log::Error(platform::Format("{0}: {1}", error.what(), text));
        return false;
    }
}

bool JsonObject::ToFile(const std::string& path)
{
    try
    {
        platform::Files::Write(path, ToJson());
        return true;
    }
    catch (const platform::FileError& error)
    {
        // The class is polymorphic, so typeid of this reference gives the derived class, and the
        // log names that one.
        const JsonObject& object = *this;
        Log::Error(platform::Format("Could not save to file: '{0}' {1}", ShortClassName(typeid(object)),
                                    error.what()));
        return false;
    }
}

bool JsonObject::FromFile(const std::string& path)
{
    try
    {
        // No value leads to the message below; a FileError has its own.
        if (const auto text = platform::Files::Read(path))
            return FromJson(*text);
        Log::Error("File not find: " + path);
    }
    catch (const platform::FileError& error)
    {
        Log::Error(platform::Format("{0} : {1}", error.what(), path));
    }
    return false;
}
}
