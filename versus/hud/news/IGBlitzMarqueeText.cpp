/*
 * Collects news, sorts them by urgency and shows them in batches. CreateMarquee puts each into
 * _messages; when no batch is running, it hands all that wait to CO_ShowMarquee, which plays them
 * one by one on pooled child views. _isShowing keeps a second batch from starting, and _current
 * points to the view in use. Whatever stops the routine early must reset both, since its own last
 * lines don't run then.
 */
#include "versus/hud/news/IGBlitzMarqueeText.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Time.h"
#include "puzzle/ports/TutorialPort.h"
#include "versus/hud/news/BlitzMarqueeTextView.h"
#include "versus/match/BlitzManager.h"

#include <algorithm>
#include <tuple>

namespace game
{
FIELDS(IGBlitzMarqueeText)

namespace
{
bool IsInLesson()
{
    return BlitzManager::Instance().IsOfflineMode() &&
           TutorialPort::Current().CurrentTutorialID() >= TutorialPort::VERSUS_LESSON;
}
}

void IGBlitzMarqueeText::CreateMarquee(Type type, const std::string& userId, int value)
{
    if (IsInLesson())
        return;
    if (type != Type::RANKING && _current && _current->data().type == Type::RANKING)
        DropRanking();
    _messages.push_back({.type = type, .id = userId, .value = value, .time = platform::Time::Now()});
    // Descending by type, then by value: an attack and knock-outs with places 3 and 5 come out as
    // 5, 3, attack. Equal ones keep their order of arrival.
    std::ranges::stable_sort(_messages, std::greater{},
                             [](const Data& message) { return std::tuple(message.type, message.value); });
    if (!_isShowing && IsActive())
        StartRoutine(CO_ShowMarquee(std::exchange(_messages, {})));
}

void IGBlitzMarqueeText::DropRanking()
{
    std::erase_if(_messages, [](const Data& message) { return message.type == Type::RANKING; });
    // This drops the rest of the batch too. As it is sorted, nothing more urgent than a ranking
    // can be left in it.
    StopRoutines();
    _current->StopShow();
    _current = nullptr;
    _isShowing = false;
}

// Knock-outs follow each other closely: the next one comes as soon as the last makes room.
platform::Routine IGBlitzMarqueeText::CO_ShowMarquee(std::vector<Data> news)
{
    constexpr double SECONDS_OF_INTEREST = 2;
    _isShowing = true;
    for (size_t i = 0; i < news.size(); ++i)
    {
        const bool isKo = news[i].type == Type::KO;
        // Age counts at its turn, not when the batch starts. A lone knock-out takes over 2.6 s, so
        // an attack behind it has expired by then.
        const bool isOld = platform::Time::Now() - news[i].time > SECONDS_OF_INTEREST;
        if (news[i].type == Type::NONE || (isOld && !isKo))
            continue;
        _current = &GetMarqueeObject();
        const bool isFollowed = isKo && i + 1 < news.size() && news[i + 1].type == Type::KO;
        if (!_current->Show(news[i], isFollowed))
            continue;
        // Show has made the view active already, otherwise this wait would end at once.
        co_await platform::Until([this, isFollowed]
                                 { return !_current->IsActive() || (isFollowed && _current->HasPaused()); });
    }
    _current = nullptr;
    _isShowing = false;
}

BlitzMarqueeTextView& IGBlitzMarqueeText::GetMarqueeObject()
{
    for (const platform::Object* child : GetObject().Children())
    {
        // A followed knock-out is still active here, so the next one gets a different view and
        // both can be seen together.
        if (!child->IsActiveSelf())
            return *child->Get<BlitzMarqueeTextView>();
    }
    return platform::Instantiate<BlitzMarqueeTextView>(&GetObject());
}

void IGBlitzMarqueeText::Clear()
{
    StopRoutines();
    _messages.clear();
    _current = nullptr;
    _isShowing = false;
    for (auto* view : GetObject().GetAllInChildren<BlitzMarqueeTextView>(true))
        view->StopShow();
}
}
