#pragma once

#include "server/api/calls/Surely.h"

namespace game::request
{
// For a call that brings what the player only wants to look at, changes a setting, or can as well be made
// another time. Where others ask him to try again until they succeed, he may also close that alert, and the
// callback hears false. It surely hears how the call has ended.
//
// It has to be the outermost wrapper, as Unseen has.
struct Leavable
{
    explicit Leavable(Callback hears) : callback(Surely(std::move(hears))) {}

    void operator()(bool success) const { callback(success); }

    Callback callback;
};
}
