#pragma once

#include "framework/core/waits/Answer.h"
#include "framework/ui/popups/ScreenCover.h"

namespace game::QelAccount
{
// Waits for a sign-in on a screen that isn't the game's. He may type there for minutes, so only he knows when
// he has waited enough: the cover beneath that screen lets him leave, and then `left` stands for the answer.
template <class T, class Ask>
platform::Task<T> AwaitSignIn(T left, Ask ask)
{
    const Answer<T> answer;
    const ScreenCover cover(ScreenCover::UNSEEN);
    cover.OfferWayOut([answer, left] { answer(left); });
    ask(answer);
    co_return co_await answer.WaitForPlayer();
}
}
