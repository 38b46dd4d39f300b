#pragma once

#include <functional>

namespace game
{
// Updates the app from its store without leaving it.
class QelInAppUpdater
{
public:
    static constexpr float PATIENCE = 10; // Seconds after which a silent phone has not updated it.

    static QelInAppUpdater& Instance();

    bool IsAvailable() const;
    void TryUpdate(const std::function<void(bool)>& doneCallback) const;
};
}
