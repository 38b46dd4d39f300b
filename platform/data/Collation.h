#pragma once

#include <memory>
#include <string_view>

struct UCollator;

namespace platform
{
// The order in which readers of the device's language look for words.
class Collation
{
public:
    Collation();

    // True if the first stands before the second.
    bool operator()(std::string_view earlier, std::string_view later) const;

private:
    std::shared_ptr<UCollator> _collator;
};
}
