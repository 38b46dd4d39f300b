#include "standin/host/SignInSheet.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/ClickListener.h"
#include "platform/ui/Label.h"
#include "standin/phone/PhoneScreen.h"

namespace standin
{
using namespace platform;

namespace
{
class SignInSheet final : public PhoneScreen, public ClickListener
{
public:
    SignInSheet(std::span<const Person> accounts, std::function<void(const Person*)> answered)
        : _accounts(accounts), _answered(std::move(answered))
    {
    }

    void OnCreated() override
    {
        PhoneScreen::OnCreated();
        for (size_t place = 0; place < _accounts.size(); ++place)
        {
            Row(place).Find("Name")->Get<Label>()->text = std::string(_accounts[place].name);
            Row(place).Find("Number")->Get<Label>()->text = Format("ID {0}", _accounts[place].hostId);
        }
    }
    void OnButtonEvent(Button& button) override
    {
        const Person* chosen = nullptr;
        for (size_t place = 0; place < _accounts.size(); ++place)
            if (&button.GetObject() == &Row(place))
                chosen = &_accounts[place];
        Close(chosen);
    }
    void OnToggleEvent(Toggle&) override {}
    void OnDestroyed() override
    {
        PhoneScreen::OnDestroyed();
        Answer(nullptr);
    }

private:
    void OnBack() override { Close(nullptr); }
    Object& Row(size_t place) const { return *GetObject().FindBelow(Format("BTN_Account{0}", place + 1)); }
    void Close(const Person* chosen)
    {
        Answer(chosen);
        GetObject().Destroy();
    }
    void Answer(const Person* chosen)
    {
        if (const auto answered = std::exchange(_answered, nullptr))
            answered(chosen);
    }

    std::span<const Person> _accounts;
    std::function<void(const Person*)> _answered;
};
}

void ShowSignInSheet(std::span<const Person, 3> accounts, std::function<void(const Person*)> answered)
{
    Instantiate("Prefab/StandIn/SignInSheet").Add<SignInSheet>(accounts, std::move(answered));
}
}
