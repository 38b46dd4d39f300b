#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string>

namespace platform
{
class Label;
}

namespace game
{
// The badge on a chest. It holds the progress that the player has last seen.
class RoyalChestStateUI final : public QelUI
{
public:
    void SetData(const std::string& inCnt, const std::string& inMaxCnt);
    bool IsDefault() const;    // It holds none.
    bool CheckOpenBox() const; // The next match fills the chest.

    // ---- Given by the interface, not used by the game
    void RoyalCntIncrease(); // Shows what it holds.

private:
    platform::Ref<platform::Label> TXT_ChestCnt;
    std::string strCnt;
    std::string strMaxCnt;
};
}
