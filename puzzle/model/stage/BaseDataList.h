#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <functional>
#include <memory>
#include <vector>

namespace game
{
// The items of a stage or of one of its views, in stored order. An item matches a kind when it is of that
// kind or of one derived from it.
struct BaseDataList
{
    template <class T>
    using Predicate = std::function<bool(const T&)>;

    std::vector<std::shared_ptr<IBaseData>> Data;

    template <class T>
    std::shared_ptr<T> FindData(const Predicate<T>& predicate = nullptr) const
    {
        for (const auto& item : Data)
        {
            auto found = std::dynamic_pointer_cast<T>(item);
            if (found && (!predicate || predicate(*found)))
                return found;
        }
        return nullptr;
    }

    template <class T>
    std::vector<std::shared_ptr<T>> FindDataAll(const Predicate<T>& predicate = nullptr) const
    {
        std::vector<std::shared_ptr<T>> found;
        for (const auto& item : Data)
        {
            auto match = std::dynamic_pointer_cast<T>(item);
            if (match && (!predicate || predicate(*match)))
                found.push_back(std::move(match));
        }
        return found;
    }

    // The item at a position, as an `ExtraId` names it; none past the end. Another kind than T is an error.
    template <class T>
    std::shared_ptr<T> GetData(int position) const
    {
        if (position < 0 || position >= static_cast<int>(Data.size()) || !Data[position])
            return nullptr;
        // The cast of the reference throws std::bad_cast.
        return std::shared_ptr<T>(Data[position], &dynamic_cast<T&>(*Data[position]));
    }
};
}
