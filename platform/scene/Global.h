#pragma once

#include <cstdint>
#include <utility>

namespace platform
{
// What ends a global.
enum class Lifespan : uint8_t
{
    WORLD,
    SESSION, // Ends with the session of the player who is signed in.
};

// All globals that have been made.
class Globals
{
public:
    // What belongs to the player who leaves, the youngest first. Whoever signs in next starts clean.
    static void EndSession();
    static int SessionNumber() { return _session; }
    // The youngest first. A world does this as it ends; only code that runs without one calls it.
    static void EndAll();
    static bool AreEnded();

private:
    template <class, Lifespan>
    friend class Global;
    template <class>
    friend class SessionValue;
    using Step = void (*)(void* global);

    static void Make(void* global, Lifespan lifespan, Step make, Step end);
    static void RenewWithSession(void* value, Step renew);

    static inline int _session = 0;
};

// A value of which the running game has one. It is made when first used and ends with the world,
// so that the next world begins as a new process would. For the main thread only.
//
//   UserConfig& UserConfig::Instance()
//   {
//       static Global<UserConfig> instance;
//       return *instance;
//   }
//
// What belongs to the player is a SessionGlobal, and ends on the way to the title, before the world does.
// What lives longer keeps no references to it.
//
// Tasks that its constructor starts belong to no TaskRun. Plain statics are for what never
// differs from run to run: registries, pools and caches of resources.
template <class T, Lifespan lifespan = Lifespan::WORLD>
class Global
{
public:
    constexpr Global() : _make([] { return T(); }) {}
    // For a constructor that is private or takes arguments.
    constexpr explicit Global(T (*make)()) : _make(make) {}
    Global(const Global&) = delete;
    Global& operator=(const Global&) = delete;

    T& operator*()
    {
        if (!_value)
            Globals::Make(this, lifespan, Make, End);
        return *_value;
    }
    T* operator->() { return &**this; }
    bool IsMade() const { return _value != nullptr; }

private:
    static void Make(void* global)
    {
        auto& self = *static_cast<Global*>(global);
        self._value = new T(self._make());
    }
    static void End(void* global)
    {
        auto& self = *static_cast<Global*>(global);
        delete self._value; // It can still be reached while its members end.
        self._value = nullptr;
    }

    T (*_make)();
    T* _value = nullptr;
};

template <class T>
using SessionGlobal = Global<T, Lifespan::SESSION>;

// A SessionGlobal for what is read thousands of times a frame. It stands in plain storage from the program's
// start, so that no access has to look whether it is made. Each session and each world finds it new. Only for
// statics.
template <class T>
class SessionValue
{
public:
    SessionValue() { Globals::RenewWithSession(this, Renew); }
    SessionValue(const SessionValue&) = delete;
    SessionValue& operator=(const SessionValue&) = delete;

    constexpr T& operator*() { return _value; }
    constexpr T* operator->() { return &_value; }

private:
    static void Renew(void* value) { static_cast<SessionValue*>(value)->_value = T(); }

    T _value{};
};

// A callback that may come when another player has signed in, and then does nothing:
//
//     kit.ShowAd(WithinSession([](bool earned) { AskForReward(earned); }));
template <class Call>
auto WithinSession(Call call)
{
    return [session = Globals::SessionNumber(), call = std::move(call)]<class... Args>(Args&&... args)
    {
        if (session == Globals::SessionNumber())
            call(std::forward<Args>(args)...);
    };
}
}
