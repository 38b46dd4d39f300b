#include "framework/ui/popups/SimpleLoading.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using namespace platform;

FIELDS(SimpleLoading, _showState, _imgDimmed, IconContainer, TXT_Loading, BTN_Loading)
TEMPLATE(SimpleLoading, "Prefab/Common/SimpleLoading")

namespace
{
// By key. One that was destroyed with its scene reads as none.
Global<std::map<std::string, Ref<SimpleLoading>, std::less<>>> overlays;
}

SimpleLoading* SimpleLoading::GetSimpleLoading(std::string_view key)
{
    const auto found = overlays->find(key);
    return found == overlays->end() ? nullptr : found->second.Get();
}

bool SimpleLoading::IsActive()
{
    return std::ranges::any_of(*overlays, [](const auto& entry)
                               { return entry.second && entry.second->GetObject().IsActive(); });
}

SimpleLoading& SimpleLoading::ShowByKey(std::string_view key, float alpha, UiRect* parent, Tapped tapped)
{
    if (SimpleLoading* shown = GetSimpleLoading(key))
        return *shown;
    auto& overlay = Instantiate<SimpleLoading>(parent ? &parent->GetObject() : nullptr, {.active = false});
    overlay.GetObject().SetName("[SIMPLE_LOADING_POPUP_" + std::string(key) + "]");
    overlay.Cover(key, alpha, std::move(tapped));
    return overlay;
}

void SimpleLoading::Cover(std::string_view key, float alpha, Tapped tapped)
{
    // And above the bar of counters that it may have, but below the next popup.
    constexpr int ABOVE_POPUP = 20;
    const PopupManager& popups = PopupManager::Instance();
    _loadingKey = key;
    _clickCallback = std::move(tapped);
    overlays->insert_or_assign(_loadingKey, this);

    auto* canvas = GetComponent<Canvas>();
    canvas->Follow(popups.viewCamera.Get());
    canvas->sorting = {SortingLayers::Number("Popup"), popups.topSortingOrder() + ABOVE_POPUP};
    _imgDimmed->SetColor(Color{0, 0, 0, alpha});
    SetMessage({});
    SetIconActive(false);
    GetObject().SetActive(true);
}

bool SimpleLoading::Hide(std::string_view key, bool)
{
    SimpleLoading* overlay = QelExtensionMethod::IsNullOrEmpty(key) ? nullptr : GetSimpleLoading(key);
    if (!overlay)
        return false;
    overlays->erase(overlays->find(key));
    overlay->GetObject().Destroy();
    return true;
}

void SimpleLoading::OnCreated()
{
    BTN_Loading->Clicks().Subscribe(*this,
                                    [this](Button*)
                                    {
                                        if (const Tapped tapped = std::exchange(_clickCallback, {}))
                                            tapped();
                                    });
}

SimpleLoading& SimpleLoading::SetMessage(const std::string& text)
{
    const bool hasText = !QelExtensionMethod::IsNullOrEmpty(text);
    TXT_Loading->GetObject().SetActive(hasText);
    if (hasText)
        TXT_Loading->text = text;
    return *this;
}

SimpleLoading& SimpleLoading::SetIconActive(bool active)
{
    IconContainer->SetActive(active);
    return *this;
}

void SimpleLoading::TimeOut(float seconds)
{
    Timers::After(seconds, *this, [this] { Hide(_loadingKey, true); });
}
}
