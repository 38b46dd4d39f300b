#pragma once

#include <string>

namespace game::QELYAD::Ads
{
// Whose ad was seen, and what it has earned. The kit sends it on the message bus.
struct QELMoPubImpressionData
{
    std::string ToJsonString() const;
    std::string ToString() const;

    std::string net; // the network
    std::string adg; // the ad group
    double rev = 0;  // the revenue
    std::string prec;
    std::string adt_nm; // the ad unit's name
    std::string adt_fmt;
    std::string cntr;
};
}
