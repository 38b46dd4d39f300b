#pragma once

#include "framework/core/json/JsonMapping.h"
#include "realtime/chat/ChatMessageModel.h"

#include <algorithm>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// What the records of the game's own messages to a guild have in common.
namespace game::SystemLine
{
template <class Record>
std::shared_ptr<ChatMessageModel> Of(const Record& record, std::string content)
{
    const auto line = std::make_shared<ChatMessageModel>(record.m_id);
    line->SetCreated(record.created)
        .SetKey(record.message_key)
        .SetSenderInfo(std::to_string(record.sender_id), record.nickname)
        .SetContent(std::move(content));
    return line;
}

// For logs: the named fields, one a line. Without names, all but those that are left out.
template <WithFields Record>
std::string FieldTexts(const Record& record, const std::vector<std::string>& names,
                       std::initializer_list<std::string_view> leftOut = {})
{
    std::string text;
    EachField(record,
              [&](std::string_view name, const auto& field)
              {
                  const bool isShown = names.empty() ? std::ranges::find(leftOut, name) == leftOut.end()
                                                     : std::ranges::find(names, name) != names.end();
                  if (isShown)
                      text.append(name).append(": ").append(ToNode(field).Text()).append("\n");
              });
    return text;
}
}
