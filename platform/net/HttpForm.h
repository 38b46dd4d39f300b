#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace platform
{
// The fields of a form in their order.
using HttpForm = std::vector<std::pair<std::string, std::string>>;

std::string EncodeForm(const HttpForm& form);
// Also reads the query of an address.
HttpForm DecodeForm(std::string_view text);
// The first of that name, or none.
const std::string* FindField(const HttpForm& form, std::string_view name);
}
