#pragma once

#include "lobby/pages/Page.h"

namespace game
{
// The lobby's page of rankings.
class PageRank final : public Page
{
public:
    void OnCreated() override;
    void OnFirstFrame() override;
};
}
