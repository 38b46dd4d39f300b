#pragma once

#include <memory>

namespace game::CrossPromotion
{
// A row of a table. Tables replace their rows and never change them, so whoever holds one may keep it.
struct StaticBase
{
    virtual ~StaticBase() = default;
    // Is called when the fields have been read.
    virtual void PostParse() {}
};

template <class Row>
using RowPtr = std::shared_ptr<const Row>;
}
