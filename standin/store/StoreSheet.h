#pragma once

#include "standin/phone/PhoneScreen.h"

#include <functional>

namespace platform
{
class Label;
}

namespace standin
{
// In place of the store's payment sheet: it names the product and says that no money is taken.
class StoreSheet final : public PhoneScreen
{
public:
    using Decided = std::function<void(bool buys)>;

    // Lies over all else until the player has decided. If it goes with its scene, he hasn't bought.
    static void Open(const std::string& product, const std::string& price, Decided decided);

    void OnDestroyed() override;

private:
    void OnBack() override { OnCancel(); }
    void OnBuy() { Close(true); }
    void OnCancel() { Close(false); }
    void Close(bool buys);

    platform::Ref<platform::Label> TXT_StoreProduct;
    platform::Ref<platform::Label> TXT_StorePrice;
    Decided _decided;
};
}
