#pragma once

#include <memory>

namespace game::ServerDatas
{
// A record stays with whoever holds it when an answer replaces it in the model.
template <class T>
using RecordPtr = std::shared_ptr<T>;
}
