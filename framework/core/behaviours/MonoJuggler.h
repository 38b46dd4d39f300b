#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <vector>

namespace game
{
class IAnimatable
{
public:
    virtual void AdvanceTime(float seconds) = 0;

protected:
    ~IAnimatable() = default;
};

// Advances what is registered with it once a frame, group after group. Whatever joins must leave
// before its life ends.
// Given by the interface, not used by the game.
class MonoJuggler : public QELBehaviour
{
public:
    enum class EUpdateType
    {
        PREVIOUS = 0,
        NOW = 1,
        POST = 2,
    };
    static constexpr const char* GOName = "MonoJuggler";

    // Found by its object's name, or made on one that survives scene loads.
    static MonoJuggler& it();
    static MonoJuggler& CreateInstance();

    // Each object joins a group once. Groups that don't exist are ignored.
    void Add(IAnimatable& object, EUpdateType type = EUpdateType::NOW);
    void Remove(IAnimatable& object, EUpdateType type = EUpdateType::NOW);
    bool Contains(const IAnimatable& object, EUpdateType type = EUpdateType::NOW) const;
    int Count(EUpdateType type = EUpdateType::NOW) const;

    void OnFrame() override;

private:
    using Group = std::vector<IAnimatable*>;
    const Group* Find(EUpdateType type) const;
    Group* Find(EUpdateType type) { return const_cast<Group*>(std::as_const(*this).Find(type)); }

    std::array<Group, 3> _groups;
};
}
