/*
 * A cross-promotion manager with nothing to offer: one shared instance answers lookups with false,
 * null or an empty string, refuses a request for a promotion at once through its callback, and
 * opens no app.
 */
#include "xpromo/manager/Manager.h"

#include "platform/scene/Global.h"

namespace game::CrossPromotion
{
Manager& Manager::Instance()
{
    static platform::Global<Manager> instance;
    return *instance;
}

bool Manager::IsInitialized()
{
    return false;
}

void Manager::SetAge(int age)
{
    if (_serverRequest)
        _age = age;
}

bool Manager::IsAvailableXPromotion_V2(int xpromoId) const
{
    return false;
}

RowPtr<SpecialOffer> Manager::GetValidSpecialOffer() const
{
    return nullptr;
}

std::string Manager::GetXPromoContents(std::string_view xpromoId) const
{
    return "";
}

void Manager::RequestUserPromo(const Callback& inCallback, const std::string& xpromo_id,
                               RequestType requestType, Path path)
{
    // An empty callback is allowed, and calling an empty std::function would throw.
    if (inCallback)
        inCallback(false);
}

void Manager::GoToApp(int appID) {}

RowPtr<Xpromo> Statics::GetXpromo(int id) const
{
    const auto* found = xpromoSet.Find(id);
    return found ? *found : nullptr;
}
}
