#pragma once

#include "lobby/pages/Page.h"

namespace game
{
// The lobby's page of what can be bought.
class PageShop final : public Page
{
public:
    // "KEY_SIMPLE": the short list; "KEY_LOCAETE": the product to scroll to, or -1.
    void SetPageScene(const HashtablePtr& inParam) {}

    void OnCreated() override;
    void OnFirstFrame() override;
};
}
