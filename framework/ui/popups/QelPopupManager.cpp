#include "framework/ui/popups/QelPopupManager.h"

#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/ports/LobbyScreenPort.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Picture.h"

namespace game
{
using namespace platform;

namespace
{
// Sits on each popup's object and tells when that goes, whoever destroyed it.
class EndOfPopup final : public Behaviour
{
public:
    explicit EndOfPopup(std::function<void()> tell) : _tell(std::move(tell)) {}
    void OnDestroyed() override { _tell(); }

private:
    std::function<void()> _tell;
};
}

// ---- Showing

void QelPopupManager::Show(const std::type_info& type, const Created<QelPopup>& created, Closed closed,
                           HashtablePtr param, bool animated)
{
    Create(TemplateOf(type), created, std::move(closed), std::move(param), animated);
}

void QelPopupManager::Show(std::string_view className, const Created<QelPopup>& created, Closed closed,
                           HashtablePtr param)
{
    Create(TemplateOf(className), created, std::move(closed), std::move(param), true);
}

// Gives the popup, unless it has gone again already.
QelPopup* QelPopupManager::Create(std::string_view path, const Created<QelPopup>& created, Closed closed,
                                  HashtablePtr param, bool animated)
{
    LobbyScreenPort::Current().CloseEmojiKeyboard();
    if (auto* toast = GetPopup<PopupNoticeText>())
        toast->Close(false, false);

    const Ref<QelPopup> popup = &Push(path);
    try
    {
        if (created)
            created(*popup);
        if (popup)
            popup->Open(std::move(closed), std::move(param), animated);
    }
    catch (...)
    {
        Log::Exception("opening " + std::string(path));
        if (popup)
            TakeOff(*popup);
    }
    Tell(&IPopupEventListener::OnCreatePopup);
    return popup.Get();
}

QelPopup& QelPopupManager::Push(std::string_view path)
{
    auto& popup = Instantiate<QelPopup>(path, &GetObject(), {.active = true});
    popup.popupManager = this;
    popup.GetObject().Add<EndOfPopup>(
        [self = Ref<QelPopupManager>(this), &popup]
        {
            if (self)
                self->Forget(popup);
        });
    if (viewCamera)
        popup.SetViewCamera(viewCamera.Get());
    popup.canvas().sorting = {SortingLayers::Number(_sortingLayer),
                              (topPopup() ? topPopup()->sortingOrder() : 0) +
                                  popup.usableSortingLayerDapth()};
    if (popup.isDimmed())
        ShowDimmer(popup.sortingOrder() - 3);
    _popupList.push_back({&popup, {}});
    return popup;
}

// ---- Reserving

void QelPopupManager::Reserve(ReservedPopupData data)
{
    if (hasNoPopup())
        ShowReserved({std::move(data)});
    else
        _popupList.back().reserved.push_back(std::move(data));
}

// The first opens, and the others wait for it. One that can't open, or has closed itself meanwhile,
// makes room for the next.
void QelPopupManager::ShowReserved(Queue queue)
{
    const int clears = _clears;
    while (!queue.empty() && clears == _clears)
    {
        const ReservedPopupData next = std::move(queue.front());
        queue.pop_front();
        QelPopup* shown = nullptr;
        Guarded(*this, "ShowReserved",
                [&] { shown = Create(TemplateOf(*next.type), next.created, next.closed, next.param, true); });
        if (Place* place = Find(shown))
        {
            place->reserved.insert(place->reserved.begin(), queue.begin(), queue.end());
            return;
        }
    }
}

// ---- Removing

void QelPopupManager::Remove(QelPopup& popup, bool cancelsNext)
{
    Place* place = Find(&popup);
    if (!place)
        return;
    if (cancelsNext)
        place->reserved.clear();
    if (!popup.isClosed())
    {
        popup.Close(true, false); // which removes it
        return;
    }
    CloseAbove(popup);
    TakeOff(popup);
}

// Popups that open meanwhile stay. Of those that wait for a popup up there, only the first still opens.
void QelPopupManager::CloseAbove(const QelPopup& popup)
{
    std::vector<Ref<QelPopup>> above;
    for (auto place = _popupList.rbegin(); place != _popupList.rend() && place->popup != &popup; ++place)
        above.insert(above.begin(), place->popup);
    for (const Ref<QelPopup>& upper : above)
    {
        Place* place = Find(upper.Get());
        if (!place)
            continue;
        if (place->reserved.size() > 1)
            place->reserved.resize(1);
        upper->CloseNow();
    }
}

void QelPopupManager::TakeOff(QelPopup& popup)
{
    const Ref<QelPopup> leaving = &popup;
    if (Place* place = Find(&popup))
        ShowReserved(std::exchange(place->reserved, {}));
    if (leaving)
        leaving->GetObject().Destroy();
}

// It has been destroyed. If nobody has asked the manager before, some may still wait for it.
void QelPopupManager::Forget(const QelPopup& popup)
{
    const Place* place = Find(&popup);
    if (!place)
        return;
    if (!place->reserved.empty())
        Timers::After(0, *this,
                      [this, queue = place->reserved, clears = _clears]
                      {
                          if (clears == _clears)
                              ShowReserved(queue);
                      });
    _popupList.erase(_popupList.begin() + (place - _popupList.data()));
    PlaceDimmerBelowTop();
    Tell(&IPopupEventListener::OnDestroyPopup);
}

void QelPopupManager::RemoveTopPopup()
{
    if (topPopup())
        topPopup()->Close();
}

void QelPopupManager::Clear()
{
    ++_clears;
    const std::vector<Place> popups = std::exchange(_popupList, {});
    PlaceDimmerBelowTop();
    for (const Place& place : popups)
        place.popup->GetObject().Destroy();
}

QelPopupManager::Place* QelPopupManager::Find(const QelPopup* popup)
{
    const auto place = std::ranges::find(_popupList, popup, &Place::popup);
    return place == _popupList.end() ? nullptr : &*place;
}

// ---- The dimmer

void QelPopupManager::ShowDimmer(int order)
{
    if (!dimmedCanvas)
        return;
    dimmedCanvas->sorting.order = order;
    dimmedCanvas->GetObject().SetActive(true);
}

// It stays shown or hidden, unless there is nothing left to show it for.
void QelPopupManager::PlaceDimmerBelowTop()
{
    if (!dimmedCanvas)
        return;
    if (hasNoPopup())
        dimmedCanvas->GetObject().SetActive(false);
    else
        dimmedCanvas->sorting.order = topPopup()->sortingOrder() - 1;
}

// ---- Listeners, which may leave while they are told

void QelPopupManager::AddListener(IPopupEventListener& listener)
{
    _popupEventListenerList.push_back(&listener);
}

void QelPopupManager::RemoveListener(IPopupEventListener& listener)
{
    const auto place = std::ranges::find(_popupEventListenerList, &listener);
    if (place != _popupEventListenerList.end())
        _popupEventListenerList.erase(place);
}

void QelPopupManager::Tell(void (IPopupEventListener::*event)())
{
    for (IPopupEventListener* listener : std::vector(_popupEventListenerList))
    {
        if (std::ranges::count(_popupEventListenerList, listener) > 0)
            (listener->*event)();
    }
}
}
