#pragma once

#include "platform/data/JsonNode.h"
#include "platform/device/Port.h"

#include <functional>
#include <string_view>

namespace game
{
class PopupPort : public platform::Port<PopupPort>
{
public:
    // With what the popup answers; an absent node when it gives nothing.
    using Closed = std::function<void(const platform::JsonNode& result)>;

    // By the popup's class name. Without popups it closes at once.
    virtual void Show(std::string_view popup, const platform::JsonNode& parameters, Closed closed)
    {
        if (closed)
            closed({});
    }
    virtual void Clear() {}
    virtual bool HasNoPopup() const { return true; }

    // An overlay that takes all touches until it is hidden.
    virtual void ShowLoading(std::string_view message) {}
    virtual void HideLoading() {}
};
}
