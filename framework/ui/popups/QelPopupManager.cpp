/*
 * Keeps the open popups in a list from bottom to top, each with a queue of requests that wait for
 * it to go. A request passes through CreatePopup and Load, which build the popup now, a frame
 * later or when its download arrives, and then through Open, which puts it on the list before
 * opening it. On the way out Remove closes the popup, TakeOff starts the waiting requests and
 * destroys it, and Forget drops it from the list once it is destroyed. Clear raises `_clears`, and
 * work begun under an older count drops its result.
 */
#include "framework/ui/popups/QelPopupManager.h"

#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/ports/LobbyScreenPort.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Picture.h"
#include "platform/ui/Pointers.h"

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
                           HashtablePtr param)
{
    ShowChosen({PopupAttribute::Of(type), created, std::move(closed), std::move(param)});
}

void QelPopupManager::Show(std::string_view className, const Created<QelPopup>& created, Closed closed,
                           HashtablePtr param)
{
    ShowChosen({PopupAttribute::Of(className), created, std::move(closed), std::move(param)});
}

void QelPopupManager::ShowChosen(Request request)
{
    request.takesMainCamera = true;
    CreatePopup(request);
}

// This and the next ones give the popup, or null if it is still to come or has gone again already.
QelPopup* QelPopupManager::CreatePopup(const Request& request)
{
    LobbyScreenPort::Current().CloseEmojiKeyboard();
    // The notice goes without clip or callback. Requests that were reserved behind it start during
    // this Close, so they come before the new popup.
    if (auto* toast = GetPopup<PopupNoticeText>())
        toast->Close(false, false);

    // The listeners are told even if there is no attribute or the popup is still loading.
    const Ref<QelPopup> popup = request.attribute ? Load(request) : nullptr;
    Tell(&IPopupEventListener::OnCreatePopup);
    return popup.Get();
}

QelPopup* QelPopupManager::Load(const Request& request)
{
    const PopupAttribute& attribute = *request.attribute;
    if (attribute.local && attribute.sync)
        return InstantiatePopup(request);
    if (!attribute.local)
        return Fetch(request);
    // The number names the load: if the count was 4, entry 5 is made and the routine gets 5. The
    // empty entry lets requests wait for a popup that doesn't exist yet.
    _pendingLoads[++_popupCreationCount] = {};
    StartRoutine(LoadPopupAsync(_popupCreationCount, request));
    return nullptr;
}

// Nothing waits for such a load, because one that fails is never heard of again.
QelPopup* QelPopupManager::Fetch(const Request& request)
{
    // Shared, because the download may finish after this method has returned. If it finishes
    // within the call, the caller gets the popup, else null.
    const auto popup = std::make_shared<Ref<QelPopup>>();
    const auto open = [this, clears = _clears, request, popup](const Object& source)
    {
        if (clears != _clears)
            return;
        Object& copy = Clone(source, &GetObject(), {.active = true});
        auto* made = copy.Get<QelPopup>();
        if (!made)
            FailWithout(typeid(QelPopup), copy);
        *popup = Open(*made, request);
    };
    LoadFromUrl(WhileAlive(this, open), request.attribute->url_path, request.attribute->sync);
    return popup->Get();
}

// Templates are built on the main thread, so all that the caller is spared is this frame.
Routine QelPopupManager::LoadPopupAsync(int number, Request request)
{
    co_await NextFrame();
    const int clears = _clears;
    // Taken out before the popup is built, so that requests reserved while it opens go to its own
    // queue. The entry must still be there, which holds because Clear stops the routines as it
    // empties the loads.
    const Queue reserved = std::move(_pendingLoads.extract(number).mapped());
    QelPopup* shown = nullptr;
    Guarded(*this, "LoadPopupAsync", [&] { shown = InstantiatePopup(request); });
    if (clears == _clears && !HandOver(reserved, shown, number))
        ShowReserved(reserved);
}

QelPopup* QelPopupManager::InstantiatePopup(const Request& request)
{
    return Open(Instantiate<QelPopup>(request.attribute->local_path, &GetObject(), {.active = true}),
                request);
}

QelPopup* QelPopupManager::Open(QelPopup& made, const Request& request)
{
    // On the list before `created` runs, so the caller's code finds the manager, camera and order
    // set, and can still change the canvas.
    Push(made, request.takesMainCamera);
    const Ref<QelPopup> popup = &made;
    // Read now, because the popup may be gone by the time the error is logged.
    const std::type_info& type = typeid(made);
    try
    {
        if (request.created)
            request.created(made);
        if (popup)
            popup->Open(request.closed, request.param, request.animated);
    }
    catch (...)
    {
        Log::Exception("opening " + ClassName(type));
        // A popup that failed goes without Close, so its closed callback isn't run here, but those
        // waiting for it still get their turn.
        if (popup)
            TakeOff(*popup);
    }
    return popup.Get();
}

void QelPopupManager::Push(QelPopup& popup, bool takesMainCamera)
{
    popup.popupManager = this;
    popup.GetObject().Add<EndOfPopup>(WhileAlive(this, [this, &popup] { Forget(popup); }));
    if (viewCamera)
        popup.SetViewCamera(viewCamera.Get());
    else if (takesMainCamera)
        popup.SetViewCamera(Camera::Main());
    // Must come before the popup joins the list, since it asks about the popup that has been on
    // top so far.
    if (IsOverCameras())
        popup.canvas().SetMode(Canvas::Mode::OVERLAY);
    // With the usual depth of 50 the first popup gets order 50 and the next 100.
    popup.canvas().sorting = {SortingLayers::Number(_sortingLayer),
                              (topPopup() ? topPopup()->sortingOrder() : 0) +
                                  popup.usableSortingLayerDapth()};
    if (popup.isDimmed())
    {
        // For a popup at 100 the dimmer goes to 97, above the one at 50. A popup that isn't dimmed
        // leaves it where it was.
        ShowDimmer(popup.sortingOrder() - 3);
        Pointers::Current().IgnoreSecondTap(popup.GetObject());
    }
    _popupList.push_back({&popup, {}});
}

