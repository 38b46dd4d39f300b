/*
 * Appends events to a file, one JSON object a line, and reads them back. The file is opened anew
 * for each call, so a journal holds nothing but its name.
 */
#include "standin/reports/Journal.h"

#include "platform/data/Paths.h"
#include "platform/time/PhoneTime.h"

#include <filesystem>
#include <fstream>

namespace standin
{
using platform::JsonNode;

namespace
{
constexpr uintmax_t LARGEST_FILE = 1 << 20; // A longer one is put aside, in place of the one before.
}

std::string Journal::Path() const
{
    return platform::Paths::PersistentData() + "/reports/" + _name + ".jsonl";
}

void Journal::Add(std::string_view event, JsonNode fields) const
{
    JsonNode line;
    line.Set("time", platform::PhoneTime::Now().Utc().ToText());
    line.Set("event", event);
    line.Set("fields", std::move(fields));

    const std::filesystem::path path = Path();
    std::error_code error;
    std::filesystem::create_directories(path.parent_path(), error);
    // For a missing file the size comes back as the largest number, together with an error.
    // Without the check of `error`, the first line ever written would try to rename a file that
    // isn't there.
    if (std::filesystem::file_size(path, error) > LARGEST_FILE && !error)
        std::filesystem::rename(path, path.string() + ".old", error);
    std::ofstream(path, std::ios::app) << line.ToText() << '\n';
}

std::vector<JsonNode> Journal::Read() const
{
    std::vector<JsonNode> lines;
    std::ifstream file(Path());
    // A line that doesn't parse, such as one cut short, is skipped and the rest is still read.
    for (std::string text; std::getline(file, text);)
        if (auto line = JsonNode::TryParse(text, JsonNode::EmptyTexts::KEEP))
            lines.push_back(std::move(*line));
    return lines;
}
}
