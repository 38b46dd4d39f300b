#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace game
{
enum class Owner : uint8_t
{
    PLAYER, // Each player has a value of his own.
    DEVICE, // There is one, whoever plays.
};

// A value in UserConfig. Whoever owns it declares it once:
//
//   constexpr Setting<bool> VIBRATION{"VIBRATION", true};
//   if (UserConfig::Instance().GetKey(VIBRATION)) ...
//
// Until it is set it has its default, also for those who have played since before the setting existed. Phones
// hold the key, and the value by its type: who changes one of them loses what was set.
template <class T>
struct Setting
{
    // A constant can't hold a std::string.
    using Default = std::conditional_t<std::is_same_v<T, std::string>, std::string_view, T>;

    // A key alone will do where a setting is asked for: config.GetKey<int>("FAIL_COUNT")
    constexpr Setting(const char* name, Default value = {}, Owner whose = Owner::PLAYER)
        : key(name), byDefault(value), owner(whose)
    {
    }

    std::string_view key;
    Default byDefault;
    Owner owner;
};
}
