#pragma once

#include "services/ads/mediation/AdKitPort.h"
#include "shell/shop/StoreKitPort.h"

#include <vector>

// The phone's ads, which open only when the test says so.
struct SilentAds final : game::QELYAD::Ads::AdKitPort
{
    using Type = game::QELYAD::Ads::EMoPubAdType;

    void Initialize(const Configuration& configuration) override { _real->Initialize(configuration); }
    bool IsInitialized() const override { return _real->IsInitialized(); }
    bool IsReady(Type type, const std::string& id) const override { return _real->IsReady(type, id); }
    void Request(Type type, const std::string& id) override { _real->Request(type, id); }
    void Show(Type type, const std::string& id) override
    {
        // Holds one ad at most, as a second Show replaces the first. The id is copied, since the
        // caller's string may be gone by then.
        openLate = [this, type, id] { _real->Show(type, id); };
    }

    std::function<void()> openLate;

private:
    const std::shared_ptr<AdKitPort> _real = AdKitPort::Share();
};

// The phone's store, which keeps silent until the test answers for it.
struct SilentStore final : game::StoreKitPort
{
    std::optional<Product> Find(std::string_view id) const override { return _real->Find(id); }
    void Buy(std::string_view, std::string_view, const Ended& ended) override { late.push_back(ended); }
    void HandOver(const Taken&) override {}

    // In the order of buying, so late[0] answers the first purchase.
    std::vector<Ended> late;

private:
    const std::shared_ptr<StoreKitPort> _real = StoreKitPort::Share();
};