// With popups at 50 and 100 and one at 150 that stands above covers, the result is 100 + 20 = 120.
// The search ends at the first such popup, so those above it lie over the cover too. With none
// below it, the result is 20.
int QelPopupManager::CoverOrder() const
{
    constexpr int ABOVE_BAR = 20;
    int order = 0;
    for (const Place& place : _popupList)
    {
        if (place.popup->StandsAboveCovers())
            break;
        order = place.popup->sortingOrder();
    }
    return order + ABOVE_BAR;
}

bool QelPopupManager::IsOverCameras() const
{
    return topPopup() && topPopup()->canvas().mode == Canvas::Mode::OVERLAY;
}

// ---- Reserving

void QelPopupManager::Reserve(Request request)
{
    // A request waits behind the top popup, else behind a load under way, and opens at once if
    // there is neither.
    if (!hasNoPopup())
        _popupList.back().reserved.push_back(std::move(request));
    else if (!_pendingLoads.empty())
        _pendingLoads.begin()->second.push_back(std::move(request));
    else
        ShowReserved({std::move(request)});
}

// The first opens, and the others wait for it. One that can't open, or has closed itself meanwhile,
// makes room for the next.
void QelPopupManager::ShowReserved(Queue queue)
{
    // A callback may call Clear while a popup opens, and then the rest of the queue is dropped.
    const int clears = _clears;
    while (!queue.empty() && clears == _clears)
    {
        const Request next = std::move(queue.front());
        queue.pop_front();
        // The number the load will get if CreatePopup puts it off. If the count is 5, the rest of
        // the queue waits under 6. A download that hasn't arrived has no such entry, so the next
        // request opens straight away.
        const int load = _popupCreationCount + 1;
        QelPopup* shown = nullptr;
        Guarded(*this, "ShowReserved", [&] { shown = CreatePopup(next); });
        if (HandOver(queue, shown, load))
            return;
    }
}

// Lets the queue wait for that popup, else for the load of that number. False if there is neither.
bool QelPopupManager::HandOver(const Queue& queue, const QelPopup* shown, int load)
{
    Place* place = Find(shown);
    if (!place && !_pendingLoads.contains(load))
        return false;
    Queue& waiting = place ? place->reserved : _pendingLoads[load];
    // Goes in front of what was reserved while the popup opened: B and C from the queue come
    // before a D added meanwhile.
    waiting.insert(waiting.begin(), queue.begin(), queue.end());
    return true;
}

// ---- Removing

void QelPopupManager::Remove(QelPopup& popup, bool cancelsNext)
{
    Place* place = Find(&popup);
    if (!place)
        return;
    // Done before closing, because Close leads back here through LastClose without this flag.
    if (cancelsNext)
        place->reserved.clear();
    if (!popup.isClosed())
    {
        popup.Close(true, false); // Closing also removes it.
        return;
    }
    CloseAbove(popup);
    TakeOff(popup);
}

// Popups that open meanwhile stay. Of those that wait for a popup up there, only the first still opens.
void QelPopupManager::CloseAbove(const QelPopup& popup)
{
    // A copy, since closing changes the list. With B and C above this popup, B is closed first,
    // but its own Remove closes C before B's callback runs.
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
    // The queue is emptied so that Forget doesn't show it a second time. The next popup is built
    // while this one is still on the list, so it gets a higher order, and the dimmer isn't
    // switched off between them.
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
    // Happens when something destroyed the popup without TakeOff. The queue is copied, because its
    // place is erased below, and it is shown from a timer, not in the middle of the destruction.
    if (!place->reserved.empty())
        Timers::After(0, *this,
                      [this, queue = place->reserved, clears = _clears]
                      {
                          if (clears == _clears)
                              ShowReserved(queue);
                      });
    // Turns the pointer into an index, which works because the list lies in one block of memory.
    _popupList.erase(_popupList.begin() + (place - _popupList.data()));
    PlaceDimmerBelowTop();
    if (_popupList.empty())
        LobbyScreenPort::Current().GiveBackPopupPictures();
    Tell(&IPopupEventListener::OnDestroyPopup);
}

void QelPopupManager::RemoveTopPopup()
{
    if (topPopup())
        topPopup()->Close();
}

// The popups are destroyed without being closed, so PrevClose and PostClose aren't called from
// here. The list is emptied first, so Forget finds nothing, shows no waiting request and tells no
// listener.
void QelPopupManager::Clear()
{
    ++_clears;
    StopRoutines();
    _pendingLoads.clear();
    const std::vector<Place> popups = std::exchange(_popupList, {});
    PlaceDimmerBelowTop();
    for (const Place& place : popups)
        place.popup->GetObject().Destroy();
}

// The pointer holds only until the list changes, so look the place up again after any call that
// may open or remove a popup.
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
    // Duplicates aren't filtered: a listener added twice is told twice and must be removed twice.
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
    // Goes through a copy, as a listener may add or remove some. The check against the real list
    // skips one that an earlier listener has removed, which may no longer exist.
    for (IPopupEventListener* listener : std::vector(_popupEventListenerList))
    {
        if (std::ranges::count(_popupEventListenerList, listener) > 0)
            Guarded(*listener, "Tell", [&] { (listener->*event)(); });
    }
}
}
