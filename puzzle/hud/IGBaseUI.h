#pragma once

#include "puzzle/model/IGEvent.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace platform
{
class Button;
class Label;
class Picture;
class UiRect;
}

namespace game
{
enum class EMonoUIEvent : uint8_t
{
    NONE,
    ACTIVE_DART_ITEM,
};

// Tells where a part's template is. Each class that ShowUI can make has one, named ATTRIBUTE.
struct IGBaseUIAttribute
{
    std::string_view Path = {};   // If empty, it sits on a bare object.
    bool IsCanvasRenderer = true; // Keeps the layout of its template.
};

// A part of the HUD. Those that show something of a game have a Refresh, which takes just that.
class IGBaseUI : public IGBaseAnimationObject
{
public:
    using Completion = std::function<void()>;
    using Trigger = std::function<void(int state)>;

    // The part is made at the top of the scene, so it is created also below a hidden parent.
    template <std::derived_from<IGBaseUI> T>
    static T& ShowUI(platform::Object& parent)
    {
        platform::Object& made = MakeObject(T::ATTRIBUTE, typeid(T));
        T& part = made.Get<T>() ? *made.Get<T>() : made.Add<T>();
        part.Attach(T::ATTRIBUTE, parent);
        part.Open();
        return part;
    }

    void Open() { PrevOpen(); }
    virtual void PrevOpen() {}  // Called once, when it has been placed.
    virtual void PrevClose() {} // Called before it is removed.

    void Show() { GetObject().SetActive(true); }
    void Hide() { GetObject().SetActive(false); }

    // One of the part's EAnimationState. A hidden part plays nothing, and completes at once.
    void PlayAnimator(int state, Completion completion = {});
    // Completes at the clip's OnCompleteAnimation.
    void PlayAnimator(std::string_view clip, Completion completion = {}, Trigger trigger = {});

    // ---- Given by the interface, not used by the game
    static void RemoveUI(IGBaseUI* part);

    // The answer is the listener's ticket for leaving.
    int AddEventListener(EventChain::EventListener listener) { return _events.Add(std::move(listener)); }
    void RemoveEventListener(int ticket) { _events.Remove(ticket); }
    void DispatchEvent(EMonoUIEvent event, std::span<const std::any> data = {}) const;

protected:
    virtual platform::Routine Co_PlayAnimator(int state, Completion completion) { co_return; }

private:
    static platform::Object& MakeObject(const IGBaseUIAttribute& attribute, const std::type_info& type);
    void Attach(const IGBaseUIAttribute& attribute, platform::Object& parent);

    EventChain _events;
};
}
