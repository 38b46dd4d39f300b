#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace platform
{
// Header lines in their order. The letter case of names doesn't matter.
class HttpHeaders
{
public:
    HttpHeaders() = default;
    HttpHeaders(std::initializer_list<std::pair<std::string, std::string>> lines) : _lines(lines) {}

    void Add(std::string name, std::string value) { _lines.emplace_back(std::move(name), std::move(value)); }
    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    // The first of that name; empty if there is none.
    std::string Get(std::string_view name) const;

    auto begin() const { return _lines.begin(); }
    auto end() const { return _lines.end(); }

private:
    const std::string* Find(std::string_view name) const;

    std::vector<std::pair<std::string, std::string>> _lines;
};
}
