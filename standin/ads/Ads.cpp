/*
 * Plays the ad kit and the impression tracker on this machine. Requests are answered by events on
 * the message bus, and a shown ad opens AdScreen, whose result becomes further events. Both kits
 * share one state: the tracker's side stores the user and the data provider, and the ad kit reads
 * them when it records an impression.
 */
#include "standin/ads/Ads.h"

#include "platform/device/DeviceInfo.h"
#include "platform/time/MainThread.h"
#include "platform/time/MessageBus.h"
#include "services/ads/ImpressionKitPort.h"
#include "services/ads/mediation/AdKitPort.h"
#include "services/ads/mediation/QELMoPubImpressionData.h"
#include "standin/ads/AdScreen.h"
#include "standin/reports/Journal.h"

#include <set>

namespace standin
{
namespace
{
using namespace game::QELYAD::Ads;
using platform::JsonNode;
using platform::MainThread;
using platform::MessageBus;

constexpr const char* NETWORK = "Interlude";

struct State
{
    bool isStarted = false;
    // Kept by type alone, so an ad loaded for one unit counts as ready for every unit of that
    // type.
    std::set<EMoPubAdType> loaded;
    std::string userId;
    ImpressionKitPort::CustomData customData; // Empty until the tracker starts.
};
platform::Global<State> state;

// The setting is a single word, so one step can fail at a time: with "load" the kit starts, but no
// request finds an ad.
bool Fails(std::string_view what)
{
    return AdSettings::Load().fails == what;
}

void TrackImpression(EMoPubAdType type, const std::string& adUnitId)
{
    const std::string format(platform::EnumName(type));
    MessageBus::Send(QELMoPubImpressionData{NETWORK, "house", 0, "exact", adUnitId, format,
                                            platform::DeviceInfo::Current().country});
    // The message above goes out in any case, but the journal entry needs the provider.
    if (!state->customData)
        return;
    // The provider gets an empty object to fill, and the user id is set on what it returns.
    JsonNode fields = state->customData(NETWORK, static_cast<int>(type), JsonNode::Object());
    fields.Set("UserId", state->userId);
    Journal("impressions").Add(format, std::move(fields));
}

// As with a real one, no event comes before the call that causes it has returned.
class AdKit final : public AdKitPort
{
public:
    void Initialize(const Configuration& configuration) override
    {
        MainThread::Post(
            [adUnitId = configuration.adUnitId]
            {
                // Set before the event, which is sent after a failed start too: listeners learn
                // the outcome from IsInitialized.
                state->isStarted = !Fails("start");
                MessageBus::Send(Started{adUnitId});
            });
    }
    bool IsInitialized() const override { return state->isStarted; }
    bool IsReady(EMoPubAdType type, const std::string&) const override
    {
        return state->loaded.contains(type);
    }

    void Request(EMoPubAdType type, const std::string& adUnitId) override
    {
        MainThread::Post(
            [type, adUnitId]
            {
                if (Fails("load"))
                    return MessageBus::Send(Event{type, Step::FAILED, adUnitId, "No ad was found"});
                // Marked first, so that a listener that asks IsReady during the event hears yes.
                state->loaded.insert(type);
                MessageBus::Send(Event{type, Step::LOADED, adUnitId});
            });
    }

    void Show(EMoPubAdType type, const std::string& adUnitId) override
    {
        // Erasing uses the ad up, so the next Show needs a new Request. A failure set to "show" is
        // checked first and leaves the ad loaded. Both cases throw straight from the call instead
        // of sending an event.
        if (Fails("show") || state->loaded.erase(type) == 0)
            throw std::runtime_error("The ad can't be shown");
        MainThread::Post([type, adUnitId] { Play(type, adUnitId); });
    }

private:
    static void Play(EMoPubAdType type, const std::string& adUnitId)
    {
        const auto tell = [type, adUnitId](Step step) { MessageBus::Send(Event{type, step, adUnitId}); };
        const bool isVideo = type == EMoPubAdType::REWARDED_VIDEO;
        // The ad is already used up here, and neither SHOWN nor CLOSED follows.
        if (isVideo && Fails("play"))
            return tell(Step::FAILED_TO_PLAY);
        AdScreen::Open(AdSettings::Load().seconds, isVideo,
                       [tell, isVideo](bool sawAll)
                       {
                           // The reward comes before CLOSED, so whoever waits for the closing
                           // already knows of it. A video left early sends CLOSED alone.
                           if (isVideo && sawAll)
                               tell(Step::RECEIVED_REWARD);
                           tell(isVideo ? Step::CLOSED : Step::DISMISSED);
                       });
        TrackImpression(type, adUnitId);
        // Open doesn't wait for the player, so SHOWN goes out ahead of the events that his closing
        // causes.
        tell(Step::SHOWN);
    }
};

struct ImpressionKit final : ImpressionKitPort
{
    void Start(const std::string&, const Configuration& configuration) override
    {
        ChangeUserId(configuration.userId);
        // Copies the callback, because the configuration is only borrowed for this call, and runs
        // it after Start has returned.
        MainThread::Post([finished = configuration.finished] { finished(!Fails("tracker")); });
    }
    void ChangeUserId(const std::string& userId) override { state->userId = userId; }
    void AddExtraUserId(const std::string& userId) override
    {
        Journal("impressions").Add("EXTRA_USER_ID", userId);
    }
    void SetCustomData(const CustomData& provider) override { state->customData = provider; }
};
}

void UseAds()
{
    AdKitPort::Use(std::make_shared<AdKit>());
    ImpressionKitPort::Use(std::make_shared<ImpressionKit>());
}
}
