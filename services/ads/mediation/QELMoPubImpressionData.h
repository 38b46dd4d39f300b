#pragma once

#include <string>

namespace game::QELYAD::Ads
{
// Whose ad was seen, and what it has earned. The kit sends it on the message bus.
struct QELMoPubImpressionData
{
    std::string ToJsonString() const;

    std::string net; // The network.
    std::string adg; // The ad group.
    double rev = 0;  // The revenue.
    std::string prec;
    std::string adt_nm; // The ad unit's name.
    std::string adt_fmt;
    std::string cntr;

    // ---- Given by the interface, not used by the game
    std::string ToString() const;
};
}
