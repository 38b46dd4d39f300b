/*
 * Decides whether an app may be shown to a player. PostParse has to run first, as the country
 * check reads only the set built there.
 */
#include "xpromo/statics/App.h"

#include "xpromo/statics/Words.h"

namespace game::CrossPromotion
{
void App::PostParse()
{
    _countries = PlainWords(country_codes);
}

bool App::IsAvailable(int age, std::string_view countryCode) const
{
    return enabled != 0 && age >= min_age && _IsAvailableCountry(countryCode);
}

bool App::_IsAvailableCountry(std::string_view countryCode) const
{
    return !countryCode.empty() && _countries.contains(PlainWord(countryCode));
}
}
