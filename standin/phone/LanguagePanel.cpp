/*
 * Lets the player switch the phone's language with a panel that the menu key opens and closes.
 * Install applies the stored choice and creates the key listener, which outlives scene changes.
 * Choose stores a new choice, applies it to the running device and closes the panel.
 */
#include "standin/phone/LanguagePanel.h"

#include "platform/device/DeviceInfo.h"
#include "platform/input/Input.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "standin/phone/PhoneSettings.h"

namespace standin
{
using namespace platform;

FIELDS(LanguagePanel, IMG_English, IMG_Korean, OnEnglish, OnKorean)
TEMPLATE(LanguagePanel, "Prefab/StandIn/LanguagePanel")

namespace
{
class MenuKey final : public Behaviour
{
public:
    void OnFrame() override
    {
        if (!Input::WasPressed(Key::MENU))
            return;
        // Choose destroys the panel without telling this class, so the test relies on the Ref
        // turning false with its object.
        if (_panel)
            _panel->GetObject().Destroy();
        else
            _panel = &Instantiate<LanguagePanel>();
    }

private:
    Ref<LanguagePanel> _panel;
};
}

void LanguagePanel::Install()
{
    // An empty language means that nothing was chosen, and the device keeps its own.
    if (const std::string chosen = PhoneSettings::Load().language; !chosen.empty())
        DeviceInfo::Current().language = chosen;
    Object& listener = Object::Create("MenuKey");
    listener.KeepOnSceneLoad();
    listener.Add<MenuKey>();
}

void LanguagePanel::OnCreated()
{
    IMG_English->SetActive(DeviceInfo::Current().language == "English");
    IMG_Korean->SetActive(DeviceInfo::Current().language == "Korean");
}

void LanguagePanel::Choose(const std::string& language)
{
    PhoneSettings::Edit([&language](PhoneSettings& settings) { settings.language = language; });
    DeviceInfo::Current().language = language;
    GetObject().Destroy();
}
}
