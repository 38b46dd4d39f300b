#include "shell/rewards/NewGifts.h"

#include "platform/scene/Global.h"
#include "shell/due/Due.h"

#include <deque>

namespace game
{
namespace
{
std::deque<PopupCommonReward::Gift>& Untold()
{
    static platform::SessionGlobal<std::deque<PopupCommonReward::Gift>> gifts;
    return *gifts;
}

class UntoldGifts final : public Due
{
    bool IsDue() const override { return !Untold().empty(); }
    Routine Co_Show() override
    {
        NewGifts::Tell();
        co_return;
    }
};

IS_DUE(UntoldGifts, {.order = 5})
}

void NewGifts::Add(PopupCommonReward::Gift gift)
{
    Untold().push_back(std::move(gift));
    Due::AskAgain(); // The popup that has brought it may be closed by now.
}

void NewGifts::Tell(const std::function<void()>& told)
{
    if (Untold().empty())
        return told ? told() : void();
    // It stays until he has closed the popup: a game's start may sweep that away unread.
    const auto read = [told](const HashtablePtr&)
    {
        if (!Untold().empty())
            Untold().pop_front();
        Tell(told);
    };
    PopupCommonReward::Show(Untold().front(), read);
}
}
