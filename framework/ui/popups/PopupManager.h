#pragma once

#include "framework/ui/popups/QelPopupManager.h"
#include "platform/draw/Canvas.h"

namespace game
{
// The overlay that advertises other apps. It doesn't belong to the stack; the class on the root of
// "Popup_CrossPromotion" is one of these.
class IXPromoPopup
{
public:
    virtual void SetInfo() = 0; // Called each time that it shows.

    std::function<void()> OnClose; // Called when its close button was pressed.

protected:
    ~IXPromoPopup() = default;
};

// The game's one stack of popups, with their camera and the dimmer behind them.
class PopupManager final : public QelPopupManager
{
public:
    static PopupManager& Instance();
    // Makes the camera and the dimmer; once at start-up.
    void Initialize();

    // Only popups that are exactly of that class count.
    bool Has(const std::type_info& type) const { return GetPopup(type) != nullptr; }
    QelPopup* GetPopup(const std::type_info& type) const;
    QelPopup* GetPopup(std::string_view className) const; // Takes a name such as "PopupMail".
    using QelPopupManager::GetPopup;
    template <class T>
    void ShowUnlessOpen(Closed closed = {}, HashtablePtr param = {})
    {
        if (!Has(typeid(T)))
            Show<T>({}, std::move(closed), std::move(param));
    }
    void RemoveTopPopup() override; // Does nothing while that popup takes no input.
    void Clear() override;          // Also closes the cross-promotion.
    int topSortingOrder() const;

    // Puts the dimmer over all cameras while a popup lies there.
    void SetDimmedRenderMode(platform::Canvas::Mode mode = platform::Canvas::Mode::CAMERA);
    void SetVisibleDimmed(bool visible);
    void SetDimmedAlpah(float alpha = 0.8f);
    void OnClickDimmed();

    void ShowXPromoPopup();
    void CloseXPromoPopup();
    bool IsActiveXPromoPopup() const;

    void OnLateFrame() override;

private:
    void PlaceXPromoPopup();
    void PlaceDimmerBelowTop() override;
    void LoadFromUrl(Loaded loaded, std::string_view url,
                     bool sync) override; // Throws, because all popups are packaged.
    void CreateDimmer();
    void CreateShade();
    bool IsDimmerShown() const;
    bool NeedsDimmer() const;
    // The dimmer's alpha in this frame is the first, plus the second.
    float AlphaAfterMove(const QelPopup* covered);
    float AlphaStep(const QelPopup* covered);
    const QelPopup* CoveredPopup() const;
    void ShadeBehind(const QelPopup* covered);
    void Shade(float alpha, int order);

    platform::Ref<platform::Object> _XPromoPopup;
    platform::Ref<platform::Picture> _shade;
    float _dimmedAlpha = 0.8f;
    int _dimmerOrder = 0; // The order in the last frame.
    int _darkFrames = 0;  // For so many frames the screen still waits for the popup that follows.
};
}
