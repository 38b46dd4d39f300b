#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace game
{
// The guild page's tab with the chat.
class TabMessageController final : public QelUI
{
public:
    void UpdateUI() {}                                    // after every change of membership
    void SetFamilyDisconnectNoticeEnable(bool inValue) {} // over the lines, with a way to connect again
    void ShowLoading() {}                                 // until the history has come, or for 5 s
};
}
