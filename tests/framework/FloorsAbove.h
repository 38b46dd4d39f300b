/*
 * Lets a test answer the framework's ports from plain public fields. The constructor registers the
 * object for its eight ports, and from then on each call reads the matching field or runs the
 * matching function, so a test can change the answers at any moment. The destructor resets the
 * ports and puts the build settings back.
 */
#pragma once

#include "framework/core/ports/PlayerPort.h"
#include "framework/core/ports/ServerClockPort.h"
#include "framework/core/ports/SystemsPort.h"
#include "framework/core/ports/TextPort.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/ui/ports/GrantedRewardsPort.h"
#include "framework/ui/ports/ItemTablePort.h"
#include "framework/ui/ports/LobbyScreenPort.h"
#include "framework/ui/ports/UiSoundPort.h"

#include <functional>

namespace game
{
// Answers all ports of the framework as a test sets them up, for as long as it lives.
class FloorsAbove final : TextPort,
                          SystemsPort,
                          ServerClockPort,
                          PlayerPort,
                          UiSoundPort,
                          LobbyScreenPort,
                          ItemTablePort,
                          GrantedRewardsPort
{
public:
    // By default there is no text, no value, no sound and no item. A test may replace these
    // functions but must not empty them, since calling an empty std::function throws.
    std::function<std::optional<std::string>(std::string_view)> localeText = [](auto)
    { return std::nullopt; };
    std::function<std::string(std::string_view)> systemsValue = [](auto) { return ""; };
    std::function<void(std::string_view, std::string_view)> playSound = [](auto, auto) {};
    std::function<std::optional<Item>(int32_t)> item = [](auto) { return std::nullopt; };
    platform::DateTime serverTime = platform::DateTime::UNIX_EPOCH; // in UTC
    // Told by AheadOfUtc alone; Now passes serverTime on without adding it.
    platform::TimeSpan serverZone;
    std::string userId, nickname, profileName, guildName, lobbyScene;
    std::vector<std::string> grantedRewards;

    using ItemTablePort::Item;

    FloorsAbove()
    {
        // A port missing from this list would not be registered, even if the class overrides its
        // methods.
        Answer<TextPort, SystemsPort, ServerClockPort, PlayerPort, UiSoundPort, LobbyScreenPort,
               ItemTablePort, GrantedRewardsPort>();
    }
    // The ports hold a bare pointer to this object, so they must let go of it before it is gone.
    ~FloorsAbove() override
    {
        platform::Ports::Reset();
        QelBuildSettings::Instance() = _build;
    }

private:
    // The deleter does nothing because the test owns the object, not the ports. The cast to a
    // private base is allowed only within the class.
    template <class... Port>
    void Answer()
    {
        (Port::Use({static_cast<Port*>(this), [](Port*) {}}), ...);
    }

    std::optional<std::string> Text(std::string_view key) const override { return localeText(key); }
    std::string Value(std::string_view key) const override { return systemsValue(key); }
    ServerTime Now() const override { return ServerTime::FromUtc(serverTime); }
    platform::TimeSpan AheadOfUtc() const override { return serverZone; }
    std::string UserId() const override { return userId; }
    std::string Nickname() const override { return nickname; }
    std::string ProfileName() const override { return profileName; }
    std::string GuildName() const override { return guildName; }
    void Play(std::string_view clip, std::string_view group) override { playSound(clip, group); }
    std::string SceneType() const override { return lobbyScene; }
    std::optional<Item> Find(int32_t id) const override { return item(id); }
    std::vector<std::string> Granted() const override { return grantedRewards; }

    // Copied before the constructor's body runs, so it holds what the settings were before the
    // test touched them.
    QelBuildSettings _build = QelBuildSettings::Instance();
};
}
