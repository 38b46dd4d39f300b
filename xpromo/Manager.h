#pragma once

#include "platform/scene/Global.h"

#include <functional>
#include <string>

namespace game::CrossPromotion
{
enum class RequestType
{
    None,
    Normal,
    Badge,
    SpOffer,
    Change_Normal_To_SpOffer,
};

// Where the player has asked for a promotion.
enum class Path
{
    Banner_Shop = 1,
    TreasurePopup_Normal,
    Notice,
    Banner_Quit,
    TreasurePopup_SpecialOffer,
    Auto,
    ETC = 9,
};

struct SpecialOffer;

struct Xpromo
{
    int id = 0;
    int DestAppId = 0;
};

// Offers rewards for trying other apps. It has none to offer.
class Manager
{
public:
    static Manager& Instance()
    {
        static platform::Global<Manager> instance;
        return *instance;
    }
    static bool IsInitialized() { return false; }

    void SetAge(int age) {}

    bool IsAvailableXPromotion_V2(int xpromoId) const { return false; }
    const Xpromo* GetXpromo(int xpromoId) const { return nullptr; }
    const SpecialOffer* GetValidSpecialOffer() const { return nullptr; }
    std::string GetXPromoContents(const std::string& xpromoId) const { return ""; }

    void RequestUserPromo(const std::function<void(bool success)>& callback, const std::string& xpromoId,
                          RequestType type, Path path)
    {
        callback(false);
    }
    void GoToApp(int appId) {} // or to its page in the store
};
}
