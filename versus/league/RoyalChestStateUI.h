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
    bool IsDefault() const;    // it holds none
    bool CheckOpenBox() const; // the next match fills the chest
    void RoyalCntIncrease();   // shows what it holds

private:
    platform::Ref<platform::Label> TXT_ChestCnt;
    std::string strCnt;
    std::string strMaxCnt;
};
}
