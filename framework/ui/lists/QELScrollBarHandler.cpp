/*
 * Fades scroll bars in after a press or drag and out again when the wait is over. The pointer
 * handlers just set _curWaitingTime; OnFrame turns it into an alpha, which Apply gives to all
 * bars.
 */
#include "framework/ui/lists/QELScrollBarHandler.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/ScrollBar.h"
#include "platform/ui/ScrollView.h"

namespace game
{
using platform::CanvasGroup;

FIELDS(QELScrollBarHandler, _hanledAlphaValuePerSec, _maxAlpha, _minAlpha, _waitingTime, _scrollBars)

void QELScrollBarHandler::OnCreated()
{
    // Bars that were given win; the view's own are looked up only if there are none.
    if (const auto* view = GetComponent<platform::ScrollView>(); view && _scrollBars.empty())
    {
        for (const auto& bar : {view->verticalBar, view->horizontalBar})
        {
            if (bar)
                _scrollBars.emplace_back(
                    &QelExtensionMethod::GetOrAddComponent<CanvasGroup>(bar->GetObject()));
        }
    }
    Apply(_minAlpha);
}

void QELScrollBarHandler::Apply(float alpha)
{
    _currentAlpha = alpha;
    for (const auto& bar : _scrollBars)
    {
        if (bar)
            bar->SetAlpha(alpha);
    }
}

// The wait runs only while the bars are fully shown.
void QELScrollBarHandler::OnFrame()
{
    const float seconds = platform::Time::SmoothDelta();
    const float step = _hanledAlphaValuePerSec * seconds;
    // The min makes the alpha land exactly on _maxAlpha, which the comparison below needs for the
    // wait to run. At 5 per second, 0 to 1 takes 0.2 s.
    if (_curWaitingTime > 0 && _currentAlpha < _maxAlpha)
        Apply(std::min(_currentAlpha + step, _maxAlpha));
    if (_currentAlpha == _maxAlpha)
        _curWaitingTime -= seconds;
    if (_curWaitingTime <= 0 && _currentAlpha > _minAlpha)
        Apply(std::max(_currentAlpha - step, _minAlpha));
}
}
