#pragma once

#include <utility>

// SETTER(SetTarget, target): sets a field of a record and answers the record, so that calls chain.
#define SETTER(Name, field)                                                                                  \
    auto& Name(auto newValue)                                                                                \
    {                                                                                                        \
        field = std::move(newValue);                                                                         \
        return *this;                                                                                        \
    }
