#pragma once

#include "framework/ui/popups/PopupAttribute.h"
#include "framework/ui/popups/QelPopup.h"

#include <deque>
#include <map>
#include <typeinfo>
#include <vector>

namespace platform
{
class Picture;
}

namespace game
{
class IPopupEventListener
{
public:
    virtual void OnCreatePopup() = 0;
    virtual void OnDestroyPopup() = 0;

protected:
    ~IPopupEventListener() = default;
};

// The stack of open popups. Each stands above the one before it, with one shared dimmer behind the
// uppermost that wants it. Popups may open and close each other, and destroy themselves, inside any of
// their hooks and callbacks.
class QelPopupManager : public QELBehaviour
{
public:
    template <class T>
    using Created = std::function<void(T& popup)>;
    using Closed = QelPopup::Closed;

    // `created` gets the popup before it opens. Throws if the template is missing or faulty; what the
    // popup's own opening throws is logged, and the popup is taken away again.
    template <class T>
    void Show(Created<T> created = {}, Closed closed = {}, HashtablePtr param = {}, bool animated = true)
    {
        CreatePopup({PopupAttribute::Of(typeid(T)), OfAny(std::move(created)), std::move(closed),
                     std::move(param), animated});
    }
    // A class chosen at run time: typeid(PopupMail) or "PopupMail".
    void Show(const std::type_info& type, const Created<QelPopup>& created = {}, Closed closed = {},
              HashtablePtr param = {});
    void Show(std::string_view className, const Created<QelPopup>& created = {}, Closed closed = {},
              HashtablePtr param = {});

    // Opens when the popup that is on top now has gone, or the one that is being loaded; at once if
    // there is none.
    template <class T>
    void Reserve(Created<T> created = {}, Closed closed = {}, HashtablePtr param = {})
    {
        Reserve(
            {PopupAttribute::Of(typeid(T)), OfAny(std::move(created)), std::move(closed), std::move(param)});
    }

    // Takes it off the stack, and closes at once all that stands above it. `cancelsNext` drops those
    // that wait for it.
    void Remove(QelPopup& popup, bool cancelsNext = false);
    virtual void RemoveTopPopup();
    // Destroys all of them, without telling anybody.
    virtual void Clear();

    // Finds the lowest that is a T.
    template <class T>
    T* GetPopup() const
    {
        return dynamic_cast<T*>(
            FindPopup([](QelPopup& popup) { return dynamic_cast<T*>(&popup) != nullptr; }));
    }
    QelPopup* topPopup() const { return _popupList.empty() ? nullptr : _popupList.back().popup; }
    int displayedPopupCount() const { return static_cast<int>(_popupList.size()); }
    bool hasNoPopup() const { return _popupList.empty(); }
    // The order of a cover: over all popups with their bars, but below an alert, and what stands on that.
    int CoverOrder() const;
    // True if the top popup lies over all cameras. What comes over it has to lie there, too, or nobody could
    // see or press it.
    bool IsOverCameras() const;

    // Set once by the class that derives from this.
    platform::Ref<platform::Camera> viewCamera;
    platform::Ref<platform::Picture> dimmedImg;
    platform::Ref<platform::Canvas> dimmedCanvas;

    // ---- Given by the interface, not used by the game
    void AddListener(IPopupEventListener& listener);
    void RemoveListener(IPopupEventListener& listener);

protected:
    // Fetches the template of a popup that isn't packaged, and hands it over, hidden, to be copied.
    using Loaded = std::function<void(const platform::Object& source)>;
    virtual void LoadFromUrl(Loaded loaded, std::string_view url, bool sync) = 0;

    template <class Test>
    QelPopup* FindPopup(Test test) const
    {
        const auto place = std::ranges::find_if(_popupList, [&](const Place& at) { return test(*at.popup); });
        return place == _popupList.end() ? nullptr : place->popup;
    }
    QelPopup* PopupBelowTop() const { return _popupList.size() < 2 ? nullptr : _popupList.rbegin()[1].popup; }
    void ShowDimmer(int order);
    virtual void PlaceDimmerBelowTop();

    std::string _sortingLayer = "Popup";

private:
    // A popup that has been asked for.
    struct Request
    {
        std::optional<PopupAttribute> attribute;
        Created<QelPopup> created;
        Closed closed;
        HashtablePtr param;
        bool animated = true;
        bool takesMainCamera = false; // Set while the manager has none.
    };
    using Queue = std::deque<Request>;
    // One place in the stack. Whoever waits for it takes it over from the popup that leaves.
    struct Place
    {
        QelPopup* popup;
        Queue reserved;
    };

    template <class T>
    static Created<QelPopup> OfAny(Created<T> created)
    {
        if (!created)
            return {};
        return [created = std::move(created)](QelPopup& popup) { created(dynamic_cast<T&>(popup)); };
    }

    void ShowChosen(Request request);
    QelPopup* CreatePopup(const Request& request);
    QelPopup* Load(const Request& request);
    QelPopup* Fetch(const Request& request);
    platform::Routine LoadPopupAsync(int number, Request request);
    QelPopup* InstantiatePopup(const Request& request);
    QelPopup* Open(QelPopup& made, const Request& request);
    void Push(QelPopup& popup, bool takesMainCamera);
    void Reserve(Request request);
    void ShowReserved(Queue queue);
    bool HandOver(const Queue& queue, const QelPopup* shown, int load);
    void CloseAbove(const QelPopup& popup);
    void TakeOff(QelPopup& popup);
    void Forget(const QelPopup& popup);
    Place* Find(const QelPopup* popup);
    void Tell(void (IPopupEventListener::*event)());

    std::vector<Place> _popupList;      // Ordered from the lowest to the top.
    std::map<int, Queue> _pendingLoads; // Keyed by creation number, with the popups that wait for each.
    int _popupCreationCount = 0;
    std::vector<IPopupEventListener*> _popupEventListenerList;
    int _clears = 0; // What waited before a Clear never opens.
};
}
